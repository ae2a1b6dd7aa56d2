namespace Engine;

/// <summary>A baked asset, and the file in <c>content/</c> from which it was baked.</summary>
public sealed record SourcedAsset(string Kind, string Key, string Source)
{
    /// <summary>Path of the file that lists all baked assets with their sources, relative to the folder that contains <c>content/</c>.</summary>
    public const string ListPath = "artifacts/baked/things";

    public override string ToString() => $"{Kind}\t{Key}\t{Source}";

    public static IReadOnlyList<SourcedAsset> ReadAll(string path)
        => [.. File.ReadLines(path).Select(static line => line.Split('\t')).Select(static words => new SourcedAsset(words[0], words[1], words[2]))];
}
