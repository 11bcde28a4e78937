namespace Korvane.Game.Core;

/// <summary>
/// Real amounts on their way to the player: an icon in flight, a chest falling, a panel not yet closed.
/// Whatever is still owed when the game closes is paid before the last save.
/// </summary>
public static class OwedRewards
{
    private static readonly List<OwedReward> All = [];

    /// <summary>The credit action may run while the game closes, so it must not need the flight's own objects.</summary>
    public static OwedReward Add(float amount, Action<float> credit)
    {
        var owed = new OwedReward(amount, credit);
        if (amount > 0f) All.Add(owed);
        return owed;
    }

    internal static void Settled(OwedReward owed) => All.Remove(owed);

    internal static void PayAll()
    {
        while (All.Count > 0)
        {
            try
            {
                All[0].PayRest();
            }
            catch (Exception error)
            {
                Log.Error("a reward that was owed", error);
            }
        }
    }

    internal static void Clear() => All.Clear();
}

/// <summary>One amount that is owed. It is paid once, whoever comes first.</summary>
public sealed class OwedReward
{
    private readonly Action<float> _credit;

    internal OwedReward(float amount, Action<float> credit)
    {
        Left = Math.Max(0f, amount);
        _credit = credit;
    }

    public float Left { get; private set; }

    public void PayRest()
    {
        var amount = Left;
        Cancel();
        if (amount > 0f) _credit(amount);
    }

    /// <summary>Nothing is owed any more, as when a run was reset.</summary>
    public void Cancel()
    {
        Left = 0f;
        OwedRewards.Settled(this);
    }
}
