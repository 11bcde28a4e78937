/*
 * Turns the point where a fist lands into damage, sound, effects and quest progress. Hit looks for
 * an enemy around the point, or failing that a dummy, chooses between a plain and an element
 * punch, then settles life steal, damage, follow-up skills and knockback. On the way
 * CheckIsEnemyUnderEffect lets effects the enemy already carries explode, through
 * GiveDamageInRange, ThrowFreezeShard and JumpLightningInRange. The overlap buffers are fields
 * that each query fills afresh, so an entry counts only below the number just returned.
 */
using System.Globalization;

namespace Korvane.Game.Combat;

/// <summary>What happens where a fist lands.</summary>
public partial class PlayerBehaviour
{
    /// <summary>Of the last plain punch that landed, before luck: what other hits are measured by.</summary>
    public float PunchDamage { get; private set; }

    private const float FistRadius = 0.25f, ExplosionRadius = 2f;

    /// <summary>Seconds of the lightning that jumps on.</summary>
    private const float JumpedLightning = 2f;

    /// <summary>Makes the shard that an exploding frozen enemy throws.</summary>
    public Func<FreezeShardControl>? freezeShard;

    /// <summary>
    /// The large buffer is shared by the burning blast, the jumping lightning and
    /// AttackAroundHalfRangeEnemies. What they call on an enemy inside their loops must not refill
    /// it, or the rest of the loop would read other colliders.
    /// </summary>
    private readonly Collider[] _hitEnemyBuffer = new Collider[4], _hitDummyBuffer = new Collider[4], _effectEnemyBuffer = new Collider[128];

    private readonly record struct Strike(SceneObject Object, Vector3 Position, IEnemy Enemy);

    /// <summary>
    /// Each early return leaves out all later steps: a fist that meets only a dummy, or a collider
    /// without an enemy, neither counts as a punch nor rolls for a critical hit.
    /// </summary>
    private void Hit(Vector3 hitPos)
    {
        if (IsPlayerPunchDisabledByDungeon) return;
        // Skills, items and enemies all act in here: the label tells which of them failed.
        var step = "AutoUseReadySkills";
        try
        {
            // Comes before stats and element are read, so a skill it starts can already shape this
            // very punch.
            PlayerStatSkillUIControl.Instance?.AutoUseReadySkills();

            step = "ResolveCoreRefs";
            if (Gm is not { } gm || Stats is not { } stats) return;

            step = "OverlapEnemy";
            var count = Physics.OverlapSphere(hitPos, FistRadius, _hitEnemyBuffer, maskEnemy);
            if (count == 0)
            {
                step = "DummyHit";
                // Dummies are looked for only when no enemy collider is in reach. The first one
                // found takes the plain damage, without luck, element or knockback.
                if (Physics.OverlapSphere(hitPos, FistRadius, _hitDummyBuffer, maskDummy) > 0) _hitDummyBuffer[0].Get<IHitable>()?.TakeDamage(stats.Damage);
                return;
            }

            step = "ResolveEnemyFromCollider";
            if (FindStruck(_hitEnemyBuffer.AsSpan(0, count)) is not { } struck) return;

            step = "BuildDamage";
            gm.punchCounterAction?.Invoke();
            var element = GetEffectType();
            var skill = GetElementPunch(element);
            // An element punch uses the damage its skill holds and leaves PunchDamage alone; only
            // a plain punch assigns it, and before the critical factor. With a Damage of 10 and a
            // CritDamage of 2, a lucky punch deals 20 while PunchDamage is 10.
            var damage = skill?._cachedDamage ?? (PunchDamage = stats.Damage);
            // The roll is a whole number from 0 to 99, so a CritChance of 25 wins on 0 to 24, 0
            // never wins and 100 always does.
            var isCrit = stats.CritChance > Rand.Range(0, 100);
            if (isCrit) damage *= stats.CritDamage;

            step = "LifeSteal";
            // Lifesteal is a percentage of the damage after the critical factor: 40 damage at 5
            // heals 2.
            if (stats.Lifesteal is > 0f and var lifesteal && GetHP is { } hp && struck.Enemy.IsLifeStealActive(damage))
            {
                hp.LifeStealAdd(damage * lifesteal / 100f);
                FxManager.instance?.WriteLifeSteal(damage * lifesteal / 100f);
            }

            if (skill is not null)
            {
                step = "ElementSetup";
                var seconds = ActiveSkillUpgradeSystem.Instance?.GetSkillEffectDuration(skill.typeSkill) ?? 0f;
                // The effect carries the skill's damage without the critical factor. Without an
                // upgrade system it lasts 0 seconds.
                var effect = new EffectTypeDuration(element, seconds, skill.typeSkill, skill._cachedDamage);
                PlayElement(element, hitPos);
                step = "CheckEnemyEffect";
                // Must come before TakeDamage hands over the new effect, so that the punch sets
                // off only what earlier hits left and not the effect it brings. A plain punch
                // brings none and deals its damage first.
                CheckIsEnemyUnderEffect(struck.Object);
                step = "ApplyDamage";
                struck.Enemy.TakeDamage(damage, isCrit, effect);
                AudioManager.Instance?.At(hitPos).PlayPunch();
                AudioManager.Instance?.PlayAbilityPunch((int)element);
                skill.ActivatePunch();
            }
            else
            {
                step = "NormalDamage";
                AudioManager.Instance?.At(hitPos).PlayPunch();
                struck.Enemy.TakeDamage(damage, isCrit, playregularhit: false);
                step = "CheckEnemyEffect";
                CheckIsEnemyUnderEffect(struck.Object);
            }

            step = "PostHitAbilities";
            if (BouncingPunches.Instance is { _isActive: true } bouncing) bouncing.ActivatePunch(struck.Object, EffectType.fire);
            if (PunchRicochet.Instance is { _isActive: true } ricochet) ricochet.ActivatePunch(struck.Object, element);

            step = "AddForce";
            struck.Enemy.AddForce(struck.Position, stats.Knockback);

            step = "HitFeedback";
            // Enemies show only what they survive.
            if (!struck.Enemy.IsAlive()) FxManager.instance?.EnemyTDParticle(struck.Enemy.GetTDPos().Position);
            FxManager.instance?.PlaySoftHaptic();
            CamFollower.Instance?.ShakeCam(0.1f, 0.5f);
        }
        catch (Exception error)
        {
            // The label is right only if each new part of the method sets step before its first
            // call. The exception still reaches the caller after it is logged.
            Log.Error(string.Format(CultureInfo.InvariantCulture, "PlayerBehaviour.Hit failed at step '{0}'. hitPos={1}, error={2}", step, hitPos, error));
            throw;
        }
    }

    /// <summary>
    /// Takes the first collider that belongs to an enemy, so one fist strikes one enemy directly
    /// however many it touches. Null when none of them does.
    /// </summary>
    private static Strike? FindStruck(ReadOnlySpan<Collider> found)
    {
        foreach (var collider in found)
            if (collider.Object.GetInParents<IEnemy>() is { } enemy) return new Strike(collider.Object, collider.Transform.Position, enemy);
        return null;
    }

    /// <summary>Decided where the fist lands: a skill that starts during the reach already counts. Fire wins over ice, ice over lightning.</summary>
    private static EffectType GetEffectType()
    {
        if (FirePunch.Instance is { _isActivedParticle: true }) return EffectType.fire;
        if (IcePunch.Instance is { _isActivedParticle: true }) return EffectType.ice;
        return LightningPunch.Instance is { _isActivedParticle: true } ? EffectType.lightning : EffectType.none;
    }

    private static ImbuedPunch? GetElementPunch(EffectType type) => type switch
    {
        EffectType.fire => FirePunch.Instance,
        EffectType.ice => IcePunch.Instance,
        EffectType.lightning => LightningPunch.Instance,
        _ => null,
    };

    private static void PlayElement(EffectType element, Vector3 point)
    {
        if (FxManager.instance is not { } fx) return;
        if (element == EffectType.fire) fx.PlayFireExpoParticle(point);
        else if (element == EffectType.ice) fx.PlayIceParticle(point);
        else
        {
            fx.PlayLightningParticle(point);
            AudioManager.Instance?.At(point).LightningHit();
        }
    }

    /// <summary>Upgrades let a punch set off what already burns, freezes or crackles on an enemy.</summary>
    private void CheckIsEnemyUnderEffect(SceneObject struck)
    {
        if (struck.GetInParents<IStatusEffectTarget>() is not { } target) return;
        if (ActiveSkillUpgradeSystem.Instance is not { } upgrades)
        {
            Log.Error("PlayerBehaviour.CheckIsEnemyUnderEffect: ActiveSkillUpgradeSystem.Instance is null.");
            return;
        }
        // The three are independent: an enemy that both burns and is frozen has both set off by
        // one punch, fire first. Each effect is ended right after its explosion, so the next punch
        // does not set it off again unless it has been applied anew.
        var (burns, freezes, jumps) = (upgrades._burnExpoPunchIsActive, upgrades._iceShardIsActive, upgrades._electrocutedJumpIsActive);
        var above = struck.Transform.Position + Vector3.UnitY;
        if (burns && target.IsUnderBurnEffect())
        {
            PlayerActiveUpgradeVisualizer.Instance?.ActivateEffect(ActiveUpgradesType.burnExpoPunch, 1f);
            FxManager.instance?.PlayFireEnemyExpoParticle(above);
            GiveDamageInRange(struck.Transform.Position);
            target.DeactivateEffect(EffectType.fire);
        }
        if (freezes && target.IsUnderFreezEffect())
        {
            PlayerActiveUpgradeVisualizer.Instance?.ActivateEffect(ActiveUpgradesType.iceShard, 1f);
            FxManager.instance?.PlayFreezExpoParticle(above);
            ThrowFreezeShard(struck);
            target.DeactivateEffect(EffectType.ice);
        }
        if (jumps && target.IsUnderLightningEffect())
        {
            PlayerActiveUpgradeVisualizer.Instance?.ActivateEffect(ActiveUpgradesType.electrocutedJump, 1f);
            FxManager.instance?.PlayLightningExpoParticle(above);
            JumpLightningInRange(struck);
            target.DeactivateEffect(EffectType.lightning);
        }

        // Asked last: an effect that has just exploded no longer counts.
        if (QuestCounterInGame.Instance is not { } quests) return;
        if (target.IsUnderBurnEffect()) quests.QuestUpdate(QuestType.punchEnemyBurnStatus, 1f, true);
        if (target.IsUnderFreezEffect()) quests.QuestUpdate(QuestType.punchEnemyFreezeStatus, 1f, true);
        if (target.IsUnderLightningEffect()) quests.QuestUpdate(QuestType.punchEnemyLightningStatus, 1f, true);
    }

    /// <summary>Hits the burning enemy itself too. A critical hit only looks like one.</summary>
    private void GiveDamageInRange(Vector3 center)
    {
        if (Stats is not { } stats) return;
        var damage = stats.Damage * 0.5f;
        var isCrit = Rand.Value < stats.CritChance / 100f;
        var count = Physics.OverlapSphere(center, ExplosionRadius, _effectEnemyBuffer, maskEnemy);
        for (var i = 0; i < count; i++) _effectEnemyBuffer[i].Object.GetInParents<IEnemy>()?.TakeDamage(damage, isCrit, playregularhit: true);
    }

    /// <summary>
    /// Aims at the first other enemy in the ring and returns, so there is at most one shard. With
    /// nobody else in reach none is made, and the caller ends the freeze all the same.
    /// </summary>
    private void ThrowFreezeShard(SceneObject struck)
    {
        if (freezeShard is null || Gm is not { } gm || Stats is not { } stats) return;
        var enemies = gm.GetEnemiesInRing(10f, out var count);
        for (var i = 0; i < count; i++)
        {
            if (enemies[i].Object == struck) continue;
            var shard = freezeShard();
            shard.Transform.Position = struck.Transform.Position + Vector3.UnitY * 1.75f;
            shard.JumpToEnemy(enemies[i].Transform, stats.Damage);
            return;
        }
    }

    /// <summary>
    /// Passes on the effect alone, without the punch's damage. The struck object is left out, as
    /// the caller ends its lightning right afterwards.
    /// </summary>
    private void JumpLightningInRange(SceneObject struck)
    {
        var count = Physics.OverlapSphere(struck.Transform.Position, ExplosionRadius, _effectEnemyBuffer, maskEnemy);
        for (var i = 0; i < count; i++)
            if (_effectEnemyBuffer[i].Object != struck)
                _effectEnemyBuffer[i].Object.GetInParents<IEnemy>()?.TakeDamageOnlyEffect(new EffectTypeDuration(EffectType.lightning, JumpedLightning));
    }
}
