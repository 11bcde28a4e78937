namespace Korvane.Game.Run;

/// <summary>Chooses the camera for each moment of a run, and lets the player walk round the fighter in the menu.</summary>
public class RingCameraController : Component
{
    /// <summary>Seconds after a drag until the camera goes back to the fighter's face.</summary>
    private const float StaysFor = 4f;

    /// <summary>Degrees that the camera of the boss opens wider for his arrival.</summary>
    private const float LeapRoom = 10f;

    public float zoomInBlendDuration = 1.1f, closestZoomInBlendDuration = 1.6f, zoomOutBlendDuration = 0.9f, endRunBlendDuration = 0.35f;

    public const float UsualZoom = 0.2f;

    /// <summary>The camera of the menu.</summary>
    public FreeLookCamera? freeLook;

    /// <summary>In the settings.</summary>
    public Slider? zoomSlider;

    /// <summary>Also there; chosen while the camera circles by itself.</summary>
    public KitButton? activeButton;
    public float autoRotateDegPerSec = 15f, dragRotateDegPerPixel = 0.15f;

    /// <summary>
    /// The seats, which leave one side open. They go round with the camera, and the lamps with them: so it never runs into
    /// them, and the fighter is lit from every side.
    /// </summary>
    public Transform? seats;

    private Lighting? _lighting;
    private float _sinceDrag = StaysFor;

    public bool IsAutoRotating { get; private set; }

    protected override void Start()
    {
        Scene.Cached(ref freeLook);
        zoomSlider?.SetWithoutNotify(UsualZoom);
        zoomSlider?.Changed += ApplyZoom;
        SwitchToRingCamera(Cams.Cam2_RingCam, 0f);
    }

    public void ToggleAutoRotate()
    {
        IsAutoRotating = !IsAutoRotating;
        activeButton?.IsChosen = IsAutoRotating;
    }

    /// <summary>Takes canvas units.</summary>
    public void Drag(float distance)
    {
        _sinceDrag = 0f;
        freeLook?.Turn += distance * dragRotateDegPerPixel;
    }

    protected override void Update()
    {
        if (IsKnockedOut) ResultCamera?.Upright = CameraTemplate.KnockedOut; // there may be more rewards than usual, and the window may change its height
        if (freeLook is null || freeLook.Turn == 0f && !IsAutoRotating) return;
        _sinceDrag += Time.RealDelta;
        var isSeen = CamFollower.Instance?.cameraBrain?.Live == freeLook;
        var turn = freeLook.Turn;
        if (!isSeen) turn *= 1f - Math.Min(1f, Time.RealDelta * 6f); // while another camera takes over
        else if (IsAutoRotating && _sinceDrag > 0.1f) turn += autoRotateDegPerSec * Time.Delta;
        else if (!IsAutoRotating && _sinceDrag > StaysFor) turn *= 1f - Math.Min(1f, Time.RealDelta * 2f);
        if (MathF.Abs(turn) < 0.05f && !(isSeen && IsAutoRotating)) turn = 0f;
        freeLook.Turn = turn = MathF.IEEERemainder(turn, 360f);
        seats?.Rotation = Geometry.Yaw(-turn);
        if (Scene.Cached(ref _lighting) is { } lighting) lighting.Turn = -turn;
    }

    private void ApplyZoom(float zoom)
    {
        freeLook?.Vertical = ZoomAxis(zoom);
    }

    /// <summary>Closer is lower.</summary>
    public static float ZoomAxis(float zoom) => Math.Clamp(1f - zoom, 0f, 1f);

    // A negative blend takes the usual one.
    public void SwitchToGameplayCamera(float blendDuration) => SwitchToRingCamera(Cams.Cam1_RingCam, blendDuration, zoomOutBlendDuration);

    /// <summary>Shows all of the fighter until <see cref="EndPresentation"/>. Whoever opens a page or begins a fight meanwhile sees that instead.</summary>
    public void SwitchToPresentationCamera(float blendDuration)
    {
        if (CamFollower.Instance is not { } cameras) return;
        if (ResultCamera is { } camera)
        {
            camera.Upright = Framing.Middle;
            // In the menu he stays in his place beside the column.
            camera.Wide = cameras.Chosen == Cams.Cam2_RingCam ? new Framing(new Vector2(Kit.StageMiddle, 0f), 1f) : Framing.Middle;
        }
        cameras.Lay(Cams.Cam3_RingCam, blendDuration < 0f ? zoomInBlendDuration : blendDuration);
    }

    public void EndPresentation(float blendDuration)
    {
        CamFollower.Instance?.Lift(Cams.Cam3_RingCam, blendDuration < 0f ? zoomOutBlendDuration : blendDuration);
        ResultCamera?.Wide = Framing.Middle;
    }

    public void SwitchToEndRunCamera()
    {
        ResultCamera?.Upright = IsKnockedOut ? CameraTemplate.KnockedOut : CameraTemplate.Champion;
        SwitchToRingCamera(Cams.Cam3_RingCam, endRunBlendDuration);
    }

    /// <summary>The giant has a picture of his own once the fighter lies.</summary>
    private static bool IsKnockedOut => CurrentRun.Instance is { Outcome: RunOutcome.Lost, Kind: RunKind.Chapter };
    private static VirtualCamera? ResultCamera => CamFollower.Instance?.Find(Cams.Cam3_RingCam);

    public void ZoomOut() => SwitchToGameplayCamera(-1f);

    /// <summary>In a wide window his walk to the ring is his entrance. An upright one has no room for it from that side.</summary>
    public void ShowBossComing()
    {
        BossCamera?.Wide = CameraTemplate.BossWalk;
        if (UiSystem.IsWide) SwitchToRingCamera(Cams.BossCam, zoomOutBlendDuration);
    }

    /// <summary>He stands in the ring.</summary>
    public void CloseInOnBoss() => BossCamera?.Wide = CameraTemplate.BossFight;

    private static VirtualCamera? BossCamera => CamFollower.Instance?.Find(Cams.BossCam);

    /// <summary>Wide enough to see him leap over the ropes, then closing in on the two.</summary>
    public void SwitchToBossCamera(float blendDuration)
    {
        SwitchToRingCamera(Cams.BossCam, blendDuration, endRunBlendDuration);
        if (UiSystem.IsWide || BossCamera is not { } camera) return;
        Tween.KillAll(camera, complete: true);
        var usual = camera.FieldOfView;
        Tween.Number(usual + LeapRoom, usual, 1.2f, degrees => camera.FieldOfView = degrees, camera).With(Ease.InOutQuad).After(0.7f);
        camera.FieldOfView += LeapRoom;
    }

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
