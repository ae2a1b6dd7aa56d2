/*
 * Checks two properties of baked character models that would show up as visible flaws: transparent
 * borders around the painted expressions, and hair strands without a jump in their texture
 * coordinates. Both tests inspect the generated pixels or corners directly.
 */
using Baker.Models;

namespace Engine.Tests;

public class ModelBakingTests
{
    /// <summary>The back of the head shows the border of an expression. So the border must be transparent.</summary>
    [Fact]
    public void BorderOfEachExpressionStaysTransparent()
    {
        Vector3[] everywhere = [new(-1, 2, 0), new(1, 2, 0), new(1, 0, 0), new(-1, 0, 0)];
        var sheet = FaceTexture.Paint(new CharacterParameters(new Baker.Portraits.Features { EyeWidth = 2 }), [everywhere]);
        var cell = sheet.Width / 4;
        // Without this check, a completely empty sheet would pass the loop below.
        Assert.NotEqual(0, OpacityAt(cell / 2, cell / 2));
        for (var i = 0; i < sheet.Width; i++)
            for (var face = 0; face < 4; face++)
                foreach (var rim in (int[])[face * cell + 3, (face + 1) * cell - 4]) Assert.Equal((0, 0), (OpacityAt(i, rim), OpacityAt(rim, i)));

        int OpacityAt(int x, int y) => sheet.Pixels[(y * sheet.Width + x) * 4 + 3];
    }

    [Theory]
    [InlineData(0.45f)]
    [InlineData(4)]
    public void HairStrandsHaveNoSeam(float spread)
    {
        const int segments = 32;
        var mesh = new MeshBuilder { Brush = new Brush(Vector3.One, Matter.Hair) { Strokes = Strokes.Strands, Spread = spread } };
        mesh.Ball(Vector3.Zero, 1);
        mesh.Loft(segments, 2, Vector3.UnitX, [new(0, 1, 0, 1, 1), new(0, 0, 0, 1, 1)]);
        var (corners, indices) = mesh.Build();
        // The whole part of `Uv.Y` selects the kind of stroke, so the fraction must stay clear of
        // 0 and 1.
        Assert.All(corners, corner => Assert.InRange(corner.Uv.Y - (int)Strokes.Strands, 0.01f, 0.99f));
        // The loft was added last, so its triangles are at the end. A triangle that wrapped around
        // would span nearly the whole spread instead of at most two segments, which is 0.25 for a
        // spread of 4.
        foreach (var triangle in indices.Chunk(3).TakeLast(segments))
            Assert.InRange(triangle.Max(i => corners[i].Uv.X) - triangle.Min(i => corners[i].Uv.X), 0, 2 * spread / segments + 0.001f);
    }
}
