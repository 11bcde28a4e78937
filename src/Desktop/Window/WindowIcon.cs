using System.Buffers.Binary;
using Raylib_cs;

namespace Korvane.Desktop.Window;

/// <summary>The program's icon in title bar and taskbar. Its file holds a PNG for each size; the system takes the one that fits.</summary>
internal static unsafe class WindowIcon
{
    private const int Head = 6, Entry = 16, LengthAt = 8, PlaceAt = 12;

    public static void Set()
    {
        if (OperatingSystem.IsMacOS()) return; // windows have none there
        using var stream = typeof(WindowIcon).Assembly.GetManifestResourceStream("icon")!;
        var file = new byte[stream.Length];
        stream.ReadExactly(file);
        Span<Image> images = new Image[BinaryPrimitives.ReadInt16LittleEndian(file.AsSpan(4))];
        for (var i = 0; i < images.Length; i++)
        {
            var entry = file.AsSpan(Head + i * Entry, Entry);
            var png = file.AsSpan(BinaryPrimitives.ReadInt32LittleEndian(entry[PlaceAt..]), BinaryPrimitives.ReadInt32LittleEndian(entry[LengthAt..]));
            images[i] = Raylib.LoadImageFromMemory(".png", png.ToArray());
        }
        fixed (Image* first = images) Raylib.SetWindowIcons(first, images.Length);
        foreach (var image in images) Raylib.UnloadImage(image);
    }
}
