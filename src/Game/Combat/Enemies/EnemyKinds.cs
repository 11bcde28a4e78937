/*
 * Varies the common enemy by overriding single hooks of EnemyBehaviour, such as start speed,
 * attack trigger and preferred distance; what a class leaves alone stays with the base.
 */
namespace Korvane.Game.Combat;

/// <summary>Walks up and punches.</summary>
public class BasicEnemyBehaviour : EnemyBehaviour;

public class FastEnemyBehaviour : EnemyBehaviour
{
    public float moveSpeedMultiplier = 1.45f;
    public Vector2 speedRandomRange = new(1.1f, 1.35f);

    protected override float GetConfiguredStartSpeed() => base.GetConfiguredStartSpeed() * moveSpeedMultiplier;
    protected override float GetRandomizedSpeedMultiplier() => Rand.Range(speedRandomRange.X, speedRandomRange.Y);
}

public class KickerEnemyBehaviour : EnemyBehaviour
{
    private static readonly string[] KickTriggerHashes = ["kick-1", "kick-2", "kick-3", "kick-4"];

    protected override void Attack()
    {
        OnBeforeAttack();
        anim?.SetTrigger(KickTriggerHashes[Rand.Range(0, KickTriggerHashes.Length)]);
    }
}

/// <summary>Throws its head at the player from the edge of the player's own reach.</summary>
public class RangedHeadbuttEnemyBehaviour : EnemyBehaviour
{
    public float minimumAttackDistance = 3.5f, playerRangeRatio = 0.9f;

    /// <summary>
    /// A player range of 5 gives 4.5; at 3 the share would be 2.7, so the minimum of 3.5 holds.
    /// </summary>
    protected override float GetPreferredCombatDistance(float playerRangeValue) => Math.Max(minimumAttackDistance, playerRangeRatio * playerRangeValue);

    /// <summary>
    /// Replaces the base method without calling it, so the closing hook OnAfterAttackCompleted has
    /// to be called here too.
    /// </summary>
    public override void AttackCompleted()
    {
        DealDamageToPlayer(GetDamageToPlayer());
        FxManager.instance?.PlayPlayerRangedHeadTakeDamageParticle();
        OnAfterAttackCompleted();
    }
}
