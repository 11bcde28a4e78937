/*
 * Holds the clips of the ring's enemies and bosses and hands out a Motions for an enemy type
 * through Of. Ordinary kinds differ by a Gait, from which Make builds three ways of walking, and
 * by their idle and attack clips; the rest of their clips are shared. Bosses have one set of their
 * own. Each Motions picks its loop from the animator's switches and numbers, while hits, deaths
 * and attacks are clips with names. Static fields are initialised from top to bottom, so what a
 * field reads at once must stand above it or be a property.
 */
namespace Korvane.Game.Data;

/// <summary>How the enemies move. Blows land at the event of their clip.</summary>
public static class EnemyMotions
{
    /// <summary>Raised when a blow lands.</summary>
    public const string HitEvent = "AnimAttackCompleted";

    /// <summary>Numbers of the animator: pace of the walk, and how far away the player is from the stretched arm.</summary>
    public const string Speed = "speed", Reach = "reach";

    /// <summary>Switch of the animator: the player is beaten.</summary>
    public const string Cheers = "cheers";

    /// <summary>
    /// Below this speed an ordinary enemy prowls on the spot; at exactly 0.8 he already walks.
    /// </summary>
    private const float SlowPace = 0.8f;

    /// <summary>
    /// Turns are radians. A negative x swings an arm or thigh forward, a positive x folds the knee.
    /// </summary>
    private static Vector3 V(float x, float y = 0f, float z = 0f) => new(x, y, z);

    /// <summary>Fists up, one foot forward.</summary>
    private static readonly Stance Guard = new()
    {
        Hips = V(0.05f, 0.25f), Chest = V(0.12f, -0.1f), Head = V(-0.08f, -0.15f), Lift = V(0f, -0.035f),
        ArmR = V(-0.75f, 0f, 0.1f), ForeR = V(-1.5f), ArmL = V(-0.95f, 0f, -0.1f), ForeL = V(-1.25f),
        ThighR = V(0.28f, 0f, 0.1f), ShinR = V(0.2f), ThighL = V(-0.42f, 0f, -0.1f), ShinL = V(0.42f),
    };

    /// <summary>What tells one walk from another. The swings are radians.</summary>
    private sealed record Gait(float Legs = 0.8f, float Arms = 0.75f, float Lean = 0.14f, float Bounce = 0.07f, float Waddle = 0.05f,
        float Elbows = -1.1f, float Raise = 0.3f);

    /// <summary>One cycle is as long as the way of two steps, so that feet do not slide.</summary>
    private static PoseClip Walk(Gait gait, string? pace = Speed)
    {
        // The sine turns the swing of the legs into the length of the step: 0.8 gives a cycle of
        // about 1.91, 1 gives about 2.25. The thighs below must swing by the same gait.Legs, or
        // the feet slide.
        var stride = 4f * 0.58f * MathF.Sin(gait.Legs) * 1.15f;
        // Each call makes a clip of its own, which keeps its gait and stride.
        return new PoseClip("walk", stride, (p, time) =>
        {
            // With a pace the time counts the way walked, and without one it counts seconds.
            // Either way one stride is one full turn of the sine.
            var (swing, across) = MathF.SinCos(time / stride * MathF.Tau);
            // Highest when the legs pass each other, lowest when they are furthest apart, so twice
            // in a cycle. A Bounce of 0.07 moves the body between -0.03 and 0.04.
            p.Lift = V(0f, gait.Bounce * MathF.Abs(across) - 0.03f);
            // Around y, hips, chest and head turn by 0.16, -0.32 and 0.16 of the swing, and around
            // z by 1, -1.5 and 0.5 times the waddle. Both sums are zero, so the head makes up for
            // what the trunk does. Change one and the others must follow.
            p.Turn[Bone.Hips] = V(gait.Lean * 0.5f, 0.16f * swing, gait.Waddle * across);
            // The shoulders turn against the hips, as they do when arms and legs swing crosswise.
            p.Turn[Bone.Chest] = V(gait.Lean, -0.32f * swing, -gait.Waddle * 1.5f * across);
            // Takes back most of the forward lean, so that he looks ahead and not at the floor.
            p.Turn[Bone.Head] = V(-gait.Lean * 1.2f, 0.16f * swing, gait.Waddle * 0.5f * across);
            for (var side = 0; side < 2; side++)
            {
                // The second leg is half a cycle away from the first, so both of its values change
                // sign.
                var (leg, passing) = side == 0 ? (swing, across) : (-swing, -across);
                // With Legs at 0.8 the thigh goes from -0.9 in front to 0.7 behind; the constant
                // shifts the swing a little forward.
                p.Turn[Bone.Thigh(side)] = V(-gait.Legs * leg - 0.1f);
                // The knee folds while the foot is carried forward.
                p.Turn[Bone.Shin(side)] = V(0.25f + 0.95f * MathF.Max(0f, passing));
                // The sign of the swing is opposite to the thigh's, so the arm goes back while the
                // leg of its side goes forward. Raise lifts the middle of the swing: at 2.2 the
                // arms stay up. The z turn is mirrored to hold both arms away from the body.
                p.Turn[Bone.UpperArm(side)] = V(gait.Arms * leg - gait.Raise, 0f, side == 0 ? 0.12f : -0.12f);
                // The elbow keeps one angle throughout; only the shoulder swings.
                p.Turn[Bone.LowerArm(side)] = V(gait.Elbows);
            }
        })
        { Loops = true, PacedBy = pace };
    }

    /// <summary>On the toes, ready to strike.</summary>
    private static readonly Clip Idle = new PoseClip("idle", 0.8f, static (p, time) =>
    {
        // Everything below is added to the guard, so it must be written first.
        Guard.WriteTo(p);
        // The divisor is the clip's length; both must be changed together.
        var (swing, across) = MathF.SinCos(time / 0.8f * MathF.Tau);
        // With the -0.035 of the guard the body moves between -0.065 and 0.015, two hops in each
        // cycle of 0.8 s.
        p.Lift += V(0.05f * swing, 0.08f * MathF.Abs(across) - 0.03f);
        // Sideways the weight shifts while the hips tilt the other way.
        p.Turn[Bone.Hips] += V(0f, 0.1f * across, -0.07f * swing);
        p.Turn[Bone.Chest] += V(0.06f * swing, 0.14f * across, 0.05f * swing);
        // Hips and chest together turn by 0.24; the head turns back by 0.2 and so keeps looking
        // nearly at the player.
        p.Turn[Bone.Head] += V(0f, -0.2f * across);
        for (var side = 0; side < 2; side++)
        {
            // Arms and legs of the two sides take turns, half a cycle apart.
            var beat = side == 0 ? swing : -swing;
            p.Turn[Bone.UpperArm(side)].X += 0.22f * beat;
            // Clamped at zero, so that only one leg is lifted while the other keeps the stance of
            // the guard.
            p.Turn[Bone.Thigh(side)].X -= 0.16f * MathF.Max(0f, beat);
            p.Turn[Bone.Shin(side)].X += 0.3f * MathF.Max(0f, beat);
        }
    })
    { Loops = true };

    /// <summary>
    /// Has the same name as Idle because it stands in for it with the drummer. All the turns are
    /// assigned and not added, so it needs no stance beneath it.
    /// </summary>
    private static readonly Clip Drumming = new PoseClip("idle", 0.8f, static (p, time) =>
    {
        // Both hands strike once within 0.8 s, one 0.4 s after the other.
        var (swing, across) = MathF.SinCos(time / 0.8f * MathF.Tau);
        p.Lift = V(0.05f * swing, 0.07f * MathF.Abs(across) - 0.02f);
        p.Turn[Bone.Hips] = V(0f, 0f, 0.12f * swing);
        p.Turn[Bone.Chest] = V(0.05f, 0.25f * swing, -0.16f * swing);
        // The absolute value makes the head nod at the beat of either hand, twice in a cycle.
        p.Turn[Bone.Head] = V(0.1f * MathF.Abs(swing), 0f, 0.1f * swing);
        for (var side = 0; side < 2; side++)
        {
            var beat = side == 0 ? swing : -swing;
            // Runs from -2.6 to -1.6. The forearm goes against it, from -0.4 to -1.4, so the elbow
            // is nearly stretched when the arm is highest and folds as it comes down.
            p.Turn[Bone.UpperArm(side)] = V(-2.1f + 0.5f * beat, 0f, side == 0 ? 0.5f : -0.5f);
            p.Turn[Bone.LowerArm(side)] = V(-0.9f - 0.5f * beat);
            // Not clamped, so both legs tread all the time: while one thigh comes up to -0.55 and
            // its knee folds to 0.75, the other is almost straight.
            p.Turn[Bone.Thigh(side)] = V(-0.25f - 0.3f * beat);
            p.Turn[Bone.Shin(side)] = V(0.45f + 0.3f * beat);
        }
    })
    { Loops = true };

    /// <summary>Hops with both fists up.</summary>
    private static readonly Clip Cheering = new PoseClip("cheer", 0.7f, static (p, time) =>
    {
        // The first half of the cycle is the jump, the second the crouch before the next one.
        var (swing, across) = MathF.SinCos(time / 0.7f * MathF.Tau);
        // Rises above 0 only in the first 0.35 s and stays 0 while he is on the ground.
        var air = MathF.Max(0f, swing);
        // At 0.175 s he is 0.32 up, at 0.525 s 0.12 down. Just one of the two terms differs from
        // zero at any time.
        p.Lift = V(0f, 0.32f * air - 0.12f * MathF.Max(0f, -swing));
        p.Turn[Bone.Hips] = V(0.1f, 0.12f * across);
        p.Turn[Bone.Chest] = V(-0.15f * air, 0.1f * across);
        p.Turn[Bone.Head] = V(-0.25f * air);
        for (var side = 0; side < 2; side++)
        {
            // In the air the arms go up from -2.5 to -2.9, and the elbows below open from -0.9 to
            // -0.2: the fists are thrown up with the jump.
            p.Turn[Bone.UpperArm(side)] = V(-2.5f - 0.4f * air, 0f, side == 0 ? 0.4f : -0.4f);
            p.Turn[Bone.LowerArm(side)] = V(-0.9f + 0.7f * air);
            // Thigh and knee fold only in the crouch, to -0.6 and 0.95, to go with the lowered
            // body. In the air the legs hang nearly straight.
            p.Turn[Bone.Thigh(side)] = V(-0.5f * MathF.Max(0f, -swing) - 0.1f);
            p.Turn[Bone.Shin(side)] = V(0.8f * MathF.Max(0f, -swing) + 0.15f);
        }
    })
    { Loops = true };

    // Over the ropes: crouch, stretch, knees to the chest, down on both feet.
    private static readonly Clip Climb = new PoseTrack("climb1",
        new(0f, Guard),
        new(0.09f, new() { Lift = V(0f, -0.2f), Hips = V(0.35f), Chest = V(0.35f), Head = V(-0.5f), ArmR = V(0.9f), ForeR = V(-0.3f), ArmL = V(0.9f),
            ForeL = V(-0.3f), ThighR = V(-1.2f), ShinR = V(1.5f), ThighL = V(-1.2f), ShinL = V(1.5f) }, Ease.OutCubic),
        new(0.24f, new() { Hips = V(0.15f), Chest = V(-0.1f), Head = V(-0.1f), ArmR = V(-2.8f, 0f, 0.35f), ForeR = V(-0.2f), ArmL = V(-2.8f, 0f, -0.35f),
            ForeL = V(-0.2f), ThighR = V(0.35f), ShinR = V(0.5f), ThighL = V(0.1f), ShinL = V(0.3f) }, Ease.OutCubic),
        new(0.44f, new() { Lift = V(0f, 0.1f), Hips = V(0.3f, 0f, 0.25f), Chest = V(0.35f), Head = V(-0.35f), ArmR = V(-1.5f, 0f, 0.9f), ForeR = V(-0.5f),
            ArmL = V(-1.3f, 0f, -1.1f), ForeL = V(-0.5f), ThighR = V(-1.9f), ShinR = V(2f), ThighL = V(-1.6f), ShinL = V(1.9f) }),
        new(0.66f, new() { Hips = V(0f), Chest = V(0.1f), Head = V(0.1f), ArmR = V(-1.9f, 0f, 0.9f), ForeR = V(-0.3f), ArmL = V(-1.9f, 0f, -0.9f),
            ForeL = V(-0.3f), ThighR = V(-0.6f), ShinR = V(0.35f), ThighL = V(-0.35f), ShinL = V(0.3f) }),
        new(0.82f, new() { Lift = V(0f, -0.22f), Hips = V(0.4f), Chest = V(0.4f), Head = V(-0.6f), ArmR = V(0.3f, 0f, 0.6f), ForeR = V(-0.7f),
            ArmL = V(0.3f, 0f, -0.6f), ForeL = V(-0.7f), ThighR = V(-1.3f, 0f, 0.2f), ShinR = V(1.6f), ThighL = V(-1.3f, 0f, -0.2f), ShinL = V(1.6f) },
            Ease.OutCubic));

    /// <summary>Wind-up, blow, and back into the guard; forward as far as the player is away.</summary>
    private static PoseTrack Blow(string name, float windUp, float strike, float hold, float end, Stance back, Stance blow) => new(name,
        new(0f, Guard), new(windUp, back, Ease.OutCubic), new(strike, blow, Ease.OutCubic), new(hold, blow), new(end, Guard))
    { Events = [(strike, HitEvent)], ReachesBy = Reach };

    /// <summary>
    /// The right arm is drawn back and the trunk turned away by 0.55 twice, while the head turns
    /// back by 0.7 to keep the player in sight. What is not named comes from Guard. The boss's
    /// straight right starts from it too, so a change here shows in both.
    /// </summary>
    private static readonly Stance CoiledRight = Guard with
    {
        Lift = V(0f, -0.1f, -0.1f), Hips = V(-0.05f, 0.55f), Chest = V(-0.12f, 0.55f), Head = V(0.05f, -0.7f),
        ArmR = V(0.75f, 0f, 0.45f), ForeR = V(-1.9f), ThighR = V(0.15f, 0f, 0.1f), ShinR = V(0.55f), ThighL = V(-0.5f), ShinL = V(0.6f),
    };

    /// <summary>
    /// Lift has 1 as its z, like the blows of the kicks: in clips with ReachesBy that is the full
    /// way to the player. A smaller number would stop him short.
    /// </summary>
    private static readonly Stance Jabbed = new()
    {
        Lift = V(0f, -0.06f, 1f), Hips = V(0.2f, -0.35f), Chest = V(0.25f, -0.6f), Head = V(-0.25f, 0.6f),
        ArmR = V(-2.15f, 0f, -0.1f), ForeR = V(-0.05f), ArmL = V(0.35f, 0f, -0.3f), ForeL = V(-1.8f),
        ThighR = V(0.75f), ShinR = V(0.15f), ThighL = V(-0.85f), ShinL = V(0.75f),
    };

    /// <summary>
    /// The four times are the end of the wind-up, the hit, the end of the stretched pose and the
    /// return to the guard, and they must rise. The event comes at 0.29 s, together with the
    /// stretched arm.
    /// </summary>
    private static readonly Clip Punch = Blow("Punch", 0.2f, 0.29f, 0.37f, 0.62f, CoiledRight, Jabbed);

    // Head first through the air, and back on the feet.
    private static readonly Clip Headbutt = new PoseTrack("Punch",
        new(0f, Guard),
        new(0.24f, Guard with { Lift = V(0f, -0.24f, -0.05f), Hips = V(0.5f), Chest = V(0.3f), Head = V(-0.6f), ArmR = V(1f, 0f, 0.4f), ForeR = V(-0.4f),
            ArmL = V(1f, 0f, -0.4f), ForeL = V(-0.4f), ThighR = V(-1.1f), ShinR = V(1.5f), ThighL = V(-1.5f), ShinL = V(1.6f) }, Ease.OutCubic),
        new(0.44f, new() { Lift = V(0f, 0.45f, 1f), Hips = V(1.25f), Chest = V(0.15f), Head = V(0.2f), ArmR = V(0.35f, 0f, 0.25f), ForeR = V(-0.1f),
            ArmL = V(0.35f, 0f, -0.25f), ForeL = V(-0.1f), ThighR = V(0.15f), ShinR = V(0.35f), ThighL = V(0.3f), ShinL = V(0.2f) }),
        new(0.52f, new() { Lift = V(0f, 0.5f, 0.93f), Hips = V(0.5f), Chest = V(-0.3f), Head = V(-0.5f), ArmR = V(-1.2f, 0f, 0.9f), ForeR = V(-0.3f),
            ArmL = V(-1.2f, 0f, -0.9f), ForeL = V(-0.3f), ThighR = V(-0.8f), ShinR = V(0.9f), ThighL = V(-0.6f), ShinL = V(0.9f) }, Ease.OutCubic),
        new(0.82f, Guard with { Lift = V(0f, -0.2f, 0.02f), Hips = V(0.35f), ThighR = V(-0.9f), ShinR = V(1.4f), ThighL = V(-1.2f), ShinL = V(1.5f) }),
        new(1.02f, Guard))
    { Events = [(0.44f, HitEvent)], ReachesBy = Reach };

    /// <summary>
    /// Each kick has its own name, so that the animator's state can choose among them. The second
    /// stance of each is the moment of the hit and has a Lift z of 1. The first two use the right
    /// leg, the others the left; in the last he has turned by 3.1, about 178 degrees, so a thigh
    /// turned backwards points at the player.
    /// </summary>
    private static readonly Clip[] Kicks =
    [
        // Straight ahead
        Blow("kick-1", 0.2f, 0.3f, 0.4f, 0.66f,
            Guard with { Lift = V(0f, 0f, -0.05f), Hips = V(-0.1f), ThighR = V(-1.7f), ShinR = V(2.1f), ThighL = V(0.05f), ShinL = V(0.15f) },
            Guard with { Lift = V(0f, 0.02f, 1f), Hips = V(-0.45f), Chest = V(0.1f), Head = V(0.2f), ThighR = V(-1.35f), ShinR = V(0.05f),
                ThighL = V(0.5f), ShinL = V(0.1f) }),
        // Round, from outside
        Blow("kick-2", 0.22f, 0.34f, 0.42f, 0.72f,
            Guard with { Hips = V(0f, 1.1f), Head = V(0f, -0.8f), ThighR = V(-0.5f, 0f, 1.1f), ShinR = V(1.6f), ThighL = V(0f), ShinL = V(0.2f) },
            Guard with { Lift = V(0f, 0.03f, 1f), Hips = V(0f, -0.9f, -0.35f), Chest = V(0f, 0.3f, -0.2f), Head = V(0f, 0.5f, 0.2f),
                ThighR = V(-0.6f, 0f, 1.45f), ShinR = V(0.1f), ThighL = V(0.1f, 0f, 0.1f), ShinL = V(0.1f) }),
        // Knee first, out of a hop
        Blow("kick-3", 0.2f, 0.33f, 0.4f, 0.68f,
            Guard with { Lift = V(0f, -0.2f), Hips = V(0.3f), ThighR = V(-0.9f), ShinR = V(1.5f), ThighL = V(-1.1f), ShinL = V(1.5f) },
            Guard with { Lift = V(0f, 0.4f, 1f), Hips = V(-0.3f), Chest = V(0.35f), ThighL = V(-1.9f), ShinL = V(2.1f), ThighR = V(0.45f), ShinR = V(0.7f) }),
        // Back to the player, heel up
        Blow("kick-4", 0.26f, 0.4f, 0.48f, 0.82f,
            Guard with { Hips = V(0.2f, 1.9f), Chest = V(0.3f, 0.3f), Head = V(0f, 0.7f), ThighL = V(-1f), ShinL = V(1.7f), ThighR = V(0f), ShinR = V(0.2f) },
            Guard with { Lift = V(0f, 0f, 1f), Hips = V(0.95f, 3.1f), Chest = V(0.2f), Head = V(-0.4f), ThighL = V(0.75f), ShinL = V(0.1f),
                ThighR = V(-0.95f), ShinR = V(0.15f) }),
    ];

    /// <summary>
    /// Only the charge and the beam are given; the recoil is worked out from the beam, so it fits
    /// whatever stance is passed in.
    /// </summary>
    private static PoseTrack Laser(string name, Stance charge, Stance beam)
    {
        // The beam pushes back, and he leans into it again.
        var pushed = beam with { Lift = beam.Lift + V(0f, -0.04f, -0.12f), Hips = beam.Hips + V(-0.14f), Chest = beam.Chest + V(-0.12f, 0.1f),
            ThighR = beam.ThighR + V(0.22f), ThighL = beam.ThighL + V(0.14f) };
        // Between 0.5 and 2.45 s he goes back and forth between beam and pushed. The event comes
        // at 0.45 s, just before the beam stance is reached. There is no ReachesBy, since he fires
        // from where he stands.
        return new PoseTrack(name,
            new(0f, Guard), new(0.35f, charge), new(0.5f, beam, Ease.OutCubic), new(0.85f, pushed), new(1.2f, beam), new(1.6f, pushed),
            new(1.95f, beam), new(2.3f, pushed),
            new(2.45f, beam), new(2.75f, Guard))
        { Events = [(0.45f, HitEvent)] };
    }

    /// <summary>
    /// The first throws both arms back and the head forward; the second keeps the right hand up at
    /// the head.
    /// </summary>
    private static readonly Clip[] Lasers =
    [
        Laser("laser-1",
            Guard with { Lift = V(0f, -0.12f), Chest = V(-0.35f), Head = V(-0.35f), ArmR = V(-2.4f, 0f, 0.5f), ForeR = V(-1.6f),
                ArmL = V(-2.4f, 0f, -0.5f), ForeL = V(-1.6f) },
            Guard with { Lift = V(0f, -0.06f), Chest = V(0.4f), Head = V(-0.25f), ArmR = V(0.8f, 0f, 0.5f), ForeR = V(-0.2f),
                ArmL = V(0.8f, 0f, -0.5f), ForeL = V(-0.2f) }),
        Laser("laser-2",
            Guard with { Hips = V(0f, 0.6f), Chest = V(-0.2f, 0.5f), Head = V(0f, -0.9f), ArmR = V(-0.4f), ForeR = V(-2f) },
            Guard with { Chest = V(0.25f, -0.3f), Head = V(-0.15f, 0.15f), ArmR = V(-2.1f, 0f, 0.1f), ForeR = V(-1.7f), ArmL = V(0.5f, 0f, -0.5f) }),
    ];

    /// <summary>
    /// Back in the guard after 0.28 s, so that quick punches can each show a flinch.
    /// </summary>
    private static readonly Clip Flinch = new PoseTrack("hit",
        new(0f, Guard), new(0.05f, Guard with { Chest = V(-0.4f, 0.3f), Head = V(-0.55f, 0.3f), Lift = V(0f, -0.02f, -0.08f), ArmR = V(-0.2f, 0f, 0.5f),
            ArmL = V(-0.3f, 0f, -0.5f) }, Ease.OutCubic), new(0.28f, Guard));

    /// <summary>Off the feet, arms and legs trailing behind the blow.</summary>
    private static readonly Stance Flung = new()
    {
        Lift = V(0f, 0.08f), Hips = V(-0.55f), Chest = V(0.45f), Head = V(0.5f),
        ArmR = V(-1.75f, 0f, 0.5f), ForeR = V(-0.2f), ArmL = V(-1.5f, 0f, -0.65f), ForeL = V(-0.35f),
        ThighR = V(-0.95f, 0f, 0.15f), ShinR = V(0.25f), ThighL = V(-0.6f, 0f, -0.2f), ShinL = V(0.5f),
    };

    /// <summary>
    /// Flung is held from 0.07 to 0.32 s. The last key brings him back to the guard even if Landed
    /// does not follow.
    /// </summary>
    private static readonly Clip Thrown = new PoseTrack("hitStart", new(0f, Guard), new(0.07f, Flung, Ease.OutCubic), new(0.32f, Flung), new(0.5f, Guard));

    /// <summary>
    /// Starts from Flung without its height, so it joins on to a body still in flight. The knees
    /// then take up the fall before he stands in the guard.
    /// </summary>
    private static readonly Clip Landed = new PoseTrack("hitEnd",
        new(0f, Flung with { Lift = V(0f) }),
        new(0.08f, Guard with { Lift = V(0f, -0.2f), Hips = V(0.2f), Chest = V(0.4f), Head = V(-0.3f), ThighR = V(-0.6f), ShinR = V(1.3f), ThighL = V(-1.2f),
            ShinL = V(1.4f) }, Ease.OutCubic),
        new(0.3f, Guard));

    // The push of the killing blow lasts 0.4 s; then the body must be down. Lying on the back is a hip turn of -90 degrees.
    private static readonly Clip Death = new Takes("death",
        // On the back, feet up once more
        new PoseTrack("death",
            new(0f, Guard), new(0.08f, Flung, Ease.OutCubic),
            new(0.38f, Flung with { Lift = V(0f, -0.30f), Hips = V(-1.45f), Head = V(-0.2f) }),
            new(0.52f, OnBack with { ThighR = V(-1.1f), ShinR = V(0.6f), ThighL = V(-0.8f), ShinL = V(0.5f), Chest = V(0.25f) }, Ease.OutCubic),
            new(0.75f, OnBack, Ease.InQuad)),
        // A somersault backwards, down on the face
        new PoseTrack("death",
            new(0f, Guard), new(0.07f, Flung, Ease.OutCubic),
            new(0.24f, Flung with { Lift = V(0f, 0.25f), Hips = V(-3f), ThighR = V(-1.6f), ShinR = V(1.6f), ThighL = V(-1.6f), ShinL = V(1.6f) }),
            new(0.42f, OnFace with { Chest = V(-0.35f), ThighR = V(0.5f), ShinR = V(0.7f) }),
            new(0.7f, OnFace, Ease.InQuad)),
        // Spun round before he drops
        new PoseTrack("death",
            new(0f, Guard), new(0.07f, Flung with { Hips = V(-0.3f, 0.8f) }, Ease.OutCubic),
            new(0.36f, Flung with { Lift = V(0f, -0.25f), Hips = V(-1.35f, 5.6f), ArmR = V(-0.4f, 0f, 1.5f), ArmL = V(-0.4f, 0f, -1.5f) }),
            new(0.5f, OnBack with { Hips = V(-1.57f, 6.9f), ArmR = V(-0.2f, 0f, 2.1f), ThighL = V(-0.9f), ShinL = V(1.1f) }, Ease.OutCubic),
            new(0.75f, OnBack with { Hips = V(-1.57f, 7f), ArmR = V(-0.1f, 0f, 2.2f), ThighL = V(-0.35f, 0f, -0.3f), ShinL = V(0.6f) })))
    { HoldsEnd = true };

    /// <summary>
    /// A property and not a field, because Death above reads it while the static fields are still
    /// being filled; a field down here would not have its value yet. The same holds for OnFace.
    /// </summary>
    private static Stance OnBack => new()
    {
        Lift = V(0f, -0.37f), Hips = V(-1.57f), Head = V(0.25f, 0.5f), ArmR = V(0.1f, 0f, 1.3f), ForeR = V(-0.3f), ArmL = V(0f, 0f, -1f), ForeL = V(-0.6f),
        ThighR = V(0f, 0f, 0.3f), ShinR = V(0.1f), ThighL = V(-0.25f, 0f, -0.25f), ShinL = V(0.45f),
    };

    /// <summary>
    /// The hips are at -4.71, which is -270 degrees and lies like +90, face down. The number must
    /// stay negative: the somersault comes from -3, and with 1.57 he would roll all the way forward
    /// again instead of finishing the turn.
    /// </summary>
    private static Stance OnFace => new()
    {
        Lift = V(0f, -0.36f), Hips = V(-4.71f), Head = V(-0.35f, 0.6f), ArmR = V(-2.6f, 0f, 0.4f), ForeR = V(-0.5f),
        ArmL = V(-1.9f, 0f, -0.9f), ForeL = V(-0.9f),
        ThighR = V(0.05f, 0f, 0.2f), ShinR = V(0.2f), ThighL = V(0f, 0f, -0.25f), ShinL = V(0.05f),
    };

    /// <summary>
    /// Broader than Guard: the thighs are spread by 0.28 instead of 0.1, the arms by 0.45. The
    /// shins are not named and stay as in Guard.
    /// </summary>
    private static readonly Stance BossGuard = Guard with
    {
        Lift = V(0f, -0.06f), Hips = V(0.08f, 0.15f), Chest = V(0.22f), Head = V(-0.15f, -0.1f),
        ArmR = V(-0.35f, 0f, 0.45f), ForeR = V(-1.35f), ArmL = V(-0.35f, 0f, -0.45f), ForeL = V(-1.35f), ThighR = V(0.15f, 0f, 0.28f),
        ThighL = V(-0.3f, 0f, -0.28f),
    };

    /// <summary>
    /// Slower than the 0.8 s of the ordinary enemies, which makes him look heavier.
    /// </summary>
    private static readonly Clip BossIdle = new PoseClip("idle", 1.3f, static (p, time) =>
    {
        // The base to which all the turns below are added.
        BossGuard.WriteTo(p);
        // The same 1.3 as the clip's length, so that the end meets the start.
        var (swing, across) = MathF.SinCos(time / 1.3f * MathF.Tau);
        // From one foot to the other, the fists rolling
        p.Lift += V(0.06f * swing, 0.045f * MathF.Abs(across) - 0.02f);
        // The tilt of -0.08 is undone by the thighs further down, so the legs stay upright while
        // the weight moves over them.
        p.Turn[Bone.Hips] += V(0f, 0.08f * across, -0.08f * swing);
        // The chest turns with the shift of the weight, and the head turns the other way to stay
        // on the player.
        p.Turn[Bone.Chest] += V(0.08f * across, 0.16f * swing, 0.06f * swing);
        p.Turn[Bone.Head] += V(-0.08f * across, -0.2f * swing);
        for (var side = 0; side < 2; side++)
        {
            // Forearms and knees take turns between the sides. The upper arms do so only in their
            // z.
            var beat = side == 0 ? swing : -swing;
            // Both upper arms go forward and back together on across, while the forearms alternate
            // on swing. The two movements, a quarter of a cycle apart, make the fists roll.
            p.Turn[Bone.UpperArm(side)] += V(0.3f * across, 0f, 0.1f * beat);
            p.Turn[Bone.LowerArm(side)].X += 0.25f * beat;
            // The knee lift is clamped to one side at a time. The z turn uses swing for both legs,
            // not beat, because it answers the tilt of the hips, which is the same for both.
            p.Turn[Bone.Thigh(side)] += V(-0.14f * MathF.Max(0f, beat), 0f, 0.08f * swing);
            p.Turn[Bone.Shin(side)].X += 0.26f * MathF.Max(0f, beat);
        }
    })
    { Loops = true };

    /// <summary>Drawn back, he trembles with strength for a moment, so that one sees what is coming.</summary>
    private static PoseTrack BossBlow(string name, float windUp, float strike, float end, Stance back, Stance blow)
    {
        // The pause is added to strike and end, so callers give those times as if there were none.
        // It must stay longer than the 0.24 s of trembling that fits into it.
        const float held = 0.32f;
        // A small step away from the drawn-back stance; going between the two is the trembling.
        var strained = back with { Lift = back.Lift + V(0.03f, -0.03f, -0.05f), Chest = back.Chest + V(-0.07f, 0.05f), Head = back.Head + V(0.1f) };
        // For the straight right, with 0.4, 0.66 and 1.25: drawn back at 0.4 s, trembling until
        // 0.72, hit and event at 0.98, stretched until 1.16, and in the guard at 1.57. Since the
        // times must rise, end has to be more than 0.18 after strike.
        return new PoseTrack(name,
            new(0f, BossGuard), new(windUp, back, Ease.OutCubic), new(windUp + 0.08f, strained), new(windUp + 0.16f, back), new(windUp + 0.24f, strained),
            new(windUp + held, strained),
            new(strike + held, blow, Ease.InQuad), new(strike + held + 0.18f, blow), new(end + held, BossGuard))
        { Events = [(strike + held, HitEvent)], ReachesBy = Reach };
    }

    /// <summary>
    /// With the pause the hits land at 0.98, 1, 1.06 and 1.1 s. The names tell the attacks apart
    /// and must differ. The leap has a Lift z of 0.75, so he comes down a little before the player
    /// and not on him.
    /// </summary>
    private static readonly Clip[] BossAttacks =
    [
        // A straight right, the whole body behind it
        BossBlow("Punch", 0.4f, 0.66f, 1.25f, CoiledRight with { Lift = V(0f, -0.16f, -0.08f) }, Jabbed),
        // The left from below
        BossBlow("Punch1", 0.42f, 0.68f, 1.3f,
            BossGuard with { Lift = V(0f, -0.28f, -0.02f), Hips = V(0.3f, -0.6f), Chest = V(0.4f, -0.6f), Head = V(-0.4f, 0.8f), ArmL = V(0.7f, 0f, -0.5f),
                ForeL = V(-1.2f), ThighR = V(-0.9f), ShinR = V(1.3f), ThighL = V(-0.9f), ShinL = V(1.4f) },
            new() { Lift = V(0f, 0.12f, 1f), Hips = V(-0.15f, 0.5f), Chest = V(-0.3f, 0.6f), Head = V(-0.1f, -0.6f), ArmL = V(-2.5f, 0f, 0.1f),
                ForeL = V(-0.6f), ArmR = V(0.3f, 0f, 0.3f), ForeR = V(-1.8f), ThighR = V(0.3f), ShinR = V(0.1f), ThighL = V(-0.4f), ShinL = V(0.3f) }),
        // Both fists down
        BossBlow("Punch2", 0.46f, 0.74f, 1.4f,
            BossGuard with { Lift = V(0f, 0.04f, -0.02f), Hips = V(-0.15f), Chest = V(-0.45f), Head = V(-0.2f), ArmR = V(-3.2f, 0f, 0.15f), ForeR = V(-0.7f),
                ArmL = V(-3.2f, 0f, -0.15f), ForeL = V(-0.7f) },
            new() { Lift = V(0f, -0.2f, 1f), Hips = V(0.55f), Chest = V(0.65f), Head = V(-0.7f), ArmR = V(-1.5f, 0f, -0.1f), ForeR = V(-0.1f),
                ArmL = V(-1.5f, 0f, 0.1f), ForeL = V(-0.1f), ThighR = V(-1f, 0f, 0.2f), ShinR = V(1f), ThighL = V(-0.6f, 0f, -0.2f), ShinL = V(0.9f) }),
        // A leap, and both feet on the canvas
        BossBlow("stomp", 0.42f, 0.78f, 1.4f,
            BossGuard with { Lift = V(0f, -0.25f), Hips = V(0.4f), Chest = V(0.4f), Head = V(-0.5f), ArmR = V(0.9f, 0f, 0.5f), ArmL = V(0.9f, 0f, -0.5f),
                ThighR = V(-1.2f, 0f, 0.2f), ShinR = V(1.6f), ThighL = V(-1.2f, 0f, -0.2f), ShinL = V(1.6f) },
            new() { Lift = V(0f, -0.24f, 0.75f), Hips = V(0.2f), Chest = V(0.3f), Head = V(-0.4f), ArmR = V(-0.4f, 0f, 1.3f), ForeR = V(-0.4f),
                ArmL = V(-0.4f, 0f, -1.3f), ForeL = V(-0.4f), ThighR = V(-1.2f, 0f, 0.45f), ShinR = V(1.3f), ThighL = V(-1.2f, 0f, -0.45f), ShinL = V(1.3f) }),
    ];

    // A quarter of a second to gather himself, then the air, for 4/3 seconds.
    private static readonly Clip BossClimb = new PoseTrack("climbBoss",
        new(0f, BossGuard),
        new(0.24f, new() { Lift = V(0f, -0.26f), Hips = V(0.4f), Chest = V(0.4f), Head = V(-0.6f), ArmR = V(1f, 0f, 0.3f), ForeR = V(-0.3f),
            ArmL = V(1f, 0f, -0.3f), ForeL = V(-0.3f), ThighR = V(-1.3f), ShinR = V(1.6f), ThighL = V(-1.3f), ShinL = V(1.6f) }),
        new(0.5f, new() { Hips = V(0.1f), Chest = V(-0.2f), Head = V(-0.2f), ArmR = V(-2.9f, 0f, 0.4f), ForeR = V(-0.2f), ArmL = V(-2.9f, 0f, -0.4f),
            ForeL = V(-0.2f), ThighR = V(0.3f), ShinR = V(0.6f), ThighL = V(0.1f), ShinL = V(0.4f) }, Ease.OutCubic),
        new(0.95f, new() { Lift = V(0f, 0.1f), Hips = V(0.2f), Chest = V(0.3f), Head = V(-0.3f), ArmR = V(-1.6f, 0f, 1.1f), ForeR = V(-0.8f),
            ArmL = V(-1.6f, 0f, -1.1f), ForeL = V(-0.8f), ThighR = V(-1.7f, 0f, 0.3f), ShinR = V(1.9f), ThighL = V(-1.5f, 0f, -0.3f), ShinL = V(1.8f) }),
        new(1.58f, new() { Hips = V(0f), Chest = V(0.1f), ArmR = V(-2f, 0f, 1f), ForeR = V(-0.4f), ArmL = V(-2f, 0f, -1f), ForeL = V(-0.4f),
            ThighR = V(-0.5f, 0f, 0.2f), ShinR = V(0.3f), ThighL = V(-0.4f, 0f, -0.2f), ShinL = V(0.3f) }),
        new(1.7f, new() { Lift = V(0f, -0.28f), Hips = V(0.4f), Chest = V(0.45f), Head = V(-0.7f), ArmR = V(-0.2f, 0f, 0.9f), ForeR = V(-0.6f),
            ArmL = V(-0.2f, 0f, -0.9f), ForeL = V(-0.6f), ThighR = V(-1.4f, 0f, 0.35f), ShinR = V(1.7f), ThighL = V(-1.4f, 0f, -0.35f), ShinL = V(1.7f) },
            Ease.OutCubic),
        new(2.05f, BossGuard));

    /// <summary>Three people of a kind walk in three ways: as it comes, heavily, and looking for trouble.</summary>
    private static Motions[] Make(Gait gait, Clip idle, params Clip[] attacks) =>
    [
        MakeOne(gait, idle, attacks),
        MakeOne(gait with { Legs = gait.Legs * 0.85f, Arms = gait.Arms * 0.6f, Bounce = gait.Bounce * 0.6f, Waddle = gait.Waddle + 0.09f,
            Lean = gait.Lean + 0.1f }, idle, attacks),
        MakeOne(gait with { Arms = gait.Arms * 1.4f, Bounce = gait.Bounce * 1.7f, Waddle = gait.Waddle + 0.04f, Lean = gait.Lean - 0.1f }, idle, attacks),
    ];

    /// <summary>
    /// The two walks are built for this gait alone, while the idle, the attacks and the other clips
    /// are the same objects for all who use them.
    /// </summary>
    private static Motions MakeOne(Gait gait, Clip idle, Clip[] attacks)
    {
        // Paced by Speed, so the feet keep up with the way he moves.
        var walk = Walk(gait);
        // Those who wait around the ring press forward on the spot, nearly, and shake their fists.
        var prowl = Walk(gait with { Legs = gait.Legs * 0.42f, Arms = 0.5f, Elbows = -1.7f, Waddle = 0.12f, Raise = 1.1f }, pace: null);
        // The order of the tests matters: cheering comes before all else, and the speed counts
        // only while he walks. At a speed of 0.5 he prowls, at 2 he walks. The prowl has no pace
        // and runs by the clock, since at such a speed a paced walk would almost stand still; with
        // Legs at 0.8 one cycle takes about 0.88 s.
        return new Motions(a => a.GetBool(Cheers) ? Cheering : !a.GetBool("isWalking") ? idle : a.GetFloat(Speed) < SlowPace ? prowl : walk,
            [Climb, Flinch, Thrown, Landed, Death, .. attacks]);
    }

    /// <summary>
    /// Makes one way of moving and not three.
    /// </summary>
    private static Motions MakeBoss()
    {
        // Short, heavy steps: Legs at 0.62 gives a cycle of about 1.55.
        var walk = Walk(new Gait(Legs: 0.62f, Arms: 0.5f, Lean: 0.2f, Bounce: 0.09f, Waddle: 0.12f, Elbows: -0.9f, Raise: 0.2f));
        // There is no test of the speed, so however slowly a boss walks, he uses the full walk.
        return new Motions(a => a.GetBool(Cheers) ? Cheering : a.GetBool("isWalking") ? walk : BossIdle, [BossClimb, .. BossAttacks]);
    }

    /// <summary>
    /// These fields must stay below the clips, because Make puts the clips into its lists at once;
    /// one declared further down would go in empty.
    /// </summary>
    private static readonly Motions[] Basic = Make(new Gait(), Idle, Punch);
    /// <summary>
    /// Numbers that are not named keep the defaults of Gait. The heavy variant adds 0.09 to the
    /// waddle and comes to 0.25.
    /// </summary>
    private static readonly Motions[] Fat = Make(new Gait(Legs: 0.6f, Arms: 0.4f, Lean: 0.05f, Waddle: 0.16f, Elbows: -0.6f), Idle, Punch);
    /// <summary>
    /// Make shortens the steps of the second variant to 0.85, so even the fast do not all run
    /// alike.
    /// </summary>
    private static readonly Motions[] Fast = Make(new Gait(Legs: 1f, Arms: 1.1f, Lean: 0.35f, Bounce: 0.1f, Elbows: -1.6f), Idle, Punch);
    /// <summary>
    /// No attack clip is passed, so the list ends with Death. Raise at 2.2 carries the arms up
    /// high.
    /// </summary>
    private static readonly Motions[] Explosive = Make(new Gait(Legs: 0.85f, Arms: 0.25f, Lean: 0.02f, Bounce: 0.09f, Elbows: -0.4f, Raise: 2.2f), Idle);
    /// <summary>
    /// Headbutt goes by the name Punch, so the same state plays it in place of the fist. Make turns
    /// the lean of 0.42 into 0.52 and 0.32 for the other two.
    /// </summary>
    private static readonly Motions[] Headbutter = Make(new Gait(Legs: 0.75f, Arms: 0.5f, Lean: 0.42f, Elbows: -1.3f), Idle, Headbutt);
    /// <summary>
    /// Walks upright; the third variant, with 0.1 less, even leans back.
    /// </summary>
    private static readonly Motions[] Shooter = Make(new Gait(Legs: 0.65f, Arms: 0.3f, Lean: 0f, Bounce: 0.04f, Waddle: 0.02f, Elbows: -1.5f), Idle, Lasers);
    private static readonly Motions[] Mushroom = Make(new Gait(Legs: 0.6f, Arms: 0.6f, Lean: 0.05f, Bounce: 0.15f, Waddle: 0.14f, Elbows: -0.5f), Idle);
    /// <summary>
    /// Drumming takes the place of Idle, so he drums whenever he stands. He has no attack clip.
    /// </summary>
    private static readonly Motions[] Drummer =
        Make(new Gait(Legs: 0.6f, Arms: 0.3f, Lean: -0.06f, Bounce: 0.1f, Waddle: 0.08f, Elbows: -1.2f, Raise: 1.6f), Drumming);
    /// <summary>
    /// Long steps with bent arms held high, and no attack clip.
    /// </summary>
    private static readonly Motions[] Runner = Make(new Gait(Legs: 0.95f, Arms: 0.5f, Lean: 0.3f, Bounce: 0.1f, Elbows: -1.7f, Raise: 0.8f), Idle);
    /// <summary>
    /// All four kicks go in, each under its own name.
    /// </summary>
    private static readonly Motions[] Kicker = Make(new Gait(Legs: 0.9f, Arms: 0.6f, Elbows: -1.7f), Idle, Kicks);
    /// <summary>
    /// One set for all bosses. It must come after BossClimb and BossAttacks.
    /// </summary>
    private static readonly Motions Boss = MakeBoss();

    /// <summary>One of the ways in which those of a kind move.</summary>
    public static Motions Of(enemyType type)
    {
        // Relies on the order of the enum: everything from BossEnemy1 upwards moves as a boss, so
        // an ordinary kind must be placed before it.
        if (type >= enemyType.BossEnemy1) return Boss;
        var ways = WaysOf(type);
        // Picked anew on each call, so two calls for one type may give different ways. Whoever
        // wants an enemy to keep his walk must keep the result.
        return ways[Rand.Range(0, ways.Length)];
    }

    /// <summary>
    /// A kind that is not listed moves and punches like the basic one, so a new type works at once
    /// but needs a line here for a gait of its own.
    /// </summary>
    private static Motions[] WaysOf(enemyType type) => type switch
    {
        enemyType.FatEnemy => Fat,
        enemyType.FastEnemy => Fast,
        enemyType.ExplosiveEnemy => Explosive,
        enemyType.RangedHeadbuttEnemy => Headbutter,
        enemyType.LaserEnemy => Shooter,
        enemyType.PoisonMushroomEnemy => Mushroom,
        enemyType.DamageBufferEnemy => Drummer,
        enemyType.GoldEnemy => Runner,
        enemyType.KickerEnemy => Kicker,
        _ => Basic,
    };
}
