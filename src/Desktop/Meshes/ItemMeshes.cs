/*
 * Lists the wearable items by mesh name and sculpts the gloves and shorts among them. Sculpt pairs
 * each name with a function that builds the sculpture, and All wraps that function so that
 * MeshLibrary.Detailed gets the result when the mesh is asked for. Gloves are modelled around the
 * wrist on bone 0, and shorts in the coordinates of the whole body on the hips and thighs. Shared
 * parts such as Leather, Cuff, Cloth, Belt and Hems repeat each other's measures as plain numbers,
 * so a change to one of them has to be carried over to the others.
 */
using Korvane.Game.Data;
using Korvane.Game.Loot;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>Everything the fighter can wear, sculpted on his skeleton. The same meshes are painted on the cards.</summary>
internal static partial class ItemMeshes
{
    /// <summary>Cards are painted at any time, long after the meshes went to the graphics card.</summary>
    public static Dictionary<string,
        Remade<MeshSource>> All { get; } = Sculpt().ToDictionary(m => m.Name, m => new Remade<MeshSource>(() => MeshLibrary.Detailed(m.Build())));

    /// <summary>
    /// ToDictionary runs through this while the static fields are still being set, so it may only
    /// hand out functions and not build anything: Joints and Knuckles come after All and have no
    /// value yet. The names must differ, because ToDictionary throws on a duplicate.
    /// </summary>
    private static IEnumerable<(string Name, Func<Sculpture> Build)> Sculpt()
    {
        // The place in the array is the id of the item, so reordering a list changes which item
        // gets which look. Gloves take a side because the left and right ones are separate meshes.
        Func<int, Sculpture>[] gloves = [GymMitts, EmberFists, FrostPaws, ThunderMauls, GoldenKnockouts];
        Func<Sculpture>[] shorts = [GymShorts, TigerTrunks, StargazerPants, IronKilt, RoyalTrunks],
            helmets = [SparringCap, RaiderHorns, WizardHat, StormDome, Crown], shoes = [RingBoots, WingedRunners, YetiBoots, RocketBoots, DragonClaws];
        // Gives five meshes for each id. The length of gloves counts for all four lists: a shorter
        // list would throw, and the surplus of a longer one would be left out.
        for (var i = 0; i < gloves.Length; i++)
        {
            // The functions for the gloves run after the loop is over. Without a copy for each
            // round they would share i, which is 5 by then, and index past the end of the array.
            var id = i;
            yield return (WornMeshNames.Of(ItemSlot.Gloves, id), () => gloves[id](0));
            yield return (WornMeshNames.LeftGlove(id), () => gloves[id](1));
            yield return (WornMeshNames.Of(ItemSlot.Short, id), shorts[id]);
            yield return (WornMeshNames.Of(ItemSlot.Helmet, id), helmets[id]);
            yield return (WornMeshNames.Of(ItemSlot.Shoes, id), shoes[id]);
        }
    }

    /// <summary>
    /// OwnShoes takes the ankle from here. Coordinates written as numbers do not follow when the
    /// skeleton changes.
    /// </summary>
    private static readonly Skeleton Joints = Rigs.Fighter.Skeleton;

    /// <summary>
    /// Positive x is the outer side, so one set of numbers serves both legs. Heights count from the
    /// origin of the model, not from the bone.
    /// </summary>
    private static Vector3 S(float x, float y, float z, int side) => Skeleton.Side(new Vector3(x, y, z), side);

    // Gloves: wrist at the origin, knuckles towards +z, the back of the hand up.

    private static Piece Leather(int side, uint colour, float gloss = 0.9f)
    {
        // The minus turns x towards the inner side of the hand, where the thumb belongs. Only the
        // thumb has an x other than 0, so it is all that differs between left and right.
        Vector3 P(float x, float y, float z) => Skeleton.Side(new Vector3(-x, y, z), side);
        return new Piece(colour, 0.035f, 0.05f,
            [Ball(0, P(0f, 0.02f, 0.36f), new(0.29f, 0.27f, 0.30f)), Ball(0, P(0f, -0.03f, 0.20f), new(0.23f, 0.22f, 0.22f)),
            Limb(0, P(0.20f, 0.05f, 0.14f), P(0.27f, 0.12f, 0.40f), 0.10f, 0.115f)], gloss);
    }

    /// <summary>
    /// The round end of the limb would reach back to z -0.05 - 0.19 = -0.24, and the cut leaves a
    /// flat opening for the arm at -0.13. A band laid around the cuff has to be wider than 0.19 +
    /// more.
    /// </summary>
    private static Piece Cuff(uint colour, float gloss = 0.3f, float more = 0f) =>
        new(colour, 0.035f, 0.03f, [Limb(0, new(0f, 0f, -0.05f), new(0f, 0f, 0.07f), 0.19f + more, 0.205f + more).Cut(new(0f, 0f, -0.13f), -Vector3.UnitZ)],
        gloss);

    /// <summary>
    /// The x of three knuckles. They are symmetric, so they fit both hands without Skeleton.Side,
    /// and the gloves use MathF.Abs(x) to set the outer two lower than the middle one.
    /// </summary>
    private static readonly float[] Knuckles = [-0.15f, 0f, 0.15f];

    /// <summary>
    /// A ring lies flat by default, as in Belt; turned by 90 degrees around x it stands upright and
    /// runs around the fist.
    /// </summary>
    private static Sculpture GymMitts(int side) => new(
        Leather(side, 0x2F7BFF), Cuff(Palette.White),
        new Piece(Palette.White, 0.03f, 0.02f,
            [Ring(0, new(0f, 0.02f, 0.31f), 0.285f, 0.262f, 0.036f).Turned(90f, 0f, 0f), Ball(0, new(0f, 0.24f, 0.46f), new(0.085f, 0.06f, 0.085f))], 0.5f),
        new Piece(Palette.Gold, 0.03f, 0.02f, [Limb(0, new(-0.06f, 0.195f, 0.01f), new(0.06f, 0.195f, 0.01f), 0.035f, 0.035f)], 0.8f));

    /// <summary>
    /// The flames sweep back over the hand, and x * 1.3f spreads them. The middle one rises from y
    /// 0.22 to 0.36, the outer ones from 0.22 - 0.045 = 0.175 to 0.285. The yellow cores are
    /// shorter and thinner and glow more, hence a second piece.
    /// </summary>
    private static Sculpture EmberFists(int side) => new(
        Leather(side, 0xE8321A), Cuff(0x5A1E3A, 0.5f, 0.01f),
        new Piece(0xFF9A1A, 0.03f, 0.03f,
            [.. Knuckles.Select(x => Limb(0, new(x, 0.22f - MathF.Abs(x) * 0.3f, 0.40f), new(x * 1.3f, 0.36f - MathF.Abs(x) * 0.5f, 0.16f), 0.085f, 0.02f)),
            Ball(0, new(0f, 0.12f, 0.38f), new(0.24f, 0.165f, 0.12f))], 0.4f, Glow: 0.35f),
        new Piece(0xFFE25A, 0.025f, 0.02f,
            [.. Knuckles.Select(x => Limb(0, new(x * 0.9f, 0.275f - MathF.Abs(x) * 0.3f, 0.43f), new(x * 1.2f, 0.345f - MathF.Abs(x) * 0.45f, 0.25f), 0.055f,
            0.02f))], 0.3f, Glow: 0.7f));

    /// <summary>
    /// Has fur in place of a Cuff: eight tufts in a circle across the arm, in x and y because the
    /// arm runs along z. The limb of the same radius, 0.17, fills the space between them and is cut
    /// flat at -0.12.
    /// </summary>
    private static Sculpture FrostPaws(int side) => new(
        Leather(side, 0x7CD6FF, 0.5f),
        new Piece(Palette.White, 0.035f, 0.05f,
            [.. Enumerable.Range(0, 8).Select(i => MathF.SinCos(i * MathF.Tau / 8f))
            .Select(a => Ball(0, new(a.Cos * 0.17f, a.Sin * 0.17f, 0f), new(0.08f, 0.08f, 0.12f))),
            Limb(0, new(0f, 0f, -0.05f), new(0f, 0f, 0.07f), 0.17f, 0.17f).Cut(new(0f, 0f, -0.12f), -Vector3.UnitZ)], 0.2f),
        new Piece(Palette.White, 0.03f, 0.02f, [.. Knuckles.Select(x => Ball(0, new(x, 0.13f - MathF.Abs(x) * 0.35f, 0.60f), new(0.075f, 0.075f, 0.075f)))],
            0.3f),
        new Piece(0x2F7BFF, 0.025f, 0.03f,
            [Ball(0, new(0f, 0.255f, 0.29f), new(0.10f, 0.05f, 0.08f)),
            .. Knuckles.Select(x => Ball(0, new(x * 0.85f, 0.26f - MathF.Abs(x) * 0.25f, 0.42f), new(0.045f, 0.045f, 0.045f)))], 0.7f));

    /// <summary>
    /// The spikes end at z 0.74, beyond the leather, which ends at 0.36 + 0.30 = 0.66. The bolt is
    /// three limbs that share their corners and radii, and as side goes only to Leather, it zigzags
    /// the same way on both gloves.
    /// </summary>
    private static Sculpture ThunderMauls(int side) => new(
        Leather(side, 0x8A3DF0), Cuff(0x3A2A78, 0.6f, 0.015f),
        new Piece(Palette.Steel, 0.025f, 0.02f,
            [.. Knuckles.Select(x => Limb(0, new(x, 0.08f - MathF.Abs(x) * 0.3f, 0.58f), new(x * 1.15f, 0.11f - MathF.Abs(x) * 0.3f, 0.74f), 0.075f, 0.018f))],
            1f),
        new Piece(0xFFE04A, 0.022f, 0.015f,
            [Limb(0, new(0.08f, 0.275f, 0.44f), new(-0.05f, 0.30f, 0.335f), 0.038f, 0.042f),
            Limb(0, new(-0.05f, 0.30f, 0.335f), new(0.05f, 0.30f, 0.29f), 0.042f, 0.042f),
            Limb(0, new(0.05f, 0.30f, 0.29f), new(-0.06f, 0.255f, 0.15f), 0.042f, 0.022f)], 0.6f, Glow: 0.6f));

    /// <summary>
    /// The two cuts reduce a limb with round ends to a band from z -0.15 to -0.06. Its radius of
    /// 0.215 is just more than the 0.19 + 0.012 = 0.202 of the cuff at its back end, so the band
    /// shows.
    /// </summary>
    private static Sculpture GoldenKnockouts(int side) => new(
        Leather(side, 0xFFB81A, 1f), Cuff(0xF7263F, 0.6f, 0.012f),
        new Piece(0xFFF2B0, 0.03f, 0.02f,
            [Ball(0, new(0f, 0.265f, 0.34f), new(0.15f, 0.06f, 0.15f)), Limb(0, new(0f, 0f, -0.115f), new(0f, 0f, -0.10f), 0.215f, 0.215f)
            .Cut(new(0f, 0f, -0.15f), -Vector3.UnitZ).Cut(new(0f, 0f, -0.06f), Vector3.UnitZ)], 1f),
        new Piece(0xF7263F, 0.02f, 0.01f, [Ball(0, new(0f, 0.315f, 0.34f), new(0.08f, 0.045f, 0.08f))], 1f, Glow: 0.25f));

    // Shorts

    /// <summary>What he came in.</summary>
    public static Sculpture OwnShorts() => new(
        new Piece(Palette.Shorts, 0.04f, 0.09f,
        [Ball(Bone.Hips, new(0f, 0.90f, 0f), new(0.32f, 0.17f, 0.24f)), Ball(Bone.Hips, new(0f, 0.74f, 0.03f), new(0.25f, 0.17f, 0.225f)),
            .. Both(s => Limb(Bone.Thigh(s), S(0.17f, 0.86f, 0f, s), S(0.235f, 0.58f, 0.02f, s), 0.18f, 0.225f).Cut(new(0f, 0.52f, 0f), -Vector3.UnitY))],
        0.35f),
        new Piece(Palette.White, 0.03f, 0.02f, Both(s => [Limb(Bone.Thigh(s), S(0.315f, 0.90f, 0f, s), S(0.405f, 0.60f, 0.02f, s), 0.045f, 0.06f),
            Ring(Bone.Thigh(s), S(0.235f, 0.545f, 0.02f, s), 0.20f, 0.20f, 0.042f)]), 0.3f),
        new Piece(Palette.Red, 0.035f, 0.02f, [Ring(Bone.Hips, new(0f, 1.015f, 0f), 0.275f, 0.205f, 0.055f)], 0.4f));

    /// <summary>
    /// The hips are cut at 1.01, just under the Belt at 1.02. The legs would end in a round cap
    /// down to 0.55 - 0.228 = 0.322, and hem is the height at which they are cut flat. The extra
    /// width goes to the lower end only, so the trousers flare. Stripe repeats the measures of the
    /// leg and must change with them.
    /// </summary>
    private static Piece Cloth(uint colour, float gloss = 0.4f, float hem = 0.48f, float wide = 0f) => new(colour, 0.04f, 0.09f,
        [Ball(Bone.Hips, new(0f, 0.90f, 0f), new(0.345f, 0.19f, 0.265f)).Cut(new(0f, 1.01f, 0f), Vector3.UnitY),
            Ball(Bone.Hips, new(0f, 0.76f, 0f), new(0.22f, 0.15f, 0.22f)),
            .. Both(s => Limb(Bone.Thigh(s), S(0.17f, 0.86f, 0f, s), S(0.25f, 0.55f, 0.02f, s), 0.195f, 0.228f + wide).Cut(new(0f, hem, 0f), -Vector3.UnitY))],
        gloss);

    /// <summary>The dark inside, which only a card shows: the body fills it.</summary>
    private static Piece Waist() => new(Palette.Ink, 0.04f, 0.02f, [Ball(Bone.Hips, new(0f, 1.035f, 0f), new(0.25f, 0.03f, 0.18f))]);

    /// <summary>
    /// Covers the cut edge of Cloth and surrounds the dark oval of Waist, which is 0.25 by 0.18.
    /// </summary>
    private static Shape Belt(float thick = 0.065f) => Ring(Bone.Hips, new(0f, 1.02f, 0f), 0.285f, 0.215f, thick);
    /// <summary>
    /// Lies 0.025 above the default hem of 0.48. Trousers with another hem need a ring of their
    /// own, as StargazerPants has.
    /// </summary>
    private static Shape[] Hems(float thick = 0.045f) => Both(s => Ring(Bone.Thigh(s), S(0.25f, 0.505f, 0.02f, s), 0.205f, 0.205f, thick));

    /// <summary>
    /// The side stripes are tied to the thighs and follow the legs, while the cords hang from the
    /// hips and stay with the belt.
    /// </summary>
    private static Sculpture GymShorts() => new(
        Cloth(0x2FCB6B), Waist(),
        new Piece(Palette.White, 0.03f, 0.02f,
            [Belt(0.06f), .. Hems(0.04f), .. Both(s => Limb(Bone.Thigh(s), S(0.335f, 0.90f, 0f, s), S(0.44f, 0.58f, 0.02f, s), 0.05f, 0.062f))], 0.4f),
        new Piece(Palette.Gold, 0.02f, 0.01f, [.. Both(s => Limb(Bone.Hips, S(0.03f, 1.0f, 0.285f, s), S(0.06f, 0.90f, 0.30f, s), 0.022f, 0.026f))], 0.5f));

    /// <summary>
    /// Stripes with positive angles lie on the front of the leg and those with negative angles on
    /// the back. The tail exists once, so it does not go through S; its two limbs share a point and
    /// a radius, and its dark tip is a piece of its own.
    /// </summary>
    private static Sculpture TigerTrunks() => new(
        Cloth(0xFF8A1F), Waist(),
        new Piece(0x4A1E3A, 0.022f, 0.02f,
            [Belt(0.05f), .. Both(s => [.. Stripe(s, 0.80f, 70f, 150f), .. Stripe(s, 0.70f, 10f, 95f), .. Stripe(s, 0.60f, 55f, 150f),
            .. Stripe(s, 0.70f, -90f, -10f), .. Stripe(s, 0.60f, -150f, -45f)])], 0.4f),
        new Piece(0xFFF4E6, 0.03f, 0.02f, Hems(0.04f), 0.2f),
        new Piece(0xFF8A1F, 0.035f, 0.04f,
            [Limb(Bone.Hips, new(0f, 0.92f, -0.24f), new(0.06f, 0.82f, -0.50f), 0.07f, 0.065f),
            Limb(Bone.Hips, new(0.06f, 0.82f, -0.50f), new(0.16f, 1.02f, -0.66f), 0.065f, 0.065f)], 0.3f),
        new Piece(0x4A1E3A, 0.03f, 0.04f, [Ball(Bone.Hips, new(0.18f, 1.09f, -0.68f), new(0.08f, 0.11f, 0.08f))], 0.3f));

    /// <summary>Around a leg of the trousers, from one angle to another, thickest in the middle; 0 is the outer side and 90 the front.</summary>
    private static IEnumerable<Shape> Stripe(int side, float y, float from, float to)
    {
        const int steps = 5;
        // How far down the leg of Cloth this height is: 0 at its upper end, 0.86, and 1 at its
        // lower end, 0.55. A y of 0.70 gives about 0.52.
        var down = (0.86f - y) / 0.31f;
        Vector3 At(int i)
        {
            // Steps evenly through the angles, so 70 to 150 gives 70, 86, 102, 118, 134 and 150
            // degrees.
            var (sin, cos) = MathF.SinCos((from + (to - from) * i / steps) * Geometry.ToRadians);
            // The radius of the leg at this height, 0.195 growing to 0.228, plus 0.01 so that the
            // stripe lies on the cloth and not in it.
            var radius = 0.205f + 0.033f * down;
            // The centre follows the slanting axis of the leg, from (0.17, 0.86, 0) to (0.25,
            // 0.55, 0.02). Cos points outwards and sin to the front, and the sine in y lifts the
            // middle by almost 0.03 while the ends stay at y.
            return S(0.17f + 0.08f * down + cos * radius, y + 0.03f * MathF.Sin(i * MathF.PI / steps), 0.02f * down + sin * radius, side);
        }
        // Neighbouring limbs share their point and their thickness, so the stripe swells smoothly
        // from 0.02 at the tips to about 0.045 near the middle.
        for (var i = 0; i < steps; i++)
            yield return Limb(Bone.Thigh(side), At(i), At(i + 1), 0.02f + 0.026f * MathF.Sin(i * MathF.PI / steps),
                0.02f + 0.026f * MathF.Sin((i + 1) * MathF.PI / steps));
    }

    /// <summary>
    /// The legs are longer and wider than usual, so the purple ring is set by hand to 0.445, again
    /// 0.025 above the hem at 0.42.
    /// </summary>
    private static Sculpture StargazerPants() => new(
        Cloth(0x4A35D9, hem: 0.42f, wide: 0.02f), Waist(),
        new Piece(0xFFE04A, 0.022f, 0.01f,
            [Belt(0.055f), .. Both(s => [Sphere(Bone.Thigh(s), S(0.31f, 0.66f, 0.225f, s), 0.05f), Sphere(Bone.Thigh(s), S(0.17f, 0.55f, 0.235f, s), 0.032f),
            Sphere(Bone.Thigh(s), S(0.40f, 0.54f, 0.18f, s), 0.036f),
            Sphere(Bone.Thigh(s), S(0.455f, 0.70f, 0f, s), 0.045f), Sphere(Bone.Thigh(s), S(0.29f, 0.60f, -0.225f, s), 0.045f)])], 0.6f, Glow: 0.45f),
        new Piece(0xB58AFF, 0.03f, 0.02f, Both(s => Ring(Bone.Thigh(s), S(0.25f, 0.445f, 0.02f, s), 0.225f, 0.225f, 0.042f)), 0.4f),
        new Piece(0xFFFFFF, 0.022f, 0.01f, [Ball(Bone.Hips, new(0f, 1.02f, 0.27f), new(0.085f, 0.085f, 0.035f))], 0.9f, Glow: 0.3f));

    private static Sculpture IronKilt()
    {
        // The half step puts the first plate at 18 degrees and the last at 342, so the front lies
        // between two plates, under the red stone.
        var plates = Enumerable.Range(0, 10).Select(i => MathF.SinCos((i + 0.5f) * MathF.Tau / 10f)).ToArray();
        // Atan2 gets the angle of the plate back, in degrees, to turn its face outwards. The -13
        // leans the lower edge out, which is why the studs at y 0.69 stand at 0.465 and the middle
        // of the plate at 0.40. The plates are tied to the hips and do not swing with the legs.
        return new Sculpture(
            Cloth(0x33407A, 0.3f, hem: 0.56f), Waist(),
            new Piece(0xAEC4F2, 0.03f, 0.015f,
                [.. plates.Select(a => Slab(Bone.Hips, new(a.Sin * 0.40f, 0.78f, a.Cos * 0.335f), new(0.11f, 0.17f, 0.035f), 0.03f)
                .Turned(-13f, MathF.Atan2(a.Sin, a.Cos) * 180f / MathF.PI, 0f))], 1f),
            new Piece(Palette.Gold, 0.025f, 0.015f, [Belt(0.075f), .. plates.Select(a => Sphere(Bone.Hips, new(a.Sin * 0.465f, 0.69f, a.Cos * 0.40f), 0.032f))],
                1f),
            new Piece(0xF7263F, 0.022f, 0.01f, [Ball(Bone.Hips, new(0f, 1.02f, 0.285f), new(0.075f, 0.06f, 0.035f))], 1f));
    }

    /// <summary>
    /// The buckle is built up in layers towards the front: the gold reaches z 0.275 + 0.05 = 0.325
    /// and the blue stone 0.315 + 0.035 = 0.35, so the stone stands out by 0.025.
    /// </summary>
    private static Sculpture RoyalTrunks() => new(
        Cloth(0xC81E5A, 0.8f), Waist(),
        new Piece(Palette.White, 0.035f, 0.04f, [.. Hems(0.065f)], 0.15f),
        new Piece(0xFFC21E, 0.025f, 0.015f,
            [Belt(0.075f), Ball(Bone.Hips, new(0f, 0.99f, 0.275f), new(0.19f, 0.145f, 0.05f)),
            .. Both(s => [Ball(Bone.Hips, S(0.245f, 1.0f, 0.175f, s), new(0.085f, 0.10f, 0.06f)),
            Limb(Bone.Thigh(s), S(0.355f, 0.88f, 0f, s), S(0.455f, 0.60f, 0.02f, s), 0.035f, 0.042f)])], 1f),
        new Piece(0x46D9FF, 0.02f, 0.01f, [Ball(Bone.Hips, new(0f, 0.99f, 0.315f), new(0.075f, 0.065f, 0.035f))], 1f, Glow: 0.3f));
}
