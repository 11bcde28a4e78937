namespace Korvane.Game.Skills;

/// <summary>Keeps a pet beside the ring for every worn card that has one.</summary>
public class PetManager : Component
{
    private static PetManager? _instance;

    /// <summary>Where the pets stand, by the place of their card.</summary>
    public Transform[] petTargetSlotes = [];
    public Transform? petParent;

    /// <summary>Builds a pet without a body; the card brings that.</summary>
    public Func<Transform, PetBehaviour>? petBehaviour;

    private readonly Dictionary<SkillCard, PetBehaviour> _activePets = [];
    private readonly List<SkillCard> _removalBuffer = [];
    private SkillHandler? _handler;
    private bool _isOwnerDead;

    public static PetManager? Instance => Scene.Cached(ref _instance);

    private static bool IsRunFinished => InGameUI.instance is { levelFinished: true };

    protected override void OnCreate()
    {
        _instance = this;
        petParent ??= Transform;
    }

    protected override void OnEnable() => Listen();
    protected override void Start() => Listen();

    protected override void OnDisable()
    {
        if (_handler.Live() is { } handler) handler.OnEquippedSkillsChanged -= RefreshPets;
        _handler = null;
    }

    private void Listen()
    {
        if (_handler is not null || SkillHandler.Instance is not { } handler) return;
        (_handler = handler).OnEquippedSkillsChanged += RefreshPets;
        RefreshPets();
    }

    /// <summary>Also gives the pets what their cards have gained. Nothing changes between the owner's fall and the next run.</summary>
    public void RefreshPets()
    {
        if (_isOwnerDead || IsRunFinished || SkillHandler.Instance is not { } handler) return;
        var slots = handler.GetSkillSlots;
        _removalBuffer.Clear();
        foreach (var card in _activePets.Keys)
            if (!slots.Exists(s => s.CurrentSkillCard == card)) _removalBuffer.Add(card);
        foreach (var card in _removalBuffer)
            if (_activePets.Remove(card, out var pet)) pet.Object.Destroy();

        for (var i = 0; i < slots.Count; i++)
        {
            if (slots[i].CurrentSkillCard is not { Skill.visualTemplate: { } visual } card) continue;
            if (!_activePets.TryGetValue(card, out var pet))
            {
                if (petBehaviour is null)
                {
                    Log.Warning("The pet manager has no template for a pet.");
                    return;
                }
                pet = _activePets[card] = petBehaviour(petParent!);
                pet.SetPetVisual(visual);
            }
            pet.Transform.Position = i < petTargetSlotes.Length ? petTargetSlotes[i].Position : petParent!.Position;
            pet.SetProjectileTemplate(card.Skill.projectileTemplate);
            pet.StartPet(GetRate(card), GetDamage(card));
        }
    }

    public static float GetRate(SkillCard card) => GetStatValue(card, Stat.Rate);
    public static float GetDamage(SkillCard card) => GetStatValue(card, Stat.Damage);

    public static float GetStatValue(SkillCard card, string statName) =>
        Array.Find(card.Skill.stats, s => string.Equals(s.stat?.statName, statName, StringComparison.OrdinalIgnoreCase)).GetStatValue(card.Level, SkillHandler.Instance?.SkillSettings);

    public void HandleOwnerDeath()
    {
        _isOwnerDead = true;
        KillActivePets();
    }

    public void KillActivePets()
    {
        foreach (var pet in _activePets.Values) pet.Die();
    }

    public void ResetForNewRun()
    {
        _isOwnerDead = false;
        foreach (var pet in _activePets.Values) pet.ResetForNewRun();
        RefreshPets();
    }
}
