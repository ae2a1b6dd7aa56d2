using System.Text.RegularExpressions;

namespace Kelto.Editors;

/// <summary>
/// A text file in content/ that a tool has opened: <c>var file = SourceText.Open("config/CameraViews.json")</c>, and later <c>if (await file.Store(text)) …</c>
/// A saved text is baked immediately and appears in the running game. If baking fails, the old text is restored.
/// </summary>
public sealed partial class SourceText
{
    /// <summary>Character that replaces each letter which cannot be read, because the file is not in UTF-8.</summary>
    const char Unreadable = '\uFFFD';

    const string StorageAdvice = "寫不進磁碟。請檢查剩下的空間和權限，再存一次：";

    SourceText(string path, string text) => (Path, Text) = (path, text);

    /// <summary>Path in content/, with "/" between the folders.</summary>
    public string Path { get; }

    /// <summary>Text of the file when it was last read or saved.</summary>
    public string Text { get; private set; }

    /// <summary>Opens a file. Returns null if the file does not exist, or if this is a released game, which has no sources.</summary>
    public static SourceText? Open(string path)
        => ContentSources.Folder is not null && File.Exists(FullPath(path)) ? new SourceText(path, File.ReadAllText(FullPath(path))) : null;

    /// <summary>Opens a file with the text from which the game has loaded an asset. The file can have changed since then.</summary>
    public static SourceText? OpenBaked(SourcedAsset asset) => ContentSources.ReadBaked(asset) is { } text ? new SourceText(asset.Source, text) : null;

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
        foreach (var (file, text) in changes)
        {
            var now = ReadNow(file);
            if (text is not null && (now + text).Contains(Unreadable))
            {
                await Questions.Tell("沒有儲存", $"{file.Path} 有讀不出來的字，存了就會不見，所以沒有改動檔案。\n請用文字編輯器把它存成 UTF-8，再到這裡重新打開。");
                return false;
            }
            if (now != file.Text && !await Questions.Ask("檔案改過了", $"{file.Path} 在這裡打開之後又被改過。\n要用這裡的內容蓋過去嗎？", "蓋過去", "取消", losesWork: true)) return false;
        }

        var known = ContentSources.Errors;
        // A faulty file can hide errors in other files. If this save corrects the faulty file, the other errors do not prevent it.
        var wasFaulty = Array.Exists(changes, static change => change.Text is not null && ContentSources.IsOld(change.File.Path));
        var written = new List<(SourceText File, string? Text, string? Backup)>();
        IReadOnlyList<string> problems;
        try
        {
            foreach (var (file, text) in changes) written.Add((file, text, Write(file, text)));
            problems = await ContentSources.TakeUp();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            problems = [StorageAdvice + exception.Message];
        }
        var isOld = Array.Exists(changes, static change => ContentSources.IsOld(change.File.Path));
        // An error that is already known prevents the save, too, if it is in a file that the new text uses: most tools also read the baked version of their files.
        // The story editor does not, so a wrong name in names.txt does not stop the authors of stories.
        var isBlocked = isOld && !Array.TrueForAll(changes, static change => change.File.Path.StartsWith("story/"));
        if (isBlocked || (isOld || !wasFaulty) && FindNew(problems, known).Length > 0)
        {
            written.ForEach(TryRestore);
            await ContentSources.TakeUp();
            var own = FindNew(problems, ContentSources.Errors);
            // All errors are in other files, which were changed shortly before the save. These errors are known now, so the next attempt succeeds.
            if (own.Length == 0 && !isBlocked) return await StoreAll(changes);
            await Questions.Tell("沒有儲存", own.Length > 0 ? "檔案沒有改動，原因是：\n" + string.Join('\n', own.Take(4).Select(Translate))
                : "這裡要用到的檔案有錯，所以還不能存。改好它，再存一次：\n" + FindPlaces(problems));
            return false;
        }
        foreach (var (file, text, backup) in written)
        {
            file.Text = text ?? "";
            if (backup is not null) File.Delete(backup);
        }
        if (problems.Count > 0) await Questions.Tell("別的檔案有錯", $"這裡存好了。改好這些檔案以前，遊戲裡可能還是舊的內容：\n{FindPlaces(problems)}\n執行 tools/bake 看原因。");
        return true;
    }

    /// <summary>Returns the errors that are not known yet. Ignores their line numbers, because a known error moves when the author adds a line above it.</summary>
    static string[] FindNew(IEnumerable<string> errors, IEnumerable<string> known)
        => [.. errors.ExceptBy(known.Select(static error => LineNumber().Replace(error, "")), static error => LineNumber().Replace(error, ""))];

    /// <summary>Returns the places of the first errors, in Chinese.</summary>
    static string FindPlaces(IEnumerable<string> errors) => string.Join('\n', errors.Select(static error => ErrorPlace().Replace(error, DescribePlace)).Distinct().Take(4));

    /// <summary>Returns file and line of an error; in a table, the ID of the row and the column.</summary>
    static string DescribePlace(Match error) => error.Groups["file"] + (error.Groups["line"].Value switch
    {
        "" => $" {error.Groups["id"]} 的 {error.Groups["column"]}",
        "0" => "",
        var line => $" 第 {line} 行",
    });

    /// <summary>
    /// Returns an error of the baker with its place in Chinese. The text is in Chinese, too, if an asset is missing. This is the usual error in a file that a tool
    /// has written. All other texts stay as they are.
    /// </summary>
    static string Translate(string error)
        => ContentSources.StorageError().IsMatch(error) ? StorageAdvice + error
            : MissingAsset().Replace(ErrorPlace().Replace(error, static found => $"{DescribePlace(found)}：{found.Groups["text"]}"),
                static missing => $"找不到「{missing.Groups["key"]}」{(missing.Groups["nearest"] is { Success: true } nearest ? $"，最接近的是「{nearest}」" : "")}。");

    /// <summary>Returns the full path of a file. Throws an exception if the file is outside of content/.</summary>
    static string FullPath(string path)
    {
        var folder = System.IO.Path.GetFullPath(ContentSources.Folder!) + System.IO.Path.DirectorySeparatorChar;
        var full = System.IO.Path.GetFullPath(System.IO.Path.Combine(folder, path));
        return full.StartsWith(folder, StringComparison.Ordinal) ? full : throw new ArgumentException($"\"{path}\" lies outside of the content.");
    }

    static string ReadNow(SourceText file) => File.Exists(FullPath(file.Path)) ? File.ReadAllText(FullPath(file.Path)) : "";

    /// <summary>
    /// Replaces or deletes a file. Keeps the old file as a backup, because a full disk may have no room to write it again. Returns the path of the backup; null if
    /// there was no file. The baker ignores the backup, because its name begins with a dot.
    /// </summary>
    static string? Write(SourceText file, string? text)
    {
        var path = FullPath(file.Path);
        var backup = File.Exists(path) ? System.IO.Path.Combine(System.IO.Path.GetDirectoryName(path)!, $".{System.IO.Path.GetFileName(path)}.old") : null;
        if (!string.IsNullOrEmpty(text)) SafeFile.WritePlain(path, text, backup);
        else if (backup is not null) File.Move(path, backup, overwrite: true);
        return backup;
    }

    /// <summary>Restores a file after a failed save. If another program has changed it during the save, it stays as it is.</summary>
    static void TryRestore((SourceText File, string? Text, string? Backup) written)
    {
        var (file, text, backup) = written;
        try
        {
            if (ReadNow(file) == (text ?? ""))
            {
                if (backup is null) File.Delete(FullPath(file.Path));
                else File.Move(backup, FullPath(file.Path), overwrite: true);
            }
            else if (backup is not null) File.Delete(backup);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file.Path} 沒能恢復成原來的內容，請用 git 檢查：{exception.Message}");
        }
    }

    /// <summary>Finds the place in an error of the baker, such as "content/story/101.txt(12): …" or "content/tables/Items.json, row 3 (ID 12), column icon: …"</summary>
    [GeneratedRegex(@"^content/(?<file>.+?)(\((?<line>\d+)\)|, row \d+ \((?<id>ID .*?)\), column (?<column>\S+)): (?<text>.*)$")]
    private static partial Regex ErrorPlace();

    [GeneratedRegex(@"\(\d+\)(?=: )")]
    private static partial Regex LineNumber();

    [GeneratedRegex("""There is no \w+ "(?<key>[^"]+)"(; the nearest is "(?<nearest>[^"]+)")?\.$""")]
    private static partial Regex MissingAsset();
}
