/*
 * Sets up the hero battles: light and air, the causeway with its marsh, the cameras, and then the
 * screen with its battle. Build creates the screen and the battle as plain objects first, lets the
 * display and the pause panel take hold of them, and adds them to the game object only at the end.
 * BuildPlace sets out the scenery from one seeded random source, which its local functions share,
 * so the order of the draws is part of the layout.
 */
namespace Korvane.Game.Scenes;

/// <summary>The scene of the hero battles: a causeway through the marsh, with a camera for each shape of the window.</summary>
public static class HeroArena
{
    /// <summary>
    /// The same seed gives the same marsh at each visit. One draw more or less in BuildPlace moves
    /// everything placed after it.
    /// </summary>
    private const int Seed = 6;

    private static readonly LightMood Evening =
        new(new(1.16f, 0.98f, 0.78f), new(0.16f, 0.20f, 0.42f), new(0.38f, 0.42f, 0.58f), new(0.20f, 0.26f, 0.28f), 1f, new Vector3(-0.7f, 1f, -0.5f));
    private static readonly Surroundings Air = new(0x2A4B9E, 0x58C4C0, 40f, 74f, Colour.White, Colour.White, Colour.White, Colour.White);

    public static void Build()
    {
        var game = new SceneObject("Game");
        game.Add<GameSpeedController>();
        game.Add<FxManager>();
        var light = new SceneObject("Light").Add(new Lighting { Middle = default, Spread = 2.2f });
        // Both fades take zero time, so the scene does not pass through another mood first.
        light.FadeTo(Evening, 0f);
        light.FadeTo(Air, 0f);
        BuildPlace();
        var cameras = CameraTemplate.Create();
        cameras.Object.Add(new RingCameraController());

        ToastCanvas.Build();
        var screen = new InGameUI { kind = RunKind.Heroes };
        var battle = new HeroBattle { database = HeroTable.Create(), heroTemplate = HeroBattleTemplates.Hero, foeTemplate = HeroBattleTemplates.Foe };
        HeroBattleHud.Build(screen, battle, cameras);
        // Leaving from the pause panel goes through the battle, which is why the battle has to be
        // created above.
        PausePanel.Build(screen, battle.Leave);
        game.Add(screen);
        game.Add(battle);
        game.Add(new HeroVictory { battle = battle });
    }

    private static void BuildPlace()
    {
        var home = new SceneObject("Causeway") { Layer = Layers.Ground };
        foreach (var ground in (string[])[HeroCauseway.Pavement, HeroCauseway.Water]) new SceneObject(ground, home.Transform).Add(new Model { Mesh = ground });

        var random = new Random(Seed);
        var (edge, end) = (HeroCauseway.HalfWidth + 0.65f, HeroCauseway.HalfLength);
        // Posts stand in pairs every 2.4 along both edges, starting 1 before the near end. Each
        // post draws twice: first whether it is broken, one in four, then which quarter turn it
        // gets.
        for (var z = -end - 1f; z <= end + 1f; z += 2.4f)
            foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
                Put(random.Next(4) == 0 ? HeroCauseway.BrokenPost : HeroCauseway.Post, new(side * edge, 0f, z), random.Next(4) * 90f, 1f);
        foreach (var side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            Put(HeroCauseway.Banner, new(side * 4f, 0f, -end - 0.6f), 180f, 1.15f);
            Burn(Put(HeroCauseway.Brazier, new(side * 4.2f, 0f, 3.6f), 0f, 1f));
            Burn(Put(HeroCauseway.Brazier, new(side * 4.2f, 0f, -6.2f), 0f, 1f));
        }
        Put(HeroCauseway.Gate, new(0f, 0f, end + 1.6f), 0f, 1.2f);

        Put(HeroCauseway.Head, new(10.8f, HeroCauseway.WaterLevel - 0.3f, 6.5f), -120f, 1.25f);
        Put(HeroCauseway.Head, new(-11.5f, HeroCauseway.WaterLevel - 0.9f, -3f), 70f, 1.1f);
        for (var i = 0; i < 90; i++)
        {
            // Turns even and odd into sides: i = 0 gives -1, i = 1 gives 1, so each side gets 45
            // of the 90 pieces.
            var side = i % 2 * 2 - 1;
            // Out of 14 equal chances, lilies have 6, reeds 4, stones 2, and mushroom and column 1
            // each.
            var what = random.Next(14) switch
            {
                < 6 => HeroCauseway.Lily, < 10 => HeroCauseway.Reeds, < 12 => HeroCauseway.Stone, 12 => HeroCauseway.Mushroom, _ => HeroCauseway.Column,
            };
            // The arguments draw from left to right: distance from the middle, place along the
            // causeway, yaw, size. Swapping them changes the marsh even with the same seed.
            Put(what, new(side * Next(6.6f, 21f), HeroCauseway.WaterLevel, Next(-18f, 24f)), Next(0f, 360f), Next(0.8f, 1.5f));
        }

        float Next(float from, float to) => from + (to - from) * random.NextSingle();

        // Hangs the piece under the causeway, so place and yaw are relative to it, and returns it
        // so that Burn can light it.
        SceneObject Put(string mesh, Vector3 place, float yaw, float size)
        {
            var o = new SceneObject(mesh, home.Transform);
            (o.Transform.LocalPosition, o.Transform.LocalRotation, o.Transform.LocalScale) = (place, Geometry.Yaw(yaw), new Vector3(size));
            o.Add(new Model { Mesh = mesh });
            return o;
        }
    }

    private static void Burn(SceneObject brazier) => brazier.Part("Fire", new Vector3(0f, 1.25f, 0f))
        .Add(new ParticleSystem { Spec = Fire, PlaysOnEnable = true });

    /// <summary>
    /// One spec serves all four braziers. At 22 flames a second living up to 0.6 seconds, about 13
    /// burn at once, below the 16 of Most.
    /// </summary>
    private static readonly ParticleSpec Fire = new()
    {
        Sprite = SparkNames.Flame, Rate = 22f, Loops = true, Radius = 0.2f, Spread = 15f, Speed = (0.5f, 1.2f), Life = (0.35f, 0.6f), Size = (0.35f, 0.7f),
        EndSize = 0.25f, Gravity = -2f, Tilt = 12f, Start = 0xFFD84A, End = Colour.Hex(0xFF5A1F, 0.5f), IsGlow = false, Most = 16,
    };
}
