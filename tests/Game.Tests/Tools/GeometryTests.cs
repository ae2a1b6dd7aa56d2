/*
 * Checks the line, circle and rotation helpers of Tools with cases that can be worked out by hand.
 * Segments are written as text, x and z of one end and then of the other, which ParseNumbers
 * splits into numbers.
 */
namespace Kelto.Tests;

public class GeometryTests
{
    /// <summary>The ends of two lines, and where they meet.</summary>
    [Theory]
    [InlineData("0 0 2 0", "1 -1 1 1", "1 0")]
    [InlineData("0 0 2 0", "2 0 2 5", "2 0")]
    [InlineData("0 0 2 0", "1 0 3 0", "1 0")]
    [InlineData("0 0 2 0", "3 0 1 0", "2 0")]
    [InlineData("0 0 1 0", "2 0 3 0", null)]
    [InlineData("0 0 1 0", "0 1 1 1", null)]
    [InlineData("0 0 1 0", "2 -1 2 1", null)]
    [InlineData("1 1 1 1", "0 0 2 2", "1 1")]
    [InlineData("0 0 2 2", "1 1 1 1", "1 1")]
    [InlineData("0 0 2 2", "1 0 1 0", null)]
    [InlineData("1 1 1 1", "1 1 1 1", "1 1")]
    public void SegmentIntersectionIsFound(string first, string second, string? expected)
    {
        // Where segments overlap, the expected point is the shared one nearest to the start of the
        // second: for 0 to 2 against 3 to 1 it is 2. A segment of zero length counts as a point.
        var (a, b) = (ParseNumbers(first), ParseNumbers(second));
        // The heights 5 to 8 differ, yet the segments can meet: Y is ignored and comes back as 0.
        var isMet = Tools.IsSegmentsIntersect2D(new(a[0], 5, a[1]), new Vector3(a[2], 6, a[3]), new(b[0], 7, b[1]), new(b[2], 8, b[3]), out var point);
        Assert.Equal(expected is not null, isMet);
        if (expected is not null) Assert.Equal(new Vector3(ParseNumbers(expected)[0], 0, ParseNumbers(expected)[1]), point);
    }

    /// <summary>
    /// The line stops at x = 1, so a centre at 2.1 is 1.1 away and out of reach. Touching at a
    /// distance of exactly 1 doesn't count.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 0, true)]
    [InlineData(2.1f, 0, false)]
    [InlineData(0.5f, 0.9f, true)]
    [InlineData(0.5f, 1, false)]
    public void CircleIntersectsLine(float x, float y, bool expected)
        => Assert.Equal(expected, Tools.IsCircleIntersectLine(new Vector2(x, y), 1, Vector2.Zero, Vector2.UnitX));

    [Fact]
    public void PointIsRotatedAroundAndProjectedOntoLine()
    {
        var (start, end) = (new Vector3(1, 0, 0), new Vector3(1, 9, 0));
        Assert.True(Tools.RotateArbitraryLine(new Vector3(2, 3, 0), start, end, MathF.PI / 2).IsNear(new Vector3(1, 3, -1)));
        // The line has no ends here: 30 is kept though the end lies at 9. If both ends are equal,
        // there is no direction and the start is returned.
        Assert.Equal(new Vector3(1, 30, 0), Tools.GetPointProjectToLine(new Vector3(4, 30, 2), start, end));
        Assert.Equal(start, Tools.GetPointProjectToLine(new Vector3(4, 30, 2), start, start));
        // Fixes the sign for this order of points; the plain cross product of X and Z would have a
        // Y of -1.
        Assert.True(Tools.CrossAndGetYValue(Vector3.Zero, Vector3.UnitX, Vector3.UnitZ) > 0);
    }

    static float[] ParseNumbers(string text) => Array.ConvertAll(text.Split(' '), float.Parse);
}
