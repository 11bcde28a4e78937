namespace Korvane.Desktop.Drawing;

/// <summary>Draws every active model of the scene, with light, shadows and fog.</summary>
public sealed class WorldRenderer
{
    /// <summary>Pixels of the 3D picture per window pixel and axis.</summary>
    public float Quality { get; set; } = 1f;
    public int DrawCalls { get; private set; }
    public int Triangles { get; private set; }

    /// <summary>Call it when the window's size changed.</summary>
    public void Resize() { }

    /// <summary>Call it between the beginning and the end of the window's frame, before the interface.</summary>
    public void Draw(View view) { }
}
