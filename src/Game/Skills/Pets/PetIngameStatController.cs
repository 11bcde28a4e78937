namespace Korvane.Game.Skills;

public enum PlayerBonusStatTypes { Damage, HP, Range, Rate, CritChance, CritDamage, Defence }

/// <summary>What the worn cards add to the fighter's stats.</summary>
public class PetIngameStatController : Component
{
    private static readonly PlayerStatType[] Affected =
        [PlayerStatType.damage, PlayerStatType.maxhp, PlayerStatType.rate, PlayerStatType.range, PlayerStatType.critchance, PlayerStatType.critDamage];

    private static PetIngameStatController? _instance;

    private readonly float[] _sums = new float[Enum.GetValues<PlayerBonusStatTypes>().Length];
    private SkillHandler? _handler;

    public static PetIngameStatController? Instance => Scene.Cached(ref _instance);

    protected override void OnEnable() => Listen();

    protected override void Start()
    {
        Listen();
        RebuildPetStats();
    }

    protected override void OnDisable()
    {
        if (_handler.Live() is { } handler) handler.OnEquippedSkillsChanged -= HandleEquippedSkillsChanged;
        _handler = null;
    }

    private void Listen()
    {
        if (_handler is null && SkillHandler.Instance is { } handler) (_handler = handler).OnEquippedSkillsChanged += HandleEquippedSkillsChanged;
    }

    private void HandleEquippedSkillsChanged()
    {
        RebuildPetStats();
        PlayerStatController.instance?.RefreshMaxHpFromStats();
        foreach (var type in Affected) PlayerStatSkillUIControl.Instance?.SetStatValue(type);
        PlayerStatWriter.Instance?.RefreshStat(PlayerStatType.range);
        TalentTreeCreator.Instance?.RefreshPermanentRangeTalentConversions();
    }

    /// <summary>The rarity of a card counts, not its level.</summary>
    public void RebuildPetStats()
    {
        ResetPetStatsInGame();
        if (SkillHandler.Instance is not { } handler) return;
        foreach (var slot in handler.GetSkillSlots)
        {
            if (slot.CurrentSkillCard?.Skill is not { } skill || handler.RarityIndex(skill) is not (>= 0 and var rarity)) continue;
            foreach (var bonus in skill.statsForPlayerBonus) _sums[(int)bonus.bonusType] += bonus.GetRarityValue(rarity);
        }
    }

    public void ResetPetStatsInGame() => Array.Clear(_sums);

    public float GetStatFromPet(PlayerBonusStatTypes type) => _sums[(int)type];
    public float GetDamage() => GetStatFromPet(PlayerBonusStatTypes.Damage);
    public float GetHp() => GetStatFromPet(PlayerBonusStatTypes.HP);
    public float GetRange() => GetStatFromPet(PlayerBonusStatTypes.Range);
    public float GetRate() => GetStatFromPet(PlayerBonusStatTypes.Rate);
    public float GetCritChance() => GetStatFromPet(PlayerBonusStatTypes.CritChance);
    public float GetCritDamage() => GetStatFromPet(PlayerBonusStatTypes.CritDamage);
    public float GetDefence() => GetStatFromPet(PlayerBonusStatTypes.Defence);
}
