namespace Korvane.Game.Skills;

/// <summary>
/// A skill that lends its element to the fighter's punches for a while. One element has the hands at a time: a cast waits
/// until those before it have burnt out, and its time runs from the first punch that carries it.
/// </summary>
public abstract class ImbuedPunch : SkillBehaviour
{
    /// <summary>The punches carry the element now.</summary>
    public bool _isActivedParticle;

    /// <summary>A cast is under way, waiting or lit.</summary>
    private bool _isActive;

    private bool _hasStruck;

    public bool IsActive => _isActivedParticle;

    protected abstract void LightHands(SkillStarter starter, bool isActive);

    protected override void Start() => RefreshCachedStats();

    public override void StartAbility()
    {
        RefreshCachedStats();
        if (_isActive || SkillStarter.Instance is not { } starter) return;
        _isActive = true;
        StartRoutine(Run(starter));
    }

    private IEnumerator<Wait> Run(SkillStarter starter)
    {
        starter.AddSkillinOrder(typeSkill);
        if (starter.GetPunchSkillType() != typeSkill)
        {
            yield return Wait.Until(() => starter.GetPunchSkillType() == typeSkill);
            yield return Wait.Seconds(0.25f);
        }
        _hasStruck = false;
        _isActivedParticle = true;
        LightHands(starter, true);
        yield return Wait.Until(() => _hasStruck); // it waits for somebody to strike
        PlayerStatSkillUIControl.Instance?.StartReverseFill(typeSkill, _duration);
        yield return Wait.Seconds(_duration);
        GoOut();
        yield return Wait.Seconds(0.2f);
        PlayerStatSkillUIControl.Instance?.SkillUsed(typeSkill);
    }

    /// <summary>A punch has carried the element.</summary>
    public void ActivatePunch() => _hasStruck = true;

    private void GoOut()
    {
        _isActive = _isActivedParticle = false;
        if (SkillStarter.Instance is { } starter) LightHands(starter, false);
    }

    public override void ResetForNewRun()
    {
        base.ResetForNewRun();
        GoOut();
    }
}

public class FirePunch : ImbuedPunch
{
    public static FirePunch? Instance => Find<FirePunch>();
    public FirePunch() => typeSkill = SkillType.skill8_FirePunch;
    protected override void LightHands(SkillStarter starter, bool isActive) => starter.ActivateFireParticles(isActive);
}

public class IcePunch : ImbuedPunch
{
    public static IcePunch? Instance => Find<IcePunch>();
    public IcePunch() => typeSkill = SkillType.skill9_IcePunch;
    protected override void LightHands(SkillStarter starter, bool isActive) => starter.ActivateIceParticles(isActive);
}

public class LightningPunch : ImbuedPunch
{
    public static LightningPunch? Instance => Find<LightningPunch>();
    public LightningPunch() => typeSkill = SkillType.skill10_LightningPunch;
    protected override void LightHands(SkillStarter starter, bool isActive) => starter.ActivateLightningParticles(isActive);
}
