/*
 * Assembles the fighter in two forms that share AddFigure: Build adds collider, stats, items and
 * hit points for play, while BuildDisplay adds only what a watched figure needs. AddFigure makes
 * the body, then the rig, then the arms through AddArm, and last the clothes, because each step
 * takes objects made by the one before. Slot order ties the pieces together: even slots are right
 * arms and odd ones left, and gloves and gems follow that numbering. The training bag and the
 * range ring are created without a parent, so they do not take the fighter's scale.
 */
namespace Korvane.Game.Combat;

/// <summary>Builds the player's fighter: the figure with its rubber arms and clothes, and what lets it fight.</summary>
public static class FighterTemplate
{
    /// <summary>
    /// Three pairs. The rig has raised poses for the second and third only, so a fourth pair would
    /// lie on the third.
    /// </summary>
    public const int ArmSlots = 6;
    private const int MergeGems = 5;

    /// <summary>Of the mesh; at rest a glove is about as large as a head.</summary>
    private const float GloveSize = 0.78f;

    private const float BagHeight = 2.5f;

    private static readonly Colour Skin = 0xF6B98C, Leather = 0xF7263F;

    /// <summary>
    /// Looks lists the meshes of ids 0 to 4, and BodiesUnderHelmets has five entries as well, so
    /// the two must change together.
    /// </summary>
    private const int ItemsPerPlace = 5;

    /// <summary>The body under each helmet: only the last leaves room for the hair.</summary>
    private static readonly string[] BodiesUnderHelmets =
        [WornMeshNames.FighterCapped, WornMeshNames.FighterCapped, WornMeshNames.FighterCapped, WornMeshNames.FighterCapped, MeshNames.Fighter];

    /// <summary>The fighter of a run, at the middle of the ring.</summary>
    public static PlayerBehaviour Build() => Scene.Build(() =>
    {
        var root = new SceneObject("Player") { Layer = Layers.Player };
        root.Transform.LocalScale = new Vector3(Rigs.Fighter.Scale);
        var rig = AddFigure(root);
        var player = root.Add(new PlayerBehaviour { allAttackArmConfs = rig.slots, animator = [rig.body.Get<Animator>()!], playerModel = rig.body.Transform });
        root.Add(new CapsuleCollider { Center = new Vector3(0f, 1.15f, 0f), Radius = 0.42f, Height = 2.3f });
        root.Add(new PlayerStatController { rangeObje = RangeRing() });
        root.Add(new PlayerMergeArmItem { regularArms = [.. rig.slots.Select(AddGems)] });
        root.Add(new PlayerItemHandler());
        root.Add(new PlayerBaseScene { allAttackArmConfs = rig.slots, animator = player.animator[0], trainingBag = AddBag() });

        var health = root.Part("Health", new Vector3(0f, 2.3f, 0f));
        // Flash and grey reach only what is listed here: body, worn pieces and arm tubes. The worn
        // pieces are looked up on the body's object, so AddFigure must have added them before.
        health.Add(new HpBehaviour
        {
            textPoint = health.Transform, shieldTextPoint = health.Transform,
            models = [rig.body, .. rig.body.Object.Components.OfType<WornModel>(), .. rig.slots.Select(s => s.arm.tube!)],
        });
        var poison = health.Part("Poison", new Vector3(0f, -1.1f, 0f));
        poison.Add(new PlayerEffectShower { poison = poison.Add(new ParticleSystem { Spec = Bubbles }) });
        return player;
    });

    /// <summary>The fighter as a figure that is only looked at.</summary>
    public static FighterRig BuildDisplay(Transform parent) => Scene.Build(() =>
    {
        var rig = AddFigure(new SceneObject("Fighter", parent));
        rig.Object.Add(new ThunderController { animator = rig.body.Get<Animator>()!, rightArm = rig.slots[0].arm, leftArm = rig.slots[1].arm });
        return rig;
    });

    /// <summary>Stands in the ring while the menu is open.</summary>
    private static TrainingBag AddBag()
    {
        var bag = new SceneObject("TrainingBag");
        bag.Transform.Position = new Vector3(1.75f, 0f, 1.5f);
        // The pivot is at the top and the mesh is put back down by the same height, so turning the
        // hook swings the bag from above and not about its foot.
        var hook = bag.Part("Hook", new Vector3(0f, BagHeight, 0f));
        hook.Part("Leather", new Vector3(0f, -BagHeight, 0f)).Add(new Model { Mesh = MeshNames.PunchingBag });
        bag.SetActive(false);
        return bag.Add(new TrainingBag { animator = hook.Add(new Animator { Motions = new Motions(static _ => null, new SwingClip()) }) });
    }

    /// <summary>The bag swings away from the punch and comes to rest.</summary>
    private sealed class SwingClip() : Clip(AnimatorHashHolder.PopHash, 1.6f)
    {
        /// <summary>
        /// A sine that dies away. The last factor brings the angle to exactly zero at the end of
        /// the clip, where the exponential alone would leave a jump. At time 0.2 it gives 24 * 0.62
        /// * 1.00 * 0.875, about 13.
        /// </summary>
        public override void Sample(Animator animator, float time) =>
            animator.Transform.LocalRotation = Geometry.Euler(0f, 0f, 24f * MathF.Exp(-2.4f * time) * MathF.Sin(time * 7.5f) * (1f - time / Length));
    }

    private static FighterRig AddFigure(SceneObject root)
    {
        var model = root.Part("Model");
        var body = model.Add(new Figure { Mesh = MeshNames.Fighter, Skeleton = Rigs.Fighter.Skeleton });
        model.Add(new Animator { Figure = body, Motions = FighterMotions.All });

        // Added before the callers put their own components on the root, since the rig must work
        // before whatever lays the arms.
        var rig = root.Add(new FighterRig { body = body });
        var gloves = new Model[ArmSlots];
        for (var i = 0; i < ArmSlots; i++) rig.slots.Add(AddArm(root.Transform, i, out gloves[i]));
        root.Add(new PlayerCostumeController
        {
            ItemInfos =
            [
                new(ItemSlot.Gloves, [.. gloves.Select((glove, i) =>
                new PlayerCostumeController.Part(glove,
                Looks(id => i % 2 == 0 ? WornMeshNames.Of(ItemSlot.Gloves, id) : WornMeshNames.LeftGlove(id)), Bare: glove.Mesh))]),
                new(ItemSlot.Short, Worn(ItemSlot.Short, WornMeshNames.OwnShorts)),
                new(ItemSlot.Helmet, Worn(ItemSlot.Helmet), new(body, BodiesUnderHelmets, Bare: body.Mesh)),
                new(ItemSlot.Shoes, Worn(ItemSlot.Shoes, WornMeshNames.OwnShoes)),
            ],
            equipParticle = root.Part("Equip", new Vector3(0f, 1.2f, 0f)).Add(new ParticleSystem { Spec = Sparkle }),
        });
        return rig;

        // A place with a bare mesh starts enabled and wearing it, as shorts and shoes do; the
        // helmet has none and starts disabled.
        PlayerCostumeController.Part Worn(ItemSlot slot, string? bare = null) =>
            new(model.Add(new WornModel { wearer = body, Mesh = bare ?? "", Enabled = bare is not null }), Looks(id => WornMeshNames.Of(slot, id)), bare);
        static string[] Looks(Func<int, string> mesh) => [.. Enumerable.Range(0, ItemsPerPlace).Select(mesh)];
    }

    internal static AttackArmConf AddArm(Transform parent, int index, out Model glove)
    {
        // The three bones hang beside the visual, not under it, so hiding the visual of the later
        // pairs leaves their bones in place.
        var o = new SceneObject("Arm", parent);
        var visual = o.Part("Visual");
        var fist = visual.Part("Fist");
        // The glove is a child of the fist because PlayerArm overwrites the fist's own scale
        // whenever it shows the arm; GloveSize would be lost there.
        var leather = fist.Part("Glove");
        leather.Transform.LocalScale = new Vector3(GloveSize);
        glove = leather.Add(new Model { Mesh = index % 2 == 0 ? MeshNames.Glove : MeshNames.GloveLeft, Tint = Leather });
        visual.SetActive(index < 2);
        // Bones and tube must have the same count. Scale has to be 1, as every powered size is a
        // product with it. PlayerArm.Init sizes its buffers from armBones, so it must run after
        // this and before the arm is laid.
        return new AttackArmConf
        {
            visual = visual,
            arm = o.Add(new PlayerArm
            {
                armBone = o.Part("Shoulder").Transform,
                forearmBone = o.Part("Elbow").Transform,
                handBone = o.Part("Hand").Transform,
                armBones = [.. Enumerable.Repeat(new PlayerArm.ArmBone { Scale = 1f }, Rigs.ArmBones)],
                isRight = index % 2 == 0,
                tube = visual.Add(new ChainModel(Rigs.ArmBones) { Mesh = MeshNames.ArmTube, Tint = Skin }),
                fist = fist.Transform,
                gloveLength = 0.66f * GloveSize,
            }),
        };
    }

    /// <summary>A row over the back of the glove.</summary>
    private static SceneObject[] AddGems(AttackArmConf slot)
    {
        var gems = new SceneObject[MergeGems];
        for (var i = 0; i < gems.Length; i++)
        {
            // Centred on the glove: with five gems x runs -0.17, -0.085, 0, 0.085, 0.17. The
            // parent is the fist, so gems grow with a punch but are not shrunk by GloveSize.
            gems[i] = slot.arm.fist!.Object.Part("Gem", new Vector3((i - (MergeGems - 1) * 0.5f) * 0.085f, 0.17f, 0.03f));
            gems[i].Transform.LocalScale = new Vector3(0.16f);
            gems[i].Add(new Model { Mesh = MeshNames.Gem, CastsShadow = false });
        }
        return gems;
    }

    private static Transform RangeRing()
    {
        var ring = new SceneObject("RangeRing");
        ring.Transform.Position = new Vector3(0f, 0.02f, 0f);
        ring.Add(new Model { Mesh = MeshNames.RangeRing, Tint = Colour.Hex(0xFFFFFF, 0.5f), CastsShadow = false });
        return ring.Transform;
    }

    private static readonly ParticleSpec
        Bubbles = new()
        {
            Rate = 14f, Loops = true, Radius = 0.5f, Spread = 20f, Speed = (0.6f, 1.3f), Life = (0.7f, 1.2f), Size = (0.16f, 0.36f),
            EndSize = 0.2f, Start = 0xA6E22E, IsGlow = false,
        },
        Sparkle = new()
        {
            Burst = 26, Radius = 0.4f, Speed = (1.5f, 3.5f), Life = (0.4f, 0.8f), Size = (0.12f, 0.28f), Gravity = 2f,
            Drag = 2f, Start = 0xFFE07A,
        };
}
