/*
 * Gives the game one place to ask for particles, floating numbers, haptics and drops of chests and
 * cards. Callers reach the component through the static instance property and call the method for
 * their event, passing a point in the world, a transform or just an amount. The methods return
 * nothing and have empty bodies, so a call ends at once and leaves no state behind.
 * HasPendingChestCollections is the one thing a caller can ask about progress.
 */
namespace Korvane.Game.Core;

/// <summary>Plays what the whole game shows and lets feel: particles, floating numbers, haptics, and drops of chests and cards.</summary>
public partial class FxManager : Component
{
    /// <summary>
    /// Passed by reference to Scene.Cached, which can therefore fill or replace it; read the
    /// property, not this field.
    /// </summary>
    private static FxManager? _instance;
    /// <summary>
    /// Declared nullable, so callers must be ready for null, for example with instance?.
    /// </summary>
    public static FxManager? instance => Scene.Cached(ref _instance);

    /// <summary>Plays around the fighter when it is healed or comes back.</summary>
    public ParticleSystem? lifeStealParticle;

    public void PlayPoisonParticle(Vector3 point) { }
    public void PoisonEnemyDieParticle(Vector3 point) { }
    public void RegularEnemyDieParticle(Vector3 point) { }
    /// <summary>
    /// Takes a transform where its neighbours take a point, so the caller hands over the object
    /// itself rather than a fixed position.
    /// </summary>
    public void ExplosiveEnemy(Transform place) { }
    /// <summary>
    /// This overload and the one without a skill do not call each other; a change to one has to be
    /// repeated in the other.
    /// </summary>
    public void EnemyTDParticle(Vector3 point, SkillType skill) { }
    public void EnemyTDParticle(Vector3 point) { }
    public void PrizeTDParticle(Vector3 point) { }
    public void PlayIceParticle(Vector3 point) { }
    public void PlayLightningParticle(Vector3 point) { }
    public void ExplosionMissileParticlePlay(Vector3 point) { }
    public void CreateBuletMarkonGround(Vector3 point) { }
    public void PlayFireExpoParticle(Vector3 point) { }
    public void PlayFireEnemyExpoParticle(Vector3 point) { }
    public void PlayFreezExpoParticle(Vector3 point) { }
    public void PlayLightningExpoParticle(Vector3 point) { }
    public void PlayZombieExplosion(Vector3 point) { }

    public void PlayStatEarnedParticle(PlayerStatType type) { }
    public void NewArmEarned() { }
    /// <summary>
    /// Knows only health or not health, so the caller has to reduce its stat to that choice first.
    /// </summary>
    public void PlayerIncrementalParticle(bool isHPIncremental) { }
    public void PlayScreenPunch() { }
    public void PlayerHitParticle() { }
    public void DecatingWakeParticle() { }
    public void ConfettiPlay(Vector3 point) { }
    public void PlayPlayerRangedHeadTakeDamageParticle() { }

    /// <summary>
    /// A call without a target passes null, so code added here must cope with having only the
    /// point.
    /// </summary>
    public void WriteEnemyTextDamage(float damage, Vector3 point, bool isCrit, Transform? target = null) { }
    public void WritePlayerTextDamage(float damage, Vector3 point) { }
    public void WritePlayerShieldTextDamage(float damage, Vector3 point) { }
    public void WritePunchDamage(float damage) { }
    public void WriteDodge(Vector3 point) { }
    public void WriteExpAdded(int value, Vector3 point) { }
    public void WriteLifeSteal(float value) { }
    public void ComboPrize() { }
    public void CardPrize() { }
    public void LevelUpPlayed() { }
    public void WritePunchBagEarning(Vector3 point, PlayerStatType type, float totalStatValue) { }
    /// <summary>
    /// Currency amounts are long, while the key methods below take int; a long amount needs an
    /// explicit cast to go there.
    /// </summary>
    public void WriteCurrencyPickup(CurrencyTypes type, long amount, Vector3 point) { }
    public void WriteCoinPickup(long amount, Vector3 point) { }
    public void WriteCommonKeyPickup(int amount, Vector3 point) { }
    public void WriteEpicKeyPickup(int amount, Vector3 point) { }
    public void WriteCollectibleKeyPickup(int amount, Vector3 point) { }
    /// <summary>
    /// Takes the chest type as an argument, where the three methods above carry the kind of key in
    /// their names. None of the four forwards to another.
    /// </summary>
    public void WriteChestKeyPickup(ChestTypes chestType, int amount, Vector3 point) { }

    public void PlaySoftHaptic() { }
    public void PlayMediumHaptic() { }
    public void PlayCurrencyArrivalHaptic() { }

    /// <summary>
    /// Constant false, and neither registering nor completing a collection changes it, so a caller
    /// that waits for it to clear goes on at once.
    /// </summary>
    public bool HasPendingChestCollections => false;
    public void RegisterPendingChestCollection() { }
    public void CompletePendingChestCollection() { }
    public void ChestDrop(ChestTypes chestType, int amount) { }
    /// <summary>
    /// Same arguments as ChestDrop plus a starting point, which comes first.
    /// </summary>
    public void ChestDropGoPlayer(Vector3 point, ChestTypes chestType, int amount) { }
    /// <summary>
    /// With the last three arguments left out, the delay is 0 and both flags are false. The flags
    /// are adjacent booleans, so name them at the call to avoid swapping them.
    /// </summary>
    public void ChestDropAtPosition(Vector3 point, ChestTypes chestType, int amount, float initialDelay = 0f, bool bypassChestUnlock = false,
        bool spawnIndividualDrops = false) { }
    public void CreateSkillUpgradeCard(Vector3 point) { }
}
