/*
 * Checks how JSON records become DataAsset objects, with their values, nested objects, links to
 * other assets, stated types and errors. Each test writes its files into a ContentFolder, opens
 * that folder as the content and then loads a record as a Drink inside world.Run. The nested
 * classes at the end are the types that the records fill.
 */
namespace Engine.Tests;

public sealed class DataAssetTests : IDisposable
{
    readonly World world = new();
    readonly ContentFolder folder = new();

    public void Dispose()
    {
        world.Dispose();
        folder.Dispose();
    }

    [Fact]
    public void DataAssetContainsValuesAndAssets()
    {
        folder.Add("texture", "stone", TextureFile.Write(1, 1, [1, 2, 3, 4]));
        folder.Add("record", "Tea.asset", """{"Label": "竹葉茶", "Picture": "stone", "Like": "Wine.asset", "Leaf": {"Tint": "#ff0000", "Size": "2 3", "Ends": [1, 2]}}"""u8.ToArray());
        folder.Add("record", "Wine.asset", """{"Label": "桂花釀", "Picture": "stone"}"""u8.ToArray());
        Content.Open(folder.Path);

        world.Run(async () =>
        {
            var tea = (await Assets.Load<Drink>("Tea.asset"))!;
            // Weight is not in the record, so the 0.5 from the field initializer of Leaf must
            // survive the load.
            Assert.Equal(("竹葉茶", new Color(1, 0, 0), new Vector2(2, 3), 0.5f), (tea.Label, tea.Leaf.Tint, tea.Leaf.Size, tea.Leaf.Weight));
            Assert.Equal([1, 2], tea.Leaf.Ends);
            Assert.Equal("桂花釀", tea.Like!.Label);
            // Both records name stone, and both must get the same Texture object.
            Assert.Same(tea.Picture, tea.Like.Picture);

            // Wine.asset was loaded only through tea, so releasing tea must also give up Wine's
            // hold on the picture.
            Assets.Release(tea);
            Assert.True(!tea.Picture.Exists());
        });
    }

    [Fact]
    public void NestedDataAssetCanStateItsType()
    {
        folder.Add("record", "Tea.asset", """{"Like": {"record": "Brew", "Label": "菊花茶", "Steeps": 3}}"""u8.ToArray());
        // No class here is called Elsewhere, so loading this record as a Drink gives null, not an
        // exception.
        folder.Add("record", "Leaf.asset", """{"record": "Elsewhere"}"""u8.ToArray());
        Content.Open(folder.Path);

        world.Run(async () =>
        {
            // Like is declared as Drink, but the nested record states Brew, which alone has a
            // place for Steeps.
            var brew = Assert.IsType<Brew>((await Assets.Load<Drink>("Tea.asset"))!.Like);
            Assert.Equal(("菊花茶", 3), (brew.Label, brew.Steeps));
            Assert.Null(await Assets.Load<Drink>("Leaf.asset"));
        });
    }

    [Theory]
    [InlineData("""{"Leaf": {"Sise": "2 3"}}""", "Sise")]
    [InlineData("""{"Leaf": {"Size": "2 x"}}""", "Leaf.Size must be two numbers")]
    [InlineData("""{"Label": "te""", "Label")]
    public void InvalidMemberIsReportedByName(string text, string problem)
    {
        // The third text ends inside the string of Label, so broken JSON must name its member,
        // too.
        folder.Add("record", "Tea.asset", System.Text.Encoding.UTF8.GetBytes(text));
        Content.Open(folder.Path);

        var fault = Assert.Throws<ContentException>(() => world.Run(() => Assets.Load<Drink>("Tea.asset")));
        Assert.Contains("Tea.asset", fault.Message);
        Assert.Contains(problem, fault.Message);
    }

    class Drink : DataAsset
    {
        public string Label = "";
        public Texture? Picture;
        public Drink? Like;
        public Leaf Leaf = new();
    }

    sealed class Brew : Drink
    {
        public int Steeps;
    }

    sealed class Leaf
    {
        public Color Tint;
        public Vector2 Size;
        public float Weight = 0.5f;
        public int[] Ends = [];
    }
}
