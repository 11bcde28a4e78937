/*
 * Runs the giant fight from the first bar to the last. StartFight takes the scaled numbers, fills
 * the stack and hands the giant his first bar; from then on the giant passes hits to ApplyDamage
 * and reports his arrival and death through the two Handle methods. The count of remaining bars is
 * the state on which the rest hangs: the size of the present bar, its reward and the strength of
 * the blows are worked out from it. It must therefore change before anything is read for the next
 * bar.
 */
namespace Korvane.Game.Modes;

/// <summary>
/// The fight against the giant, whose life is a stack of fifty health bars. Every hit on him comes here; each bar pays its reward
/// at once when it is worn down to its mark, and makes his blows harder when it breaks.
/// </summary>
public partial class EndlessFightControl : Component
{
    public EndlessFightSO? endlessFightSO;

    /// <summary>Builds the giant, unless one stands in the scene already.</summary>
    public Func<EndlessGaintBehaviour>? gaintTemplate;
    /// <summary>
    /// Goes before gaintTemplate: while it is live it is switched on and used again, and nothing is
    /// built.
    /// </summary>
    public EndlessGaintBehaviour? sceneGaint;
    public Transform? gaintSpawnPoint, gaintParent;
    public bool spawnOnStart = true;

    private EndlessGaintBehaviour? currentGaint;
    /// <summary>
    /// While the fight runs, currentRewardIndex equals the number of broken bars, so reward 0
    /// belongs to the first bar.
    /// </summary>
    private int remainingHealthBars, currentRewardIndex;
    private float currentHealthBarHp;
    /// <summary>
    /// Filled by StartFight from the remote scaling, not read from the sheet during the fight.
    /// </summary>
    private float giantHealthPerBar, giantHealthIncreasePerBrokenBar, giantDamage, giantDamageIncreasePerBrokenBar;
    private bool currentRewardClaimed, isFightFinished;

    /// <summary>The giant has come over the ring.</summary>
    public event Action? GaintArrived;

    /// <summary>Raised for every bar, also for the last one.</summary>
    public event Action? HealthBarBroken;

    public float CurrentHealthBarHp => Math.Max(0f, currentHealthBarHp);
    public float HealthPerBar => GetCurrentHealthBarMaxHp();
    public int RemainingHealthBars => Math.Max(0, remainingHealthBars);
    public int BrokenHealthBars => EndlessFightSO.DefaultHealthBarCount - RemainingHealthBars;
    public bool IsFightFinished => isFightFinished;

    private static InGameUI? Screen => InGameUI.instance ?? GameManager.Instance?.GetInGameUI;

    /// <summary>
    /// Compounds with each broken bar: at 0.1 per bar, three broken bars give 1.1 to the third,
    /// about 1.33. The giant multiplies his own damage by it at each blow, so giantDamage itself
    /// stays as it was at the start.
    /// </summary>
    public float CurrentGaintDamageMultiplier =>
        endlessFightSO is null ? 1f : MathF.Pow(1f + giantDamageIncreasePerBrokenBar, Math.Clamp(BrokenHealthBars, 0, EndlessFightSO.DefaultHealthBarCount));

    /// <summary>
    /// The number of broken bars is also the index of the present one. With 100 per bar and an
    /// increase of 0.25, the third bar (two broken) has 100 * 1.25 * 1.25 = 156.25.
    /// </summary>
    public float GetCurrentHealthBarMaxHp() =>
        endlessFightSO is null ? 0f : EndlessFightSO.GetGiantHealthForBrokenBarCount(BrokenHealthBars, giantHealthPerBar, giantHealthIncreasePerBrokenBar);

    protected override void Start()
    {
        if (spawnOnStart) StartFight();
        else RefreshUI(animateLateHp: false);
    }

    /// <summary>Also begins a fight anew.</summary>
    public void StartFight()
    {
        if (endlessFightSO is not { } so) return;
        RemoteHelper.GetInstance().GetGiantScaling(so.GiantHealthPerBar, so.GiantHealthPerBrokenBarMultiplier, so.GiantDamage,
            so.GiantDamageIncreasePerBrokenBar,
            out giantHealthPerBar, out giantHealthIncreasePerBrokenBar, out giantDamage, out giantDamageIncreasePerBrokenBar);
        // Must come before the health is filled below, because the size of a bar is derived from
        // this count.
        remainingHealthBars = EndlessFightSO.DefaultHealthBarCount;
        currentRewardIndex = 0;
        currentRewardClaimed = isFightFinished = false;
        currentHealthBarHp = GetCurrentHealthBarMaxHp();
        // Without a giant the stack is full all the same, but the level does not start.
        if (SpawnGaint())
        {
            currentGaint!.StartEndlessGaint(this, GetCurrentHealthBarMaxHp(), giantDamage);
            StartInGameLevel();
        }
        RefreshUI(animateLateHp: false);
    }

    private bool SpawnGaint()
    {
        if (sceneGaint.Live() is { } standing)
        {
            currentGaint = standing;
            standing.Object.SetActive(true);
            return true;
        }
        if (gaintTemplate is null) return false;
        // Clears away the giant of an earlier fight, so that a new start does not leave two of
        // them.
        if (currentGaint.Live() is { } former) former.Object.Destroy();
        currentGaint = Scene.Build(() =>
        {
            var gaint = gaintTemplate();
            var place = gaintSpawnPoint ?? Transform;
            gaint.Transform.SetParent(gaintParent, keepWorldPlace: false);
            (gaint.Transform.Position, gaint.Transform.Rotation) = (place.Position, place.Rotation);
            return gaint;
        });
        return true;
    }

    private static void StartInGameLevel() => Screen?.StartLevel();

    /// <summary>The only way in which the giant loses hit points. What one bar cannot take goes on to the next.</summary>
    public EndlessFightDamageResult ApplyDamage(float damage, bool isCrit, EndlessGaintBehaviour? source)
    {
        // Written as a negation so that NaN is turned away together with zero and negative damage.
        // The default result says neither broken nor killed, even when the fight is already over.
        if (isFightFinished || endlessFightSO is null || !(damage > 0f) || remainingHealthBars < 1)
        {
            RefreshUI(animateLateHp: false);
            return default;
        }
        var applied = 0f;
        var didBreak = false;
        // With bars of 100 that do not grow and 30 left, a hit of 150 takes 30, then 100, then 20:
        // two bars break and the third keeps 80. A bar of 0 takes nothing but still breaks, so the
        // loop ends with the stack at the latest.
        while (damage > 0f && remainingHealthBars > 0)
        {
            var before = currentHealthBarHp;
            var taken = Math.Min(damage, before);
            currentHealthBarHp -= taken;
            damage -= taken;
            applied += taken;
            // Asked before the count moves on, since both the reward index and the full size must
            // still be those of the bar just hit.
            TryClaimCurrentReward(before, currentHealthBarHp, source);
            // Something left in the bar means that the damage is used up.
            if (currentHealthBarHp > 0f) break;
            didBreak = true;
            remainingHealthBars--;
            if (remainingHealthBars == 0)
            {
                currentHealthBarHp = 0f;
                isFightFinished = true;
            }
            else
            {
                // BrokenHealthBars has just grown by one, so this and the refill below already
                // speak of the next bar.
                currentRewardIndex = BrokenHealthBars;
                currentHealthBarHp = GetCurrentHealthBarMaxHp();
                currentRewardClaimed = false;
                PlayHealthBarBreakFeedback(source);
            }
            // Handlers see the new state: the next bar is full, or IsFightFinished is true after
            // the last. One hit can raise this several times.
            HealthBarBroken?.Invoke();
        }
        RefreshUI(animateLateHp: true);
        // The applied damage is less than the hit when the last bar breaks with damage left over.
        return new EndlessFightDamageResult(applied, didBreak, isFightFinished);
    }

    private void TryClaimCurrentReward(float previousHp, float newHp, EndlessGaintBehaviour? source)
    {
        if (currentRewardClaimed || endlessFightSO?.GetHealthBarReward(currentRewardIndex) is not { reward: { item: not null } reward } bar) return;
        // At least 1, so that a bar without health does not divide by zero.
        var most = Math.Max(1f, GetCurrentHealthBarMaxHp());
        var mark = bar.RewardClaimNormalized;
        // Pays only on the hit that crosses the mark. At a mark of 0.5 on a bar of 100, going from
        // 60 to 40 pays, and from 40 to 20 does not. A hit that takes the whole bar at once
        // crosses it too.
        if (Math.Clamp(previousHp / most, 0f, 1f) > mark && Math.Clamp(newHp / most, 0f, 1f) <= mark) currentRewardClaimed = GrantReward(reward, source);
    }

    /// <summary>Pays at once, and tells the end of the run what it need not pay again.</summary>
    private bool GrantReward(RewardEntry entry, EndlessGaintBehaviour? source)
    {
        var amount = Math.Max(0, entry.amount);
        switch (entry.item)
        {
            case CurrencyReward { targetCurrency: var type }:
                if (CurrenciesHandler.GetInstance() is not { } currencies)
                {
                    Log.Warning("[EndlessFightControl] CurrenciesHandler is missing. Reward cannot be granted.");
                    return false;
                }
                // The screen may change the amount, so it is asked first; what is registered and
                // what is spawned are then the same number.
                if (Screen is { } screen)
                {
                    amount = screen.GetCollectedRunRewardAmount(amount, type);
                    screen.RegisterImmediatelyGrantedRunCurrencyReward(type, amount);
                }
                currencies.Spawn2DCurrency(amount, type, GetRewardSpawnPosition(source), isUI: true);
                // Leaves here, because the currency is paid by the spawn and must not reach Grant
                // below as well.
                return true;
            case EnergyReward:
                Screen?.RegisterRunEnergyReward(amount, amount);
                break;
            case KeyReward key:
                Screen?.CollectedChestSave(key.chestType, amount);
                break;
        }
        // Energy and keys are only reported above and are paid here, as is any other kind of item.
        // The caller has already made sure that there is an item.
        entry.item!.Grant(amount);
        return true;
    }

    public void HandleGaintArrived(EndlessGaintBehaviour gaint)
    {
        // A giant who has since been replaced may still call, and must not touch the present
        // fight.
        if (gaint != currentGaint) return;
        RefreshUI(animateLateHp: false);
        GaintArrived?.Invoke();
    }

    public void HandleGaintKilled(EndlessGaintBehaviour gaint)
    {
        if (gaint != currentGaint) return;
        // After a last bar broken by ApplyDamage these values are already set. If he dies in
        // another way, the stack is emptied without rewards and without HealthBarBroken.
        remainingHealthBars = 0;
        isFightFinished = true;
        currentHealthBarHp = 0f;
        RefreshUI(animateLateHp: false);
    }
}
