namespace Korvane.Engine;

/// <summary>A named thing in the scene: a place in the transform tree that carries components.</summary>
public sealed class SceneObject
{
    private static int _lastId;
    private readonly List<Component> _components = [];

    public SceneObject(string name, Transform? parent = null)
    {
        Name = name;
        Transform = new Transform(this);
        Transform.SetParent(parent, keepWorldPlace: false);
        ActiveInHierarchy = parent?.Object.ActiveInHierarchy ?? true;
        Scene.Register(this);
    }

    public string Name { get; set; }

    /// <summary>Stable and never used again.</summary>
    public int Id { get; } = ++_lastId;
    public int Layer { get; set; }
    public Transform Transform { get; }
    public IReadOnlyList<Component> Components => _components;

    public bool ActiveSelf { get; private set; } = true;
    public bool ActiveInHierarchy { get; internal set; }
    public bool IsDestroyed { get; internal set; }

    /// <summary>Survives the loading of another scene. Meant for root objects.</summary>
    public bool IsKept { get; set; }

    public T Add<T>() where T : Component, new() => Add(new T());

    /// <summary>Set the fields in the initialiser: the callbacks may run inside this call.</summary>
    public T Add<T>(T component) where T : Component
    {
        component.Object = this;
        _components.Add(component);
        if (component is UiNode node) Node ??= node;
        Scene.Register(component);
        Lifecycle.Refresh(component);
        return component;
    }

    /// <summary>The node among the components; the interface asks for it in every frame.</summary>
    internal UiNode? Node { get; private set; }

    internal void Remove(Component component)
    {
        _components.Remove(component);
        if (component == Node) Node = null;
    }

    public void SetActive(bool active)
    {
        if (ActiveSelf == active) return;
        ActiveSelf = active;
        Lifecycle.RefreshTree(this);
    }

    /// <summary>Takes effect before the frame is drawn.</summary>
    public void Destroy() => Lifecycle.DestroyLater(this);

    /// <summary>The first component of a class or interface on this object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found && !component.IsDestroyed) return found;
        return null;
    }

    /// <summary>Searches this object first, then its children in order, depth first.</summary>
    public T? GetInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy) return null;
        if (Get<T>() is { } own) return own;
        for (var i = 0; i < Transform.ChildCount; i++)
            if (Transform.Child(i).Object.GetInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    /// <summary>Searches this object first, then its parents upwards.</summary>
    public T? GetInParents<T>() where T : class
    {
        for (var at = Transform; at is not null; at = at.Parent)
            if (at.Object.Get<T>() is { } found) return found;
        return null;
    }

    public void GetAllInChildren<T>(List<T> into, bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy) return;
        foreach (var component in _components)
            if (component is T found && !component.IsDestroyed) into.Add(found);
        for (var i = 0; i < Transform.ChildCount; i++) Transform.Child(i).Object.GetAllInChildren(into, includeInactive);
    }

    /// <summary>The first object of that name below this one, inactive ones included.</summary>
    public SceneObject? FindChild(string name)
    {
        for (var i = 0; i < Transform.ChildCount; i++)
        {
            var child = Transform.Child(i).Object;
            if (child.Name == name) return child;
            if (child.FindChild(name) is { } deeper) return deeper;
        }
        return null;
    }

    public override string ToString() => $"{Name} #{Id}";
}
