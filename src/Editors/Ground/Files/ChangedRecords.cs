using System.Runtime.CompilerServices;

namespace Kelto.Editors;

/// <summary>Objects that tools have changed but not saved yet, and the selected object.</summary>
static class ChangedRecords
{
    /// <summary>
    /// Source files of the loaded data assets, with the texts from which they were loaded. If a file on disk has another text, the author is asked before it is
    /// overwritten.
    /// </summary>
    static readonly ConditionalWeakTable<object, SourceText> files = [];

    static readonly HashSet<object> changed = new(ReferenceEqualityComparer.Instance);

    static ChangedRecords() => Loop.Restarted += static () =>
    {
        changed.Clear();
        Chosen = null;
    };

    public static object? Chosen { get; set; }

    public static void Mark(object record) => changed.Add(record);

    public static bool Has(object record) => changed.Contains(record);

    /// <summary>Loads an asset. If it is a data asset with a file of its own, it can be saved later.</summary>
    public static async Task<T?> Load<T>(string key) where T : class
    {
        // Read the text before the asset, because newer content can be published while the asset is loaded.
        var file = typeof(T).IsAssignableTo(typeof(DataAsset)) ? FindFile(key) : null;
        var asset = await Assets.Load<T>(key);
        if (asset is not null && file is not null) files.TryAdd(asset, file);
        return asset;
    }

    /// <summary>Saves all changed data assets, or none of them if there is an error. Returns false if nothing was saved.</summary>
    public static async Task<bool> Store()
    {
        var writing = new List<(SourceText File, string? Text)>();
        var all = changed.OfType<DataAsset>().ToArray();
        foreach (var record in all)
        {
            if (!files.TryGetValue(record, out var file))
            {
                Log.Error($"{record.Name} 沒有自己的檔案，所以沒有儲存。");
                return false;
            }
            if (RecordText.Write(record, file.Text) is var text && text != file.Text) writing.Add((file, text));
        }
        if (writing.Count > 0 && !await SourceText.StoreAll([.. writing])) return false;
        // A data asset that has changed again during the save is still unsaved.
        foreach (var record in all)
            if (files.TryGetValue(record, out var file) && RecordText.Write(record, file.Text) == file.Text) changed.Remove(record);
        return true;
    }

    /// <summary>Saves a changed copy of a data asset in the file of the original. Returns false if nothing was saved.</summary>
    public static async Task<bool> Store(DataAsset original, DataAsset copy)
        => files.TryGetValue(original, out var file) && await file.Store(RecordText.Write(copy, file.Text));

    static SourceText? FindFile(string key)
        => ContentSources.Things.FirstOrDefault(asset => asset.Kind == "record" && asset.Key == key && asset.Source.EndsWith(".json", StringComparison.Ordinal)) is { } found
            ? SourceText.OpenBaked(found) : null;
}
