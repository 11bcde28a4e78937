/*
 * Answers what the collectibles add to the fighter by passing each question on to Owned.Album. It
 * keeps no state, so a catalogue set here is also the one that CollectiblesController shows.
 */
namespace Korvane.Game.Loot;

/// <summary>What the album adds to the fighter.</summary>
public sealed class CollectiblesInGameEffects
{
    private CollectiblesInGameEffects() { }

    public static CollectiblesInGameEffects Instance { get; } = new();

    public CollectiblesSO collectiblesSO => Owned.Album.Catalogue;
    public IReadOnlyDictionary<string, int> CollectibleStarLevels => Owned.Album.Stars;

    /// <summary>
    /// Null keeps the present catalogue.
    /// </summary>
    public void SetCollectiblesSO(CollectiblesSO? value, bool refreshImmediately) => Owned.Album.Catalogue = value ?? Owned.Album.Catalogue;

    public float GetStatValue(PlayerStatType statType) => Owned.Album.Sum(statType);
    public float GetSetPercentValue(PlayerStatType statType) => Owned.Album.SumOfSets(statType);
    public float GetSpecialEffectValue(ItemSpecialEffect specialEffect) => Owned.Album.Sum(specialEffect);
    /// <summary>
    /// The value is filled in even when the answer is false; an effect of exactly 0 counts as none.
    /// </summary>
    public bool HasSpecialEffect(ItemSpecialEffect specialEffect, out float value) => (value = GetSpecialEffectValue(specialEffect)) > 0f;
    public float GetTotalPower() => GameManager.Instance is { } game ? Owned.Album.GetPower(game.playerDB) : 0f;
}
