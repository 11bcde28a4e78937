/*
 * Holds the clips of two dungeon foes, the long-armed duellist and the zombie, and bundles them
 * into the public Motions of each. A clip is either a PoseClip, which computes the pose from sine
 * and cosine of the time, or a PoseTrack, which goes through stances at given times. The clips of
 * a foe start from one base stance, Guard or Groping, so that one can follow another. Static
 * fields are initialised from top to bottom, so stances must stay above the tracks that read them,
 * and clips above the Motions that collect them.
 */
namespace Korvane.Game.Data;

/// <summary>How the foes of the dungeons move.</summary>
public static class EncounterMotions
{
    /// <summary>
    /// Lets a turn about x alone be written with one number. Turns are in radians.
    /// </summary>
    private static Vector3 V(float x, float y = 0f, float z = 0f) => new(x, y, z);

    /// <summary>The duellist's arms are rubber: their clips only say where the fists hang.</summary>
    private static readonly Stance Guard = new()
    {
        Lift = V(0f, -0.05f), Hips = V(0.06f), Chest = V(0.16f), Head = V(-0.12f),
        ArmR = V(-0.35f, 0f, 0.25f), ForeR = V(-0.5f), ArmL = V(-0.35f, 0f, -0.25f), ForeL = V(-0.5f), ThighR = V(-0.2f, 0f, 0.2f), ShinR = V(0.3f),
        ThighL = V(-0.2f, 0f, -0.2f), ShinL = V(0.3f),
    };

    /// <summary>
    /// The length 1.4 must match the divisor inside the pose, or the loop jumps where it starts
    /// again.
    /// </summary>
    private static readonly Clip LongArmIdle = new PoseClip("idle", 1.4f, static (p, time) =>
    {
        // The whole stance is written first, since the steps below only add to it.
        Guard.WriteTo(p);
        // Swing starts at 0 and across at 1, a quarter of a cycle apart. What uses across
        // therefore peaks while what uses swing passes through its middle.
        var (swing, across) = MathF.SinCos(time / 1.4f * MathF.Tau);
        // The absolute value gives two rises for each sway from side to side: highest at 0 and 0.7
        // s, lowest at 0.35 and 1.05 s, when he is furthest to one side.
        p.Lift += V(0.07f * swing, 0.05f * MathF.Abs(across));
        p.Turn[Bone.Hips] += V(0f, 0f, -0.07f * swing);
        p.Turn[Bone.Chest] += V(0.05f * across, 0.1f * swing, 0.05f * swing);
        p.Turn[Bone.Head] += V(0f, -0.12f * swing, 0.05f * across);
        for (var side = 0; side < 2; side++)
        {
            // The other side gets the opposite sign, and the clamp below lets only one knee bend
            // at a time: side 0 in the first 0.7 s, side 1 in the rest.
            var beat = side == 0 ? swing : -swing;
            p.Turn[Bone.UpperArm(side)].X += 0.22f * beat;
            p.Turn[Bone.Thigh(side)].X -= 0.14f * MathF.Max(0f, beat);
            p.Turn[Bone.Shin(side)].X += 0.24f * MathF.Max(0f, beat);
        }
    })
    { Loops = true };

    /// <summary>He leans back with the fist that he draws, and follows it forward.</summary>
    private static readonly Clip Strike = new PoseTrack("Attack",
        new(0f, Guard),
        new(0.45f, Guard with { Lift = V(0f, -0.16f, -0.16f), Hips = V(-0.1f), Chest = V(-0.22f), Head = V(0.05f), ThighR = V(-0.5f, 0f, 0.25f),
            ShinR = V(0.7f), ThighL = V(-0.5f, 0f, -0.25f), ShinL = V(0.7f) }, Ease.OutCubic),
        new(0.6f, Guard with { Lift = V(0f, -0.18f, -0.18f), Hips = V(-0.12f), Chest = V(-0.26f), ThighR = V(-0.5f, 0f, 0.25f), ShinR = V(0.75f),
            ThighL = V(-0.5f, 0f, -0.25f), ShinL = V(0.75f) }),
        new(0.68f, Guard with { Lift = V(0f, 0f, 0.2f), Hips = V(0.2f), Chest = V(0.35f), Head = V(-0.4f), ThighR = V(0.3f, 0f, 0.2f),
            ThighL = V(-0.6f, 0f, -0.2f), ShinL = V(0.6f) }, Ease.OutCubic),
        new(0.8f, Guard with { Lift = V(0f, 0f, 0.18f), Hips = V(0.18f), Chest = V(0.3f), Head = V(-0.35f), ThighR = V(0.3f, 0f, 0.2f),
            ThighL = V(-0.6f, 0f, -0.2f), ShinL = V(0.6f) }),
        new(1.15f, Guard));

    /// <summary>
    /// Thrown backwards with the arms up. Both deaths of the duellist pass through it with other
    /// hip turns.
    /// </summary>
    private static readonly Stance Reeling = new()
    {
        Lift = V(0f, 0.05f, -0.1f), Hips = V(-0.4f), Chest = V(-0.3f), Head = V(0.4f), ArmR = V(-2f, 0f, 0.7f), ArmL = V(-2f, 0f, -0.7f),
        ThighR = V(-0.4f, 0f, 0.2f), ThighL = V(0.2f, 0f, -0.2f), ShinL = V(0.4f),
    };

    /// <summary>
    /// A hip turn of -1.55 is about -89 degrees, flat on the back. The turn alone would leave him
    /// lying in the air, so Lift brings him down by 0.4.
    /// </summary>
    private static readonly Stance Flat = new()
    {
        Lift = V(0f, -0.4f, -0.3f), Hips = V(-1.55f), Head = V(0.2f, 0.4f), ArmR = V(-0.2f, 0f, 1.4f), ArmL = V(-0.2f, 0f, -1.4f), ThighR = V(-0.1f, 0f, 0.3f),
        ThighL = V(-0.1f, 0f, -0.3f),
    };

    /// <summary>
    /// The hips go back from -0.4 through -0.7 to -1.55, and the legs, still drawn up at 0.8 s,
    /// sink last. The end is held because the last key is the lying body and not the guard.
    /// </summary>
    private static readonly Clip OnBack = new PoseTrack(AnimatorHashHolder.Dead1Hash,
        new(0f, Guard), new(0.2f, Reeling, Ease.OutCubic), new(0.5f, Reeling with { Hips = V(-0.7f) }),
        new(0.8f, Flat with { ThighR = V(-1.2f, 0f, 0.3f), ShinR = V(0.5f), ThighL = V(-1f, 0f, -0.3f), ShinL = V(0.5f) }, Ease.InQuad), new(1.1f, Flat))
    { HoldsEnd = true };

    /// <summary>Round and round, and down on his face.</summary>
    private static readonly Clip Dizzy = new PoseTrack(AnimatorHashHolder.Dead3Hash,
        new(0f, Guard), new(0.18f, Reeling with { Hips = V(-0.2f, 1f) }, Ease.OutCubic), new(0.6f, Reeling with { Hips = V(-0.1f, 5f), Chest = V(0.1f) }),
        new(0.85f, new() { Lift = V(0f, -0.05f), Hips = V(0.3f, 6.28f), Chest = V(0.3f), Head = V(0.5f), ThighR = V(-0.5f), ShinR = V(0.9f),
            ThighL = V(-0.5f), ShinL = V(0.9f) }),
        new(1.2f, new() { Lift = V(0f, -0.42f, 0.3f), Hips = V(1.5f, 6.28f), Head = V(-0.3f, 0.5f), ArmR = V(-2.4f, 0f, 0.5f), ArmL = V(-2.2f, 0f, -0.6f),
            ThighR = V(0f, 0f, 0.25f), ThighL = V(0f, 0f, -0.25f) }, Ease.InQuad))
    { HoldsEnd = true };

    /// <summary>
    /// The first argument chooses the loop; he has just one, so the animator is ignored. None of
    /// his clips carries an event, unlike Claw of the zombie.
    /// </summary>
    public static readonly Motions LongArm = new(static _ => LongArmIdle, Strike, OnBack, Dizzy);

    /// <summary>
    /// An arm turn of -1.5 points about straight ahead, and -3 in Claw is overhead. Left and right
    /// differ on purpose of the pose: equal arms would look stiff.
    /// </summary>
    private static readonly Stance Groping = new()
    {
        Lift = V(0f, -0.03f), Hips = V(0.08f), Chest = V(0.2f), Head = V(-0.05f, 0f, 0.18f), ArmR = V(-1.5f, 0f, 0.05f), ForeR = V(-0.15f),
        ArmL = V(-1.3f, 0f, -0.05f), ForeL = V(-0.3f),
    };

    /// <summary>One foot drags. How much the arms hang is the walker's own.</summary>
    private static readonly Clip Shamble = new PoseClip("walk", 1.5f, static (p, time) =>
    {
        // Gives arms and trunk their base. The thighs and shins are overwritten below, everything
        // else is added to.
        Groping.WriteTo(p);
        // The clip is paced by Speed, so 1.5 is a way and not seconds: at a speed of 1.5 a cycle
        // takes one second, at 3 half of one.
        var (swing, across) = MathF.SinCos(time / 1.5f * MathF.Tau);
        p.Lift += V(0.05f * across, 0.05f * MathF.Abs(across));
        p.Turn[Bone.Hips] += V(0f, 0.12f * swing, 0.1f * across);
        p.Turn[Bone.Chest] += V(0.05f * swing, -0.16f * swing, -0.16f * across);
        p.Turn[Bone.Head] += V(0.06f * across, 0.1f * swing, 0.1f * across);
        for (var side = 0; side < 2; side++)
        {
            // The second leg runs half a cycle behind the first.
            var (leg, passing) = side == 0 ? (swing, across) : (-swing, -across);
            // Side 0 swings from -0.65 to 0.55, side 1 only from -0.45 to 0.35: that is the
            // shorter step of the bad leg.
            p.Turn[Bone.Thigh(side)] = V(-(side == 0 ? 0.6f : 0.4f) * leg - 0.05f);
            // The knee bends only while its thigh moves forward. Side 0 reaches 0.95, side 1 just
            // 0.35, so its foot stays low and drags.
            p.Turn[Bone.Shin(side)] = V(0.15f + (side == 0 ? 0.8f : 0.2f) * MathF.Max(0f, passing));
            // One arm follows the cosine and the other the negative sine, a quarter of a cycle
            // apart, so that they do not swing like a healthy walker's.
            p.Turn[Bone.UpperArm(side)].X += 0.14f * (side == 0 ? across : -swing);
        }
    })
    { Loops = true, PacedBy = EnemyMotions.Speed };

    /// <summary>Stands and sways, arms hanging.</summary>
    private static readonly Clip Sway = new PoseClip("idle", 2.2f, static (p, time) =>
    {
        (Groping with { ArmR = V(-0.7f, 0f, 0.1f), ArmL = V(-0.4f, 0f, -0.1f) }).WriteTo(p);
        // Without PacedBy the time is in seconds, so one sway lasts 2.2 s.
        var (swing, across) = MathF.SinCos(time / 2.2f * MathF.Tau);
        p.Lift.X += 0.05f * swing;
        p.Turn[Bone.Hips] += V(0f, 0f, -0.06f * swing);
        p.Turn[Bone.Chest] += V(0.06f * across, 0f, 0.12f * swing);
        // The head follows across while the chest follows swing, so it rolls a quarter of a cycle
        // apart from the body.
        p.Turn[Bone.Head] += V(0f, 0f, 0.12f * across);
        // The arms are out of step too: at time 0 this one is in the middle of its swing and the
        // other at its end.
        p.Turn[Bone.UpperArm(0)].X += 0.2f * swing;
        p.Turn[Bone.UpperArm(1)].X += 0.2f * across;
    })
    { Loops = true };

    /// <summary>Both arms up over the head, seen from afar, and down.</summary>
    private static readonly Clip Claw = new PoseTrack("Attack",
        new(0f, Groping),
        new(0.26f, Groping with { Lift = V(0f, 0f, -0.12f), Hips = V(-0.15f), Chest = V(-0.35f), Head = V(-0.3f), ArmR = V(-3f, 0f, 0.25f), ForeR = V(-0.5f),
            ArmL = V(-3f, 0f, -0.25f), ForeL = V(-0.5f) }, Ease.OutCubic),
        new(0.38f, Groping with { Lift = V(0f, -0.06f, 0.32f), Hips = V(0.3f), Chest = V(0.5f), Head = V(-0.5f), ArmR = V(-1.1f, 0f, -0.2f), ForeR = V(-0.1f),
            ArmL = V(-1.1f, 0f, 0.2f), ForeL = V(-0.1f), ThighR = V(0.2f), ThighL = V(-0.6f), ShinL = V(0.4f) }, Ease.InQuad),
        new(0.5f, Groping with { Lift = V(0f, -0.06f, 0.3f), Hips = V(0.28f), Chest = V(0.48f), Head = V(-0.45f), ArmR = V(-0.9f, 0f, -0.2f),
            ArmL = V(-0.9f, 0f, 0.2f), ThighR = V(0.2f), ThighL = V(-0.6f), ShinL = V(0.4f) }),
        new(0.8f, Groping))
    { Events = [(0.38f, EnemyMotions.HitEvent)] };

    /// <summary>
    /// Starts and ends in Groping, so it can break into the walk or the sway and hand back to them.
    /// </summary>
    private static readonly Clip Flinch = new PoseTrack("hit",
        new(0f, Groping), new(0.06f, Groping with { Lift = V(0f, 0f, -0.1f), Chest = V(-0.4f, 0.3f), Head = V(-0.5f, 0.4f), ArmR = V(-2f, 0f, 0.6f),
            ArmL = V(-0.6f, 0f, -0.6f) }, Ease.OutCubic), new(0.32f, Groping));

    /// <summary>
    /// The last two keys share Lift, hips and head: the body lies still from 0.36 s, and only arms
    /// and thighs fall apart until 0.7 s.
    /// </summary>
    private static readonly Clip Collapse = new PoseTrack("death",
        new(0f, Groping),
        new(0.1f, new() { Lift = V(0f, 0.12f), Hips = V(-0.6f), Chest = V(-0.2f), Head = V(-0.5f), ArmR = V(-2.6f, 0f, 0.6f), ArmL = V(-2.2f, 0f, -0.7f),
            ThighR = V(-0.7f, 0f, 0.2f), ThighL = V(-0.3f, 0f, -0.2f) }, Ease.OutCubic),
        new(0.36f, new() { Lift = V(0f, -0.37f, -0.4f), Hips = V(-1.55f), Head = V(0.25f, 0.5f), ArmR = V(-1.4f), ArmL = V(-1.5f), ThighR = V(-0.9f, 0f, 0.2f),
            ThighL = V(-0.6f, 0f, -0.2f) }, Ease.InQuad),
        new(0.7f, new() { Lift = V(0f, -0.37f, -0.4f), Hips = V(-1.55f), Head = V(0.25f, 0.5f), ArmR = V(0f, 0f, 1.3f), ArmL = V(0f, 0f, -1f),
            ThighR = V(0f, 0f, 0.3f), ThighL = V(-0.1f, 0f, -0.2f) }))
    { HoldsEnd = true };

    /// <summary>
    /// The loop is chosen from the animator's isWalking switch. The other three are single clips,
    /// known by the names they were given.
    /// </summary>
    public static readonly Motions Zombie = new(static a => a.GetBool("isWalking") ? Shamble : Sway, Claw, Flinch, Collapse);
}
