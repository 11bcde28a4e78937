/*
 * Leads the player through a list of missions, one at a time. OnCreate restores index and progress
 * from the save, Start binds the questions and brings up the present mission after a delay, and
 * Update checks and redraws it every few frames. A completed mission shows the reward button,
 * whose tap pays, moves the index on and saves. _isMissionActive is true from SetUI until the next
 * TriggerNextMission, and Update, ShowReward and CollectReward do nothing without it. GoToMission
 * stands apart: it opens the mission's page and queues a camera look at its place.
 */
using Missions;

namespace Korvane.Game.Meta;

/// <summary>
/// Shows one mission after the other: how far the player is, the way there, and its reward, which he collects with a tap.
/// The step to the next mission and the reward reach the save together.
/// </summary>
public class MissionsHandler : Component
{
    // Game seconds
    private const float FirstDelay = 1.25f, LeastShown = 2f, BetweenLooks = 5f, LookTime = 1.5f, AfterLook = 1f, LongestWay = 3f;

    /// <summary>Height of what the camera looks at.</summary>
    private const float ThingMiddle = 1.5f;

    /// <summary>Over the camera of the rooms.</summary>
    private const int LookPriority = 40;

    private static MissionsHandler? _instance;

    public required MissionBase[] missions;
    public required UiNode missionPanel, rewardPanel, progressBarHolder, navHolder, arrowHolder, crossHolder;
    public required Animator panelAnim;
    public required Label nameText, descriptionText, progressText, rewardText, distanceText;
    public required Picture rewardIcon, arrow;
    public required Slider progressBar;

    /// <summary>Leads to the mission.</summary>
    public required KitButton magnifyingGlassHolder;
    public required KitButton rewardButton;
    public required UiBurst rewardFX;

    /// <summary>Looks at a mission's place. It follows its target.</summary>
    public required VirtualCamera vcam;

    /// <summary>Where the panel hangs: on the fight tab, and beside the place of a mission.</summary>
    public required UiNode home, homeAtPlace;

    /// <summary>Frames between two looks at the mission.</summary>
    public float updateRate = 10f;

    private readonly HashSet<MissionBase> _unbound = [];
    private Transform _dummyLookAt = null!;
    /// <summary>
    /// The index may stand past the end, which means that all are done. The two camera numbers work
    /// like tickets: _cameraQueueOrder is the next to hand out, _cameraCurrentOrder the one being
    /// served.
    /// </summary>
    private int _currentMissionIndex, _updateCounter, _cameraQueueOrder, _cameraCurrentOrder;
    private bool _isMissionActive;
    private float _shownRatio;
    /// <summary>
    /// Minus infinity lets the first look through, whatever the time.
    /// </summary>
    private double _missionStartTime, _lastLookTime = double.NegativeInfinity;

    public static MissionsHandler? Instance => Scene.Cached(ref _instance);

    /// <summary>None after the last one.</summary>
    public MissionBase? CurrentMission => _currentMissionIndex >= 0 && _currentMissionIndex < missions.Length ? missions[_currentMissionIndex] : null;

    protected override void OnCreate()
    {
        _instance = this;
        Load();
        _dummyLookAt = new SceneObject("DummyLookAt").Transform;
        vcam.LookAt = _dummyLookAt;
        magnifyingGlassHolder.Clicked += GoToMission;
        rewardButton.Clicked += CollectReward;
        missionPanel.Visible = false;
    }

    protected override void Start()
    {
        // All are bound, also those far ahead. Only a missing question is caught; any other
        // exception leaves Start.
        foreach (var mission in missions)
        {
            try
            {
                mission.Init();
            }
            catch (MissingMethodException error)
            {
                Log.Error(mission.missionName, error);
                _unbound.Add(mission); // it could never be completed, so it is left out
            }
        }
        TriggerNextMission(increase: false);
    }

    public void Load()
    {
        _currentMissionIndex = Math.Max(0, SaveLoadManager.GetMission());
        CurrentMission?.LoadData(SaveLoadManager.GetMissionData());
    }

    public void Save()
    {
        SaveLoadManager.SetMission(_currentMissionIndex);
        if (CurrentMission is { } mission) SaveLoadManager.SetMissionData(mission.SaveData);
    }

    public void TriggerNextMission(bool increase)
    {
        // Off until SetUI, so that Update and the reward ignore the mission during the delay.
        _isMissionActive = false;
        if (increase) _currentMissionIndex++;
        while (CurrentMission is { } mission && _unbound.Contains(mission)) _currentMissionIndex++;
        // Saved also without an increase, because unbound missions may have moved the index: at 3,
        // with 3 and 4 unbound, it is now 5.
        Save();
        if (CurrentMission is null)
        {
            missionPanel.Visible = false;
            return;
        }
        if (increase)
        {
            SetUI();
            return;
        }
        panelAnim.SetTrigger("reset");
        Invoke(nameof(SetUI), SetUI, FirstDelay);
    }

    public void SetUI()
    {
        if (CurrentMission is not { } mission) return;
        _isMissionActive = true;
        missionPanel.Visible = mission.showPanel;
        (nameText.Text, descriptionText.Text) = (mission.missionName, mission.missionDescription);
        progressBarHolder.Visible = mission.showProgress;
        rewardText.Text = mission.rewardAmount.ToUnitString();
        rewardIcon.Sprite = CurrenciesHandler.Instance?.GetCurrencyIcon(mission.rewardType) ?? "";
        rewardButton.ShowPrice(rewardIcon.Sprite, rewardText.Text, canPay: true);
        rewardPanel.Visible = false;
        _missionStartTime = Time.Now;
        mission.IsCompleted(); // fills the progress
        // NaN equals nothing, so UpdateUI writes the text even if the new mission has the same
        // ratio as the last.
        _shownRatio = float.NaN;
        UpdateUI();
        UpdateArrow();
    }

    protected override void Update()
    {
        // With updateRate 10 the counter gets through when it reaches 10, so on every tenth frame;
        // a rate of 0 lets every frame through.
        if (updateRate > ++_updateCounter) return;
        _updateCounter = 0;
        if (!_isMissionActive) return;
        var place = CurrentMission!.missionPosition is not null && homeAtPlace.Object.ActiveInHierarchy ? homeAtPlace : home;
        // Done before the visibility test: a panel left in a hidden place would fail that test
        // each time and never move.
        missionPanel.Transform.SetParent(place.Transform, keepWorldPlace: false);
        if (!missionPanel.Object.ActiveInHierarchy) return; // nobody waits for it in a fight
        // Comes first, because it renews the progress that the next two show, and may bring up the
        // reward that hides the way.
        CheckMission();
        UpdateUI();
        UpdateArrow();
    }

    public void CheckMission()
    {
        // In the first two seconds the mission is not even asked, so its progress stands still
        // too.
        if (Time.Now - _missionStartTime > LeastShown && CurrentMission?.IsCompleted() == true) ShowReward();
    }

    public void UpdateUI()
    {
        if (CurrentMission is not { } mission) return;
        var ratio = mission.MissionRatio;
        if (ratio != _shownRatio) progressText.Text = mission.MissionRatioStr;
        progressBar.Value = _shownRatio = ratio;
        magnifyingGlassHolder.Visible = !rewardPanel.Visible
            && (mission.way is { IsUsable: true } || mission.missionPosition is { Object.ActiveInHierarchy: true });
    }

    public void UpdateArrow()
    {
        // There is a way only where the fighter can be seen going it.
        var place = rewardPanel.Visible ? null : CurrentMission?.missionPosition;
        navHolder.Visible = place is { Object.ActiveInHierarchy: true } && MovementHandler.instance is not null;
        if (!navHolder.Visible) return;
        // Runs from the place to the player, because the arrow picture points left when unturned.
        // A player at X 5 and a place at X 2, with equal Z, give X 3 and Z 0: angle 0, distance 3,
        // arrow to the left.
        var way = (MovementHandler.instance!.PlayerPosition - place!.Position).Flat();
        var distance = way.Length();
        var isThere = distance < 1f;
        (crossHolder.Visible, arrowHolder.Visible) = (isThere, !isThere);
        if (isThere) return;
        arrow.Press = UiMotion.Turned(MathF.Atan2(way.Z, way.X) / Geometry.ToRadians);
        distanceText.Text = distance.ToUnitString() + "m";
    }

    public void CompleteCurrentMission() => ShowReward();

    public void ShowReward()
    {
        // CheckMission comes here at every check while the mission stays completed; this lets the
        // pop play only once.
        if (rewardPanel.Visible || !_isMissionActive) return;
        rewardPanel.Visible = true;
        navHolder.Visible = magnifyingGlassHolder.Visible = false;
        panelAnim.SetTrigger(AnimatorHashHolder.PopHash);
    }

    public void CollectReward()
    {
        if (!rewardPanel.Visible || !_isMissionActive || CurrentMission is not { } mission) return;
        rewardPanel.Visible = false; // first: a second tap pays nothing
        // The cast drops the fraction: 12.9 pays 12. Paying comes before TriggerNextMission, which
        // saves the new index and refills the panel.
        CurrenciesHandler.Instance?.Spawn2DCurrency((long)mission.rewardAmount, mission.rewardType,
            new Vector3(rewardButton.Node.CanvasPosition, 0f), isUI: true);
        rewardFX.Play();
        AudioManager.Instance?.PlayAgree();
        TriggerNextMission(increase: true);
        panelAnim.SetTrigger(AnimatorHashHolder.DoneHash);
    }

    // The way

    /// <summary>Opens the mission's page, and there looks at its place.</summary>
    public void GoToMission()
    {
        if (CurrentMission is not { } mission) return;
        // The page may take some frames to appear, so the look below waits until the place is
        // active.
        mission.way?.Click();
        if (mission.missionPosition is { } place) StartRoutine(LookWhenThere(place));
    }

    private IEnumerator<Wait> LookWhenThere(Transform place)
    {
        for (var end = Time.Now + LongestWay; !place.Object.ActiveInHierarchy;)
        {
            if (Time.Now > end) yield break;
            yield return default;
        }
        // The mission may have changed during the wait; a place that is no longer the present one
        // gets no look.
        if (CurrentMission?.missionPosition == place) LookAtMission();
    }

    public void LookAtMission()
    {
        // Further calls within five seconds are dropped, not queued.
        if (CurrentMission is not { missionPosition: { } place } mission || Time.Now - _lastLookTime < BetweenLooks) return;
        _lastLookTime = Time.Now;
        LookAt((mission.missionRenderer?.Transform ?? place).Position + Vector3.UnitY * ThingMiddle);
        panelAnim.SetTrigger(AnimatorHashHolder.PopHash);
        // Never wholly white, or its colours turn to chalk.
        if (mission.missionRenderer is { } thing)
            Tween.Number(0f, 0.35f, 0.5f, v => thing.Flash = Math.Max(0f, v), thing).With(AsyncEffector.XSquared).After(1f);
    }

    /// <summary>One look after the other.</summary>
    public void LookAt(Vector3 position) => StartRoutine(Look(position, _cameraQueueOrder++));

    /// <summary>
    /// All looks share one target and one camera, so each waits for its number. Two calls in a row
    /// get 0 and 1; the second starts when the first has taken its 1.5 + 1 seconds and raised the
    /// current number to 1.
    /// </summary>
    private IEnumerator<Wait> Look(Vector3 position, int order)
    {
        while (order != _cameraCurrentOrder) yield return default;
        _dummyLookAt.Position = position;
        vcam.Priority = LookPriority;
        yield return Wait.Seconds(LookTime);
        vcam.Priority = 0;
        yield return Wait.Seconds(AfterLook);
        _cameraCurrentOrder++;
    }
}
