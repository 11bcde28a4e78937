/*
 * Puts together the scene objects of the pets: the home with its pool, stats and manager, the
 * empty wrapper of a pet, the bodies and the shots. Build runs once per scene and must come before
 * Place, which moves the places that Build made. The manager gets Wrapper as a function and calls
 * for pets through it, while Body and Shot make the figure and the projectile from the mesh, tint
 * and numbers they are given.
 */
namespace Korvane.Game.Skills;

/// <summary>The pets beside the ring and what they throw.</summary>
public static class PetTemplates
{
    private const float Size = 1.35f, ShotHeight = 0.95f;

    /// <summary>Up to the ropes: shots fly level, over the heads of those who still stand below the ring.</summary>
    private const float AttackRange = 4.9f;

    /// <summary>On the edge beyond the far ropes, where they face the player and no button covers them.</summary>
    private static readonly Vector3[] Places = [new(-1.9f, 0f, 4.5f), new(1.9f, 0f, 4.5f), new(0f, 0f, 4.5f)];

    /// <summary>
    /// The pool and the stats are added before the manager. The positions in Places are only copied
    /// into new transforms: from then on the transforms count, and Place and PetStage move those.
    /// </summary>
    public static void Build()
    {
        var home = new SceneObject("Pets");
        home.Add(new PetProjectilePool { poolParent = new SceneObject("Shots", home.Transform).Transform });
        home.Add<PetIngameStatController>();
        home.Add(new PetManager
        {
            petBehaviour = Wrapper,
            petTargetSlotes = [.. Places.Select(place =>
            {
                var o = new SceneObject("Place", home.Transform);
                o.Transform.Position = place;
                return o.Transform;
            })],
        });
    }

    /// <summary>For scenes in which something else stands where they usually do.</summary>
    public static void Place(params ReadOnlySpan<Vector3> places)
    {
        // Needs a scene in which Build has run, and at least as many places as there are slots,
        // which is three. Further ones are ignored, while too few throw after the first slots have
        // already moved.
        var slots = Scene.Find<PetManager>(includeInactive: true)!.petTargetSlotes;
        for (var i = 0; i < slots.Length; i++) slots[i].Position = places[i];
    }

    /// <summary>
    /// Makes a pet without a figure. It is turned by half a circle because the places lie beyond
    /// the far ropes.
    /// </summary>
    private static PetBehaviour Wrapper(Transform parent)
    {
        var o = new SceneObject("Pet", parent);
        o.Transform.Rotation = Geometry.Yaw(180f); // towards the ring
        return o.Add(new PetBehaviour { attackRange = AttackRange });
    }

    /// <summary>
    /// ShootingPet.SetPetVisual searches a body for its PetAnimFB and its Animator, so both have to
    /// be somewhere in it. Without the first, shots would start at the pet's own transform with
    /// size 1.
    /// </summary>
    public static SceneObject Body(string mesh, Colour tint, float shotSize)
    {
        var rig = Rigs.Of(mesh);
        var o = new SceneObject(mesh);
        var model = new SceneObject("Model", o.Transform);
        // Only the model is scaled, so the root keeps scale 1 and the shadow added to it isn't
        // enlarged along with the figure.
        model.Transform.LocalScale = new Vector3(rig.Scale * Size);
        var figure = model.Add(new Figure { Mesh = mesh, Skeleton = rig.Skeleton, Tint = tint });
        model.Add(new Animator { Figure = figure, Motions = PetMotions.All });
        var hand = model.Part("Shot", new Vector3(0f, ShotHeight, 0.35f));
        model.Add(new PetAnimFB { projectileSpawnPoint = hand.Transform, projectileSize = shotSize });

        o.AddShadow(0.5f);
        return o;
    }

    /// <summary>
    /// One tint colours everything: trail and rings fade to the same colour with alpha 0, and the
    /// flash and the splash start halfway between the tint and white.
    /// </summary>
    public static SceneObject Shot(Transform home, Colour tint, float speed)
    {
        var o = new SceneObject("Shot", home);
        var model = new SceneObject("Model", o.Transform);
        model.Transform.LocalScale = new Vector3(0.95f);
        o.Add(new PetHsProjectile
        {
            moveSpeed = speed,
            model = model.Add(new Model { Mesh = MeshNames.PetShot, Tint = tint, CastsShadow = false }),
            projectileEffect = ParticleRing.Build(o.Transform, "Trail", [Trail with { Start = tint, End = tint with { A = 0f } }]),
            hitEffect = ParticleRing.Build(o.Transform, "Hit",
                [Flash with { Start = tint, End = tint with { A = 0f } }, Splash with { Start = Colour.Lerp(tint, Colour.White, 0.5f), End = tint }]),
            flashEffect = ParticleRing.Build(o.Transform, "Flash", [Flash with { Start = Colour.Lerp(tint, Colour.White, 0.5f), End = tint with { A = 0f } }]),
        });
        return o;
    }

    /// <summary>
    /// Patterns without colours. Shot copies them using "with", so tinting one shot leaves the
    /// others as they are. Most has to cover what lives at once: the trail makes 40 a second for at
    /// most 0.3 seconds, about 12, under its limit of 14, and the splash needs all its 8 for one
    /// burst.
    /// </summary>
    private static readonly ParticleSpec
        Trail = new()
        {
            Sprite = SparkNames.Dot, Rate = 40f, Loops = true, Life = (0.15f, 0.3f), Speed = (0f, 0.4f), Size = (0.16f, 0.3f), Radius = 0.08f,
            IsGlow = false, Most = 14,
        },
        Flash = new()
        {
            Sprite = SparkNames.Ring, Burst = 1, Life = (0.18f, 0.18f), Speed = (0f, 0f), Size = (0.4f, 0.4f), EndSize = 2.6f,
            IsGlow = false, Most = 2,
        },
        Splash = new()
        {
            Sprite = SparkNames.Dot, Burst = 8, Life = (0.2f, 0.4f), Speed = (2f, 4.5f), Size = (0.14f, 0.3f), EndSize = 0.2f, Gravity = 8f,
            IsGlow = false, Most = 8,
        };
}
