namespace Korvane.Game.Data;

/// <summary>What the coin upgrades of a chapter give. Their prices are remote tables.</summary>
public static class IncrementalTable
{
    public static IncrementalDB Create() => new()
    {
        extraArmProgression = new()
        {
            id = 3, maxExtraArmCount = 2, priceList = [1000f, 5000f], mergeDamagePercentPerLevel = 20f,
        },
        incrementals =
        [
            new() { id = 1, type = IncrementalDB.IncrementalType.MaxHP, displayName = "Health", baseValue = 100f, minorIncreaseMultiplier = 1.1f, majorIncreaseMultiplier = 2.5f },
            // Coins are multiplied by its value, so it starts at 1.
            new() { id = 2, type = IncrementalDB.IncrementalType.Income, displayName = "Income", baseValue = 1f, minorIncreaseMultiplier = 1.1f, majorIncreaseMultiplier = 2.5f },
        ],
    };
}
