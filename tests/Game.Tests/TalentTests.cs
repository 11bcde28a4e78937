/*
 * Climbs the talent tree of a fully started game and checks prices, the order of slots, rank
 * rewards, saving and the ranks generated behind the table's end. Most tests earn gems and buy
 * through the panel's handler without feedback; some open the panel and press its button. Progress
 * is compared before and after a restart to show what the save keeps. The last tests look at
 * names, stored ids, draws and descriptions alone.
 */
namespace Korvane.Tests;

/// <summary>The talent tree of the real scene, climbed as a player does.</summary>
public sealed class TalentTests : IDisposable
{
    private readonly TestWorld _world = new();

    /// <summary>
    /// The world is a field, so it is in place before the game starts.
    /// </summary>
    public TalentTests() => Start();

    public void Dispose() => _world.Dispose();

    private static TalentTreeCreator Tree => TalentTreeCreator.Instance!;
    private static SloteHandler Panel => SloteHandler.Instance!;
    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;
    private static int Gems => (int)Purse.GetAmount(CurrencyTypes.Gem);

    private static void Start()
    {
        Game.GameBoot.Start();
        Loop.Run(1.2f);
    }

    /// <summary>
    /// Saves first, unlike the world's own restart, which drops whatever was not written.
    /// </summary>
    private static void Restart()
    {
        SaveManager.Instance!.SaveGame();
        TestWorld.Restart(1.2f);
    }

    private static void Earn(int gems) => Purse.UpdateCurrency((long)gems, CurrencyTypes.Gem);

    private static bool Buy(TalentSlot slot) => Panel.TryPurchaseTalentSlot(slot, playFeedback: false);

    /// <summary>
    /// Tests the condition before each purchase, so it may buy nothing. A refused purchase fails at
    /// once; otherwise the loop would never end.
    /// </summary>
    private static void BuyUntil(Func<bool> isEnough)
    {
        Earn(1_000_000);
        while (!isEnough()) Assert.True(Panel.TryPurchaseNext(), "the tree has a dead end");
    }

    /// <summary>
    /// Climbs until the cheapest way on is a talent that takes several purchases, and returns that
    /// slot still unbought when called on a new tree.
    /// </summary>
    private static TalentSlot NextStat()
    {
        BuyUntil(() => Tree.GetFirstPurchasableSlot()!.IsRepeatableStatTalent());
        return Tree.GetFirstPurchasableSlot()!;
    }

    /// <summary>
    /// Counts from the start of the world, so tests compare two readings.
    /// </summary>
    private int Saves => _world.Log.Count(static l => l.Contains("Game Saved", StringComparison.Ordinal));

    [Fact]
    public void Five_gems_buy_the_first_skill_and_then_the_next_slots_open()
    {
        var (first, second) = (Tree.allSloteInScene[0], Tree.allSloteInScene[1]);
        Assert.Equal(TalentType.Quest, second.typeTalent);
        // One gem short of the price of 5.
        Earn(4);
        Assert.False(Panel.TryPurchaseNext());
        Assert.Null(GameManager.Instance!.statDB.GetSkillWithRarity(CardRarity.Common));
        Earn(6);
        // Ten gems would pay for it; it is refused because the slot before it is not bought.
        Assert.False(Buy(second));
        Assert.True(Buy(first));
        Assert.True(SaveLoadManager.GetSkillIsUnlocked(SkillType.skill8_FirePunch));
        Assert.False(Buy(first));
        // The refused second purchase of the same slot took nothing: 10 less 5.
        Assert.Equal(5, Gems);
        Assert.True(Buy(second));
        Assert.Equal((0, 1), (Gems, SaveLoadManager.GetPurchasedTalentType(TalentType.Quest)));
    }

    [Fact]
    public void The_gems_for_the_first_skill_are_a_present()
    {
        SaveLoadManager.SetTalentMenuUnlocked();
        Restart(); // the very first start leads straight into a fight
        Assert.Equal(SloteHandler.GetCurrentPurchasePrice(), Gems);
        Restart();
        // Still 5 and not 10: the present is given once.
        Assert.Equal(5, Gems);
    }

    [Fact]
    public void The_panel_stays_open_until_a_stat_slot_is_full()
    {
        var slot = NextStat();
        // The way into the next rank, which must stay shut until the stat slot is full.
        var entrance = Tree.allRankTalentTrees[Tree.GetCurrentReachedRankIndex() + 1].startNod!;
        var before = GameManager.Instance!.playerDB.allRoomStats.Sum(s => s.statAmount);
        Tree.Show();
        slot.OpenSloteDatas();
        Loop.Run(0.2f);
        for (var step = 1; step <= 3; step++)
        {
            Assert.False(entrance.CanSlotePurchasable());
            Panel.purchaseButton!.Click();
            Loop.Run(0.05f);
            // Even at 3/3 the frame is still there just after the click; it closes within the next
            // half second.
            Assert.Equal((true, $"{step}/3"), (Panel.frame!.Visible, Panel.levelText!.Text));
        }
        Loop.Run(0.5f);
        Assert.False(Panel.IsActive || Panel.frame!.Visible);
        Assert.True(entrance.CanSlotePurchasable());
        Assert.False(Buy(slot));
        var talent = GameManager.Instance.talentDB.GetTalentOwn(slot.typeTalent)!;
        // Three purchases add the effect three times; the tolerance absorbs the rounding of the
        // sum.
        Assert.Equal(before + 3f * talent.effetValue, GameManager.Instance.playerDB.allRoomStats.Sum(s => s.statAmount), 0.001f);
    }

    [Fact]
    public void A_price_that_is_one_gem_too_high_is_red_and_cannot_be_paid()
    {
        Earn(4);
        Tree.allSloteInScene[0].OpenSloteDatas();
        Loop.Run(0.2f);
        Assert.Equal(("5", (Colour)0xFF0000, true, false),
            (Panel.buttonPrice!.Text, Panel.buttonPrice.Colour, Panel.purchaseButton!.Visible, Panel.purchaseButton.Interactable));
        Earn(1);
        // No time passes after the gem arrives, so the open panel must answer to the purse at
        // once.
        Assert.True(Panel.purchaseButton.Interactable);
    }

    [Fact]
    public void The_whole_tree_can_be_climbed_and_goes_on_behind_its_end()
    {
        BuyUntil(() => Tree.GetCurrentReachedRankIndex() == 3);
        Assert.Equal(20, SloteHandler.GetCurrentPurchasePrice());
        // Index Length is the first generated rank, so this goes on to the second.
        BuyUntil(() => Tree.GetCurrentReachedRankIndex() >= TalentTreeTable.Ranks.Length + 1);
        Assert.All(Enum.GetValues<SkillType>(), s => Assert.True(SaveLoadManager.GetSkillIsUnlocked(s)));
        // Begins with the table's last rank. With the second generated rank reached, a third
        // already stands behind it.
        Assert.Equal(["Prospect-10", "Contender-1", "Contender-2", "Contender-3"], Tree.allRankTalentTrees.Skip(TalentTreeTable.Ranks.Length - 1)
            .Select(r => r.nameRank));
        Assert.Equal(23f, Tree.allRankTalentTrees[^1].rankObject!.Transform.Position.Z - Tree.allRankTalentTrees[^2].rankObject!.Transform.Position.Z, 0.01f);

        // Puts id, talent and purchase of each slot in list order, generated ranks included, so a
        // rank rebuilt differently shows up.
        string State() => string.Join(' ', Tree.allSloteInScene.Select(s => $"{s.GetID()}:{s.typeTalent}:{s.isPurchased}"));
        var before = State();
        Restart();
        Assert.Equal(before, State());
        Assert.Equal("Contender-3", Tree.GetRankName(Tree.GetCurrentReachedRankIndex() + 1));
    }

    [Fact]
    public void The_worth_of_a_rank_is_not_lost_when_the_player_leaves_at_once()
    {
        Earn(10_000);
        while (Tree.GetCurrentReachedRankIndex() < 3) Assert.True(Buy(Tree.GetFirstPurchasableSlot()!)); // faster than the panels of the ranks come
        Restart();
        // Rewards are counted up to the reached rank although their panels had no time to appear;
        // the second restart must not count them again.
        Assert.Equal((3, 3), (Tree.GetCurrentReachedRankIndex(), SaveLoadManager.GetRankRewardCount()));
        Restart();
        Assert.Equal(3, SaveLoadManager.GetRankRewardCount());
    }

    [Fact]
    public void A_burst_of_purchases_writes_the_save_once_even_in_a_pause()
    {
        Earn(100);
        Loop.Run(0.1f);
        // With the scale at zero only a delay that ignores game time can run out.
        Time.Scale = 0f;
        Buy(Tree.allSloteInScene[0]);
        var before = Saves;
        Loop.Run(0.8f);
        Buy(Tree.allSloteInScene[1]);
        Loop.Run(0.8f);
        // 1.6 seconds after the first purchase but 0.8 after the second: the second one started
        // the wait anew. By 1.2 seconds after it, exactly one save is written.
        Assert.Equal(before, Saves);
        Loop.Run(0.4f);
        Assert.Equal(before + 1, Saves);
    }

    [Fact]
    public void Reach_beyond_its_ceiling_turns_into_strength_for_good()
    {
        var slot = NextStat();
        // Forces the slot to reach, whatever the tree had put there.
        slot.SetTalentTypeNewVersion(TalentType.Range, 0);
        Assert.True(Buy(slot));
        Assert.Equal(TalentType.Range, slot.GetEffectiveTalentType());
        // Pushes reach past its ceiling, so the slot has to give something else.
        GameManager.Instance!.playerDB.AddRoomStat(PlayerStatType.range, 100f);
        var type = slot.GetEffectiveTalentType();
        Assert.Contains(type, new[] { TalentType.Damage, TalentType.CritDamage });
        // Asking again must not draw again: the substitute, once chosen, stays.
        Assert.All(Enumerable.Range(0, 20), _ => Assert.Equal(type, slot.GetEffectiveTalentType()));
        Assert.True(Buy(slot));
    }

    /// <summary>The generated ranks are not saved, so these draws may never change.</summary>
    [Fact]
    public void Generated_ranks_carry_the_same_talents_everywhere()
    {
        BuyUntil(() => Tree.GetCurrentReachedRankIndex() == TalentTreeTable.Ranks.Length + 2);
        // One row per generated rank, 0 for damage and 1 for critical damage. A rank with fewer
        // than five slots uses only the start of its row.
        int[][] draws = [[0, 1, 1, 1, 1], [0, 0, 1, 1, 0], [0, 0, 0, 0, 1]];
        for (var i = 0; i < draws.Length; i++)
        {
            var slots = Tree.allRankTalentTrees[TalentTreeTable.Ranks.Length + i].rankSlotsAll;
            Assert.Equal(draws[i].Take(slots.Count).Select(d => d == 0 ? TalentType.Damage : TalentType.CritDamage), slots.Select(s => s.typeTalent));
        }
    }

    [Fact]
    public void No_stat_comes_twice_in_a_row()
    {
        var layout = Tree.BuildProgressiveTalentLayout(GameManager.Instance!.talentDB).ConvertAll(t => t.typeOfTalent);
        // Types below Quest in the enum are the stats, so this finds the first stat in the layout.
        Assert.Equal(TalentType.Damage, layout.Find(t => t < TalentType.Quest));
        // Pairs each talent with its successor, so no type at all may repeat directly, stat or
        // not.
        Assert.All(layout.Zip(layout.Skip(1)), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    /// <summary>
    /// Twenty numbers to a title: 19 is still the first title, 20 opens the second. From 200 on the
    /// last title stays and its numbers start over, so 200 bears the same name as 180.
    /// </summary>
    [Theory]
    [InlineData(0, "Contender-1")]
    [InlineData(19, "Contender-20")]
    [InlineData(20, "Challenger-1")]
    [InlineData(199, "Apex-20")]
    [InlineData(200, "Apex-1")]
    public void Generated_ranks_have_names_for_ever(int index, string name) => Assert.Equal(name, Tree.GetEndlessRankName(index));

    [Fact]
    public void No_rank_is_shown_by_the_name_of_a_league()
    {
        // Stops at 200 because the generated names repeat from there.
        var ranks = TalentTreeTable.Ranks.Select(static r => r.Name).Concat(Enumerable.Range(0, 200).Select(Tree.GetEndlessRankName));
        var shown = ranks.Select(TalentTreeTable.ShownName).ToList();
        Assert.Distinct(shown);
        // Only the part before the dash is compared with the leagues.
        Assert.DoesNotContain(shown, static name => Enum.TryParse<TalentLeaguesType>(name.Split('-')[0], out _));
    }

    /// <summary>
    /// The ids must keep their talents; 26 and -3 lie outside the range and give none without
    /// throwing.
    /// </summary>
    [Theory]
    [InlineData(8, TalentType.CritChance)]
    [InlineData(25, TalentType.skill_16)]
    [InlineData(26, TalentType.none)]
    [InlineData(-3, TalentType.none)]
    public void Stored_numbers_keep_their_meaning(int id, TalentType type) => Assert.Equal(type, TalentDB.GetTalentWID(id));

    [Fact]
    public void Every_fifth_drawn_talent_is_rare()
    {
        var talents = GameManager.Instance!.talentDB;
        for (var i = 0; i < 20; i++) Assert.Equal(TalentRarity.Rare, talents.GetRandomTalents(5)[4].rare);
        var row = new TalentTierDB.TierValuePerLevel(0, [new(60, TalentRarity.Common), new(30, TalentRarity.Rare)]);
        // The ratios add up: below 60 is common, from 60 rare. 95 lies past the sum of 90 and
        // still falls to the last entry.
        Assert.Equal([TalentRarity.Common, TalentRarity.Rare, TalentRarity.Rare], new[] { 59, 60, 95 }.Select(row.GetTierThisRatio));
    }

    /// <summary>
    /// The mark is replaced by the value with its suffix, a whole number without decimals; a text
    /// without the mark stays as it is.
    /// </summary>
    [Theory]
    [InlineData("Adds $0$ more.", 12.5f, "%", "Adds 12.5% more.")]
    [InlineData("Adds $0$ more.", 12f, "", "Adds 12 more.")]
    [InlineData("No number.", 3f, "", "No number.")]
    public void Descriptions_name_the_value(string text, float value, string suffix, string shown) =>
        Assert.Equal(shown, SloteHandler.GetDescriptionText(new TalentDB.Talent { description = text, effetValue = value, suffix = suffix }));
}
