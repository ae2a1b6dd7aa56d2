namespace Engine;

/// <summary>Places its children one below the other.</summary>
public sealed class ColumnLayout : LineLayout
{
    internal override int Along => 1;
}
