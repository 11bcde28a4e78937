/*
 * Passes the summed bonuses of the worn pets on, with one getter for each kind of stat. While
 * enabled, it also has ItemsBonusInGame refresh the fighter when the collection reports a change.
 * PetCollection sums up before it raises that event, so the getters already give the new values by
 * then.
 */
namespace Korvane.Game.Skills;

/// <summary>
/// PetCollection uses these values as indexes into an array with one entry for each, so they must
/// run from 0 without gaps.
/// </summary>
public enum PlayerBonusStatTypes { Damage, HP, Range, Rate, CritChance, CritDamage, Defence }

/// <summary>Gives the fighter what his worn pets add to his stats.</summary>
public class PetIngameStatController : Component
{
    private static PetIngameStatController? _instance;

    private PetCollection? _pets;

    public static PetIngameStatController? Instance => Scene.Cached(ref _instance);

    /// <summary>
    /// The collection is remembered so that OnDisable leaves the same one that was joined here.
    /// </summary>
    protected override void OnEnable() => (_pets = Owned.Pets).Changed += ItemsBonusInGame.RefreshFighter;
    protected override void OnDisable() => _pets?.Changed -= ItemsBonusInGame.RefreshFighter;

    public float GetStatFromPet(PlayerBonusStatTypes type) => Owned.Pets.Sum(type);
    public float GetDamage() => GetStatFromPet(PlayerBonusStatTypes.Damage);
    public float GetHp() => GetStatFromPet(PlayerBonusStatTypes.HP);
    public float GetRange() => GetStatFromPet(PlayerBonusStatTypes.Range);
    public float GetRate() => GetStatFromPet(PlayerBonusStatTypes.Rate);
    public float GetCritChance() => GetStatFromPet(PlayerBonusStatTypes.CritChance);
    public float GetCritDamage() => GetStatFromPet(PlayerBonusStatTypes.CritDamage);
    public float GetDefence() => GetStatFromPet(PlayerBonusStatTypes.Defence);
}
