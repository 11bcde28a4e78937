/*
 * Drops pickups into the ring, moves them to the fighter and pays for them when they get there.
 * The spawn methods end in Place, which queues a WorldPickup, and Update takes it through its
 * stages: Waiting, Dropping, then Caught, or Resting for those that become icons, and at last
 * Over. A real amount is registered with OwedRewards at the spawn and holds a save batch open, so
 * each way out (Catch, Cancel or the landing of the icon) has to close that batch. Records that
 * are Over go to _sparePickups and are used again.
 */
namespace Korvane.Game.Profile;

/// <summary>Things that drop in the ring and are drawn into the fighter, in game time. Each pays when it arrives.</summary>
public partial class CurrenciesHandler
{
    private const float LongestGap = 0.1f;

    public readonly WorldDropTuning drop = new();

    private readonly List<WorldPickup> _pickups = [];
    private readonly Stack<WorldPickup> _sparePickups = new();
    /// <summary>
    /// A pickup that became an icon is already Over, so its flight is counted here. _resets numbers
    /// the runs: if three icons fly during a reset, their landings must not take the new count from
    /// 0 to -3.
    /// </summary>
    private int _iconsFromPickups, _resets;

    /// <summary>Whoever catches the pickups: the fighter, unless something else is set.</summary>
    public Transform? targetPosTowerKing
    {
        // A destroyed target counts as unset. The result is null when there is no player either,
        // and things that are dropping are then cancelled.
        get => field is { Object.IsDestroyed: false } ? field : PlayerBehaviour.Instance?.Transform;
        set;
    }

    public bool HasPendingWorldCurrencyCollections => _iconsFromPickups > 0 || _pickups.Exists(static p => p.Now != Stage.Over);

    private enum Stage { Waiting, Dropping, Resting, Caught, Over }

    private sealed class WorldPickup
    {
        public Currency Currency = null!;
        public Stage Now;
        public DroppedPickup? Visual;
        /// <summary>
        /// Must stay a field: Step changes the struct in place, and through a property it would
        /// advance a copy and lose the time.
        /// </summary>
        public WorldDrop Drop;
        public Vector3 From;

        /// <summary>Seconds until it appears, or until it turns into an icon.</summary>
        public float Delay;
        /// <summary>
        /// Share is what gets paid, Shown only the number written beside it. For 10 coins in three
        /// things each pays 3.33, while the numbers say 4, 3 and 3.
        /// </summary>
        public float Share;
        public long Shown;
        public bool TurnsIntoIcon;
        public OwedReward? Owed;
        public Action? CloseBatch;
    }

    /// <summary>What an enemy leaves behind, one thing after another.</summary>
    public void SpawnEnemyCurrency(float amount, CurrencyTypes type, Vector3 worldPos, int maxAmount = 5, bool isFake = false) =>
        DropShares(amount, type, worldPos, CountFor(type, amount, Math.Min(maxAmount, 3)), isFake, LongestGap);

    public void Spawn3DCurrencyFor5(float amount, CurrencyTypes type, Vector3 worldPos, int maxAmount = 5, bool isFake = false) =>
        DropShares(amount, type, worldPos, CountFor(type, amount, Math.Min(maxAmount, 3)), isFake);

    public void Spawn3DCurrencyForPunchBag(float amount, CurrencyTypes type, Vector3 worldPos, int maxAmount = 5, bool isFake = false) =>
        DropShares(amount, type, worldPos, CountFor(type, amount, Math.Min(maxAmount, 7)), isFake);

    public void Spawn3DCurrencyBossDie(long amount, CurrencyTypes type, Vector3 worldPos, bool isFake = false) =>
        DropShares(amount, type, worldPos, (int)Math.Min(amount, 40), isFake, LongestGap);

    /// <summary>
    /// The fraction is cut for the count only: 2.5 makes two things that pay 1.25 each.
    /// </summary>
    public void Spawn3DCurrencyBall(float amount, CurrencyTypes type, Vector3 worldPos, bool isFake = false) =>
        DropShares(amount, type, worldPos, (int)Math.Min(amount, 20f), isFake);

    /// <summary>These turn into icons where they land, and fly to the counter.</summary>
    public void Spawn3DCurrency(long amount, CurrencyTypes type, Vector3 worldPos, bool isFake = false)
    {
        // One thing per unit up to 20, then bigger shares: 45 makes five things of 3 and fifteen
        // of 2.
        var count = (int)Math.Min(amount, 20);
        for (var i = 0; i < count; i++)
            Place(Find(type), worldPos, 0f, isFake ? 0f : GetCurrencySpawnAmount(amount, count, i), 0, turnsIntoIcon: true);
    }

    /// <summary>
    /// Only coins are limited by their amount. One gem with a limit of 3 still drops three things,
    /// each paying a third, and only the first shows a number.
    /// </summary>
    private static int CountFor(CurrencyTypes type, float amount, int most) =>
        type == CurrencyTypes.Coins ? GetWorldCurrencyVisualCount(amount, most) : most;

    private void DropShares(float amount, CurrencyTypes type, Vector3 from, int count, bool isFake, float longestGap = 0f)
    {
        var delay = 0f;
        for (var i = 0; i < count; i++)
        {
            Place(Find(type), from, delay, isFake ? 0f : amount / count, GetCurrencyPickupDisplayAmount(type, amount, count, i), turnsIntoIcon: false);
            // The gaps add up, so things appear one after another: 40 from a boss have 39 gaps of
            // 0.05 seconds on average, about two seconds in all.
            delay += Rand.Range(0f, longestGap);
        }
    }

    private void Place(Currency currency, Vector3 from, float delay, float share, long shown, bool turnsIntoIcon)
    {
        // Only a currency with a pickup template has a pool. Without one nothing is queued, owed
        // or paid.
        if (currency.spawnedObjs is null) return;
        // A spare record keeps its old fields. Those not set below must have been cleared on its
        // way to Over: Visual by HideVisual, Owed and CloseBatch by Settle or TurnIntoIcon.
        if (!_sparePickups.TryPop(out var pickup)) pickup = new WorldPickup();
        (pickup.Currency, pickup.Now, pickup.From, pickup.Delay) = (currency, Stage.Waiting, from, delay);
        (pickup.Share, pickup.Shown, pickup.TurnsIntoIcon) = (share, shown, turnsIntoIcon);
        // Cubes are paid as experience to the power bar and not into a balance, so nothing is owed
        // for them.
        if (share > 0f && currency.type != CurrencyTypes.Cubes) Owe(pickup, currency.type);
        _pickups.Add(pickup);
    }

    // On its own, so that the many things that pay nothing make no closure.
    private void Owe(WorldPickup pickup, CurrencyTypes type)
    {
        pickup.Owed = OwedRewards.Add(pickup.Share, type);
        pickup.CloseBatch = BeginCurrencySaveBatchOperation(true);
    }

    protected override void Update()
    {
        if (_pickups.Count == 0) return;
        var isStopped = GameManager.Instance is { IsGameStopped: true };
        var target = targetPosTowerKing;
        // What listeners drop now moves from the next frame on.
        var count = _pickups.Count;
        for (var i = 0; i < count; i++) Step(_pickups[i], target, isStopped);
        // Closes the gaps in place and keeps the order. It runs to the present Count, not the one
        // taken above, so that things added by listeners during Step are kept.
        var kept = 0;
        for (var i = 0; i < _pickups.Count; i++)
        {
            if (_pickups[i].Now == Stage.Over) _sparePickups.Push(_pickups[i]);
            else _pickups[kept++] = _pickups[i];
        }
        _pickups.RemoveRange(kept, _pickups.Count - kept);
    }

    private void Step(WorldPickup pickup, Transform? target, bool isStopped)
    {
        switch (pickup.Now)
        {
            case Stage.Waiting:
                pickup.Delay -= Time.Delta;
                if (pickup.Visual is null && pickup.Delay <= 0f)
                {
                    pickup.Visual = pickup.Currency.spawnedObjs!.GetAvailableObject()!;
                    pickup.Visual.Show(pickup.From);
                }
                // The stop is checked after the showing: a thing may appear in a stopped game, but
                // it starts to fall only when the game goes on.
                if (pickup.Visual is null || isStopped) return;
                pickup.Drop = new WorldDrop(drop, pickup.From);
                pickup.Now = Stage.Dropping;
                return;
            // Has to stand before the cases below, which read the target's position.
            case Stage.Dropping when target is null:
                Cancel(pickup);
                return;
            case Stage.Dropping when pickup.TurnsIntoIcon && pickup.Drop.HasLanded:
                // Delay is used a second time here, now for a rest of 1.1 to 1.6 seconds. It runs
                // in real time, so a stopped game does not hold it up.
                pickup.Delay = 0.85f + Rand.Range(0.25f, 0.75f);
                pickup.Now = Stage.Resting;
                return;
            case Stage.Dropping:
                // With the default tuning the way takes 1.01 seconds: 0.3 flight, 0.16 bounce, 0.1
                // rest, 0.3 away and 0.15 pull. The visual is given back on arrival, but payment
                // is a stage of its own, because it waits while the game is stopped.
                if (!pickup.Drop.Step(pickup.Visual!.Transform, target.Position, Time.Delta)) return;
                HideVisual(pickup);
                pickup.Now = Stage.Caught;
                return;
            case Stage.Resting:
                pickup.Delay -= Time.RealDelta;
                if (pickup.Delay <= 0f) TurnIntoIcon(pickup);
                return;
            case Stage.Caught when !isStopped:
                Catch(pickup, target);
                return;
        }
    }

    private void Catch(WorldPickup pickup, Transform? target)
    {
        // Set before anything is paid: if a listener throws, the next frame does not pay again,
        // and a reset called by a listener does not cancel this pickup.
        pickup.Now = Stage.Over;
        var type = pickup.Currency.type;
        try
        {
            if (type == CurrencyTypes.Cubes)
            {
                PowerBarBehaviour.Instance.AddExp(pickup.Share);
                return;
            }
            if (pickup.Shown > 0 && target is not null) FxManager.instance?.WriteCurrencyPickup(type, pickup.Shown, target.Position);
            if (type == CurrencyTypes.Coins) AudioManager.Instance?.CoincPlay();
            // Fake things owe nothing and take the second branch, which changes the balance by 0.
            if (pickup.Owed is { Left: > 0f } owed) owed.PayRest();
            else UpdateCurrency(0f, type); // listeners hear of every arrival
        }
        finally
        {
            Settle(pickup);
        }
    }

    private void TurnIntoIcon(WorldPickup pickup)
    {
        pickup.Now = Stage.Over;
        // The record may serve another drop before the icon lands, so the callback gets its own
        // copies and must not read the pickup. With the fields emptied, the icon alone has to pay
        // and close the batch.
        var (type, owed, closeBatch) = (pickup.Currency.type, pickup.Owed, pickup.CloseBatch);
        (pickup.Owed, pickup.CloseBatch) = (null, null);
        // Read before HideVisual, which clears Visual.
        var from = ToCanvas(pickup.Visual!.Transform.Position, isUI: false);
        HideVisual(pickup);
        _iconsFromPickups++;
        var resets = _resets;
        StartRoutine(FlyIcon(pickup.Currency.icon, from, TargetOf(type), IconWay.Usual(useTrail: true) with { ScatterRadius = 0f }, () =>
        {
            if (resets == _resets) _iconsFromPickups--; // after a reset the count is that of the next run
            try
            {
                Land(type, owed);
            }
            finally
            {
                closeBatch?.Invoke();
            }
        }));
    }

    private void Cancel(WorldPickup pickup)
    {
        pickup.Now = Stage.Over;
        pickup.Owed?.Cancel();
        HideVisual(pickup);
        Settle(pickup);
    }

    /// <summary>
    /// Empties the fields before the call, so that a second Settle does nothing and the record is
    /// ready for reuse.
    /// </summary>
    private static void Settle(WorldPickup pickup)
    {
        var closeBatch = pickup.CloseBatch;
        (pickup.Owed, pickup.CloseBatch) = (null, null);
        closeBatch?.Invoke();
    }

    private static void HideVisual(WorldPickup pickup)
    {
        // A pickup cancelled while it waits may have no visual yet.
        if (pickup.Visual is not { } visual) return;
        pickup.Visual = null;
        visual.Object.SetActive(false);
        pickup.Currency.spawnedObjs!.SetObjectAvailable(visual);
    }

    /// <summary>Drops any object and draws it into the fighter; it pays nothing. A routine for the caller to run.</summary>
    public IEnumerator<Wait> AnimateWorldDropVisualToPlayer(Transform? visual, Transform? playerTarget = null)
    {
        if (visual is null || (playerTarget ?? targetPosTowerKing) is not { } target) yield break;
        visual.Rotation = Geometry.Yaw(Rand.Range(0f, 360f));
        while (GameManager.Instance is { IsGameStopped: true }) yield return Wait.NextFrame;
        // The target's position is read anew each frame, so a moving target is followed. A stop
        // holds up only the start, not a fall under way, and the visual is left showing at the
        // end.
        for (var falling = new WorldDrop(drop, visual.Position); !falling.Step(visual, target.Position, Time.Delta);) yield return Wait.NextFrame;
    }

    /// <summary>Clears the ring for the next run. What still lay or flew there pays nothing; icons on their way do.</summary>
    public void ResetWorldCurrencyVisuals()
    {
        // Cancelled records stay in the list as Over until the next Update collects them.
        foreach (var pickup in _pickups)
            if (pickup.Now != Stage.Over) Cancel(pickup);
        _iconsFromPickups = 0;
        _resets++;
        _icons.ForEachObject(static (icon, _) => icon.Hide());
    }

    /// <summary>How many things stand for an amount.</summary>
    public static int GetWorldCurrencyVisualCount(float amount, int max) => (int)Math.Min(max, Whole(amount));

    /// <summary>What the number beside one of them says; together they say the rounded amount.</summary>
    public static long GetCurrencyPickupDisplayAmount(CurrencyTypes type, float amount, int count, int index) =>
        type == CurrencyTypes.Cubes ? 0 : GetCurrencySpawnAmount(Whole(amount), count, index);

    /// <summary>Whole shares; the first ones get the remainder.</summary>
    public static long GetCurrencySpawnAmount(long amount, int count, int index) =>
        amount <= 0 || count <= 0 ? 0 : amount / count + (index < amount % count ? 1 : 0);

    /// <summary>
    /// Zero, negative and non-finite amounts give 0. Halves go to the even number: 2.5 gives 2 and
    /// 3.5 gives 4.
    /// </summary>
    private static long Whole(float amount) => float.IsFinite(amount) && amount > 0f ? (long)MathF.Round(amount) : 0;
}
