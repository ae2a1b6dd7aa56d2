namespace Engine;

public static class TransformTweens
{
    /// <summary>Moves the object to a position relative to its parent.</summary>
    public static Tween MoveTo(this Transform t, Vector3 position, float seconds)
        => Tweens.Drive(t, "place", () => t.LocalPosition, v => t.LocalPosition = v, position, seconds);

    public static Tween MoveXTo(this Transform t, float x, float seconds)
        => Tweens.Drive(t, "x", () => t.LocalPosition.X, v => t.LocalPosition = t.LocalPosition with { X = v }, x, seconds);

    public static Tween MoveYTo(this Transform t, float y, float seconds)
        => Tweens.Drive(t, "y", () => t.LocalPosition.Y, v => t.LocalPosition = t.LocalPosition with { Y = v }, y, seconds);

    public static Tween MoveInWorldTo(this Transform t, Vector3 position, float seconds)
        => Tweens.Drive(t, "place", () => t.Position, v => t.Position = v, position, seconds);

    public static Tween TurnTo(this Transform t, Quaternion rotation, float seconds)
        => Tweens.Drive(t, "rotation", () => t.LocalRotation, v => t.LocalRotation = v, rotation, seconds);

    public static Tween ScaleTo(this Transform t, Vector3 scale, float seconds)
        => Tweens.Drive(t, "scale", () => t.LocalScale, v => t.LocalScale = v, scale, seconds);

    public static Tween ScaleTo(this Transform t, float scale, float seconds) => t.ScaleTo(new Vector3(scale), seconds);

    /// <summary>Moves the rectangle to a position relative to its anchors.</summary>
    public static Tween SlideTo(this RectTransform t, Vector2 position, float seconds)
        => Tweens.Drive(t, "place", () => t.AnchoredPosition, v => t.AnchoredPosition = v, position, seconds);

    public static Tween SlideXTo(this RectTransform t, float x, float seconds)
        => Tweens.Drive(t, "x", () => t.AnchoredPosition.X, v => t.AnchoredPosition = t.AnchoredPosition with { X = v }, x, seconds);

    public static Tween SlideYTo(this RectTransform t, float y, float seconds)
        => Tweens.Drive(t, "y", () => t.AnchoredPosition.Y, v => t.AnchoredPosition = t.AnchoredPosition with { Y = v }, y, seconds);

    public static Tween ResizeTo(this RectTransform t, Vector2 size, float seconds)
        => Tweens.Drive(t, "size", () => t.SizeOffset, v => t.SizeOffset = v, size, seconds);

    /// <summary>Shakes the object. It ends at its original position.</summary>
    /// <param name="direction">Direction and largest distance of the movement. The object moves alternately in this direction and in the opposite one.</param>
    /// <param name="maxDeviation">Largest random deviation from that direction, in degrees.</param>
    /// <param name="fades">True if the movement becomes weaker over time.</param>
    /// <param name="frequency">Movements per second.</param>
    public static Tween Shake(this Transform t, float seconds, Vector3 direction, float maxDeviation = 90, bool fades = true, float frequency = 10)
    {
        var period = 1 / frequency;
        var (start, lastNumber, from, to) = (Vector3.Zero, -1, Vector3.Zero, Vector3.Zero);
        return Tweens.Value(0, seconds, seconds, Show).With(Ease.Linear).For(t);

        void Show(float time)
        {
            if (lastNumber < 0) start = t.Offset;
            var number = (int)(time / period);
            if (number != lastNumber)
            {
                (lastNumber, from) = (number, to);
                var strength = seconds - time <= period ? 0 : fades ? 1 - time / seconds : 1;
                to = Vector3.Transform(direction, Angles.AroundAxis(Vector3.UnitZ, Chance.Between(-maxDeviation, maxDeviation))) * (number % 2 == 0 ? strength : -strength);
            }
            t.Offset = time >= seconds ? start : start + Vector3.Lerp(from, to, time / period - number);
        }
    }
}
