namespace Engine;

/// <summary>
/// A field or property that content fills: from an attribute of that name, or with the object whose id is that name.
/// A copy of an object takes over exactly these values.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class AuthoredAttribute : Attribute
{
    /// <summary>The code copes without it, so content may leave it out.</summary>
    public bool Optional { get; init; }
}
