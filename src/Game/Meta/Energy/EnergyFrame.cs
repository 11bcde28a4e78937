using System.Globalization;

namespace Korvane.Game.Meta;

/// <summary>Shows the energy and the time until more grows back.</summary>
public class EnergyFrame : Component
{
    public required UiNode energyCanvasGroup;
    public Label?[] timerTxts = [], energyTxts = [];
    public Animator? animator;

    /// <summary>Energy flies here while the counter is shown; else it is added at once.</summary>
    public UiNode? icon;

    // What the texts say now: they are asked to change in every frame.
    private (int Energy, int Most) _shown = (-1, -1);
    private int _shownSeconds = -1;

    protected override void OnEnable()
    {
        if (CurrenciesHandler.GetInstance() is { } currencies) currencies.energyIconTarget = icon;
    }

    protected override void OnDisable()
    {
        if (CurrenciesHandler.GetInstance() is { } currencies && currencies.energyIconTarget == icon) currencies.energyIconTarget = null;
    }

    public void PlayPopAnimation() => animator?.SetTrigger(AnimatorHashHolder.PopHash);
    public void SetEnergyText(string text) => Write(energyTxts, text);

    public void SetTimerText(string text)
    {
        _shownSeconds = -1;
        Write(timerTxts, text);
    }

    internal void SetEnergy(int energy, int most)
    {
        if (_shown == (energy, most)) return;
        _shown = (energy, most);
        SetEnergyText(string.Create(CultureInfo.InvariantCulture, $"{energy}/{most}"));
    }

    internal void SetTimer(float seconds)
    {
        var whole = (int)MathF.Floor(seconds);
        if (_shownSeconds == whole) return;
        SetTimerText(EnergyHandler.FormatTime(seconds));
        _shownSeconds = whole;
    }

    public void ShowEnergyUI() => (energyCanvasGroup.Alpha, energyCanvasGroup.BranchTakesPointer) = (1f, true);
    public void HideEnergyUI() => (energyCanvasGroup.Alpha, energyCanvasGroup.BranchTakesPointer) = (0f, false);

    private static void Write(Label?[] labels, string text)
    {
        foreach (var label in labels)
            label?.Text = text;
    }
}
