using Korvane.Desktop.Meshes;
using Raylib_cs;

namespace Korvane.Desktop.Drawing;

/// <summary>Everyone in the stands, hopping out of step.</summary>
public sealed class Crowd
{
    private readonly (Matrix4x4 At, uint Shirt, bool IsCheering, float Phase)[] _seats = ArenaMeshes.Seats();
    private readonly Matrix4x4[] _bone = new Matrix4x4[1];

    public void Add(DrawnMesh sitting, DrawnMesh cheering, BoneTexture bones, in Lens lens, Vector3 tint, in Matrix4x4 place)
    {
        var time = (float)(Time.RealNow % 1000.0);
        foreach (ref readonly var seat in _seats.AsSpan())
        {
            var at = place.IsIdentity ? seat.At : seat.At * place;
            if (!lens.Sees(at.Translation, 1.5f)) continue;
            _bone[0] = at;
            _bone[0].M42 += 0.16f * MathF.Abs(MathF.Sin(time * 4f + seat.Phase)) * (seat.IsCheering ? 1.4f : 0.4f);
            var first = bones.Add(_bone);
            if (first < 0) return;
            (seat.IsCheering ? cheering : sitting).LevelFor(lens.SizeOf(at.Translation, Raylib.GetRenderHeight())).Add(new Instance(first, 0f, 0f, 0f, new Vector4(Palette.Rgb(seat.Shirt) * tint, 1f)));
        }
    }
}
