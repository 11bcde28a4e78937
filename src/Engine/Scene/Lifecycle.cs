/*
 * Compares what each component should be doing with what it was last told, and calls the callbacks
 * that close the difference. Changes of flags collect in Changed; Settle works them off in
 * batches, and Switch enters or removes components in the lists that the frame passes run through.
 * StartNew has to run before Update, because RunEach skips what has not started. DestroyLater only
 * notes its target; DestroyDoomed carries it out and has Scene.Sweep clear the lookups, which a
 * direct caller of Destroy must do itself.
 */
namespace Korvane.Engine;

/// <summary>
/// Keeps what each component has been told in step with the active flags of the tree.
/// While a tree is being built (see <see cref="Scene.Build"/>) callbacks wait, so that they find it whole:
/// then all creation callbacks run first, all enable callbacks after them.
/// </summary>
internal static class Lifecycle
{
    [Flags]
    private enum Hooks : byte { None, Update = 1, LateUpdate = 2, Animate = 4 }

    private static readonly Dictionary<Type, Hooks> HooksOf = [];
    /// <summary>
    /// A null is the gap of a component that stopped; Close removes it after a pass.
    /// </summary>
    private static readonly List<Component?> Updated = [], LateUpdated = [], Animators = [];
    private static readonly (Hooks Hook, List<Component?> Running)[] Passes =
        [(Hooks.Update, Updated), (Hooks.LateUpdate, LateUpdated), (Hooks.Animate, Animators)];
    private static readonly List<Component> ToStart = [], Changed = [];
    private static readonly List<SceneObject> DoomedObjects = [];
    private static readonly List<Component> DoomedComponents = [];
    /// <summary>
    /// A depth, not a flag: builds may nest, and callbacks wait for the outermost EndBuild.
    /// </summary>
    private static int _building;

    public static void BeginBuild() => _building++;

    public static void EndBuild()
    {
        _building--;
        Settle();
    }

    public static void Refresh(Component component)
    {
        Changed.Add(component);
        Settle();
    }

    public static void RefreshTree(SceneObject root)
    {
        Spread(root, root.Transform.Parent?.Object.ActiveInHierarchy ?? true);
        Settle();
    }

    private static void Spread(SceneObject o, bool isParentActive)
    {
        var active = isParentActive && o.ActiveSelf;
        // Objects below depend on this flag and their own, so if it stays the same, nothing below
        // changes either.
        if (active == o.ActiveInHierarchy) return;
        o.ActiveInHierarchy = active;
        if (!active) Scheduler.StopAll(o);
        for (var i = 0; i < o.Components.Count; i++) Changed.Add(o.Components[i]); // foreach over the interface would allocate
        for (var i = 0; i < o.Transform.ChildCount; i++) Spread(o.Transform.Child(i).Object, active);
    }

    /// <summary>A callback that changes an active flag sees the effect at once, like any other caller.</summary>
    private static void Settle()
    {
        if (_building > 0) return;
        while (Changed.Count > 0)
        {
            // Taking the batch empties Changed. A callback that changes a flag enters Settle again
            // and handles just its own change, with a list of its own.
            var batch = Take();
            for (var i = 0; i < batch.Count; i++)
            {
                var c = batch[i];
                // Creation asks only for an active object, so a disabled component gets OnCreate
                // too.
                if (c.IsCreated || c.IsDestroyed || !c.Object.ActiveInHierarchy) continue;
                // Set before the call, so that a nested Settle does not create it a second time.
                c.IsCreated = true;
                Guard(c, static x => x.OnCreate());
            }
            // A component listed twice does no harm: the second Switch finds nothing to change.
            for (var i = 0; i < batch.Count; i++) Switch(batch[i]);
            Return(batch);
        }
    }

    private static readonly Stack<List<Component>> Spare = new();

    private static List<Component> Take()
    {
        var batch = Spare.Count > 0 ? Spare.Pop() : [];
        batch.AddRange(Changed);
        Changed.Clear();
        return batch;
    }

    private static void Return(List<Component> batch)
    {
        batch.Clear();
        Spare.Push(batch);
    }

    private static void Switch(Component c)
    {
        var shouldRun = c.IsCreated && !c.IsDestroyed && c.Enabled && c.Object.ActiveInHierarchy;
        if (shouldRun == c.IsRunning) return;
        c.IsRunning = shouldRun;
        if (!shouldRun)
        {
            Unlist(c);
            Guard(c, static x => x.OnDisable());
            return;
        }
        // One that was disabled before its start may still be in ToStart and must not be queued
        // twice.
        if (!c.IsStarted && !c.IsQueuedToStart)
        {
            c.IsQueuedToStart = true;
            ToStart.Add(c);
        }
        var hooks = FindHooks(c.GetType());
        foreach (var (hook, running) in Passes)
            if ((hooks & hook) != 0) running.Add(c);
        Guard(c, static x => x.OnEnable());
    }

    private static void Unlist(Component c)
    {
        var hooks = FindHooks(c.GetType());
        // Leaves a gap instead of removing the entry, because a pass may be running through this
        // list and its indexes must not shift.
        foreach (var (hook, running) in Passes)
            if ((hooks & hook) != 0 && running.IndexOf(c) is >= 0 and var at) running[at] = null;
    }

    private static Hooks FindHooks(Type type)
    {
        // A miss leaves hooks at None, to which the lines below add. Reflection is slow, so it
        // runs once per class.
        if (HooksOf.TryGetValue(type, out var hooks)) return hooks;
        if (Overrides(type, nameof(Component.Update))) hooks |= Hooks.Update;
        if (Overrides(type, nameof(Component.LateUpdate))) hooks |= Hooks.LateUpdate;
        if (type.IsAssignableTo(typeof(Animator))) hooks |= Hooks.Animate;
        return HooksOf[type] = hooks;
    }

    private static bool Overrides(Type type, string method)
    {
        const System.Reflection.BindingFlags any = System.Reflection.BindingFlags.Instance
            | System.Reflection.BindingFlags.Public | System.Reflection.BindingFlags.NonPublic;
        // The declaring type is Component when no class below overrides the method. NonPublic is
        // needed because the callbacks are protected internal.
        return type.GetMethod(method, any, [])!.DeclaringType != typeof(Component);
    }

    /// <summary>
    /// Keeps one failing callback from stopping the rest of a pass. Callers set their flags first,
    /// so a failed OnCreate or Start is not tried again.
    /// </summary>
    private static void Guard(Component c, Action<Component> callback)
    {
        try
        {
            callback(c);
        }
        catch (Exception error)
        {
            Log.Error(c.Object.Name, error);
        }
    }

    public static void StartNew()
    {
        // A start may add more components: they start in the same pass, before any update.
        for (var i = 0; i < ToStart.Count; i++)
        {
            var c = ToStart[i];
            c.IsQueuedToStart = false;
            // Skipped when disabled since it was queued; with its queue flag cleared above,
            // enabling it queues it again.
            if (!c.IsRunning || c.IsStarted) continue;
            c.IsStarted = true;
            Guard(c, static x => x.Start());
        }
        ToStart.Clear();
    }

    public static void Update() => RunEach(Updated, static c => c.Update());
    public static void LateUpdate() => RunEach(LateUpdated, static c => c.LateUpdate());

    /// <summary>Also those that have not started yet, and those that an event of a clip brings: nobody is ever seen without his pose.</summary>
    public static void Animate()
    {
        for (var i = 0; i < Animators.Count; i++)
            if (Animators[i] is { } c) Guard(c, static x => ((Animator)x).Step());
        Close(Animators);
        Figure.BeginPoses();
    }

    private static void RunEach(List<Component?> list, Action<Component> callback)
    {
        // The count is fixed first, so components that join during the pass wait for the next one.
        // One enabled during Update is in LateUpdated at once, but IsStarted holds it back until
        // StartNew.
        var count = list.Count;
        for (var i = 0; i < count; i++)
            if (list[i] is { IsStarted: true } c) Guard(c, callback);
        Close(list);
    }

    /// <summary>Closes the gaps of those that stopped.</summary>
    private static void Close(List<Component?> list)
    {
        var kept = 0;
        for (var i = 0; i < list.Count; i++)
            if (list[i] is { } c) list[kept++] = c;
        // Order is kept: A, null, B becomes A, B with kept at 2.
        list.RemoveRange(kept, list.Count - kept);
    }

    public static void DestroyLater(SceneObject o) => DoomedObjects.Add(o);
    public static void DestroyLater(Component c) => DoomedComponents.Add(c);

    public static void DestroyDoomed()
    {
        if (DoomedComponents.Count + DoomedObjects.Count == 0) return;
        // Count is read at each turn, so components doomed by these callbacks go in the same loop.
        // Those doomed while the objects are destroyed below wait for the next call.
        for (var i = 0; i < DoomedComponents.Count; i++) Destroy(DoomedComponents[i]);
        DoomedComponents.Clear();
        for (var i = 0; i < DoomedObjects.Count; i++) Destroy(DoomedObjects[i]);
        DoomedObjects.Clear();
        Scene.Sweep();
    }

    public static void Destroy(SceneObject o)
    {
        if (o.IsDestroyed) return;
        // Outside a build this disables the whole tree before the first OnDestroy.
        o.SetActive(false);
        // Needed for an object that was already inactive, where SetActive changes nothing and
        // stops no routines.
        Scheduler.StopAll(o);
        DestroyTree(o);
        o.Transform.SetParent(null, keepWorldPlace: false);
    }

    private static void DestroyTree(SceneObject o)
    {
        for (var i = 0; i < o.Transform.ChildCount; i++) DestroyTree(o.Transform.Child(i).Object);
        o.Transform.ForgetChildren();
        // Backwards, because Destroy removes the component from this list.
        for (var i = o.Components.Count - 1; i >= 0; i--) Destroy(o.Components[i]);
        o.IsDestroyed = true;
    }

    private static void Destroy(Component c)
    {
        if (c.IsDestroyed) return;
        c.Enabled = false;
        // Does nothing if the setter above already led to OnDisable.
        Switch(c); // not left to a tree that is being built
        Scheduler.StopAll(c);
        Scheduler.Cancel(c, null);
        if (c.IsCreated) Guard(c, static x => x.OnDestroy());
        // Set after OnDestroy, so that the callback can still find this component through Get. It
        // also makes a later Settle pass over an entry left in Changed.
        c.IsDestroyed = true;
        c.Object.Remove(c);
        Scene.Unregister(c);
    }

    /// <summary>
    /// Drops all pending work without any callback. HooksOf stays, since it depends only on the
    /// classes.
    /// </summary>
    public static void Reset()
    {
        foreach (var (_, running) in Passes) running.Clear();
        ToStart.Clear();
        Changed.Clear();
        DoomedObjects.Clear();
        DoomedComponents.Clear();
        _building = 0;
    }
}
