/*
 * Sculpts the helmets and shoes of the fighter from balls, limbs, rings and spheres that are each
 * tied to a bone. A builder returns a Sculpture made of pieces, and a piece has one colour, gloss
 * and glow, so whatever differs in one of these needs a piece of its own. Helmets are placed by H
 * around the centre of the head, shoes by S from the origin of the model, and Both repeats shapes
 * for the two sides. Several helmets share Dome and Hollow, and several boots share Boot,
 * Openings, Soles and Tops, whose heights must agree. Sculpt lists the builders by item, except
 * OwnShoes.
 */
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

internal static partial class ItemMeshes
{
    /// <summary>
    /// A fixed point that is not read from the rig, so the helmets do not follow if the head of the
    /// rig is moved or resized. The ball in Dome, for example, ends up at (0, 1.96, 0.02).
    /// </summary>
    private static readonly Vector3 Head = new(0f, 1.92f, 0.05f);

    /// <summary>
    /// For what exists once: x is taken as it stands, which is how the tip of the wizard's hat can
    /// lean to one side.
    /// </summary>
    private static Vector3 H(float x, float y, float z) => Head + new Vector3(x, y, z);
    /// <summary>
    /// For pairs: only the offset goes through Skeleton.Side, and the centre of the head is added
    /// afterwards. Positive x is the outer side for both values of side.
    /// </summary>
    private static Vector3 H(float x, float y, float z, int side) => Head + Skeleton.Side(new Vector3(x, y, z), side);

    /// <summary>Over hair and ears, open at the face.</summary>
    private static Shape Dome(float size = 1f) => Ball(Bone.Head, H(0f, 0.04f, -0.03f), new Vector3(0.395f, 0.40f, 0.385f) * size)
        .Cut(H(0f, 0.12f, 0.20f), new(0f, -0.62f, 1f)).Cut(H(0f, -0.22f, 0f), -Vector3.UnitY);

    /// <summary>Hidden by the head that wears it; on a card it makes the helmet look hollow.</summary>
    private static Piece Hollow() =>
        new(Palette.Ink, 0.05f, 0.02f, [Ball(Bone.Head, H(0f, 0.0f, -0.01f), new(0.30f, 0.31f, 0.29f)).Cut(H(0f, -0.2f, 0f), -Vector3.UnitY)]);

    /// <summary>
    /// What lies on the shell must reach further out than the shell does. The brow bar ends at z
    /// 0.30 + 0.085 = 0.385 and the white badge at 0.375 + 0.035 = 0.41, so 0.025 of the badge
    /// shows.
    /// </summary>
    private static Sculpture SparringCap() => new(
        Hollow(),
        new Piece(0x2F7BFF, 0.035f, 0.05f, [Dome(), Limb(Bone.Head, H(-0.17f, 0.185f, 0.30f), H(0.17f, 0.185f, 0.30f), 0.085f, 0.085f),
            .. Both(s => Limb(Bone.Head, H(0.32f, 0f, 0.12f, s), H(0.235f, -0.19f, 0.19f, s), 0.085f, 0.075f))], 0.5f),
        new Piece(Palette.White, 0.03f, 0.02f,
            [Ball(Bone.Head, H(0f, 0.19f, 0.375f), new(0.13f, 0.055f, 0.035f)),
            .. Both(s => Ball(Bone.Head, H(0.39f, 0f, -0.03f, s), new(0.05f, 0.12f, 0.11f)))], 0.5f));

    /// <summary>
    /// Each horn is two limbs that meet in the same point with the same radius, 0.08, so the bend
    /// has no gap or step; change both ends together. The gold balls at x 0.375 cover the roots of
    /// the horns at 0.38.
    /// </summary>
    private static Sculpture RaiderHorns() => new(
        Hollow(),
        new Piece(0x7F9BE0, 0.035f, 0.04f, [Dome()], 1f),
        new Piece(Palette.Gold, 0.028f, 0.02f,
            [Ring(Bone.Head, H(0f, 0.17f, -0.02f), 0.365f, 0.355f, 0.05f), Limb(Bone.Head, H(0f, 0.20f, 0.345f), H(0f, 0.44f, 0.02f), 0.045f, 0.045f),
            Limb(Bone.Head, H(0f, 0.17f, 0.365f), H(0f, 0.04f, 0.365f), 0.045f, 0.022f),
            .. Both(s => Ball(Bone.Head, H(0.375f, 0.18f, -0.03f, s), new(0.07f, 0.10f, 0.10f)))], 1f),
        new Piece(0xFFF4DC, 0.03f, 0.04f,
            Both(s => [Limb(Bone.Head, H(0.38f, 0.19f, -0.03f, s), H(0.60f, 0.27f, -0.01f, s), 0.095f, 0.08f),
            Limb(Bone.Head, H(0.60f, 0.27f, -0.01f, s), H(0.66f, 0.54f, 0.04f, s), 0.08f, 0.02f)]), 0.5f));

    /// <summary>
    /// The hat is a chain of limbs, each starting where the last one ended and with its radius. The
    /// lowest has a round end of radius 0.345 around y 0.22 and would hang down to -0.125, in front
    /// of the face, so it and the ball are cut flat at 0.13. The stars are placed by hand on the
    /// slope of the cone and have to be moved along with it.
    /// </summary>
    private static Sculpture WizardHat() => new(
        new Piece(0x6A35E0, 0.035f, 0.05f,
        [Ball(Bone.Head, H(0f, 0.16f, -0.02f), new(0.56f, 0.06f, 0.54f)).Turned(-7f, 0f, 0f), Ball(Bone.Head, H(0f, 0.16f, -0.03f), new(0.385f, 0.24f, 0.375f))
        .Cut(H(0f, 0.13f, 0f), -Vector3.UnitY),
            Limb(Bone.Head, H(0f, 0.22f, -0.03f), H(0.02f, 0.58f, -0.08f), 0.345f, 0.165f).Cut(H(0f, 0.13f, 0f), -Vector3.UnitY),
            Limb(Bone.Head, H(0.02f, 0.58f, -0.08f), H(0.17f, 0.86f, -0.18f), 0.165f, 0.06f),
            Limb(Bone.Head, H(0.17f, 0.86f, -0.18f), H(0.35f, 0.84f, -0.22f), 0.06f, 0.035f)], 0.35f),
        new Piece(0xFFC21E, 0.03f, 0.02f, [Ring(Bone.Head, H(0f, 0.235f, -0.03f), 0.345f, 0.335f, 0.05f), Sphere(Bone.Head, H(0.37f, 0.81f, -0.22f), 0.075f)],
            0.9f),
        new Piece(0xFFE87A, 0.022f, 0.01f,
            [Sphere(Bone.Head, H(0.10f, 0.42f, 0.205f), 0.055f), Sphere(Bone.Head, H(-0.13f, 0.50f, 0.13f), 0.042f),
            Sphere(Bone.Head, H(-0.20f, 0.36f, 0.155f), 0.03f), Sphere(Bone.Head, H(0.02f, 0.61f, 0.075f), 0.036f),
            Sphere(Bone.Head, H(0.23f, 0.42f, -0.09f), 0.045f), Sphere(Bone.Head, H(-0.05f, 0.45f, -0.30f), 0.055f)], 0.5f, Glow: 0.6f));

    /// <summary>
    /// Dome(1.03f) scales only the radii, not the centre or the cuts, so the shell is 0.407 wide
    /// and the ear pieces at x 0.41 sit on its edge. The glowing balls overlap the ends of their
    /// rods: the middle one reaches down to 0.72 - 0.09 = 0.63, and its rod ends at 0.66.
    /// </summary>
    private static Sculpture StormDome() => new(
        Hollow(),
        new Piece(0xF2F6FF, 0.035f, 0.04f, [Dome(1.03f)], 0.9f),
        new Piece(0x17B7D9, 0.03f, 0.02f,
            [Limb(Bone.Head, H(0f, 0.385f, 0.12f), H(0f, 0.37f, -0.20f), 0.085f, 0.085f),
            .. Both(s => Ball(Bone.Head, H(0.41f, 0.0f, -0.03f, s), new(0.07f, 0.145f, 0.145f)))], 0.9f),
        new Piece(0x3A2A78, 0.025f, 0.02f,
            [Limb(Bone.Head, H(0f, 0.42f, -0.03f), H(0f, 0.66f, -0.05f), 0.045f, 0.03f),
            .. Both(s => Limb(Bone.Head, H(0.44f, 0.04f, -0.04f, s), H(0.50f, 0.38f, -0.06f, s), 0.035f, 0.025f))], 0.7f),
        new Piece(0xFFE04A, 0.025f, 0.02f,
            [Sphere(Bone.Head, H(0f, 0.72f, -0.05f), 0.09f),
            .. Both(s => [Sphere(Bone.Head, H(0.505f, 0.42f, -0.06f, s), 0.06f), Ball(Bone.Head, H(0.475f, 0f, -0.03f, s), new(0.03f, 0.07f, 0.07f))])], 0.7f,
            Glow: 0.7f));

    /// <summary>Stands on the hair.</summary>
    private static Sculpture Crown()
    {
        // Seven directions around the head. Sin is used for x and Cos for z, so index 0 (sin 0,
        // cos 1) is straight ahead and the others follow in steps of about 51 degrees.
        var points = Enumerable.Range(0, 7).Select(i => MathF.SinCos(i * MathF.Tau / 7f)).ToArray();
        // The spikes lean outwards, as their radius grows from 0.37 to 0.43 in x, and the -0.02 in
        // z keeps them centred on the rings. The small stones start at points[1..] because the
        // large one at z 0.415 already fills the front, where the first small one would be at 0.42
        // - 0.02 = 0.40.
        return new Sculpture(
            new Piece(0xFFB81A, 0.028f, 0.03f,
            [Ring(Bone.Head, H(0f, 0.205f, -0.02f), 0.36f, 0.35f, 0.055f), Ring(Bone.Head, H(0f, 0.285f, -0.02f), 0.37f, 0.36f, 0.045f),
                .. points.Select(a => Limb(Bone.Head, H(a.Sin * 0.37f, 0.28f, a.Cos * 0.36f - 0.02f),
                    H(a.Sin * 0.43f, 0.50f, a.Cos * 0.42f - 0.02f), 0.095f, 0.022f))], 1f),
            new Piece(0xFFF2B0, 0.022f, 0.01f, [.. points.Select(a => Sphere(Bone.Head, H(a.Sin * 0.435f, 0.53f, a.Cos * 0.425f - 0.02f), 0.048f))], 1f),
            new Piece(0xF7263F, 0.02f, 0.01f,
                [Ball(Bone.Head, H(0f, 0.275f, 0.415f), new(0.065f, 0.08f, 0.045f)),
                .. points[1..].Select(a => Sphere(Bone.Head, H(a.Sin * 0.43f, 0.26f, a.Cos * 0.42f - 0.02f), 0.04f))], 1f, Glow: 0.25f));
    }

    // Shoes

    public static Sculpture OwnShoes() => new(
        new Piece(Palette.Blue, 0.04f, 0.05f,
        Both(s => [Limb(Bone.Shin(s), S(0.225f, 0.32f, 0.01f, s), Skeleton.Side(Joints.Ankle, s), 0.16f, 0.145f),
        Ball(Bone.Shin(s), S(0.24f, 0.13f, 0.11f, s), new(0.165f, 0.125f, 0.27f))]), 0.35f),
        new Piece(Palette.White, 0.035f, 0.02f,
            Both(s => [Ball(Bone.Shin(s), S(0.24f, 0.055f, 0.11f, s), new(0.195f, 0.08f, 0.305f)),
            Ring(Bone.Shin(s), S(0.225f, 0.40f, 0.01f, s), 0.145f, 0.145f, 0.045f),
            Limb(Bone.Shin(s), S(0.17f, 0.305f, 0.165f, s), S(0.28f, 0.305f, 0.165f, s), 0.02f, 0.02f),
            Limb(Bone.Shin(s), S(0.175f, 0.24f, 0.2f, s), S(0.285f, 0.24f, 0.2f, s), 0.02f, 0.02f)]), 0.2f));

    /// <summary>
    /// The upper end of the shaft is round and reaches top + 0.18 + more, which is 0.55 by default,
    /// and the cut makes it flat at 0.46. That sum must stay above 0.46, or the boot ends in a dome
    /// below Openings; a top of 0.33 still gives 0.51. The foot grows by more in width and length
    /// but only by half of it in height.
    /// </summary>
    private static Shape[] Boot(float top = 0.37f, float more = 0f) => Both(s =>
    [
        Limb(Bone.Shin(s), S(0.225f, top, 0.01f, s), S(0.23f, 0.15f, 0f, s), 0.18f + more, 0.165f + more).Cut(new(0f, 0.46f, 0f), Vector3.UnitY),
        Ball(Bone.Shin(s), S(0.24f, 0.14f, 0.11f, s), new(0.185f + more, 0.145f + more * 0.5f, 0.29f + more)),
    ]);

    /// <summary>The dark inside, which the legs fill.</summary>
    private static Piece Openings() =>
        new(Palette.Ink, 0.03f, 0.02f, Both(s => Ball(Bone.Shin(s), S(0.225f, 0.455f, 0.01f, s), new(0.125f, 0.025f, 0.125f))));

    /// <summary>
    /// Has the same centre in x and z as the foot in Boot but is 0.03 wider and 0.035 longer to
    /// each side, which leaves a rim all round. The foot here is the one without any extra
    /// thickness.
    /// </summary>
    private static Shape[] Soles() => Both(s => Ball(Bone.Shin(s), S(0.24f, 0.055f, 0.11f, s), new(0.215f, 0.08f, 0.325f)));
    /// <summary>
    /// By default the ring lies at the height where Boot is cut, 0.46, and so covers the edge
    /// between the shaft and the dark opening.
    /// </summary>
    private static Shape[] Tops(float y = 0.46f, float thick = 0.05f) => Both(s => Ring(Bone.Shin(s), S(0.225f, y, 0.01f, s), 0.16f, 0.16f, thick));

    /// <summary>
    /// A lace shows only if its centre plus its radius lies beyond the leather: the top one reaches
    /// z 0.185 + 0.022 = 0.207, and the shaft ends at 0.01 + 0.18 = 0.19.
    /// </summary>
    private static Sculpture RingBoots() => new(
        new Piece(0x17B7D9, 0.04f, 0.05f, Boot(), 0.5f), Openings(),
        new Piece(Palette.White, 0.03f, 0.02f,
            [.. Soles(), .. Tops(), .. Both(s => [Limb(Bone.Shin(s), S(0.16f, 0.37f, 0.185f, s), S(0.29f, 0.37f, 0.185f, s), 0.022f, 0.022f),
            Limb(Bone.Shin(s), S(0.165f, 0.295f, 0.205f, s), S(0.295f, 0.295f, 0.205f, s), 0.022f, 0.022f),
            Limb(Bone.Shin(s), S(0.17f, 0.225f, 0.265f, s), S(0.30f, 0.225f, 0.265f, s), 0.022f, 0.022f)])], 0.3f));

    /// <summary>
    /// The three feathers of a wing start at x 0.38 to 0.39, inside the shaft, whose outer side is
    /// near 0.225 + 0.18 = 0.405, so that no gap opens at their roots. Their tips fan out backwards
    /// at heights of 0.55, 0.41 and 0.28.
    /// </summary>
    private static Sculpture WingedRunners() => new(
        new Piece(0xF7F4FF, 0.04f, 0.05f, Boot(0.33f), 0.5f), Openings(),
        new Piece(0x46B4FF, 0.03f, 0.02f,
            [.. Soles(), .. Tops(0.43f, 0.045f), .. Both(s => Limb(Bone.Shin(s), S(0.405f, 0.12f, 0.22f, s), S(0.40f, 0.22f, 0.0f, s), 0.035f, 0.025f))], 0.6f),
        new Piece(0xFFC21E, 0.025f, 0.02f,
            Both(s => [Limb(Bone.Shin(s), S(0.39f, 0.28f, 0f, s), S(0.54f, 0.55f, -0.20f, s), 0.065f, 0.03f),
            Limb(Bone.Shin(s), S(0.39f, 0.24f, -0.02f, s), S(0.54f, 0.41f, -0.27f, s), 0.06f, 0.03f),
            Limb(Bone.Shin(s), S(0.38f, 0.20f, -0.03f, s), S(0.51f, 0.28f, -0.29f, s), 0.055f, 0.028f)]), 0.9f));

    /// <summary>
    /// The fur is two rows of seven tufts, 0.17 around the axis of the shaft. Their offset is added
    /// after S and so is not mirrored, but the seven directions are symmetric in x and both boots
    /// look alike. The cast to Shape[] gives the inner list a type, without which SelectMany could
    /// not infer one. The claws start inside the toes, at z 0.43 where the outer toes end at 0.46.
    /// </summary>
    private static Sculpture YetiBoots() => new(
        new Piece(0xEAF7FF, 0.04f, 0.04f,
        [.. Boot(0.36f, 0.012f), .. Both(s => [.. Enumerable.Range(0, 7).Select(i => MathF.SinCos(i * MathF.Tau / 7f)).SelectMany(a => (Shape[])
            [Ball(Bone.Shin(s), S(0.225f, 0.44f, 0.01f, s) + new Vector3(a.Sin * 0.17f, 0f, a.Cos * 0.17f), new(0.085f, 0.12f, 0.085f)),
             Ball(Bone.Shin(s), S(0.225f, 0.28f, 0.01f, s) + new Vector3(a.Sin * 0.17f, 0f, a.Cos * 0.17f), new(0.075f, 0.10f, 0.075f))])])], 0.1f),
        new Piece(0x8FDBFF, 0.03f, 0.03f,
            Both(s => [Ball(Bone.Shin(s), S(0.11f, 0.09f, 0.36f, s), new(0.085f, 0.085f, 0.10f)),
            Ball(Bone.Shin(s), S(0.24f, 0.10f, 0.41f, s), new(0.09f, 0.09f, 0.10f)),
            Ball(Bone.Shin(s), S(0.37f, 0.09f, 0.36f, s), new(0.085f, 0.085f, 0.10f))]), 0.3f),
        new Piece(0x2F63F0, 0.022f, 0.01f,
            Both(s => [Limb(Bone.Shin(s), S(0.11f, 0.10f, 0.43f, s), S(0.105f, 0.05f, 0.51f, s), 0.04f, 0.014f),
            Limb(Bone.Shin(s), S(0.24f, 0.11f, 0.48f, s), S(0.24f, 0.05f, 0.565f, s), 0.04f, 0.014f),
            Limb(Bone.Shin(s), S(0.37f, 0.10f, 0.43f, s), S(0.375f, 0.05f, 0.51f, s), 0.04f, 0.014f)]), 0.8f));

    /// <summary>
    /// From top to bottom on the outer side come the red rocket, the dark nozzle and the flame, in
    /// three pieces because colour and glow differ. The rocket is at x 0.44 with a radius of up to
    /// 0.085, so it reaches into the shaft. The flame ends at 0.03 - 0.015 = 0.015, just above y 0.
    /// </summary>
    private static Sculpture RocketBoots() => new(
        new Piece(0xDDE6FF, 0.04f, 0.05f, Boot(), 1f), Openings(),
        new Piece(0xF7263F, 0.03f, 0.02f,
            [.. Soles(), .. Tops(0.46f, 0.06f),
            .. Both(s => [Ball(Bone.Shin(s), S(0.24f, 0.155f, 0.30f, s), new(0.165f, 0.115f, 0.125f)),
            Limb(Bone.Shin(s), S(0.44f, 0.42f, -0.03f, s), S(0.44f, 0.27f, -0.03f, s), 0.04f, 0.085f)])], 0.9f),
        new Piece(0x3A3163, 0.03f, 0.02f, Both(s => Limb(Bone.Shin(s), S(0.44f, 0.225f, -0.03f, s), S(0.445f, 0.19f, -0.03f, s), 0.06f, 0.08f)), 0.7f),
        new Piece(0xFFB01A, 0.025f, 0.03f, Both(s => Limb(Bone.Shin(s), S(0.445f, 0.165f, -0.03f, s), S(0.455f, 0.03f, -0.05f, s), 0.07f, 0.015f)), 0.2f,
            Glow: 0.8f));

    /// <summary>
    /// Claws and spines are rooted inside the boot: the back of the shaft is near z 0.01 - 0.185 =
    /// -0.175, and the upper spines start at -0.15. If Boot gets thinner, these roots have to move
    /// inwards too.
    /// </summary>
    private static Sculpture DragonClaws() => new(
        new Piece(0x22B86B, 0.04f, 0.05f, Boot(0.37f, 0.005f), 0.7f), Openings(),
        new Piece(0xC9F08A, 0.03f, 0.02f, Both(s => Limb(Bone.Shin(s), S(0.23f, 0.42f, 0.10f, s), S(0.235f, 0.19f, 0.22f, s), 0.10f, 0.115f)), 0.5f),
        new Piece(0xFFC21E, 0.025f, 0.015f,
            [.. Tops(0.46f, 0.055f), .. Both(s => [Limb(Bone.Shin(s), S(0.10f, 0.10f, 0.33f, s), S(0.085f, 0.05f, 0.51f, s), 0.065f, 0.015f),
            Limb(Bone.Shin(s), S(0.24f, 0.11f, 0.37f, s), S(0.24f, 0.05f, 0.57f, s), 0.07f, 0.015f),
            Limb(Bone.Shin(s), S(0.38f, 0.10f, 0.33f, s), S(0.395f, 0.05f, 0.51f, s), 0.065f, 0.015f)])], 1f),
        new Piece(0xFF6A3D, 0.025f, 0.02f,
            Both(s => [Limb(Bone.Shin(s), S(0.23f, 0.42f, -0.15f, s), S(0.23f, 0.53f, -0.32f, s), 0.065f, 0.015f),
            Limb(Bone.Shin(s), S(0.23f, 0.28f, -0.15f, s), S(0.23f, 0.35f, -0.32f, s), 0.06f, 0.015f),
            Limb(Bone.Shin(s), S(0.23f, 0.15f, -0.14f, s), S(0.23f, 0.18f, -0.28f, s), 0.05f, 0.015f)]), 0.6f));
}
