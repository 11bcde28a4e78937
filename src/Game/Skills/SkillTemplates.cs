/*
 * Builds the scene objects of the throwing skills, each with a fixed pool of fists, bombs, blades
 * or holes. Throw makes one flying object with a scaled model below it and perhaps a trail; Plain
 * or a skill's own component then makes it usable, and Many repeats this for the pool. The
 * parameterless builders return a root that SkillStarter places when a run takes the skill.
 * AddBouncing and AddRicochet hang theirs under a given parent while the scene is built.
 */
namespace Korvane.Game.Skills;

/// <summary>The objects of the skills that a run can take. All that they will ever throw is there from the start.</summary>
public static class SkillTemplates
{
    /// <summary>
    /// What Throw made: Object is the part that flies, Model the child that carries size and turn.
    /// Trail is null when no layers were given.
    /// </summary>
    private readonly record struct Thing(SceneObject Object, Transform Model, ParticleSystem? Trail)
    {
        /// <summary>
        /// Adds a new component at each call, so call it once for a thing. Skills with their own
        /// kind of projectile add that instead.
        /// </summary>
        public Projectile Plain() => Object.Add(new Projectile { model = Model, trail = Trail });
    }

    /// <summary>Flies towards its own +z, unless its model is turned.</summary>
    private static Thing Throw(Transform parent, string mesh, float size, ParticleSpec[]? trail, Vector3 at = default, Colour? tint = null)
    {
        // The size goes on the child and not on this object, so the trail, which hangs here, is
        // not scaled with the mesh.
        var o = new SceneObject(mesh, parent);
        o.Transform.LocalPosition = at;
        var model = new SceneObject("Model", o.Transform);
        model.Transform.LocalScale = new Vector3(size);
        model.Add(new Model { Mesh = mesh, Tint = tint ?? Colour.White });
        return new Thing(o, model.Transform, trail is null ? null : ParticleRing.Build(o.Transform, "Trail", trail));
    }

    /// <summary>Its knuckles touch the ground where it lands. It leans towards the cameras, which would else see only the cuff.</summary>
    private static void PointDown(in Thing fist)
    {
        // The direction has length 1 and points about 53 degrees below the horizon. The roll
        // stands on the right, so it turns the fist about its own axis first; swapped, it would
        // tilt the aim.
        fist.Model.LocalRotation = Geometry.LookRotation(new Vector3(0f, -0.8f, -0.6f)) * Geometry.Euler(0f, 0f, -65f); // and show the thumb
        // The lift grows with the model: 0.96 for a meteor of 3.2, 1.26 for a bomb of 4.2. So the
        // object's own origin stays the landing point.
        fist.Model.LocalPosition = Vector3.UnitY * (0.3f * fist.Model.LocalScale.Y);
    }

    /// <summary>
    /// The spread runs the builder at once for 0 to count - 1, so the whole pool exists when this
    /// returns.
    /// </summary>
    private static T[] Many<T>(int count, Func<int, T> build) => [.. Enumerable.Range(0, count).Select(build)];

    /// <summary>0, then one step to the right, one to the left, two to the right: a fan that is even with any count.</summary>
    private static Quaternion Fan(int index, float degrees) => Geometry.Yaw((index + 1) / 2 * (index % 2 == 0 ? -degrees : degrees));

    public static SceneObject Meteor()
    {
        var o = new SceneObject("Meteor");
        // Impacts hang on the root and not on the fists, so they stay where they are put while a
        // fist moves on.
        o.Add(new PunchMeteor
        {
            punches = Many(8, _ =>
            {
                // Each fist has a Target of its own as parent and starts 30 above it, so moving
                // the target moves the whole fall.
                var fist = Throw(new SceneObject("Target", o.Transform).Transform, MeshNames.Meteor, 3.2f, SkillEffects.MeteorTrail, new Vector3(0f, 30f, 0f));
                PointDown(fist);
                return fist.Plain();
            }),
            punchDecals = Many(8, _ => ParticleRing.Build(o.Transform, "Impact", SkillEffects.MeteorImpact)),
        });
        return o;
    }

    public static SceneObject Rocket()
    {
        var o = new SceneObject("Rocket");
        // Five is the pool's size: all the rockets that this object holds.
        o.Add(new RocketPunch { allRockets = Many(5, _ => Throw(o.Transform, MeshNames.GloveRocket, 3f, SkillEffects.RocketTrail).Plain()) });
        return o;
    }

    public static SceneObject Missiles()
    {
        var o = new SceneObject("Missiles");
        o.Add(new MissilePunches
        {
            allPuchRockets = Many(10, i =>
            {
                // Over both shoulders of the fighter, in turn
                var place = new Vector3(i % 2 == 0 ? 1.1f : -1.1f, 2.6f, 0f);
                var fist = Throw(o.Transform, MeshNames.Missile, 1.2f, SkillEffects.MissileTrail, place);
                // Missiles have their own projectile class, so model and trail are handed over
                // here and Plain is not used.
                return fist.Object.Add(new MissilePunches.RocketBehaviour { model = fist.Model, trail = fist.Trail, rotationSpeed = 3.5f });
            }),
        });
        return o;
    }

    public static SceneObject Granade()
    {
        var o = new SceneObject("Granade");
        o.Add(new GranadePunch
        {
            allGranades = Many(5, _ =>
            {
                var fist = Throw(o.Transform, MeshNames.Grenade, 1.8f, SkillEffects.GrenadeTrail, new Vector3(0f, 4f, 0f));
                // The body sits on the same object as the grenade and starts kinematic, so physics
                // forces do not move it until that is switched off. The explosion hangs on the
                // root, apart from the grenade's flight.
                return fist.Object.Add(new GranadePunch.GranadeModel
                {
                    model = fist.Model, trail = fist.Trail, granade = fist.Object.Add(new Body { IsKinematic = true }),
                    explosionParticle = ParticleRing.Build(o.Transform, "Impact", SkillEffects.GrenadeImpact),
                });
            }),
        });
        return o;
    }

    public static SceneObject Deathbomb()
    {
        var o = new SceneObject("Deathbomb");
        o.Add(new DeathbombPunch
        {
            allDeathModels = Many(4, _ =>
            {
                var fist = Throw(o.Transform, MeshNames.Bomb, 4.2f, SkillEffects.BombTrail);
                PointDown(fist);
                // Shadow and impact belong to the root, so neither drops with the bomb.
                return fist.Object.Add(new DeathbombPunch.DeathBombModel
                {
                    model = fist.Model, trail = fist.Trail,
                    dashParticle = ParticleRing.Build(o.Transform, "Shadow", SkillEffects.BombShadow),
                    puncDecal = ParticleRing.Build(o.Transform, "Impact", SkillEffects.BombImpact),
                });
            }),
        });
        return o;
    }

    public static SceneObject Knives()
    {
        var o = new SceneObject("Knives");
        o.Add(new KnifeVolley
        {
            knifes = Many(10, i =>
            {
                var knife = Throw(o.Transform, MeshNames.Knife, 2.6f, SkillEffects.KnifeTrail, new Vector3(0f, 1.1f, 0f));
                // Fan gives 0, 11, -11, 22, -22 and so on; ten knives reach from -44 to 55
                // degrees. The turn is on the object, so it sets the direction of flight and not
                // just the look.
                knife.Object.Transform.LocalRotation = Fan(i, 11f);
                // Hangs on the model, so it follows the blade's turn and scale, while the particle
                // trail follows the object.
                new SceneObject("Ribbon", knife.Model).Add(new Trail { Radius = 0.2f, Seconds = 0.14f, Tint = 0xFF3D7A });
                return knife.Plain();
            }),
        });
        return o;
    }

    public static SceneObject Gun()
    {
        var o = new SceneObject("Gun");
        // The gun, its bullets and the muzzle fire all hang on this pivot, so turning it aims them
        // together.
        var aim = new SceneObject("Aim", o.Transform).Transform;
        aim.LocalPosition = new Vector3(0f, 1.4f, 0f);
        // Bullets start 1.2 behind the muzzle fire, within the gun, and come out through it.
        var (muzzle, breech) = (new Vector3(0f, 0f, 1.5f), new Vector3(0f, 0f, 0.3f));
        var fire = ParticleRing.Build(aim, "Muzzle", SkillEffects.Muzzle);
        fire.Transform.LocalPosition = muzzle;
        o.Add(new GunPunch
        {
            aim = aim, fireParticle = fire, gunObje = Throw(aim, MeshNames.Gun, 2.6f, null).Plain(),
            knifes = Many(10, i =>
            {
                var bullet = Throw(aim, MeshNames.Glove, 1.1f, SkillEffects.BulletTrail, breech, tint: 0xFF8A1F);
                // Ten bullets in steps of 6 degrees reach from -24 to 30, about half as wide as
                // the knives.
                bullet.Object.Transform.LocalRotation = Fan(i, 6f);
                return bullet.Plain();
            }),
        });
        return o;
    }

    public static SceneObject Void()
    {
        // Sets both the reach of the hits and the scale of the swirl, so what is seen and what is
        // hit change together.
        const float radius = 2.4f;
        var o = new SceneObject("Void");
        o.Add(new VoidPunch
        {
            rangePunchesHit = radius,
            allBlackHoles = Many(4, _ =>
            {
                var hole = new SceneObject("Hole", o.Transform);
                // Only swirl and ball are under this node. The particles hang on the hole itself,
                // so the spin does not carry them round.
                var turning = new SceneObject("Turning", hole.Transform);
                var swirl = new SceneObject("Swirl", turning.Transform);
                swirl.Transform.LocalPosition = new Vector3(0f, 0.06f, 0f);
                swirl.Transform.LocalScale = new Vector3(radius);
                swirl.Add(new Model { Mesh = MeshNames.Vortex });
                var ball = new SceneObject("Ball", turning.Transform);
                ball.Transform.LocalPosition = new Vector3(0f, 0.5f, 0f);
                ball.Transform.LocalScale = new Vector3(1.3f);
                ball.Add(new Model { Mesh = MeshNames.VoidBall });
                var drawn = ParticleRing.Build(hole.Transform, "Drawn in", SkillEffects.Hole);
                drawn.Transform.LocalPosition = new Vector3(0f, 0.4f, 0f);
                // Turns the inner node backwards and ties its showing to the particle effect.
                hole.Add(new EffectModel { effect = drawn, shown = turning.Transform, spin = -260f });
                return hole.Add(new VoidPunch.VoidModel { particleBlackHole = drawn });
            }),
        });
        return o;
    }

    /// <summary>Part of every fight's scene, since they ride on the fighter's punches.</summary>
    public static void AddBouncing(Transform parent)
    {
        var o = new SceneObject("Bouncing fist", parent);
        // A single fist, not a pool.
        o.Add(new BouncingPunches { punchClone = Throw(o.Transform, MeshNames.Glove, 2.2f, SkillEffects.BounceTrail, tint: 0xC45CFF).Plain() });
    }

    public static void AddRicochet(Transform parent)
    {
        const uint leather = 0xFFC21E, rubber = 0xFF9A1A;
        // Holds four arms of five fists, so twenty fists and twenty tubes are built with the
        // scene.
        var o = new SceneObject("Ricochet", parent);
        o.Add(new PunchRicochet
        {
            ricochetArms = Many(4, _ => new PunchRicochet.RicochetArm
            {
                punch = Many(5, _ =>
                {
                    var fist = Throw(o.Transform, MeshNames.Glove, 1.5f, null, tint: leather);
                    // The tube is a sibling of its fist and not a child, so the fist's movement
                    // does not drag it along.
                    var arm = new SceneObject("Arm", o.Transform).Add(new ChainModel(Rigs.ArmBones) { Mesh = MeshNames.ArmTube, Tint = rubber });
                    // Switched off from the start; the fist keeps the reference through which it
                    // can be shown.
                    arm.Object.SetActive(false);
                    return fist.Object.Add(new PunchRicochet.RicochetFist { model = fist.Model, trail = fist.Trail, punchArm = arm });
                }),
            }),
        });
    }
}
