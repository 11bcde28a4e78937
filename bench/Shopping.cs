/*
 * Spends what a save holds by calling the game's own handlers, with the game loop run between many
 * of the purchases so that they can take effect. Spree goes through the sellers in a fixed order
 * and returns the two counters that Arm raises. FollowAdvice makes only the visits whose words
 * have turned up in some advice so far, which the static Known remembers from one call to the
 * next. A started game is needed for both, and most visits return at once when their handler is
 * missing or their part of the game is still locked.
 */
using Korvane.Engine;
using Korvane.Game.Loot.Cards;
using Korvane.Game.Loot.Forge;
using Zelk.Stats;

namespace Korvane.Bench;

/// <summary>Spends what a run brought, through the same calls as the buttons.</summary>
internal static class Shopping
{
    private const float Frame = Evening.Frame;

    /// <summary>Gives how many arms he bought, and how often he merged them.</summary>
    public static (int Arms, int Merges) Spree()
    {
        (_arms, _merges) = (0, 0);
        // Coins runs Arm again near the end, after missions may have paid out, so the counters are
        // cleared before this call and read only after that one.
        Arm();
        Talents();
        Pets();
        Ring();
        Gems();
        if (ForgeScreen.IsOpen()) Forge(Owned.Forge, Owned.Cards);
        if (MissionsHandler.Instance is { } missions) Missions(missions);
        Train();
        if (Evening.Player.Has(Habit.Rooms)) Furnish();
        // This goes on until nothing more can be bought, so Train and Furnish, which keep to a
        // share of the coins, come before it.
        Coins();
        Items();
        Loop.Run(3f, Frame);
        return (_arms, _merges);
    }

    /// <summary>
    /// The order here decides the order of visits, not the order in the advice: a text with "ring"
    /// before "talent" still leads to Talents first. The words are matched case-sensitively and
    /// also inside longer ones, so "pets" counts as "pet".
    /// </summary>
    private static readonly (string Word, Action Visit)[] Advised = [("coins", Coins), ("talent", Talents), ("ring", Ring), ("pet", Pets), ("chest", Items)];
    private static readonly HashSet<string> Known = [];

    /// <summary>This player knows only of what the panel of a lost run once named to him, and buys it after every run.</summary>
    public static void FollowAdvice(string advice)
    {
        foreach (var (word, visit) in Advised)
        {
            // The word is learned before it is looked up, so new advice is followed in the same
            // call. An empty text teaches nothing, but the words known already are still acted on.
            if (advice.Contains(word, StringComparison.Ordinal)) Known.Add(word);
            if (Known.Contains(word)) visit();
        }
    }

    /// <summary>
    /// Known is static and outlives a career, so without this call the next player would begin with
    /// the knowledge of the last.
    /// </summary>
    public static void ForgetAdvice() => Known.Clear();

    private static void Talents()
    {
        // With no handler the condition below compares null with true, which is false, so the loop
        // ends as it does when a purchase is refused.
        if (!SaveLoadManager.IsTalentMenuUnlocked()) return;
        while (SloteHandler.Instance?.TryPurchaseNext() == true) Loop.Run(0.1f, Frame);
    }

    private static void Ring()
    {
        if (RingUpgradeController.Instance is not { } ring) return;
        while (ring.CanPurchaseUpgrade())
        {
            ring.BuyUpgrade();
            Loop.Run(0.1f, Frame);
        }
    }

    /// <summary>Those of the shop buy the ring's offer of the day first, then levels of what he wears.</summary>
    private static void Gems()
    {
        var purse = CurrenciesHandler.GetInstance()!;
        if (RingUpgradeController.Instance is { } ring && ring.IsUnlocked())
            while (GameManager.Instance!.CanRewardedActive(RewardedType.claimGemRingStar)
                && purse.CanBuy(ring.ringUpgradeSO.offerPriceValue, CurrencyTypes.ShopGem))
            {
                ring.BuyOffer();
                Loop.Run(1f, Frame);
                // Upgrades are bought after each offer, before the next offer is considered.
                Ring();
            }
        if (ItemPanelHandler.Instance is not { } items || !SaveLoadManager.IsInventoryUnlocked()) return;
        // Takes the cheapest upgrade among the worn pieces that can still improve, and looks again
        // after each, as prices may have changed. If the cheapest is too dear, so are the others:
        // with 60 gems and prices of 30, 50 and 80 the first is bought, and the 30 left do not
        // reach for the second. With no piece left MinBy gives null, which also ends it.
        while (items.GetCurrentCards()
            .Where(c => c.itemData is { isUsing: true } && !c.IsMaxLevel() && !Owned.Items.IsRangeAtItsBest(c.itemData, GameManager.Instance?.playerDB))
            .MinBy(c => ItemInfoPanel.Instance.GetShopGemUpgradePrice(c.itemData)) is { } cheapest
            && purse.CanBuy(ItemInfoPanel.Instance.GetShopGemUpgradePrice(cheapest.itemData), CurrencyTypes.ShopGem))
            ItemInfoPanel.Instance.UpgradeButtonWShopGem(cheapest);
    }

    /// <summary>Never for the greater part of the purse.</summary>
    private static void Furnish()
    {
        const float share = 0.3f;
        if (RoomPanelControl.Instance is not { } rooms || !SaveLoadManager.IsTalentMenuUnlocked()) return;
        var purse = CurrenciesHandler.GetInstance()!;
        while (true)
        {
            rooms.UpdateBtn();
            rooms.earnedUIPanel.Complete();
            var (before, room) = (purse.GetAmount(CurrencyTypes.Coins), GameManager.Instance!.roomDB.GetRoomFromDB(SaveLoadManager.GetRoomLevel()));
            // A start price of 100, an increase of 20 and item level 4 make 180: refused with 500
            // coins, where the limit is 150, and bought with 700, where it is 210.
            if (room.priceStart + room.priceIncrease * SaveLoadManager.GetRoomItemLevel() > share * before) return;
            rooms.Purchase();
            Loop.Run(4f, Frame); // a finished room is cleared for the next
            // A purse that has not shrunk is taken as a purchase that did not happen. Without this
            // exit a refusal would be repeated for ever.
            if (purse.GetAmount(CurrencyTypes.Coins) >= before) return;
        }
    }

    private static int _arms, _merges;

    /// <summary>Whoever can pay for an arm takes it before anything else, and merges them as soon as he can.</summary>
    private static void Arm()
    {
        if (IncrementalsController.Instance is not { } arms) return;
        while (true)
        {
            // Has to be read before the purchase, which can change both numbers. If 3 arms are
            // required, a player with 3 merges and one with 2 buys another.
            var isMerge = SaveLoadManager.GetExtraArmCount() >= arms.GetRequiredProgress(arms.GetExtraArmId());
            if (!arms.TryPurchaseExtraArm().Success) return;
            if (isMerge) _merges++;
            else _arms++;
            Loop.Run(1.2f, Frame); // it has the stage for itself
        }
    }

    private static void Coins()
    {
        Arm();
        if (IncrementalsController.Instance is not { } coins) return;
        // The cast to int? keeps "nothing affordable" apart from index 0: an empty sequence gives
        // null and ends the loop, where a plain int would give 0.
        while (Enumerable.Range(0, 3).Where(coins.CanPurchase).OrderBy(coins.GetCurrentPrice).Cast<int?>().FirstOrDefault() is { } cheapest)
            if (!coins.TryPurchase(cheapest).Success) break;
    }

    /// <summary>Wears the stronger piece, sells the other, and equips the best of the cards that this buys.</summary>
    private static void Forge(ForgeHandler forge, CardsHandler cards)
    {
        var purse = CurrenciesHandler.GetInstance()!;
        forge.Upgrade.CompleteUpgrade();
        forge.Upgrade.AttemptUpgrade();
        while (forge.Forge() is { } piece)
        {
            // An empty slot counts as power 0, and a piece of equal power is not worth a change.
            if (piece.GetPower() > (forge.GetSlot(piece.Slot).Item?.GetPower() ?? 0)) forge.EquipOffer();
            if (forge.TakeOffer()) purse.UpdateCurrency(1L, CurrencyTypes.Diamond);
        }
        // Purchase(0) is tried only when Purchase(1) gives nothing, and the loop ends once both
        // have failed in the same round.
        while (cards.Purchase(1) is not null || cards.Purchase(0) is not null) { }
        var all = Enumerable.Range(0, cards.Cards.CardCount).Select(i => cards.GetCard(i)!).ToList();
        // Enhancing comes before the ranking below, so that the cards are compared at the strength
        // they end up with.
        foreach (var card in all) while (cards.Enhance(card)) { }
        // Defence counts half: damage 10, defence 8 and effect 2 make 16, and beat a card with
        // damage 15 alone.
        var best = all.Where(c => !c.IsLocked).OrderByDescending(c => c.Damage + c.Defence * 0.5f + c.Effect).ToList();
        for (var slot = 0; slot < cards.EquipSlots.Length && slot < best.Count; slot++) cards.EquipCard(best[slot], slot);
    }

    /// <summary>Takes what waits to be taken. Missions of dungeons, heroes and album count as done: not every player goes there.</summary>
    private static void Missions(MissionsHandler missions)
    {
        // The three names are alternatives of one pattern on the mission's way. A mission without
        // a way matches none of them and must really be completed, and the first that is neither
        // stops the loop.
        while (missions.CurrentMission is { } mission && (mission.IsCompleted() || mission.way?.Object.Name is "Dungeon" or "Heroes" or "Album"))
        {
            missions.ShowReward();
            missions.CollectReward();
            Loop.Run(3f, Frame);
        }
    }

    /// <summary>In the rooms and with the coach, but never for the greater part of the purse.</summary>
    private static void Train()
    {
        // The share is taken from what is left before each purchase, so the limit sinks: at a
        // price of 300, 1000 coins allow 400 and it is bought, then 700 allow only 280.
        const float share = 0.4f;
        var purse = CurrenciesHandler.GetInstance()!;
        if (SaveLoadManager.IsTalentMenuUnlocked())
            foreach (var area in new UpgradeableAreaBase?[] { Scene.Find<UpgradeableAreaGO>(includeInactive: true),
                Scene.Find<UpgradeableAreaButton>(includeInactive: true) })
            {
                // Remembered so that only the difference is handed on below: 4 stars before and 6
                // after add 2. A missing area has 0 stars and no upgrades.
                var stars = area?.GetCurrentStarProgress().currentStars ?? 0;
                foreach (var upgrade in area?.availableUpgrades ?? [])
                    while (Owned.Areas.GetPriceFor(upgrade) <= purse.GetAmount(CurrencyTypes.Coins) * share
                        && Owned.Areas.TryPurchaseUpgrade(upgrade, area)) { }
                // The panel does it, which is not open here.
                if (area?.GetCurrentStarProgress().currentStars - stars is > 0 and var earned) StarLevelManager.Instance?.AddStar(earned, updateUI: false);
            }
        if (CoachScreen.IsOpen() && StatsHandler.Instance is { } coach)
            foreach (var lesson in coach.stats)
                if (lesson.price <= purse.GetAmount(CurrencyTypes.Gem) * share) lesson.Buy();
    }

    /// <summary>Merges, wears the strongest.</summary>
    private static void Items()
    {
        if (ItemPanelHandler.Instance is not { } items) return;
        // Chests come first, so that what they hold can be merged and worn in the same visit.
        Chests();
        if (!SaveLoadManager.IsInventoryUnlocked()) return;
        if (items.CheckIsThereMergeableItemReturnBool())
        {
            items.OpenMergePanel();
            items.mergePanelHandler?.quickMergeButton.Click();
            Loop.Run(3f, Frame);
            items.mergePanelHandler?.CloseUpgradePanel();
            items.mergePanelHandler?.CloseMergePanel();
        }
        foreach (var slot in items.GetCurrentCards().Where(c => c.itemData is not null).GroupBy(c => c.itemData!.slot).ToList())
        {
            var best = slot.MaxBy(c => ItemPanelHandler.GetTotalPower(c.itemData))!.itemData!;
            if (items.GetSloteHolded(best.slot) != best) ItemInfoPanel.Instance.EquipButton(best);
            // Goes on as long as the last click raised the level. From level 3, one success leads
            // to 4, the next refusal leaves it at 4, and the loop ends; the -1 makes sure of a
            // first try.
            for (var level = -1; level < best.level;)
            {
                level = best.level;
                ItemInfoPanel.Instance.UpgradeButton(items.FindCard(best)!);
            }
        }
    }

    private static void Chests()
    {
        if (!SaveLoadManager.IsChestUnlocked() || ChestPanelHandler.Instance is not { } chests || InGameUIMenuController.instance is not { } menu) return;
        menu.ActivateChest();
        // An opening under way is waited out even when no key is left. Each round is one second of
        // the game, and 300 of them are the most that one kind may take.
        foreach (var kind in new[] { ChestTypes.wood, ChestTypes.skull, ChestTypes.collectible })
            for (var seconds = 0; seconds < 300
                && (chests.IsChestUnlocking || ChestPanelHandler.HasChestKey(kind) && ChestPanelHandler.IsChestTypeUnlocked(kind)); seconds++)
            {
                if (!chests.IsChestUnlocking) chests.ChestUnlocked(chests.GetChestTransform(kind));
                if (chests.chestInfoPanel is { IsPanelActive: true } item) item.ClosePanel();
                if (chests.chestCollectibleEarnedPanel is { IsPanelActive: true } prizes) prizes.ClosePanel();
                Loop.Run(1f, Frame);
            }
        menu.DeactivateChest();
        menu.CloseOverlay();
    }

    private static void Pets()
    {
        if (SkillHandler.Instance is not { } pets) return;
        var wallet = CurrenciesHandler.GetInstance()!;
        var settings = pets.SkillSettings;
        // Asked once before the loop too, so that a player who cannot pay for a single draw leaves
        // without touching his pets.
        if (!SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey) || !wallet.CanBuy(settings.drawSingleCost, settings.drawSingleCurrency)) return;
        while (wallet.CanBuy(settings.drawSingleCost, settings.drawSingleCurrency))
        {
            // With 115 in one currency, a single draw at 10 and a multiple at 90, this makes one
            // multiple and two single draws, and 5 remain.
            if (wallet.CanBuy(settings.drawMultipleCost, settings.drawMultipleCurrency)) pets.DrawMultiple();
            else pets.DrawSingle();
            Loop.Run(3f, Frame);
        }
        WearBestPets(pets);
    }

    public static void WearBestPets(SkillHandler pets)
    {
        // The popup of the draws is closed first, and upgrading comes before equipping, so that
        // the choice is made among the raised pets.
        pets.SkillDrawPopup.window.Close();
        pets.UpgradeAll();
        pets.QuickEquip();
    }
}
