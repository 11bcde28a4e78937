namespace Korvane.Game.Loot;

/// <summary>The number is part of a stored key.</summary>
public enum ChestTypes { wood, gem, premium, skull, giant, collectible, heroChest }
