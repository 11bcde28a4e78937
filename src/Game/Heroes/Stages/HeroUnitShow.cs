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

    private HeroCombatStatusController? _statuses;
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

    protected override void Update()
    {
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
