namespace Korvane.Game.Run;

/// <summary>Chooses the camera for each moment of a run.</summary>
public class RingCameraController : Component
{
    public void SwitchToGameplayCamera(float blendDuration) { }
    public void ZoomOut() { }

    /// <summary>1 shows the menu's view, more go closer.</summary>
    public void ZoomIn(int tt) { }
    public void SwitchToPresentationCamera(float blendDuration) { }
    public void SwitchToEndRunCamera() { }

    /// <summary>A negative blend takes the usual one.</summary>
    public void SwitchToBossCamera(float blendDuration) { }
}
