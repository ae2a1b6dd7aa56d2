using System.Text;
using Baker;
using Baker.Foes;
using Baker.Sprites;

namespace Engine.Tests;

public class FoeDrawingTests
{
    // A gray square, and a smaller one on top of it, turned by 180 degrees.
    const string Foe = """
        <svg xmlns="http://www.w3.org/2000/svg" width="400" viewBox="0 0 400 400">
        <piece fill="#808080" d="M20 20H380V380H20Z"/>
        <g id="head" transform="translate(200 200) rotate(180)"><piece fill="#808080" d="M-60-60H60V60H-60Z"><path d="M-200 0H200" stroke="#f00" stroke-width="20"/></piece></g>
        </svg>
        """;

    [Fact]
    public void PiecesAreLitFromUpperLeftAndCastShadows()
    {
        var file = Light(Foe);
        var pixels = Drawing.Draw(file, Drawing.Read(file)).Single();
        Assert.True(Red(40, 60) > Red(350, 360) + 40);
        Assert.True(Red(160, 160) > Red(240, 240) + 40);
        Assert.True(Red(210, 274) < Red(210, 310) - 20);
        // The square has an outline in its own color. The red line that is drawn on it ends at its edge.
        Assert.InRange(Red(19, 200), 20, 90);
        Assert.True(Red(160, 200) > 200 && Red(120, 200) < 160);

        int Red(int x, int y) => pixels[(y * 2 * 800 + x * 2) * 4];
    }

    [Fact]
    public void PieceWithoutColorIsReportedWithItsLine()
        => Assert.StartsWith("content/sprites/foes/a.svg(2): <piece> needs fill",
            Assert.Throws<SourceError>(() => Light(Foe.Replace("<piece fill=\"#808080\" d=\"M20", "<piece d=\"M20")).Bytes).Message);

    static SourceFile Light(string drawing)
        => FoeDrawing.Draw(new SourceFile("sprites/foes/a.svg", Encoding.UTF8.GetBytes(drawing)), static () => "");
}
