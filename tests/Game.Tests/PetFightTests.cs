/*
 * Lets pets fight in a started run and measures what they do to enemies. StartRun begins chapter
 * 5, switches the player's own behaviour off, equips the named cards and runs briefly until the
 * pets are in the scene. Stand then puts up a motionless target with a million hit points, and
 * Lost reads the damage from what is missing. Time passes only through Loop.Run, so the tests
 * choose their spans by the pet's Rate and compare with its Damage.
 */
namespace Korvane.Tests;

/// <summary>Pets in a run, against enemies that stand still.</summary>
public sealed class PetFightTests : IDisposable
{
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    private static SkillHandler Cards => SkillHandler.Instance!;

    private static PetBehaviour StartRun(params string[] pets)
    {
        SkillTests.StartRun(chapter: 5);
        PlayerBehaviour.Instance!.Enabled = false;
        foreach (var name in pets)
        {
            var card = Cards.skillCards.Single(c => c.Skill.skillName == name);
            card.CollectCard();
            // Cards fill the slots in the order of the names, and the tests that unequip by slot
            // number count on it.
            Cards.EquipSkill(card);
        }
        Loop.Run(0.05f);
        // With several pets this is just one of them.
        return Scene.Find<PetBehaviour>()!;
    }

    private static IEnemy Stand(float x, float z)
    {
        var enemy = EnemyCreator.instance!.enemyPool!.Get(enemyType.BasicEnemy, new Vector3(x, 0f, z), Quaternion.Identity).Get<IEnemy>()!;
        enemy.StartEnemyForSkillTestScene(1e6f, 0f, isMove: false);
        return enemy;
    }

    /// <summary>
    /// Near a million a float moves in steps of 0.0625. A pet's damage must be a multiple of that,
    /// or the exact comparisons in the tests fail.
    /// </summary>
    private static float Lost(IEnemy enemy) => 1e6f - enemy.GetSceneObject().GetInChildren<IEnemyHealth>()!.CurrentHp;

    [Fact]
    public void A_pet_shoots_at_its_pace_at_whom_its_owner_can_reach()
    {
        var pet = StartRun("Rusty");
        var outside = Stand(0f, 7.5f); // next to the pet, but beyond the ropes
        Loop.Run(2f);
        Assert.Equal(0f, Lost(outside));
        var inside = Stand(0f, 2f);
        Loop.Run(1f);
        Assert.Equal(pet.Damage, Lost(inside)); // it had waited long enough to shoot at once
        // The first hit fell within the second before this. Just one more may land in two rates,
        // so two pauses between hits together last longer than two rates.
        Loop.Run(2f * pet.Rate);
        Assert.Equal(2f * pet.Damage, Lost(inside));
        Assert.Equal(0f, Lost(outside));
    }

    [Fact]
    public void A_clip_that_is_cut_off_does_not_silence_the_pet()
    {
        var pet = StartRun("Rusty");
        var enemy = Stand(0f, 2f);
        var animator = pet.Object.GetInChildren<Animator>()!;
        // Waits at most ten seconds, frame by frame, to catch the clip after it has begun and
        // before its shot is out.
        for (var i = 0; i < 600 && animator.Playing != "Attack"; i++) Loop.Run(1f / 60f);
        animator.Rebind();
        Loop.Run(0.5f);
        Assert.Equal(0f, Lost(enemy));
        // The end of the cut clip never comes, so the pet has to find back to its pace without it.
        // One hit, not two, shows that the lost shot is not made up for.
        Loop.Run(pet.Rate + 1f);
        Assert.Equal(pet.Damage, Lost(enemy));
    }

    [Fact]
    public void A_spent_shot_rests_before_it_flies_again()
    {
        StartRun("Rusty");
        var pool = Scene.Find<PetProjectilePool>()!;
        var template = Cards.skillCards[0].Skill.projectileTemplate;
        Stand(0f, 2f);
        PetHsProjectile Throw()
        {
            var shot = pool.Get(template, new Vector3(0f, 1f, 0f), Quaternion.Identity)!;
            shot.Launch(new Vector3(0f, 1f, 0f), Vector3.UnitZ, 1f, GameManager.Instance!.maskEnemy);
            return shot;
        }
        PetManager.Instance!.HandleOwnerDeath(); // so that only these fly
        var first = Throw();
        Loop.Run(0.5f);
        Assert.False(first.IsFlying);
        // The first shot is spent but still resting, so the pool has to hand out another one.
        // Three seconds later the same object comes back.
        Assert.NotSame(first, Throw());
        Loop.Run(3f);
        Assert.Same(first, Throw());
        // Without a template there is no shot, and no exception either.
        Assert.Null(pool.Get(null, default, Quaternion.Identity));
    }

    [Fact]
    public void Pets_fall_with_their_owner_and_rise_for_the_next_run()
    {
        var pet = StartRun("Rusty", "Hoot");
        PetManager.Instance!.HandleOwnerDeath();
        Loop.Run(1.5f);
        Assert.False(pet.Object.ActiveSelf);
        // Slot 0 holds Rusty. Its card is taken off while the pets are down, yet both pet objects
        // stay in the scene until the reset.
        Cards.UnequipSkill(Cards.GetSkillSlots[0].CurrentSkillCard!, refreshPower: false, playFeedback: false);
        Assert.Equal(2, Scene.ComponentsOf<PetBehaviour>().Count); // nothing changes before the next run
        PetManager.Instance.ResetForNewRun();
        Loop.Run(0.1f);
        var left = Assert.Single(Scene.ComponentsOf<PetBehaviour>());
        // Only Hoot is still equipped, and the pet that stands there must be active and not the
        // object held since the start of the run.
        Assert.True(left.IsActiveAndEnabled && left != pet);
    }

    [Fact]
    public void Worn_cards_strengthen_the_fighter_by_their_rarity()
    {
        StartRun("Rusty", "Aurum", "Frost"); // damage 4 %, damage 13 %, none
        var bonus = PetIngameStatController.Instance!;
        Assert.Equal(17f, bonus.GetStatFromPet(PlayerBonusStatTypes.Damage));
        Assert.Equal(8f + 17f, bonus.GetStatFromPet(PlayerBonusStatTypes.HP));
        var health = PlayerBehaviour.Instance!.GetHP!;
        Assert.Equal((PlayerStatController.instance!.MaxHP, 1f), (health.GetMaxHpValue, health.GetHPRatio));
        var damage = PlayerStatController.instance.Damage;
        // Slot 1 holds Aurum, so its 13 % go and Rusty's 4 % stay.
        Cards.UnequipSkill(Cards.GetSkillSlots[1].CurrentSkillCard!, refreshPower: false, playFeedback: false);
        Assert.Equal(4f, bonus.GetStatFromPet(PlayerBonusStatTypes.Damage));
        Assert.True(PlayerStatController.instance.Damage < damage);
        // The health has to take over the new maximum at once and stay full; an old maximum would
        // break this pair.
        Assert.Equal((PlayerStatController.instance.MaxHP, 1f), (health.GetMaxHpValue, health.GetHPRatio));
    }
}
