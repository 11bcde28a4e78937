/*
 * Drives the pet collection through its own handlers, cards, slots and popups. Open has to come
 * first in tests that use Cards: it stores a chapter, restarts the world from that save, fills the
 * purse and shows the tab. Card then hands out copies of a pet and Tap presses a button, while
 * Worn and Collected sum up the result. The tests of chances, level growth, bonuses and percent
 * texts work on the settings and modifiers alone and skip Open.
 */
using System.Globalization;

namespace Korvane.Tests;

/// <summary>The collection of pet cards in the real menu.</summary>
public sealed class PetCardTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Looked up at each use, so code that runs after a restart does not hold on to the handler
    /// from before it.
    /// </summary>
    private static SkillHandler Cards => SkillHandler.Instance!;
    private static CurrenciesHandler Purse => CurrenciesHandler.Instance!;

    /// <summary>From chapter 5 on all three places are open.</summary>
    private static void Open(int chapter = 5, int gems = 0)
    {
        // The order matters: the chapter has to be in the stored save before Restart reads it,
        // whereas gems and claim limits are given to the instances that exist afterwards. Show
        // comes last, when all of it is in place. The limit of 3 is what the counters in the tests
        // below start from.
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(chapter);
        SavePrefs.Save();
        TestWorld.Restart();
        Purse.UpdateCurrency((long)gems, CurrencyTypes.PetGem);
        GameManager.Instance!.MaxRewardedPetClaimBtn1 = GameManager.Instance.MaxRewardedPetClaimBtn2 = 3;
        Cards.Show();
    }

    /// <summary>
    /// Gives copies through CollectCard and then refreshes the collection, so that buttons and
    /// cards reflect the new count. With 0 copies it merely finds the card. Single throws unless
    /// exactly one pet has that name.
    /// </summary>
    private static SkillCard Card(string name, int copies = 1)
    {
        var card = Cards.skillCards.Single(c => c.Skill.skillName == name);
        for (var i = 0; i < copies; i++) card.CollectCard();
        Cards.RefreshSkillCards();
        return card;
    }

    /// <summary>
    /// Counts the copies at hand. Upgrades spend copies, so this equals the number of cards drawn
    /// only as long as nothing was upgraded.
    /// </summary>
    private static int Collected => Cards.skillCards.Sum(c => c.CardCount);

    /// <summary>
    /// First throws if no usable button has this object name or text, so a tap also proves that the
    /// button can be pressed.
    /// </summary>
    private static void Tap(string name)
    {
        var button = Scene.ComponentsOf<KitButton>().Cast<KitButton>().First(b => b.IsUsable && (b.Object.Name == name || b.Text == name));
        button.Click();
        Loop.Run(0.05f);
    }

    /// <summary>
    /// One entry per slot in slot order, with an empty string for a slot that holds no card.
    /// </summary>
    private static string[] Worn => [.. Cards.GetSkillSlots.Select(s => s.CurrentSkillCard?.Skill.skillName ?? "")];

    [Fact]
    public void The_last_draw_level_waits_for_no_more_cards()
    {
        Open(gems: 100);
        while (Cards.ShownLevel < Cards.SkillSettings.maxLevel) Cards.CollectCard();
        // The last level has no next goal, so the count is blank and the bar full. The popup must
        // show the same after its reveal.
        Assert.Equal(("Lv. MAX", "", 1f), (Cards.levelTxt.Text, Cards.cardCountTxt.Text, Cards.levelSlider.Value));
        Cards.DrawMultiple();
        Loop.Run(4f);
        Assert.Equal(("Lv. MAX", "", 1f), (Cards.SkillDrawPopup.levelTxt.Text, Cards.SkillDrawPopup.cardCountTxt.Text, Cards.SkillDrawPopup.levelSlider.Value));
    }

    [Fact]
    public void Draw_levels_move_the_chances_to_the_rarer_cards()
    {
        var settings = new SkillSettings();
        for (var i = 0; i < 4; i++) settings.raritySettings.rarities.Add(new Rarity { rarityName = $"{i}" });
        settings.GenerateRarityWeights();
        float[] At(int level) => [.. settings.raritySettings.rarities.Select(r => settings.GetRarityWeight(r, level))];
        // Each level moves 0.05 away from the first rarity, shared by those that are growing. From
        // level 5 to 10 that is 0.25, or 0.125 for each of two: 0.8 falls to 0.55, 0.2 rises to
        // 0.325 and 0 to 0.125. Level 11 has no weights here and reads as zeros.
        Assert.Equal([1f, 0f, 0f, 0f], At(1));
        Assert.Equal([0.8f, 0.2f, 0f, 0f], At(5));
        Assert.Equal([0.75f, 0.225f, 0.025f, 0f], At(6));
        Assert.Equal([0.55f, 0.325f, 0.125f, 0f], At(10));
        Assert.Equal([0f, 0f, 0f, 0f], At(11));
        // Nothing grows at level 1; the second rarity starts at level 2, the third at 6 and the
        // fourth at 11.
        Assert.Equal([0, 1, 1, 2, 2, 3], new[] { 1, 2, 5, 6, 10, 11 }.Select(settings.ComputeGrowingRarityCount));
    }

    [Fact]
    public void Every_pet_can_be_drawn_and_can_fight()
    {
        var settings = PetTable.Create();
        // A rarity with a chance but no pet would leave a draw with nothing to deal, so each needs
        // both.
        Assert.All(settings.raritySettings.rarities, r =>
        {
            Assert.True(settings.GetRarityWeight(r, settings.maxLevel) > 0f);
            Assert.Contains(settings.skills, s => s.rarity == r);
        });
        Assert.All(settings.rarityWeightsPerLevel, l => Assert.Equal(1f, l.weights.Sum(w => w.weight), 0.001f));
        // Cards are looked up by name, so a repeated name would make them ambiguous.
        Assert.Equal(settings.skills.Count, settings.skills.Select(s => s.skillName).Distinct().Count());
        Assert.All(settings.skills, skill =>
        {
            Assert.Equal([Stat.Damage, Stat.Rate], skill.stats.Select(s => s.stat!.statName));
            Assert.All(skill.stats, s => Assert.True(s.baseValue > 0f));
            Assert.NotEmpty(skill.statsForPlayerBonus);
            // Builds the body for real, since a template proves nothing until it runs. The
            // projectile is built from the body's transform and therefore comes after it.
            var body = Scene.Build(skill.visualTemplate!);
            Assert.True(body.GetInChildren<PetAnimFB>()!.projectileSize > 0f);
            Assert.NotNull(body.GetInChildren<Animator>()!.Motions);
            Assert.NotNull(Scene.Build(() => skill.projectileTemplate!.Build(body.Transform)).Get<PetHsProjectile>());
        });
    }

    /// <summary>
    /// Up to level 10 damage grows by a fifth each level: 10 × 1.2^9 = 51.598; level 11 adds only a
    /// tenth. Rate is an interval that shrinks by 1 percent: 2 × 0.99 = 1.98. Level 99 gives the
    /// same as 50, where growth ends.
    /// </summary>
    [Theory]
    [InlineData(1, 10f, 2f)]
    [InlineData(2, 12f, 1.98f)]
    [InlineData(10, 51.598f, 1.8270f)]
    [InlineData(11, 56.758f, 1.8088f)]
    [InlineData(50, 308.25f, 1.2222f)]
    [InlineData(99, 308.25f, 1.2222f)]
    public void Levels_make_a_pet_stronger_and_faster(int level, float damage, float rate)
    {
        var settings = new SkillSettings();
        Assert.Equal(damage, new SkillStatModifier { stat = new() { statName = "Damage" }, baseValue = 10f }.GetStatValue(level, settings), 0.01f);
        Assert.Equal(rate, new SkillStatModifier { stat = new() { statName = "Rate" }, baseValue = 2f }.GetStatValue(level, settings), 0.001f);
        // A stat other than damage or rate, such as this one, keeps its base value at each of the
        // levels tried.
        Assert.Equal(3f, new SkillStatModifier { stat = new() { statName = "Charm" }, baseValue = 3f }.GetStatValue(level, settings));
    }

    /// <summary>
    /// Both modifiers fit a rarity factor of 1 + 0.5 × rarity. A talent also multiplies by its
    /// level, so level 0 gives nothing: 10 × 3 × 2 = 60. An item adds a tenth per level to its
    /// base: 10 × 2 × 1.3 = 26.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0f, 15f)]
    [InlineData(1, 0, 10f, 11f)]
    [InlineData(3, 2, 60f, 26f)]
    public void Talents_and_items_grow_by_level_and_rarity(int level, int rarity, float talent, float item)
    {
        Assert.Equal(talent, new TalentStatModifier { baseValue = 10f }.GetStatValue(level, rarity), 0.001f);
        Assert.Equal(item, new ItemStatModifier { baseValue = 10f }.GetStatValue(level, rarity), 0.001f);
    }

    [Fact]
    public void Draws_are_paid_dealt_and_saved()
    {
        Open(gems: 110);
        Tap("DrawOne");
        // One card costs 10 gems and a draw of fifteen costs 100, so 110 gems pay for exactly 16
        // cards. The further draw below finds an empty purse and must deal nothing.
        Assert.Equal((1, 100f), (Collected, Purse.GetAmount(CurrencyTypes.PetGem)));
        Assert.True(Cards.SkillDrawPopup.IsShowing);
        Tap("DrawMany");
        Assert.Equal((16, 0f), (Collected, Purse.GetAmount(CurrencyTypes.PetGem)));
        Cards.DrawSingle();
        Assert.Equal(16, Collected);
        var (level, count) = (Cards.Level, Cards.TotalCardCount);
        // Nothing is saved by the test itself, so the draws must have stored cards, level and
        // total on their own.
        TestWorld.Restart(); // without a word to the running game
        Assert.Equal((16, level, count), (Collected, Cards.Level, Cards.TotalCardCount));
    }

    [Theory]
    [InlineData(true, 10, 2)]
    [InlineData(false, 0, 3)]
    public void Free_draws_ask_for_an_advertisement(bool isSeen, int cards, int left)
    {
        Open();
        FilmTaps.Await();
        Tap("DrawManyFree");
        // Nothing may be dealt while the film runs, and the button is locked so that a second tap
        // cannot start another.
        Assert.Equal(0, Collected);
        Assert.False(Cards.drawMultiple.buyShopGemButtonRew.Interactable);
        if (isSeen) FilmTaps.SeeToTheEnd();
        else FilmTaps.LeaveEarly();
        // A film seen to its end brings ten cards and uses one of three claims; leaving early
        // brings none and uses none. The button becomes usable again in both cases.
        Assert.Equal(cards, Collected);
        Assert.Equal(isSeen, Cards.quickEquipButton.Interactable);
        Assert.True(Cards.drawMultiple.buyShopGemButtonRew is { Visible: true, Interactable: true });
        Assert.Equal($"{left}", Cards.drawMultiple.rewardedCounter.Text);
    }

    /// <summary>
    /// The cases give the order of choice. Ten gems pay for a draw, whatever else is available.
    /// With only 9, remaining claims lead to the film, or to the weekly button while that purchase
    /// is active. Once all three claims are used, the gem shop button shows, even with the weekly
    /// purchase.
    /// </summary>
    [Theory]
    [InlineData(true, 0, true, "DrawOne")]
    [InlineData(false, 3, true, "DrawOneForGems")]
    [InlineData(false, 0, false, "DrawOneFree")]
    [InlineData(false, 2, true, "DrawOneWeekly")]
    public void One_way_to_pay_shows_at_a_time(bool hasGems, int claimed, bool isWeekly, string shown)
    {
        Open(gems: hasGems ? 10 : 9);
        SaveLoadManager.SetCalimedRewardedDaily(RewardedType.claimPetGemButton1, claimed);
        if (isWeekly) WeeklyShopManager.Instance!.ActivateFromPurchase();
        Cards.RefreshDrawButtonsInteractable();
        var buttons = Cards.drawSingle;
        KitButton[] all = [buttons.drawButton, buttons.buyShopGemButton, buttons.buyShopGemButtonRew, buttons.weeklyFreeButton];
        Assert.Equal(shown, Assert.Single(all, b => b.Visible).Object.Name);
        // The shop button leads to gems and deals no card; each of the other three must deal
        // exactly one.
        Assert.Equal(shown == "DrawOneForGems" ? 0 : 1, Draw());

        int Draw()
        {
            FilmTaps.Await();
            Tap(shown);
            if (shown == "DrawOneFree") FilmTaps.SeeToTheEnd();
            return Collected;
        }
    }

    [Fact]
    public void A_new_day_brings_the_free_draws_back()
    {
        Open();
        SaveLoadManager.SetCalimedRewardedDaily(RewardedType.claimPetGemButton1, 3);
        Cards.RefreshDrawButtonsInteractable();
        Assert.True(Cards.drawSingle.buyShopGemButton.Visible);
        // No refresh is called after this line: the reset itself has to bring the film button and
        // its counter of 3 back.
        GameManager.Instance!.ResetAllRewardsPerDay();
        Assert.True(Cards.drawSingle.buyShopGemButtonRew.Visible);
        Assert.Equal("3", Cards.drawSingle.rewardedCounter.Text);
    }

    [Fact]
    public void No_dealt_card_moves_over_for_the_next()
    {
        Open(gems: 100);
        Cards.DrawMultiple();
        Loop.Run(0.05f);
        // The place is noted when dealing has barely begun and compared after all cards lie there.
        // A layout that centres the cards anew with each arrival would shift the first one.
        var first = Cards.SkillDrawPopup.skillCardContainer.Transform.Child(0).Object.Get<UiNode>()!;
        var place = first.Position;
        Loop.Run(5f);
        Assert.Equal(place, first.Position);
    }

    [Fact]
    public void The_reveal_ends_where_the_collection_is()
    {
        Open(gems: 200);
        Cards.DrawMultiple();
        var popup = Cards.SkillDrawPopup;
        // The reveal starts from the level before the draw and climbs as cards appear, although
        // the collection has already counted them all.
        Assert.Equal("Lv. 1", popup.levelTxt.Text);
        Loop.Run(0.2f);
        Cards.DrawMultiple(); // cuts the first one short
        Loop.Run(5f);
        // Fifteen, not thirty: the second draw clears what the first had laid out, while the level
        // texts account for both.
        Assert.Equal(15, popup.skillCardContainer.Transform.ChildCount);
        Assert.Equal((Cards.levelTxt.Text, Cards.cardCountTxt.Text), (popup.levelTxt.Text, popup.cardCountTxt.Text));
        Assert.False(Cards.RarityChancePopup.window.IsOpen); // the new pets stay in sight
        popup.Hide();
        // The chances of a newly reached level wait until the popup is hidden.
        Assert.True(Cards.RarityChancePopup.window.IsOpen);
        Assert.Equal("Lv. 3", Cards.RarityChancePopup.currentLevelTxt.Text);
        Cards.RarityChancePopup.Hide();
        Cards.DrawSingle(); // reaches no further level
        popup.Hide();
        Assert.False(Cards.RarityChancePopup.window.IsOpen);
    }

    [Fact]
    public void Copies_raise_a_card()
    {
        Open();
        var card = Card("Rusty", 4);
        // The first upgrade costs 5 copies, so four are one short and the card must refuse.
        Assert.False(card.LevelUp());
        Card("Rusty", 10);
        Assert.True(Cards.upgradeAllButton.Interactable);
        // Upgrades repeat while copies last: 14 - 5 = 9, then 9 - 8 = 1, which leaves level 3 with
        // one copy.
        Cards.UpgradeAll(); // 5 and 8 of 14
        Assert.Equal((3, 1), (card.Level, card.CardCount));
        Assert.False(Cards.upgradeAllButton.Interactable);
        // A stored level of 70 is cut to the maximum of 50, and even 200 copies cannot raise the
        // card further.
        card.Initialize(card.Skill, 70, 200);
        Assert.Equal((50, false), (card.Level, card.CanLevelUp));
        Assert.Equal("MAX", card.skillCard.levelTxt.Text);
    }

    [Fact]
    public void Equip_best_wears_the_strongest_cards_once()
    {
        Open(chapter: 4); // two places
        Card("Puddle");
        Card("Aurum");
        Card("Velvet");
        Assert.True(Cards.NeedsQuickEquip());
        Cards.QuickEquip();
        // The weakest of the three stays out and the third slot remains empty, because chapter 4
        // opens two. With nothing better to wear, the button switches off.
        Assert.Equal(["Aurum", "Velvet", ""], Worn);
        Assert.False(Cards.quickEquipButton.Interactable);
        Card("Tempest");
        Cards.QuickEquip();
        // Only the weaker of the two worn pets is replaced; the other keeps its slot.
        Assert.Equal(["Aurum", "Tempest", ""], Worn);
    }

    [Fact]
    public void With_all_places_taken_the_player_chooses_who_makes_room()
    {
        Open();
        foreach (var name in (string[])["Rusty", "Hoot", "Clover"]) Cards.EquipSkill(Card(name));
        var newcomer = Card("Frost");
        // With no slot free the card is kept as pending. Backing out drops the choice and leaves
        // all three pets where they were.
        Cards.EquipSkill(newcomer);
        Assert.True(Cards.HasPendingSkillCard && !newcomer.IsEquipped);
        Cards.BackSelectionFrame();
        Assert.Equal(["Rusty", "Hoot", "Clover"], Worn);

        Cards.EquipSkill(newcomer);
        // Clicking a slot while a card is pending puts that card there. The pet pushed out
        // reappears in the list, and the newcomer's own entry is hidden while it is worn.
        Cards.GetSkillSlots[1].OnClick();
        Assert.Equal(["Rusty", "Frost", "Clover"], Worn);
        Assert.False(Cards.HasPendingSkillCard);
        Assert.True(Card("Hoot", 0) is { IsEquipped: false, Object.ActiveSelf: true });
        Assert.False(newcomer.Object.ActiveSelf);
        Cards.EquipToSkill(newcomer, Cards.GetSkillSlots[2], refreshPower: false, playFeedback: false); // moves
        // Moving a worn card empties its old slot instead of swapping, so the pet in the target
        // slot is taken off.
        Assert.Equal(["Rusty", "", "Frost"], Worn);
    }

    [Fact]
    public void The_tab_opens_with_its_chapter()
    {
        Open(chapter: 1);
        Assert.True(Cards.transitionCover.Visible);
        // A higher chapter alone changes nothing on screen; the next Show lifts the cover and
        // records the unlock.
        SaveLoadManager.SetChapter(2);
        Cards.Show();
        Assert.False(Cards.transitionCover.Visible);
        Assert.True(SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey));
    }

    [Fact]
    public void The_information_of_a_card_grows_with_it()
    {
        Open();
        var card = Card("Frost");
        // An upgrade costs 5 copies at level 1 and 3 more at each level after it, so level 8 needs
        // 5 + 7 × 3 = 26. These copies pay for exactly one, after which the upgrade button has to
        // go.
        card.Initialize(card.Skill, 8, 26);
        var info = Cards.SkillInfoPopup;
        Cards.SelectSkillCard(card);
        Assert.False(info.playerStatFrames[1].dotIcon.Visible);
        Assert.Equal("Critical damage +8%", info.playerStatFrames[0].description.Text);
        Assert.False(info.playerStatFrames[2].Object.ActiveSelf); // it has two bonuses
        Assert.Equal(card.GetStatValueAtLevel(info.statFrames[0].Stat!, 9).ToString("N2", CultureInfo.InvariantCulture), info.statFrames[0].nextLevelStat.Text);
        Tap("Upgrade");
        Assert.Equal((9, 0), (card.Level, card.CardCount));
        Assert.False(info.upgradeButton.Visible);
        // The second bonus is not yet marked at level 8 but is at 10. ShowInfo is called again so
        // that the popup reads the new level.
        card.Initialize(card.Skill, 10, 0);
        info.ShowInfo(card);
        Assert.True(info.playerStatFrames[1].dotIcon.Visible);
        Tap("Equip");
        Assert.True(card.IsEquipped && !info.IsShowing);
    }

    [Fact]
    public void Upgrades_for_crystals_grow_dearer()
    {
        Open();
        var info = Cards.SkillInfoPopup;
        // Thirteen copies would cover the upgrades for 5 and 8, so a lack of copies cannot be what
        // stops the second one below.
        info.ShowInfo(Card("Frost", 13));
        Purse.UpdateCurrency(100L, CurrencyTypes.ShopGem);
        info.UpgradeSkillLevelWShopGem();
        Assert.Equal(50f, Purse.GetAmount(CurrencyTypes.ShopGem));
        // The first upgrade took 50 of 100 crystals. The 50 left do not reach 60, so both level
        // and purse must stay unchanged.
        info.UpgradeSkillLevelWShopGem(); // 60 by now
        Assert.Equal((2, 50f), (info.CurrentSkillCard!.Level, Purse.GetAmount(CurrencyTypes.ShopGem)));
    }

    /// <summary>
    /// At most one decimal is shown and a trailing zero is dropped: 0.3333 reads 33.3% and 0.4
    /// reads 40%. A negative chance reads as 0%.
    /// </summary>
    [Theory]
    [InlineData(0.3333f, "33.3%")]
    [InlineData(0.4f, "40%")]
    [InlineData(0.125f, "12.5%")]
    [InlineData(-1f, "0%")]
    public void Chances_read_as_percent(float chance, string text) => Assert.Equal(text, RarityChanceFrame.FormatChance(chance));
}
