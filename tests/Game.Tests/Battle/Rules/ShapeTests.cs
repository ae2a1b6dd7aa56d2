namespace Kelto.Tests;

/// <summary>Tests for the shapes that decide which units an attack hits. Seen from above, X points to the right and Z points up.</summary>
public class ShapeTests
{
    static readonly Rectangle table = new(new Vector3(0, 0, -2), Vector3.UnitZ, 4, 2);

    [Theory]
    [InlineData(0, 2, true)] // a point on the edge
    [InlineData(0, 2.000001f, true)] // rounding errors don't count
    [InlineData(0, 2.001f, false)]
    [InlineData(1.4f, 1.4f, true)]
    public void CircleContainsItsEdge(float x, float z, bool isInside)
        => Assert.Equal(isInside, new Circle(new Vector3(0, 5, 0), 2).Contains(new Vector3(x, -3, z)));

    [Theory]
    [InlineData(90, true, 0, 0, true)] // the tip of the sector
    [InlineData(90, true, 1, 1, true)] // a point on an edge
    [InlineData(90, true, 1, 0.9f, false)]
    [InlineData(90, true, 0, 2.1f, false)]
    [InlineData(90, false, 0, 1, false)]
    [InlineData(90, false, 0, -1, true)]
    [InlineData(270, true, -1, -0.9f, true)]
    [InlineData(270, true, 0, -1, false)]
    public void SectorOpensForwardOrBackward(float angle, bool isForward, float x, float z, bool isInside)
        => Assert.Equal(isInside, new Sector(Vector3.Zero, 2, angle, Vector3.UnitZ * 7, isForward).Contains(new Vector3(x, 0, z)));

    [Theory]
    [InlineData(90, 0, 2.4f, true)] // the circle overlaps the round edge
    [InlineData(90, 0, 2.5f, false)] // the circle only touches the round edge
    [InlineData(90, 1.3f, 0.7f, true)] // the circle overlaps a straight edge
    [InlineData(90, 1.8f, 0.4f, false)] // the circle is beside a straight edge
    [InlineData(90, 0, -1, false)]
    [InlineData(270, 1, 0, true)] // inside a sector of more than 180 degrees
    [InlineData(270, -1.2f, -0.5f, true)]
    public void SectorIntersectsCirclesAtItsEdges(float angle, float x, float z, bool meets)
        => Assert.Equal(meets, new Sector(Vector3.Zero, 2, angle, Vector3.UnitZ, true).Intersect(new Vector3(x, 9, z), 0.5f));

    [Theory]
    [InlineData(0, 0, 2, 4, 1, 2, true)] // a corner of the rectangle
    [InlineData(0, 0, 2, 4, 1.01f, 0, false)]
    [InlineData(90, 0, 2, 4, 1.9f, 0.9f, true)] // after a rotation of 90 degrees, the long side is parallel to X
    [InlineData(90, 0, 2, 4, 0.9f, 1.9f, false)]
    [InlineData(45, 0, 2, 2, 1.4f, 0, true)]
    [InlineData(45, 0, 2, 2, 1, 1, false)]
    public void RectangleRotatesAroundItsCenter(float yaw, float middle, float width, float length, float x, float z, bool isInside)
        => Assert.Equal(isInside, new Rectangle(new Vector3(middle, 3, middle), yaw, length, width).Contains(new Vector3(x, 0, z)));

    [Fact]
    public void RectangleWithoutDirectionExtendsAlongZ()
    {
        var rectangle = new Rectangle(Vector3.Zero, Vector3.Zero, 4, 2);
        Assert.Equal([new(-1, 0, 4), new(1, 0, 4), new(1, 0, 0), new(-1, 0, 0)], rectangle.corner);
        Assert.Equal(Quaternion.Identity, rectangle.lookRotation);
    }

    [Fact]
    public void SmallCircleInsideRectangleIntersectsOnlyOneWay()
    {
        var coin = new Circle(new Vector3(0.2f, 0, 1.3f), 0.3f);
        Assert.True(table.Intersect(coin));
        Assert.False(coin.Intersect(table));
        Assert.True(new Circle(new Vector3(1.2f, 0, 0), 0.3f).Intersect(table));
        Assert.False(table.Intersect(new Circle(new Vector3(1.35f, 0, 0), 0.3f)));
    }

    [Theory]
    [InlineData(0, 0, 90, true)] // the rectangles form a cross
    [InlineData(1.9f, 0, 0, true)]
    [InlineData(2.1f, 0, 0, false)]
    [InlineData(2.1f, 0, 90, true)]
    [InlineData(2.2f, 2.9f, 45, true)] // one corner is inside the other rectangle
    [InlineData(2.6f, 3.4f, 45, false)]
    public void RotatedRectanglesIntersect(float x, float z, float yaw, bool meet)
    {
        var other = new Rectangle(new Vector3(x, 0, z), yaw, 4, 2);
        Assert.Equal(meet, table.Intersect(other));
        Assert.Equal(meet, other.Intersect(table));
    }

    [Theory]
    [InlineData(-3, 0, 3, 0, true, -1, 0, 1, 0)]
    [InlineData(0, -3, 0, 3, true, 0, -1, 0, 1)] // the line is parallel to Z
    [InlineData(0, 0, 3, 0, true, 1, 0, 1, 0)] // the line starts inside
    [InlineData(-3, 0, 0, 0, true, -1, 0, 1, 0)] // the line ends inside: the second point is beyond its end
    [InlineData(-1, 0, 3, 0, true, -1, 0, 1, 0)] // the line starts at the edge and leads inward
    [InlineData(1, 0, 3, 0, true, 1, 0, 1, 0)] // the line starts at the edge and leads outward
    [InlineData(-0.5f, 0, 0.5f, 0, false, 0, 0, 0, 0)] // the line is completely inside
    [InlineData(2, 0, 3, 0, false, 0, 0, 0, 0)]
    [InlineData(-3, 2, 3, 2, false, 0, 0, 0, 0)]
    [InlineData(0, 0, 0, 0, false, 0, 0, 0, 0)]
    public void LineCrossesEdgeOfCircle(float fromX, float fromZ, float toX, float toZ, bool intersects, float nearX, float nearZ, float farX, float farZ)
    {
        var (circle, start, end) = (new Circle(new Vector3(0, 4, 0), 1), new Vector3(fromX, 2, fromZ), new Vector3(toX, 7, toZ));
        Assert.Equal(intersects, circle.IntersectSegment2D(start, end, out var nearest));
        Assert.Equal(new Vector3(nearX, 0, nearZ), nearest);
        Assert.Equal(intersects, circle.IntersectSegment2D(start, end, out nearest, out var farthest));
        if (intersects) Assert.Equal((new Vector3(nearX, 0, nearZ), new Vector3(farX, 0, farZ)), (nearest, farthest));
    }

    [Fact]
    public void LineCrossesRectangleUpToItsEnd()
    {
        Assert.True(table.IntersectSegment2D(new Vector3(-3, 0, 0), new Vector3(3, 0, 0), out var near, out var far));
        Assert.Equal((new Vector3(-1, 0, 0), new Vector3(1, 0, 0)), (near, far));
        Assert.True(table.IntersectSegment2D(new Vector3(-3, 0, 0), Vector3.Zero, out near, out far));
        Assert.Equal((new Vector3(-1, 0, 0), new Vector3(-1, 0, 0)), (near, far));
        Assert.False(table.IntersectSegment2D(new Vector3(0, 0, -1), new Vector3(0, 0, 1), out _));
    }

    /// <summary>Both solids are 2 world units wide, deep and high, and stand on the ground.</summary>
    [Theory]
    [InlineData("-5 1 0", "5 1 0", "-1 1 0")] // through a side
    [InlineData("-5 9 0", "5 -1 0", null)] // above the solid, then into the ground behind it
    [InlineData("-3 4 0", "1 0 0", "-1 2 0")] // exactly at the upper edge
    [InlineData("-2 4 0", "2 0 0", "0 2 0")]      // through the top
    [InlineData("0.5 9 0", "0.5 -9 0", "0.5 2 0")] // straight down
    [InlineData("0.5 -9 0", "0.5 9 0", "0.5 0 0")] // straight up
    [InlineData("0.5 9 0", "0.5 3 0", null)] // down, but the line ends above the solid
    [InlineData("3 9 0", "3 -9 0", null)]
    [InlineData("0 1 0", "9 1 0", "0 1 0")] // the line starts inside
    [InlineData("-5 3 0", "5 3 0", null)]
    public void LineEntersSolid(string from, string to, string? entry)
    {
        var (start, end) = (Read(from), Read(to));
        var box = new Box(Vector3.UnitY, new Vector3(2), 0).IntersectSegment(start, end, out var atBox);
        var cylinder = new Cylinder(Vector3.UnitY, 1, 2).IntersectSegment(start, end, out var atCylinder);
        Assert.Equal((entry is not null, entry is not null), (box, cylinder));
        if (entry is null) return;
        Assert.True(Vector3.Distance(Read(entry), atBox) < 1e-5f, $"{atBox}");
        Assert.True(Vector3.Distance(Read(entry), atCylinder) < 1e-5f, $"{atCylinder}");
    }

    static Vector3 Read(string text)
    {
        var numbers = Array.ConvertAll(text.Split(' '), float.Parse);
        return new Vector3(numbers[0], numbers[1], numbers[2]);
    }
}
