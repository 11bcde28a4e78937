namespace Korvane.Game.Shop;

/// <summary>Covers the screen from the tap on a product until the store has answered, and shows the answer for a moment.</summary>
public class IapLoadingPanel : Singleton<IapLoadingPanel>
{
    public required UiNode _iapLoadingRoot, _checkingPurchaseObjects, _successObjects, _failedObjects;

    /// <summary>Its children are the dots of the spinner; one is shown.</summary>
    public required UiNode _loadingCircle;
    public UiNode? _successImage, _failedImage;
    public float _loadingStepDelay = 0.08f, _resultBounceDuration = 0.5f, _resultBounceOvershoot = 2f, _autoHideDelay = 1.5f;

    private Routine? _spinner, _hiding;

    public void ShowLoading()
    {
        StopSequences();
        _iapLoadingRoot.Visible = true;
        ShowOnly(_checkingPurchaseObjects);
        _spinner = StartRoutine(Spin());
    }

    public void ShowSuccess() => ShowResult(_successObjects, _successImage);
    public void ShowFailed() => ShowResult(_failedObjects, _failedImage);

    /// <summary>Whoever has read the answer taps it away.</summary>
    public void Skip()
    {
        if (_hiding is { IsRunning: true }) Hide();
    }

    /// <summary>For a purchase that was refused before the store was asked.</summary>
    public void Hide()
    {
        StopSequences();
        _iapLoadingRoot.Visible = false;
    }

    private void ShowResult(UiNode objects, UiNode? picture)
    {
        if (!_iapLoadingRoot.Visible) return;
        StopSequences();
        ShowOnly(objects);
        if (picture is not null)
        {
            Tween.KillAll(picture.Transform);
            picture.Transform.LocalScale = Vector3.Zero;
            Tween.Scale(picture.Transform, 1f, _resultBounceDuration).With(Ease.OutBack, _resultBounceOvershoot).InRealTime();
        }
        _hiding = StartRoutine(HideLater());
    }

    private void ShowOnly(UiNode shown)
    {
        foreach (var node in (ReadOnlySpan<UiNode>)[_checkingPurchaseObjects, _successObjects, _failedObjects]) node.Visible = node == shown;
    }

    private void StopSequences()
    {
        _spinner?.Stop();
        _hiding?.Stop();
    }

    private IEnumerator<Wait> Spin()
    {
        var dots = _loadingCircle.Transform;
        for (var current = 0; dots.ChildCount > 0; current = (current + 1) % dots.ChildCount)
        {
            for (var i = 0; i < dots.ChildCount; i++) dots.Child(i).Object.SetActive(i == current);
            yield return Wait.RealSeconds(_loadingStepDelay);
        }
    }

    private IEnumerator<Wait> HideLater()
    {
        yield return Wait.RealSeconds(_resultBounceDuration + _autoHideDelay);
        _iapLoadingRoot.Visible = false;
    }
}
