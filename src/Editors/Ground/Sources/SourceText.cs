using System.Text.RegularExpressions;

namespace Kelto.Editors;

/// <summary>
/// A text file in content/ that a tool has opened: <c>var file = SourceText.Open("config/CameraViews.json")</c>, and later <c>if (await file.Store(text)) …</c>
/// A saved text is baked immediately and appears in the running game. If baking fails, the old text is restored.
/// </summary>
public sealed partial class SourceText
{
    SourceText(string path, string text) => (Path, Text) = (path, text);

    /// <summary>Path in content/, with "/" between the folders.</summary>
    public string Path { get; }

    /// <summary>Text of the file when it was last read or saved.</summary>
    public string Text { get; private set; }

    /// <summary>Opens a file. Returns null if the file does not exist, or if this is a released game, which has no sources.</summary>
    public static SourceText? Open(string path)
        => ContentSources.Folder is not null && File.Exists(FullPath(path)) ? new SourceText(path, File.ReadAllText(FullPath(path))) : null;

    /// <summary>Returns a new file. It is created on the disk when it is saved.</summary>
    public static SourceText New(string path) => new(path, "");

    public Task<bool> Store(string text) => StoreAll((this, text));

    /// <summary>Deletes the file. Returns false if this is not possible, for example because other content needs it.</summary>
    public Task<bool> Delete() => StoreAll((this, null));

    /// <summary>
    /// Saves several files together. If one of them has an error, none is changed, the author sees the reason, and the result is false. Errors in other files are only
    /// reported.
    /// </summary>
    /// <param name="changes">Files with their new texts. Null deletes a file.</param>
    public static async Task<bool> StoreAll(params (SourceText File, string? Text)[] changes)
    {
        if (ContentSources.Folder is null) return false;
        foreach (var (file, _) in changes)
            if (ReadNow(file) != file.Text && !await Questions.Ask("檔案改過了", $"{file.Path} 在這裡打開之後又被改過。\n要用這裡的內容蓋過去嗎？", "蓋過去", "取消", losesWork: true)) return false;

        var before = changes.Select(static change => (change.File, ReadNow(change.File))).ToArray();
        var problems = await Bake(changes);
        if (problems.Count > 0)
        {
            // Errors that remain with the old files come from other files. They only prevent the save if the game could not load the new files because of them.
            var isBlocked = Array.Exists(changes, static change => ContentSources.IsOld(change.File.Path));
            Restore();
            var others = await ContentSources.TakeUp();
            // An error without a place, such as a full disk, concerns all files.
            var own = problems.Where(error => !others.Contains(error) || !ErrorPlace().IsMatch(error)).ToArray();
            if (own.Length == 0 && !isBlocked) own = [.. (await Bake(changes)).Except(others)];
            if (own.Length > 0 || isBlocked)
            {
                Restore();
                await Questions.Tell("沒有儲存", own.Length > 0 ? "這樣存，遊戲會讀不出來，所以沒有改動檔案：\n" + string.Join('\n', own.Take(4).Select(Translate))
                    : "這裡要用到的檔案有錯，所以還不能存。改好它，再存一次：\n" + FindPlaces(others));
                return false;
            }
            await Questions.Tell("別的檔案有錯", $"這裡存好了。遊戲先用這些檔案上一次正確的內容：\n{FindPlaces(others)}\n執行 tools/bake 看原因。");
        }
        foreach (var (file, text) in changes) file.Text = text ?? "";
        return true;

        void Restore()
        {
            foreach (var ((file, text), (_, written)) in before.Zip(changes)) TryRestore(file, text, written ?? "");
        }
    }

    /// <summary>Writes the files and bakes them. Returns the errors in all sources, or the reason why a file could not be written.</summary>
    static async Task<IReadOnlyList<string>> Bake((SourceText File, string? Text)[] changes)
    {
        try
        {
            foreach (var (file, text) in changes) Write(file, text);
            return await ContentSources.TakeUp();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return [exception.Message];
        }
    }

    /// <summary>Returns the file and line of the first errors, in Chinese.</summary>
    static string FindPlaces(IEnumerable<string> errors)
        => string.Join('\n', errors.Select(static error => ErrorPlace().Replace(error, "${file} 第 ${line} 行").Replace(" 第 0 行", "")).Distinct().Take(4));

    /// <summary>
    /// Returns an error of the baker with its place in Chinese. The text is in Chinese, too, if an asset is missing. This is the usual error in a file that a tool
    /// has written. All other texts stay as they are.
    /// </summary>
    static string Translate(string error)
        => MissingAsset().Replace(ErrorPlace().Replace(error, "${file} 第 ${line} 行：${text}").Replace(" 第 0 行", ""),
            static missing => $"找不到「{missing.Groups["key"]}」{(missing.Groups["nearest"] is { Success: true } nearest ? $"，最接近的是「{nearest}」" : "")}。");

    /// <summary>Returns the full path of a file. Throws an exception if the file is outside of content/.</summary>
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

    /// <summary>Restores the text from before a failed save. If another program has changed the file during the save, the file stays as it is.</summary>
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

    /// <summary>Finds file and line in an error of the baker, such as "content/story/101.txt(12): There is no …"</summary>
    [GeneratedRegex(@"^content/(?<file>.+?)\((?<line>\d+)\): (?<text>.*)$")]
    private static partial Regex ErrorPlace();

    [GeneratedRegex("""There is no \w+ "(?<key>[^"]+)"(; the nearest is "(?<nearest>[^"]+)")?\.$""")]
    private static partial Regex MissingAsset();
}
