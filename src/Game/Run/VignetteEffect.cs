namespace Korvane.Game.Run;

/// <summary>Colours the edges of the screen when the fighter is hit or dies.</summary>
public class VignetteEffect : Component
{
    private static VignetteEffect? _instance;

    public static VignetteEffect? instance => Scene.Cached(ref _instance);

    public void PlayVignette() { }
    public void PlayBlackVignette() { }
    public void ResetForNewRun() { }
}
