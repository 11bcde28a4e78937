/*
 * Builds the particle effects of the fight once and plays them on request. OnCreate calls
 * BuildParticles, which makes two kinds: rings that play at a point in the world, and single
 * systems that hang on one node moved along with the fighter. Update calls FollowFighter to keep
 * that node at the fighter's place and size. The short public methods choose an effect and start
 * it, while the code for numbers and drops also plays some of the same fields directly, such as
 * the critical hit, the chest and the heal.
 */
namespace Korvane.Game.Effects;

public partial class FxManager
{
    /// <summary>
    /// A ricochet hit is drawn one and a half times as large as another hit: 0.75 against 0.5.
    /// </summary>
    private const float HitScale = 0.5f, RicochetHitScale = 0.75f;

    // On the fighter; they follow it
    public ParticleSystem lifeStealParticle = null!, kingLevelUpParticles = null!, decatingWakeUpParticle = null!, bloodParticlePlayer = null!,
        playerRangedHeadTakeDamageParticle = null!, statEarnedParticle = null!, hpIcrementalParticle = null!,
            incomeIncrementalParticle = null!, screenPunchFx = null!;

    /// <summary>
    /// Empty until BuildParticles has run in OnCreate, so nothing may be played before that.
    /// </summary>
    private ParticleRing _poison = null!, _poisonDeath = null!, _death = null!, _explosiveEnemy = null!, _hit = null!, _crit = null!, _prizeHit = null!,
        _ice = null!, _lightning = null!, _missile = null!, _bulletMark = null!, _fireExplosion = null!, _burningEnemy = null!, _iceExplosion = null!,
        _lightningExplosion = null!, _zombie = null!, _confetti = null!, _chestEarned = null!, _coinCaught = null!;
    /// <summary>
    /// Parent of the fighter's effects. It belongs to the manager and not to the fighter, so the
    /// effects stay when there is no fighter.
    /// </summary>
    private Transform _onFighter = null!;

    /// <summary>
    /// Must finish before Start, because WarmUp collects the particle systems from the manager's
    /// children. An effect parented elsewhere would miss the warm-up.
    /// </summary>
    private void BuildParticles()
    {
        _poison = Ring("Poison", EffectTable.PoisonHit, 6);
        _poisonDeath = Ring("Poison death", EffectTable.PoisonEnemyDies, 4);
        _death = Ring("Death", EffectTable.EnemyDies, 8);
        _explosiveEnemy = Ring("Explosive enemy", EffectTable.Explosion, 6);
        _hit = Ring("Hit", EffectTable.Hit, 16);
        _crit = Ring("Critical hit", EffectTable.Crit, 6);
        _prizeHit = Ring("Prize hit", EffectTable.PrizeHit, 4);
        _ice = Ring("Ice", EffectTable.IceHit, 8);
        _lightning = Ring("Lightning", EffectTable.LightningHit, 8);
        // Looks like the exploding enemy, from the same layers, but has a ring of its own.
        _missile = Ring("Missile", EffectTable.Explosion, 6);
        _bulletMark = Ring("Bullet mark", EffectTable.BulletMark, 10);
        _fireExplosion = Ring("Fire", EffectTable.FireExplosion, 6);
        _burningEnemy = Ring("Burning enemy", EffectTable.BurningEnemyExplodes, 6);
        _iceExplosion = Ring("Ice explosion", EffectTable.IceExplosion, 6);
        _lightningExplosion = Ring("Lightning explosion", EffectTable.LightningExplosion, 6);
        _zombie = Ring("Zombie", EffectTable.ZombieExplodes, 6);
        _confetti = Ring("Confetti", EffectTable.Confetti, 2);
        _chestEarned = Ring("Chest", EffectTable.ChestEarned, 3);
        _coinCaught = Ring("Coin", EffectTable.CoinCaught, 6);

        // Has to exist before the first OnFighter call, which uses it as the parent.
        _onFighter = new SceneObject("On the fighter", Transform).Transform;
        lifeStealParticle = OnFighter("Heal", EffectTable.Heals, 1f);
        kingLevelUpParticles = OnFighter("Level up", EffectTable.LevelUp, 0.6f);
        decatingWakeUpParticle = OnFighter("Revive", EffectTable.Revives, 1f);
        bloodParticlePlayer = OnFighter("Struck", EffectTable.FighterHit, 1.1f);
        playerRangedHeadTakeDamageParticle = OnFighter("Struck on the head", EffectTable.FighterHitOnHead, 2.1f);
        statEarnedParticle = OnFighter("Stat", EffectTable.StatEarned, 0.5f);
        hpIcrementalParticle = OnFighter("Health raised", EffectTable.HealthRaised, 0.5f);
        incomeIncrementalParticle = OnFighter("Income raised", EffectTable.IncomeRaised, 1f);
        screenPunchFx = OnFighter("Screen punch", EffectTable.ScreenPunch, 1.8f);

        ParticleRing Ring(string name, ParticleSpec[] layers, int count) => new(Transform, name, layers, count);

        // The height is local to the scaled node, so it grows with the fighter: 2.1 on a fighter
        // of scale 1.5 ends 3.15 units above its position.
        ParticleSystem OnFighter(string name, ParticleSpec[] layers, float height)
        {
            var system = ParticleRing.Build(_onFighter, name, layers);
            system.Transform.LocalPosition = new Vector3(0f, height, 0f);
            return system;
        }
    }

    private void FollowFighter()
    {
        // Without a fighter the node keeps its last place and scale, and an effect played then
        // appears there.
        if (PlayerBehaviour.Instance is not { } fighter) return;
        _onFighter.Position = fighter.Transform.Position;
        // Takes position and scale but no rotation, so the effects do not turn with the fighter.
        _onFighter.LocalScale = fighter.Transform.WorldScale;
    }

    public void PlayPoisonParticle(Vector3 point) => _poison.Play(point);
    public void PoisonEnemyDieParticle(Vector3 point) => _poisonDeath.Play(point);
    public void RegularEnemyDieParticle(Vector3 point) => _death.Play(point);
    /// <summary>
    /// Reads the position once, so the explosion does not follow the transform afterwards.
    /// </summary>
    public void ExplosiveEnemy(Transform place) => _explosiveEnemy.Play(place.Position);
    /// <summary>
    /// Only the ricochet skill changes the size; with any other skill this equals the overload
    /// without one.
    /// </summary>
    public void EnemyTDParticle(Vector3 point, SkillType skill) => _hit.Play(point, skill == SkillType.skill13_RicochetPunch ? RicochetHitScale : HitScale);
    public void EnemyTDParticle(Vector3 point) => _hit.Play(point, HitScale);
    public void PrizeTDParticle(Vector3 point) => _prizeHit.Play(point);
    public void PlayIceParticle(Vector3 point) => _ice.Play(point);
    public void PlayLightningParticle(Vector3 point) => _lightning.Play(point);
    public void ExplosionMissileParticlePlay(Vector3 point) => _missile.Play(point);
    public void CreateBuletMarkonGround(Vector3 point) => _bulletMark.Play(point);
    public void PlayFireExpoParticle(Vector3 point) => _fireExplosion.Play(point);
    public void PlayFireEnemyExpoParticle(Vector3 point) => _burningEnemy.Play(point);
    public void PlayFreezExpoParticle(Vector3 point) => _iceExplosion.Play(point);
    public void PlayLightningExpoParticle(Vector3 point) => _lightningExplosion.Play(point);
    public void PlayZombieExplosion(Vector3 point) => _zombie.Play(point);
    public void ConfettiPlay(Vector3 point) => _confetti.Play(point);

    public void PlayStatEarnedParticle(PlayerStatType type) => statEarnedParticle.Play();
    /// <summary>
    /// Shares its system with LevelUpPlayed, which also writes a text.
    /// </summary>
    public void NewArmEarned() => kingLevelUpParticles.Play();
    public void PlayerIncrementalParticle(bool isHPIncremental) => (isHPIncremental ? hpIcrementalParticle : incomeIncrementalParticle).Play();
    public void PlayScreenPunch() => screenPunchFx.Play();
    public void PlayerHitParticle() => bloodParticlePlayer.Play();
    /// <summary>
    /// The same system that CardPrize starts, here without the bonus text.
    /// </summary>
    public void DecatingWakeParticle() => decatingWakeUpParticle.Play();
    public void PlayPlayerRangedHeadTakeDamageParticle() => playerRangedHeadTakeDamageParticle.Play();
}
