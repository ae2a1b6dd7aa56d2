namespace Kelto.MainScene;

/// <summary>Lets a finger on this area move a picture about, but not lose it.</summary>
public sealed class MovablePicture : Component, IDragBegin, IDrag
{
    const float Farthest = 500;

    [Authored] public RectTransform target = null!;

    /// <summary>Shows how, until it was done once.</summary>
    [Authored] public SceneObject? hint;

    Vector2 home, placeAtPress, fingerAtPress;

    /// <summary>Puts it back to where it was authored.</summary>
    public void Return() => target.AnchoredPosition = home;

    public void OnDragBegin(PointerEvent pointer)
    {
        (placeAtPress, fingerAtPress) = (target.AnchoredPosition, PointAt(pointer.PressPosition));
        hint?.ActiveSelf = false;
    }

    public void OnDrag(PointerEvent pointer)
        => target.AnchoredPosition = home + Vector2.Clamp(placeAtPress - home + PointAt(pointer.Position) - fingerAtPress, new Vector2(-Farthest), new Vector2(Farthest));

    protected override void OnCreated() => home = target.AnchoredPosition;

    /// <summary>Where a pixel lies for whatever stands beside the picture.</summary>
    Vector2 PointAt(Vector2 pixel) => ((RectTransform)target.Parent!).ScreenToLocal(pixel, Canvas.Above(Transform)!.ViewCamera) ?? Vector2.Zero;
}
