/*
 * Drops huge fists on enemies, one model for each target. StartAbility picks the points and
 * launches a Drop routine per model; each routine grows its fist high up, lets it fall, strikes
 * everyone in range and sinks it away. The fists run independently, so each routine puts its own
 * model to rest at the end.
 */
namespace Korvane.Game.Skills;

/// <summary>A huge fist drops from the lights, throws everyone away from where it lands, and sinks into the canvas.</summary>
public class DeathbombPunch : ThrowingSkill
{
    private const float Height = 30f;

    public float rangePunchesHit = 3f;
    public required DeathBombModel[] allDeathModels;
    public Curve curveScaleDown = new(new(0f, 1f), new(0.6f, 0.9f, -0.5f, -0.5f), new(1f, 0f, -3f));

    public class DeathBombModel : Projectile
    {
        public required ParticleSystem puncDecal, dashParticle;
    }

    public static DeathbombPunch? Instance => Find<DeathbombPunch>();
    public DeathbombPunch() => typeSkill = SkillType.skill5_DeathbombPunch;

    public override void StartAbility()
    {
        Transform.LocalRotation = Geometry.Yaw(Rand.Range(-20f, 20f));
        var count = SkillCount;
        // The number of models is the upper limit, and a fractional count is rounded up: 2.5 drops
        // three fists.
        for (var i = 0; i < allDeathModels.Length && i < count; i++)
        {
            var target = TryFindNearTarget(i) ? targets[i] with { Y = 0.1f } : GetFreePoint();
            targets[i] = target;
            allDeathModels[i].Launch(Drop(allDeathModels[i], target));
        }
        // This may follow the launches, because damage is dealt only after growth and fall.
        RefreshCachedStats();
        ReportAfter(0.25f);
    }

    private Vector3 GetFreePoint()
    {
        var point = GetSpawnPoint(1.5f);
        // A random enemy's place on the ground is preferred; the spawn point serves only when
        // there is no enemy.
        return GetRandomEnemy()?.Flat() ?? point;
    }

    private IEnumerator<Wait> Drop(DeathBombModel bomb, Vector3 target)
    {
        var high = target + Vector3.UnitY * Height;
        bomb.Transform.Position = high;
        bomb.puncDecal.Transform.Position = bomb.dashParticle.Transform.Position = target + Vector3.UnitY * 0.1f;
        yield return Wait.For(bomb.Grow(5f));

        bomb.dashParticle.Play();
        bomb.trail?.Play();
        var isMarked = false;
        for (var t = 0f; t < 1f;)
        {
            // The fall takes a third of a second.
            t += Time.Delta * 3f;
            bomb.Transform.Position = Vector3.Lerp(high, target, Math.Min(t, 1f));
            // The mark appears shortly before the landing; the flag keeps it from starting again
            // in the frames that remain.
            if (t > 0.85f && !isMarked)
            {
                isMarked = true;
                bomb.puncDecal.Play();
            }
            yield return default;
        }
        AudioManager.Instance?.BigExplosion();
        CamFollower.Instance?.ShakeCam(0.5f, 2.25f);
        bomb.trail?.Stop();
        AttackInRangeAndThrow(bomb.Transform, rangePunchesHit);

        yield return Wait.Seconds(0.75f);
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta;
            // A negative value from the curve would turn the fist inside out, so it is held at
            // zero.
            bomb.Size = Math.Max(0f, curveScaleDown.Evaluate(t));
            // Within this second the fist sinks 2 units below its target.
            bomb.Transform.Position = target - Vector3.UnitY * (2f * Math.Min(t, 1f));
            yield return default;
        }
        bomb.Rest();
    }
}
