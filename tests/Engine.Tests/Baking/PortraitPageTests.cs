/*
 * Draws portrait pages with `PortraitSources` and examines the SVG files that result. `Draw` turns
 * pages into parsed drawings, keyed by their output path, and the helpers `Ids`, `References` and
 * `WithoutColors` reduce a drawing to what a test compares. The tests cover errors with their
 * line, outfits that inherit from another page through `like`, and circular inheritance.
 */
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Baker;
using Baker.Portraits;

namespace Engine.Tests;

public class PortraitPageTests
{
    /// <summary>
    /// This has a color with three shades and uses it in sleeves, a pattern and a body piece, so a
    /// change of the color has to reach all of these places.
    /// </summary>
    const string Coat = "<Colors coat='#102030 #000000 #f1f2f3'/><Sleeves color='coat'/><Pattern><Pattern waves='9' color='coat'/></Pattern><Body><Piece color='coat' area='0,0 9,0 9,9'/></Body>";

    [Theory]
    [InlineData("<Portrait>\n<Boddy/></Portrait>")]
    [InlineData("<Portrait>\n<Body><Peace/></Body></Portrait>")]
    [InlineData("<Portrait>\n<Body><Piece area='0,0 9,0 nine'/></Body></Portrait>")]
    [InlineData("<Portrait>\n<Body><Piece color='ink'/></Body></Portrait>")]
    [InlineData("<Portrait>\n<Colors coat='#102030 #000000'/></Portrait>")]
    [InlineData("<Portrait>\n<Body><Piece color='cote' area='0,0 9,0 9,9'/></Body></Portrait>")]
    [InlineData("<Portrait>\n<FreeArm><Arm does='juggle'/></FreeArm></Portrait>")]
    [InlineData("<Portrait>\n<FreeArm moods='joy jolly'><Arm/></FreeArm></Portrait>")]
    [InlineData("<Portrait>\n<Face usual='jolly'/></Portrait>")]
    public void FaultyPageIsReportedWithItsLine(string page)
        => Assert.Contains("portraits/her.xml(2)", Assert.Throws<SourceError>(() => Draw(("her", page))).Message);

    [Fact]
    public void OutfitKeepsPartsThatItDoesNotReplace()
    {
        // The outfit changes only the third shade, from #f1f2f3 to #f3f2f1. Everything else must
        // come from the page it refers to, so the two drawings must differ, but be equal once
        // their colors are removed.
        var (her, snow) = ("<Portrait name='her'>" + Coat + "<FreeArm moods='joy'><Arm does='wave'/></FreeArm></Portrait>", "<Portrait like='her'><Colors coat='#102030 #000000 #f3f2f1'/></Portrait>");
        var drawn = Draw(("her", her), ("her_snow", snow));
        var usual = drawn["sprites/people/her.svg"];
        var other = drawn["sprites/people/her_snow.svg"];
        Assert.NotEqual(usual.ToString(), other.ToString());
        Assert.Equal(WithoutColors(usual), WithoutColors(other));
        // Movable parts have their own groups, and the faces of all moods contain the same parts.
        string[] parts = ["eyes-open", "eyes-closed", "brows", "mouth", "mouth-open"];
        // `Superset` takes the required ids first and the actual ones second. Other ids may be
        // present.
        Assert.Superset(parts.Append("free-arm-over").ToHashSet(), Ids(usual));
        Assert.Superset(parts.Select(static part => "joy." + part).Append("joy.free-arm").ToHashSet(), Ids(drawn["puppets/faces/her_snow.svg"]));
        Assert.Superset(parts.ToHashSet(), Ids(drawn["ultimates/faces/her.svg"]));
        // A part that replaces another one must contain the gradients and clip paths that it refers to.
        foreach (var part in drawn["puppets/faces/her_snow.svg"].Descendants().Where(static element => element.Attribute("id")?.Value.Contains('.') == true))
            Assert.Subset(Ids(usual).Concat(Ids(part)).ToHashSet(), References(part));
    }

    [Fact]
    public void CircularReferencesAreReported()
        => Assert.Throws<SourceError>(() => Draw(("her", "<Portrait like='him'/>"), ("him", "<Portrait like='her'/>")));

    static Dictionary<string, XElement> Draw(params (string Name, string Page)[] pages)
        => PortraitSources.Draw([.. pages.Select(static page => new SourceFile($"portraits/{page.Name}.xml", Encoding.UTF8.GetBytes(page.Page)))], static () => "")
            .ToDictionary(static file => file.Path, static file => XElement.Parse(file.ReadText()));

    /// <summary>
    /// Cuts the id out of values such as "url(#shade)", which gives "shade". Values that merely
    /// contain such a reference further on are not collected.
    /// </summary>
    static HashSet<string> References(XElement drawing)
        => [.. drawing.Descendants().Attributes().Select(static attribute => attribute.Value).Where(static value => value.StartsWith("url(#")).Select(static value => value[5..^1])];

    /// <summary>
    /// Matches six lowercase hexadecimal digits only, so colors in another notation would remain
    /// and count as differences.
    /// </summary>
    static string WithoutColors(XElement drawing) => Regex.Replace(drawing.ToString(), "#[0-9a-f]{6}", "#");

    /// <summary>
    /// Elements without an id yield null, which `OfType` drops.
    /// </summary>
    static HashSet<string> Ids(XElement drawing)
        => [.. drawing.Descendants().Select(static element => element.Attribute("id")?.Value).OfType<string>()];
}
