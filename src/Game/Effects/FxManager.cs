namespace Korvane.Game.Effects;

/// <summary>
/// Plays what the whole game shows and lets feel: particles, floating numbers, haptics, and the drops of chests and cards.
/// Everything is made ahead, so that playing makes no garbage.
/// </summary>
public partial class FxManager : Component
{
    private const float GateInterval = 0.1f, CurrencyArrivalHapticCooldown = 0.05f;

    private static FxManager? _instance;

    /// <summary>Plays each effect once unseen, a few in a frame, so that the first real one costs nothing more.</summary>
    public bool warmupRenderingOnStart = true;
    public int warmupParticlesPerFrame = 6;

    private bool _isGateCounting, _mayPulse;
    private float _gateCounter;
    private double _lastArrivalPulse = double.NegativeInfinity;

    public static FxManager? instance => Scene.Cached(ref _instance);

    protected override void OnCreate()
    {
        if (_instance.Live() is { } older && older != this) older.DestroyComponent();
        _instance = this;
        BuildParticles();
        BuildNumbers();
    }

    protected override void Start()
    {
        if (warmupRenderingOnStart) StartRoutine(WarmUp());
    }

    private IEnumerator<Wait> WarmUp()
    {
        yield return Wait.NextFrame;
        var systems = new List<ParticleSystem>();
        Object.GetAllInChildren(systems);
        for (var i = 0; i < systems.Count; i++)
        {
            if (!systems[i].IsPlaying)
            {
                systems[i].Play();
                systems[i].Stop(clear: true);
            }
            if ((i + 1) % warmupParticlesPerFrame == 0) yield return Wait.NextFrame;
        }
    }

    protected override void Update()
    {
        if (_isGateCounting && (_gateCounter += Time.Delta) > GateInterval)
        {
            _gateCounter = 0f;
            _isGateCounting = false;
            _mayPulse = true;
        }
        FollowFighter();
        ShowGatheredNumbers();
        if (Developer.Pressed(Key.N)) CreateSkillUpgradeCard(new Vector3(0f, 0.25f, 5f));
    }

    /// <summary>At most one pulse in a tenth of a second; others are dropped, the very first too.</summary>
    public void PlaySoftHaptic() => PlayGated(Haptic.SoftImpact);
    public void PlayMediumHaptic() => PlayGated(Haptic.MediumImpact);

    private void PlayGated(Haptic haptic)
    {
        _isGateCounting = true;
        if (!_mayPulse) return;
        _mayPulse = false;
        Haptics.Play(haptic);
    }

    /// <summary>Keeps its own distance in real time, so that a shower of coins is felt also in slow motion.</summary>
    public void PlayCurrencyArrivalHaptic()
    {
        if (Time.RealNow - _lastArrivalPulse < CurrencyArrivalHapticCooldown) return;
        _lastArrivalPulse = Time.RealNow;
        Haptics.Play(Haptic.SoftImpact);
    }
}
