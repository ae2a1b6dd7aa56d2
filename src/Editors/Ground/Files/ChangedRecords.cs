namespace Kelto.Editors;

/// <summary>What tools have changed in memory and not stored yet, and what they have chosen.</summary>
static class ChangedRecords
{
    static readonly HashSet<object> changed = new(ReferenceEqualityComparer.Instance);

    static ChangedRecords() => Loop.Restarted += static () =>
    {
        changed.Clear();
        Chosen = null;
    };

    public static object? Chosen { get; set; }

    public static void Mark(object record) => changed.Add(record);

    public static bool Has(object record) => changed.Contains(record);

    /// <summary>Writes all of them, or none where something is wrong with one.</summary>
    public static async Task<bool> Store()
    {
        var writing = new List<(SourceText File, string? Text)>();
        var all = changed.OfType<DataAsset>().ToArray();
        foreach (var record in all)
        {
            var path = RunTimeEditor.GetAssetPath(record);
            if (path is null || AssetFolders.FindSource(path) is not { } source || SourceText.Open(source) is not { } file)
            {
                Log.Error($"{record.Name} has no file of its own that it could be stored in.");
                return false;
            }
            if (RecordText.Write(record, file.Text) is var text && text != file.Text) writing.Add((file, text));
        }
        if (writing.Count > 0 && !await SourceText.StoreAll([.. writing])) return false;
        foreach (var record in all) changed.Remove(record);
        return true;
    }
}
