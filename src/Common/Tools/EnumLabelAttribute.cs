namespace Kelto;

/// <summary>How authoring tools call a field or a value.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class EnumLabelAttribute(string label) : Attribute
{
    public readonly string label = label;
}
