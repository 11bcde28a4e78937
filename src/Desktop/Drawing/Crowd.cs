using Korvane.Desktop.Meshes;
using Raylib_cs;

namespace Korvane.Desktop.Drawing;

/// <summary>Everyone in the stands, hopping out of step.</summary>
public sealed class Crowd
{
    private readonly (Matrix4x4 At, uint Shirt, bool IsCheering, float Phase)[] _seats = ArenaMeshes.Seats();
    private readonly Matrix4x4[] _bone = new Matrix4x4[1];

    public void Add(DrawnMesh sitting, DrawnMesh cheering, BoneTexture bones, in Lens lens, Vector3 tint)
    {
        var time = (float)(Time.RealNow % 1000.0);
        foreach (ref readonly var seat in _seats.AsSpan())
        {
            if (!lens.Sees(seat.At.Translation, 1.5f)) continue;
            _bone[0] = seat.At;
            _bone[0].M42 += 0.16f * MathF.Abs(MathF.Sin(time * 4f + seat.Phase)) * (seat.IsCheering ? 1.4f : 0.4f);
            var first = bones.Add(_bone);
            if (first < 0) return;
            (seat.IsCheering ? cheering : sitting).LevelFor(lens.SizeOf(seat.At.Translation, Raylib.GetRenderHeight())).Add(new Instance(first, 0f, 0f, 0f, new Vector4(Palette.Rgb(seat.Shirt) * tint, 1f)));
        }
    }
}
