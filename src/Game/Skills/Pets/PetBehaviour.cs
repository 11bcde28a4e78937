namespace Korvane.Game.Skills;

/// <summary>A companion that stands beside the ring and shoots at the enemy nearest to it among those near its owner.</summary>
public class PetBehaviour : ShootingPet
{
    /// <summary>The dead pet waits so long for its clip, in real seconds.</summary>
    public float deathDisableFallbackDelay = 1.25f;

    /// <summary>0 takes the layers that the fighter attacks.</summary>
    public int enemyMask;

    private readonly Collider[] _enemyBuffer = new Collider[24];
    private PetProjectilePool? _projectilePool;
    private ProjectileTemplate? _projectileTemplate;
    private Routine? _deathEnd;

    private int Mask => enemyMask != 0 ? enemyMask : GameManager.Instance?.maskEnemy ?? 0;

    protected override bool CanFight => GameManager.Instance is not null && Scene.Cached(ref _projectilePool) is not null;

    /// <summary>Values that are not above 0 are replaced by the usual ones.</summary>
    public void StartPet(float rate, float damage)
    {
        Rate = rate > 0f ? rate : defaultRate;
        Damage = damage > 0f ? damage : defaultDamage;
    }

    public void SetProjectileTemplate(ProjectileTemplate? template) => _projectileTemplate = template;

    /// <summary>The range is measured around the fighter, not around the pet.</summary>
    protected override Transform? FindTarget()
    {
        if (attackRange <= 0f) return null;
        var middle = PlayerBehaviour.Instance?.Transform.Position ?? Transform.Position;
        var count = Physics.OverlapSphere(middle, attackRange, _enemyBuffer, Mask);
        Transform? nearest = null;
        var least = float.PositiveInfinity;
        for (var i = 0; i < count; i++)
        {
            if (_enemyBuffer[i].Object.GetInParents<IEnemy>() is not { } enemy || !enemy.IsAlive()) continue;
            var place = enemy.GetSceneObject().Transform;
            var distance = Vector3.DistanceSquared(place.Position, Muzzle.Position);
            if (distance < least) (nearest, least) = (place, distance);
        }
        return nearest;
    }

    protected override void Shoot(Vector3 from, Vector3 direction)
    {
        if (_projectilePool.Live()?.Get(_projectileTemplate, from, Geometry.LookRotation(direction)) is not { } shot) return;
        shot.Transform.LocalScale = new Vector3(ShotSize);
        shot.Launch(from, direction, Damage, Mask);
    }

    public void Die()
    {
        if (IsDead) return;
        IsDead = true;
        ForgetAttack();
        PlayDeath();
        _deathEnd = StartRoutine(HideDead());
    }

    private IEnumerator<Wait> HideDead()
    {
        yield return Wait.RealSeconds(Math.Max(0.01f, deathDisableFallbackDelay));
        HandleDeathFinishedEvent();
    }

    public override void HandleDeathFinishedEvent()
    {
        if (IsDead) Object.SetActive(false);
    }

    public void ResetForNewRun()
    {
        Object.SetActive(true);
        _deathEnd?.Stop();
        ForgetAttack();
        IsDead = false;
        ResetAnimator();
    }
}
