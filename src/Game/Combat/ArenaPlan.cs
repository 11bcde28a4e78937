namespace Korvane.Game.Combat;

/// <summary>Measures of the arena that rules, scenes and meshes share. The ring stands at the world's origin.</summary>
public static class ArenaPlan
{
    public const float RingHalf = 4.2f;
    public const float RingFloor = 0f;
    public const float GroundLevel = -1.4f;
}

/// <summary>Collision layers.</summary>
public static class Layers
{
    public const int Default = 0, Player = 1, Enemy = 2, Empty = 3, Ground = 4, RingBorder = 5, Dummy = 6, Talent = 7;
}
