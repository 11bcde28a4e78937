namespace Korvane.Game.Ui;

/// <summary>For buttons whose next click takes back what the last one did: a double click must not undo itself.</summary>
public sealed class DoubleClick
{
    /// <summary>Real seconds.</summary>
    private const double Longest = 0.4;

    private double _first = double.NegativeInfinity;

    /// <summary>Ask once for each click.</summary>
    public bool IsSecond()
    {
        if (Time.RealNow - _first < Longest) return true;
        _first = Time.RealNow;
        return false;
    }
}
