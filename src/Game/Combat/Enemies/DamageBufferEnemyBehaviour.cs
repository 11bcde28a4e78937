/*
 * Strengthens other enemies instead of striking. While enabled it is registered with
 * EnemyDamageModifierUtility, and GetOutgoingDamageMultiplier answers for one attacker at a time
 * by its distance. The zone effect only marks the aura and does not decide who is inside.
 */
namespace Korvane.Game.Combat;

/// <summary>Never attacks. Every other enemy inside its aura hits harder.</summary>
public class DamageBufferEnemyBehaviour : EnemyBehaviour, IEnemyDamageModifierProvider
{
    /// <summary>
    /// Stretches the radius that counts: 5 becomes 7.5.
    /// </summary>
    private const float AuraScaleMultiplier = 1.5f;

    public float auraRadius = 5f, damageMultiplier = 1.5f;
    public float stopRangeRatio = 0.75f, moveSpeedMultiplier = 0.7f;

    /// <summary>Glows under its feet once it is in the ring. The aura itself is larger than the ring.</summary>
    public SceneObject? zoneParticle;

    protected override float GetConfiguredStartSpeed() => moveSpeedMultiplier;
    /// <summary>
    /// A player range of 4 makes it stop at 3; below a range of 2 the floor of 1.5 holds.
    /// </summary>
    protected override float GetPreferredCombatDistance(float playerRangeValue) => Math.Max(1.5f, stopRangeRatio * playerRangeValue);
    protected override bool CanUseDefaultAttack() => false;

    protected override void OnEnable()
    {
        base.OnEnable();
        EnemyDamageModifierUtility.Register(this);
    }

    protected override void OnDisable()
    {
        zoneParticle?.SetActive(false);
        base.OnDisable();
        EnemyDamageModifierUtility.Unregister(this);
    }

    protected override IEnumerator<Wait> JumpSection()
    {
        // The glow waits for the landing, and death on the way stops this routine before it.
        yield return Wait.For(base.JumpSection());
        zoneParticle?.SetActive(true);
    }

    protected override void OnEnemyRespawned() => zoneParticle?.SetActive(false);
    protected override void OnBeforeDie() => zoneParticle?.SetActive(false);

    public float GetOutgoingDamageMultiplier(EnemyBehaviour? sourceEnemy)
    {
        // Registration lasts until the object is disabled, so a body still sinking must be ruled
        // out here.
        if (sourceEnemy is null || sourceEnemy == this || IsDead) return 1f;
        var inAura = Vector3.Distance(sourceEnemy.Transform.Position, Transform.Position) <= auraRadius * AuraScaleMultiplier;
        return inAura ? damageMultiplier : 1f;
    }
}
