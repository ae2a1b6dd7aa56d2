using System.Xml.Linq;

namespace Baker.Portraits;

/// <summary>Something on a portrait's page. Its properties are the attributes of its element.</summary>
abstract class Mark
{
    /// <summary>What lies on it.</summary>
    public Mark[] Inner = [];

    /// <summary>Where the page has it.</summary>
    public XElement Element = null!;

    /// <summary>The line round it, by which it throws its shadow; null where it throws none.</summary>
    public virtual Curve? Outline => null;

    public abstract void Draw(Sheet sheet);
}
