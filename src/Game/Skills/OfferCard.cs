namespace Korvane.Game.Skills;

/// <summary>A card of the upgrade offer. A kind says what it shows and what the player gets.</summary>
public abstract class OfferCard : Component
{
    public const float OrderDelaySeconds = 0.25f, FlightHeight = 3400f;
    protected const string DescriptionHighlightOpenTag = "<b><color=#166A2F>", DescriptionHighlightCloseTag = "</color></b>";
    protected const float TextWidth = 360f, TextHeight = 150f;
    private const float Pitch = 467f;

    public required KitCard card;
    public required Animator anim;
    public required Label textLevel;

    /// <summary>What the card does now and after the pick.</summary>
    public required Label textValues;

    /// <summary>When all are claimed: stats, skills, arms, elemental upgrades.</summary>
    public abstract int ClaimOrder { get; }

    /// <summary>The player taps the card.</summary>
    public abstract void CompleteStat();

    /// <summary>The player gets it together with the others; the panel closes by itself.</summary>
    public abstract void CompleteStatFromRewarded();

    /// <summary>Whether this tap is the one pick of the offer; then the card answers it.</summary>
    protected bool Accept()
    {
        if (StatSelector.instance?.TryPick() != true) return false;
        Answer();
        StatSelector.instance.SetPanelUnloaded(Object);
        return true;
    }

    protected void Answer()
    {
        anim.SetTrigger(AnimatorHashHolder.PopHash);
        AudioManager.Instance?.CardSound();
        card.Face.Shine = 0.6f;
        StartRoutine(FadeShine());
    }

    /// <summary>The next offer may come meanwhile: until a card is gone, others of its kind serve that one.</summary>
    public bool IsLeaving { get; private set; }

    public void Leave()
    {
        if (!IsLeaving) anim.SetTrigger("unShown");
        IsLeaving = true;
    }

    public void Hide()
    {
        IsLeaving = false;
        Object.SetActive(false);
    }

    protected override void LateUpdate()
    {
        // Also at once: the card that was taken last has gone with the panel, and must not come back with it.
        if (IsLeaving && card.Node.CanvasAlpha <= 0f) Hide();
    }

    private IEnumerator<Wait> FadeShine()
    {
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + 4f * Time.Delta);
            card.Face.Shine = 0.6f * (1f - t);
            yield return Wait.NextFrame;
        }
    }

    /// <summary>Texts on the plate share it, and a single one stands in its middle.</summary>
    protected void Show(int rarity, string icon, string name, string description, string values = "")
    {
        card.Show(rarity, icon, name, description);
        textValues.Text = values;
        card.Description.At(Dock.Bottom, 0f, values.Length > 0 ? 212f : 168f).Sized(TextWidth, values.Length > 0 ? TextHeight : 240f);
        textValues.At(Dock.Bottom, 0f, description.Length > 0 ? 62f : 138f);
    }

    protected void FlyIn(int order)
    {
        card.Face.Shine = 0f;
        StartRoutine(OrderDelay(order));
    }

    private IEnumerator<Wait> OrderDelay(int order)
    {
        var rest = new Vector2((order - 1) * Pitch, 0f);
        var below = rest - new Vector2(0f, FlightHeight);
        card.Node.Position = below;
        if (order > 0) yield return Wait.Seconds(order * OrderDelaySeconds);
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + 2f * Time.Delta);
            card.Node.Position = Vector2.Lerp(below, rest, Eases.OutBack(t, 0.7f));
            yield return Wait.NextFrame;
        }
        AudioManager.Instance?.CardSound();
    }

    protected void ShowLevel(int level) => textLevel.Text = level > 0 ? FormattableString.Invariant($"Level-{level}") : "";

    /// <summary>Puts a value in the place that the designer marked with dollar signs.</summary>
    public static string ReplaceValueBetweenDollarSigns(string input, string newValue) => ActiveUpgradeInfoPanel.BetweenDollarSigns()
        .Replace(input, _ => newValue);
}
