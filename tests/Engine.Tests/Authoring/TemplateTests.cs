/*
 * Checks how XML templates become scene objects and how their mistakes are reported. Write
 * combines a test's text with a fixed look and the template Star. Check bakes this and returns the
 * problems as lines, while Build demands that there are none and then creates the objects from the
 * baked XML. The nested components are the targets of the templates, which find classes, members
 * and methods by name, so renaming one of them also means changing the XML texts and the expected
 * messages.
 */
using System.Text;

namespace Engine.Tests;

public class TemplateTests
{
    class Panel : Component
    {
        /// <summary>
        /// A template that leaves this member, m_rows, title, stars or marks empty is reported.
        /// Nullable members such as row and picture may stay empty.
        /// </summary>
        [Authored] public Image m_icon = null!;
        [Authored] public List<RectTransform> m_rows = [];
        /// <summary>
        /// The path starts at the object of the panel, so the template needs no id for it.
        /// </summary>
        [Authored("Title/Line")] public Image title = null!;
        [Authored("Stars")] public Image[] stars = [];
        [Authored(Optional = true)] public Action? Closed;
        [Authored] public Action? Nudged;
        [Authored] public Action<float>? Moved;
        [Authored] public Row? row;
        [Authored] public List<Style> styles = [];
        [Authored] public Sprite? picture;
        [Authored] public SceneObject? slot;
        [Authored] public int hitMask;
        [Authored] public Vector3[] marks = [];
        [Authored(IsInnerText = true)] public string Caption = "";
        /// <summary>
        /// Not authored. It records calls, which shows whether a copied action reaches the copy or
        /// the panel it was copied from.
        /// </summary>
        public string Heard = "";

        /// <summary>
        /// Called through Closed, which the template connects by the method's name.
        /// </summary>
        void Close() => Heard += "closed ";
        /// <summary>
        /// The invariant culture keeps 0.5 from becoming 0,5 on some systems.
        /// </summary>
        void Move(float to) => Heard += to.ToString(System.Globalization.CultureInfo.InvariantCulture) + " ";
    }

    class Row : Component
    {
        [Authored] public Panel? owner;
    }

    class Style
    {
        [Authored] public Color TextColor;
        [Authored] public Sprite? sprite;
    }

    /// <summary>
    /// First and Second each have a Twin, so the short name is ambiguous and a template must write
    /// First.Twin.
    /// </summary>
    static class First
    {
        public class Twin : Component;
    }

    static class Second
    {
        public class Twin : Component;
    }

    /// <summary>
    /// The style row builds on wide: it takes over the width 300 and height 20 and adds a colour,
    /// which it gets from the value ink.
    /// </summary>
    const string Look = """
        <Look>
          <Values ink="#3a2c2a"/>
          <Style name="wide" width="300" height="20"/>
          <Style name="row" style="wide" color="$ink"/>
        </Look>
        """;

    /// <summary>
    /// A Use can change parts of this by name, such as Glow.width, and its text goes to Count.
    /// </summary>
    const string Star = """<Image size="10"><Image name="Glow" size="4"/><Text name="Count">0</Text></Image>""";

    /// <summary>
    /// Each call creates new screens, so one bake cannot affect the next.
    /// </summary>
    static AuthoredScreens Write(string text) => new([("look.xml", Look), ("templates/Star.xml", Star), ("templates/Test.xml", text)]);

    /// <summary>
    /// A ContentException carries one problem per line. Other exceptions are not caught and fail
    /// the test.
    /// </summary>
    static string[] Check(string text)
    {
        try
        {
            Write(text).Bake("templates/Test.xml");
            return [];
        }
        catch (ContentException problems)
        {
            return problems.Message.Split('\n');
        }
    }

    static SceneObject Build(string text)
    {
        // Checked first, so that a faulty template fails with its list of problems.
        Assert.Empty(Check(text));
        return new TreeBuilder(Element.Parse(Encoding.UTF8.GetString(Write(text).Bake("templates/Test.xml")), "Test")).Finish([])[0];
    }

    [Fact]
    public void MembersAreSetByIdPathAndAttribute()
    {
        using var world = new World();
        // Defined before the build, because hit-mask looks the layer up by name. Layer 5 gives the
        // mask 1 << 5, or 32.
        Layers.Define(5, "Hits");
        var root = Build("""
            <Panel size="400 300" hit-mask="Hits" marks="0 0 0, 1 2 3" closed="Close" nudged="Move(-2)" moved="Move" row="Bottom/Last">
              hello
                there
              <Image id="m_icon"/>
              <Object name="Title/Line" anchor="top" with="Image" size="50 10"/>
              <Object name="Stars"><Use template="Star" each="1..3" name="Star{}" Glow.width="{}" Image.fill-amount="0.5">{}</Use></Object>
              <Image id="m_rows" each="left, right" name="{}" style="row" height="24"/>
              <Object name="Bottom"><Row name="Last"/><Slider value="5" max="10"/><Slider fill="Way" size="300 20"><Text name="Way" anchor="fill" margin="-12 0 0 0">filled</Text></Slider></Object>
              <styles text-color="#ff0000"/>
              <styles text-color="$ink"/>
            </Panel>
            """);
        var panel = root.Get<Panel>()!;
        // The element has no name of its own, so it is called by its id.
        Assert.Equal("m_icon", panel.m_icon.Name);
        // Both elements made by each have the same id, and a list member collects them in order.
        Assert.Equal(["left", "right"], panel.m_rows.Select(row => row.Name));
        // The width comes from wide through row, and the height in the element replaces the 20 of
        // the style.
        Assert.Equal(new Vector2(300, 24), panel.m_rows[1].Size);
        Assert.Equal(Color.Parse("#3a2c2a"), panel.m_rows[1].Object.Get<Image>()!.Color);
        // The slash in the name Title/Line creates a parent called Title.
        Assert.Equal("Title", panel.title.Object.Parent!.Name);
        Assert.Equal(["Star1", "Star2", "Star3"], panel.stars.Select(star => star.Name));
        var (glow, count) = (panel.stars[1].Object.Child("Glow")!, panel.stars[1].Object.Child("Count")!);
        // In the second star, each {} is 2. So Glow is 2 wide but keeps its height of 4, and Count
        // shows 2 instead of 0.
        Assert.Equal((new Vector2(2, 4), 0.5f, "2"), (glow.Rect.Size, panel.stars[1].FillAmount, count.Get<Text>()!.Value));
        Assert.Equal("Last", panel.row!.Name);
        Assert.Equal(1 << 5, panel.hitMask);
        Assert.Equal(new Vector3(1, 2, 3), panel.marks[1]);
        // The indentation is removed, but the line break stays.
        Assert.Equal("hello\nthere", panel.Caption);
        Assert.Equal(2, panel.styles.Count);
        Assert.Equal(5, root.GetBelow<Slider>()!.Value);

        // Links and actions in a copy must lead to objects of the copy, not back to the first
        // panel.
        var copy = root.Copy().Get<Panel>()!;
        copy.Closed!();
        copy.Nudged!();
        copy.Moved!(0.5f);
        // Nudged always passes the -2 from the template, while Moved passes on what its caller
        // gives, 0.5.
        Assert.Equal("closed -2 0.5 ", copy.Heard);
        Assert.Equal("", panel.Heard);
        Assert.Same(copy.Object.Child("Stars/Star2")!.Get<Image>(), copy.stars[1]);
        Assert.Equal(5, copy.GetBelow<Slider>()!.Value);
        // This slider states no value, so its bar has no width but the 12 by which the margin of
        // -12 extends it.
        Assert.Equal(12, copy.GetAllBelow<Slider>()[1].Fill!.Width);
        Assert.Equal(panel.styles[1].TextColor, copy.styles[1].TextColor);
        Assert.NotSame(panel.styles[1], copy.styles[1]);
    }

    [Fact]
    public void TemplateOverridesNameAndSizeOfItsBase()
    {
        using var world = new World();
        // The root is called Test although its content comes from Star.
        Assert.Equal("Test", Build("<Use template='Star'/>").Name);
        var sparks = Build("<ParticleSystem size='0.2 0.3'/>");
        // Here size belongs to the particle system and means a range. In an Image, it is the size
        // of the rectangle.
        Assert.Equal(new Spread(0.2f, 0.3f), sparks.Get<ParticleSystem>()!.Size);
        Assert.IsNotType<RectTransform>(sparks.Transform);
    }

    /// <summary>
    /// The cases with a line break in the XML check that the line of the mistake is reported, not
    /// that of the root. A nearest name is proposed if one is similar: Glov leads to Glow, but Moon
    /// to nothing.
    /// </summary>
    [Theory]
    [InlineData("<Panl/>", "content/templates/Test.xml(1): There is no component \"Panl\"; the nearest is \"Panel\".")]
    [InlineData("<Twin/>", "\"Twin\" can mean Engine.Tests.TemplateTests.First.Twin or Engine.Tests.TemplateTests.Second.Twin. Write the outer type or the namespace before it.")]
    [InlineData("<First.Twin a='1'/>", "Twin has no \"a\"")]
    [InlineData("<TemplateTests.Row\nonwer='x'/>", "content/templates/Test.xml(2): Row has no \"onwer\"; the nearest is \"owner\".")]
    [InlineData("<Row owner='Last'/>", "owner must be a Panel, not \"Last\".")]
    [InlineData("<Image color='red'/>", "Color must be a color such as #c8442f, not \"red\".")]
    [InlineData("<Image color='$inc'/>", "There is no value \"$inc\"; the nearest is \"$ink\".")]
    [InlineData("<Image kind='slice'/>", "Kind must be one of Sliced, Simple, Covering, Tiled, Filled, not \"slice\".")]
    [InlineData("<Image size='3 1,5'/>", "size must be 1 or 2 numbers with spaces between them, not \"3 1,5\".")]
    [InlineData("<Image fillAmount='0,5'/>", "FillAmount must be a number, not \"0,5\".")]
    [InlineData("<ParticleSystem sizeOverLife='0,5'/>", "SizeOverLife must be a number, or times and numbers such as 0 1, 1 0, not \"0,5\".")]
    [InlineData("<Image anchor='upper left'/>", "\"upper\" is not a valid anchor")]
    [InlineData("<Image layer='Hitz'/>", "There is no layer \"Hitz\"")]
    [InlineData("<Image style='wied'/>", "There is no style \"wied\"; the nearest is \"wide\".")]
    [InlineData("<Object>text</Object>", "No component of this element can show the text \"text\".")]
    [InlineData("<Panel><Image id='m_icn'/></Panel>", "No component above this element has a member \"m_icn\"; the nearest is \"m_icon\".")]
    [InlineData("<Panel><Object id='m_icon'/></Panel>", "m_icon needs an Image, but m_icon has none.")]
    [InlineData("<Panel><Image id='m_icon'/>\n<Image id='m_icon'/></Panel>", "content/templates/Test.xml(2): Another element already has the id \"m_icon\".")]
    [InlineData("<Panel closed='Shut'/>", "Closed must be the name of a method")]
    [InlineData("<Use template='Moon'/>", "There is no template \"Moon\".")]
    [InlineData("<Use template='Test'/>", "The template \"Test\" contains itself.")]
    [InlineData("<Use template='Star'><Change child='Glov'/></Use>", "Star has no child \"Glov\"; the nearest is \"Glow\".")]
    public void UnresolvedNameIsReported(string text, string problem)
    {
        using var world = new World();
        // A faulty Panel also has empty members, so other problems may stand beside the expected
        // one.
        Assert.Contains(Check(text), found => found.Contains(problem));
    }

    [Fact]
    public void MissingMemberIsReportedWithSolution()
    {
        using var world = new World();
        // Lion differs from Line in two letters, so it is proposed. There is nothing like Stars,
        // so that message has no proposal. The empty styles element is enough to fill the list.
        var problems = Check("<Panel><Object name='Title'><Image name='Lion'/></Object><styles/></Panel>");
        // The whole list is compared, so it also proves that the nullable members are not
        // reported. The order is that of the fields.
        Assert.Equal(
        [
            "content/templates/Test.xml(1): Panel.m_icon is empty: give the id \"m_icon\" to an object below it with an Image, or write m_icon=\"…\" with its name.",
            "content/templates/Test.xml(1): Panel.m_rows is empty: give the id \"m_rows\" to an object below it with a RectTransform, or write m_rows=\"…\" with its name.",
            "content/templates/Test.xml(1): Panel.title is empty: Test has no child \"Title/Line\"; the nearest is \"Title/Lion\".",
            "content/templates/Test.xml(1): Panel.stars is empty: Test has no child \"Stars\".",
            "content/templates/Test.xml(1): Panel.marks is empty: write marks=\"…\" with three numbers.",
        ], problems);
    }
}
