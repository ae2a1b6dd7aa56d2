namespace Baker.Portraits;

/// <summary>Turns a head out of its usual view, which is halfway to the side. Points inside of the face move; the outline of the head stays.</summary>
/// <param name="Right">How far the middle of the face moves to the right, toward the viewer. Negative values turn the head toward a side view.</param>
/// <param name="Up">How far the middle of the face moves up.</param>
sealed record HeadTurn(double Right, double Up)
{
    public V Map(V point)
    {
        var across = (point.X - 560) / (point.X < 560 ? 236 : 204);
        if (Math.Abs(across) >= 1) return point;
        var near = Math.Pow(1 - Math.Pow(across, 4), 1.4);
        return point + new V(Right * near * Within(point.Y, 90, 330, 760, 1020), -Up * near * Within(point.Y, 150, 480, 660, 760));
    }

    /// <summary>Moves points at the top of the head down and toward the middle. The hair in the definition files is drawn too high.</summary>
    public static V LowerCrown(V point)
    {
        var above = Math.Max(0, 440 - point.Y);
        above *= above / (above + 90);
        return point + new V((530 - point.X) * above * 0.0004, 0.08 * above);
    }

    /// <summary>Returns a value that rises smoothly from 0 to 1 between the first two limits, and falls again between the last two.</summary>
    static double Within(double at, double from, double full, double fade, double end)
    {
        var fraction = Math.Clamp(Math.Min((at - from) / (full - from), (end - at) / (end - fade)), 0, 1);
        return fraction * fraction * (3 - 2 * fraction);
    }
}
