namespace Korvane.Game.Heroes;

/// <summary>
/// A battle for one stage of the conquest. The heroes take their places, then the enemies come in waves until one side has fallen.
/// A win is in the save from the blow that decides it; a loss costs nothing and pays a little.
/// </summary>
public class HeroBattle : Component
{
    public enum Phase { Lineup, Fight, Won, Lost }

    public const string SceneName = "Hero Arena";

    private const string FatigueKey = "HeroFoesFatigue";

    /// <summary>
    /// A lost battle tires the enemies of its stage: by so much if nearly all fell, and never beyond the end. So no stage is a wall,
    /// whomever chance has sent to the player.
    /// </summary>
    private const float FatigueOfDefeat = 0.07f, MostFatigue = 0.5f;

    /// <summary>
    /// Enemies count when they are so near, and the first of them wakes the heroes: a skill that is spent on someone far away would be
    /// wasted.
    /// </summary>
    private const float Near = 7.5f;
    private const float BetweenArrivals = 0.28f;

    /// <summary>The next wave comes when so much of the last one is left.</summary>
    private const float LeftOver = 0.2f;

    private static readonly Vector3[] Places = [new(0f, 0f, -2.6f), new(-1.75f, 0f, -3.9f), new(1.75f, 0f, -3.9f)];

    private static readonly string[] RaisedStats = [HeroStatIds.Damage, HeroStatIds.CritChance, HeroStatIds.CritDamage];

    private static bool _returns;
    private readonly List<HeroCombatController> _heroes = [];
    private readonly List<EnemyHealthController> _foes = [], _approaching = [];
    private readonly Queue<HeroFoe> _coming = new();
    private float _nextArrival;
    private int _waveSize, _fallenOfWave, _fallen;

    /// <summary>A battle that the program's end cuts short counts as lost.</summary>
    private OwedReward? _owed;

    public required HeroDatabaseSO database;

    /// <summary>Builds a hero at a place, idle and facing the enemies.</summary>
    public required Func<HeroData, int, HeroCombatController> heroTemplate;
    public required Func<HeroFoe, float, EnemyHealthController> foeTemplate;

    public event Action? PartyChanged, Started;
    public event Action<EnemyHealthController>? FoeCame;

    /// <summary>Won or lost, and what was paid.</summary>
    public event Action<bool>? Ended;

    /// <summary>Whether the player comes from a battle, so that the conquest may open again. It is true for the first who asks.</summary>
    public static bool TakeReturn()
    {
        var returns = _returns;
        _returns = false;
        return returns;
    }

    /// <summary>The present one of the conquest, unless somebody gives it another before it begins.</summary>
    public HeroStage Stage { get; set; } = HeroStageTable.Get(1);
    public HeroParty Party { get; private set; } = null!; // from its creation on
    public Phase State { get; private set; }

    /// <summary>Counted from 1; 0 before the first.</summary>
    public int Wave { get; private set; }
    /// <summary>What the battle has paid, once it is over.</summary>
    public int EarnedTokens { get; private set; }

    /// <summary>For each hero who fought.</summary>
    public int EarnedShards { get; private set; }

    /// <summary>Who has joined by this victory.</summary>
    public HeroData? Newcomer { get; private set; }

    public IReadOnlyList<HeroCombatController> Heroes => _heroes;
    public IReadOnlyList<EnemyHealthController> Foes => _foes;

    /// <summary>From the fight tab. The battle is for the present stage.</summary>
    public static void Enter() => InGameUI.instance?.ChangeScene(SceneName);

    protected override void OnCreate()
    {
        Stage = HeroStageTable.Get(SaveLoadManager.GetHeroStage());
        Stage = Stage with { Strength = Stage.Strength * (1f - SavePrefs.GetFloat(FatigueKey)) };
        Party = new HeroParty(database);
    }

    protected override void OnEnable() => CharacterCapsule.FieldHalfWidth = HeroCauseway.HalfWidth;
    protected override void OnDisable() => CharacterCapsule.FieldHalfWidth = float.PositiveInfinity;
    protected override void Start() => PlaceHeroes();

    /// <summary>Before the fight: takes a hero in or sends him home. False when he has to stay where he is.</summary>
    public bool ToggleHero(HeroData hero)
    {
        if (State != Phase.Lineup || !Party.Toggle(hero)) return false;
        PlaceHeroes();
        return true;
    }

    private void PlaceHeroes()
    {
        foreach (var hero in _heroes) hero.Object.Destroy();
        _heroes.Clear();
        for (var i = 0; i < Party.Chosen.Count; i++)
        {
            var data = Party.Chosen[i];
            var hero = heroTemplate(data, HeroParty.ProgressOf(data)?.currentStar ?? 0);
            hero.Transform.Position = Places[i];
            hero.Initialize(data);
            Raise(hero, data);
            hero.healthController!.Died += OnHeroDied;
            _heroes.Add(hero);
        }
        PartyChanged?.Invoke();
    }

    /// <summary>The brain reads the designed values; what the player has paid for comes on top.</summary>
    private void Raise(HeroCombatController hero, HeroData data)
    {
        foreach (var stat in RaisedStats)
            hero.statModifierController!.AddModifier(stat, HeroStrength.FightingValue(database, data, stat) - (data.baseStats?.GetStat(stat)?.baseValue ?? 0f),
                HeroStatModifierType.Additive, float.PositiveInfinity, "raised");
        hero.healthController!.Initialize(HeroStrength.FightingValue(database, data, HeroStatIds.Health));
    }

    public void Begin()
    {
        if (State != Phase.Lineup || _heroes.Count == 0) return;
        State = Phase.Fight;
        _owed = OwedRewards.Add(1f, _ => End(isWon: false), _ => ForeseeDefeat());
        Started?.Invoke();
        NextWave();
    }

    private void NextWave()
    {
        _coming.Clear();
        _waveSize = _fallenOfWave = 0;
        foreach (var (foe, count) in Stage.Waves[Wave].Foes)
            for (var i = 0; i < count; i++) _coming.Enqueue(foe);
        _waveSize = _coming.Count;
        Wave++;
    }

    protected override void Update()
    {
        if (State != Phase.Fight) return;
        _nextArrival -= Time.Delta;
        if (_coming.Count > 0 && _nextArrival <= 0f)
        {
            _nextArrival = BetweenArrivals;
            Bring(_coming.Dequeue());
        }
        for (var i = _approaching.Count - 1; i >= 0; i--)
        {
            var foe = _approaching[i];
            if (FindNearest(foe.Transform.Position) is not { } hero) break;
            if (!CombatDistanceUtility.IsWithin(hero.Transform.Position, foe.Transform.Position, Near))
            {
                foe.movementController!.MoveTowards(hero.Transform.Position);
                continue;
            }
            foe.Enabled = foe.combatController!.Enabled = true;
            _approaching.RemoveAt(i);
            foreach (var sleeper in _heroes) sleeper.Enabled = sleeper.IsAlive;
        }
        if (_coming.Count == 0 && Wave < Stage.Waves.Length && _waveSize - _fallenOfWave <= _waveSize * LeftOver) NextWave();
    }

    private void Bring(HeroFoe kind)
    {
        var foe = foeTemplate(kind, Stage.Strength);
        foe.Transform.Position = new Vector3(Rand.Range(-1.9f, 1.9f), 0f, HeroCauseway.HalfLength + 0.4f);
        foe.Transform.Rotation = Geometry.Yaw(180f);
        foe.Died += OnFoeDied;
        foe.Enabled = foe.combatController!.Enabled = false;
        _foes.Add(foe);
        _approaching.Add(foe);
        FoeCame?.Invoke(foe);
    }

    private HeroCombatController? FindNearest(Vector3 place)
    {
        HeroCombatController? nearest = null;
        foreach (var hero in _heroes)
            if (hero.IsAlive && (nearest is null
                || Vector3.DistanceSquared(hero.Transform.Position, place) < Vector3.DistanceSquared(nearest.Transform.Position, place))) nearest = hero;
        return nearest;
    }

    private void OnFoeDied(EnemyHealthController foe)
    {
        _foes.Remove(foe);
        _fallenOfWave++;
        _fallen++;
        SaveManager.Instance?.RequestSketch();
        if (_foes.Count + _coming.Count == 0 && Wave == Stage.Waves.Length) End(isWon: true);
    }

    /// <summary>His brain would fight on.</summary>
    private void OnHeroDied(HeroHealthController health)
    {
        Rest(health.Get<HeroCombatController>()!);
        if (_heroes.TrueForAll(static h => !h.IsAlive)) End(isWon: false);
    }

    private static void Rest(HeroCombatController hero)
    {
        hero.Enabled = false;
        hero.MovementController?.Stop();
    }

    /// <summary>Also leaves a battle that is still undecided, which then counts as lost.</summary>
    public void Leave()
    {
        if (State == Phase.Fight) End(isWon: false);
        _returns = true;
        InGameUI.instance?.LoadFightScene();
    }

    /// <summary>Only the first outcome counts: the last hero and the last enemy may fall by one blow.</summary>
    private void End(bool isWon)
    {
        if (State != Phase.Fight) return;
        State = isWon ? Phase.Won : Phase.Lost;
        CurrentRun.Instance?.TryDecide(isWon ? RunOutcome.Won : RunOutcome.Lost);
        _owed?.Cancel();
        EarnedTokens = isWon ? Stage.Tokens : Stage.TokensForDefeat(_fallen);
        EarnedShards = isWon ? Stage.Shards : Stage.ShardsForDefeat(_fallen);
        Pay(isWon);
        foreach (var hero in _heroes) Rest(hero);
        Ended?.Invoke(isWon);
    }

    private IEnumerable<string?> Fighters => _heroes.Select(static hero => hero.HeroData?.basicInfo?.heroID);
    private float FatigueAfterDefeat => Math.Min(MostFatigue, SavePrefs.GetFloat(FatigueKey) + FatigueOfDefeat * _fallen / Stage.Crowd);

    private void ForeseeDefeat()
    {
        OwedRewards.Foresee(Stage.TokensForDefeat(_fallen), CurrencyTypes.HeroExpToken);
        Owned.Heroes.ForeseeShards(Fighters, Stage.ShardsForDefeat(_fallen));
        SavePrefs.SetFloat(FatigueKey, FatigueAfterDefeat);
    }

    /// <summary>All reaches the file together.</summary>
    private void Pay(bool isWon)
    {
        foreach (var id in Fighters) Owned.Heroes.Find(id)?.currentShardAmount += EarnedShards;
        SavePrefs.SetFloat(FatigueKey, isWon ? 0f : FatigueAfterDefeat);
        if (isWon)
        {
            foreach (var friend in HeroStageTable.Friends) Meet(friend.Stage, friend.Hero);
            SaveLoadManager.SetHeroStage(Stage.Number + 1, saveImmediately: false);
            SaveLoadManager.SetChestValue(ChestTypes.heroChest, SaveLoadManager.GetChestValue(ChestTypes.heroChest) + Stage.Keys);
        }
        CurrenciesHandler.GetInstance()?.UpdateCurrency((long)EarnedTokens, CurrencyTypes.HeroExpToken);
        Owned.Heroes.NotifyChanged();
        SaveManager.Instance?.SaveGame();
    }

    /// <summary>Who won his stage before there were friends meets them now.</summary>
    private void Meet(int stage, string id)
    {
        if (Stage.Number < stage || Newcomer is not null || Owned.Heroes.FindOrAdd(id) is not { } friend) return;
        if (!friend.isUnlocked)
        {
            friend.isUnlocked = true;
            Newcomer = database.GetHero(id);
        }
        else if (Stage.Number == stage) friend.currentShardAmount += HeroStageTable.ShardsOfFriend;
    }
}
