namespace Korvane.Engine;

/// <summary>
/// A behaviour or a thing attached to a scene object. The callbacks run in this order:
/// <see cref="OnCreate"/> (once, when its object is first active), <see cref="OnEnable"/>, <see cref="Start"/> (once, before
/// the first update), <see cref="Update"/> and <see cref="LateUpdate"/> every frame, <see cref="OnDisable"/>, <see cref="OnDestroy"/>.
/// An exception in one is logged and ends that callback only.
/// </summary>
public abstract class Component
{
    private bool _enabled = true;

    /// <summary>Set by <see cref="SceneObject.Add{T}(T)"/>, before any callback.</summary>
    public SceneObject Object { get; internal set; } = null!;
    public Transform Transform => Object.Transform;

    public bool IsDestroyed { get; internal set; }

    /// <summary>Switches the per-frame callbacks; routines go on while the object is active.</summary>
    public bool Enabled
    {
        get => _enabled;
        set
        {
            if (_enabled == value) return;
            _enabled = value;
            if (Object is not null) Lifecycle.Refresh(this);
        }
    }

    public bool IsActiveAndEnabled => IsRunning && !IsDestroyed;

    // Kept by Lifecycle
    internal bool IsCreated, IsRunning, IsStarted, IsQueuedToStart;

    protected internal virtual void OnCreate() { }
    protected internal virtual void OnEnable() { }
    protected internal virtual void Start() { }
    protected internal virtual void Update() { }
    protected internal virtual void LateUpdate() { }
    protected internal virtual void OnDisable() { }
    protected internal virtual void OnDestroy() { }

    /// <summary>The window was minimised (true) or is back.</summary>
    protected internal virtual void OnApplicationPause(bool paused) { }
    protected internal virtual void OnApplicationQuit() { }

    /// <summary>Runs the steps at once up to their first wait, then on as they ask.</summary>
    public Routine StartRoutine(IEnumerator<Wait> steps) => Scheduler.Start(this, steps);
    public void StopAllRoutines() => Scheduler.StopAll(this);

    /// <summary>Calls later in game time, also when the object was deactivated meanwhile. Only cancelling or destroying it prevents the call.</summary>
    public void Invoke(string name, Action call, float seconds) => Scheduler.Call(this, name, call, seconds);
    public void CancelInvoke(string? name = null) => Scheduler.Cancel(this, name);
    public bool IsInvoking(string name) => Scheduler.IsCallPending(this, name);

    public T? Get<T>() where T : class => Object.Get<T>();

    /// <summary>Destroys this component alone, before the frame is drawn.</summary>
    public void DestroyComponent() => Lifecycle.DestroyLater(this);
}

public static class ComponentExtensions
{
    /// <summary>The component, or null when it was destroyed. Use it on every reference kept across frames.</summary>
    public static T? Live<T>(this T? component) where T : Component => component is { IsDestroyed: false } ? component : null;
    public static SceneObject? Live(this SceneObject? o) => o is { IsDestroyed: false } ? o : null;
}
