using System.Text;

namespace Baker;

/// <summary>Tells whether the code that decides what is baked is still the same.</summary>
sealed class CodeHashes(string root, string notes)
{
    readonly Dictionary<string, string[]> known = [];

    /// <param name="places">Files and folders, or <see cref="SourceKind.Types"/>.</param>
    public string Of(params IEnumerable<string> places) => Storehouse.NameOf(places.SelectMany(Read));

    string[] Read(string place)
    {
        if (known.TryGetValue(place, out var hashes)) return hashes;
        if (place == SourceKind.Types) return known[place] = [ReadTypes()];
        var path = Path.Combine(root, place);
        string[] files = File.Exists(path) ? [path] : Directory.GetFiles(path, "*", SearchOption.AllDirectories);
        return known[place] = [.. files.Order(StringComparer.Ordinal).Select(static file => ContentFile.Of(File.ReadAllBytes(file)).Name)];
    }

    /// <summary>Looking at all types takes half of a short run, and only another build can have other ones.</summary>
    string ReadTypes()
    {
        var note = Path.Combine(notes, "types");
        var build = Storehouse.NameOf(new DirectoryInfo(AppContext.BaseDirectory).GetFiles("*.dll")
            .Select(static file => $"{file.Name} {file.Length} {file.LastWriteTimeUtc.Ticks}").Order(StringComparer.Ordinal));
        if (File.Exists(note) && File.ReadAllText(note).Split(' ') is [var of, var types] && of == build) return types;
        types = Storehouse.NameOf(AuthoredScreens.DescribeTypes());
        Storehouse.WriteWhole(note, Encoding.ASCII.GetBytes($"{build} {types}"));
        return types;
    }
}
