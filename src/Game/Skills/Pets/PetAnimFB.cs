namespace Korvane.Game.Skills;

/// <summary>Whoever moves a pet's body and answers the events of its clips.</summary>
public interface IPetBody
{
    /// <summary>The attack has come to its shot.</summary>
    void HandleAttackShootEvent();
    void HandleDeathFinishedEvent();
}

/// <summary>Sits on the body of a pet: where its shots start, and the events of its clips.</summary>
public class PetAnimFB : Component
{
    public Transform? projectileSpawnPoint;
    public float projectileSize = 1f;

    private IPetBody? _pet;
    private Animator? _animator;

    public Transform ProjectileSpawnPoint => projectileSpawnPoint ?? Transform;

    protected override void OnEnable()
    {
        _pet ??= Object.GetInParents<IPetBody>();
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
