namespace Kelto.MainScene;

/// <summary>Lets the player drag a picture, but only up to <see cref="Farthest"/> canvas units from its original position.</summary>
public sealed class MovablePicture : Component, IDragBegin, IDrag
{
    const float Farthest = 500;

    [Authored] public RectTransform target = null!;

    /// <summary>Shows the player how to drag the picture. Hidden after the first drag.</summary>
    [Authored] public SceneObject? hint;

    Vector2 home, placeAtPress, fingerAtPress;

    /// <summary>Moves the picture back to its original position.</summary>
    public void Return() => target.AnchoredPosition = home;

    public void OnDragBegin(PointerEvent pointer)
    {
        (placeAtPress, fingerAtPress) = (target.AnchoredPosition, PointAt(pointer.PressPosition));
        hint?.ActiveSelf = false;
    }

    public void OnDrag(PointerEvent pointer)
        => target.AnchoredPosition = home + Vector2.Clamp(placeAtPress - home + PointAt(pointer.Position) - fingerAtPress, new Vector2(-Farthest), new Vector2(Farthest));

    protected override void OnCreated() => home = target.AnchoredPosition;

    /// <summary>Converts a screen position in pixels to a position in the parent of the picture.</summary>
    Vector2 PointAt(Vector2 pixel) => ((RectTransform)target.Parent!).ScreenToLocal(pixel, Canvas.Above(Transform)!.ViewCamera) ?? Vector2.Zero;
}
