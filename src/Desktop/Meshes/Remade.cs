namespace Korvane.Desktop.Meshes;

/// <summary>Something large that is seldom needed: made when asked for, and again if the memory was wanted back meanwhile.</summary>
internal sealed class Remade<T>(Func<T> make) where T : class
{
    private readonly Lock _lock = new();
    private readonly WeakReference<T?> _made = new(null);

    public T Value
    {
        get
        {
            lock (_lock)
            {
                if (_made.TryGetTarget(out var made)) return made;
                made = make();
                _made.SetTarget(made);
                return made;
            }
        }
    }
}
