/*
 * Draws the card of one collectible and handles taps on it. SetData takes the star and the pieces,
 * works out whether it is activated and has Show redraw the card from these values. A tap goes to
 * OpenInfoPanel, which either activates the collectible or opens the info panel.
 * ActivateCollectible changes and saves the progress, sets the card anew, refreshes the album and
 * raises CollectibleActivated last.
 */
namespace Korvane.Game.Loot;

/// <summary>The card of one collectible. A tap opens its panel, or activates it when all pieces are there.</summary>
public class CollectibleSlot : Component
{
    /// <summary>The colours of a card of this rarity.</summary>
    public sealed record RarityBgColor(CollectiblesRarity rarity, Colour colorBg, Colour colorOutline, Colour colorBorder);

    public required Picture icon;
    public required Label title, pieceCounter;
    public required Picture[] stars;

    /// <summary>The places of all stars, shown once they can be earned.</summary>
    public required UiNode starHolder;
    public required Slider piecesSlider;
    public required Button button;
    public Picture? imageBackGround, imageBorder, imageOutline;
    /// <summary>
    /// Looked up by rarity, the first match counting; a rarity without an entry gets the default
    /// colours.
    /// </summary>
    public RarityBgColor[] colorBackGrounds = [];
    public required KitButton activateBanner;

    /// <summary>Over a card of which nothing was found yet.</summary>
    public required UiNode deactiveCover;
    public required UiNode notificationDot;
    public Animator? animColl;
    public string sliderDeactifFill = "fill-blue", sliderActifFill = "fill-green";

    /// <summary>The player has activated one.</summary>
    public static event Action<CollectibleSlot>? CollectibleActivated;

    public CollectiblesSO.CollectibleData? CollectibleData { get; private set; }
    public CollectiblesRarity Rarity => CollectibleData?.rarity ?? CollectiblesRarity.Common;
    /// <summary>
    /// The values of the last SetData. They do not follow the save, so whoever changes the progress
    /// must set the card again.
    /// </summary>
    public int currentLevelStar { get; private set; }
    public int currentPieces { get; private set; }
    public bool isActivated { get; private set; }
    public bool isInCollectibleSet { get; private set; }

    /// <summary>
    /// Worked out at each read from the values last set; false for an empty card.
    /// </summary>
    public bool CanActivate => CollectibleData is { } shown
        && CollectiblesController.CanActivateCollectible(shown, currentLevelStar, currentPieces, isActivated);
    public bool CanUpgrade => CollectibleData is { } shown && CollectiblesController.CanUpgradeCollectible(shown, currentLevelStar, currentPieces, isActivated);

    protected override void OnCreate()
    {
        button.Clicked += OpenInfoPanel;
        activateBanner.Clicked += ActivateCollectible;
    }

    /// <summary>With the designer's stars, for a catalogue without a player.</summary>
    public void SetData(CollectiblesSO.CollectibleData? collectibleData) => SetData(collectibleData, collectibleData?.levelStar ?? 0, 0);

    public void SetData(CollectiblesSO.CollectibleData? collectibleData, int levelStar, int currentPieces, bool inCollectibleSet = false)
    {
        CollectibleData = collectibleData;
        isInCollectibleSet = inCollectibleSet;
        currentLevelStar = Math.Max(0, levelStar);
        this.currentPieces = Math.Max(0, currentPieces);
        // A star proves the activation, so the save is asked at star 0 alone.
        isActivated = collectibleData is not null
            && (currentLevelStar > 0 || SaveManager.Instance?.IsCollectibleActivated(collectibleData.collectibleId) == true);
        Show();
    }

    /// <summary>
    /// Keeps isInCollectibleSet, so an emptied card of a set remains one.
    /// </summary>
    public void Clear() => SetData(null, 0, 0, isInCollectibleSet);

    /// <summary>
    /// Redraws the whole card from the current values, also for an empty one, so nothing of an
    /// earlier collectible remains.
    /// </summary>
    private void Show()
    {
        icon.Sprite = CollectibleData is { } shown ? GetDisplayIcon(shown, currentLevelStar) : "";
        title.Text = CollectibleData?.collectibleName ?? "";
        starHolder.Visible = isActivated;
        for (var i = 0; i < stars.Length; i++) stars[i].Visible = i < currentLevelStar;
        // Pieces matter before the activation and again from star 2 on. In between, at stars 0 and
        // 1 of an activated one, the next star takes none, and the 0 passed below hides the bar.
        var needsPieces = CollectibleData is not null && (!isActivated || CollectibleData.RequiresPiecesForStarUp(currentLevelStar));
        ShowPieces(needsPieces ? CollectibleData!.GetRequiredPiecesForNextLevel(currentLevelStar) : 0);
        activateBanner.Visible = CanActivate;
        title.Visible = !CanActivate; // the banner takes its place
        // One dot for both: ready to be activated, or ready for the next star. The animation
        // follows it.
        notificationDot.Visible = CanActivate || CanUpgrade;
        animColl?.SetBool("breath", notificationDot.Visible);
        // In a set the cover stays until the activation; elsewhere the first piece lifts it.
        deactiveCover.Visible = CollectibleData is not null && !isActivated && (isInCollectibleSet || currentPieces == 0);
        ApplyRarityColors();
    }

    private void ShowPieces(int required)
    {
        // Also guards the division below against a need of 0.
        var isShown = currentPieces > 0 && required > 0;
        pieceCounter.Text = isShown ? $"{currentPieces}/{required}" : "";
        piecesSlider.Visible = isShown;
        // 12 of 20 pieces give 0.6, and 30 of 20 stop at 1. Without the cast the whole-number
        // division would give 0 until the bar is full.
        piecesSlider.Value = isShown ? Math.Min(1f, (float)currentPieces / required) : 0f;
        piecesSlider.FillPicture?.Sprite = isShown && currentPieces >= required ? sliderActifFill : sliderDeactifFill;
    }

    /// <summary>In grey tones until it is activated.</summary>
    public static string GetDisplayIcon(CollectiblesSO.CollectibleData collectibleData, int levelStar) =>
        levelStar > 0 || collectibleData.iconDeactive.Length == 0 || SaveManager.Instance?.IsCollectibleActivated(collectibleData.collectibleId) == true
            ? collectibleData.icon
            : collectibleData.iconDeactive;

    /// <summary>
    /// Each colour comes from the designer's entry for the rarity or else from the defaults. An
    /// empty card counts as Common and is tinted like one.
    /// </summary>
    private void ApplyRarityColors()
    {
        var own = GetRarityColors(Rarity);
        Tint(imageBackGround, own?.colorBg ?? GetDefaultBackgroundColor(Rarity));
        Tint(imageBorder, own?.colorBorder ?? GetDefaultBorderColor(Rarity));
        Tint(imageOutline, own?.colorOutline ?? GetDefaultOutlineColor(Rarity));

        static void Tint(Picture? picture, Colour colour)
        {
            picture?.Colour = colour;
        }
    }

    public RarityBgColor? GetRarityColors(CollectiblesRarity rarity) => Array.Find(colorBackGrounds, c => c.rarity == rarity);

    /// <summary>
    /// Common takes the last entry, as does any value not listed; the border colours work the same
    /// way.
    /// </summary>
    public static Colour GetDefaultBackgroundColor(CollectiblesRarity rarity) => rarity switch
    {
        CollectiblesRarity.Uncommon => 0x264E35,
        CollectiblesRarity.Rare => 0x213A5A,
        CollectiblesRarity.Epic => 0x522D67,
        CollectiblesRarity.Legendary => 0x754C1E,
        CollectiblesRarity.Mythical => 0x583047,
        _ => 0x373A40,
    };

    public static Colour GetDefaultBorderColor(CollectiblesRarity rarity) => rarity switch
    {
        CollectiblesRarity.Uncommon => 0x52BE77,
        CollectiblesRarity.Rare => 0x539AE5,
        CollectiblesRarity.Epic => 0xBE67EC,
        CollectiblesRarity.Legendary => 0xFFB547,
        CollectiblesRarity.Mythical => 0xFF4C89,
        _ => 0x9AA1AB,
    };

    /// <summary>
    /// The border colour moved 35% towards white, so it follows any change made there.
    /// </summary>
    public static Colour GetDefaultOutlineColor(CollectiblesRarity rarity) => Colour.Lerp(GetDefaultBorderColor(rarity), Colour.White, 0.35f);

    /// <summary>
    /// Does nothing on an empty card. When it can be activated, the tap does that and the panel
    /// stays closed.
    /// </summary>
    public void OpenInfoPanel()
    {
        if (CollectibleData is null) return;
        if (CanActivate)
        {
            ActivateCollectible();
            return;
        }
        CollectiblesController.ClickFeedback();
        CollectibleInfoPanel.Instance?.OpenPanel(CollectibleData, currentLevelStar, currentPieces);
    }

    public void ActivateCollectible()
    {
        // The banner calls this directly, so the check cannot be left to OpenInfoPanel.
        if (!CanActivate || SaveManager.Instance is not { } save) return;
        CollectiblesController.ClickFeedback();
        AudioManager.Instance?.TalenPurchaseSound();
        // Must come before SetData below, which at star 0 asks the save whether the collectible is
        // activated.
        Owned.Album.Activate(CollectibleData!);
        save.SaveGame();
        // The card starts again at star 0 with no pieces shown, and Show takes away the banner's
        // state from before.
        SetData(CollectibleData, 0, 0, isInCollectibleSet);
        // The album may be absent; the activation is already saved by then and does not depend on
        // it.
        if (CollectiblesController.Instance is { } album)
        {
            album.PlayActivateConfettie(icon.CanvasPosition);
            album.RefreshCurrentView();
        }
        InGameUIMenuController.instance?.menuChangedAction?.Invoke();
        // Raised after the card was set anew, so listeners that read it find the state after the
        // activation.
        CollectibleActivated?.Invoke(this);
    }
}
