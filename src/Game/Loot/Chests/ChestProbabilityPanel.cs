/*
 * Fills the list of rarity chances that sets the current stage beside the next one.
 * RefreshProbabilities picks the source: with a ChestPanelHandler present the columns are levels
 * of the common chest, otherwise they are the player's chapter and the one after, read from
 * alltierWLevel. Both ways end in SetCardProbability, which decides per card whether it shows.
 */
namespace Korvane.Game.Loot;

/// <summary>The chances of the common chest, on the chest screen.</summary>
public class ChestProbabilityPanel : Component
{
    private static ChestProbabilityPanel? instance;

    public Animator? panelAnim;

    /// <summary>Heads of the two columns.</summary>
    public Label? textChapterFirst, textChapterSecond;
    public UiNode? probabilityPanel;

    /// <summary>By rarity.</summary>
    public ChestProbabilityCard?[] allCards = [];

    /// <summary>The key that a chest can hold instead of an item.</summary>
    public ChestProbabilityCard? collectorKey;

    /// <summary>By chapter, for a scene without chests.</summary>
    public List<TierWLevel> alltierWLevel = [];

    public sealed class TierWLevel
    {
        public List<StatDB.RarityRatios> tierChanceChest = [];
    }

    public static ChestProbabilityPanel? Instance => Scene.Cached(ref instance, includeInactive: true);

    protected override void OnCreate()
    {
        // The newest panel wins: an older one that is still alive is destroyed before the static
        // reference moves on.
        if (instance.Live() is { } other && other != this) other.DestroyComponent();
        instance = this;
    }

    protected override void Start() => RefreshProbabilities();

    public void RefreshProbabilities()
    {
        if (ChestPanelHandler.Instance is not null)
        {
            RefreshForCommonChestLevels();
            return;
        }
        // Tier needs at least one entry, because Math.Clamp throws when its upper bound is -1.
        if (alltierWLevel.Count == 0) return;
        var chapter = SaveLoadManager.GetChapter();
        textChapterFirst?.Text = $"Chapter {chapter + 1}";
        textChapterSecond?.Text = $"Chapter {chapter + 2}";
        // Past the end of the list Tier repeats the last entry: with 3 entries and chapter 2, both
        // columns read entry 2 and show the same chances.
        var (now, next) = (Tier(chapter), Tier(chapter + 1));
        for (var i = 0; i < Math.Min(now.Count, next.Count); i++) SetCardProbability(i, now[i].rarity, now[i].rarityRatio, next[i].rarityRatio);
    }

    public void RefreshForCommonChestLevels()
    {
        if (ChestPanelHandler.Instance is not { } chests) return;
        textChapterFirst?.Text = $"Lv. {chests.GetCommonChestLevelDisplay()}";
        textChapterSecond?.Text = chests.GetLevelPlace(ChestTypes.wood).IsLast ? "MAX" : "Next Lv.";
        var (now, next) = (ChestPanelHandler.ShownOdds(chests.GetCurrentCommonChestOdds()), ChestPanelHandler.ShownOdds(chests.GetNextCommonChestOdds()));
        // The loop index is both the card's place and its rarity, so allCards must follow the
        // order of CardRarity. A rarity beyond the end of an odds array counts as 0.
        for (var i = 0; i <= (int)CardRarity.Legendary; i++) SetCardProbability(i, (CardRarity)i, i < now.Length ? now[i] : 0f, i < next.Length ? next[i] : 0f);
        collectorKey?.ShowCollectorKey(chests, ChestTypes.wood);
    }

    public void SetCardProbability(int cardIndex, CardRarity rarity, float currentChance, float nextChance)
    {
        if (cardIndex < 0 || cardIndex >= allCards.Length || allCards[cardIndex] is not { } card) return;
        // One visible chance is enough, so a rarity that first appears at the next level is
        // already listed.
        card.Visible = HasVisibleChance(currentChance) || HasVisibleChance(nextChance);
        if (card.Visible) card.SetChestProbabilityCard(rarity, currentChance, nextChance);
    }

    public static bool HasVisibleChance(float chance) => ChestProbabilityCard.HasVisibleChance(chance);

    public List<StatDB.RarityRatios> GetTierWlevel() => alltierWLevel.Count == 0 ? [] : Tier(SaveLoadManager.GetChapter());

    private List<StatDB.RarityRatios> Tier(int chapter) => alltierWLevel[Math.Clamp(chapter, 0, alltierWLevel.Count - 1)].tierChanceChest;

    public IEnumerator<Wait> WaitAndClose(float delay)
    {
        yield return Wait.Seconds(delay);
        probabilityPanel?.Visible = false;
    }

    // The panel stands open on its screen.
    public void OpenPanel() { }
    public void ClosePanel() { }
}
