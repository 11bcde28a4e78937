namespace Korvane.Game.Profile;

/// <summary>Icons that fly over the interface to a counter, in real time: a reward arrives no later in a slowed fight.</summary>
public partial class CurrenciesHandler
{
    private const int MostIcons = 35, FewestIcons = 5;

    public string energyIcon = "energy";

    /// <summary>The energy counter of the present scene. Without one energy is added at once.</summary>
    public UiNode? energyIconTarget;

    /// <summary>The chest button of the present scene.</summary>
    public UiNode? chestTargetObje;

    public Curve outBack = AsyncEffector.OutBack;
    public Curve inSine = AsyncEffector.InSine;

    private Canvas _canvas = null!;
    private Pool<FlyingIcon> _icons = null!;

    /// <summary>How an icon reaches its target: it scatters, waits (a pause of 0 is a random one) and flies off.</summary>
    private readonly record struct IconWay(float ScatterDuration, float ScatterRadius, float ScatterPause, float MovementSpeed, bool UseTrail)
    {
        public float LongestPause { get; init; } = 0.25f;

        /// <summary>That of rewards.</summary>
        public static IconWay Usual(bool useTrail) => new(1f / 3f, 500f, 0f, 3f, useTrail);
    }

    /// <summary>What a flight of several icons has in common. <see cref="Landed"/> gets what the icon still owes, 0 for a fake one.</summary>
    private sealed record Flight(string Icon, Vector2 From, Vector2 To, IconWay Way, bool IsReal, Func<float, OwedReward> Owe, Action<OwedReward> Landed);

    private void BuildIconLayer()
    {
        _canvas = new SceneObject("Flying rewards", Transform).Add(new Canvas { Order = 500, BranchTakesPointer = false });
        _icons = new Pool<FlyingIcon>(() => FlyingIcon.Create(_canvas));
    }

    /// <summary>
    /// Flies icons to the currency's counter; each pays its share when it arrives. With <paramref name="isUI"/> the source is a point of the
    /// canvas (a node's <c>CanvasPosition</c>), otherwise one of the world. A fake flight looks the same and pays nothing.
    /// </summary>
    public void Spawn2DCurrency(long amount, CurrencyTypes type, Vector3 pos, bool isUI = false, bool isFake = false, bool useTrail = true) =>
        FlyShares(Reward(amount, type, ToCanvas(pos, isUI), TargetOf(type), isFake, useTrail), amount);

    /// <summary>Flies to another place than the counter. With a limit above 0 no more icons fly than that.</summary>
    public void Spawn2DCurrencyToTarget(long amount, CurrencyTypes type, Vector3 pos, UiNode? target, bool isUI = false, bool isFake = false,
        bool useTrail = true, int maxIconCount = -1)
    {
        if (target.Live() is null) Spawn2DCurrency(amount, type, pos, isUI, isFake, useTrail);
        else if (maxIconCount > 0) SpawnLimited2DCurrencyToTarget(amount, type, pos, target!, isUI, isFake, useTrail, maxIconCount);
        else FlyShares(Reward(amount, type, ToCanvas(pos, isUI), target!.CanvasPosition, isFake, useTrail), amount);
    }

    private void SpawnLimited2DCurrencyToTarget(long amount, CurrencyTypes type, Vector3 pos, UiNode target, bool isUI, bool isFake,
        bool useTrail, int maxIconCount)
    {
        var reward = Reward(amount, type, ToCanvas(pos, isUI), target.CanvasPosition, isFake, useTrail);
        var count = Math.Max(1, Math.Min(amount, Math.Min(maxIconCount, MostIcons)));
        var share = amount / count;
        for (var i = 1; i < count; i++) Fly(reward, share);
        Fly(reward, amount - (count - 1) * share);
    }

    public void Spawn2DEnergy(int amount, Vector3 pos, bool isUI = false, bool isFake = false, bool useTrail = true)
    {
        if (amount <= 0) return;
        if (energyIconTarget.Live() is not { } target)
        {
            if (!isFake) Owned.Energy.Add(amount);
            return;
        }
        var way = IconWay.Usual(useTrail) with { LongestPause = 0.45f, MovementSpeed = 2f };
        FlyShares(new Flight(energyIcon, ToCanvas(pos, isUI), target.CanvasPosition, way, !isFake,
            static share => OwedRewards.Add(share, static part => Owned.Energy.Add((int)part), OwedRewards.ForeseeEnergy),
            static owed =>
            {
                if (owed.Left <= 0f) return;
                owed.PayRest();
                AudioManager.Instance?.PlopPlay();
            }), amount);
    }

    /// <summary>Flies a chest to its button, which then holds one more.</summary>
    public void SpawnChestToSlote(int amount, Vector3 pos)
    {
        if (chestTargetObje.Live() is not { } target) return;
        Fly(new Flight("chest", ToCanvas(pos, isUI: true), target.CanvasPosition, IconWay.Usual(false) with { ScatterRadius = 220f, MovementSpeed = 2f }, true,
            static share => OwedRewards.Add(share, AddWoodChest, AddWoodChest),
            static owed => owed.PayRest()), 1);
    }

    private static void AddWoodChest(float part) => SaveLoadManager.SetChestValue(ChestTypes.wood, SaveLoadManager.GetChestValue(ChestTypes.wood) + (int)part);

    private Flight Reward(long amount, CurrencyTypes type, Vector2 from, Vector2 to, bool isFake, bool useTrail) =>
        new(GetCurrencyIcon(type), from, to, IconWay.Usual(useTrail), !isFake && amount > 0, share => OwedRewards.Add(share, type), owed => Land(type, owed));

    private void Land(CurrencyTypes type, OwedReward? owed)
    {
        if (owed is not { Left: > 0f })
        {
            UpdateCurrency(0f, type); // listeners hear of every arrival
            return;
        }
        owed.PayRest();
        CurrencyCounter.Pop(type, AnimatorHashHolder.IncreaseHash);
        FxManager.instance?.PlayCurrencyArrivalHaptic();
        AudioManager.Instance?.CoincPlay();
    }

    /// <summary>Equal shares, and one more icon for the remainder, which may be nothing.</summary>
    private void FlyShares(Flight flight, long amount)
    {
        var count = amount < FewestIcons + 1 ? FewestIcons : Math.Min(amount, MostIcons);
        for (var i = 0; i < count; i++) Fly(flight, amount / count);
        Fly(flight, amount % count);
    }

    private void Fly(Flight flight, long share)
    {
        var owed = flight.Owe(flight.IsReal ? share : 0f);
        var closeBatch = BeginCurrencySaveBatchOperation(flight.IsReal);
        StartRoutine(FlyIcon(flight.Icon, flight.From, flight.To, flight.Way, () =>
        {
            try
            {
                flight.Landed(owed);
            }
            finally
            {
                closeBatch?.Invoke();
            }
        }));
    }

    /// <summary>Icons that pay nothing.</summary>
    public void SpawnPooled2DCurrencyVisual(int count, CurrencyTypes type, Vector3 sourcePosition, UiNode? targetPosition, bool isUI = false,
        bool useTrail = true, Action? onComplete = null, float scatterDuration = 0.45f, float scatterRadius = 350f, float scatterPause = 0.1f,
        float movementSpeed = 3f, Action? onIconArrived = null)
    {
        if (count <= 0)
        {
            onComplete?.Invoke();
            return;
        }
        var from = ToCanvas(sourcePosition, isUI);
        var to = targetPosition.Live()?.CanvasPosition ?? TargetOf(type);
        var left = count;
        for (var i = 0; i < count; i++)
            StartRoutine(FlyIcon(GetCurrencyIcon(type), from, to, new IconWay(scatterDuration, scatterRadius, scatterPause, movementSpeed, useTrail), () =>
            {
                UpdateCurrency(0f, type);
                onIconArrived?.Invoke();
                if (--left == 0) onComplete?.Invoke();
            }));
    }

    /// <summary>The same, one after another spread over a time. A routine for the caller to run.</summary>
    public IEnumerator<Wait> SpawnPooled2DCurrencyVisualStream(int count, CurrencyTypes type, Vector3 sourcePosition, UiNode? targetPosition,
        float emissionDuration, bool isUI = false, bool useTrail = true, Action? onIconArrived = null, Action? onComplete = null,
        float scatterDuration = 0.45f, float scatterRadius = 350f, float scatterPause = 0.1f, Action? onIconEmitted = null)
    {
        var interval = Math.Max(0f, emissionDuration) / Math.Max(1, count);
        var active = 0;
        for (var emitted = 1; emitted <= count; emitted++)
        {
            active++;
            SpawnPooled2DCurrencyVisual(1, type, sourcePosition, targetPosition, isUI, useTrail, () =>
            {
                active--;
                onIconArrived?.Invoke();
            }, scatterDuration, scatterRadius, scatterPause);
            onIconEmitted?.Invoke();
            if (emitted < count && interval > 0f) yield return Wait.RealSeconds(interval);
        }
        while (active > 0) yield return Wait.NextFrame;
        onComplete?.Invoke();
    }

    private IEnumerator<Wait> FlyIcon(string sprite, Vector2 start, Vector2 target, IconWay way, Action landed)
    {
        var icon = _icons.GetAvailableObject()!;
        icon.Show(sprite, start, way.UseTrail);
        var aside = start + Rand.InCircle() * way.ScatterRadius;
        var duration = way.ScatterDuration > 0f ? way.ScatterDuration : 1f / 3f;
        for (var t = 0f; t < 1f;)
        {
            yield return Wait.NextFrame;
            t += Time.RealDelta / duration;
            icon.Position = Between(start, aside, outBack.Evaluate(t));
        }
        yield return Wait.RealSeconds(way.ScatterPause > 0f ? way.ScatterPause : Rand.Range(0.05f, way.LongestPause));
        for (var t = 0f; t < 1f;)
        {
            yield return Wait.NextFrame;
            t += Time.RealDelta * Math.Max(way.MovementSpeed, 0.01f);
            icon.Position = Between(aside, target, inSine.Evaluate(t));
        }
        icon.Hide();
        _icons.SetObjectAvailable(icon);
        landed();
    }

    /// <summary>Not clamped: the scatter overshoots.</summary>
    private static Vector2 Between(Vector2 a, Vector2 b, float t) => a + (b - a) * t;

    private static Vector2 ToCanvas(Vector3 point, bool isUI) =>
        isUI ? new Vector2(point.X, point.Y) : point.WorldToCanvasPoint();

    /// <summary>A currency that no screen shows at the moment leaves at the top.</summary>
    private static Vector2 TargetOf(CurrencyTypes type) =>
        CurrencyCounter.TargetOf(type)?.CanvasPosition ?? new Vector2(0f, UiSystem.CanvasSize.Y * 0.5f + 100f);
}
