namespace Korvane.Game.Heroes;

/// <summary>How a projectile looks. A shooter keeps a pool for each of these, so one is made once and used for all shots.</summary>
public class HeroProjectileTemplate
{
    /// <summary>Flies towards its +z.</summary>
    public required string Mesh { get; init; }
    public Colour Tint { get; init; } = Colour.White;
    public float Size { get; init; } = 1f;

    /// <summary>Degrees a second: what flies high tumbles, the rest whirls.</summary>
    public float Spin { get; init; }

    /// <summary>How high the way to a place is, or a bomb's hop; only seen, never measured.</summary>
    public float HopHeight { get; init; }

    /// <summary>Shed on the way.</summary>
    public ParticleSpec[] Trail { get; init; } = [];

    /// <summary>The ribbon behind it; 0 for none.</summary>
    public float RibbonRadius { get; init; }

    public HeroProjectile Create(Transform parent)
    {
        var o = new SceneObject("Projectile", parent);
        var model = new SceneObject("Model", o.Transform);
        model.Transform.LocalScale = new Vector3(Size);
        model.Add(new Model { Mesh = Mesh, Tint = Tint });
        foreach (var layer in Trail) new SceneObject("Trail", model.Transform).Add(new ParticleSystem { Spec = layer, PlaysOnEnable = true });
        if (RibbonRadius > 0f) new SceneObject("Ribbon", model.Transform).Add(new Trail { Radius = RibbonRadius, Tint = Tint });
        return o.Add(new HeroProjectile { template = this, model = model.Transform });
    }
}
