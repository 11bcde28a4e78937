namespace Korvane.Game.Run;

/// <summary>What the run is played for; it decides what a victory pays.</summary>
public enum RunKind { Chapter, Dungeon, Giant, Heroes }

/// <summary>
/// One run. It knows no interface; <see cref="InGameUI"/> shows it. In this order it is started (<see cref="Start"/>), decided
/// (<see cref="TryDecide"/>), over (<see cref="End"/>) and paid (<see cref="TryPay"/>). Then <see cref="PutAway"/>, <see cref="Reopen"/> and
/// <see cref="ClearRewards"/> make it ready for the next one.
/// </summary>
public sealed class CurrentRun(RunKind kind)
{
    private float _multiplier = 1f;

    /// <summary>The run of this scene; null in a scene without one.</summary>
    public static CurrentRun? Instance => InGameUI.instance?.Run;

    public RunKind Kind => kind;

    /// <summary>Paid by the level that was played, and by its own means; nothing that is picked up on the way counts.</summary>
    public bool IsPaidByLevel => Kind is RunKind.Dungeon or RunKind.Heroes;
    public bool IsStarted { get; private set; }

    /// <summary>From when its end is being shown, seconds after it was decided. All hold still from then on.</summary>
    public bool IsOver { get; private set; }
    public bool IsFightOn => IsStarted && !IsOver;

    /// <summary>Decided by the boss's or the fighter's death, long before <see cref="IsOver"/>; open again with the next run.</summary>
    public RunOutcome Outcome { get; private set; }

    /// <summary>Chosen with the energy that was put in. It multiplies what the run pays.</summary>
    public float Multiplier => Math.Max(1f, _multiplier);

    /// <summary>The chapter that this run has finished, counted from 1; 0 if it has not.</summary>
    public int WonChapter { get; set; }

    /// <summary>What the finished chapter took from the balance. Until the panel the counter of the fight goes on showing it.</summary>
    public int ChapterCoins { get; set; }
    public RunRewards Earned { get; } = new();
    public bool IsPaid { get; private set; }

    /// <summary>A film has doubled what it pays, though the film's last picture may still cover the panel.</summary>
    public bool IsDoubled { get; set; }

    /// <summary>The ring opens with this victory, and what it brings along is the same for everybody.</summary>
    public bool OpensRing => Outcome == RunOutcome.Won && WonChapter == Unlocks.Ring;

    /// <summary>The first outcome was found.</summary>
    public event Action<RunOutcome>? Decided;

    public void Start(float multiplier = 1f)
    {
        _multiplier = multiplier;
        IsStarted = true;
    }

    /// <summary>Only the first outcome of a run counts: false for every later one, which then must do nothing.</summary>
    public bool TryDecide(RunOutcome outcome)
    {
        if (Outcome != RunOutcome.Open) return false;
        Outcome = outcome;
        Decided?.Invoke(outcome);
        return true;
    }

    public void End() => IsOver = true;

    /// <summary>The way to the next run begins: no fight is on, and what is left of the last one holds still until <see cref="Reopen"/>.</summary>
    public void PutAway()
    {
        IsStarted = false;
        IsOver = true;
        Outcome = RunOutcome.Open;
        WonChapter = ChapterCoins = 0;
    }

    public void Reopen() => IsOver = false;

    /// <summary>True once: whoever asks first pays.</summary>
    public bool TryPay() => !IsPaid && (IsPaid = true);

    public void ClearRewards()
    {
        Earned.Clear();
        _multiplier = 1f;
        IsPaid = IsDoubled = false;
    }

    /// <summary>What a pickup yields, after the income upgrades.</summary>
    public int Collect(CurrencyTypes type, float amount) =>
        Earned.TakeWhole(type, IncrementalsController.Instance?.ApplyIncomeMultiplierToReward(amount, type) ?? amount);

    /// <summary>All that the run earned of it, as its panel shows it. The ring currency that comes with the opened ring is never multiplied.</summary>
    public int Multiplied(CurrencyTypes type) => Multiplied(type, Earned[type]);

    private int Multiplied(CurrencyTypes type, int amount) =>
        type == CurrencyTypes.RingCurrency && OpensRing ? amount : RunRewards.ToWhole(Multiplier * amount);

    /// <summary>Shop gems and event currency are never doubled, coins only after a lost run.</summary>
    public bool CanDouble(CurrencyTypes type) => type switch
    {
        CurrencyTypes.Gem or CurrencyTypes.RedGem or CurrencyTypes.PetGem or CurrencyTypes.RingCurrency => true,
        CurrencyTypes.Coins => Outcome != RunOutcome.Won,
        _ => false,
    };

    /// <summary>What leaving the panel pays, less what was granted before.</summary>
    public int GetPayout(CurrencyTypes type, bool x2)
    {
        // The coins of a finished chapter have turned into energy.
        if (type == CurrencyTypes.Coins && Outcome == RunOutcome.Won && Kind == RunKind.Chapter) return 0;
        if (x2 && CanDouble(type)) return Math.Max(0, 2 * Multiplied(type) - Earned.Granted(type));
        return Multiplied(type, Math.Max(0, Earned[type] - Earned.Granted(type)));
    }

    public int GetEnergyPayout(bool x2) => (x2 ? 2 * Earned.Energy : Earned.Energy) - Earned.GrantedEnergy;
}
