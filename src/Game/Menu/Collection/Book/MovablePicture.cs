namespace Kelto.MainScene;

/// <summary>Lets a finger on this area move a picture about, but not lose it.</summary>
public sealed class MovablePicture : Component, IDragBegin, IDrag
{
    const float Farthest = 500;

    [Authored] public RectTransform target = null!;

    /// <summary>Shows how, until it was done once.</summary>
    [Authored] public SceneObject? hint;

    Vector2 home, placeAtPress;

    /// <summary>Puts it back to where it was authored.</summary>
    public void Return() => target.AnchoredPosition = home;

    public void OnDragBegin(PointerEvent pointer)
    {
        placeAtPress = target.AnchoredPosition;
        hint?.ActiveSelf = false;
    }

    public void OnDrag(PointerEvent pointer)
    {
        var way = (pointer.Position - pointer.PressPosition) / Canvas.Above(Transform)!.Root.Scale;
        target.AnchoredPosition = home + Vector2.Clamp(placeAtPress - home + way, new Vector2(-Farthest), new Vector2(Farthest));
    }

    protected override void OnCreated() => home = target.AnchoredPosition;
}
