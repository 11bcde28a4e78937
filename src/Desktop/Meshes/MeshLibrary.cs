/*
 * Binds mesh names to functions that make them, and runs those functions in the background while
 * the program starts. Begin wraps the table All in Lazy objects, lets workers go through them in
 * order and returns a dictionary of the same objects at once; a reader finds a mesh finished,
 * waits for the worker that has it in hand, or makes it himself. The entries written out here
 * either fill a MeshData directly or describe a Sculpture, which MeshSource.Of turns into levels
 * and a shadow by way of MeshCache.
 */
using Korvane.Desktop.Ui;
using Korvane.Game.Data;
using SkiaSharp;

namespace Korvane.Desktop.Meshes;

/// <summary>How a mesh is drawn besides its triangles.</summary>
public enum MeshKind { Solid, Ground, SeeThrough }

/// <summary>One mesh from fine to coarse, each with how far its surface may be off, and the coarsest one, which throws the shadow.</summary>
public sealed record MeshSource((MeshData Mesh, float Tolerance)[] Levels, MeshData? Shadow = null, MeshKind Kind = MeshKind.Solid)
{
    /// <summary>Laid over the mesh by its u and v.</summary>
    public SKBitmap? Painting { get; init; }

    /// <summary>It takes this colour of the hall instead of the one of its model.</summary>
    public Func<Surroundings, Colour>? HallColour { get; init; }

    /// <summary>There may be a hundred of them, which then make do with fewer triangles each.</summary>
    public bool IsNumerous { get; init; }

    /// <summary>
    /// For triangles made by hand: one level with tolerance 0, which does not pass through the
    /// cache.
    /// </summary>
    public MeshSource(MeshData only, MeshData? shadow = null, MeshKind kind = MeshKind.Solid) : this([(only, 0f)], shadow, kind) { }

    /// <summary>
    /// The cache calls the function only when it has no folder or no sound copy for this sculpture
    /// and these tolerances. A kept copy holds just levels and shadow, so Kind, IsNumerous and the
    /// like must be set on the result, as Enemy does; set inside Sculpt, they would be lost at the
    /// next start.
    /// </summary>
    public static MeshSource Of(Sculpture sculpture, float shadowTolerance, params float[] tolerances) =>
        MeshCache.Get(sculpture, shadowTolerance, tolerances, () => Sculpt(sculpture, shadowTolerance, tolerances));

    /// <summary>
    /// Shadow must be filled here, since the cache writes it without a check for null. What shapes
    /// the result has to come from the three arguments, which make up the cache's key.
    /// </summary>
    private static MeshSource Sculpt(Sculpture sculpture, float shadowTolerance, float[] tolerances)
    {
        var levels = new (MeshData, float)[tolerances.Length];
        // Levels keep the order of the tolerances, so callers list them from small to large to get
        // the finest first.
        for (var i = 0; i < levels.Length; i++) levels[i] = (sculpture.Mesh(tolerances[i]), tolerances[i]);
        // The smallest size grows with the tolerance up to a limit: 0.009 gives 0.072, while 0.05
        // would give 0.4 and is held at 0.3.
        return new MeshSource(levels, sculpture.Mesh(shadowTolerance, smallest: MathF.Min(0.3f, shadowTolerance * 8f)));
    }
}

/// <summary>Builds every mesh of the game by name.</summary>
public static class MeshLibrary
{
    /// <summary>These are also painted on the cards of the dungeons.</summary>
    internal static readonly Remade<MeshSource> Car = new(() => Small(Props.Car())),
        Zombie = new(() => Figure(MeshNames.Zombie, Enemies.Zombie) with { IsNumerous = true }),
        LongArm = new(() => Figure(MeshNames.LongArmEnemy, Bosses.LongArm));

    /// <summary>
    /// Workers start the entries in this order, so what is needed early stands near the top. A name
    /// may occur once only, also across the lists spread in here and those of Seldom, because the
    /// dictionary in Begin throws on a second one. Enemy and Single only wrap a function; their
    /// sculpting waits until the entry is read.
    /// </summary>
    private static readonly (string Name, Func<MeshSource> Build)[] All =
    [
        (MeshNames.Fighter, () => Detailed(FighterMesh.Build(Rigs.Fighter.Skeleton))),
        (MeshNames.ArmTube, () => new MeshSource(new MeshData().Chain(Rigs.ArmBones, 3, 14, Palette.White, 0.12f),
            shadow: new MeshData().Chain(Rigs.ArmBones, 1, 6, Palette.White, 0f))),
        (MeshNames.Glove, () => Detailed(Props.Glove(0))),
        (MeshNames.GloveLeft, () => Detailed(Props.Glove(1))),
        (WornMeshNames.OwnShorts, () => Detailed(ItemMeshes.OwnShorts())),
        (WornMeshNames.OwnShoes, () => Detailed(ItemMeshes.OwnShoes())),
        .. RingMeshes.All(),
        (MeshNames.Canvas, () => new MeshSource(ArenaMeshes.Canvas(), kind: MeshKind.Ground) { Painting = Paintings.Canvas() }),
        (MeshNames.Floor, () => new MeshSource(ArenaMeshes.Floor(), kind: MeshKind.Ground) { HallColour = static hall => hall.Floor }),
        (MeshNames.Deck, () => new MeshSource(ArenaMeshes.Deck(), kind: MeshKind.Ground)),
        (MeshNames.Court, () => new MeshSource(ArenaMeshes.Court(), kind: MeshKind.Ground)),
        (MeshNames.Meadow, () => new MeshSource(ArenaMeshes.Meadow(), kind: MeshKind.Ground)),
        (MeshNames.Embers, () => new MeshSource(ArenaMeshes.Embers(), kind: MeshKind.Ground)),
        (MeshNames.Stands, () => new MeshSource(ArenaMeshes.Stands(), kind: MeshKind.Ground) { HallColour = static hall => hall.Stands }),
        (MeshNames.Crowd, () => Spectator(false)),
        (Cheering, () => Spectator(true)),
        (MeshNames.Pennant, () => Small(Decorations.Pennant())),
        (MeshNames.Buoy, () => Small(Decorations.Buoy())),
        (MeshNames.Lantern, () => Small(Decorations.Lantern())),
        (MeshNames.Palm, () => Small(Decorations.Palm())),
        (MeshNames.Torch, () => Small(Decorations.Torch())),
        (MeshNames.PunchingBag, () => Small(Props.PunchingBag())),
        (MeshNames.RangeRing, () => Mark((0.90f, 0f), (0.97f, 0.55f), (0.985f, 1f), (1f, 0f))),
        Enemy(MeshNames.BasicEnemy, Enemies.Basic),
        Enemy(MeshNames.BasicEnemyBroad, Enemies.BasicBroad),
        Enemy(MeshNames.BasicEnemySlim, Enemies.BasicSlim),
        Enemy(MeshNames.SailorEnemy, Enemies.Sailor),
        Enemy(MeshNames.StrawHatEnemy, Enemies.StrawHat),
        Enemy(MeshNames.LeafEnemy, Enemies.Leaf),
        Enemy(MeshNames.HoodedEnemy, Enemies.Hooded),
        Enemy(MeshNames.FatEnemy, Enemies.Fat),
        Enemy(MeshNames.FastEnemy, Enemies.Fast),
        Enemy(MeshNames.ExplosiveEnemy, Enemies.Explosive),
        Enemy(MeshNames.HeadbuttEnemy, Enemies.Headbutt),
        Enemy(MeshNames.LaserEnemy, Enemies.Laser),
        Enemy(MeshNames.MushroomEnemy, Enemies.Mushroom),
        Enemy(MeshNames.BufferEnemy, Enemies.Buffer),
        Enemy(MeshNames.GoldEnemy, Enemies.Gold),
        Enemy(MeshNames.KickerEnemy, Enemies.Kicker),
        (MeshNames.Zombie, () => Zombie.Value),
        (MeshNames.LongArmEnemy, () => LongArm.Value),
        Single(MeshNames.Boss1, Bosses.Bull),
        Single(MeshNames.Boss2, Bosses.King),
        Single(MeshNames.Boss3, Bosses.Iron),
        Single(MeshNames.Boss4, Bosses.Ape),
        Single(MeshNames.Boss5, Bosses.Warlord),
        (MeshNames.Giant, () => MeshSource.Of(Giant.Build(Rigs.Of(MeshNames.Giant)), 0.004f, 0.0008f, 0.002f, 0.006f)),
        .. Giant.Face,
        Single(MeshNames.PetFox, Pets.Fox),
        Single(MeshNames.PetOwl, Pets.Owl),
        Single(MeshNames.PetDragon, Pets.Dragon),
        Single(MeshNames.PetBunny, Pets.Bunny),
        Single(MeshNames.PetTurtle, Pets.Turtle),
        Single(MeshNames.PetFrog, Pets.Frog),
        (MeshNames.Coin, () => Small(Props.Coin())),
        (MeshNames.Cube, () => new MeshSource(Props.Cube())),
        (MeshNames.Gem, () => new MeshSource(Props.Gem())),
        (MeshNames.Key, () => Small(Props.Key())),
        (MeshNames.Card, () => new MeshSource(Props.Card())),
        (MeshNames.ChestWood, () => new MeshSource(Props.Chest(0xB8692F, Palette.Gold, Palette.Red))),
        (MeshNames.ChestGem, () => new MeshSource(Props.Chest(0x2F7BFF, Palette.Steel, 0x6CF3FF))),
        (MeshNames.ChestGold, () => new MeshSource(Props.Chest(Palette.Gold, 0x9B4DFF, 0xFF5FB0))),
        (MeshNames.GloveRocket, () => Small(Props.Rocket(Palette.Red, Palette.Blue, 0.14f))),
        (MeshNames.Missile, () => Small(Props.Rocket(Palette.Teal, Palette.Orange, 0.06f, fins: 0.6f))),
        (MeshNames.Grenade, () => Small(Props.Grenade())),
        (MeshNames.Bomb, () => Small(Props.Bomb())),
        (MeshNames.Meteor, () => Small(Props.Meteor())),
        (MeshNames.Knife, () => Small(Props.Knife())),
        (MeshNames.Gun, () => Small(Props.Gun())),
        (MeshNames.Bullet, () => Small(Props.Bullet())),
        (MeshNames.VoidBall, () => Small(Props.VoidBall())),
        (MeshNames.IceShard, () => Small(Props.IceShard())),
        (MeshNames.PetShot, () => Small(Props.PetShot())),
        (MeshNames.Car, () => Car.Value),
        (MeshNames.Beam, () => new MeshSource(new MeshData().Beam(), kind: MeshKind.SeeThrough)),
        (MeshNames.Trail, () => new MeshSource(new MeshData().Ribbon(), kind: MeshKind.SeeThrough)),
        (MeshNames.Zone, () => Mark((0f, 0.16f), (0.7f, 0.22f), (0.93f, 0.45f), (0.97f, 1f), (1f, 0f))),
        (MeshNames.Vortex, () => new MeshSource(Props.Vortex(), kind: MeshKind.SeeThrough)),
        (MeshNames.BurningFloor, () => new MeshSource(Props.BurningFloor(), kind: MeshKind.SeeThrough)),
        (MeshNames.FrozenFloor, () => new MeshSource(Props.FrozenFloor(), kind: MeshKind.SeeThrough)),
        (MeshNames.StormFloor, () => new MeshSource(Props.StormFloor(), kind: MeshKind.SeeThrough)),
        (MeshNames.Shadow, () => Mark(20, (0f, 1f), (0.55f, 0.75f), (1f, 0f))),
        (WornMeshNames.FighterCapped, () => Detailed(FighterMesh.Build(Rigs.Fighter.Skeleton, isCapped: true))),
        .. TalentMeshes.All,
        .. RoomMeshes.All(),
        .. Chests.All,
        .. EncounterMeshes.All,
        .. HeroCausewayMeshes.All,
        .. HeroFoes.All,
        .. ItemMeshes.All.Select(m => (m.Key, (Func<MeshSource>)(() => m.Value.Value))),
    ];

    /// <summary>Made when they are first seen. Each call gives them unmade, for whoever let go of his.</summary>
    public static IEnumerable<KeyValuePair<string, Lazy<MeshSource>>> Seldom() =>
        HeroMeshes.All.Select<KeyValuePair<string, Remade<MeshSource>>, (string Name, Func<MeshSource> Build)>(static m => (m.Key, () => m.Value.Value))
            .Concat(RingMeshes.Emblems()).Select(static m => KeyValuePair.Create(m.Name, new Lazy<MeshSource>(m.Build)));

    /// <summary>The half of the crowd that has its arms up.</summary>
    public const string Cheering = "crowd-cheering";

    /// <summary>
    /// Sculpts everything beside the starting game, what the first screen needs first. Who needs a mesh earlier makes it himself.
    /// Nothing here touches the graphics card, so the first pictures need not wait for the last meshes.
    /// </summary>
    public static Dictionary<string, Lazy<MeshSource>> Begin()
    {
        // The array fixes one Lazy per mesh for both the workers and the dictionary. Left as a
        // bare query, it would make new ones at each pass, and readers would sculpt again what the
        // workers had finished.
        var meshes = All.Select(m => KeyValuePair.Create(m.Name, new Lazy<MeshSource>(m.Build))).ToArray();
        // Shared by the workers; it starts at -1 because Increment returns the raised value, so
        // the first index handed out is 0.
        var next = -1;
        // One worker fewer than there are processors, but at least one: 8 give 7, and a single one
        // still gives 1.
        var workers = Enumerable.Range(1, Math.Max(1, Environment.ProcessorCount - 1)).Select(_ => Task.Run(SculptOn)).ToArray();
        // Some icons show meshes, so they come after them. The heroes are sculpted for their portraits, one by one.
        Task.WhenAll(workers).ContinueWith(static _ => Sprites.Rehearse(), TaskScheduler.Default);
        // Returns while the workers are still busy. The seldom meshes are added only here, outside
        // the array, so no worker makes them.
        return new(meshes.Concat(Seldom()));

        void SculptOn()
        {
            // Each Increment hands an index to one worker alone, so no lock is needed; with three
            // workers the first indices are 0, 1 and 2 in whatever order they arrive. Reading
            // Value does the work and keeps the result in the Lazy. A worker stops at its first
            // index past the end.
            for (var at = Interlocked.Increment(ref next); at < meshes.Length; at = Interlocked.Increment(ref next)) _ = meshes[at].Value.Value;
        }
    }

    /// <summary>
    /// For foes that come in crowds. The flag is set after Figure returns, so it holds for cached
    /// meshes too.
    /// </summary>
    private static (string, Func<MeshSource>) Enemy(string name, Func<FigureRig, Sculpture> sculpt) =>
        (name, () => Figure(name, sculpt) with { IsNumerous = true });

    private static (string, Func<MeshSource>) Single(string name, Func<FigureRig, Sculpture> sculpt) => (name, () => Figure(name, sculpt));

    /// <summary>
    /// The name of the mesh also finds its rig. The sculpture is described on each build, even if
    /// the cache has its triangles, because the key is computed from it. Four levels follow, and a
    /// shadow that may be off by 0.05.
    /// </summary>
    private static MeshSource Figure(string name, Func<FigureRig, Sculpture> sculpt) =>
        MeshSource.Of(sculpt(Rigs.Of(name)), 0.05f, 0.003f, 0.0065f, 0.0105f, 0.015f);

    /// <summary>
    /// The shadow is dropped only after Of, since the cache needs one to write. Four levels up to
    /// 0.02 let far spectators be coarse.
    /// </summary>
    private static MeshSource Spectator(bool isCheering) =>
        MeshSource.Of(ArenaMeshes.Spectator(isCheering), 0.1f, 0.0025f, 0.005f, 0.01f, 0.02f) with { Shadow = null, Kind = MeshKind.Ground };

    /// <summary>
    /// The finest level is off by 0.0012 at most, against 0.003 in Figure, and the shadow by 0.009
    /// against 0.05.
    /// </summary>
    internal static MeshSource Detailed(Sculpture s) => MeshSource.Of(s, 0.009f, 0.0012f, 0.003f, 0.0055f);

    /// <summary>
    /// Two levels only, 0.003 and 0.010.
    /// </summary>
    private static MeshSource Small(Sculpture s) => MeshSource.Of(s, 0.03f, 0.003f, 0.010f);

    /// <summary>
    /// 64 sides unless a number comes first; the five rings of the zone then make 5 * 65 = 325
    /// vertices and 4 * 64 * 2 = 512 triangles.
    /// </summary>
    private static MeshSource Mark(params (float, float)[] rings) => Mark(64, rings);

    /// <summary>
    /// Each pair is a radius and its opacity, which blends between neighbouring rings. List them
    /// from the middle outwards: the reverse order would turn the triangles over. White leaves the
    /// colour to the model's tint.
    /// </summary>
    private static MeshSource Mark(int sides, params (float, float)[] rings) =>
        new(new MeshData().Disc(Palette.White, sides, rings), kind: MeshKind.SeeThrough);
}
