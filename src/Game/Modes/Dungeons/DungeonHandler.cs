using System.Globalization;

namespace Korvane.Game.Modes;

/// <summary>
/// The dungeons of the menu, and what their buttons do. What is being played is static, since it travels into the dungeon's
/// own scene, where there is no handler, and back.
/// </summary>
public partial class DungeonHandler : Component, ISaveable
{
    public const string UnlockSaveKey = "lockDungeon", CheatUnlockSaveKey = "cheatDungeon";

    private static DungeonHandler? _instance;
    private static bool hasActiveDungeon, isFinishedDungeon;
    private static string? activeDungeonName;
    private static int activeDungeonLevel = 1;

    /// <summary>The dungeon and the level that was completed; its rewards are granted already.</summary>
    public static event Action<DungeonInfo, int>? OnDungeonSuccess;
    public static event Action? OnDungeonFail, OnDungeonExit;

    /// <summary>In the order of the cards.</summary>
    public List<DungeonInfo> dungeonInfos => Owned.Dungeons.Infos;

    /// <summary>Builds a card in the container.</summary>
    public Func<UiNode, Dungeon>? cardTemplate;
    public UiNode? container;
    public DungeonInfoPopUp? infoPopUp;
    public SweepPanel? sweepRewardPanel;

    /// <summary>Show the time until the next tickets.</summary>
    public Label[] timerTxt = [];
    public UiNode? dungeonPanel;

    private readonly List<Dungeon> dungeons = [];
    private int lastResetTimerDisplayedSecond = -1;
    private DungeonProgress? _progress;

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
        if (_instance != this) return;
        SaveManager.Instance?.Register(this);
        (_progress = Owned.Dungeons).Changed += RefreshCards;
        RefreshCards();
    }

    protected override void OnDisable()
    {
        SaveManager.Instance?.Unregister(this);
        _progress?.Changed -= RefreshCards;
    }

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
        Pay(card.dungeonInfo, level);
    }

    /// <summary>Takes the present level without a fight. Whoever calls has looked at the power.</summary>
    public bool SkipCurrentDungeonWithPower()
    {
        if (CurrentDungeon is not { } card || !card.CanEnter()) return false;
        var level = card.Level;
        Owned.Dungeons.Win(card.dungeonInfo);
        Pay(card.dungeonInfo, level);
        return true;
    }

    private void Pay(DungeonInfo info, int level)
    {
        try
        {
            sweepRewardPanel?.Show(info, level); // the rewards fly from it
        }
        finally
        {
            GrantRewards(info, level);
        }
    }

    public static bool TrySpendTicket(Dungeon card)
    {
        if (!card.CanEnter()) return false;
        card.SpendTicket();
        return true;
    }

    public static void IncreaseLevelStatic(Dungeon card) => card.IncreaseLevel();

    public void RefreshDungeonCard(DungeonInfo info) => Find(info.dungeonName)?.UpdateUI();

    private void RefreshCards()
    {
        foreach (var card in dungeons) card.UpdateUI();
    }

    public void RefreshDungeonsForSoftRestart()
    {
        foreach (var card in dungeons)
        {
            card.CheckDungeonUnlock();
            card.UpdateUI();
        }
    }

    protected override void Update()
    {
        ShowTimeToReset();
        if (!Developer.Pressed(Key.K)) return;
        SaveLoadManager.SetUnlocked(CheatUnlockSaveKey);
        SaveLoadManager.SetChapter(Math.Max(SaveLoadManager.GetChapter(), dungeonInfos.Max(static d => d.unlockChapterCount) - 1));
        foreach (var card in dungeons) card.AddTickets();
        RefreshDungeonsForSoftRestart();
        InGameUIMenuController.instance?.RefreshDungeonMenuLockState();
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

    // The saved section

    public void OnLoad(SaveData data)
    {
        (hasActiveDungeon, isFinishedDungeon) = (data.hasActiveDungeon, data.isFinishedDungeon);
        (activeDungeonName, activeDungeonLevel) = (data.activeDungeonName, data.activeDungeonLevel);
    }

    public void OnSave(SaveData data) => WriteActiveDungeon(data);
}
