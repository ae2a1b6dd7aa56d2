namespace Engine;

/// <summary>Arranges its children in a row.</summary>
public sealed class RowLayout : LineLayout
{
    internal override int Axis => 0;
}
