/*
 * Puts the giant together from components, either to be fought or only to be looked at. Build
 * gives him a scaled model, points for nose and face, a collider, effects and the
 * EndlessGaintBehaviour that it returns; BuildDisplay makes just the model with its face and
 * starts his arrival. Both get eyes, brows, mouth and marks from BuildFace. In the fight OnNose
 * keeps the nose and the point that fists aim at with the head, and GiantShow shakes the
 * transforms passed to Build.
 */
namespace Korvane.Game.Modes;

/// <summary>The giant with his face, his rubber arms and all that he shakes.</summary>
public static class GiantTemplate
{
    /// <summary>Of the fists that aim at his nose: they land so much above the thing that they aim at.</summary>
    private const float AimHeight = 1.1f;
    public const float BehindRing = 7.7f;

    public static EndlessGaintBehaviour Build(Transform[] shaken)
    {
        var rig = Rigs.Of(MeshNames.Giant);
        var o = new SceneObject("Giant") { Layer = Layers.Enemy };
        var model = o.Part("Model");
        model.Transform.LocalScale = new Vector3(rig.Scale);
        var figure = model.Add(new Figure { Mesh = rig.Mesh, Skeleton = rig.Skeleton, Tint = rig.Tint });
        var animator = model.Add(new Animator { Figure = figure, Motions = GiantMotions.All, FadeTime = 0.18f });
        model.Add(new AnimFBControl());
        var arms = model.Add(new GiantArms { figure = figure, shadows = [FistShadow(o), FistShadow(o)] });

        // Nose and Face hang on the root and not on the scaled model, so the collider below keeps
        // its measures. OnNose moves both each frame.
        var nose = o.Part("Nose");
        // The capsule goes with this point, 1.1 under the nose: with its centre 2.6 lower and a
        // height of 7.6 it reaches from 6.4 below the point to 1.2 above it, just over the nose.
        var face = o.Part("Face");
        // Down to the canvas, where short arms and the pets reach him.
        face.Add(new CapsuleCollider { Center = new Vector3(0f, -2.6f, -0.9f), Radius = 1.7f, Height = 7.6f });
        face.Add(new GaintHPControl
        {
            bouncPopCurve = new(new(0f, 1f), new(0.35f, 0.985f), new(1f, 1f)), regularHalfHp1Color = new(1f, 0.86f, 0.96f),
            regularHalfHp2Color = new(1.1f, 0.66f, 0.8f),
        });
        // The aim is put under the nose by as much as fists land above it, so that they meet the
        // nose itself.
        model.Add(new OnNose { figure = figure, nose = nose.Transform, aim = face.Transform, aimHeight = AimHeight });

        var giant = new EndlessGaintBehaviour
        {
            anim = animator, face = face, takeDamagePos = nose.Transform, bouncingTarget = nose.Transform, attackFrequance = 3f,
            healthBarBreakParticle = ParticleRing.Build(nose.Transform, "Broken bar", BarBreaks),
        };
        o.Add(new EnemyEffectHolder
        {
            fireEffectParticle = Glow(nose, 0xFF8A1F), IceEffectParticle = Glow(nose, 0x8FE8FF),
            lightningEffectParticle = Glow(nose, 0xFFE14A),
        });
        o.Add(new EnemyItemController());
        o.Add(new EnemyCombatUnitAdapter());
        o.Add(giant);
        var looks = model.Add(BuildFace(figure, animator, o));
        // Comes after the giant, his face and his arms, which it needs; its OnEnable uses giant
        // and face without a null check, so they are set before it is added.
        model.Add(new GiantShow
        {
            giant = giant, face = looks, arms = arms, shaken = shaken,
            dust = new ParticleRing(o.Transform, "Dust", Dust, 3), slam = new ParticleRing(o.Transform, "Slam", Slam, 2),
            roar = new ParticleRing(o.Transform, "Roar", Roar, 1),
        });
        return giant;
    }

    /// <summary>Comes up behind a ring at any place, and is only looked at.</summary>
    public static void BuildDisplay(Transform parent, Vector3 ring)
    {
        var rig = Rigs.Of(MeshNames.Giant);
        var o = new SceneObject("Giant", parent);
        // Measured from the parent, while ring is added only to the rope of the arms. The two must
        // mean the same place, or body and rope come apart.
        o.Transform.LocalPosition = new Vector3(0f, ArenaPlan.GroundLevel, BehindRing);
        o.Transform.LocalRotation = Geometry.Yaw(180f);
        var model = o.Part("Model");
        model.Transform.LocalScale = new Vector3(rig.Scale);
        var figure = model.Add(new Figure { Mesh = rig.Mesh, Skeleton = rig.Skeleton, Tint = rig.Tint });
        var animator = model.Add(new Animator { Figure = figure, Motions = GiantMotions.All, FadeTime = 0.18f });
        var arms = model.Add(new GiantArms { figure = figure });
        arms.rope += ring;
        model.Add(BuildFace(figure, animator, o));
        // No EndlessGaintBehaviour is added here, so the flag is set by hand, and before Arrive
        // starts, so that the motion finds it in place.
        animator.SetBool(EndlessGaintBehaviour.OnRingHash, true);
        animator.Play(GiantMotions.Arrive);
    }

    private static GiantFace BuildFace(Figure figure, Animator animator, SceneObject owner)
    {
        HeadPart On(string mesh, Vector3 place, float size, Colour? tint = null) =>
            owner.Part(mesh).Add(new HeadPart
            {
                figure = figure, Mesh = mesh, place = place, size = new Vector3(size), Tint = tint ?? Colour.White, CastsShadow = false,
            });
        // Pupils and lids both ask GiantPlan.Eye with 0 and then 1, so the same index in the two
        // arrays means the same eye.
        HeadPart[] Both(string mesh, Func<int, Vector3> place, float size, Colour? tint = null) =>
            [On(mesh, place(0), size, tint), On(mesh, place(1), size, tint)];
        return new GiantFace
        {
            animator = animator,
            pupils = Both(GiantMeshNames.Pupil, GiantPlan.Eye, GiantPlan.EyeSize),
            lids = Both(GiantMeshNames.Lid, GiantPlan.Eye, GiantPlan.EyeSize, figure.Tint),
            brows = Both(GiantMeshNames.Brow, GiantPlan.Brow, 1f), mouth = On(GiantMeshNames.Mouth, GiantPlan.Mouth, GiantPlan.MouthWidth),
            marks = [.. GiantMeshNames.Marks.Select(mesh => On(mesh, default, 1f))],
            stars = owner.Part("Stars").Add(new ParticleSystem { Spec = Stars }),
        };
    }

    private static Model FistShadow(SceneObject owner) => owner.Part("Fist shadow").Add(new Model { Mesh = MeshNames.Shadow, CastsShadow = false });

    /// <summary>
    /// Negative gravity lets the glow rise, and it fades because End is the same colour without
    /// opacity. At 16 a second and at most 0.8 seconds of life about 13 live at once, within the
    /// limit of 16.
    /// </summary>
    private static ParticleSystem Glow(SceneObject owner, uint colour) => owner.Part("Effect").Add(new ParticleSystem
    {
        Spec = new()
        {
            Rate = 16f, Loops = true, Radius = 2f, Speed = (0.4f, 1.2f), Life = (0.4f, 0.8f), Size = (0.5f, 1f), Gravity = -2f, Start = colour,
            End = Colour.Hex(colour, 0f), Most = 16,
        },
    });

    /// <summary>
    /// One declaration for four arrays, each the layers of one effect. The with expressions change
    /// a copy, so what EffectTable hands out to others keeps its own values.
    /// </summary>
    private static readonly ParticleSpec[]
        BarBreaks =
        [
            EffectTable.Flash(7f, 0xFFF6C8), EffectTable.Wave(8f, 0xFFC928) with { Life = (0.4f, 0.4f) }, EffectTable.Star(3.4f, 0xFFFFFF),
            new()
            {
                Sprite = SparkNames.Star, Burst = 12, Life = (0.6f, 1.1f), Speed = (5f, 11f), Size = (0.5f, 1f), EndSize = 0.3f, Drag = 1.5f, Gravity = 9f,
                Spin = 260f, Start = 0xFFC928, End = Colour.Hex(0xFF8A1F, 0f), IsGlow = false, Most = 24,
            },
        ],
        Dust =
        [
            EffectTable.Puffs(14, 1.6f, 0xFFFFFF, 0xC9B8FF) with { Speed = (2f, 7f), Spread = 80f, Life = (0.4f, 0.8f), Radius = 0.9f },
        ],
        Slam =
        [
            EffectTable.Wave(11f, 0xFFFFFF) with { LiesFlat = true, Life = (0.45f, 0.45f) },
            EffectTable.Wave(7f, 0x2F63F0) with { LiesFlat = true, Life = (0.34f, 0.34f) },
            EffectTable.Sparks(14, 15f, 0.6f, 0xFFF1B8, 0xFF8A1F) with { Spread = 75f },
        ],
        Roar =
        [
            EffectTable.Wave(10f, 0xFFFFFF) with { Life = (0.5f, 0.5f) }, EffectTable.Wave(16f, 0x8FE9FF) with { Life = (0.7f, 0.7f) },
            EffectTable.Drops(26, 11f, 0x9BE8FF) with { Size = (0.16f, 0.36f), Life = (0.5f, 1f) },
        ];

    private static readonly ParticleSpec Stars = new()
    {
        Sprite = SparkNames.Star, Rate = 14f, Loops = true, Life = (0.5f, 0.6f), Speed = (0f, 0.2f), Size = (0.7f, 0.9f), EndSize = 0.2f, Spin = 120f,
        Start = 0xFFC928, End = 0xFFE78A, IsGlow = false, Most = 14,
    };
}

/// <summary>Keeps what fists aim at on his nose, wherever he turns his head.</summary>
public class OnNose : Component
{
    public required Figure figure;
    public required Transform nose, aim;
    public float aimHeight;

    protected override void LateUpdate()
    {
        nose.Position = figure.PointOn(Bone.Head, GiantPlan.Nose);
        // Taken from the nose just set, so the order matters: the other way round the aim would
        // lag a frame behind. It is straight down in the world, however the head tilts: a nose at
        // height 6 gives an aim at 4.9.
        aim.Position = nose.Position - Vector3.UnitY * aimHeight;
    }
}
