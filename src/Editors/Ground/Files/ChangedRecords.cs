namespace Kelto.Editors;

/// <summary>Objects that tools have changed but not saved yet, and the selected object.</summary>
static class ChangedRecords
{
    /// <summary>
    /// Changed objects with their source files as they were before the change; null if an object has no file.
    /// If the file on disk changes later, the author is asked before it is overwritten.
    /// </summary>
    static readonly Dictionary<object, SourceText?> changed = new(ReferenceEqualityComparer.Instance);

    static ChangedRecords() => Loop.Restarted += static () =>
    {
        changed.Clear();
        Chosen = null;
    };

    public static object? Chosen { get; set; }

    public static void Mark(object record)
    {
        if (!Has(record)) changed[record] = FindFile(record);
    }

    public static bool Has(object record) => changed.ContainsKey(record);

    /// <summary>Saves all changed data assets, or none of them if there is an error. Returns false if nothing was saved.</summary>
    public static async Task<bool> Store()
    {
        var writing = new List<(SourceText File, string? Text)>();
        var all = changed.Keys.OfType<DataAsset>().ToArray();
        foreach (var record in all)
        {
            // A new data asset may have had no file when it was marked as changed, so look for its file again.
            if ((changed[record] ?? FindFile(record)) is not { } file)
            {
                Log.Error($"{record.Name} 沒有自己的檔案，所以沒有儲存。");
                return false;
            }
            if (RecordText.Write(record, file.Text) is var text && text != file.Text) writing.Add((file, text));
        }
        if (writing.Count > 0 && !await SourceText.StoreAll([.. writing])) return false;
        // A data asset that has changed again during the save is still unsaved.
        foreach (var record in all)
            if ((changed[record] ?? FindFile(record)) is { } file && RecordText.Write(record, file.Text) == file.Text) changed.Remove(record);
        return true;
    }

    static SourceText? FindFile(object record)
        => record is DataAsset && RunTimeEditor.GetAssetPath(record) is { } path && AssetFolders.FindSource(path) is { } source ? SourceText.Open(source) : null;
}
