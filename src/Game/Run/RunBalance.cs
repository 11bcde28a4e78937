using System.Globalization;

namespace Korvane.Game.Run;

/// <summary>A balance as the player sees it in a fight: what the run has earned so far counts, although it is only paid at the end.</summary>
public class RunBalance : Component
{
    public required CurrencyTypes type;
    public required KitCounter counter;

    private long _shown = -1;

    protected override void Update()
    {
        if (CurrenciesHandler.GetInstance() is not { } currencies) return;
        var amount = (long)currencies.GetAmount(type);
        if (InGameUI.instance is { } ui) amount += ui.RunRewards[type] - ui.RunRewards.Granted(type);
        if (amount == _shown) return;
        if (amount > _shown && _shown >= 0) counter.Animator.SetTrigger(AnimatorHashHolder.PopHash);
        _shown = amount;
        Write(amount);
    }

    /// <summary>Changes with nearly every kill, so the usual amounts make no text object.</summary>
    private void Write(long amount)
    {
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
