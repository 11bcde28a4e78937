namespace Korvane.Game.Heroes;

public interface IHeroAbility
{
    bool CanUse(HeroAbilityContext context);
    void Execute(HeroAbilityContext context);
}

/// <summary>Immediate abilities act as they start; the others wait for the impact event of their clip.</summary>
public enum HeroAbilityExecutionMode { Immediate, AnimationEvent }

/// <summary>Which of the hero's clips an ability plays.</summary>
public enum HeroAnimationType { RegularAttack, ActiveSkill, PassiveSkill }

/// <summary>
/// One action of a hero, as designer data that several heroes may share. A kind says when it can be used and what its impact does;
/// what belongs to one use is in the context, and cooldowns are kept by the hero.
/// Settings clamp themselves when they are written.
/// </summary>
public abstract class HeroAbilityBase(HeroAnimationType animationType) : IHeroAbility
{
    private static int _lastId;

    /// <summary>Tells the buffs of different abilities apart.</summary>
    public int Id { get; } = ++_lastId;

    public HeroAnimationType AnimationType { get; private set; } = animationType;
    public HeroAbilityExecutionMode ExecutionMode { get; init; } = HeroAbilityExecutionMode.AnimationEvent;

    /// <summary>While it runs, nothing else that blocks combat may start.</summary>
    public bool BlocksCombat { get; init; } = true;
    public bool BlocksMovement { get; init; } = true;
    public bool FaceCurrentTargetOnStart { get; init; } = true;

    /// <summary>Seconds from one start to the next. A regular attack has the hero's interval instead.</summary>
    public float Cooldown { get; init; }

    /// <summary>Ends an ability whose clip never reports its end; 0 waits for ever.</summary>
    public float MaxExecutionDuration { get; init; } = 3f;

    /// <summary>The colour of what is seen of it in the battle.</summary>
    public Colour Tint { get; init; } = 0xFFC928;

    public virtual bool CanUse(HeroAbilityContext context) => !context.Owner.IsDestroyed;

    public virtual void Execute(HeroAbilityContext context)
    {
        OnExecute(context);
        if (ExecutionMode != HeroAbilityExecutionMode.Immediate) return;
        OnImpact(context);
        OnComplete(context);
    }

    public virtual void OnExecute(HeroAbilityContext context)
    {
        if (ExecutionMode == HeroAbilityExecutionMode.AnimationEvent) context.AnimationController?.Play(AnimationType);
    }

    public virtual void OnImpact(HeroAbilityContext context) { }
    public virtual void OnComplete(HeroAbilityContext context) { }

    public void TriggerImpact(HeroAbilityContext context) => OnImpact(context);
    public void TriggerComplete(HeroAbilityContext context) => OnComplete(context);

    public void SetAnimationType(HeroAnimationType type) => AnimationType = type;
}
