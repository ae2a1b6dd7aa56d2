namespace Engine.Tests;

public class StorageTests
{
    static string PathOf(string name) => Path.Combine(DataFolder.Path, name);

    [Fact]
    public void SettingsOutliveTheProgram()
    {
        using var world = new World();
        Settings.Set("volume", 0.1f);
        Settings.Set("day", "2024-01-31T08:00:00");
        Settings.Set("auto", 0);
        Settings.Set("gone", 5);
        Settings.Delete("gone");
        Settings.Flush();
        Settings.Set("lost", 1);
        Settings.Reset();
        Assert.Equal((0.1f, "2024-01-31T08:00:00", 0), (Settings.GetFloat("volume"), Settings.GetText("day"), Settings.GetInt("auto", 1)));
        Assert.False(Settings.Has("gone") || Settings.Has("lost"));
        Assert.Equal((7, ""), (Settings.GetInt("day", 7), Settings.GetText("auto")));

        Settings.Set("late", 1);
        Loop.ShutDown();
        Settings.Reset();
        Assert.True(Settings.Has("late"));
        Settings.DeleteAll();
        Settings.Reset();
        Assert.False(Settings.Has("late"));
    }

    [Fact]
    public void DamagedFilesAreSetAside()
    {
        using var world = new World();
        SafeFile.Write(PathOf("settings.json"), "{\"a\": 1");
        Assert.Equal(0, Settings.GetInt("a"));
        Settings.Set("b", 1);
        Settings.Flush();
        Assert.Equal("{\"a\": 1", File.ReadAllText(PathOf("settings.json.damaged")));
        Assert.Equal("", SafeFile.Read(PathOf("none"), text => text) ?? "");
    }

    [Fact]
    public void AFailedWriteLeavesTheOldContent()
    {
        using var world = new World();
        var path = PathOf("deep/state");
        SafeFile.Write(path, "old");
        Directory.CreateDirectory(path + ".new");
        Assert.ThrowsAny<Exception>(() => SafeFile.Write(path, "new"));
        Assert.Equal("old", File.ReadAllText(path));
        Directory.Delete(path + ".new");
        File.WriteAllText(path + ".new", "half of an earlier attempt, which was longer");
        SafeFile.Write(path, "new");
        Assert.Equal("new", File.ReadAllText(path));
        Assert.Single(Directory.GetFiles(PathOf("deep")));
    }

    [Fact]
    public void SecretsCanBeReadHereOnly()
    {
        using var world = new World();
        var hidden = Secrets.Protect("密碼 1234");
        Assert.True(Secrets.IsProtected(hidden) && !hidden.Contains("1234"));
        Assert.NotEqual(hidden, Secrets.Protect("密碼 1234"));
        Assert.Equal("密碼 1234", Secrets.Reveal(hidden));
        Assert.Equal(("", "plain"), (Secrets.Protect(""), Secrets.Reveal("plain")));
        Assert.Null(Secrets.Reveal(hidden[..^4]));
        Assert.Null(Secrets.Reveal(hidden[..^6] + "AAAAAA"));
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(PathOf("key")));
        DataFolder.Path = PathOf("other");
        Assert.Null(Secrets.Reveal(hidden));
    }
}
