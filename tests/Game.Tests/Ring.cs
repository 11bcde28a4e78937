/*
 * Builds a small fight for tests: a fighter with known stats, and enemies that record blows
 * instead of suffering them. The constructor loads a save, builds the scene and the fighter, lets
 * half a second pass and starts a dungeon run. A test then places enemies with Put, changes item
 * effects with Give, runs the loop and reads what each Target has noted. The world belongs to the
 * Ring and ends with its Dispose.
 */
namespace Korvane.Tests;

/// <summary>The fighter in an empty ring, with a run under way and plain stats. Enemies stand where a test puts them.</summary>
public sealed class Ring : IDisposable
{
    private readonly TestWorld _world = new();

    public Ring(int extraArms = 0, float extraArmsFromItems = 0f)
    {
        // The save has to be loaded before the arm count is set, and both come before the scene is
        // built, so that the parts of the game find the count when they start.
        TestWorld.LoadSave();
        SaveLoadManager.SetExtraArmCount(extraArms);
        var db = new PlayerDB();
        // The position in Base becomes the number of the stat, so its order must follow
        // PlayerStatType. Index 5, for example, holds the 200 hit points.
        db.allPlayers.Add(new PlayerDB.Player { playerStats = [
            .. Base.Select((value, i) => new PlayerDB.PlayerStat { statType = (PlayerStatType)i, statStartValue = value })] });
        Scene.Build(() =>
        {
            var game = new SceneObject("Game");
            game.Add(new GameManager { playerDB = db });
            game.Add<ActiveSkillUpgradeSystem>();
            game.Add<ItemsBonusInGame>().specialEffectFromTestScene[(int)ItemSpecialEffect.extraArm] = extraArmsFromItems;
            game.Add(new InGameUI { kind = RunKind.Dungeon });
            return game;
        });
        FighterTemplate.Build();
        Loop.Run(0.5f);
        InGameUI.instance!.StartDungeon();
    }

    /// <summary>By the number of the stat: damage 10, range 4, a volley a second, no chance of a critical hit, 200 hit points.</summary>
    public static readonly float[] Base = [10f, 4f, 1f, 0f, 2f, 200f, 0f, 0f, 1f, 0f, 0f, 0f];

    public PlayerBehaviour Player => PlayerBehaviour.Instance!;
    public PlayerStatController Stats => PlayerStatController.instance!;
    public HpBehaviour Hp => HpBehaviour.Instance!;
    public GameManager Game => GameManager.Instance!;
    public List<string> Log => _world.Log;

    /// <summary>
    /// Replaces the earlier value of the effect instead of adding to it. The order counts: the
    /// value is written first, then the bonuses are gathered, and the stats fetch them last;
    /// otherwise the stats would still hold the old bonus.
    /// </summary>
    public void Give(ItemSpecialEffect effect, float value)
    {
        ItemsBonusInGame.Instance!.specialEffectFromTestScene[(int)effect] = value;
        ItemsBonusInGame.Instance.GetAllBonuses();
        Stats.GetItemBonuses();
    }

    public static Target Put(float x, float z, float hp = 100f)
    {
        var o = new SceneObject("Target") { Layer = Layers.Enemy };
        o.Transform.Position = new Vector3(x, 0f, z);
        // The centre at 0.9 and the height of 1.8 make the capsule reach from the ground to 1.8,
        // so the target stands on the floor at any x and z.
        o.Add(new CapsuleCollider { Center = new Vector3(0f, 0.9f, 0f), Radius = 0.3f, Height = 1.8f });
        return o.Add(new Target { CurrentHp = hp });
    }

    public void Dispose() => _world.Dispose();
}

/// <summary>An enemy that only remembers what was done to it.</summary>
public sealed class Target : Component, IEnemy, IEnemyHealth, IStatusEffectTarget
{
    public readonly List<(float Damage, bool IsCrit, EffectType Effect)> Hits = [];
    public readonly HashSet<EffectType> Effects = [];
    public float Pushed;

    /// <summary>
    /// Blows do not lower this, so each one is judged against the full amount. With 100 hit points
    /// a blow of 100 is a last hit and one of 99 is not, however many came before.
    /// </summary>
    public float CurrentHp { get; set; }
    public int MaxHp => 1000;
    public bool IsLastHit(float value) => value >= CurrentHp;
    public bool IsLifeStealActive(float value) => IsLastHit(value);
    /// <summary>
    /// The effect is noted with the hit but does not enter Effects, which TakeDamageOnlyEffect
    /// fills. A burning blow alone therefore leaves IsUnderBurnEffect false.
    /// </summary>
    public void TakeDamage(float damage, bool isCrit, EffectTypeDuration typeEffect) => Hits.Add((damage, isCrit, typeEffect.typeEffect));
    public void TakeDamage(float damage, bool isCrit, bool playregularhit) => Hits.Add((damage, isCrit, EffectType.none));
    public void TakeDamageOnlyEffect(EffectTypeDuration typeEffect) => Effects.Add(typeEffect.typeEffect);
    /// <summary>
    /// Adds up the strength of the pushes and drops their direction, so two opposite pushes of 1
    /// give 2.
    /// </summary>
    public void AddForce(Vector3 direction, float force) => Pushed += force;
    public bool IsUnderBurnEffect() => Effects.Contains(EffectType.fire);
    public bool IsUnderFreezEffect() => Effects.Contains(EffectType.ice);
    public bool IsUnderLightningEffect() => Effects.Contains(EffectType.lightning);
    public void DeactivateEffect(EffectType type) => Effects.Remove(type);
    /// <summary>
    /// Stays true after a deadly blow, so the target can be hit again.
    /// </summary>
    public bool IsAlive() => true;
    public SceneObject GetSceneObject() => Object;
    public Transform GetTDPos() => Transform;

    /// <summary>
    /// From here on calls leave no trace. Damage that arrives through the knockback overload or
    /// TakeDamageFromEffect does not show up in Hits.
    /// </summary>
    public void AttackCompleted() { }
    public void TakeDamage(Vector3 directionKnockback, float damage) { }
    public void VoidEffect() { }
    public void Die() { }
    public void StartEnemy(float hp, float damage) { }
    public void StartEnemyForSkillTestScene(float hp, float damage, bool isMove) { }
    public void Freeze(bool slowStarted) { }
    public void StunActive() { }
    public bool IsElitEnemy() => false;
    public void TakeDamageFromEffect(float damage) { }
    public void SetIceEffectActive(bool isActive) { }
}
