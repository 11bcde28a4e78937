namespace Korvane.Game.Core;

/// <summary>A pooled thing that knows itself when it is free again. The pool asks it before each search.</summary>
public interface IPooledObject
{
    void CheckAvailable<T>(Pool<T> pool) where T : Component;
}

/// <summary>
/// Reuses short-lived scene objects. Whoever takes one activates, moves and hides it himself.
/// In time mode an object that nobody gave back is free again after its busy duration of game time.
/// </summary>
public sealed class Pool<T>(Func<T>? template = null, bool workAccordingToTime = false, float busyDuration = 0f) : IDisposable
    where T : Component
{
    private record struct PoolItem(T Value, bool IsInUse, double LastUseTime);

    private readonly List<PoolItem> _list = [];

    /// <summary>Builds one more object when none is free.</summary>
    public Func<T>? Template { get; set; } = template;

    public T? GetAvailableObject()
    {
        DropDestroyed();
        for (var i = 0; i < _list.Count; i++) (_list[i].Value as IPooledObject)?.CheckAvailable(this);
        for (var i = 0; i < _list.Count; i++)
        {
            var item = _list[i];
            if (item.IsInUse && !(workAccordingToTime && Time.Now - item.LastUseTime > busyDuration)) continue;
            _list[i] = new PoolItem(item.Value, true, Time.Now);
            return item.Value;
        }
        if (Template is null) return null;
        var made = Template();
        _list.Add(new PoolItem(made, true, Time.Now));
        return made;
    }

    public void SetObjectAvailable(T obj)
    {
        for (var i = 0; i < _list.Count; i++)
        {
            if (_list[i].Value != obj) continue;
            _list[i] = new PoolItem(obj, false, Time.Now);
            return;
        }
        throw new ArgumentOutOfRangeException(nameof(obj), "The pool does not know this object.");
    }

    /// <summary>The action may give objects back.</summary>
    public void ForEachObject(Action<T, bool>? action)
    {
        if (action is null) return;
        DropDestroyed();
        for (var i = 0; i < _list.Count; i++) action(_list[i].Value, _list[i].IsInUse);
    }

    /// <summary>Destroys the objects in use and forgets all.</summary>
    public void Dispose()
    {
        foreach (var item in _list)
            if (item.IsInUse && !item.Value.IsDestroyed) item.Value.Object.Destroy();
        _list.Clear();
    }

    private void DropDestroyed()
    {
        for (var i = _list.Count - 1; i >= 0; i--)
            if (_list[i].Value.IsDestroyed) _list.RemoveAt(i);
    }
}
