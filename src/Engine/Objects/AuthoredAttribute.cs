namespace Engine;

/// <summary>
/// A field or property that content fills: from an attribute of that name, or with the object whose id is that name.
/// A copy of an object takes over exactly these values. One that may be null may be left out.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
    public AuthoredAttribute() { }

    /// <param name="path">Where the object stands below this one, "Title/Text", if content does not say otherwise. A list takes all children there.</param>
    public AuthoredAttribute(string path) => Path = path;

    public string? Path { get; }

    /// <summary>The code copes without it, so content may leave it out.</summary>
    public bool Optional { get; init; }

    /// <summary>Also filled by the text between the tags.</summary>
    public bool IsInnerText { get; init; }
}
