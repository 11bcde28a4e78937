namespace Korvane.Game.Run;

/// <summary>Features that open with progress, in the order in which their unlocks are saved and listed.</summary>
public enum Feature
{
    Inventory, Pet, Ring, Collectibles, SpeedUp, Talents, Dungeon, PiggyBank, EventPass, ChainOffer, Giant, PetSlot2, PetSlot3, Forge, Heroes, Coach,
}

/// <summary>Where on the way a feature opens, and its marker on the stage bar.</summary>
public sealed class FeatureUnlock(Feature feature, float stage, float ratio, string message, string icon)
{
    private bool _isOpen;

    public Feature Feature { get; } = feature;
    public string Message { get; } = message;
    public string Icon { get; } = icon;

    /// <summary>Under its picture, where it is clear that it was unlocked.</summary>
    public string Name { get; } = message.Replace("Unlocked", "", StringComparison.Ordinal).Trim(' ', '!');

    /// <summary>Point on the stage bar, from 0 to 1.</summary>
    public float Ratio { get; set; } = ratio;

    /// <summary>Number of the chapter as the scene sets it; <see cref="Stage"/> is what counts.</summary>
    public float ConfiguredStage { get; set; } = stage;

    /// <summary>Key of the stored unlock flag; null when the feature keeps its state elsewhere.</summary>
    public string? SaveKey { get; init; }

    /// <summary>Its point counts in every chapter until the feature is open, not only in the chapter of its stage.</summary>
    public bool InAnyChapter { get; init; }

    /// <summary>Only shown here; its owner opens it.</summary>
    public bool IsMarkerOnly { get; init; }
    public bool StaysForBoss { get; init; }

    /// <summary>Reached but not yet presented to the player. Not saved, and it outlives the run.</summary>
    public bool IsPending { get; set; }

    public UiNode? Marker { get; set; }
    public Animator? MarkerAnimator { get; set; }

    /// <summary>Takes the place of the marker's picture when the unlock is presented.</summary>
    public Animator? Burst { get; set; }

    /// <summary>Halves go to the even neighbour; anything below 2, or no number, is the first chapter.</summary>
    public int Stage => ConfiguredStage is >= 1.5f and < int.MaxValue ? Math.Max(1, (int)MathF.Round(ConfiguredStage)) : 1;

    public static FeatureUnlock[] CreateAll() => Unlocks.Create();

    /// <summary>Remembered, because every kill asks: what is open stays open.</summary>
    public bool IsOpen => _isOpen || (_isOpen = Feature switch
    {
        Feature.Inventory => SaveLoadManager.IsInventoryUnlocked(),
        Feature.Talents => SaveLoadManager.IsTalentMenuUnlocked(),
        _ => SaveKey is { } key && SaveLoadManager.IsUnlocked(key),
    });

    /// <summary>Whether the flag is stored, without opening anything by chapter.</summary>
    public bool IsSaved => Feature == Feature.Talents ? SaveLoadManager.IsTalentMenuUnlockedRaw() : SaveLoadManager.IsUnlockedRaw(SaveKey!);

    public void Save()
    {
        if (Feature == Feature.Talents) SaveLoadManager.SetTalentMenuUnlocked();
        else SaveLoadManager.SetUnlocked(SaveKey!);
    }
}
