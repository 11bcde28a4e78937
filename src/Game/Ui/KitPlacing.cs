namespace Korvane.Game.Ui;

public static partial class Kit
{
    private const float Margin = 40f;

    /// <summary>Puts a small panel above a point of the canvas, or below where there is no room, and wholly on the screen.</summary>
    public static void PlaceBeside(this UiNode panel, Vector2 point, float distance = 150f, float edge = Margin)
    {
        var half = panel.Size * panel.FullZoom * 0.5f;
        var room = Vector2.Max(Vector2.Zero, UiSystem.CanvasSize * 0.5f - half - new Vector2(Margin, edge));
        var above = point.Y + distance + half.Y;
        var y = above <= room.Y ? above : point.Y - distance - half.Y;
        panel.CanvasPosition = Vector2.Clamp(new Vector2(point.X, y), -room, room);
    }
}
