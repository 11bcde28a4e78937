/*
 * Turns an animation type into an Animator trigger by searching animationTriggers, and ties the
 * animator to the hero's combat. OnCreate looks for a missing animator among the children, then
 * makes sure that a HeroAnimationEventReceiver is there and hands it the HeroCombatController
 * found from this object upwards. Without an animator, Play does nothing.
 */
namespace Korvane.Game.Heroes;

/// <summary>Plays the clip that belongs to an ability.</summary>
public class HeroAnimationController : Component
{
    public record struct HeroAnimationTrigger(HeroAnimationType animationType, string triggerName);

    public Animator? animator;
    public HeroAnimationTrigger[] animationTriggers = [];
    public HeroAnimationEventReceiver? eventReceiver;

    public Animator? Animator => animator.Live();

    protected override void OnCreate()
    {
        animator ??= Object.GetInChildren<Animator>(true);
        EnsureEventReceiver();
    }

    public void Play(HeroAnimationType type)
    {
        if (TryGetTriggerName(type, out var trigger)) Animator?.SetTrigger(trigger);
    }

    public bool TryGetTriggerName(HeroAnimationType type, out string triggerName)
    {
        triggerName = "";
        foreach (var entry in animationTriggers)
        {
            // The first entry with a name wins; one without is skipped, so that a later entry of
            // the same type can serve.
            if (entry.animationType != type || entry.triggerName == "") continue;
            triggerName = entry.triggerName;
            return true;
        }
        return false;
    }

    public void EnsureEventReceiver()
    {
        if (Animator is not { } found) return;
        // A receiver already there is taken first, so repeated calls add no second one.
        eventReceiver ??= found.Get<HeroAnimationEventReceiver>() ?? found.Object.Add(new HeroAnimationEventReceiver());
        eventReceiver.Initialize(Object.GetInParents<HeroCombatController>());
    }
}
