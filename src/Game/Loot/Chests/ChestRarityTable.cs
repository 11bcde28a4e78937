/*
 * Fills and opens the pop-up that lists a chest's odds at its current and next level.
 * LoadChestRarityTable sets the art and level labels for the kind, fills the rows, triggers the
 * opening animation and starts a routine that waits for the closing tap. The rows in
 * chestProbabilityCards are reused from one kind to the next, so each load sets the visibility of
 * every existing card again. _closeWait holds the one running wait.
 */
namespace Korvane.Game.Loot;

/// <summary>What one kind of chest can hold, now and at its next level. The next tap closes it.</summary>
public class ChestRarityTable : Component
{
    private const int ItemRarities = 5, MythicalRow = 5;

    private static readonly string[] HeroRows = ["SR Shard", "SSR Shard", "UR Shard", "SR Hero", "SSR Hero", "UR Hero", "Hero EXP"];

    public Animator? animPanel;
    public Picture? bgImage, scroolImage;
    public Colour bgCommon = Colour.White, scroolCommon = Colour.White, bgEpic = Colour.White, scroolEpic = Colour.White;
    public UiNode? commonArrow, epicArrow, colelctibleArrow, heroArrow, titleRegular, titleCollectible;

    /// <summary>Share of currency in a collectible chest; chance of a collectible key in the others.</summary>
    public ChestProbabilityCard? collectibleRatio, collectibleKeyChance;

    /// <summary>By rarity. More are built when a chest needs them.</summary>
    public List<ChestProbabilityCard?> chestProbabilityCards = [];
    public Func<ChestProbabilityCard>? cardTemplate;
    public Label? currentLevel, nextLevel;

    private Routine? _closeWait;

    public void LoadChestRarityTable(ChestTypes chestType)
    {
        if (ChestPanelHandler.Instance is not { } chests) return;
        ShowKind(chestType);
        // Level indexes count from zero: index 0 reads "Level 1" here and "Level 2" in the next
        // column, unless the level is the last.
        var level = chestType switch
        {
            ChestTypes.wood => chests.GetCurrentCommonChestLevelIndex(),
            ChestTypes.skull => chests.GetCurrentEpicChestLevelIndex(),
            ChestTypes.collectible => chests.GetCurrentCollectibleChestLevelIndex(),
            ChestTypes.heroChest => chests.GetCurrentHeroChestLevelIndex(),
            _ => 0,
        };
        currentLevel?.Text = $"Level {level + 1}";
        nextLevel?.Text = chests.GetLevelPlace(chestType).IsLast ? "MAX" : $"Level {level + 2}";

        var isCollectible = chestType == ChestTypes.collectible;
        // The drop odds are read for every kind, though the row shows for collectible chests only,
        // so both arrays need two entries even when a wooden chest is looked at.
        Show(collectibleRatio, isCollectible, CurrencyShare(chests.GetCurrentCollectibleChestDropOdds()),
            CurrencyShare(chests.GetNextCollectibleChestDropOdds()), CurrenciesHandler.Instance?.GetCurrencyName(CurrencyTypes.CollectibleCurrency) ?? "");
        collectibleKeyChance?.ShowCollectorKey(chests, chestType);

        if (chestType == ChestTypes.heroChest) ShowHeroRows(chests.GetCurrentHeroChestOdds(), chests.GetNextHeroChestOdds());
        else
        {
            // The mythical row has to exist before the loop below, which runs only over the slots
            // already in the list.
            if (isCollectible) BuildCards(MythicalRow + 1, static _ => "MythicalProbabilityCard");
            // The number first is the row that the first odds entry belongs to. Skull odds start
            // one rarity higher: row 0 gets index -1 and is hidden, row 3 reads entry 2.
            var (first, now, next) = chestType switch
            {
                ChestTypes.wood => (0, chests.GetCurrentCommonChestOdds(), chests.GetNextCommonChestOdds()),
                ChestTypes.skull => (1, chests.GetCurrentEpicChestOdds(), chests.GetNextEpicChestOdds()),
                ChestTypes.collectible => (0, chests.GetCurrentCollectibleChestOdds(), chests.GetNextCollectibleChestOdds()),
                _ => (0, [], []),
            };
            if (!isCollectible) (now, next) = (ChestPanelHandler.ShownOdds(now), ChestPanelHandler.ShownOdds(next));
            for (var i = 0; i < chestProbabilityCards.Count; i++) ShowRow(i, i - first, now, next);
        }
        animPanel?.SetTrigger(AnimatorHashHolder.ComeHash);
        // A table loaded again while open would otherwise keep two waits, and the old one would
        // send its own closing trigger.
        _closeWait?.Stop();
        _closeWait = StartRoutine(WaitForTap());
    }

    private void ShowKind(ChestTypes kind)
    {
        var isEpic = kind == ChestTypes.skull;
        bgImage?.Colour = isEpic ? bgEpic : bgCommon;
        scroolImage?.Colour = isEpic ? scroolEpic : scroolCommon;
        commonArrow?.Visible = kind == ChestTypes.wood;
        epicArrow?.Visible = isEpic;
        colelctibleArrow?.Visible = kind == ChestTypes.collectible;
        heroArrow?.Visible = kind == ChestTypes.heroChest;
        titleCollectible?.Visible = kind == ChestTypes.collectible;
        titleRegular?.Visible = kind != ChestTypes.collectible;
    }

    private static bool IsVisible(float now, float next) => ChestProbabilityCard.HasVisibleChance(now) || ChestProbabilityCard.HasVisibleChance(next);

    private static void Show(ChestProbabilityCard? card, bool isMeant, float now, float next, string name)
    {
        if (card is null) return;
        card.Visible = isMeant && IsVisible(now, next);
        if (card.Visible) card.SetChestProbabilityCard(CardRarity.Common, now, next, name);
    }

    /// <summary>
    /// Turns the two drop weights into the currency's percentage: 30 and 10 give 10 / 40 * 100 =
    /// 25. Negative weights count as 0, and a sum of 0 gives 0 instead of a division by zero.
    /// </summary>
    private static float CurrencyShare(float[] odds)
    {
        var (pieces, currency) = (Math.Max(0f, odds[0]), Math.Max(0f, odds[1]));
        return pieces + currency > 0f ? currency / (pieces + currency) * 100f : 0f;
    }

    /// <param name="chance">The row's place among the chances; outside of them it is hidden.</param>
    private void ShowRow(int row, int chance, float[] now, float[] next)
    {
        if (chestProbabilityCards[row] is not { } card) return;
        Paint(card, (CollectiblesRarity)row);
        // Only the length of now is checked, so next must be at least as long.
        var hasChance = chance >= 0 && chance < now.Length;
        // With an entry in the odds the mythical row stays visible even at a chance of 0, unlike
        // the rows before it.
        if (hasChance && row == MythicalRow)
        {
            card.Visible = true;
            card.SetChestProbabilityCard(CollectiblesRarity.Mythical, now[chance], next[chance]);
            return;
        }
        card.Visible = hasChance && row < ItemRarities && IsVisible(now[chance], next[chance]);
        if (card.Visible) card.SetChestProbabilityCard((CardRarity)row, now[chance], next[chance]);
    }

    private void ShowHeroRows(float[] now, float[] next)
    {
        BuildCards(HeroRows.Length, static i => $"ProbabilityCard {i}");
        for (var i = 0; i < chestProbabilityCards.Count; i++)
        {
            // Arguments are evaluated for rows past the hero list too, so the indexes are held to
            // the last entry; isMeant then hides those rows. Both odds arrays must hold at least
            // one entry.
            Show(chestProbabilityCards[i], i < HeroRows.Length, now[Math.Min(i, now.Length - 1)], next[Math.Min(i, next.Length - 1)],
                HeroRows[Math.Min(i, HeroRows.Length - 1)]);
            // As on the heroes' own cards: shards and whole heroes of SR, SSR and UR
            Paint(chestProbabilityCards[i], i < 6 ? CollectiblesRarity.Rare + i % 3 : CollectiblesRarity.Common);
        }
    }

    /// <summary>The rows are shared by all kinds of chests.</summary>
    private static void Paint(ChestProbabilityCard? card, CollectiblesRarity rarity)
    {
        if (card is not null && card.TryGetRarityColor(rarity, out var colour)) card.rarityNameText?.Colour = colour;
    }

    private void BuildCards(int count, Func<int, string> nameOf)
    {
        if (cardTemplate is null) return;
        for (var i = 0; i < count; i++)
        {
            // Adding an empty slot first keeps list index and row number equal, and lets
            // cardTemplate see a count that includes its own row. The first five rows are never
            // built here, and a row built earlier is kept.
            if (i == chestProbabilityCards.Count) chestProbabilityCards.Add(null);
            if (chestProbabilityCards[i] is not null || i < ItemRarities) continue;
            var card = chestProbabilityCards[i] = cardTemplate();
            card.Object.Name = nameOf(i);
        }
    }

    /// <summary>The tap that opened the table must end first.</summary>
    private IEnumerator<Wait> WaitForTap()
    {
        while (Pointer.IsDown) yield return Wait.NextFrame;
        while (!Pointer.WasPressed) yield return Wait.NextFrame;
        _closeWait = null;
        animPanel?.SetTrigger(AnimatorHashHolder.GoHash);
    }

    public void ClosePanel()
    {
        // Without this the wait would live on and answer a later tap with a second closing
        // trigger.
        _closeWait?.Stop();
        _closeWait = null;
        animPanel?.SetTrigger(AnimatorHashHolder.GoHash);
    }

    protected override void OnDisable()
    {
        _closeWait?.Stop();
        _closeWait = null;
    }
}
