using System.Text;
using Baker;
using Baker.Models;
using Baker.Paintings;

namespace Engine.Tests;

public class PaintingTests
{
    [Fact]
    public void MarkIsPaintedAtItsPosition()
    {
        var sheet = new Painting { Size = [4, 2], Color = Vector3.Zero };
        new Mark { Round = [0.2f], At = [1.5f, 0.5f], Color = Vector3.One, Wet = 1 }.Paint(sheet);
        var pixels = sheet.Finish();
        // The painting is seen from above: x points right, z points up, and the first row of pixels is at the top.
        Assert.Equal((255, 0), At(350, 50));
        foreach (var (x, y) in (ReadOnlySpan<(int, int)>)[(50, 50), (350, 150), (200, 100), (379, 50)]) Assert.Equal((0, 255), At(x, y));

        (int Color, int Dry) At(int x, int y) => (pixels[(y * 400 + x) * 4], pixels[(y * 400 + x) * 4 + 3]);
    }

    [Theory]
    [InlineData("<Painting>\n<Moss/></Painting>", 2)]
    [InlineData("<Painting>\n\n<Mark path='M0 zero'/></Painting>", 3)]
    [InlineData("<Painting>\n<Stain shares='1'/></Painting>", 2)]
    public void ErrorNamesItsLine(string page, int line)
    {
        var job = Assert.Single(new PaintingSources().Plan([new SourceFile("paintings/yard.xml", Encoding.UTF8.GetBytes(page))]));
        Assert.Contains($"({line})", Assert.Throws<SourceError>(() => job.Bake().ToArray()).Message);
    }

    /// <summary>If a cut missed a side of the block or left a gap, there would be a hole in the mesh.</summary>
    [Fact]
    public void BrokenBlocksHaveNoHoles()
    {
        for (var seed = 0; seed < 40; seed++)
        {
            var mesh = new MeshBuilder();
            new Block { Size = new(0.9f, 0.2f, 0.6f), Broken = 0.3f, Seed = seed }.Build(mesh);
            var (corners, indices) = mesh.Build();
            var sum = Vector3.Zero;
            foreach (var side in indices.Chunk(3))
            {
                var (a, b, c) = (corners[side[0]].Position, corners[side[1]].Position, corners[side[2]].Position);
                var outward = Vector3.Cross(b - a, c - a);
                sum += outward;
                Assert.True(Vector3.Dot(outward, a + b + c) > -0.0001f, $"A side of {seed} looks inward.");
            }
            Assert.InRange(sum.Length(), 0, 0.001f);
        }
    }
}
