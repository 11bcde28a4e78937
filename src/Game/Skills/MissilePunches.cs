/*
 * Sends up rockets one after another, steers them through random waypoints and then at an enemy,
 * and blows them up at the end of their flight. LaunchAll readies each rocket with SetStart, whose
 * Ignite routine sets IsStarted once the rocket has grown. From then on Update flies it every
 * frame until Fly returns true, and Explode deals the damage and stops it. IsStarted is thus the
 * switch between the routines and Update.
 */
namespace Korvane.Game.Skills;

/// <summary>Small fists climb out of their launchers, look around, and dive at whoever is near them then.</summary>
public class MissilePunches : ThrowingSkill
{
    private const float LaunchInterval = 0.15f;

    public float rangeHit = 1.5f;
    public required RocketBehaviour[] allPuchRockets;

    public static MissilePunches? Instance => Find<MissilePunches>();
    public MissilePunches() => typeSkill = SkillType.skill3_MissilePunches;

    public override void StartAbility()
    {
        Transform.LocalRotation = Geometry.Yaw(Rand.Range(-20f, 20f));
        StartRoutine(LaunchAll());
        RefreshCachedStats();
    }

    private IEnumerator<Wait> LaunchAll()
    {
        // The cast drops a fraction of SkillCount, and the array's length caps the rest.
        var count = Math.Min((int)SkillCount, allPuchRockets.Length);
        for (var i = 0; i < count; i++)
        {
            allPuchRockets[i].SetStart();
            yield return Wait.Seconds(LaunchInterval);
        }
        // Together with the wait that ends the loop, this puts Report 0.3 s after the last launch:
        // with four rockets, at 0.75 s.
        yield return Wait.Seconds(LaunchInterval);
        Report();
    }

    protected override void Update()
    {
        foreach (var rocket in allPuchRockets)
            if (rocket.IsStarted && rocket.Fly(Time.Delta)) Explode(rocket);
    }

    private void Explode(RocketBehaviour rocket)
    {
        AttackInRange(rocket.Transform, rangeHit);
        FxManager.instance?.ExplosionMissileParticlePlay(rocket.Transform.Position);
        CamFollower.Instance?.ShakeCam(0.4f, 0.8f);
        AudioManager.Instance?.At(rocket.Transform.Position).SmallExplosion();
        // Stop clears IsStarted, so the next Update passes this rocket over and it explodes once.
        rocket.Stop();
    }

    public class RocketBehaviour : Projectile
    {
        /// <summary>It turns slowly, so a long frame is flown in short steps, or it would circle around its target.</summary>
        private const float LongestStep = 1f / 60f;

        /// <summary>
        /// Near matches one full step at the default speed: 15 / 60 = 0.25.
        /// </summary>
        private const float Near = 0.25f, Lowest = 0.4f;

        /// <summary>
        /// Shared by the rockets, so its contents hold only until the next query; GetEnemyAround
        /// picks from it at once.
        /// </summary>
        private static readonly Collider[] Around = new Collider[64];

        public float speed = 15f, rotationSpeed = 2f;
        public int numberOfWaypoints = 1;

        /// <summary>Half the width of the space above the launcher where the waypoints lie, and their greatest height.</summary>
        public Vector3 areaSize = new(1f, 2f, 2f);
        public int enemyLayer = Physics.Mask(Layers.Enemy);

        private Vector3 _launchedFrom, _target, _smoothDirection;
        private int _reached;

        public bool IsStarted { get; private set; }

        public void SetStart()
        {
            // Rest clears IsStarted, so a rocket that is still flying is left alone by Update
            // until Ignite has grown it again.
            Rest();
            _launchedFrom = Transform.Position;
            _reached = 0;
            _target = numberOfWaypoints > 0 ? GetWaypoint() : _launchedFrom;
            _smoothDirection = (_target - _launchedFrom).NormalizedOrZero();
            Transform.Rotation = Geometry.LookRotation(_smoothDirection);
            StartRoutine(Ignite());
        }

        private IEnumerator<Wait> Ignite()
        {
            yield return Wait.For(Grow(4f));
            trail?.Play();
            IsStarted = true;
        }

        /// <summary>
        /// With the default areaSize a waypoint lies 1 to 2 above the launch place, up to 1 aside
        /// in X and up to 2 in Z. The offset is not turned with the rocket.
        /// </summary>
        private Vector3 GetWaypoint() => _launchedFrom
            + new Vector3(Rand.Range(-areaSize.X, areaSize.X), Rand.Range(1f, areaSize.Y), Rand.Range(-areaSize.Z, areaSize.Z));

        /// <summary>True when the flight is over, one step after the last place was reached.</summary>
        internal bool Fly(float seconds)
        {
            for (; seconds > 1e-5f; seconds -= LongestStep)
            {
                if (_reached > numberOfWaypoints) return true;
                Steer(Math.Min(seconds, LongestStep));
                if (Vector3.DistanceSquared(Transform.Position, _target) < Near * Near) ChooseNext();
            }
            return false;
        }

        private void Steer(float seconds)
        {
            var way = (_target - Transform.Position).NormalizedOrZero();
            // The blend is not normalized again, so a rocket in a sharp turn also flies slower. A
            // full step at rotationSpeed 2 takes one thirtieth of the new direction.
            _smoothDirection = Vector3.Lerp(_smoothDirection, way, Math.Min(1f, seconds * rotationSpeed));
            var place = Transform.Position + _smoothDirection * (speed * seconds);
            // It skims over the canvas where its wide turn would lead below.
            Transform.Position = place with { Y = Math.Max(place.Y, Math.Min(Lowest, _target.Y)) };
            // A direction of almost no length gives nothing to look along, so the old rotation
            // stays. In a full step the weight 2 / 60 * 150 = 5 is capped to 1, and the model
            // faces its flight at once.
            if (_smoothDirection.LengthSquared() >= 1e-10f)
                Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Geometry.LookRotation(_smoothDirection),
                    Math.Min(1f, rotationSpeed * seconds * 150f));
        }

        private void ChooseNext()
        {
            // With one waypoint, reaching it makes _reached 1 and starts the search for an enemy;
            // reaching that target makes it 2, which Fly takes as the end. The target is the place
            // where the enemy stood when chosen, and the rocket does not follow him further.
            _reached++;
            if (_reached < numberOfWaypoints) _target = GetWaypoint();
            else if (_reached == numberOfWaypoints && GetEnemyAround() is { } enemy) _target = enemy.Position + Vector3.UnitY;
            else _reached = numberOfWaypoints + 1; // nobody near, or there already
        }

        private Transform? GetEnemyAround()
        {
            var count = Physics.OverlapSphere(Transform.Position, RingReach, Around, enemyLayer);
            return count > 0 ? Around[Rand.Range(0, count)].Transform : null;
        }

        internal void Stop()
        {
            IsStarted = false;
            trail?.Stop();
            StartRoutine(Shrink(8f));
        }

        public override void Rest()
        {
            base.Rest();
            IsStarted = false;
        }
    }
}
