/*
 * Carries a tap on an upgrade from the check of the price to the stored result. UpgradeIncremental
 * locks the stage for an arm, calls TryPurchase, then celebrates or undoes the lock, and redraws
 * the slots. TryPurchase hands arms to TryPurchaseExtraArm and pays for the rest through the
 * wallet, whose callback Raise works out and saves the new value. Small steps add a share of the
 * value at the last great step; when the progress is full, the next purchase multiplies that value
 * and progress starts again at 0.
 */
using static Korvane.Game.Meta.IncrementalDB;

namespace Korvane.Game.Meta;

public partial class IncrementalsController
{
    /// <summary>All false and 0 when nothing was bought.</summary>
    public readonly record struct PurchaseResult(bool Success, bool TriggeredMajorUpgrade, float PaidPrice, int NewMajorLevel,
        int NewProgress, float NewTotalValue);

    public bool CanPurchase(int id)
    {
        // While an arm has the stage, this refuses every upgrade, not just the arm.
        if (IsExtraArmInteractionLocked() && !extraArmPurchaseInProgress) return false;
        return FindCurrency(id) is { } currency && CanPay(GetCurrentPrice(id), currency);
    }

    private CurrencyTypes? FindCurrency(int id) => IsExtraArm(id) ? ExtraArm!.currencyType : Find(id)?.currencyType;
    /// <summary>
    /// Without a wallet nothing can be paid.
    /// </summary>
    private static bool CanPay(float price, CurrencyTypes currency) => CurrenciesHandler.GetInstance() is { } wallet && wallet.CanBuy(price, currency);

    public void UpgradeIncrementalBySlotIndex(int slotIndex)
    {
        if (slotIndex >= 0 && slotIndex < slots.Length && slots[slotIndex] is { } slot) UpgradeIncremental(slot.id);
    }

    /// <summary>What a tap on an upgrade does: it buys it and lets the player feel it.</summary>
    public void UpgradeIncremental(int id)
    {
        if (incrementalDB is null) return;
        // Asked before the flag is set, so true also means that no earlier lock was running.
        var locks = IsExtraArm(id) && CanPurchase(id);
        if (locks)
        {
            extraArmPurchaseInProgress = true;
            // Set before the purchase, so that whatever listens to it already finds the stage
            // taken; the flag above lets the purchase itself through.
            LockExtraArmInteraction();
        }
        _purchases.Extend();
        PurchaseResult result;
        try
        {
            result = TryPurchase(id);
        }
        finally
        {
            // Cleared even when the purchase throws, or the flag would keep opening the lock.
            extraArmPurchaseInProgress = false;
        }
        if (result.Success) Celebrate(id, result.TriggeredMajorUpgrade);
        else
        {
            // No earlier lock is lost by this, since the check above passed only without one.
            if (locks) extraArmInteractionLockedUntil = 0.0;
            _purchases.End();
        }
        RefreshAll();
    }

    private void Celebrate(int id, bool isMajor)
    {
        GetSlot(id)?.particle?.Play();
        // Find cannot come back empty here: an upgrade that is not the arm succeeds only with a
        // definition.
        var type = IsExtraArm(id) ? IncrementalType.ExtraArm : Find(id)!.type;
        if (AudioManager.Instance is { } audio)
        {
            if (type == IncrementalType.ExtraArm)
            {
                if (isMajor) audio.Play("lightningBlast06");
                audio.Play("powerup3");
            }
            else audio.Play(isMajor ? "powerup2" : "powerup1");
            audio.ClickPlay();
        }
        if (isMajor && type == IncrementalType.MaxHP) PlayerBehaviour.Instance?.PlayLevelUpAnimationOnly();
        PowerHandler.Instance?.RefreshTotalPowerWithChange();
        if (FxManager.instance is not { } effects) return;
        if (type != IncrementalType.ExtraArm) effects.PlayerIncrementalParticle(type == IncrementalType.MaxHP);
        effects.PlaySoftHaptic();
    }

    public PurchaseResult TryPurchase(int id)
    {
        if (IsExtraArmInteractionLocked() && !extraArmPurchaseInProgress) return default;
        if (IsExtraArm(id)) return TryPurchaseExtraArm();
        if (Find(id) is not { } definition) return default;
        // Taken once, before Raise adds to the purchase count on which the price depends, so the
        // result reports what was paid.
        var price = GetCurrentPrice(id);
        PurchaseResult result = default;
        CurrenciesHandler.GetInstance()?.Buy(price, definition.currencyType, () => result = Raise(definition, price));
        return result;
    }

    private PurchaseResult Raise(IncrementalDefinition definition, float price)
    {
        var id = definition.id;
        // Everything is worked out from the old state first; the saves below change the progress
        // and the value that these methods read.
        var (before, next) = (GetCurrentValue(id), GetNextValue(definition));
        var isMajor = GetCurrentProgress(id) >= GetRequiredProgress(id);
        // Stored also when it was only inferred.
        SaveLoadManager.SetIncrementalMajorBaseValue(id, isMajor ? next : GetMajorBase(definition));
        if (isMajor) SaveLoadManager.IncreaseIncrementalLevel(id);
        // The surplus of a step is cut off: progress 9 with a step of 3 and 10 required gives 10,
        // and only the purchase after that is the great one.
        var progress = isMajor ? 0 : Math.Min(GetCurrentProgress(id) + StepOf(definition), GetRequiredProgress(id));
        SaveLoadManager.SetIncrementalProgress(id, progress);
        SaveLoadManager.IncreaseIncrementalTotalPurchaseCount(id);
        // Only what exceeds the base value is saved, so a base of 10 and a new value of 12 store
        // 2.
        SaveLoadManager.SetIncrementalBonusValue(id, next - GetGrowth(definition).BaseValue);
        IncrementalBonusChanged?.Invoke(id, next, next - before);
        return new PurchaseResult(true, isMajor, price, GetMajorLevel(id), progress, next);
    }

    private static int StepOf(IncrementalDefinition definition) => Math.Max(1, definition.progressPerPurchase);

    /// <summary>A great step gives at least as much as a small one, whatever multipliers are set remotely.</summary>
    private float GetNextValue(IncrementalDefinition definition)
    {
        var majorBase = GetMajorBase(definition);
        // With a value of 15, a last great step of 10, a minor multiplier of 1.1 and a step of 1,
        // this gives 16. At full progress a major multiplier of 5 gives 50, and the larger of the
        // two wins.
        var afterSmallStep = GetCurrentValue(definition.id) + StepOf(definition) * GetMinorIncreaseStep(majorBase, definition);
        return GetCurrentProgress(definition.id) < GetRequiredProgress(definition.id) ? afterSmallStep
            : Math.Max(afterSmallStep, ApplyIncrementalMultiplier(majorBase, GetGrowth(definition).Major));
    }

    /// <summary>
    /// The value at the last great step. The saved one may be missing, or date from other settings than those that count now: it is never
    /// less than what follows from the present value and the small steps since, nor more than that value.
    /// </summary>
    private float GetMajorBase(IncrementalDefinition definition)
    {
        var value = GetCurrentValue(definition.id);
        // Undoes the small steps: a value of 15 after 5 steps at 1.1 gives 15 / 1.5, so 10. The
        // divisor is at least 1, which keeps this bound at or below a value that is not negative,
        // as Clamp demands.
        var least = value / (1f + Math.Max(0f, GetGrowth(definition).Minor - 1f) * GetCurrentProgress(definition.id));
        return Math.Clamp(SaveLoadManager.GetIncrementalMajorBaseValue(definition.id), least, value);
    }

    /// <summary>
    /// Neither a negative multiplier nor a negative value gets below 0.
    /// </summary>
    public static float ApplyIncrementalMultiplier(float currentValue, float multiplier) => Math.Max(0f, currentValue * Math.Max(0f, multiplier));

    /// <summary>
    /// A multiplier of 1.1 on a base of 10 adds 1; a multiplier of 1 or less adds nothing.
    /// </summary>
    public float GetMinorIncreaseStep(float majorBaseValue, IncrementalDefinition? definition) =>
        Math.Max(0f, majorBaseValue * Math.Max(0f, GetGrowth(definition).Minor - 1f));
}
