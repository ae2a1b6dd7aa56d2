namespace Engine;

/// <summary>Shows the children only within its own rectangle.</summary>
public sealed class RectMask : MaskArea;
