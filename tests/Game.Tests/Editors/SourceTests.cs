/*
 * Exercises the way from an edited value, text, XML tree or template back into the content files.
 * The tests that save need a World and a Workbench; inside world.Run they start a save without
 * awaiting it, wait until a ToolQuestion appears, tap its answer and only then await the result.
 * Save bundles these steps for saves that show a message. The tests of JsonText, RecordText and
 * XmlText need neither world nor bench, as they compare strings or read the content folder
 * directly.
 */
using System.Text.RegularExpressions;
using Kelto.BattleScene;
using Kelto.Editors;
using Newtonsoft.Json.Linq;
using RTE;

namespace Kelto.Tests;

/// <summary>Files in content/ are edited by authors and by tools. A tool must keep the formatting and the changes of the authors.</summary>
public class SourceTests
{
    /// <summary>
    /// The path is relative to the content folder. Workbench, SourceText.Open and the raw path in
    /// FailedSaveLeavesAllFilesUnchanged all start from it.
    /// </summary>
    const string Views = "config/CameraViews.json";

    /// <summary>A tool changes one number. Only that line of the file changes, and the running game uses the new number.</summary>
    [Fact]
    public void SavedNumberChangesOneLineAndTheRunningGame()
    {
        // Using declarations are disposed in reverse order, so the bench is gone before the world.
        using var world = new World();
        using var bench = new Workbench(Views);
        var before = bench.Read(Views);
        var renewals = 0;
        // Counts how often the game is told about new content. One save must give exactly one
        // notice, which is checked after Run has returned.
        Content.Changed += () => renewals++;
        world.Run(async () =>
        {
            // The same views are reached by three spellings in this class: with Assets/aa/ in
            // front, with aa/ in front, and by the bare file name in Assets.Load.
            var views = (await RunTimeEditor.LoadAsset<CameraViews>("Assets/aa/GameConfig/CameraViews.asset"))!;
            views.critical[WeaponType.Pole].distance = 9.5f;
            RunTimeEditor.SetDirty(views);
            Assert.True(await RunTimeEditor.SaveAssets());
            Assert.False(RunTimeEditor.IsDirty(views));
            // Asks Assets and not RunTimeEditor, because the number must have arrived on the side
            // of the game too.
            Assert.Equal(9.5f, (await Assets.Load<CameraViews>("CameraViews.asset"))!.critical[WeaponType.Pole].distance);
        });
        Assert.Equal(1, renewals);
        // Without the Singleline option the dot stops at a line break, so "Pole" and its distance
        // must stand on one line. The count of 1 limits the replacement to the first match, and
        // the braces in ${1}9.5 keep the group number apart from the 9 that follows.
        Assert.Equal(new Regex("(\"Pole\".*?\"distance\": )[0-9.]+").Replace(before, "${1}9.5", 1), bench.Read(Views));
        // If the pattern matched nothing, the line above would also accept a file that was never
        // written. This one rules that out.
        Assert.NotEqual(before, bench.Read(Views));
        // Files ending in .new or .copy may exist only while a save is running.
        Assert.DoesNotContain(bench.Files, static file => file.EndsWith(".new") || file.EndsWith(".copy"));
    }

    /// <summary>A change that cannot be baked is reverted. A file that was changed outside the tool is only replaced after a question.</summary>
    [Fact]
    public void SavingLosesNoOtherChanges()
    {
        using var world = new World();
        using var bench = new Workbench(Views);
        var before = bench.Read(Views);
        world.Run(async () =>
        {
            var file = SourceText.Open("templates/tools/ToolPush.xml")!;
            // The misspelt sprite makes the bake fail. The task is kept and not awaited here,
            // since it ends only after the question has been answered further down.
            var saveTask = file.Store(file.Text.Replace("sprite=\"tool_button\"", "sprite=\"tool_buton\""));
            await MainThread.Until(static () => Scenes.Find<ToolQuestion>() is not null);
            // The message has to name the file and the line, and suggest the closest name that
            // does exist.
            Assert.EndsWith("\ntemplates/tools/ToolPush.xml 第 2 行：找不到「tool_buton」，最接近的是「tool_button」。", Scenes.Find<ToolQuestion>()!.text.Value);
            await InputFeed.Tap("Sheet/Yes");
            // Yes only confirms that the message was read. It does not force the faulty text into
            // the file, so the result is still false.
            Assert.False(await saveTask);
            Assert.Equal(file.Text, bench.Read("templates/tools/ToolPush.xml"));

            // An error in another file is reported, but does not prevent the save. The game has the new version of the saved file.
            bench.Write("templates/tools/Other.xml", "<Object");
            // The added object named Saved is a marker: if the loaded prefab has such a child, the
            // game has taken over this version.
            var reported = file.Store(file.Text.Replace("<Text", "<Object name=\"Saved\"/><Text"));
            await MainThread.Until(static () => Scenes.Find<ToolQuestion>() is not null);
            // The unclosed tag in Other.xml is reported with its own path and line, although
            // ToolPush.xml is the file being saved.
            Assert.Contains("\ntemplates/tools/Other.xml 第 1 行\n", Scenes.Find<ToolQuestion>()!.text.Value);
            await InputFeed.Tap("Sheet/Yes");
            Assert.True(await reported);
            Assert.Equal(file.Text, bench.Read("templates/tools/ToolPush.xml"));
            Assert.NotNull((await Assets.Load<SceneObject>("ToolPush.prefab"))!.Child("Saved"));

            // The saved file uses the other one, so the game could not load it.
            var user = SourceText.New("templates/tools/User.xml").Store("<Object><Use template=\"Other\"/></Object>");
            await MainThread.Until(static () => Scenes.Find<ToolQuestion>() is not null);
            // The dot does not match a line break, so the pattern allows one heading line and one
            // reported place. A second report would break the match.
            Assert.Matches("^這裡要用到的檔案有錯.*\ntemplates/tools/Other.xml 第 1 行$", Scenes.Find<ToolQuestion>()!.text.Value);
            await InputFeed.Tap("Sheet/Yes");
            Assert.False(await user);
            // A new file whose save fails must not be left behind.
            Assert.DoesNotContain("User.xml", bench.Files);
            // Other.xml is repaired so that its error does not turn up in the questions of the
            // steps below.
            bench.Write("templates/tools/Other.xml", "<Object/>");

            var views = SourceText.Open(Views)!;
            // Written after Open, so the file now differs from the text that views has read.
            bench.Write(Views, before + "\n");
            // Tuple parts are evaluated from left to right. Store must therefore have opened its
            // question before it returns its task, and no wait is needed here.
            var (first, isAskedAgain) = (views.Store("{}"), Questions.AreOpen);
            Assert.True(isAskedAgain);
            // No keeps the version from outside, with its extra line break, and the save reports
            // false.
            await InputFeed.Tap("Sheet/No");
            Assert.False(await first);
            Assert.Equal(before + "\n", bench.Read(Views));
            // A path that leads out of the content folder is refused by Open itself, before there
            // is anything to store.
            Assert.Throws<ArgumentException>(static () => SourceText.Open("../src/secret.txt"));

            // The same applies to loaded values, even if the game has taken over the new file before the tool changes anything.
            var record = (await RunTimeEditor.LoadAsset<CameraViews>("aa/GameConfig/CameraViews.asset"))!;
            // An empty result means that the content was taken up without problems. The record was
            // loaded before this call.
            Assert.Empty(await ContentSources.TakeUp());
            record.landing.distance = 9.5f;
            RunTimeEditor.SetDirty(record);
            var last = RunTimeEditor.SaveAssets();
            await InputFeed.Tap("Sheet/No");
            Assert.False(await last);
            // After No the file keeps the outside version, and the record stays dirty, so the edit
            // is still pending.
            Assert.Equal((before + "\n", true), (bench.Read(Views), RunTimeEditor.IsDirty(record)));
        });
    }

    /// <summary>An error in a table does not prevent the save of other files.</summary>
    [Fact]
    public void ErrorInATableIsOnlyReported()
    {
        using var world = new World();
        using var bench = new Workbench(Views);
        world.Run(async () =>
        {
            // The column list says that icon holds a sprite, so the misspelt name in row 1 is an
            // error of tables/Items.json and has nothing to do with the saved file.
            bench.Write("tables/columns.txt", "Items\n  icon: sprite\n");
            bench.Write("tables/Items.json", """[{ "ID": 1, "icon": "tool_buton" }]""");
            // The second round shows that an error which is already known is reported again and
            // still does not stop the save. Each round opens the file anew and adds one more line
            // break, so there is a real change to write.
            for (var time = 1; time <= 2; time++)
            {
                var file = SourceText.Open(Views)!;
                var saving = file.Store(file.Text + "\n");
                await MainThread.Until(static () => Scenes.Find<ToolQuestion>() is not null);
                Assert.Matches("^這裡存好了.*\ntables/Items.json ID 1 的 icon\n", Scenes.Find<ToolQuestion>()!.text.Value);
                await InputFeed.Tap("Sheet/Yes");
                Assert.True(await saving);
                Assert.Equal(file.Text, bench.Read(Views));
            }
        });
    }

    /// <summary>All stories are baked together, and so are all tables. An error in one of them does not prevent the save of another, but an own error does.</summary>
    [Theory]
    [InlineData("story/101.txt", "101\n\n@景 無\n：霧。\n", "101\n\n@景 船\n：霧。\n", "story/102.txt", "102\n\n@景 無\n：雨。\n", "102\n\n@景 山\n：雨。\n")]
    [InlineData("story/names.txt", "[places]\n無 None\n", "[places]\n無 None\n船 no_such_sprite\n", "story/101.txt", "101\n\n@景 無\n：雨。\n", "101\n\n@景 山\n：雨。\n")]
    [InlineData("tables/Subtype.json", """[{ "ID": 1, "name": "茶" }]""", """[{ "ID": 1 }]""", "tables/QuestTab.json", """[{ "ID": 1, "name": "日" }]""", """[{ "ID": 1 }]""")]
    public void ErrorInAFileThatIsBakedTogetherIsOnlyReported(string other, string otherRight, string otherWrong, string own, string ownRight, string ownWrong)
    {
        using var world = new World();
        using var bench = new Workbench(Views);
        world.Run(async () =>
        {
            // Lays a base for all three cases. The stories need a list of places with 無 in it, and
            // both tables must have a filled name, so that a row such as { "ID": 1 } without a
            // name is an error.
            bench.Write("story/names.txt", "[places]\n無 None\n");
            bench.Write("tables/columns.txt", "Subtype\n  name: filled\n\nQuestTab\n  name: filled\n");
            bench.Write("tables/Subtype.json", "[]");
            bench.Write("tables/QuestTab.json", "[]");
            bench.Write(other, otherRight);
            // The right version of the other file must be free of problems; otherwise the later
            // messages would prove nothing about the wrong one.
            Assert.Empty(await ContentSources.TakeUp());

            bench.Write(other, otherWrong);
            // Open gives null for a file that does not exist, and New then starts it.
            // tables/QuestTab.json was written above, so it is opened.
            var file = SourceText.Open(own) ?? SourceText.New(own);
            var (isSaved, message) = await Save(file, ownRight);
            Assert.True(isSaved, message);
            // The report on the other file must follow directly after the heading line.
            Assert.Matches($"^這裡存好了.*\n{other} ", message);

            (isSaved, message) = await Save(file, ownWrong);
            Assert.False(isSaved);
            // Now the saved file has an error of its own. The message names this file only,
            // although the other one is still wrong, and the text from the first save stays in
            // place.
            Assert.Matches($"^檔案沒有改動.*\n{own} ", message);
            Assert.DoesNotContain(other, message);
            Assert.Equal(ownRight, bench.Read(own));

            // With the other file repaired, nothing may be left to report. This also shows that
            // the failed save left no faulty text behind.
            bench.Write(other, otherRight);
            Assert.Empty(await ContentSources.TakeUp());
        });
    }

    /// <summary>A wrong name in names.txt is also an error in each story that uses it. Authors can still save these stories, and add names.</summary>
    [Fact]
    public void StoryWithAWrongNameFromTheListOfNamesIsSaved()
    {
        using var world = new World();
        using var bench = new Workbench(Views);
        world.Run(async () =>
        {
            const string names = "[unseen]\n客人\n\n[places]\n無 None\n\n[sounds]\n布 no_such_sound\n", story = "101\n\n@景 無 @聲 布\n：雨。\n";
            bench.Write("story/names.txt", names);
            bench.Write("story/101.txt", story);
            var (file, list) = (SourceText.Open("story/101.txt")!, SourceText.Open("story/names.txt")!);
            // The story uses 新人 as a speaker, and the list gains that name in the same call. Both
            // files are therefore stored together.
            var saving = SourceText.StoreAll((file, story.Replace("@景", "\n@景") + "新人：霧。\n"), (list, names.Replace("客人", "客人\n新人")));
            await MainThread.Until(static () => Scenes.Find<ToolQuestion>() is not null);
            var message = Scenes.Find<ToolQuestion>()!.text.Value;
            await InputFeed.Tap("Sheet/Yes");
            Assert.True(await saving, message);
            Assert.Contains("\nstory/names.txt 第 9 行", message);

            var saved = file.Text;
            (var isSaved, message) = await Save(file, saved + "@景 山\n：雪。\n");
            // 山 is missing from the list of places. This error belongs to the story alone, so it
            // stops the save, unlike the wrong sound that comes from the list.
            Assert.False(isSaved, message);
            Assert.Equal(saved, bench.Read("story/101.txt"));
        });
    }

    /// <summary>The furniture is baked together with all templates that it can use. An error in it does not keep a saved template out of the game.</summary>
    [Fact]
    public void ErrorInFurnitureDoesNotStopTemplates()
    {
        using var world = new World();
        using var bench = new Workbench(Views);
        world.Run(async () =>
        {
            bench.Write("models/furniture/Stool.xml", "<Shape");
            // Save returns only after a question was shown, so this call also proves that the
            // broken furniture is reported.
            var (isSaved, message) = await Save(SourceText.New("templates/tools/Saved.xml"), "<Object/>");
            Assert.True(isSaved, message);
            Assert.NotNull(await Assets.Load<SceneObject>("Saved.prefab"));
        });
    }

    /// <summary>A faulty file can hide errors in other files. These errors do not prevent the save that corrects it.</summary>
    [Fact]
    public void CorrectedFileIsSavedAlthoughItHidAnotherError()
    {
        using var world = new World();
        using var bench = new Workbench(Views);
        world.Run(async () =>
        {
            bench.Write("templates/tools/Faulty.xml", "<Object");
            bench.Delete("sprites/tools/tool_button.svg");
            // Only the unclosed tag is found at first. The missing sprite, which ToolPush.xml
            // uses, comes to light once Faulty.xml can be read.
            Assert.Single(await ContentSources.TakeUp());
            var saving = SourceText.Open("templates/tools/Faulty.xml")!.Store("<Object/>");
            await MainThread.Until(static () => Scenes.Find<ToolQuestion>() is not null);
            Assert.StartsWith("這裡存好了", Scenes.Find<ToolQuestion>()!.text.Value);
            await InputFeed.Tap("Sheet/Yes");
            Assert.True(await saving);
            Assert.Equal("<Object/>", bench.Read("templates/tools/Faulty.xml"));
        });
    }

    /// <summary>If a save fails, all files stay as they were, byte for byte, and the author learns the reason.</summary>
    [Fact]
    public void FailedSaveLeavesAllFilesUnchanged()
    {
        using var world = new World();
        using var bench = new Workbench(Views);
        // Full paths are needed because this test compares bytes, whereas bench.Read gives text.
        var (views, words) = (Path.Combine(ContentSources.Folder!, Views), Path.Combine(ContentSources.Folder!, "story/names.txt"));
        // The first file begins with a byte order mark, which its text does not contain. The second one is in Big5.
        byte[][] before = [[0xEF, 0xBB, 0xBF, .. File.ReadAllBytes(views)], [0xA6, 0xCB, 0xB7, 0xCB, 0xA5, 0x6A, 0xB9, 0x44]];
        File.WriteAllBytes(views, before[0]);
        Directory.CreateDirectory(Path.GetDirectoryName(words)!);
        File.WriteAllBytes(words, before[1]);
        world.Run(async () =>
        {
            await Fail("story/names.txt 有讀不出來的字", (SourceText.Open("story/names.txt")!, "竹溪古道"));
            // With the file gone, the second round has to create it, and the byte check inside
            // Fail is skipped.
            File.Delete(words);
            // Every write to this device fails, because it is always full.
            File.CreateSymbolicLink(Path.Combine(Path.GetDirectoryName(words)!, ".names.txt.new"), "/dev/full");
            // The first change could be written, but the second cannot. Neither may take effect:
            // the views keep their bytes, including the mark at the start, and names.txt does not
            // appear.
            await Fail("檢查剩下的空間", (SourceText.Open(Views)!, "{}"), (SourceText.New("story/names.txt"), "竹溪古道"));
            Assert.Equal(before[0], File.ReadAllBytes(views));
            Assert.DoesNotContain(bench.Files, static file => file.StartsWith('.') || file == "names.txt");

            // Starts a save that must fail, and checks the reason and the old bytes while the
            // question is still open. Only then does it confirm the message and expect false.
            async Task Fail(string reason, params (SourceText, string?)[] changes)
            {
                var saving = SourceText.StoreAll(changes);
                await MainThread.Until(static () => Scenes.Find<ToolQuestion>() is not null);
                Assert.Contains(reason, Scenes.Find<ToolQuestion>()!.text.Value);
                if (File.Exists(words)) Assert.Equal(before[1], File.ReadAllBytes(words));
                await InputFeed.Tap("Sheet/Yes");
                Assert.False(await saving);
            }
        });
    }

    /// <summary>
    /// Each case gives the old text, the new values and the expected text. An added row takes the
    /// spacing of its neighbours, and a removed row leaves the layout of the others alone. 1.50
    /// stays as it is spelt, because 1.5 is the same number, while the new "c" gets a line and an
    /// indent of its own. A string that looks like a date must stay exactly the same string.
    /// </summary>
    [Theory]
    [InlineData("""[ { "ID": 1 }, { "ID": 2 } ]""", """[{"ID":1},{"ID":3},{"ID":2}]""", """[ { "ID": 1 }, { "ID": 3 }, { "ID": 2 } ]""")]
    [InlineData("[\n  { \"ID\": 1 },\n  { \"ID\": 2 }\n]\n", """[{"ID":2}]""", "[\n  { \"ID\": 2 }\n]\n")]
    [InlineData("{\n  \"a\": 1.50,\n  \"b\": \"霧\"\n}", """{"a":1.5,"b":"霧","c":[1,2]}""", "{\n  \"a\": 1.50,\n  \"b\": \"霧\",\n  \"c\": [1, 2]\n}")]
    [InlineData("""{"when": "2026-01-02T00:00:00", "x": {}}""", """{"when":"2026-01-02T00:00:00","x":{"y":true}}""", """{"when": "2026-01-02T00:00:00", "x": {"y": true}}""")]
    public void OnlyChangedValuesOfJsonAreWritten(string before, string newContent, string after)
        => Assert.Equal(after, JsonText.Write(before, JsonText.Parse(newContent)));

    /// <summary>
    /// The new record sets only lens. The entry "raise": 28 no longer holds and disappears, while
    /// "distance": 0 stays in the file although the record does not mention it.
    /// </summary>
    [Fact]
    public void EmptiedValueIsRemovedFromTheFile()
    {
        const string before = """{ "choice": { "raise": 28, "distance": 0, "lens": 34 } }""";
        var views = new BattleScene.CameraViews { choice = new BattleScene.CameraView { lens = 34 } };
        Assert.Equal(before.Replace("\"raise\": 28, ", ""), RecordText.Write(views, before));
    }

    [Fact]
    public void OnlyChangedPartsOfXmlAreWritten()
    {
        // The sample has what an ordinary XML writer tends to lose: a comment before the root, a
        // line break between attributes, single quotes, and a line break at the end.
        const string before = """
            <!-- Above. -->
            <Arena radius="7.5"
                   cameras='One &amp; two'>
              <!-- The jetty. -->
              <Use template="Jetty" at="0 0 1"/>
              <Use template="Boat"/>
              <Text>登岸</Text>
            </Arena>

            """;
        var page = XmlText.Read(before);
        Assert.Equal(before, XmlText.Write(before, page));
        // ToArray fixes the two elements before the tree is changed below.
        var uses = page.Root!.Elements("Use").ToArray();
        uses[0].SetAttributeValue("at", "0 0 2");
        uses[0].SetAttributeValue("angles", "0 90 0");
        // Lamp has to be added before Boat is removed, because AddAfterSelf needs an element that
        // still has a parent. In the text, Lamp then takes over the line of Boat.
        uses[1].AddAfterSelf(new System.Xml.Linq.XElement("Use", new System.Xml.Linq.XAttribute("template", "Lamp")));
        uses[1].Remove();
        page.Root.Element("Text")!.Value = "上船";
        Assert.Equal(before.Replace("at=\"0 0 1\"", "at=\"0 0 2\" angles=\"0 90 0\"").Replace("Boat", "Lamp").Replace("登岸", "上船"), XmlText.Write(before, page));
    }

    [Fact]
    public void NewXmlElementHasTheLineBreaksOfItsNeighbours()
    {
        const string before = """
            <StateMachine>
              <State name="Pain"><Faces><key time="1"/></Faces></State>
            </StateMachine>

            """;
        var page = XmlText.Read(before);
        // Sounds joins Faces, which stands on the same line as its parent, so it gets no line
        // break. The new State below follows a State on a line of its own, and gets one with the
        // same indent.
        page.Root!.Element("State")!.Add(System.Xml.Linq.XElement.Parse("<Sounds><key/></Sounds>"));
        page.Root.Add(System.Xml.Linq.XElement.Parse("<State name=\"Rest\"><Faces><key/></Faces></State>"));
        Assert.Equal("""
            <StateMachine>
              <State name="Pain"><Faces><key time="1"/></Faces><Sounds><key/></Sounds></State>
              <State name="Rest"><Faces><key/></Faces></State>
            </StateMachine>

            """, XmlText.Write(before, page));
    }

    [Fact]
    public void UnchangedFilesAreWrittenIdentically()
    {
        // Runs over the real content and not over samples, so a file with a notation that the
        // writers do not preserve fails here as soon as it is added.
        var content = Path.GetFullPath(Path.Combine(Content.FindShippedFolder(), "../../content"));
        foreach (var file in Directory.EnumerateFiles(content, "*.json", SearchOption.AllDirectories))
        {
            var text = File.ReadAllText(file);
            // Writing all values again must not change the text.
            Assert.Equal(text, JsonText.Write(text, JToken.FromObject(JsonText.Parse(text))));
        }
        foreach (var file in Directory.EnumerateFiles(content, "*.xml", SearchOption.AllDirectories))
        {
            var text = File.ReadAllText(file);
            Assert.Equal(text, XmlText.Write(text, XmlText.Read(text)));
        }
    }

    /// <summary>A template that a tool has written must contain the same object when it is read again.</summary>
    [Fact]
    public void WrittenTemplateContainsTheSameObject()
    {
        using var world = new World();
        GameContent.Open(hasSources: true);
        world.Run(async () =>
        {
            var templates = await RunTimeEditor.LoadAllAssets<SceneObject>("aa/Effect", FileExtension.Prefab, SearchScope.Recursive);
            // Without this check the loop would pass on an empty list.
            Assert.NotEmpty(templates);
            // Templates with a RectTransform at the root, or with a Canvas anywhere below, even an
            // inactive one, are left out of this comparison.
            foreach (var template in templates.Where(static template => template.Transform is not RectTransform && template.GetBelow<Canvas>(withInactive: true) is null))
            {
                var text = TemplateText.Write(template);
                var builder = new TreeBuilder(Element.Parse(text, template.Name));
                Assert.Empty(builder.Problems);
                // The objects are compared by their text: written, parsed, built and written
                // again, it must be the same. The assets are loaded before Finish, which takes
                // them as its argument, and the first result is the root of the template.
                Assert.Equal(text, TemplateText.Write(builder.Finish(await builder.LoadAssets(static (type, key) => Assets.Acquire(type, key)))[0]));
            }
        });
    }

    /// <summary>Saves a text, and confirms the message that the author sees.</summary>
    static async Task<(bool IsSaved, string Message)> Save(SourceText file, string text)
    {
        var saving = file.Store(text);
        await MainThread.Until(static () => Scenes.Find<ToolQuestion>() is not null);
        // The message is read before the tap, while the question is still there. Use this helper
        // only for saves that are expected to show one.
        var message = Scenes.Find<ToolQuestion>()!.text.Value;
        await InputFeed.Tap("Sheet/Yes");
        return (await saving, message);
    }
}
