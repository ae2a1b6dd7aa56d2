using System.Text;

namespace Baker;

/// <summary>A file below content/, or a drawing that is made of one. Its path is written with "/" and begins there.</summary>
/// <param name="hash">The same only for the same bytes.</param>
sealed class SourceFile(string path, string hash, Func<byte[]> read)
{
    readonly Lazy<byte[]> bytes = new(read);

    public SourceFile(string path, byte[] bytes) : this(path, ContentFile.Of(bytes).Name, () => bytes) { }

    public string Path => path;

    public string Name => System.IO.Path.GetFileNameWithoutExtension(path);

    public string Folder => System.IO.Path.GetDirectoryName(path)!;

    public byte[] Bytes => bytes.Value;

    public string Hash => hash;

    public string ReadText() => new StreamReader(new MemoryStream(Bytes), Encoding.UTF8).ReadToEnd();
}
