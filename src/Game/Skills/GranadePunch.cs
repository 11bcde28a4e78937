/*
 * Throws fists in an arc and bursts them on the ground. StartAbility readies the models and gives
 * each body a velocity; physics carries them from there, and Update watches for the ground.
 * canCheckGround marks a fist in flight: ThrowGranade sets it last, and Explode clears it through
 * Stop, so each throw bursts once.
 */
namespace Korvane.Game.Skills;

/// <summary>Fists lobbed over the crowd. They burst where they touch the ground and throw everyone off his feet.</summary>
public class GranadePunch : ThrowingSkill
{
    private const float FlightTime = 1.25f;

    public float rangePunchesHit = 2.2f, rangeCheckGround = 0.3f;
    public int ground = Physics.Mask(Layers.Ground);
    public required GranadeModel[] allGranades;

    /// <summary>
    /// One slot is enough, since only the presence of ground matters and not which collider it is.
    /// </summary>
    private readonly Collider[] _colGround = new Collider[1];

    public class GranadeModel : Projectile
    {
        public required Body granade;
        public required ParticleSystem explosionParticle;
        internal bool canCheckGround;

        /// <summary>
        /// Resting also freezes the body and ends the ground check, so a resting fist cannot burst.
        /// </summary>
        public override void Rest()
        {
            base.Rest();
            Hold();
        }

        internal void Stop()
        {
            Hold();
            trail?.Stop();
            StartRoutine(Shrink(5f));
        }

        private void Hold()
        {
            granade.IsKinematic = true;
            canCheckGround = false;
        }
    }

    public static GranadePunch? Instance => Find<GranadePunch>();
    public GranadePunch() => typeSkill = SkillType.skill4_GranadePunch;

    public override void StartAbility()
    {
        Transform.LocalRotation = Geometry.Yaw(Rand.Range(-20f, 20f));
        // Rounded up and limited to the models at hand: 2.2 throws three fists if there are that
        // many.
        var count = Math.Min((int)MathF.Ceiling(SkillCount), allGranades.Length);
        for (var i = 0; i < count; i++) ThrowGranade(i);
        ReportAfter(0.5f);
        RefreshCachedStats();
    }

    private void ThrowGranade(int index)
    {
        var granade = allGranades[index];
        // Resting first ends any flight still under way from the last cast, before the model is
        // placed and thrown again.
        granade.Rest();
        granade.Transform.LocalPosition += new Vector3(Rand.Range(-0.25f, 0.25f), 0f, Rand.Range(-0.25f, 0.25f));
        granade.Size = 1f;
        var target = TryFindNearTarget(index) ? targets[index] : GetSpawnPoint(1f);
        // Rest left the body kinematic; it has to be released for gravity to carry it.
        granade.granade.IsKinematic = false;
        granade.granade.Velocity = CalculateLaunchVelocity(granade.Transform.Position, target, FlightTime);
        granade.granade.Spin = new Vector3(Rand.Range(4f, 8f), 0f, Rand.Range(-5f, 5f));
        granade.trail?.Play();
        granade.canCheckGround = true;
    }

    /// <summary>The throw that passes the target after so many seconds by gravity alone.</summary>
    public static Vector3 CalculateLaunchVelocity(Vector3 start, Vector3 target, float seconds)
    {
        // Keeps the divisions below from meeting zero or a negative time.
        seconds = Math.Max(seconds, 0.01f);
        var way = target - start;
        // The upward part makes up for the fall: with gravity -10, level ground and 1.25 seconds
        // it is 0.5 * 10 * 1.5625 / 1.25 = 6.25, and 5 units sideways need a speed of 4.
        return new Vector3(way.X / seconds, (way.Y - 0.5f * Bodies.Gravity.Y * seconds * seconds) / seconds, way.Z / seconds);
    }

    protected override void Update()
    {
        foreach (var granade in allGranades)
            if (granade.canCheckGround && IsOnGround(granade.Transform.Position)) Explode(granade);
    }

    /// <summary>
    /// The height test also catches a fist that has passed through the ground between two frames,
    /// where the small sphere may touch nothing.
    /// </summary>
    private bool IsOnGround(Vector3 place) =>
        place.Y < ArenaPlan.GroundLevel || Physics.OverlapSphere(place, rangeCheckGround, _colGround, ground) > 0;

    private void Explode(GranadeModel granade)
    {
        AttackInRangeAndThrow(granade.Transform, rangePunchesHit);
        CamFollower.Instance?.ShakeCam(0.5f, 2f);
        AudioManager.Instance?.At(granade.Transform.Position).BigExplosion();
        granade.explosionParticle.Transform.Position = granade.Transform.Position;
        granade.explosionParticle.Play();
        // Ends the ground check, or the next Update would burst the same fist again, and shrinks
        // it where it lies.
        granade.Stop();
    }
}
