namespace Baker.Portraits;

/// <summary>How a head is turned from three quarters, the way everyone's is drawn: what lies in the middle moves, the line round it stays.</summary>
/// <param name="Side">How far the middle moves to the right, toward us; less than 0 turns her more to her profile.</param>
/// <param name="Up">How far it rises.</param>
sealed record Turn(double Side, double Up)
{
    public V Map(V point)
    {
        var across = (point.X - 560) / (point.X < 560 ? 236 : 204);
        if (Math.Abs(across) >= 1) return point;
        var near = Math.Pow(1 - Math.Pow(across, 4), 1.4);
        return point + new V(Side * near * Within(point.Y, 90, 330, 760, 1020), -Up * near * Within(point.Y, 150, 480, 660, 760));
    }

    /// <summary>Hair is drawn on a high crown; here it comes down toward the brows.</summary>
    public static V Crown(V point)
    {
        var above = Math.Max(0, 440 - point.Y);
        above *= above / (above + 90);
        return point + new V((530 - point.X) * above * 0.0004, 0.08 * above);
    }

    /// <summary>Rises from 0 to 1 between the first two, and falls between the others.</summary>
    static double Within(double at, double from, double full, double fade, double end)
    {
        var share = Math.Clamp(Math.Min((at - from) / (full - from), (end - at) / (end - fade)), 0, 1);
        return share * share * (3 - 2 * share);
    }
}
