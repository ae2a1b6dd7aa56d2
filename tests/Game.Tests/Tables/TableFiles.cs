using System.Text;

namespace Kelto.Tests;

/// <summary>Provides tables to a test from texts.</summary>
sealed class TableFiles : IDisposable
{
    readonly Dictionary<string, string> tables = [];
    ContentFolder? folder;

    public World World { get; } = new();

    /// <param name="text">JSON of the rows; null to remove the table.</param>
    public TableFiles Write(string table, string? text)
    {
        if (text is null) tables.Remove(table);
        else tables[table] = text;
        return this;
    }

    /// <summary>Publishes the tables and loads them. Tables that were loaded before are released first, as in a change of the scene.</summary>
    public void Load(params Func<Task>[] loads)
    {
        AddressableTools.ReleaseScene();
        folder?.Dispose();
        folder = new ContentFolder();
        folder.Publish(new Catalog([]).Write());
        foreach (var (table, text) in tables) folder.Add("text", $"Preset_{table}.json", Encoding.UTF8.GetBytes(text));
        Content.Open(folder.Path);
        World.Run(() => Task.WhenAll(loads.Select(load => load())));
    }

    public void Dispose()
    {
        World.Dispose();
        folder?.Dispose();
    }
}
