/*
 * Passes quest reports to QuestDB and spreads out the costly work that follows. QuestUpdate only
 * changes progress in memory and marks it as unshown and unsaved; Update later redraws the panel
 * and writes the quests, each on its own timer. Pausing, quitting or disabling writes what is
 * pending at once.
 */
namespace Korvane.Game.Meta;

/// <summary>The one place to report what quests count. Deaf until the player has bought the quest talent.</summary>
public class QuestCounterInGame : Component, ISaveable
{
    private const float QuestProgressSaveDelay = 2f;

    /// <summary>A crowd of burning enemies must not write texts in every frame.</summary>
    private const float ShowInterval = 0.15f;

    private static QuestCounterInGame? _instance;

    /// <summary>What the developer key Q reports.</summary>
    public QuestType questType = QuestType.defeatEnemies;

    private float _saveIn;
    private bool hasUnsavedQuestProgress, _isShown = true;
    private float _sinceShown;

    public static QuestCounterInGame? Instance => Scene.Cached(ref _instance);

    /// <summary>
    /// Static, so it outlives this component and holds its subscribers until they unsubscribe.
    /// </summary>
    public static event Action? QuestProgressUpdated;

    public static void NotifyQuestProgressUpdated() => QuestProgressUpdated?.Invoke();

    public void QuestUpdate(QuestType type, float value, bool isAdding)
    {
        if (!QuestPanelHandler.IsQuestUnlocked()) return;
        // Also ends here without a quest database or an active quest of the type, so no redraw or
        // save is scheduled for nothing.
        if (GameManager.Instance?.questDB?.CollectQuest(type, value, isAdding, saveImmediately: false) != true) return;
        SaveManager.Instance?.RequestSketch(); // in a fight reports never pause, and a burst of them is saved once, after its last
        hasUnsavedQuestProgress = true;
        _saveIn = QuestProgressSaveDelay;
        _isShown = false;
        NotifyQuestProgressUpdated();
    }

    protected override void Update()
    {
        if (Developer.Pressed(Key.Q)) Help();
        _sinceShown += Time.RealDelta;
        // The time also runs between reports: after a quiet spell the first report shows at the
        // next Update, while a stream of them shows about every 0.15 s.
        if (!_isShown && _sinceShown >= ShowInterval)
        {
            _isShown = true;
            _sinceShown = 0f;
            QuestPanelHandler.Instance?.ResetQuestUIs();
        }
        // The countdown runs only with unsaved progress. If Flush finds no database, the flag
        // stays and the next frame tries again.
        if (hasUnsavedQuestProgress && (_saveIn -= Time.RealDelta) <= 0f) Flush();
    }

    /// <summary>For developers.</summary>
    private void Help()
    {
        if (!QuestPanelHandler.IsQuestUnlocked())
        {
            // Without the talent QuestUpdate would refuse the report below.
            SaveLoadManager.SetPurchasedTalentType(TalentType.Quest);
            QuestPanelHandler.Instance?.SetQuestPanelActive();
        }
        QuestUpdate(questType, 10f, isAdding: true);
    }

    protected override void OnEnable() => SaveManager.Instance?.Register(this);

    protected override void OnDisable()
    {
        // Written before this component leaves the save manager.
        FlushNow();
        SaveManager.Instance?.Unregister(this);
    }

    /// <summary>
    /// Nothing to take from SaveData: QuestDB loads its quests under its own key.
    /// </summary>
    public void OnLoad(SaveData data) { }

    public void OnSave(SaveData data)
    {
        // The flag stays set, so the timer still writes once more.
        if (hasUnsavedQuestProgress) GameManager.Instance?.questDB.SaveOwnedItems();
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused) FlushNow();
    }

    protected override void OnApplicationQuit() => FlushNow();

    private bool Flush()
    {
        if (!hasUnsavedQuestProgress || GameManager.Instance?.questDB is not { } quests) return false;
        // Cleared only once a database is at hand, so progress is not taken for saved without one.
        hasUnsavedQuestProgress = false;
        quests.SaveOwnedItems();
        return true;
    }

    private void FlushNow()
    {
        // Unlike the timer's Flush, this also saves the game, as there may be no later frame to do
        // it.
        if (Flush()) SaveManager.Instance?.SaveGame();
    }
}
