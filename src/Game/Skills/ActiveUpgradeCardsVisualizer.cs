/*
 * Keeps a row of card places in step with the elemental upgrades taken in the run. OnCreate
 * empties the row and sets its locks, Start opens newly earned places one after another, and
 * Update counts the lit cards down. SetUpgradeUI puts an upgrade into the first place that is
 * empty and unlocked; the trigger methods then find that card by its type and light it. Locks are
 * worked out anew from SaveLoadManager, so a refresh can also empty a place.
 */
namespace Korvane.Game.Skills;

/// <summary>The row of elemental upgrades taken in this run. A card lights up while its upgrade acts.</summary>
public class ActiveUpgradeCardsVisualizer : Component, IRunReset
{
    private const string BreathHash = "breath";

    private static ActiveUpgradeCardsVisualizer? _instance;

    public List<CardVisualizer> allCards = [];

    public static ActiveUpgradeCardsVisualizer? Instance => Scene.Cached(ref _instance);

    public int CardCount => allCards.Count;

    /// <summary>One place of the row. Empty until an upgrade takes it; it keeps the upgrade for the whole run.</summary>
    public class CardVisualizer
    {
        public required Picture background, icon;
        public required Animator animCard;
        public required UiNode outlineIcon, lockObje;
        public required Label lockChapterText;
        public ParticleSystem? unlockedParticle;
        public ActiveUpgradesType? typeUpgrade;

        /// <summary>Seconds until the card goes dark again; without end while something keeps it lit.</summary>
        internal float litFor;

        public bool isActive => typeUpgrade is not null;

        /// <summary>
        /// Timer, animator flag and outline change together here. Positive infinity stays infinite
        /// when Update subtracts the frame time, so such a card burns until SetLit(0f) is called.
        /// </summary>
        internal void SetLit(float seconds)
        {
            litFor = seconds;
            animCard.SetBool(BreathHash, seconds > 0f);
            outlineIcon.Visible = seconds > 0f;
        }

        internal void Fill(ActiveUpgradesType? type, string sprite)
        {
            typeUpgrade = type;
            icon.Sprite = sprite;
            background.Alpha = type is null ? 0f : 1f;
        }

        /// <summary>
        /// Locking also throws out the upgrade that held the place; unlocking leaves it alone, so a
        /// refresh does not disturb the cards in open places.
        /// </summary>
        internal void SetLockedState(bool locked, int chapter)
        {
            lockObje.Visible = locked;
            (lockChapterText.Text, lockChapterText.Brief) = locked ? ($"Unlock Chapter-{chapter}", $"Chapter-{chapter}") : ("", "");
            if (locked) Fill(null, "");
        }
    }

    protected override void OnCreate()
    {
        _instance = this;
        Empty();
    }

    protected override void Start() => RevealNew();

    protected override void Update()
    {
        // The first test skips dark cards, so the animator is told to stop only once, in the frame
        // where the time runs out.
        foreach (var card in allCards)
            if (card.litFor > 0f && (card.litFor -= Time.Delta) <= 0f) card.SetLit(0f);
    }

    /// <summary>
    /// A place opens one chapter early by this number: for unlock chapter 3, GetChapter() of 2
    /// gives 3 &lt; 3 and it is open, while 1 gives 2 &lt; 3 and it is locked.
    /// </summary>
    private static bool IsLocked(int index) => SaveLoadManager.GetChapter() + 1 < SaveLoadManager.GetActiveUpgradeCardUnlockChapter(index);

    public void RefreshCardLocks()
    {
        for (var i = 0; i < allCards.Count; i++) allCards[i].SetLockedState(IsLocked(i), SaveLoadManager.GetActiveUpgradeCardUnlockChapter(i));
    }

    /// <summary>Gives the upgrade a card if it has none and a place is free.</summary>
    public void SetUpgradeUI(ActiveUpgradesType type)
    {
        // An upgrade never takes a second place, so callers may ask repeatedly. If no place is
        // free the method ends without a card, and a later trigger lights nothing.
        if (Find(type) is not null) return;
        RefreshCardLocks();
        for (var i = 0; i < allCards.Count; i++)
        {
            if (allCards[i].isActive || IsLocked(i)) continue;
            allCards[i].Fill(type, GameManager.Instance?.statDB.GetActiveUpgradeIcon(type) ?? "");
            return;
        }
    }

    private CardVisualizer? Find(ActiveUpgradesType type)
    {
        foreach (var card in allCards)
            if (card.typeUpgrade == type) return card;
        return null;
    }

    /// <summary>Lights the card for so many seconds; asked again, the time begins anew.</summary>
    public void PlayTrigger(ActiveUpgradesType type, float seconds)
    {
        // The card is made first if it is missing, otherwise Find would have nothing to light.
        SetUpgradeUI(type);
        Find(type)?.SetLit(seconds);
    }

    public void PlayTrigger(ActiveUpgradesType type) => SetTriggered(type, true);

    public void SetTriggered(ActiveUpgradesType type, bool on)
    {
        // Switching off only looks for the card; unlike switching on, it does not claim a place.
        if (on) PlayTrigger(type, float.PositiveInfinity);
        else Find(type)?.SetLit(0f);
    }

    public void ShowInfo(int slot)
    {
        if (slot >= 0 && slot < allCards.Count && allCards[slot] is { typeUpgrade: { } type } card)
            ActiveUpgradeInfoPanel.Instance?.LoadActiveUpgradeCard(type, card.icon.CanvasPosition);
    }

    public void ResetForNewRun()
    {
        // A reveal still under way must end first, or it would go on changing locks in the emptied
        // row beside the one RevealNew starts.
        StopAllRoutines();
        Empty();
        RevealNew();
    }

    private void Empty()
    {
        foreach (var card in allCards)
        {
            card.Fill(null, "");
            card.SetLit(0f);
            card.animCard.Rebind();
        }
        RefreshCardLocks();
    }

    private void RevealNew()
    {
        if (!InGameUI.IsModeScene && SaveLoadManager.GetPendingUnlockedActiveUpgradeCardIndexes() is { Count: > 0 } indexes) StartRoutine(Reveal(indexes));
    }

    /// <summary>Opens the places that the last chapter brought.</summary>
    private IEnumerator<Wait> Reveal(List<int> indexes)
    {
        yield return Wait.Until(static () => CurrentRun.Instance is { IsStarted: true }); // the menu hides the row
        indexes.RemoveAll(i => i < 0 || i >= allCards.Count);
        // The new places are shown shut again, all before the first one opens, so that each
        // opening can be seen in turn.
        foreach (var index in indexes) allCards[index].SetLockedState(true, SaveLoadManager.GetActiveUpgradeCardUnlockChapter(index));
        foreach (var index in indexes)
        {
            var card = allCards[index];
            // The lock is hidden below without SetLockedState, so its text has to be cleared here.
            card.lockChapterText.Text = card.lockChapterText.Brief = "";
            card.animCard.SetTrigger(AnimatorHashHolder.ShakeHash);
            // Without a fighter in the scene the shaking lasts 1.5 seconds instead of 0.35.
            if (PlayerBehaviour.Instance is null) yield return Wait.Seconds(1.15f);
            yield return Wait.Seconds(0.35f);
            card.unlockedParticle?.Play();
            card.lockObje.Visible = false;
            card.animCard.SetTrigger(AnimatorHashHolder.PopHash);
            yield return Wait.Seconds(1f);
        }
        // Consumed only after the last card: a reveal that is stopped halfway leaves the indexes
        // pending, and the next RevealNew can show them again.
        SaveLoadManager.TryConsumePendingUnlockedActiveUpgradeCardIndexes(out _); // now they were seen
    }
}
