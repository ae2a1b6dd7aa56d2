namespace Kelto.MainScene;

/// <summary>Lets the player drag a picture, but only up to <see cref="MaxDistance"/> UI units from its original position.</summary>
public sealed class MovablePicture : Component, IDragBegin, IDrag
{
    const float MaxDistance = 500;

    [Authored] public RectTransform target = null!;

    /// <summary>Shows the player how to drag the picture. Hidden after the first drag.</summary>
    [Authored] public SceneObject? hint;

    Vector2 originalPosition, positionAtPress, pointerAtPress;

    /// <summary>Moves the picture back to its original position.</summary>
    public void ResetPosition() => target.AnchoredPosition = originalPosition;

    public void OnDragBegin(PointerEvent pointer)
    {
        (positionAtPress, pointerAtPress) = (target.AnchoredPosition, ToParentPosition(pointer.PressPosition));
        hint?.ActiveSelf = false;
    }

    public void OnDrag(PointerEvent pointer)
        => target.AnchoredPosition = originalPosition + Vector2.Clamp(positionAtPress - originalPosition + ToParentPosition(pointer.Position) - pointerAtPress,
            new Vector2(-MaxDistance), new Vector2(MaxDistance));

    protected override void OnCreated() => originalPosition = target.AnchoredPosition;

    /// <summary>Converts a screen position in pixels to a position in the parent of the picture.</summary>
    Vector2 ToParentPosition(Vector2 pixel) => ((RectTransform)target.Parent!).ScreenToLocal(pixel, Canvas.Above(Transform)!.ViewCamera) ?? Vector2.Zero;
}
