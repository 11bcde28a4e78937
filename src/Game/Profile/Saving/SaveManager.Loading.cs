using System.Globalization;

namespace Korvane.Game.Profile;

// Which of the files counts at the start, and what becomes of the others.
public partial class SaveManager
{
    private enum SaveRecoveryResult { Valid, RecoveredIntegrityMismatch, RecoveredFromBackup, RecoveredFromLegacyPlayerPrefs, CreatedNew }

    private readonly record struct ReadResult(bool IsAccepted, SaveData? Data, string Reason);

    public const string DefaultFile = "game.save";
    private const int KeptQuarantineCopies = 3;

    /// <summary>
    /// A file of the save that cannot be read now, since another program or another user has it. Null if there is none, or only a backup that
    /// nobody needs.
    /// </summary>
    public static string? FindHeldFile()
    {
        string[] files = [DefaultFile, DefaultFile + Side, DefaultFile + Sketched];
        return Array.Find(files, static f => !IsFree(f)) ?? (IsFree(DefaultFile + Backup) || files.Any(IsSound) ? null : DefaultFile + Backup);
    }

    private static bool IsFree(string file)
    {
        try
        {
            // To open it is not enough: of a synchronised file only the name may be here.
            if (DataFolder.Exists(file)) DataFolder.Read(file);
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private void LoadGame()
    {
        Log.Info("[SaveRecovery] Primary save load started.");
        if (FindHeldFile() is { } held) throw new IOException($"{held} cannot be read. Nothing will be saved.");
        var hadSave = DataFolder.Exists(fileName) || DataFolder.Exists(BackupFile);
        var (data, result) = ReadBestSave();
        var isRepairDue = result is SaveRecoveryResult.RecoveredIntegrityMismatch or SaveRecoveryResult.RecoveredFromBackup;
        _skipBackupForNextSave = isRepairDue;
        data.version = SaveData.CurrentVersion;
        Data = data;
        EnsureRequiredSaveSections();
        SavePrefs.Initialize(Data);
        BringBackFarDates();
        Owned.Load(Data);
        HasLoaded = true;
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

    /// <summary>
    /// A record whose digest is wrong comes back too, though it is not accepted. A file that may not be read just now, as another program
    /// holds it, throws: it says nothing about what is in it.
    /// </summary>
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
        catch (Exception error) when (error is not (IOException or UnauthorizedAccessException))
        {
            return new ReadResult(false, null, error.Message);
        }
    }

    private static bool IsSound(string file)
    {
        try
        {
            return TryReadSave(file).IsAccepted;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return false;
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
