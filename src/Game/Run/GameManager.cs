namespace Korvane.Game.Run;

/// <summary>Rewarded advertisements with a daily cap. The names are part of stored keys.</summary>
public enum RewardedType
{
    claimx2Fail, claimAllSelectables, claimFreeShopGem, claimPetGemButton1, claimPetGemButton2, claimDungeon1, claimDungeon2,
    claimDungeon3, claimNoEnergyReward, claimDungeon4, claimGemRingStar,
}

/// <summary>
/// Hub of a fight's scene: the designer databases, the switch that stops the fight, the caps of the day and the drops of the run.
/// A new scene brings a new one, and with it a fresh run.
/// </summary>
public partial class GameManager : Component
{
    private const string FirstLaunchFlag = "tutoFirst";

    private static GameManager? _instance;
    private readonly Collider[] _enemiesInRing = new Collider[32];
    private SceneLightController? _lightController;
    private RingCameraController? _ringCameraController;
    private PlayerItemHandler? _playerCostume;

    public static string UnlockPetKey => "petUnlockKey";
    public static string EnergyPanelUnlockKey => "energyPanelUnlockKey";
    public static string ShopPanelUnlockKey => "shopPanelUnlockKey";

    /// <summary>Raised when the daily counters begin anew.</summary>
    public static event Action? OnDailyReset;

    public static GameManager? Instance => Scene.Cached(ref _instance);

    public bool isDungeonScene;

    /// <summary>Radius of the arena; whoever is thrown far beyond it is out.</summary>
    public float rangeCheckEnemy = 20f;
    public int maskEnemy = Physics.Mask(Layers.Enemy);

    public ItemDB itemDB => Owned.Items.Catalogue;
    public StatDB statDB = OfferTable.Create();
    public WaveDB waveDB = WaveTable.Create();
    public EnemyDB enemyDB = EnemyTable.Create();
    public PlayerDB playerDB = PlayerStatTable.Create();
    public RoomPurchaseDB roomDB = RoomTable.Create();
    public TalentDB talentDB = TalentTable.Create();
    public PellowickTalentDB pellyTalentDB = TalentLadderTable.Create();
    public QuestDB questDB = QuestTable.Create();

    /// <summary>Raised on every punch that hits.</summary>
    public Action? punchCounterAction;

    /// <summary>Raised when the fight stops or goes on; <see cref="IsGameStopped"/> tells which.</summary>
    public event Action? stopAction;

    public bool IsGameStopped { get; private set; }

    public InGameUI? GetInGameUI => InGameUI.instance;
    public RingCameraController? ringCameraController => Scene.Cached(ref _ringCameraController);
    public PlayerItemHandler? playerCostume => Scene.Cached(ref _playerCostume);
    private SceneLightController? Lights => Scene.Cached(ref _lightController);

    protected override void OnCreate()
    {
        if (!SaveLoadManager.GetTutorial(FirstLaunchFlag))
        {
            SaveLoadManager.SetMaxSkillCount(-1);
            playerDB.allRoomStats.Clear();
            questDB.ResetAllCollectedQuestTargets();
            SaveLoadManager.SetTutorial(FirstLaunchFlag, 1);
        }
        SaveLoadManager.SyncSkillSlotCountWithChapter();
        SaveLoadManager.SyncFakeLevelWithChapter();
        ResetBuild();
        playerDB.GetSavedStats();
        pellyTalentDB.GetSavedPrizes();
        questDB.GetAllQuestData();
        SaveLoadManager.SetPunchCount(0);

        if (_instance.Live() is { } other && other != this) Object.Destroy();
        else _instance = this;
    }

    protected override void OnEnable() => OrvantaCore.onRemoteConfigLoaded += HandleRemoteConfigLoaded;
    protected override void OnDisable() => OrvantaCore.onRemoteConfigLoaded -= HandleRemoteConfigLoaded;
    protected override void Start() => HandleRemoteConfigLoaded();

    private void HandleRemoteConfigLoaded() => RemoteHelper.GetInstance().ApplyDropChances(this);

    public void StopGame() => SetStopped(true);
    public void StartGame() => SetStopped(false);

    private void SetStopped(bool stopped)
    {
        if (IsGameStopped == stopped) return;
        IsGameStopped = stopped;
        stopAction?.Invoke();
    }

    /// <summary>
    /// Prepares the next run in the same scene. Clears the stop flag without a word: the components that keep
    /// a copy of it are reset by the run screen.
    /// </summary>
    public void ResetRunStateForSoftRestart()
    {
        if (GameSpeedController.Instance is { } speed) speed.ResetTimeScale();
        else GameSpeedController.SetSceneTimeScale(1f);
        IsGameStopped = false;
        ResetBuild();
        SaveLoadManager.SetPunchCount(0);
        ResetRunDrops();
    }

    private void ResetBuild()
    {
        statDB.ResetOwnedSkills();
        statDB.ResetOwnedActiveUpgrades();
        statDB.ResetPasiveStatLevel();
    }

    public void AddSkillToTheList(SkillType skillType, CardRarity rarity, SkillUpgradeType upgradeStat)
    {
        var isNew = !Owns(skillType);
        statDB.AddSkillToOwned(skillType, rarity, upgradeStat);
        if (isNew) SpawnNewSkill(skillType);
    }

    public void AddSkillToTheList(SkillType skillType, StatDB.SkillUpgradeStatSaver? upgradeStat)
    {
        var isNew = !Owns(skillType);
        statDB.AddSkillToOwned(skillType, upgradeStat);
        if (isNew) SpawnNewSkill(skillType);
    }

    private bool Owns(SkillType skillType) => statDB.GetOwnedSkill(skillType) is not null;

    private void SpawnNewSkill(SkillType skillType)
    {
        if (!Owns(skillType)) return; // it was refused
        // These change the punches of the fighter and are part of his scene.
        if (skillType is SkillType.skill8_FirePunch or SkillType.skill9_IcePunch or SkillType.skill10_LightningPunch
            or SkillType.skill11_BouncingPunch or SkillType.skill13_RicochetPunch) return;
        SkillStarter.Instance?.SkillSpawn(skillType);
    }

    /// <summary>Colliders within the range of the ring's middle. The next call overwrites the result.</summary>
    public Collider[] GetEnemiesInRing(float range, out int count)
    {
        count = Physics.OverlapSphere(Transform.Position, range, _enemiesInRing, maskEnemy);
        return _enemiesInRing;
    }

    public void LightsActivity(bool isActive)
    {
        if (isActive) Lights?.LightsOn();
        else Lights?.LightsOff();
    }

    public void SetTalentMenuLight(bool isActive) => Lights?.SetTalentMenuLight(isActive);
    public void SetBossLight(bool isActive) => Lights?.SetBossLight(isActive);

    public void LoadDungeon(string? nameDungeon)
    {
        if (string.IsNullOrWhiteSpace(nameDungeon)) return;
        if (GetInGameUI is { } screen) screen.ChangeScene(nameDungeon);
        else if (Transition.Instance is { } overlay) overlay.PlayOn(() => Scene.Load(nameDungeon));
        else Scene.Load(nameDungeon);
    }
}
