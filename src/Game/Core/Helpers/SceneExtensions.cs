/*
 * Adds small helpers for scene objects: clearing children, setting one axis of a position or
 * scale, making a change after a delay, and starting an animation at a random point. The axis
 * setters read the whole vector, replace one part and write it back. The delayed methods wrap
 * their change in a closure and pass it to Delayed.Start, which runs it as a routine of the owner
 * and not of RoutineOwner, so KillAllAsyncs does not stop it.
 */
namespace Korvane.Game.Core;

public static partial class TransformExtensions
{
    /// <summary>Removes children until so many are left, the first ones first unless told otherwise.</summary>
    public static void ClearChildren(this Transform transform, int remainingChildCount = 0, bool fromTop = true)
    {
        // A negative count is treated as 0. With five children and two to remain, the last two
        // survive, or the first two when fromTop is false.
        while (transform.ChildCount > Math.Max(0, remainingChildCount))
        {
            var child = transform.Child(fromTop ? 0 : transform.ChildCount - 1);
            // Detaching is what lets ChildCount fall, so the loop ends no matter when Destroy
            // takes effect.
            child.SetParent(null);
            child.Object.Destroy();
        }
    }

    public static void SetPosX(this Transform transform, float x) => transform.Position = transform.Position with { X = x };
    public static void SetPosY(this Transform transform, float y) => transform.Position = transform.Position with { Y = y };
    public static void SetPosZ(this Transform transform, float z) => transform.Position = transform.Position with { Z = z };
    public static void SetLocalPosX(this Transform transform, float x) => transform.LocalPosition = transform.LocalPosition with { X = x };
    public static void SetLocalPosY(this Transform transform, float y) => transform.LocalPosition = transform.LocalPosition with { Y = y };
    public static void SetLocalPosZ(this Transform transform, float z) => transform.LocalPosition = transform.LocalPosition with { Z = z };
    public static void SetScaleX(this Transform transform, float x) => transform.LocalScale = transform.LocalScale with { X = x };
    public static void SetScaleY(this Transform transform, float y) => transform.LocalScale = transform.LocalScale with { Y = y };
    public static void SetScaleZ(this Transform transform, float z) => transform.LocalScale = transform.LocalScale with { Z = z };
}

// Changes after some real seconds, unless the owner is deactivated or the target destroyed before.

public static class AnimatorExtensions
{
    public static void SetTriggerDelayed(this Animator animator, string trigger, Component owner, float delay) =>
        Delayed.Start(owner, animator.Object, delay, () => animator.SetTrigger(trigger));

    public static void SetBoolDelayed(this Animator animator, string trigger, bool value, Component owner, float delay) =>
        Delayed.Start(owner, animator.Object, delay, () => animator.SetBool(trigger, value));
}

public static class BehaviourExtensions
{
    public static void SetEnabledDelayed(this Component c, bool value, Component owner, float delay) =>
        Delayed.Start(owner, c.Object, delay, () => c.Enabled = value);
}

public static class SceneObjectExtensions
{
    /// <summary>
    /// The inner call has one argument and so binds to the object's own SetActive, not to this
    /// overload.
    /// </summary>
    public static void SetActive(this SceneObject c, bool value, Component owner, float delay) =>
        Delayed.Start(owner, c, delay, () => c.SetActive(value));
}

public static class RigidbodyExtensions
{
    public static void SetKinematic(this Body c, bool value, Component owner, float delay) =>
        Delayed.Start(owner, c.Object, delay, () => c.IsKinematic = value);
}

internal static class Delayed
{
    /// <summary>
    /// The routine is not handed back, so a caller cannot cancel a single change; two opposite
    /// changes with different delays both happen, and the later one stands.
    /// </summary>
    public static void Start(Component owner, SceneObject target, float delay, Action change) => owner.StartRoutine(Later(target, delay, change));

    private static IEnumerator<Wait> Later(SceneObject target, float delay, Action change)
    {
        // Yielded for a delay of 0 too, whereas the tweens skip the wait then.
        yield return Wait.RealSeconds(delay);
        // The target belongs to someone else and may have gone during the wait.
        if (!target.IsDestroyed) change();
    }
}

/// <summary>Starts its clip somewhere in the middle, so that a row of equal figures does not move as one.</summary>
public class Rnd_Animation : Component
{
    /// <summary>
    /// Has to be set before Start runs, which reads it; without an Animator nothing is played.
    /// </summary>
    public string titleAnim = "";

    protected override void Start() => Get<Animator>()?.Play(titleAnim, Rand.Value);
}
