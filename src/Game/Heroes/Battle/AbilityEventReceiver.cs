/*
 * Turns named animation events into calls on a combat controller. The base class listens to the
 * Animator on its object while enabled, and OnEvent picks the method by name and ignores other
 * names. The two subclasses pass the call on to a hero's or an enemy's controller, found among the
 * parents; without one the event has no effect.
 */
namespace Korvane.Game.Heroes;

/// <summary>Sits beside the animator of a unit and passes on the two moments of an attack that its clips report.</summary>
public abstract class AbilityEventReceiver : Component
{
    /// <summary>Names of the clip events: the blow lands; the action is over.</summary>
    public const string Impact = nameof(AnimationEvent_AbilityImpact), Complete = nameof(AnimationEvent_AbilityComplete);

    private Animator? _animator;

    protected override void OnEnable()
    {
        _animator ??= Get<Animator>();
        _animator?.EventRaised += OnEvent;
    }

    /// <summary>
    /// Must mirror OnEnable: a handler left behind would be joined by a second one at the next
    /// enabling, and each blow would count twice.
    /// </summary>
    protected override void OnDisable() => _animator?.EventRaised -= OnEvent;

    private void OnEvent(string name)
    {
        if (name == Impact) AnimationEvent_AbilityImpact();
        else if (name == Complete) AnimationEvent_AbilityComplete();
    }

    /// <summary>
    /// Renaming either method also changes the event name that the clips must raise, since the
    /// constants come from nameof.
    /// </summary>
    public abstract void AnimationEvent_AbilityImpact();
    public abstract void AnimationEvent_AbilityComplete();
}

public class HeroAnimationEventReceiver : AbilityEventReceiver
{
    private HeroCombatController? combatController;

    public void Initialize(HeroCombatController? controller) => combatController = controller;

    /// <summary>
    /// A controller already given through Initialize is kept; the parents are searched only when
    /// there is none.
    /// </summary>
    protected override void OnCreate() => combatController ??= Object.GetInParents<HeroCombatController>();

    public override void AnimationEvent_AbilityImpact() => combatController?.NotifyAbilityImpact();
    public override void AnimationEvent_AbilityComplete() => combatController?.NotifyAbilityComplete();
}

public class EnemyAnimationEventReceiver : AbilityEventReceiver
{
    private EnemyCombatController? combatController;

    protected override void OnCreate() => combatController ??= Object.GetInParents<EnemyCombatController>();

    public override void AnimationEvent_AbilityImpact() => combatController?.AnimationEvent_AttackImpact();
    public override void AnimationEvent_AbilityComplete() => combatController?.AnimationEvent_AttackComplete();
}
