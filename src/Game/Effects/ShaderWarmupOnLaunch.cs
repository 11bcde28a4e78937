/*
 * On Start the code takes the warm-up function that the graphics layer offers, if any, and a
 * routine calls it with the path, by default one frame later.
 */
namespace Korvane.Game.Effects;

/// <summary>Warms the shaders up once a launch, after the interface has been seen.</summary>
public class ShaderWarmupOnLaunch : Component
{
    public string svcPath = "Shaders/Allshaders";
    public bool waitOneFrameForUI = true;

    private static bool _warmedThisLaunch;

    protected override void OnCreate() => Object.IsKept = true;

    protected override void Start()
    {
        if (_warmedThisLaunch || Graphics.WarmUpShaders is not { } warmUp) return;
        // Set before the routine runs, so a second instance starting meanwhile does nothing;
        // without a warm-up function it stays false.
        _warmedThisLaunch = true;
        StartRoutine(WarmUp(warmUp));
    }

    private IEnumerator<Wait> WarmUp(Func<string, bool> warmUp)
    {
        if (waitOneFrameForUI) yield return Wait.NextFrame;
        if (warmUp(svcPath)) Log.Info("Shader warmup done (this launch).");
        else Log.Warning($"ShaderVariantCollection not found. Path: Resources/{svcPath}.shadervariants");
    }
}
