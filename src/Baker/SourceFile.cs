using System.Text;

namespace Baker;

/// <summary>A file below content/. Its path is written with "/" and begins there.</summary>
sealed class SourceFile(string path, byte[] bytes)
{
    public string Path => path;

    public string Name => System.IO.Path.GetFileNameWithoutExtension(path);

    public string Folder => System.IO.Path.GetDirectoryName(path)!;

    public byte[] Bytes => bytes;

    public string Hash { get; } = ContentFile.Of(bytes).Name;

    public string ReadText() => new StreamReader(new MemoryStream(bytes), Encoding.UTF8).ReadToEnd();
}
