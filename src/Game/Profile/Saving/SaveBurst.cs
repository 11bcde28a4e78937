namespace Korvane.Game.Profile;

/// <summary>Writes a burst of purchases once, a second of real time after the last of them. The owner ends it when it is disabled.</summary>
public sealed class SaveBurst(Component owner)
{
    private const float Quiet = 1f;

    private Routine? _end;
    private bool _isOpen;

    /// <summary>Call it before anything is written.</summary>
    public void Extend()
    {
        if (SaveManager.Instance is not { } saves) return;
        if (!_isOpen) saves.BeginMutationSaveBatch();
        _isOpen = true;
        _end?.Stop();
        _end = owner.StartRoutine(EndLater());
    }

    private IEnumerator<Wait> EndLater()
    {
        yield return Wait.RealSeconds(Quiet);
        End();
    }

    public void End()
    {
        _end?.Stop();
        _end = null;
        if (!_isOpen) return;
        _isOpen = false;
        SaveManager.Instance?.EndMutationSaveBatch();
    }
}
