using RTE.CharacterEditor;

namespace RTE;

/// <summary>A key at its moment, and how long what it plays lasts. It can be dragged to another moment.</summary>
public sealed class KeyMark : Component, IDragBegin, IDrag
{
    const float ChosenScale = 28 / 24f;

    AnimatorStateKey key = null!;
    CustomTimelineUI timeline = null!;
    float length, laneWidth;

    [Authored("Span")] public Image span = null!;
    [Authored("On")] public Transform sign = null!;

    RectTransform Rect => (RectTransform)Transform;

    RectTransform Lane => (RectTransform)Transform.Parent!;

    public void Show(AnimatorStateKey shown, float duration, CustomTimelineUI above)
    {
        (key, length, timeline) = (shown, duration, above);
        Get<Toggle>()!.Changed = _ => timeline.Chosen?.Invoke(key);
        Place();
    }

    public void Mark(AnimatorStateKey? chosen)
    {
        Get<Toggle>()!.SetQuietly(key == chosen);
        if (key != chosen) return;
        Place();
        sign.LocalScale = Vector3.One;
        sign.ScaleTo(ChosenScale, 0.08f);
    }

    /// <summary>A new lane has no width before the next layout.</summary>
    protected override void OnLateUpdate()
    {
        if (Lane.Width != laneWidth) Place();
    }

    public void OnDragBegin(PointerEvent pointer) => timeline.Chosen?.Invoke(key);

    public void OnDrag(PointerEvent pointer)
    {
        key.time = timeline.TimeAt((Lane.ToLocal(new Vector3(pointer.Position, 0)).X - Lane.Rect.Min.X) / Lane.Width);
        Place();
        timeline.Moved?.Invoke(key);
    }

    void Place()
    {
        laneWidth = Lane.Width;
        var at = Math.Clamp(key.time / length, 0, 1);
        Rect.AnchoredPosition = new Vector2(at * Lane.Width, 0);
        // The end of the movement cuts off what lasts longer.
        span.Rect.Width = Math.Min(KeyFile.LengthOf(key) / length, 1 - at) * Lane.Width;
        span.Enabled = span.Rect.Width > 0;
    }
}
