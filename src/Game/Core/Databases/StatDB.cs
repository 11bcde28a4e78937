namespace Korvane.Game.Core;

/// <summary>The run's build: passive stats, skills and elemental upgrades, what each offer draws from, and what the run has taken.</summary>
public partial class StatDB
{
    public List<CharacterStats> allCharacterStats = [];
    public List<StatsInfos> allStatInfos = [];
    public List<Skill> allSkills = [];
    public List<Skill> ownedSkills = [];
    public List<ActiveUpgrades> allActiveUpgrades = [];

    /// <summary>One entry for each take: an upgrade taken twice is listed twice.</summary>
    public List<ActiveUpgrades> ownedActiveUpgrades = [];

    /// <summary>The last offer; every draw refills it.</summary>
    public List<SelectionReturnValue> returnValues = [];

    public StatsInfos GetStatsInfosWType(PlayerStatType stat) => GetStatInfo(stat) ?? allStatInfos[0];
    public StatsInfos? GetStatInfo(PlayerStatType stat) => allStatInfos.Find(s => s.typeStat == stat);
    public void AddStat(PlayerStatType stat) { }
    public void ResetPasiveStatLevel() { }
    public Skill? GetSkill(SkillType type) => allSkills.Find(s => s.typeSkill == type);
    public float GetSkillStats(SkillType type, SkillUpgradeType kind) => 0f;
    public float GetSkillCoolDown(SkillType type) => GetSkillStats(type, SkillUpgradeType.coolDown);
    public float GetSkillDuration(SkillType type) => GetSkill(type)?.skillDuration ?? 0f;
    public float GetSkillActiveTime(SkillType type) => GetSkillDuration(type);
    public List<Skill> GetSavedSkills() => ownedSkills;
    public int GetUnlockedSkillSlotCount() => 1;
    public bool CanAddNewSkill() => false;
    public void AddSkillToOwned(SkillType type, CardRarity rarity, SkillUpgradeType kind) { }
    public void AddSkillToOwned(SkillType type, SkillUpgradeStatSaver? saver) { }
    public void ResetOwnedSkills() { }
    public void UnlockAllSkillsForCheat() { }
    public void AddActiveUpgrade(ActiveUpgrades card, UpgradeRarityHolder holder) { }
    public int GetActiveUpgradeLevel(ActiveUpgradesType type) => 0;
    public string GetActiveUpgradeIcon(ActiveUpgradesType type) => "";
    public List<ActiveUpgrades> GetAllActiveSkills() => ownedActiveUpgrades;
    public void ResetOwnedActiveUpgrades() { }
    public void ResetAllActiveUpgradesList() { }

    /// <summary>Draws an offer.</summary>
    public List<SelectionReturnValue> GetRandomStats(int count, bool isReroll) => returnValues;

    /// <summary>The skill of a card found on the field, or null when none can be given.</summary>
    public Skill? GetRandomSkillFromCard(CardRarity rarity) => null;
    public SelectionReturnValue GetRandomSkillByRarity(Skill skill, CardRarity rarity) => new() { skill = skill };
}
