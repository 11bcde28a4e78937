namespace Korvane.Game.Publisher;

/// <summary>
/// The units of one kind of full-screen film. There is a chain of them when the server describes one, else a ladder of three
/// prices when it wants that, else the single unit.
/// </summary>
internal sealed class AdUnits(AdKind kind, string format, string tag)
{
    public AdKind Kind => kind;
    public string Format => format;

    /// <summary>As it stands in the log.</summary>
    public string Word => tag;

    public string Single { get; set; } = "";
    public string High { get; set; } = "";
    public string Mid { get; set; } = "";
    public string Normal { get; set; } = "";
    public bool HasLadder { get; set; }
    public PostBidAdUnitManager? Chain { get; set; }

    /// <summary>Numbers the rounds of requests.</summary>
    public int CycleId { get; set; }

    /// <summary>Place in the schedule of waits after a failure.</summary>
    public int RequestTimerIndex { get; set; }
    public string BiddingSlot { get; init; } = "";
    public bool IsFirstRequest { get; set; } = true;

    /// <summary>UTC milliseconds; null while none is on the screen.</summary>
    public long? ShowRequestedAt { get; set; }

    /// <summary>Shown as soon as it is loaded: the one that should have been seen has failed.</summary>
    public string? PendingShow { get; set; }

    public string FirstUnit => Chain?.GetFirstUnit().Id ?? (HasLadder ? High : Single);

    public string RungAfter(string adUnitId) => adUnitId == High ? Mid : adUnitId == Mid ? Normal : High;

    public long? EndShow()
    {
        var duration = Utils.Timestamp() - ShowRequestedAt;
        ShowRequestedAt = null;
        return duration;
    }
}

/// <summary>A time after the installation in which something does not come yet. Counted over all sessions.</summary>
internal sealed class FirstDelay
{
    private readonly double _end = double.MinValue;

    public FirstDelay(int seconds)
    {
        var left = seconds - (int)((OrvantaCore.Instance?.timeSpend ?? 0L) / 1000L);
        if (left > 0) _end = Time.RealNow + left + 1.0; // the lock falls a second after the count ends
    }

    public bool IsLocked => Time.RealNow < _end;
    public int Remaining => (int)Math.Max(0.0, _end - Time.RealNow);
}
