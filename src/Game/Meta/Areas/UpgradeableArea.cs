namespace Korvane.Game.Meta;

/// <summary>A place that opens the panel of its upgrades. The levels of one of them earn its stars.</summary>
public abstract class UpgradeableAreaBase(AreaTable.Area area) : Component
{
    public string areaName = area.Name, areaIcon = area.Icon;
    public List<UpgradeData> availableUpgrades = [.. area.Upgrades];

    /// <summary>Levels of the primary upgrade, ascending: one for each star.</summary>
    public int[] starLevelThresholds = area.StarLevels;

    public UpgradeData? primaryUpgradeForStars = Array.Find(area.Upgrades, static u => u.isPrimaryUpgrade);

    /// <param name="sliderValue">Part of the way from the level of the last star to that of the next.</param>
    public readonly record struct StarProgress(int currentStars, int currentPrimaryLevel, int maxStars, int sliderStartLevel,
        int sliderEndLevel, float sliderValue);

    protected override void Start()
    {
        if (primaryUpgradeForStars is null) Log.Error("No primary upgrade set for star level calculation in " + areaName);
    }

    public void OpenUpgradePanel() => UpgradePanelUI.Instance?.OpenPanel(this);
    public void ClickTrigger() => OpenUpgradePanel();
    public UpgradeData? GetPrimaryUpgrade() => primaryUpgradeForStars;

    public StarProgress GetCurrentStarProgress()
    {
        if (primaryUpgradeForStars is not { } primary || starLevelThresholds is not [.., var last]) return default;
        var level = Owned.Areas.GetLevelFor(primary);
        var stars = 0;
        while (stars < starLevelThresholds.Length && starLevelThresholds[stars] <= level) stars++;
        var start = stars > 0 ? starLevelThresholds[stars - 1] : 0;
        var end = stars < starLevelThresholds.Length ? starLevelThresholds[stars] : last;
        return new StarProgress(stars, level, starLevelThresholds.Length, start, end, end > start ? (float)(level - start) / (end - start) : 1f);
    }
}

/// <summary>An area behind a button of the page.</summary>
public sealed class UpgradeableAreaButton(AreaTable.Area area) : UpgradeableAreaBase(area)
{
    protected override void Start()
    {
        Get<Button>()?.Clicked += ClickTrigger;
        base.Start();
    }
}

/// <summary>An area that is a thing in the world: its collider takes the tap.</summary>
public sealed class UpgradeableAreaGO(AreaTable.Area area) : UpgradeableAreaBase(area)
{
    // Game seconds
    private const float PunchTime = 0.15f, BackTime = 0.1f;

    public required TrainingBag bag;

    /// <summary>Works on it: every level is a punch.</summary>
    public required ThunderController fighter;

    /// <summary>Where the fighter works on it.</summary>
    public required Transform spot;

    protected override void OnEnable() => Owned.Areas.OnUpgradePurchased += OnBought;

    protected override void OnDisable()
    {
        Owned.Areas.OnUpgradePurchased -= OnBought;
        fighter.isAttackActive = false;
    }

    private void OnBought(UpgradeData bought)
    {
        if (availableUpgrades.Contains(bought) && !fighter.isAttackActive) StartRoutine(Punch()); // levels may come faster than fists
    }

    private IEnumerator<Wait> Punch()
    {
        fighter.isAttackActive = true;
        yield return Wait.Seconds(PunchTime);
        bag.BagTakeDamage();
        yield return Wait.Seconds(BackTime);
        fighter.isAttackActive = false;
    }

    protected override void Update()
    {
        if (!Pointer.WasPressed || Pointer.IsOverUi) return;
        var (from, direction) = UiSystem.CanvasToRay(Pointer.Position);
        if (Physics.Raycast(from, direction, float.MaxValue, out var hit, Physics.Mask(Object.Layer)) && hit.Collider.Object == Object) ClickTrigger();
    }
}
