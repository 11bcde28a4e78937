/*
 * Makes the loose objects in two ways. Rounded things are Sculptures of Pieces, whose shapes all
 * use bone 0, so they move as one rigid body; boxes, cut stones and ground discs are written
 * straight into a MeshData. Flying things point towards +z and trail towards -z, and the thrown
 * fists share Leather, shifted by Back. The floor effects hand a paint function to Patch, which
 * asks it for colour and opacity at each vertex of a unit disc. The methods keep no state, so each
 * call returns a new object.
 */
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>Everything loose: gloves, pickups, and what the skills throw.</summary>
public static class Props
{
    /// <summary>Side 0 is worn on the right hand, so its thumb is towards -x.</summary>
    public static Sculpture Glove(int side) => new(
        Leather(Palette.White, side, default, true),
        new Piece(Palette.Cream, 0.035f, 0.03f,
            [Limb(0, new(0f, 0f, -0.04f), new(0f, 0f, 0.07f), 0.185f, 0.20f).Cut(new(0f, 0f, -0.12f), -Vector3.UnitZ)], 0.3f));

    /// <summary>
    /// The fist itself: knuckles, heel and thumb in one Piece. The worn glove uses it with side and
    /// tint; the projectiles use side 0 and add their own tails.
    /// </summary>
    private static Piece Leather(uint colour, int side, Vector3 at, bool tinted = false, float glow = 0f)
    {
        // Negating x first puts the thumb, written at +0.20, at -0.20 for side 0 and +0.20 for
        // side 1. The offset is added after the mirror, so it shifts both hands the same way.
        Vector3 P(float x, float y, float z) => Skeleton.Side(new Vector3(-x, y, z), side) + at;
        return new Piece(colour, 0.035f, 0.05f,
            [Ball(0, P(0f, 0.02f, 0.36f), new(0.29f, 0.27f, 0.30f)), Ball(0, P(0f, -0.03f, 0.20f), new(0.23f, 0.22f, 0.22f)),
            Limb(0, P(0.20f, 0.05f, 0.14f), P(0.27f, 0.12f, 0.40f), 0.10f, 0.115f)], 0.9f, tinted, glow);
    }

    /// <summary>
    /// Brings a thrown fist to the origin: the leather spans z -0.02 to 0.66 as worn and -0.27 to
    /// 0.41 after the shift. Cuffs and nozzles behind it are placed for this position and must move
    /// with it.
    /// </summary>
    private static readonly Vector3 Back = new(0f, 0f, -0.25f);

    /// <summary>A fist with fins and a nozzle.</summary>
    public static Sculpture Rocket(uint leather, uint trim, float length, float fins = 1f) => new(
        Leather(leather, 0, Back),
        new Piece(Palette.White, 0.035f, 0.03f, [Limb(0, new(0f, 0f, -0.12f), new(0f, 0f, -0.18f - length), 0.20f, 0.17f)], 0.6f),
        new Piece(trim, 0.03f, 0.02f, [.. Enumerable.Range(0, 4).Select(i => MathF.SinCos(i * MathF.PI / 2f + MathF.PI / 4f)).Select(a =>
            Limb(0, new(a.Cos * 0.16f, a.Sin * 0.16f, -0.08f - length),
            new(a.Cos * (0.16f + 0.2f * fins), a.Sin * (0.16f + 0.2f * fins), -0.08f - length - 0.22f * fins), 0.07f, 0.045f)),
            Limb(0, new(0f, 0f, -0.22f - length), new(0f, 0f, -0.34f - length), 0.12f, 0.15f)], 0.7f));

    /// <summary>
    /// Behind the fist come a cuff, a cap and, beside the cap, a pull ring. The last limb is the
    /// lever, which runs from the cap forwards over the cuff.
    /// </summary>
    public static Sculpture Grenade() => new(
        Leather(0x2FB85C, 0, Back),
        new Piece(Palette.Cream, 0.03f, 0.02f, [Limb(0, new(0f, 0f, -0.22f), new(0f, 0f, -0.28f), 0.18f, 0.17f)], 0.3f),
        new Piece(Palette.Gold, 0.025f, 0.01f,
            [Limb(0, new(0f, 0f, -0.42f), new(0f, 0f, -0.50f), 0.08f, 0.07f), Ring(0, new(0.13f, 0f, -0.54f), 0.085f, 0.085f, 0.022f),
            Limb(0, new(0f, 0.08f, -0.50f), new(0f, 0.24f, -0.32f), 0.035f, 0.035f)], 0.9f));

    /// <summary>
    /// A Ring lies flat around the y axis, so it is turned by 90 degrees to wrap the cuff, which
    /// runs along z. The glowing spark has a radius of 0.06 and its centre lies about 0.046 from
    /// the end of the fuse, so it covers that end.
    /// </summary>
    public static Sculpture Bomb() => new(
        Leather(0x3E2C8C, 0, Back),
        new Piece(Palette.Cream, 0.03f, 0.02f, [Limb(0, new(0f, 0f, -0.22f), new(0f, 0f, -0.34f), 0.18f, 0.17f)], 0.3f),
        new Piece(Palette.Red, 0.025f, 0.01f, [Ring(0, new(0f, 0f, -0.21f), 0.19f, 0.19f, 0.045f).Turned(90f, 0f, 0f)], 0.3f, false, 0.3f),
        new Piece(Palette.Cream, 0.025f, 0.02f, [Limb(0, new(0f, 0f, -0.4f), new(0.06f, 0.06f, -0.56f), 0.03f, 0.03f)]),
        new Piece(0xFFB02E, 0.025f, 0.02f, [Sphere(0, new(0.07f, 0.08f, -0.60f), 0.06f)], 0f, false, 1.8f));

    /// <summary>
    /// The dark patches have their centres just inside the leather, so just their outer parts bulge
    /// through. Three limbs that taper towards -z make the flame; they glow much more strongly than
    /// the fist.
    /// </summary>
    public static Sculpture Meteor() => new(
        Leather(0xFF6A2B, 0, Back, false, 0.35f),
        new Piece(0x6B2F5E, 0.03f, 0.03f,
            [Ball(0, new(0.14f, 0.19f, 0f), new(0.09f, 0.07f, 0.10f)), Ball(0, new(-0.20f, -0.14f, 0.06f), new(0.10f, 0.09f, 0.10f)),
            Ball(0, new(0.14f, -0.18f, -0.06f), new(0.10f, 0.08f, 0.10f)),
            Limb(0, new(0f, 0f, -0.20f), new(0f, 0f, -0.27f), 0.20f, 0.18f)], 0.2f),
        new Piece(0xFFD23E, 0.03f, 0.03f,
            [Limb(0, new(0f, 0f, -0.32f), new(0f, 0f, -0.66f), 0.15f, 0.02f), Limb(0, new(0.1f, 0.05f, -0.32f), new(0.16f, 0.09f, -0.52f), 0.09f, 0.015f),
            Limb(0, new(-0.1f, -0.05f, -0.32f), new(-0.15f, -0.07f, -0.55f), 0.09f, 0.015f)], 0f, false, 1.2f));

    /// <summary>
    /// The disc is 0.042 thick to each side and the rim 0.052, so the rim stands proud on both
    /// faces. The coin lies flat, with its axis along y.
    /// </summary>
    public static Sculpture Coin() => new(
        new Piece(Palette.Gold, 0.03f, 0.01f, [Ring(0, default, 0.18f, 0.18f, 0.052f)], 0.9f),
        new Piece(Palette.GoldLight, 0.04f, 0.01f, [Ball(0, default, new(0.19f, 0.042f, 0.19f))], 0.9f, false, 0.1f));

    /// <summary>
    /// Box takes half sizes, so the cube measures 0.30 along an edge.
    /// </summary>
    public static MeshData Cube() => new MeshData().Box(default, new Vector3(0.15f), 0.05f, 0x4FE3FF, 0.8f, 0.5f);

    /// <summary>A cut stone; its flat faces are the only sharp thing in the game.</summary>
    public static MeshData Gem()
    {
        var m = new MeshData();
        // Outlines from the flat top down to the point. The loops below rely on this order, and on
        // a radius of 0 at the end alone.
        ReadOnlySpan<(float Y, float Radius)> rings = [(0.15f, 0.13f), (0.06f, 0.24f), (0.01f, 0.24f), (-0.25f, 0f)];
        const int sides = 8;
        // Corner k of a ring, 45 degrees apart. Calls with k = 8 land on corner 0 again, which
        // closes the stone without a modulo.
        Vector3 At((float Y, float Radius) ring, float k) =>
            new(MathF.Cos(k * MathF.Tau / sides) * ring.Radius, ring.Y, MathF.Sin(k * MathF.Tau / sides) * ring.Radius);
        for (var r = 0; r < rings.Length - 1; r++)
            for (var k = 0; k < sides; k++)
            {
                // Glow alternates between 0.12 and 0.22 from facet to facet, so that neighbouring
                // faces can be told apart.
                m.Facet(At(rings[r], k), At(rings[r], k + 1), At(rings[r + 1], k + 1), Palette.White, 1f, 0.12f + 0.10f * (k % 2));
                // Each side of a band needs two triangles, except in the last band: there both
                // lower corners fall together in the point and the second triangle would have no
                // area. That makes 2 x 16 + 8 facets, plus 8 for the top.
                if (rings[r + 1].Radius > 0f)
                    m.Facet(At(rings[r], k), At(rings[r + 1], k + 1), At(rings[r + 1], k), Palette.White, 1f, 0.12f + 0.10f * ((k + 1) % 2));
            }
        // The top takes k + 1 before k, so its corners run the same way round, seen from outside,
        // as those of the side facets.
        for (var k = 0; k < sides; k++) m.Facet(new(0f, rings[0].Y, 0f), At(rings[0], k + 1), At(rings[0], k), Palette.White, 1f, 0.35f);
        return m;
    }

    /// <summary>
    /// The bow is a ring turned upright; its lower edge lies at y 0.06, so the shaft starts at 0.05
    /// to join it. Both teeth begin at x 0, in the middle of the shaft, and differ in length: 0.15
    /// and 0.12.
    /// </summary>
    public static Sculpture Key() =>
        new(new Piece(Palette.White, 0.028f, 0.02f,
        [Ring(0, new(0f, 0.17f, 0f), 0.11f, 0.11f, 0.042f).Turned(90f, 0f, 0f), Limb(0, new(0f, 0.05f, 0f), new(0f, -0.28f, 0f), 0.042f, 0.042f),
        Slab(0, new(0.075f, -0.25f, 0f), new(0.075f, 0.035f, 0.035f), 0.02f), Slab(0, new(0.06f, -0.15f, 0f), new(0.06f, 0.032f, 0.035f), 0.02f)], 0.9f, true,
        0.1f));

    /// <summary>
    /// Three boxes with one centre plane, each smaller across but thicker than the last (0.025,
    /// 0.034, 0.05), so frame, dark field and emblem show on both faces. The dark field takes no
    /// tint.
    /// </summary>
    public static MeshData Card() => new MeshData().Box(default, new(0.24f, 0.33f, 0.025f), 0.025f, Palette.White, 0.5f, 0.1f, tinted: true, steps: 2)
        .Box(new(0f, 0f, 0f), new(0.20f, 0.29f, 0.034f), 0.02f, Palette.Deep, 0.3f, 0f)
        .Box(new(0f, 0.02f, 0f), new(0.12f, 0.12f, 0.05f), 0.05f, Palette.White, 0.9f, 0.5f, tinted: true, steps: 3);

    public static MeshData Chest(uint wood, uint bands, uint lockColour)
    {
        var m = new MeshData();
        m.Box(new(0f, -0.12f, 0f), new(0.36f, 0.17f, 0.24f), 0.045f, wood, 0.3f, steps: 2);
        // The lid starts at y 0.01 and the body ends at 0.05, so they overlap without a gap. A
        // rounding of 0.11 on a half height of 0.12 gives the lid its arch.
        m.Box(new(0f, 0.13f, 0f), new(0.37f, 0.12f, 0.25f), 0.11f, wood, 0.4f, steps: 3);
        foreach (var x in (ReadOnlySpan<float>)[-0.26f, 0.26f])
        {
            // The bands are slightly larger than the wood they wrap, 0.255 against 0.24 in depth,
            // or they would disappear inside it.
            m.Box(new(x, -0.12f, 0f), new(0.05f, 0.18f, 0.255f), 0.04f, bands, 0.9f, steps: 2);
            m.Box(new(x, 0.13f, 0f), new(0.055f, 0.135f, 0.265f), 0.12f, bands, 0.9f, steps: 3);
        }
        // Covers the joint between body and lid, from y 0.015 to 0.075.
        m.Box(new(0f, 0.045f, 0f), new(0.385f, 0.03f, 0.262f), 0.025f, bands, 0.9f);
        // The lock sits at z 0.26 and so makes +z the front of the chest.
        return m.Box(new(0f, 0.02f, 0.26f), new(0.07f, 0.085f, 0.035f), 0.03f, lockColour, 1f, 0.3f, steps: 2);
    }

    /// <summary>
    /// The blade is a long flat ball whose rear is cut off at z -0.1, right where the guard crosses
    /// at -0.12; the handle continues from there to -0.38.
    /// </summary>
    public static Sculpture Knife() => new(
        new Piece(0xA9C4F2, 0.02f, 0.01f, [Ball(0, new(0f, 0f, 0.12f), new(0.10f, 0.026f, 0.42f)).Cut(new(0f, 0f, -0.1f), -Vector3.UnitZ, 0.02f)], 1f, false,
        0.25f),
        new Piece(Palette.Gold, 0.022f, 0.01f, [Limb(0, new(-0.11f, 0f, -0.12f), new(0.11f, 0f, -0.12f), 0.035f, 0.035f)], 0.9f),
        new Piece(Palette.Red, 0.025f, 0.01f, [Limb(0, new(0f, 0f, -0.14f), new(0f, 0f, -0.38f), 0.042f, 0.052f)], 0.5f));

    /// <summary>A toy cannon on two wheels, made for firing fists.</summary>
    public static Sculpture Gun() => new(
        new Piece(0x5B3BD0, 0.035f, 0.05f,
        [Limb(0, new(0f, 0f, -0.30f), new(0f, 0f, 0.42f), 0.23f, 0.17f), Sphere(0, new(0f, 0f, -0.60f), 0.08f),
        Limb(0, new(0f, 0f, -0.45f), new(0f, 0f, -0.60f), 0.06f, 0.04f)], 0.9f),
        new Piece(Palette.Gold, 0.035f, 0.02f,
            [Ring(0, new(0f, 0f, 0.50f), 0.19f, 0.19f, 0.065f).Turned(90f, 0f, 0f), Ring(0, new(0f, 0f, 0.14f), 0.20f, 0.20f, 0.035f).Turned(90f, 0f, 0f),
            Ring(0, new(0f, 0f, -0.20f), 0.225f, 0.225f, 0.035f).Turned(90f, 0f, 0f)], 1f),
        new Piece(Palette.Deep, 0.035f, 0.02f, [Limb(0, new(0f, 0f, 0.36f), new(0f, 0f, 0.47f), 0.15f, 0.15f)], 0.2f),
        new Piece(Palette.Red, 0.035f, 0.02f, Both(s => Ring(0, Skeleton.Side(new(0.33f, -0.20f, -0.06f), s), 0.25f, 0.25f, 0.065f).Turned(0f, 0f, 90f)), 0.6f),
        new Piece(Palette.Cream, 0.035f, 0.02f,
            [Limb(0, new(-0.37f, -0.20f, -0.06f), new(0.37f, -0.20f, -0.06f), 0.055f, 0.055f), .. Both(s => [Spoke(s, 0.2f, 0f), Spoke(s, 0f, 0.2f)])], 0.5f));

    /// <summary>
    /// One bar through the hub of a wheel, reaching y and z to either side. Gun calls it with (0.2,
    /// 0) and (0, 0.2), which gives a cross of four spokes. The hub must match the wheel ring
    /// there: its tube begins 0.185 from the centre, so a reach of 0.2 ends inside it.
    /// </summary>
    private static Shape Spoke(int side, float y, float z) =>
        Limb(0, Skeleton.Side(new(0.33f, -0.20f - y, -0.06f - z), side), Skeleton.Side(new(0.33f, -0.20f + y, -0.06f + z), side), 0.035f, 0.035f);

    /// <summary>
    /// The nose starts where the case ends, at z 0.12 and radius 0.075, so the outline has no step.
    /// </summary>
    public static Sculpture Bullet() => new(
        new Piece(Palette.GoldLight, 0.022f, 0.02f,
        [Limb(0, new(0f, 0f, -0.10f), new(0f, 0f, 0.12f), 0.085f, 0.075f), Limb(0, new(0f, 0f, 0.12f), new(0f, 0f, 0.20f), 0.075f, 0.03f)], 1f, false, 0.5f),
        new Piece(Palette.Red, 0.02f, 0.01f, [Ring(0, new(0f, 0f, -0.06f), 0.08f, 0.08f, 0.022f).Turned(90f, 0f, 0f)], 0.4f));

    /// <summary>
    /// The rings lean in opposite directions and stay clear of the ball: the smaller one begins at
    /// 0.50 - 0.035 = 0.465, against a radius of 0.40.
    /// </summary>
    public static Sculpture VoidBall() => new(
        new Piece(0x2A1060, 0.05f, 0.02f, [Sphere(0, default, 0.40f)], 1f),
        new Piece(0xC65BFF, 0.035f, 0.02f,
            [Ring(0, default, 0.62f, 0.62f, 0.045f).Turned(12f, 0f, 10f), Ring(0, default, 0.50f, 0.50f, 0.035f).Turned(-14f, 0f, -8f)], 0f, false, 1.2f));

    /// <summary>Night in the middle, and arms of light that wind around it.</summary>
    public static MeshData Vortex() => Patch(static (r, angle) =>
    {
        // Four arms, since the sine runs four times around; adding 9r shifts them with the
        // distance and so winds them. Squaring makes them narrower, and the last factor lets them
        // fade in from the centre, with full strength from r of about 0.71.
        var arm = MathF.Pow(0.5f + 0.5f * MathF.Sin(4f * angle + 9f * r), 2f) * MathF.Min(1f, r * 1.4f);
        // Opacity is 1 in the centre, where 1 - 1.5r is 1, and drops to 0 at the rim over the
        // outer fourteenth of the radius.
        return (Vector3.Lerp(Palette.Rgb(0x34148C), Palette.Rgb(0xB45CFF), arm), MathF.Min(1f, (1f - r) * 14f) * (0.7f + 0.3f * MathF.Max(arm, 1f - r * 1.5f)));
    });

    /// <summary>Glowing embers with tongues along the rim.</summary>
    public static MeshData BurningFloor() => Patch(static (r, angle) =>
    {
        var (sin, cos) = MathF.SinCos(angle);
        // The noise is read at a position and not at an angle, so it has no seam where the circle
        // closes.
        var heat = SmoothNoise.Perlin(20f + cos * r * 5f, 20f + sin * r * 5f);
        // Length of the flames, between 0.86 and 1. Both factors of the angle are whole numbers,
        // so the outline meets itself after a full turn.
        var tongue = 0.93f + 0.07f * MathF.Sin(angle * 17f) * MathF.Sin(angle * 5f + 1f);
        // A soft bright band, strongest 0.06 inside the tips of the flames.
        var rim = MathF.Exp(-MathF.Pow((r - tongue + 0.06f) * 11f, 2f));
        var colour = Vector3.Lerp(Palette.Rgb(0xD92A1A), Palette.Rgb(0xFFC23A), Math.Clamp((heat - 0.5f) * 3.2f, 0f, 1f) * 0.7f + rim * 0.6f);
        // Outside the flame the opacity falls to 0 within 1/24 of the radius; for a tongue of 0.93
        // that is at about 0.972.
        return (colour, r > tongue ? MathF.Max(0f, 1f - (r - tongue) * 24f) : 0.72f + 0.28f * rim);
    });

    /// <summary>A frozen pond: white needles on blue.</summary>
    public static MeshData FrozenFloor() => Patch(static (r, angle) =>
    {
        // Two sets of twelve needles, made thin by the high powers. The second lies halfway
        // between the first at r 0.6, bends as r changes and fades towards the centre.
        var needle = MathF.Pow(MathF.Abs(MathF.Cos(angle * 6f)), 14f) + MathF.Pow(MathF.Abs(MathF.Cos(angle * 6f + 1.57f + (r - 0.6f) * 5f)), 24f) * r;
        var edge = 0.90f + 0.09f * MathF.Abs(MathF.Sin(angle * 12f));
        var colour = Vector3.Lerp(Palette.Rgb(0x39B6FF), Palette.Rgb(0xFFFFFF), Math.Clamp(needle * 0.9f + MathF.Max(0f, r - 0.78f) * 4f, 0f, 1f));
        // Past the jagged edge, which varies from 0.90 to 0.99, the ice fades over 1/30 of the
        // radius. Inside it stays between 0.55 and 0.95, clearest where there are no needles.
        return (colour, r > edge ? MathF.Max(0f, 1f - (r - edge) * 30f) : 0.55f + 0.4f * MathF.Max(MathF.Min(needle, 1f), MathF.Max(0f, r - 0.7f) * 3f));
    });

    /// <summary>A thundercloud over the canvas.</summary>
    public static MeshData StormFloor() => Patch(static (r, angle) =>
    {
        var (sin, cos) = MathF.SinCos(angle);
        var cloud = SmoothNoise.Perlin(40f + cos * r * 3.5f, 40f + sin * r * 3.5f);
        // A zigzag over the radius: 0.22 at r 0, 0 at 0.1 and 0.22 again at 0.2. Added to the
        // angle, it gives the bolts their kinks.
        var jag = MathF.Abs(r * 10f % 2f - 1f) * 0.22f;
        // Seven bolts: 3.5 waves have seven peaks once the sign is dropped, and for the same
        // reason the half wave still closes at a full turn. The power of 60 keeps them thin.
        var bolt = MathF.Pow(MathF.Abs(MathF.Cos((angle + jag) * 3.5f)), 60f) * MathF.Min(1f, r * 2f);
        var rim = MathF.Exp(-MathF.Pow((r - 0.95f) * 30f, 2f));
        var colour = Vector3.Lerp(Vector3.Lerp(Palette.Rgb(0x2E1680), Palette.Rgb(0x7A4DE0), cloud), Palette.Rgb(0xFFE93A), MathF.Min(1f, bolt + rim));
        // The outer 0.03 runs from full opacity to 0 exactly at r 1, so the cloud has no hard
        // edge.
        return (colour, r > 0.97f ? (1f - r) / 0.03f : 0.62f + 0.38f * MathF.Max(bolt, rim));
    });

    /// <summary>A disc on the ground, painted by radius and angle: colour and opacity.</summary>
    private static MeshData Patch(Func<float, float, (Vector3 Colour, float Opacity)> paint)
    {
        // Fine enough for patterns that exist just as vertex colours: 31 x 121 = 3751 vertices,
        // with one call of paint for each.
        const int sides = 120, rings = 30;
        var m = new MeshData();
        for (var i = 0; i <= rings; i++)
        {
            var r = (float)i / rings;
            // Runs to sides inclusive, so the first and last column share positions but have their
            // own vertices. The paint function must give the same result at 0 and at a full turn,
            // or a seam shows.
            for (var k = 0; k <= sides; k++)
            {
                var angle = k * MathF.Tau / sides;
                var (sin, cos) = MathF.SinCos(angle);
                var (colour, opacity) = paint(r, angle);
                // Colour.W is left at 0, and the opacity travels in Skin.W. The radius is 1, so
                // the size on the ground has to come from whoever places the mesh.
                m.Vertices.Add(new Vertex
                {
                    Position = new Vector3(cos * r, 0f, sin * r), Normal = Vector3.UnitY,
                    Colour = new Vector4(colour, 0f), Skin = new Vector4(0f, 0f, 0f, opacity),
                });
            }
        }
        for (var i = 0; i < rings; i++)
            for (var k = 0; k < sides; k++)
            {
                // A row holds sides + 1 = 121 vertices. For i = 1 and k = 2 the corners are 123,
                // 124, 245 and 244, going around the quad.
                int a = i * (sides + 1) + k, b = a + 1, c = b + sides + 1, d = a + sides + 1;
                m.Quad(a, b, c, d);
            }
        return m;
    }

    /// <summary>
    /// A long spike forwards and a short one back, which overlap around z -0.2, with two slivers
    /// leaning outwards. The sharp look comes from end radii close to 0.
    /// </summary>
    public static Sculpture IceShard() =>
        new(new Piece(0xA9F2FF, 0.028f, 0.015f,
        [Limb(0, new(0f, 0f, -0.22f), new(0f, 0f, 0.34f), 0.13f, 0.012f), Limb(0, new(0f, 0f, -0.2f), new(0f, 0f, -0.36f), 0.12f, 0.02f),
        Limb(0, new(0.08f, 0.04f, -0.16f), new(0.17f, 0.08f, 0.10f), 0.07f, 0.01f),
        Limb(0, new(-0.08f, -0.03f, -0.18f), new(-0.17f, -0.06f, 0.06f), 0.07f, 0.01f)], 1f, false, 0.5f));

    /// <summary>
    /// A ball with a tail that thins out towards -z; tinted, so that one mesh serves for shots of
    /// different colours.
    /// </summary>
    public static Sculpture PetShot() => new(
        new Piece(Palette.White, 0.035f, 0.03f,
        [Sphere(0, new(0f, 0f, 0.06f), 0.18f), Limb(0, new(0f, 0f, 0f), new(0f, 0f, -0.42f), 0.14f, 0.015f)], 0.4f, true, 1f));

    /// <summary>Bands of leather, so that a hit can take some away.</summary>
    public static Sculpture PunchingBag() => new(
        new Piece(Palette.Violet, 0.06f, 0.04f, [Limb(0, new(0f, 0.55f, 0f), new(0f, 1.75f, 0f), 0.42f, 0.40f)], 0.6f),
        new Piece(Palette.Gold, 0.05f, 0.03f, [Ring(0, new(0f, 0.62f, 0f), 0.42f, 0.42f, 0.06f), Ring(0, new(0f, 1.66f, 0f), 0.40f, 0.40f, 0.06f)], 0.9f),
        new Piece(Palette.White, 0.05f, 0.03f,
            [Ball(0, new(0f, 1.15f, 0.34f), new(0.26f, 0.26f, 0.13f)), Ball(0, new(0f, 1.15f, -0.34f), new(0.26f, 0.26f, 0.13f))], 0.4f),
        new Piece(Palette.Steel, 0.035f, 0.02f,
            [Limb(0, new(0f, 2.1f, 0f), new(0f, 2.5f, 0f), 0.045f, 0.045f),
            .. Both(s => Limb(0, Skeleton.Side(new(0.28f, 1.95f, 0f), s), new(0f, 2.25f, 0f), 0.035f, 0.035f))], 0.9f));

    /// <summary>A bulging little car, four units long; the tint is its paint.</summary>
    public static Sculpture Car() => new(
        new Piece(Palette.White, 0.10f, 0.18f,
        [Slab(0, new(0f, 0.62f, 0f), new(0.92f, 0.32f, 1.95f), 0.28f), Ball(0, new(0f, 0.85f, 1.05f), new(0.80f, 0.26f, 0.80f)),
            .. Both(s => [Ball(0, Skeleton.Side(new(0.80f, 0.62f, 1.20f), s), new(0.26f, 0.42f, 0.58f)),
                Ball(0, Skeleton.Side(new(0.80f, 0.62f, -1.20f), s), new(0.26f, 0.42f, 0.58f))])], 1f, true),
        new Piece(0x5FD0FF, 0.09f, 0.12f, [Slab(0, new(0f, 1.20f, -0.30f), new(0.74f, 0.36f, 1.0f), 0.3f)], 1f, false, 0.1f),
        new Piece(Palette.White, 0.08f, 0.08f,
            [Slab(0, new(0f, 1.50f, -0.34f), new(0.76f, 0.12f, 0.92f), 0.1f),
            .. Both(s => [Limb(0, Skeleton.Side(new(0.70f, 1.45f, 0.46f), s), Skeleton.Side(new(0.76f, 0.9f, 0.78f), s), 0.07f, 0.07f),
            Limb(0, Skeleton.Side(new(0.70f, 1.45f, -1.15f), s), Skeleton.Side(new(0.76f, 0.9f, -1.40f), s), 0.07f, 0.07f)])], 1f, true),
        new Piece(Palette.Deep, 0.07f, 0.03f,
            Both(s => [Ball(0, Skeleton.Side(new(0.86f, 0.40f, 1.20f), s), new(0.20f, 0.40f, 0.40f)),
            Ball(0, Skeleton.Side(new(0.86f, 0.40f, -1.20f), s), new(0.20f, 0.40f, 0.40f))]), 0.3f),
        new Piece(Palette.Steel, 0.06f, 0.03f,
            [.. Both(s => [Ball(0, Skeleton.Side(new(1.02f, 0.40f, 1.20f), s), new(0.08f, 0.20f, 0.20f)),
            Ball(0, Skeleton.Side(new(1.02f, 0.40f, -1.20f), s), new(0.08f, 0.20f, 0.20f))]),
            Limb(0, new(-0.75f, 0.42f, 1.98f), new(0.75f, 0.42f, 1.98f), 0.11f, 0.11f),
            Limb(0, new(-0.75f, 0.42f, -1.98f), new(0.75f, 0.42f, -1.98f), 0.11f, 0.11f)], 1f),
        new Piece(0xFFF3B0, 0.06f, 0.02f, Both(s => Ball(0, Skeleton.Side(new(0.56f, 0.72f, 1.86f), s), new(0.20f, 0.17f, 0.12f))), 0.9f, false, 0.9f),
        new Piece(Palette.Red, 0.06f, 0.02f, Both(s => Ball(0, Skeleton.Side(new(0.62f, 0.72f, -1.92f), s), new(0.18f, 0.11f, 0.08f))), 0.9f, false, 0.5f));
}
