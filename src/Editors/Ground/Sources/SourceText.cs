namespace Kelto.Editors;

/// <summary>
/// A text file of content/ that a tool has open: <c>var file = SourceText.Open("config/CameraViews.json")</c>, and later <c>if (await file.Store(text)) …</c>
/// What is stored is baked at once and taken into the running game, and kept only if that works.
/// </summary>
public sealed class SourceText
{
    SourceText(string path, string text) => (Path, Text) = (path, text);

    /// <summary>Below content/, with "/".</summary>
    public string Path { get; }

    /// <summary>As it was when it was read or stored last.</summary>
    public string Text { get; private set; }

    /// <summary>Null where there is no such file, and in the form of the game that players get, which has no sources.</summary>
    public static SourceText? Open(string path)
        => ContentSources.Folder is not null && File.Exists(FullPath(path)) ? new SourceText(path, File.ReadAllText(FullPath(path))) : null;

    /// <summary>One that comes to be when it is stored.</summary>
    public static SourceText New(string path) => new(path, "");

    public Task<bool> Store(string text) => StoreAll((this, text));

    /// <summary>Deletes the file, if the rest of the content can do without it.</summary>
    public Task<bool> Delete() => StoreAll((this, null));

    /// <summary>Stores what belongs together, all of it or nothing; null deletes a file. Whoever uses the tool is told why it did not work.</summary>
    public static async Task<bool> StoreAll(params (SourceText File, string? Text)[] changes)
    {
        if (ContentSources.Folder is null) return false;
        foreach (var (file, _) in changes)
            if (ReadNow(file) != file.Text && !await Questions.Ask("檔案改過了", $"{file.Path} 在這裡打開之後又被改過。\n要用這裡的內容蓋過去嗎？", "蓋過去", "取消", losesWork: true)) return false;

        var before = changes.Select(static change => (change.File, ReadNow(change.File))).ToArray();
        IReadOnlyList<string> problems;
        try
        {
            foreach (var (file, text) in changes) Write(file, text);
            problems = await ContentSources.TakeUp();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            problems = [exception.Message];
        }
        if (problems.Count == 0)
        {
            foreach (var (file, text) in changes) file.Text = text ?? "";
            return true;
        }
        foreach (var ((file, text), (_, written)) in before.Zip(changes)) TryRestore(file, text, written ?? "");
        await Questions.Tell("沒有儲存", "這樣存的話，遊戲會讀不了，所以檔案和原來一樣：\n" + string.Join('\n', problems.Take(4)));
        return false;
    }

    /// <summary>Nothing but what lies below content/ can be named.</summary>
    static string FullPath(string path)
    {
        var folder = System.IO.Path.GetFullPath(ContentSources.Folder!) + System.IO.Path.DirectorySeparatorChar;
        var full = System.IO.Path.GetFullPath(System.IO.Path.Combine(folder, path));
        return full.StartsWith(folder, StringComparison.Ordinal) ? full : throw new ArgumentException($"\"{path}\" lies outside of the content.");
    }

    static string ReadNow(SourceText file) => File.Exists(FullPath(file.Path)) ? File.ReadAllText(FullPath(file.Path)) : "";

    static void Write(SourceText file, string? text)
    {
        if (string.IsNullOrEmpty(text)) File.Delete(FullPath(file.Path));
        else SafeFile.WritePlain(FullPath(file.Path), text);
    }

    /// <summary>Writes the text from before the save. If somebody else has changed the file during the save, their text stays.</summary>
    static void TryRestore(SourceText file, string text, string written)
    {
        try
        {
            if (written != text && ReadNow(file) == written) Write(file, text);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file.Path} 沒能恢復成原來的內容，請用 git 檢查：{exception.Message}");
        }
    }
}
