namespace Engine;

/// <summary>
/// A field or property that content can set. In a content file, an attribute with the name of the member contains its value. If the member refers to an object,
/// that object can instead have the name of the member as its "id". If the type of the member is nullable, content may leave it out.
/// When an object is copied, the copy receives the values of these members, and of no others.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
    public AuthoredAttribute() { }

    /// <param name="path">
    /// Path of a child object, such as "Title/Text". It is used if content does not set the member. For a list, all children of that object are used.
    /// </param>
    public AuthoredAttribute(string path) => Path = path;

    public string? Path { get; }

    /// <summary>True if content may leave the member out although its type is not nullable.</summary>
    public bool Optional { get; init; }

    /// <summary>True if the text between the XML tags also sets the member.</summary>
    public bool IsInnerText { get; init; }
}
