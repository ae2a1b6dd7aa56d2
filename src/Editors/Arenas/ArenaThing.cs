namespace Kelto.Editors;

/// <summary>An object in an open arena, and its position in the arena's XML file.</summary>
public sealed class ArenaThing
{
    Dictionary<string, string> written;

    internal ArenaThing(SceneObject placed, ArenaPart part, string title)
    {
        (Object, Part, Title) = (placed, part, title);
        written = Say();
    }

    public SceneObject Object { get; }

    public ArenaPart Part { get; }

    public string Title { get; }

    /// <summary>True if units walk on this object.</summary>
    public bool IsGround => Part == ArenaPart.Ground && Object.Layer == Layers.GetIndex("Ground");

    /// <summary>File of the object if units can stand on it (a height object); null for other objects.</summary>
    public HeightPage? Height { get; init; }

    /// <summary>Index of the XML element in its group; null until the object is saved.</summary>
    internal int? Line { get; set; }

    public bool HasChanged => Line is null || !PageWords.AreSame(written, Say());

    internal void Write(System.Xml.Linq.XElement element) => PageWords.Write(element, Line is null ? [] : written, Say());

    internal void Keep(int line) => (Line, written) = (line, Say());

    Dictionary<string, string> Say()
    {
        var words = PageWords.Say(Object.Transform);
        if (IsGround)
            foreach (var (name, value) in PageWords.SayGround(Object.Get<BattleCollider>())) words[name] = value;
        return words;
    }
}
