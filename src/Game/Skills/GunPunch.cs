namespace Korvane.Game.Skills;

/// <summary>A gun grows out of the canvas, aims at an enemy and fires a burst. The bullets go through everyone until they strike the ground.</summary>
public class GunPunch : ThrowingSkill
{
    private const float GroundRadius = 0.25f, Way = 10f, BeltHeight = 0.6f;

    public float knifeRange = 0.45f;
    public int maskGround = Physics.Mask(Layers.Ground);
    public required Projectile gunObje;
    public required ParticleSystem fireParticle;

    /// <summary>Turned with the gun, each a little aside of the others.</summary>
    public required Transform aim;
    public required Projectile[] knifes;

    public static GunPunch? Instance => Find<GunPunch>();
    public GunPunch() => typeSkill = SkillType.skill12_GunPunch;

    public override void StartAbility()
    {
        Transform.Position = GetSpawnPoint(1.5f);
        var target = Transform.Forward * 5f;
        if (GameManager.Instance?.GetEnemiesInRing(RingReach, out var count) is { } enemies && count > 0) target = enemies[0].Transform.Position;
        // At the belt: aimed at the feet of somebody near, the burst would strike the canvas before him.
        aim.LookAt(target + Vector3.UnitY * BeltHeight);
        gunObje.Launch(Fire());
        RefreshCachedStats();
    }

    private IEnumerator<Wait> Fire()
    {
        yield return Wait.For(gunObje.Grow(3f));
        yield return Wait.Seconds(0.25f);
        gunObje.StartRoutine(Recoil());
        AudioManager.Instance?.NormalExplosion();
        fireParticle.Play();
        yield return Wait.Seconds(0.15f);
        var count = SkillCount;
        for (var i = 0; i < knifes.Length && i < count; i++) knifes[i].Launch(Shoot(knifes[i]));
        yield return Wait.Seconds(0.15f);
        Report();
        yield return Wait.Seconds(0.25f);
        yield return Wait.For(gunObje.Shrink(5f));
    }

    /// <summary>The gun kicks back and settles.</summary>
    private IEnumerator<Wait> Recoil()
    {
        for (var t = 0f; t < 1f;)
        {
            t = Math.Min(1f, t + Time.Delta * 3f);
            gunObje.Transform.LocalPosition = new Vector3(0f, 0f, -0.6f * MathF.Sin(MathF.PI * MathF.Sqrt(t)));
            gunObje.Swell = 1f + 0.2f * (1f - t);
            yield return default;
        }
    }

    private IEnumerator<Wait> Shoot(Projectile bullet)
    {
        bullet.trail?.Play();
        var start = bullet.Transform.Position;
        var end = start + bullet.Transform.Forward * Way;
        bullet.Size = 1f;
        var isOnGround = false;
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 2.5f;
            var from = bullet.Transform.Position;
            var way = Vector3.Lerp(start, end, Math.Min(t, 1f)) - from;
            isOnGround = Physics.SphereCast(from, GroundRadius, way, way.Length(), out var ground, maskGround);
            bullet.Transform.Position = from + (isOnGround ? way.NormalizedOrZero() * ground.Distance : way);
            HitPassed(bullet, from, knifeRange);
            if (isOnGround)
            {
                FxManager.instance?.CreateBuletMarkonGround(ground.Point);
                break;
            }
            yield return default;
        }
        bullet.trail?.Stop();
        if (isOnGround) yield return Wait.Seconds(1f); // else it would hang in the air
        yield return Wait.For(bullet.Shrink(10f));
        bullet.Rest();
    }
}
