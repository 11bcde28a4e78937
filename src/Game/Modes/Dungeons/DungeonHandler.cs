using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>
/// The dungeons of the menu: their cards, tickets and levels. What is being played is static, since it travels into the dungeon's
/// own scene, where there is no handler, and back.
/// </summary>
public partial class DungeonHandler : Component, ISaveable
{
    public const string UnlockSaveKey = "lockDungeon", CheatUnlockSaveKey = "cheatDungeon";

    private static DungeonHandler? _instance;
    private static readonly Dictionary<string, DungeonInfo> registry = [];
    private static bool hasActiveDungeon, isFinishedDungeon;
    private static string? activeDungeonName, lastTicketResetDate;
    private static int activeDungeonLevel = 1;

    /// <summary>The dungeon and the level that was completed; its rewards are granted already.</summary>
    public static event Action<DungeonInfo, int>? OnDungeonSuccess;
    public static event Action? OnDungeonFail, OnDungeonExit;

    /// <summary>In the order of the cards.</summary>
    public List<DungeonInfo> dungeonInfos = [];

    /// <summary>Builds a card in the container.</summary>
    public Func<UiNode, Dungeon>? cardTemplate;
    public UiNode? container;
    public DungeonInfoPopUp? infoPopUp;
    public SweepPanel? sweepRewardPanel;

    /// <summary>Show the time until the next tickets.</summary>
    public Label[] timerTxt = [];
    public UiNode? dungeonPanel;

    private readonly List<Dungeon> dungeons = [];
    private DateTime lastRuntimeResetCheckDate;
    private int lastResetTimerDisplayedSecond = -1;
    private bool isSaveLoaded;

    /// <summary>A dungeon was chosen; <see cref="CurrentDungeon"/> is its card.</summary>
    public event Action? OnDungeonEnter;

    /// <summary>None outside the menu's scene.</summary>
    public static DungeonHandler? instance => _instance.Live();
    public static DungeonHandler? GetInstance() => instance;

    public IReadOnlyList<Dungeon> Dungeons => dungeons;
    public Dungeon? CurrentDungeon { get; set; }
    public bool IsDungeonActivated => dungeonPanel is { Object.ActiveInHierarchy: true };

    /// <summary>One that its chapter has opened and for which there is a ticket.</summary>
    public bool HasEnterableDungeon()
    {
        foreach (var card in dungeons)
            if (card.IsUnlocked && card.CanEnter()) return true;
        return false;
    }

    protected override void OnCreate()
    {
        if (instance is { } other && other != this)
        {
            Object.Destroy();
            return;
        }
        _instance = this;
        foreach (var info in dungeonInfos) registry[info.dungeonName] = info;
        if (cardTemplate is null || container is null) return;
        foreach (var info in dungeonInfos)
        {
            var card = cardTemplate(container);
            card.Setup(info);
            dungeons.Add(card);
        }
    }

    protected override void OnEnable()
    {
        if (_instance == this) SaveManager.Instance?.Register(this);
    }

    protected override void OnDisable() => SaveManager.Instance?.Unregister(this);

    protected override void OnDestroy()
    {
        if (_instance == this) _instance = null;
    }

    protected override void Start()
    {
        if (HandleShowPanelOnStart()) StartRoutine(ShowPanel());
    }

    /// <summary>Whoever comes back from a dungeon finds its pop-up open.</summary>
    private bool HandleShowPanelOnStart()
    {
        var returns = hasActiveDungeon && isFinishedDungeon;
        if (returns && Find(activeDungeonName) is { } card) SelectDungeon(card);
        // Entered and never left through its result: the game was closed inside, which costs nothing.
        if (hasActiveDungeon || isFinishedDungeon) ClearActiveDungeon();
        return returns;
    }

    private static IEnumerator<Wait> ShowPanel()
    {
        yield return default;
        InGameUIMenuController.instance?.ActivateDungeon();
    }

    private Dungeon? Find(string? name) => dungeons.Find(card => card.dungeonInfo.dungeonName == name);

    public void SelectDungeon(Dungeon card)
    {
        CurrentDungeon = card;
        infoPopUp?.OpenPopUp(card);
    }

    /// <summary>For whoever earned one. The card that he chose may have gone with its scene, so it is looked up again.</summary>
    public void AddTicket(DungeonInfo info)
    {
        if (Find(info.dungeonName) is not { } card) return;
        card.AddTickets();
        SelectDungeon(card);
    }

    /// <summary>Entering costs nothing; a win takes the ticket.</summary>
    public void Enter()
    {
        if (CurrentDungeon is { TicketCount: > 0 }) EnterFromRewarded();
    }

    public void EnterFromRewarded()
    {
        if (CurrentDungeon is not { } card) return;
        SaveActiveDungeon(card.dungeonInfo.dungeonName, card.Level);
        OnDungeonEnter?.Invoke();
    }

    /// <summary>Pays a level that was won before, for a ticket.</summary>
    public void Sweep(int level)
    {
        if (CurrentDungeon is not { } card || !TrySpendTicket(card)) return;
        sweepRewardPanel?.Show(card.dungeonInfo, level);
        GrantRewards(card.dungeonInfo, level);
    }

    /// <summary>Takes the present level without a fight. Whoever calls has looked at the power.</summary>
    public bool SkipCurrentDungeonWithPower()
    {
        if (CurrentDungeon is not { } card || !TrySpendTicket(card)) return false;
        var level = card.Level;
        card.IncreaseLevel();
        sweepRewardPanel?.Show(card.dungeonInfo, level);
        GrantRewards(card.dungeonInfo, level);
        return true;
    }

    public static bool TrySpendTicket(Dungeon card)
    {
        if (!card.CanEnter()) return false;
        card.SpendTicket();
        return true;
    }

    public static void IncreaseLevelStatic(Dungeon card) => card.IncreaseLevel();

    public void RefreshDungeonCard(DungeonInfo info) => Find(info.dungeonName)?.UpdateUI();

    public void RefreshDungeonsForSoftRestart()
    {
        foreach (var card in dungeons)
        {
            card.CheckDungeonUnlock();
            card.UpdateUI();
        }
    }

    // Tickets of the day

    protected override void Update()
    {
        ShowTimeToReset();
        CheckDailyResetDateChanged();
        if (!Developer.Pressed(Key.K)) return;
        SaveLoadManager.SetUnlocked(CheatUnlockSaveKey);
        SaveLoadManager.SetChapter(Math.Max(SaveLoadManager.GetChapter(), dungeonInfos.Max(static d => d.unlockChapterCount) - 1));
        foreach (var card in dungeons) card.AddTickets();
        RefreshDungeonsForSoftRestart();
        InGameUIMenuController.instance?.RefreshDungeonMenuLockState();
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (!paused) CheckDailyResetDateChanged();
    }

    private void ShowTimeToReset()
    {
        if (!IsDungeonActivated) return;
        var now = Clock.LocalNow;
        var second = (int)now.TimeOfDay.TotalSeconds;
        if (second == lastResetTimerDisplayedSecond) return;
        lastResetTimerDisplayedSecond = second;
        var left = now.Date.AddDays(1) - now;
        var text = string.Create(CultureInfo.InvariantCulture, $"{left.Hours:00}:{left.Minutes:00}:{left.Seconds:00}");
        foreach (var label in timerTxt) label.Text = text;
    }

    public void CheckDailyResetDateChanged()
    {
        if (!isSaveLoaded || Clock.LocalNow.Date == lastRuntimeResetCheckDate) return;
        lastRuntimeResetCheckDate = Clock.LocalNow.Date;
        TryDailyTicketReset();
    }

    /// <summary>Also the one place where the caps of the day's advertisements begin anew. A clock that was set back changes nothing.</summary>
    public void TryDailyTicketReset()
    {
        var today = Clock.LocalNow.Date;
        if (today <= LoadLastResetDate()) return;
        foreach (var card in dungeons) card.SetDungeonData(card.dungeonInfo.maximumTicketCount, card.Level);
        SaveLastResetDate(today);
        GameManager.Instance?.ResetAllRewardsPerDay();
    }

    public static DateTime LoadLastResetDate() => ResetDates.Read(lastTicketResetDate) ?? DateTime.MinValue;

    public static void SaveLastResetDate(DateTime date)
    {
        lastTicketResetDate = ResetDates.Write(date);
        SaveManager.Instance?.RequestSaveAtOnce(); // together with what begins anew
    }

    // The saved section

    public void OnLoad(SaveData data)
    {
        (hasActiveDungeon, isFinishedDungeon) = (data.hasActiveDungeon, data.isFinishedDungeon);
        (activeDungeonName, activeDungeonLevel, lastTicketResetDate) = (data.activeDungeonName, data.activeDungeonLevel, data.lastTicketResetDate);
        foreach (var card in dungeons)
        {
            if (data.dungeons?.Find(saved => saved?.dungeonName == card.dungeonInfo.dungeonName) is { } entry)
                card.SetDungeonData(Math.Max(0, entry.ticketCount), Math.Max(1, entry.dungeonLevel));
            else card.SetDungeonData(card.dungeonInfo.maximumTicketCount, 1);
        }
        TryDailyTicketReset();
        SaveManager.Instance?.RequestSaveAfterMutation(); // the save asks for this section only from now on
        lastRuntimeResetCheckDate = Clock.LocalNow.Date;
        isSaveLoaded = true;
    }

    public void OnSave(SaveData data)
    {
        WriteActiveDungeon(data);
        data.dungeons = dungeons.ConvertAll(static card =>
            new DungeonSaveData { dungeonName = card.dungeonInfo.dungeonName, ticketCount = card.TicketCount, dungeonLevel = card.Level });
    }
}
