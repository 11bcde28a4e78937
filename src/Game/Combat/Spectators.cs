namespace Korvane.Game.Combat;

/// <summary>How the people in the stands feel about the fight. Whoever draws them reads it.</summary>
public class Spectators : Component
{
    private const float Calm = 0.12f, Cooling = 0.16f, WaveTime = 2.2f;

    private double _waveSince = double.NegativeInfinity;
    private bool _sawBoss;

    /// <summary>From 0 to 1: how many are on their feet, and how high they jump.</summary>
    public float Excitement { get; private set; } = Calm;

    /// <summary>From 0 to 1: the fighter is down, and they sink into their seats.</summary>
    public float Dismay { get; private set; }

    /// <summary>Runs on with the hopping, faster when they are excited.</summary>
    public float Beat { get; private set; }

    /// <summary>How far the wave has come round the stands, in radians; negative when there is none.</summary>
    public float Wave => Time.RealNow - _waveSince is var age && age < WaveTime ? (float)age / WaveTime * MathF.Tau : -1f;

    protected override void OnEnable() => EnemyBehaviour.AnyEnemyDied += Cheer;
    protected override void OnDisable() => EnemyBehaviour.AnyEnemyDied -= Cheer;

    private void Cheer(EnemyBehaviour victim)
    {
        Excitement = Math.Min(1f, Excitement + (victim.IsBossEnemy ? 1f : victim.IsElitEnemy() ? 0.2f : 0.06f));
        if (victim.IsBossEnemy) StartWave();
    }

    private void StartWave() => _waveSince = Time.RealNow;

    protected override void Update()
    {
        var run = CurrentRun.Instance;
        var seconds = Time.RealDelta;
        var isBoss = BossHPControl.instance is { IsShown: true };
        if (isBoss && !_sawBoss) StartWave();
        _sawBoss = isBoss;
        // A boss keeps them on their feet, a victory until it is left.
        var rest = run is { Outcome: RunOutcome.Won } ? 0.9f : isBoss ? 0.45f : run is { IsStarted: true } ? Calm : 0f;
        Excitement = Excitement > rest ? Math.Max(rest, Excitement - Cooling * seconds) : Math.Min(rest, Excitement + seconds);
        Dismay = Math.Clamp(Dismay + (run is { Outcome: RunOutcome.Lost } ? 1.5f : -1.5f) * seconds, 0f, 1f);
        Beat = (Beat + seconds * (2.6f + 4f * Excitement)) % (100f * MathF.Tau);
    }
}
