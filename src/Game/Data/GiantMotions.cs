/*
 * Builds the giant's motions once, as the class is initialised: two looping clips for rest, and
 * single clips for arrival, blows, pain, calm and fall. A GiantMove pairs a body pose over time
 * with one track of Hold keys for the right hand and one for the left, so body and hands are timed
 * separately and must be kept in step by hand. Leaning is the common rest: blows, pain and calm
 * start and end in it, the arrival ends in it and the fall starts from it. Static fields are
 * filled from top to bottom, so what a clip uses while it is built has to stand above it.
 */
namespace Korvane.Game.Data;

/// <summary>How the giant moves. Blows land at the event of their clip; his fists are led to the fighter wherever he stands.</summary>
public static class GiantMotions
{
    /// <summary>
    /// Each name is given twice, to the GiantMove and to the pose clip or track inside it. The
    /// blows have names of their own, written where they are built.
    /// </summary>
    public const string Arrive = "arrive", Lean = "lean", Ouch = "ouch", Gloat = "gloat", Fall = "fall";

    /// <summary>Raised when a hand or a foot of his comes down somewhere.</summary>
    public const string RightHandEvent = "right hand", LeftHandEvent = "left hand", RoarEvent = "roar", SitEvent = "sit", RumbleEvent = "rumble";

    // Seconds of his arrival
    private const float FirstHand = 1.15f, SecondHand = 1.6f, PeekFrom = 1.9f, PeekTo = 3f;

    /// <summary>
    /// Components left out are zero, so V(0.2f) is a pure X value. With turns that is a bend
    /// forward or back, as the stances use it.
    /// </summary>
    private static Vector3 V(float x, float y = 0f, float z = 0f) => new(x, y, z);

    /// <summary>
    /// The rest from which the other clips depart. The head's X turn works against the bend of the
    /// body: 0.2 + 0.42 - 0.72 = -0.1, so he bows over the ropes and still looks ahead. Changing it
    /// moves the joints between nearly all clips at once. It must stay above the tracks, which read
    /// it while they are built.
    /// </summary>
    private static readonly Stance Leaning = new()
    {
        Hips = V(0.2f), Chest = V(0.42f), Head = V(-0.72f), ThighR = V(-0.1f, 0f, 0.1f), ShinR = V(0.15f), ThighL = V(-0.25f, 0f, -0.1f), ShinL = V(0.3f),
    };

    /// <summary>
    /// A single key at time 0 without an offset: the hand stays on the rope for the whole clip. The
    /// one array is shared by several clips, among them the resting hand of the first two punches,
    /// so nothing may write into it.
    /// </summary>
    private static readonly Hold[] Ropes = [new(0f, Grip.Rope)];

    /// <summary>From one elbow to the other, chin over the ropes.</summary>
    private static readonly Clip LeanClip = new GiantMove(Lean, new PoseClip(Lean, 3.2f, static (p, time) =>
    {
        // The stance goes in first because the lines below add to what it wrote.
        Leaning.WriteTo(p);
        // One full turn in 3.2 seconds, the length of the clip, so the loop closes without a jump.
        // The cosine runs a quarter of a turn ahead, which keeps the parts from moving in
        // lockstep.
        var (swing, across) = MathF.SinCos(time / 3.2f * MathF.Tau);
        // Twice as fast as the sway: two whole breaths in a loop, and therefore also closed at its
        // end. At 0.4 seconds the breath is at its peak of 1, while the sway has reached 0.71.
        var breath = MathF.Sin(time / 3.2f * MathF.Tau * 2f);
        // Shifts him by up to 0.07 to either side. At 0.8 seconds the sway is 1 and the breath 0,
        // so he is farthest over and at his middle height.
        p.Lift += V(0.07f * swing, 0.015f * breath);
        // The hips roll with the same sine as the shift, so the weight goes over to the side on
        // which he leans.
        p.Turn[Bone.Hips] += V(0f, 0.06f * swing, -0.05f * swing);
        // The Y turn follows the cosine: it is greatest while he passes the middle and zero at the
        // far ends of the sway.
        p.Turn[Bone.Chest] += V(0.03f * breath, 0.05f * across, -0.05f * swing);
        // The head rolls by 0.12 against the 0.05 each of hips and chest, with the other sign, so
        // it more than makes up for their tilt.
        p.Turn[Bone.Head] += V(0.05f * breath, 0.1f * across, 0.12f * swing);
    }) { Loops = true }, Ropes, Ropes) { Loops = true };

    /// <summary>Laughs at the beaten fighter and pokes him, to see whether he gets up.</summary>
    private static readonly Clip GloatClip = new GiantMove(Gloat, new PoseClip(Gloat, 2.4f, static (p, time) =>
    {
        // Written before the offsets, which are added to it. The hand keys of this clip begin and
        // end with the same offset, as a loop needs.
        Leaning.WriteTo(p);
        // A quick tremble under a slow envelope. The envelope is above zero only in the first 1.2
        // of the 2.4 seconds, so he laughs first and pokes at 1.5 and 1.9 seconds with a quiet
        // body. As it is zero at both ends of the loop, the tremble need not fit a whole number of
        // times into it.
        var shake = MathF.Sin(time * 24f) * MathF.Max(0f, MathF.Sin(time / 2.4f * MathF.Tau));
        // The laugh lifts the body by no more than 0.015 either way, and not at all during the
        // pokes.
        p.Lift += V(0f, 0.015f * shake);
        // The 0.08 about Y is constant: he stays a little turned for the whole clip.
        p.Turn[Bone.Chest] += V(0.05f * shake, 0.08f);
        // The 0.2 lowers the face from the resting pose. The roll is a single slow sine over the
        // loop and goes on when the laughing has stopped.
        p.Turn[Bone.Head] += V(0.2f + 0.05f * shake, 0.05f, 0.16f * MathF.Sin(time / 2.4f * MathF.Tau));
    }) { Loops = true },
        [new(0f, Grip.Fighter, V(2.2f, 3.6f, 1.6f)), new(1.3f, Grip.Fighter, V(2.2f, 3.6f, 1.6f)), new(1.5f, Grip.Fighter, V(1.3f, 1.6f, 0.2f)),
            new(1.7f, Grip.Fighter, V(1.9f, 3f, 1.2f)),
            new(1.9f, Grip.Fighter, V(1.3f, 1.6f, 0.2f)), new(2.4f, Grip.Fighter, V(2.2f, 3.6f, 1.6f))], Ropes) { Loops = true };

    // Two hands out of the dark, then the eyes, then all of him.
    private static readonly Clip ArriveClip = new GiantMove(Arrive, new PoseTrack(Arrive,
        new(0f, new() { Lift = V(0f, -2.6f) }),
        new(PeekFrom, new() { Lift = V(-0.3f, -2.6f) }),
        new(2.15f, new() { Lift = V(-0.3f, -0.98f), Head = V(0f, 0f, -0.2f) }, Ease.OutCubic),
        new(2.45f, new() { Lift = V(-0.3f, -1f), Head = V(0f, 0f, -0.2f) }),
        new(2.75f, new() { Lift = V(0.3f, -0.98f), Head = V(0f, 0f, 0.2f) }),
        new(PeekTo, new() { Lift = V(0.28f, -1.06f), Head = V(0.1f, 0f, 0.2f) }),
        new(3.35f, new() { Lift = V(0f, 0.12f), Hips = V(-0.1f), Chest = V(-0.28f), Head = V(-0.3f) }, Ease.OutCubic),
        new(3.9f, new() { Hips = V(-0.06f), Chest = V(-0.2f), Head = V(-0.2f, 0f, 0.1f) }),
        new(4.25f, Leaning)),
        [new(0f, Grip.Rope, V(1f, -5f, 1.5f)), new(0.75f, Grip.Rope, V(1f, -5f, 1.5f)), new(0.98f, Grip.Rope, V(1.3f, 2.6f, 0.6f), Ease.OutCubic),
            new(FirstHand, Grip.Rope, V(1.1f), Ease.InQuad),
            new(PeekTo, Grip.Rope, V(1.1f)), new(3.35f, Grip.Rope, V(1.4f, 7f, 2f), Ease.OutCubic), new(3.9f, Grip.Rope, V(1.2f, 6.6f, 2f)),
            new(4.25f, Grip.Rope, default, Ease.InQuad)],
        [new(0f, Grip.Rope, V(1f, -5f, 1.5f)), new(1.2f, Grip.Rope, V(1f, -5f, 1.5f)), new(1.43f, Grip.Rope, V(1.3f, 2.6f, 0.6f), Ease.OutCubic),
            new(SecondHand, Grip.Rope, V(1.1f), Ease.InQuad),
            new(PeekTo, Grip.Rope, V(1.1f)), new(3.35f, Grip.Rope, V(1.4f, 7f, 2f), Ease.OutCubic), new(3.9f, Grip.Rope, V(1.2f, 6.6f, 2f)),
            new(4.25f, Grip.Rope, default, Ease.InQuad)])
    { Events = [(0.05f, RumbleEvent), (FirstHand, RightHandEvent), (SecondHand, LeftHandEvent), (3.15f, RoarEvent), (4.24f, RightHandEvent)] };

    /// <summary>
    /// Makes a blow from two stances: drawn back at half the strike time, held until 0.16 seconds
    /// before the strike, landed at the strike, held for 0.22, and back to rest at the end. With
    /// strike 1 and end 1.8 the keys are 0, 0.5, 0.84, 1, 1.22 and 1.8. For the keys to stay in
    /// order, strike must exceed 0.32 and end must lie after strike + 0.22. The hand tracks are
    /// passed on as they are, so their landing key has to be at strike too, where the hit event is
    /// raised.
    /// </summary>
    private static GiantMove Blow(string name, float strike, float end, Stance back, Stance blow, Hold[] right, Hold[] left) => new(name, new PoseTrack(name,
        new(0f, Leaning), new(strike * 0.5f, back), new(strike - 0.16f, back), new(strike, blow, Ease.InQuad), new(strike + 0.22f, blow), new(end, Leaning)),
            right, left)
    { Events = [(strike, EnemyMotions.HitEvent)] };

    /// <summary>
    /// Wound up and landed, for the right fist. The Y turns change sign between them, chest 0.34 to
    /// -0.3, which puts the twist of the body into the blow.
    /// </summary>
    private static readonly Stance
        Drawn = new() { Hips = V(0.02f, 0.16f), Chest = V(-0.08f, 0.34f, -0.1f), Head = V(-0.1f, -0.4f), Lift = V(0f, 0.04f) },
        Down = new() { Hips = V(0.34f, -0.12f), Chest = V(0.56f, -0.3f), Head = V(-0.6f, 0.3f), Lift = V(0f, -0.05f, 0.1f) };

    /// <summary>
    /// The same stance for the other hand: Y and Z turns of hips, chest and head change sign, the X
    /// bend stays. Drawn's chest of (-0.08, 0.34, -0.1) becomes (-0.08, -0.34, 0.1). Lift, arms and
    /// legs are copied unchanged, which suits Drawn and Down, since they set no sideways lift and
    /// no limbs.
    /// </summary>
    private static Stance Mirrored(Stance s) => s with
    {
        Hips = s.Hips with { Y = -s.Hips.Y, Z = -s.Hips.Z }, Chest = s.Chest with { Y = -s.Chest.Y, Z = -s.Chest.Z },
        Head = s.Head with { Y = -s.Head.Y, Z = -s.Head.Z },
    };

    /// <summary>
    /// The punches come from Blow. The stomp is keyed by hand because it needs a crouch, a peak and
    /// a landing, but it raises the same hit event, at 1 second with the landing. In each punch the
    /// striking hand starts and ends on the rope and reaches the fighter exactly at the strike
    /// time; a change of that time has to be made in both places. The second punch replaces the
    /// mirrored chest with its own, and its fist sweeps on from X 0.3 to -4 after the hit.
    /// </summary>
    private static readonly Clip[] Blows =
    [
        // One fist from far above
        Blow("Punch", 1f, 1.8f, Drawn, Down,
            [new(0f, Grip.Rope), new(0.5f, Grip.Fighter, V(2.6f, 9.4f, 5f)), new(0.84f, Grip.Fighter, V(1.6f, 10f, 4.6f)),
                new(1f, Grip.Fighter, V(0f, 1.75f), Ease.InCubic),
                new(1.24f, Grip.Fighter, V(0f, 1.6f)), new(1.45f, Grip.Fighter, V(1.6f, 4.6f, 2f)), new(1.8f, Grip.Rope)], Ropes),
        // Wipes the canvas with the other hand
        Blow("Punch1", 0.95f, 1.8f, Mirrored(Drawn), Mirrored(Down) with { Chest = V(0.5f, 0.5f) }, Ropes,
            [new(0f, Grip.Rope), new(0.5f, Grip.Fighter, V(5.2f, 3f, 0.4f)), new(0.8f, Grip.Fighter, V(5.6f, 2f, 0.2f)),
                new(0.95f, Grip.Fighter, V(0.3f, 1.7f), Ease.InQuad),
                new(1.1f, Grip.Fighter, V(-4f, 2.4f, 0.6f), Ease.OutCubic), new(1.35f, Grip.Fighter, V(-2f, 5f, 2f)), new(1.8f, Grip.Rope)]),
        // Both together
        Blow("Punch2", 1.15f, 2f, new() { Hips = V(-0.1f), Chest = V(-0.3f), Head = V(0.1f), Lift = V(0f, 0.08f) },
            new() { Hips = V(0.36f), Chest = V(0.62f), Head = V(-0.7f), Lift = V(0f, -0.06f, 0.1f) },
            [new(0f, Grip.Rope), new(0.55f, Grip.Fighter, V(1.5f, 10.5f, 5f)), new(1f, Grip.Fighter, V(1.2f, 11f, 4.6f)),
                new(1.15f, Grip.Fighter, V(1.05f, 1.7f), Ease.InCubic),
                new(1.4f, Grip.Fighter, V(1.05f, 1.6f)), new(1.6f, Grip.Fighter, V(2f, 4.6f, 2f)), new(2f, Grip.Rope)],
            [new(0f, Grip.Rope), new(0.55f, Grip.Fighter, V(1.5f, 10.5f, 5f)), new(1f, Grip.Fighter, V(1.2f, 11f, 4.6f)),
                new(1.15f, Grip.Fighter, V(1.05f, 1.7f), Ease.InCubic),
                new(1.4f, Grip.Fighter, V(1.05f, 1.6f)), new(1.6f, Grip.Fighter, V(2f, 4.6f, 2f)), new(2f, Grip.Rope)]),
        // A hop, and the ring throws everyone up
        new GiantMove("stomp", new PoseTrack("stomp",
            new(0f, Leaning), new(0.42f, new() { Lift = V(0f, -0.16f), Hips = V(0.35f), Chest = V(0.4f), Head = V(-0.45f), ThighR = V(-1f), ShinR = V(1.2f),
                ThighL = V(-1f), ShinL = V(1.2f) }),
            new(0.72f, new() { Lift = V(0f, 0.62f), Hips = V(-0.05f), Chest = V(-0.1f), Head = V(0.15f), ThighR = V(-0.9f, 0f, 0.3f), ShinR = V(1.3f),
                ThighL = V(-0.9f, 0f, -0.3f), ShinL = V(1.3f) }, Ease.OutQuad),
            new(1f, new() { Lift = V(0f, -0.2f), Hips = V(0.3f), Chest = V(0.4f), Head = V(-0.6f), ThighR = V(-0.9f, 0f, 0.3f), ShinR = V(1.1f),
                ThighL = V(-0.9f, 0f, -0.3f), ShinL = V(1.1f) }, Ease.InQuad),
            new(1.3f, new() { Lift = V(0f, -0.16f), Hips = V(0.3f), Chest = V(0.4f), Head = V(-0.6f) }), new(1.8f, Leaning)),
            [new(0f, Grip.Rope), new(0.42f, Grip.Rope), new(0.72f, Grip.Rope, V(1.5f, 5f, 1f), Ease.OutQuad), new(1f, Grip.Rope, default, Ease.InQuad)],
            [new(0f, Grip.Rope), new(0.42f, Grip.Rope), new(0.72f, Grip.Rope, V(1.5f, 5f, 1f), Ease.OutQuad), new(1f, Grip.Rope, default, Ease.InQuad)])
        { Events = [(1f, EnemyMotions.HitEvent)] },
    ];

    /// <summary>His head flies back, and he holds his nose.</summary>
    private static readonly Clip OuchClip = new GiantMove(Ouch, new PoseTrack(Ouch,
        new(0f, Leaning), new(0.1f, new() { Hips = V(-0.08f), Chest = V(-0.22f, 0.2f), Head = V(-0.6f, 0.4f, 0.2f), Lift = V(0f, 0f, -0.08f) }, Ease.OutCubic),
        new(0.4f, new() { Hips = V(-0.02f), Chest = V(-0.05f, -0.1f), Head = V(0.1f, -0.2f, -0.15f) }),
        new(0.6f, new() { Chest = V(0.02f), Head = V(0.12f, 0.2f, 0.12f) }), new(1.15f, Leaning)),
        [new(0f, Grip.Rope), new(0.12f, Grip.Rope, V(1.4f, 4f, 1f), Ease.OutCubic), new(0.4f, Grip.Rope, V(-1.6f, 5f, -0.2f)),
            new(0.8f, Grip.Rope, V(-1.6f, 5f, -0.2f)), new(1.15f, Grip.Rope)],
        [new(0f, Grip.Rope), new(0.12f, Grip.Rope, V(1.8f, 3f, 1f), Ease.OutCubic), new(0.7f, Grip.Rope, V(1f, 2f, 1f)), new(1.15f, Grip.Rope)]);

    /// <summary>Calm again over the beaten fighter: a look from one side, and one from the other.</summary>
    private static readonly Clip CalmClip = new GiantMove(EndlessGaintBehaviour.HitEndHash, new PoseTrack(EndlessGaintBehaviour.HitEndHash,
        new(0f, Leaning), new(0.4f, Leaning with { Chest = V(0.5f, 0f, 0.08f), Head = V(-0.5f, 0f, 0.35f) }),
        new(0.8f, Leaning with { Chest = V(0.5f, 0f, -0.08f), Head = V(-0.5f, 0f, -0.35f) }), new(1.1f, Leaning)),
        Ropes, Ropes);

    // Swaying, then down on his trousers behind the ring.
    private static readonly Clip FallClip = new GiantMove(Fall, new PoseTrack(Fall,
        new(0f, Leaning), new(0.08f, new() { Chest = V(-0.3f, 0.3f), Head = V(-0.7f, 0.5f) }, Ease.OutCubic),
        new(0.45f, new() { Hips = V(0f, 0f, 0.2f), Chest = V(-0.1f, 0f, 0.15f), Head = V(0.1f, 0f, 0.4f) }),
        new(0.8f, new() { Hips = V(0f, 0f, -0.22f), Chest = V(0f, 0f, -0.15f), Head = V(0.1f, 0f, -0.4f) }),
        new(1.2f, new() { Lift = V(0f, -0.42f, -0.2f), Hips = V(-0.2f), Chest = V(0.2f), Head = V(0.3f), ThighR = V(-1.4f, 0f, 0.35f),
            ThighL = V(-1.4f, 0f, -0.35f) }, Ease.InQuad),
        new(1.4f, new() { Lift = V(0f, -0.34f, -0.2f), Hips = V(-0.2f), Chest = V(0.1f), Head = V(0f, 0f, 0.3f), ThighR = V(-1.5f, 0f, 0.4f),
            ThighL = V(-1.5f, 0f, -0.4f) }),
        new(1.6f, new() { Lift = V(0f, -0.42f, -0.2f), Hips = V(-0.16f), Chest = V(0.24f), Head = V(0.25f, 0f, -0.3f), ThighR = V(-1.4f, 0f, 0.4f),
            ThighL = V(-1.4f, 0f, -0.4f) }),
        new(2.6f, new() { Lift = V(0f, -0.42f, -0.2f), Hips = V(-0.16f), Chest = V(0.26f), Head = V(0.2f, 0f, 0.3f), ThighR = V(-1.4f, 0f, 0.4f),
            ThighL = V(-1.4f, 0f, -0.4f) })),
        [new(0f, Grip.Rope), new(0.15f, Grip.Rope, V(2f, 4f, 2f)), new(0.8f, Grip.Rope, V(2f, 5f, 2f)), new(1.2f, Grip.Rope, V(1f, -0.2f, 0.2f), Ease.InQuad)],
        [new(0f, Grip.Rope), new(0.15f, Grip.Rope, V(2f, 5f, 2f)), new(0.8f, Grip.Rope, V(2f, 4f, 2f)), new(1.2f, Grip.Rope, V(1f, -0.2f, 0.2f), Ease.InQuad)])
    { Events = [(1.2f, SitEvent)], HoldsEnd = true };

    /// <summary>
    /// The function picks the resting clip from the animator's switch: leaning while it is on,
    /// gloating while it is off. Those two are therefore missing from the list of the other clips.
    /// This has to stay below the clips: were it above Blows, the spread would meet a null array
    /// while the class is initialised.
    /// </summary>
    public static Motions All { get; } = new(static a => a.GetBool(EndlessGaintBehaviour.OnRingHash) ? LeanClip : GloatClip,
        [ArriveClip, .. Blows, OuchClip, CalmClip, FallClip]);
}
