/*
 * Proves, for one named source of strength at a time, that its gain reaches the menu, the next
 * fight and the fight after a restart. The test writes all the fighter's numbers into one string,
 * runs the source's action, and compares that string with later ones. The names come from the
 * table of sources, and the test looks the action up again by its name. One source does nothing
 * and must leave the string as it was.
 */
namespace Korvane.Tests;

/// <summary>Whatever makes the fighter stronger in the menu is in his very next fight.</summary>
public sealed class StrengthTests
{
    private const string None = "nothing";

    /// <summary>
    /// The actions look up their singletons when they run, so the table can be built before a game
    /// exists. A new entry becomes a test case by itself.
    /// </summary>
    private static readonly Dictionary<string, Action> Sources = new()
    {
        [None] = static () => { },
        ["the league's health"] = static () =>
        {
            Pay(CurrencyTypes.Gem);
            League.Open();
            PlayedGame.Tap("UpgradeHealth");
        },
        ["a talent"] = static () => TalentSlot.ApplyPurchasedTalentRewards(TalentType.MaxHP),
        ["a rank"] = static () => TalentEarnedPanelHandler.Instance!.ApplyRankLeagueRewardSilently(),
        ["a furnished room"] = static () => RoomEarnedUIPanel.Instance!.LoadPanel(PlayerStatType.maxhp, 25f),
        ["health for coins"] = static () => Upgrade(IncrementalDB.IncrementalType.MaxHP),
        ["an arm for coins"] = static () => Upgrade(IncrementalDB.IncrementalType.ExtraArm),
        ["merged arms"] = static () =>
        {
            // The arm count is put at the table's maximum first, so the purchase that follows
            // starts from a full set.
            SaveLoadManager.SetExtraArmCount(IncrementalTable.Create().extraArmProgression!.maxExtraArmCount);
            Upgrade(IncrementalDB.IncrementalType.ExtraArm);
        },
        ["an arm that items make stronger"] = static () =>
        {
            // The items go on before the arm is bought, so the arm joins a fighter who already
            // wears them.
            Wear(ItemRarity.Legendary);
            Upgrade(IncrementalDB.IncrementalType.ExtraArm);
        },
        ["the ring"] = static () => Owned.Ring.Steps = 819, // with an arm
        ["an item"] = static () => Wear(ItemRarity.Common),
        ["an item with traits"] = static () => Wear(ItemRarity.Legendary),
        ["an item's level"] = static () =>
        {
            Wear(ItemRarity.Rare);
            // The copy keeps the loop independent of changes that raising a level may make to the
            // list.
            foreach (var item in Owned.Items.Items.ToArray()) Owned.Items.RaiseLevel(item);
        },
        ["forged pieces"] = static () =>
        {
            for (var i = 0; i < 40; i++) Owned.Forge.TestForge();
        },
        ["the forge's level"] = static () => Owned.Forge.LevelUp(),
        ["cards"] = static () =>
        {
            // Places alternate between 0 and 1, so card 2 goes to the place that card 0 was given.
            // A card is added before it is equipped.
            foreach (var (card, place) in Enumerable.Range(0, Owned.Cards.Cards.CardCount).Select(i => (Owned.Cards.GetCard(i)!, i % 2)))
            {
                Owned.Cards.AddCard(card);
                Owned.Cards.EquipCard(card, place);
            }
        },
        ["the areas"] = static () =>
        {
            Pay(CurrencyTypes.Coins);
            // The result is ignored, so a refused purchase does not stop the remaining ones.
            foreach (var upgrade in Owned.Areas.Areas.SelectMany(static a => a.Upgrades)) Owned.Areas.TryPurchaseUpgrade(upgrade, null);
        },
        ["the coach"] = static () => Owned.Stats.stats.ToList().ForEach(Owned.Stats.Upgrade),
        ["pets"] = static () =>
        {
            SkillHandler.Instance!.CollectAllSkillCards(50);
            SkillHandler.Instance.QuickEquip();
            SkillHandler.Instance.UpgradeAll();
        },
        ["the album"] = static () => Owned.Album.Catalogue.collectibles.ForEach(static c => Owned.Album.SetProgress(c.collectibleId, 10, 0)),
    };

    /// <summary>
    /// Searched by name each time, since a restart builds a new scene; a missing window throws
    /// here.
    /// </summary>
    private static KitWindow League => Scene.ComponentsOf<KitWindow>().Cast<KitWindow>().First(static w => w.Object.Name == "LeagueWindow");

    public static TheoryData<string> Names => [.. Sources.Keys];

    private static void Pay(CurrencyTypes type) => CurrenciesHandler.Instance!.UpdateCurrency(1_000_000L, type);

    private static void Upgrade(IncrementalDB.IncrementalType type)
    {
        Pay(CurrencyTypes.Coins);
        var upgrades = IncrementalsController.Instance!;
        // The extra arm has its own way to its id; other types are found by type.
        upgrades.UpgradeIncremental(type == IncrementalDB.IncrementalType.ExtraArm ? upgrades.GetExtraArmId() : upgrades.GetIncrementalId(type));
    }

    private static void Wear(ItemRarity rarity)
    {
        foreach (var slot in Enum.GetValues<ItemSlot>()) Owned.Items.Add(new ItemDB.Reward(slot, 0, 1, rarity), isWorn: true);
    }

    [Theory]
    [MemberData(nameof(Names))]
    public void A_fighter_has_it_at_once(string source)
    {
        using var game = new PlayedGame();
        // Fixes the starting point: a fighter without any gain has 200 health.
        Assert.Equal("200", HealthInLeague());
        var before = Fighter();
        Sources[source]();
        Loop.Run(0.1f);
        var shown = Fighter();
        Assert.Equal(PlayerStatController.instance!.MaxHP.ToUnitString(), HealthInLeague());
        // Both sides are true for "nothing" and false for the rest, so a source without effect
        // fails too.
        Assert.Equal(source == None, before == shown);
        Assert.Equal(PlayerStatWriter.FormatStatValue(PlayerStatType.maxhp, PlayerStatController.instance!.MaxHP), ShownHealth);
        game.Screen.StartLevel();
        Loop.Run(0.1f);
        Assert.Equal(shown, Fighter());

        // As if he had never had less.
        SavePrefs.Save();
        // The restart ends the game without saving, so the save just before it is what carries the
        // gain over.
        TestWorld.Restart(1f);
        game.Screen.StartLevel();
        Loop.Run(0.1f);
        Assert.Equal(shown, Fighter());
        Assert.Empty(game.Errors);
    }

    /// <summary>
    /// The window needs a moment to fill its text, and half a second to close before the test goes
    /// on.
    /// </summary>
    private static string HealthInLeague()
    {
        League.Open();
        Loop.Run(0.1f);
        var text = TalentUpgradeSystem.Instance!.hpStat!.Text;
        League.Close();
        Loop.Run(0.5f);
        return text;
    }

    private static string ShownHealth => PlayerStatWriter.Instance!.statBindings.Find(static b => b.statType == PlayerStatType.maxhp)!.text.Text;

    /// <summary>
    /// Holds the computed values and the texts on screen, so a stale label breaks the comparison as
    /// a wrong stat does. Stats are rounded to two decimals and health to one; smaller differences
    /// go unnoticed.
    /// </summary>
    private static string Fighter()
    {
        var (stats, hp) = (PlayerStatController.instance!, HpBehaviour.Instance!);
        var values = Enum.GetValues<PlayerStatType>().Select(t => $"{t} {stats.GetCurrentStatValue(t):0.00}");
        return $"{string.Join(", ", values)}, skills {stats.TotalSkillDamageUpgrade:0.00}, arms {PlayerBehaviour.Instance!.ArmCount}, "
            + $"health {hp.TotalHp:0.0} of {hp.GetMaxHpValue:0.0}, "
            + $"on Talents {string.Join(' ', PlayerStatWriter.Instance!.statBindings.Select(static b => b.text.Text))}, "
            + $"beside the fight {string.Join(' ', PlayerStatSkillUIControl.Instance!.allStatSlotes.Select(static s => s.statText.Text))}";
    }
}
