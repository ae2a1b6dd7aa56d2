using System.Text;

namespace Kelto.Tests;

/// <summary>Serves tables to one test, from texts that it gives.</summary>
sealed class TableFiles : IDisposable
{
    readonly Dictionary<string, string> tables = [];
    ContentFolder? folder;

    public World World { get; } = new();

    /// <summary>Null takes the file away.</summary>
    public TableFiles Write(string table, string? text)
    {
        if (text is null) tables.Remove(table);
        else tables[table] = text;
        return this;
    }

    /// <summary>Loads them as after a change of scene, which has let go of the files read before.</summary>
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
