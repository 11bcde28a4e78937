/*
 * Poses a fighter by formula: each motion is a function that takes a time t and writes the body's
 * offset (Lift) and bone angles (Turn) into a Pose. All wraps these functions in clips and holds
 * the rule that picks a looping one from the animator's flags. Ramp, Swell and Land turn t into
 * weights that blend the phases of a motion, while Arms, Legs and Guard write limbs in pairs. Some
 * motions call another first, as Flex does Stand, then overwrite or add to its result, so the
 * order of writes matters.
 */
namespace Korvane.Game.Data;

/// <summary>The fighter's body in motion. Its punches are not here: the trunk turns with the arms.</summary>
public static class FighterMotions
{
    /// <summary>Flags that choose what a figure in the menu does.</summary>
    public const string Bored = "bored", PushUp = "pushUp", WarmUp = "warmUp", Running = "isRunning";

    /// <summary>
    /// One period of the sway, sin(1.5t), and two of the breath, sin(3t), fit this length, so the
    /// loop closes without a jump. Change it together with the factors in Stand.
    /// </summary>
    private static readonly Clip Standing = Loop("idle", MathF.Tau / 1.5f, Stand);
    private static readonly Clip StandingBored = Loop(Bored, 6f, LookAround);
    private static readonly Clip PushingUp = Loop(PushUp, 1.6f, PushUps);
    private static readonly Clip RunningOn = Loop(Running, 0.5f, Run);
    private static readonly Clip WarmingUp = Loop(WarmUp, 1.4f, HopAround);

    /// <summary>
    /// The first flag set wins: Running beats Bored, Bored beats PushUp, PushUp beats WarmUp, and
    /// with none set he stands.
    /// </summary>
    public static Motions All { get; } = new(
        static animator => animator.GetBool(Running) ? RunningOn : animator.GetBool(Bored) ? StandingBored : animator.GetBool(PushUp) ? PushingUp
        : animator.GetBool(WarmUp) ? WarmingUp : Standing,
        new PoseClip("taunt", 1.1f, Flex),
        new PoseClip("levelup", 0.9f, Jump),
        new PoseClip("roar", 1.5f, Roar),
        Loop("Win", 1.2f, Cheer),
        Loop("waving", 1.4f, Wave),
        Fall("dead1", static (pose, t) => DropBack(pose, t, 0f)),
        Fall("dead2", DropForward),
        Fall("dead3", SitDown),
        Fall("dead4", static (pose, t) => DropBack(pose, t, 2.4f)));

    private static Clip Loop(string name, float length, Action<Pose, float> fill) => new PoseClip(name, length, fill) { Loops = true };
    /// <summary>
    /// The length must outlast each fall, since the last pose is held. The slowest, DropForward,
    /// ends its bounce at 0.85 + 0.22 = 1.07.
    /// </summary>
    private static Clip Fall(string name, Action<Pose, float> fill) => new PoseClip(name, 1.3f, fill) { HoldsEnd = true };

    /// <summary>From 0 to 1 between two moments, soft at both ends.</summary>
    private static float Ramp(float t, float from, float to)
    {
        // The two moments must differ, as their distance is the divisor. Outside them the clamp
        // holds 0 or 1; a quarter of the way gives 0.0625 * 2.5, about 0.16, and halfway gives
        // 0.5.
        t = Math.Clamp((t - from) / (to - from), 0f, 1f);
        return t * t * (3f - 2f * t);
    }

    /// <summary>Up to 1 and down again.</summary>
    private static float Swell(float t, float from, float up, float down, float to) => Ramp(t, from, up) - Ramp(t, down, to);

    /// <summary>Both arms alike; the angles are those of the right one.</summary>
    private static void Arms(Pose pose, Vector3 upper, Vector3 lower)
    {
        for (var side = 0; side < 2; side++)
        {
            // X is the same on both sides, Y and Z change sign: an upper arm at Z 1.25 on the
            // right gets -1.25 on the left.
            var mirror = side == 0 ? Vector3.One : new Vector3(1f, -1f, -1f);
            pose.Turn[Bone.UpperArm(side)] = upper * mirror;
            pose.Turn[Bone.LowerArm(side)] = lower * mirror;
        }
    }

    /// <summary>
    /// Replaces all three angles of both legs, so a change to a single axis has to come after this
    /// call, as in SitDown.
    /// </summary>
    private static void Legs(Pose pose, Vector3 thigh, Vector3 shin)
    {
        for (var side = 0; side < 2; side++)
        {
            var mirror = side == 0 ? Vector3.One : new Vector3(1f, -1f, -1f);
            pose.Turn[Bone.Thigh(side)] = thigh * mirror;
            pose.Turn[Bone.Shin(side)] = shin * mirror;
        }
    }

    /// <summary>
    /// What sway adds to the upper arm it takes from the lower, so their X angles sum to -1.5 at
    /// any sway.
    /// </summary>
    private static void Guard(Pose pose, float sway) => Arms(pose, new Vector3(-0.55f + sway, 0f, 0.05f), new Vector3(-0.95f - sway, 0f, 0f));

    /// <summary>
    /// At t = 0 both sines are 0, which gives the fixed stance that Flex, Roar and Wave start from.
    /// </summary>
    private static void Stand(Pose pose, float t)
    {
        float breath = MathF.Sin(t * 3f), sway = MathF.Sin(t * 1.5f);
        pose.Lift = new Vector3(0.015f * sway, -0.035f + 0.02f * breath, 0f);
        pose.Turn[Bone.Chest] = new Vector3(0.10f + 0.03f * breath, 0.10f * sway, 0.02f * sway);
        // The head turns against the chest by the same Y, so the face stays to the front.
        pose.Turn[Bone.Head] = new Vector3(-0.08f, -0.10f * sway, 0f);
        // The legs are set singly because their X angles differ, one foot before the other, which
        // Legs can't express.
        pose.Turn[Bone.Thigh(0)] = new Vector3(0.16f, 0f, 0.20f);
        pose.Turn[Bone.Shin(0)] = new Vector3(0.14f, 0f, -0.12f);
        pose.Turn[Bone.Thigh(1)] = new Vector3(-0.30f, 0f, -0.20f);
        pose.Turn[Bone.Shin(1)] = new Vector3(0.26f, 0f, 0.12f);
        Guard(pose, 0.05f * breath);
    }

    private static void Run(Pose pose, float t)
    {
        var stride = MathF.Sin(t * MathF.Tau / 0.5f);
        // The absolute value peaks twice per period, so the body rises once for each leg.
        pose.Lift = new Vector3(0f, 0.1f * MathF.Abs(stride) - 0.04f, 0f);
        pose.Turn[Bone.Chest] = new Vector3(0.3f, 0.25f * stride, 0f);
        pose.Turn[Bone.Head] = new Vector3(-0.2f, -0.25f * stride, 0f);
        for (var side = 0; side < 2; side++)
        {
            var swing = side == 0 ? stride : -stride;
            pose.Turn[Bone.Thigh(side)] = new Vector3(-1.1f * swing - 0.2f, 0f, 0f);
            // The knee bends beyond 0.5, up to 1.2, only while swing is negative, the half in
            // which the thigh's X is above -0.2.
            pose.Turn[Bone.Shin(side)] = new Vector3(0.5f + 0.7f * MathF.Max(0f, -swing), 0f, 0f);
            // The sign is opposite to the thigh's, so each arm swings against the leg of its own
            // side.
            pose.Turn[Bone.UpperArm(side)] = new Vector3(0.9f * swing, 0f, 0f);
            pose.Turn[Bone.LowerArm(side)] = new Vector3(-1.3f, 0f, 0f);
        }
    }

    /// <summary>Gathers himself, then shows his arms.</summary>
    private static void Flex(Pose pose, float t)
    {
        Stand(pose, 0f);
        // The crouch is over at 0.34, while the proud pose starts at 0.18, so one flows into the
        // other. It holds from 0.36 to 0.85 and is gone at 1.1, the length of the taunt clip.
        float crouch = Swell(t, 0f, 0.16f, 0.18f, 0.34f), proud = Swell(t, 0.18f, 0.36f, 0.85f, 1.1f), shake = MathF.Sin(t * 42f) * 0.03f * proud;
        pose.Lift.Y += -0.14f * crouch + 0.06f * proud;
        Legs(pose, new Vector3(-0.55f * crouch, 0f, 0.20f + 0.14f * proud), new Vector3(0.95f * crouch, 0f, -0.12f - 0.10f * proud));
        pose.Turn[Bone.Chest] = new Vector3(0.35f * crouch - 0.22f * proud, shake, 0f);
        pose.Turn[Bone.Head] = new Vector3(0.2f * crouch - 0.2f * proud, -shake, 0f);
        // At proud = 0 and no crouch these are the angles of Guard without sway, so the arms leave
        // the stance and return to it smoothly.
        Arms(pose, Vector3.Lerp(new Vector3(-0.55f + 0.9f * crouch, 0f, 0.05f), new Vector3(0f, 0f, 1.25f), proud),
            Vector3.Lerp(new Vector3(-0.95f, 0f, 0f), new Vector3(0f, 0f, 1.65f), proud));
    }

    private static void Jump(Pose pose, float t)
    {
        Flex(pose, t * 1.1f);
        var air = Math.Clamp((t - 0.15f) / 0.5f, 0f, 1f);
        // Added to the height Flex has set. The parabola peaks at air = 0.5, that is t = 0.4, with
        // 2.4 * 0.25 = 0.6, and is 0 before 0.15 and after 0.65.
        pose.Lift.Y += 2.4f * air * (1f - air);
    }

    private static void Roar(Pose pose, float t)
    {
        Stand(pose, 0f);
        // He leans back first; the roar sets in at 0.34, before the gathering ends at 0.5, and
        // fades out by 1.5, the clip's length.
        float gather = Swell(t, 0f, 0.3f, 0.32f, 0.5f), roar = Swell(t, 0.34f, 0.5f, 1.2f, 1.5f), shake = MathF.Sin(t * 50f) * 0.035f * roar;
        pose.Lift.Y -= 0.10f * roar;
        Legs(pose, new Vector3(-0.3f * roar, 0f, 0.20f + 0.2f * roar), new Vector3(0.45f * roar, 0f, -0.12f - 0.1f * roar));
        pose.Turn[Bone.Chest] = new Vector3(0.1f - 0.35f * gather + 0.38f * roar, shake, 0f);
        pose.Turn[Bone.Head] = new Vector3(-0.08f + 0.3f * gather - 0.5f * roar, shake, 0f);
        Arms(pose, Vector3.Lerp(new Vector3(-0.55f, 0f, 0.05f), new Vector3(0.5f, 0f, 0.9f), roar), new Vector3(-0.95f + 0.7f * roar, 0f, 0f));
    }

    private static void Cheer(Pose pose, float t)
    {
        // Two hops in a loop, a fist at a time
        float hop = MathF.Abs(MathF.Sin(t * MathF.Tau / 1.2f)), side = MathF.Sin(t * MathF.Tau / 1.2f);
        pose.Lift = new Vector3(0f, 0.28f * hop - 0.05f, 0f);
        pose.Turn[Bone.Chest] = new Vector3(-0.12f, 0.12f * side, 0.08f * side);
        pose.Turn[Bone.Head] = new Vector3(-0.25f, 0f, -0.06f * side);
        // The knees are bent most on the ground, where hop is 0, and straight at the top of the
        // hop.
        Legs(pose, new Vector3(-0.30f * (1f - hop), 0f, 0.22f), new Vector3(0.55f * (1f - hop), 0f, -0.14f));
        for (var s = 0; s < 2; s++)
        {
            // For one arm up is 1 when it is 0 for the other. The higher arm is also the
            // straighter: its lower angle shrinks from 0.75 to 0.15.
            float sign = s == 0 ? 1f : -1f, up = 0.5f + 0.5f * side * sign;
            pose.Turn[Bone.UpperArm(s)] = new Vector3(0f, 0f, sign * (1.75f + 0.45f * up));
            pose.Turn[Bone.LowerArm(s)] = new Vector3(0f, 0f, sign * (0.75f - 0.6f * up));
        }
    }

    private static void Wave(Pose pose, float t)
    {
        Stand(pose, 0f);
        var swing = MathF.Sin(t * MathF.Tau / 0.7f);
        pose.Turn[Bone.Chest].Z += 0.05f;
        pose.Turn[Bone.Head].Z -= 0.08f;
        // Only the right arm is replaced; the left stays in the guard from Stand.
        pose.Turn[Bone.UpperArm(0)] = new Vector3(0f, 0f, 1.5f);
        pose.Turn[Bone.LowerArm(0)] = new Vector3(0f, 0f, 1.1f + 0.35f * swing);
    }

    /// <summary>On his back; a turn makes him spin on the way down.</summary>
    private static void DropBack(Pose pose, float t, float spin)
    {
        float hit = Swell(t, 0f, 0.08f, 0.1f, 0.4f), fall = Land(t, 0.12f, 0.62f), limp = Ramp(t, 0.5f, 0.8f);
        pose.Lift = new Vector3(0f, -0.73f * fall, -0.55f * fall);
        // The spin ends at 0.55, before he first touches the ground at 0.62.
        pose.Turn[Bone.Hips] = new Vector3(-1.50f * fall, spin * Ramp(t, 0.05f, 0.55f), 0f);
        pose.Turn[Bone.Chest] = new Vector3(-0.35f * hit + 0.08f * limp, 0f, 0f);
        pose.Turn[Bone.Head] = new Vector3(-0.5f * hit, 0.45f * limp, 0f);
        // Limp takes back part of what the fall bent: this thigh goes to about -0.75 and settles
        // at -0.30.
        pose.Turn[Bone.Thigh(0)] = new Vector3(-0.75f * fall + 0.45f * limp, 0f, 0.30f);
        pose.Turn[Bone.Thigh(1)] = new Vector3(-0.35f * fall + 0.25f * limp, 0f, -0.36f);
        pose.Turn[Bone.Shin(0)] = new Vector3(0.9f * fall - 0.35f * limp, 0f, 0f);
        pose.Turn[Bone.Shin(1)] = new Vector3(0.4f * fall - 0.2f * limp, 0f, 0f);
        Arms(pose, Vector3.Lerp(new Vector3(-1.2f, 0f, 0.4f), new Vector3(0f, 0f, 1.0f), limp), new Vector3(-0.9f + 0.8f * limp, 0f, 0f));
    }

    /// <summary>To his knees, then on his face.</summary>
    private static void DropForward(Pose pose, float t)
    {
        // He rests on his knees from 0.3 to 0.4 before the fall begins.
        float kneel = Ramp(t, 0f, 0.3f), fall = Land(t, 0.4f, 0.85f), limp = Ramp(t, 0.7f, 1f);
        pose.Lift = new Vector3(0f, -0.42f * kneel - 0.30f * fall, 0.50f * fall);
        pose.Turn[Bone.Hips] = new Vector3(1.42f * fall, 0f, 0f);
        pose.Turn[Bone.Chest] = new Vector3(0.35f * kneel - 0.28f * fall, 0f, 0f);
        pose.Turn[Bone.Head] = new Vector3(0.35f * kneel - 0.55f * fall, 0.5f * limp, 0f);
        // The factor 1 - fall straightens the knees as he goes down, from 1.65 to 0.
        Legs(pose, new Vector3(-0.25f * kneel * (1f - fall) + 0.05f * fall, 0f, 0.25f), new Vector3(1.65f * kneel * (1f - fall), 0f, -0.05f));
        Arms(pose, Vector3.Lerp(new Vector3(-0.2f, 0f, 0.15f), new Vector3(-1.7f, 0f, 0.5f), fall), new Vector3(-0.5f + 0.3f * limp, 0f, 0f));
    }

    /// <summary>Staggers and sits down.</summary>
    private static void SitDown(Pose pose, float t)
    {
        // The fall starts at 0.28, while the stagger is still full, so he goes down off balance.
        float stagger = Swell(t, 0f, 0.15f, 0.3f, 0.5f), fall = Land(t, 0.28f, 0.66f), limp = Ramp(t, 0.62f, 1.05f);
        pose.Lift = new Vector3(0.12f * stagger, -0.66f * fall, -0.35f * fall);
        pose.Turn[Bone.Hips] = new Vector3(-0.12f * fall, 0.5f * stagger, 0f);
        pose.Turn[Bone.Chest] = new Vector3(-0.3f * stagger + 0.42f * limp, 0.35f * stagger, -0.2f * stagger);
        pose.Turn[Bone.Head] = new Vector3(-0.4f * stagger + 0.5f * limp, 0f, -0.3f * stagger + 0.25f * limp);
        Legs(pose, new Vector3(-1.40f * fall, 0f, 0.16f), new Vector3(0.06f * fall, 0f, 0f));
        // Legs has just written whole vectors with Y = 0, so spreading the thighs must follow it.
        pose.Turn[Bone.Thigh(0)].Y = 0.30f * fall;
        pose.Turn[Bone.Thigh(1)].Y = -0.30f * fall;
        Arms(pose, Vector3.Lerp(new Vector3(-0.9f, 0f, 0.5f), new Vector3(-0.45f, 0f, 0.05f), limp), new Vector3(-0.6f + 0.4f * limp, 0f, 0f));
    }

    /// <summary>Falls faster and faster, and bounces once.</summary>
    private static float Land(float t, float from, float to)
    {
        var x = Math.Clamp((t - from) / (to - from), 0f, 1f);
        // The bounce lasts 0.22 after the landing and dips the result to 1 - 0.28 * 0.25 = 0.93 in
        // its middle. Callers multiply by it, so the whole body lifts a little and settles at 1.
        var after = Math.Clamp((t - to) / 0.22f, 0f, 1f);
        return x * x - 0.28f * after * (1f - after);
    }

    private static void LookAround(Pose pose, float t)
    {
        // Look is 1 from 1.2 to 2.2 and -1 from 3.8 to 4.8: first one side, then the other. It is
        // back at 0 by 5.4, before the loop of 6 starts over.
        float breath = MathF.Sin(t * MathF.Tau / 3f), look = Swell(t, 0.6f, 1.2f, 2.2f, 2.8f) - Swell(t, 3.2f, 3.8f, 4.8f, 5.4f);
        pose.Lift = new Vector3(0.03f * look, -0.02f + 0.015f * breath, 0f);
        pose.Turn[Bone.Chest] = new Vector3(0.12f + 0.03f * breath, 0.15f * look, 0.03f * look);
        pose.Turn[Bone.Head] = new Vector3(0.05f, 0.55f * look, 0.08f * look);
        Legs(pose, new Vector3(0f, 0f, 0.10f), new Vector3(0.04f, 0f, -0.05f));
        Arms(pose, new Vector3(0.05f * breath, 0f, -0.15f), new Vector3(-0.15f, 0f, 0f));
    }

    private static void PushUps(Pose pose, float t)
    {
        // Runs from 0 at the top to 1 at t = 0.8 and back to 0 at 1.6, the clip's length.
        var down = 0.5f - 0.5f * MathF.Cos(t * MathF.Tau / 1.6f);
        pose.Lift = new Vector3(-0.5f, -0.52f - 0.18f * down, 0f); // his face in the middle: at the sides are the doors of the menu
        pose.Turn[Bone.Hips] = new Vector3(1.28f + 0.12f * down, 0.9f, 0f); // seen from the side
        pose.Turn[Bone.Head] = new Vector3(-0.7f, 0f, 0f);
        Legs(pose, new Vector3(0.02f, 0f, 0.05f), Vector3.Zero);
        // The elbows go outward as he sinks, and the lower arms turn back by the same 0.5, so the
        // Z angles still sum to 0.15.
        Arms(pose, new Vector3(-1.35f, 0f, 0.15f + 0.5f * down), new Vector3(0.3f, 0f, -0.5f * down));
    }

    private static void HopAround(Pose pose, float t)
    {
        // Sine and cosine are a quarter period apart: he is highest in the middle and lands when
        // farthest to either side.
        float side = MathF.Sin(t * MathF.Tau / 1.4f), hop = MathF.Abs(MathF.Cos(t * MathF.Tau / 1.4f));
        pose.Lift = new Vector3(0.10f * side, 0.07f * hop - 0.04f, 0f);
        pose.Turn[Bone.Chest] = new Vector3(0.14f, 0.22f * side, -0.06f * side);
        pose.Turn[Bone.Head] = new Vector3(-0.1f, -0.22f * side, 0.05f * side);
        Legs(pose, new Vector3(-0.2f * (1f - hop), 0f, 0.16f), new Vector3(0.4f * (1f - hop), 0f, -0.08f));
        Guard(pose, 0.25f * side);
    }
}
