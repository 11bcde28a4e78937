namespace Korvane.Game.Run;

/// <summary>The cover that hides a scene while it changes. It outlives scenes.</summary>
public class LoadingPanelHandler : PersistentSingleton<LoadingPanelHandler>
{
    public const string IsOnHash = "isOn";

    public Animator? loadingPanelAnim;

    public bool IsCovering { get; private set; }

    public void Cover(bool isOn) => loadingPanelAnim?.SetBool(IsOnHash, IsCovering = isOn);
}
