namespace Korvane.Game.Skills;

/// <summary>All pets, what the player has of them, which ones he wears, and the luck of his draws.</summary>
public sealed class PetCollection
{
    private readonly Pet?[] _worn = new Pet?[3];
    private readonly float[] _sums = new float[Enum.GetValues<PlayerBonusStatTypes>().Length];

    public PetCollection() => Pets = [.. Settings.skills.OrderBy(RarityIndex).Select(skill => new Pet(skill, this))];

    public SkillSettings Settings { get; } = PetTable.Create();

    /// <summary>The common ones first.</summary>
    public IReadOnlyList<Pet> Pets { get; }

    /// <summary>By place; null where none is worn.</summary>
    public IReadOnlyList<Pet?> Worn => _worn;

    /// <summary>The draw level, from 0; screens show one more.</summary>
    public int DrawLevel { get; private set; }

    /// <summary>Cards drawn towards the next draw level.</summary>
    public int DrawnCards { get; private set; }

    /// <summary>Level of the chance table that the draws use.</summary>
    public int ChanceLevel => Math.Clamp(DrawLevel + 1, 1, Math.Max(1, Settings.maxLevel));

    /// <summary>Another pet is worn, or a worn one has grown.</summary>
    public event Action? Changed;

    public void NotifyChanged()
    {
        SumUp();
        Changed?.Invoke();
    }

    /// <summary>-1 for a rarity that is not in the list.</summary>
    public int RarityIndex(Skill skill) => Settings.raritySettings.rarities.IndexOf(skill.rarity);

    public Pet? Find(Skill skill)
    {
        foreach (var pet in Pets)
            if (pet.Skill == skill) return pet;
        return null;
    }

    // What is worn

    /// <summary>What the worn pets add to a stat of the fighter. The rarity of a card counts, not its level.</summary>
    public float Sum(PlayerBonusStatTypes stat) => _sums[(int)stat];

    private void SumUp()
    {
        Array.Clear(_sums);
        foreach (var pet in _worn)
        {
            if (pet is null || RarityIndex(pet.Skill) is not (>= 0 and var rarity)) continue;
            foreach (var bonus in pet.Skill.statsForPlayerBonus) _sums[(int)bonus.bonusType] += bonus.GetRarityValue(rarity);
        }
    }

    /// <summary>Their share of the power rating.</summary>
    public float GetPower()
    {
        var power = 0f;
        foreach (var pet in _worn) power += pet?.Power ?? 0f;
        return power;
    }

    /// <summary>The first place is open from the beginning. A pet stays in a place that is locked again.</summary>
    public static bool IsOpen(int place) => place == 0 || StageInducator.IsPetEquipmentSlotUnlocked(place + 1);

    /// <summary>-1 when it is not worn.</summary>
    public int PlaceOf(Pet pet) => Array.IndexOf(_worn, pet);

    /// <summary>-1 when all open places are taken.</summary>
    public int FreePlace()
    {
        for (var place = 0; place < _worn.Length; place++)
            if (_worn[place] is null && IsOpen(place)) return place;
        return -1;
    }

    /// <summary>Whoever was there makes room, and the pet leaves its old place.</summary>
    public void PutOn(Pet pet, int place)
    {
        if (PlaceOf(pet) is >= 0 and var old) _worn[old] = null;
        _worn[place] = pet;
        NotifyChanged();
    }

    public void TakeOff(Pet pet)
    {
        if (PlaceOf(pet) is not (>= 0 and var place)) return;
        _worn[place] = null;
        NotifyChanged();
    }

    /// <summary>The strongest pets, one for each open place. Null when they are worn already.</summary>
    public List<Pet>? FindBetterSet()
    {
        var open = Enumerable.Range(0, _worn.Length).Where(IsOpen).ToList();
        var best = Pets.Where(p => p.IsOwned).OrderByDescending(p => p.Power).Take(open.Count).ToList();
        return best.ToHashSet().SetEquals(open.Select(place => _worn[place]).OfType<Pet>()) ? null : best;
    }

    // Draws

    public int CardsForNextDrawLevel(int level) => Settings.baseCardCountForLevelUp + (int)(Settings.increaseNeededCardPerLevel * level);

    /// <summary>Rarities without a pet leave their chance to the others.</summary>
    public Rarity GetRandomRarity()
    {
        var drawable = Settings.raritySettings.rarities.FindAll(r => Pets.Any(p => p.Skill.rarity == r));
        var sum = drawable.Sum(r => Settings.GetRarityWeight(r, ChanceLevel));
        if (sum > 0f)
        {
            var target = sum * Rand.Value;
            var reached = 0f;
            foreach (var rarity in drawable)
                if ((reached += Settings.GetRarityWeight(rarity, ChanceLevel)) >= target) return rarity;
        }
        return Pets[0].Skill.rarity;
    }

    public Pet GetRandomPet()
    {
        var rarity = GetRandomRarity();
        var pets = Pets.Where(p => p.Skill.rarity == rarity).ToList();
        return pets[Rand.Range(0, pets.Count)];
    }

    /// <summary>One more copy, which also counts towards the draw level.</summary>
    /// <returns>How often the draw level rose.</returns>
    public int Collect(Pet pet)
    {
        pet.Copies++;
        return CountDrawnCard();
    }

    public int CountDrawnCard()
    {
        DrawnCards++;
        return RaiseDrawLevel();
    }

    public int RaiseDrawLevel()
    {
        for (var raised = 0;; raised++)
        {
            if (DrawLevel >= Settings.maxLevel)
            {
                DrawnCards = 0;
                return raised;
            }
            var need = CardsForNextDrawLevel(DrawLevel);
            if (DrawnCards < need) return raised;
            DrawnCards -= need;
            DrawLevel++;
        }
    }

    // The save

    /// <summary>A pet without a record keeps what it has. Worn ones that find no open place are taken off.</summary>
    public void Load(SaveData data)
    {
        Array.Clear(_worn);
        DrawLevel = Math.Max(0, data.skillLevel);
        DrawnCards = Math.Max(0, data.skillTotalCardCount);
        foreach (var saved in data.skillSaveDatas ?? [])
        {
            if (saved is null || Pets.FirstOrDefault(p => p.Skill.skillName == saved.skillName) is not { } pet) continue;
            pet.Set(saved.level, saved.cardCount);
            if (saved.isEquipped && !pet.IsWorn && FreePlace() is >= 0 and var place) _worn[place] = pet;
        }
        NotifyChanged();
    }

    /// <summary>The record has no places: worn ones stand first, in the order in which they come back.</summary>
    public void Save(SaveData data)
    {
        data.skillLevel = DrawLevel;
        data.skillTotalCardCount = DrawnCards;
        data.skillSaveDatas = [.. _worn.OfType<Pet>().Union(Pets)
            .Select(p => new SkillCardSaveData { skillName = p.Skill.skillName, level = p.Level, cardCount = p.Copies, isEquipped = p.IsWorn })];
    }
}
