namespace Korvane.Game.Skills;

/// <summary>Sits on the body of a pet: where its shots start, and the events of its clips.</summary>
public class PetAnimFB : Component
{
    public Transform? projectileSpawnPoint;
    public float projectileSize = 1f;

    private ShootingPet? _pet;
    private Animator? _animator;

    public Transform ProjectileSpawnPoint => projectileSpawnPoint ?? Transform;

    protected override void OnEnable()
    {
        _pet ??= Object.GetInParents<ShootingPet>();
        if ((_animator ??= Get<Animator>()) is { } animator) animator.EventRaised += OnEvent;
    }

    protected override void OnDisable()
    {
        _animator?.EventRaised -= OnEvent;
    }

    private void OnEvent(string name)
    {
        if (name == PetMotions.ShootEvent) _pet?.HandleAttackShootEvent();
        else if (name == PetMotions.DeathEvent) _pet?.HandleDeathFinishedEvent();
    }
}
