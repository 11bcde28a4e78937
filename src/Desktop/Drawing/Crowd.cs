using Korvane.Desktop.Meshes;
using Korvane.Game.Combat;
using Raylib_cs;

namespace Korvane.Desktop.Drawing;

/// <summary>Everyone in the stands, hopping out of step, and all the more the better the fight is.</summary>
public sealed class Crowd
{
    private readonly (Matrix4x4 At, uint Shirt, float Phase)[] _seats = ArenaMeshes.Seats();
    private const float MostPhase = ArenaMeshes.MostPhase;
    private readonly Matrix4x4[] _bone = new Matrix4x4[1];

    public void Add(DrawnMesh sitting, DrawnMesh cheering, BoneTexture bones, in Lens lens, Vector3 tint, in Matrix4x4 place, Spectators? mood)
    {
        var (excitement, dismay, beat, wave) = mood is null ? (0.1f, 0f, (float)(Time.RealNow % 1000.0) * 3f, -1f)
            : (mood.Excitement, mood.Dismay, mood.Beat, mood.Wave);
        foreach (ref readonly var seat in _seats.AsSpan())
        {
            var at = place.IsIdentity ? seat.At : seat.At * place;
            if (!lens.Sees(at.Translation, 1.5f)) continue;
            _bone[0] = at;
            // Some are up all the time, and more of them with every blow; the wave lifts each for a moment.
            var lifted = wave < 0f ? 0f : Math.Max(0f, 1f - 2.2f * MathF.Abs(MathF.IEEERemainder(wave - MathF.Atan2(seat.At.M43, seat.At.M41), MathF.Tau)));
            var isUp = lifted > 0.2f || dismay < 0.5f && seat.Phase < MostPhase * (0.2f + 0.8f * excitement);
            var hop = MathF.Abs(MathF.Sin(beat + seat.Phase)) * (isUp ? 0.16f + 0.26f * excitement : 0.05f) * (1f - dismay);
            _bone[0].M42 += hop + 0.35f * lifted - 0.16f * dismay;
            var first = bones.Add(_bone);
            if (first < 0) return;
            (isUp ? cheering : sitting).LevelFor(lens.SizeOf(at.Translation, Raylib.GetRenderHeight()))
                .Add(new Instance(first, 0f, 0f, 0f, new Vector4(Palette.Rgb(seat.Shirt) * tint, 1f)));
        }
    }
}
