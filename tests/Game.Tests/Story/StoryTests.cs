/*
 * Plays stories in a world with the scene "Stories" open and checks the text box, the choices, the
 * log and the end actions. xUnit makes a new instance for each test, so the constructor prepares a
 * fresh scene and talk manager each time and Dispose closes them. A test either plays a shipped
 * story by number, which first needs a click on its title, or hands its own lines to the reader
 * with WriteTexts and StartStory. Between checks, Step and Run move the world on, so the numbers
 * of steps are part of what is tested.
 */
using Kelto.AssetMenu;

namespace Kelto.Tests;

public sealed class StoryTests : IDisposable
{
    readonly World world = new();
    readonly List<string> shownLines = [];

    public StoryTests()
    {
        world.Open("Stories");
        world.Run(async () =>
        {
            // The scene shows its list of stories when the tables are loaded.
            await MainThread.Until(static () => Scenes.Find<RecycledList>()!.Cells.Count > 0);
            await Stories.InitTalkManager();
        });
    }

    static TalkSingletonManager Stories => TalkSingletonManager.Instance!;

    /// <summary>
    /// Searched anew at each use, and also among inactive objects, because the reader is inactive
    /// when no story runs.
    /// </summary>
    static TalkUI Reader => Stories.Object.GetBelow<TalkUI>(withInactive: true)!;

    static ContentBoxClass Box => Reader.contentBoxClass;

    public void Dispose() => world.Dispose();

    /// <summary>Reads each story once for each answer of a choice, and begins with another answer each time. All lines must then have been shown.</summary>
    [Fact]
    public void EveryLineOfEveryStoryCanBeRead()
    {
        var plots = new List<PlotAssetMenu?>();
        world.Run(async () => plots.AddRange(await Task.WhenAll(Content.Catalog.Entries.Select(static entry => entry.Key).Where(static key => key.StartsWith("TalkPlot_"))
            .Select(Assets.Load<PlotAssetMenu>))));
        // Guards against a catalog without matching keys, for which the loop below would pass
        // without reading anything.
        Assert.True(plots.Count > 50);
        foreach (var plot in plots)
        {
            var readLines = new HashSet<string>();
            // The line with the most options decides the number of passes: 3 if some line has an
            // option C, 2 if there are only options A and B, 1 without a choice.
            var answers = plot!.plotParagraphs.Max(static line => line.optionCID > 0 ? 3 : line.optionAID > 0 ? 2 : 1);
            for (var choice = 0; choice < answers; choice++) Read(plot.plotNumber, choice, readLines);
            // IDs without a text give null and are dropped by OfType, since such lines are never
            // shown. What Except leaves are texts that no pass has reached.
            Assert.Empty(plot.plotParagraphs.Select(line => TalkContentPreset.Instance.Find(line.pharagraphsID)?.Content).OfType<string>().Except(readLines));
        }
    }

    /// <summary>
    /// The first tap completes a line that is still being typed, and the next one moves on. Here
    /// that brings up the choices instead of ending the story.
    /// </summary>
    [Fact]
    public void TapRevealsLineThenShowsChoices()
    {
        WriteTexts("一二三四五六七八九十", "甲", "乙", "去甲", "去乙", "尾");
        var endCount = 0;
        // childNodeIndex holds positions in this list, while pharagraphsID holds text IDs. Answer
        // 1 therefore leads to position 2, which shows text 3, "乙", and from there to position 3
        // with text 6, "尾".
        StartStory([new() { pharagraphsID = 1, optionAID = 4, optionBID = 5, childNodeIndex = [1, 2] }, Line(2, previous: 0, next: 3), Line(3, previous: 0, next: 3),
            Line(6, previous: 1)], () => endCount++);
        world.Step(12);
        // The line must be partly typed at this point, or the tap below would not prove that it
        // reveals the rest.
        Assert.InRange(Box.contentText.Value.Length, 5, 9);
        Reader.CheckNextContent();
        Assert.Equal("一二三四五六七八九十", Box.contentText.Value);

        Reader.CheckNextContent();
        Assert.Equal((true, 0), (Box.AnyActiveOption(), endCount));
        Reader.SelectionButton(1);
        world.Step(10);
        Assert.Equal("乙", Box.contentText.Value);

        // In automatic mode, the next line follows one second after the last letter.
        Reader.AutoPlay(true);
        world.Step(10);
        Assert.Equal("尾", Box.contentText.Value);
        // The last line has to stay for a while too: the end action may come only between the 15th
        // and the 45th step from here.
        world.Step(15);
        Assert.Equal(0, endCount);
        world.Step(30);
        Assert.Equal((1, false), (endCount, Reader.isTalking));
    }

    /// <summary>Lines without text are skipped. A loop of such lines ends the story, and the end action runs only once.</summary>
    [Fact]
    public void LinesWithoutTextAreSkipped()
    {
        WriteTexts("聽得見");
        var endCount = 0;
        // Only text 1 is written, so positions 0 and 1 are passed over until position 2 shows it.
        // After the tap, positions 3 and 4 point at each other without a text, and the reader must
        // notice the loop.
        StartStory([Line(99, next: 1), new() { gentleID = 1, actor = "A", parentNodeIndex = [0], childNodeIndex = [2] },
            Line(1, previous: 1, next: 3), Line(0, previous: 2, next: 4), Line(0, previous: 3, next: 3)], () => endCount++);
        world.Step(10);
        Assert.Equal("聽得見", Box.contentText.Value);
        Reader.CheckNextContent();
        world.Step(2);
        Assert.Equal(1, endCount);

        // This story has no text at all, so it must end by itself, without a tap.
        StartStory([Line(0, next: 1), Line(99, previous: 0)], () => endCount++);
        world.Step(2);
        Assert.Equal((2, false), (endCount, Reader.isTalking));
    }

    [Fact]
    public void StoryContinuesWithMissingPicturesAndSounds()
    {
        WriteTexts("好");
        StartStory([new() { pharagraphsID = 1, actor = "AB", A_CG = "nobody_full", B_CG = "luo-hanting_full_grim",
            background = "nowhere", BGM = "none", voice = "none", slidePicture = "none" }], static () => { });
        // Waits until the whole text is shown and nothing plays, so a missing asset that holds up
        // the line keeps the test from passing.
        world.Run(() => MainThread.Until(static () => Box is { m_isPlaying: false, contentText.Value: "好" }));
        Reader.CheckNextContent();
        Assert.False(Reader.isTalking);
    }

    /// <summary>
    /// Follows the order of the end actions through four requests: a missing story, one that starts
    /// another when it ends, and one that comes while another is running.
    /// </summary>
    [Fact]
    public void NextStoryStartsAfterPreviousOneAndMissingOnesEndAtOnce()
    {
        var endedStories = new List<string>();
        world.Run(() => Stories.PlayPlot(123456, () => endedStories.Add("missing"), bPlayOriBGM: false));
        Assert.False(Stories.IsTalking);

        world.Run(() => Stories.PlayPlot(101, () =>
        {
            endedStories.Add("first");
            // The next story is requested inside the end action of the first, while that one is
            // still closing. An Action cannot be awaited, hence Forget.
            Stories.PlayPlot(103, () => endedStories.Add("second"), bPlayOriBGM: false).Forget();
        }, bPlayOriBGM: false));
        // Story 101 still shows its title, so this request is dropped together with its end
        // action, and "intruder" never enters the list.
        world.Run(() => Stories.PlayPlot(105, () => endedStories.Add("intruder"), bPlayOriBGM: false));
        // Has no effect before the title is clicked, so "missing" is still the only entry.
        Stories.StopPlot();
        Assert.Equal(["missing"], endedStories);

        Reader.titleBackgroundBtn.Clicked!();
        Stories.StopPlot();
        // The second story loads on its own after the first has ended. Closing the first must not
        // hide the reader that the second now uses.
        world.Run(() => MainThread.Until(static () => Reader.isTalking));
        Assert.Equal((true, true), (Reader.activeInHierarchy, Stories.IsTalking));
        Reader.titleBackgroundBtn.Clicked!();
        Stories.StopPlot();
        world.Step(60);
        Assert.Equal(["missing", "first", "second"], endedStories);
        Assert.Equal((false, false), (Reader.activeInHierarchy, Stories.IsTalking));
    }

    [Fact]
    public void LineContinuesAfterHiddenPanelOrLog()
    {
        WriteTexts("一二三四五六七八九十", "尾");
        StartStory([Line(1, next: 1), Line(2, previous: 0)], static () => { });
        world.Step(8);
        Reader.SetUIDisplay(false);
        Assert.Null(Scenes.FindObject("ContentBox"));
        // The tap on a hidden panel must not count as a tap on the line: the text stays at its
        // first letter.
        Reader.nextDialogueBtn.Clicked!();
        Assert.Equal("一", Box.contentText.Value);

        Reader.ShowLog();
        world.Step(5);
        Assert.Equal((true, null), (Reader.m_log.IsShowUI(), Scenes.FindObject("ContentBox/Field")));
        Reader.CloseLog();
        // Five steps are too few to type ten letters, so the log must have completed the line. The
        // next click then goes straight to "尾".
        Assert.Equal("一二三四五六七八九十", Box.contentText.Value);
        Reader.nextDialogueBtn.Clicked!();
        world.Step(10);
        Assert.Equal("尾", Box.contentText.Value);
        // A log entry is named after at most the first five characters of its text. Inactive
        // children are left out, as they show no line.
        Assert.Equal(["LogObj_一二三四五", "LogObj_尾"], Reader.m_log.m_content.Children.Select(static line => line.Object).Where(static line => line.ActiveSelf).Select(static line => line.Name));
    }

    /// <summary>The camera must move toward the speaker on either side of the scene.</summary>
    [Fact]
    public void SpeakerIsAboveTextBox() => world.Run(async () =>
    {
        await Stories.PlayPlot(135, static () => { }, bPlayOriBGM: false);
        Reader.titleBackgroundBtn.Clicked!();
        foreach (var (text, slot) in ((string, string)[])[("牠吃的是臉", "Actor_D_CG"), ("這些結是誰打的", "Actor_E_CG")])
        {
            // A part of the line is enough, so the loop may stop while the rest is still being
            // typed.
            while (!Box.contentText.Value.Contains(text))
            {
                Reader.CheckNextContent();
                await MainThread.NextFrame();
            }
            await MainThread.Delay(2);
            var speaker = Reader.actorManager.m_positionProperties.Single(position => position.Object.Name == slot);
            // Turns the portrait's world position into the coordinates of the text field, so the
            // result depends on where the camera has moved.
            Assert.InRange(Box.contentField.Transform.ToLocal(speaker.animatedPortrait.Transform.Position).X, -400, 400);
        }
    });

    [Fact]
    public void PictureUsesOffsetAndScaleOfItsRecord()
    {
        // The picture joins the scene only after its record is set, so the component has the
        // record when it begins to work.
        var picture = SceneObject.Unplaced("picture", isRect: true);
        var image = picture.Add<Image>();
        picture.Add<TalkSceneFullBodyGGAdjust>().fullBodyCGMenu = new FullBodyCGAssetMenu { name = "luo-hanting_full", mainSceneOffset = new(3, 4, 0), mainSceneImageScale = new(2) };
        Scenes.Active.Add(picture);
        world.Run(() => MainThread.Until(() => image.Sprite.Exists()));
        Assert.Equal((new Vector3(3, 4, 0), new Vector3(2)), (picture.Transform.LocalPosition, picture.Transform.LocalScale));
    }

    /// <summary>
    /// One call handles one letter or one whole tag, and adds the closing tags of those still open.
    /// "a&lt;b&gt;c&lt;/b&gt;d" thus takes five calls, and the fourth changes nothing visible. A
    /// "&lt;" that begins no tag counts as a letter.
    /// </summary>
    [Theory]
    [InlineData("a<b>c</b>d", "a|a<b></b>|a<b>c</b>|a<b>c</b>|a<b>c</b>d")]
    [InlineData("<color=#ff0000><b>x", "<color=#ff0000></color>|<color=#ff0000><b></b></color>|<color=#ff0000><b>x</b></color>")]
    [InlineData("1<2", "1|1<|1<2")]
    public void TagsAreNeverVisibleWhileTyping(string text, string expected)
    {
        var (characters, position, tags, typed) = (text.ToCharArray(), 0, new List<string>(), "");
        var steps = new List<string>();
        while (position < characters.Length)
        {
            TalkLineBase.StringCommandHandle(Box.contentText, ref characters, ref position, ref tags, ref typed);
            steps.Add(Box.contentText.Value);
        }
        Assert.Equal(expected, string.Join('|', steps));
    }

    /// <summary>
    /// Without a previous or next line the list stays empty, and a line without a child is the last
    /// one.
    /// </summary>
    static Pharagraphs Line(int text, int? previous = null, int? next = null) => new()
    {
        pharagraphsID = text, parentNodeIndex = [.. previous is { } parent ? [parent] : Array.Empty<int>()], childNodeIndex = [.. next is { } child ? [child] : Array.Empty<int>()],
    };

    /// <summary>Fills the text table: the first text gets the ID 1, the second one 2, and so on.</summary>
    void WriteTexts(params string[] texts)
    {
        // The texts go into the JSON unescaped, so they must not contain quotation marks or
        // backslashes.
        var file = Path.Combine(DataFolder.Path, "texts.json");
        Directory.CreateDirectory(DataFolder.Path);
        File.WriteAllText(file, $"[{string.Join(',', texts.Select(static (text, i) => $"{{\"ID\":{i + 1},\"Content\":\"{text}\"}}"))}]");
        TalkContentPreset.Instance.LoadExternalJson(file);
    }

    /// <summary>
    /// Gives the lines directly to the reader, so there is no title to click. DoBeforeTalk has to
    /// come first, as no call to the manager's PlayPlot prepares the reader.
    /// </summary>
    void StartStory(List<Pharagraphs> lines, Action onEnd)
    {
        Stories.DoBeforeTalk();
        Reader.PlayPlot(new PlotAssetMenu { plotParagraphs = lines }, onEnd, bPlayOriBGM: false);
    }

    void Read(int number, int choice, HashSet<string> readLines) => world.Run(async () =>
    {
        var isOver = false;
        await Stories.PlayPlot(number, () => isOver = true, bPlayOriBGM: false);
        Reader.titleBackgroundBtn.Clicked!();
        while (!isOver)
        {
            // Half-typed texts get into the set as well. They do no harm, because the caller only
            // asks which whole lines are missing.
            readLines.Add(Box.contentText.Value);
            Assert.True(Box.contentText.LineCount <= 3, $"Too long: {Box.contentText.Value}");
            // Counts on from the given answer at each choice. With two options, a pass that begins
            // with 1 takes 1, 0, 1 and so on, and the remainder keeps the index within the options
            // shown.
            if (Box.AnyActiveOption()) Reader.SelectionButton(choice++ % Box.m_selectionObjList.Count(static option => option.Object.ActiveSelf));
            else Reader.CheckNextContent();
            await MainThread.NextFrame();
        }
    });
}
