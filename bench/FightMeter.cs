/*
 * Boils one fight down to a few figures: time with a boss, punches for a kill, time without an
 * enemy at hand and kills that the fighter's body hides. Two events count punches and deaths from
 * the constructor until Dispose, while the caller passes the seconds of each frame to Step. Step
 * also finds living enemies and has Watch listen to their health, which is how a punch is matched
 * to its victim. CountKill then books the victim's punches under its kind.
 */
using Korvane.Engine;

namespace Korvane.Bench;

/// <summary>What one fight was worth watching for. Time in which the fight stands still does not count.</summary>
internal sealed class FightMeter : IDisposable
{
    /// <summary>Half the sector behind the fighter, as the camera sees him, in which his body hides who falls: its tangent.</summary>
    private const float HiddenSector = 0.8f;

    private sealed class Victim(EnemyBehaviour enemy)
    {
        public readonly EnemyBehaviour Enemy = enemy;
        public int Punches;
    }

    private readonly Dictionary<EnemyBehaviour, Victim> _victims = [];
    private readonly Dictionary<enemyType, (int Kills, int Punches)> _kinds = [];
    /// <summary>
    /// Names of the attack animations seen so far; a set, so an attack that comes again or lasts
    /// many frames counts once.
    /// </summary>
    private readonly HashSet<string> _bossAttacks = [];
    private readonly GameManager _game;
    private float _seconds, _alone;
    private int _punches, _kills, _hidden;
    /// <summary>
    /// Set by a punch and taken by the first watched health change after it, so one punch counts
    /// for one victim at most.
    /// </summary>
    private bool _isPunch;

    public FightMeter(GameManager game)
    {
        _game = game;
        game.punchCounterAction += CountPunch;
        EnemyBehaviour.AnyEnemyDied += CountKill;
    }

    public float BossSeconds { get; private set; }
    public int BossAttacks => _bossAttacks.Count;
    /// <summary>
    /// Includes punches that hit nobody or a boss, though bosses are not among the kills.
    /// </summary>
    public float PunchesForAKill => (float)_punches / Math.Max(1, _kills);
    public float Alone => _alone / Math.Max(1f, _seconds);
    public float Hidden => (float)_hidden / Math.Max(1, _kills);

    /// <summary>Punches on those of a kind that fell to a punch.</summary>
    public IEnumerable<(enemyType Kind, float Punches)> Kinds => _kinds.Where(k => k.Value.Kills > 4)
        .Select(k => (k.Key, (float)k.Value.Punches / k.Value.Kills));

    public void Step(float seconds)
    {
        if (CurrentRun.Instance is not { IsStarted: true, Outcome: RunOutcome.Open } || _game.IsGameStopped || PlayerBehaviour.Instance is not { } player)
            return;
        _seconds += seconds;
        if (player.CheckClotestEnemy() is null) _alone += seconds;
        var all = Scene.ComponentsOf<EnemyBehaviour>();
        for (var i = 0; i < all.Count; i++)
        {
            if (all[i] is not EnemyBehaviour { IsDead: false } enemy) continue;
            // One subscription for each enemy object, or a pooled one that returns would count its
            // punches twice.
            if (!_victims.ContainsKey(enemy)) Watch(enemy);
            if (!enemy.IsBossEnemy || enemy.Transform.Position.Y != ArenaPlan.RingFloor) continue;
            BossSeconds += seconds;
            if (enemy is BossEnemyBehaviour boss && boss.bossAttackTriggers.Contains(boss.anim?.Playing)) _bossAttacks.Add(boss.anim!.Playing!);
        }
    }

    private void Watch(EnemyBehaviour enemy)
    {
        var victim = _victims[enemy] = new Victim(enemy);
        enemy.EnemyHpControl!.HpChanged += _ =>
        {
            if (!_isPunch) return;
            _isPunch = false;
            victim.Punches++;
        };
    }

    private void CountPunch()
    {
        _isPunch = true;
        _punches++;
    }

    private void CountKill(EnemyBehaviour enemy)
    {
        if (enemy.IsBossEnemy) return;
        _kills++;
        var place = enemy.Transform.Position;
        // At Z 5 the sector reaches 4 to either side: X 3 is hidden, X 4.5 is not.
        if (place.Z > 0f && MathF.Abs(place.X) < place.Z * HiddenSector) _hidden++;
        // Without a counted punch something else killed it, which would lower the average of its
        // kind.
        if (!_victims.TryGetValue(enemy, out var victim) || victim.Punches == 0) return;
        var (kills, punches) = _kinds.GetValueOrDefault(enemy.typeEnemy);
        _kinds[enemy.typeEnemy] = (kills + 1, punches + victim.Punches);
        victim.Punches = 0; // it comes back from its pool
    }

    public void Dispose()
    {
        _game.punchCounterAction -= CountPunch;
        // The event is static: left subscribed, this meter would live on and count the next
        // fight's dead.
        EnemyBehaviour.AnyEnemyDied -= CountKill;
    }
}
