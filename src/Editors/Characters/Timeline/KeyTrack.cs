using RTE.CharacterEditor;

namespace RTE;

/// <summary>Track of the timeline with one group of keyframes, such as all sounds. A double click adds a keyframe.</summary>
public sealed class KeyTrack : Component, IPointerClick
{
    const double DoubleClick = 0.35;

    KeyLane lane = null!;
    CustomTimelineUI timeline = null!;
    Rows<KeyMark>? marks;
    double clicked;

    [Authored] public RectTransform place = null!;
    [Authored] public KeyMark mark = null!;

    /// <summary>Button that adds a keyframe; null if another track of the same kind has it.</summary>
    [Authored] public Button? add;

    public void Show(KeyLane shown, float length, AnimatorStateKey? chosen, CustomTimelineUI above)
    {
        (lane, timeline, Object.ActiveSelf) = (shown, above, true);
        add?.Clicked = () => timeline.Added?.Invoke(lane, timeline.Now);
        marks ??= new Rows<KeyMark>(mark);
        marks.Clear();
        foreach (var key in lane.Keys) marks.Add().Show(key, length, timeline);
        Mark(chosen);
    }

    public void Mark(AnimatorStateKey? key)
    {
        for (var i = 0; i < (marks?.Count ?? 0); i++) marks![i].Mark(key);
    }

    public void OnPointerClick(PointerEvent pointer)
    {
        if (Clock.UnscaledTime - clicked < DoubleClick) timeline.Added?.Invoke(lane, timeline.TimeAt(ShareAt(pointer)));
        clicked = Clock.UnscaledTime;
    }

    float ShareAt(PointerEvent pointer) => (place.ToLocal(new Vector3(pointer.Position, 0)).X - place.Rect.Min.X) / place.Width;
}
