namespace Engine;

/// <summary>Arranges its children in a column.</summary>
public sealed class ColumnLayout : LineLayout
{
    internal override int Axis => 1;
}
