namespace Engine;

/// <summary>Shows what is below it only within its own rectangle.</summary>
public sealed class RectMask : MaskArea;
