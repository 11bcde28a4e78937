using System.Diagnostics;
using Korvane.Game.Profile;

namespace Korvane.Desktop.Window;

/// <summary>
/// The folder with the player's progress, for this game alone: of two with one progress, the one closed last would undo the other.
/// The claim ends with the process, however that ends.
/// </summary>
internal sealed class ClaimedFolder : IDisposable
{
    private const string ClaimFile = "running", TestFile = "write-test";

    /// <summary>Letters of a long career's save, with its copy beside it.</summary>
    private const int RoomForSaves = 500_000;

    /// <summary>Seconds.</summary>
    private const double PatienceForSave = 5.0;

    private readonly FileStream _claim;

    /// <exception cref="LaunchException">No progress could be kept there, or the one that is there could be lost.</exception>
    public ClaimedFolder()
    {
        TestRoom();
        _claim = Claim();
        WaitForSave();
    }

    public static LaunchException HeldSave(string file) =>
        new($"The game cannot read its saved progress in {DataFolder.PathOf(file)}. Another program may be using it, or it belongs to another user.");

    private static void TestRoom()
    {
        try
        {
            DataFolder.Write(TestFile, new string(' ', RoomForSaves)); // an empty file fits on a full disk
            DataFolder.Delete(TestFile);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            var cause = error is IOException ? "The disk may be full or write-protected." : "The folder may belong to another user or be write-protected.";
            throw new LaunchException($"The game cannot write to its folder {DataFolder.Root}, so no progress could be kept. {cause}");
        }
    }

    private static FileStream Claim()
    {
        try
        {
            return new FileStream(DataFolder.PathOf(ClaimFile), FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException)
        {
            throw new LaunchException("The game is already running.");
        }
        catch (UnauthorizedAccessException)
        {
            throw new LaunchException($"The game may not write to its file {DataFolder.PathOf(ClaimFile)}. Another user of this computer owns it.");
        }
    }

    /// <summary>Virus scanners and the like hold a file for a moment. A game that began without it would replace it.</summary>
    private void WaitForSave()
    {
        for (var began = Stopwatch.GetTimestamp(); SaveManager.FindHeldFile() is { } file; Thread.Sleep(100))
        {
            if (Stopwatch.GetElapsedTime(began).TotalSeconds < PatienceForSave) continue;
            Dispose(); // the next try must not find a game that is already running
            throw HeldSave(file);
        }
    }

    public void Dispose() => _claim.Dispose();
}
