namespace Korvane.Game.Skills;

/// <summary>A skill that lends its element to the fighter's punches for a while.</summary>
public abstract class ImbuedPunch : SkillBehaviour
{
    /// <summary>The punches carry the element now.</summary>
    public bool _isActivedParticle;
    public float _cachedDamage;

    /// <summary>A punch has landed: the first one starts the skill's running time.</summary>
    public void ActivatePunch() { }
}

public class FirePunch : ImbuedPunch
{
    private static FirePunch? _instance;
    public static FirePunch? Instance => Scene.Cached(ref _instance);
}

public class IcePunch : ImbuedPunch
{
    private static IcePunch? _instance;
    public static IcePunch? Instance => Scene.Cached(ref _instance);
}

public class LightningPunch : ImbuedPunch
{
    private static LightningPunch? _instance;
    public static LightningPunch? Instance => Scene.Cached(ref _instance);
}
