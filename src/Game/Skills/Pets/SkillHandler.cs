namespace Korvane.Game.Skills;

/// <summary>The cards that the player owns and wears as pets: draws, levels and the save. Also the tab that shows them.</summary>
public partial class SkillHandler : Component, ISaveable, ITabPanel
{
    private static SkillHandler? _instance;

    public required SkillSettings skillSettings;

    /// <summary>One for each skill, the common ones first. Their order in the grid is another.</summary>
    public readonly List<SkillCard> skillCards = [];
    public required List<SkillSlot> equipmentSlots;

    public event Action? OnLevelUp;
    public event Action? OnEquippedSkillsChanged;

    public static SkillHandler? Instance => Scene.Cached(ref _instance);

    /// <summary>The draw level, from 0; screens show one more.</summary>
    public int Level { get; private set; }

    /// <summary>Cards drawn towards the next draw level.</summary>
    public int TotalCardCount { get; private set; }
    public SkillCard? LastDrawnSkillCard { get; private set; }
    public SkillSettings SkillSettings => skillSettings;
    public List<Stat> Stats => skillSettings.statSettings.stats;
    public List<SkillSlot> GetSkillSlots => equipmentSlots;

    /// <summary>Level of the chance table that the draws use.</summary>
    public int ShownLevel => Math.Clamp(Level + 1, 1, Math.Max(1, skillSettings.maxLevel));

    protected override void OnCreate()
    {
        _instance = this;
        foreach (var skill in skillSettings.skills.OrderBy(RarityIndex))
        {
            var card = skillCardTemplate(skillsContainer);
            skillCards.Add(card);
            card.Initialize(skill, 1, 0);
        }
        PanelButtonLocker();
    }

    /// <summary>-1 for a rarity that is not in the list.</summary>
    public int RarityIndex(Skill skill) => skillSettings.raritySettings.rarities.IndexOf(skill.rarity);

    public float GetRarityChance(Rarity rarity, int level) => skillSettings.GetRarityWeight(rarity, level);

    public int NeedCardCountForLevel(int level) => skillSettings.baseCardCountForLevelUp + (int)(skillSettings.increaseNeededCardPerLevel * level);

    public bool HasCardWithRarity(Rarity rarity) => skillCards.Exists(c => c.Skill.rarity == rarity);

    /// <summary>Rarities without a card leave their chance to the others.</summary>
    public Rarity GetRandomRarityByChance()
    {
        var drawable = skillSettings.raritySettings.rarities.FindAll(HasCardWithRarity);
        var sum = drawable.Sum(r => GetRarityChance(r, ShownLevel));
        if (sum > 0f)
        {
            var target = sum * Rand.Value;
            var reached = 0f;
            foreach (var rarity in drawable)
                if ((reached += GetRarityChance(rarity, ShownLevel)) >= target) return rarity;
        }
        return skillCards[0].Skill.rarity;
    }

    public SkillCard GetRandomSkillCard()
    {
        var rarity = GetRandomRarityByChance();
        var cards = skillCards.FindAll(c => c.Skill.rarity == rarity);
        return cards[Rand.Range(0, cards.Count)];
    }

    public void TrackDrawnSkillCard(SkillCard card) => LastDrawnSkillCard = card;

    /// <summary>Counts a drawn copy; the card itself has it already.</summary>
    public void CollectCard()
    {
        TotalCardCount++;
        TryLevelUp();
        RefreshLevelUI();
    }

    public void TryLevelUp()
    {
        while (Level < skillSettings.maxLevel)
        {
            var need = NeedCardCountForLevel(Level);
            if (TotalCardCount < need) return;
            TotalCardCount -= need;
            Level++;
            OnLevelUp?.Invoke();
        }
        TotalCardCount = 0;
    }

    public float GetTotalEquippedSkillPower()
    {
        var power = 0f;
        foreach (var slot in equipmentSlots) power += slot.CurrentSkillCard?.GetSkillPower() ?? 0f;
        return power;
    }

    public float GetStatTotalValue(Stat stat)
    {
        var total = 0f;
        foreach (var slot in equipmentSlots)
            if (slot.CurrentSkillCard is { } card) total += card.GetStatValueAtLevel(stat, card.Level);
        return total;
    }

    public bool HasUnlockedSkillCard() => skillCards.Exists(c => c.IsUnlocked);

    /// <summary>The card drawn last, else the first of the grid.</summary>
    public SkillCard? GetFirstUnlockedUnequippedSkillCard() =>
        LastDrawnSkillCard is { IsUnlocked: true, IsEquipped: false } last ? last : skillCards.Find(c => c is { IsUnlocked: true, IsEquipped: false });

    public void OnLoad(SaveData data)
    {
        foreach (var slot in equipmentSlots) slot.Clear();
        foreach (var card in skillCards) card.SetEquipped(false);
        Level = Math.Max(0, data.skillLevel);
        TotalCardCount = Math.Max(0, data.skillTotalCardCount);
        var equipped = new List<SkillCard>();
        foreach (var saved in data.skillSaveDatas ?? [])
        {
            if (saved is null || skillCards.Find(c => c.Skill.skillName == saved.skillName) is not { } card) continue;
            card.Initialize(card.Skill, saved.level, saved.cardCount);
            if (!saved.isEquipped || equipped.Contains(card)) continue;
            card.SetEquipped(true);
            equipped.Add(card);
        }
        RefreshLevelUI();
        RefreshSkillCards();
        if (equipped.Count > 0) StartRoutine(EquipLoaded(equipped));
    }

    /// <summary>A frame later, when the locks of the slots are known.</summary>
    private IEnumerator<Wait> EquipLoaded(List<SkillCard> cards)
    {
        yield return default;
        foreach (var card in cards)
        {
            if (GetEmptySkillSlot() is { } slot) slot.InitializeCard(card);
            else card.SetEquipped(false);
        }
        RefreshSkillCards();
        NotifyEquippedSkillsChanged();
    }

    public void OnSave(SaveData data)
    {
        data.skillLevel = Level;
        data.skillTotalCardCount = TotalCardCount;
        data.skillSaveDatas =
        [
            .. skillCards.Select(c => new SkillCardSaveData { skillName = c.Skill.skillName, level = c.Level, cardCount = c.CardCount, isEquipped = c.IsEquipped }),
        ];
    }
}
