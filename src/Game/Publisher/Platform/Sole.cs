namespace Korvane.Game.Publisher;

/// <summary>The only object of its kind, made at its first use and kept as long as the program runs.</summary>
public abstract class Sole<T> where T : Sole<T>, new()
{
    private static T? _instance;
    private static int _run = -1;

    public static T GetInstance()
    {
        if (_instance is not null && _run == Sole.Run) return _instance;
        _run = Sole.Run;
        return _instance = new T();
    }
}

public static class Sole
{
    internal static int Run { get; private set; }

    /// <summary>Each begins anew, as in a program started again.</summary>
    public static void ForgetAll() => Run++;
}
