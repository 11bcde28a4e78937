namespace Korvane.Game.Data;

/// <summary>The meshes of the rings, which are numbered from 1. Their pieces lie at the world's origin and fit each other.</summary>
public static class RingMeshNames
{
    /// <summary>The platform with its steps. That of the first ring wears the colours of the chapter.</summary>
    public static string Ground(int ring) => ring == 1 ? MeshNames.Ring : $"ring-ground-{ring}";
    public static string Emblem(int ring) => $"ring-emblem-{ring}";
    public static string Posts(int ring) => $"ring-posts-{ring}";
    public static string Ropes(int ring) => $"ring-ropes-{ring}";
}
