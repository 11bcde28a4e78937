namespace Korvane.Game.Effects;

/// <summary>The views of the scene, one camera each.</summary>
public enum Cams { Cam1_RingCam, InventoryCam, ChestCam, Cam2_RingCam, Cam3_RingCam, FightCam, TalentCam, BossCam, RingShow, PetCam }

/// <summary>Chooses the live camera and shakes them all.</summary>
public class CamFollower : Component
{
    public const int ActiveCameraPriority = 25;
    private const int LaidCameraPriority = ActiveCameraPriority + 1;

    private static CamFollower? _instance;

    public CameraSetter[] camSetter = [];

    /// <summary>A further camera that shakes with the others.</summary>
    public FreeLookCamera? mainFreeCam;
    public CameraBrain? cameraBrain;

    private float _shakeLeft;

    /// <summary>The view asked for last.</summary>
    public Cams? Chosen { get; private set; }

    public static CamFollower? Instance => Scene.Cached(ref _instance, includeInactive: true);

    /// <summary>The camera or cameras of one view.</summary>
    public sealed record CameraSetter(Cams cam, VirtualCamera? camvirtual, FreeLookCamera? freeLook = null)
    {
        public bool HasCamera => camvirtual.Live() is not null || freeLook.Live() is not null;

        public void SetPriority(int priority)
        {
            if (camvirtual.Live() is { } camera) camera.Priority = priority;
            if (freeLook.Live() is { } free) free.Priority = priority;
        }

        public void SetNoise(float amplitude, float frequency)
        {
            CamFollower.SetNoise(camvirtual, amplitude, frequency);
            CamFollower.SetNoise(freeLook, amplitude, frequency);
        }
    }

    protected override void OnCreate()
    {
        if (Instance is { } other && other != this) Object.Destroy();
        else _instance = this;
    }

    protected override void Start()
    {
        FindBrain();
        foreach (var setter in camSetter) setter.SetNoise(0f, 0f);
    }

    /// <summary>Makes a view live. An instant switch leaves the blend time at 0 until somebody sets it again.</summary>
    public void SetCam(Cams camType, bool instantBlend = false) => SetCam(camType, ActiveCameraPriority, instantBlend);

    public void SetCam(Cams camType, int priority, bool instantBlend)
    {
        if (instantBlend) SetDefaultBlendDuration(0f);
        Chosen = camType;
        foreach (var setter in camSetter) setter.SetPriority(setter.cam == camType ? priority : 0);
    }

    /// <summary>Lays a view over the chosen one, for as long as nobody chooses another.</summary>
    public void Lay(Cams camType, float blendDuration)
    {
        SetDefaultBlendDuration(blendDuration);
        Find(camType)?.Priority = LaidCameraPriority;
    }

    /// <summary>Uncovers the chosen view again. A view that was chosen meanwhile keeps the picture.</summary>
    public void Lift(Cams camType, float blendDuration)
    {
        if (Find(camType) is not { Priority: LaidCameraPriority } camera) return;
        SetDefaultBlendDuration(blendDuration);
        camera.Priority = 0;
    }

    public void DisableCam(Cams camType, bool instantBlend = false)
    {
        if (instantBlend) SetDefaultBlendDuration(0f);
        foreach (var setter in camSetter)
            if (setter.cam == camType) setter.SetPriority(0);
    }

    /// <summary>Some ask in every frame, so it makes no closure.</summary>
    public VirtualCamera? Find(Cams view)
    {
        foreach (var setter in camSetter)
            if (setter.cam == view) return setter.camvirtual.Live();
        return null;
    }

    /// <summary>Gives a view another place; its lens stays without a new one.</summary>
    public void Film(Cams view, Vector3 from, Vector3 to, float? fieldOfView = null)
    {
        if (Find(view) is not { } camera) return;
        camera.Transform.Position = from;
        camera.Transform.LookAt(to);
        camera.FieldOfView = fieldOfView ?? camera.FieldOfView;
    }

    public void SetDefaultBlendDuration(float duration)
    {
        if (FindBrain() is { } brain) brain.DefaultBlend = duration;
    }

    private CameraBrain? FindBrain() => Scene.Cached(ref cameraBrain);

    /// <summary>
    /// Lasts real time, so that slow motion does not stretch it. A new shake replaces the running one.
    /// The picture is all that can vibrate here, so the player's switch for vibration holds for it too.
    /// </summary>
    public void ShakeCam(float time, float power)
    {
        if (!SaveLoadManager.GetHapticState()) return;
        _shakeLeft = Math.Max(time, float.Epsilon); // one of no time ends with the frame
        SetNoise(power, 1f);
    }

    protected override void Update()
    {
        if (_shakeLeft > 0f && (_shakeLeft -= Time.RealDelta) <= 0f) SetNoise(0f, 0f);
    }

    private void SetNoise(float amplitude, float frequency)
    {
        foreach (var setter in camSetter) setter.SetNoise(amplitude, frequency);
        SetNoise(mainFreeCam, amplitude, frequency);
    }

    private static void SetNoise(VirtualCamera? camera, float amplitude, float frequency)
    {
        if (camera.Live() is null) return;
        camera!.NoiseAmplitude = amplitude;
        camera.NoiseFrequency = frequency;
    }
}
