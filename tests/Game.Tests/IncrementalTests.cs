/*
 * Tests the upgrades bought with coins in two ways. IncrementalTests puts a controller with its
 * own small database next to a wallet and calls it directly, which makes prices and values exact.
 * FightTabTests plays the whole game through PlayedGame and taps the real buttons. RemoteConfig is
 * shared by the whole process, so IncrementalTests resets it before and after each test, or
 * overridden settings would leak into the next one.
 */
using Newtonsoft.Json;

namespace Korvane.Tests;

public sealed class IncrementalTests : IDisposable
{
    private const int Arm = 0, Health = 1, Income = 2;
    private readonly TestWorld _world = new();
    private readonly IncrementalsController _upgrades;

    public IncrementalTests()
    {
        RemoteConfig.Reset();
        TestWorld.LoadSave();
        // The wallet has to exist before Coins is used, since purchases pay from this handler.
        new SceneObject("Wallet").Add<CurrenciesHandler>();
        _upgrades = AddController();
    }

    public void Dispose()
    {
        _world.Dispose();
        RemoteConfig.Reset();
    }

    /// <summary>
    /// Called again after a kill to see what a fresh controller makes of the loaded save. The
    /// values here are the built-in settings, which remote ones may replace.
    /// </summary>
    private static IncrementalsController AddController() => new SceneObject("Upgrades").Add(new IncrementalsController
    {
        incrementalDB = new IncrementalDB
        {
            extraArmProgression = new() { id = Arm, mergeDamagePercentPerLevel = 10f },
            incrementals =
            [
                new() { id = Health, type = IncrementalDB.IncrementalType.MaxHP, baseValue = 100f, minorIncreaseMultiplier = 1.1f,
                majorIncreaseMultiplier = 2.5f },
                new() { id = Income, type = IncrementalDB.IncrementalType.Income, baseValue = 1f, minorIncreaseMultiplier = 1.25f,
                    majorIncreaseMultiplier = 4f },
            ],
        },
    });

    /// <summary>
    /// UpdateCurrency takes a change and not an amount, so the setter passes the difference to what
    /// is there.
    /// </summary>
    private static float Coins
    {
        get => CurrenciesHandler.GetInstance()!.GetAmount(CurrencyTypes.Coins);
        set => CurrenciesHandler.GetInstance()!.UpdateCurrency(value - Coins, CurrencyTypes.Coins);
    }

    [Fact]
    public void Hit_points_grow_in_small_steps_and_then_in_a_great_one()
    {
        Coins = 10_000f;
        var (prices, values) = (new List<float>(), new List<float>());
        for (var i = 0; i < 12; i++)
        {
            var result = _upgrades.TryPurchase(Health);
            // Ten small steps come first; the eleventh purchase is the great one.
            Assert.Equal(i == 10, result.TriggeredMajorUpgrade);
            prices.Add(result.PaidPrice);
            values.Add(MathF.Round(result.NewTotalValue));
        }
        // Each price is 1.2 times the one before, rounded: 20, 24, 28.8 as 29.
        Assert.Equal([20, 24, 29, 35, 41, 50, 60, 72, 86, 103, 124, 149], prices);
        // Small steps add 10% of the last great value, so 10 each from 100 to 200. The great step
        // multiplies that same 100 by 2.5 and gives 250, from where the next small step adds 25.
        Assert.Equal([110, 120, 130, 140, 150, 160, 170, 180, 190, 200, 250, 275], values);
        // The bonus is what was bought on top of the base: 275 - 100.
        Assert.Equal(175f, SaveLoadManager.GetIncrementalBonusValue(Health), 0.01f);
        Assert.Equal(10_000f - prices.Sum(), Coins);
    }

    [Fact]
    public void A_save_without_the_last_great_value_goes_on_as_before()
    {
        Coins = 1000f;
        for (var i = 0; i < 3; i++) _upgrades.TryPurchase(Health);
        // -1 takes the place of a value that the save does not have. The controller must find the
        // 100 again by itself: three steps led to 130, the fourth gives 140.
        SaveLoadManager.SetIncrementalMajorBaseValue(Health, -1f);
        Assert.Equal(140f, _upgrades.TryPurchase(Health).NewTotalValue, 0.01f);
    }

    [Theory]
    // what both upgrades begin with, their small and their great step
    [InlineData(100f, 1.04f, 1.5f)]
    [InlineData(20f, 1.05f, 1.75f)]
    [InlineData(300f, 1.1f, 2.5f)]
    [InlineData(100f, 1.1f, 1.2f)] // the great step is less than the ten before it
    public void Upgrades_go_on_from_what_the_player_has_when_their_settings_change(float baseValue, float small, float great)
    {
        Coins = 1_000_000f;
        // The limits are those of income, the greater ones of the built-in settings, so they hold
        // for health too. After ten purchases each, the next one is the great step and is already
        // taken with the changed settings.
        Buy(10, 1.25f, 4f);
        Set(baseValue, small, great);
        Buy(12, small, great);
        Set(1f, 1.1f, 2.5f);
        Buy(12, 1.1f, 2.5f);

        void Buy(int times, float small, float great)
        {
            // Health and income take turns, so each is bought the given number of times.
            for (var i = 0; i < times * 2; i++)
            {
                var id = i % 2 == 0 ? Health : Income;
                var before = _upgrades.GetCurrentValue(id);
                var bought = _upgrades.TryPurchase(id);
                // Each purchase must add at least 1%, even where the new settings alone would give
                // less than the player has, and must not jump by more than its own step.
                Assert.InRange(bought.NewTotalValue / before, 1.01f, (bought.TriggeredMajorUpgrade ? great : small) + 0.001f);
            }
        }

        static void Set(float baseValue, float minorIncreaseMultiplier, float majorIncreaseMultiplier)
        {
            // The parameter names become the keys of the JSON. Renaming one would change the key,
            // and the setting would no longer arrive under its name.
            var growth = new { baseValue, minorIncreaseMultiplier, majorIncreaseMultiplier };
            RemoteConfig.GetInstance().Override(JsonConvert.SerializeObject(
                new { incrementalSettings = new { mergeDamagePercentPerLevel = 7, maxHp = growth, income = growth } }));
        }
    }

    [Fact]
    public void Only_coins_profit_from_income()
    {
        // Exactly the price of the first income level, so the second purchase fails. Income is
        // then 1.25, which turns 10 coins into 12.5 and leaves 10 gems as they are.
        Coins = 20f;
        Assert.True(_upgrades.TryPurchase(Income).Success);
        Assert.False(_upgrades.TryPurchase(Income).Success);
        Assert.Equal((0f, 12.5f, 10f),
            (Coins, _upgrades.ApplyIncomeMultiplierToReward(10f, CurrencyTypes.Coins), _upgrades.ApplyIncomeMultiplierToReward(10f, CurrencyTypes.Gem)));
    }

    [Fact]
    public void Two_arms_are_bought_and_merged()
    {
        Coins = 100_000f;
        var states = new List<(int, int)>();
        void Listen(int arms, int level) => states.Add((arms, level));
        IncrementalsController.ExtraArmStateChanged += Listen;
        var spent = new List<float>();
        for (var i = 0; i < 4; i++)
        {
            var before = Coins;
            _upgrades.UpgradeIncremental(Arm);
            // The first tap locks the upgrades for about a second. This one must cost nothing, so
            // the difference measured below is a single price.
            _upgrades.UpgradeIncremental(Arm); // a second tap, while the new arm grows
            Assert.False(_upgrades.CanPurchase(Health));
            spent.Add(before - Coins);
            Loop.Run(1.1f);
        }
        // The event is static and would keep calling this listener from later tests.
        IncrementalsController.ExtraArmStateChanged -= Listen;
        Assert.Equal([1000, 5000, 20000, 20000], spent);
        // The third purchase merges: two arms become none and the level rises to 1. The fourth
        // buys an arm at that level.
        Assert.Equal([(1, 0), (2, 0), (0, 1), (1, 1)], states);
        Assert.Equal(1.1f, _upgrades.GetExtraArmMergeDamageMultiplier(), 0.001f);
    }

    [Fact]
    public void A_merge_that_comes_too_early_costs_nothing()
    {
        Coins = 100_000f;
        // TryPurchaseExtraArm sets no lock itself, so both arms are bought at once and the lock is
        // put on by hand below.
        for (var i = 0; i < 2; i++) _upgrades.TryPurchaseExtraArm();
        _upgrades.LockExtraArmInteraction();
        var coins = Coins;
        Assert.False(_upgrades.TryPurchaseExtraArm().Success);
        Assert.Equal((coins, 2), (Coins, IncrementalsController.GetExtraArmBonus()));
        Loop.Run(1.1f);
        // The same call goes through once the lock has run out, and as a merge it counts as a
        // great upgrade.
        Assert.True(_upgrades.TryPurchaseExtraArm().TriggeredMajorUpgrade);
    }

    [Fact]
    public void What_cannot_be_paid_changes_nothing()
    {
        // One coin less than the first arm costs.
        Coins = 999f;
        _upgrades.UpgradeIncremental(Arm);
        Assert.Equal((999f, 0), (Coins, IncrementalsController.GetExtraArmBonus()));
        Assert.True(_upgrades.CanPurchase(Health)); // no lock stays behind
    }

    [Fact]
    public void A_burst_of_purchases_is_written_once()
    {
        Coins = 10_000f;
        // Lets a save that is still due from the setup happen before the log is cleared, or it
        // would be counted below.
        Loop.Run(0.1f);
        _world.Log.Clear();
        for (var i = 0; i < 10; i++)
        {
            _upgrades.UpgradeIncremental(Health);
            Loop.Run(0.2f);
        }
        // Two seconds of buying have passed without a save; the single one follows within the next
        // 1.5 s.
        Assert.DoesNotContain(_world.Log, IsSave);
        Loop.Run(1.5f);
        Assert.Single(_world.Log, IsSave);

        static bool IsSave(string line) => line.Contains("Game Saved", StringComparison.Ordinal);
    }

    [Fact]
    public void Remote_settings_reach_the_fighter_and_stay_for_the_next_start()
    {
        Coins = 100f;
        _upgrades.TryPurchase(Health);
        Loop.Run(0.1f);
        var change = 0f;
        void Listen(int id, float value, float delta) => change += delta;
        IncrementalsController.IncrementalBonusChanged += Listen;
        RemoteConfig.GetInstance().Override("""
            { "incrementalSettings": { "mergeDamagePercentPerLevel": 7,
              "maxHp": { "baseValue": 300, "minorIncreaseMultiplier": 2, "majorIncreaseMultiplier": 3 },
              "income": { "baseValue": 2, "minorIncreaseMultiplier": 2, "majorIncreaseMultiplier": 3 } } }
            """);
        IncrementalsController.IncrementalBonusChanged -= Listen;
        // The base rises from 100 to 300 and the 10 that were bought stay on top: 310, which is
        // 200 more than the 110 before.
        Assert.Equal((200f, 310f), (change, _upgrades.GetMaxHpBonus()));
        SaveManager.Instance!.SaveGame();
        // Without the override a new controller can know 7 and 2 from the save alone.
        RemoteConfig.Reset();
        TestWorld.KillAndLoadSave();
        Assert.Equal((7f, 2f), (AddController().GetMergeDamagePercent(1), AddController().GetIncomeBonus()));
    }
}

/// <summary>The fight tab in the whole game.</summary>
public class FightTabTests
{
    [Fact]
    public void Bought_upgrades_last_until_the_chapter_is_won()
    {
        using var game = new PlayedGame();
        CurrenciesHandler.GetInstance()!.UpdateCurrency(5000L, CurrencyTypes.Coins);
        var health = PlayerStatController.instance!.MaxHP;
        PlayedGame.Tap("BuyHealth");
        PlayedGame.Tap("BuyArms");
        Loop.Run(4f);
        Assert.True(PlayerStatController.instance.MaxHP > health);
        // His own arm and the bought one.
        Assert.Equal(2, PlayerBehaviour.Instance!.ArmCount);
        game.Lose();
        // A lost run keeps what was bought; the win further down takes arms and hit points back to
        // the start.
        game.BackToMenu();
        Assert.Equal(2, PlayerBehaviour.Instance.ArmCount);
        game.Win();
        game.BackToMenu();
        Assert.Equal((1, health), (PlayerBehaviour.Instance.ArmCount, PlayerStatController.instance.MaxHP));
        Assert.Empty(game.Errors);
    }

    [Theory]
    [InlineData(720f, 1560f)]
    [InlineData(1280f, 720f)]
    public void Energy_of_a_run_flies_to_where_the_piggy_bank_stands(float width, float height)
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetUnlocked(PiggyBankController.PiggyBankUnlockSaveKey));
        UiSystem.Resize(width, height);
        Loop.Run(0.5f);
        var bank = PiggyBankController.Instance!;
        EnergyHandler.GetInstance()!.UseEnergy(1);
        game.Screen.StartLevel();
        // Stops just before the landing, when the icon must be within 40 units of the bank in the
        // upright as well as in the wide layout.
        Loop.Run(bank.energyFlyDuration - 0.02f);
        var energy = bank.flyingEnergyIconParent!.Object.GetInChildren<Picture>()!;
        Assert.InRange(Vector2.Distance(energy.CanvasPosition, bank.piggyBankPanel!.CanvasPosition), 0f, 40f);
        // True when the button is gone as well as when it is covered.
        Assert.True(UiSystem.Find("Piggy") is not { IsCovered: false }); // nothing is sold over a running fight
    }

    [Fact]
    public void A_full_piggy_bank_is_sold_and_empty_again()
    {
        using var game = new PlayedGame(static () =>
        {
            SaveLoadManager.SetUnlocked(PiggyBankController.PiggyBankUnlockSaveKey);
            SaveManager.Instance!.Data.piggyBankUsedEnergy = 100;
            PlayedGame.OpenStore();
        });
        PlayedGame.Tap("Piggy");
        Loop.Run(0.5f);
        PlayedGame.Tap("BuyPiggy");
        PlayedGame.Tap("CANCEL");
        Loop.Run(3f);
        PlayedGame.Tap("BuyPiggy");
        // The cancelled offer must leave the bank full; taking it empties the bank.
        Assert.Equal(100, PiggyBankController.Instance!.UsedEnergy);
        PlayedGame.Tap("TAKE IT FREE");
        Loop.Run(3f);
        Assert.Equal((0, 125), (PiggyBankController.Instance.UsedEnergy, EnergyHandler.GetInstance()!.Energy));
    }

    [Fact]
    public void Without_energy_no_run_starts_and_a_film_brings_enough_for_one()
    {
        using var game = new PlayedGame(static () => SaveLoadManager.SetUnlocked(GameManager.EnergyPanelUnlockKey));
        PlayedGame.Tap("MoreEnergy");
        PlayedGame.Tap("StartEnergy");
        // The higher stake chosen with MoreEnergy starts a run and leaves 15.
        Assert.True(game.Screen.levelStarted);
        game.Screen.RestartLevel();
        game.WaitForMenu();
        var energy = EnergyHandler.GetInstance()!;
        Assert.Equal(15, energy.Energy);
        // Leaves 1, which is too little: StartLevel then starts nothing and the offer of a film
        // appears.
        energy.UseEnergy(14);
        game.Screen.StartLevel();
        Assert.False(game.Screen.levelStarted);
        Loop.Run(1f);
        PlayedGame.Tap("WatchForEnergy");
        // A film left early brings nothing, so the energy stays at 1.
        FilmTaps.LeaveEarly();
        Loop.Run(0.5f);
        Assert.Equal(1, energy.Energy);
        PlayedGame.Tap("WatchForEnergy");
        FilmTaps.SeeToTheEnd();
        NoEnergyPanel.Instance!.Close();
        Loop.Run(1f);
        // Takes back the MoreEnergy from above, since the film brings enough for a run at the low
        // stake.
        PlayedGame.Tap("LessEnergy");
        PlayedGame.Tap("StartEnergy");
        Assert.True(game.Screen.levelStarted);
    }
}
