namespace Korvane.Game.Run;

/// <summary>Chooses the camera for each moment of a run.</summary>
public class RingCameraController : Component
{
    public float zoomInBlendDuration = 1.1f, closestZoomInBlendDuration = 1.6f, zoomOutBlendDuration = 0.9f, endRunBlendDuration = 0.35f;

    protected override void Start() => SwitchToRingCamera(Cams.Cam2_RingCam, 0f);

    // A negative blend takes the usual one.
    public void SwitchToGameplayCamera(float blendDuration) => SwitchToRingCamera(Cams.Cam1_RingCam, blendDuration, zoomOutBlendDuration);
    public void SwitchToPresentationCamera(float blendDuration) => SwitchToRingCamera(Cams.Cam3_RingCam, blendDuration, zoomInBlendDuration);
    public void SwitchToBossCamera(float blendDuration) => SwitchToRingCamera(Cams.BossCam, blendDuration, endRunBlendDuration);
    public void SwitchToEndRunCamera() => SwitchToRingCamera(Cams.Cam3_RingCam, endRunBlendDuration);
    public void ZoomOut() => SwitchToGameplayCamera(-1f);

    /// <summary>1 shows the menu's view, more go closer and take longer.</summary>
    public void ZoomIn(int tt)
    {
        if (tt < 2) SwitchToRingCamera(Cams.Cam2_RingCam, zoomInBlendDuration);
        else SwitchToRingCamera(Cams.Cam3_RingCam, closestZoomInBlendDuration * (tt - 1));
    }

    public static void SwitchToRingCamera(Cams type, float blendDuration, float usual = 0f)
    {
        if (CamFollower.Instance is not { } cameras) return;
        cameras.SetDefaultBlendDuration(blendDuration < 0f ? usual : blendDuration);
        cameras.SetCam(type);
    }
}
