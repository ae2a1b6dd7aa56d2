namespace Engine;

/// <summary>Places its children side by side.</summary>
public sealed class RowLayout : LineLayout
{
    internal override int Along => 0;
}
