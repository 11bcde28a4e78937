namespace Korvane.Game.Skills;

/// <summary>The tab that shows the player's pets, draws new ones and chooses whom he wears.</summary>
public partial class SkillHandler : Component, ITabPanel
{
    private static SkillHandler? _instance;

    /// <summary>One for each pet, in the collection's order. Their order in the grid is another.</summary>
    public readonly List<SkillCard> skillCards = [];
    public required List<SkillSlot> equipmentSlots;

    public event Action? OnLevelUp;

    /// <summary>Also when a worn one has grown.</summary>
    public event Action? OnEquippedSkillsChanged
    {
        add => Owned.Pets.Changed += value;
        remove => Owned.Pets.Changed -= value;
    }

    public static SkillHandler? Instance => Scene.Cached(ref _instance);

    public int Level => Owned.Pets.DrawLevel;
    public int TotalCardCount => Owned.Pets.DrawnCards;
    public SkillCard? LastDrawnSkillCard { get; private set; }
    public SkillSettings skillSettings => Owned.Pets.Settings;
    public SkillSettings SkillSettings => skillSettings;
    public List<Stat> Stats => skillSettings.statSettings.stats;
    public List<SkillSlot> GetSkillSlots => equipmentSlots;
    public int ShownLevel => Owned.Pets.ChanceLevel;

    protected override void OnCreate()
    {
        _instance = this;
        foreach (var pet in Owned.Pets.Pets)
        {
            var card = skillCardTemplate(skillsContainer);
            skillCards.Add(card);
            card.Initialize(pet);
        }
        PanelButtonLocker();
    }

    public SkillCard? CardOf(Pet pet)
    {
        foreach (var card in skillCards)
            if (card.Pet == pet) return card;
        return null;
    }

    public int RarityIndex(Skill skill) => Owned.Pets.RarityIndex(skill);
    public float GetRarityChance(Rarity rarity, int level) => skillSettings.GetRarityWeight(rarity, level);
    public int NeedCardCountForLevel(int level) => Owned.Pets.CardsForNextDrawLevel(level);
    public bool HasCardWithRarity(Rarity rarity) => skillCards.Exists(c => c.Skill.rarity == rarity);
    public Rarity GetRandomRarityByChance() => Owned.Pets.GetRandomRarity();
    public SkillCard GetRandomSkillCard() => CardOf(Owned.Pets.GetRandomPet())!; // there is one for each pet
    public void TrackDrawnSkillCard(SkillCard card) => LastDrawnSkillCard = card;

    /// <summary>Counts a drawn copy that a card has already.</summary>
    public void CollectCard() => ShowDrawLevel(Owned.Pets.CountDrawnCard());
    public void TryLevelUp() => ShowDrawLevel(Owned.Pets.RaiseDrawLevel());

    internal void ShowDrawLevel(int raised)
    {
        for (; raised > 0; raised--) OnLevelUp?.Invoke();
        RefreshLevelUI();
    }

    public float GetTotalEquippedSkillPower() => Owned.Pets.GetPower();
    public float GetStatTotalValue(Stat stat) => Owned.Pets.Worn.Sum(p => p?.ValueAt(stat, p.Level) ?? 0f);
    public bool HasUnlockedSkillCard() => skillCards.Exists(c => c.IsUnlocked);

    /// <summary>The card drawn last, else the first of the grid.</summary>
    public SkillCard? GetFirstUnlockedUnequippedSkillCard() =>
        LastDrawnSkillCard is { IsUnlocked: true, IsEquipped: false } last ? last : skillCards.Find(c => c is { IsUnlocked: true, IsEquipped: false });

    public void OnLoad(SaveData data)
    {
        Owned.Pets.Load(data);
        RefreshLevelUI();
    }

    public void OnSave(SaveData data) => Owned.Pets.Save(data);
}
