/*
 * Builds the meshes of a room and its furnishings from rounded boxes, tubes and profiles turned
 * about an axis. Shapes pairs names with methods that add parts to a MeshData, and All turns the
 * pairs into functions that run such a method on a new MeshData and wrap it in a MeshSource.
 * Nothing is built until one of those functions is called. The shape methods share only constants,
 * so their order does not matter. Furniture is laid out around the origin from y = 0 up, with
 * doors and screens towards negative z; floor and walls use the room's own coordinates.
 */
using Korvane.Game.Data;
using static Korvane.Game.Data.RoomMeshNames;

namespace Korvane.Desktop.Meshes;

/// <summary>The fighter's rooms: an open shell and its furniture, all of round boxes and turned legs.</summary>
public static class RoomMeshes
{
    /// <summary>
    /// The room spans -Half to Half in x and Front to Back in z. Back follows RoomLayout.Wall,
    /// which must stay a compile-time constant for this line to build; floor and walls stretch with
    /// it, the furniture does not.
    /// </summary>
    private const float Half = 6.6f, Front = -5f, Back = RoomLayout.Wall, High = 5f;
    private const uint Wood = 0xC98A4F, DarkWood = 0x8C5636, Metal = 0x8FA0D6, Cream = 0xFFF4E6, Ink = 0x2A1E4A;

    /// <summary>
    /// All reads nothing but this table, so a shape method without an entry here is never offered.
    /// One method can serve several names: the armchair and the sofa differ only in the half width
    /// passed to Cushions.
    /// </summary>
    private static readonly (string Name, Action<MeshData> Shape)[] Shapes =
    [
        (Floor, Ground), (Walls, Shell), (Mat, Lying), (Rug, Round), (BagStand, Bagged),
        (Bench, Seat), (Dumbbells, Rack), (Barbell, Press), (Speedball, Ball), (Locker, Cupboard),
        (Fridge, Cooler), (Lamp, Light), (Plant, Pot), (Shelf, Books), (Desk, Writing), (Stool, Turned),
        (Armchair, m => Cushions(m, 0.62f)), (Sofa, m => Cushions(m, 1.5f)), (Table, Low),
        (Bed, Sleeping), (Television, Screen), (Jukebox, Music), (Aquarium, Fish), (Trophies, Cups), (Statue, Glove), (Bar, Counter), (Telescope, Stars),
        (Portrait, Painting), (Mirror, Glass), (RoomMeshNames.Window, Night), (WallClock, Hours),
    ];

    /// <summary>
    /// The query is lazy and keeps no mesh: calling the same Build twice runs the shape twice and
    /// gives two separate results. A caller that wants to reuse a mesh has to hold on to it.
    /// </summary>
    public static IEnumerable<(string Name, Func<MeshSource> Build)> All() => Shapes.Select<(string Name, Action<MeshData> Shape),
        (string, Func<MeshSource>)>(static mesh => (mesh.Name, () =>
    {
        var m = new MeshData();
        mesh.Shape(m);
        return new MeshSource(m);
    }));

    /// <summary>A box by its edges.</summary>
    private static void Block(this MeshData m, float x, float y, float z, float width, float height, float depth, uint colour, float round = 0.06f,
        float gloss = 0.2f, float glow = 0f, bool tinted = false) =>
        m.Box(new(x, y + height * 0.5f, z), new(width * 0.5f, height * 0.5f, depth * 0.5f), round, colour, gloss, glow, tinted, steps: 2);

    /// <summary>Four of them.</summary>
    private static void Legs(this MeshData m, float x, float z, float height, uint colour)
    {
        // The signs pick the four corners. The tops are drawn in to 0.9 of the foot's distance, so
        // the legs lean inwards: with x = 1.05 a foot stands at 1.05 and its top at 0.945.
        foreach (var (sx, sz) in (ReadOnlySpan<(float, float)>)[(-1f, -1f), (1f, -1f), (-1f, 1f), (1f, 1f)])
            m.Tube([new(sx * x, 0f, sz * z), new(sx * x * 0.9f, height, sz * z * 0.9f)], 0.05f, colour, 0.4f, 6);
    }

    /// <summary>Turned about its own axis, from the top down.</summary>
    private static void Lathe(this MeshData m, float x, float z, uint colour, float glow, bool tinted,
        params ReadOnlySpan<(float Radius, float Height)> profile)
    {
        // The count must be taken before Arc adds its vertices. Place then starts from this index,
        // so the parts already in the mesh stay where they are.
        var first = m.Vertices.Count;
        m.Arc(profile, 0f, MathF.Tau, 20, colour, glow, tinted);
        m.Place(first, Matrix4x4.CreateTranslation(x, 0f, z));
    }

    /// <summary>
    /// The rounding equals the half size, so the cube has no flat part left and becomes a ball. It
    /// takes four steps where Block takes two, because here the whole outline is curve.
    /// </summary>
    private static void Sphere(this MeshData m, float x, float y, float z, float radius, uint colour, float gloss = 0.5f, float glow = 0f) =>
        m.Box(new(x, y, z), new(radius), radius, colour, gloss, glow, steps: 4);

    private static void Ground(MeshData m)
    {
        // Block counts y from the underside, so this slab ends at -0.5 + 0.46 = -0.04. It juts out
        // 0.15 past the room on all four sides, under the walls.
        m.Block(0f, -0.5f, (Front + Back) * 0.5f, Half * 2f + 0.3f, 0.46f, Back - Front + 0.3f, 0xBBBBDD, 0.1f, tinted: true);
        const int planks = 10;
        // The number of planks is fixed, so a deeper room gets broader planks, not more of them.
        // Each is cut 0.01 short at both edges, which leaves a groove of 0.02 between neighbours.
        // Their tops lie at y = 0, where the furniture stands, and their undersides reach 0.02
        // into the slab.
        var depth = (Back - Front) / planks;
        for (var i = 0; i < planks; i++)
            m.Box(new(0f, -0.03f, Front + (i + 0.5f) * depth), new(Half, 0.03f, depth * 0.5f - 0.01f), 0.02f,
                i % 2 == 0 ? 0xFFFFFFu : 0xEDEDF6, 0.15f, tinted: true);
    }

    private static void Shell(MeshData m)
    {
        // Only the back and the negative x side get a wall; the front and the other side stay
        // open. The face of this one lies at Back + 0.05.
        m.Block(0f, 0f, Back + 0.2f, Half * 2f + 0.3f, High, 0.3f, 0xFFFFFF, 0.1f, 0.05f, tinted: true);
        // The offset of 0.9 and the 1.6 taken off the length work together: the wall runs from
        // Front + 1.7 to Back + 0.1. That is 0.05 past the back wall's face, so the corner closes.
        // Change one number and the other has to follow.
        m.Block(-Half - 0.15f, 0f, (Front + Back) * 0.5f + 0.9f, 0.3f, High, Back - Front - 1.6f, 0xE4E4F2, 0.1f, 0.05f, tinted: true);
        m.Block(0f, 0f, Back + 0.02f, Half * 2f, 0.3f, 0.12f, Cream, 0.04f);
        m.Block(-Half + 0.02f, 0f, (Front + Back) * 0.5f + 0.9f, 0.12f, 0.3f, Back - Front - 1.7f, Cream, 0.04f);
        m.Block(0f, High, Back + 0.2f, Half * 2f + 0.5f, 0.18f, 0.46f, Cream, 0.08f);
        m.Block(-Half - 0.15f, High, (Front + Back) * 0.5f + 0.9f, 0.46f, 0.18f, Back - Front - 1.5f, Cream, 0.08f);
    }

    private static void Lying(MeshData m)
    {
        m.Block(0f, 0f, 0f, 3.6f, 0.14f, 2.3f, 0xFFFFFF, 0.07f, tinted: true);
        // Starts 0.02 up with the same height as the layer below, so it shows as a raised field
        // 0.02 high.
        m.Block(0f, 0.02f, 0f, 3.0f, 0.14f, 1.7f, 0xD8DCF5, 0.06f, tinted: true);
    }

    private static void Round(MeshData m)
    {
        m.Lathe(0f, 0f, 0xFFFFFF, 0f, true, (0f, 0.07f), (2.3f, 0.07f), (2.36f, 0.03f), (2.36f, 0f));
        // A flat band with no sides, held at 0.085 above the rug's 0.07 and the inner disc's 0.08.
        // Surfaces at one height would flicker through each other.
        m.Lathe(0f, 0f, Cream, 0f, false, (1.7f, 0.085f), (1.95f, 0.085f));
        m.Lathe(0f, 0f, 0xD8D8E8, 0f, true, (0f, 0.08f), (0.9f, 0.08f));
    }

    private static void Bagged(MeshData m)
    {
        m.Block(0f, 0f, 0.5f, 1.5f, 0.14f, 0.9f, Metal, 0.06f, 0.6f);
        // The post stands behind at z = 0.7 and bends forward over the bag, whose axis is z =
        // -0.05. The strap and both turned parts below use that same z, so they must move
        // together.
        m.Tube([new(0f, 0.1f, 0.7f), new(0f, 3.1f, 0.7f), new(0f, 3.3f, 0.55f), new(0f, 3.3f, -0.1f)], 0.085f, Metal, 0.7f);
        m.Tube([new(0f, 3.25f, -0.05f), new(0f, 2.75f, -0.05f)], 0.035f, Ink, 0.5f, 6);
        m.Lathe(0f, -0.05f, 0xF7263F, 0f, false, (0f, 2.82f), (0.3f, 2.78f), (0.4f, 2.6f), (0.42f, 1.2f), (0.36f, 0.92f), (0f, 0.86f));
        // The bag is about 0.403 in radius at this height, so a band that starts at 0.405 just
        // clears it. A slimmer band would vanish inside.
        m.Lathe(0f, -0.05f, Cream, 0f, false, (0.405f, 2.42f), (0.43f, 2.4f), (0.43f, 2.18f));
    }

    private static void Seat(MeshData m)
    {
        m.Legs(1.05f, 0.26f, 0.62f, Metal);
        m.Block(0f, 0.6f, 0f, 2.5f, 0.2f, 0.74f, 0xFFFFFF, 0.1f, 0.3f, tinted: true);
    }

    private static void Rack(MeshData m)
    {
        foreach (var x in (ReadOnlySpan<float>)[-1.05f, 1.05f]) m.Block(x, 0f, 0f, 0.14f, 1.35f, 0.6f, Ink, 0.05f);
        // The row is added to the index when a colour is picked, so the upper row is shifted by
        // one and no dumbbell sits above another of its colour.
        uint[] colours = [0xFF5A66, 0x46B4FF, 0xFFC928, 0x5BE04B];
        for (var row = 0; row < 2; row++)
        {
            var y = 0.42f + row * 0.62f;
            m.Block(0f, y, 0f, 2.1f, 0.09f, 0.5f, Metal, 0.04f, 0.6f);
            for (var i = 0; i < 4; i++)
            {
                // Four places 0.5 apart, from -0.75 to 0.75, centred between the uprights at 1.05
                // on either side.
                var x = -0.75f + i * 0.5f;
                m.Tube([new(x, y + 0.22f, -0.2f), new(x, y + 0.22f, 0.2f)], 0.05f, Metal, 0.8f, 6);
                foreach (var z in (ReadOnlySpan<float>)[-0.19f, 0.19f])
                    m.Box(new(x, y + 0.23f, z), new(0.16f, 0.16f, 0.09f), 0.08f, colours[(i + row) % 4], 0.5f, steps: 2);
            }
        }
    }

    private static void Press(MeshData m)
    {
        m.Legs(0.26f, 0.8f, 0.6f, Metal);
        m.Block(0f, 0.58f, 0f, 0.66f, 0.2f, 2.0f, 0xFF5A66, 0.1f);
        foreach (var x in (ReadOnlySpan<float>)[-0.62f, 0.62f]) m.Tube([new(x, 0f, 0.6f), new(x, 1.65f, 0.6f)], 0.06f, Metal, 0.7f, 6);
        m.Tube([new(-1.45f, 1.6f, 0.52f), new(1.45f, 1.6f, 0.52f)], 0.05f, 0xDDE4FF, 0.9f);
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
            foreach (var (x, r, colour) in (ReadOnlySpan<(float, float, uint)>)[(1.05f, 0.46f, 0x2F63F0u), (1.24f, 0.36f, 0xFFC928u)])
                m.Box(new(side * x, 1.6f, 0.52f), new(0.08f, r, r), 0.08f, colour, 0.5f, steps: 2);
    }

    private static void Ball(MeshData m)
    {
        m.Lathe(0f, 0.2f, Ink, 0f, false, (0f, 0.14f), (0.5f, 0.12f), (0.56f, 0f));
        m.Tube([new(0f, 0.1f, 0.2f), new(0f, 2.7f, 0.2f)], 0.07f, Metal, 0.7f);
        m.Block(0f, 2.7f, -0.1f, 1.1f, 0.12f, 1.0f, Wood, 0.05f);
        // Hangs from 2.7, the underside of the board, so the two heights belong together.
        m.Lathe(0f, -0.15f, 0xFF8A1F, 0f, false, (0f, 2.7f), (0.06f, 2.66f), (0.2f, 2.42f), (0.25f, 2.2f), (0.16f, 2.02f), (0f, 1.98f));
    }

    private static void Cupboard(MeshData m)
    {
        m.Block(0f, 0f, 0.1f, 1.08f, 2.7f, 0.8f, 0xFFFFFF, 0.07f, 0.3f, tinted: true);
        // The door is centred on the cabinet's front at z = -0.3, half sunk and half proud, so no
        // gap shows behind it. Vents and handle stand farther out still.
        m.Block(0f, 0.16f, -0.3f, 0.9f, 2.38f, 0.06f, 0xE2E2F0, 0.05f, 0.4f, tinted: true);
        for (var i = 0; i < 3; i++) m.Block(0f, 2.05f + i * 0.13f, -0.34f, 0.5f, 0.05f, 0.04f, Ink, 0.02f);
        m.Block(0.3f, 1.2f, -0.36f, 0.08f, 0.3f, 0.08f, Palette.Gold, 0.04f, 0.9f);
    }

    private static void Cooler(MeshData m)
    {
        m.Block(0f, 0.06f, 0f, 1.3f, 2.4f, 1.0f, 0xFFFFFF, 0.18f, 0.7f, tinted: true);
        // This dark line alone parts the two doors; the body is one box. The handles end at 1.37
        // and start again at 1.7, one on each side of it.
        m.Block(0f, 1.52f, -0.5f, 1.2f, 0.05f, 0.06f, Ink, 0.02f);
        foreach (var y in (ReadOnlySpan<float>)[0.95f, 1.7f]) m.Block(-0.42f, y, -0.55f, 0.09f, 0.42f, 0.1f, 0xDDE4FF, 0.04f, 0.9f);
    }

    private static void Light(MeshData m)
    {
        m.Lathe(0f, 0f, Ink, 0f, false, (0f, 0.1f), (0.36f, 0.08f), (0.4f, 0f));
        m.Tube([new(0f, 0.05f, 0f), new(0f, 2.2f, 0f)], 0.05f, Palette.Gold, 0.8f);
        // The shade is an open cone without a floor, so the bulb at 2.35 can be seen from below.
        // The gold cap closes it at the top.
        m.Lathe(0f, 0f, 0xFFE9A8, 0.75f, false, (0.3f, 2.75f), (0.58f, 2.05f));
        m.Sphere(0f, 2.35f, 0f, 0.16f, 0xFFF6D0, glow: 1.2f);
        m.Lathe(0f, 0f, Palette.Gold, 0f, false, (0f, 2.78f), (0.31f, 2.78f), (0.32f, 2.7f));
    }

    private static void Pot(MeshData m)
    {
        m.Lathe(0f, 0f, 0xF0704A, 0f, false, (0f, 0.56f), (0.4f, 0.56f), (0.44f, 0.62f), (0.48f, 0.6f), (0.46f, 0.44f), (0.3f, 0f));
        for (var i = 0; i < 8; i++)
        {
            // Eight stems 45 degrees apart, taller at even indices and shorter at odd ones. For i
            // = 2 the stem leans along z and ends at height 1.75, 0.55 from the middle.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 8f);
            var up = i % 2 == 0 ? 1.75f : 1.25f;
            m.Tube([new(0f, 0.5f, 0f), new(cos * 0.2f, up * 0.72f, sin * 0.2f), new(cos * 0.55f, up, sin * 0.55f)], 0.05f, 0x2FA84B, 0.3f, 6);
            // Centred at 0.52, a little short of the stem's end at 0.55, so the leaf swallows the
            // tip.
            m.Box(new(cos * 0.52f, up, sin * 0.52f), new(0.2f, 0.24f, 0.2f), 0.2f, i % 2 == 0 ? 0x5BE04Bu : 0x2FB85C, 0.3f, steps: 2);
        }
        m.Sphere(0f, 1.6f, 0f, 0.32f, 0x3FC956, 0.3f);
    }

    private static void Books(MeshData m)
    {
        m.Block(0f, 0f, 0.2f, 1.75f, 3.0f, 0.16f, DarkWood, 0.05f);
        foreach (var x in (ReadOnlySpan<float>)[-0.85f, 0.85f]) m.Block(x, 0f, 0f, 0.13f, 3.05f, 0.56f, Wood, 0.05f);
        uint[] backs = [0xFF5A66, 0x46B4FF, 0xFFC928, 0x5BE04B, 0x9B4DFF, 0xFF8A1F];
        for (var row = 0; row < 5; row++)
        {
            m.Block(0f, 0.05f + row * 0.72f, 0f, 1.7f, 0.1f, 0.54f, Wood, 0.04f);
            // The fifth board is the top of the case and carries no books.
            if (row == 4) break;
            // Even rows hold seven books, odd rows six. The remainders vary height and colour
            // without chance, so the mesh comes out the same each time: in row 0, book 1 is 0.42 +
            // 3 * 0.04 = 0.54 high. That is the tallest, and the space between boards is 0.62.
            for (var i = 0; i < 7 - row % 2; i++)
                m.Block(-0.66f + i * 0.21f, 0.15f + row * 0.72f, -0.02f, 0.17f, 0.42f + (i * 3 + row) % 4 * 0.04f, 0.4f, backs[(i + row * 2) % 6], 0.03f);
        }
    }

    private static void Writing(MeshData m)
    {
        foreach (var x in (ReadOnlySpan<float>)[-0.95f, 0.95f]) m.Block(x, 0f, 0f, 0.66f, 1.12f, 0.9f, DarkWood, 0.06f);
        m.Block(0f, 1.1f, 0f, 2.9f, 0.14f, 1.2f, Wood, 0.06f, 0.4f);
        m.Block(-0.5f, 1.24f, 0f, 0.62f, 0.04f, 0.8f, Cream, 0.02f);
        m.Block(0.75f, 1.24f, 0.1f, 0.5f, 0.16f, 0.4f, 0xE0445C, 0.04f);
        m.Tube([new(1.2f, 1.24f, 0.3f), new(1.2f, 1.8f, 0.3f), new(1.0f, 1.95f, 0.2f)], 0.04f, Palette.Gold, 0.8f, 6);
        m.Sphere(0.95f, 1.88f, 0.16f, 0.17f, 0x5BE04B, glow: 0.7f);
    }

    private static void Turned(MeshData m)
    {
        m.Legs(0.32f, 0.32f, 0.66f, DarkWood);
        m.Lathe(0f, 0f, 0xFFFFFF, 0f, true, (0f, 0.86f), (0.36f, 0.85f), (0.44f, 0.76f), (0.42f, 0.64f), (0f, 0.62f));
    }

    private static void Cushions(MeshData m, float half)
    {
        m.Legs(half * 0.9f, 0.4f, 0.2f, DarkWood);
        m.Block(0f, 0.16f, 0f, half * 2f + 0.5f, 0.42f, 1.1f, 0xD8D8E8, 0.14f, tinted: true);
        m.Block(0f, 0.2f, 0.46f, half * 2f + 0.5f, 1.3f, 0.42f, 0xF0F0FA, 0.2f, tinted: true);
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f]) m.Block(side * (half + 0.14f), 0.18f, -0.04f, 0.42f, 0.82f, 1.14f, 0xFFFFFF, 0.2f, tinted: true);
        // Anything over 1 gets three cushions, which always span 2.92 in all. That suits the
        // sofa's 1.5, where they tuck 0.03 under the arms; at 1.2 they would run deep into them.
        var seats = half > 1f ? 3 : 1;
        // The index is centred on the middle seat: three seats fall at -0.98, 0 and 0.98, a single
        // one at 0.
        for (var i = 0; i < seats; i++) m.Block((i - (seats - 1) * 0.5f) * 0.98f, 0.5f, -0.1f, 0.96f, 0.3f, 0.96f, 0xFFFFFF, 0.14f, tinted: true);
    }

    private static void Low(MeshData m)
    {
        m.Legs(0.6f, 0.4f, 0.5f, DarkWood);
        m.Lathe(0f, 0f, Wood, 0f, false, (0f, 0.62f), (0.95f, 0.62f), (1f, 0.56f), (0.95f, 0.5f), (0f, 0.5f));
        m.Lathe(0.2f, 0f, 0x46B4FF, 0f, false, (0.14f, 0.95f), (0.2f, 0.78f), (0.12f, 0.62f));
        // Also plugs the open vase: at the rim's height of 0.95 the ball is about 0.144 in radius,
        // just over the mouth's 0.14.
        m.Sphere(0.2f, 1.02f, 0f, 0.16f, 0xFF6BA8);
        m.Block(-0.4f, 0.62f, 0.1f, 0.44f, 0.08f, 0.34f, 0xFFC928, 0.03f);
    }

    private static void Sleeping(MeshData m)
    {
        m.Block(0f, 0f, 0f, 2.3f, 0.44f, 3.4f, Wood, 0.12f);
        m.Block(0f, 0f, 1.62f, 2.5f, 1.6f, 0.3f, DarkWood, 0.14f);
        m.Block(0f, 0.4f, 0f, 2.14f, 0.36f, 3.2f, Cream, 0.16f);
        // Wider than the mattress by 0.05 on each side and 0.1 higher, so it covers the edges. It
        // ends at z = 0.6, short of the pillows.
        m.Block(0f, 0.52f, -0.5f, 2.24f, 0.34f, 2.2f, 0xFFFFFF, 0.16f, tinted: true);
        foreach (var x in (ReadOnlySpan<float>)[-0.52f, 0.52f]) m.Block(x, 0.74f, 1.1f, 0.9f, 0.26f, 0.56f, 0xFFFFFF, 0.13f);
    }

    private static void Screen(MeshData m)
    {
        m.Block(0f, 0f, 0f, 2.3f, 0.6f, 0.66f, DarkWood, 0.07f);
        m.Block(0f, 0.6f, 0.1f, 0.5f, 0.16f, 0.3f, Ink, 0.04f);
        m.Block(0f, 0.74f, 0.1f, 2.3f, 1.36f, 0.16f, Ink, 0.07f, 0.6f);
        // Reaches 0.01 into the casing and stands out in front of it; the two figures in turn
        // stand out from this.
        m.Block(0f, 0.84f, 0.0f, 2.08f, 1.14f, 0.06f, 0x46B4FF, 0.03f, 0.6f, 0.5f);
        m.Block(-0.4f, 0.96f, -0.03f, 0.3f, 0.6f, 0.05f, 0xFF5A66, 0.02f, 0.2f, 0.5f);
        m.Block(0.35f, 0.96f, -0.03f, 0.3f, 0.52f, 0.05f, 0x5BE04B, 0.02f, 0.2f, 0.5f);
    }

    private static void Music(MeshData m)
    {
        m.Block(0f, 0f, 0f, 1.35f, 2.2f, 0.8f, 0xE0445C, 0.34f, 0.6f);
        m.Block(0f, 1.24f, -0.36f, 0.94f, 0.72f, 0.12f, 0xFFE07A, 0.2f, 0.5f, 0.8f);
        m.Block(0f, 0.3f, -0.36f, 0.94f, 0.7f, 0.12f, Ink, 0.08f);
        for (var i = 0; i < 4; i++) m.Block(-0.33f + i * 0.22f, 0.36f, -0.42f, 0.08f, 0.58f, 0.06f, Palette.Gold, 0.03f, 0.8f);
        foreach (var x in (ReadOnlySpan<float>)[-0.62f, 0.62f]) m.Block(x, 0.2f, -0.3f, 0.14f, 1.7f, 0.2f, 0x7BF0FF, 0.07f, 0.4f, 0.8f);
    }

    private static void Fish(MeshData m)
    {
        m.Block(0f, 0f, 0f, 2.0f, 0.8f, 0.8f, DarkWood, 0.07f);
        m.Block(0f, 0.8f, 0f, 1.9f, 1.1f, 0.7f, 0x46C8FF, 0.08f, 0.8f, 0.35f);
        m.Block(0f, 0.8f, -0.02f, 1.92f, 0.16f, 0.72f, 0xFFE0A0, 0.06f);
        m.Block(0f, 1.88f, 0f, 2.0f, 0.1f, 0.8f, Ink, 0.04f);
        // The water is a solid box whose front is at z = -0.35. The fish sit at -0.36 and so
        // straddle it; set deeper they would be buried.
        foreach (var (x, y, colour) in (ReadOnlySpan<(float, float, uint)>)[(-0.5f, 1.5f, 0xFF8A1Fu), (0.3f, 1.2f, 0xFFC928u), (0.6f, 1.62f, 0xFF5FB0u)])
        {
            m.Box(new(x, y, -0.36f), new(0.17f, 0.11f, 0.05f), 0.05f, colour, 0.3f, 0.3f, steps: 2);
            m.Box(new(x + 0.2f, y, -0.36f), new(0.06f, 0.1f, 0.03f), 0.03f, colour, 0.3f, 0.3f);
        }
    }

    private static void Cups(MeshData m)
    {
        m.Block(0f, 0f, 0f, 1.9f, 1.2f, 0.66f, DarkWood, 0.07f);
        m.Block(0f, 1.2f, 0f, 2.1f, 0.12f, 0.8f, Wood, 0.05f);
        foreach (var (x, size) in (ReadOnlySpan<(float, float)>)[(0f, 1f), (-0.66f, 0.7f), (0.66f, 0.7f)])
        {
            // Taken afresh for each cup, so that the Place below moves this cup alone and not the
            // cabinet or the cups before it.
            var first = m.Vertices.Count;
            m.Block(0f, 0f, 0f, 0.4f, 0.14f, 0.4f, Ink, 0.04f);
            m.Lathe(0f, 0f, Palette.Gold, 0.12f, false, (0.02f, 0.66f), (0.27f, 0.92f), (0.32f, 0.9f), (0.26f, 0.55f), (0.07f, 0.38f),
                (0.07f, 0.24f), (0.18f, 0.14f));
            foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
                m.Tube([new(side * 0.27f, 0.82f, 0f), new(side * 0.44f, 0.74f, 0f), new(side * 0.2f, 0.5f, 0f)], 0.035f, Palette.GoldLight, 0.9f, 6);
            // Scale comes first, about the cup's own foot, so the offset is not shrunk with it.
            // The height 1.32 is the top of the board, 1.2 + 0.12, and cups of either size stand
            // on it.
            m.Place(first, Matrix4x4.CreateScale(size) * Matrix4x4.CreateTranslation(x, 1.32f, 0f));
        }
    }

    private static void Glove(MeshData m)
    {
        m.Block(0f, 0f, 0f, 1.1f, 0.7f, 1.1f, Cream, 0.1f, 0.4f);
        m.Block(0f, 0.7f, 0f, 0.9f, 0.14f, 0.9f, Palette.Gold, 0.06f, 0.9f);
        m.Lathe(0f, 0f, Palette.Gold, 0.1f, false, (0f, 1.2f), (0.26f, 1.2f), (0.3f, 0.84f));
        m.Box(new(0f, 1.62f, 0f), new(0.44f, 0.48f, 0.42f), 0.4f, Palette.Gold, 0.9f, 0.1f, steps: 4);
        m.Box(new(0.38f, 1.46f, -0.16f), new(0.18f, 0.28f, 0.18f), 0.17f, Palette.GoldLight, 0.9f, 0.1f, steps: 3);
    }

    private static void Counter(MeshData m)
    {
        m.Block(0f, 0f, 0f, 2.6f, 1.2f, 0.8f, 0x5A2FB0, 0.08f);
        m.Block(0f, 1.2f, 0f, 2.9f, 0.14f, 1.05f, 0xFFFFFF, 0.06f, 0.7f, tinted: true);
        m.Block(0f, 0.3f, -0.41f, 2.2f, 0.1f, 0.06f, 0x7BF0FF, 0.03f, 0.2f, 0.9f);
        // The profiles end at 1.34, the top of the counter at 1.2 + 0.14. Raise the counter and
        // these heights must rise too.
        foreach (var (x, colour) in (ReadOnlySpan<(float, uint)>)[(-0.8f, 0x5BE04Bu), (-0.5f, 0xFF5A66u), (0.7f, 0x46B4FFu)])
            m.Lathe(x, 0.15f, colour, 0.2f, false, (0f, 1.92f), (0.05f, 1.9f), (0.05f, 1.74f), (0.12f, 1.62f), (0.12f, 1.34f));
    }

    private static void Stars(MeshData m)
    {
        foreach (var (x, z) in (ReadOnlySpan<(float, float)>)[(0.5f, -0.3f), (-0.5f, -0.3f), (0f, 0.5f)])
            m.Tube([new(x, 0f, z), new(0f, 1.35f, 0f)], 0.05f, Wood, 0.4f, 6);
        // Three sections, each thicker than the last and starting a little before the previous one
        // ends, so the joints stay closed along the slope.
        m.Tube([new(0f, 1.2f, -0.55f), new(0f, 1.62f, 0.25f)], 0.13f, 0x46B4FF, 0.7f, 12);
        m.Tube([new(0f, 1.58f, 0.18f), new(0f, 2.0f, 0.95f)], 0.18f, 0x2F63F0, 0.7f, 12);
        m.Tube([new(0f, 1.96f, 0.88f), new(0f, 2.04f, 1.02f)], 0.22f, Palette.Gold, 0.9f, 12);
    }

    // On the wall, whose face is z = 0

    private static void Painting(MeshData m)
    {
        // Wall pieces are centred on y = 0, hence the bottom edge at minus half the height. The
        // back reaches z = 0.01, just into the wall, so no slit shows.
        m.Block(0f, -0.72f, -0.06f, 1.7f, 1.44f, 0.14f, Palette.Gold, 0.06f, 0.8f);
        m.Block(0f, -0.58f, -0.12f, 1.42f, 1.16f, 0.06f, 0xFFFFFF, 0.02f, tinted: true);
        m.Block(0f, -0.5f, -0.16f, 0.5f, 0.5f, 0.05f, 0xF6B98C, 0.02f);
        m.Sphere(0f, 0.2f, -0.14f, 0.22f, 0xF6B98C);
        m.Block(0f, 0.26f, -0.2f, 0.46f, 0.1f, 0.3f, 0xF7263F, 0.04f);
        foreach (var x in (ReadOnlySpan<float>)[-0.4f, 0.4f]) m.Sphere(x, -0.1f, -0.18f, 0.17f, 0xF7263F);
    }

    private static void Glass(MeshData m)
    {
        m.Block(0f, -1.25f, -0.05f, 1.5f, 2.5f, 0.12f, Palette.Gold, 0.1f, 0.8f);
        m.Block(0f, -1.14f, -0.1f, 1.28f, 2.28f, 0.06f, 0xBFE8FF, 0.05f, 1f, 0.15f);
        var first = m.Vertices.Count;
        m.Box(default, new(0.09f, 0.8f, 0.02f), 0.02f, 0xFFFFFF, 1f, 0.3f);
        // The streak is made at the origin so that it turns about its own middle, and only then is
        // moved onto the pane. In the other order it would swing around the mirror's centre.
        m.Place(first, Matrix4x4.CreateRotationZ(-0.6f) * Matrix4x4.CreateTranslation(-0.1f, 0.2f, -0.13f));
    }

    private static void Night(MeshData m)
    {
        m.Block(0f, -1.15f, -0.06f, 2.9f, 2.3f, 0.16f, Cream, 0.08f);
        m.Block(0f, -1.0f, -0.12f, 2.6f, 2.0f, 0.06f, 0x3F4FE0, 0.02f, 0.5f, 0.35f);
        m.Sphere(0.75f, 0.55f, -0.12f, 0.2f, 0xFFF0B8, glow: 1f);
        var heights = (ReadOnlySpan<float>)[0.7f, 1.15f, 0.85f, 1.35f, 0.6f, 1.0f];
        for (var i = 0; i < heights.Length; i++)
        {
            // Houses 0.38 wide at steps of 0.42 leave 0.04 of sky between them; the six run from
            // -1.06 to 1.04, within the pane.
            var x = -1.06f + i * 0.42f;
            m.Block(x, -1.0f, -0.16f, 0.38f, heights[i], 0.05f, 0x2A1E78, 0.02f);
            // Lit windows climb in steps of 0.24 and stop early enough to stay at least 0.02 below
            // the roof. The remainder puts each one left or right of the middle: house 1, 1.15
            // high, gets four, the lower two on the negative x side and the upper two on the
            // other.
            for (var y = 0.14f; y < heights[i] - 0.12f; y += 0.24f)
                m.Block(x + ((int)(y * 10f) + i) % 2 * 0.14f - 0.07f, -1.0f + y, -0.19f, 0.1f, 0.1f, 0.03f, 0xFFE07A, 0.01f, 0f, 1f);
        }
        // The bar reaches z = -0.23, in front of the lit windows at about -0.205, so it crosses
        // over the view.
        m.Block(0f, -1.0f, -0.2f, 0.09f, 2.0f, 0.06f, Cream, 0.03f);
        m.Block(0f, -1.26f, -0.2f, 3.1f, 0.14f, 0.4f, Cream, 0.06f);
    }

    private static void Hours(MeshData m)
    {
        var first = m.Vertices.Count;
        m.Arc([(0f, 0.1f), (0.52f, 0.1f)], 0f, MathF.Tau, 24, Cream);
        m.Arc([(0.5f, 0.14f), (0.62f, 0.14f), (0.66f, 0f)], 0f, MathF.Tau, 24, 0xFF5A66);
        // Arc turns its profiles about the upright axis. This quarter turn sends height to
        // negative z, so the dial, made at height 0.1, faces the room at z = -0.1. The hands are
        // added afterwards, or they would be turned as well.
        m.Place(first, Matrix4x4.CreateRotationX(-MathF.PI / 2f));
        // Centred at z = -0.14 and 0.04 deep, so the hands float 0.02 clear of the dial.
        m.Block(0f, 0f, -0.14f, 0.07f, 0.36f, 0.04f, Ink, 0.02f);
        m.Block(0.12f, -0.03f, -0.14f, 0.28f, 0.07f, 0.04f, Ink, 0.02f);
    }
}
