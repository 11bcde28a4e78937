/*
 * Tells the player how saving and loading went, and tries again after a failed save. Each finished
 * save ends in ReportOutcome and each load in ReportRecovery; they leave at most one message,
 * which Update shows once the screen can take it.
 */
namespace Korvane.Game.Profile;

// What the player must know of his save. Nobody reads a log.
public partial class SaveManager
{
    private const string CannotSave = "Progress cannot be saved. Is the disk full?";

    /// <summary>Real seconds: until the next try after a failed save, until the player is told again, and until a new scene is seen.</summary>
    private const double RetryDelay = 15.0, TellDelay = 180.0, SceneDelay = 2.5;

    /// <summary>
    /// Null when there is nothing to tell. A newer message replaces one that still waits.
    /// </summary>
    private string? _news;
    private toastType _newsColour;
    private bool _hasFailed;
    private double _retryAt, _tellAgainAt, _newsAt;

    protected override void Update()
    {
        // Another failure moves _retryAt on, so this does not save in each frame. After a deletion
        // it must not bring the file back.
        if (_hasFailed && Time.RealNow >= _retryAt && !_isDeletedForShutdown) SaveGame();
        // The message is kept, not dropped, until toasts exist and loading is over.
        if (_news is null || Time.RealNow < _newsAt || ToastMessages.instance is not { } toasts || InGameUI.instance is not { isLoading: false }) return;
        toasts.LoadToast(_news, _newsColour);
        _news = null;
    }

    private void Announce(string news, toastType colour, double delay = 0.0) => (_news, _newsColour, _newsAt) = (news, colour, Time.RealNow + delay);

    private void ReportOutcome(bool isSaved)
    {
        // Must come before _hasFailed is overwritten: only a success after a failure is news.
        if (isSaved && _hasFailed) Announce("Progress is saved again.", toastType.green);
        _hasFailed = !isSaved;
        if (isSaved) return;
        _retryAt = Time.RealNow + RetryDelay;
        // Failing from second 100 on, the player is told then and not again before 280, though
        // tries go on.
        if (Time.RealNow < _tellAgainAt) return;
        _tellAgainAt = Time.RealNow + TellDelay;
        Announce(CannotSave, toastType.red);
    }

    private void ReportRecovery(SaveRecoveryResult result, bool hadSave)
    {
        if (_hasFailed) return; // the worse news
        switch (result)
        {
            case SaveRecoveryResult.RecoveredIntegrityMismatch: Announce("Your saved game was damaged and has been repaired.", toastType.yellow, SceneDelay);
                break;
            case SaveRecoveryResult.RecoveredFromBackup: Announce("Your saved game was damaged. This is its last copy.", toastType.yellow, SceneDelay); break;
            // Without earlier files this is simply a new player, who is told nothing.
            case SaveRecoveryResult.CreatedNew when hadSave: Announce("Your saved game cannot be read. It was put aside.", toastType.red, SceneDelay); break;
        }
    }
}
