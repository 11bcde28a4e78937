/*
 * Sends fists across the arena with two routines running on each. Fly moves the fist, strikes
 * those it meets and sets Swell, while GrowAndShrink sets Size. Projectile multiplies the two, so
 * neither routine overwrites the other's part of the scale.
 */
namespace Korvane.Game.Skills;

/// <summary>Fists cross the whole arena in a straight line. They stop for a blink at everyone they hit.</summary>
public class RocketPunch : ThrowingSkill
{
    private const float Height = 2f, Way = 80f, Rate = 0.7f, StopTime = 0.05f, StopSwell = 1.25f;

    /// <summary>They start outside the ropes.</summary>
    public float rangeNotSpawnArea = 5f;
    public float rangePunchHit = 1.1f;
    public required Projectile[] allRockets;
    /// <summary>
    /// Rises to 1.15 before it falls to 0, so the fist swells briefly as it goes.
    /// </summary>
    public Curve curveScaleDown = new(new(0f, 1f, 0f, 0.8f), new(0.3f, 1.15f), new(1f, 0f, -2f));

    public static RocketPunch? Instance => Find<RocketPunch>();
    public RocketPunch()
    {
        typeSkill = SkillType.skill2_RocketPunch;
        rangeSpawnArea = 7.5f;
    }

    public override void StartAbility()
    {
        var count = SkillCount;
        // A fraction counts as a whole fist here: 2.5 launches 3.
        for (var i = 0; i < allRockets.Length && i < count; i++)
        {
            var rocket = allRockets[i];
            rocket.Launch(Fly(rocket, GetSpawnPoint(rangeNotSpawnArea) + Vector3.UnitY * Height));
            // Must follow Launch, whose Rest stops all routines of the projectile.
            rocket.StartRoutine(GrowAndShrink(rocket));
        }
        CamFollower.Instance?.ShakeCam(2.5f, 0.7f);
        RefreshCachedStats();
        ReportAfter(0.2f);
    }

    private IEnumerator<Wait> Fly(Projectile rocket, Vector3 start)
    {
        // Level, or a fist aimed at somebody's feet would end under the canvas.
        var way = ((GetRandomEnemy() ?? default) - start).Flat().NormalizedOrZero() * Way;
        var place = rocket.Transform;
        place.Position = start;
        place.Rotation = Geometry.LookRotation(way);
        rocket.trail?.Play();
        AudioManager.Instance?.Play("rocket");

        float t = 0f, stopped = 0f;
        var isStopped = false;
        while (t < 1f)
        {
            // A step is a share of the whole way: 0.7 a second over 80 units is 56 units a second.
            // The cap makes the flight end at exactly 1.
            var step = isStopped ? 0f : Math.Min(Time.Delta * Rate, 1f - t);
            if (FindNext(rocket, place.Position, way * step, rangePunchHit, out var touches) is { } hit)
            {
                // Goes only as far as the contact: an enemy 4 units ahead makes a step of 0.05.
                step = hit.Distance / Way;
                rocket.struck.Add(hit.Collider.Object);
                Strike(hit.Collider, RollCrit());
                isStopped = true;
            }
            else if (touches) AudioManager.Instance?.PlaySimplePunch();
            t += step;
            place.Position = start + way * t;
            rocket.Swell = isStopped ? StopSwell : 1f;
            if (isStopped && (stopped += Time.Delta) > StopTime)
            {
                isStopped = false;
                stopped = 0f;
            }
            yield return default;
        }
        rocket.trail?.Stop();
    }

    private IEnumerator<Wait> GrowAndShrink(Projectile rocket)
    {
        // Takes about 1.33 s in all (0.125 + 1 + 0.2); the stops in Fly do not lengthen it.
        yield return Wait.For(rocket.Grow(8f));
        yield return Wait.Seconds(1f);
        yield return Wait.For(rocket.Shrink(5f, curveScaleDown));
    }
}
