
/*
 * Plays battles from start to finish and checks stages, keys, tokens, shards and new heroes,
 * mostly as they stand once the save is loaded again. A test unlocks heroes and sets a stage,
 * enters a battle, may change its party or waves, and then begins it. It ends by fighting on, by
 * leaving, or by blows the test deals itself. KillAndLoadSave stands for a program that dies, so
 * what is read after it must have been saved before.
 */
namespace Korvane.Tests;

/// <summary>Whole battles, from the line-up to what the save says afterwards.</summary>
public sealed class HeroBattleStageTests : IDisposable
{
    private readonly TestWorld _world = new();
    private readonly HeroDatabaseSO _heroes = HeroTable.Create();

    /// <summary>
    /// The test framework makes a new instance for each test, so each starts with its own world and
    /// a freshly loaded save.
    /// </summary>
    public HeroBattleStageTests()
    {
        TestWorld.LoadSave();
        new SceneObject("Currencies") { IsKept = true }.Add<CurrenciesHandler>();
    }

    public void Dispose() => _world.Dispose();

    private static void Unlock(int level, params string[] ids)
    {
        foreach (var id in ids)
        {
            // A hero already owned is not added twice but gets the new level, so a later call can
            // raise the same hero.
            var hero = Owned.Heroes.FindOrAdd(id)!;
            (hero.isUnlocked, hero.currentLevel) = (true, level);
        }
    }

    private HeroBattle Enter()
    {
        var battle = new SceneObject("Battle")
            .Add(new HeroBattle { database = _heroes, heroTemplate = HeroBattleTemplates.Hero, foeTemplate = HeroBattleTemplates.Foe });
        // Gives the battle its first frames. It has not begun yet, so the caller can still change
        // the stage, the party or the listeners.
        Loop.Run(0.1f);
        return battle;
    }

    private static void FightOn(HeroBattle battle, float most = 120f)
    {
        // Ends as soon as the phase changes. The limit in game seconds makes an endless battle
        // fail in the caller's checks instead of hanging the run.
        for (var t = 0f; t < most && battle.State == HeroBattle.Phase.Fight; t += 0.1f) Loop.Run(0.1f, 0.05f);
    }

    private static (int Stage, int Keys, float Tokens)
        Owns => (SaveLoadManager.GetHeroStage(), SaveLoadManager.GetChestValue(ChestTypes.heroChest),
        SaveLoadManager.GetCurrency(nameof(CurrencyTypes.HeroExpToken)));

    [Fact]
    public void A_win_is_whole_in_the_save_from_its_last_blow()
    {
        Unlock(30, "tuck", "maribel");
        var battle = Enter();
        var wasPaid = false;
        battle.Ended += isWon =>
        {
            // The program dies here.
            var file = SaveFile.Read(DataFolder.Read("game.save"));
            wasPaid = isWon && file.heroStage == 2
                && file.playerPrefs.Exists(p => p.key == "GetChestValue6"
                && p.value == HeroStageTable.Get(1).Keys.ToString(System.Globalization.CultureInfo.InvariantCulture));
        };
        // The listener has to be in place before the battle begins; otherwise wasPaid stays false.
        battle.Begin();
        FightOn(battle);
        Assert.True(wasPaid);
        TestWorld.KillAndLoadSave();
        Assert.Equal((2, HeroStageTable.Get(1).Keys, HeroStageTable.Get(1).Tokens), Owns);
    }

    [Fact]
    public void A_hero_who_falls_with_the_last_enemy_has_won()
    {
        Unlock(30, "tuck");
        var battle = Enter();
        var ends = new List<bool>();
        battle.Ended += ends.Add;
        battle.Begin();
        var tuck = battle.Heroes[0];
        // One blow that takes both: the enemy is counted first.
        battle.Ended += _ => HeroDamageService.ApplyDamage(null, tuck, 1e9f, HeroDamageType.RegularAttack);
        FightOn(battle);
        // Gives the battle time to notice the dead hero. The list must still hold a single
        // victory, with no defeat after it.
        Loop.Run(0.2f);
        Assert.False(tuck.IsAlive);
        Assert.Equal([true], ends);
        Assert.Equal((2, HeroStageTable.Get(1).Keys, HeroStageTable.Get(1).Tokens), Owns);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)] // by the pause
    public void A_loss_costs_nothing(bool isBeaten)
    {
        Unlock(1, "tuck");
        // A hero of level 1 has no chance at stage 20, so FightOn ends in a defeat.
        Owned.Heroes.SetStage(20);
        var battle = Enter();
        battle.Begin();
        Loop.Run(1f);
        if (isBeaten) FightOn(battle);
        else battle.Leave();
        Assert.Equal(HeroBattle.Phase.Lost, battle.State);
        Assert.Equal((20, 0, 0f), Owns);
        Assert.True(Owned.Heroes.Find("tuck")!.isUnlocked);
        // True only for the player who left by himself. Taking the answer also clears it, so the
        // second call gives false.
        Assert.Equal(!isBeaten, HeroBattle.TakeReturn());
        Assert.False(HeroBattle.TakeReturn());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_lost_battle_pays_for_the_enemies_that_fell_in_it(bool isKilled)
    {
        Unlock(1, "tuck");
        Owned.Heroes.SetStage(15);
        var battle = Enter();
        battle.Begin();
        Loop.Run(1f);
        // A fallen enemy leaves the list, so the same index names the next one and two different
        // enemies die here.
        battle.Foes[0].Die();
        battle.Foes[0].Die();
        // Nobody ends the battle in this case: within a second the game must have saved the reward
        // for the two by itself.
        if (isKilled) Loop.Run(1f);
        else
        {
            SaveManager.Instance!.SaveGame(); // holds what the battle would pay now, and pays nothing yet
            battle.Heroes[0].healthController!.ReceiveDamage(new DamageContext { FinalDamage = 1e6f });
            battle.Leave(); // pays no second time
        }
        TestWorld.KillAndLoadSave();
        var stage = HeroStageTable.Get(15);
        Assert.Equal((15, 0, stage.TokensForDefeat(2)), Owns);
        Assert.Equal(1, ShardsOf("tuck"));
        Assert.True(Enter().Stage.Strength < stage.Strength); // those who are left are tired
        // Even with the enemies of all waves fallen, a defeat pays half of what the victory would.
        Assert.Equal(stage.Tokens / 2, stage.TokensForDefeat(stage.Waves.Sum(w => w.Foes.Sum(f => f.Count))));
    }

    [Theory]
    [InlineData(0, 0)] // who leaves at once
    [InlineData(2, 1)]
    [InlineData(7, 2)] // of 13
    public void Heroes_learn_about_themselves_also_in_a_lost_battle(int fallen, int shards)
    {
        Unlock(1, "tuck", "maribel");
        // Pip is known but not unlocked, so he cannot fight and must get no shards.
        Owned.Heroes.FindOrAdd("pip");
        Owned.Heroes.SetStage(11);
        var battle = Enter();
        // One wave of 13 replaces the stage's own, so the share of the fallen is known: 7 is just
        // over half.
        battle.Stage = battle.Stage with { Waves = [new((HeroFoeTable.Nib, 13))] };
        battle.Begin();
        Loop.Run(5f);
        for (var i = 0; i < fallen; i++) battle.Foes[0].Die();
        battle.Leave();
        TestWorld.KillAndLoadSave();
        Assert.Equal((shards, shards, 0), (ShardsOf("tuck"), ShardsOf("maribel"), ShardsOf("pip")));
    }

    [Fact]
    public void Whoever_fell_in_a_lost_battle_is_missing_his_strength_in_the_next()
    {
        Unlock(1, "tuck");
        Owned.Heroes.SetStage(11);
        float Play(int fallen)
        {
            var battle = Enter();
            battle.Begin();
            Loop.Run(1.6f); // they are there, and have not met yet
            // 1 means full strength. It is read before anyone falls, so each call shows what the
            // battle before it left behind.
            var strength = battle.Stage.Strength / HeroStageTable.Get(11).Strength;
            for (var i = 0; i < fallen; i++) battle.Foes[0].Die();
            battle.Leave();
            // The old battle has to go before the next Enter, or two would share the field.
            battle.Object.Destroy();
            return strength;
        }
        Assert.Equal(1f, Play(fallen: 0));
        Assert.Equal(1f, Play(fallen: 5)); // who left at once has tired nobody
        TestWorld.KillAndLoadSave();
        // The five who fell in the second battle show in the third, and after a reload, so their
        // loss is kept in the save.
        Assert.InRange(Play(fallen: 0), 0.9f, 0.99f);
        Owned.Heroes.SetStage(1);
        // Level 60 makes sure of a win at stage 1; stage 2 must then equal its table entry, with
        // no weakness carried over.
        Unlock(60, "tuck");
        var won = Enter();
        won.Begin();
        FightOn(won);
        Assert.Equal(HeroBattle.Phase.Won, won.State);
        won.Object.Destroy();
        Assert.Equal(HeroStageTable.Get(2), Enter().Stage); // fresh ones
    }

    [Fact]
    public void A_window_that_is_minimised_on_the_result_shows_it_again()
    {
        Unlock(1, "tuck");
        SaveLoadManager.SetTutorial("Firslogin", 1);
        // Saved before the restart, so that the tutorial mark outlives it.
        SavePrefs.Save();
        TestWorld.Restart(2f);
        HeroBattle.Enter();
        Loop.Run(2f);
        var battle = Scene.Find<HeroBattle>()!;
        battle.Begin();
        Loop.Run(1f);
        battle.Heroes[0].healthController!.ReceiveDamage(new DamageContext { FinalDamage = 1e6f });
        Loop.Run(3f);
        // Pausing and resuming at once stands for the window being minimised and opened again.
        Loop.Pause(true);
        Loop.Pause(false);
        Loop.Run(0.5f);
        // There is no assert: the test rests on the tap finding the button.
        PlayedGame.Tap("TRY AGAIN");
    }

    [Fact]
    public void An_enemy_who_falls_after_the_last_hero_wins_nothing()
    {
        Unlock(1, "tuck");
        var battle = Enter();
        // With a single enemy in the only wave, his death would win the battle if it still
        // counted.
        battle.Stage = battle.Stage with { Waves = [new((HeroFoeTable.Nib, 1))] };
        var ends = new List<bool>();
        battle.Ended += ends.Add;
        battle.Begin();
        Loop.Run(1f);
        battle.Heroes[0].healthController!.ReceiveDamage(new DamageContext { FinalDamage = 1e6f });
        // No frame runs between the two deaths, so the battle must go by their order. The enemy
        // comes second and brings neither victory nor tokens.
        battle.Foes[0].Die();
        Loop.Run(0.1f);
        TestWorld.KillAndLoadSave();
        Assert.Equal([false], ends);
        Assert.Equal((1, 0, 0f), Owns);
    }

    /// <summary>
    /// The hero must be in the save already, or Find gives nothing to read.
    /// </summary>
    private static int ShardsOf(string hero) => Owned.Heroes.Find(hero)!.currentShardAmount;

    [Theory]
    [InlineData(1, "maribel", HeroStageTable.ShardsOfFriend)]
    [InlineData(2, "maribel", 0)] // she brought them before
    [InlineData(3, "grumm", HeroStageTable.ShardsOfFriend)]
    public void A_friend_joins_by_the_first_victories_or_brings_shards(int stage, string friend, int shards)
    {
        // The same stage is won twice in one world: first the friend is new and joins, then he is
        // known and brings shards or nothing.
        foreach (var isKnown in (bool[])[false, true])
        {
            Unlock(30, stage == 3 ? ["tuck", "maribel"] : ["tuck"]);
            // The first victory moved the stage on, so it is set back for the second round.
            Owned.Heroes.SetStage(stage);
            var before = isKnown ? ShardsOf(friend) : 0;
            var battle = Enter();
            battle.ToggleHero(_heroes.GetHero(friend)!); // he stays at home
            battle.Begin();
            FightOn(battle);
            Assert.Equal((isKnown ? null : friend, HeroBattle.Phase.Won), (battle.Newcomer?.basicInfo!.heroID, battle.State));
            Assert.Equal((true, isKnown ? shards : 0), (Owned.Heroes.Find(friend)!.isUnlocked, ShardsOf(friend) - before));
            battle.Object.Destroy();
            // Works on a copy, since destroying heroes may change the list. The field must be
            // empty for the next round.
            foreach (var hero in battle.Heroes.ToArray()) hero.Object.Destroy();
            Loop.Run(0.1f);
        }
    }

    [Fact]
    public void The_player_chooses_whom_he_sends_and_raised_heroes_hit_as_their_page_says()
    {
        Unlock(10, "tuck", "maribel", "pip", "willow");
        var battle = Enter();
        Assert.Equal(3, battle.Heroes.Count);
        // Four are unlocked and three may go, so exactly one stays at home.
        var (away, home) = (battle.Party.Chosen[0], battle.Party.Available.Except(battle.Party.Chosen).Single());
        battle.ToggleHero(home); // there is no room
        Assert.DoesNotContain(home, battle.Party.Chosen);
        battle.ToggleHero(away);
        battle.ToggleHero(home);
        // The heroes on the field follow the changed party only after some frames.
        Loop.Run(0.1f);
        Assert.Equal(battle.Party.Chosen, battle.Heroes.Select(h => h.HeroData));
        foreach (var hero in battle.Heroes)
        {
            Assert.Equal(HeroStrength.FightingValue(_heroes, hero.HeroData!, HeroStatIds.Damage), HeroDamageService.ResolveHeroBaseDamage(hero), 0.01f);
            Assert.Equal(HeroStrength.FightingValue(_heroes, hero.HeroData!, HeroStatIds.Health), hero.MaxHealth, 0.01f);
        }
        var chosen = battle.Party.Chosen.Select(h => h.basicInfo!.heroID).ToArray();
        battle.Object.Destroy();
        Loop.Run(0.1f);
        // The choice, with its order, must outlast the battle it was made in.
        Assert.Equal(chosen, Enter().Party.Chosen.Select(h => h.basicInfo!.heroID));
    }

    [Fact]
    public void Every_stage_can_be_built_and_gets_harder()
    {
        for (var number = 1; number <= 80; number++)
        {
            // For stage 1 this also asks for stage 0, so the table has to answer below its first
            // stage.
            var (stage, before) = (HeroStageTable.Get(number), HeroStageTable.Get(number - 1));
            // The same enemies come back stronger.
            var repeated = HeroStageTable.Get(number + 15);
            // Names repeat every 15 stages from 11 on: 26 is called like 11 but is stronger.
            Assert.True(number <= 10 || repeated.Name == stage.Name && repeated.Strength > stage.Strength);
            Assert.Equal(number % 5 == 0, stage.IsSpecial);
            if (stage.IsSpecial) Assert.True(stage.Tokens > HeroStageTable.Get(number + 1).Tokens && stage.Keys > before.Keys);
            // The attack clip must be shorter than the enemy's rate, so that one attack is over
            // before the next is due.
            foreach (var (foe, count) in stage.Waves.SelectMany(w => w.Foes))
                Assert.True(count > 0 && HeroFoeMotions.Of(foe.Mesh).Triggered(HeroMotions.Attack)!.Length < foe.Rate, foe.Mesh);
        }
    }
}
