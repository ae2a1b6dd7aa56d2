namespace Engine;

/// <summary>A visible graphic of a canvas, with what the objects above do to it.</summary>
/// <param name="Tint">Multiplied with its colours.</param>
/// <param name="Mask">The nearest mask that hides parts of it.</param>
/// <param name="TakesHits">Whether the groups above let it stop a pointer.</param>
/// <param name="Pressed">The widget that draws it smaller, about its own middle, by <paramref name="PressedSize"/>.</param>
readonly record struct CanvasItem(Graphic Graphic, Color Tint, MaskArea? Mask, bool TakesHits, PressControl? Pressed, float PressedSize)
{
    /// <summary>Where it is drawn, which is not always where it stands.</summary>
    public Matrix4x4 World
    {
        get
        {
            var world = Graphic.Transform.World;
            if (Pressed is null) return world;
            var middle = Pressed.Rect.ToWorld(new Vector3(Pressed.Rect.Rect.Center, 0));
            return world * Matrix4x4.CreateScale(PressedSize, middle);
        }
    }
}
