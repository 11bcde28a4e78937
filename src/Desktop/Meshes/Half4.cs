using System.Runtime.InteropServices;

namespace Korvane.Desktop.Meshes;

/// <summary>Four numbers of half the usual size. The graphics card reads them as they are, and nobody sees the difference.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Half4(Vector4 v)
{
    private Half _x = (Half)v.X, _y = (Half)v.Y, _z = (Half)v.Z, _w = (Half)v.W;

    public float X { readonly get => (float)_x; set => _x = (Half)value; }
    public float Y { readonly get => (float)_y; set => _y = (Half)value; }
    public float Z { readonly get => (float)_z; set => _z = (Half)value; }
    public float W { readonly get => (float)_w; set => _w = (Half)value; }

    public static implicit operator Half4(Vector4 v) => new(v);
    public static implicit operator Half4(Vector3 v) => new(new Vector4(v, 0f));
    public static implicit operator Vector3(Half4 v) => new(v.X, v.Y, v.Z);
    public static implicit operator Vector4(Half4 v) => new(v.X, v.Y, v.Z, v.W);
}
