namespace Korvane.Tests;

/// <summary>Skills in the real fight, against enemies that stand still and bear everything.</summary>
public sealed class SkillTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private static PlayerStatSkillUIControl Bar => PlayerStatSkillUIControl.Instance!;

    internal static void StartRun(int chapter = 4, params SkillType[] skills)
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetChapter(chapter);
        SavePrefs.Save();
        Loop.Reset();
        Game.GameBoot.Start();
        Loop.Run(0.1f);
        Assert.True(CurrentRun.Instance!.IsStarted);
        EnemyCreator.instance!.StopAllRoutines();
        EnemyCreator.instance.DespawnAllEnemies();
        foreach (var skill in skills) GameManager.Instance!.AddSkillToTheList(skill, null);
        Bar.GetSelectedSkills();
    }

    private static IEnemy Stand(float z, float hp = 1e6f)
    {
        var enemy = EnemyCreator.instance!.enemyPool!.Get(enemyType.BasicEnemy, new Vector3(0f, 0f, z), Quaternion.Identity).Get<IEnemy>()!;
        enemy.StartEnemyForSkillTestScene(hp, 0f, isMove: false);
        return enemy;
    }

    [Fact]
    public void Imbued_punches_take_turns_on_the_hands()
    {
        StartRun(skills: [SkillType.skill8_FirePunch, SkillType.skill9_IcePunch]);
        Loop.Run(1f);
        Assert.False(FirePunch.Instance!.IsActive); // nobody is near
        FirePunch.Instance.StartAbility();
        Loop.Run(9f);
        Assert.True(FirePunch.Instance.IsActive); // it waits for somebody to strike
        Stand(2f);
        float fire = 0f, ice = 0f;
        for (; fire + ice < 10.1f; Loop.Run(0.1f))
        {
            Assert.False(FirePunch.Instance.IsActive && IcePunch.Instance!.IsActive);
            if (FirePunch.Instance.IsActive) fire += 0.1f;
            if (IcePunch.Instance!.IsActive) ice += 0.1f;
        }
        Assert.Equal(5.2f, fire, 0.2f); // from the first blow on
        // Fire has cooled since its own end, not since the cast: its cooldown less the time that the frost has burnt.
        Assert.Equal(Bar.allSkillUi[0].durationIngame - 5f, Bar.allSkillUi[0].TimeLeft, 0.5f);
        Assert.Equal(0f, Bar.allSkillUi[1].TimeLeft);
    }

    [Fact]
    public void A_zone_hurts_those_inside_once_a_second()
    {
        StartRun(skills: SkillType.skill15_IceZone);
        PlayerStatController.instance!.AddStat(PlayerStatType.critchance, -100f);
        PlayerBehaviour.Instance!.Enabled = false;
        IEnemy near = Stand(2f), far = Stand(7f);
        Loop.Run(0.2f);
        var hit = SkillBehaviour.Find(SkillType.skill15_IceZone)!.Damage / 10f;
        Assert.Equal(1e6f - MathF.Round(hit), Health(near), 1f);
        Assert.True(near is IStatusEffectTarget { } frozen && frozen.IsUnderFreezEffect());
        Loop.Run(3.5f);
        Assert.True(Health(near) < 1e6f - 3.9f * hit);
        Assert.Equal(1e6f, Health(far));
    }

    [Fact]
    public void An_upgrade_keeps_the_part_of_a_cooldown_that_has_passed()
    {
        StartRun(skills: SkillType.skill14_FireZone);
        var slot = Bar.allSkillUi[0];
        Assert.True(slot.IsReady);
        Bar.SkillUsed(SkillType.skill14_FireZone);
        Loop.Run(slot.durationIngame / 2f);
        var left = slot.TimeLeft;
        GameManager.Instance!.AddSkillToTheList(SkillType.skill14_FireZone, CardRarity.Legendary, SkillUpgradeType.coolDown);
        var before = slot.durationIngame;
        Bar.GetSelectedSkills();
        Assert.True(slot.durationIngame < before);
        Assert.Equal(left / before, slot.TimeLeft / slot.durationIngame, 0.001f);
    }

    [Fact]
    public void Every_tenth_frost_speeds_up_the_punches_for_a_moment()
    {
        StartRun();
        var offers = GameManager.Instance!.statDB;
        var rush = offers.GetActiveUpgrade(ActiveUpgradesType.freeze10EnemyIncRate)!;
        var upgrades = ActiveSkillUpgradeSystem.Instance!;
        for (var i = 0; i < 20; i++) upgrades.ColdRushIncrease(); // not taken yet: these do not count
        offers.AddActiveUpgrade(rush, rush.upgradeAmounts[0]);
        offers.AddActiveUpgrade(rush, rush.upgradeAmounts[0]);
        upgrades.GetActiveUpgradesInLevel();
        var card = Assert.Single(ActiveUpgradeCardsVisualizer.Instance!.allCards, c => c.isActive);
        var rate = PlayerStatController.instance!.Rate;
        for (var i = 0; i < 9; i++) upgrades.ColdRushIncrease();
        Assert.Equal(rate, PlayerStatController.instance.Rate);
        upgrades.ColdRushIncrease();
        Assert.Equal(rate * (1f - 2f * rush.upgradeAmounts[0].valueStat / 100f), PlayerStatController.instance.Rate, 0.001f);
        Assert.True(card.outlineIcon.Visible);
        Loop.Run(3.1f);
        Assert.False(card.outlineIcon.Visible);
        Assert.Equal(rate, PlayerStatController.instance.Rate);
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 2)]
    [InlineData(4, 4)]
    public void Chapters_open_the_places_of_elemental_upgrades(int chapter, int places)
    {
        StartRun(chapter);
        var row = ActiveUpgradeCardsVisualizer.Instance!;
        foreach (var type in Enum.GetValues<ActiveUpgradesType>()) row.SetUpgradeUI(type);
        Assert.Equal(places, row.allCards.Count(c => c.isActive));
        Assert.Equal(4 - places, row.allCards.Count(c => c.lockObje.Visible));
    }

    [Fact]
    public void The_next_run_starts_with_an_empty_bar()
    {
        StartRun(skills: [SkillType.skill8_FirePunch, SkillType.skill14_FireZone]);
        Stand(2f);
        Loop.Run(1f);
        Assert.True(FirePunch.Instance!.IsActive);
        SkillBehaviour.ResetAllForNewRun();
        SkillStarter.Instance!.ResetForNewRun();
        GameManager.Instance!.ResetRunStateForSoftRestart();
        Bar.ResetForNewRun();
        Loop.Run(8f);
        Assert.False(FirePunch.Instance.IsActive);
        Assert.All(Bar.allSkillUi, s => Assert.False(s.isSelected));
        // Taken again, the object of the last run serves.
        GameManager.Instance.AddSkillToTheList(SkillType.skill14_FireZone, null);
        Assert.Single(Scene.ComponentsOf<FireZone>());
    }

    private static float Health(IEnemy enemy) => enemy.GetSceneObject().GetInChildren<IEnemyHealth>()!.CurrentHp;
}
