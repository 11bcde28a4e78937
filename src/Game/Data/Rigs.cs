namespace Korvane.Game.Data;

/// <summary>What a figure is built on: its mesh, joints, colour and size in the arena. Widths are factors on the common build.</summary>
public sealed record FigureRig(string Mesh, Skeleton Skeleton, Colour Tint, float Scale = 1f, float Girth = 1f, float Head = 1f);

/// <summary>Skeletons and measures of everything that stands on legs. The meshes are sculpted around these joints.</summary>
public static class Rigs
{
    /// <summary>Cross-sections of a rubber arm; its tube has exactly as many.</summary>
    public const int ArmBones = 10;

    /// <summary>2.3 units tall; scaled up in the ring. The mesh has no arms below the shoulders: they are rubber.</summary>
    public static FigureRig Fighter { get; } = new(MeshNames.Fighter, new Skeleton(
        Hips: new(0f, 0.92f, 0f), Chest: new(0f, 1.10f, 0f), Neck: new(0f, 1.58f, 0f),
        Shoulder: new(0.44f, 1.43f, 0f), Elbow: new(0.72f, 1.16f, 0.02f), Hand: new(0.66f, 0.86f, 0.20f),
        HipJoint: new(0.18f, 0.86f, 0f), Knee: new(0.22f, 0.50f, 0.02f), Ankle: new(0.23f, 0.15f, 0f)), Colour.White, 1.34f);

    private static readonly Dictionary<string, FigureRig> ByMesh = new FigureRig[]
    {
        Fighter,
        Build(MeshNames.BasicEnemy, 0x2FCB6B),
        Build(MeshNames.BasicEnemyBroad, 0x17B7D9, 1.04f, girth: 1.16f, head: 0.97f),
        Build(MeshNames.BasicEnemySlim, 0xF04A8A, 0.98f, girth: 0.88f, head: 1.05f),
        Build(MeshNames.SailorEnemy, 0xF7F4FF, 1.02f, girth: 1.06f),
        Build(MeshNames.StrawHatEnemy, 0xF04A8A, 0.97f, girth: 0.92f, head: 1.04f),
        Build(MeshNames.LeafEnemy, 0xFFC928, 1f, girth: 1f),
        Build(MeshNames.HoodedEnemy, 0xF0523A, 1.03f, girth: 1.1f),
        Build(MeshNames.FatEnemy, 0xFF8A1F, 1.16f, girth: 1.55f, head: 0.95f),
        Build(MeshNames.FastEnemy, 0x17B7D9, 0.95f, girth: 0.84f, head: 1.02f),
        Build(MeshNames.ExplosiveEnemy, 0xFF6A2B, 1f, girth: 1f, head: 1.12f),
        Build(MeshNames.HeadbuttEnemy, 0x9B4DFF, 1.06f, girth: 1.18f, head: 1.08f),
        Build(MeshNames.LaserEnemy, 0xF04A8A, 1f, girth: 0.95f),
        Build(MeshNames.MushroomEnemy, 0xA6E22E, 0.98f, girth: 1.05f),
        Build(MeshNames.BufferEnemy, 0xFF5FB0, 1.08f, girth: 1.1f),
        Build(MeshNames.GoldEnemy, 0xFFC928, 1f, girth: 1.05f),
        Build(MeshNames.KickerEnemy, 0xF7F4FF, 1f, girth: 0.92f),
        Build(MeshNames.Zombie, 0x7CC46B, 1f, girth: 0.95f),
        Build(MeshNames.LongArmEnemy, 0x9B4DFF, 1.5f, girth: 1.3f, head: 0.9f),
        Build(MeshNames.Boss1, 0xFF8A1F, 2f, girth: 1.5f, head: 0.82f),
        Build(MeshNames.Boss2, 0x9B4DFF, 2f, girth: 1.55f, head: 0.84f),
        Build(MeshNames.Boss3, 0x17B7D9, 2.05f, girth: 1.5f, head: 0.8f),
        Build(MeshNames.Boss4, 0x2FCB6B, 2.1f, girth: 1.7f, head: 0.85f),
        Build(MeshNames.Boss5, 0xF04A8A, 2.15f, girth: 1.5f, head: 0.84f),
        Build(MeshNames.PetFox, 0xFF8A1F, 0.85f, girth: 0.85f, head: 1.1f),
        Build(MeshNames.PetOwl, 0x46B4FF, 0.85f, girth: 0.95f, head: 1.1f),
        Build(MeshNames.PetDragon, 0x5BD66B, 0.9f, girth: 0.9f, head: 1.1f),
        Build(MeshNames.PetBunny, 0xFFE9D2, 0.82f, girth: 0.85f, head: 1.05f),
        Build(MeshNames.PetTurtle, 0xA6D94F, 0.85f, girth: 0.95f, head: 1f),
        Build(MeshNames.PetFrog, 0x5BD66B, 0.82f, girth: 0.95f, head: 1.15f),
        // Short legs, arms down to the ground
        new(MeshNames.Giant, new Skeleton(
            Hips: new(0f, 0.58f, 0f), Chest: new(0f, 0.86f, 0f), Neck: new(0f, 1.28f, 0.05f),
            Shoulder: new(0.50f, 1.14f, 0f), Elbow: new(0.72f, 0.76f, 0f), Hand: new(0.78f, 0.32f, 0.06f),
            HipJoint: new(0.22f, 0.52f, 0f), Knee: new(0.25f, 0.30f, 0.02f), Ankle: new(0.26f, 0.10f, 0f)), 0x5FC4FF, 5.4f, 1.65f),
    }.Concat(HeroRigs.All).Concat(HeroFoeRigs.All).ToDictionary(r => r.Mesh);

    /// <summary>The rig that belongs to a figure's mesh name.</summary>
    public static FigureRig Of(string mesh) => ByMesh[mesh];

    private static readonly string[] BasicBuilds = [MeshNames.BasicEnemy, MeshNames.BasicEnemyBroad, MeshNames.BasicEnemySlim];
    private static readonly uint[] BasicShirts = [0x2FCB6B, 0xFF8A1F, 0x9B4DFF, 0x17B7D9, 0xF04A8A];

    /// <summary>Who lives where the chapter is fought; the first one has no locals.</summary>
    private static readonly string?[] Locals = [null, MeshNames.SailorEnemy, MeshNames.StrawHatEnemy, MeshNames.LeafEnemy, MeshNames.HoodedEnemy];

    /// <summary>One of the builds and shirts of the plain enemy, so that a crowd of them looks like one. Every other comes from the place itself.</summary>
    public static FigureRig AnyBasic(int chapter)
    {
        if (Locals[chapter % Locals.Length] is { } local && Rand.Value < 0.55f) return Of(local);
        return Of(BasicBuilds[Rand.Range(0, BasicBuilds.Length)]) with { Tint = BasicShirts[Rand.Range(0, BasicShirts.Length)] };
    }

    /// <summary>The same clothes, washed often or new.</summary>
    public static Colour AnyShade(Colour tint)
    {
        var shade = Rand.Range(0.78f, 1.12f);
        var pale = Rand.Range(0f, 0.22f);
        return new Colour(tint.R * shade + (1f - tint.R) * pale, tint.G * shade + (1f - tint.G) * pale, tint.B * shade + (1f - tint.B) * pale);
    }

    /// <summary>Where arm slots leave the chest of the resting fighter: even slots right, odd ones left, later pairs lower and further back.</summary>
    public static Vector3 ArmRoot(int slot) => Skeleton.Side(new(0.42f, 1.43f - slot / 2 * 0.08f, -0.02f - slot / 2 * 0.04f), slot % 2);

    /// <summary>Radius of a rubber arm at a part (0 to 1) of its length in units; it keeps its volume while it stretches.</summary>
    public static float ArmRadius(float part, float length) =>
        (0.155f - 0.035f * part) / MathF.Sqrt(1f + length * 0.1f) * (1f + 0.12f * MathF.Sin(part * MathF.PI * 2.2f));

    private static FigureRig Build(string mesh, Colour tint, float scale = 1f, float girth = 1f, float head = 1f) => new(mesh, new Skeleton(
        Hips: new(0f, 0.62f, 0f), Chest: new(0f, 0.80f, 0f), Neck: new(0f, 1.16f, 0f),
        Shoulder: new(0.29f * girth, 1.06f, 0f), Elbow: new(0.41f * girth, 0.83f, 0f), Hand: new(0.44f * girth, 0.62f, 0.05f),
        HipJoint: new(0.14f * girth, 0.58f, 0f), Knee: new(0.16f * girth, 0.34f, 0.02f), Ankle: new(0.17f * girth, 0.10f, 0f)), tint, scale, girth, head);
}
