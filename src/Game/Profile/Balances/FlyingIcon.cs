/*
 * Draws an icon that pulls six fading glows behind it. Create makes the glows as siblings of the
 * icon, so Show and Hide have to switch them separately. While the icon moves, LateUpdate samples
 * its Position into _past, newest first, and puts each glow on the sample of the same index.
 */
namespace Korvane.Game.Profile;

/// <summary>An icon with a tail of light.</summary>
public sealed class FlyingIcon : Picture
{
    private const float IconSize = 104f, TailStep = 0.016f;

    private readonly Picture[] _tail = new Picture[6];
    private readonly Vector2[] _past = new Vector2[6];
    private float _sinceStep;
    private bool _hasTail;

    /// <summary>The tail lies beside the icon, not below it: it stays behind in place.</summary>
    public static FlyingIcon Create(Canvas canvas)
    {
        var tail = new Picture[6];
        for (var i = tail.Length - 1; i >= 0; i--)
            tail[i] = canvas.Child("Tail",
                new Picture { Sprite = "glow", IsGlow = true, Size = new Vector2(IconSize * (0.9f - i * 0.11f)), Alpha = 0.5f - i * 0.07f, Colour = 0xFFE9A8 });
        var icon = canvas.Child("Icon", new FlyingIcon { Size = new Vector2(IconSize), KeepsShape = true });
        tail.CopyTo(icon._tail, 0);
        return icon;
    }

    public void Show(string sprite, Vector2 at, bool useTrail)
    {
        Sprite = sprite;
        Position = at;
        _hasTail = useTrail;
        // Otherwise an icon shown again would trail from its last flight.
        Array.Fill(_past, at);
        Object.SetActive(true);
        // A new icon's first LateUpdate may only come in the next frame.
        foreach (var glow in _tail) (glow.Visible, glow.Position) = (useTrail, at);
    }

    public void Hide()
    {
        Object.SetActive(false);
        foreach (var glow in _tail) glow.Visible = false;
    }

    protected override void LateUpdate()
    {
        if (!_hasTail) return;
        // Fixed steps keep the tail's length independent of the frame rate: a frame of 0.05
        // seconds takes three samples and carries 0.002 over.
        for (_sinceStep += Time.RealDelta; _sinceStep >= TailStep; _sinceStep -= TailStep)
        {
            Array.Copy(_past, 0, _past, 1, _past.Length - 1);
            _past[0] = Position;
        }
        for (var i = 0; i < _tail.Length; i++) _tail[i].Position = _past[i];
    }
}
