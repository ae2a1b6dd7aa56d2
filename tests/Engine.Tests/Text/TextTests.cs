/*
 * Checks text from line breaking to the finished triangles. CreateText makes the text whose known
 * sizes the numbers rest on; Lines shows where a layout breaks a string, and Build returns the
 * vertices, four for each drawn character. Positions are relative to the middle of the text's
 * rectangle, with y upwards. Indices count the characters of the raw value, tags and line ends
 * included.
 */
namespace Engine.Tests;

public class TextTests
{
    /// <summary>Creates a text with font size 20. A Chinese character is then 20 units wide, and a line is 30 units high.</summary>
    static Text CreateText(string value, float width = 1000, float height = 30)
    {
        var root = SceneObject.Unplaced("text", isRect: true);
        root.Rect.Size = new Vector2(width, height);
        Scenes.Active.Add(root);
        var text = root.Add<Text>();
        (text.FontSize, text.Value) = (20, value);
        return text;
    }

    static string[] Lines(string value, float width)
    {
        var layout = new TextLayout();
        // The empty text gives just the font and style; the value is laid out apart from it, in
        // the given width.
        layout.Fill(CreateText(""), value, new Vector2(width, 30));
        return [.. layout.Lines.ToArray().Select(line => value[line.Start..line.End])];
    }

    static List<Vertex> Build(Text text)
    {
        var triangles = new TriangleList();
        text.Build(triangles);
        return [.. triangles.Vertices];
    }

    /// <summary>
    /// A width of 100 holds five Chinese characters. A closing mark may not begin a line and an
    /// opening one may not end it, so a neighbour moves along. Spaces may hang over the edge, tags
    /// take no width, and a line end belongs to the line it closes. A word too long for a line is
    /// cut, and so is a row of marks that offers no allowed place.
    /// </summary>
    [Theory]
    [InlineData("一二三四五六七八", "一二三四五|六七八")]
    [InlineData("一二三四五。六", "一二三四|五。六")]
    [InlineData("一二三四（五六）", "一二三四|（五六）")]
    [InlineData("一二三四「（五", "一二三四|「（五")]
    [InlineData("一二三 sword 四", "一二三 |sword 四")]
    [InlineData("一二三四五  六", "一二三四五  |六")]
    [InlineData("一二三四<b>五六</b>", "一二三四<b>五|六</b>")]
    [InlineData("<b>一二三四五六", "<b>一二三四五|六")]
    [InlineData("一\n\n二三四五六七", "一\n|\n|二三四五六|七")]
    [InlineData("wwwwwwwwwwwwwwww", "wwwwww|wwwwww|wwww")]
    [InlineData("。。。。。。。", "。。。。。|。。")]
    [InlineData("", "")]
    public void LinesBreakWhereChineseRulesAllowIt(string value, string expected)
    {
        using var world = new World();
        Assert.Equal(expected.Split('|'), Lines(value, 100));
    }

    /// <summary>
    /// Unknown names such as Enter are plain text, not mistakes, and tags may overlap instead of
    /// being nested.
    /// </summary>
    [Theory]
    [InlineData("HP<50 <Enter> <3 <b>一<size=36>二</b>三</size>", null)]
    [InlineData("<colr=#ff0000>一", "\"<colr=#ff0000\" does not begin")]
    [InlineData("<color=#ff000>一", "\"<color=#ff000\" does not begin")]
    [InlineData("<b>一</b", "\"</b\" does not begin")]
    [InlineData("<b>一", "<b> has no end")]
    [InlineData("一</color>", "</color> has no start")]
    public void MisspeltAndUnclosedTagsAreFound(string value, string? mistake)
    {
        var found = TagReader.FindMistake(value);
        // Just the beginning of the message is compared. If no mistake is expected, any message is
        // cut to an empty string, which still differs from null.
        Assert.Equal(mistake, found?[..Math.Min(found.Length, mistake?.Length ?? 0)]);
    }

    /// <summary>
    /// A width of 160 holds eight characters. Ten would leave two for the last line, so the break
    /// moves forward to 6 and 4, or to a comma nearby; eleven leave three, which is enough.
    /// </summary>
    [Theory]
    [InlineData("一二三四，五六七八九十", "一二三四，|五六七八九十")]
    [InlineData("一二三四五六七八九十", "一二三四五六|七八九十")]
    [InlineData("一二三四五六七八九。", "一二三四五六|七八九。")]
    [InlineData("一，二三四五六七八九十", "一，二三四五六七|八九十")]
    [InlineData("一二，三四五六七八九\n十", "一二，三四五|六七八九\n|十")]
    [InlineData("一二三四五六七八九十一", "一二三四五六七八|九十一")]
    [InlineData("一二三四五六七八九十一二，三四五六七八", "一二三四五六七八|九十一二，三四五|六七八")]
    public void LastLineIsNotTooShort(string value, string expected)
    {
        using var world = new World();
        var text = CreateText(value, 160);
        text.KeepsPhrases = true;
        Assert.Equal(expected.Split('|'), text.Layout.Lines.ToArray().Select(line => value[line.Start..line.End]));
        // When a break moves, the characters after it must be placed again from the left edge.
        Assert.All(text.Layout.Lines.ToArray(), line => Assert.Equal(0, text.Layout.Characters[line.Start].X));
    }

    [Fact]
    public void TextCanBeMeasuredWithoutDrawing()
    {
        using var world = new World();
        var text = CreateText("一二三四\n五六");
        Assert.Equal((80, 60), (text.PreferredWidth, text.GetPreferredHeight(80)));
        // At 60 the first line holds three characters and breaks, which makes three lines of 30.
        Assert.Equal(90, text.GetPreferredHeight(60));

        var story = "一二<color=#FF0000>三四五六</color>七八";
        // Eight characters at three per line give three lines. Two count as fitting into 50,
        // although they are 60 high, so the count ends before the seventh character, behind the
        // closing tag.
        Assert.Equal(new TextMeasure(new Vector2(60, 90), 3, story.IndexOf('七')), text.Measure(story, new Vector2(60, 50)));
        // The first line counts as fitting even if the height is less than a line.
        Assert.Equal(story.Length, text.Measure(story, new Vector2(160, 10)).FittingCount);
        text.Wraps = false;
        Assert.Equal(story.IndexOf('四'), text.Measure(story, new Vector2(70, 50)).FittingCount);

        (text.Font, text.LetterSpacing) = (null, 5);
        // Four characters of 20 and three gaps of 5 make 95: no space is added after the last one.
        Assert.Equal(95, text.PreferredWidth);
        text.Rect.Width = text.PreferredWidth;
        text.Wraps = true;
        // A text as wide as its preferred width must not break again, so the two lines stay two.
        Assert.Equal(2, text.LineCount);
        Assert.Equal((40, 30), (text.Measure("<size=40>一", default).Size.X, text.Measure("", default).Size.Y));
    }

    [Fact]
    public void UnknownTagsAreShownAsText()
    {
        using var world = new World();
        var text = CreateText("<color=#FF000080><color=white>一</color>二</color></b>三<c>");
        text.Color = new Color(0, 0, 1, 0.5f);
        var colors = Build(text).Chunk(4).Select(corners => corners[0].Color);
        // Red is the lowest byte and alpha the highest. The alpha of a tag is multiplied by that
        // of the text: 0x80 times 0.5 gives 0x40. The lone </b> is a known tag and vanishes, while
        // <c> is drawn as three characters.
        Assert.Equal([0x80FFFFFFu, 0x400000FF, 0x80FF0000, 0x80FF0000, 0x80FF0000, 0x80FF0000], colors);
        text.HasTags = false;
        Assert.Equal(text.Value.Length, Build(text).Count / 4);
    }

    [Fact]
    public void TextIsPlacedForEachAlignment()
    {
        using var world = new World();
        var text = CreateText("一", 100, 100);
        var centers = new List<Vector2>();
        foreach (var align in Enum.GetValues<Alignment>())
        {
            text.Align = align;
            var corners = Build(text);
            // Corners 0 and 2 are opposite, so half their sum is the center of the glyph.
            centers.Add(new Vector2(corners[0].Position.X + corners[2].Position.X, corners[0].Position.Y + corners[2].Position.Y) / 2);
        }
        // A character is 20 wide, so its center is 50 - 10 = 40 from the middle; a line is 30
        // high, which gives 50 - 15 = 35. The order has to match the values of Alignment.
        Vector2[] expected = [new(-40, 35), new(0, 35), new(40, 35), new(-40, 0), new(0, 0), new(40, 0), new(-40, -35), new(0, -35), new(40, -35)];
        for (var i = 0; i < expected.Length; i++) Assert.True(Vector2.Distance(expected[i], centers[i]) <= 1, $"{(Alignment)i}: {centers[i]}");
    }

    [Fact]
    public void CaretPositionIsBetweenCharacters()
    {
        using var world = new World();
        var text = CreateText("一二\n三四五", 100, 60);
        // The first line spans y from 0 to 30, and the caret, as high as the font size, is
        // centered in it from 5 to 25.
        Assert.Equal(new Rect(-50, 5, 0, 20), text.GetCaret(0));
        Assert.Equal(new Rect(-10, 5, 0, 20), text.GetCaret(2));
        Assert.Equal(new Rect(10, -25, 0, 20), text.GetCaret(6));
        // A point outside goes to the nearest line and end. At x = -35 it is 15 into a character
        // 20 wide, so the index after it is nearer. Right of the first line the index is 2, before
        // the line end.
        Assert.Equal([0, 1, 2, 3, 6], [text.GetIndexAt(new(-90, 90)), text.GetIndexAt(new(-35, 10)), text.GetIndexAt(new(40, 10)), text.GetIndexAt(new(-45, -10)), text.GetIndexAt(new(40, -90))]);
        text.Value = "";
        // An empty text still has one line, here in the middle of the rectangle.
        Assert.Equal((new Rect(-50, -10, 0, 20), 0), (text.GetCaret(0), text.GetIndexAt(default)));
    }

    class Recorder : TextEffect
    {
        public Vertex[] Corners = [];

        /// <summary>
        /// Copies the corners, so they can be examined after the build.
        /// </summary>
        public override void Apply(TextMesh mesh) => Corners = mesh.Corners.ToArray();
    }

    [Fact]
    public void TextEffectReceivesEveryCharacter()
    {
        using var world = new World();
        var text = CreateText("<b>一</b>\n二");
        var recorder = text.Add<Recorder>();
        var version = text.ContentVersion;
        recorder.Enabled = false;
        // Switching an effect on or off changes the look of the text, so the version must change
        // to have it built again.
        Assert.NotEqual(version, text.ContentVersion);
        Build(text);
        Assert.Empty(recorder.Corners);
        recorder.Enabled = true;
        Build(text);
        // An effect gets six corners, two triangles, for each character of the value, even for
        // tags and line ends that are not drawn. So index 3, the first Chinese character, has
        // corners 18 to 23.
        Assert.Equal(text.Value.Length * 6, recorder.Corners.Length);
        var corners = recorder.Corners[18..24].Select(corner => new Vector2(corner.Position.X, corner.Position.Y)).ToList();
        // The corners run from top left to top right and bottom right, then from bottom right to
        // bottom left and back to top left.
        Assert.True(corners[0].X < corners[1].X && corners[0].Y == corners[1].Y && corners[1].X == corners[2].X && corners[2].Y < corners[1].Y);
        Assert.Equal([corners[2], corners[0]], [corners[3], corners[5]]);
        Assert.Equal(new Vector2(corners[0].X, corners[2].Y), corners[4]);
    }

    [Fact]
    public void ShadowIsDrawnBehindOutlineAndText()
    {
        using var world = new World();
        var text = CreateText("一二");
        (text.Color, text.Alpha) = (Color.White, 0.5f);
        var shadow = text.Add<TextShadow>();
        (shadow.Color, shadow.Distance) = (new Color(1, 0, 0), new Vector2(3, -4));
        var (textColor, shadowColor) = (0x80FFFFFFu, 0x800000FFu);
        var corners = Build(text);
        Assert.Equal([shadowColor, shadowColor, textColor, textColor], corners.Chunk(4).Select(four => four[0].Color));
        // Two shadow glyphs come first, so vertex 8 begins the first letter and vertex 0 its
        // shadow.
        Assert.Equal(new Vector3(3, -4, 0), corners[0].Position - corners[8].Position);

        text.Outline = new Color(0, 1, 0);
        shadow.UsesTextAlpha = false;
        corners = Build(text);
        // The shadow is now opaque, because it no longer takes the alpha of 0.5 from the text; the
        // outline still does.
        Assert.Equal([0xFF0000FF, 0xFF0000FF, 0x8000FF00, 0x8000FF00, textColor, textColor], corners.Chunk(4).Select(four => four[0].Color));
        var (outline, letter) = (corners[8], corners[16]);
        Assert.InRange(letter.Position.X - outline.Position.X, 1, 4);
        Assert.InRange(outline.Position.Y - letter.Position.Y, 1, 4);
    }

    [Fact]
    public void FullGlyphAtlasIsReplaced()
    {
        using var world = new World();
        var early = CreateText("一");
        Build(early);
        var (page, version) = (early.Texture!, early.ContentVersion);

        var late = CreateText("二");
        // Each slightly larger size needs new glyphs, which fills the page until another takes its
        // place. The loop ends when the late text uses a current page that is not the first one.
        for (late.FontSize = 200; late.Texture != GlyphAtlas.Page || late.Texture == page; late.FontSize += 0.01f)
        {
            late.Value = "二三四五六七八九十";
            Build(late);
            Assert.Same(GlyphAtlas.Page, late.Texture);
        }
        var uvs = Build(late).Chunk(4).Select(corners => corners[0].Uv).ToList();
        // Different characters must have different places on the page; equal ones would mean that
        // glyphs had been overwritten or mixed up.
        Assert.Equal(uvs.Count, uvs.Distinct().Count());
        Assert.NotNull(page.Pixels);
        // The early text was not touched, but its page is out of use. The new version tells that
        // it must be built again, which moves it to the current page.
        Assert.NotEqual(version, early.ContentVersion);
        Build(early);
        Assert.Same(GlyphAtlas.Page, early.Texture);
    }
}
