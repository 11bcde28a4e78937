namespace Korvane.Game.Heroes;

/// <summary>How a unit of the hero battle looks while it is struck, protected, and beaten.</summary>
public class HeroUnitShow : Component
{
    private const float FlashTime = 0.08f, SquashTime = 0.15f, Squash = 0.15f;

    /// <summary>Seconds on the ground, and then below it.</summary>
    private const float Lies = 1.1f, Sinks = 0.6f;

    public required Figure figure;
    public required Animator animator;
    public Model? bubble;

    /// <summary>Beaten enemies leave the field.</summary>
    public bool vanishes;

    /// <summary>Seconds to get back from a leap.</summary>
    private const float ComesBack = 0.35f;

    private HeroCombatStatusController? _statuses;
    private Vector3 _landing;
    private float _sinceLeap = float.PositiveInfinity, _lands;
    private float _sinceHit = SquashTime, _sinceDeath = -1f;
    private Vector3 _size;

    protected override void OnCreate()
    {
        _size = figure.Transform.LocalScale;
        bubble?.Object.SetActive(false);
        if (Get<HeroHealthController>() is { } hero)
        {
            hero.DamageTaken += OnHit;
            hero.Died += _ => Fall();
        }
        if (Get<EnemyHealthController>() is not { } enemy) return;
        enemy.DamageTaken += OnHit;
        enemy.Died += _ => Fall();
    }

    private void OnHit(DamageContext hit) => _sinceHit = 0f;

    private void Fall()
    {
        _sinceDeath = 0f;
        animator.SetTrigger(HeroMotions.Death);
        Get<CharacterCapsule>()?.Enabled = false;
        bubble?.Object.SetActive(false);
    }

    /// <summary>Also gets him on his feet again.</summary>
    public void Cheer()
    {
        _sinceDeath = -1f;
        figure.Grey = 0f;
        bubble?.Object.SetActive(false);
        bubble = null; // nobody needs it any more
        animator.SetTrigger(HeroMotions.Cheer);
    }

    /// <summary>His figure jumps to a place and back; he himself stays. It comes down with the blow of the clip.</summary>
    public void Leap(Vector3 to)
    {
        if (animator.Motions?.Triggered(HeroMotions.Active)?.Events is not [var blow, ..]) return;
        (_landing, _lands, _sinceLeap) = (to, blow.Time, 0f);
    }

    private void ShowLeap()
    {
        _sinceLeap += Time.Delta;
        var part = _sinceLeap < _lands ? Eases.At(Ease.InQuad, _sinceLeap / _lands) : 1f - Math.Min(1f, (_sinceLeap - _lands) / ComesBack);
        var way = (_landing - Transform.Position).Flat();
        // Beside whom he strikes, not in him
        way *= Math.Max(0f, 1f - 0.9f / Math.Max(0.9f, way.Length()));
        figure.Transform.Position = Transform.Position + way * part;
        if (_sinceLeap >= _lands + ComesBack) _sinceLeap = float.PositiveInfinity;
    }

    protected override void Update()
    {
        if (_sinceLeap < float.PositiveInfinity) ShowLeap();
        if (_sinceHit < SquashTime)
        {
            _sinceHit += Time.Delta;
            var t = Math.Min(1f, _sinceHit / SquashTime);
            figure.Flash = _sinceHit < FlashTime ? 0.35f : 0f;
            figure.Transform.LocalScale = _size * new Vector3(1f, 1f - Squash * MathF.Sin(t * MathF.PI), 1f);
        }
        if (_sinceDeath >= 0f) ShowDeath();
        else ShowStatus();
    }

    private void ShowDeath()
    {
        _sinceDeath += Time.Delta;
        figure.Grey = Math.Min(0.6f, _sinceDeath * 2f);
        if (!vanishes || _sinceDeath < Lies) return;
        Transform.Position = Transform.Position with { Y = -(_sinceDeath - Lies) / Sinks };
        if (_sinceDeath >= Lies + Sinks) Object.Destroy();
    }

    private void ShowStatus()
    {
        if (bubble is null) return;
        _statuses ??= Get<HeroCombatStatusController>();
        var isShown = _statuses is { IsProtected: true } or { IsReflecting: true };
        if (bubble.Object.ActiveSelf != isShown) bubble.Object.SetActive(isShown);
        // Thorns turn, a shield breathes.
        if (isShown) bubble.Transform.LocalRotation = Geometry.Yaw((float)(Time.Now * (_statuses!.IsReflecting ? 220.0 : 40.0) % 360.0));
    }
}
