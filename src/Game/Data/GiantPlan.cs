namespace Korvane.Game.Data;

/// <summary>Places on the giant's resting head, which his mesh and his face share. Sides as in <see cref="Bone"/>.</summary>
public static class GiantPlan
{
    public const float EyeSize = 0.13f, MouthWidth = 0.2f;

    public static Vector3 Head { get; } = new(0f, 1.62f, 0.12f);
    public static Vector3 Nose { get; } = new(0f, 1.55f, 0.56f);
    public static Vector3 Mouth { get; } = new(0f, 1.385f, 0.47f);
    public static Vector3 Crown { get; } = new(0f, 2.1f, 0.1f);
    public static Vector3 Eye(int side) => Skeleton.Side(new(0.155f, 1.715f, 0.42f), side);
    public static Vector3 Brow(int side) => Skeleton.Side(new(0.17f, 1.875f, 0.50f), side);
}

/// <summary>Meshes of the giant's face. Those of the eyes are one unit large, about the middle of the eye.</summary>
public static class GiantMeshNames
{
    public const string Pupil = "giant-pupil", Lid = "giant-lid", Brow = "giant-brow", Mouth = "giant-mouth";
    public static string[] Marks { get; } = ["giant-plaster", "giant-black-eye", "giant-bump", "giant-bandage"];
}
