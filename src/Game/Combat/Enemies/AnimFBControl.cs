namespace Korvane.Game.Combat;

/// <summary>Tells the enemy above it that the blow of its clip has landed.</summary>
public class AnimFBControl : Component
{
    private IEnemy? enemyBehaviour;
    private Animator? _animator;

    protected override void OnEnable()
    {
        enemyBehaviour ??= Object.GetInParents<IEnemy>();
        _animator ??= Get<Animator>();
        _animator?.EventRaised += OnEvent;
    }

    protected override void OnDisable()
    {
        _animator?.EventRaised -= OnEvent;
    }

    private void OnEvent(string name)
    {
        if (name == EnemyMotions.HitEvent) AnimAttackCompleted();
    }

    public void AnimAttackCompleted() => enemyBehaviour?.AttackCompleted();
}
