/*
 * Holds how each hero moves and turns it into the Motions of his mesh. One builder method for each
 * hero returns an Acting, his guard, three clips of his own, breath and gait; ByMesh collects them
 * while the class is initialised. Of takes the Acting and the skeleton to Make, which adds idle,
 * walk or drift, flinch, fall and cheer, all derived from the guard, and keeps the result.
 * HeroFoeMotions uses the same Act and Make. The shared stances have to stand above ByMesh, since
 * the builders read them while it is being filled.
 */
namespace Korvane.Game.Data;

/// <summary>How the heroes move. Each stands, strikes, shows off and helps in his own way; they only walk and fall alike.</summary>
public static class HeroMotions
{
    /// <summary>Triggers of the animator.</summary>
    public const string Attack = "Attack", Active = "Active", Passive = "Passive", Hit = "Hit", Death = "Death", Cheer = "Cheer";

    /// <summary>Switch of the animator.</summary>
    public const string Walking = "walking";

    /// <summary>Units a second for which the steps are made.</summary>
    private const float WalkSpeed = 4f;

    /// <summary>
    /// Components left out are zero. As turns the values are radians: a negative X swings a thigh
    /// forward and raises an arm to the front, so about -2.9 is an arm overhead.
    /// </summary>
    private static Vector3 V(float x, float y = 0f, float z = 0f) => new(x, y, z);

    /// <summary>Feet apart, the left one forward.</summary>
    internal static readonly Stance Stand = new() { Lift = V(0f, -0.02f), ThighR = V(0.18f, 0f, 0.1f), ShinR = V(0.12f),
        ThighL = V(-0.24f, 0f, -0.1f), ShinL = V(0.26f) };

    /// <summary>
    /// The step into a blow: the body 0.28 forward, the right leg stretched behind, the left knee
    /// bent in front. A stance made from it with a Lift of its own replaces the whole vector and
    /// has to repeat the forward part.
    /// </summary>
    internal static readonly Stance Lunge = Stand with { Lift = V(0f, -0.08f, 0.28f), ThighR = V(0.65f, 0f, 0.1f), ShinR = V(0.2f),
        ThighL = V(-0.8f, 0f, -0.1f), ShinL = V(0.75f) };
    /// <summary>
    /// Both knees deeply bent and the body 0.16 lower. Serves to gather before a jump, to land
    /// after it and to duck.
    /// </summary>
    internal static readonly Stance Crouch = Stand with { Lift = V(0f, -0.16f), ThighR = V(-0.75f, 0f, 0.2f), ShinR = V(1.25f),
        ThighL = V(-0.95f, 0f, -0.2f), ShinL = V(1.3f) };
    /// <summary>
    /// The top of a jump, 0.75 up with the legs drawn in. Some heroes replace the height, Grumm
    /// with 1.1, Zuri and Ember with 0.3.
    /// </summary>
    internal static readonly Stance Leap = Stand with { Lift = V(0f, 0.75f, 0.1f), ThighR = V(-0.9f, 0f, 0.15f), ShinR = V(1.5f),
        ThighL = V(-0.3f, 0f, -0.15f), ShinL = V(1.1f) };

    /// <param name="Floats">Without steps, on a cloud or a gown.</param>
    /// <param name="Beat">Seconds of a breath.</param>
    /// <param name="Pace">Units a second for which the steps are made.</param>
    internal sealed record Acting(Stance Guard, Clip Attack, Clip Active, Clip Passive, float Beat = 1.5f, bool Floats = false, float Pace = WalkSpeed);

    /// <summary>Back, out, and home again. The effect comes when he is out.</summary>
    internal static PoseTrack Act(string name, Stance guard, float back, float strike, float hold, float end, Stance drawn, Stance struck) => new(name,
        new(0f, guard), new(back, drawn, Ease.OutCubic), new(strike, struck, Ease.InQuad), new(hold, struck), new(end, guard))
    { Events = [(strike, AbilityEventReceiver.Impact), (end - 0.02f, AbilityEventReceiver.Complete)] };

    /// <summary>The same with a moment in the air before the blow.</summary>
    internal static PoseTrack Act(string name, Stance guard, float back, float high, float strike, float hold, float end, Stance drawn, Stance top,
        Stance struck) => new(name,
        new(0f, guard), new(back, drawn, Ease.OutCubic), new(high, top, Ease.OutCubic), new(strike, struck, Ease.InCubic), new(hold, struck), new(end, guard))
    { Events = [(strike, AbilityEventReceiver.Impact), (end - 0.02f, AbilityEventReceiver.Complete)] };

    /// <summary>
    /// The builders run once, here, and not at each request. A hero without an entry makes Guard
    /// and Of throw a KeyNotFoundException, so a new rig needs a line here as well.
    /// </summary>
    private static readonly Dictionary<string, Acting> ByMesh = new()
    {
        [HeroRigs.Tuck] = Tuck(), [HeroRigs.Maribel] = Maribel(), [HeroRigs.Grumm] = Grumm(), [HeroRigs.Pip] = Pip(), [HeroRigs.Willow] = Willow(),
        [HeroRigs.Kaida] = Kaida(), [HeroRigs.Zuri] = Zuri(), [HeroRigs.Rivet] = Rivet(), [HeroRigs.Oskar] = Oskar(), [HeroRigs.Brine] = Brine(),
        [HeroRigs.Ember] = Ember(), [HeroRigs.Astra] = Astra(), [HeroRigs.Voltan] = Voltan(), [HeroRigs.Nocturne] = Nocturne(),
    };

    /// <summary>
    /// Finished Motions by mesh name. Figures with the same mesh share one, which works because the
    /// clips get the pose and the time handed in and the guard is only read.
    /// </summary>
    private static readonly Dictionary<string, Motions> Made = [];

    /// <summary>How a hero stands when nothing happens; also for his portrait.</summary>
    public static Stance Guard(string mesh) => ByMesh[mesh].Guard;

    /// <summary>
    /// Needs a mesh that ByMesh knows and for which Rigs has a skeleton. When a lookup throws,
    /// nothing is stored, and the next call tries again.
    /// </summary>
    public static Motions Of(string mesh)
    {
        // The skeleton and the clips are needed only for the first request of a mesh.
        if (Made.TryGetValue(mesh, out var known)) return known;
        // The assignment also yields the value, so the caller gets the very object that later
        // calls will find.
        return Made[mesh] = Make(ByMesh[mesh], Rigs.Of(mesh).Skeleton, Walking);
    }

    /// <summary>
    /// Serves heroes and marsh folk. The switch comes in as a name because theirs differ: "walking"
    /// here, "Walking" there.
    /// </summary>
    internal static Motions Make(Acting acting, Skeleton joints, string walking)
    {
        // A floating hero drifts and needs no skeleton; the others need the height of their hips
        // for the length of a step.
        Clip idle = Idle(acting), walk = acting.Floats ? Drift(acting) : Walk(acting, joints);
        // The function chooses between idle and walk by the animator's switch. The clips after it
        // are the ones with a trigger name; flinch and fall are built from the hero's own guard,
        // so they start where he stands.
        return new Motions(a => a.GetBool(walking) ? walk : idle, acting.Attack, acting.Active, acting.Passive, Flinch(acting.Guard),
            Fall(acting), Cheering(acting));
    }

    // Shared

    private static PoseClip Idle(Acting acting) => new("idle", acting.Beat, (p, time) =>
    {
        // First the guard, then small offsets on top, so the same breathing fits any hero.
        acting.Guard.WriteTo(p);
        // One full wave for each Beat, which is also the length of the clip, so the end meets the
        // beginning.
        var (swing, across) = MathF.SinCos(time / acting.Beat * MathF.Tau);
        // Between 0 and 0.1 above the guard: a floating hero bobs upwards from it and does not
        // sink below it.
        if (acting.Floats) p.Lift.Y += 0.05f + 0.05f * swing;
        else
        {
            // Breathes in the knees
            p.Lift.Y -= 0.012f + 0.012f * swing;
            // Both legs alike, as the body sinks straight down, by 0 to 0.024.
            for (var side = 0; side < 2; side++)
            {
                // Thigh forward by 0 to 0.06, in time with the sinking of the body.
                p.Turn[Bone.Thigh(side)].X -= 0.03f + 0.03f * swing;
                // Twice the turn of the thigh, the other way. With thigh and shin of about equal
                // length this keeps the foot under the hip while the knee bends.
                p.Turn[Bone.Shin(side)].X += 0.06f + 0.06f * swing;
            }
        }
        // The nod follows the sine, turn and tilt the cosine a quarter of a wave apart, so the
        // chest circles a little instead of rocking.
        p.Turn[Bone.Chest] += V(0.03f * swing, 0.04f * across, 0.015f * across);
        // Nod and turn go against those of the chest, 0.02 against 0.03 and 0.05 against 0.04,
        // which keeps the gaze nearly steady.
        p.Turn[Bone.Head] += V(-0.02f * swing, -0.05f * across, 0.03f * across);
        // Side 0 gets a positive Z like ArmR in the stances, side 1 a negative one like ArmL.
        for (var side = 0; side < 2; side++)
        {
            // With opposite signs about Z the arms open and close together; with the same sign
            // both would sway to one side.
            p.Turn[Bone.UpperArm(side)] += V(0.05f * across, 0f, side == 0 ? 0.03f * swing : -0.03f * swing);
            // The forearms move with the breath and not with the slower-looking sway of the upper
            // arms, so the elbows give a little.
            p.Turn[Bone.LowerArm(side)].X += 0.05f * swing;
        }
    })
    { Loops = true };

    /// <summary>
    /// Makes a walk whose steps fit the leg and the pace. Pace must be above zero, since the length
    /// of the clip is divided by it.
    /// </summary>
    private static PoseClip Walk(Acting acting, Skeleton joints)
    {
        // The largest swing of a thigh from its middle, in radians. It enters both the stride and
        // the pose, so the two stay matched when it is changed.
        const float legs = 0.75f;
        // Seconds for two steps. A leg of hip height h covers 2h·sin(0.75) in a step, twice that
        // in two, and the way divided by the pace is the time; the last factor makes it a tenth
        // longer. With hips at 0.5 and a pace of 4 that is 4 × 0.5 × 0.68 / 4 × 1.1, about 0.375
        // seconds. Half the pace doubles it.
        var stride = 4f * joints.HipJoint.Y * MathF.Sin(legs) / acting.Pace * 1.1f;
        return new PoseClip("walk", stride, (p, time) =>
        {
            // Of the guard mainly the arms remain, with what they hold. Lift, hips, chest, head
            // and legs are set anew below.
            acting.Guard.WriteTo(p);
            // Sine for how far the legs are apart, cosine for how they pass each other: when one
            // is at its peak the other is zero.
            var (swing, across) = MathF.SinCos(time / stride * MathF.Tau);
            // Lowest, at -0.03, when the feet are farthest apart, and highest, at 0.03, when the
            // legs pass. The absolute value gives two rises in a stride, one for each step.
            p.Lift = V(0f, 0.06f * MathF.Abs(across) - 0.03f);
            // The hips turn with the legs. Their turns and those of chest and head below belong
            // together and should be changed as a set.
            p.Turn[Bone.Hips] = V(0.08f, 0.14f * swing, 0.04f * across);
            // Turns against the hips and by more, so that the shoulders go the other way.
            p.Turn[Bone.Chest] = V(0.12f, -0.24f * swing, -0.06f * across);
            // Cancels the rest: about Y 0.14 - 0.24 + 0.1 = 0 and about Z 0.04 - 0.06 + 0.02 = 0.
            // About X only 0.04 is left, so he leans forward with his face level.
            p.Turn[Bone.Head] = V(-0.16f, 0.1f * swing, 0.02f * across);
            for (var side = 0; side < 2; side++)
            {
                // The other leg is half a stride behind, which for sine and cosine is the same as
                // changing both signs.
                var (leg, passing) = side == 0 ? (swing, across) : (-swing, -across);
                // From -0.85 in front to 0.65 behind. The constant 0.1 shifts the whole swing
                // forward.
                p.Turn[Bone.Thigh(side)] = V(-legs * leg - 0.1f);
                // The knee bends, up to 1.17, while the leg comes forward, and keeps its 0.22
                // while the foot goes back along the ground. Without the maximum it would bend the
                // wrong way in that half.
                p.Turn[Bone.Shin(side)] = V(0.22f + 0.95f * MathF.Max(0f, passing));
                // Added to the guard, so a weapon stays as it is carried. The arm goes back while
                // the leg of its side goes forward.
                p.Turn[Bone.UpperArm(side)].X += 0.3f * leg;
            }
        })
        { Loops = true };
    }

    /// <summary>Leans into the way and trails behind himself.</summary>
    private static PoseClip Drift(Acting acting) => new("walk", 1f, (p, time) =>
    {
        // Here the guard stays whole, legs included, because the rest only adds to it.
        acting.Guard.WriteTo(p);
        // The clip is one second long, so a single wave fits without a factor. Neither Pace nor
        // the skeleton plays a part.
        var swing = MathF.Sin(time * MathF.Tau);
        // Between 0.06 and 0.14 above the guard, so setting off also lifts him a little.
        p.Lift.Y += 0.1f + 0.04f * swing;
        // The greater part of the lean lies in the hips and takes the whole body with it.
        p.Turn[Bone.Hips] += V(0.22f, 0f, 0.04f * swing);
        p.Turn[Bone.Chest] += V(0.08f);
        // Takes back most of 0.22 + 0.08, so he leans forward and still looks where he goes.
        p.Turn[Bone.Head] += V(-0.24f);
        // A positive X swings the arm back: both trail, on top of whatever the guard does with
        // them.
        p.Turn[Bone.UpperArm(0)].X += 0.25f;
        p.Turn[Bone.UpperArm(1)].X += 0.25f;
    })
    { Loops = true };

    /// <summary>
    /// A jolt of chest and head, given as offsets to the guard so that it fits each hero. It is out
    /// after 0.06 seconds and over after 0.26; arms and legs keep their place.
    /// </summary>
    private static PoseTrack Flinch(Stance guard) => new(Hit,
        new(0f, guard), new(0.06f, guard with { Chest = guard.Chest + V(-0.3f, 0.2f), Head = guard.Head + V(-0.3f, 0.2f),
            Lift = guard.Lift + V(0f, -0.02f, -0.06f) }, Ease.OutCubic), new(0.26f, guard));

    /// <summary>Sinks on his knees and lies down: heroes are tired, not dead.</summary>
    private static PoseTrack Fall(Acting acting)
    {
        // A floating hero is thrown up a little, then sinks 0.25 below his middle and folds
        // forward. His legs stay as in the guard, as there are no knees to sink on.
        if (acting.Floats)
            return new PoseTrack(Death, new(0f, acting.Guard),
                new(0.3f, acting.Guard with { Lift = V(0f, 0.15f, -0.1f), Hips = V(-0.4f), Chest = V(-0.3f), Head = V(-0.5f), ArmR = V(-0.4f, 0f, 1f),
                    ForeR = V(-0.3f), ArmL = V(-0.4f, 0f, -1f), ForeL = V(-0.3f) }, Ease.OutCubic),
                new(0.85f, acting.Guard with { Lift = V(0f, -0.25f), Hips = V(0.35f), Chest = V(0.75f), Head = V(0.6f), ArmR = V(-0.3f, 0f, 0.15f),
                    ForeR = V(-0.2f), ArmL = V(-0.3f, 0f, -0.15f), ForeL = V(-0.2f) }, Ease.InQuad))
            { HoldsEnd = true };
        // From the third key on the poses are made from nothing and not from the guard, so all
        // walkers kneel and lie alike, whatever their stance. The hips' -1.5 is nearly a quarter
        // turn and lays him down. HoldsEnd keeps him there when the track has run out.
        return new PoseTrack(Death, new(0f, acting.Guard),
            new(0.12f, acting.Guard with { Lift = V(0f, 0f, -0.12f), Chest = V(-0.45f, 0.3f), Head = V(-0.5f), ArmR = V(-0.5f, 0f, 0.9f),
                ArmL = V(-0.5f, 0f, -0.9f) }, Ease.OutCubic),
            new(0.45f, new() { Lift = V(0f, -0.24f), Hips = V(0.1f), Chest = V(0.4f), Head = V(0.4f), ArmR = V(-0.2f, 0f, 0.2f), ArmL = V(-0.2f, 0f, -0.2f),
                ThighR = V(-0.35f, 0f, 0.1f), ShinR = V(1.8f), ThighL = V(-0.35f, 0f, -0.1f), ShinL = V(1.8f) }, Ease.InQuad),
            new(0.95f, new() { Lift = V(0f, -0.42f, 0.1f), Hips = V(-1.5f), Head = V(0.15f, 0.5f), ArmR = V(-0.1f, 0f, 1.1f), ForeR = V(-0.3f),
                ArmL = V(0.1f, 0f, -0.9f), ForeL = V(-0.5f), ThighR = V(0f, 0f, 0.25f), ShinR = V(0.1f), ThighL = V(-0.3f, 0f, -0.2f), ShinL = V(0.5f) },
                Ease.InQuad))
        { HoldsEnd = true };
    }

    /// <summary>
    /// Jumps for joy every 0.8 seconds. The clip knows no pace and no target, and it repeats as
    /// long as it is played.
    /// </summary>
    private static PoseClip Cheering(Acting acting) => new(Cheer, 0.8f, (p, time) =>
    {
        // Matters mostly for floating heroes, who keep the legs of their guard; for walkers the
        // joints that are set below replace it.
        acting.Guard.WriteTo(p);
        // The positive half is the jump, the negative one the landing.
        var swing = MathF.Sin(time / 0.8f * MathF.Tau);
        // Splits the wave into two parts of which at most one is above zero, so a leap and a bend
        // of the knees do not overlap.
        var (air, low) = (MathF.Max(0f, swing), MathF.Max(0f, -swing));
        // At 0.2 seconds he is 0.28 up, at 0.6 seconds 0.1 down. Floating heroes do not dip, since
        // their knees would not bend with it.
        p.Lift = V(0f, 0.28f * air - (acting.Floats ? 0f : 0.1f * low));
        // Hips and chest each turn by the same amount, so the shoulders turn twice as far as the
        // hips.
        p.Turn[Bone.Hips] = p.Turn[Bone.Chest] = V(0f, 0.08f * swing);
        // Looks up only in the air.
        p.Turn[Bone.Head] = V(-0.2f * air);
        for (var side = 0; side < 2; side++)
        {
            // Arms overhead, a little higher in the air, and spread to opposite sides by the sign
            // of Z.
            p.Turn[Bone.UpperArm(side)] = V(-2.6f - 0.3f * air, 0f, side == 0 ? 0.35f : -0.35f);
            // The elbow opens from -0.5 to -0.1 at the top of the jump: the fists are pushed
            // upwards.
            p.Turn[Bone.LowerArm(side)] = V(-0.5f + 0.4f * air);
            // The legs were written with the guard and stay that way.
            if (acting.Floats) continue;
            // Bends only in the landing half, from -0.08 to -0.53, with the feet slightly apart.
            p.Turn[Bone.Thigh(side)] = V(-0.45f * low - 0.08f, 0f, side == 0 ? 0.12f : -0.12f);
            // Follows the thigh, from 0.12 to 0.92, so that the feet stay below him while the body
            // dips.
            p.Turn[Bone.Shin(side)] = V(0.8f * low + 0.12f);
        }
    })
    { Loops = true };

    // Each for himself. What a fist holds points forward while the arm hangs: a blow ends with the arm low and the body bent.

    private static Acting Tuck()
    {
        // Side on, the lid arm in front. As in most guards here, the head turns back by about what
        // hips and chest turn away, 0.3 against -0.28, so that he looks at his foe.
        var g = Stand with { Hips = V(0f, 0.3f), Chest = V(0.05f), Head = V(-0.03f, -0.28f), ArmR = V(0.25f, 0f, 0.18f), ForeR = V(-1.05f),
            ArmL = V(-0.55f, -0.15f, -0.12f), ForeL = V(-1f) };
        // The numbers after the guard are the times of Act: drawn, struck, held until, and end.
        // The attack lands at 0.32 and completes at 0.66, 0.02 before its end. The longer call for
        // the active skill has a time and a stance for the top of the jump as well, and lands at
        // 0.6, with the 0.35 forward that the landing pose adds. The passive one holds its pose
        // from 0.34 to 0.7.
        return new(g,
            Act(Attack, g, 0.2f, 0.32f, 0.42f, 0.68f,
                g with { Hips = V(0f, 0.6f), Chest = V(-0.15f, 0.4f), Head = V(0f, -0.9f), ArmR = V(-2.5f, 0f, 0.25f), ForeR = V(-0.9f) },
                Lunge with { Hips = V(0.1f, -0.2f), Chest = V(0.35f, -0.5f), Head = V(-0.3f, 0.6f), ArmR = V(-0.75f, 0f, 0f), ForeR = V(-0.1f),
                    ArmL = V(0.2f, 0f, -0.4f), ForeL = V(-1.1f) }),
            // Jumps, and brings the whole kitchen down
            Act(Active, g, 0.18f, 0.42f, 0.6f, 0.78f, 1.15f,
                Crouch with { Chest = V(0.3f), Head = V(-0.3f), ArmR = V(0.6f, 0f, 0.3f), ForeR = V(-0.6f), ArmL = V(0.6f, 0f, -0.3f), ForeL = V(-0.6f) },
                Leap with { Chest = V(-0.35f), Head = V(0f), ArmR = V(-3f, 0f, 0.1f), ForeR = V(-0.6f), ArmL = V(-2.8f, 0f, -0.1f), ForeL = V(-0.8f) },
                Crouch with { Lift = V(0f, -0.16f, 0.35f), Chest = V(0.6f), Head = V(-0.5f), ArmR = V(-0.85f), ForeR = V(-0.1f),
                    ArmL = V(-0.9f), ForeL = V(-0.2f) }),
            // Small behind the lid
            Act(Passive, g, 0.16f, 0.34f, 0.7f, 0.95f,
                Crouch with { Hips = V(0f, 0.35f), Chest = V(0.25f), Head = V(-0.15f, -0.3f), ArmL = V(-0.8f, 0f, 0.1f), ForeL = V(-1f),
                ArmR = V(0.4f, 0f, 0.2f), ForeR = V(-0.9f) },
                Crouch with { Lift = V(0f, -0.2f, 0.1f), Hips = V(0f, 0.35f), Chest = V(0.35f), Head = V(-0.05f, -0.3f), ArmL = V(-1.15f, 0.35f, 0.15f),
                    ForeL = V(-0.75f), ArmR = V(0.5f, 0f, 0.2f), ForeR = V(-0.9f) }), 1.1f);
    }

    private static Acting Maribel()
    {
        // Stands sideways with the left arm forward. Hips and chest turn 0.65 together, the head
        // -0.6 back.
        var g = Stand with { Hips = V(0f, 0.55f), Chest = V(0f, 0.1f), Head = V(0f, -0.6f), ArmL = V(-0.55f, -0.5f, -0.15f), ForeL = V(-0.8f),
            ArmR = V(0.1f, 0f, 0.25f), ForeR = V(-0.9f) };
        // The string hand at the cheek. Turns of 0.75 + 0.25 - 0.95 leave the head almost straight
        // ahead.
        var drawn = g with { Hips = V(0f, 0.75f), Chest = V(-0.05f, 0.25f), Head = V(0f, -0.95f), ArmL = V(-1.5f, -0.95f), ForeL = V(-0.05f),
            ArmR = V(-1.45f, 1.15f), ForeR = V(-2.35f) };
        // Differs from the drawn pose in the right arm and the chest alone. The left arm must not
        // move between the two, or the shot would seem to leave a swinging bow.
        var loosed = drawn with { ArmR = V(-1.2f, 1.7f), ForeR = V(-1.2f), Chest = V(-0.1f, 0.35f) };
        // Kneels on the right leg with the left one in front. The hips are taken from the drawn
        // pose because the arms are aimed from there.
        var low = Crouch with { Lift = V(0f, -0.26f), Hips = drawn.Hips, ThighR = V(0.1f, 0f, 0.1f), ShinR = V(1.7f),
            ThighL = V(-1.35f, 0f, -0.2f), ShinL = V(1.4f) };
        // Between drawn and loosed lie only 0.06 seconds, 0.07 for the active skill, so the string
        // snaps. The kneeling shot borrows head and arms from the standing one, and a correction
        // of the aim reaches both. She gives no Beat and breathes at the default 1.5.
        return new(g,
            Act(Attack, g, 0.34f, 0.4f, 0.5f, 0.72f, drawn, loosed),
            // From the knee, three at once
            Act(Active, g, 0.55f, 0.62f, 0.8f, 1.1f,
                low with { Chest = V(-0.25f, 0.25f), Head = drawn.Head, ArmL = drawn.ArmL, ForeL = drawn.ForeL, ArmR = drawn.ArmR, ForeR = drawn.ForeR },
            low with { Chest = V(-0.3f, 0.4f), Head = drawn.Head, ArmL = drawn.ArmL, ForeL = drawn.ForeL, ArmR = loosed.ArmR, ForeR = loosed.ForeR }),
            // Looks for the place where it hurts
            Act(Passive, g, 0.25f, 0.5f, 0.65f, 0.9f, g with { Chest = V(0.1f, -0.2f), Head = V(0f, -0.1f), ArmR = V(-2f, -0.2f, 0.2f), ForeR = V(-1.9f) },
                g with { Chest = V(0.15f, 0.2f), Head = V(0f, -1.1f), ArmR = V(-2f, -0.2f, 0.2f), ForeR = V(-1.9f) }));
    }

    private static Acting Grumm()
    {
        // The hammer rests on the shoulder
        var g = Stand with { Chest = V(0.04f, -0.1f), Head = V(0f, 0.08f), ArmR = V(-0.35f, 0f, 0.2f), ForeR = V(-2.15f),
            ArmL = V(0.05f, 0f, -0.35f), ForeL = V(-0.75f) };
        // The attack is a sweep: the chest goes from 0.7 to -0.9 about Y, Impact at 0.5. The jump
        // takes until 0.58 to reach its top and 0.22 more to land, and brings him 0.4 forward. For
        // the passive the right arm keeps the guard, so the hammer stays on his shoulder.
        return new(g,
            Act(Attack, g, 0.34f, 0.5f, 0.62f, 0.98f,
                g with { Hips = V(0f, 0.5f), Chest = V(0.1f, 0.7f), Head = V(0f, -0.9f), ArmR = V(-0.4f, 0.8f, 0.5f), ForeR = V(-0.5f),
                    ArmL = V(-0.6f, 0.3f), ForeL = V(-0.9f) },
                Lunge with { Lift = V(0f, -0.06f, 0.16f), Hips = V(0f, -0.6f), Chest = V(0.2f, -0.9f), Head = V(-0.1f, 1f), ArmR = V(-0.45f, 0f, 0.5f),
                    ForeR = V(-0.1f), ArmL = V(0.4f, 0f, -0.7f), ForeL = V(-0.5f) }),
            Act(Active, g, 0.24f, 0.58f, 0.8f, 1f, 1.45f,
                Crouch with { Chest = V(0.45f), Head = V(-0.4f), ArmR = V(0.5f, 0f, 0.4f), ForeR = V(-0.4f), ArmL = V(0.5f, 0f, -0.4f), ForeL = V(-0.4f) },
                Leap with { Lift = V(0f, 1.1f, 0.2f), Chest = V(-0.45f), Head = V(0.1f), ArmR = V(-3.1f, 0f, 0.1f), ForeR = V(-0.4f),
                    ArmL = V(-2.9f, 0f, 0.1f), ForeL = V(-0.6f) },
                Crouch with { Lift = V(0f, -0.14f, 0.4f), Chest = V(0.75f), Head = V(-0.6f), ArmR = V(-0.75f), ForeR = V(0f),
                    ArmL = V(-0.95f, 0.2f), ForeL = V(-0.1f) }),
            // Beats his own chest: come on
            Act(Passive, g, 0.2f, 0.42f, 0.6f, 0.9f, g with { Chest = V(-0.2f), Head = V(-0.2f), ArmL = V(-0.7f, 0f, -0.8f), ForeL = V(-1.2f) },
                g with { Chest = V(-0.3f, -0.15f), Head = V(-0.25f), ArmL = V(-0.75f, 0.5f, 0.1f), ForeL = V(-1.75f) }), 1.9f);
    }

    private static Acting Pip()
    {
        // A slight turn to the other side than the heroes who lead with the left shoulder, with a
        // tilted head.
        var g = Stand with { Hips = V(0f, -0.15f), Chest = V(0.02f), Head = V(0f, 0.12f, 0.06f), ArmR = V(0.2f, 0f, 0.3f), ForeR = V(-1f),
            ArmL = V(-0.25f, 0f, -0.4f), ForeL = V(-1.2f) };
        // Steadies the weapon: the right arm low and nearly stretched, the left one across the
        // body.
        var aim = g with { Hips = V(0f, -0.25f), Chest = V(0.1f, -0.1f), Head = V(0f, 0.3f, 0.12f), ArmR = V(-0.2f, -0.1f, 0.1f), ForeR = V(-0.15f),
            ArmL = V(-0.9f, 0.6f), ForeL = V(-0.9f) };
        // Whatever she fires throws her back
        var recoil = aim with { Lift = V(0f, 0.05f, -0.22f), Chest = V(-0.35f, -0.2f), Head = V(0.1f, 0.3f), ArmR = V(-0.6f, -0.1f, 0.15f), ForeR = V(-0.6f),
            ThighL = V(-0.7f, 0f, -0.1f) };
        // In the attack the recoil is reached 0.05 seconds after the aim ends, and Impact comes
        // with it at 0.27. The active skill gathers in a crouch until 0.5 and then uses the same
        // recoil, thrown farther: 0.35 back instead of 0.22, and 0.18 up. A breath of 0.9 seconds
        // is the shortest among the heroes.
        return new(g,
            Act(Attack, g, 0.22f, 0.27f, 0.34f, 0.62f, aim, recoil),
            Act(Active, g, 0.5f, 0.58f, 0.74f, 1.1f,
                Crouch with { Chest = V(0.3f), Head = V(-0.2f, 0.1f), ArmR = V(-0.3f), ForeR = V(-0.4f), ArmL = V(-1f, 0.5f), ForeL = V(-0.9f) },
            recoil with { Lift = V(0f, 0.18f, -0.35f), Chest = V(-0.6f), ThighR = V(-0.6f, 0f, 0.2f) }),
            // Sticks out her tongue and waves
            Act(Passive, g, 0.2f, 0.4f, 0.58f, 0.85f, g with { ArmL = V(-2.7f, 0f, -0.6f), ForeL = V(-0.3f), Head = V(0f, 0f, 0.2f) },
                g with { Lift = V(0f, 0.06f), ArmL = V(-2.7f, 0f, 0.1f), ForeL = V(-0.5f), Head = V(0.1f, 0f, -0.2f), Chest = V(0.15f, 0f, -0.1f) }), 0.9f);
    }

    private static Acting Willow()
    {
        // The legs are set anew and closer together than in Stand, for a quiet, upright figure.
        var g = Stand with { Hips = V(0f, 0.1f), Chest = V(-0.02f), Head = V(0.02f, -0.1f, 0.05f), ArmR = V(-0.05f, 0f, 0.14f), ForeR = V(-1.4f),
            ArmL = V(0.05f, 0f, -0.3f), ForeL = V(-0.7f), ThighR = V(0.05f, 0f, 0.05f), ShinR = V(0.08f), ThighL = V(-0.1f, 0f, -0.05f), ShinL = V(0.14f) };
        // Impact is at 0.38, 0.56 and 0.7. The passive turns the hips from -0.6 to 0.5 while the
        // arms spread, and its effect comes with the arms at their widest.
        return new(g,
            Act(Attack, g, 0.26f, 0.38f, 0.5f, 0.78f, g with { Chest = V(-0.15f, 0.35f), Head = V(0f, -0.3f), ArmR = V(-0.6f, 0.4f, 0.3f), ForeR = V(-1.7f) },
                g with { Lift = V(0f, 0f, 0.1f), Chest = V(0.2f, -0.35f), Head = V(-0.1f, 0.3f), ArmR = V(-1f, 0f, 0.05f), ForeR = V(-0.25f) }),
            // Lifts the seed with both hands and lets it go
            Act(Active, g, 0.36f, 0.56f, 0.72f, 1.1f,
                Crouch with { Lift = V(0f, -0.1f), Chest = V(0.35f), Head = V(0.1f), ArmR = V(-0.4f, 0f, 0.3f), ForeR = V(-1f), ArmL = V(-0.5f, 0.2f),
                ForeL = V(-0.5f) }, g with { Lift = V(0f, 0.08f, 0.08f), Chest = V(-0.2f), Head = V(-0.2f), ArmR = V(-1.9f, 0f, 0.3f), ForeR = V(-0.5f),
            ArmL = V(-2.1f, 0f, -0.25f), ForeL = V(-0.3f) }),
            // Turns once, arms wide, and it grows all round
            Act(Passive, g, 0.3f, 0.7f, 0.85f, 1.2f,
                g with { Hips = V(0f, -0.6f), ArmR = V(-0.6f, 0f, 0.7f), ForeR = V(-1.1f), ArmL = V(-0.6f, 0f, -0.7f), ForeL = V(-0.6f) },
                g with { Lift = V(0f, 0.1f), Hips = V(0f, 0.5f), Chest = V(-0.2f), Head = V(-0.25f, -0.4f), ArmR = V(-1f, 0f, 1.2f), ForeR = V(-0.8f),
                ArmL = V(-1f, 0f, -1.2f), ForeL = V(-0.3f) }), 2f);
    }

    private static Acting Kaida()
    {
        // Blade low and behind, ready to be drawn through
        var g = Stand with { Lift = V(0f, -0.05f), Hips = V(0f, 0.4f), Chest = V(0.1f, 0.1f), Head = V(-0.05f, -0.5f), ArmR = V(0.15f, 0f, 0.35f),
            ForeR = V(-0.75f), ArmL = V(-0.2f, 0.2f, -0.1f), ForeL = V(-0.9f), ThighR = V(0.35f, 0f, 0.14f), ShinR = V(0.2f),
            ThighL = V(-0.45f, 0f, -0.12f), ShinL = V(0.5f) };
        // The attack is the quickest of the heroes, Impact at 0.22 and over at 0.54. In the active
        // skill the slow ease does the waiting: after half of its 0.45 seconds Ease.OutCubic has
        // made 87.5 percent of the way, so the rest looks like standing still. The cut itself
        // takes 0.11 seconds and carries 0.5 forward.
        return new(g,
            Act(Attack, g, 0.14f, 0.22f, 0.32f, 0.54f,
                g with { Hips = V(0f, 0.7f), Chest = V(0.15f, 0.6f), Head = V(-0.05f, -1.2f), ArmR = V(0.1f, 0.7f, 0.5f), ForeR = V(-0.6f) },
                Lunge with { Hips = V(0.05f, -0.5f), Chest = V(0.2f, -0.8f), Head = V(-0.2f, 1.2f), ArmR = V(-0.75f, 0.3f, 0.4f), ForeR = V(-0.05f),
                    ArmL = V(0.5f, 0f, -0.7f), ForeL = V(-0.4f) }),
            // Stands still, longer than one likes. Then it is over.
            Act(Active, g, 0.45f, 0.56f, 0.86f, 1.15f,
                Crouch with { Lift = V(0f, -0.2f), Hips = V(0f, 0.9f), Chest = V(0.3f, 0.6f), Head = V(-0.1f, -1.35f), ArmR = V(0.1f, -0.8f, -0.2f),
                    ForeR = V(-1.1f), ArmL = V(-0.2f, 0.4f), ForeL = V(-1.2f) },
                Lunge with { Lift = V(0f, -0.14f, 0.5f), Hips = V(0.1f, -0.8f), Chest = V(0.1f, -0.7f), Head = V(-0.15f, 1.3f), ArmR = V(-1.1f, 0.9f, 0.5f),
                    ForeR = V(0f), ArmL = V(0.6f, 0f, -0.9f), ForeL = V(-0.3f) }),
            // Touches the brim
            Act(Passive, g, 0.22f, 0.45f, 0.62f, 0.88f, g with { Head = V(0.25f, -0.5f), ArmL = V(-1.9f, 0.2f, -0.1f), ForeL = V(-1.4f) },
                g with { Head = V(0.05f, -0.5f), Chest = V(0f, 0.1f), ArmL = V(-2.1f, 0.1f, -0.2f), ForeL = V(-1.2f), ArmR = V(-0.7f, 0.3f, 0.4f),
                ForeR = V(-0.9f) }), 2.2f);
    }

    private static Acting Zuri()
    {
        // The staff side rests, since the left arm throws in the attack. The thighs are spread
        // wider than in Stand, and the shins are kept from it.
        var g = Stand with { Hips = V(0f, -0.2f), Chest = V(0.02f, -0.05f, 0.04f), Head = V(0f, 0.2f, -0.04f), ArmR = V(0.05f, 0f, 0.2f), ForeR = V(-1.45f),
            ArmL = V(0.15f, 0f, -0.45f), ForeL = V(-1.25f), ThighR = V(0.05f, 0f, 0.16f), ThighL = V(-0.2f, 0f, -0.16f) };
        // The attack is one throw with one Impact, at 0.3. For the active skill hips and chest
        // wind up by 1.7 and unwind to -1.2, which drives the right arm. The dance goes from a
        // crouch to a low leap of 0.3; its Impact is at the top, at 0.46, not at a landing.
        return new(g,
            // Darts from the left hand: flick, flick, flick
            Act(Attack, g, 0.2f, 0.3f, 0.4f, 0.64f, g with { Chest = V(0f, -0.7f), Head = V(0f, 0.7f), ArmL = V(-1.5f, 1.1f), ForeL = V(-1.9f) },
                g with { Lift = V(0f, 0f, 0.1f), Chest = V(0.1f, 0.45f), Head = V(0f, -0.35f), ArmL = V(-1.5f, -0.4f), ForeL = V(-0.05f) }),
            // The whole body is the sling
            Act(Active, g, 0.42f, 0.6f, 0.74f, 1.1f,
                g with { Lift = V(0f, -0.05f, -0.1f), Hips = V(0f, 0.9f), Chest = V(-0.25f, 0.8f), Head = V(0f, -1.4f), ArmR = V(-1.5f, 0.8f, 0.3f),
                ForeR = V(-0.4f), ArmL = V(-1.3f, -1.2f), ForeL = V(-0.2f), ThighL = V(-1.1f, 0f, -0.1f), ShinL = V(0.9f) },
                Lunge with { Hips = V(0.1f, -0.5f), Chest = V(0.35f, -0.7f), Head = V(-0.3f, 1f), ArmR = V(-1f, -0.3f, 0.1f), ForeR = V(0f),
                    ArmL = V(0.6f, 0f, -0.6f), ForeL = V(-0.6f) }),
            // A step of the hunters' dance
            Act(Passive, g, 0.22f, 0.46f, 0.6f, 0.9f,
                Crouch with { Chest = V(0.2f, 0f, 0.2f), Head = V(0f, 0f, -0.2f), ArmR = V(-0.8f, 0f, 1f), ForeR = V(-1.2f), ArmL = V(-0.8f, 0f, -1f),
                ForeL = V(-1.2f) }, Leap with { Lift = V(0f, 0.3f), Chest = V(-0.2f, 0f, -0.1f), Head = V(-0.3f), ArmR = V(-2.6f, 0f, 0.5f), ForeR = V(-0.4f),
                ArmL = V(-2.6f, 0f, -0.5f), ForeL = V(-0.4f) }), 1.2f);
    }

    private static Acting Rivet()
    {
        // Thighs and shins are set to zero X, so he stands on straight legs, stiffer than the
        // others.
        var g = Stand with { Chest = V(0.03f), ArmR = V(-0.1f, 0f, 0.18f), ForeR = V(-0.75f), ArmL = V(0.1f, 0f, -0.25f), ForeL = V(-0.6f),
            ThighR = V(0f, 0f, 0.1f), ShinR = V(0f), ThighL = V(0f, 0f, -0.1f), ShinL = V(0f) };
        // The forearm makes up for the rest of the raised arm: -0.9 and -0.62 together are about a
        // quarter turn, which brings the barrel level.
        var aim = g with { Chest = V(0.05f, -0.15f), Head = V(0f, 0.15f), ArmR = V(-0.9f, -0.1f, 0.05f), ForeR = V(-0.62f) };
        // The active skill is keyed by hand, since Act knows only one drawn pose and here the body
        // shakes from side to side, 0.04 each way, between 0.3 and 0.54. Its events are therefore
        // written out too: Impact has to match the recoil key at 0.62, and Complete is 0.02 before
        // the end, as Act would set it. Moving a key means moving its event.
        return new(g,
            Act(Attack, g, 0.24f, 0.28f, 0.34f, 0.66f, aim,
                aim with { Lift = V(0f, 0f, -0.12f), Chest = V(-0.18f, -0.05f), ArmR = V(-1.05f, 0f, 0.1f), ForeR = V(-0.85f) }),
            // The boiler shakes first
            new PoseTrack(Active, new(0f, g), new(0.3f, aim with { Lift = V(0f, -0.08f), Chest = V(0.2f, -0.2f) }, Ease.OutCubic),
                new(0.38f, aim with { Lift = V(0.04f, -0.06f), Chest = V(0.16f, -0.1f, 0.05f) }),
            new(0.46f, aim with { Lift = V(-0.04f, -0.06f), Chest = V(0.16f, -0.2f, -0.05f) }),
            new(0.54f, aim with { Lift = V(0.04f, -0.06f), Chest = V(0.16f, -0.1f, 0.05f) }),
                new(0.62f, aim with { Lift = V(0f, 0f, -0.3f), Chest = V(-0.3f), ThighL = V(-0.4f, 0f, -0.1f) }, Ease.OutCubic),
                    new(1f, aim with { Lift = V(0f, 0f, -0.34f), Chest = V(-0.26f), ThighL = V(-0.4f, 0f, -0.1f) }), new(1.35f, g))
            { Events = [(0.62f, AbilityEventReceiver.Impact), (1.33f, AbilityEventReceiver.Complete)] },
            // Pulls everything in and lets off steam
            Act(Passive, g, 0.25f, 0.5f, 0.66f, 0.95f,
                g with { Lift = V(0f, -0.1f), Head = V(0.2f), ArmR = V(-0.4f, 0.6f, -0.1f), ForeR = V(-1.4f), ArmL = V(-0.4f, -0.6f, 0.1f), ForeL = V(-1.4f) },
                g with { Lift = V(0f, 0.1f), Head = V(-0.15f), ArmR = V(0f, 0f, 1f), ForeR = V(-0.5f), ArmL = V(0f, 0f, -1f), ForeL = V(-0.5f) }), 1f);
    }

    private static Acting Oskar()
    {
        // Broad and bent forward, both arms alike and away from the body.
        var g = Stand with { Chest = V(0.12f), Head = V(-0.08f), ArmR = V(-0.15f, 0f, 0.28f), ForeR = V(-0.75f), ArmL = V(-0.15f, 0f, -0.28f),
            ForeL = V(-0.75f), ThighR = V(0f, 0f, 0.12f), ThighL = V(-0.12f, 0f, -0.12f) };
        // The active skill takes Stand and not Leap for its top, so he rises by 0.2 with his legs
        // stretched instead of drawing them in. Both fists land at 0.72. The roar starts at 0.45
        // and is held until 0.85, while the breath of 2.3 seconds makes him look heavy at rest.
        return new(g,
            // A paw as large as a door
            Act(Attack, g, 0.32f, 0.45f, 0.58f, 0.95f,
                g with { Hips = V(0f, 0.4f), Chest = V(-0.05f, 0.7f), Head = V(0f, -0.9f), ArmR = V(-1.5f, 0.9f, 0.2f), ForeR = V(-0.7f) },
            Lunge with { Lift = V(0f, -0.05f, 0.2f), Hips = V(0f, -0.4f), Chest = V(0.3f, -0.8f), Head = V(-0.2f, 1f), ArmR = V(-1.2f, -0.5f), ForeR = V(-0.3f),
                ArmL = V(0.4f, 0f, -0.6f), ForeL = V(-0.6f) }),
            // Up on his toes, and down with both fists
            Act(Active, g, 0.2f, 0.55f, 0.72f, 0.95f, 1.4f,
                Crouch with { Chest = V(0.3f), Head = V(-0.3f), ArmR = V(0.4f, 0f, 0.5f), ArmL = V(0.4f, 0f, -0.5f), ForeR = V(-0.5f), ForeL = V(-0.5f) },
                Stand with { Lift = V(0f, 0.2f), Chest = V(-0.45f), Head = V(-0.4f), ArmR = V(-2.9f, 0f, 0.35f), ForeR = V(-0.5f),
                    ArmL = V(-2.9f, 0f, -0.35f), ForeL = V(-0.5f) },
                Crouch with { Lift = V(0f, -0.18f, 0.1f), Chest = V(0.8f), Head = V(-0.8f), ArmR = V(-1f, 0f, 0.15f), ForeR = V(-0.1f),
                    ArmL = V(-1f, 0f, -0.15f), ForeL = V(-0.1f) }),
            // Roars
            Act(Passive, g, 0.25f, 0.45f, 0.85f, 1.15f,
                g with { Chest = V(0.35f), Head = V(0.2f), ArmR = V(-0.6f, 0.3f), ArmL = V(-0.6f, -0.3f), ForeR = V(-1.2f), ForeL = V(-1.2f) },
                g with { Lift = V(0f, 0.04f, 0.05f), Chest = V(-0.25f), Head = V(-0.45f), ArmR = V(-0.2f, 0f, 1.1f), ForeR = V(-0.9f),
                ArmL = V(-0.2f, 0f, -1.1f), ForeL = V(-0.9f) }), 2.3f);
    }

    private static Acting Brine()
    {
        // The right arm carries the weight in front, the left one is kept behind the back with a
        // bent elbow.
        var g = Stand with { Hips = V(0f, -0.15f), Chest = V(0f, -0.05f), Head = V(0f, 0.18f), ArmR = V(-0.2f, 0f, 0.15f), ForeR = V(-1.65f),
            ArmL = V(0.35f, 0f, -0.45f), ForeL = V(-1.5f) };
        // The attack is a full swing with Impact at 0.46. For the active skill he points with the
        // left arm and keeps the right one as in the guard; the pose is held from 0.5 to 0.85,
        // beginning with Impact.
        return new(g,
            Act(Attack, g, 0.32f, 0.46f, 0.6f, 0.98f,
                g with { Hips = V(0f, 0.4f), Chest = V(-0.1f, 0.7f), Head = V(0f, -0.9f), ArmR = V(-1.6f, 0.7f, 0.3f), ForeR = V(-0.8f) },
            Lunge with { Lift = V(0f, -0.06f, 0.2f), Hips = V(0f, -0.5f), Chest = V(0.35f, -0.8f), Head = V(-0.25f, 1.1f), ArmR = V(-0.65f, 0f, 0.3f),
                ForeR = V(-0.1f), ArmL = V(0.4f, 0f, -0.5f), ForeL = V(-0.8f) }),
            // Points at the spot. His ship does the rest.
            Act(Active, g, 0.3f, 0.5f, 0.85f, 1.2f, g with { Chest = V(-0.15f, 0.3f), Head = V(-0.1f, -0.1f), ArmL = V(-2.7f, 0f, -0.3f), ForeL = V(-0.7f) },
                g with { Lift = V(0f, -0.04f, 0.16f), Chest = V(0.2f, 0.35f), Head = V(0f, -0.3f), ArmL = V(-1.5f, -0.35f), ForeL = V(0f),
                ThighL = V(-0.6f, 0f, -0.1f), ShinL = V(0.5f) }),
            // Anchor's up
            Act(Passive, g, 0.25f, 0.48f, 0.7f, 1f, g with { Lift = V(0f, -0.08f), Chest = V(0.25f), ArmR = V(0f, 0f, 0.3f), ForeR = V(-1.2f) },
                g with { Lift = V(0f, 0.04f), Chest = V(-0.15f), Head = V(-0.2f, 0.1f), ArmR = V(-2.4f, 0f, 0.5f), ForeR = V(-0.5f) }), 1.8f);
    }

    private static Acting Ember()
    {
        // A wide, low stance with the shaft upright in the right hand. All leg joints are given
        // here, so Stand's legs have no part in it.
        var g = Stand with { Lift = V(0f, -0.05f), Hips = V(0f, -0.15f), Chest = V(0.1f, -0.05f), Head = V(-0.06f, 0.18f), ArmR = V(0.05f, 0f, 0.12f),
            ForeR = V(-1.35f), ArmL = V(-0.2f, 0f, -0.4f), ForeL = V(-1f), ThighR = V(0.2f, 0f, 0.16f), ShinR = V(0.2f),
            ThighL = V(-0.35f, 0f, -0.16f), ShinL = V(0.4f) };
        // Through the attack the right arm keeps a Z of about 0.7, away from the body, which
        // leaves the long weapon room to go round. The breath holds its pose from 0.64 to 1.25,
        // but Impact is raised once, at its start. The passive leaps by 0.3 and takes effect at
        // the top.
        return new(g,
            // The halberd goes once all round
            Act(Attack, g, 0.28f, 0.42f, 0.52f, 0.86f,
                g with { Hips = V(0f, 0.5f), Chest = V(0f, 0.8f), Head = V(0f, -1.1f), ArmR = V(-0.2f, 0.7f, 0.7f), ForeR = V(-0.3f) },
            Lunge with { Lift = V(0f, -0.06f, 0.18f), Hips = V(0f, -0.6f), Chest = V(0.15f, -0.9f), Head = V(-0.1f, 1.2f), ArmR = V(-0.35f, 0.1f, 0.75f),
                ForeR = V(0f), ArmL = V(0.5f, 0f, -0.8f), ForeL = V(-0.5f) }),
            // Breathes in. Breathes out.
            Act(Active, g, 0.5f, 0.64f, 1.25f, 1.6f,
                g with { Lift = V(0f, 0.02f, -0.1f), Chest = V(-0.4f), Head = V(-0.45f), ArmR = V(0.5f, 0f, 0.7f), ForeR = V(-0.8f), ArmL = V(0.5f, 0f, -0.7f),
                ForeL = V(-0.8f) }, Lunge with { Lift = V(0f, -0.12f, 0.12f), Chest = V(0.45f), Head = V(-0.25f), ArmR = V(0.6f, 0f, 0.6f), ForeR = V(-0.5f),
            ArmL = V(0.6f, 0f, -0.6f), ForeL = V(-0.5f) }),
            Act(Passive, g, 0.24f, 0.48f, 0.7f, 1f,
                Crouch with { Chest = V(0.35f), Head = V(-0.2f), ArmR = V(0.1f, 0f, 0.3f), ForeR = V(-1f), ArmL = V(-0.4f, 0.4f), ForeL = V(-1.4f) },
                Leap with { Lift = V(0f, 0.3f), Chest = V(-0.25f), Head = V(-0.3f), ArmR = V(-2.2f, 0f, 0.5f), ForeR = V(-0.6f), ArmL = V(-0.9f, 0f, -1f),
                ForeL = V(-0.8f) }), 1.7f);
    }

    private static Acting Astra()
    {
        // Made from an empty stance and not from Stand, so no legs are spread: she floats, and the
        // clips that would move her legs are left out.
        var g = new Stance { Chest = V(-0.03f), Head = V(0.03f, 0.1f, 0.05f), ArmR = V(-0.05f, 0f, 0.1f), ForeR = V(-1.35f),
            ArmL = V(-0.3f, 0f, -0.5f), ForeL = V(-1.2f) };
        // The attack comes from the left hand and leaves the staff at rest. The active skill uses
        // the longer Act without a landing: up to 0.55 at 0.65 seconds, and still 0.2 high at
        // Impact, at 0.85. Floats is passed by name, which leaves Pace at its default; Drift does
        // not read it.
        return new(g,
            Act(Attack, g, 0.24f, 0.36f, 0.48f, 0.78f, g with { Chest = V(-0.1f, -0.5f), Head = V(0f, 0.5f), ArmL = V(-1.2f, 0.9f), ForeL = V(-1.6f) },
                g with { Lift = V(0f, 0f, 0.1f), Chest = V(0.1f, 0.4f), Head = V(0f, -0.35f), ArmL = V(-1.55f, -0.3f), ForeL = V(0f) }),
            // Rises, and brings the sky down with the staff
            Act(Active, g, 0.3f, 0.65f, 0.85f, 1.05f, 1.5f,
                g with { Chest = V(0.3f), Head = V(0.2f), ArmR = V(-0.1f, 0f, 0.2f), ArmL = V(-0.4f, 0.3f), ForeL = V(-1.2f) },
            g with { Lift = V(0f, 0.55f), Chest = V(-0.3f), Head = V(-0.4f), ArmR = V(-2.6f, 0f, 0.35f), ForeR = V(-0.2f), ArmL = V(-2.5f, 0f, -0.5f),
                ForeL = V(-0.2f) }, g with { Lift = V(0f, 0.2f), Chest = V(0.3f), Head = V(-0.1f), ArmR = V(-1f, 0f, 0.2f), ForeR = V(-0.3f),
            ArmL = V(-1.1f, 0f, -0.3f), ForeL = V(0f) }),
            // Draws a circle round her friends
            Act(Passive, g, 0.3f, 0.6f, 0.8f, 1.1f, g with { Hips = V(0f, -0.5f), ArmR = V(-0.8f, -0.6f, 0.2f), ForeR = V(-0.9f) },
                g with { Lift = V(0f, 0.1f), Hips = V(0f, 0.6f), Chest = V(0f, 0.3f), Head = V(0f, -0.8f), ArmR = V(-0.9f, 0.7f, 0.3f), ForeR = V(-0.5f),
                ArmL = V(-0.7f, 0f, -1f), ForeL = V(-0.3f) }), 2.6f, Floats: true);
    }

    private static Acting Voltan()
    {
        // No legs here either, as he floats on his cloud.
        var g = new Stance { Chest = V(0.03f), Head = V(-0.03f), ArmR = V(0.05f, 0f, 0.14f), ForeR = V(-1.35f), ArmL = V(0.1f, 0f, -0.4f), ForeL = V(-1f) };
        // Leans back with the right arm raised and the left one pointing at the target. Chest and
        // head turn by 0.6 against each other, so he keeps his eyes on it.
        var drawn = g with { Lift = V(0f, 0.08f, -0.1f), Chest = V(-0.3f, 0.6f), Head = V(0.1f, -0.6f), ArmR = V(-2.3f, 0.3f, 0.4f), ForeR = V(-0.9f),
            ArmL = V(-1.4f, -0.6f), ForeL = V(-0.2f) };
        // The same turn the other way: the right arm is out, the left one has swung back.
        var thrown = g with { Lift = V(0f, 0f, 0.15f), Chest = V(0.4f, -0.6f), Head = V(-0.3f, 0.6f), ArmR = V(-1f, -0.1f), ForeR = V(-0.05f),
            ArmL = V(0.4f, 0f, -0.5f), ForeL = V(-0.9f) };
        // The active skill builds on the two poses of the attack, higher and bent farther, so a
        // change to them shows in both. It reaches its top of 0.6 at 0.62 seconds and throws at
        // 0.8. In the passive both arms first spread and then cross, with opposite Y turns that
        // bring them in front of the chest.
        return new(g,
            Act(Attack, g, 0.26f, 0.38f, 0.48f, 0.8f, drawn, thrown),
            Act(Active, g, 0.3f, 0.62f, 0.8f, 0.98f, 1.4f,
                g with { Lift = V(0f, -0.1f), Chest = V(0.3f), Head = V(0.1f), ArmR = V(-0.2f, 0f, 0.2f), ArmL = V(-0.2f, 0f, -0.2f) },
            drawn with { Lift = V(0f, 0.6f, -0.1f), Chest = V(-0.45f, 0.4f), ArmR = V(-3f, 0f, 0.3f), ForeR = V(-0.3f), ArmL = V(-2.8f, 0f, -0.4f),
                ForeL = V(-0.3f) }, thrown with { Lift = V(0f, 0.05f, 0.3f), Chest = V(0.55f, -0.6f) }),
            // Folds his arms; the storm does not care who hits it
            Act(Passive, g, 0.25f, 0.5f, 0.85f, 1.1f, g with { ArmR = V(-0.5f, 0f, 0.9f), ArmL = V(-0.5f, 0f, -0.9f) },
                g with { Lift = V(0f, 0.06f), Chest = V(-0.15f), Head = V(-0.12f), ArmR = V(-0.75f, -0.55f, 0.1f), ForeR = V(-1.55f),
                ArmL = V(-0.75f, 0.55f, -0.1f), ForeL = V(-1.75f) }), 2.4f, Floats: true);
    }

    private static Acting Nocturne()
    {
        // Stooped, the right arm held away from the body for the lantern. The thighs are closer
        // together than in Stand, the shins are taken from it.
        var g = Stand with { Hips = V(0.05f, 0.15f), Chest = V(0.14f), Head = V(-0.05f, -0.15f, 0.08f), ArmR = V(-0.05f, 0f, 0.38f), ForeR = V(-1.3f),
            ArmL = V(-0.35f, 0.1f, -0.15f), ForeL = V(-1.5f), ThighR = V(0.1f, 0f, 0.05f), ThighL = V(-0.18f, 0f, -0.05f) };
        // The active skill is keyed by hand for the shaking, in which the left forearm goes
        // between about -1.4 and -1.8 until 0.44. Impact is at 0.74, with the arm thrown forward;
        // the next key lets it sink on until 0.9, so the throw does not stop dead. Complete is
        // 0.02 before the end, as in Act. In the passive the right arm lifts the lantern while he
        // bows, Impact at 0.5.
        return new(g,
            // From the wrist
            Act(Attack, g, 0.2f, 0.32f, 0.42f, 0.7f, g with { Chest = V(0.05f, -0.6f), Head = V(0f, 0.5f), ArmL = V(-1.1f, 0.9f), ForeL = V(-1.8f) },
                g with { Lift = V(0f, -0.02f, 0.1f), Chest = V(0.2f, 0.4f), Head = V(-0.1f, -0.5f), ArmL = V(-1.45f, -0.4f), ForeL = V(-0.1f) }),
            // Shakes it well first
            new PoseTrack(Active, new(0f, g), new(0.2f, g with { ArmL = V(-1.2f, 0f, -0.2f), ForeL = V(-1.7f) }, Ease.OutCubic),
                new(0.28f, g with { ArmL = V(-1.35f, 0f, -0.2f), ForeL = V(-1.4f) }), new(0.36f, g with { ArmL = V(-1.1f, 0f, -0.2f), ForeL = V(-1.8f) }),
            new(0.44f, g with { ArmL = V(-1.35f, 0f, -0.2f), ForeL = V(-1.4f) }),
                new(0.6f, g with { Lift = V(0f, 0f, -0.1f), Chest = V(-0.25f, -0.5f), Head = V(0f, 0.4f), ArmL = V(-2.7f, 0f, -0.3f), ForeL = V(-1f) },
                    Ease.OutCubic), new(0.74f, Lunge with { Lift = V(0f, -0.04f, 0.16f), Chest = V(0.45f, 0.5f), Head = V(-0.3f, -0.5f), ArmL = V(-1.2f, -0.2f),
                    ForeL = V(0f), ArmR = V(0.2f, 0f, 0.6f), ForeR = V(-1f) }, Ease.InQuad),
                    new(0.9f, Lunge with { Lift = V(0f, -0.04f, 0.16f), Chest = V(0.5f, 0.5f), Head = V(-0.35f, -0.5f), ArmL = V(-0.9f, -0.1f), ForeL = V(0f),
                    ArmR = V(0.2f, 0f, 0.6f), ForeR = V(-1f) }), new(1.25f, g))
            { Events = [(0.74f, AbilityEventReceiver.Impact), (1.23f, AbilityEventReceiver.Complete)] },
            // Bows, and the vapour leaves the lantern
            Act(Passive, g, 0.3f, 0.5f, 0.8f, 1.1f, g with { Chest = V(-0.1f), Head = V(-0.2f), ArmR = V(-0.5f, 0f, 0.3f), ForeR = V(-1.5f) },
                g with { Chest = V(0.5f), Head = V(0.1f), ArmR = V(-1.2f, 0f, 0.3f), ForeR = V(-0.4f), ArmL = V(0.3f, 0f, -0.9f), ForeL = V(-0.6f) }), 2.1f);
    }
}
