/*
 * Builds the models of the talent board from a few rounded solids each. All pairs every mesh name
 * with a function that builds it, so nothing is modelled until that function is called. Ground and
 * Road are put together directly from tiles and boxes, while plinths and toys are Sculptures that
 * pass through Toy. Each Sculpture is a list of Pieces, each with its own colour and shapes, and
 * all shapes hang on bone 0. Details meant to be seen from the front sit at negative z.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>
/// The board of the talent tree: its ground, roads and plinths, and the toys that stand on them. Toys face -z and reach about one unit from
/// their middle.
/// </summary>
public static class TalentMeshes
{
    /// <summary>
    /// The number that most toy pieces pass right after their colour; pieces with thin parts pass
    /// smaller ones such as 0.045.
    /// </summary>
    private const float Fine = 0.055f;

    /// <summary>
    /// Each read makes a new array of functions, and each call of a function builds its mesh anew.
    /// The plinths appear twice, as the bought state changes their colours.
    /// </summary>
    public static (string Name, Func<MeshSource> Build)[] All =>
    [
        (MeshNames.TalentGround, () => new MeshSource(Ground(), kind: MeshKind.Ground)),
        (MeshNames.TalentRoad, () => new MeshSource(Road())),
        (MeshNames.TalentStat, () => Toy(Stat(false))),
        (MeshNames.TalentStatBought, () => Toy(Stat(true))),
        (MeshNames.TalentQuest, () => Toy(Quest(false))),
        (MeshNames.TalentQuestBought, () => Toy(Quest(true))),
        (MeshNames.TalentSkill, () => Toy(Skill(false))),
        (MeshNames.TalentSkillBought, () => Toy(Skill(true))),
        (MeshNames.ToyHeart, () => Toy(Heart())),
        (MeshNames.ToySpeed, () => Toy(Speed())),
        (MeshNames.ToyReach, () => Toy(Reach())),
        (MeshNames.ToySpring, () => Toy(Spring())),
        (MeshNames.ToyChevrons, () => Toy(Chevrons())),
        (MeshNames.ToyTarget, () => Toy(Target())),
        (MeshNames.ToyBurst, () => Toy(Burst())),
        (MeshNames.ToyScroll, () => Toy(Scroll())),
        (MeshNames.ToyFlame, () => Toy(Flame())),
        (MeshNames.ToySnow, () => Toy(Snow())),
        (MeshNames.ToyBolt, () => Toy(Bolt())),
        (MeshNames.ToyBounce, () => Toy(Bounce())),
    ];

    /// <summary>
    /// Gives all sculptures the same three settings, so a change here affects every plinth and toy.
    /// </summary>
    private static MeshSource Toy(Sculpture s) => MeshSource.Of(s, 0.06f, 0.006f, 0.02f);

    /// <summary>Chequered in steps that divide the length of a rank, so that it can be moved on by one without a trace.</summary>
    public static MeshData Ground()
    {
        // Six tiles make one rank. The number must stay even, since the pattern repeats every two
        // tiles; with an odd one, dark and light would swap after a move by one rank.
        const float side = TalentTreeTable.RankLength / 6f;
        var m = new MeshData();
        // Covers 18 tiles across, which is three ranks, and 28 along, both centred on the origin.
        for (var x = -9; x < 9; x++)
            for (var z = -14; z < 14; z++)
            {
                m.Tile((x + 0.5f) * side, 0f, (z + 0.5f) * side, side * 0.5f, Palette.FloorLine);
                // The upper tile is slightly smaller and 0.01 higher, so the lower one shows
                // around it as a line and the two never share a plane. The lowest bit also
                // alternates properly for negative sums, where a remainder could be -1.
                m.Tile((x + 0.5f) * side, 0.01f, (z + 0.5f) * side, side * 0.485f, (x + z & 1) == 0 ? Palette.FloorDark : Palette.Floor);
            }
        return m;
    }

    /// <summary>A kerb with a coloured way between; one unit long from the origin.</summary>
    public static MeshData Road() => new MeshData()
        .Box(new(0f, 0.05f, 0.5f), new(0.62f, 0.09f, 0.5f), 0.05f, Palette.Carpet)
        .Box(new(0f, 0.12f, 0.5f), new(0.4f, 0.1f, 0.5f), 0.06f, Palette.White, 0.5f, tinted: true);

    /// <summary>A round button on a base. The tint is its face.</summary>
    public static Sculpture Stat(bool isBought) => new(
        Base(1.75f, isBought), Rim(1.6f, isBought),
        new Piece(Palette.White, 0.09f, 0.05f,
            [Ball(0, new(0f, 0.34f, 0f), new(1.5f, 0.34f, 1.5f)).Cut(new(0f, 0.58f, 0f), Vector3.UnitY, 0.12f)], 0.6f, true));

    /// <summary>A square one for the quests.</summary>
    public static Sculpture Quest(bool isBought) => new(
        new Piece(isBought ? 0xD98200u : 0x3A2A86u, 0.1f, 0.06f, [Slab(0, new(0f, 0.2f, 0f), new(1.75f, 0.3f, 1.75f), 0.28f).Turned(0f, 45f, 0f)], 0.4f),
        new Piece(isBought ? Palette.GoldLight : Palette.Cream, 0.08f, 0.06f,
            [Slab(0, new(0f, 0.42f, 0f), new(1.58f, 0.22f, 1.58f), 0.2f).Turned(0f, 45f, 0f)], 0.7f),
        new Piece(Palette.White, 0.08f, 0.06f, [Slab(0, new(0f, 0.56f, 0f), new(1.34f, 0.18f, 1.34f), 0.17f).Turned(0f, 45f, 0f)], 0.6f, true));

    /// <summary>A large one with a wreath of studs for a skill.</summary>
    public static Sculpture Skill(bool isBought) => new(
        Base(2.25f, isBought), Rim(2.05f, isBought),
        new Piece(Palette.White, 0.1f, 0.05f, [Ball(0, new(0f, 0.34f, 0f), new(1.92f, 0.42f, 1.92f)).Cut(new(0f, 0.6f, 0f), Vector3.UnitY, 0.12f)], 0.6f, true),
        new Piece(Palette.Gold, 0.07f, 0.03f,
            [.. Enumerable.Range(0, 10).Select(static i => MathF.SinCos(i * MathF.Tau / 10f))
            .Select(static a => Sphere(0, new(a.Sin * 2.3f, 0.34f, a.Cos * 2.3f), 0.2f))], 1f));

    /// <summary>
    /// A flattened ball whose top is cut level at 0.34. It reaches down to -0.4, so its widest
    /// part, at 0.1, is close to the ground and the side curves in above it.
    /// </summary>
    private static Piece Base(float radius, bool isBought) =>
        new(isBought ? 0xD98200u : 0x3A2A86u, 0.11f, 0.05f,
        [Ball(0, new(0f, 0.1f, 0f), new(radius, 0.5f, radius)).Cut(new(0f, 0.34f, 0f), Vector3.UnitY, 0.1f)], 0.4f);

    /// <summary>
    /// The tube's middle runs 0.1 inside the given radius and is 0.2 thick: for 1.6 it spans 1.3 to
    /// 1.7. That hides the edge of the face, which is 1.5 wide in Stat.
    /// </summary>
    private static Piece Rim(float radius, bool isBought) =>
        new(isBought ? Palette.GoldLight : Palette.Cream, 0.08f, 0.04f, [Ring(0, new(0f, 0.42f, 0f), radius - 0.1f, radius - 0.1f, 0.2f)], 0.8f);

    // Toys

    public static Sculpture Heart() => new(new Piece(0xFF3D5A, Fine, 0.12f,
        [Limb(0, new(-0.40f, 0.32f, 0f), new(0f, -0.72f, 0f), 0.46f, 0.12f), Limb(0, new(0.40f, 0.32f, 0f), new(0f, -0.72f, 0f), 0.46f, 0.12f)], 1f),
        new Piece(0xFFD3DA, Fine, 0.02f, [Ball(0, new(-0.50f, 0.50f, -0.37f), new(0.17f, 0.13f, 0.10f)).Turned(0f, 0f, 35f)], 1f));

    /// <summary>
    /// A stopwatch. Rings lie flat by default, so a pitch of 90 degrees stands this one up to face
    /// the viewer. The marks follow a circle of radius 0.6; the factor 0.99 keeps the root's input
    /// above zero at its ends, where x = 0.6 gives a height of 0.06.
    /// </summary>
    public static Sculpture Speed() => new(
        new Piece(Palette.Cream, 0.06f, 0.02f, [Ball(0, default, new(0.84f, 0.84f, 0.24f))], 0.5f),
        new Piece(Palette.Gold, Fine, 0.03f,
            [Ring(0, default, 0.84f, 0.84f, 0.16f).Turned(90f, 0f, 0f), Limb(0, new(0f, 0.95f, 0f), new(0f, 1.14f, 0f), 0.15f, 0.17f)], 1f),
        new Piece(Palette.Red, 0.045f, 0.03f, [Limb(0, new(0f, 0f, -0.27f), new(0.36f, 0.42f, -0.22f), 0.11f, 0.05f), Sphere(0, new(0f, 0f, -0.25f), 0.14f)],
            0.8f),
        new Piece(Palette.Ink, 0.045f, 0.02f,
            [.. new[] { -0.6f, 0f, 0.6f }.Select(static x => Sphere(0, new(x, MathF.Sqrt(0.36f - x * x * 0.99f), -0.15f), 0.075f))]));

    /// <summary>
    /// An arrow with two heads: a shaft along x, and at each end two barbs that start from a shared
    /// tip.
    /// </summary>
    public static Sculpture Reach() => new(new Piece(Palette.Sky, Fine, 0.06f,
        [Limb(0, new(-0.7f, 0f, 0f), new(0.7f, 0f, 0f), 0.21f, 0.21f), .. Both(1f), .. Both(-1f)], 1f));

    /// <summary>
    /// The side, 1 or -1, mirrors x only. The tip at 1.08 lies beyond the shaft's end at 0.7, and
    /// the barbs lead back to 0.56.
    /// </summary>
    private static Shape[] Both(float side) =>
        [Limb(0, new(side * 1.08f, 0f, 0f), new(side * 0.56f, 0.52f, 0f), 0.2f, 0.19f),
        Limb(0, new(side * 1.08f, 0f, 0f), new(side * 0.56f, -0.52f, 0f), 0.2f, 0.19f)];

    /// <summary>A fist on a spring.</summary>
    public static Sculpture Spring() => new(
        new Piece(Palette.Steel, 0.05f, 0.03f,
        [.. Enumerable.Range(0, 4).Select(static i => Ring(0, new(-0.86f + i * 0.23f, -0.32f + i * 0.11f, 0f), 0.33f, 0.33f, 0.075f).Turned(0f, 0f, 66f))], 1f),
        new Piece(Palette.Red, Fine, 0.08f,
            [Ball(0, new(0.46f, 0.26f, 0f), new(0.56f, 0.52f, 0.52f)), Ball(0, new(0.30f, 0.66f, -0.2f), new(0.30f, 0.20f, 0.22f))], 1f),
        new Piece(Palette.Cream, Fine, 0.03f, [Ring(0, new(-0.04f, 0.04f, 0f), 0.36f, 0.36f, 0.13f).Turned(0f, 0f, 66f)], 0.4f));

    /// <summary>
    /// Three equal arrowheads pointing up, with tips at 0.86, 0.31 and -0.24. The arms drop by
    /// 0.46, less than the step of 0.55, so each tip stays below the arm ends of the one above.
    /// </summary>
    public static Sculpture Chevrons() => new(new Piece(0x5BE04B, Fine, 0.05f, [.. Enumerable.Range(0, 3).SelectMany(static i =>
    {
        var top = 0.86f - i * 0.55f;
        return (Shape[])[Limb(0, new(0f, top, 0f), new(-0.62f, top - 0.46f, 0f), 0.17f, 0.16f),
            Limb(0, new(0f, top, 0f), new(0.62f, top - 0.46f, 0f), 0.17f, 0.16f)];
    })], 1f));

    /// <summary>
    /// The rings and the bull's eye step towards the viewer, at z 0, -0.12 and -0.18, so that they
    /// stand out from the curved white disc instead of sinking into it.
    /// </summary>
    public static Sculpture Target() => new(
        new Piece(Palette.White, 0.06f, 0.02f, [Ball(0, default, new(0.98f, 0.98f, 0.2f))], 0.4f),
        new Piece(Palette.Red, 0.05f, 0.03f,
            [Ring(0, default, 0.94f, 0.94f, 0.15f).Turned(90f, 0f, 0f), Ring(0, new(0f, 0f, -0.12f), 0.50f, 0.50f, 0.125f).Turned(90f, 0f, 0f),
            Ball(0, new(0f, 0f, -0.18f), new(0.2f, 0.2f, 0.12f))], 0.9f));

    /// <summary>
    /// Two stars of nine tapering rays. The inner one is shorter and moved forward to z -0.22, so
    /// that it is not buried in the outer one, and its rays are turned by a twentieth of a step, 2
    /// degrees.
    /// </summary>
    public static Sculpture Burst() => new(
        new Piece(0xFF7A1A, Fine, 0.07f,
        [.. Enumerable.Range(0, 9).Select(static i => MathF.SinCos(i * MathF.Tau / 9f))
        .Select(static a => Limb(0, default, new(a.Sin * 1.08f, a.Cos * 1.08f, 0f), 0.40f, 0.05f))], 0.8f),
        new Piece(0xFFE45C, Fine, 0.05f,
            [.. Enumerable.Range(0, 9).Select(static i => MathF.SinCos((i + 0.05f) * MathF.Tau / 9f))
            .Select(static a => Limb(0, new(0f, 0f, -0.22f), new(a.Sin * 0.62f, a.Cos * 0.62f, -0.22f), 0.28f, 0.05f))], 0.6f, false, 0.3f));

    /// <summary>
    /// The lines of writing are centred on the sheet's front face at z -0.12, so half of their
    /// thickness stands out.
    /// </summary>
    public static Sculpture Scroll() => new(
        new Piece(0xFFEBC2, 0.06f, 0.03f, [Slab(0, default, new(0.66f, 0.74f, 0.12f), 0.08f)], 0.3f),
        new Piece(0xC7813A, Fine, 0.03f,
            [Limb(0, new(-0.72f, 0.78f, 0f), new(0.72f, 0.78f, 0f), 0.2f, 0.2f), Limb(0, new(-0.72f, -0.78f, 0f), new(0.72f, -0.78f, 0f), 0.2f, 0.2f)], 0.6f),
        new Piece(Palette.Red, 0.05f, 0.03f, [Ball(0, new(0.3f, -0.3f, -0.14f), new(0.22f, 0.22f, 0.1f))], 0.9f),
        new Piece(0xA06A4A, 0.045f, 0.02f,
            [Limb(0, new(-0.4f, 0.34f, -0.12f), new(0.4f, 0.34f, -0.12f), 0.055f, 0.055f),
            Limb(0, new(-0.4f, 0.08f, -0.12f), new(0.2f, 0.08f, -0.12f), 0.055f, 0.055f)]));

    /// <summary>
    /// Three tongues grow out of a round body. The yellow core is set forward to z -0.3, and its
    /// ball reaches -0.56, past the body's -0.46, so it shows at the front.
    /// </summary>
    public static Sculpture Flame() => new(
        new Piece(0xFF6A1A, Fine, 0.14f,
        [Ball(0, new(0f, -0.38f, 0f), new(0.66f, 0.58f, 0.46f)), Limb(0, new(0f, -0.1f, 0f), new(0.14f, 1.08f, 0f), 0.46f, 0.05f),
            Limb(0, new(-0.36f, -0.2f, 0f), new(-0.64f, 0.5f, 0f), 0.28f, 0.05f), Limb(0, new(0.38f, -0.2f, 0f), new(0.66f, 0.34f, 0f), 0.26f, 0.05f)], 0.6f,
        false, 0.35f),
        new Piece(0xFFE04A, Fine, 0.1f,
            [Ball(0, new(0f, -0.5f, -0.3f), new(0.36f, 0.36f, 0.26f)), Limb(0, new(0f, -0.35f, -0.3f), new(0.03f, 0.35f, -0.28f), 0.26f, 0.04f)], 0.3f, false,
            0.9f));

    /// <summary>
    /// Six arms, 60 degrees apart, each with a pair of twigs that branch off halfway along.
    /// </summary>
    public static Sculpture Snow() =>
        new(new Piece(0xBDF4FF, 0.05f, 0.04f, [.. Enumerable.Range(0, 6).Select(static i => i * MathF.Tau / 6f).SelectMany(static angle =>
    {
        // Turns arm coordinates into board ones: along runs outwards from the middle and aside at
        // right angles to it. At angle 0, On(0.8, 0.3) is (0.3, 0.8), and at 90 degrees it is
        // (0.8, -0.3).
        Vector3 On(float along, float aside)
        {
            var (sin, cos) = MathF.SinCos(angle);
            return new Vector3(sin * along + cos * aside, cos * along - sin * aside, 0f);
        }
        return (Shape[])[Limb(0, default, On(1f, 0f), 0.16f, 0.13f), Limb(0, On(0.5f, 0f), On(0.8f, 0.3f), 0.11f, 0.1f),
            Limb(0, On(0.5f, 0f), On(0.8f, -0.3f), 0.11f, 0.1f)];
    })], 1f, false, 0.25f));

    /// <summary>
    /// Three limbs in a zigzag. Neighbours share their end points exactly, so keep those equal when
    /// moving one, or the bolt breaks apart; the last tapers to 0.05 for the tip.
    /// </summary>
    public static Sculpture Bolt() => new(new Piece(0xFFE23A, Fine, 0.03f,
        [Limb(0, new(0.30f, 1.05f, 0f), new(-0.30f, 0.02f, 0f), 0.2f, 0.27f), Limb(0, new(-0.30f, 0.02f, 0f), new(0.30f, 0.08f, 0f), 0.24f, 0.24f),
            Limb(0, new(0.30f, 0.08f, 0f), new(-0.26f, -1.08f, 0f), 0.27f, 0.05f)], 0.8f, false, 0.45f));

    /// <summary>A way that hits the ground and leaves it again.</summary>
    public static Sculpture Bounce() => new(new Piece(Palette.White, Fine, 0.05f,
        [Limb(0, new(-0.85f, 0.55f, 0f), new(-0.2f, -0.6f, 0f), 0.16f, 0.18f), Limb(0, new(-0.2f, -0.6f, 0f), new(0.66f, 0.62f, 0f), 0.18f, 0.18f),
            Limb(0, new(0.76f, 0.76f, 0f), new(0.16f, 0.62f, 0f), 0.18f, 0.17f), Limb(0, new(0.76f, 0.76f, 0f), new(0.84f, 0.12f, 0f), 0.18f, 0.17f)], 0.9f,
        true));
}
