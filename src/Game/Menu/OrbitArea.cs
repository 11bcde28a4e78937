namespace Korvane.Game.Menu;

/// <summary>Turns the menu's camera when the player drags over it, and zooms with the wheel. What lies on it still takes taps.</summary>
public class OrbitArea : Control
{
    private const float ZoomStep = 0.1f;

    private RingCameraController? _cameras;

    protected override bool TakesPress => false;
    protected override bool TakesDrag => true;

    /// <summary>Below everything that is on the node already, so that a drag may begin anywhere.</summary>
    public static void AddTo(UiNode node)
    {
        node.Object.Add<OrbitArea>();
        node.TapArea("View", static () => { }).Transform.SetAsFirstSibling();
    }

    protected override void OnDrag(Vector2 at, Vector2 moved) => Scene.Cached(ref _cameras)?.Drag(-moved.X);

    protected override bool OnWheel(float steps)
    {
        if (Scene.Cached(ref _cameras)?.zoomSlider is not { } zoom) return false;
        zoom.Value += steps * ZoomStep;
        return true;
    }
}
