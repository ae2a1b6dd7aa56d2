/*
 * Bakes small SVG texts through `DrawingSources` and checks the sprites and pixels that come out.
 * `Bake` turns name and text pairs into one texture and a dictionary of sprite entries, and
 * `Pixel` then reads single pixels of a sprite from that texture. The expected numbers follow from
 * the sizes in the SVG texts, so a change to a drawing also changes the positions and sizes in the
 * assertions.
 */
using System.Text;
using Baker;
using Baker.Sprites;

namespace Engine.Tests;

public class DrawingTests
{
    // The left half is red, the right half is blue with half the opacity. A clip path hides the lower half of the drawing.
    const string Drawing = """
        <svg xmlns="http://www.w3.org/2000/svg" width="40" viewBox="5 0 20 10" data-slices="1 2 3 4">
          <defs><clipPath id="upper"><rect x="5" width="20" height="5"/></clipPath></defs>
          <g clip-path="url(#upper)"><rect x="5" width="10" height="10" fill="#f00"/><rect x="15" width="10" height="10" fill="#00f" opacity=".5"/></g>
        </svg>
        """;

    [Fact]
    public void SpriteInAtlasHasTwoPixelsPerUnit()
    {
        // The view box is 20 units wide and the width is 40, so at density 2 a unit of the view
        // box covers 4 pixels: 20 by 10 units become 80 by 40 pixels. The slices 1 2 3 4 become 4,
        // 8, 12 and 16 pixels, and the border holds them in the order first, fourth, third,
        // second.
        var (texture, sprites) = Bake(("a", Drawing), ("b", Drawing.Replace("#f00", "#0f0")));
        var a = sprites["a"];
        Assert.Equal((new Vector2(80, 40), 2, new Vector4(4, 16, 12, 8)), (a.Area.Size, a.Density, a.Border));
        Assert.Equal([255, 0, 0, 255], Pixel(texture, a, 0, 0));
        // Half of 255 is 127.5, so both roundings are accepted. The blue value itself is halved
        // because colors are stored multiplied by their opacity.
        Assert.InRange(Pixel(texture, a, 79, 0)[2], 127, 128);
        Assert.Equal([0, 0, 0, 0], Pixel(texture, a, 0, 39));
        Assert.Equal([0, 255, 0, 255], Pixel(texture, sprites["b"], 0, 0));
        // The edge color must continue outside the sprite, here 4 pixels beyond the corner, so
        // that filtering does not mix in a neighbor from the atlas.
        Assert.Equal(Pixel(texture, a, 0, 0), Pixel(texture, a, -4, -4));
    }

    [Fact]
    public void EachViewOfADrawingIsASprite()
    {
        // Each view has its own scale. The left one shows 10 units at width 30, which gives 60 by
        // 30 pixels, so (59, 29) is its last pixel. The right one gives 40 by 20.
        var views = """<view id="left" viewBox="5 0 10 5" data-width="30"/><view id="right" viewBox="15 0 10 5" data-width="20"/><defs>""";
        var (texture, sprites) = Bake(("a", Drawing.Replace("<defs>", views)));
        Assert.Equal(["a", "a_left", "a_right"], sprites.Keys.Order());
        Assert.Equal([255, 0, 0, 255], Pixel(texture, sprites["a_left"], 59, 29));
        Assert.Equal(new Vector2(40, 20), sprites["a_right"].Area.Size);
    }

    [Fact]
    public void BrushPaintsClothButNotSkinThreadsOrEdges()
    {
        // The left rectangle has the same fill in both drawings. Only in "bare" is that fill
        // listed in `data-skin`, so only there must it stay flat.
        var (texture, sprites) = Bake(("bare", Draw(skin: "#c08468 #8a5044")), ("clothed", Draw(skin: "#fce8d8 #dfa99b")));
        int[] down = [.. Enumerable.Range(0, 400)];
        Assert.Equal(0, Contrast("bare"));
        Assert.InRange(Contrast("clothed"), 10, 100);
        // Two pixels make a unit here. Column 380 is unit 190, beyond the cloth that ends at 180,
        // and column 262 is unit 131, inside the thread from 130 to 133.
        Assert.All(down, y => Assert.Equal([0, 0, 0, 0], Pixel(texture, sprites["bare"], 380, y)));
        Assert.All(down, y => Assert.InRange(Pixel(texture, sprites["bare"], 262, y)[0], 0xc8, 0xff));

        static string Draw(string skin) => $"""
            <svg xmlns="http://www.w3.org/2000/svg" width="200" viewBox="0 0 200 200" data-brush="person" data-skin="{skin}">
              <rect width="80" height="200" fill="#c08468"/><rect x="80" width="100" height="200" fill="#2f6cbb"/><rect x="130" width="3" height="200" fill="#e8b440"/>
            </svg>
            """;

        int Contrast(string name)
        {
            int[] reds = [.. from x in Enumerable.Range(20, 120) from y in down select (int)Pixel(texture, sprites[name], x, y)[0]];
            return reds.Max() - reds.Min();
        }
    }

    [Theory]
    [InlineData("#upper)", "#lower)", "(3): There is no \"lower\"")]
    [InlineData("width=\"40\"", "", "(1): <svg> needs 1 numbers as width")]
    [InlineData("</g>", "", "(4): ")]
    public void InvalidDrawingIsReportedWithItsLine(string right, string wrong, string message)
    {
        // The error may arrive wrapped in another exception, so the innermost one is compared.
        var error = Assert.ThrowsAny<Exception>(() => Bake(("a", Drawing.Replace(right, wrong)))).GetBaseException();
        Assert.StartsWith("content/sprites/test/a.svg" + message, error.Message);
    }

    static (Texture Texture, Dictionary<string, SpriteEntry> Sprites) Bake(params (string Name, string Text)[] drawings)
    {
        SourceFile[] files = [.. drawings.Select(drawing => new SourceFile($"sprites/test/{drawing.Name}.svg", Encoding.UTF8.GetBytes(drawing.Text)))];
        var baked = Assert.Single(new DrawingSources().Plan(files)).Bake().ToArray();
        var texture = Assert.Single(baked, thing => thing.Kind == "texture");
        return (TextureFile.Read("test", texture.Bytes),
            baked.Where(thing => thing.Kind == "sprite").ToDictionary(thing => thing.Key, thing => SpriteEntry.Parse(thing.Details)));
    }

    /// <summary>Returns the pixel at a position, counted from the upper left corner of the sprite.</summary>
    static byte[] Pixel(Texture texture, SpriteEntry sprite, int x, int y)
    {
        // The area of a sprite counts y upwards, but the rows of pixels start at the top. With a
        // texture height of 100 and a `Max.Y` of 90, the sprite begins in row 10.
        var row = texture.Height - (int)sprite.Area.Max.Y + y;
        return texture.Pixels!.AsSpan((row * texture.Width + (int)sprite.Area.Min.X + x) * 4, 4).ToArray();
    }
}
