namespace Korvane.Game.Run;

/// <summary>The only writer of the time scale.</summary>
public class GameSpeedController : Component
{
    private static GameSpeedController? _instance;

    public static GameSpeedController? Instance => Scene.Cached(ref _instance);

    public bool IsDeathSlowMotionActive => false;
    public bool IsSpeedUpUnlocked => false;
    public bool IsDoubleSpeedActive => false;
    public float GameplaySpeedMultiplier => 1f;

    public void SetBaseTimeScale(float baseTimeScale) { }
    public void ResetTimeScale() { }
    public void PlayDeathSlowMotion() { }

    /// <summary>Holds and ramps in real time.</summary>
    public void PlayTimedSlowMotion(float timeScale, float holdDuration, float restoreDuration) { }
    public void UnlockSpeedUpFeature() { }
}
