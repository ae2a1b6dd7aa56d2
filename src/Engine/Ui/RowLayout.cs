namespace Engine;

/// <summary>Places its children side by side.</summary>
public sealed class RowLayout() : LineLayout(along: 0);
