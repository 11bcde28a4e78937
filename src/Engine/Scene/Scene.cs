namespace Korvane.Engine;

/// <summary>The loaded scene: every living object, the lookups, and the scenes that can be loaded by name.</summary>
public static class Scene
{
    private static readonly Dictionary<string, Action> Builders = [];
    private static readonly Dictionary<Type, List<Component>> ByType = [];
    private static readonly List<SceneObject> All = [];

    /// <summary>Classes of which some were destroyed in this frame.</summary>
    private static readonly HashSet<Type> Thinned = [];
    private static string? _next;

    public static string Name { get; private set; } = "";
    public static event Action? Loaded;

    /// <summary>A scene is a function that builds its objects.</summary>
    public static void Define(string name, Action build) => Builders[name] = build;

    public static bool IsDefined(string name) => Builders.ContainsKey(name);

    /// <summary>Replaces everything but the kept objects, at the end of the frame.</summary>
    public static void Load(string name)
    {
        if (!Builders.ContainsKey(name)) throw new ArgumentException($"There is no scene \"{name}\".", nameof(name));
        _next = name;
    }

    /// <summary>Builds a tree of objects; their callbacks run when it is complete. Templates are such functions.</summary>
    public static T Build<T>(Func<T> build)
    {
        Lifecycle.BeginBuild();
        try
        {
            return build();
        }
        finally
        {
            Lifecycle.EndBuild();
        }
    }

    /// <summary>The first component of a class, in the order of creation.</summary>
    public static T? Find<T>(bool includeInactive = false) where T : Component
    {
        if (!ByType.TryGetValue(typeof(T), out var found)) return null;
        foreach (var component in found)
            if (!component.IsDestroyed && (includeInactive || component.Object.ActiveInHierarchy)) return (T)component;
        return null;
    }

    public static void FindAll<T>(List<T> into, bool includeInactive = false) where T : Component
    {
        if (!ByType.TryGetValue(typeof(T), out var found)) return;
        foreach (var component in found)
            if (!component.IsDestroyed && (includeInactive || component.Object.ActiveInHierarchy)) into.Add((T)component);
    }

    /// <summary>The component in the slot, or a new search when there is none or it was destroyed.</summary>
    public static T? Cached<T>(ref T? slot, bool includeInactive = false) where T : Component =>
        slot.Live() ?? (slot = Find<T>(includeInactive));

    public static SceneObject? FindObject(string name, bool includeInactive = false)
    {
        foreach (var o in All)
            if (!o.IsDestroyed && o.Name == name && (includeInactive || o.ActiveInHierarchy)) return o;
        return null;
    }

    public static IReadOnlyList<SceneObject> Objects => All;

    /// <summary>Living components of a class, for drawing and the engine's own passes. Do not keep it.</summary>
    public static IReadOnlyList<Component> ComponentsOf<T>() where T : Component =>
        ByType.TryGetValue(typeof(T), out var found) ? found : NoComponents;

    private static readonly List<Component> NoComponents = [];

    internal static void Register(SceneObject o) => All.Add(o);

    internal static void Register(Component component)
    {
        for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!)
        {
            if (!ByType.TryGetValue(type, out var list)) ByType[type] = list = [];
            list.Add(component);
        }
    }

    internal static void Unregister(Component component)
    {
        for (var type = component.GetType(); type != typeof(Component); type = type.BaseType!) Thinned.Add(type);
    }

    /// <summary>Forgets everything destroyed in one pass. One by one, a page of some hundred cards would take a second.</summary>
    internal static void Sweep()
    {
        All.RemoveAll(static o => o.IsDestroyed);
        foreach (var type in Thinned)
            if (ByType.TryGetValue(type, out var list)) list.RemoveAll(static c => c.IsDestroyed);
        Thinned.Clear();
    }

    internal static void LoadRequested()
    {
        if (_next is not null) LoadNext(_next);
    }

    private static void LoadNext(string name)
    {
        _next = null;
        Unload(includeKept: false);
        Name = name;
        Build(() => { Builders[name](); return 0; });
        Loaded?.Invoke();
    }

    private static void Unload(bool includeKept)
    {
        // Last created first, so that what others lean on goes last.
        foreach (var o in All.ToArray().Reverse())
            if (!o.IsDestroyed && o.Transform.Parent is null && (includeKept || !o.IsKept)) Lifecycle.Destroy(o);
        Sweep();
    }

    internal static void Reset()
    {
        Unload(includeKept: true);
        Name = "";
        _next = null;
        ByType.Clear();
        All.Clear();
        Builders.Clear();
        Loaded = null;
    }
}
