/*
 * Builds the scene in front of the chest camera and hands it over as one ChestShow component.
 * BuildShow hangs a single "Opening" object below the camera and puts the chest, the dark
 * backdrop, the rays and four particle groups under it, so that all of it moves with the camera.
 * The particle looks are the static specs below, which BuildShow only passes on. Nothing is played
 * here: ChestShow receives the finished pieces along with the page and the cover.
 */
namespace Korvane.Game.Loot;

/// <summary>What stands before the chest camera: the chest that is opened, with its light and its sparks.</summary>
public static class ChestStage
{
    /// <summary>
    /// Neither the follower nor the camera is checked for null, so both must exist before the first
    /// call.
    /// </summary>
    public static VirtualCamera FindCamera() => CamFollower.Instance!.Find(Cams.ChestCam)!;

    public static ChestShow BuildShow(VirtualCamera camera, UiNode page, UiNode cover)
    {
        var o = new SceneObject("Opening", camera.Transform);
        var chest = ChestModel.Build(o.Transform, camera, ChestTypes.wood);
        // The chest starts inactive, and the glow hangs from it, so the two appear together.
        chest.Object.SetActive(false);
        var dusk = new SceneObject("Dusk", o.Transform);
        // Three units beyond ChestModel.Depth, so the backdrop lies behind the chest.
        dusk.Transform.LocalPosition = new Vector3(0f, 0f, ChestModel.Depth + 3f);
        dusk.Transform.LocalRotation = Geometry.Euler(-90f, 0f, 0f);
        dusk.Transform.LocalScale = new Vector3(30f);
        var rays = new SceneObject("Rays", o.Transform);
        return o.Add(new ChestShow
        {
            chest = chest, pages = [page], cover = cover,
            dusk = dusk.Add(new Model { Mesh = MeshNames.Shadow, Tint = 0x160C3A, CastsShadow = false }),
            glow = new SceneObject("Glow", chest.Transform).Add(new Model { Mesh = ChestMeshNames.Glow, CastsShadow = false }),
            rays = rays.Add(new Model { Mesh = ChestMeshNames.Rays, CastsShadow = false }),
            leak = ParticleRing.Build(o.Transform, "Leak", [Leak]), burst = ParticleRing.Build(o.Transform, "Burst", Burst),
            glitter = ParticleRing.Build(o.Transform, "Glitter", Glitter), landing = ParticleRing.Build(o.Transform, "Landing", [Dust]),
        });
    }

    // The chest is about two units wide here.
    private static readonly ParticleSpec
        Leak = new()
        {
            Sprite = SparkNames.Spark, Rate = 26f, Loops = true, Life = (0.3f, 0.6f), Speed = (0.8f, 2f), Size = (0.08f, 0.2f), Spread = 70f,
            Radius = 0.7f, Drag = 1f, Spin = 200f, Start = Colour.White, End = Colour.Clear, Most = 24,
        },
        Dust = new()
        {
            Sprite = SparkNames.Dust, Burst = 9, Life = (0.3f, 0.5f), Speed = (1f, 2.2f), Size = (0.25f, 0.5f), EndSize = 1.8f, IsFlat = true,
            IsRadial = true, Radius = 0.5f, Drag = 3f, Start = Colour.Hex(0xCFC4FF, 0.6f), End = Colour.Hex(0xCFC4FF, 0f), IsGlow = false, Most = 9,
        };

    /// <summary>
    /// Three layers: one flash whose equal bounds give it a fixed size and a life of 0.3, then 26
    /// streaks, then 16 stars that fall. Most matches Burst in each, so raise both together.
    /// </summary>
    private static readonly ParticleSpec[] Burst =
    [
        new() { Burst = 1, Life = (0.3f, 0.3f), Speed = (0f, 0f), Size = (3.4f, 3.4f), EndSize = 1.5f, Start = Colour.White, End = Colour.Clear, Most = 1 },
        new()
        {
            Sprite = SparkNames.Streak, Burst = 26, Life = (0.35f, 0.7f), Speed = (4f, 9f), Size = (0.16f, 0.3f), Spread = 65f, Drag = 2.5f,
            Start = Colour.White, End = Colour.Clear, Most = 26,
        },
        new()
        {
            Sprite = SparkNames.Star, Burst = 16, Life = (0.6f, 1.2f), Speed = (2f, 4.6f), Size = (0.14f, 0.28f), EndSize = 0.3f, Spread = 50f,
            Gravity = 5f, Spin = 260f, Start = 0xFFE78A, End = Colour.Hex(0xFFC928, 0f), IsGlow = false, Most = 16,
        },
    ];

    /// <summary>For what is rare.</summary>
    private static readonly ParticleSpec[] Glitter =
    [
        new()
        {
            // Start and End are both white, so the coins do not fade, unlike the sparks after
            // them. Those need about 34 × 0.9 = 31 places at once, which stays below their Most of
            // 34.
            Sprite = SparkNames.Coin, Burst = 18, Life = (0.8f, 1.3f), Speed = (3f, 5.6f), Size = (0.18f, 0.28f), EndSize = 0.9f, Spread = 40f,
            Gravity = 7f, Spin = 300f, Start = Colour.White, End = Colour.White, IsGlow = false, Most = 18,
        },
        new()
        {
            Sprite = SparkNames.Spark, Rate = 34f, Duration = 1.6f, Life = (0.4f, 0.9f), Speed = (0.1f, 0.6f), Size = (0.14f, 0.36f), Radius = 1.7f,
            Spin = 120f, Start = Colour.White, End = Colour.Clear, Most = 34,
        },
    ];
}
