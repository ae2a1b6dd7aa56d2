namespace Kelto.Editors;

/// <summary>Something that stands in an open arena, and which element of the arena's page says so.</summary>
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

    /// <summary>Whether it is what one walks on.</summary>
    public bool IsGround => Part == ArenaPart.Ground && Object.Layer == Layers.GetIndex("Ground");

    /// <summary>What it is made from, if one can stand on it.</summary>
    public HeightPage? Height { get; init; }

    /// <summary>Its number among the elements of its part; null until it is stored.</summary>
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
