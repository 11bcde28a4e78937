namespace Korvane.Game.Data;

/// <summary>The places and the crowd of the dungeon fights.</summary>
public static class EncounterMeshNames
{
    /// <summary>Grounds at height 0 around the world's origin.</summary>
    public const string GraveLane = "grave-lane", BeastPit = "beast-pit";

    /// <summary>What stands there, on its own origin, facing +z.</summary>
    public const string Headstone = "headstone", GraveCross = "grave-cross", Pumpkin = "pumpkin", BareTree = "bare-tree", Candle = "candle", Tuft = "tuft",
        Bush = "bush", Flower = "flower", Rock = "rock", GnawedBone = "gnawed-bone";

    /// <summary>Zombies on the rig of the common one.</summary>
    public const string Sleeper = "zombie-sleeper", Mummy = "zombie-mummy", Cook = "zombie-cook";
}
