using System.Text;
using System.Text.Unicode;
using System.Xml;
using System.Xml.Linq;

namespace Baker;

/// <summary>A file in content/, or a drawing that code generates from such a file. The path is relative to content/ and uses "/".</summary>
/// <param name="hash">Hash of the content. Files with different content have different hashes.</param>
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

    /// <summary>Checks that the text is in UTF-8. Some editors on Windows store Chinese text as Big5 or GBK.</summary>
    /// <exception cref="SourceError">The text has another encoding.</exception>
    public void CheckEncoding()
    {
        if (!Utf8.IsValid(Bytes)) throw new SourceError(this, 0, "This file is not in UTF-8. Save it again with this encoding.");
    }

    /// <summary>Parses an XML or SVG file and returns its root element. A <see cref="SourceError"/> can name the file and line of each element in it.</summary>
    public XElement ReadXml(LoadOptions options = LoadOptions.None)
    {
        try
        {
            var root = XDocument.Parse(ReadText(), options | LoadOptions.SetLineInfo).Root!;
            root.AddAnnotation(this);
            return root;
        }
        catch (XmlException exception)
        {
            throw new SourceError(this, exception.LineNumber, exception.Message);
        }
    }
}
