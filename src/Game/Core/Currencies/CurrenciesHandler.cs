namespace Korvane.Game.Core;

/// <summary>Owns all balances, and flies rewards to them.</summary>
public partial class CurrenciesHandler : Component
{
    private static CurrenciesHandler? _instance;

    /// <summary>Raised after every change of any currency.</summary>
    public event Action? OnCurrencyChanged;

    public bool HasPendingWorldCurrencyCollections => false;
    public bool HasPendingCurrencySaveBatches => false;
    public bool HasPendingFloatingRewardSaveBatches => HasPendingCurrencySaveBatches;

    public static CurrenciesHandler? Instance => Scene.Cached(ref _instance);
    public static CurrenciesHandler? GetInstance() => Instance;

    /// <summary>A negative amount spends. Test <see cref="CanBuy"/> first: nothing here refuses.</summary>
    public void UpdateCurrency(long amount, CurrencyTypes type, bool fromStart = false, bool playAnim = false) =>
        UpdateCurrency((float)amount, type, fromStart, playAnim);

    public void UpdateCurrency(float amount, CurrencyTypes type, bool fromStart = false, bool playAnim = false) => OnCurrencyChanged?.Invoke();

    public float GetAmount(CurrencyTypes type) => 0f;
    public bool CanBuy(float amount, CurrencyTypes type) => GetAmount(type) >= amount;
    public string GetCurrencyIcon(CurrencyTypes type) => "";
    public string GetCurrencyName(CurrencyTypes type) => "";
    public void AddCurrencyOnChangedAction(CurrencyTypes type, Action handler) { }
    public void RemoveCurrencyOnChangedAction(CurrencyTypes type, Action handler) { }

    /// <summary>Joins the saves of a reward that is paid in pieces. Call the returned action when the piece has arrived.</summary>
    public Action? BeginCurrencySaveBatchOperation(bool shouldBatch) => null;

    /// <summary>
    /// Flies icons to the currency's counter; each pays its share when it arrives. A source on the interface is a point of the canvas
    /// (<c>node.CanvasPosition</c>), any other a point of the world. A fake flight pays nothing.
    /// </summary>
    public void Spawn2DCurrency(long amount, CurrencyTypes type, Vector3 pos, bool isUI = false, bool isFake = false, bool useTrail = true) { }

    public void Spawn2DCurrencyToTarget(long amount, CurrencyTypes type, Vector3 pos, UiNode? target, bool isUI = false, bool isFake = false,
        bool useTrail = true, int maxIconCount = -1) { }

    public void Spawn2DEnergy(int amount, Vector3 pos, bool isUI = false, bool isFake = false, bool useTrail = true) { }

    /// <summary>Icons that pay nothing.</summary>
    public void SpawnPooled2DCurrencyVisual(int count, CurrencyTypes type, Vector3 sourcePosition, UiNode? targetPosition, bool isUI = false,
        bool useTrail = true, Action? onComplete = null, float scatterDuration = 0.45f, float scatterRadius = 350f, float scatterPause = 0.1f,
        float movementSpeed = 3f, Action? onIconArrived = null) { }

    /// <summary>The same, one after another over a time. Run it as a routine.</summary>
    public IEnumerator<Wait> SpawnPooled2DCurrencyVisualStream(int count, CurrencyTypes type, Vector3 sourcePosition, UiNode? targetPosition,
        float emissionDuration, bool isUI = false, bool useTrail = true, Action? onIconArrived = null, Action? onComplete = null,
        float scatterDuration = 0.45f, float scatterRadius = 350f, float scatterPause = 0.1f, Action? onIconEmitted = null)
    {
        yield break;
    }

    /// <summary>Things that drop into the ring and are drawn into the fighter.</summary>
    public void SpawnEnemyCurrency(float amount, CurrencyTypes type, Vector3 worldPos, int maxAmount = 5, bool isFake = false) { }
    public void Spawn3DCurrencyFor5(float amount, CurrencyTypes type, Vector3 worldPos, int maxAmount = 5, bool isFake = false) { }
    public void Spawn3DCurrencyForPunchBag(float amount, CurrencyTypes type, Vector3 worldPos, int maxAmount = 5, bool isFake = false) { }
    public void Spawn3DCurrencyBossDie(long amount, CurrencyTypes type, Vector3 worldPos, bool isFake = false) { }
    public void Spawn3DCurrencyBall(float amount, CurrencyTypes type, Vector3 worldPos, bool isFake = false) { }
    public void Spawn3DCurrency(long amount, CurrencyTypes type, Vector3 worldPos, bool isFake = false) { }

    /// <summary>Drops any object and draws it into the fighter. Run it as a routine.</summary>
    public IEnumerator<Wait> AnimateWorldDropVisualToPlayer(Transform? visual, Transform? playerTarget = null)
    {
        yield break;
    }

    /// <summary>Takes back what lies or flies in the ring; it pays nothing.</summary>
    public void ResetWorldCurrencyVisuals() { }
}
