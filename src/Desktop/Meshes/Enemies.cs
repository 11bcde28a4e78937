/*
 * Builds one Sculpture for each kind of enemy on the rig it is given. Each method starts a
 * FigureParts with its colours, calls Body and usually Face, adds headgear and extras piece by
 * piece, and ends with Build. Add changes the FigureParts and returns it, so calls can stand alone
 * or be chained. Positions on the head go through On and those on the trunk and legs through At.
 * Both makes a left and a right copy from one description. The methods share no state, so one kind
 * can change without touching the others.
 */
using Korvane.Game.Data;
using static Korvane.Desktop.Meshes.FigureParts;
using static Korvane.Desktop.Meshes.Shape;

namespace Korvane.Desktop.Meshes;

/// <summary>The ring's ordinary enemies. Seen from above, a kind is its headgear, girth and colour.</summary>
public static class Enemies
{
    public static Sculpture Basic(FigureRig rig)
    {
        // Body and Face lay the common figure first; what follows is placed to stand out over it.
        var f = new FigureParts(rig).Body().Face();
        // A cap with its peak forward
        return f.Add(Palette.White, 0.05f, 0.03f, [
            Ball(Bone.Head, f.On(0f, 0.05f, -0.02f), f.Sized(0.345f, 0.33f, 0.335f)).Cut(f.On(0f, 0.13f, 0f), new(0f, -1f, 0.12f)),
            Ball(Bone.Head, f.On(0f, 0.16f, 0.30f), f.Sized(0.22f, 0.04f, 0.19f)), Sphere(Bone.Head, f.On(0f, 0.385f, -0.02f), f.Sized(0.045f))], 0.1f, true)
                .Build();
    }

    public static Sculpture BasicBroad(FigureRig rig)
    {
        var f = new FigureParts(rig).Body().Face();
        // Two limbs that meet at the top of the head with the same radius, 0.105, form one crest
        // from brow to nape. It needs the bend, as a straight limb would pass through the skull.
        return f.Add(Palette.White, 0.05f, 0.06f, [Limb(Bone.Head, f.On(0f, 0.27f, 0.14f), f.On(0f, 0.35f, -0.06f), 0.075f, 0.105f),
            Limb(Bone.Head, f.On(0f, 0.35f, -0.06f), f.On(0f, 0.12f, -0.31f), 0.105f, 0.07f)], 0.1f, true).Build();
    }

    public static Sculpture BasicSlim(FigureRig rig)
    {
        var f = new FigureParts(rig).Body().Face();
        // The steep cut frees the face but keeps hair at the back. Its plane is y = 0.13 + 0.75 *
        // (z - 0.1): at z 0.3 hair begins at 0.28, at z -0.3 already at -0.17. A larger last
        // number in the normal tilts it further.
        f.Add(Palette.Hair, 0.05f, 0.06f,
            [Ball(Bone.Head, f.On(0f, 0.03f, -0.03f), f.Sized(0.335f, 0.33f, 0.325f)).Cut(f.On(0f, 0.13f, 0.1f), new(0f, -1f, 0.75f)),
            Limb(Bone.Head, f.On(-0.12f, 0.30f, 0.14f), f.On(0.12f, 0.33f, 0.08f), 0.07f, 0.09f)], 0.2f);
        return f.Add(Palette.White, 0.04f, 0.02f, [Ring(Bone.Head, f.On(0f, 0.13f, 0f), f.Sized(0.305f), f.Sized(0.295f), 0.042f)], 0.1f, true).Build();
    }

    /// <summary>A round white cap with a pompon, a blue collar.</summary>
    public static Sculpture Sailor(FigureRig rig)
    {
        var f = new FigureParts(rig) { Trousers = 0x2347C9 }.Body().Face();
        // One piece holds both the cap's band on the head and the collar on the chest, because
        // they share a colour. Each shape names its own bone, so they still move apart.
        f.Add(0x2F63F0, 0.045f, 0.02f,
            [Ring(Bone.Head, f.On(0f, 0.2f, 0f), f.Sized(0.30f), f.Sized(0.29f), 0.06f), Ring(Bone.Chest, f.At(0f, 1.1f, 0f), 0.25f, 0.2f, 0.075f)], 0.2f);
        f.Add(Palette.White, 0.05f, 0.03f, [Ball(Bone.Head, f.On(0f, 0.30f, 0f), f.Sized(0.37f, 0.11f, 0.36f))], 0.2f);
        // The cap's top is at y 0.41 (0.30 + 0.11), so the pompon at 0.42 is half sunk into it.
        return f.Add(Palette.Red, 0.04f, 0.02f, [Sphere(Bone.Head, f.On(0f, 0.42f, 0f), f.Sized(0.085f))], 0.2f).Build();
    }

    /// <summary>From above a wide cone of straw.</summary>
    public static Sculpture StrawHat(FigureRig rig)
    {
        var f = new FigureParts(rig) { Trousers = 0x5A2E6B }.Body().Face();
        // Five flat discs are stacked into a cone, from 0.56 wide at y 0.16 to 0.10 at y 0.42.
        // They rise by 0.065 and are 0.11 thick, so they overlap. The count cannot simply grow: a
        // sixth disc would have a width of 0.56 - 5 * 0.115 = -0.015.
        f.Add(0xFFD98A, 0.045f, 0.04f,
            [.. Enumerable.Range(0, 5).Select(i =>
            Ball(Bone.Head, f.On(0f, 0.16f + i * 0.065f, -0.01f), f.Sized(0.56f - i * 0.115f, 0.055f, 0.55f - i * 0.115f)))], 0.15f);
        return f.Add(Palette.White, 0.035f, 0.02f, [Ring(Bone.Head, f.On(0f, 0.27f, -0.01f), f.Sized(0.37f), f.Sized(0.36f), 0.035f)], 0.1f, true).Build();
    }

    /// <summary>A crown of large leaves and a feather.</summary>
    public static Sculpture Leaf(FigureRig rig)
    {
        var f = new FigureParts(rig) { Trousers = 0x8A5A2E, Skin = 0xC98A5B }.Body().Face();
        // Hair under the leaves fills what would show between them from above.
        f.Add(Palette.Hair, 0.05f, 0.05f,
            [Ball(Bone.Head, f.On(0f, 0.06f, -0.03f), f.Sized(0.33f, 0.32f, 0.32f)).Cut(f.On(0f, 0.15f, 0.1f), new(0f, -1f, 0.7f))], 0.2f);
        f.Add(Palette.Green, 0.04f, 0.01f, [.. Enumerable.Range(0, 9).Select(i =>
        {
            // Nine leaves stand 40 degrees apart. Each leans outwards, from 0.28 at its root to
            // 0.46 at its tip, and narrows from 0.10 to 0.03. The z factors are slightly smaller,
            // as the head is a little less deep than wide.
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / 9f);
            return Limb(Bone.Head, f.On(sin * 0.28f, 0.16f, cos * 0.27f), f.On(sin * 0.46f, 0.38f, cos * 0.45f), 0.10f, 0.03f);
        })], 0.3f);
        return f.Add(Palette.White, 0.04f, 0.02f, [Limb(Bone.Head, f.On(0.08f, 0.3f, -0.1f), f.On(0.16f, 0.72f, -0.3f), 0.05f, 0.03f)], 0.2f, true).Build();
    }

    /// <summary>A hood with two golden points.</summary>
    public static Sculpture Hooded(FigureRig rig)
    {
        var f = new FigureParts(rig) { Trousers = 0x3A1B3F, Mittens = Palette.Orange }.Body().Face();
        // Here the cut faces forward at z 0.19 and opens the hood for the face, where the caps are
        // cut from below. The flat ball on the chest covers the neck, and being on another bone it
        // stays put when the head turns.
        f.Add(Palette.White, 0.05f, 0.05f, [Ball(Bone.Head, f.On(0f, 0.03f, -0.05f), f.Sized(0.38f, 0.38f, 0.36f)).Cut(f.On(0f, 0f, 0.19f), new(0f, -0.1f, 1f)),
            Ball(Bone.Chest, f.At(0f, 1.12f, -0.03f), new(0.32f, 0.12f, 0.26f))], 0.1f, true);
        // Each point starts at y 0.32, inside the hood, and tapers from 0.09 to 0.02.
        return f.Add(Palette.GoldLight, 0.035f, 0.02f, Both(s => Limb(Bone.Head, f.On(0.2f, 0.32f, 0f, s), f.On(0.36f, 0.62f, -0.03f, s), 0.09f, 0.02f)), 0.6f)
            .Build();
    }

    /// <summary>A wrestler with a topknot: nearly twice as wide as the others.</summary>
    public static Sculpture Fat(FigureRig rig)
    {
        var f = new FigureParts(rig).Body().Face();
        // The limb is the topknot. The ring added next lies at y 0.385, around its lower end, and
        // has to move with it.
        f.Add(Palette.Hair, 0.05f, 0.05f, [
            Ball(Bone.Head, f.On(0f, 0.06f, -0.04f), f.Sized(0.325f, 0.31f, 0.315f)).Cut(f.On(0f, 0.2f, 0.1f), new(0f, -1f, 0.6f)),
            Limb(Bone.Head, f.On(0f, 0.36f, -0.08f), f.On(0f, 0.46f, -0.02f), 0.07f, 0.1f)], 0.25f);
        f.Add(Palette.White, 0.03f, 0.01f, [Ring(Bone.Head, f.On(0f, 0.385f, -0.07f), f.Sized(0.065f), f.Sized(0.065f), 0.028f)]);
        // The belt is an ordinary one widened by hand to 0.4185 by 0.36. These are fixed numbers,
        // so if the girth of the rig changes, the two factors must be changed as well.
        return f.Add(Palette.White, 0.05f, 0.03f, [Ring(Bone.Hips, f.At(0f, 0.70f, 0.06f), 0.27f * 1.55f, 0.24f * 1.5f, 0.055f)], 0.2f).Build();
    }

    /// <summary>A sprinter with a fin of hair and goggles.</summary>
    public static Sculpture Fast(FigureRig rig)
    {
        var f = new FigureParts(rig) { Shoes = Palette.Gold }.Body().Face();
        // The first two limbs join at (0, 0.36, -0.08) and form the fin; the third is a second
        // point lower at the back. Both points reach beyond z -0.4, which is what gives the long
        // outline from above.
        f.Add(Palette.White, 0.045f, 0.04f, [
            Limb(Bone.Head, f.On(0f, 0.26f, 0.16f), f.On(0f, 0.36f, -0.08f), 0.06f, 0.09f),
            Limb(Bone.Head, f.On(0f, 0.36f, -0.08f), f.On(0f, 0.30f, -0.42f), 0.09f, 0.04f),
            Limb(Bone.Head, f.On(0f, 0.20f, -0.18f), f.On(0f, 0.06f, -0.46f), 0.10f, 0.035f)], 0.15f, true);
        f.Add(Palette.Ink, 0.035f, 0.01f, [Ring(Bone.Head, f.On(0f, 0.17f, 0f), f.Sized(0.285f), f.Sized(0.275f), 0.035f)]);
        // The lenses reach z 0.31 (0.24 + 0.07), in front of the strap, whose ring ends at about
        // the same depth but lies lower, at y 0.17.
        return f.Add(Palette.Gold, 0.035f, 0.02f, Both(s => Ball(Bone.Head, f.On(0.115f, 0.2f, 0.24f, s), f.Sized(0.11f, 0.08f, 0.07f))), 0.9f).Build();
    }

    /// <summary>His head is the bomb: a dark ball with a cap, a fuse and a worried crowd around it.</summary>
    public static Sculpture Explosive(FigureRig rig)
    {
        // Without Face, since the dark ball takes the place of the head; the eyes and brows have
        // to be added by hand below.
        var f = new FigureParts(rig) { Mittens = Palette.Gold }.Body();
        f.Add(0x35266E, 0.055f, 0.03f, [Ball(Bone.Head, f.On(0f, 0.04f, 0f), f.Sized(0.37f, 0.365f, 0.365f))], 1f);
        f.Add(Palette.White, 0.05f, 0.02f, [Ring(Bone.Head, f.On(0f, 0.20f, 0f), f.Sized(0.325f), f.Sized(0.325f), 0.05f)], 0.2f, true);
        f.Add(Palette.Gold, 0.04f, 0.02f, [Slab(Bone.Head, f.On(0f, 0.42f, -0.02f), f.Sized(0.10f, 0.06f, 0.10f), 0.04f)], 0.9f);
        // The fuse is two limbs that share a point, and it starts at y 0.44, inside the metal cap,
        // which ends at 0.48. The spark sits just past its far end, so all three must move
        // together.
        f.Add(Palette.Cream, 0.03f, 0.02f,
            [Limb(Bone.Head, f.On(0f, 0.44f, -0.02f), f.On(0.03f, 0.58f, -0.06f), 0.026f, 0.026f),
            Limb(Bone.Head, f.On(0.03f, 0.58f, -0.06f), f.On(0.11f, 0.64f, -0.1f), 0.026f, 0.026f)]);
        f.Add(0xFFB02E, 0.035f, 0.02f, [Sphere(Bone.Head, f.On(0.13f, 0.66f, -0.11f), f.Sized(0.06f))], 0f, false, 1.6f);
        // Depth decides what is seen: the ball ends at z 0.365, the whites at 0.375 and the pupils
        // at 0.396. Each layer must reach beyond the one before it.
        f.Add(Palette.White, 0.04f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.13f, 0.03f, 0.325f, s), f.Sized(0.085f, 0.095f, 0.05f))), 0.3f);
        f.Add(Palette.Ink, 0.03f, 0.01f, Both(s => Ball(Bone.Head, f.On(0.11f, 0.03f, 0.368f, s), f.Sized(0.04f, 0.05f, 0.028f))));
        return f.Add(Palette.Orange, 0.03f, 0.01f, Both(s => Limb(Bone.Head, f.On(0.05f, 0.11f, 0.345f, s), f.On(0.21f, 0.17f, 0.28f, s), 0.034f, 0.028f)))
            .Build();
    }

    /// <summary>A ram's helmet with curled horns; he hits with it.</summary>
    public static Sculpture Headbutt(FigureRig rig)
    {
        var f = new FigureParts(rig).Body().Face();
        f.Add(Palette.White, 0.05f, 0.03f,
            [Ball(Bone.Head, f.On(0f, 0.06f, -0.01f), f.Sized(0.37f, 0.36f, 0.355f)).Cut(f.On(0f, 0.14f, 0.05f), new(0f, -1f, 0.25f)),
            Limb(Bone.Head, f.On(0f, 0.25f, 0.31f), f.On(0f, 0.42f, -0.05f), 0.055f, 0.06f)], 0.3f, true);
        // Each horn runs out, back and round to the cheek.
        Vector3[] curl = [new(0.25f, 0.22f, -0.02f), new(0.47f, 0.30f, -0.14f), new(0.64f, 0.12f, -0.14f), new(0.64f, -0.10f, 0.04f),
            new(0.50f, -0.14f, 0.24f)];
        // Five points give four limbs, so the range must stay one shorter than the array, or
        // curl[i + 1] runs past its end. The radii shrink along the horn and nearly match at each
        // joint: the first limb goes from 0.145 to 0.115, the second from 0.115 to 0.087, and the
        // last ends at 0.031.
        f.Add(Palette.GoldLight, 0.045f, 0.04f, Both(s => [.. Enumerable.Range(0, 4).Select(i =>
            Limb(Bone.Head, f.On(curl[i].X, curl[i].Y, curl[i].Z, s), f.On(curl[i + 1].X, curl[i + 1].Y, curl[i + 1].Z, s), 0.145f - i * 0.03f,
            0.115f - i * 0.028f))]), 0.5f);
        return f.Build();
    }

    /// <summary>A glass dome, a glowing visor and an aerial.</summary>
    public static Sculpture Laser(FigureRig rig)
    {
        var f = new FigureParts(rig) { Trousers = 0x4B3F8F, Shoes = Palette.Pink, Mittens = Palette.Ice }.Body();
        // The front is built up in three layers: the helmet ends at z 0.30, the dark visor at 0.34
        // and the glowing strip at 0.36. Face is left out, as the visor covers where it would be.
        f.Add(Palette.White, 0.055f, 0.05f, [Slab(Bone.Head, f.On(0f, 0f, 0f), f.Sized(0.33f, 0.30f, 0.30f), 0.2f)], 0.7f);
        f.Add(0x35266E, 0.045f, 0.02f, [Slab(Bone.Head, f.On(0f, 0.03f, 0.20f), f.Sized(0.285f, 0.14f, 0.14f), 0.1f)], 0.9f);
        f.Add(0x6CF3FF, 0.035f, 0.02f, [Slab(Bone.Head, f.On(0f, 0.03f, 0.29f), f.Sized(0.22f, 0.05f, 0.07f), 0.045f)], 0f, false, 1.3f);
        f.Add(Palette.White, 0.045f, 0.02f,
            [Ball(Bone.Head, f.On(0f, 0.22f, -0.02f), f.Sized(0.20f, 0.14f, 0.20f)),
            .. Both(s => Ball(Bone.Head, f.On(0.34f, 0.01f, 0f, s), f.Sized(0.07f, 0.12f, 0.12f)))], 0.5f, true);
        // The aerial starts at y 0.3, inside the dome, which reaches 0.36. The ball added after it
        // sits on the upper end.
        f.Add(Palette.Steel, 0.03f, 0.02f, [Limb(Bone.Head, f.On(0f, 0.3f, -0.02f), f.On(0f, 0.56f, -0.08f), 0.024f, 0.02f)], 0.6f);
        return f.Add(0x6CF3FF, 0.035f, 0.02f, [Sphere(Bone.Head, f.On(0f, 0.60f, -0.09f), f.Sized(0.065f))], 0f, false, 1.3f).Build();
    }

    /// <summary>From above nothing but a spotted cap.</summary>
    public static Sculpture Mushroom(FigureRig rig)
    {
        var f = new FigureParts(rig) { Skin = 0xFFDFA8, Trousers = 0x7A5BC9, Mittens = 0xFFDFA8 }.Body();
        // This paler head replaces the one of Face, and Eyes then adds just the eyes to it.
        f.Add(0xFFDFA8, 0.055f, 0.05f, [Ball(Bone.Head, f.On(0f, -0.02f, 0f), f.Sized(0.29f, 0.31f, 0.28f))], 0.1f, false, 0.2f);
        f.Eyes(0x7A3FC9);
        // A flat cut at y 0.20 leaves the upper half of a wide ball, from there up to 0.57. At
        // 0.60 it is about twice as wide as the head, so it hides the body from above.
        f.Add(0xA63DE8, 0.06f, 0.06f, [Ball(Bone.Head, f.On(0f, 0.17f, -0.02f), f.Sized(0.60f, 0.40f, 0.58f)).Cut(f.On(0f, 0.20f, 0f), -Vector3.UnitY, 0.12f)],
            0.35f);
        (float X, float Y, float Z, float R)[] spots = [(0f, 0.56f, 0.02f, 0.15f), (0.34f, 0.44f, 0.16f, 0.11f), (-0.30f, 0.45f, 0.22f, 0.12f),
            (0.18f, 0.44f, -0.36f, 0.12f), (-0.36f, 0.43f, -0.18f, 0.10f), (0.04f, 0.40f, 0.46f, 0.09f)];
        // Spots are flattened to 0.55 of their width: the largest is 0.15 wide and 0.0825 high.
        // Their centres lie close to the cap's surface, so a change to the cap's size or place
        // means moving the spots too.
        return f.Add(Palette.White, 0.04f, 0.01f, [.. spots.Select(p => Ball(Bone.Head, f.On(p.X, p.Y, p.Z), f.Sized(p.R, p.R * 0.55f, p.R)))],
            0.3f, true, 0.25f).Build();
    }

    /// <summary>A drummer with a fan of feathers that leads the others on.</summary>
    public static Sculpture Buffer(FigureRig rig)
    {
        var f = new FigureParts(rig) { Trousers = Palette.Teal, Shoes = Palette.Gold }.Body().Face();
        uint[] paints = [Palette.Gold, Palette.White, Palette.Teal];
        // A piece has one colour, so the fan is walked once for each paint and gathers the three
        // feathers of that paint.
        for (var paint = 0; paint < 3; paint++)
        {
            var feathers = new List<Shape>();
            for (var i = -4; i <= 4; i++)
            {
                // Adding 6 keeps the remainder positive. For i = -4 it is 2, the third paint;
                // without it, -4 % 3 would be -1 and that feather would match no paint. From left
                // to right the colours repeat in the order teal, gold, white.
                if ((i + 6) % 3 != paint) continue;
                // 0.34 radians is about 19.5 degrees, so the nine feathers spread to 78 degrees on
                // either side. The same angle turns each feather below, which makes it point away
                // from the centre; change both together.
                var (sin, cos) = MathF.SinCos(i * 0.34f);
                feathers.Add(Ball(Bone.Head, f.On(sin * 0.48f, 0.16f + cos * 0.48f, -0.20f), f.Sized(0.095f, 0.30f, 0.06f))
                    .Turned(-18f, 0f, -i * 0.34f * Geometry.ToDegrees));
            }
            // Only the white feathers pass true, as elsewhere in this class, where true goes with
            // Palette.White alone.
            f.Add(paints[paint], 0.045f, 0.01f, [.. feathers], 0.15f, paint == 1);
        }
        f.Add(Palette.Gold, 0.035f, 0.02f, [Ring(Bone.Head, f.On(0f, 0.16f, 0f), f.Sized(0.30f), f.Sized(0.29f), 0.05f)], 0.7f);
        return f.Add(0x6CF3FF, 0.035f, 0.02f, [Sphere(Bone.Head, f.On(0f, 0.18f, 0.33f), f.Sized(0.07f))], 0.8f, false, 0.5f).Build();
    }

    /// <summary>Gold from hat to shoe, with the loot on his back.</summary>
    public static Sculpture Gold(FigureRig rig)
    {
        var f = new FigureParts(rig) { Trousers = 0xE89A12, Mittens = Palette.GoldLight, Shoes = Palette.GoldLight, Skin = 0xFFD667 }.Body().Face();
        f.Add(0xE89A12, 0.045f, 0.03f, [Ring(Bone.Head, f.On(0f, 0.15f, 0f), f.Sized(0.30f), f.Sized(0.29f), 0.055f)], 0.9f);
        // Two limbs bend the hat over to the back, and the white ball after them sits just beyond
        // its end.
        f.Add(Palette.White, 0.05f, 0.05f,
            [Limb(Bone.Head, f.On(0f, 0.2f, 0f), f.On(0f, 0.40f, -0.08f), 0.26f, 0.14f),
            Limb(Bone.Head, f.On(0f, 0.40f, -0.08f), f.On(0f, 0.46f, -0.30f), 0.13f, 0.05f)], 0.9f, true);
        f.Add(Palette.White, 0.04f, 0.02f, [Sphere(Bone.Head, f.On(0f, 0.45f, -0.36f), f.Sized(0.085f))], 0.4f);
        // The sack hangs on the chest bone, so it follows the trunk and not the head. The limb is
        // its neck, which widens upwards from 0.10 to 0.15 to form the mouth.
        f.Add(0xC98A4B, 0.06f, 0.08f,
            [Ball(Bone.Chest, f.At(0f, 0.98f, -0.38f), new(0.36f, 0.36f, 0.28f)),
            Limb(Bone.Chest, f.At(0f, 1.25f, -0.32f), f.At(0f, 1.40f, -0.30f), 0.10f, 0.15f)], 0.1f);
        // The coins lie in the mouth of the sack and rise to y 1.58, a little above its rim at
        // about 1.55, so that they can be seen.
        return f.Add(Palette.GoldLight, 0.04f, 0.01f,
            [Sphere(Bone.Chest, f.At(0.08f, 1.48f, -0.30f), 0.10f), Sphere(Bone.Chest, f.At(-0.09f, 1.46f, -0.34f), 0.09f),
            Sphere(Bone.Chest, f.At(0f, 1.46f, -0.22f), 0.08f)], 0.9f, false, 0.2f).Build();
    }

    /// <summary>A white suit, a headband with flying ends, and large boots.</summary>
    public static Sculpture Kicker(FigureRig rig)
    {
        var f = new FigureParts(rig) { Trousers = Palette.White, Shoes = 0xFF7A1A }.Body().Face();
        // Hair and topknot come first; the headband lies outside them, 0.31 wide with a thickness
        // of 0.045, against the hair's 0.33.
        f.Add(Palette.Ink, 0.05f, 0.04f, [Ball(Bone.Head, f.On(0f, 0.04f, -0.04f), f.Sized(0.33f, 0.33f, 0.32f)).Cut(f.On(0f, 0.14f, 0.1f), new(0f, -1f, 0.8f)),
            Sphere(Bone.Head, f.On(0f, 0.36f, -0.14f), f.Sized(0.12f))], 0.4f);
        // The loose ends start at the back of the band, at z -0.33, and spread out and down to z
        // -0.62.
        f.Add(0xFF7A1A, 0.035f, 0.02f, [Ring(Bone.Head, f.On(0f, 0.13f, 0f), f.Sized(0.31f), f.Sized(0.30f), 0.045f),
            .. Both(s => Limb(Bone.Head, f.On(0.03f, 0.13f, -0.33f, s), f.On(0.16f, 0.02f, -0.62f, s), 0.055f, 0.03f))], 0.2f);
        f.Add(0xFF7A1A, 0.04f, 0.02f, [Ring(Bone.Hips, f.At(0f, 0.72f, 0f), 0.255f, 0.22f, 0.05f)]);
        // The same s picks the shin and mirrors the position, so each boot follows its own leg. A
        // boot reaches forward to z 0.34 and down to y -0.01.
        return f.Add(0xFF7A1A, 0.055f, 0.04f, Both(s => Ball(Bone.Shin(s), f.At(0.17f, 0.11f, 0.09f, s), new(0.16f, 0.12f, 0.25f))), 0.4f).Build();
    }

    public static Sculpture Zombie(FigureRig rig)
    {
        // Top has a colour of its own here and IsTopTinted is off, as with the dungeon's three
        // fighters.
        var f = new FigureParts(rig) { Skin = 0x9BD67A, Mittens = 0x9BD67A, Trousers = 0x5A4BA8, Top = 0x8B6FD6, IsTopTinted = false,
            Shoes = Palette.Hair }.Body().Face();
        // The two tufts are set unevenly, one to each side, and leave room for the pink lump on
        // the right, which rises to y 0.36.
        f.Add(0x4B3F8F, 0.05f, 0.05f,
            [Ball(Bone.Head, f.On(-0.08f, 0.26f, -0.06f), f.Sized(0.22f, 0.13f, 0.24f)),
            Limb(Bone.Head, f.On(0.1f, 0.28f, 0f), f.On(0.2f, 0.42f, 0.08f), 0.09f, 0.04f)], 0.1f);
        return f.Add(0xFF9BB8, 0.045f, 0.02f, [Ball(Bone.Head, f.On(0.17f, 0.25f, -0.1f), f.Sized(0.13f, 0.11f, 0.15f))], 0.5f).Build();
    }
}
