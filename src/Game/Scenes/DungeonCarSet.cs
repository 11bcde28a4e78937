namespace Korvane.Game.Scenes;

/// <summary>Ten seconds to wreck a car.</summary>
public static class DungeonCarSet
{
    private static readonly Vector3 Place = new(0f, 0f, -2.35f);

    public static void Build(DungeonArena arena)
    {
        arena.Dress(hall: 4);
        arena.FilmEnemy(new Vector3(4.5f, 3.6f, -10.5f), new Vector3(0f, 0.9f, -1.6f));
        arena.FilmFight(new Vector3(-1.6f, 10f, -15.5f), new Vector3(0f, 1.5f, -0.8f));
        var garage = new SceneObject("Garage");
        garage.Transform.Position = Place;
        garage.Transform.Rotation = Geometry.Yaw(-62f);
        garage.Add(new DungeonCarCreator { dungeonCardDb = EncounterTable.Cars() });

        var panel = arena.Hud.Group("CarPanel", 1100f, 260f).At(Dock.Top, 0f, -400f);
        var bar = panel.Bar("CarHealth", "red", 1000f, 92f).At(Dock.Center, 40f, 50f);
        panel.Medal("car", 170f).At(Dock.Center, -480f, 50f);
        var timer = panel.Bar("TimeLeft", "blue", 760f, 66f).At(Dock.Center, 40f, -62f);
        timer.Node.Icon("timer", 96f).At(Dock.Left, 0f);
        garage.Add(new DungeonCarTimer { panelObje = panel, carHPSlider = bar, carHPSliderLate = FighterBars.Fill(bar, "fill-gold", "Late", order: 0),
            carHPText = bar.Label, timerSlider = timer, timerText = timer.Label });
    }

    /// <summary>Fists aim at its middle, half a unit above the bonnet.</summary>
    public static SceneObject Car(uint paint)
    {
        var o = new SceneObject("Car") { Layer = Layers.Enemy };
        o.Add(new BoxCollider { Center = new Vector3(0f, 0.9f, 0f), Size = new Vector3(2f, 1.8f, 4f) });
        var wreck = o.Part("Wreck", new Vector3(0f, 0.8f, 0f));
        var model = wreck.Part("Model", new Vector3(0f, -0.8f, 0f));
        o.Add(new CarHPControl());
        var car = o.Add(new DungeonCarBehaviour
        {
            paint = model.Add(new Model { Mesh = MeshNames.Car, Tint = paint }), explosionForwardForce = 280f,
            rigidbodyRef = wreck.Add(new Body { IsKinematic = true, Mass = 45f }), takeDamagePos = o.Part("Hit", new Vector3(0f, 1.3f, 0f)).Transform,
            explosionParticle = ParticleRing.Build(o.Part("Blast", new Vector3(0f, 0.9f, 0f)).Transform, "Explosion", EffectTable.Explosion),
            smokeParticle = ParticleRing.Build(wreck.Transform, "Smoke", [Smoke]),
        });
        var steam = wreck.Part("Steam", new Vector3(0f, 0.2f, 0f));
        steam.Transform.LocalPosition += 1.3f * Vector3.UnitZ;
        ShowWear(car, steam.Add(new ParticleSystem { Spec = Steam }));
        return o;
    }

    /// <summary>Glass breaks on the way to the end, and the engine begins to boil.</summary>
    private static void ShowWear(DungeonCarBehaviour car, ParticleSystem steam)
    {
        var last = 0;
        car.OnHpChanged += (hp, max) =>
        {
            var wear = hp > 0.8f * max ? 0 : hp > 0.4f * max ? 1 : 2;
            if (wear == last) return;
            if (wear > last) AudioManager.Instance?.BreakSound();
            if (wear == 2) steam.Play();
            else steam.Stop();
            last = wear;
        };
    }

    private static readonly ParticleSpec Smoke = new()
    {
        Sprite = SparkNames.Smoke, Rate = 16f, Duration = 2.5f, Radius = 0.5f, Spread = 25f, Speed = (1f, 2.2f), Life = (0.7f, 1.3f),
        Size = (0.7f, 1.3f), EndSize = 1.7f,
        Start = Colour.Hex(0x5A4A8E, 0.8f), End = Colour.Hex(0x3B2A86, 0f), IsGlow = false, Most = 26,
    };

    private static readonly ParticleSpec Steam = new()
    {
        Sprite = SparkNames.Smoke, Rate = 14f, Loops = true, Radius = 0.35f, Spread = 16f, Speed = (1.2f, 2.2f), Life = (0.5f, 0.9f),
        Size = (0.35f, 0.7f), EndSize = 2f,
        Start = Colour.Hex(0xFFFFFF, 0.75f), End = Colour.Hex(0xD8E8FF, 0f), IsGlow = false, Most = 14,
    };
}
