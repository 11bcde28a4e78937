/*
 * Opens and closes a reward panel on behalf of its subclasses. Appear makes it visible and passes
 * Celebrate to the chest show, to be called back from the reveal; without a show Celebrate runs at
 * once. A tap goes through Close, which either hurries the show or calls ClosePanel.
 */
namespace Korvane.Game.Loot;

/// <summary>What a chest paid, thrown onto a panel that any tap closes.</summary>
public abstract class ChestEarnedPanel : Component
{
    /// <summary>
    /// Seconds the panel stays visible after closing, for the hide animation. ChestInfoPanel uses
    /// the same delay.
    /// </summary>
    internal const float Leaving = 0.2f;

    public required UiNode panel;
    public Animator? panelAnim;
    public Button? closeButton, closeButton2;
    public UiConfetti? confettie;
    public UiNode? prize, details;

    public bool IsPanelActive { get; private set; }

    private static ChestShow? Show => ChestPanelHandler.Instance?.chestUnlockAnim;

    protected override void OnCreate()
    {
        closeButton?.Clicked += Close;
        closeButton2?.Clicked += Close;
    }

    protected void Appear(int rarity)
    {
        // A panel reopened within 0.2 seconds of closing would otherwise be hidden by the earlier
        // call.
        CancelInvoke(nameof(Hide));
        IsPanelActive = true;
        panel.Visible = true;
        panelAnim?.ResetTrigger(AnimatorHashHolder.HideHash);
        panelAnim?.SetTrigger(AnimatorHashHolder.ComeHash);
        if (Show is { } show) show.Reveal(rarity, prize, details, Celebrate);
        else Celebrate();
    }

    /// <summary>The prize lies before the player.</summary>
    protected virtual void Celebrate() => confettie?.Play();

    /// <summary>The first tap may only hurry the chest.</summary>
    private void Close()
    {
        if (Show is { } show && show.Hurry()) return;
        AudioManager.Instance?.ClickPlay();
        ClosePanel();
    }

    public virtual void ClosePanel()
    {
        IsPanelActive = false;
        Show?.Go();
        // Without an animator there is nothing to wait for, so the panel goes at once.
        if (panelAnim is null)
        {
            Hide();
            return;
        }
        panelAnim.SetTrigger(AnimatorHashHolder.HideHash);
        Invoke(nameof(Hide), Hide, Leaving);
    }

    private void Hide() => panel.Visible = false;
}
