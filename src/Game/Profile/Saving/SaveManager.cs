using System.Globalization;

namespace Korvane.Game.Profile;

/// <summary>
/// Owns the record in memory and its file. It must be the first object of a scene: whoever reads a value before it has
/// loaded gets the defaults of a new game.
/// </summary>
public partial class SaveManager : Component
{
    private enum SaveRecoveryResult { Valid, RecoveredIntegrityMismatch, RecoveredFromBackup, RecoveredFromLegacyPlayerPrefs, CreatedNew }

    private readonly record struct ReadResult(bool IsAccepted, SaveData? Data, string Reason);

    private const int KeptQuarantineCopies = 3;

    /// <summary>Counts what was written. Of several files the highest is the newest, whatever the clock said.</summary>
    private const string NumberKey = "saveNumber";

    /// <summary>Seconds that a save waits for open batches.</summary>
    private const double LongestBatch = 8.0;

    public string fileName = "game.save";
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

    private string SideFile => fileName + ".tmp";
    private string BackupFile => fileName + ".bak";

    /// <summary>What was to be saved when the program was killed. A save that is newer takes it away.</summary>
    private string SketchFile => fileName + ".sketch";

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
        if (_isSaving) return false;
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
        if (_isDeletedForShutdown) return;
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
            _isSketchDue = true; // a save that fails, too, tells the player
        }
        finally
        {
            _isSaving = false;
        }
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
        Data.lastSaveDate = Clock.LocalNow.ToString("o", CultureInfo.InvariantCulture);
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
        DataFolder.Write(SideFile, text, byteOrderMark: true);
        if (!SaveFile.HasValidIntegrity(SaveFile.Read(DataFolder.Read(SideFile))))
            throw new InvalidDataException("Save integrity verification failed.");
        // Moved, not copied: that needs no room on a full disk. Between the two moves the load takes the side file.
        if (DataFolder.Exists(fileName) && !keepsBackup) TryBackUp();
        DataFolder.Move(SideFile, fileName);
    }

    /// <summary>Another program may hold the backup. Then the progress is worth more than a copy of the last one.</summary>
    private void TryBackUp()
    {
        try
        {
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
        var (text, energy, dungeons) = ("", Data.energy, Data.dungeons);
        try
        {
            SavePrefs.Try(OwedRewards.ForeseeAll, () => text = SaveFile.Write(Data));
        }
        finally
        {
            (Data.energy, Data.dungeons) = (energy, dungeons);
        }
        return text;
    }

    private void LoadGame()
    {
        Log.Info("[SaveRecovery] Primary save load started.");
        var hadSave = DataFolder.Exists(fileName) || DataFolder.Exists(BackupFile);
        var (data, result) = ReadBestSave();
        var isRepairDue = result is SaveRecoveryResult.RecoveredIntegrityMismatch or SaveRecoveryResult.RecoveredFromBackup;
        _skipBackupForNextSave = isRepairDue;
        data.version = SaveData.CurrentVersion;
        Data = data;
        EnsureRequiredSaveSections();
        BringBackFarDates();
        SavePrefs.Initialize(Data);
        Owned.Load(Data);
        RunLegacyMigrationIfNeeded();
        if (result == SaveRecoveryResult.CreatedNew && Data.legacyKeysMigrated != 0) result = SaveRecoveryResult.RecoveredFromLegacyPlayerPrefs;
        if (isRepairDue)
        {
            if (SaveGame()) Log.Info("[SaveRecovery] Repaired save verified.");
            else Log.Error("[SaveRecovery] Repaired save could not be written; recovery data remains in memory and will be retried.");
        }
        var tag = result == SaveRecoveryResult.RecoveredFromLegacyPlayerPrefs ? "[Migration]" : "[SaveRecovery]";
        Log.Info($"{tag} Result: {result}");
        ReportRecovery(result, hadSave);
        if (showDebugLogs) Log.Info("<color=cyan>Game Loaded and Distributed.</color>");
    }

    /// <summary>
    /// What is newer than the save, else the save, the backup, a new record. A damaged save gives way to a sound backup only where a
    /// whole part of it is gone. Whatever is rejected is kept under another name.
    /// </summary>
    private (SaveData Data, SaveRecoveryResult Result) ReadBestSave()
    {
        var save = TryReadSave(fileName);
        if (TakeNewer(save) is { } newer) return (newer, SaveRecoveryResult.Valid);
        if (save.IsAccepted) return (save.Data!, SaveRecoveryResult.Valid);
        QuarantineSave(fileName, isInUse: save.Data is not null);
        var backup = TryReadSave(BackupFile);
        if (save.Data is not null && !(backup.IsAccepted && SaveFile.HasLostPart(DataFolder.Read(fileName), DataFolder.Read(BackupFile))))
        {
            Log.Warning("[SaveRecovery] Primary save integrity failed but was parseable. Repairing it. Details: " + save.Reason);
            return (save.Data, SaveRecoveryResult.RecoveredIntegrityMismatch);
        }
        if (backup.IsAccepted)
        {
            Log.Warning("[SaveRecovery] Recovered game.save from the last known-good backup.");
            return (backup.Data!, SaveRecoveryResult.RecoveredFromBackup);
        }
        QuarantineSave(BackupFile, isInUse: backup.Data is not null);
        if (backup.Data is not null)
        {
            Log.Warning("[SaveRecovery] Backup integrity failed but was parseable. Repairing it. Details: " + backup.Reason);
            return (backup.Data, SaveRecoveryResult.RecoveredIntegrityMismatch);
        }
        Log.Warning("[Migration] No parseable game.save or backup found. Falling back to legacy PlayerPrefs. Details: " + backup.Reason);
        return (new SaveData(), SaveRecoveryResult.CreatedNew);
    }

    /// <summary>
    /// The side file or the sketch of a program that was killed, if it is newer. Only its record matters: a file that another program
    /// holds may keep it from its place.
    /// </summary>
    private SaveData? TakeNewer(ReadResult save)
    {
        var (newest, file) = (save, "");
        foreach (var left in (string[])[SketchFile, SideFile])
        {
            var read = TryReadSave(left);
            if (read.IsAccepted && (!newest.IsAccepted || NumberOf(read.Data!) >= NumberOf(newest.Data!))) (newest, file) = (read, left);
        }
        if (file.Length == 0) return null;
        try
        {
            if (file == SideFile) DataFolder.Move(SideFile, SketchFile); // the next save begins by writing over the side file
            if (save.IsAccepted) TryBackUp();
            else QuarantineSave(fileName, isInUse: false);
            DataFolder.Move(SketchFile, fileName);
            Log.Info($"[SaveRecovery] Recovered game.save from {file}.");
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[SaveRecovery] {file} is newer than the save and is used, but could not take its place: {error.Message}");
            _isSaveRequested = true;
        }
        return newest.Data;
    }

    private static int NumberOf(SaveData data) =>
        int.TryParse(data.playerPrefs?.Find(static e => e?.key == NumberKey)?.value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number)
            ? number : 0;

    /// <summary>A record whose digest is wrong comes back too, though it is not accepted.</summary>
    private static ReadResult TryReadSave(string file)
    {
        if (!DataFolder.Exists(file)) return new ReadResult(false, null, "File not found: " + DataFolder.PathOf(file));
        try
        {
            var data = SaveFile.Read(DataFolder.Read(file));
            if (data.version > SaveData.CurrentVersion)
                return new ReadResult(false, null, $"Save version {data.version} is newer than supported version {SaveData.CurrentVersion}.");
            return SaveFile.HasValidIntegrity(data)
                ? new ReadResult(true, data, "")
                : new ReadResult(false, data, "Save integrity verification failed.");
        }
        catch (Exception error)
        {
            return new ReadResult(false, null, error.Message);
        }
    }

    /// <summary>Keeps a rejected file, which the next saves would overwrite.</summary>
    private static void QuarantineSave(string file, bool isInUse)
    {
        if (!DataFolder.Exists(file)) return;
        var prefix = file + ".integrity-failed-";
        var kept = prefix + Clock.UtcNow.ToString("yyyyMMdd_HHmmss_fff", CultureInfo.InvariantCulture);
        try
        {
            try
            {
                DataFolder.Copy(file, kept);
            }
            catch (Exception) when (!isInUse)
            {
                DataFolder.Move(file, kept); // needs no room on a full disk
            }
            Log.Warning("[SaveRecovery] Quarantined rejected save: " + DataFolder.PathOf(kept));
        }
        catch (Exception error)
        {
            Log.Error("[SaveRecovery] Could not quarantine rejected save: " + error.Message);
        }
        TrimQuarantinedSaves(prefix);
    }

    private static void TrimQuarantinedSaves(string prefix)
    {
        foreach (var old in DataFolder.List(prefix + "*").SkipLast(KeptQuarantineCopies)) TryDelete(old);
    }

    private void RunLegacyMigrationIfNeeded()
    {
        if (Data.legacyMigrationCompleted)
        {
            if (showDebugLogs) Log.Info($"[Migration] Already completed. Previously migrated keys: {Data.legacyKeysMigrated}.");
            return;
        }
        Log.Info("[Migration] Legacy PlayerPrefs migration started.");
        var report = SavePrefs.MigrateKnownLegacyKeys();
        Data.legacyKeysMigrated = report.imported;
        Log.Info($"[Migration] Legacy keys found: {report.found}; imported: {report.imported}.");
        Data.legacyMigrationCompleted = true;
        if (SaveGame())
        {
            Log.Info("[Migration] Migration save verified; imported legacy keys were cleaned up.");
            return;
        }
        Data.legacyMigrationCompleted = false;
        Log.Error("[Migration] Migration save failed; legacy PlayerPrefs were retained for retry.");
    }
}
