using System.Xml;
using System.Xml.Linq;

namespace Baker.Figures;

/// <summary>Something on a page that no model can be made of.</summary>
sealed class PageError(XElement element, string message) : Exception(message + ".")
{
    public XElement Element => element;

    public int Line { get; } = ((IXmlLineInfo)element).LineNumber;
}
