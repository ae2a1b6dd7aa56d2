/*
 * Checks the mesh that an Image builds for its sprite, kind and fill. CreateImage puts an image
 * with its pivot at the bottom left on a new canvas, so expected coordinates start at 0. Xs and Us
 * rebuild the mesh through Distinct and return the sorted, distinct coordinates, which show where
 * the mesh is cut. The triangle list is shared, so an assertion that reads it directly sees the
 * mesh of the latest Xs, Us or Distinct call.
 */
namespace Engine.Tests;

public class ImageTests
{
    static readonly TriangleList triangles = new();

    static Image CreateImage(Sprite sprite, ImageKind kind, float width, float height)
    {
        var image = Screens.Canvas().AddChild<Image>("image", 0, 0, width, height);
        (image.Sprite, image.Kind, image.Rect.Pivot) = (sprite, kind, Vector2.Zero);
        return image;
    }

    static float[] Xs(Image image) => Distinct(image, vertex => vertex.Position.X);

    static float[] Us(Image image) => Distinct(image, vertex => vertex.Uv.X);

    static float[] Distinct(Image image, Func<Vertex, float> pick)
    {
        // Without clearing, vertices of the previous build would mix with the new ones, as the
        // list is reused.
        triangles.Clear();
        image.Build(triangles);
        return [.. triangles.Vertices.ToArray().Select(pick).Distinct().Order()];
    }

    /// <summary>
    /// Borders of 20 and 30 texture pixels at density 2 are 10 and 15 units wide, which cuts a
    /// width of 200 at 10 and 185. In texture coordinates the cuts depend on the sprite alone: 20 /
    /// 100 = 0.2 and 1 - 30 / 100 = 0.7.
    /// </summary>
    [Fact]
    public void SlicedImageKeepsSizeOfItsBorders()
    {
        using var world = new World();
        var image = CreateImage(Screens.Sprite(100, 50, new Vector4(20, 10, 30, 10), density: 2), ImageKind.Sliced, 200, 100);
        Assert.Equal([0, 10, 185, 200], Xs(image));
        Assert.Equal([0, 0.2f, 0.7f, 1], Us(image));
        // Nine pieces with four vertices of their own; neighbours do not share any.
        Assert.Equal(9 * 4, triangles.Vertices.Length);
        var corner = Assert.Single(triangles.Vertices.ToArray(), vertex => vertex.Position == Vector3.Zero);
        // The bottom left vertex has v = 1, so v grows downwards while y grows upwards.
        Assert.Equal(new Vector2(0, 1), corner.Uv);

        // The borders need 25 units but get 5, so both shrink by the same factor to 2 and 3, and
        // the middle column disappears.
        image.Rect.Width = 5;
        Assert.Equal([0, 2, 5], Xs(image));

        (image.Rect.Width, image.Kind, image.FillAmount) = (200, ImageKind.Filled, 0.5f);
        // Half of 200 leaves 100 units, and the borders are laid out inside that part: the right
        // one starts at 100 - 15 = 85 instead of being cut away.
        Assert.Equal([0, 10, 85, 100], Xs(image));
        image.FillDirection = FillDirection.Left;
        Assert.Equal([100, 110, 185, 200], Xs(image));
        image.Sprite = Screens.Sprite(100, 50);
        Assert.Equal([100, 200], Xs(image));
        // Without borders the fill cuts the texture along with the shape, so the right half shows
        // u from 0.5 to 1 rather than a squeezed whole.
        Assert.Equal([0.5f, 1], Us(image));
        image.FillAmount = -3;
        Assert.Empty(Xs(image));
    }

    [Fact]
    public void TiledImageCutsItsLastTile()
    {
        using var world = new World();
        var image = CreateImage(Screens.Sprite(40, 40), ImageKind.Tiled, 100, 40);
        // Two whole tiles of 40 fit into 100; the third has 20 units left and therefore ends at u
        // = 0.5.
        Assert.Equal([0, 40, 80, 100], Xs(image));
        Assert.Equal([0, 0.5f, 1], Us(image));
    }

    [Fact]
    public void CoveringImageIsCutInsteadOfStretched()
    {
        using var world = new World();
        // To cover a height of 200 the sprite is doubled to 400 x 200, of which a width of 100
        // shows a quarter. The pivot chooses the quarter: 0 takes the left end, 0.5 the middle
        // from 0.375 to 0.625.
        var image = CreateImage(Screens.Sprite(200, 100), ImageKind.Covering, 100, 200);
        Assert.Equal([0, 100], Xs(image));
        Assert.Equal([0, 0.25f], Us(image));
        image.Rect.Pivot = new Vector2(0.5f);
        Assert.Equal([0.375f, 0.625f], Us(image));
    }

    /// <summary>
    /// The fill sweeps an angle, so in a square its area need not equal the amount. At 0.8 the open
    /// part is 72 degrees: the first 45 take 0.125 of the area and the other 27 about 0.084, which
    /// leaves 0.7906.
    /// </summary>
    [Theory]
    [InlineData(0.125f, 0.125f)]
    [InlineData(0.5f, 0.5f)]
    [InlineData(0.8f, 0.7906f)]
    [InlineData(1, 1)]
    public void RadialFillCoversItsPartOfTheArea(float amount, float coveredArea)
    {
        using var world = new World();
        foreach (var direction in new[] { FillDirection.Clockwise, FillDirection.CounterClockwise })
        {
            var image = CreateImage(Screens.Sprite(10, 10), ImageKind.Filled, 10, 10);
            (image.FillDirection, image.FillAmount) = (direction, amount);
            // Called only to fill the shared list; the coordinates are not needed.
            _ = Xs(image);
            var area = 0f;
            for (var i = 0; i < triangles.Indices.Length; i += 3)
            {
                var (a, b, c) = (Corner(i), Corner(i + 1), Corner(i + 2));
                // Half the length of the cross product is the area of one triangle, so overlapping
                // triangles would count twice and fail the comparison.
                area += Vector3.Cross(b - a, c - a).Length() / 2;
            }
            Assert.Equal(coveredArea, area / 100, 0.001f);
            // The sweep starts at the top, so after an eighth of a turn the side on which the last
            // vertex lies tells the two directions apart.
            if (amount == 0.125f) Assert.Equal(direction == FillDirection.Clockwise, triangles.Vertices[^1].Position.X > 5);
        }

        static Vector3 Corner(int index) => triangles.Vertices[triangles.Indices[index]].Position;
    }

    [Fact]
    public void ImageWithoutTextureDrawsNothing()
    {
        using var world = new World();
        var sprite = Screens.Sprite(40, 20);
        var image = CreateImage(sprite, ImageKind.Simple, 100, 100);
        // A 40 x 20 sprite in a 100 x 100 box keeps its 2:1 shape at 100 x 50, resting on the
        // bottom because the pivot is zero.
        image.KeepsProportions = true;
        Assert.Equal([0, 100], Xs(image));
        Assert.Equal([0, 50], Distinct(image, vertex => vertex.Position.Y));
        sprite.Texture.Destroy();
        Assert.Empty(Xs(image));
        image.Sprite = null;
        Assert.Empty(Xs(image));
    }
}
