/*
 * Turns landed punches into chains of fists that leap from enemy to enemy. StartAbility only arms
 * the skill; ActivatePunch then starts a chain on a free arm and, with the first punch, the
 * countdown that disarms the skill and reports. Run drives a chain: it stretches fist after fist
 * to enemies not yet chosen, then draws them in, in the same order. These routines are started on
 * the skill, not on the fists, so a fist's Rest does not break its chain.
 */
namespace Korvane.Game.Skills;

/// <summary>For a moment every punch that lands goes on: a fist shoots from the enemy to the next, and from there to another.</summary>
public class PunchRicochet : ThrowingSkill
{
    private const float Reach = 9f, Height = 1.5f, ArmedTime = 0.2f;

    /// <summary>Armed: punches launch it.</summary>
    public bool _isActive;
    public required RicochetArm[] ricochetArms;

    private EffectType _typePunch;
    private bool _isCounterStarted;

    /// <summary>One chain of fists, each on a rubber arm of its own.</summary>
    public class RicochetArm
    {
        public required RicochetFist[] punch;
        internal readonly List<SceneObject> damagedEnemies = [];
        /// <summary>
        /// Stays true until the last fist is drawn in; ActivatePunch passes over the arm meanwhile.
        /// </summary>
        internal bool isActive;
    }

    public class RicochetFist : Projectile
    {
        public required ChainModel punchArm;

        private readonly Vector3[] _points = new Vector3[Rigs.ArmBones];
        private readonly float[] _radii = new float[Rigs.ArmBones];

        internal void StretchFrom(Vector3 start)
        {
            var way = Transform.Position - start;
            for (var i = 0; i < _points.Length; i++)
            {
                // Runs from 0 at the start to 1 at the fist, so the arm meets both ends; this
                // takes at least two points.
                var along = (float)i / (_points.Length - 1);
                _points[i] = start + way * along;
                _radii[i] = Rigs.ArmRadius(along, way.Length()) * 1.4f;
            }
            punchArm.Lay(_points, _radii);
            punchArm.Object.SetActive(true);
        }

        public override void Rest()
        {
            base.Rest();
            punchArm.Object.SetActive(false);
        }
    }

    public static PunchRicochet? Instance => Find<PunchRicochet>();
    public bool IsActive => _isActive;
    public PunchRicochet() => typeSkill = SkillType.skill13_RicochetPunch;

    public override void StartAbility()
    {
        RefreshCachedStats();
        _isActive = true;
    }

    public void ActivatePunch(SceneObject startObject, EffectType type)
    {
        _typePunch = type;
        // With every arm busy no chain starts, yet the punch can still begin the countdown.
        if (Array.Find(ricochetArms, static a => !a.isActive) is { } arm) StartRoutine(Run(arm, startObject, (int)SkillCount));
        if (!_isCounterStarted) StartRoutine(CountDown());
    }

    private IEnumerator<Wait> CountDown()
    {
        _isCounterStarted = true;
        PlayerStatSkillUIControl.Instance?.StartReverseFill(typeSkill, ArmedTime);
        // The window opens with the first punch, not with the cast, and later punches do not
        // lengthen it.
        yield return Wait.Seconds(ArmedTime);
        _isActive = false;
        yield return Wait.Seconds(0.2f);
        Report();
        _isCounterStarted = false;
    }

    private IEnumerator<Wait> Run(RicochetArm arm, SceneObject first, int count)
    {
        arm.isActive = true;
        arm.damagedEnemies.Clear();
        arm.damagedEnemies.Add(first);
        var place = first.Transform.Position;
        var used = 0;
        // The count is tested first because FindNextEnemy marks whoever it returns. With a count
        // of 3, 5 fists and only 2 other enemies in reach, two fists fly.
        while (used < Math.Min(count, arm.punch.Length) && FindNextEnemy(arm) is { } target)
        {
            yield return Wait.For(Stretch(arm.punch[used++], place with { Y = Height }, target));
            // If the target is gone, the next fist starts from where this one did.
            if (!target.IsDestroyed) place = target.Transform.Position;
        }
        for (var i = 0; i < used; i++) yield return Wait.For(Retract(arm.punch[i]));
        arm.isActive = false;
    }

    private static Collider? FindNextEnemy(RicochetArm arm)
    {
        if (GameManager.Instance?.GetEnemiesInRing(Reach, out var count) is not { } enemies) return null;
        for (var i = 0; i < count; i++)
        {
            if (arm.damagedEnemies.Contains(enemies[i].Object)) continue;
            arm.damagedEnemies.Add(enemies[i].Object);
            return enemies[i];
        }
        return null;
    }

    private IEnumerator<Wait> Stretch(RicochetFist fist, Vector3 from, Collider target)
    {
        var way = target.Transform.Position with { Y = Height } - from;
        // Ends half a unit short of the enemy: from 6 units away the fist travels 5.5.
        var end = from + way - way.NormalizedOrZero() * 0.5f;
        fist.Rest();
        fist.Transform.Position = from;
        fist.Transform.Rotation = Geometry.LookRotation(way);
        fist.Size = 1f;
        fist.trail?.Play();
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 12f;
            fist.Transform.Position = Vector3.Lerp(from, end, Math.Min(t, 1f));
            fist.StretchFrom(from);
            // Only the last step reaches 1, after about 0.08 s at any distance, so the blow falls
            // once.
            if (t >= 1f) Hit(target);
            yield return default;
        }
    }

    private static IEnumerator<Wait> Retract(RicochetFist fist)
    {
        var (start, end) = (fist.punchArm.Chain[0].Translation, fist.Transform.Position);
        for (var t = 0f; t < 1f;)
        {
            t += Time.Delta * 20f;
            // The arm's root runs up to the fist, which stays put. The cap leaves 5% of the
            // length, so the arm does not collapse to a point before Rest hides it.
            fist.StretchFrom(Vector3.Lerp(start, end, Math.Min(t, 0.95f)));
            yield return default;
        }
        fist.Rest();
    }

    private void Hit(Collider target)
    {
        // The target may have been destroyed or switched off during the flight.
        if (target.IsDestroyed || !target.Object.ActiveInHierarchy || GetEnemy(target) is not { } enemy) return;
        var isCrit = RollCrit();
        enemy.TakeDamage(DamageOf(isCrit), isCrit, playregularhit: false);
        AudioManager.Instance?.PlayAbilityPunch((int)_typePunch);
        enemy.AddForce(target.Transform.Position, _cachedKnockback);
        AudioManager.Instance?.PlayPunch();
    }

    public override void ResetForNewRun()
    {
        base.ResetForNewRun();
        // A stopped routine never reaches the lines that clear these flags; left set, they would
        // block the countdown and the arms in the next run.
        _isActive = _isCounterStarted = false;
        foreach (var arm in ricochetArms) arm.isActive = false;
    }
}
