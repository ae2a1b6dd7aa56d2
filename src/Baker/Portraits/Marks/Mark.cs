using System.Xml.Linq;

namespace Baker.Portraits;

/// <summary>A drawing element in the definition file of a portrait. Its properties are the attributes of the XML element.</summary>
abstract class Mark
{
    /// <summary>Child elements. They are drawn on top of this element.</summary>
    public Mark[] Children = [];

    /// <summary>The XML element, needed for error messages.</summary>
    public XElement Element = null!;

    /// <summary>Outline of the element, from which its shadow is drawn. Null if the element casts no shadow.</summary>
    public virtual Curve? Outline => null;

    public abstract void Draw(Sheet sheet);
}
