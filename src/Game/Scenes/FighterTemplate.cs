/*
 * Builds the player's fighter as one tree of objects: a root with collider and behaviours, a
 * jointed body, six arms and a health point above the head. Build makes the body first, because
 * the arm rig and the player behaviour both refer to it, and the arms second, because the player
 * and the health display take their slots. The slot list is the rig's own, handed on to the
 * player, so rig and player start from the same arms in the same order.
 */
namespace Korvane.Game.Scenes;

/// <summary>Builds the player's fighter: the figure with its rubber arms, and what lets it fight.</summary>
public static class FighterTemplate
{
    /// <summary>
    /// Every slot is built at once with its own bones and glove, but AddArm leaves only the first
    /// two visible.
    /// </summary>
    public const int ArmSlots = 6;

    private static readonly Colour Skin = 0xF6B98C, Leather = 0xF7263F;

    /// <summary>The fighter of a run, at the middle of the ring.</summary>
    public static PlayerBehaviour Build() => Scene.Build(() =>
    {
        var root = new SceneObject("Player") { Layer = Layers.Player, Tag = "Player" };
        root.Transform.LocalScale = new Vector3(Rigs.Fighter.Scale);
        var body = AddBody(root.Transform);
        var slots = AddArms(root, body, ArmSlots);
        var player = root.Add(new PlayerBehaviour { allAttackArmConfs = slots, animator = [body.Get<Animator>()!], playerModel = body.Transform });
        root.Add(new CapsuleCollider { Center = new Vector3(0f, 1.15f, 0f), Radius = 0.42f, Height = 2.3f });

        // The ring gets no parent here, so the fighter's scale does not reach it; the stat
        // controller receives its transform instead.
        var ring = new SceneObject("RangeRing");
        ring.Transform.Position = new Vector3(0f, 0.02f, 0f);
        ring.Add(new Model { Mesh = MeshNames.RangeRing, Tint = Colour.Hex(0xFFFFFF, 0.5f), CastsShadow = false });
        root.Add(new PlayerStatController { rangeObje = ring.Transform });

        var health = new SceneObject("Health", root.Transform);
        health.Transform.LocalPosition = new Vector3(0f, 2.3f, 0f);
        // Takes seven models, the body and six arm tubes, so the arms must exist by now; the
        // gloves are not among them.
        health.Add(new HpBehaviour { textPoint = health.Transform, shieldTextPoint = health.Transform, models = [body, .. slots.Select(s => s.arm.tube!)] });
        return player;
    });

    private static Figure AddBody(Transform parent)
    {
        var model = new SceneObject("Model", parent);
        var figure = model.Add(new Figure { Mesh = MeshNames.Fighter, Skeleton = Rigs.Fighter.Skeleton });
        model.Add(new Animator { Figure = figure, Motions = FighterMotions.All });
        return figure;
    }

    private static List<AttackArmConf> AddArms(SceneObject root, Figure body, int count)
    {
        var rig = root.Add(new FighterRig { body = body });
        for (var i = 0; i < count; i++) rig.slots.Add(AddArm(root.Transform, i));
        return rig.slots;
    }

    private static AttackArmConf AddArm(Transform parent, int index)
    {
        // Adding the index to '0' gives a digit only up to 9; six slots make Arm0 to Arm5.
        var o = new SceneObject("Arm" + (char)('0' + index), parent);
        var visual = new SceneObject("Visual", o.Transform);
        var fist = new SceneObject("Fist", visual.Transform);
        var glove = new SceneObject("Glove", fist.Transform);
        glove.Transform.LocalScale = new Vector3(GloveSize);
        glove.Add(new Model { Mesh = MeshNames.Glove, Tint = Leather });
        // Even slots are right arms, so the two visible ones form a pair: 0 right, 1 left. The
        // glove's length follows its scale, 0.66 * 0.78, about 0.51.
        var arm = o.Add(new PlayerArm
        {
            armBone = new SceneObject("Shoulder", o.Transform).Transform,
            forearmBone = new SceneObject("Elbow", o.Transform).Transform,
            handBone = new SceneObject("Hand", o.Transform).Transform,
            armBones = [.. Enumerable.Repeat(new PlayerArm.ArmBone { Scale = 1f }, Rigs.ArmBones)],
            isRight = index % 2 == 0,
            tube = visual.Add(new ChainModel(Rigs.ArmBones) { Mesh = MeshNames.ArmTube, Tint = Skin }),
            fist = fist.Transform,
            gloveLength = 0.66f * GloveSize,
        });
        // Hides only the visual with tube and fist; the object that carries PlayerArm stays
        // active.
        visual.SetActive(index < 2);
        return new AttackArmConf { arm = arm, visual = visual, armObje = [glove] };
    }

    /// <summary>Of the mesh; at rest a glove is about as large as a head.</summary>
    private const float GloveSize = 0.78f;
}
