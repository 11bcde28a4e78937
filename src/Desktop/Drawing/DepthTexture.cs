using System.Runtime.InteropServices;
using Raylib_cs;

namespace Korvane.Desktop.Drawing;

/// <summary>Depths of two bytes: half of what the window library would take, and fine enough for a millimetre.</summary>
internal static unsafe class DepthTexture
{
    // OpenGL's numbers
    private const int Texture2D = 0x0DE1, TwoBytes = 0x81A5, Depth = 0x1902, UnsignedShort = 0x1403;

    public static uint Load(int size)
    {
        // The window library keeps the functions of the driver in variables that can be seen from outside.
        if (!NativeLibrary.TryLoad(Raylib.NativeLibName, typeof(Raylib).Assembly, null, out var library)
            || !NativeLibrary.TryGetExport(library, "glad_glTexImage2D", out var variable))
            return Rlgl.LoadTextureDepth(size, size, false);
        var load = *(delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>*)variable;
        var texture = Rlgl.LoadTextureDepth(1, 1, false);
        Rlgl.EnableTexture(texture);
        load(Texture2D, 0, TwoBytes, size, size, 0, Depth, UnsignedShort, null);
        Rlgl.DisableTexture();
        return texture;
    }
}
