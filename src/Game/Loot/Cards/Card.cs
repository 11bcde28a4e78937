namespace Korvane.Game.Loot.Cards;

/// <summary>Which values a card has.</summary>
[Flags]
public enum CardStatType { damage = 1, defence = 2, duration = 4, coolDown = 8, effect = 16, count = 32 }

/// <summary>A card of the collection with its level and the copies towards the next one.</summary>
public sealed class Card
{
    /// <summary>What a game saves of it.</summary>
    public sealed record SaveUnit(int id, int count, int level);

    /// <summary>Its place in the <see cref="CardDB"/>.</summary>
    public required int ID { get; init; }
    public required CardRarity Rarity { get; init; }
    public required string Name { get; init; }
    public required string Description { get; init; }
    public required string Icon { get; init; }
    public CardStatType StatType { get; init; }

    /// <summary>Percents on the fighter's stats, for each level.</summary>
    public float[] Damages { get; init; } = [];
    public float[] Defences { get; init; } = [];
    public float[] Effects { get; init; } = [];

    /// <summary>What the effect raises.</summary>
    public PlayerStatType EffectOn { get; init; }

    /// <summary>Seconds.</summary>
    public float Duration { get; init; }
    public float CoolDown { get; init; }

    /// <summary>Counts from 0.</summary>
    public int Level { get; private set; }
    public int CardCount { get; private set; }
    public bool IsEquipped { get; internal set; }

    public float Damage => At(Damages);
    public float Defence => At(Defences);
    public float Effect => At(Effects);

    /// <summary>It was never found.</summary>
    public bool IsLocked => Level == 0 && CardCount == 0;

    private float At(float[] values) => values.Length > 0 ? values[Math.Clamp(Level, 0, values.Length - 1)] : 0f;

    /// <summary>Percent that it gives a stat while it is equipped.</summary>
    public float Bonus(PlayerStatType stat) => (stat == PlayerStatType.damage ? Damage : 0f) + (stat == PlayerStatType.shield ? Defence : 0f)
        + (stat == EffectOn ? Effect : 0f);

    /// <summary>As it is now, for a picture of it.</summary>
    public Card Clone()
    {
        var copy = (Card)MemberwiseClone();
        copy.IsEquipped = false;
        return copy;
    }

    public void AddCard(int count) => CardCount += count;

    /// <param name="needed">Copies that it takes.</param>
    internal bool LevelUp(int needed)
    {
        if (needed <= 0 || CardCount < needed) return false;
        Level++;
        CardCount -= needed;
        return true;
    }

    public SaveUnit GetSaveUnit() => new(ID, CardCount, Level);
    public void Load(SaveUnit? saved) => (CardCount, Level) = (Math.Max(0, saved?.count ?? 0), Math.Max(0, saved?.level ?? 0));
}

/// <summary>A collection of cards. The order decides which ones are drawn early.</summary>
public sealed class CardDB(string name, Card[] cards)
{
    /// <summary>All its saved keys begin with it.</summary>
    public string Name { get; } = name;
    public int CardCount => cards.Length;

    public Card? GetCard(int id) => id >= 0 && id < cards.Length ? cards[id] : null;

    public void SetCard(int id, Card card)
    {
        if (id >= 0 && id < cards.Length) cards[id] = card;
    }
}
