/*
 * Gives a talent slot its body in the world. Dress stores colours, curves and three factories on
 * the slot; nothing is built until one of these is invoked. Build makes the body, the toy, the
 * touch area, the particles and the step counter, and it sets talentHolder, on which Shape hangs
 * the plinths, so Build has to run before Shape. Road reads the positions of both slots when it is
 * called, so they must stand in their final places by then. At the end are two helpers: a clip
 * that runs a pose function, and a component that hides an interface node along with its object.
 */
namespace Korvane.Game.Meta;

/// <summary>A node of the talent tree as a toy on a plinth, with the roads that leave it.</summary>
public static class TalentToys
{
    /// <summary>
    /// Bought has the same value as OpenRoad, and the particle specs spell that gold out again, so
    /// a new gold must be changed in all of these places.
    /// </summary>
    private const uint Bought = 0xFFC21E, Affordable = 0x4BE34B, Waiting = 0x4FB4FF, Locked = 0x8D7FD6, Chosen = 0xB6FF6A;
    private const uint OpenRoad = 0xFFC21E, ClosedRoad = 0x7C6BD8;

    /// <summary>How fast a ready node breathes.</summary>
    private const float Breath = 1.5f;

    /// <param name="Turn">Pitch, yaw and roll.</param>
    /// <param name="Badge">A smaller toy at its foot.</param>
    private sealed record Toy(string Mesh, float Size, Vector3 Turn = default, uint Tint = 0xFFFFFF, string Badge = "", uint BadgeTint = 0xFFFFFF);

    /// <summary>Gloves and missiles point away from the player, so they are put on their ends.</summary>
    private static readonly Vector3 Fist = new(-78f, 22f, 0f), Flying = new(-38f, -62f, 0f);

    /// <summary>
    /// A type without a line of its own gets an empty mesh at size 1. Types may share meshes and
    /// differ by tint alone: skill_11 and skill_13 both have the glove with the bounce badge, told
    /// apart by the tints of glove and badge.
    /// </summary>
    private static Toy ToyOf(TalentType type) => type switch
    {
        TalentType.Damage => new(MeshNames.Glove, 2.9f, Fist, 0xF7263F),
        TalentType.Rate => new(MeshNames.ToySpeed, 1.15f),
        TalentType.Range => new(MeshNames.ToyReach, 1.15f),
        TalentType.KnockBack => new(MeshNames.ToySpring, 1.2f),
        TalentType.MaxHP => new(MeshNames.ToyHeart, 1.25f),
        TalentType.ExpGain => new(MeshNames.ToyChevrons, 1.15f),
        TalentType.CritChance => new(MeshNames.ToyTarget, 1.15f),
        TalentType.CritDamage => new(MeshNames.ToyBurst, 1.2f),
        TalentType.Quest => new(MeshNames.ToyScroll, 1.25f, new(0f, 0f, -8f)),
        TalentType.skill_1 => new(MeshNames.Meteor, 2.5f, new(50f, -120f, 0f)),
        TalentType.skill_2 => new(MeshNames.GloveRocket, 2.1f, Flying),
        TalentType.skill_3 => new(MeshNames.Missile, 2.4f, Flying),
        TalentType.skill_4 => new(MeshNames.Grenade, 2.7f, Fist),
        TalentType.skill_5 => new(MeshNames.Bomb, 2.7f, Fist),
        TalentType.skill_6 => new(MeshNames.VoidBall, 1.9f),
        TalentType.skill_7 => new(MeshNames.Knife, 2.6f, Flying),
        TalentType.skill_8 => new(MeshNames.Glove, 3f, Fist, 0xFF7A1A, MeshNames.ToyFlame),
        TalentType.skill_9 => new(MeshNames.Glove, 3f, Fist, 0x3C9BFF, MeshNames.ToySnow),
        TalentType.skill_10 => new(MeshNames.Glove, 3f, Fist, 0x9B4DFF, MeshNames.ToyBolt),
        TalentType.skill_11 => new(MeshNames.Glove, 3f, Fist, 0x2FCB6B, MeshNames.ToyBounce, 0xFFFFFF),
        TalentType.skill_12 => new(MeshNames.Gun, 2.6f, new(0f, -90f, 0f)),
        TalentType.skill_13 => new(MeshNames.Glove, 3f, Fist, 0xF04A8A, MeshNames.ToyBounce, 0xFFE45C),
        TalentType.skill_14 => new(MeshNames.ToyFlame, 1.35f),
        TalentType.skill_15 => new(MeshNames.ToySnow, 1.35f),
        TalentType.skill_16 => new(MeshNames.ToyBolt, 1.35f),
        _ => new("", 1f),
    };

    /// <summary>
    /// At 7 sparks a second that live 1.5 seconds at the longest, about 10 are alive at once, which
    /// stays below the limit of 14.
    /// </summary>
    private static readonly ParticleSpec Shine = new()
    {
        Sprite = SparkNames.Spark, Rate = 7f, Loops = true, Life = (0.8f, 1.5f), Speed = (0.6f, 1.3f), Size = (0.25f, 0.55f), Spread = 20f, Radius = 2.1f,
        IsFlat = true, Gravity = -0.4f, Spin = 60f, Start = 0xFFF0B0, End = Colour.Hex(0xFFC21E, 0f), Most = 14,
    };

    /// <summary>
    /// Two layers that go off together: one flat ring and twenty stars. In each, Most equals Burst,
    /// so the limit must rise with the burst or part of it is cut off.
    /// </summary>
    private static readonly ParticleSpec[] Purchase =
    [
        new()
        {
            Sprite = SparkNames.Ring, Burst = 1, Life = (0.45f, 0.45f), Speed = (0f, 0f), Size = (3f, 3f), EndSize = 3.2f, LiesFlat = true,
            Start = 0xFFE07A, End = Colour.Hex(0xFFC21E, 0f), Most = 1,
        },
        new()
        {
            Sprite = SparkNames.Star, Burst = 20, Life = (0.6f, 1.1f), Speed = (5f, 11f), Size = (0.5f, 1f), EndSize = 0.2f, Spread = 65f, Drag = 1.6f,
            Gravity = 9f, Spin = 240f, Start = 0xFFD23E, End = Colour.Hex(0xFFC21E, 0f), IsGlow = false, Most = 20,
        },
    ];

    /// <summary>0 to 1 and back with a swing, as a factor of the size.</summary>
    private static readonly Curve Pop = new(new(0f, 1f), new(0.3f, 1.28f), new(0.6f, 0.93f), new(1f, 1f)),
        Lift = new(new(0f, 1f, 0f, 1.6f), new(0.6f, 1.2f), new(1f, 1.12f));

    /// <param name="signs">Where the counts of bought steps are shown.</param>
    public static void Dress(TalentSlot slot, UiNode signs)
    {
        slot.roadMatActiveColor = OpenRoad;
        slot.roadMatDeactiveColor = ClosedRoad;
        slot.greenSelectedNod = Chosen;
        slot.curvePop = Pop;
        slot.curvePopScale = Lift;
        slot.availableFogSettings = new(5f, 5f);
        slot.purchasedFogSettings = new(6.5f, 6f);
        slot.fogTransitionSpeed = 1.6f; // slow enough to be watched
        slot.shapeTemplate = Shape;
        slot.roadTemplate = Road;
        // A closure, since Build needs the interface node for the counter besides the slot itself.
        slot.buildLook = s => Build(s, signs);
    }

    /// <summary>
    /// The parts nest as Body, Holder, Stand, Toy and then the two models. The clips write to Body
    /// and Toy only. Touch, Clearing, Purchase and Foot hang on the slot itself, so the breathing
    /// and the entrance don't scale them.
    /// </summary>
    private static void Build(TalentSlot slot, UiNode signs)
    {
        var body = new SceneObject("Body", slot.Transform).Transform;
        slot.talentHolder = new SceneObject("Holder", body).Transform;
        var stand = slot.talentIconParent = new SceneObject("Stand", slot.talentHolder).Transform;
        var toy = new SceneObject("Toy", stand).Transform;
        toy.LocalPosition = new Vector3(0f, 1.15f, 0f);
        toy.LocalRotation = Geometry.Euler(32f, 0f, 0f); // leans back, towards the camera above
        Model main = Part("Main"), badge = Part("Badge");
        slot.iconRenders = [main, badge];
        badge.Transform.LocalPosition = new Vector3(0.85f, -0.55f, -0.8f);
        badge.Transform.LocalScale = new Vector3(0.75f);
        // Keeps hold of both models and overwrites mesh, tint, size, turn and place at each call,
        // so a slot can change its talent without a new Build. A type without a badge writes an
        // empty mesh over the badge of the type before.
        slot.showIcon = type =>
        {
            var look = ToyOf(type);
            (main.Mesh, main.Tint, badge.Mesh, badge.Tint) = (look.Mesh, look.Tint, look.Badge, look.BadgeTint);
            main.Transform.LocalScale = new Vector3(look.Size);
            main.Transform.LocalRotation = Geometry.Euler(look.Turn.X, look.Turn.Y, look.Turn.Z);
            // Needs the rotation set just before, because the shift runs along the Forward that
            // this turn gives.
            main.Transform.LocalPosition = look.Mesh == MeshNames.Glove ? main.Transform.Forward * -0.95f : Vector3.Zero; // its origin is the wrist
        };
        // The random phase of 0 to 6 radians, nearly a full turn, keeps neighbouring toys from
        // swaying in step.
        slot.anim = body.Object.Add(new Animator { Motions = Motions(body, toy, Rand.Range(0f, 6f)) });

        // The camera's tap ray looks for this layer and then searches the parents of the hit
        // object for the TalentSlot, so the collider must stay beneath the slot.
        new SceneObject("Touch", slot.Transform) { Layer = Layers.Talent }.Add(new SphereCollider { Center = new Vector3(0f, 0.8f, -0.4f), Radius = 2.9f });
        slot.fogOfWarRevealer = new SceneObject("Clearing", slot.Transform).Add<FogRevealer>();
        var shine = new SceneObject("Shine", slot.talentHolder);
        shine.Transform.LocalPosition = Vector3.UnitY * 0.4f;
        shine.Add(new ParticleSystem { Spec = Shine, PlaysOnEnable = true });
        slot.shineObje = shine;
        slot.purhcasParticle = ParticleRing.Build(slot.Transform, "Purchase", Purchase);
        slot.purhcasParticle.Transform.LocalPosition = Vector3.UnitY * 0.7f;

        var foot = new SceneObject("Foot", slot.Transform).Transform;
        foot.LocalPosition = new Vector3(0f, 0f, -2.1f);
        // Added to the list rather than replacing an entry, so Build is meant to run once for a
        // slot.
        slot.listdestinations.Add(new(TalentSlot.PurchaseProgressDestination.front, foot));
        var steps = slot.purchaseProgressPanel = signs.Block("pill", 150f, 74f, "Steps");
        steps.Object.Add(new WorldAnchor { Target = foot });
        slot.purchaseProgressText = steps.Text("", TextSize.Body, most: 140f);
        // The counter lies in the interface tree and not beneath the slot, so hiding the slot
        // would leave it on the screen without this companion.
        slot.Object.Add(new Companion { node = steps, followsOnlyAway = true });

        Model Part(string name) => new SceneObject(name, toy).Add(new Model());
    }

    /// <summary>
    /// Both loops and the entrance write the scale and place of the body, so just one may play at a
    /// time. The loop is chosen by the isBreathing flag of the animator.
    /// </summary>
    private static Motions Motions(Transform body, Transform toy, float phase)
    {
        var stands = new TransformClip("stand", 6f, t => Sway(t / 6f, 0f)) { Loops = true };
        // 1.5 × 4 gives 6 seconds, as long as the standing clip: one sway with four breaths, each
        // moving the size between 0.955 and 1.045. Whole numbers of both waves make the loop close
        // without a jump.
        var breathes = new TransformClip("breathe", Breath * 4f, t => Sway(t / (Breath * 4f), 0.045f * MathF.Sin(t / Breath * MathF.Tau))) { Loops = true };
        return new Motions(a => a.GetBool("isBreathing") ? breathes : stands,
            new TransformClip(AnimatorHashHolder.ComeHash, 0.45f, t =>
            {
                // Runs from 0 to 1 and swings past 1 on the way. At the start the body has no size
                // and lies one unit low; at the end it has full size at height 0.
                var up = Eases.OutBack(t / 0.45f, 2f);
                body.LocalScale = new Vector3(up);
                body.LocalPosition = Vector3.UnitY * (up - 1f);
            }));

        void Sway(float t, float breath)
        {
            // Sets scale and place in full, so nothing that the entrance left behind remains.
            body.LocalScale = new Vector3(1f + breath);
            body.LocalPosition = Vector3.Zero;
            // The pitch of 32 repeats the lean set in Build and must match it, or the toy tips
            // when the clip starts. The yaw swings 14 degrees to either side.
            toy.LocalRotation = Geometry.Euler(32f, 14f * MathF.Sin(t * MathF.Tau + phase), 0f);
        }
    }

    /// <summary>
    /// Takes the index from GetVisualRarityIndex; anything but 0 and 1 gets the skill plinth.
    /// </summary>
    private static TalentSlot.SloteShapeType Shape(TalentSlot slot, int look)
    {
        var (plain, golden) = look switch
        {
            0 => (MeshNames.TalentStat, MeshNames.TalentStatBought),
            1 => (MeshNames.TalentQuest, MeshNames.TalentQuestBought),
            _ => (MeshNames.TalentSkill, MeshNames.TalentSkillBought),
        };
        // Beneath the holder, so the plinth grows and breathes together with the toy.
        var o = new SceneObject(plain, slot.talentHolder);
        return new TalentSlot.SloteShapeType
        {
            id = look, sloteObje = o, sloteScale = o.Transform, selectableColor = Affordable, selected = Bought, selectable = Waiting, notSelectable = Locked,
            sloteRender = Render("Plinth", plain), sloteRenderPurchasable = Render("Waiting", plain), sloteRenderClone = Render("Bought", golden),
        };

        Model Render(string name, string mesh) => new SceneObject(name, o.Transform).Add(new Model { Mesh = mesh });
    }

    /// <summary>From foot to foot; the plinths cover its ends.</summary>
    private static Model Road(TalentSlot from, TalentSlot to)
    {
        // A difference in world space that is used for a local turn and scale, so the starting
        // slot must be neither turned nor scaled. For slots 4 units apart the road gets the scale
        // (1, 1, 4).
        var way = to.Transform.Position - from.Transform.Position;
        var o = new SceneObject("Road", from.Transform);
        o.Transform.LocalRotation = Geometry.LookRotation(way);
        o.Transform.LocalScale = new Vector3(1f, 1f, way.Length());
        return o.Add(new Model { Mesh = MeshNames.TalentRoad });
    }
}

/// <summary>A motion of things in the world, by the seconds it runs.</summary>
internal sealed class TransformClip(string name, float length, Action<float> pose) : Clip(name, length)
{
    /// <summary>
    /// The animator is not needed, because the pose function already holds the transforms that it
    /// writes.
    /// </summary>
    public override void Sample(Animator animator, float time) => pose(time);
}

/// <summary>Takes a node of the interface along when its object in the world is hidden or shown.</summary>
internal sealed class Companion : Component
{
    public required UiNode node;

    /// <summary>Somebody else decides when it comes back.</summary>
    public bool followsOnlyAway;

    protected override void OnEnable()
    {
        if (!followsOnlyAway) node.Visible = true;
    }

    protected override void OnDisable()
    {
        // The node belongs to another tree and may be gone before this component is, hence the
        // check.
        if (node.Live() is { } shown) shown.Visible = false;
    }
}
