namespace Engine;

/// <summary>Something that was baked, as the catalog calls it, and the file below content/ that it comes from.</summary>
public sealed record SourcedThing(string Kind, string Key, string Source)
{
    /// <summary>Where the baker writes them, below the folder that holds content/.</summary>
    public const string ListPath = "artifacts/baked/things";

    public override string ToString() => $"{Kind}\t{Key}\t{Source}";

    internal static IReadOnlyList<SourcedThing> ReadAll(string path)
        => [.. File.ReadLines(path).Select(static line => line.Split('\t')).Select(static words => new SourcedThing(words[0], words[1], words[2]))];
}
