namespace Korvane.Game.Run;

/// <summary>Colours the edges of the screen when the fighter is hit or dies.</summary>
public class VignetteEffect : Component, IRunReset
{
    private static VignetteEffect? _instance;

    /// <summary>Red edges that flash with a hit, and dark ones that stay.</summary>
    public Animator? anim, blackAnim;

    public static VignetteEffect? instance => Scene.Cached(ref _instance);

    public void PlayVignette() => anim?.SetTrigger(AnimatorHashHolder.PopHash);
    public void PlayBlackVignette() => blackAnim?.SetTrigger("blackCome");

    public void ResetForNewRun()
    {
        anim?.Rebind();
        blackAnim?.Rebind();
    }
}
