namespace Korvane.Game.Data;

/// <summary>What the coin upgrades of a chapter give. Their prices are remote tables.</summary>
public static class IncrementalTable
{
    public static IncrementalDB Create() => new()
    {
        extraArmProgression = new()
        {
            // One price for all: about a lost run buys an arm. A merge takes the arms, so it must be worth them.
            id = 0, maxExtraArmCount = 2, priceList = [1000f], mergeDamagePercentPerLevel = 50f,
        },
        incrementals =
        [
            new() { id = 1, type = IncrementalDB.IncrementalType.MaxHP, displayName = "Health", baseValue = 100f, minorIncreaseMultiplier = 1.1f, majorIncreaseMultiplier = 2.5f },
            // Coins are multiplied by its value, so it starts at 1.
            new() { id = 2, type = IncrementalDB.IncrementalType.Income, displayName = "Income", baseValue = 1f, minorIncreaseMultiplier = 1.1f, majorIncreaseMultiplier = 2.5f },
        ],
    };
}
