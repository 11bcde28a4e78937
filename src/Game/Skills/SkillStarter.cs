namespace Korvane.Game.Skills;

/// <summary>Creates the skills that the run takes, and decides which imbued punch lights the hands.</summary>
public class SkillStarter : Component, IRunReset
{
    private static SkillStarter? _instance;

    /// <summary>Builds the object of each skill that is not part of the scene.</summary>
    public Dictionary<SkillType, Func<SceneObject>> allSkills = [];

    /// <summary>For developers: the key D casts it.</summary>
    public SkillBehaviour? skillBehaviour;

    /// <summary>One effect for each arm.</summary>
    public ParticleSystem[] handFireParticles = [], handIceParticles = [], handLighningParticles = [];

    /// <summary>Imbued punches that wait for the hands; the first one has them.</summary>
    private readonly List<SkillType> skillOrder = [];

    public static SkillStarter? Instance => Scene.Cached(ref _instance);

    /// <summary>The element is on the hands.</summary>
    public bool FireActive { get; private set; }
    public bool IceActive { get; private set; }
    public bool LightActive { get; private set; }

    protected override void OnCreate()
    {
        if (_instance.Live() is { } older && older != this) older.DestroyComponent();
        _instance = this;
    }

    protected override void Update()
    {
        if (Developer.Pressed(Key.D)) skillBehaviour?.StartAbility();
        if (Developer.Pressed(Key.O)) ActivateFireParticles(!FireActive);
    }

    /// <summary>A skill that an earlier run left in the scene is used again.</summary>
    public void SkillSpawn(SkillType type)
    {
        if (SkillBehaviour.Find(type) is not null || !allSkills.TryGetValue(type, out var template)) return;
        Scene.Build(template).Transform.SetParent(Transform, keepWorldPlace: false);
    }

    public void AddSkillinOrder(SkillType type) => skillOrder.Add(type);

    /// <summary>The imbued punch that has the hands. Without one it answers a skill that never asks.</summary>
    public SkillType GetPunchSkillType() => skillOrder.Count > 0 ? skillOrder[0] : SkillType.skill1_PunchMeteor;
    public void RemoveQueuedPunchSkill(SkillType type) => skillOrder.Remove(type);

    /// <summary>Lights or darkens the hands. Darkening gives them to the next in the queue.</summary>
    public void ActivateFireParticles(bool isActive) => Activate(handFireParticles, SkillType.skill8_FirePunch, FireActive = isActive);
    public void ActivateIceParticles(bool isActive) => Activate(handIceParticles, SkillType.skill9_IcePunch, IceActive = isActive);
    public void ActivateLightningParticles(bool isActive) => Activate(handLighningParticles, SkillType.skill10_LightningPunch, LightActive = isActive);

    private void Activate(ParticleSystem[] hands, SkillType type, bool isActive)
    {
        if (!isActive) RemoveQueuedPunchSkill(type);
        var lastArm = PlayerBehaviour.Instance?.ArmCount ?? 0;
        for (var i = 0; i < hands.Length; i++)
        {
            if (isActive && i <= lastArm) hands[i].Play();
            else hands[i].Stop(clear: true);
        }
    }

    public void ResetForNewRun()
    {
        skillOrder.Clear();
        ActivateFireParticles(false);
        ActivateIceParticles(false);
        ActivateLightningParticles(false);
    }
}
