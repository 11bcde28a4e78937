/*
 * Sells extra arms one purchase at a time and, once the cap is reached, turns the next purchase
 * into a merge that resets the arms and raises the power level. TryPurchaseExtraArm pays through
 * the wallet, whose callback GrowArms either adds arms or calls MergeExtraArms. A timed lock holds
 * back further purchases and merges; the flag extraArmPurchaseInProgress lets the very purchase
 * that set the lock pass through it. Counts and levels live in SaveLoadManager.
 */
using static Korvane.Game.Meta.IncrementalDB;

namespace Korvane.Game.Meta;

public partial class IncrementalsController
{
    /// <summary>So long, in real seconds, a new arm or a merge has the stage for itself.</summary>
    public float extraArmInteractionLockDuration = 1f;
    public ParticleSystem? extraArmMergeParticle;

    private double extraArmInteractionLockedUntil;
    private bool extraArmPurchaseInProgress, wasExtraArmInteractionLocked;

    private ExtraArmProgressionDefinition? ExtraArm => incrementalDB?.extraArmProgression;
    /// <summary>
    /// The settings come first, then the definition, then 0.
    /// </summary>
    private float MergeDamagePercentPerLevel => incrementalSettings?.mergeDamagePercentPerLevel ?? ExtraArm?.mergeDamagePercentPerLevel ?? 0f;

    private bool IsExtraArm(int id) => ExtraArm is { } arm && arm.id == id;

    public int GetExtraArmId() => ExtraArm?.id ?? -1;
    public static int GetExtraArmBonus() => SaveLoadManager.GetExtraArmCount();
    public int GetExtraArmPowerLevel() => SaveLoadManager.GetExtraArmPowerLevel();
    public float GetExtraArmScalePerPowerLevel() => ExtraArm?.armScalePerPowerLevel ?? 0f;
    public float GetExtraArmMergeDamagePercent() => ExtraArm is null ? 0f : GetMergeDamagePercent(GetExtraArmPowerLevel());
    public float GetExtraArmMergeDamageMultiplier() => ExtraArm is null ? 1f : GetMergeDamageMultiplier(GetExtraArmPowerLevel());
    /// <summary>
    /// Grows in a straight line: at 10 per level, level 3 gives 30.
    /// </summary>
    public float GetMergeDamagePercent(int mergeLevel) => ExtraArmProgressionDefinition.PercentAt(mergeLevel, MergeDamagePercentPerLevel);
    /// <summary>
    /// Compounds: at 10 per level, level 3 gives 1.1 to the third power, about 1.331.
    /// </summary>
    public float GetMergeDamageMultiplier(int mergeLevel) => ExtraArmProgressionDefinition.MultiplierAt(mergeLevel, MergeDamagePercentPerLevel);

    public bool IsExtraArmInteractionLocked() => Time.RealNow < extraArmInteractionLockedUntil;
    /// <summary>
    /// A duration of 0 or less leaves no lock, as the end must lie strictly after the present.
    /// </summary>
    public void LockExtraArmInteraction() => extraArmInteractionLockedUntil = Time.RealNow + Math.Max(0f, extraArmInteractionLockDuration);

    /// <summary>Buys an arm; with all of them bought, the same price merges them.</summary>
    public PurchaseResult TryPurchaseExtraArm()
    {
        if (ExtraArm is not { } arm) return default;
        var price = GetCurrentPrice(arm.id);
        // For the arm the required progress is the cap on arms, and the count is read before the
        // purchase changes it.
        var (count, most) = (GetExtraArmBonus(), GetRequiredProgress(arm.id));
        if (count >= most && IsExtraArmInteractionLocked() && !extraArmPurchaseInProgress) return default; // the merge would refuse, after the payment
        PurchaseResult result = default;
        // The result stays default, and so counts as a failure, unless Buy runs the callback
        // before it returns.
        CurrenciesHandler.GetInstance()?.Buy(price, arm.currencyType, () => result = GrowArms(arm, price, count, most));
        return result;
    }

    private PurchaseResult GrowArms(ExtraArmProgressionDefinition arm, float price, int count, int most)
    {
        var isMerge = count >= most;
        var grown = 1;
        if (isMerge) MergeExtraArms();
        else
        {
            grown = Math.Max(1, arm.armCountPerPurchase);
            // The cap cuts off the surplus: with 1 arm, 2 per purchase and a cap of 2, the count
            // becomes 2.
            count = Math.Min(count + grown, most);
            SaveLoadManager.SetExtraArmCount(count);
            SaveLoadManager.IncreaseExtraArmTotalPurchaseCount();
            SaveLoadManager.SetPunchCount(count);
        }
        QuestCounterInGame.Instance?.QuestUpdate(QuestType.growArminFight, grown, true);
        // A merge has already raised this event itself, with a count of 0.
        if (!isMerge) ExtraArmStateChanged?.Invoke(count, GetExtraArmPowerLevel());
        PlayerMergeArmItem.Instance?.MergeCompleted();
        // Read anew from the save, as a merge leaves the local count untouched: after it the level
        // is one higher and the count 0.
        return new PurchaseResult(true, isMerge, price, GetExtraArmPowerLevel(), GetExtraArmBonus(), GetExtraArmBonus());
    }

    /// <summary>Folds the extra arms back into the fighter, who hits harder from then on.</summary>
    public bool MergeExtraArms()
    {
        // The lock and the flag bind together, so a running purchase escapes only the lock; a
        // missing definition or no arms still refuse.
        if (IsExtraArmInteractionLocked() && !extraArmPurchaseInProgress || ExtraArm is null || GetExtraArmBonus() <= 0) return false;
        var level = GetExtraArmPowerLevel() + 1;
        SaveLoadManager.SetExtraArmCount(0);
        SaveLoadManager.SetExtraArmPowerLevel(level);
        SaveLoadManager.SetPunchCount(0);
        ExtraArmStateChanged?.Invoke(0, level);
        // Shows what this level adds, not the total: at 10 per level, going from 2 to 3 writes 10.
        FxManager.instance?.WritePunchDamage(GetMergeDamagePercent(level) - GetMergeDamagePercent(level - 1));
        extraArmMergeParticle?.Stop(clear: true);
        extraArmMergeParticle?.Play();
        RefreshAll();
        return true;
    }

    public void MergeExtraArmsFromUI() => MergeExtraArms();
}
