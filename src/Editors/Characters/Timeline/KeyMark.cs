using RTE.CharacterEditor;

namespace RTE;

/// <summary>Marker of a keyframe on the timeline, with a bar for the duration of its effect or sound. The author can drag it to another time.</summary>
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

    /// <summary>Updates the marker if the width of its track has changed. A new track has no width before its first layout.</summary>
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
        // If the effect or sound lasts longer than the animation, the bar stops at the end of the animation.
        span.Rect.Width = Math.Min(KeyFile.LengthOf(key) / length, 1 - at) * Lane.Width;
        span.Enabled = span.Rect.Width > 0;
    }
}
