/*
 * Builds the units of a hero battle, each as one scene object assembled from components within
 * Scene.Build. Hero takes the abilities from the kit for his id and star and returns his combat
 * controller; Foe takes its numbers from a HeroFoe and returns its health controller. Both get a
 * HeroUnitShow, which listens to the health controller on the same object to show hits and death.
 */
namespace Korvane.Game.Heroes;

/// <summary>The units of a hero battle.</summary>
public static class HeroBattleTemplates
{
    private const float HeroRadius = 0.45f;

    /// <summary>Idle until his brain is switched on.</summary>
    public static HeroCombatController Hero(HeroData data, int star) => Scene.Build(() =>
    {
        var id = data.basicInfo!.heroID;
        var kit = HeroTable.KitOf(id, star);
        var o = new SceneObject(id);
        o.Add(new CharacterCapsule { Radius = HeroRadius, Height = 1.9f, Center = new Vector3(0f, 0.95f, 0f) });
        var model = HeroTemplates.Build(o.Transform, id);
        o.Add<HeroTargetingController>();
        o.Add<HeroHealthController>();
        o.Add<HeroStatModifierController>();
        o.Add(new HeroProjectileSpawner { defaultSpawnPoint = model.Muzzle });
        o.Add<HeroMovementController>();
        o.Add(new HeroAnimationController
        {
            animationTriggers =
            [
                new(HeroAnimationType.RegularAttack, HeroMotions.Attack), new(HeroAnimationType.ActiveSkill, HeroMotions.Active),
                new(HeroAnimationType.PassiveSkill, HeroMotions.Passive),
            ],
        });
        Ground(o, Colour.Hex(0x4FF0FF, 0.8f), HeroRadius * 1.5f);
        // HeroUnitShow hides the bubble at creation and shows it only while he is protected or
        // reflecting. Since vanishes stays unset, a beaten hero remains on the field and Cheer can
        // raise him.
        o.Add(new HeroUnitShow { figure = model.Figure, animator = model.Animator, bubble = Bubble(o, 1.15f) });
        return o.Add(new HeroCombatController
        {
            Enabled = false, RegularAttack = kit.Regular, ActiveSkill = kit.Active, PassiveSkill = kit.Passive, ProjectileSpawnPoint = model.Muzzle,
        });
    });

    /// <param name="strength">Multiplies his health and his damage.</param>
    public static EnemyHealthController Foe(HeroFoe foe, float strength) => Scene.Build(() =>
    {
        var rig = Rigs.Of(foe.Mesh);
        var o = new SceneObject(foe.Mesh);
        // The centre is half the height, so the capsule stands on the origin: Size 1.5 gives 2.7
        // around 1.35. HeroUnitBars picks and places the health bar by this height.
        o.Add(new CharacterCapsule { Radius = foe.Radius, Height = 1.8f * foe.Size, Center = new Vector3(0f, 0.9f * foe.Size, 0f) });
        var model = o.Part("Model");
        // Only the model is scaled, not the root, so capsule and muzzle must multiply by Size
        // themselves.
        model.Transform.LocalScale = new Vector3(foe.Size);
        var figure = model.Add(new Figure { Mesh = foe.Mesh, Skeleton = rig.Skeleton, Tint = rig.Tint });
        var animator = model.Add(new Animator { Figure = figure, Motions = HeroFoeMotions.Of(foe.Mesh) });
        var muzzle = o.Part("Muzzle", new Vector3(0f, rig.Skeleton.Neck.Y * foe.Size, 0.5f));
        o.Add(new EnemyMovementController { moveSpeed = foe.Speed });
        if (foe.Shot is not null) o.Add(new HeroProjectileSpawner { defaultSpawnPoint = muzzle.Transform });
        // The range goes a little beyond the preferred distance: a Reach of 1.5 gives 2.0 without
        // a Shot and 2.7 with one.
        o.Add(new EnemyCombatController
        {
            attackType = foe.Shot is null ? EnemyAttackType.Melee : EnemyAttackType.Ranged, damage = foe.Damage * strength, attackInterval = foe.Rate,
            preferredDistance = foe.Reach, attackRange = foe.Reach + (foe.Shot is null ? 0.5f : 1.2f), attackTrigger = HeroMotions.Attack,
            projectileTemplate = foe.Shot, projectileConfig = foe.Flight, projectileSpawnPoint = muzzle.Transform,
        });
        model.Add(new EnemyAnimationEventReceiver());
        Ground(o, Colour.Hex(0xFF3B5C, 0.6f), foe.Radius * 1.3f);
        var health = o.Add(new EnemyHealthController { maxHealth = foe.Health * strength });
        // With vanishes set, a beaten foe starts to sink after 1.1 seconds, and its whole object
        // is destroyed at 1.7.
        o.Add(new HeroUnitShow { figure = figure, animator = animator, vanishes = true });
        return health;
    });

    /// <summary>Whose side he is on: a shadow and a coloured ring about his feet.</summary>
    private static void Ground(SceneObject o, Colour side, float radius)
    {
        o.AddShadow(radius);
        var ring = o.Part("Side", new Vector3(0f, 0.03f, 0f));
        ring.Transform.LocalScale = new Vector3(radius);
        ring.Add(new Model { Mesh = HeroCauseway.Disc, Tint = side, CastsShadow = false });
    }

    private static Model Bubble(SceneObject o, float radius)
    {
        var bubble = o.Part("Bubble", new Vector3(0f, 0.95f, 0f));
        bubble.Transform.LocalScale = new Vector3(radius);
        return bubble.Add(new Model { Mesh = HeroCauseway.Bubble, CastsShadow = false });
    }
}
