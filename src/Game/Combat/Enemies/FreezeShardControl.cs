namespace Korvane.Game.Combat;

/// <summary>A shard of ice that leaps from a burst enemy to another one and freezes it.</summary>
public class FreezeShardControl : PoolControl
{
    private const float Rate = 3f;

    /// <summary>How far the arc rises over the straight way.</summary>
    public Curve curveLerpY = new(new(0f, 0f, 0f, 5f), new(0.5f, 1.3f), new(1f, 0f, -5f));

    public void JumpToEnemy(Transform target, float damage) => StartRoutine(Fly(target, damage));

    private IEnumerator<Wait> Fly(Transform target, float damage)
    {
        var start = Transform.Position;
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * Rate;
            Transform.Position = PlaceAt(t);
            Transform.LookAt(PlaceAt(t + 0.05f));
            if (t < 1f) yield return default;
        }
        Attack(target, damage);
        Die();

        // The target goes on walking.
        Vector3 PlaceAt(float t) => Vector3.Lerp(start, target.Position + Vector3.UnitY, Math.Clamp(t, 0f, 1f)) + Vector3.UnitY * curveLerpY.Evaluate(t);
    }

    private static void Attack(Transform target, float damage)
    {
        if ((target.Object.GetInParents<IEnemy>() ?? target.Object.GetInChildren<IEnemy>(true)) is not { } enemy) return;
        enemy.TakeDamage(damage, isCrit: false, new EffectTypeDuration(EffectType.ice, 1f));
        AudioManager.Instance?.PlayAbilityPunch((int)EffectType.ice);
    }
}
