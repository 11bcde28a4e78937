namespace Zelk.Stats;

/// <summary>The names are part of stored keys.</summary>
public enum StatTypes { Attack, Defence, Income }

/// <summary>Something that the coach teaches. Its effect grows evenly from the first level to the last.</summary>
public sealed class Stat(string name, string description, string icon, int maxLevel, float baseValue, float ceilValue, StatTypes statType)
{
    private float _effectMagnitude;

    public string Name { get; } = name;
    public string Description { get; } = description;
    public string Icon { get; } = icon;
    public int MaxLevel { get; } = maxLevel;
    public StatTypes StatType { get; } = statType;
    public int Level { get; private set; }
    public bool IsMaxedOut => Level >= MaxLevel;

    /// <summary>Since the game was started: each of them raises the price of the next.</summary>
    public int Lessons { get; private set; }

    private float EffectAt(int level) => baseValue + (ceilValue - baseValue) * Math.Clamp((float)level / MaxLevel, 0f, 1f);

    public void Load()
    {
        Level = Math.Max(0, SaveLoadManager.GetStat(StatType.ToString()));
        _effectMagnitude = EffectAt(Level);
    }

    public void Save() => SaveLoadManager.SetStat(StatType.ToString(), Level);

    public void Upgrade()
    {
        Lessons++;
        _effectMagnitude = EffectAt(++Level);
        Save();
    }

    public float GetEffect() => _effectMagnitude;

    /// <summary>Now, and with the next level.</summary>
    public void GetEffectValues(out float from, out float to) => (from, to) = (EffectAt(Level), EffectAt(Level + 1));
}

/// <summary>All that the coach has taught. Effects are percents.</summary>
public sealed class StatsDB
{
    public Stat[] stats = StatUpgradeTable.Create();

    public event Action? OnStatChanged;

    /// <summary>Percent more coins from fights.</summary>
    public float Income => GetStat(StatTypes.Income)?.GetEffect() ?? 0f;

    internal void Load()
    {
        foreach (var stat in stats) stat.Load();
    }

    public Stat? GetStat(StatTypes statType)
    {
        foreach (var stat in stats)
            if (stat.StatType == statType) return stat;
        return null;
    }

    public void Upgrade(Stat stat)
    {
        stat.Upgrade();
        OnStatChanged?.Invoke();
    }

    /// <summary>Percent on a stat of the fighter.</summary>
    public float Bonus(PlayerStatType stat) => stat switch
    {
        PlayerStatType.damage => GetStat(StatTypes.Attack)?.GetEffect() ?? 0f,
        PlayerStatType.shield => GetStat(StatTypes.Defence)?.GetEffect() ?? 0f,
        _ => 0f,
    };
}
