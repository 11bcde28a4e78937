namespace Korvane.Game.Skills;

/// <summary>The next strike sends a second fist bouncing from enemy to enemy.</summary>
public class BouncingPunches : SkillBehaviour
{
    private static BouncingPunches? _instance;

    public bool _isActive;

    public static BouncingPunches? Instance => Scene.Cached(ref _instance);
    public BouncingPunches() => typeSkill = SkillType.skill11_BouncingPunch;

    public void ActivatePunch(SceneObject startObject, EffectType type) { }
}

/// <summary>Strikes go on to further enemies while it runs.</summary>
public class PunchRicochet : SkillBehaviour
{
    private static PunchRicochet? _instance;

    public bool _isActive;

    public static PunchRicochet? Instance => Scene.Cached(ref _instance);
    public PunchRicochet() => typeSkill = SkillType.skill13_RicochetPunch;

    public void ActivatePunch(SceneObject startObject, EffectType type) { }
}
