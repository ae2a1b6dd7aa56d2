/*
 * Writes content into a temporary folder that Content.Open can read. Each Add stores the bytes,
 * then publishes a new catalog of all entries so far, so the folder is complete after each call.
 */
namespace Engine.Tests;

/// <summary>A content folder for one test, in the format of the baker.</summary>
sealed class ContentFolder : IDisposable
{
    readonly List<CatalogEntry> entries = [];

    public string Path { get; } = Directory.CreateTempSubdirectory("content").FullName;

    public string PathOf(ContentFile file) => System.IO.Path.Combine(Path, file.Name);

    public ContentFile Add(string kind, string key, byte[] bytes, string labels = "", string details = "")
    {
        var file = Write(bytes);
        // Adding a key again appends a second entry and leaves the first in the list.
        entries.Add(new CatalogEntry(kind, key, file, labels.Split(','), details));
        Publish(new Catalog(entries).Write());
        return file;
    }

    /// <summary>
    /// The catalog is stored like other content, and the file with the fixed name only says which
    /// one is current.
    /// </summary>
    public void Publish(byte[] catalog) => File.WriteAllText(System.IO.Path.Combine(Path, ContentFile.LatestName), Write(catalog).ToString());

    public void Dispose() => Directory.Delete(Path, recursive: true);

    ContentFile Write(byte[] bytes)
    {
        var file = ContentFile.Of(bytes);
        File.WriteAllBytes(PathOf(file), bytes);
        return file;
    }
}
