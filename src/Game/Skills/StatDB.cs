namespace Korvane.Game.Skills;

/// <summary>
/// The run's build: passive stats, skills and elemental upgrades, what offers draw from, and what the run has taken.
/// Run state lives here as long as the game does, so a new run must go through the three resets.
/// </summary>
public partial class StatDB
{
    public List<CharacterStats> allCharacterStats = [];
    public List<StatsInfos> allStatInfos = [];
    public List<Skill> allSkills = [];

    /// <summary>Copies of the definitions, with the upgrades taken in this run.</summary>
    public List<Skill> ownedSkills = [];
    public List<SkillStatRatios> tierChanceSkillsStatSelect = [];
    public List<ActiveUpgrades> allActiveUpgrades = [];

    /// <summary>One entry for each take: an upgrade taken twice is listed twice.</summary>
    public List<ActiveUpgrades> ownedActiveUpgrades = [];
    public List<RarityRatios> tierChanceStats = [], tierChanceSkills = [], tierChanceActiveUpgrade = [];
    public List<StatRatios> allStatRatios = [];

    public bool _hasGuaranteedSkillSelectionForThisFight;
    public SkillType _guaranteedSkillSelectionType;

    /// <summary>Offers of this run, rerolls not counted.</summary>
    public int _counterStatShow;

    /// <summary>The last offer; every draw refills it.</summary>
    public List<SelectionReturnValue> returnValues = [];

    // Passive stats

    public StatsInfos GetStatsInfosWType(PlayerStatType stat) => GetStatInfo(stat) ?? allStatInfos[0];

    public StatsInfos? GetStatInfo(PlayerStatType stat)
    {
        foreach (var info in allStatInfos)
            if (info.typeStat == stat) return info;
        return null;
    }

    public void AddStat(PlayerStatType stat)
    {
        if (FindStat(stat) is { } found) found.lvl++;
    }

    private CharacterStats? FindStat(PlayerStatType stat)
    {
        foreach (var found in allCharacterStats)
            if (found.typeStat == stat) return found;
        return null;
    }

    public void ResetPasiveStatLevel()
    {
        foreach (var stat in allCharacterStats) stat.lvl = 0;
    }

    public bool CanOfferPassiveStat(PlayerStatType stat)
    {
        if (FindStat(stat) is { isIncludedInLevelUp: false }) return false;
        return stat switch
        {
            PlayerStatType.hpRecovery => HpBehaviour.Instance is not { GetHPRatio: >= NearlyWhole },
            PlayerStatType.range => PlayerStatController.instance is not { Range: >= MaxRange },
            PlayerStatType.skillDamage => ownedSkills.Count > 0,
            _ => true,
        };
    }

    /// <summary>Keeps stats out of the offers that do nothing where this game is played.</summary>
    public void Exclude(params ReadOnlySpan<PlayerStatType> useless)
    {
        foreach (var stat in useless)
            if (FindStat(stat) is { } found) found.isIncludedInLevelUp = false;
    }

    private const float MaxRange = 10f, NearlyWhole = 0.9f;

    // Skills

    public Skill? GetSkill(SkillType type) => Find(allSkills, type);
    public Skill? GetOwnedSkill(SkillType type) => Find(ownedSkills, type);

    private static Skill? Find(List<Skill> skills, SkillType type)
    {
        foreach (var skill in skills)
            if (skill.typeSkill == type) return skill;
        return null;
    }

    /// <summary>With the run's upgrades when the skill is owned.</summary>
    public float GetSkillStats(SkillType type, SkillUpgradeType kind) => (GetOwnedSkill(type) ?? GetSkill(type))?.GetStatValueByLevel(kind) ?? 0f;
    public float GetSkillCoolDown(SkillType type) => GetSkillStats(type, SkillUpgradeType.coolDown);
    public float GetSkillDuration(SkillType type) => GetSkill(type)?.skillDuration ?? 0f;

    public int GetUnlockedSkillSlotCount() => SaveLoadManager.GetUnlockedSkillSlotCountForChapter(SaveLoadManager.GetChapter() + 1);
    public bool CanAddNewSkill() => ownedSkills.Count < GetUnlockedSkillSlotCount();
    public bool CanShowSkillSelection() => ownedSkills.Count > 0 || CanAddNewSkill();

    /// <summary>Takes a skill into the run, or upgrades it when the run has it. The first pick of a skill upgrades nothing.</summary>
    public void AddSkillToOwned(SkillType type, SkillUpgradeStatSaver? saver)
    {
        if (GetOwnedSkill(type) is { } owned) owned.UpgradeLevel(saver);
        else AddNewSkill(type);
    }

    public void AddSkillToOwned(SkillType type, CardRarity rarity, SkillUpgradeType kind)
    {
        if (GetOwnedSkill(type) is { } owned) owned.UpgradeLevel(rarity, kind);
        else AddNewSkill(type);
    }

    private void AddNewSkill(SkillType type)
    {
        if (!CanAddNewSkill())
        {
            ToastMessages.instance?.LoadToast("Reached max skill slot.", toastType.red);
            return;
        }
        if (GetSkill(type)?.Copy() is not { } skill) return;
        skill.level = 1;
        ownedSkills.Add(skill);
    }

    public void ResetOwnedSkills()
    {
        _counterStatShow = 0;
        ownedSkills.Clear();
        _hasGuaranteedSkillSelectionForThisFight = false;
    }

    /// <summary>For the start of a fight: what the player was promised for it. The save keeps the promise until its card was shown.</summary>
    public void ReadGuaranteedSkill()
    {
        _hasGuaranteedSkillSelectionForThisFight = SaveLoadManager.HasPendingGuaranteedSkillForNextFight(out _guaranteedSkillSelectionType);
        if (_hasGuaranteedSkillSelectionForThisFight) Log.Info($"[GuaranteedSkill] Pending guaranteed skill for this fight: {_guaranteedSkillSelectionType}");
    }

    public void UnlockAllSkillsForCheat()
    {
        foreach (var skill in allSkills) SaveLoadManager.SetSkillIsUnlocked(skill.typeSkill);
        SavePrefs.Save();
    }

    // Elemental upgrades

    public ActiveUpgrades? GetActiveUpgrade(ActiveUpgradesType type)
    {
        foreach (var upgrade in allActiveUpgrades)
            if (upgrade.typeUpgrade == type) return upgrade;
        return null;
    }

    private bool IsOwned(ActiveUpgradesType type)
    {
        foreach (var upgrade in ownedActiveUpgrades)
            if (upgrade.typeUpgrade == type) return true;
        return false;
    }

    public void AddActiveUpgrade(ActiveUpgrades card, UpgradeRarityHolder holder)
    {
        if (!CanAddActiveUpgrade(card.typeUpgrade) || GetActiveUpgrade(card.typeUpgrade) is not { } upgrade) return;
        upgrade.earnedRarities.Add(upgrade.GetStep(holder.rarity));
        ownedActiveUpgrades.Add(upgrade);
    }

    public bool CanAddActiveUpgrade(ActiveUpgradesType type) =>
        IsOwned(type) ? GetActiveUpgrade(type)?.canStack == true : CanOfferActiveUpgradeSelection();

    public bool IsActiveUpgradeAvailable(ActiveUpgrades? upgrade) => upgrade is not null && (upgrade.canStack || !IsOwned(upgrade.typeUpgrade));

    public int GetUnlockedActiveUpgradeSlotCount() =>
        SaveLoadManager.GetUnlockedActiveUpgradeCardCountForChapter(SaveLoadManager.GetChapter() + 1, Unlocks.UpgradeCards.Length);

    public int GetUsedActiveUpgradeSlotCount()
    {
        var used = 0;
        foreach (var upgrade in allActiveUpgrades)
            if (IsOwned(upgrade.typeUpgrade)) used++;
        return used;
    }

    public bool CanOfferActiveUpgradeSelection() =>
        GetUsedActiveUpgradeSlotCount() < GetUnlockedActiveUpgradeSlotCount() && allActiveUpgrades.Exists(IsActiveUpgradeAvailable);

    public int GetActiveUpgradeLevel(ActiveUpgradesType type) => GetActiveUpgrade(type)?.earnedRarities.Count ?? 0;
    public string GetActiveUpgradeIcon(ActiveUpgradesType type) => GetActiveUpgrade(type)?.icon ?? "";

    public void ResetOwnedActiveUpgrades()
    {
        ownedActiveUpgrades.Clear();
        foreach (var upgrade in allActiveUpgrades) upgrade.earnedRarities.Clear();
    }
}
