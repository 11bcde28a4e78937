using System.Globalization;

namespace Korvane.Game.Run;

/// <summary>
/// A balance as the player sees it in a fight: what the run has earned so far counts, although it is only paid at the end.
/// It grows when an icon has come over from the fighter.
/// </summary>
public class RunBalance : Component
{
    /// <summary>However many enemies fall at a time, one icon stands for all of them.</summary>
    private const float BetweenIcons = 1.2f;

    /// <summary>On the side of the counters, so that no icon crosses him.</summary>
    private static readonly Vector3 BesideFighter = new(-1.5f, 0.6f, 0f);

    public required CurrencyTypes type;
    public required KitCounter counter;

    private long _announced = -1, _shown = -1;
    private float _pause;

    /// <summary>What came in the menu does not fly out of the fighter.</summary>
    protected override void OnEnable() => _announced = -1;

    protected override void Update()
    {
        if (CurrenciesHandler.GetInstance() is not { } currencies) return;
        var amount = (long)currencies.GetAmount(type);
        if (CurrentRun.Instance is { } run) amount += run.Earned[type] - run.Earned.Granted(type) + (type == CurrencyTypes.Coins ? run.ChapterCoins : 0);
        _pause -= Time.RealDelta;
        // Nothing flies over the cards of an offer.
        var mustWait = _pause > 0f || GameManager.Instance is { IsGameStopped: true };
        if (amount == _announced || amount > _announced && mustWait) return;
        var from = PlayerBehaviour.Instance;
        var flies = amount > _announced && _announced >= 0 && from is not null;
        _announced = amount;
        if (!flies)
        {
            Write(amount);
            return;
        }
        _pause = BetweenIcons;
        Fly(currencies, from!.Transform.Position + BesideFighter, amount);
    }

    /// <summary>Apart, because a closure is made where its method begins: every frame.</summary>
    private void Fly(CurrenciesHandler currencies, Vector3 from, long amount) =>
        // Off at once: nothing may lie on the fighter for long.
        currencies.SpawnPooled2DCurrencyVisual(1, type, from, counter.Icon, useTrail: false,
            scatterDuration: 0.1f, scatterRadius: 90f, scatterPause: 0.01f, movementSpeed: 2.2f, onIconArrived: () => Arrive(amount));

    private void Arrive(long amount)
    {
        if (amount > _announced || amount <= _shown) return; // another run has begun, or something was spent
        Write(amount);
        counter.Animator.SetTrigger(AnimatorHashHolder.PopHash);
    }

    /// <summary>Changes often, so the usual amounts make no text object.</summary>
    private void Write(long amount)
    {
        _shown = amount;
        if (amount >= 10_000)
        {
            counter.Text = amount.ToUnitStringWzeros();
            return;
        }
        Span<char> digits = stackalloc char[12];
        amount.TryFormat(digits, out var length, "#,0", CultureInfo.InvariantCulture);
        counter.Label.SetText(digits[..length]);
    }
}
