namespace Engine;

/// <summary>A program for the graphics card, as text. It is compiled by what draws, when it is first used.</summary>
public sealed class Shader : EngineObject
{
    public Shader(string name, string source)
    {
        Name = name;
        Source = source;
    }

    public string Source { get; }

    /// <summary>The values that a material may set, with their defaults.</summary>
    public IReadOnlyDictionary<string, object> Properties { get; init; } = new Dictionary<string, object>();

    /// <summary>What cameras choose replacement shaders by.</summary>
    public IReadOnlyDictionary<string, string> Tags { get; init; } = new Dictionary<string, string>();
}
