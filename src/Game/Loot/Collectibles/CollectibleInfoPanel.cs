/*
 * Shows one collectible in a window and sells its next star. OpenPanel stores the collectible with
 * its star and pieces, and Show fills the window from these fields. StarUpSelectedCollectible
 * reads the progress again from the save, checks it, pays and stores the new star, then redraws
 * and raises StarUpPurchased. One panel serves the whole scene and is reached through Instance.
 */
using System.Globalization;

namespace Korvane.Game.Loot;

/// <summary>Everything about one collectible, and the place where its stars are bought.</summary>
public class CollectibleInfoPanel : Component
{
    /// <summary>
    /// The balance shown and the payment both use this currency, so they cannot drift apart.
    /// </summary>
    public const CurrencyTypes StarUpCurrencyType = CurrencyTypes.CollectibleCurrency;
    private const string Max = "MAX";

    private static CollectibleInfoPanel? _instance;

    public required KitWindow panelObject;
    public required Picture icon, shardIcon;
    public required Label nameText, descriptionText, rarityText, levelText, setText;
    public required UiNode setBadge;

    /// <summary>The present star and the next one.</summary>
    public required Label currentStatValueText, nextStatValueText;
    public required UiNode nextStatHolder;
    public required Label pieceCounterText;
    public required KitButton starUpButton;
    public required Label starUpPriceText, starUpShardText;

    /// <summary>Shown while a star can be bought, and while it costs pieces too.</summary>
    public required UiNode BtnStar, shardHolder;
    public required Picture[] stars;
    public required StatWriter statWriter;
    public required SpecialEffectWriter[] specialEffectWriters;

    /// <summary>Hidden while pieces do not matter.</summary>
    public required UiNode piecesHolder;

    /// <summary>Gives the window the colours and the height that the collectible needs.</summary>
    public Action<CollectiblesSO.CollectibleData>? decorate;
    public Picture? starUpParticle;
    public UiConfetti? confettieParticle;

    /// <summary>
    /// Raised with the collectible's id after the panel has been redrawn. The event is static and
    /// holds on to its listeners, so each must unsubscribe when it goes away, as CollectibleSetSlot
    /// does in OnDisable.
    /// </summary>
    public static event Action<string>? StarUpPurchased;

    public CollectiblesSO.CollectibleData? selectedCollectibleData { get; private set; }
    /// <summary>
    /// A copy of the progress from the time of opening or of the last purchase here; it does not
    /// follow the save by itself.
    /// </summary>
    public int selectedCurrentLevel { get; private set; }
    public int selectedCurrentPieces { get; private set; }
    public bool isOpen => panelObject.IsOpen;

    public sealed record StatWriter(Picture icon, Label nameText, Label currentTextValue, Label nextTextValue);

    public sealed record SpecialEffectWriter(UiNode holder, UiNode lockObje, UiNode dotObje, Label starText, Label text, Animator anim)
    {
        public Colour colorDeactive = Kit.Soft, colorActive = Kit.White;
    }

    /// <summary>
    /// Shares its cache with OnCreate and also looks among inactive components, so a panel that is
    /// not active can still be found.
    /// </summary>
    public static CollectibleInfoPanel? Instance => Scene.Cached(ref _instance, includeInactive: true);

    protected override void OnCreate()
    {
        // The first live panel wins. A second one destroys itself and returns before its button is
        // wired.
        if (_instance.Live() is { } other && other != this)
        {
            Object.Destroy();
            return;
        }
        _instance = this;
        starUpButton.Clicked += StarUpSelectedCollectible;
    }

    public void OpenPanel(CollectiblesSO.CollectibleData? collectibleData, int currentLevel, int currentPieces)
    {
        if (collectibleData is null) return;
        selectedCollectibleData = collectibleData;
        // Out of range values are pulled in here, since Show and Celebrate count on a star between
        // 0 and the maximum.
        selectedCurrentLevel = Math.Clamp(currentLevel, 0, CollectiblesSO.MaxCollectibleLevel);
        selectedCurrentPieces = Math.Max(0, currentPieces);
        decorate?.Invoke(collectibleData);
        Show(collectibleData);
        panelObject.Open();
    }

    public void ClosePanel() => panelObject.Close();

    private void Show(CollectiblesSO.CollectibleData shown)
    {
        var level = selectedCurrentLevel;
        var isMax = level >= CollectiblesSO.MaxCollectibleLevel;
        icon.Sprite = shardIcon.Sprite = shown.icon;
        nameText.Text = shown.collectibleName;
        descriptionText.Text = shown.description;
        rarityText.Text = shown.rarity.ToString();
        levelText.Text = $"Lv. {level}/{CollectiblesSO.MaxCollectibleLevel}";
        // A collectible may belong to no set; then the badge is hidden and its text emptied.
        var set = CollectiblesController.ActiveCollectiblesSO.GetSetOf(shown);
        setBadge.Visible = set is not null;
        setText.Text = set?.setName ?? "";

        var next = Math.Min(level + 1, CollectiblesSO.MaxCollectibleLevel);
        currentStatValueText.Text = Number(level);
        nextStatHolder.Visible = !isMax;
        nextStatValueText.Text = isMax ? Max : Number(next);
        statWriter.icon.Sprite = shown.statType.ToString();
        statWriter.nameText.Text = StatNames.Of(shown.statType);
        // At star 0 this is activatedStatValue, from star 1 on value + increasePerLevel * (star -
        // 1). With value 5 and increase 2, star 3 shows 5 + 2 * 2 = 9 and 11 for the next.
        statWriter.currentTextValue.Text = FormatStatValue(shown.statType, shown.GetStatValue(level, true));
        statWriter.nextTextValue.Text = isMax ? Max : FormatStatValue(shown.statType, shown.GetStatValue(next));
        for (var i = 0; i < stars.Length; i++) stars[i].Visible = i < level;
        ShowSpecialEffects(shown);
        ShowStarUp(shown);
    }

    private void ShowSpecialEffects(CollectiblesSO.CollectibleData shown)
    {
        // Effects and writers are paired by position. Writers left over are hidden, and effects
        // beyond the last writer are not drawn.
        for (var i = 0; i < specialEffectWriters.Length; i++)
        {
            var writer = specialEffectWriters[i];
            writer.holder.Visible = i < shown.specialEffects.Count;
            if (!writer.holder.Visible) continue;
            var effect = shown.specialEffects[i];
            var isUnlocked = effect.IsUnlocked(selectedCurrentLevel);
            writer.text.Text = FormatSpecialEffect(effect);
            // The same lower bound of 1 as in IsUnlocked, so the number shown is the star that
            // really opens the effect.
            writer.starText.Text = Number(Math.Max(1, effect.requiredStarLevel));
            writer.text.Colour = isUnlocked ? writer.colorActive : writer.colorDeactive;
            writer.lockObje.Visible = !isUnlocked;
            writer.dotObje.Visible = isUnlocked;
        }
    }

    /// <summary>
    /// Fills the piece counter, the price and the button, which depend on the activation as well as
    /// on the star.
    /// </summary>
    private void ShowStarUp(CollectiblesSO.CollectibleData shown)
    {
        var (level, pieces) = (selectedCurrentLevel, selectedCurrentPieces);
        var isActivated = SaveManager.Instance?.IsCollectibleActivated(shown.collectibleId) == true;
        var (price, needed) = (shown.GetGoldRequiredForStarUp(level), shown.GetRequiredPiecesForNextLevel(level));
        var needsPieces = shown.RequiresPiecesForStarUp(level);
        // Three cases: MAX at the top star, nothing when it is activated and the next star costs
        // only currency (stars 0 and 1), otherwise the count. A Common one with 3 pieces that is
        // not yet activated reads 3/5.
        pieceCounterText.Text = needed <= 0 ? Max : isActivated && !needsPieces ? "" : $"{pieces}/{needed}";
        piecesHolder.Visible = pieceCounterText.Text.Length > 0;
        BtnStar.Visible = level < CollectiblesSO.MaxCollectibleLevel && isActivated;
        // Without a purse the balance counts as 0. The cast cuts off fractions, so 12.9 shows as
        // 12.
        var balance = Math.Max(0, (int)(CurrenciesHandler.GetInstance()?.GetAmount(StarUpCurrencyType) ?? 0f));
        starUpPriceText.Text = FormatPriceText(balance, price);
        shardHolder.Visible = needsPieces;
        // Capped at the need, so 55 pieces for a star that takes 40 read 40/40.
        starUpShardText.Text = needsPieces && needed > 0 ? FormatCurrentNeedText(Math.Min(pieces, needed), needed) : "";
        starUpButton.Interactable = CollectiblesController.CanUpgradeCollectible(shown, level, pieces, isActivated);
    }

    /// <summary>
    /// Does nothing unless a collectible is selected and both the save and the purse exist.
    /// </summary>
    public void StarUpSelectedCollectible()
    {
        if (selectedCollectibleData is not { } shown || SaveManager.Instance is not { } save || CurrenciesHandler.GetInstance() is not { } purse) return;
        // Pieces may have come in while the window was open.
        var (level, pieces) = (save.GetCollectibleLevelStar(shown.collectibleId), save.GetCollectiblePieces(shown.collectibleId));
        // The button's state comes from the last redraw, so the same check is made again on the
        // fresh values before anything is paid.
        if (!CollectiblesController.CanUpgradeCollectible(shown, level, pieces, save.IsCollectibleActivated(shown.collectibleId))) return;
        AudioManager.Instance?.ClickPlay();
        AudioManager.Instance?.PlayItemUpgrade();
        FxManager.instance?.PlaySoftHaptic();
        // Pieces are taken from star 2 on. At star 3 a Rare one needs 20 * (4 - 2) = 40, so 55
        // pieces become 15. The local is reduced before the callback below captures it, so the
        // save gets the remainder.
        if (shown.RequiresPiecesForStarUp(level)) pieces -= shown.GetRequiredPiecesForNextLevel(level);
        (selectedCurrentLevel, selectedCurrentPieces) = (level + 1, pieces);
        // The price is read for the star before the purchase: with the default prices, going from
        // star 1 to 2 costs 250. The new progress is written in the callback handed to Buy.
        purse.Buy(shown.GetGoldRequiredForStarUp(level), StarUpCurrencyType,
            () => save.SetCollectibleProgress(shown.collectibleId, level + 1, pieces, saveImmediately: true), playAnim: true);
        // Redraws from the two fields set above; Celebrate relies on the new star in them too.
        Show(shown);
        Celebrate(shown);
        StarUpPurchased?.Invoke(shown.collectibleId);
    }

    private void Celebrate(CollectiblesSO.CollectibleData shown)
    {
        confettieParticle?.Play();
        // The new star sits at index star - 1. Without a picture for it the flash is left out.
        if (starUpParticle is { } flash && selectedCurrentLevel <= stars.Length)
        {
            flash.CanvasPosition = stars[selectedCurrentLevel - 1].CanvasPosition;
            flash.Get<Animator>()?.SetTrigger(AnimatorHashHolder.PopHash);
        }
        // Finds the first effect that the new star opens: one that requires star 3 is open at 3
        // but not at 2. Effects opened earlier do not pop again. The index also picks the writer,
        // as in ShowSpecialEffects.
        var opened = shown.specialEffects.FindIndex(e => e.IsUnlocked(selectedCurrentLevel) && !e.IsUnlocked(selectedCurrentLevel - 1));
        if (opened >= 0 && opened < specialEffectWriters.Length) specialEffectWriters[opened].anim.SetTrigger(AnimatorHashHolder.PopHash);
    }

    private static string Number(int value) => value.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// At most two decimals, and a point in every culture: 7.5 maxhp gives +7.5, 4 shield gives
    /// +4%.
    /// </summary>
    public static string FormatStatValue(PlayerStatType statType, float value) =>
        string.Create(CultureInfo.InvariantCulture, $"{Prefix(statType)}{value:0.##}{Suffix(statType)}");

    public static string Prefix(PlayerStatType statType) => statType is PlayerStatType.damage or PlayerStatType.maxhp or PlayerStatType.shield ? "+" : "";
    public static string Suffix(PlayerStatType statType) => statType == PlayerStatType.shield ? "%" : "";

    /// <summary>
    /// The balance appears beside the price when it is too small; otherwise the price stands alone.
    /// </summary>
    public static string FormatPriceText(int current, int needed) => current < needed ? FormatCurrentNeedText(current, needed) : needed.ToUnitString();

    /// <summary>What is there in red when it is too little.</summary>
    public static string FormatCurrentNeedText(int current, int needed) =>
        current < needed ? $"<color=#FF3B30>{current.ToUnitString()}</color>/{needed.ToUnitString()}" : $"{current.ToUnitString()}/{needed.ToUnitString()}";

    public static string FormatSpecialEffect(CollectiblesSO.CollectibleSpecialEffect specialEffect) => specialEffect.description.Length > 0
        ? specialEffect.description
        : string.Create(CultureInfo.InvariantCulture, $"{specialEffect.specialEffect} +{specialEffect.value:0.##}");
}
