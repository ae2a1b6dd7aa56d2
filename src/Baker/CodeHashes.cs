using System.Text;

namespace Baker;

/// <summary>
/// Hashes of the baker's code. If the code for a kind of source changes, its hash changes, and the sources are baked again. The hashes are stored in a file
/// until the next build.
/// </summary>
sealed class CodeHashes(string folder)
{
    // Read once: while this process runs, a new build can replace the files.
    static readonly string build = IdentifyBuild();

    readonly string path = Path.Combine(folder, "code");
    Dictionary<string, string>? known;

    /// <summary>True if the baker was compiled again since this process started. The process still runs the old code.</summary>
    public static bool AreOutdated => IdentifyBuild() != build;

    /// <summary>Returns the hash of all code that a type uses, see <see cref="UsedCode"/>.</summary>
    public string Of(Type type)
    {
        known ??= Read();
        if (known.TryGetValue(type.FullName!, out var hash)) return hash;
        known[type.FullName!] = hash = BuildCache.HashOf([UsedCode.Describe(type)]);
        BuildCache.WriteAtomically(path, Encoding.UTF8.GetBytes(string.Join('\n', known.Select(static pair => $"{pair.Key} {pair.Value}"))));
        return hash;
    }

    static string IdentifyBuild() => BuildCache.HashOf(new DirectoryInfo(AppContext.BaseDirectory).GetFiles("*.dll")
        .Select(static file => $"{file.Name} {file.Length} {file.LastWriteTimeUtc.Ticks}").Order(StringComparer.Ordinal));

    /// <summary>
    /// Reads the stored hashes. If the baker was compiled again after they were stored, they may be wrong, and the result contains only a hash of the new
    /// build.
    /// </summary>
    Dictionary<string, string> Read()
    {
        var lines = File.Exists(path) ? File.ReadAllLines(path).Select(static line => line.Split(' ')).ToDictionary(static line => line[0], static line => line[1]) : [];
        return lines.GetValueOrDefault("build") == build ? lines : new() { ["build"] = build };
    }
}
