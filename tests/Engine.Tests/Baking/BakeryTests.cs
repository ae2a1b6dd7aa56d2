/*
 * Checks which sources the Bakery bakes, which assets remain after changes and errors, and how
 * errors are reported. Each test writes sources below content in a temporary root, creates a
 * Bakery with some source kinds and bakes into artifacts/content. Notes adds the name of each file
 * it bakes to the list baked, which shows what was really done and what was skipped. Bake starts a
 * new Bakery each time, so what it knows of earlier bakes comes from the disk. Load then opens the
 * result as a game does.
 */
using System.Text;
using Baker;
using Baker.Authoring;
using Baker.Furnishing;
using Baker.Models;
using Baker.Sprites;
using Baker.Tables;

namespace Engine.Tests;

public sealed class BakeryTests : IDisposable
{
    readonly World world = new();
    readonly string root = Directory.CreateTempSubdirectory("bakery").FullName;
    /// <summary>
    /// Jobs can run on several threads, so they lock this list while they add to it.
    /// </summary>
    readonly List<string> baked = [];

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(root, recursive: true);
    }

    /// <summary>Bakes text files without changing them, and adds the name of each one to <c>baked</c>.</summary>
    class Notes(List<string> baked, string kind = "text") : SourceKind("notes", ".txt")
    {
        /// <summary>Runs in each job.</summary>
        public Action Bake { get; init; } = static () => { };

        /// <summary>
        /// Planning leaves no trace in baked, because the name is added only when the job runs.
        /// </summary>
        public override IEnumerable<BakeJob> Plan(SourceFile[] files) => files.Select(file => new BakeJob([file], () =>
        {
            lock (baked) baked.Add(file.Name);
            // Called after the name is added, so a job that fails or waits here is already
            // counted.
            Bake();
            return [new Baked(kind, file.Name, file.Bytes)];
        }));
    }

    /// <summary>Has other code than <see cref="Notes"/>, but bakes the same sources to the same results.</summary>
    sealed class ChangedNotes(List<string> baked) : Notes(baked)
    {
        /// <summary>
        /// The results are the same, but the class is another one, which must be enough to bake the
        /// sources again.
        /// </summary>
        public override IEnumerable<BakeJob> Plan(SourceFile[] files) => base.Plan(files).Reverse();
    }

    /// <summary>Like <c>FurnitureSources</c>, parses all sources before it divides them into jobs.</summary>
    sealed class Pages() : SourceKind("pages", ".xml")
    {
        /// <summary>
        /// ConvertAll reads each file at once, so one that is not valid XML makes Plan itself
        /// throw, and no job is returned for the good files either.
        /// </summary>
        public override IEnumerable<BakeJob> Plan(SourceFile[] files)
            => Array.ConvertAll(files, static file => new BakeJob([file], () => [new Baked("scene", file.Name, file.Bytes)]) { IsLarge = file.ReadXml().HasElements });
    }

    [Fact]
    public void OnlyChangedSourcesAreBakedAndAssetsOfDeletedOnesDisappear()
    {
        Write("content/notes/a.txt", "a");
        Write("content/notes/b.txt", "b");
        // This file gives other keys to an asset: a can also be loaded as also or more. The line
        // with # is skipped.
        Write("content/notes/keys.txt", "# remark\na: also more\n");
        // The label applies to the assets of the whole folder notes.
        Write("content/labels.txt", "Necessary: notes/\n");
        Assert.Equal(["a", "b"], Bake());
        // Nothing has changed, so no job may run.
        Assert.Empty(Bake());
        Assert.Equal("a", Load("more"));

        Write("content/notes/b.txt", "b2");
        Assert.Equal(["b"], Bake());
        Assert.Equal("b2", Load("b"));
        // A key from keys.txt must have the labels of its asset, too.
        Assert.Equal(["Necessary"], Content.Catalog.Find("text", "also")!.Labels);

        File.Delete(Path.Combine(root, "content/notes/b.txt"));
        // A deletion needs no job, yet the new catalog must no longer contain the asset.
        Assert.Empty(Bake());
        Assert.Null(Load("b"));
        Write("content/notes/a.txt", "a2");
        Assert.Equal(["a"], Bake());
        // The files of the previous catalog stay, because a running game can still load them. Older files are deleted.
        Assert.Equal(["a", "a2"], Directory.GetFiles(Path.Combine(root, "artifacts/content")).Select(File.ReadAllText).Where(text => text.Length < 3).Order());

        // The text of a.txt is the same as before; just the code that bakes it differs.
        Assert.Equal(["a"], Bake(new ChangedNotes(baked)));
    }

    [Fact]
    public void MissingOrIncompleteFileIsBakedAgain()
    {
        Write("content/notes/a.txt", "a");
        Write("content/notes/b.txt", "b");
        Bake();
        File.Delete(PathOf("a"));
        Assert.Equal(["a"], Bake());
        // The file exists but is too short, so its mere presence must not count as finished.
        File.WriteAllText(PathOf("b"), "");
        Assert.Equal(["b"], Bake());
        Assert.Equal("b", Load("b"));

        // Baked files are named after their content, so the path follows from the text alone.
        string PathOf(string text) => Path.Combine(root, "artifacts/content", ContentFile.Of(Encoding.UTF8.GetBytes(text)).Name);
    }

    [Fact]
    public void GameStartsWithFirstLabelAndRestFollows()
    {
        Write("content/notes/a.txt", "a");
        Write("content/notes/b.txt", "b");
        Write("content/notes/keys.txt", "a: other\n");
        Write("content/labels.txt", "First: notes/b\nSecond: notes/a\n");
        // With onlyStart, the sources of the first label are baked, here b, and the others are
        // left for later.
        Assert.Empty(new Bakery(root, [new Notes(baked)]).Bake(onlyStart: true));
        Assert.Equal("b", Load("b"));
        Assert.False(Content.Catalog.IsComplete);
        // The unfinished a is already expected, also by its other key, so a game can tell it from
        // c, which does not exist.
        Assert.Equal([true, true, false], new[] { "a", "other", "c" }.Select(static key => Content.Catalog.Expects("text", key)));
        Assert.False(Content.Catalog.Expects("material", "a"));
        Assert.True(Content.Catalog.FilesOf(["Second"]).Any());

        // b was finished by the first bake, so just a is left.
        Assert.Equal(["a"], Bake());
        Assert.Equal("a", Load("a"));
        Assert.True(Content.Catalog.IsComplete);
    }

    [Fact]
    public void ErrorDuringFirstStartLeavesOtherAssetsUsable()
    {
        Write("content/notes/a.txt", "a");
        Write("content/notes/b.txt", "b");
        Write("content/pages/good.xml", "<Page/>");
        Write("content/pages/keys.txt", "good: other\n");
        // The element is not closed, so Pages fails while it plans, before it can bake good.xml.
        Write("content/pages/wrong.xml", "<Page>");
        Write("content/labels.txt", "First: notes/b\n");
        SourceKind[] kinds = [new Notes(baked), new Pages()];
        // The start needs no pages, so their error is not reported yet.
        Assert.Empty(new Bakery(root, kinds).Bake(onlyStart: true));
        Assert.StartsWith("content/pages/wrong.xml(1): ", Assert.Single(new Bakery(root, kinds).Bake()));
        Assert.Equal("a", Load("a"));
        // good could not be baked because of the error in wrong.xml, but it must still count as an
        // asset to come.
        Assert.True(Content.Catalog.Expects("scene", "good"));
    }

    [Fact]
    public void ErrorsNameFileAndLineAndOtherSourcesAreStillBaked()
    {
        SourceKind[] kinds = [new Notes(baked), new TableSources()];
        Write("content/notes/a.txt", "a");
        Write("content/tables/Bad.json", "[]");
        // The first bake succeeds, which leaves an older table for the faulty one to fall back on.
        Assert.Empty(new Bakery(root, kinds).Bake());
        Write("content/tables/Bad.json", "[\n{ \"ID\": 1,\n oops }]");
        Write("content/notes/a.txt", "changed");
        // The first line gives a the key of another note, and the second names a note that does
        // not exist.
        Write("content/notes/keys.txt", "a: b\nc: d");
        Write("content/notes/b.txt", "b");

        var errors = new Bakery(root, kinds).Bake();
        Assert.Collection(errors,
            error => Assert.StartsWith("content/notes/keys.txt(1): There is another text \"b\"", error),
            error => Assert.StartsWith("content/notes/keys.txt(2): There is no \"c\"", error),
            error => Assert.StartsWith("content/tables/Bad.json(3): ", error));
        // The note is new although other sources failed, and the table keeps its last good
        // content.
        Assert.Equal(("changed", "[]"), (Load("a"), Load("Preset_Bad.json")));
    }

    /// <summary>The baker cannot know which assets a faulty source would make. So games keep even those of deleted sources.</summary>
    [Fact]
    public void OldAssetsStayUntilAllErrorsAreCorrected()
    {
        SourceKind[] kinds = [new DrawingSources(), new Notes(baked)];
        foreach (var name in (string[])["a", "b", "c"])
        {
            Write($"content/notes/{name}.txt", name);
            // The names are also hexadecimal digits, so each drawing gets its own colour: #aaa,
            // #bbb and #ccc.
            Write($"content/sprites/items/{name}.svg", $"<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 8 8' width='8'><path fill='#{name}{name}{name}' d='M0 0h8v8z'/></svg>");
        }
        Assert.Empty(new Bakery(root, kinds).Bake());

        // One texture contains all drawings of a folder, also the faulty one.
        File.WriteAllBytes(Path.Combine(root, "content/sprites/items/_new.svg"), [.. "<svg viewBox='0 0 8 8' width='8'><!--"u8, 0xA6, 0x57, .. "--></svg>"u8]);
        Write("content/notes/a.txt", "changed");
        File.Delete(Path.Combine(root, "content/notes/b.txt"));
        Assert.Single(new Bakery(root, kinds).Bake());
        // The changed note is baked, but the deleted b stays as long as there is an error.
        Assert.Equal(("changed", "b"), (Load("a"), Load("b")));
        CheckSprites();

        // The new texture has no place for the deleted drawing.
        File.Delete(Path.Combine(root, "content/sprites/items/_new.svg"));
        File.Delete(Path.Combine(root, "content/sprites/items/b.svg"));
        // There is no note d, so this line causes a new error in place of the corrected drawing.
        Write("content/notes/keys.txt", "d: e");
        Assert.Single(new Bakery(root, kinds).Bake());
        // That error concerns a note key, yet it also keeps the deleted sprite b, which
        // CheckSprites looks up next.
        Assert.Equal("b", Load("b"));
        CheckSprites();

        File.Delete(Path.Combine(root, "content/notes/keys.txt"));
        Assert.Empty(new Bakery(root, kinds).Bake());
        // Without errors, the deleted note and the deleted drawing finally disappear.
        Assert.Null(Load("b"));
        Assert.Equal(["a", "c"], Content.Catalog.Entries.Where(static entry => entry.Kind == "sprite").Select(static entry => entry.Key));

        static void CheckSprites()
        {
            foreach (var key in (string[])["a", "b", "c"])
            {
                var sprite = Content.Catalog.Find("sprite", key)!;
                // A sprite's place is valid for one version of its texture. If a sprite were kept
                // but its texture replaced, it would show the wrong part, so both must come from
                // the same file.
                Assert.Equal(sprite.File, Content.Catalog.Find("texture", SpriteEntry.Parse(sprite.Details).Texture)!.File);
            }
        }
    }

    /// <summary>An author finds the faulty file only if no other errors follow from it.</summary>
    [Fact]
    public void FaultyFileCausesOnlyOneError()
    {
        Write("content/sprites/faces/angry.svg", "<svg");
        Write("content/sprites/items/lamp.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 8 8' width='8'/>");
        // lamp is a good drawing. A message that it does not exist would merely follow from the
        // error in angry.svg.
        Write("content/sprites/items/keys.txt", "lamp: light");
        // Creates the folder, which WriteAllBytes below would not do.
        Write("content/tables/Goods.json", "[]");
        File.WriteAllBytes(Path.Combine(root, "content/tables/Goods.json"), [.. "[{ \"ID\": 1, \"name\": \""u8, 0xA6, 0x57, .. "\" }]"u8]);
        Assert.Collection(new Bakery(root, [new DrawingSources(), new TableSources()]).Bake(),
            error => Assert.StartsWith("content/sprites/faces/angry.svg(1): ", error),
            error => Assert.StartsWith("content/tables/Goods.json(0): This file is not in UTF-8", error));
    }

    [Fact]
    public void SpritesWithTheSameNameAreReportedWithTheirDrawings()
    {
        // The folder is not part of a sprite's key, so both lamps would be called lamp.
        foreach (var path in (string[])["faces/lamp", "items/bell", "items/lamp", "items/tea"])
            Write($"content/sprites/{path}.svg", "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 8 8' width='8'/>");
        var error = Assert.Single(new Bakery(root, [new DrawingSources()]).Bake());
        Assert.All((string[])["content/sprites/faces/lamp.svg", "content/sprites/items/lamp.svg"], path => Assert.Contains(path, error));
    }

    [Fact]
    public void FullDiskStopsBakeWithOneError()
    {
        foreach (var i in Enumerable.Range(0, 200)) Write($"content/notes/{i}.txt", "");
        // Each job fails in the same way, but 200 equal messages would help nobody, so one must
        // name the folder on the full disk.
        var errors = new Bakery(root, [new Notes(baked) { Bake = static () => throw new IOException("No space left on device", 28) }]).Bake();
        Assert.Contains(Path.Combine(root, "artifacts"), Assert.Single(errors));
        // Jobs that already run when the first one fails are counted, too, so the number varies.
        // It must stay well below 200, because no new ones may start.
        Assert.InRange(baked.Count, 1, 100);
    }

    [Fact]
    public async Task BackgroundBakeHandsOverToCommand()
    {
        Write("content/notes/a.txt", "a");
        // Set when the background bakery is asked to give way. Its job waits for this, so it
        // cannot end earlier.
        using var handedOver = new ManualResetEventSlim();
        // In the game, the background process exits. Here, its only job ends.
        var kind = new Notes(baked) { Bake = () => Assert.True(handedOver.Wait(TimeSpan.FromSeconds(30))) };
        var background = Task.Run(() => new Bakery(root, [kind]) { HandOver = handedOver.Set }.Bake());
        // Waits until the background job runs. Otherwise the second bakery could come first and
        // find nobody to take over from.
        SpinWait.SpinUntil(() => { lock (baked) return baked.Count > 0; });
        // Starting a second bakery for the same root must call HandOver of the first and then bake
        // as usual.
        Assert.Empty(new Bakery(root, [new Notes(baked)]).Bake());
        Assert.True(handedOver.IsSet);
        Assert.Empty(await background);
    }

    [Fact]
    public void InvalidNumbersInModelsAreReportedWithFileAndLine()
    {
        // Each faulty file has a good line before its mistake or stands in another file's Include,
        // so that wrong lines and wrong file names are noticed.
        Write("content/models/sword.xml", "<Weapon>\n<Ball repeat='thre'/></Weapon>");
        Write("content/models/spear.xml", "<Weapon><Include page='tip'/></Weapon>");
        // spear.xml includes this page, but the mistake must be reported once, and here.
        Write("content/models/tip.xml", "<Part>\n\n<Plate outline='0 0, 1'/></Part>");
        Write("content/models/luo.xml", "<Figure/>");
        Write("content/models/bathrobe.xml", "<Dress/>");
        Write("content/models/body.skeleton", "Hips - 0 1 0\nHead Hips 0 l.5 0");
        Write("content/models/furniture/bed.xml", "<Furniture cells='2 4'>\n<Spot steps='1 2, 3' does='Sleep'/></Furniture>");
        Write("content/models/furniture/chair.xml", "<Furniture cells='2 x'/>");
        // The messages of both source kinds come in one list, ordered by path.
        Assert.Equal(
        [
            "content/models/body.skeleton(2): \"l.5\" is not a number.",
            "content/models/furniture/bed.xml(2): \"3\" must be 2 numbers.",
            "content/models/furniture/chair.xml(1): \"x\" is not a number.",
            "content/models/sword.xml(2): \"thre\" is not a number.",
            "content/models/tip.xml(3): \"1\" must be 2 numbers.",
        ], new Bakery(root, [new ModelSources(), new FurnitureSources()]).Bake());
    }

    [Fact]
    public void TableWithInvalidValueIsNotBaked()
    {
        // The rule demands a price of at least 1, so a row without a price is an error, too.
        Write("content/tables/columns.txt", "Goods\n  price: 1..");
        Write("content/tables/Goods.json", """[{ "ID": 1, "price": 5 }, { "ID": 2 }]""");
        // The message gives the row and its ID, because a table on a single line cannot be
        // searched by line.
        Assert.Equal(["content/tables/Goods.json, row 2 (ID 2), column price: the value is missing."], new Bakery(root, [new TableSources()]).Bake());
        Write("content/tables/Goods.json", """[{ "ID": 1, "price": 5 }, { "ID": 2, "price": 1 }]""");
        Assert.Empty(new Bakery(root, [new TableSources()]).Bake());
    }

    [Fact]
    public void ScreenIsBakedAgainAfterChangeOfItsTemplate()
    {
        // BakeScreens bakes notes as sprites, so this creates a sprite called star without a
        // drawing.
        Write("content/notes/star.txt", "a");
        Write("content/templates/Row.xml", "<Image name='Row' size='10 10'/>");
        Write("content/templates/Middle1.xml", "<Object><Use template='Row'/></Object>");
        // The name Middle1 arises only when {} is replaced, and Row is used one level deeper. The
        // bakery must still notice that Main depends on both.
        Write("content/scenes/Main.xml", "<Scene><Use each='1..1' template='Middle{}'/></Scene>");
        Assert.Empty(BakeScreens());
        Assert.DoesNotContain("Glow", LoadScene());

        Write("content/templates/Row.xml", "<Image name='Row' size='10 10'>\n<Image name='Glow' sprite='str'/></Image>");
        // The mistake is reported in the template that contains it, not in the scene that uses it.
        Assert.Equal(["content/templates/Row.xml(2): There is no sprite \"str\"; the nearest is \"star\"."], BakeScreens());
        Write("content/templates/Row.xml", "<Image name='Row' size='10 10'>\n<Image name='Glow' sprite='star'/></Image>");
        Assert.Empty(BakeScreens());
        Assert.Contains("Glow", LoadScene());

        // No XML changes here. The scene must be checked again because a sprite it names is gone.
        File.Delete(Path.Combine(root, "content/notes/star.txt"));
        Assert.Single(BakeScreens());

        IEnumerable<string> BakeScreens() => new Bakery(root, [new Notes(baked, "sprite"), new ScreenSources()]).Bake();

        string LoadScene()
        {
            // Opened again for each call, because a bake writes a new catalog.
            Content.Open(Path.Combine(root, "artifacts/content"));
            return File.ReadAllText(Path.Combine(root, "artifacts/content", Content.Catalog.Find("scene", "Main")!.File.Name));
        }
    }

    List<string> Bake(SourceKind? kind = null)
    {
        // Cleared first, so the result names just the sources of this bake. It is sorted, because
        // jobs may finish in any order.
        baked.Clear();
        Assert.Empty(new Bakery(root, [kind ?? new Notes(baked)]).Bake());
        return [.. baked.Order()];
    }

    string? Load(string key)
    {
        // Without this, an asset loaded before could hide the newly baked one.
        Assets.Reset();
        Content.Open(Path.Combine(root, "artifacts/content"));
        string? text = null;
        // A key that is not in the catalog gives null, which the tests use to prove that an asset
        // is gone.
        world.Run(async () => text = await Assets.Load<string>(key));
        return text;
    }

    void Write(string path, string text)
    {
        path = Path.Combine(root, path);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }
}
