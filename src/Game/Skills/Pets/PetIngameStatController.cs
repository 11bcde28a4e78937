namespace Korvane.Game.Skills;

public enum PlayerBonusStatTypes { Damage, HP, Range, Rate, CritChance, CritDamage, Defence }

/// <summary>Shows what the worn pets add to the fighter's stats as soon as it changes.</summary>
public class PetIngameStatController : Component
{
    private static readonly PlayerStatType[] Affected =
        [PlayerStatType.damage, PlayerStatType.maxhp, PlayerStatType.rate, PlayerStatType.range, PlayerStatType.critchance, PlayerStatType.critDamage];

    private static PetIngameStatController? _instance;

    private PetCollection? _pets;

    public static PetIngameStatController? Instance => Scene.Cached(ref _instance);

    protected override void OnEnable() => (_pets = Owned.Pets).Changed += HandleEquippedSkillsChanged;
    protected override void OnDisable() => _pets?.Changed -= HandleEquippedSkillsChanged;

    private void HandleEquippedSkillsChanged()
    {
        PlayerStatController.instance?.RefreshMaxHpFromStats();
        foreach (var type in Affected) PlayerStatSkillUIControl.Instance?.SetStatValue(type);
        PlayerStatWriter.Instance?.RefreshStat(PlayerStatType.range);
        TalentTreeCreator.Instance?.RefreshPermanentRangeTalentConversions();
    }

    public float GetStatFromPet(PlayerBonusStatTypes type) => Owned.Pets.Sum(type);
    public float GetDamage() => GetStatFromPet(PlayerBonusStatTypes.Damage);
    public float GetHp() => GetStatFromPet(PlayerBonusStatTypes.HP);
    public float GetRange() => GetStatFromPet(PlayerBonusStatTypes.Range);
    public float GetRate() => GetStatFromPet(PlayerBonusStatTypes.Rate);
    public float GetCritChance() => GetStatFromPet(PlayerBonusStatTypes.CritChance);
    public float GetCritDamage() => GetStatFromPet(PlayerBonusStatTypes.CritDamage);
    public float GetDefence() => GetStatFromPet(PlayerBonusStatTypes.Defence);
}
