namespace Kelto;

/// <summary>Name of a field or value in the tools for content authors.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumLabelAttribute(string label) : Attribute
{
    public readonly string label = label;
}
