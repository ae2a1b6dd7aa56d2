namespace Engine;

public static class TransformTweens
{
    /// <summary>To a place below the parent.</summary>
    public static Tween MoveTo(this Transform t, Vector3 place, float seconds)
        => Tweens.Drive(t, "place", () => t.LocalPosition, v => t.LocalPosition = v, place, seconds);

    public static Tween MoveInWorldTo(this Transform t, Vector3 place, float seconds)
        => Tweens.Drive(t, "place", () => t.Position, v => t.Position = v, place, seconds);

    public static Tween TurnTo(this Transform t, Quaternion rotation, float seconds)
        => Tweens.Drive(t, "rotation", () => t.LocalRotation, v => t.LocalRotation = v, rotation, seconds);

    public static Tween ScaleTo(this Transform t, Vector3 scale, float seconds)
        => Tweens.Drive(t, "scale", () => t.LocalScale, v => t.LocalScale = v, scale, seconds);

    public static Tween ScaleTo(this Transform t, float scale, float seconds) => t.ScaleTo(new Vector3(scale), seconds);

    /// <summary>Moves the rectangle against its anchors.</summary>
    public static Tween SlideTo(this RectTransform t, Vector2 place, float seconds)
        => Tweens.Drive(t, "place", () => t.AnchoredPosition, v => t.AnchoredPosition = v, place, seconds);

    public static Tween ResizeTo(this RectTransform t, Vector2 size, float seconds)
        => Tweens.Drive(t, "size", () => t.SizeOffset, v => t.SizeOffset = v, size, seconds);
}
