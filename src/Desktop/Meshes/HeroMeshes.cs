/*
 * Keeps the table from which heroes, their shots and the podium are fetched by name, and sculpts
 * the shots and the podium. An entry pairs a name with a sculpting function, and the mesh is made
 * from its result by MeshLibrary.Detailed inside a function handed to Remade. The shots are built
 * from pieces directly, without a figure, and their shapes use bone 0 around the origin.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.HeroParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>The heroes of the collection, each a sculpture of his own with his weapon, and what they shoot. Sculpted when first needed.</summary>
internal static partial class HeroMeshes
{
    /// <summary>
    /// Building the table only stores functions; h.Sculpt() runs inside the inner lambda.
    /// ToDictionary throws on a repeated name, which would make the whole class fail to initialise,
    /// so names must be unique across heroes, shots and podium. A new sculpture cannot be found
    /// until it is listed here.
    /// </summary>
    public static IReadOnlyDictionary<string, Remade<MeshSource>> All { get; } = new (string Name, Func<Sculpture> Sculpt)[]
    {
        (HeroRigs.Tuck, Tuck), (HeroRigs.Maribel, Maribel), (HeroRigs.Grumm, Grumm), (HeroRigs.Pip, Pip), (HeroRigs.Willow, Willow),
        (HeroRigs.Kaida, Kaida), (HeroRigs.Zuri, Zuri), (HeroRigs.Rivet, Rivet), (HeroRigs.Oskar, Oskar), (HeroRigs.Brine, Brine),
        (HeroRigs.Ember, Ember), (HeroRigs.Astra, Astra), (HeroRigs.Voltan, Voltan), (HeroRigs.Nocturne, Nocturne),
        (HeroShotNames.Arrow, Arrow), (HeroShotNames.Seed, Seed), (HeroShotNames.FireBomb, FireBomb), (HeroShotNames.Dart, Dart),
        (HeroShotNames.Boomerang, Boomerang),
        (HeroShotNames.Star, () => new(new Piece(0xFFE66A, 0.022f, 0.015f, Star(0, default, 0.3f), 0.4f, Glow: 1.2f))), (HeroShotNames.Bolt, Bolt),
        (HeroShotNames.Flask, Flask), (HeroShotNames.Slash, Slash), (HeroRigs.Podium, Podium),
    }.ToDictionary(h => h.Name, h => new Remade<MeshSource>(() => MeshLibrary.Detailed(h.Sculpt())));

    /// <summary>
    /// The arrow points along +Z, and its head starts at 0.34, inside the shaft that ends at 0.36.
    /// The slabs pass through the middle, so three of them, turned by 0, 60 and 120 degrees, show
    /// six vanes.
    /// </summary>
    private static Sculpture Arrow() => new(
        new Piece(0xB8692F, 0.02f, 0.01f, [Limb(0, new(0f, 0f, -0.4f), new(0f, 0f, 0.36f), 0.022f, 0.022f)], 0.3f),
        new Piece(Palette.Steel, 0.018f, 0.01f, [Limb(0, new(0f, 0f, 0.34f), new(0f, 0f, 0.52f), 0.055f, 0.008f)], 1f, Glow: 0.3f),
        new Piece(0xF47A2A, 0.016f, 0.01f,
            [.. Enumerable.Range(0, 3).Select(i => Slab(0, new(0f, 0f, -0.32f), new(0.09f, 0.012f, 0.1f), 0.01f).Turned(0f, 0f, i * 60f))], Glow: 0.2f));

    /// <summary>
    /// The four leaves sit behind the middle, at Z -0.12, and hug the tail of the seed.
    /// </summary>
    private static Sculpture Seed() => new(
        new Piece(0xA8FF7A, 0.022f, 0.02f, [Ball(0, default, new(0.13f, 0.13f, 0.19f))], 0.5f, Glow: 0.9f),
        new Piece(0x2FA35C, 0.018f, 0.015f, [.. Around(4, a => Ball(0, new(MathF.Sin(a) * 0.1f, MathF.Cos(a) * 0.1f, -0.12f), new(0.045f, 0.045f, 0.14f)))],
            0.3f, Glow: 0.2f));

    /// <summary>
    /// The neck starts at 0.18, inside the ball of radius 0.2, so no gap opens. The flame starts in
    /// the middle of the spark.
    /// </summary>
    private static Sculpture FireBomb() => new(
        new Piece(0x5A3FA8, 0.024f, 0.02f, [Sphere(0, default, 0.2f)], 1f),
        new Piece(0xF04A8A, 0.018f, 0.01f, [Ring(0, default, 0.2f, 0.2f, 0.028f)], 0.8f),
        new Piece(0xE8A13A, 0.018f, 0.01f, [Limb(0, new(0f, 0.18f, 0f), new(0f, 0.25f, 0f), 0.06f, 0.05f)], 0.9f),
        new Piece(0xFFC23A, 0.016f, 0.015f, [Sphere(0, new(0.03f, 0.33f, 0f), 0.055f), Limb(0, new(0.03f, 0.33f, 0f), new(0.05f, 0.45f, 0f), 0.045f, 0.01f)],
            Glow: 1.6f));

    /// <summary>
    /// The fins share one root at -0.06, just behind the start of the body, and flare out to 0.1 at
    /// the tail.
    /// </summary>
    private static Sculpture Dart() => new(
        new Piece(0x17B7C9, 0.018f, 0.012f, [Limb(0, new(0f, 0f, -0.05f), new(0f, 0f, 0.3f), 0.05f, 0.008f)], 1f, Glow: 0.5f),
        new Piece(0xFFC21E, 0.016f, 0.01f,
            [.. Around(3, a => Limb(0, new(0f, 0f, -0.06f), new(MathF.Sin(a) * 0.1f, MathF.Cos(a) * 0.1f, -0.26f), 0.036f, 0.02f))], 0.4f, Glow: 0.3f));

    private static Sculpture Boomerang()
    {
        // The wings mirror each other by opposite x and yaw. The stripes repeat that with s * -50,
        // so the one at X 0.3 lies along the wing turned by -50. They are 0.042 in height against
        // the wing's 0.035, so they show on both faces.
        Shape Wing(float x, float yaw) => Ball(0, new(x, 0f, -0.02f), new(0.1f, 0.035f, 0.34f)).Turned(0f, yaw, 0f);
        return new(
            new Piece(0xFFC21E, 0.022f, 0.04f, [Wing(-0.2f, 50f), Wing(0.2f, -50f), Ball(0, new(0f, 0f, 0.18f), new(0.12f, 0.036f, 0.09f))], 0.5f, Glow: 0.2f),
            new Piece(0xF0563A, 0.018f, 0.01f,
                [.. new[] { -1, 1 }.Select(s => Slab(0, new(s * 0.3f, 0f, -0.1f), new(0.11f, 0.042f, 0.025f), 0.015f).Turned(0f, s * -50f, 0f))], 0.4f),
            new Piece(0x17B7C9, 0.018f, 0.01f, [Ball(0, new(0f, 0f, 0.17f), new(0.06f, 0.046f, 0.06f))], 0.9f, Glow: 0.5f));
    }

    private static Sculpture Bolt() => new(
        new Piece(0xFFF6B0, 0.02f, 0.015f, [Sphere(0, default, 0.14f)], Glow: 1.6f),
        new Piece(0xFFE63A, 0.018f, 0.01f, [.. Enumerable.Range(0, 5).SelectMany(i =>
        {
            // Each of the five sparks starts at 0.12, inside the core of radius 0.14.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 5f);
            // Adding (cos, -sin) moves a point at right angles to its ray. The second point goes
            // 0.06 to one side and the third 0.03 to the other, which makes the zigzag, while Z
            // falls to -0.16 so the sparks trail behind.
            return Strand(0, 0.036f, 0.008f, new(sin * 0.12f, cos * 0.12f, 0f), new(sin * 0.2f + cos * 0.06f, cos * 0.2f - sin * 0.06f, -0.04f),
                new(sin * 0.22f - cos * 0.03f, cos * 0.22f + sin * 0.03f, -0.08f), new(sin * 0.36f, cos * 0.36f, -0.16f));
        })], Glow: 1.3f));

    /// <summary>
    /// The neck begins inside the ball, 0.12 against 0.16, and the ring thickens its rim at 0.25,
    /// just under the cork.
    /// </summary>
    private static Sculpture Flask() => new(
        new Piece(0xA4FF4A, 0.022f, 0.015f, [Sphere(0, default, 0.16f)], 1f, Glow: 0.9f),
        new Piece(0xE6FFF0, 0.018f, 0.012f, [Limb(0, new(0f, 0.12f, 0f), new(0f, 0.25f, 0f), 0.06f, 0.05f), Ring(0, new(0f, 0.25f, 0f), 0.05f, 0.05f, 0.02f)],
            1f),
        new Piece(0xC98A4B, 0.016f, 0.01f, [Limb(0, new(0f, 0.27f, 0f), new(0f, 0.32f, 0f), 0.042f, 0.046f)], 0.2f));

    private static Sculpture Slash()
    {
        // Points on a flattened arc: part 0 gives the front at Z 0.42 - 0.34 = 0.08, and parts of
        // -1.4 and 1.4 give the ends at X about 0.49 to either side and Z about -0.27.
        Vector3 At(float part) => new(MathF.Sin(part) * 0.5f, 0f, MathF.Cos(part) * 0.42f - 0.34f);
        // Ten limbs of 0.28 cover -1.4 to 1.4. Each starts where the previous one ended, with the
        // same radius, swelling from 0.01 at the ends to 0.06 in the middle.
        return new(new Piece(0xCFF0FF, 0.02f, 0.01f,
            [.. Enumerable.Range(0, 10).Select(i => Limb(0, At(-1.4f + i * 0.28f), At(-1.12f + i * 0.28f), 0.01f + 0.05f * MathF.Sin(i / 10f * MathF.PI),
            0.01f + 0.05f * MathF.Sin((i + 1) / 10f * MathF.PI)))], Glow: 1.3f));
    }

    /// <summary>
    /// The flat ball would bulge up to -0.14 + 0.16 = 0.02, so the cut at -0.02 gives a level top.
    /// At the ring's height of -0.06 the ball is 0.98 * sqrt(1 - 0.25) = 0.85 wide, so a ring of
    /// 0.86 sits right on its edge.
    /// </summary>
    private static Sculpture Podium() => new(
        new Piece(0x5A45BD, 0.04f, 0.02f, [Ball(0, new(0f, -0.14f, 0f), new(0.98f, 0.16f, 0.98f)).Cut(new(0f, -0.02f, 0f), Vector3.UnitY, 0.02f)], 0.4f),
        new Piece(Palette.White, 0.026f, 0.01f, [Ring(0, new(0f, -0.06f, 0f), 0.86f, 0.86f, 0.045f)], 0.3f, Tinted: true, Glow: 0.8f));
}
