/*
 * Holds the chosen hero with his saved record and draws them as a header and one of five tabs.
 * Show with a hero goes through Present, which stores both, draws the header and selects the
 * default tab; SelectTab switches the pages and has RefreshView fill the visible one. While
 * enabled, the panel redraws itself whenever the heroes or the currencies report a change. Hide
 * plays the animation first and switches the panel off after a delay, which a new Show cancels.
 * LevelUp and Ascend share one path, Raise, that either reports success or says why not.
 */
namespace Korvane.Game.Heroes;

public enum HeroInfoTab { LevelUp, Ascend, AutoAttack, ActiveSkill, PassiveSkill }

/// <summary>Everything about one hero, on five tabs: how he grows, and what he can do.</summary>
public class HeroInfoPanel : Component
{
    /// <summary>One tab and what it shows.</summary>
    public sealed class HeroInfoTabBinding
    {
        public HeroInfoTab tab;
        public Button? button;
        public Animator? animator;
        public UiNode? contentRoot;

        /// <summary>Marks the button.</summary>
        public UiNode? chosenObject;

        /// <summary>
        /// Finds the panel through the parents of the button, so the button has to lie below the
        /// panel's object; otherwise a tap does nothing.
        /// </summary>
        public void Select() => button?.Object.GetInParents<HeroInfoPanel>()?.SelectTab(tab);
    }

    public HeroDatabaseSO? heroDatabase;
    public SceneObject? panelRoot;
    public Animator? animPanel;
    /// <summary>
    /// In seconds; long enough for the closing animation to be seen. At 0 or less there is no wait.
    /// </summary>
    public float hidePanelDelay = 0.3f;
    public Picture? heroIconImage;
    public Label? heroNameText, shortDescriptionText;
    public HeroRarityDecoration decoration = HeroRarityDecoration.None;
    public HeroInfoTab defaultTab;
    public List<HeroInfoTabBinding> tabs = [];
    public HeroLevelUpView? levelUpView;
    public HeroAscendView? ascendView;
    public HeroSkillView? autoAttackView, activeSkillView, passiveSkillView;

    /// <summary>A hero's skills as they are now, in place of the designed ones.</summary>
    public Func<HeroData, HeroProgressData?, HeroSkills>? skillsNow;

    private HeroData? selectedHeroData;
    private HeroProgressData? selectedProgressData;
    private HeroInfoTab selectedTab;
    /// <summary>
    /// Tells "no tab yet" from LevelUp, which is the enum's zero and so the value selectedTab
    /// starts with.
    /// </summary>
    private bool hasSelectedTab;
    /// <summary>
    /// The pending switching off, or null when none is on its way.
    /// </summary>
    private Routine? hidePanelRoutine;
    private CurrenciesHandler? _purse;

    /// <summary>Another hero or another tab is shown.</summary>
    public event Action? SelectionChanged;

    /// <summary>The hero has reached a level or a tier.</summary>
    public event Action? Raised;

    public HeroData? SelectedHero => selectedHeroData;
    public HeroProgressData? SelectedProgress => selectedProgressData;
    public HeroInfoTab SelectedTab => selectedTab;
    /// <summary>
    /// What Show and Hide switch on and off: the root if one is given, otherwise the panel's own
    /// object.
    /// </summary>
    private SceneObject Panel => panelRoot ?? Object;

    protected override void OnCreate()
    {
        // Goes through the tabs once, so they must be in the list before this runs.
        foreach (var binding in tabs) binding.button?.Clicked += binding.Select;
    }

    /// <summary>A chest, a battle or another hero may have paid since it was last seen.</summary>
    protected override void OnEnable()
    {
        Owned.Heroes.Changed += Refresh;
        // Kept in a field so that OnDisable leaves the same purse that was joined here.
        _purse = CurrenciesHandler.GetInstance();
        _purse?.OnCurrencyChanged += Refresh;
        Refresh();
    }

    protected override void OnDisable()
    {
        Owned.Heroes.Changed -= Refresh;
        _purse.Live()?.OnCurrencyChanged -= Refresh;
        _purse = null;
    }

    protected override void OnDestroy()
    {
        foreach (var binding in tabs) binding.button.Live()?.Clicked -= binding.Select;
    }

    public void Show(HeroData? heroData, HeroProgressData? progressData)
    {
        Present(heroData, progressData);
        Show();
    }

    /// <summary>Changes the hero without opening anything.</summary>
    public void Present(HeroData? heroData, HeroProgressData? progressData)
    {
        (selectedHeroData, selectedProgressData) = (heroData, progressData);
        RefreshHeader();
        // Another hero begins on the default tab, whichever was open before. This also fills the
        // page and raises SelectionChanged, so Present needs no Refresh.
        SelectTab(defaultTab);
    }

    public void Show()
    {
        // Without this, a panel shown again within the 0.3 seconds after Hide would be switched
        // off by the old routine.
        hidePanelRoutine?.Stop();
        hidePanelRoutine = null;
        Panel.SetActive(true);
        Play(animPanel, AnimatorHashHolder.ShowHash, AnimatorHashHolder.HideHash);
        Refresh();
    }

    public void Hide()
    {
        Play(animPanel, AnimatorHashHolder.HideHash, AnimatorHashHolder.ShowHash);
        // A second Hide starts the wait afresh instead of running two side by side.
        hidePanelRoutine?.Stop();
        // In an inactive hierarchy there is no animation to wait for, so the panel goes off at
        // once.
        if (Object.ActiveInHierarchy) hidePanelRoutine = StartRoutine(HideLater());
        else Panel.SetActive(false);
    }

    private IEnumerator<Wait> HideLater()
    {
        if (hidePanelDelay > 0f) yield return Wait.Seconds(hidePanelDelay);
        hidePanelRoutine = null;
        Panel.SetActive(false);
    }

    private static void Play(Animator? animator, string trigger, string opposite)
    {
        // Takes back the opposite trigger first, lest a hide still waiting be played after a quick
        // show.
        animator?.ResetTrigger(opposite);
        animator?.SetTrigger(trigger);
    }

    public void Refresh()
    {
        RefreshHeader();
        RefreshView();
    }

    private void RefreshHeader()
    {
        var info = selectedHeroData?.basicInfo;
        heroNameText?.Text = info?.heroName ?? "";
        shortDescriptionText?.Text = info?.shortDescription ?? "";
        heroIconImage?.Sprite = info?.heroIcon ?? "";
        // False without a hero as well as with an empty or missing icon name.
        heroIconImage?.Visible = info is { heroIcon.Length: > 0 };
        decoration.Show(info?.heroRarity);
    }

    public void SelectTab(HeroInfoTab tab)
    {
        var (before, hadTab) = (selectedTab, hasSelectedTab);
        (selectedTab, hasSelectedTab) = (tab, true);
        // On the first call before may equal tab, both LevelUp, and yet the animation has to play;
        // hence the look at hadTab. Selecting the open tab again plays nothing.
        var isNew = !hadTab || before != tab;
        foreach (var binding in tabs)
        {
            var isSelected = binding.tab == tab;
            binding.contentRoot?.Visible = isSelected;
            binding.chosenObject?.Visible = isSelected;
            // From LevelUp to Ascend, Ascend gets Come and LevelUp gets Go, while the other three
            // are left alone. The first selection has no tab that goes.
            if (isNew && isSelected) Play(binding.animator, AnimatorHashHolder.ComeHash, AnimatorHashHolder.GoHash);
            else if (isNew && hadTab && binding.tab == before) Play(binding.animator, AnimatorHashHolder.GoHash, AnimatorHashHolder.ComeHash);
            // The open tab can't be tapped again.
            binding.button?.Interactable = !isSelected;
        }
        RefreshView();
        // Raised even if the tab is the same, because Present comes this way with another hero.
        SelectionChanged?.Invoke();
    }

    public void SelectLevelUpTab() => SelectTab(HeroInfoTab.LevelUp);
    public void SelectAscendTab() => SelectTab(HeroInfoTab.Ascend);
    public void SelectAutoAttackTab() => SelectTab(HeroInfoTab.AutoAttack);
    public void SelectActiveSkillTab() => SelectTab(HeroInfoTab.ActiveSkill);
    public void SelectPassiveSkillTab() => SelectTab(HeroInfoTab.PassiveSkill);

    private void RefreshView()
    {
        // A hero without a record counts as one without stars.
        var star = selectedProgressData?.currentStar ?? 0;
        // Without a hero the function isn't called. Where it or one of its skills is missing, the
        // cases below fall back to the designed skill.
        var skills = selectedHeroData is { } hero ? skillsNow?.Invoke(hero, selectedProgressData) : null;
        switch (selectedTab)
        {
            case HeroInfoTab.LevelUp: levelUpView?.Refresh(heroDatabase, selectedHeroData, selectedProgressData); break;
            case HeroInfoTab.Ascend: ascendView?.Refresh(heroDatabase, selectedHeroData, selectedProgressData); break;
            case HeroInfoTab.AutoAttack: autoAttackView?.Refresh(skills?.Regular ?? selectedHeroData?.autoAttack, star); break;
            case HeroInfoTab.ActiveSkill: activeSkillView?.Refresh(skills?.Active ?? selectedHeroData?.activeSkill, star); break;
            case HeroInfoTab.PassiveSkill: passiveSkillView?.Refresh(skills?.Passive ?? selectedHeroData?.passiveSkill, star); break;
        }
    }

    // What the two buttons do

    public void LevelUp() => Raise(HeroTraining.LevelUp, HeroTraining.WhyNoLevel);
    public void Ascend() => Raise(HeroTraining.Ascend, HeroTraining.WhyNoAscension);

    /// <summary>
    /// The first function does the work and tells whether it succeeded; the second is asked for the
    /// reason after a refusal. Without a database or a record neither runs.
    /// </summary>
    private void Raise(Func<HeroDatabaseSO, HeroProgressData, bool> raise, Func<HeroDatabaseSO, HeroProgressData, string?> whyNot)
    {
        if (heroDatabase is null || selectedProgressData is null) return;
        if (!raise(heroDatabase, selectedProgressData))
        {
            // A refusal without a reason still brings a toast, with an empty text.
            ToastMessages.instance?.LoadToast(whyNot(heroDatabase, selectedProgressData) ?? "", toastType.red);
            return;
        }
        AudioManager.Instance?.PlayLevelUp();
        Raised?.Invoke();
    }
}
