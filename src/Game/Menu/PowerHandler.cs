/*
 * Holds the player's total power, tells listeners when it is set, and plays the banner for a
 * change. SyncTotalPower recomputes the total silently, while RefreshTotalPowerWithChange compares
 * it with the old one and passes the difference to ChangePower, which animates it. The tween of
 * one change is kept, so that the next can cut it short.
 */
namespace Korvane.Game.Menu;

/// <summary>One number for how strong the player's build is, and the banner that counts it up or down after a change.</summary>
public class PowerHandler : Component
{
    private static PowerHandler? _instance;

    private static readonly Colour Up = new(0f, 1f, 0f), Down = new(1f, 0f, 0f);

    public Label? powerTxt, changeTxt;
    public UiNode? upArrow, downArrow;

    /// <summary>Of the banner: "open" and "Close".</summary>
    public Animator? animator;

    private Tween? _animationSeq;

    public event Action? OnPowerChanged;

    public static PowerHandler? Instance => Scene.Cached(ref _instance);

    public float Power { get; private set; }

    /// <summary>Once all that counts is loaded, so that the first change is not counted up from nothing.</summary>
    protected override void Start() => Invoke(nameof(SyncTotalPower), SyncTotalPower, 0f);

    /// <summary>
    /// Replaces Power with a fresh sum, so an amount that was only added through ChangePower does
    /// not outlast it.
    /// </summary>
    public void SyncTotalPower()
    {
        var sum = Owned.Pets.GetPower();
        // Without a fighter only the pets count, as the other sums need one.
        if (GameManager.Instance?.playerDB is { } fighter)
            sum += fighter.GetAllStatsPower() + Owned.Ring.GetPower(fighter) + Owned.Items.GetPower(fighter) + Owned.Album.GetPower(fighter);
        Power = Math.Max(0f, sum);
        powerTxt?.Text = Power.ToUnitString();
        OnPowerChanged?.Invoke();
    }

    public void RefreshTotalPowerWithChange()
    {
        var old = Power;
        SyncTotalPower();
        var change = Power - old;
        if (change == 0f) return;
        // Goes back so that ChangePower can add the change itself and count from the old value:
        // from 100 to 130, Power returns to 100 and then becomes 130. Listeners are called twice
        // on this path, both times with the new total.
        Power = old;
        ChangePower(change);
    }

    public void ChangePower(float changeValue)
    {
        var old = Power;
        Power = old + changeValue;
        OnPowerChanged?.Invoke();
        // Listeners have been told by now, so a handler without its banner nodes still reports the
        // change.
        if (powerTxt is null || changeTxt is null || upArrow is null || downArrow is null) return;
        var isUp = changeValue >= 0f;
        var arrow = isUp ? upArrow : downArrow;
        upArrow.Visible = isUp;
        downArrow.Visible = !isUp;
        changeTxt.Visible = true;
        changeTxt.Colour = isUp ? Up : Down;
        _animationSeq?.Kill();
        // An earlier run may have left the change and its arrow shrunk to 0, or the total
        // enlarged.
        foreach (var part in (ReadOnlySpan<UiNode>)[powerTxt, changeTxt, upArrow, downArrow])
        {
            Tween.KillAll(part.Transform);
            part.Transform.LocalScale = Vector3.One;
        }
        Count(old);
        Show();
        // The steps take about 2.9 seconds up to Hide.
        _animationSeq = Tween.Sequence(
            () => Tween.Wait(0.75f),
            () => Tween.Number(old, Power, 1f, Count, this),
            () =>
            {
                Tween.Scale(changeTxt.Transform, 0f, 0.175f);
                Tween.Scale(arrow.Transform, 0f, 0.175f);
                return Tween.Scale(powerTxt.Transform, 1.65f, 0.15f);
            },
            () => Tween.Scale(powerTxt.Transform, 1f, 0.25f).With(Ease.OutBack),
            () => Tween.Wait(0.75f),
            () => Tween.Call(Hide));

        // Power is already the target here, so on the way from 100 to 130 a shown 110 leaves 20. A
        // change of 0.4 stays unrounded, since it would read as 0.
        void Count(float shown)
        {
            powerTxt.Text = shown.ToUnitString();
            var left = Power - shown;
            changeTxt.Text = (Math.Abs(changeValue) < 1f ? left : MathF.Round(left)).ToUnitString(); // decimals would only flicker
        }
    }

    public void Show() => animator?.SetTrigger("open");
    public void Hide() => animator?.SetTrigger("Close");
}
