using System.Globalization;

namespace Korvane.Game.Profile;

/// <summary>
/// Owns the record in memory and its file. It must be the first object of a scene: whoever reads a value before it has
/// loaded gets the defaults of a new game.
/// </summary>
public partial class SaveManager : Component
{
    /// <summary>Counts what was written. Of several files the highest is the newest, whatever the clock said.</summary>
    private const string NumberKey = "saveNumber";

    private const string Side = ".tmp", Backup = ".bak", Sketched = ".sketch";

    /// <summary>Seconds that a save waits for open batches.</summary>
    private const double LongestBatch = 8.0;

    public string fileName = DefaultFile;
    public bool showDebugLogs = true;

    /// <summary>Seconds between two sketches of a save that is still to come.</summary>
    public double sketchInterval = 1.0;

    private static SaveManager? _instance;
    private readonly List<ISaveable> _saveables = [];
    private bool _isDeletedForShutdown, _skipBackupForNextSave, _isSaving, _isLoading, _isSaveRequested, _isSketchDue, _hasNewerSketch, _isQuitting;
    private int _batchDepth;
    private Task? _writing;
    private double _requestedAt, _sketchedAt = double.NegativeInfinity;

    /// <summary>Whether a save that can wait is written by another thread: a slow disk takes longer than a frame.</summary>
    public static bool WritesBeside { get; set; }

    /// <summary>None before its creation; it is never searched for.</summary>
    public static SaveManager? Instance => _instance.Live();

    public SaveData Data { get; private set; } = new();

    /// <summary>Whether a save is still to come, so that a long operation need not write one itself.</summary>
    public bool HasPendingMutationSave => _isSaving || _isSaveRequested || _batchDepth > 0 || _writing is not null;

    /// <summary>False when the files could not be read. Then nothing is written: they still hold the player's progress.</summary>
    public bool HasLoaded { get; private set; }

    private string SideFile => fileName + Side;
    private string BackupFile => fileName + Backup;

    /// <summary>What was to be saved when the program was killed. A save that is newer takes it away.</summary>
    private string SketchFile => fileName + Sketched;

    protected override void OnCreate()
    {
        if (Instance is not null)
        {
            Object.Destroy();
            return;
        }
        _instance = this;
        Transform.SetParent(null);
        Object.IsKept = true;
        Loop.FrameEnded += SaveWhenRequested;
        _isLoading = true;
        try
        {
            LoadGame();
        }
        catch
        {
            // The others find a new game, which is never saved.
            SavePrefs.Initialize(Data = new SaveData());
            Owned.Load(Data);
            throw;
        }
        finally
        {
            _isLoading = false;
        }
    }

    protected override void OnApplicationPause(bool paused)
    {
        if (paused && Instance == this && !_isDeletedForShutdown) SaveGame();
    }

    protected override void OnApplicationQuit()
    {
        if (Instance != this || _isDeletedForShutdown) return;
        _isQuitting = true;
        OwedRewards.PayAll();
        SaveGame();
    }

    protected override void OnDestroy()
    {
        if (_instance != this) return;
        EndWriting();
        // What others wrote in their own last callbacks; this object goes last.
        if (_isQuitting && _isSaveRequested) SaveGame();
        Loop.FrameEnded -= SaveWhenRequested;
        OwedRewards.Clear();
        SavePrefs.Initialize(null);
        Owned.Load(null);
        _instance = null;
    }

    /// <summary>The owner gets its section at once, and is asked for it at every save from then on.</summary>
    public void Register(ISaveable saveable)
    {
        if (_saveables.Contains(saveable)) return;
        // Listed only afterwards: an owner that could not load must not overwrite its section with defaults.
        saveable.OnLoad(Data);
        _saveables.Add(saveable);
    }

    /// <summary>Its last changes may still wait for a save: the section stays in the record for the next owner.</summary>
    public void Unregister(ISaveable saveable)
    {
        if (_saveables.Remove(saveable)) saveable.OnSave(Data);
    }

    /// <summary>Writes the file now. True only when the new file was verified and has replaced the old one.</summary>
    public bool SaveGame() => SaveGame(isBeside: false);

    private bool SaveGame(bool isBeside)
    {
        if (_isSaving || !HasLoaded) return false;
        EndWriting();
        _isSaveRequested = _isSketchDue = false;
        _isSaving = true;
        try
        {
            return SaveGameInternal(isBeside);
        }
        finally
        {
            _isSaving = false;
        }
    }

    public void ForceSave() => SaveGame();

    /// <summary>Asks for one save at the end of the frame, or of the frame in which the last open batch closes.</summary>
    public void RequestSaveAfterMutation()
    {
        if (_isDeletedForShutdown || _isSaving || _isLoading) return;
        if (!_isSaveRequested) _requestedAt = Time.RealNow;
        _isSaveRequested = _isSketchDue = true;
    }

    /// <summary>For what changes all the time, such as the loot of a run: only a killed program needs it in a file.</summary>
    public void RequestSketch() => _isSketchDue = true;

    /// <summary>For what decides a run: at the end of the frame it is in the save, whatever else is on its way.</summary>
    public void RequestSaveAtOnce()
    {
        RequestSaveAfterMutation();
        _requestedAt = double.NegativeInfinity;
    }

    public void BeginMutationSaveBatch()
    {
        if (!_isDeletedForShutdown) _batchDepth++;
    }

    public void EndMutationSaveBatch() => _batchDepth = Math.Max(0, _batchDepth - 1);

    private void SaveWhenRequested()
    {
        if (_isDeletedForShutdown || !HasLoaded) return;
        var isUrgent = _isSaveRequested && double.IsNegativeInfinity(_requestedAt);
        if (_writing is { IsCompleted: false } && !isUrgent)
        {
            SketchWhenDue(); // a disk that sleeps holds up the save for seconds
            return;
        }
        EndWriting();
        // In a fight rewards never stop flying.
        if (_isSaveRequested && (_batchDepth == 0 || Time.RealNow - _requestedAt > LongestBatch)) SaveGame(isBeside: WritesBeside && !isUrgent);
        else SketchWhenDue();
    }

    private void SketchWhenDue()
    {
        if (_isSketchDue && Time.RealNow - _sketchedAt >= sketchInterval) Sketch();
    }

    /// <summary>
    /// For a start after a killed program. It does not wait for the disk, so a fight does not feel it.
    /// A batch only joins writes: between two frames the record is always whole.
    /// </summary>
    private void Sketch()
    {
        _isSketchDue = false;
        _sketchedAt = Time.RealNow;
        _isSaving = true;
        try
        {
            CollectSections();
            var half = SketchFile + ".part"; // the last one counts until this one is whole
            DataFolder.Write(half, WriteWithOwed(), byteOrderMark: true, waitsForDisk: false);
            DataFolder.Move(half, SketchFile);
            _hasNewerSketch = true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _isSketchDue = true;
        }
        finally
        {
            _isSaving = false;
        }
        // A full disk has room for a save, which may take that of the backup. If it fails, too, the player is told.
        if (_isSketchDue && !_hasFailed && _writing is null) SaveGame(isBeside: WritesBeside);
    }

    /// <summary>Deletes the progress. Until the program ends only explicit saves write again.</summary>
    public void DeleteSaveData()
    {
        EndWriting();
        _isDeletedForShutdown = true;
        _isSaveRequested = false;
        var existed = DataFolder.Exists(fileName);
        foreach (var file in (string[])[fileName, BackupFile, SideFile, SketchFile])
            if (DataFolder.Exists(file)) DataFolder.Delete(file);
        Data = new SaveData();
        SavePrefs.Initialize(Data);
        Owned.Load(Data);
        if (showDebugLogs) Log.Info(existed ? "<color=red>Save file deleted.</color>" : "<color=red>No save file found. Save disabled for shutdown.</color>");
    }

    private void CollectSections()
    {
        EnsureRequiredSaveSections();
        Data.version = SaveData.CurrentVersion;
        SavePrefs.SetInt(NumberKey, SavePrefs.GetInt(NumberKey) + 1);
        Data.lastSaveDate = Clock.Source().ToString("o", CultureInfo.InvariantCulture);
        Owned.Save(Data);
        for (var i = 0; i < _saveables.Count; i++) _saveables[i].OnSave(Data);
    }

    private bool SaveGameInternal(bool isBeside)
    {
        CollectSections();
        try
        {
            var (text, keepsBackup) = (WriteWithOwed(), _skipBackupForNextSave);
            _hasNewerSketch = false;
            if (isBeside && !SavePrefs.IsLegacyCleanupDue)
            {
                _writing = Task.Run(() => Replace(text, keepsBackup));
                return true;
            }
            Replace(text, keepsBackup);
            SavePrefs.CommitLegacyCleanup();
        }
        catch (Exception error)
        {
            return Conclude(error);
        }
        return Conclude(null);
    }

    private void Replace(string text, bool keepsBackup)
    {
        WriteSideFile(text, keepsBackup);
        if (!SaveFile.HasValidIntegrity(SaveFile.Read(DataFolder.Read(SideFile))))
            throw new InvalidDataException("Save integrity verification failed.");
        // Moved, not copied: that needs no room on a full disk. Between the two moves the load takes the side file.
        if (DataFolder.Exists(fileName) && !keepsBackup) TryBackUp();
        DataFolder.Move(SideFile, fileName);
    }

    /// <summary>On a full disk it takes the room of the backup, which is the oldest of the files, if the save itself is sound.</summary>
    private void WriteSideFile(string text, bool keepsBackup)
    {
        try
        {
            DataFolder.Write(SideFile, text, byteOrderMark: true);
        }
        catch (IOException) when (!keepsBackup && DataFolder.Exists(BackupFile) && IsFree(BackupFile) && IsSound(fileName))
        {
            DataFolder.Move(BackupFile, SideFile);
            DataFolder.Write(SideFile, text, byteOrderMark: true);
        }
    }

    /// <summary>Another program may hold the backup. Then the progress is worth more than a copy of the last one.</summary>
    private void TryBackUp()
    {
        try
        {
            if (DataFolder.Exists(BackupFile)) DataFolder.Read(BackupFile); // nobody knows what is in one that cannot be read, so it stays
            DataFolder.Move(fileName, BackupFile);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning("The backup of the save could not be replaced: " + error.Message);
        }
    }

    /// <summary>For a file that does no harm where it lies.</summary>
    private static void TryDelete(string file)
    {
        try
        {
            DataFolder.Delete(file);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            // The next one tries again.
        }
    }

    /// <summary>Waits for the save that another thread is writing, if any.</summary>
    private void EndWriting()
    {
        if (_writing is not { } writing) return;
        _writing = null;
        try
        {
            writing.GetAwaiter().GetResult();
        }
        catch (Exception error)
        {
            Conclude(error);
            return;
        }
        Conclude(null);
    }

    private bool Conclude(Exception? error)
    {
        if (error is null)
        {
            _skipBackupForNextSave = false;
            if (!_hasNewerSketch) TryDelete(SketchFile);
            if (showDebugLogs) Log.Info("<color=green>Game Saved:</color> " + DataFolder.PathOf(fileName));
        }
        else
        {
            Log.Error("Save failed: " + error.Message);
            _isSketchDue = true;
        }
        ReportOutcome(isSaved: error is null);
        return error is null;
    }

    /// <summary>What is on its way to the player counts in the file already.</summary>
    private string WriteWithOwed()
    {
        var (text, energy, dungeons, heroes) = ("", Data.energy, Data.dungeons, Data.heroProgressDatas);
        try
        {
            SavePrefs.Try(OwedRewards.ForeseeAll, () => text = SaveFile.Write(Data));
        }
        finally
        {
            (Data.energy, Data.dungeons, Data.heroProgressDatas) = (energy, dungeons, heroes);
        }
        return text;
    }
}
