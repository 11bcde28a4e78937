/*
 * Plays the game through PlayedGame and looks at the cards that StatSelector offers. Each test
 * builds its own game, brings up an offer by loading a scene, starting a level or calling
 * LoadingPanel, and lets time pass with Loop.Run so that the cards can appear. Picking is done
 * with CompleteStat on a card, as a tap would end in a choice. What may be offered depends on the
 * scene, on promises kept in the save and on what was picked before.
 */
namespace Korvane.Tests;

/// <summary>What is offered in the real game, by what led to it.</summary>
public class PlayedOfferTests
{
    [Fact]
    public void A_skill_promised_in_the_menu_comes_first_in_the_next_fight()
    {
        using var game = new PlayedGame();
        SaveLoadManager.SetSkillIsUnlocked(SkillType.skill7_KnifeVolley);
        SaveLoadManager.SetPendingGuaranteedSkillForNextFight(SkillType.skill7_KnifeVolley);
        // The duel is loaded first and must leave the promise untouched for the fight scene after
        // it.
        foreach (var scene in (string[])[DungeonTable.Duel, InGameUI.FightScene]) // nothing but a fight redeems it
        {
            Scene.Load(scene);
            Loop.Run(0.1f);
        }
        game.Screen.StartLevel();
        StatSelector.instance!.LoadingPanel(isReroll: false);
        Loop.Run(0.1f);
        // Only the end is compared, so the card may write something before the name of the skill.
        Assert.EndsWith(GameManager.Instance!.statDB.GetSkill(SkillType.skill7_KnifeVolley)!.nameSkill, Scene.Find<SkillsSelection>()!.card.NameText.Text);
    }

    [Fact]
    public void A_card_from_the_field_waits_for_the_level_up_that_has_begun()
    {
        using var game = new PlayedGame();
        SaveLoadManager.SetSkillIsUnlocked(SkillType.skill7_KnifeVolley);
        game.Screen.StartLevel();
        FxManager.instance!.CreateSkillUpgradeCard(new Vector3(0f, 0.25f, 3f));
        Loop.Run(0.5f);
        StatSelector.instance!.LoadingPanel(isReroll: false);
        Loop.Run(3f);
        // These three belong to the level-up. The card from the field must neither join nor
        // replace them, and comes alone once one of them is taken.
        Assert.Equal(3, Cards());
        Scene.Find<OfferCard>()!.CompleteStat();
        Loop.Run(2f);
        Assert.Equal(1, Cards());

        // Cards that are hidden stay out of the count.
        static int Cards() => Scene.ComponentsOf<OfferCard>().Count(static c => c.Object.ActiveInHierarchy);
    }

    [Fact]
    public void Each_offer_before_a_dungeon_builds_on_the_last()
    {
        using var game = new PlayedGame();
        Scene.Load(DungeonTable.Zombies);
        Loop.Run(2f);
        for (var taken = 0; taken < 3; taken++)
        {
            Assert.True(StatSelector.instance!.IsOpen);
            // The levels of all stats add up to the number of cards taken, so each pick has been
            // applied before the next offer is open.
            Assert.Equal(taken, GameManager.Instance!.statDB.allCharacterStats.Sum(static s => s.lvl));
            // Takes a stat card on purpose: the sum above counts the levels of stats.
            StatSelector.instance.Cards.OfType<StatsSelection>().First().CompleteStat();
            Loop.Run(0.3f);
        }
    }

    [Fact]
    public void The_fight_does_not_flash_up_between_the_offers_before_a_dungeon()
    {
        using var game = new PlayedGame();
        Scene.Load(DungeonTable.Duel);
        Loop.Run(2f);
        var selector = StatSelector.instance!;
        var panel = selector.animPanel.Get<UiNode>()!;
        for (var taken = 0; taken < 3; taken++)
        {
            selector.Cards[taken].CompleteStat();
            // Goes frame by frame, since a panel that moves for a single frame would already show
            // the fight. Only after the third pick may it fade out.
            for (var frame = 0; frame < 60; frame++)
            {
                Loop.Run(1f / 60f);
                if (taken < 2) Assert.Equal(UiMotion.None, panel.Motion);
            }
        }
        Assert.Equal(0f, panel.Motion.Alpha);
    }

    [Fact]
    public void A_dungeon_offers_nothing_that_is_of_no_use_there()
    {
        using var game = new PlayedGame();
        Assert.Equal("range, rate", Offered(InGameUI.FightScene));
        Assert.Equal("rate", Offered(DungeonTable.Duel));
        Assert.Equal("range, rate", Offered(DungeonTable.Zombies));

        // The names come out in the order of the array. Range is missing in the duel, and
        // hpRecovery is offered in none of the three scenes.
        static string Offered(string scene)
        {
            Scene.Load(scene);
            Loop.Run(0.1f);
            return string.Join(", ", new[] { PlayerStatType.range, PlayerStatType.rate,
                PlayerStatType.hpRecovery }.Where(GameManager.Instance!.statDB.CanOfferPassiveStat));
        }
    }
}
