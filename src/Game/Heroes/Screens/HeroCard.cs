/*
 * Shows one hero of the roster and turns a tap into waking him or into the Clicked event. Setup
 * takes the hero and his progress and calls Refresh, which derives what is seen from them.
 * HandleClick starts Activate when there are enough shards, and that routine raises Clicked at its
 * end. While the card is enabled, money changes reach RefreshDots alone.
 */
using System.Globalization;

namespace Korvane.Game.Heroes;

/// <summary>A hero in the roster. A locked one shows his shards, and a tap wakes him when there are enough.</summary>
public class HeroCard : Component
{
    private const string LockedText = "Locked", LevelFormat = "Lv. {0}", ShardFormat = "{0}/{1}";

    public Picture? heroIconImage;
    public Label? heroNameText, levelText, lockedStateText, shardProgressText;
    public UiNode? shardSliderHolder, starHolder;
    public HeroCardStar[] stars = [];
    public Slider? shardProgressSlider;

    /// <summary>Shown while the hero can be woken, and while he cannot.</summary>
    public UiNode? activateObject, lockedObject;

    /// <summary>Hints that a raise could be paid now.</summary>
    public UiNode? tierUpDot, levelUpDot;
    public Animator? activationAnimator;
    public float activationInfoPanelDelay = 1f;
    public HeroRarityDecoration decoration = HeroRarityDecoration.None;
    public Button? clickButton;

    /// <summary>
    /// Kept so that OnDisable unsubscribes from the same instance OnEnable subscribed to.
    /// </summary>
    private CurrenciesHandler? _purse;
    private Routine? activationClickRoutine;

    /// <summary>The card was tapped, and nothing is left to wake.</summary>
    public event Action<HeroCard>? Clicked;

    public HeroDatabaseSO? HeroDatabase { get; set; }
    public HeroData? HeroData { get; private set; }

    /// <summary>The record of the save itself.</summary>
    public HeroProgressData? ProgressData { get; private set; }

    protected override void OnCreate()
    {
        clickButton ??= Get<Button>();
        clickButton?.Clicked += HandleClick;
    }

    protected override void OnEnable()
    {
        _purse = CurrenciesHandler.GetInstance();
        _purse?.OnCurrencyChanged += RefreshDots;
    }

    protected override void OnDisable()
    {
        _purse.Live()?.OnCurrencyChanged -= RefreshDots;
        _purse = null;
        StopActivation();
    }

    protected override void OnDestroy() => clickButton.Live()?.Clicked -= HandleClick;

    public void Setup(HeroDatabaseSO? database, HeroData? heroData, HeroProgressData? progressData)
    {
        HeroDatabase = database;
        Setup(heroData, progressData);
    }

    public void Setup(HeroData? heroData, HeroProgressData? progressData)
    {
        if (heroData != HeroData) StopActivation(); // else it would present another hero at its end
        (HeroData, ProgressData) = (heroData, progressData);
        Refresh();
    }

    public bool IsHeroUnlocked() => ProgressData is { isUnlocked: true };

    /// <summary>
    /// A hero without a shard price above 0 cannot be woken by a tap. At a price of 50, 49 shards
    /// are too few and 50 are enough.
    /// </summary>
    public bool CanActivateHero() => ProgressData is { isUnlocked: false } progress
        && HeroData?.unlockConfiguration is { unlockShardRequirement: > 0 } rule && progress.currentShardAmount >= rule.unlockShardRequirement;

    /// <summary>
    /// WhyNoLevel gives a reason against the raise, so null means it can be had.
    /// </summary>
    public bool CanLevelUp() => HeroDatabase is { } heroes && ProgressData is { } progress && HeroTraining.WhyNoLevel(heroes, progress) is null;
    public bool CanAscend() => HeroDatabase is { } heroes && ProgressData is { } progress && HeroTraining.WhyNoAscension(heroes, progress) is null;

    public void Refresh()
    {
        var isUnlocked = IsHeroUnlocked();
        var canActivate = CanActivateHero();
        var info = HeroData?.basicInfo;
        heroNameText?.Text = info?.heroName ?? "";
        heroIconImage?.Sprite = info?.heroIcon ?? "";
        heroIconImage?.Visible = info is { heroIcon.Length: > 0 };
        decoration.Show(info?.heroRarity);

        shardSliderHolder?.Visible = !isUnlocked;
        starHolder?.Visible = isUnlocked;
        // The lock gives way to activateObject once the price is reached, so Refresh does not show
        // both.
        lockedObject?.Visible = !isUnlocked && !canActivate;
        activateObject?.Visible = canActivate;
        lockedStateText?.Text = isUnlocked ? "" : LockedText;
        // isUnlocked proves that ProgressData is not null. A level below 1 in the save is shown as
        // 1.
        levelText?.Text = isUnlocked ? string.Format(CultureInfo.CurrentCulture, LevelFormat, Math.Max(ProgressData!.currentLevel, 1)) : "";
        // A locked hero passes -1, which keeps him apart from an unlocked one with 0 stars.
        HeroCardStar.Refresh(stars, isUnlocked ? Math.Max(ProgressData!.currentStar, 0) : -1, Math.Max(ProgressData?.currentTier ?? 0, 0));

        var shards = Math.Max(ProgressData?.currentShardAmount ?? 0, 0);
        var requirement = Math.Max(HeroData?.unlockConfiguration?.unlockShardRequirement ?? 0, 0);
        shardProgressText?.Text = string.Format(CultureInfo.CurrentCulture, ShardFormat, shards, requirement);
        // 30 of 50 shards give 0.6, and 70 of 50 stay at 1 while the text still says 70/50. A
        // requirement of 0 fills the bar, which also avoids dividing by it.
        shardProgressSlider?.Value = requirement == 0 ? 1f : Math.Clamp((float)shards / requirement, 0f, 1f);
        RefreshDots();
    }

    /// <summary>
    /// Apart from Refresh because a change of money alters what can be paid, not the rest of the
    /// card.
    /// </summary>
    private void RefreshDots()
    {
        levelUpDot?.Visible = CanLevelUp();
        tierUpDot?.Visible = CanAscend();
    }

    private void HandleClick()
    {
        // Taps during the animation and the pause are dropped, so neither a second waking nor an
        // early Clicked follows.
        if (activationClickRoutine is { IsRunning: true }) return;
        if (CanActivateHero()) activationClickRoutine = StartRoutine(Activate());
        else Clicked?.Invoke(this);
    }

    private IEnumerator<Wait> Activate()
    {
        clickButton?.Interactable = false;
        activateObject?.Visible = false;
        lockedObject?.Visible = false;
        var animator = activationAnimator ?? Get<Animator>();
        animator?.ResetTrigger(AnimatorHashHolder.PopHash);
        animator?.SetTrigger(AnimatorHashHolder.PopHash);
        // Waking and saving come before the pause, so a routine stopped during it loses the rest
        // of the show and the Clicked event, but not the hero.
        UnlockHeroForTest();
        if (activationInfoPanelDelay > 0f) yield return Wait.Seconds(activationInfoPanelDelay);
        clickButton?.Interactable = true;
        Refresh();
        Clicked?.Invoke(this);
    }

    /// <summary>Wakes the hero. All his shards are used up, also those above the price.</summary>
    public void UnlockHeroForTest()
    {
        if (ProgressData is { } progress)
        {
            progress.isUnlocked = true;
            progress.currentShardAmount = 0;
            Owned.Heroes.NotifyChanged();
        }
        SaveManager.Instance?.ForceSave();
    }

    /// <summary>
    /// Called on disabling and on a change of hero. Activate blocks the button at its start and
    /// frees it near its end, so when it is cut short the button must be freed here.
    /// </summary>
    private void StopActivation()
    {
        activationClickRoutine?.Stop();
        activationClickRoutine = null;
        clickButton?.Interactable = true;
    }
}
