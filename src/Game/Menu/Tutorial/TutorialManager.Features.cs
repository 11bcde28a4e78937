/*
 * Introduces talents, pets, dungeons, the ring and the giant, each once its feature is open and
 * usable. RunTutorial polls a CanStart method and then plays the matching steps, which yield one
 * Show after another. A Show ends when the player has done the thing and also when they have gone
 * elsewhere, so the steps look at the state again before they go on or call Complete. Steps that
 * end without Complete are offered again by RunTutorial if the tutorial was registered with
 * triesAgain, otherwise only after the next Start.
 */
namespace Korvane.Game.Menu;

// What opens as the chapters go by.
public partial class TutorialManager
{
    private const string FirstTalentPaidKey = "FirstTalentPaid";

    private static bool CanStartTalentMenuTutorial() => IsBaseFightMenuIdle() && SaveLoadManager.IsTalentMenuUnlocked();

    /// <summary>The first talent is a present, so that the next fight already shows what talents are for.</summary>
    private IEnumerator<Wait> TalentMenuTutorial()
    {
        // The flag is kept apart from the tutorial's own key, because this tutorial tries again
        // after an interruption: a second pass finds 1 here and pays nothing. The gems match
        // FirstPrice, the price of the first talent.
        if (SavePrefs.GetInt(FirstTalentPaidKey) == 0 && CurrenciesHandler.Instance is { } wallet)
        {
            SavePrefs.SetInt(FirstTalentPaidKey, 1);
            wallet.UpdateCurrency(TalentTreeTable.FirstPrice, CurrencyTypes.Gem);
        }
        yield return ShowTab(InGameUIMenuController.TalentMenuIndex);
        yield return Wait.Seconds(0.4f);
        var slot = TalentTreeCreator.Instance?.GetFirstPurchasableSlot();
        // If the player left for another tab than talents, IsTabShown is false already, so this
        // hint ends at once and the check below stops the steps.
        yield return Show(slot?.Transform, static () => SloteHandler.Instance is { IsActive: true } || !IsTabShown(InGameUIMenuController.TalentMenuIndex));
        if (SloteHandler.Instance is not { IsActive: true } offer) yield break;
        // Done as soon as the offer is open. The purchase hint below is extra, and closing the
        // offer without buying does not bring the tutorial back.
        Complete(TalentMenuTutorialKey);
        yield return Wait.Seconds(0.25f);
        yield return Show(offer.purchaseButton?.Transform, () => !offer.IsActive);
    }

    private static bool CanStartPetTutorial() =>
        IsBaseFightMenuIdle() && SaveLoadManager.IsUnlocked(GameManager.UnlockPetKey) && SkillHandler.Instance is { CanPayDraw: true };

    /// <summary>Whoever owns a pet needs no lesson.</summary>
    private static bool TryCompletePetTutorialIfPetAcquired()
    {
        // Start also calls this, and registers the pet tutorial only on false. Without a
        // SkillHandler the answer is false too, so the tutorial is registered and the question is
        // asked again when its steps begin.
        if (IsDone(PetTutorialKey)) return true;
        if (SkillHandler.Instance is not { } pets || !pets.HasUnlockedSkillCard()) return false;
        Complete(PetTutorialKey);
        return true;
    }

    private IEnumerator<Wait> PetTutorial()
    {
        if (SkillHandler.Instance is not { } pets || TryCompletePetTutorialIfPetAcquired()) yield break;
        yield return ShowTab(InGameUIMenuController.PetMenuIndex);
        yield return Wait.Seconds(0.35f);
        yield return Show(pets.drawSingle.drawButton.Transform, () => pets.HasUnlockedSkillCard() || !IsPetTabShown());
        yield return Wait.Seconds(0.35f);
        // Reached without a pet when the player left the tab. The key stays open, but this
        // tutorial is registered without triesAgain, so it waits for the next Start.
        if (!pets.HasUnlockedSkillCard()) yield break;
        var draw = pets.SkillDrawPopup;
        yield return Show(draw.window.Body.Object.FindChild("Continue")?.Transform, () => !draw.IsShowing);
        yield return Wait.Seconds(0.35f);

        if (GetTutorialPetCard() is { } card)
        {
            var info = pets.SkillInfoPopup;
            // Two ways on: tapping the card opens the info popup, or the card gets equipped
            // directly. In the second case the equip hint below is over before it waits.
            yield return Show(card.Transform, () => card.IsEquipped || info.IsShowing || !IsPetTabShown());
            yield return Wait.Seconds(0.35f);
            yield return Show(info.equipButton.Transform, () => card.IsEquipped || !info.IsShowing);
        }
        Complete(PetTutorialKey);
    }

    private static bool IsPetTabShown() => IsTabShown(InGameUIMenuController.PetMenuIndex);
    private static SkillCard? GetTutorialPetCard() => SkillHandler.Instance?.GetFirstUnlockedUnequippedSkillCard();

    private static bool CanStartDungeonTutorial() =>
        IsBaseFightMenuIdle() && Door(DoorNames.Dungeon) is { Visible: true } && DungeonHandler.instance is { Dungeons.Count: > 0 };

    private IEnumerator<Wait> DungeonTutorial()
    {
        yield return Show(Door(DoorNames.Dungeon)?.Transform, static () => !IsBaseFightMenuIdle());
        yield return Wait.Seconds(0.25f);
        // The idle menu can end for other reasons than the dungeon door, so only an activated
        // dungeon screen counts.
        if (DungeonHandler.instance is not { IsDungeonActivated: true } dungeons) yield break;
        Complete(DungeonTutorialKey);
        yield return ShowFor(2f, dungeons.Dungeons[0].Transform, () => dungeons.IsDungeonActivated);
    }

    private static bool CanStartRingTutorial() => IsBaseFightMenuIdle() && Unlocks.IsWon(Unlocks.Ring) && IsTabOpen(InGameUIMenuController.RingUpgradeMenuIndex)
        && RingUpgradeController.Instance is { } ring && CurrenciesHandler.Instance is { } purse
        && purse.CanBuy(ring.ringUpgradeSO.startPrice, CurrencyTypes.RingCurrency);

    private IEnumerator<Wait> RingTutorial()
    {
        yield return ShowTab(InGameUIMenuController.RingUpgradeMenuIndex);
        yield return Wait.Seconds(0.25f);
        if (!IsRingShown() || RingUpgradeController.Instance is not { } ring) yield break;
        Complete(RingTutorialKey);
        // The key is already stored, so this hint only points out the button for up to two
        // seconds; no purchase is awaited.
        yield return ShowFor(2f, ring.purchaseHoldButton.Transform, IsRingShown);
    }

    private Wait ShowFor(float seconds, Transform target, Func<bool> isThere)
    {
        // The end is fixed when the method is called: at Time.Now 10 with 2 seconds the hint goes
        // at 12, or sooner once isThere turns false.
        var end = Time.Now + seconds;
        return Show(target, () => Time.Now >= end || !isThere());
    }

    private static bool IsRingShown() => IsTabShown(InGameUIMenuController.RingUpgradeMenuIndex);

    private static bool CanStartGiantTutorial() => IsBaseFightMenuIdle() && SaveLoadManager.IsUnlocked(InGameUIMenuController.GiantUnlockSaveKey)
        && Door(DoorNames.Giant) is not null && InGameUIMenuController.GetRemainingGiantEntries() > 0;

    private IEnumerator<Wait> GiantTutorial()
    {
        // These steps never call Complete. HandleGiantEntryConsumed does it, and IsDone then ends
        // the wait; leaving the menu in another way leaves the key open for a new try.
        yield return Show(Door(DoorNames.Giant)?.Transform, static () => !IsBaseFightMenuIdle() || IsDone(GiantTutorialKey));
    }

    /// <summary>At once: the tap leaves this scene.</summary>
    private void HandleGiantEntryConsumed()
    {
        // The event also comes when no hint is showing, and such an entry must not mark the
        // tutorial as done.
        if (_activeTutorialKey == GiantTutorialKey) Complete(GiantTutorialKey);
    }
}
