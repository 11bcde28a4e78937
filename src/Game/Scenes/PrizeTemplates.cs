/*
 * Builds the two prizes of the combo meter, a punching bag in pieces and a target hung with coins.
 * In both, the collider sits on the root while the animator sits on a child, so the clips move
 * what is seen and leave the collider where it is. The clips are small functions of a time from 0
 * to 1, wrapped by Swing into PlaceClip, and are shared by all prizes of a kind because they keep
 * no state.
 */
namespace Korvane.Game.Scenes;

/// <summary>The prizes of the combo meter.</summary>
public static class PrizeTemplates
{
    /// <summary>
    /// The bag drops from 6 above its place. Tripling the time ends the fall after a third of the
    /// 4.25 seconds, about 1.4, and the rest of the clip holds still. A blow rocks it by less than
    /// 18 degrees, fading to none at the end.
    /// </summary>
    private static readonly Clip[] BagClips =
    [
        Swing("fly", 4.25f, static (place, t) => place.LocalPosition = Vector3.UnitY * (6f * (1f - Eases.OutBack(Math.Min(1f, t * 3f))))),
        Swing("takeDamage", 0.5f, static (place, t) => place.LocalRotation = Geometry.Euler(18f * MathF.Sin(t * 12f) * (1f - t), 0f, 0f)),
    ];

    /// <summary>
    /// The target grows from nothing, a little past full size and back. The pop peaks at 1.18
    /// halfway and ends at 1 again, so it can be repeated without the size creeping.
    /// </summary>
    private static readonly Clip[] DummyClips =
    [
        Swing("come", 0.25f, static (place, t) => place.LocalScale = new Vector3(Eases.OutBack(t))),
        Swing("pop", 0.2f, static (place, t) => place.LocalScale = new Vector3(1f + 0.18f * MathF.Sin(t * MathF.PI))),
    ];

    public static PunchingBag PunchingBag() => Scene.Build(() =>
    {
        var o = new SceneObject("Punching bag") { Layer = Layers.Dummy };
        var bag = new SceneObject("Bag", o.Transform);
        var pieces = new List<SceneObject>();
        // Three layers of four pieces: i / 4 is the layer and i % 4 the quarter around the middle.
        // Piece 5 lies in layer 1 at a height of 0.83, one quarter on. The middle layer is white,
        // the others red.
        for (var i = 0; i < 12; i++)
        {
            var piece = new SceneObject("Piece", bag.Transform);
            var (sin, cos) = MathF.SinCos(i % 4 * MathF.PI * 0.5f + 0.8f);
            piece.Transform.LocalPosition = new Vector3(sin * 0.3f, 0.35f + i / 4 * 0.48f, cos * 0.3f);
            piece.Transform.LocalRotation = Geometry.Yaw(i % 4 * 90f + 45f);
            piece.Add(new Model { Mesh = MeshNames.BagPiece, Tint = i / 4 == 1 ? 0xFFFFFFu : 0xF7263Fu });
            // Kinematic, so the pieces stay with the animated bag instead of falling apart at
            // once.
            piece.Add(new Body { IsKinematic = true, Radius = 0.2f });
            pieces.Add(piece);
        }
        var collider = o.Add(new CapsuleCollider { Center = Vector3.UnitY, Radius = 0.45f, Height = 2f });
        return o.Add(new PunchingBag { anim = bag.Add(new Animator { Motions = new Motions(_ => null, BagClips) }), colPunchBag = collider, models = pieces });
    });

    public static ComboPrize ComboPrize() => Scene.Build(() =>
    {
        var o = new SceneObject("Combo prize") { Layer = Layers.Dummy };
        var dummy = new SceneObject("Target", o.Transform);
        var coins = new SceneObject[4];
        for (var i = 0; i < coins.Length; i++)
        {
            coins[i] = new SceneObject("Coin", dummy.Transform);
            // Sets the coins in a square: x is -0.35 or 0.35, y is 0.7 or 1.4. As children of the
            // target they grow and pop with it.
            coins[i].Transform.LocalPosition = new Vector3(i % 2 * 0.7f - 0.35f, 0.7f + i / 2 * 0.7f, 0f);
            coins[i].Transform.LocalScale = new Vector3(1.4f);
            coins[i].Add(new Model { Mesh = MeshNames.Coin });
        }
        var animator = dummy.Add(new Animator { Motions = new Motions(_ => null, DummyClips) });
        // Only the target with its coins starts hidden; collider, text and shine hang on the root
        // and stay active.
        dummy.SetActive(false);
        var collider = o.Add(new CapsuleCollider { Center = Vector3.UnitY, Radius = 0.6f, Height = 2f });
        var text = new SceneObject("Text", o.Transform).Add(new Canvas { Order = -150 }).Text("", TextSize.Name);
        text.Object.Add(new WorldAnchor { Target = o.Transform, Offset = Vector3.UnitY * 2.3f });
        var shine = new SceneObject("Shine", o.Transform).Add(new ParticleSystem { Spec = Shine, PlaysOnEnable = true });
        return o.Add(new ComboPrize { dummy = dummy, models = coins, col = collider, animDummy = animator, textPrize = text, particleShine = shine });
    });

    private static readonly ParticleSpec Shine = new()
    {
        Sprite = SparkNames.Star, Rate = 7f, Loops = true, Radius = 0.8f, Speed = (0.3f, 0.8f), Spread = 30f, Life = (0.5f, 0.9f), Size = (0.2f, 0.4f), Spin = 90f,
        Start = 0xFFF6A8, End = Colour.Hex(0xFFC928, 0f), Most = 10,
    };

    private static Clip Swing(string name, float length, Action<Transform, float> place) => new PlaceClip(name, length, place);

    /// <summary>Moves the animator's own object; the time goes from 0 to 1.</summary>
    private sealed class PlaceClip(string name, float length, Action<Transform, float> place) : Clip(name, length)
    {
        /// <summary>
        /// Time past the end counts as 1, so the object keeps its last pose. The animator must sit
        /// on the very object that is to move.
        /// </summary>
        public override void Sample(Animator animator, float time) => place(animator.Transform, Math.Min(1f, time / Length));
    }
}
