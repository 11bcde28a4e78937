namespace Korvane.Game.Combat;

/// <summary>The run's experience bar. Each time it fills, the fight stops, the fighter grows and three upgrades are offered.</summary>
public class PowerBarBehaviour : Component, IRunReset
{
    private static PowerBarBehaviour? _instance;

    /// <summary>Experience for the first level, and how much the need grows at first.</summary>
    public float startExpLevel = 20f, increaseExpPerLevel = 0f;
    public Label? textLevel, textExpValue;
    public Slider? sliderLevel;

    private int _currentLvl, _offersOwed;
    private float _currentExpLoad;
    private bool _isOffering;

    /// <summary>A scene without a bar gets one that only counts.</summary>
    public static PowerBarBehaviour Instance =>
        Scene.Cached(ref _instance) ?? (_instance = new SceneObject("PowerBarBehaviour").Add(new PowerBarBehaviour()));

    public int GetLevel => _currentLvl;

    /// <summary>Once the run is decided nothing may stop the fight any more.</summary>
    public static bool IsLevelUpPresentationBlocked =>
        CurrentRun.Instance is { IsOver: true } or { Outcome: not RunOutcome.Open } || PlayerBehaviour.Instance is { isDead: true };

    /// <summary>The growth itself grows by one with each level.</summary>
    public float ExpValueCalculator
    {
        get
        {
            var need = startExpLevel;
            for (var i = 0; i < _currentLvl; i++) need += increaseExpPerLevel + i;
            return need;
        }
    }

    protected override void Start() => SetSlider();

    protected override void Update()
    {
        if (Developer.Pressed(Key.E)) AddExp(1f);
        if (_offersOwed > 0 && !_isOffering && GameManager.Instance is not { IsGameStopped: true })
        {
            _offersOwed--;
            StartRoutine(LoadStatPanel());
        }
    }

    /// <summary>Gains one level at most; what is left over counts towards the next one.</summary>
    public void AddExp(float valueExp)
    {
        if (IsLevelUpPresentationBlocked) return;
        if (TalentUpgradeInGame.Instance is { } perks && perks.IsTypeEarned(PrizeTalentType.curiousNature, out var percent))
            valueExp += percent * valueExp / 100f;
        _currentExpLoad += valueExp;
        var need = ExpValueCalculator;
        if (_currentExpLoad >= need)
        {
            _currentLvl++;
            _currentExpLoad -= need;
            ShowLevel();
            FxManager.instance?.LevelUpPlayed();
            if (Object.ActiveInHierarchy) OfferUpgrade();
            QuestCounterInGame.Instance?.QuestUpdate(QuestType.gainLevelinFight, 1f, true);
        }
        SetSlider();
    }

    /// <summary>Levels can follow each other faster than the player picks: each keeps its own offer.</summary>
    private void OfferUpgrade()
    {
        if (_isOffering || GameManager.Instance is { IsGameStopped: true }) _offersOwed++;
        else StartRoutine(LoadStatPanel());
    }

    private IEnumerator<Wait> LoadStatPanel()
    {
        _isOffering = true;
        try
        {
            if (IsLevelUpPresentationBlocked) yield break;
            GameManager.Instance?.StopGame();
            yield return Wait.Seconds(0.15f);
            if (!IsLevelUpPresentationBlocked) PlayerBehaviour.Instance?.LevelUpPlayer();
            yield return Wait.Seconds(0.6f);
            if (!IsLevelUpPresentationBlocked) StatSelector.instance?.LoadingPanel(isReroll: false);
            // A skill in flight may have beaten the boss meanwhile, and the victory needs a running game.
            else if (CurrentRun.Instance is { Outcome: RunOutcome.Won }) GameManager.Instance?.StartGame();
        }
        finally
        {
            _isOffering = false;
        }
    }

    private void ShowLevel()
    {
        textLevel?.Text = FormattableString.Invariant($"Level-{_currentLvl + 1}");
    }

    private void SetSlider()
    {
        var need = ExpValueCalculator;
        sliderLevel?.Value = need > 0f ? _currentExpLoad / need : 0f;
        // Items and talents give parts of a point, which count but are not worth reading. Rounded up, the bar would look full too early.
        textExpValue?.Text = MathF.Floor(_currentExpLoad).ToUnitStringDoubleNumber() + "/" + need.ToUnitStringDoubleNumber();
    }

    public void ResetForNewRun()
    {
        StopAllRoutines();
        _currentLvl = _offersOwed = 0;
        _currentExpLoad = 0f;
        ShowLevel();
        SetSlider();
    }
}
