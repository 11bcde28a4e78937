using System.Globalization;

namespace Korvane.Game.Skills;

/// <summary>
/// The skill bar of a run. It shows the owned skills and casts each as soon as it is ready and an enemy is near; there is no
/// casting by hand. A cooldown begins when the skill reports that it is through, not at the cast.
/// </summary>
public class PlayerStatSkillUIControl : Component, IRunReset
{
    /// <summary>Enemies a little outside the fighter's reach already wake the skills.</summary>
    private const float SkillAutoActivationRangeRatio = 1.1f;

    private static readonly PlayerStatType[] ShownStats =
        [PlayerStatType.damage, PlayerStatType.maxhp, PlayerStatType.rate, PlayerStatType.range, PlayerStatType.critchance, PlayerStatType.critDamage];

    private static PlayerStatSkillUIControl? _instance;

    public UiNode? panelObje;

    /// <summary>Opens the fighter's stats beside the skills.</summary>
    public SceneObject? hideShowButton;
    public List<SkillUIBehaviour> allSkillUi = [];
    public List<StatSlotBehaviour> allStatSlotes = [];
    public SceneObject[] showObjects = [];
    public UiNode? showIcon, hideIcon, miniquestPanel;

    private GameManager? _gm;
    private bool _isGameStopped, _isShowingPanel;

    public static PlayerStatSkillUIControl? Instance => Scene.Cached(ref _instance);

    private static bool IsDungeonGame => GameManager.Instance is { isDungeonScene: true };
    private static bool IsDungeonScene => IsDungeonGame || CurrentRun.Instance is { Kind: RunKind.Dungeon };
    private static bool IsRunLive => CurrentRun.Instance is { IsFightOn: true };

    protected override void OnCreate()
    {
        _instance = this;
        foreach (var slot in allSkillUi) slot.Clear();
        ShowPanel(false);
    }

    protected override void Start()
    {
        if ((_gm = GameManager.Instance) is { } gm) gm.stopAction += CheckGameStop;
        CheckGameStop();
        SetExpandedContentVisible(false);
        GetSelectedSkills();
        ShowNewSlot();
        Invoke(nameof(ShowStats), ShowStats, 0.25f);
    }

    protected override void OnDestroy()
    {
        if (_gm.Live() is { } gm) gm.stopAction -= CheckGameStop;
    }

    private void CheckGameStop() => _isGameStopped = GameManager.Instance?.IsGameStopped == true;

    protected override void Update()
    {
        if (_isGameStopped || !IsRunLive) return;
        foreach (var slot in allSkillUi) slot.Tick(Time.Delta);
        AutoUseReadySkills();
    }

    /// <summary>Casts every ready skill while an enemy is near. Also asked at every punch.</summary>
    public void AutoUseReadySkills()
    {
        if (!HasReadySkill() || !IsEnemyNear()) return;
        foreach (var slot in allSkillUi)
        {
            if (!slot.IsReady) continue;
            slot.StartCast();
            SkillBehaviour.Find(slot.typeSkill)?.StartAbility();
        }
    }

    private bool HasReadySkill()
    {
        foreach (var slot in allSkillUi)
            if (slot.IsReady) return true;
        return false;
    }

    private static bool IsEnemyNear()
    {
        if (GameManager.Instance is not { } gm) return true;
        gm.GetEnemiesInRing((PlayerStatController.instance?.Range ?? 0f) * SkillAutoActivationRangeRatio, out var count);
        return count > 0;
    }

    private SkillUIBehaviour? FindSlot(SkillType type)
    {
        foreach (var slot in allSkillUi)
            if (slot.isSelected && slot.typeSkill == type) return slot;
        return null;
    }

    /// <summary>A skill is through: its cooldown begins.</summary>
    public void SkillUsed(SkillType type) => FindSlot(type)?.StartCooldown();

    /// <summary>Shows how long the skill still works.</summary>
    public void StartReverseFill(SkillType type, float time) => FindSlot(type)?.ShowActiveTime(time);

    /// <summary>Fills the slots from the owned skills. What already cools down keeps its part of the way.</summary>
    public void GetSelectedSkills()
    {
        if (GameManager.Instance?.statDB.ownedSkills is not { } owned) return;
        for (var i = 0; i < allSkillUi.Count; i++)
        {
            allSkillUi[i].RefreshLock(i);
            if (i < owned.Count) allSkillUi[i].Fill(owned[i], waitsFirst: IsDungeonGame);
            allSkillUi[i].animSkill.Object.SetActive(i < owned.Count || !IsDungeonGame); // nothing new comes into them there
        }
    }

    /// <summary>Shows the current value of a stat.</summary>
    public void SetStatValue(PlayerStatType type)
    {
        foreach (var slot in allStatSlotes)
            if (slot.typeStat == type)
            {
                slot.Show(PlayerStatController.instance?.GetCurrentStatValue(type) ?? 0f);
                break;
            }
        PlayerStatWriter.Instance?.RefreshStat(type);
    }

    public void RefreshAllStatValues()
    {
        foreach (var slot in allStatSlotes) SetStatValue(slot.typeStat);
    }

    private void ShowStats()
    {
        foreach (var type in ShownStats) SetStatValue(type);
    }

    /// <summary>Opens and closes the stats.</summary>
    public void ShowHideSetter() => SetExpandedContentVisible(!_isShowingPanel);

    private void SetExpandedContentVisible(bool isVisible)
    {
        _isShowingPanel = isVisible;
        foreach (var o in showObjects) o.SetActive(isVisible);
        showIcon?.Visible = !isVisible;
        hideIcon?.Visible = isVisible;
        RefreshMenuVisibility();
    }

    private void ShowPanel(bool isVisible)
    {
        if (panelObje is not null && !IsDungeonGame) panelObje.Visible = isVisible;
        RefreshMenuVisibility();
    }

    /// <summary>The small quests show in a run, once quests are there.</summary>
    public void RefreshMenuVisibility()
    {
        if (miniquestPanel is null) return;
        miniquestPanel.Visible = panelObje is { Visible: true } && CurrentRun.Instance is { IsStarted: true }
            && QuestPanelHandler.IsQuestUnlocked();
    }

    public void LevelStartedForSkillUI() => ShowPanel(true);

    private void ShowNewSlot()
    {
        if (!IsDungeonScene && SaveLoadManager.GetPendingUnlockedSkillSlotIndex() is >= 0 and var slot) StartRoutine(PlayPendingSkillSlotUnlock(slot));
    }

    /// <summary>The fighter punches the lock off a new slot.</summary>
    public IEnumerator<Wait> PlayPendingSkillSlotUnlock(int slotIndex)
    {
        if (IsDungeonScene || slotIndex < 0 || slotIndex >= allSkillUi.Count) yield break;
        var slot = allSkillUi[slotIndex];
        slot.ShowLocked("");
        yield return Wait.Until(static () => CurrentRun.Instance is { IsStarted: true });
        var isHit = false;
        PlayerBehaviour.Instance?.PunchScreen(() =>
        {
            slot.animSkill.SetTrigger(AnimatorHashHolder.ShakeHash);
            AudioManager.Instance?.PlayPunch();
            isHit = true;
        });
        yield return Wait.Until(() => isHit || PlayerBehaviour.Instance is null);
        yield return Wait.Seconds(0.65f);
        slot.Unlock();
        SaveLoadManager.TryConsumePendingUnlockedSkillSlotIndex(out _);
        yield return Wait.Seconds(0.9f);
        ToastMessages.instance?.LoadToast("New slot unlocked!", toastType.gray);
    }

    /// <summary>Explains the skill of a slot.</summary>
    public void ShowInfo(int id)
    {
        if (id >= 0 && id < allSkillUi.Count && allSkillUi[id] is { isSelected: true } slot)
            SkillsInfoPanel.Instance?.LoadSkill(slot.typeSkill, slot.icon.CanvasPosition);
    }

    public void ResetForNewRun()
    {
        StopAllRoutines();
        for (var i = 0; i < allSkillUi.Count; i++)
        {
            allSkillUi[i].Clear();
            allSkillUi[i].RefreshLock(i);
        }
        SetExpandedContentVisible(false);
        ShowPanel(false);
        ShowStats();
        ShowNewSlot();
    }

    /// <summary>One stat beside the skills.</summary>
    public class StatSlotBehaviour
    {
        public PlayerStatType typeStat;
        public required Label statText;
        public string statBeginValue = "", statEndValue = "";
        public ParticleSystem? ps;

        internal void Show(float value)
        {
            ps?.Play();
            statText.Text = statBeginValue + Format(typeStat, value) + statEndValue;
        }

        public static string Format(PlayerStatType type, float value) => type switch
        {
            PlayerStatType.damage => SkillNumbers.WholeOr(value, "0.0"),
            PlayerStatType.maxhp => value.ToUnitString(),
            PlayerStatType.rate => value.ToString("0.00", CultureInfo.CurrentCulture),
            PlayerStatType.shield => ((int)MathF.Round(value)).ToString(CultureInfo.CurrentCulture),
            _ => value.ToString("0.0", CultureInfo.CurrentCulture),
        };
    }
}
