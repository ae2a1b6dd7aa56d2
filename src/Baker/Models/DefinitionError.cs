using System.Xml;
using System.Xml.Linq;

namespace Baker.Models;

/// <summary>An error in a definition file. It contains the faulty element and its line.</summary>
sealed class DefinitionError(XElement element, string message) : Exception(message + ".")
{
    public XElement Element => element;

    public int Line { get; } = ((IXmlLineInfo)element).LineNumber;
}
