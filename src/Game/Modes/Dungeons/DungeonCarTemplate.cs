/*
 * Assembles the car in code: a root with collider and health, a kinematic wreck below it that
 * carries model, smoke and steam, and the DungeonCarBehaviour that is handed references to these
 * parts. ShowWear then hooks onto the car's OnHpChanged, so the damage effects follow the health
 * without further calls.
 */
namespace Korvane.Game.Modes;

/// <summary>The car to wreck, whose glass breaks and whose engine boils before its end.</summary>
public static class DungeonCarTemplate
{
    /// <summary>Fists aim at its middle, half a unit above the bonnet.</summary>
    public static SceneObject Build(uint paint)
    {
        var o = new SceneObject("Car") { Layer = Layers.Enemy };
        o.Add(new BoxCollider { Center = new Vector3(0f, 0.9f, 0f), Size = new Vector3(2f, 1.8f, 4f) });
        var wreck = o.Part("Wreck", new Vector3(0f, 0.8f, 0f));
        // Cancels the 0.8 by which the wreck is raised, so the mesh stands at the root's origin
        // while the body's own origin lies higher.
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
        // Captured by the handler below, so each built car remembers its own stage.
        var last = 0;
        car.OnHpChanged += (hp, max) =>
        {
            // With a most of 10, health above 8 is stage 0, above 4 is stage 1, and the rest is
            // stage 2; exactly 8 is already stage 1.
            var wear = hp > 0.8f * max ? 0 : hp > 0.4f * max ? 1 : 2;
            if (wear == last) return;
            // Sounds only when wear grows, and once for a hit that skips a stage; healing is
            // silent and stops the steam below stage 2.
            if (wear > last) AudioManager.Instance?.BreakSound();
            if (wear == 2) steam.Play();
            else steam.Stop();
            last = wear;
        };
    }

    private static readonly ParticleSpec Smoke = new()
    {
        Sprite = SparkNames.Smoke, Rate = 16f, Duration = 2.5f, Radius = 0.5f, Spread = 25f, Speed = (1f, 2.2f), Life = (0.7f, 1.3f),
        Size = (0.7f, 1.3f), EndSize = 1.7f, Start = Colour.Hex(0x5A4A8E, 0.8f), End = Colour.Hex(0x3B2A86, 0f), IsGlow = false, Most = 26,
    };

    private static readonly ParticleSpec Steam = new()
    {
        Sprite = SparkNames.Smoke, Rate = 14f, Loops = true, Radius = 0.35f, Spread = 16f, Speed = (1.2f, 2.2f), Life = (0.5f, 0.9f),
        Size = (0.35f, 0.7f), EndSize = 2f, Start = Colour.Hex(0xFFFFFF, 0.75f), End = Colour.Hex(0xD8E8FF, 0f), IsGlow = false, Most = 14,
    };
}
