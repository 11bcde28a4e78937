/*
 * Runs three kinds of dungeon encounter, a sequence of single duellists, a horde of zombies and a
 * squad of pets, and checks what they do to the fighter's hit points and to the outcome of the
 * run. The constructor sets up the ring and the dungeon controller before a test adds its
 * encounter through StartDuel, StartHorde or StartPets. These helpers run the loop briefly, so
 * that the enemies are there when they return. A test then lets time pass with Loop.Run, strikes
 * the enemies by direct calls, and reads Lost, IsWon or the displays.
 */
namespace Korvane.Tests;

/// <summary>The duel, the horde and the pets against the fighter of an empty ring.</summary>
public sealed class EncounterTests : IDisposable
{
    private readonly Ring _ring = new();

    public EncounterTests()
    {
        _ring.Game.isDungeonScene = true;
        _ring.Player.Enabled = false; // the tests strike for him
        new SceneObject("Run").Add<DungeonGameController>();
    }

    public void Dispose() => _ring.Dispose();

    private static bool IsWon => CurrentRun.Instance!.Outcome == RunOutcome.Won;
    /// <summary>
    /// Measured from the 200 hit points he starts with, so it gives the damage of the whole test
    /// and not of the last step.
    /// </summary>
    private float Lost => 200f - _ring.Hp.TotalHp;

    private static SceneObject At(float x, float z)
    {
        var o = new SceneObject("Place");
        o.Transform.Position = new Vector3(x, 0f, z);
        return o;
    }

    /// <summary>
    /// Puts three duellists with 2, 4 and 6 arms in the sequence, so that the number of arms tells
    /// which entry was chosen. The one frame at the end brings out the enemy; callers read
    /// CurrentEnemy without a further wait.
    /// </summary>
    private static DungeonEnemyCreator StartDuel(int step = 0)
    {
        var duel = At(0f, 3f).Add(new DungeonEnemyCreator
        {
            startingStep = step,
            dungeonEnemyDb = new DungeonEnemyDB { baseDamage = 10f,
                enemySequence = [.. new[] { 2, 4,
                6 }.Select(arms => new DungeonEnemyEntry(() => EncounterTemplates.LongArm(arms, Colour.White, Colour.White, every: 1f, windUp: 1.5f)))] },
        });
        Loop.Run(1f / 60f);
        return duel;
    }

    /// <summary>
    /// The rows fit 10 + 2 × step hit points and 10 + 0.25 × step damage, and the entry is the step
    /// modulo three. Step 3 gives 16, 10.75 and entry 0 with its 2 arms. A negative step counts as
    /// step 0.
    /// </summary>
    [Theory]
    [InlineData(-3, 10, 10f, 2)]
    [InlineData(1, 12, 10.25f, 4)]
    [InlineData(3, 16, 10.75f, 2)] // after the third comes the first again
    public void The_duellist_grows_with_the_step(int step, int hp, float damage, int arms)
    {
        var enemy = (DungeonLongArmEnemyBehaviour)StartDuel(step).CurrentEnemy!;
        Assert.Equal((hp, damage, arms), (enemy.EnemyHpControl!.MaxHp, enemy.DamageValue, enemy.allAttackArmConfs.Count));
    }

    [Fact]
    public void He_strikes_with_one_arm_after_the_other_and_hurts_once_with_each()
    {
        var enemy = (DungeonLongArmEnemyBehaviour)StartDuel().CurrentEnemy!;
        List<int> struck = [];
        var hits = 0;
        // 240 frames are 4 seconds. Hits are counted as frames in which the hit points fell, so a
        // strike that hurt in two frames would be counted twice and break the range below.
        for (var (i, hp) = (0, 200f); i < 240; i++)
        {
            Loop.Run(1f / 60f);
            var arm = enemy.allAttackArmConfs.FindIndex(static c => c.isAttackActive);
            // An arm stays active for several frames; it is noted only when it differs from the
            // last one noted. That is enough to separate strikes because the two arms take turns.
            if (arm >= 0 && (struck.Count == 0 || struck[^1] != arm)) struck.Add(arm);
            if (_ring.Hp.TotalHp < hp) hits++;
            hp = _ring.Hp.TotalHp;
        }
        Assert.Equal([0, 1, 0], struck.Take(3));
        // The last strike noted may not have landed yet when the loop ends, hence one hit fewer is
        // allowed.
        Assert.InRange(hits, struck.Count - 1, struck.Count);
        Assert.Equal(hits * 10f, Lost, 0.01f);
    }

    [Fact]
    public void Without_anybody_to_fight_the_dungeon_ends()
    {
        // An empty database leaves the creator no enemy to bring out. The run has to end by itself
        // as lost, since no death can come that would win it.
        new SceneObject("Duel").Add(new DungeonEnemyCreator { dungeonEnemyDb = new DungeonEnemyDB() });
        Loop.Run(8f);
        Assert.Equal(RunOutcome.Lost, CurrentRun.Instance!.Outcome);
    }

    [Fact]
    public void Only_the_death_of_its_own_enemy_wins_the_duel()
    {
        var duel = StartDuel();
        var own = duel.CurrentEnemy!;
        // Of the same type as the duellist, but started by hand and unknown to the duel. A win
        // counted from any death of this type would show here.
        var stranger = EncounterTemplates.LongArm(2, Colour.White, Colour.White, 1f, 1f).Get<DungeonLongArmEnemyBehaviour>()!;
        stranger.StartEnemy(5f, 1f);
        stranger.Die();
        Loop.Run(0.5f);
        Assert.False(IsWon);
        // A blow of 10 takes all the hit points of a duellist at step 0.
        own.TakeDamage(10f, isCrit: false, playregularhit: false);
        var lost = Lost;
        Loop.Run(0.5f);
        Assert.True(IsWon);
        Assert.Null(duel.CurrentEnemy);
        Assert.Equal(lost, Lost); // a strike under way goes with him
    }

    [Fact]
    public void A_late_bar_follows_a_hit_and_waits_anew_for_the_next()
    {
        var node = new SceneObject("Canvas").Add(new Canvas());
        var (bar, late, text) = (node.Bar("Bar"), node.Bar("Late"), node.Text(""));
        var display = node.Object.Add(new DungeonHPController { enemyHP = bar, enemyHPLate = late, enemyHPText = text });
        Loop.Run(0.05f);
        display.SetEnemyHp(10f, 10f);
        display.SetEnemyHp(5f, 10f);
        Loop.Run(0.1f);
        // The second hit comes 0.1 s after the first. Another 0.1 s later the front bar is at 2/10
        // while the late bar still stands at 1; two seconds on it has caught up.
        display.SetEnemyHp(2f, 10f);
        Loop.Run(0.1f);
        Assert.Equal((0.2f, 1f, "2/10"), (bar.Value, late.Value, text.Text));
        Loop.Run(2f);
        Assert.Equal(0.2f, late.Value);
        // A current value below zero reads as 0 and a maximum of 0.4 as 1, so the text shows
        // neither a negative number nor a division by nothing.
        display.SetEnemyHp(-3f, 0.4f);
        Assert.Equal("0/1", text.Text);
        display.SetEnemyHp(1500f, 2000f);
        Assert.Equal((0.75f, "1.5K/2K"), (late.Value, text.Text)); // it rises at once
    }

    /// <summary>
    /// Takes one wave for each number in groups, all around a single anchor. The zombies walk at 2
    /// units a second, which the tests of distance count on, and 0.2 s are run so that
    /// ActiveEnemies is filled on return.
    /// </summary>
    private static DungeonZombieHordeCreator StartHorde(float hp, Vector3 place, params int[] groups)
    {
        var anchor = At(place.X, place.Z);
        var horde = anchor.Add(new DungeonZombieHordeCreator
        {
            targetPoints = [anchor.Transform], spawnRange = 0f,
            dungeonZombieHordeDb = new DungeonZombieHordeDB { baseHp = hp,
                waves = [.. groups.Select(count => new WaveEntry(() => EncounterTemplates.Zombie(speed: 2f), count))] },
        });
        Loop.Run(0.2f);
        return horde;
    }

    [Fact]
    public void The_last_of_the_horde_wins()
    {
        var canvas = new SceneObject("Canvas").Add(new Canvas());
        var text = canvas.Text("");
        canvas.Object.Add(new DungeonZombieHPController { enemyHPText = text });
        var horde = StartHorde(80f, new(0f, 0f, 20f), 3, 0, 5); // a group has at least one
        // 3 + 1 + 5 = 9, because the group of 0 is raised to one. The display was added before the
        // horde and so shows its count from the start.
        Assert.Equal((9, "9/9"), (horde.ActiveEnemyCount, text.Text));
        // 80 / (3 + 0 + 5) = 10 for each, although nine zombies appear. The blows of 10 below
        // therefore kill one zombie each, and as the dead leave the list, index 0 is the next one
        // alive.
        Assert.Equal(10f, ((DungeonZombieBehaviour)horde.ActiveEnemies[0]).CurrentHp); // shared by the counts as they stand
        while (horde.ActiveEnemyCount > 1) horde.ActiveEnemies[0].TakeDamage(10f, isCrit: false, playregularhit: false);
        Assert.Equal("1/9", text.Text);
        Assert.False(IsWon);
        horde.ActiveEnemies[0].TakeDamage(10f, isCrit: false, playregularhit: false);
        Assert.Equal("0/9", text.Text);
        Assert.True(IsWon);
        Loop.Run(4f);
        // Inactive objects are searched too, so the zombies must be gone from the scene and not
        // just hidden.
        Assert.Null(Scene.Find<DungeonZombieBehaviour>(includeInactive: true));
    }

    [Fact]
    public void A_zombie_comes_up_to_its_own_point_and_claws()
    {
        var zombie = StartHorde(1f, new(2f, 0f, 6f), 1).ActiveEnemies[0].GetSceneObject().Transform;
        Loop.Run(5f);
        // It stops 1.75 from (0.4, 0, 0), not from the centre. The way is about 6.2 - 1.75 = 4.5
        // units, a little over 2 s at its speed, which leaves the rest of the 5 s for clawing.
        Assert.Equal(1.75f, Vector3.Distance(zombie.Position, new(0.4f, 0f, 0f)), 0.05f);
        Assert.InRange(Lost, 1f, 4f);
    }

    [Fact]
    public void Blows_throw_a_zombie_back_and_ice_slows_it()
    {
        var zombie = (DungeonZombieBehaviour)StartHorde(100f, new(0f, 0f, 30f), 1).ActiveEnemies[0];
        var place = zombie.Transform.Position.Z;
        Loop.Run(1f);
        var way = place - zombie.Transform.Position.Z;
        Assert.Equal(2f, way, 0.1f);
        zombie.Freeze(true);
        place = zombie.Transform.Position.Z;
        Loop.Run(1f);
        // Ice leaves 0.3 of the speed: about 0.6 units in the second instead of 2.
        Assert.Equal(0.3f * way, place - zombie.Transform.Position.Z, 0.05f);
        zombie.Freeze(false);

        place = zombie.Transform.Position.Z;
        // The first argument is a direction. The zombie's own position serves as one, since from
        // the origin it points along +Z, away from the fighter.
        zombie.TakeDamage(zombie.Transform.Position, 25f); // no push goes farther than ten
        zombie.AddForce(zombie.Transform.Position, 3f);
        Loop.Run(0.42f);
        // The 25 is cut to 10, and the push of 3 given meanwhile adds nothing. The tolerance of
        // 0.2 also shows that he doesn't walk during the push, as 0.42 s of walking would take
        // back 0.84.
        Assert.Equal(10f, zombie.Transform.Position.Z - place, 0.2f);
        Loop.Run(0.1f);
        place = zombie.Transform.Position.Z;
        zombie.AddForce(-Vector3.UnitZ, 2f); // a pull has a direction
        Loop.Run(0.42f);
        Assert.Equal(-2f, zombie.Transform.Position.Z - place, 0.1f);
    }

    /// <summary>
    /// Fills the first level with the cards of the given names, in order. A name without a card,
    /// such as null, makes Find return null and leaves that place empty.
    /// </summary>
    private static DungeonEnemyPetManager StartPets(params string?[] names)
    {
        var cards = PetTable.Create().skills;
        var db = new DungeonPetDB();
        // Has to come before petSequence[0] is used, as it gives the sequence its entries.
        db.EnsureSequenceShape();
        db.petSequence[0].petSkills = [.. names.Select(name => cards.Find(c => c.skillName == name))];
        var squad = new SceneObject("Squad").Add(new DungeonEnemyPetManager
        {
            petTemplate = EncounterTemplates.Pet, dungeonPetDb = db, spawnPoints = [At(-3f, 0f).Transform, At(0f, 3f).Transform, At(3f, 0f).Transform],
        });
        Loop.Run(1f / 60f);
        return squad;
    }

    [Fact]
    public void The_squads_bar_falls_by_what_its_pets_lose_and_the_last_one_wins()
    {
        var bars = new SceneObject("Bars").Add(new DungeonEnemyPetHPController());
        var squad = StartPets("Rusty", null, "Hoot"); // one without a card leaves the squad a share short
        Assert.Equal((2, 20f), (squad.ActiveEnemyPets.Count, bars.TotalHp));
        var first = squad.ActiveEnemyPets[0];
        first.TakeDamage(4f, isCrit: false, playregularhit: false);
        Assert.Equal(16f, bars.CurrentHp);
        // Each pet has 10 hit points. This one has 6 left, so a blow of 50 lowers the bar by 6,
        // from 16 to 10, and not by the surplus.
        first.TakeDamage(50f, isCrit: false, playregularhit: false);
        Assert.Equal(10f, bars.CurrentHp);
        Assert.False(IsWon);
        squad.ActiveEnemyPets[0].Die();
        Assert.Equal(0f, bars.CurrentHp);
        Assert.True(IsWon);
        Loop.Run(6f); // the victory is seen in slow motion
        Assert.Null(Scene.Find<EnemyPetBehaviour>(includeInactive: true));
    }

    [Fact]
    public void A_pet_hits_the_fighter_at_its_cards_pace()
    {
        var squad = StartPets("Rusty", "Rusty", "Rusty"); // a shot each in 1.5 s and the time of the throw
        // The list closes up after a death, so index 0 names another pet the second time. One of
        // the three is left, and its shots alone make up the damage below: one in the first
        // second, a second one by the third.
        squad.ActiveEnemyPets[0].Die();
        squad.ActiveEnemyPets[0].Die();
        Loop.Run(1f);
        Assert.Equal(1f, Lost, 0.01f);
        Loop.Run(2f);
        Assert.Equal(2f, Lost, 0.01f);
    }

    [Fact]
    public void Every_level_of_the_tables_has_its_foes()
    {
        var (duel, horde, pets) = (EncounterTable.Duel(), EncounterTable.Horde(), EncounterTable.Pets());
        // Tried for forty steps in a row, so that a step past the end of a table still has to
        // yield an enemy and a pet for each place.
        for (var step = 0; step < 40; step++)
        {
            Assert.NotNull(duel.GetEnemyForStep(step)?.enemyTemplate);
            for (var place = 0; place < DungeonPetDB.PetsPerLevel; place++) Assert.NotNull(pets.GetPetForStep(step, place)?.projectileTemplate);
        }
        Assert.All(horde.waves, static w => Assert.NotNull(w.enemyTemplate));
        Assert.Equal((45f, 90f), (new DungeonPetDB().GetTotalHpForStep(1), new DungeonPetDB().GetTotalHpForStep(2))); // by the step, not by its power
    }
}
