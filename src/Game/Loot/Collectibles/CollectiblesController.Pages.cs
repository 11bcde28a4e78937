/*
 * Fills the album's three pages with cards and switches between them. Loading a page first selects
 * its tab, which sets the current view and shows that page alone; then its cards are built, or
 * reused if they still fit, and given fresh data. Cards find their data by position in a list, so
 * they must be built and filled in the same order. The page of upgrades has cards of its own only
 * if it has a place for them; otherwise it hides some of the owned ones, and the owned page brings
 * them back.
 */
namespace Korvane.Game.Loot;

// The three pages and their cards.
public partial class CollectiblesController
{
    public Func<UiNode, CollectibleSlot>? slotTemplate;
    public Func<UiNode, CollectibleSetSlot>? setSlotTemplate;

    /// <summary>Where the cards of a rarity lie; <see cref="target"/> takes those of the others.</summary>
    public UiNode? target, targetMythical, targetLegendary, targetEpic, targetRare, targetUncommon, targetCommon;

    /// <summary>Takes all of them where the whole collection is seen at once.</summary>
    public UiNode? targetTogether;

    /// <summary>Without a place of their own the cards that can be raised are picked out of the owned ones.</summary>
    public UiNode? targetSet, targetUpgradeable;
    public UiNode? collectibleSlotHolder, collectibleSlotHolderUpgradeable, collectibleSetSlotHolder;
    public KitButton? ownedBtn, setBtn, upgradibleBtn;
    public UiNode? upgradeableBtnAllert;
    public bool populateOnStart = true;

    /// <summary>Says that nothing waits on the page of the upgrades.</summary>
    public UiNode? nothingToUpgrade;

    public CollectiblesView currentView { get; private set; }

    private readonly List<CollectibleSlot> _spawnedSlots = [], _spawnedUpgradeableSlots = [];
    private readonly List<CollectibleSetSlot> _spawnedSetSlots = [];
    /// <summary>
    /// OpenPanel sets this to null, so that SelectTab goes through the tabs again even when the
    /// same button is asked for.
    /// </summary>
    private KitButton? _activeTabButton;

    public void LoadOwneds()
    {
        SelectTab(CollectiblesView.Owneds, ownedBtn);
        FillOwneds();
        // LoadUpgradeables may have switched some of these very cards off.
        foreach (var slot in _spawnedSlots) slot.Object.SetActive(true);
    }

    public void LoadSets()
    {
        SelectTab(CollectiblesView.Sets, setBtn);
        var sets = collectiblesSO.collectibleSets;
        // New cards are built only when the number of sets has changed or a card was destroyed;
        // otherwise the old ones just get new data below.
        if (!Matches(_spawnedSetSlots, sets.Count))
        {
            Clear(_spawnedSetSlots);
            if (setSlotTemplate is null || targetSet is null) return;
            foreach (var set in sets) _spawnedSetSlots.Add(Named(setSlotTemplate(targetSet), $"Collectible Set Slot - {set.setName}"));
        }
        for (var i = 0; i < sets.Count; i++) _spawnedSetSlots[i].SetData(collectiblesSO, sets[i].setId);
    }

    public void LoadUpgradeables()
    {
        SelectTab(CollectiblesView.Upgradeables, upgradibleBtn);
        if (targetUpgradeable is not null) Fill(_spawnedUpgradeableSlots, _ => targetUpgradeable, "Upgradeable Collectible Slot - ");
        else FillOwneds();
        var isAnyShown = false;
        foreach (var slot in targetUpgradeable is not null ? _spawnedUpgradeableSlots : _spawnedSlots)
        {
            var isShown = slot.CanActivate || slot.CanUpgrade;
            // Cards are hidden, not removed, so the list keeps its full length and Matches still
            // accepts it on the next visit.
            slot.Object.SetActive(isShown);
            isAnyShown |= isShown;
        }
        nothingToUpgrade?.Visible = !isAnyShown;
    }

    public void RefreshCurrentView()
    {
        // The alert is renewed on its own because none of the three loads touches it. Loading the
        // page that is already active skips the tab animations, since SelectTab returns early for
        // the same button.
        RefreshUpgradeableButtonAlert();
        if (currentView == CollectiblesView.Owneds) LoadOwneds();
        else if (currentView == CollectiblesView.Sets) LoadSets();
        else LoadUpgradeables();
    }

    /// <summary>On the page that is shown.</summary>
    public CollectibleSlot? GetFirstActivatableSlot() =>
        (IsUpgradeablesViewActive && targetUpgradeable is not null ? _spawnedUpgradeableSlots : _spawnedSlots)
        .Find(static s => !s.IsDestroyed && s.CanActivate);

    private void SelectTab(CollectiblesView view, KitButton? button)
    {
        currentView = view;
        Show(collectibleSlotHolder, CollectiblesView.Owneds);
        Show(collectibleSetSlotHolder, CollectiblesView.Sets);
        Show(collectibleSlotHolderUpgradeable, CollectiblesView.Upgradeables);
        // The pages are switched before this return, so a page without a button still appears.
        if (button is null || button == _activeTabButton) return;
        _activeTabButton = button;
        foreach (var tab in (ReadOnlySpan<KitButton?>)[ownedBtn, setBtn, upgradibleBtn])
        {
            // A tab gets a trigger only if its state changes. From owned to sets, the first goes
            // and the second comes, while the third was off already and is left alone.
            if (tab is null || tab.IsChosen == (tab == button)) continue;
            tab.IsChosen = tab == button;
            tab.Get<Animator>()?.SetTrigger(tab.IsChosen ? AnimatorHashHolder.ComeHash : AnimatorHashHolder.GoHash);
        }

        void Show(UiNode? page, CollectiblesView shownFor)
        {
            page?.Visible = view == shownFor;
        }
    }

    private void FillOwneds()
    {
        // Without target no owned card is built, even if the rarities have places, because it is
        // the fallback for a rarity that has none.
        if (target is not null) Fill(_spawnedSlots, c => TargetOf(c.rarity) ?? target, "Collectible Slot - ");
    }

    /// <summary>The window has taken another shape.</summary>
    public void ShelveOwneds()
    {
        // Moves the cards without building them again, as TargetOf answers differently once
        // Kit.HasStage changes. A card whose rarity has no place stays where it is.
        foreach (var slot in _spawnedSlots)
            if (TargetOf(slot.Rarity) is { } place) slot.Transform.SetParent(place.Transform, keepWorldPlace: false);
    }

    /// <summary>
    /// The shared place wins over rarity, but only with a stage. Null means that the rarity has no
    /// place, and the caller decides what then.
    /// </summary>
    private UiNode? TargetOf(CollectiblesRarity rarity) => Kit.HasStage && targetTogether is not null ? targetTogether : rarity switch
    {
        CollectiblesRarity.Mythical => targetMythical,
        CollectiblesRarity.Legendary => targetLegendary,
        CollectiblesRarity.Epic => targetEpic,
        CollectiblesRarity.Rare => targetRare,
        CollectiblesRarity.Uncommon => targetUncommon,
        _ => targetCommon,
    };

    /// <summary>The rarest come first.</summary>
    private void Fill(List<CollectibleSlot> slots, Func<CollectiblesSO.CollectibleData, UiNode> placeOf, string name)
    {
        // The sort is stable, so equal rarities keep the catalogue's order and card i meets the
        // same entry on each visit. Rare, Mythical, Rare becomes second, first, third.
        List<CollectiblesSO.CollectibleData> sorted = [.. collectiblesSO.collectibles.OrderByDescending(c => c.rarity)];
        if (!Matches(slots, sorted.Count))
        {
            Clear(slots);
            if (slotTemplate is null) return;
            foreach (var collectible in sorted) slots.Add(Named(slotTemplate(placeOf(collectible)), name + collectible.collectibleName));
        }
        // Runs for new and reused cards alike, so changed stars and pieces show without a rebuild.
        for (var i = 0; i < sorted.Count; i++) slots[i].SetData(sorted[i], Owned.Album.Star(sorted[i]), Owned.Album.Pieces(sorted[i]));
    }

    /// <summary>
    /// One destroyed card is enough to have the whole list rebuilt. An empty list matches a count
    /// of 0, so an empty catalogue builds nothing.
    /// </summary>
    private static bool Matches<T>(List<T> slots, int count) where T : Component => slots.Count == count && !slots.Exists(s => s.IsDestroyed);

    private static T Named<T>(T slot, string name) where T : Component
    {
        slot.Object.Name = name;
        return slot;
    }

    public void Clear()
    {
        ClearCollectibles();
        Clear(_spawnedSetSlots);
    }

    public void ClearCollectibles()
    {
        Clear(_spawnedSlots);
        Clear(_spawnedUpgradeableSlots);
    }

    private static void Clear<T>(List<T> slots) where T : Component
    {
        // The list is emptied along with the cards, so the next load finds the wrong count and
        // builds them anew.
        foreach (var slot in slots) slot.Object.Destroy();
        slots.Clear();
    }
}
