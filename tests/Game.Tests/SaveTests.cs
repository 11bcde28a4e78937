/*
 * Puts the save system, the settings store and the features built on them through damaged and
 * locked files, kills, full or slow disks and wrong clocks, and checks which progress comes back.
 * A test usually plays to a known state, spoils something in DataFolder, starts again through
 * TestWorld and compares what was loaded. Damage changes the JSON inside a save through Rewrite,
 * which undoes and redoes the file format with a key derived once from a freshly written save.
 * Much of the state is static (SaveManager.Instance, Clock.Source, DataFolder.WaitForDisk,
 * SaveManager.WritesBeside), so tests that swap the disk hook or turn on background writing put
 * both back in a finally block.
 */
using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json.Nodes;

namespace Korvane.Tests;

/// <summary>
/// xUnit makes a new instance for each test case and disposes it afterwards, so a case gets its own
/// TestWorld. Cases of one class run one after the other, which the shared static state depends on.
/// </summary>
public sealed class SaveTests : IDisposable
{
    /// <summary>
    /// The constant File hides the class of the same name, which is why the code below spells out
    /// System.IO.File. They are constants so that InlineData can use them.
    /// </summary>
    private const string File = "game.save", Backup = "game.save.bak", SideFile = "game.save.tmp", Sketch = "game.save.sketch";
    private readonly TestWorld _world = new();

    public void Dispose() => _world.Dispose();

    /// <summary>Two saves: chapter 5 in the backup, chapter 6 in the file.</summary>
    private static void PlayToChapterSix()
    {
        // The second save pushes the first into the backup, which leaves 5 there and 6 in the
        // file. The "pieces" text is set before both saves, so either file can be used for the
        // damaged list cases.
        var manager = TestWorld.LoadSave();
        SaveLoadManager.SetChapter(5);
        SavePrefs.SetString("pieces", "{\"list\":[{\"name\":\"Crown\"}]}");
        manager.SaveGame();
        SaveLoadManager.SetChapter(6);
        manager.SaveGame();
    }

    /// <summary>
    /// A name without a case, such as "intact", changes nothing. Except for "missing", the file
    /// must exist, because its text is read before the switch.
    /// </summary>
    private static void Damage(string file, string how)
    {
        var path = DataFolder.PathOf(file);
        var text = how == "missing" ? "" : System.IO.File.ReadAllText(path);
        switch (how)
        {
            case "missing": System.IO.File.Delete(path); break;
            case "empty": System.IO.File.WriteAllText(path, ""); break;
            case "truncated": System.IO.File.WriteAllText(path, text[..(text.Length / 2)]); break;
            case "zeros": System.IO.File.WriteAllBytes(path, new byte[500]); break;
            case "newer": Rewrite(file, json => json.Replace("\"version\": 2", "\"version\": 3")); break;
            // Still well-formed JSON with plausible values, so only the digest can tell that
            // something changed.
            case "altered": Rewrite(file, json => json.Replace("\"heroStage\": 1", "\"heroStage\": 9")); break;
            // 99999999999 is beyond the 2147483647 an Int32 can hold. The theory below still
            // expects chapter 6 from this file, so one impossible number must not cost the rest of
            // the save.
            case "too large": Rewrite(file, json => json.Replace("\"energy\": 0", "\"energy\": 99999999999")); break;
            case "no section": Rewrite(file, json => json.Replace("\"dungeons\": []", "\"dungeons\": 5")); break;
            case "renamed section": Rewrite(file, json => json.Replace("\"playerPrefs\"", "\"playerPrefr\"")); break;
            // One flipped bit each
            case "cut list": Rewrite(file, json => json.Replace("{\\\"name\\\":", "{\\\"name\\\"{")); break;
            // The list is JSON kept as a string inside the outer JSON, hence the escaped quotes.
            // The outer document still parses after this change; the harm shows only when the
            // inner text is examined. The letters t (0x74) and u (0x75) differ in one bit.
            case "renamed list": Rewrite(file, json => json.Replace("{\\\"list\\\":", "{\\\"lisu\\\":")); break;
            case "lost list": Rewrite(file, json => json.Replace("\"pieces\"", "\"piecer\"")); break;
            // The searched text is 14 characters long and the SHA-256 digest after it has 64 hex
            // digits, so the second part resumes at 14 + 64 = 78. What remains is an empty
            // "integrity" value, which the theory expects to load as Valid.
            case "no digest": Rewrite(file, json => json[..(json.IndexOf("\"integrity\": \"", StringComparison.Ordinal) + 14)]
                + json[(json.IndexOf("\"integrity\": \"", StringComparison.Ordinal) + 78)..]); break;
            case "null": Rewrite(file, _ => "null"); break;
            // Parses, but has null entries, a null section and a negative version, and no digest
            // to contradict it. The expected outcome is a Valid start at chapter 0, even with an
            // intact backup beside it.
            case "nonsense": Rewrite(file, _ => "{\"playerPrefs\":[null,{\"value\":null}],\"shop\":null,\"version\":-4}"); break;
        }
    }

    // The format by itself: Base64 of text XORed with the key, which any known plain text gives away.
    private static void Rewrite(string file, Func<string, string> change)
    {
        // The digest is not computed again, so a changed text no longer matches the one it
        // carries. ReadAllText strips the byte order mark that the game writes, and WriteAllText
        // puts none back, so loading has to manage without it.
        var path = DataFolder.PathOf(file);
        System.IO.File.WriteAllText(path, Scramble(change(Unscramble(System.IO.File.ReadAllText(path)))));
    }

    /// <summary>
    /// XOR with known text gives the key back: if s = p ^ k, then p ^ s = k. The 16 known
    /// characters cover one full period of the key, so an empty SaveData is enough.
    /// </summary>
    private static readonly string Key = FindKey();
    private static string FindKey()
    {
        var text = Encoding.UTF8.GetString(Convert.FromBase64String(SaveFile.Write(new SaveData())));
        // It begins with the same 16 units in every save.
        return string.Concat("{\n  \"lastSaveDat".Select((c, i) => (char)(c ^ text[i])));
    }

    /// <summary>
    /// Applying Xor twice restores the text, so one method serves both directions. It works on
    /// UTF-16 units before the UTF-8 step, so Unscramble has to decode UTF-8 first and XOR
    /// afterwards.
    /// </summary>
    private static string Xor(string text) => string.Concat(text.Select((c, i) => (char)(c ^ Key[i % 16])));
    private static string Unscramble(string text) => Xor(Encoding.UTF8.GetString(Convert.FromBase64String(text)));
    private static string Scramble(string json) => Convert.ToBase64String(Encoding.UTF8.GetBytes(Xor(json)));

    /// <summary>
    /// The rows rank the candidates. A file that fails only its digest still wins with chapter 6,
    /// while one with broken structure, a broken list or a newer version gives way to an intact
    /// backup with chapter 5. If the backup is gone, the file with the cut list is used after all,
    /// and if neither can be read the game starts at chapter 0.
    /// </summary>
    [Theory]
    [InlineData("intact", "intact", 6, "Valid")]
    [InlineData("no digest", "intact", 6, "Valid")]
    [InlineData("altered", "intact", 6, "RecoveredIntegrityMismatch")]
    [InlineData("too large", "intact", 6, "RecoveredIntegrityMismatch")]
    [InlineData("no section", "intact", 5, "RecoveredFromBackup")]
    [InlineData("renamed section", "intact", 5, "RecoveredFromBackup")]
    [InlineData("cut list", "intact", 5, "RecoveredFromBackup")]
    [InlineData("renamed list", "intact", 5, "RecoveredFromBackup")]
    [InlineData("lost list", "intact", 5, "RecoveredFromBackup")]
    [InlineData("cut list", "missing", 6, "RecoveredIntegrityMismatch")]
    [InlineData("missing", "intact", 5, "RecoveredFromBackup")]
    [InlineData("empty", "intact", 5, "RecoveredFromBackup")]
    [InlineData("truncated", "intact", 5, "RecoveredFromBackup")]
    [InlineData("zeros", "intact", 5, "RecoveredFromBackup")]
    [InlineData("null", "intact", 5, "RecoveredFromBackup")]
    [InlineData("newer", "intact", 5, "RecoveredFromBackup")]
    [InlineData("truncated", "altered", 5, "RecoveredIntegrityMismatch")]
    [InlineData("truncated", "truncated", 0, "CreatedNew")]
    [InlineData("newer", "newer", 0, "CreatedNew")]
    [InlineData("missing", "missing", 0, "CreatedNew")]
    [InlineData("nonsense", "intact", 0, "Valid")]
    public void What_can_be_read_is_loaded_and_nothing_else_is_lost(string file, string backup, int chapter, string result)
    {
        PlayToChapterSix();
        Damage(File, file);
        Damage(Backup, backup);
        // Taken before the start, since starting may replace the files. Rows that expect Valid
        // reject nothing, and a missing file has no text to keep.
        var rejected = new[] { (File, file), (Backup, backup) }
            .Where(f => result != "Valid" && f.Item2 != "intact" && DataFolder.Exists(f.Item1)).Select(f => DataFolder.Read(f.Item1)).ToList();

        var manager = TestWorld.KillAndLoadSave();
        Assert.Contains($"[SaveRecovery] Result: {result}", _world.Log);
        Assert.Equal(chapter, SaveLoadManager.GetChapter());

        // The player goes on: whatever was rejected must still lie there, and the next start find a sound file.
        for (var i = 0; i < 3; i++)
        {
            // Three saves are more than the file and its backup can hold between them, so a
            // rejected text can survive only in a separate copy. The last round stores 20 + 2 =
            // 22, the chapter checked at the end.
            SaveLoadManager.SetChapter(20 + i);
            Assert.True(manager.SaveGame());
        }
        var kept = DataFolder.List("*.integrity-failed-*").Select(DataFolder.Read).ToList();
        Assert.All(rejected, text => Assert.Contains(text, kept));
        // Without this, a Valid line from the first start would satisfy the check on the second
        // one.
        _world.Log.Clear();
        TestWorld.KillAndLoadSave();
        Assert.Contains("[SaveRecovery] Result: Valid", _world.Log);
        Assert.Equal(22, SaveLoadManager.GetChapter());
    }

    /// <summary>As a virus scanner does. Nothing is known about what is in the file, so nothing may take its place.</summary>
    [Theory]
    [InlineData(File)]
    [InlineData(SideFile)]
    [InlineData(Sketch)]
    public void A_start_that_cannot_read_a_file_leaves_all_of_them_as_they_are(string held)
    {
        // The side file and the sketch are created too, so that a start which tidies up or
        // replaces either of them shows in the comparison.
        PlayToChapterSix();
        DataFolder.Copy(File, SideFile);
        DataFolder.Copy(File, Sketch);
        PlatformPrefs.Set("window", "wide");
        Dictionary<string, string> Files() => DataFolder.List("*").ToDictionary(static f => f, DataFolder.Read);
        // Reading fails while a file is held, so the contents are taken before the hold and
        // compared after it has ended.
        var before = Files();
        using (Hold(held))
        {
            Assert.Equal(held, SaveManager.FindHeldFile());
            var manager = TestWorld.KillAndLoadSave();
            Assert.False(manager.HasLoaded);
            // Neither explicit saves, nor 30 seconds of possible retries, nor quitting may write.
            // Chapter 0 would give itself away, as the last start must find 6.
            for (var i = 0; i < 3; i++)
            {
                SaveLoadManager.SetChapter(0);
                Assert.False(manager.SaveGame());
                Loop.Run(10f);
            }
            Loop.Shutdown();
        }
        Assert.Null(SaveManager.FindHeldFile());
        Assert.Equal(before, Files());
        TestWorld.KillAndLoadSave();
        Assert.Equal(6, SaveLoadManager.GetChapter());
    }

    [Fact]
    public void A_backup_that_cannot_be_read_is_missed_only_by_a_damaged_save()
    {
        PlayToChapterSix();
        var (save, backup) = (DataFolder.Read(File), DataFolder.Read(Backup));
        using (Hold(Backup))
        {
            // Only while the save itself is damaged is the backup needed, and only then does
            // FindHeldFile name it. Once the good text is back, the start goes ahead with the
            // backup still locked.
            Damage(File, "truncated");
            Assert.Equal(Backup, SaveManager.FindHeldFile());
            DataFolder.Write(File, save);
            var manager = TestWorld.KillAndLoadSave();
            for (var i = 7; i < 10; i++)
            {
                SaveLoadManager.SetChapter(i);
                Assert.True(manager.SaveGame());
            }
        }
        // Three saves succeeded during the hold, yet the backup is still the old one: a locked
        // backup is skipped and does not stop a save.
        Assert.Equal(backup, DataFolder.Read(Backup));
        TestWorld.KillAndLoadSave();
        Assert.Equal(9, SaveLoadManager.GetChapter());
    }

    [Theory]
    [InlineData("settings.json", false)]
    [InlineData("settings.json", true)]
    [InlineData("settings.json.new", false)] // it can be read, but not written
    [InlineData("settings.json.new", true)]
    public void The_last_setting_is_written_when_its_file_is_free_again(string held, bool quits)
    {
        PlatformPrefs.Set("sound", "on");
        PlatformPrefs.Forget();
        // The lock covers only this one Set. The value must therefore wait in memory and be
        // written later, either by the running loop or on quitting.
        using (Hold(held)) PlatformPrefs.Set("sound", "off");
        if (quits) Loop.Shutdown();
        else Loop.Run(4f);
        PlatformPrefs.Forget();
        Assert.Equal("off", PlatformPrefs.Get("sound"));
    }

    /// <summary>
    /// FileShare.None makes other attempts to open the file fail until the stream is disposed, so
    /// callers wrap it in using. OpenOrCreate leaves an empty file if there was none, as can happen
    /// with settings.json.new.
    /// </summary>
    private static FileStream Hold(string file) =>
        System.IO.File.Open(DataFolder.PathOf(file), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);

    [Fact]
    public void Settings_that_could_not_be_read_for_a_moment_are_not_lost()
    {
        PlatformPrefs.Set("window", "wide");
        PlatformPrefs.Set("sound", "on");
        PlatformPrefs.Forget();
        using (Hold("settings.json"))
            PlatformPrefs.Set("sound", "off");
        // This Set finds the file free again. It has to write "language" together with "sound"
        // from memory and "window" from the disk; writing only what is in memory would lose
        // "window".
        PlatformPrefs.Set("language", "en");
        PlatformPrefs.Forget();
        Assert.Equal(("wide", "off", "en"), (PlatformPrefs.Get("window"), PlatformPrefs.Get("sound"), PlatformPrefs.Get("language")));
    }

    [Fact]
    public void A_newer_save_is_kept_also_when_there_is_no_room_for_a_copy()
    {
        PlayToChapterSix();
        Damage(File, "newer");
        var newer = DataFolder.Read(File);
        // The date stands still, so the name of the copy is known; a folder in its way fails like a full disk does.
        Directory.CreateDirectory(DataFolder.PathOf(File + ".integrity-failed-20310520_120000_000.part"));
        var manager = TestWorld.KillAndLoadSave();
        // Two saves are enough to push the newer text out of both the file and the backup, so it
        // has to be found under a copy's name although the first choice of name is blocked.
        Assert.True(manager.SaveGame() && manager.SaveGame());
        Assert.Contains(newer, DataFolder.List(File + ".integrity-failed-*").Where(DataFolder.Exists).Select(DataFolder.Read));
    }

    [Fact]
    public void A_finished_side_file_counts_when_the_save_is_gone()
    {
        PlayToChapterSix();
        // The backup with chapter 5 is still there, so loading 6 shows that a complete side file
        // ranks above it.
        DataFolder.Move(File, SideFile);
        TestWorld.KillAndLoadSave();
        Assert.Equal(6, SaveLoadManager.GetChapter());
    }

    /// <summary>In a fight rewards never stop flying, so the save itself has to wait.</summary>
    [Theory]
    [InlineData("intact", 7)]
    [InlineData("truncated", 6)]
    public void What_a_batch_holds_back_survives_a_killed_program(string sketch, int chapter)
    {
        PlayToChapterSix();
        SaveManager.Instance!.BeginMutationSaveBatch();
        SaveLoadManager.SetChapter(7);
        // The batch keeps the save waiting, so after this moment chapter 7 is only in the sketch.
        // With the sketch cut in half, the start has to fall back to 6 from the file.
        Loop.Run(0.1f);
        Damage(Sketch, sketch);
        DataFolder.Write(SideFile, "the beginning of"); // a save that was under way
        TestWorld.KillAndLoadSave();
        Assert.Equal(chapter, SaveLoadManager.GetChapter());
        // Saving and starting again must give the same chapter, so neither the sketch nor the
        // unfinished side file may come back and override the new save.
        Assert.True(SaveManager.Instance!.SaveGame());
        TestWorld.KillAndLoadSave();
        Assert.Equal(chapter, SaveLoadManager.GetChapter());
    }

    [Fact]
    public void A_repair_does_not_overwrite_the_last_good_backup()
    {
        PlayToChapterSix();
        var good = DataFolder.Read(Backup);
        // The file still loads, but with a wrong digest. Rotating it into the backup during the
        // repair would replace the last text whose digest matches.
        Damage(File, "altered");
        TestWorld.KillAndLoadSave();
        Assert.Equal(good, DataFolder.Read(Backup));
    }

    [Fact]
    public void Only_the_three_newest_copies_of_a_rejected_file_stay()
    {
        PlayToChapterSix();
        for (var second = 0; second < 5; second++)
        {
            // Declared inside the loop so that each lambda keeps its own second, which also gives
            // the copies different names. Damage reads the file before cutting it, so every start
            // has to leave a file behind for the next round.
            var now = new DateTimeOffset(2031, 1, 1, 0, 0, second, TimeSpan.Zero);
            Clock.Source = () => now;
            Damage(File, "truncated");
            TestWorld.KillAndLoadSave();
        }
        // The last six characters are the seconds and milliseconds: a name ending in 000002_000
        // gives "02_000". Of the seconds 0 to 4, the copies from 0 and 1 must be gone.
        Assert.Equal(["02_000", "03_000", "04_000"], DataFolder.List(File + ".integrity-failed-*").Select(f => f[^6..]));
    }

    [Fact]
    public void The_file_can_be_read_by_its_format_alone()
    {
        var manager = TestWorld.LoadSave();
        // A name that holds half an emoji, and a date that must stay as it is written.
        SavePrefs.SetString("name", "Zoë \ud83d 漢 \ud83e\udd4a");
        SavePrefs.SetString("date", "2030-01-02T03:04:05.1234567+02:00");
        Owned.Pets.Pets[0].Set(level: 3, copies: 0);
        Clock.Source = static () => new DateTimeOffset(2031, 5, 20, 23, 0, 0, TimeSpan.FromHours(14));
        manager.SaveGame();

        var bytes = System.IO.File.ReadAllBytes(DataFolder.PathOf(File));
        Assert.Equal([0xEF, 0xBB, 0xBF], bytes[..3]);
        // GetString would keep the byte order mark as a character, and Base64 decoding would fail
        // on it, so the first three bytes are skipped.
        var json = Unscramble(Encoding.UTF8.GetString(bytes[3..]));
        var record = JsonNode.Parse(json)!.AsObject();
        // The order matters: FindKey relies on "lastSaveDate" being the first name in the text.
        Assert.Equal(["lastSaveDate", "version", "integrity", "legacyMigrationCompleted", "legacyKeysMigrated", "shop", "playerPrefs"],
            record.Select(p => p.Key).Take(7));
        Assert.Equal("2031-05-20T23:00:00.0000000+14:00", (string)record["lastSaveDate"]!);
        Assert.Equal(2, (int)record["version"]!);
        Assert.Equal(3, (int)record["skillSaveDatas"]![0]!["level"]!);
        Assert.Equal("2030-01-02T03:04:05.1234567+02:00", (string)record["playerPrefs"]!.AsArray().Single(e => (string)e!["key"]! == "date")!["value"]!);
        var digest = (string)record["integrity"]!;
        // The digest covers the UTF-8 text of the JSON with its own place left empty, as it cannot
        // include itself. Changing the layout or the order of fields therefore changes it as well.
        Assert.Equal(digest, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(json.Replace(digest, "")))));

        TestWorld.KillAndLoadSave();
        // A lone surrogate cannot be expressed in UTF-8 and returns as U+FFFD, while the complete
        // pair survives.
        Assert.Equal("Zoë \ufffd 漢 \ud83e\udd4a", SavePrefs.GetString("name"));
    }

    [Fact]
    public void A_frame_or_a_batch_writes_once()
    {
        var manager = TestWorld.LoadSave();
        int Saves() => _world.Log.Count(l => l.Contains("Game Saved:", StringComparison.Ordinal));
        var before = Saves();
        SavePrefs.SetInt("a", 1);
        SavePrefs.SetInt("b", 1);
        Assert.Equal(before, Saves());
        Loop.Run(0.1f);
        Assert.Equal(before + 1, Saves());

        // An End without a Begin must not count below zero. Otherwise the depth would go -1, 0, 1,
        // and the first End further down would already bring it to 0 and release the save too
        // early.
        manager.EndMutationSaveBatch();
        manager.BeginMutationSaveBatch();
        manager.BeginMutationSaveBatch();
        SavePrefs.SetInt("a", 2);
        Loop.Run(0.1f);
        manager.EndMutationSaveBatch();
        Loop.Run(0.1f);
        Assert.Equal(before + 1, Saves());
        manager.EndMutationSaveBatch();
        Loop.Run(0.1f);
        Assert.Equal(before + 2, Saves());
    }

    private sealed class Section(bool failsToLoad = false) : ISaveable
    {
        public int Loads, Saves;

        public void OnLoad(SaveData data)
        {
            Loads++;
            if (failsToLoad) throw new InvalidDataException("broken");
        }

        public void OnSave(SaveData data)
        {
            Saves++;
            data.piggyBankUsedEnergy = 99;
        }
    }

    [Fact]
    public void A_section_is_written_only_by_an_owner_that_has_loaded_it()
    {
        var manager = TestWorld.LoadSave();
        manager.Data.piggyBankUsedEnergy = 7;
        var broken = new Section(failsToLoad: true);
        // Registering loads the section at once, and the exception reaches the caller. The owner
        // must not stay registered, or the next save would replace the 7 with its 99.
        Assert.Throws<InvalidDataException>(() => manager.Register(broken));
        manager.SaveGame();
        Assert.Equal(7, manager.Data.piggyBankUsedEnergy);

        var sound = new Section();
        manager.Register(sound);
        // The second registration must have no effect, so that one load and one save are counted.
        manager.Register(sound);
        manager.SaveGame();
        Assert.Equal((1, 1, 99), (sound.Loads, sound.Saves, manager.Data.piggyBankUsedEnergy));

        // It leaves with its scene, and takes nothing along that no save has asked for yet.
        manager.Data.piggyBankUsedEnergy = 0;
        // The zero makes the write visible: 99 can only return through an OnSave that Unregister
        // calls, without a save having been asked for.
        manager.Unregister(sound);
        manager.Unregister(broken);
        Assert.Equal(99, manager.Data.piggyBankUsedEnergy);
    }

    /// <summary>
    /// The clock of these tests stands at 2031-05-20. A date 5 days ahead is kept, one 300 days
    /// ahead (2032-03-15) is replaced by today, and text that is no date passes through unchanged.
    /// </summary>
    [Theory]
    [InlineData("2031-05-19", "2031-05-19")]
    [InlineData("2031-05-25", "2031-05-25")] // the clock was set back by some days
    [InlineData("2032-03-15", "2031-05-20")]
    [InlineData("2046-01-01", "2031-05-20")]
    [InlineData("9999-12-31", "2031-05-20")]
    [InlineData("soon", "soon")]
    public void A_clock_that_was_far_ahead_holds_nothing_back(string saved, string loaded)
    {
        var manager = TestWorld.LoadSave();
        manager.Data.lastTicketResetDate = manager.Data.chainOfferLastResetDate = manager.Data.eventPassLastResetDate = saved;
        manager.SaveGame();
        var data = TestWorld.KillAndLoadSave().Data;
        Assert.Equal((loaded, loaded, loaded), (data.lastTicketResetDate, data.chainOfferLastResetDate, data.eventPassLastResetDate));
    }

    /// <summary>
    /// The numbers are days relative to the purchase on 20 May. However far back the clock was, the
    /// pass must still run on day 2 and be over on day 3.
    /// </summary>
    [Theory]
    [InlineData(-8)]
    [InlineData(-400)]
    [InlineData(-9, -40, -300)]
    [InlineData(-30, 0, -8, 1, -100)]
    public void A_clock_that_was_behind_ends_no_bought_pass(params int[] days)
    {
        StartOn(0).ActivatePass();
        Loop.Run(0.1f);
        foreach (var day in days) StartOn(day);
        // No restart here: the running controller has to cope with the jump to day 2 by itself
        // before the next start is checked.
        Clock.Source = static () => new DateTimeOffset(2031, 5, 22, 12, 0, 0, TimeSpan.Zero); // it is set right while the game runs
        Loop.Run(0.1f);
        Assert.True(EventPassController.Instance!.IsPassActive);
        Assert.True(StartOn(2).IsPassActive);
        Assert.False(StartOn(3).IsPassActive);
    }

    [Theory]
    [InlineData(3, 1)]
    [InlineData(400, 1)]
    [InlineData(4, 4, 1, 4, 1)] // twice on the first day, and again
    [InlineData(2, 5, 2)]
    public void A_clock_that_was_ahead_for_one_start_ends_no_bought_pass(params int[] days)
    {
        StartOn(0).ActivatePass();
        Loop.Run(0.1f);
        // A start that is too late keeps the pass, even 400 days ahead, but must not move its end:
        // after a normal day 2 it is over on day 3.
        foreach (var day in days) Assert.True(StartOn(day).IsPassActive);
        StartOn(2);
        Assert.False(StartOn(3).IsPassActive);
    }

    [Fact]
    public void Who_comes_back_after_the_end_has_his_pass_for_that_day()
    {
        StartOn(0).ActivatePass();
        Loop.Run(0.1f);
        // Day 30 is the first start since the purchase, so the pass is granted for that day
        // although its normal time is long over. The day after, it has ended.
        Assert.True(StartOn(30).IsPassActive);
        Assert.False(StartOn(31).IsPassActive);
    }

    /// <summary>
    /// Moves the clock before restarting, because the start itself judges the date, and then saves
    /// so that the next start sees what this one decided. Callers should use the returned
    /// controller, which belongs to the new start.
    /// </summary>
    private static EventPassController StartOn(int day)
    {
        Clock.Source = () => new DateTimeOffset(2031, 5, 20, 12, 0, 0, TimeSpan.Zero).AddDays(day);
        TestWorld.Restart();
        SaveManager.Instance!.SaveGame();
        return EventPassController.Instance!;
    }

    [Fact]
    public void A_start_with_a_dead_battery_takes_no_saved_date_for_wrong()
    {
        TestWorld.LoadSave().Data.eventPassLastResetDate = "2031-05-10";
        SaveManager.Instance!.SaveGame();
        // With the clock in 2001 the saved date lies about thirty years ahead, far beyond what the
        // rule for future dates accepts. Here the clock is the one that is wrong, so the date must
        // stay.
        Clock.Source = static () => new DateTimeOffset(2001, 1, 1, 0, 0, 0, TimeSpan.Zero);
        Assert.Equal("2031-05-10", TestWorld.KillAndLoadSave().Data.eventPassLastResetDate);
    }

    [Fact]
    public void A_reward_on_its_way_survives_a_killed_program_and_is_paid_once()
    {
        TestWorld.LoadSave();
        new SceneObject("wallet").Add<CurrenciesHandler>();
        new CurrencyReward { targetCurrency = CurrencyTypes.Gem }.Grant(50);
        Loop.Run(0.1f);
        // Captured while the reward is still flying: the balance is 0, but the debt must already
        // be in this text. Loading the later state must give 50 and not 100, and loading this one
        // must also give 50.
        var killed = DataFolder.Read(File);
        Assert.Equal(0f, SaveLoadManager.GetCurrency("Gem"));
        Loop.Run(10f);

        TestWorld.KillAndLoadSave();
        Assert.Equal(50f, SaveLoadManager.GetCurrency("Gem"));
        DataFolder.Write(File, killed);
        TestWorld.KillAndLoadSave();
        Assert.Equal(50f, SaveLoadManager.GetCurrency("Gem"));
    }

    [Fact]
    public void What_is_owed_and_what_others_write_last_is_in_the_save_after_quitting()
    {
        TestWorld.LoadSave();
        new SceneObject("late").Add<LateWriter>();
        var money = 0f;
        void Credit(float part) => SavePrefs.SetFloat("money", money += part);
        var arrived = OwedRewards.Add(10f, Credit);
        var flying = OwedRewards.Add(5f, Credit);
        OwedRewards.Add(100f, Credit).Cancel();
        arrived.PayRest();
        // An open batch normally holds saves back, but quitting has to write anyway. The shutdown
        // also pays the 5 still flying, so 10 + 5 = 15 is stored, without the cancelled 100 or a
        // second payment from the late PayRest.
        SaveManager.Instance!.BeginMutationSaveBatch();
        Loop.Shutdown();
        flying.PayRest();

        TestWorld.KillAndLoadSave();
        Assert.Equal(15f, SavePrefs.GetFloat("money"));
        Assert.Equal(1, SavePrefs.GetInt("late"));
    }

    private sealed class LateWriter : Component
    {
        /// <summary>
        /// Runs during the shutdown, so the final save has to come after the components are
        /// destroyed.
        /// </summary>
        protected override void OnDestroy() => SavePrefs.SetInt("late", 1);
    }

    [Fact]
    public void A_save_that_cannot_be_written_changes_nothing_and_the_next_one_works()
    {
        PlayToChapterSix();
        // A folder in the way fails like a full disk does.
        Directory.CreateDirectory(DataFolder.PathOf(SideFile));
        SaveLoadManager.SetChapter(7);
        Assert.False(SaveManager.Instance!.SaveGame());
        Assert.Contains(_world.Log, l => l.StartsWith("error: Save failed: ", StringComparison.Ordinal));
        Directory.Delete(DataFolder.PathOf(SideFile));
        // Nothing asks for a save after the failure, so chapter 7 can reach the disk only through
        // the automatic retry.
        Loop.Run(20f); // it tries again by itself
        TestWorld.KillAndLoadSave();
        Assert.Equal(7, SaveLoadManager.GetChapter());
    }

    [Fact]
    public void A_disk_that_fills_up_keeps_the_newest_progress()
    {
        PlayToChapterSix();
        SaveManager.Instance!.BeginMutationSaveBatch();
        SaveLoadManager.SetChapter(7);
        Loop.Run(0.1f);
        static long Used() => DataFolder.List("game.save*").Sum(static file => new FileInfo(DataFolder.PathOf(file)).Length);
        // The save, its backup and the sketch are already there. A fourth file of similar size
        // would bring the total to about 1.33 times, above the 1.1 allowed, so SaveGame has to get
        // by with less room. The limit is fixed here, while Used is measured again at each wait.
        var (wait, room) = (DataFolder.WaitForDisk, 1.1f * Used());
        try
        {
            DataFolder.WaitForDisk = _ =>
            {
                if (Used() > room) throw new IOException("The disk is full.");
            };
            Assert.True(SaveManager.Instance.SaveGame());
            Directory.CreateDirectory(DataFolder.PathOf(Sketch + ".part")); // no room for a sketch either
            SaveLoadManager.SetChapter(8);
            Loop.Run(1.5f);
        }
        finally
        {
            DataFolder.WaitForDisk = wait;
        }
        TestWorld.KillAndLoadSave();
        Assert.Equal(8, SaveLoadManager.GetChapter());
    }

    [Fact]
    public void A_backup_that_cannot_be_replaced_does_not_hold_up_the_save()
    {
        PlayToChapterSix();
        // A folder cannot be created while a file has that name, so the file goes first.
        DataFolder.Delete(Backup);
        Directory.CreateDirectory(DataFolder.PathOf(Backup));
        SaveLoadManager.SetChapter(7);
        Assert.True(SaveManager.Instance!.SaveGame());
        TestWorld.KillAndLoadSave();
        Assert.Equal(7, SaveLoadManager.GetChapter());
    }

    /// <summary>A folder under the name of a file keeps every other from its place, as a scanner or a backup program does.</summary>
    [Theory]
    [InlineData(File)]
    [InlineData(Backup)]
    public void What_a_killed_program_left_counts_also_when_it_cannot_be_moved(string blocked)
    {
        PlayToChapterSix();
        DataFolder.Delete(blocked);
        Directory.CreateDirectory(DataFolder.PathOf(blocked));
        for (var chapter = 7; chapter < 10; chapter++)
        {
            // The batch leaves only the sketch to carry the chapter over the kill. Three rounds
            // check that a newer sketch wins each time over what the earlier rounds left behind.
            SaveManager.Instance!.BeginMutationSaveBatch();
            SaveLoadManager.SetChapter(chapter);
            Loop.Run(1.5f);
            TestWorld.KillAndLoadSave();
            Assert.Equal(chapter, SaveLoadManager.GetChapter());
            Loop.Run(1.5f); // it tries to save at once
        }
        Directory.Delete(DataFolder.PathOf(blocked));
        Loop.Run(20f);
        // Once the way is clear, the retry must move the progress into the save and remove the
        // sketch, so that no stale one remains.
        Assert.True(DataFolder.Exists(File) && !DataFolder.Exists(Sketch));
        TestWorld.KillAndLoadSave();
        Assert.Equal(9, SaveLoadManager.GetChapter());
    }

    [Fact]
    public void What_happens_while_a_slow_disk_writes_survives_a_kill()
    {
        PlayToChapterSix();
        var (wait, killed) = (DataFolder.WaitForDisk, Path.Combine(DataFolder.Root, "killed"));
        using var disk = new ManualResetEventSlim();
        SaveManager.WritesBeside = true;
        try
        {
            // The writer stops here until the event is set, so the save with chapter 7 stays
            // unfinished while the game goes on to chapter 8.
            DataFolder.WaitForDisk = _ => disk.Wait();
            SaveLoadManager.SetChapter(7);
            Loop.Run(0.02f);
            SaveLoadManager.SetChapter(8);
            Loop.Run(1.5f);
            Directory.CreateDirectory(killed);
            // Freezes the disk as a kill at this moment would leave it. The real files are
            // completed later, so they are deleted and these copies are moved into their place
            // before the start.
            foreach (var file in DataFolder.List("game.save*")) System.IO.File.Copy(DataFolder.PathOf(file), Path.Combine(killed, file));
        }
        finally
        {
            disk.Set();
            (SaveManager.WritesBeside, DataFolder.WaitForDisk) = (false, wait);
        }
        // The program ended while the disk was still at it.
        Loop.Reset();
        foreach (var file in DataFolder.List("game.save*")) DataFolder.Delete(file);
        foreach (var file in Directory.GetFiles(killed)) System.IO.File.Move(file, DataFolder.PathOf(Path.GetFileName(file)));
        TestWorld.KillAndLoadSave();
        Assert.Equal(8, SaveLoadManager.GetChapter());
    }

    [Fact]
    public void A_slow_save_that_ends_at_last_takes_no_newer_sketch_away()
    {
        PlayToChapterSix();
        var (wait, before) = (DataFolder.WaitForDisk, _world.Log.Count);
        using var disk = new ManualResetEventSlim();
        SaveManager.WritesBeside = true;
        try
        {
            DataFolder.WaitForDisk = _ => disk.Wait();
            SaveLoadManager.SetChapter(7);
            Loop.Run(0.02f);
            SaveManager.Instance!.BeginMutationSaveBatch();
            SaveLoadManager.SetChapter(8);
            Loop.Run(1.5f);
            disk.Set();
            // The loop has to keep running while waiting, because the finished write is reported
            // from there. Counting from "before" ignores the log lines of the earlier saves.
            SpinWait.SpinUntil(() =>
            {
                Thread.Sleep(5);
                Loop.Run(0.01f);
                return _world.Log.Skip(before).Any(static l => l.Contains("Game Saved:", StringComparison.Ordinal));
            }, 10_000);
        }
        finally
        {
            disk.Set();
            (SaveManager.WritesBeside, DataFolder.WaitForDisk) = (false, wait);
        }
        // The save that has just finished holds chapter 7. Had it removed the sketch with chapter
        // 8 as outdated, this start would go back to 7.
        TestWorld.KillAndLoadSave();
        Assert.Equal(8, SaveLoadManager.GetChapter());
    }

    [Fact]
    public void What_is_played_after_a_save_that_failed_half_way_survives_a_kill()
    {
        PlayToChapterSix();
        SaveManager.Instance!.SaveGame();
        DataFolder.Delete(File);
        Directory.CreateDirectory(DataFolder.PathOf(File)); // in the way, when the new one is written already
        // The new text is complete in the side file, but cannot take the place of the save. The
        // stage changed afterwards is only in the sketch, so the start has to prefer the sketch to
        // that side file.
        SaveLoadManager.SetChapter(7);
        Assert.False(SaveManager.Instance.SaveGame());
        SaveManager.Instance.Data.heroStage = 3;
        SaveManager.Instance.RequestSketch(); // as the loot of a run does
        Loop.Run(1.5f);
        Directory.Delete(DataFolder.PathOf(File));
        TestWorld.KillAndLoadSave();
        Assert.Equal((7, 3), (SaveLoadManager.GetChapter(), SaveManager.Instance!.GetHeroStage()));
    }

    [Theory]
    [InlineData("time", 8)]
    [InlineData("a save at once", 9)]
    [InlineData("quitting", 9)]
    [InlineData("deletion", 0)]
    public void A_save_written_beside_the_game_is_never_overtaken(string next, int chapter)
    {
        PlayToChapterSix();
        SaveManager.WritesBeside = true;
        try
        {
            SaveLoadManager.SetChapter(8);
            SaveManager.Instance!.RequestSaveAfterMutation();
            Loop.Run(0.02f);
            // Shows that the write of chapter 8 is still open when the next action comes;
            // otherwise the case would test nothing. Whatever follows must win: 9 for a direct
            // save or quitting, and an empty start at 0 after deletion.
            Assert.True(SaveManager.Instance.HasPendingMutationSave);
            if (next != "time") SaveLoadManager.SetChapter(9);
            switch (next)
            {
                case "time": SpinWait.SpinUntil(static () => { Loop.Run(0.02f); return !SaveManager.Instance!.HasPendingMutationSave; }, 10_000); break;
                case "a save at once": SaveManager.Instance.SaveGame(); break;
                case "quitting": Loop.Shutdown(); break;
                case "deletion": SaveManager.Instance.DeleteSaveData(); break;
            }
        }
        finally
        {
            SaveManager.WritesBeside = false;
        }
        TestWorld.KillAndLoadSave();
        Assert.Equal(chapter, SaveLoadManager.GetChapter());
        Assert.DoesNotContain(_world.Log, l => l.StartsWith("error", StringComparison.Ordinal));
    }

    [Fact]
    public void A_deleted_save_stays_deleted_when_the_game_quits()
    {
        PlayToChapterSix();
        SaveManager.Instance!.DeleteSaveData();
        // A change would normally bring about a save in the next frame or on quitting. After the
        // deletion neither may create a file again.
        SavePrefs.SetInt("a", 1);
        Loop.Run(0.1f);
        Loop.Shutdown();
        Assert.Empty(DataFolder.List("game.save*"));
    }

    [Fact]
    public void Values_of_the_old_store_move_into_the_save()
    {
        PlatformPrefs.Set("chapterOmlyFor", "4");
        PlatformPrefs.Set("later", "2.5");
        var manager = TestWorld.LoadSave();
        Assert.Contains("[Migration] Result: RecoveredFromLegacyPlayerPrefs", _world.Log);
        Assert.False(PlatformPrefs.Has("chapterOmlyFor"));
        Assert.Equal(4, SaveLoadManager.GetChapter());

        Assert.True(SavePrefs.HasKey("later"));
        Assert.Equal(2.5f, SavePrefs.GetFloat("later"));
        // Reading through SavePrefs does not remove the old entry. It goes only once a save
        // contains the value, so a kill in between loses nothing.
        Assert.True(PlatformPrefs.Has("later"));
        manager.SaveGame();
        Assert.False(PlatformPrefs.Has("later"));

        // Deleted, and not yet saved: it must not come back from the old store.
        PlatformPrefs.Set("gone", "1");
        SavePrefs.DeleteKey("gone");
        Assert.Equal(0, SavePrefs.GetInt("gone"));
        manager.SaveGame();
        Assert.False(SavePrefs.HasKey("gone"));
    }

    /// <summary>
    /// An ordinary en-US parse takes the comma in "12,5" for a group separator and gives 125. The
    /// stored text must therefore be understood apart from the current culture, including the minus
    /// sign U+2212, and NaN must not become a balance.
    /// </summary>
    [Theory]
    [InlineData("de-DE", "12,5", 12.5f)]
    [InlineData("en-US", "12,5", 12.5f)] // written in German, read in English
    [InlineData("de-DE", "12.5", 12.5f)]
    [InlineData("en-US", "1234,5", 1234.5f)]
    [InlineData("sv-SE", "\u22123", -3f)]
    [InlineData("en-US", "NaN", 0f)]
    public void Money_survives_a_change_of_language(string culture, string stored, float amount)
    {
        TestWorld.LoadSave();
        CultureInfo.CurrentCulture = new CultureInfo(culture);
        SavePrefs.SetString("Currency_Coins", stored);
        Assert.Equal(amount, SaveLoadManager.GetCurrency("Coins"));
        // 16777216 is 2^24, where floats stop representing every whole number, and 0.1 has no
        // exact binary form; both must come back exactly.
        foreach (var other in (float[])[-12.25f, 1e9f, 16777216f, 0.1f])
        {
            SaveLoadManager.SetCurrency("Coins", other);
            Assert.Equal(other, SaveLoadManager.GetCurrency("Coins"));
        }
    }

    [Fact]
    public void A_value_is_read_by_its_text_whatever_its_type()
    {
        TestWorld.LoadSave();
        SavePrefs.SetFloat("x", 2.5f);
        // The stored text "2.5" is no whole number, so the caller's default of 9 is returned and
        // nothing is rounded.
        Assert.Equal(9, SavePrefs.GetInt("x", 9));
        SavePrefs.SetInt("x", 3);
        Assert.Equal(3f, SavePrefs.GetFloat("x"));
        SavePrefs.SetString("x", null);
        // Null is stored as an empty text and counts as present, so the default "other" is not
        // used. The three setters share one entry for the key.
        Assert.Equal("", SavePrefs.GetString("x", "other"));
        Assert.Single(SaveManager.Instance!.Data.playerPrefs, e => e.key == "x");
    }

    [Fact]
    public void Collectibles_keep_stars_and_drop_what_is_too_much()
    {
        var manager = TestWorld.LoadSave();
        var crown = new CollectiblesSO.CollectibleData { collectibleId = "crown" };
        Assert.Null(manager.AddCollectiblePieces(crown, 0, false));
        Assert.Equal(5, manager.AddCollectiblePieces(crown, 5, false)!.pieces);
        manager.SetCollectibleProgress("crown", 1, -3, false);
        // Progress of 1 already counts as activated, and setting the flag to false does not take
        // that back.
        manager.SetCollectibleActivated("crown", false, false);
        Assert.True(manager.IsCollectibleActivated("crown"));
        manager.SetCollectibleProgress("crown", 10, 4, false);
        // At progress 10 no more pieces are collected: the 4 stored and the 5 added both end as 0.
        Assert.Equal(0, manager.AddCollectiblePieces(crown, 5, false)!.pieces);
    }

    [Fact]
    public void Slots_and_cards_open_by_chapter_and_are_announced_once()
    {
        TestWorld.LoadSave();
        SaveLoadManager.SetMaxSkillCount(-1);
        SaveLoadManager.SyncSkillSlotCountWithChapter();
        Assert.Equal(0, SaveLoadManager.GetMaxSkillCount());
        SaveLoadManager.SetChapter(2);
        SaveLoadManager.SyncSkillSlotCountWithChapter();
        Assert.Equal(2, SaveLoadManager.GetMaxSkillCount());
        // Going back to chapter 0 must not take away slots that were opened before.
        SaveLoadManager.SetChapter(0);
        SaveLoadManager.SyncSkillSlotCountWithChapter();
        Assert.Equal(2, SaveLoadManager.GetMaxSkillCount());
        Assert.Equal([0, 2, 4], ((int[])[2, 3, 5]).Select(c => SaveLoadManager.GetUnlockedActiveUpgradeCardCountForChapter(c, 4)));

        // The unreadable entry and the duplicate are dropped, and the added 2 gives 1 and 2.
        // Consuming also empties the list, so the second call returns false.
        SavePrefs.SetString("PendingUnlockedActiveUpgradeCardIndexes", "1,x,1");
        SaveLoadManager.SetPendingUnlockedActiveUpgradeCardIndex(2);
        Assert.True(SaveLoadManager.TryConsumePendingUnlockedActiveUpgradeCardIndexes(out var cards));
        Assert.Equal([1, 2], cards);
        Assert.False(SaveLoadManager.TryConsumePendingUnlockedActiveUpgradeCardIndexes(out _));
        SaveLoadManager.SetPendingUnlockedSkillSlotIndex(0);
        Assert.True(SaveLoadManager.TryConsumePendingUnlockedSkillSlotIndex(out var slot));
        Assert.False(SaveLoadManager.TryConsumePendingUnlockedSkillSlotIndex(out slot));
        Assert.Equal(-1, slot);
    }

    [Fact]
    public void An_old_save_that_knows_only_fast_or_not_plays_at_double_speed()
    {
        TestWorld.LoadSave();
        // Only the flag is set and no multiplier, so the getter has to supply 2.
        SaveLoadManager.SetSpeedUpActive(true);
        Assert.Equal(2f, SaveLoadManager.GetSpeedUpMultiplier());
        // Values below 1 are raised to 1, and normal speed also clears the flag.
        SaveLoadManager.SetSpeedUpMultiplier(0.5f);
        Assert.Equal((1f, false), (SaveLoadManager.GetSpeedUpMultiplier(), SaveLoadManager.GetSpeedUpActive()));
    }
}
