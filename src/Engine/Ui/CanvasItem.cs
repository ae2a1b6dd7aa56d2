namespace Engine;

/// <summary>A visible graphic of a canvas, with what the objects above it do to it.</summary>
/// <param name="Tint">Multiplied with its colours.</param>
/// <param name="Mask">The nearest mask that hides parts of it.</param>
/// <param name="TakesHits">Whether the groups above let it stop a pointer.</param>
public readonly record struct CanvasItem(Graphic Graphic, Color Tint, MaskArea? Mask, bool TakesHits)
{
    /// <summary>Where it is drawn, which is not always where it stands: pressed widgets are drawn smaller.</summary>
    public Matrix4x4 World => Graphic.Transform.World;
}
