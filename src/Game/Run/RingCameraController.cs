namespace Korvane.Game.Run;

/// <summary>Chooses the camera for each moment of a run.</summary>
public class RingCameraController : Component
{
    public float zoomInBlendDuration = 1.1f, closestZoomInBlendDuration = 1.6f, zoomOutBlendDuration = 0.9f, endRunBlendDuration = 0.35f;

    public const float UsualZoom = 0.2f;

    /// <summary>The camera of the menu.</summary>
    public FreeLookCamera? freeLook;

    /// <summary>In the settings.</summary>
    public Slider? zoomSlider;

    protected override void Start()
    {
        Scene.Cached(ref freeLook);
        zoomSlider?.SetWithoutNotify(UsualZoom);
        if (zoomSlider is not null) zoomSlider.Changed += ApplyZoom;
        SwitchToRingCamera(Cams.Cam2_RingCam, 0f);
    }

    private void ApplyZoom(float zoom)
    {
        if (freeLook is not null) freeLook.Vertical = ZoomAxis(zoom);
    }

    /// <summary>Closer is lower.</summary>
    public static float ZoomAxis(float zoom) => Math.Clamp(1f - zoom, 0f, 1f);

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
