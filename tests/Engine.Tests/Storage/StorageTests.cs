/*
 * Checks what is stored in the data folder: settings, files with a copy, the claim on a folder,
 * protected texts and the log. PathOf and Read work relative to DataFolder.Path at the time of the
 * call. Settings.Reset stands for a restart: it forgets the values in memory, so that the next
 * access reads the file again. Many tests damage or block files with plain File calls, which go
 * around SafeFile, and then check what SafeFile makes of them.
 */
namespace Engine.Tests;

public class StorageTests
{
    static string PathOf(string name) => Path.Combine(DataFolder.Path, name);

    /// <summary>
    /// The function passed to SafeFile.Read turns the stored text into a value; here it hands the
    /// text back. The result is null if there is no such file.
    /// </summary>
    static string? Read(string name) => SafeFile.Read(PathOf(name), static text => text);

    [Fact]
    public void SettingsAreKeptAfterRestart()
    {
        using var world = new World();
        Settings.Set("day", "2024-01-31T08:00:00");
        Settings.Set("auto", 0);
        Settings.Set("gone", 5);
        Settings.Delete("gone");
        Settings.Flush();
        // Set after the flush, this value is in memory alone, and the reset drops it.
        Settings.Set("lost", 1);
        Settings.Reset();
        // The default for auto is 1, so a result of 0 shows that a stored zero is not taken for a
        // missing value.
        Assert.Equal(("2024-01-31T08:00:00", 0), (Settings.GetText("day"), Settings.GetInt("auto", 1)));
        Assert.False(Settings.Has("gone") || Settings.Has("lost"));
        // A value of the other type counts as missing: a text read as a number gives the default,
        // a number read as text gives an empty one.
        Assert.Equal((7, ""), (Settings.GetInt("day", 7), Settings.GetText("auto")));

        Settings.Set("late", 1);
        // No flush comes before this, so shutting down has to write the settings itself.
        Loop.ShutDown();
        Settings.Reset();
        Assert.True(Settings.Has("late"));
        Settings.DeleteAllBut("day");
        Settings.Reset();
        Assert.Equal((false, "2024-01-31T08:00:00"), (Settings.Has("late"), Settings.GetText("day")));
    }

    [Fact]
    public void CorruptedSettingsFilesAreBackedUpSeparately()
    {
        using var world = new World();
        foreach (var damaged in (string[])["{\"a\": 1", "{\"a\": 2"])
        {
            // SafeFile writes the text intact, so the file passes its check and just the JSON,
            // which lacks its closing brace, is broken. The second round must not overwrite the
            // file set aside in the first.
            SafeFile.Write(PathOf("settings.json"), damaged);
            Settings.Reset();
            Assert.Equal(0, Settings.GetInt("a"));
            Settings.Set("b", 1);
            Settings.Flush();
        }
        Assert.Equal(("{\"a\": 1", "{\"a\": 2"), (Read("settings.json.aside"), Read("settings.json.aside2")));
        Assert.Null(Read("none"));

        // A file written by hand, without SafeFile, is accepted. The large number does not fit an
        // int and the huge one not even a long, so both give the default.
        File.WriteAllText(PathOf("settings.json"), "{\"edited\": 1, \"large\": 9999999999, \"huge\": 99999999999999999999}");
        Settings.Reset();
        Assert.Equal((1, 5, 5), (Settings.GetInt("edited"), Settings.GetInt("large", 5), Settings.GetInt("huge", 5)));
    }

    /// <summary>Damages the file or its copy: a changed bit, a byte that is zero, a missing end, or a missing file.</summary>
    [Fact]
    public void DamagedFileIsRestoredFromItsCopy()
    {
        using var world = new World();
        string[] texts = ["{\n\"a\": 1}", "{\"霧\": 2}", "{\"a\": 3}"], files = [PathOf("state"), PathOf("state.copy")];
        // With 1 the file holds a single written text; with 3, two more are appended to it.
        foreach (var count in (int[])[1, 3])
        {
            SafeFile.Write(files[0], texts[0]);
            foreach (var text in texts[1..count]) SafeFile.Append(files[0], text);
            var intact = File.ReadAllBytes(files[0]);
            foreach (var file in files)
            {
                for (var i = 0; i < intact.Length; i++)
                    foreach (var damaged in (byte[][])[FlipBits(i, 1), FlipBits(i, intact[i]), intact[..i]])
                    {
                        // Both files are written anew in each round, because the read before may
                        // have repaired the damaged one.
                        foreach (var path in files) File.WriteAllBytes(path, path == file ? damaged : intact);
                        Assert.Equal(texts[..count], SafeFile.ReadAll(files[0], text => text));
                    }
                File.Delete(file);
                Assert.Equal(texts[..count], SafeFile.ReadAll(files[0], text => text));
            }

            // Bits of 1 change the lowest bit. The byte's own value as bits makes it zero, as x ^
            // x = 0.
            byte[] FlipBits(int i, byte bits) => [.. intact[..i], (byte)(intact[i] ^ bits), .. intact[(i + 1)..]];
        }

        // Reading a damaged file also restores it from its copy.
        SafeFile.Write(files[0], "last");
        File.WriteAllText(files[0], "");
        Assert.Equal("last", Read("state"));
        // Without the copy, the text can come just from the first file, so the read above must
        // have repaired that.
        File.Delete(files[1]);
        Assert.Equal("last", Read("state"));
        foreach (var file in files) File.WriteAllText(file, "");
        // Empty files are damaged, not missing: if both are, the read throws instead of returning
        // null.
        Assert.Throws<InvalidDataException>(() => Read("state"));
    }

    /// <summary>
    /// A symbolic link to itself causes the same error as a folder without read permission. Such a folder is no use here, because an administrator can read it.
    /// </summary>
    [Fact]
    public void FileWithoutReadPermissionDoesNotCountAsMissing()
    {
        using var world = new World();
        Directory.CreateDirectory(DataFolder.Path);
        Directory.CreateSymbolicLink(PathOf("locked"), PathOf("locked"));
        Assert.Throws<IOException>(() => Read("locked/state"));
        Assert.Throws<IOException>(() => SafeFile.Exists(PathOf("locked/state")));
        // A missing parent folder, unlike an unreadable one, does mean that the file is missing.
        Assert.False(SafeFile.Exists(PathOf("none/state")));
    }

    [Fact]
    public void UnreadableFileIsNotReplaced()
    {
        using var world = new World();
        SafeFile.Write(PathOf("state"), "old");
        // While this stream is open, no other can open the file. The read must report that and not
        // treat the file as damaged.
        using (new FileStream(PathOf("state"), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            Assert.Throws<IOException>(() => SafeFile.Read(PathOf("state"), text => text));
        // An IOException from the function that converts the text is passed on too, and the file
        // keeps its content.
        Assert.Throws<IOException>(() => SafeFile.Read<string>(PathOf("state"), _ => throw new IOException("Its key is not there.")));
        Assert.Equal("old", SafeFile.Read(PathOf("state"), text => text));
    }

    [Fact]
    public void FolderIsLockedForOtherProcesses()
    {
        using var world = new World();
        var folder = PathOf("player");
        // The second claim gets null although it comes from the same process. Leaving the using
        // block gives the folder free, so the next claim succeeds.
        using (Assert.IsType<IDisposable>(DataFolder.Claim(folder), exactMatch: false)) Assert.Null(DataFolder.Claim(folder));
        using var next = DataFolder.Claim(folder);
        Assert.NotNull(next);
        if (!OperatingSystem.IsWindows())
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute, File.GetUnixFileMode(folder));
    }

    [Fact]
    public void FailedWriteKeepsOldContent()
    {
        using var world = new World();
        var path = PathOf("deep/state");
        SafeFile.Write(path, "old");
        // A write goes to a file ending in .new first. A folder of that name makes this step fail,
        // before the old content is touched.
        Directory.CreateDirectory(path + ".new");
        Assert.ThrowsAny<Exception>(() => SafeFile.Write(path, "new"));
        Assert.Equal("old", Read("deep/state"));
        Directory.Delete(path + ".new");
        // The leftover is longer than the new text, so its end would remain if the write did not
        // cut the file first.
        File.WriteAllText(path + ".new", "half of an earlier attempt, which was longer");
        SafeFile.Write(path, "new");
        Assert.Equal("new", Read("deep/state"));
        // The two are the file and its copy; no .new file may be left behind.
        Assert.Equal(2, Directory.GetFiles(PathOf("deep")).Length);
    }

    [Fact]
    public void SecretsCannotBeReadOnOtherMachine()
    {
        using var world = new World();
        var hidden = Secrets.Protect("密碼 1234");
        Assert.True(Secrets.IsProtected(hidden) && !hidden.Contains("1234"));
        // Protecting the same text twice gives different results, so equal secrets can't be
        // recognized by comparing them.
        Assert.NotEqual(hidden, Secrets.Protect("密碼 1234"));
        Assert.Equal("密碼 1234", Secrets.Reveal(hidden));
        Assert.Equal(("", "plain"), (Secrets.Protect(""), Secrets.Reveal("plain")));
        // A protected text with a missing or changed end gives null, not a wrong text. One that
        // was never protected, as above, comes back as it is.
        Assert.Null(Secrets.Reveal(hidden[..^4]));
        Assert.Null(Secrets.Reveal(hidden[..^6] + "AAAAAA"));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(PathOf("key")));

        // The key is a file in the data folder, so another folder behaves like another machine.
        DataFolder.Path = PathOf("other");
        Assert.Null(Secrets.Reveal(hidden));
    }

    [Fact]
    public void LogFileStaysSmallAndHidesSecrets()
    {
        using var world = new World();
        Directory.CreateDirectory(DataFolder.Path);
        // The result is not needed: protecting a text also makes the log replace it with dots from
        // then on.
        Secrets.Protect("open sesame");
        using (new LogFile(DataFolder.Path, "first run"))
        {
            for (var i = 0; i < 3; i++)
            {
                Log.Error("wrong: open sesame");
                Log.Error("also wrong");
            }
        }
        using (new LogFile(DataFolder.Path, "second run")) Log.Info("well");
        var lines = File.ReadAllLines(PathOf("log.txt")).Select(static line => line["yyyy-MM-dd HH:mm:ss ".Length..]);
        // Each error was logged three times, in turn with the other, but is in the file once. The
        // second run is added after the first.
        Assert.Equal(["first run", "Error: wrong: •••", "Error: also wrong", "second run", "Info: well"], lines);

        // In a long session, the first messages, the latest ones, and those that still repeat are in the file.
        foreach (var run in new[] { "third run", "fourth run" })
            using (new LogFile(DataFolder.Path, run))
                for (var i = 0; i < 2000; i++)
                {
                    Log.Error("in every frame");
                    Log.Info($"{i} {new string('x', 1000)}");
                }
        world.TakeErrors();
        var text = File.ReadAllText(PathOf("log.txt"));
        // The two runs log over 4 million characters, so most of them must have been left out.
        Assert.InRange(text.Length, 300_000, 600_000);
        var (start, end) = (text.IndexOf("fourth run", StringComparison.Ordinal), text.LastIndexOf("in every frame", StringComparison.Ordinal));
        // The space after the number keeps 50 from matching 500, and the search starts at the
        // fourth run because the third logged the same numbers.
        Assert.Contains("Info: 50 ", text[start..]);
        Assert.Contains("Info: 1900 ", text[start..]);
        // The repeated error must appear again far behind the start of its run, not just where it
        // first occurred.
        Assert.InRange(end, start + 200_000, text.Length);
    }
}
