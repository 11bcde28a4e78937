/*
 * Assembles enemies in code, part by part, from a type, a mesh and a behaviour whose numbers are
 * already set. Create picks the recipe; Figure makes the parts common to all, Build adds what
 * pooled enemies need, and Bomb, Laser and Drummer hang their extras on the result of Build.
 * Bosses go straight to Figure. The order matters: the behaviour's animator and figure exist only
 * once Figure has run, so extras that use them come after. The particle specs at the end are
 * shared by all that is built here.
 */
namespace Korvane.Game.Combat;

/// <summary>What each enemy is built of. The pool and the wave spawner copy by calling these again.</summary>
public static class EnemyTemplates
{
    /// <summary>Height of an enemy of size 1.</summary>
    private const float Height = 1.75f;

    /// <summary>One of so many plain enemies is a powerful one.</summary>
    private const float PowerfulShare = 0.06f;

    /// <summary>
    /// Each call makes a new behaviour and a new tree of objects, so no two enemies share state. A
    /// type without a line of its own becomes a basic enemy.
    /// </summary>
    public static SceneObject Create(enemyType type) => type switch
    {
        enemyType.FatEnemy => Build(type, MeshNames.FatEnemy, new BasicEnemyBehaviour { speedMultiplier = 1.7f, attackFrequance = 1.7f }),
        enemyType.FastEnemy => Build(type, MeshNames.FastEnemy, new FastEnemyBehaviour { attackFrequance = 1f }),
        enemyType.ExplosiveEnemy => Bomb(type, MeshNames.ExplosiveEnemy, new ExplosiveEnemyBehaviour { speedMultiplier = 2.6f }, 0xFFB02E),
        enemyType.RangedHeadbuttEnemy => Build(type, MeshNames.HeadbuttEnemy, new RangedHeadbuttEnemyBehaviour { attackFrequance = 2f, armReach = 1.8f }),
        enemyType.LaserEnemy => Laser(),
        enemyType.PoisonMushroomEnemy => Bomb(type, MeshNames.MushroomEnemy, new PoisonMushroomEnemyBehaviour { speedMultiplier = 2f }, 0xA6E22E),
        enemyType.DamageBufferEnemy => Drummer(),
        enemyType.GoldEnemy => Build(type, MeshNames.GoldEnemy, new GoldEnemyBehaviour { speedMultiplier = 2.6f }),
        enemyType.KickerEnemy => Build(type, MeshNames.KickerEnemy, new KickerEnemyBehaviour { attackFrequance = 1.1f }),
        enemyType.BossEnemy1 => Boss(type, MeshNames.Boss1, "Bull Brannock"),
        enemyType.BossEnemy2 => Boss(type, MeshNames.Boss2, "King Crumple"),
        enemyType.BossEnemy3 => Boss(type, MeshNames.Boss3, "Old Ironheart"),
        enemyType.BossEnemy4 => Boss(type, MeshNames.Boss4, "Mossback"),
        enemyType.BossEnemy5 => Boss(type, MeshNames.Boss5, "Warlord Grizz"),
        _ => Build(type, MeshNames.BasicEnemy, new BasicEnemyBehaviour()),
    };

    /// <summary>
    /// Bosses skip this step, so they get no PoolControl, no random sense distance and no chance to
    /// be powerful.
    /// </summary>
    private static SceneObject Build(enemyType type, string mesh, EnemyBehaviour enemy)
    {
        var o = Figure(type, mesh, enemy);
        o.Add(new PoolControl());
        // They step in for the blow; in one tight circle they would hide the fighter.
        enemy.senseCheckPlayer = Rand.Range(2.2f, 3f);
        // Relies on the order of the enum: only types up to FastEnemy can be powerful. The draw is
        // made once, as the object is built, not at each respawn.
        if (type <= enemyType.FastEnemy && Rand.Value < PowerfulShare)
        {
            // EnemyItems and the figure are there only because Figure has already run. The tint
            // has to be set before the first CreateEnemy, as EnemyHPControl then reads it once and
            // darkens from it.
            enemy.EnemyItems!.IsPowerfullEnemy = true;
            enemy.anim!.Figure!.Tint = 0x3A2A9E;
        }
        return o;
    }

    /// <summary>The common parts; behaviour, hit points and collider sit on the root, where punches and probes look for them.</summary>
    private static SceneObject Figure(enemyType type, string mesh, EnemyBehaviour enemy)
    {
        // A basic enemy takes its looks from the chapter and ignores the mesh passed in.
        var rig = type == enemyType.BasicEnemy ? Rigs.AnyBasic(SaveLoadManager.GetChapter()) : Rigs.Of(mesh);
        var o = new SceneObject(type.ToString()) { Layer = Layers.Enemy };
        // The centre lies at half the height, so the capsule stands on the root: at scale 1 it is
        // 1.75 high with its centre at 0.875. It follows the rig but not the random size below.
        // EnemyHPControl also takes its radius to set damage numbers beside the body.
        o.Add(new CapsuleCollider
        {
            Center = new Vector3(0f, Height * rig.Scale * 0.5f, 0f), Radius = 0.34f * rig.Girth * rig.Scale,
            Height = Height * rig.Scale,
        });

        var model = o.Part("Model");
        // No two of a crowd are alike.
        var (height, width) = type < enemyType.BossEnemy1 ? (Rand.Range(0.9f, 1.12f), Rand.Range(0.92f, 1.14f)) : (1f, 1f);
        // Height scales all three axes and width only the two level ones: 1.1 and 0.9 on a rig of
        // scale 1 give (0.99, 1.1, 0.99). This sits on the child because EnemyHPControl squashes
        // the root and would otherwise have to reckon with it. Bosses, which must come last in the
        // enum, keep their exact size.
        model.Transform.LocalScale = new Vector3(width, 1f, width) * (rig.Scale * height);
        var figure = model.Add(new Figure
        {
            Mesh = rig.Mesh, Skeleton = rig.Skeleton, Tint = type < enemyType.BossEnemy1 ? Rigs.AnyShade(rig.Tint) : rig.Tint,
        });
        // The later steps reach the figure through this animator, so its Figure must be set here.
        enemy.anim = model.Add(new Animator { Figure = figure, Motions = EnemyMotions.Of(type) });
        model.Add(new AnimFBControl());

        enemy.typeEnemy = type;
        enemy.takeDamagePos = o.Part("Hit", new Vector3(0f, 1.15f * rig.Scale, 0f)).Transform;
        enemy.bouncingTarget = enemy.takeDamagePos;
        var shadow = o.Part("Shadow");
        // Sized by the rig's girth; FootShadow then moves it each frame to stay under the leaping
        // figure.
        shadow.Transform.LocalScale = new Vector3(0.42f * rig.Girth * rig.Scale);
        shadow.Add(new Model { Mesh = MeshNames.Shadow, Tint = Colour.Hex(0x1E1440, 0.4f), CastsShadow = false });
        shadow.Add(new FootShadow { figure = figure });
        enemy.shadowTransform = shadow.Transform;

        // Placed above the head: an ordinary enemy of scale 1 carries its reward at 1.75 + 0.55 =
        // 2.3, a boss closer, at 1.85.
        var carried = o.Part("Carried", new Vector3(0f, Height * rig.Scale + (enemy.IsBossEnemy ? 0.1f : 0.55f), 0f));
        enemy.chestKeyCarrier = carried.Add(new CarriedReward { model = carried.Add(new Model()) });

        o.Add(new EnemyHPControl());
        AddEffects(o, 0.9f * rig.Scale);
        o.Add(new EnemyItemController());
        o.Add(new EnemyCombatUnitAdapter());
        // Goes on last, when its fields are filled and its sibling components are on the root.
        o.Add(enemy);
        return o;
    }

    /// <summary>Lets it burn, freeze and crackle.</summary>
    internal static void AddEffects(SceneObject o, float height)
    {
        // One child for each effect, so that they can run side by side. All three specs loop and
        // do not end by themselves.
        var body = new Vector3(0f, height, 0f);
        o.Add(new EnemyEffectHolder
        {
            fireEffectParticle = o.Part("Fire", body).Add(new ParticleSystem { Spec = Fire }),
            IceEffectParticle = o.Part("Ice", body).Add(new ParticleSystem { Spec = Ice }),
            lightningEffectParticle = o.Part("Lightning", body).Add(new ParticleSystem { Spec = Lightning }),
        });
    }

    private static SceneObject Bomb(enemyType type, string mesh, ExplosiveEnemyBehaviour enemy, Colour spark)
    {
        var o = Build(type, mesh, enemy);
        // ExplosiveEnemyBehaviour swells the head of this figure and hides it at the burst;
        // without it the enemy would do neither.
        enemy.model = enemy.anim!.Figure;
        // The copy changes only the starting colour and leaves the shared Sparks as they are.
        enemy.torchParticle = o.Part("Torch", new Vector3(0f, 2.05f, 0f)).Add(new ParticleSystem { Spec = Sparks with { Start = spark } });
        return o;
    }

    private static SceneObject Laser()
    {
        var enemy = new LaserEnemyBehaviour { attackFrequance = 4f };
        var o = Build(enemyType.LaserEnemy, MeshNames.LaserEnemy, enemy);
        var beam = o.Part("Beam");
        beam.Add(new Model { Mesh = MeshNames.Beam, Tint = 0xFF2E88, CastsShadow = false });
        // The beam gets the figure and a point in front of its face, so Build has to come first.
        enemy.laserObject = beam.Add(new LaserBeam { figure = enemy.anim!.Figure!, eyes = new Vector3(0f, 1.45f, 0.34f) });
        // Hidden until the behaviour, which holds the beam, turns it on.
        beam.SetActive(false);
        return o;
    }

    private static SceneObject Drummer()
    {
        var enemy = new DamageBufferEnemyBehaviour { speedMultiplier = 2f };
        var o = Build(enemyType.DamageBufferEnemy, MeshNames.BufferEnemy, enemy);
        // With the root on the ring floor this lies at 0.04, just over the foot shadow at 0.03, so
        // the two discs do not share a plane.
        var zone = o.Part("Aura", new Vector3(0f, 0.04f, 0f));
        zone.Transform.LocalScale = new Vector3(1.15f);
        zone.Add(new Model { Mesh = MeshNames.Zone, Tint = Colour.Hex(0xFF5FB0, 0.6f), CastsShadow = false });
        zone.SetActive(false);
        enemy.zoneParticle = zone;
        return o;
    }

    /// <summary>Not pooled: one comes in a run.</summary>
    private static SceneObject Boss(enemyType type, string mesh, string name)
    {
        // He reaches the ropes as the camera turns to him.
        var enemy = new BossEnemyBehaviour { bossName = name, attackFrequance = 2.2f, armReach = 2.2f, introDelay = 2.6f, preRingMoveSpeedScale = 1.6f };
        var o = Figure(type, mesh, enemy);
        var figure = enemy.anim!.Figure!;
        // The ragdoll sits with the figure it drives, while its hips are a child of the root.
        // Floor and walls come from the arena plan, which bounds the fall to the ring.
        enemy.ragdoll = figure.Object.Add(new Ragdoll
        {
            Figure = figure, Hips = o.Part("Hips").Transform,
            Floor = ArenaPlan.RingFloor, Walls = ArenaPlan.RingHalf, Thickness = new Vector3(0.3f, 0.32f, 0.16f),
        });
        var ahead = new Vector3(0f, 0.9f, 1.6f);
        ParticleSystem Impact(ParticleSpec spec, Vector3 place) => o.Part("Impact", place).Add(new ParticleSystem { Spec = spec });
        // Three separate systems share the place ahead, each with its own burst; the fourth raises
        // dust near the feet.
        enemy.bossAttackParticles = [Impact(Blast, ahead), Impact(Blast, ahead), Impact(Blast, ahead), Impact(Dust, new Vector3(0f, 0.1f, 0.6f))];
        enemy.carriedChestType = ChestTypes.skull;
        return o;
    }

    /// <summary>What a frozen enemy throws when it bursts.</summary>
    public static FreezeShardControl FreezeShard()
    {
        // The component is returned rather than the object, so the caller can go straight on to
        // JumpToEnemy.
        var o = new SceneObject("Freeze shard");
        o.Transform.LocalScale = new Vector3(1.4f);
        o.Add(new Model { Mesh = MeshNames.IceShard });
        new SceneObject("Trail", o.Transform).Add(new Trail { Tint = 0x1F9BFF, Radius = 0.22f });
        return o.Add(new FreezeShardControl());
    }

    /// <summary>
    /// The first four loop at a steady rate, the last two throw a single burst. Most is never below
    /// Rate times the longest Life, for Fire 24 * 0.5 = 12 against 16, nor below Burst; keep that
    /// in mind when raising either.
    /// </summary>
    private static readonly ParticleSpec
        Fire = new()
        {
            Sprite = SparkNames.Flame, Rate = 24f, Loops = true, Radius = 0.42f, Spread = 20f,
            Speed = (0.3f, 0.9f), Life = (0.3f, 0.5f), Size = (0.5f, 0.95f), EndSize = 0.3f,
            Gravity = -3f, Tilt = 14f, Start = 0xFFC928, End = Colour.Hex(0xFF4A1F, 0.7f), IsGlow = false, Most = 16,
        },
        Ice = new()
        {
            Sprite = SparkNames.Snow, Rate = 9f, Loops = true, Radius = 0.6f, Speed = (0.1f, 0.4f), Life = (0.6f, 1f), Size = (0.22f, 0.42f),
            EndSize = 0.3f, Gravity = 0.8f, Spin = 80f, Start = 0xFFFFFF, End = Colour.Hex(0x7FD0FF, 0.2f), IsGlow = false, Most = 12,
        },
        Lightning = new()
        {
            Sprite = SparkNames.Bolt, Rate = 20f, Loops = true, Radius = 0.6f, Speed = (0.2f, 1f), Life = (0.06f, 0.16f), Size = (0.45f, 0.95f), EndSize = 0.7f,
            Start = 0xFFE14A, End = Colour.Hex(0xFFB02E, 0.8f), IsGlow = false, Most = 8,
        },
        Sparks = new()
        {
            Rate = 22f, Loops = true, Spread = 70f, Speed = (0.8f, 2f), Life = (0.15f, 0.35f), Size = (0.12f, 0.26f), EndSize = 0.02f, Gravity = 3f, Most = 12,
            End = Colour.Hex(0xF7263F, 0f),
        },
        Blast = new()
        {
            Burst = 14, Speed = (3f, 6f), Life = (0.15f, 0.3f), Size = (0.35f, 0.7f), EndSize = 0.05f, Drag = 5f, Start = 0xFFFFFF,
            End = Colour.Hex(0xFFC928, 0f), Most = 14,
        },
        Dust = new()
        {
            Burst = 26, Spread = 90f, Radius = 0.5f, Speed = (3f, 6f), Life = (0.3f, 0.6f), Size = (0.4f, 0.8f), EndSize = 0.2f, Drag = 4f, Gravity = -0.6f,
            Start = 0xD8E8FF, End = Colour.Hex(0x98CCFF, 0f), IsGlow = false, Most = 26,
        };
}
