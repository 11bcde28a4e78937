namespace Korvane.Game.Meta;

// The view over the tree and the taps on it.
public partial class TalentTreeCreator
{
    public void RecalculateCameraBounds() { }
    public void ClampCameraToCurrentBounds() { }
    public void EnsureCameraCurves() { }
    public void InitializeReturnButton() { }
    public void RefreshReturnButtonVisibility() { }
    public void RestoreInitialFocusedSlot() { }
    public void SnapCameraToSavedFocusedSlot() { }
    public void HandleTalentMenuBecameInactive() { }
    public void PurchaseSystemInput() { }
    public void UpdateCameraMotion() { }
    public void RegisterPurchasedSlotFocus(TalentSlot purchased) { }
    public void SetInputLocked(bool isLocked) { }
    public IEnumerator<Wait> PlayQueuedSkillPreviewAfterPrizeRoutine()
    {
        yield break;
    }
}
