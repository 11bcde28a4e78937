namespace Korvane.Game.Run;

/// <summary>Sits on the level-complete panel, whose clip tells when the offer to double the loot begins.</summary>
public class CompletePanelAnimationEventRelay : Component
{
    public void OnCompletePanelBeforeDoubleLoot() => GameManager.Instance?.GetInGameUI?.OnCompletePanelBeforeDoubleLoot();
}
