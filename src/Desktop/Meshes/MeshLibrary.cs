using Korvane.Game.Data;

namespace Korvane.Desktop.Meshes;

/// <summary>How a mesh is drawn besides its triangles.</summary>
public enum MeshKind { Solid, Ground, SeeThrough }

/// <summary>One mesh at up to three distances, and the coarse one that throws its shadow.</summary>
public sealed record MeshSource(MeshData Near, MeshData? Middle = null, MeshData? Far = null, MeshData? Shadow = null, MeshKind Kind = MeshKind.Solid);

/// <summary>Builds every mesh of the game by name.</summary>
public static class MeshLibrary
{
    private static readonly (string Name, Func<MeshSource> Build)[] All =
    [
        (MeshNames.Fighter, () => Detailed(FighterMesh.Build(Rigs.Fighter.Skeleton))),
        Enemy(MeshNames.BasicEnemy, Enemies.Basic),
        Enemy(MeshNames.FatEnemy, Enemies.Fat),
        Enemy(MeshNames.FastEnemy, Enemies.Fast),
        Enemy(MeshNames.ExplosiveEnemy, Enemies.Explosive),
        Enemy(MeshNames.HeadbuttEnemy, Enemies.Headbutt),
        Enemy(MeshNames.LaserEnemy, Enemies.Laser),
        Enemy(MeshNames.MushroomEnemy, Enemies.Mushroom),
        Enemy(MeshNames.BufferEnemy, Enemies.Buffer),
        Enemy(MeshNames.GoldEnemy, Enemies.Gold),
        Enemy(MeshNames.KickerEnemy, Enemies.Kicker),
        Enemy(MeshNames.Zombie, Enemies.Zombie),
        (MeshNames.ArmTube, () => new MeshSource(new MeshData().Chain(Rigs.ArmBones, 3, 14, Palette.White, 0.12f), Shadow: new MeshData().Chain(Rigs.ArmBones, 1, 6, Palette.White, 0f))),
        Enemy(MeshNames.LongArmEnemy, Bosses.LongArm),
        Enemy(MeshNames.Boss1, Bosses.Bull),
        Enemy(MeshNames.Boss2, Bosses.King),
        Enemy(MeshNames.Boss3, Bosses.Iron),
        Enemy(MeshNames.Boss4, Bosses.Ape),
        Enemy(MeshNames.Boss5, Bosses.Warlord),
        Enemy(MeshNames.Giant, Bosses.Giant),
        Enemy(MeshNames.PetFox, Pets.Fox),
        Enemy(MeshNames.PetOwl, Pets.Owl),
        Enemy(MeshNames.PetDragon, Pets.Dragon),
        (MeshNames.Glove, () => Detailed(Props.Glove(0))),
        (MeshNames.GloveLeft, () => Detailed(Props.Glove(1))),
        (MeshNames.Ring, () => new MeshSource(ArenaMeshes.Ring())),
        (MeshNames.Canvas, () => new MeshSource(ArenaMeshes.Canvas(), Kind: MeshKind.Ground)),
        (MeshNames.Floor, () => new MeshSource(ArenaMeshes.Floor(), Kind: MeshKind.Ground)),
        (MeshNames.Stands, () => new MeshSource(ArenaMeshes.Stands(), Kind: MeshKind.Ground)),
        (MeshNames.Crowd, () => new MeshSource(ArenaMeshes.Spectator(false).Mesh(0.012f), Kind: MeshKind.Ground)),
        (Cheering, () => new MeshSource(ArenaMeshes.Spectator(true).Mesh(0.012f), Kind: MeshKind.Ground)),
        (MeshNames.Coin, () => Small(Props.Coin())),
        (MeshNames.Cube, () => new MeshSource(Props.Cube())),
        (MeshNames.Gem, () => new MeshSource(Props.Gem())),
        (MeshNames.Key, () => Small(Props.Key())),
        (MeshNames.Card, () => new MeshSource(Props.Card())),
        (MeshNames.ChestWood, () => new MeshSource(Props.Chest(0xB8692F, Palette.Gold, Palette.Red))),
        (MeshNames.ChestGem, () => new MeshSource(Props.Chest(0x2F7BFF, Palette.Steel, 0x6CF3FF))),
        (MeshNames.ChestGold, () => new MeshSource(Props.Chest(Palette.Gold, 0x9B4DFF, 0xFF5FB0))),
        (MeshNames.GloveRocket, () => Small(Props.Rocket(Palette.Red, Palette.Blue, 0.14f))),
        (MeshNames.Missile, () => Small(Props.Rocket(Palette.Gold, Palette.Violet, 0.04f))),
        (MeshNames.Grenade, () => Small(Props.Grenade())),
        (MeshNames.Bomb, () => Small(Props.Bomb())),
        (MeshNames.Meteor, () => Small(Props.Meteor())),
        (MeshNames.Knife, () => Small(Props.Knife())),
        (MeshNames.Gun, () => Small(Props.Gun())),
        (MeshNames.Bullet, () => Small(Props.Bullet())),
        (MeshNames.VoidBall, () => Small(Props.VoidBall())),
        (MeshNames.IceShard, () => Small(Props.IceShard())),
        (MeshNames.PetShot, () => Small(Props.PetShot())),
        (MeshNames.PunchingBag, () => Small(Props.PunchingBag())),
        (MeshNames.Car, () => Small(Props.Car())),
        (MeshNames.Beam, () => new MeshSource(new MeshData().Beam(), Kind: MeshKind.SeeThrough)),
        (MeshNames.RangeRing, () => Mark((0.90f, 0f), (0.97f, 0.55f), (0.985f, 1f), (1f, 0f))),
        (MeshNames.Zone, () => Mark((0f, 0.16f), (0.7f, 0.22f), (0.93f, 0.45f), (0.97f, 1f), (1f, 0f))),
        (MeshNames.Shadow, () => Mark((0f, 1f), (0.55f, 0.75f), (1f, 0f))),
    ];

    /// <summary>The half of the crowd that has its arms up.</summary>
    public const string Cheering = "crowd-cheering";

    /// <summary>Sculpts everything on all processors. Nothing here touches the graphics card.</summary>
    public static (string Name, MeshSource Source)[] BuildAll()
    {
        var result = new (string, MeshSource)[All.Length];
        Parallel.For(0, All.Length, i => result[i] = (All[i].Name, All[i].Build()));
        return result;
    }

    private static (string, Func<MeshSource>) Enemy(string name, Func<FigureRig, Sculpture> sculpt) => (name, () =>
    {
        var s = sculpt(Rigs.Of(name));
        return new MeshSource(s.Mesh(0.003f), s.Mesh(0.008f), s.Mesh(0.016f), s.Mesh(0.05f, smallest: 0.3f));
    });

    private static MeshSource Detailed(Sculpture s) => new(s.Mesh(0.0015f), s.Mesh(0.004f), s.Mesh(0.010f), s.Mesh(0.02f, smallest: 0.2f));

    private static MeshSource Small(Sculpture s) => new(s.Mesh(0.004f));

    private static MeshSource Mark(params (float, float)[] rings) => new(new MeshData().Disc(Palette.White, 64, rings), Kind: MeshKind.SeeThrough);
}
