namespace Kelto;

/// <summary>The vertical range that a solid occupies. Two ranges that only touch each other overlap.</summary>
readonly record struct HeightSpan(float Middle, float Height)
{
    public float Bottom => Middle - Height / 2;

    public float Top => Middle + Height / 2;

    public bool Contains(float y) => Bottom <= y && y <= Top;

    public bool Overlaps(HeightSpan other) => Top >= other.Bottom && Bottom <= other.Top;

    /// <summary>Returns whether a line in space enters a solid, and the point where it does.</summary>
    /// <param name="ground">The area that the solid covers on the ground.</param>
    /// <param name="isCrossed">
    /// True if the line crosses the edge of this area when it is seen from above. It does so at <paramref name="near"/> and <paramref name="far"/>.
    /// </param>
    public bool Enter(IShape ground, bool isCrossed, Vector3 near, Vector3 far, Vector3 lineStart, Vector3 lineEnd, out Vector3 entry)
    {
        entry = Vector3.Zero;
        var (startsInside, endsInside) = (ground.Contains(lineStart), ground.Contains(lineEnd));
        if (startsInside && Contains(lineStart.Y))
        {
            entry = lineStart;
            return true;
        }
        if (!isCrossed && !(startsInside && endsInside)) return false;

        near = startsInside ? lineStart : OnLine(near);
        far = endsInside ? lineEnd : OnLine(far);
        if (near.IsNear(far) || Contains(near.Y))
        {
            entry = near;
            return true;
        }
        var face = near.Y > Top ? Top : Bottom;
        if (near.Y > Top ? far.Y > Top : far.Y < Bottom) return false;
        entry = Vector3.Lerp(near, far, (near.Y - face) / (near.Y - far.Y));
        return true;

        Vector3 OnLine(Vector3 point)
            => Vector3.Lerp(lineStart, lineEnd, Tools.GetDistanceHorizon(lineStart, point) / Tools.GetDistanceHorizon(lineStart, lineEnd));
    }
}
