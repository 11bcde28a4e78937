/*
 * Gives each kind of marsh folk its Motions, made on first demand and kept by mesh name. A kind is
 * described by a guard, an attack track, the length of a breath and a walking pace; Make in
 * HeroMotions adds the idle, walk, flinch, fall and cheer that the heroes use too. The stances
 * start from the heroes' Stand, Crouch and Lunge, and each guard stands above the strike that is
 * built from it, because static fields are filled in that order.
 */
using static Korvane.Game.Data.HeroMotions;

namespace Korvane.Game.Data;

/// <summary>How the marsh folk move. Each kind has one way to strike; they stand, walk and fall like the heroes.</summary>
public static class HeroFoeMotions
{
    /// <summary>
    /// Differs from the heroes' switch in its capital letter. Inside this class it hides the
    /// imported one, so Make gets this spelling.
    /// </summary>
    public const string Walking = "Walking";

    /// <summary>
    /// One Motions for each mesh, shared by the figures that have it.
    /// </summary>
    private static readonly Dictionary<string, Motions> Made = [];

    /// <summary>
    /// Own copy, since the one in HeroMotions is private. Components left out are zero.
    /// </summary>
    private static Vector3 V(float x, float y = 0f, float z = 0f) => new(x, y, z);

    /// <summary>
    /// Nib has no line of its own: he takes the default, as would an unlisted mesh name for which a
    /// rig is found.
    /// </summary>
    public static Motions Of(string mesh)
    {
        // A later call ends here, without new clips or a look at the rig.
        if (Made.TryGetValue(mesh, out var known)) return known;
        // Guard, strike, seconds of a breath, and pace. The pace sets the length of a step and
        // lies at or near the kind's Speed in HeroFoeTable: 3.2 in both for Nib, 4.4 against 4.6
        // for Skitter.
        var (guard, strike, beat, pace) = mesh switch
        {
            HeroFoeRigs.Skitter => (Sly, Stab, 0.7f, 4.4f),
            HeroFoeRigs.Spitter => (Squat, Spit, 1.2f, 2.4f),
            HeroFoeRigs.Lump or HeroFoeRigs.King => (Heavy, Smash, 1.9f, 2f),
            HeroFoeRigs.Snail => (Covered, Bash, 1.6f, 1.8f),
            HeroFoeRigs.Hexer => (Solemn, Curse, 1.7f, 2.4f),
            _ => (Eager, Club, 0.8f, 3.2f),
        };
        // They have neither an active nor a passive skill.
        var none = new PoseTrack(Active, new(0f, guard), new(0.1f, guard));
        // Acting wants a clip for both skills, each under its own trigger name. These hold the
        // guard for 0.1 seconds and carry no events.
        var acting = new Acting(guard, strike, none, new PoseTrack(Passive, new(0f, guard), new(0.1f, guard)), beat, Pace: pace);
        // Stored and returned in one step.
        return Made[mesh] = Make(acting, Rigs.Of(mesh).Skeleton, Walking);
    }

    // Hops on his toes, the stick over his shoulder
    private static readonly Stance Eager = Stand with { Lift = V(0f, -0.04f), Chest = V(0.18f), Head = V(-0.12f), ArmR = V(-0.5f, 0f, 0.35f), ForeR = V(-1.7f),
        ArmL = V(-0.3f, 0f, -0.5f), ForeL = V(-0.9f) };
    /// <summary>
    /// Impact at 0.34 and Complete at 0.68 seconds, well within Nib's 1.3 between attacks.
    /// </summary>
    private static readonly Clip Club = Act(Attack, Eager, 0.2f, 0.34f, 0.42f, 0.7f,
        Eager with { Lift = V(0f, 0.08f, -0.06f), Chest = V(-0.25f, 0.3f), Head = V(0f, -0.3f), ArmR = V(-2.8f, 0f, 0.3f), ForeR = V(-0.9f) },
        Lunge with { Chest = V(0.5f, -0.3f), Head = V(-0.4f, 0.3f), ArmR = V(-0.7f), ForeR = V(-0.15f), ArmL = V(0.5f, 0f, -0.6f), ForeL = V(-0.5f) });

    // Low, both thorns forward
    private static readonly Stance Sly = Crouch with { Lift = V(0f, -0.1f), Hips = V(0.1f), Chest = V(0.35f), Head = V(-0.4f), ArmR = V(-0.7f, 0f, 0.5f),
        ForeR = V(-0.9f), ArmL = V(-0.7f, 0f, -0.5f), ForeL = V(-0.9f), ThighR = V(-0.35f, 0f, 0.25f), ShinR = V(0.8f),
        ThighL = V(-0.75f, 0f, -0.25f), ShinL = V(0.95f) };
    /// <summary>
    /// The quickest strike here, Impact at 0.24: both thorns drawn back, then thrust out together
    /// with the arms almost straight.
    /// </summary>
    private static readonly Clip Stab = Act(Attack, Sly, 0.14f, 0.24f, 0.3f, 0.5f,
        Sly with { Lift = V(0f, -0.16f, -0.1f), Chest = V(0.2f, 0.5f), Head = V(-0.3f, -0.4f), ArmR = V(0.7f, 0f, 0.5f), ForeR = V(-1.6f),
            ArmL = V(0.5f, 0f, -0.5f), ForeL = V(-1.5f) },
        Lunge with { Chest = V(0.45f, -0.3f), Head = V(-0.45f, 0.3f), ArmR = V(-1.6f, 0f, 0.05f), ForeR = V(-0.05f),
            ArmL = V(-1.5f, 0f, -0.05f), ForeL = V(-0.1f) });

    /// <summary>
    /// Lift and all leg joints are set anew, so nothing of Crouch's own values is left; a change
    /// there does not reach this guard.
    /// </summary>
    private static readonly Stance Squat = Crouch with { Lift = V(0f, -0.06f), Chest = V(0.12f), Head = V(-0.12f), ArmR = V(-0.1f, 0f, 0.5f), ForeR = V(-0.4f),
        ArmL = V(-0.1f, 0f, -0.5f), ForeL = V(-0.4f), ThighR = V(-0.5f, 0f, 0.4f), ShinR = V(0.8f), ThighL = V(-0.5f, 0f, -0.4f), ShinL = V(0.8f) };
    /// <summary>
    /// Leans back until 0.42, then throws the body forward. Impact, at 0.56, falls on the foremost
    /// pose.
    /// </summary>
    private static readonly Clip Spit = Act(Attack, Squat, 0.42f, 0.56f, 0.66f, 0.95f,
        Squat with { Lift = V(0f, 0.02f, -0.1f), Chest = V(-0.35f), Head = V(-0.55f), ArmR = V(0.3f, 0f, 0.9f), ArmL = V(0.3f, 0f, -0.9f) },
        Squat with { Lift = V(0f, -0.08f, 0.14f), Chest = V(0.5f), Head = V(0.1f), ArmR = V(-0.5f, 0f, 0.6f), ArmL = V(-0.5f, 0f, -0.6f) });

    // The trunk drags behind him
    private static readonly Stance Heavy = Stand with { Chest = V(0.2f), Head = V(-0.15f), ArmR = V(0.1f, 0f, 0.3f), ForeR = V(-0.35f),
        ArmL = V(-0.2f, 0f, -0.35f), ForeL = V(-0.6f), ThighR = V(0.1f, 0f, 0.2f), ThighL = V(-0.2f, 0f, -0.2f) };
    /// <summary>
    /// Shared by Lump and King. The latest Impact of these strikes, at 0.66, after half a second
    /// with both arms overhead.
    /// </summary>
    private static readonly Clip Smash = Act(Attack, Heavy, 0.5f, 0.66f, 0.85f, 1.3f,
        Heavy with { Lift = V(0f, 0.04f, -0.08f), Chest = V(-0.4f), Head = V(0.1f), ArmR = V(-3f, 0f, 0.15f), ForeR = V(-0.5f),
            ArmL = V(-2.7f, 0f, 0.1f), ForeL = V(-0.7f) },
        Crouch with { Lift = V(0f, -0.14f, 0.2f), Chest = V(0.65f), Head = V(-0.5f), ArmR = V(-0.8f), ForeR = V(-0.1f),
            ArmL = V(-0.9f, 0f, 0.2f), ForeL = V(-0.3f) });

    /// <summary>
    /// Hips and head turn against each other, 0.4 and -0.35: the side goes forward and the face
    /// stays ahead.
    /// </summary>
    private static readonly Stance Covered = Stand with { Hips = V(0f, 0.4f), Chest = V(0.15f), Head = V(-0.05f, -0.35f), ArmL = V(-1f, 0.2f), ForeL = V(-0.7f),
        ArmR = V(0.3f, 0f, 0.3f), ForeR = V(-1.2f) };
    /// <summary>
    /// The hips swing from 0.7 to -0.3 while the right arm comes down, Impact at 0.45.
    /// </summary>
    private static readonly Clip Bash = Act(Attack, Covered, 0.3f, 0.45f, 0.56f, 0.95f,
        Covered with { Hips = V(0f, 0.7f), Chest = V(0.05f, 0.3f), Head = V(0f, -0.9f), ArmR = V(-2.3f, 0f, 0.5f), ForeR = V(-1f) },
        Lunge with { Hips = V(0f, -0.3f), Chest = V(0.35f, -0.5f), Head = V(-0.3f, 0.6f), ArmR = V(-0.8f), ForeR = V(-0.1f),
            ArmL = V(-0.5f, 0f, -0.5f), ForeL = V(-0.9f) });

    /// <summary>
    /// Legs and height are those of Stand.
    /// </summary>
    private static readonly Stance Solemn = Stand with { Head = V(0.05f), ArmR = V(-0.6f, 0f, 0.4f), ForeR = V(-0.9f),
        ArmL = V(-0.3f, 0f, -0.2f), ForeL = V(-1.1f) };
    /// <summary>
    /// Both arms go from raised to stretched forward; Impact is at 0.55, Complete at 1.03.
    /// </summary>
    private static readonly Clip Curse = Act(Attack, Solemn, 0.4f, 0.55f, 0.75f, 1.05f,
        Solemn with { Chest = V(-0.2f, 0.2f), Head = V(-0.3f, -0.2f), ArmR = V(-2.6f, 0f, 0.4f), ForeR = V(-0.4f),
            ArmL = V(-1.9f, 0f, -0.7f), ForeL = V(-0.4f) },
        Solemn with { Lift = V(0f, -0.04f, 0.12f), Chest = V(0.3f, -0.1f), Head = V(-0.2f), ArmR = V(-1.5f, 0f, 0.05f), ForeR = V(-0.1f),
            ArmL = V(-1.4f, 0f, -0.1f), ForeL = V(-0.1f) });
}
