/*
 * Furnishes the six rooms of the gym: mesh names in one class, and in the other the floor colour,
 * wall colour and ordered things of each room. Create builds the rooms anew on each call, passing
 * every thing through Stands, Hangs or Lies, which fill in the coordinates and the way of arriving
 * that the kind implies. The place in a room's list is the order of arrival, so moving an entry
 * changes what a player sees next. The number of entries equals the count that RoomTable sells for
 * the room at the same index.
 */
using static Korvane.Game.Data.RoomMeshNames;

namespace Korvane.Game.Data;

/// <summary>Furniture stands on its origin with its front towards -z, and hangs on a wall with its back at its origin.</summary>
public static class RoomMeshNames
{
    /// <summary>Floor and walls take their tint.</summary>
    public const string Floor = "room-floor", Walls = "room-walls";

    /// <summary>
    /// The texts are the keys of the meshes, so one changes only together with its mesh. Two do not
    /// follow their constant: Portrait is "room-picture" and WallClock is "room-clock".
    /// </summary>
    public const string
        Mat = "room-mat", Rug = "room-rug", BagStand = "room-bag-stand", Bench = "room-bench", Dumbbells = "room-dumbbells", Barbell = "room-barbell",
        Speedball = "room-speedball", Locker = "room-locker", Fridge = "room-fridge", Lamp = "room-lamp",
        Plant = "room-plant", Shelf = "room-shelf", Desk = "room-desk", Stool = "room-stool",
        Armchair = "room-armchair", Sofa = "room-sofa", Table = "room-table", Bed = "room-bed", Television = "room-television", Jukebox = "room-jukebox",
        Aquarium = "room-aquarium", Trophies = "room-trophies", Statue = "room-statue", Bar = "room-bar", Telescope = "room-telescope",
        Portrait = "room-picture", Mirror = "room-mirror", Window = "room-window", WallClock = "room-clock";
}

/// <summary>Where the things of the rooms stand, in the order in which they come.</summary>
public static class RoomLayout
{
    /// <summary>Of the back wall, which lies at +z.</summary>
    public const float Wall = 3.2f;

    /// <param name="Pops">It grows in its place; everything else drops from above.</param>
    public readonly record struct Thing(string Mesh, float X, float Y, float Z, float Yaw, uint Tint, bool Pops);

    /// <summary>
    /// As a record it compares Things by reference, so equal-looking rooms from two calls of Create
    /// are not equal.
    /// </summary>
    public sealed record Room(uint Floor, uint Walls, params Thing[] Things);

    /// <summary>
    /// Same order as RoomTable, with 8, 10, 10, 12, 12 and 14 things; add or remove one in both
    /// places. Rugs come before the sofa, table or stool that stands on or beside them, so that
    /// they do not spread out under furniture already in place.
    /// </summary>
    public static Room[] Create() =>
    [
        new(0x7C88C9, 0x5B6BB8,
            Lies(Mat, 0.4f, -0.4f, 0x4C8DFF), Stands(BagStand, 2.9f, 1.0f), Stands(Bench, -2.3f, 2.0f, 0xFF8A5C), Stands(Dumbbells, 0.6f, 2.5f),
            Hangs(Portrait, -2.3f, 2.5f, 0xFFC928), Stands(Lamp, -5.3f, 2.3f), Stands(Speedball, 5.3f, 1.6f), Hangs(WallClock, 0.9f, 2.9f)),
        new(0xB9D6E8, 0x3FA8C9,
            Stands(Locker, -5.3f, 2.6f, 0xFF6B75), Stands(Locker, -3.9f, 2.6f, 0xFFC928),
            Stands(Locker, -2.5f, 2.6f, 0x46B4FF), Lies(Rug, 0.6f, -0.8f, 0xF4F7FF),
            Stands(Bench, -2.2f, 0.2f, 0xE0A060), Hangs(Mirror, -0.4f, 2.2f), Stands(Fridge, 1.6f, 2.4f, 0xFF8A9B),
            Stands(Plant, 5.4f, 2.3f), Stands(Bench, 3.6f, 0.6f, 0xE0A060, -35f),
            Hangs(WallClock, 3.4f, 2.8f)),
        new(0xC98B5C, 0x4E8F6B,
            Lies(Rug, 0.4f, -0.5f, 0xE0445C), Stands(Desk, 0.4f, 1.2f),
            Stands(Stool, 0.4f, -0.5f, 0xE0445C), Stands(Shelf, -5.1f, 2.6f), Stands(Shelf, -2.7f, 2.6f),
            Stands(Armchair, 4.2f, 0.8f, 0xB8593A, -40f), Hangs(Portrait, 0.4f, 2.6f, 0xFF8A1F), Hangs(Portrait, 3.0f, 2.6f, 0x46B4FF),
            Stands(Lamp, 5.5f, 2.4f), Stands(Plant, -0.9f, 2.4f)),
        new(0xE2B57E, 0x7A6BE8,
            Lies(Mat, -1.6f, -0.4f, 0xFF5A66), Lies(Mat, 2.6f, -0.4f, 0x4C8DFF), Hangs(Mirror, -3.8f, 2.4f),
            Hangs(Mirror, -1.6f, 2.4f), Stands(BagStand, 1.6f, 1.6f), Stands(BagStand, 4.2f, 1.6f),
            Stands(Barbell, -2.2f, 0.6f), Stands(Dumbbells, -2.6f, 2.6f), Stands(Speedball, -5.5f, 2.0f), Hangs(Window, 3.0f, 2.6f),
            Stands(Bench, -4.9f, 0.3f, 0xFFC928, 70f), Stands(Trophies, 0.2f, 2.7f)),
        new(0x8A4A78, 0xB03A6B,
            Lies(Rug, 0.2f, -0.6f, 0xFFC928), Stands(Sofa, 0.2f, 1.2f, 0x8A45F0), Stands(Table, 0.2f, -0.9f),
            Stands(Armchair, 3.9f, -0.2f, 0x8A45F0, -60f), Hangs(Portrait, 0.2f, 2.8f, 0xFFC928),
            Stands(Trophies, -3.2f, 2.7f), Stands(Lamp, -5.3f, 2.5f), Stands(Aquarium, 3.4f, 2.5f),
            Stands(Jukebox, 5.5f, 1.9f), Hangs(Portrait, -3.2f, 3.2f, 0x46B4FF), Stands(Plant, -1.9f, 2.5f),
            Stands(Stool, -2.6f, -0.4f, 0xFFC928)),
        new(0xF0E6FF, 0x35308F,
            Hangs(Window, -3.6f, 2.5f), Hangs(Window, 0f, 2.5f), Hangs(Window, 3.6f, 2.5f),
            Lies(Rug, 0f, -0.5f, 0x46B4FF), Stands(Sofa, -0.6f, 1.3f, 0xFFFFFF), Stands(Table, -0.6f, -0.9f),
            Stands(Bed, 4.3f, 0.9f, 0xFF6BA8), Stands(Television, -3.9f, 2.4f), Stands(Lamp, 2.2f, 2.6f),
            Stands(Bar, -5.3f, 1.0f, 0xFFC928, 90f), Stands(Stool, -4.2f, 0.6f, 0xFF5A66),
            Stands(Telescope, 1.7f, 0.1f), Stands(Plant, -2.2f, 2.7f), Stands(Statue, 2.4f, -1.9f)),
    ];

    /// <summary>
    /// Takes x and z, as it stands on the floor at y 0. With no yaw the front looks towards -z,
    /// away from the back wall; the penthouse bar at x -5.3 is turned by 90 instead.
    /// </summary>
    private static Thing Stands(string mesh, float x, float z, uint tint = 0xFFFFFF, float yaw = 0f) => new(mesh, x, 0f, z, yaw, tint, Pops: false);
    /// <summary>
    /// The second number is a height here, not a depth: 2.5 for the first portrait gives y 2.5 and
    /// z 3.2, while 2.0 for the bench beside it gives z 2.0.
    /// </summary>
    private static Thing Hangs(string mesh, float x, float y, uint tint = 0xFFFFFF) => new(mesh, x, y, Wall, 0f, tint, Pops: true);
    /// <summary>
    /// The tint has no default, so a mat or rug must name its colour.
    /// </summary>
    private static Thing Lies(string mesh, float x, float z, uint tint) => new(mesh, x, 0f, z, 0f, tint, Pops: true);
}
