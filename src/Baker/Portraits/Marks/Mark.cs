using System.Xml.Linq;

namespace Baker.Portraits;

/// <summary>Something on a portrait's page. Its properties are the attributes of its element.</summary>
abstract class Mark
{
    /// <summary>What lies on it.</summary>
    public Mark[] Inner = [];

    /// <summary>Where the page has it.</summary>
    public XElement Element = null!;

    /// <summary>By this others say that its shadow falls on them.</summary>
    public string Name { get; set; } = "";

    /// <summary>What throws a shadow; null where nothing does.</summary>
    public virtual Curve? Outline => null;

    /// <summary>It and all that lies on it.</summary>
    public IEnumerable<Mark> All => Inner.SelectMany(static inner => inner.All).Prepend(this);

    public abstract void Draw(Sheet sheet);
}
