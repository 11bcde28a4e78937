/*
 * Builds the scene objects for three kinds of foe: a boxer with any number of arms, a zombie with
 * several possible bodies, and the empty place of a pet. Each method makes a root on the enemy
 * layer, adds a collider, visuals and health, and ends with the behaviour, which is handed the
 * parts built before it. Nothing is started here; hit points come later from whoever spawns the
 * object, and so does the body of a pet.
 */
namespace Korvane.Game.Modes;

/// <summary>What the foes of the dungeons are built of.</summary>
public static class EncounterTemplates
{
    private const float LongArmSize = 1.75f, ZombieSize = 1.5f;

    private static readonly string[] Zombies = [MeshNames.Zombie, EncounterMeshNames.Sleeper, EncounterMeshNames.Mummy, EncounterMeshNames.Cook];

    /// <param name="every">Seconds between two strikes.</param>
    /// <param name="windUp">Three times the seconds for which a fist is drawn back.</param>
    public static SceneObject LongArm(int arms, Colour tint, Colour gloves, float every, float windUp)
    {
        var rig = Rigs.Of(MeshNames.LongArmEnemy);
        // Its mesh has no arms, and these hang to the knees.
        var skeleton = rig.Skeleton with { Elbow = new Vector3(0.78f, 0.82f, 0.06f), Hand = new Vector3(0.74f, 0.42f, 0.34f) };
        var o = new SceneObject("Long-arm enemy") { Layer = Layers.Enemy };
        o.Add(new CapsuleCollider { Center = new Vector3(0f, 0.9f, 0f), Radius = 0.42f, Height = 1.8f });
        var model = o.Part("Model");
        var figure = model.Add(new Figure { Mesh = rig.Mesh, Skeleton = skeleton, Tint = tint });
        // Arms hang in pairs: slot / 2 is the row, slot % 2 the side. Slot 3 is in row 1 on side
        // 1, so its root sits at height 1.08 - 0.07 = 1.01 and depth -0.02 - 0.05 = -0.07, a
        // little below and behind the first pair.
        var fists = o.Add(new FighterRig { body = figure,
            armRoot = static slot => Skeleton.Side(new(0.4f, 1.08f - slot / 2 * 0.07f, -0.02f - slot / 2 * 0.05f), slot % 2) });
        for (var i = 0; i < arms; i++)
        {
            var slot = FighterTemplate.AddArm(o.Transform, i, out var glove);
            slot.ActivateArm(true);
            glove.Tint = gloves;
            slot.arm.tube!.Tint = 0xC99AF0;
            fists.slots.Add(slot);
        }
        o.AddShadow(0.6f);
        o.Add(new EnemyHPControl());
        EnemyTemplates.AddEffects(o, 0.9f);
        o.Add(new EnemyItemController());
        o.Add(new EnemyCombatUnitAdapter());
        // Comes after the loop because it takes the slots the rig has gathered; rig and behaviour
        // work with the same arms.
        o.Add(new DungeonLongArmEnemyBehaviour
        {
            allAttackArmConfs = fists.slots, anim = model.Add(new Animator { Figure = figure, Motions = EncounterMotions.LongArm }),
            takeDamagePos = o.Part("Hit", new Vector3(0f, 1.1f, 0.2f)).Transform, bodyScale = LongArmSize, attackFrequance = every,
            punchAnimDelay = windUp, senseCheckPlayer = 5f,
        });
        return o;
    }

    public static SceneObject Zombie(float speed, float damage = 1f, float size = 1f)
    {
        var rig = Rigs.Of(MeshNames.Zombie);
        var o = new SceneObject("Zombie") { Layer = Layers.Enemy };
        o.Transform.LocalScale = new Vector3(size);
        o.Add(new CapsuleCollider { Center = new Vector3(0f, 1.2f, 0f), Radius = 0.45f, Height = 2.4f });
        // One part for each mesh, all on the skeleton and tint of the plain zombie. ToArray
        // matters: Select alone is lazy, and would build the parts only when read, and again at
        // each reading.
        var variants = Zombies.Select(mesh =>
        {
            var model = o.Part(mesh);
            var figure = model.Add(new Figure { Mesh = mesh, Skeleton = rig.Skeleton, Tint = rig.Tint });
            var animator = model.Add(new Animator { Figure = figure, Motions = EncounterMotions.Zombie });
            // The pace of the clip falls as the body grows, since longer legs cover more ground: a
            // speed of 3 gives 2 at size 1, and 1 at size 2.
            animator.SetFloat(EnemyMotions.Speed, speed / (ZombieSize * size)); // so that its feet do not slide
            model.Add(new AnimFBControl());
            return model;
        }).ToArray();
        o.AddShadow(0.6f);
        o.Add(new ZombieHPControl());
        EnemyTemplates.AddEffects(o, 1.3f);
        o.Add(new DungeonZombieBehaviour
        {
            modelVariants = variants, moveSpeed = speed, attackDamageMultiplier = damage,
            takeDamagePos = o.Part("Hit", new Vector3(0f, 1.6f, 0f)).Transform,
        });
        return o;
    }

    /// <summary>The place of an enemy pet; its body comes from a card.</summary>
    public static SceneObject Pet()
    {
        var o = new SceneObject("Enemy pet") { Layer = Layers.Enemy };
        o.Transform.LocalScale = new Vector3(1.35f);
        // Stands here before the behaviour is added, so EnemyPetBehaviour finds a collider and
        // makes no fallback sphere.
        o.Add(new CapsuleCollider { Center = new Vector3(0f, 0.8f, 0f), Radius = 0.45f, Height = 1.6f });
        var mark = o.Part("Mark", new Vector3(0f, 0.04f, 0f));
        // Multiplied by the root's 1.35, so the mark comes to about 1.15 in the world.
        mark.Transform.LocalScale = new Vector3(0.85f);
        mark.Add(new Model { Mesh = MeshNames.Zone, Tint = Colour.Hex(0xFF3B5C, 0.75f), CastsShadow = false });
        o.Add(new EnemyPetBehaviour());
        return o;
    }
}
