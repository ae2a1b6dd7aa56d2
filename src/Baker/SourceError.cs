using System.Xml;
using System.Xml.Linq;

namespace Baker;

/// <summary>An error in a source file. The message begins with the file and the line; line 0 means the whole file.</summary>
sealed class SourceError(SourceFile file, int line, string message) : Exception($"content/{file.Path}({line}): {message}")
{
    /// <summary>Creates an error that names the file and the line of an element.</summary>
    /// <param name="element">The faulty element. It must come from <see cref="SourceFile.ReadXml"/>, which adds the file to the root element.</param>
    public SourceError(XElement element, string message)
        : this(element.AncestorsAndSelf().Last().Annotation<SourceFile>()!, ((IXmlLineInfo)element).LineNumber, message) { }

    /// <summary>Runs code that reads the values of an element. If a value is invalid, the error names the file and line of the element.</summary>
    public static void Locate(XElement element, Action read)
    {
        try
        {
            read();
        }
        catch (Exception wrong) when (wrong.GetBaseException() is FormatException or InvalidDataException)
        {
            throw new SourceError(element, wrong.GetBaseException().Message.TrimEnd('.') + ".");
        }
    }
}
