/*
 * Throws scraps of paper upward and lets them fall, one frame's step at a time. Play makes the
 * pictures on its first call and gives all scraps a fresh start, even in the middle of a fall.
 * Update moves those with time left and comes to rest when none has any; being disabled ends it at
 * once.
 */
namespace Korvane.Game.Ui;

/// <summary>Paper that bursts from the middle of its node and rains down, in real time.</summary>
public class UiConfetti : Component
{
    private static readonly uint[] Colours = [0xFF4D5E, Kit.Gold, 0x46B4FF, 0x5BE04B, 0xE7A6FF, 0xFFFFFF];
    private const float Gravity = 2300f, Drag = 1.5f;

    private struct Scrap
    {
        public Picture Picture;
        public Vector2 Position, Velocity;
        public float Angle, Spin, Turning, Left;
    }

    private Scrap[] _scraps = [];
    private bool _isFalling;

    public int count = 70;

    public void Play()
    {
        if (Get<UiNode>() is not { } node) return;
        if (_scraps.Length == 0)
        {
            _scraps = new Scrap[count];
            for (var i = 0; i < count; i++)
                _scraps[i].Picture = node.Child("Paper", new Picture { Sprite = "white", Colour = Colours[i % Colours.Length], BranchTakesPointer = false });
        }
        // By ref, because Scrap is a struct: a copy would take the new values and the array would
        // keep the old.
        foreach (ref var scrap in _scraps.AsSpan())
        {
            var (sin, cos) = MathF.SinCos(Rand.Range(20f, 160f) * Geometry.ToRadians);
            scrap.Position = new Vector2(Rand.Range(-120f, 120f), 0f);
            scrap.Velocity = new Vector2(cos * 1.1f, sin * 1.5f) * Rand.Range(700f, 2300f);
            scrap.Angle = Rand.Range(0f, 360f);
            scrap.Spin = Rand.Range(-400f, 400f);
            scrap.Turning = Rand.Range(5f, 12f);
            // Seconds to live. Over the last half second the final value given to UiMotion sinks
            // from 1 to 0.
            scrap.Left = Rand.Range(1.8f, 2.8f);
            scrap.Picture.Size = new Vector2(Rand.Range(18f, 30f), Rand.Range(26f, 44f));
            scrap.Picture.Visible = true;
        }
        _isFalling = true;
    }

    protected override void OnDisable() => Clear();

    private void Clear()
    {
        foreach (ref var scrap in _scraps.AsSpan()) scrap.Picture.Visible = false;
        _isFalling = false;
    }

    protected override void Update()
    {
        if (!_isFalling) return;
        var seconds = Time.RealDelta;
        // An exponential makes the slowing independent of the frame rate: two frames of 0.01
        // seconds slow by as much as one of 0.02.
        var slowing = MathF.Exp(-Drag * seconds);
        var isAnyLeft = false;
        foreach (ref var scrap in _scraps.AsSpan())
        {
            if (scrap.Left <= 0f) continue;
            scrap.Left -= seconds;
            scrap.Velocity = scrap.Velocity * slowing - new Vector2(0f, Gravity * seconds);
            scrap.Position += scrap.Velocity * seconds;
            scrap.Angle += scrap.Spin * seconds;
            scrap.Picture.Position = scrap.Position;
            // Seen edge on, paper is a line: that is what makes it flutter.
            scrap.Picture.Motion = new UiMotion(Vector2.Zero, new Vector2(1f, 0.2f + 0.8f * MathF.Abs(MathF.Sin(scrap.Left * scrap.Turning))), scrap.Angle,
                Math.Clamp(scrap.Left * 2f, 0f, 1f));
            if (scrap.Left <= 0f) scrap.Picture.Visible = false;
            else isAnyLeft = true;
        }
        _isFalling = isAnyLeft;
    }
}
