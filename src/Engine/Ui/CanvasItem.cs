namespace Engine;

/// <summary>A visible UI element, with the effects of its parents.</summary>
/// <param name="Tint">Factor for its colors.</param>
/// <param name="Mask">The nearest mask around it; null if there is none.</param>
/// <param name="TakesHits">False if a parent <see cref="Group"/> lets taps pass through.</param>
/// <param name="Pressed">The button that shrinks it while it is pressed; null if there is none.</param>
/// <param name="PressedScale">Current scale of that button.</param>
readonly record struct CanvasItem(Graphic Graphic, Color Tint, MaskArea? Mask, bool TakesHits, PressControl? Pressed, float PressedScale)
{
    /// <summary>Transformation with which the element is drawn, including the shrinking of a pressed button.</summary>
    public Matrix4x4 World
    {
        get
        {
            var world = Graphic.Transform.World;
            if (Pressed is null) return world;
            var middle = Pressed.Rect.ToWorld(new Vector3(Pressed.Rect.Rect.Center, 0));
            return world * Matrix4x4.CreateScale(PressedScale, middle);
        }
    }
}
