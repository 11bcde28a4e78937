namespace Korvane.Game.Core;

/// <summary>
/// Makes the component reachable through <see cref="Instance"/>, which never searches the scene.
/// A class that overrides a callback calls the base first.
/// </summary>
public abstract class StaticInstance<T> : Component where T : Component
{
    private static T? _instance;

    public static T? Instance
    {
        get => _instance.Live();
        protected set => _instance = value;
    }

    protected override void OnCreate() => Instance = this as T;
    protected override void OnApplicationQuit() => Instance = null;
}

/// <summary>
/// The first copy in a scene is registered; a later one goes before the frame is drawn. Until then it still runs:
/// a class that must do nothing on a duplicate tests that <see cref="StaticInstance{T}.Instance"/> is itself.
/// </summary>
public abstract class Singleton<T> : StaticInstance<T> where T : Component
{
    protected override void OnCreate()
    {
        if (Instance is { } other && other != this) Object.Destroy();
        else base.OnCreate();
    }
}

/// <summary>A singleton that survives the loading of another scene.</summary>
public abstract class PersistentSingleton<T> : Singleton<T> where T : Component
{
    protected override void OnCreate()
    {
        base.OnCreate();
        if (Instance != this) return;
        Transform.SetParent(null);
        Object.IsKept = true;
    }
}
