/*
 * Checks that story texts and the data of the editor can be turned into each other without loss. A
 * Story reads a text with the help of a Names object, the tests change its paragraphs directly,
 * and Write returns the new text together with an order that FindLost needs to compare the text
 * with the data. FindLost returns null if the text holds everything, and otherwise the index of a
 * paragraph that it cannot hold. Names also collects new names, which AddTo puts into the text of
 * the names file.
 */
using Kelto.Editors.Plots;

namespace Kelto.Tests;

/// <summary>Converts story files, which authors can also edit by hand, to the data of the editor and back.</summary>
public class StoryTextTests
{
    /// <summary>
    /// The lines become the paragraphs 0 to 4 in the order of the file: the question, the answer of
    /// 乙, the line without a speaker, 隊長 with five texts, and 乙／影子. The tests use these indexes and
    /// replace passages by their exact words. The line ends come from this source file and must be
    /// \n, because the replacements contain \n.
    /// </summary>
    const string Text = """
        7 題

        @景 院子 @樂 平靜
        # 她還不知道。
        @臺 甲 乙
        甲（微笑）：坐嗎？
        - 坐
          乙：好。
        - 不坐
          @幕 黑
          ：沒有人說話。
        隊長：
          溫和：一
          活潑：二
          自然：三
          冷淡：四
          傲氣：五
        乙／影子（嗯 小聲）：走吧。

        """;

    /// <summary>
    /// The first word of a row stands in the story, and the data holds what follows it. With 乙 yi
    /// and 微笑 smile, the picture yi_full_smile is written as 乙 with the face 微笑.
    /// </summary>
    const string Names = """
        [people]
        甲 jia
        乙 yi
        [faces]
        微笑 smile
        [acts]
        抖 Shake 0.6
        [voices]
        嗯 hm
        [loudness]
        小聲 28
        [places]
        院子 bg_yard
        [music]
        平靜 calm

        [effects]
        黑 Dark
        """;

    /// <summary>A choice inside another choice. The story after both begins with the characters and the background of the first question.</summary>
    const string Nested = """
        8 題

        @景 院子 @樂 平靜 @臺 甲 乙
        甲：坐嗎？
        - 坐
          @臺 乙
          乙：真的？
          - 真的
            乙：好。
          - 不知道
            乙：喔。
        - 不坐
          甲（微笑）：好。

        """;

    /// <summary>Reads all stories and writes them again. The text must be the same.</summary>
    [Fact]
    public void UnchangedStoriesAreWrittenIdentically()
    {
        var folder = Path.Combine(Content.FindShippedFolder(), "../../content/story");
        var names = File.ReadAllText(Path.Combine(folder, "names.txt"));
        // The names file lies in the same folder but is no story. Story files begin with their
        // number.
        var files = Directory.GetFiles(folder, "*.txt").Where(static file => char.IsDigit(Path.GetFileName(file)[0])).ToArray();
        // The two constants are tested in any case, so a wrong folder would go unnoticed without
        // this check.
        Assert.NotEmpty(files);
        foreach (var text in files.Select(File.ReadAllText).Concat([Text, Nested]))
        {
            var story = Read(text, text is Text or Nested ? Names : names);
            Assert.Empty(story.Faults);
            // The comparison is exact, so the row with # and the empty rows must survive as well.
            Assert.Equal(text, story.Write(out var order));
            Assert.Null(story.FindLost(text, order));
        }
    }

    /// <summary>
    /// Each row holds a description, the change, a passage of Text, and what must stand there
    /// afterwards. The row from 題 to 題 expects no difference: an event ID without an event is not
    /// written, and FindLost does not count it as lost.
    /// </summary>
    public static TheoryData<string, Action<Story>, string, string> Changes => new()
    {
        { "a text", static story => SetText(story, 0, "坐。"), "甲（微笑）：坐嗎？", "甲（微笑）：坐。" },
        { "her face", static story => Line(story, 4).C_CG = "yi_full_smile", "乙／影子（嗯 小聲）", "乙／影子（微笑 嗯 小聲）" },
        { "what an answer is worth", static story => Line(story, 0).favorabilityB = -2, "- 不坐", "- 不坐 @情 -2" },
        { "a place", static story => Line(story, 1).TreePosition = new Vector2(30, -170), "  乙：好。", "  @位 30 -170\n  乙：好。" },
        { "what lasts one line", static story => (Line(story, 2).screenShake, Line(story, 2).screenEffect) = (true, default), "  @幕 黑", "  @震" },
        {
            "what stands on a place, and what comes of the line", static story =>
            {
                // Here 甲 stands on place B and 乙 on C, so the actor "BC" is written as 甲 乙, while
                // the act, the effect and the leader keep the letter of the place. Rain has no
                // entry in Names and is written as it is.
                var node = Line(story, 4);
                (node.B_CG_Act, node.B_Act_Time, node.C_Effect, node.CEffectPosition) = (Pharagraphs.CG_act.Shake, 1.5f, "Rain", Pharagraphs.EffectPosition.LeftTop);
                (node.talkEvent, node.eventID, node.actor, node.CisLeader) = (Pharagraphs.TalkEvent.EnterBattle, 12, "BC", true);
            },
            "乙／影子（嗯 小聲）", "@亮 甲 乙 @演 B 抖 1.5 @效 C Rain 左上 @事 戰鬥 12 @首 C\n乙／影子（嗯 小聲）"
        },
        { "the number of no event", static story => Line(story, 4).eventID = 12, "題", "題" },
        { "a number that says nothing", static story => (Line(story, 1).pharagraphsID, Line(story, 1).gentleID) = (0, 7), "乙：好。", "乙／：" },
        { "a picture without a name", static story => Line(story, 4).slidePicture = "key", "乙／影子", "@圖 key\n乙／影子" },
    };

    /// <summary>
    /// Each passage must occur just once in Text, because Replace changes every occurrence. The
    /// words "without a name" in a description decide whether AddTo must change the names file, so
    /// they cannot be reworded freely.
    /// </summary>
    [Theory]
    [MemberData(nameof(Changes))]
    public void ChangeAffectsOnlyItsLines(string description, Action<Story> change, string before, string after)
    {
        // Names is created here and not by Read, because AddTo is called on it at the end.
        var names = new Names(Names, static (_, _) => { });
        var story = new Story(7, Text, names, static _ => null);
        change(story);
        var newText = story.Write(out var order);
        Assert.Equal(Text.Replace(before, after), newText);
        Assert.True(story.FindLost(newText, order) is null, description);
        // A picture without a name is added to the names file.
        Assert.Equal(description.Contains("without a name"), names.AddTo(Names) != Names);
    }

    /// <summary>Adds a question with three choices, one of which leads back, and a line that no other line leads to.</summary>
    [Fact]
    public void NewLinksAreWrittenAsChoicesAndJumps()
    {
        var story = Read(Text, Names);
        var nodes = story.Plot.Menu.plotParagraphs;
        // The texts of the choices belong to the links by their order: A to paragraph 5, B to 6
        // and C to 7.
        nodes[4].optionAID = story.Plot.Say(new Words("", "再問"));
        nodes[4].optionBID = story.Plot.Say(new Words("", "回去"));
        nodes[4].optionCID = story.Plot.Say(new Words("", "算了"));
        foreach (var text in (string[])["再一次。", "關門。", "天亮。", "還沒有人來。"])
            nodes.Add(new Pharagraphs { pharagraphsIndex = nodes.Count, pharagraphsID = story.Plot.Say(new Words("", text)), TreePosition = new Vector2(nodes.Count, 0) });
        foreach (var (from, to) in new[] { (4, 5), (4, 6), (4, 7), (5, 3) })
        {
            nodes[from].childNodeIndex.Add(to);
            nodes[to].parentNodeIndex.Add(from);
        }
        var newText = story.Write(out var order);
        Assert.Null(story.FindLost(newText, order));
        Assert.StartsWith(Text[..Text.IndexOf("隊長")] + "@記 段1\n隊長", newText);
        Assert.EndsWith("""
            - 再問
              @臺 @位 5 0
              ：再一次。
              @到 段1
            - 回去
              @臺 @位 6 0
              ：關門。
            - 算了
              @臺 @位 7 0
              ：天亮。
            @完
            @臺 @位 8 0
            ：還沒有人來。

            """, newText);
        Assert.Equal(["沒有任何一句接到這裡，玩家看不到。"], Read(newText, Names).Faults.Select(static fault => fault.Fault));
        Assert.Equal(newText, Read(newText, Names).Write(out _));
    }

    /// <summary>Removes all links of a question. The lines after it must be kept, so that the author can link them again.</summary>
    [Fact]
    public void LinesRemainWhenChoicesAreDeleted()
    {
        var folder = Path.Combine(Content.FindShippedFolder(), "../../content/story");
        var names = File.ReadAllText(Path.Combine(folder, "names.txt"));
        foreach (var text in Directory.GetFiles(folder, "1*.txt").Select(File.ReadAllText))
            for (var i = 0; i < Read(text, names).Plot.Menu.plotParagraphs.Count; i++)
            {
                // The story is read again for each paragraph, because the changes below destroy
                // its links.
                var story = Read(text, names);
                var node = Line(story, i);
                if (node.childNodeIndex.Count < 2) continue;
                // The children must forget paragraph i too, or the two ends of the link would
                // contradict each other.
                foreach (var child in node.childNodeIndex) Line(story, child).parentNodeIndex.Remove(i);
                (node.childNodeIndex, node.optionAID, node.optionBID, node.optionCID) = ([], 0, 0, 0);
                var newText = story.Write(out var order);
                Assert.True(story.FindLost(newText, order) is null, newText);
            }
    }

    /// <summary>An incomplete line is saved in a draft. A line that the file format cannot express is reported.</summary>
    [Fact]
    public void DraftKeepsIncompleteLinesAndReportsInvalidOnes()
    {
        // Four values of paragraph 4 and the text of one choice are changed. The draft must keep
        // them all, and reading it must report at least five faults.
        var story = Read(Text, Names);
        var node = Line(story, 4);
        (node.pharagraphsID, node.A_Effect, node.talkEvent, node.B_CG_Act) = (0, "Rain", Pharagraphs.TalkEvent.PlayFilm, Pharagraphs.CG_act.Sink);
        Line(story, 0).optionAID = 0;
        var newText = story.Write(out var order);
        Assert.Null(story.FindLost(newText, order));
        Assert.True(Read(newText, Names).Faults.Count >= 5);

        (node.A_CG, node.B_CG) = ("yi_full", "yi_full");
        // Now 乙 stands on A, B and C at once. The text cannot hold this, so FindLost returns 4,
        // the index of the paragraph.
        newText = story.Write(out order);
        Assert.Equal(4, story.FindLost(newText, order));
    }

    /// <summary>The editor writes the story after each typed character, to see whether it has changed.</summary>
    [Fact]
    public void OnlyNamesOfTheSavedTextAreAddedToTheNamesFile()
    {
        var names = new Names(Names, static (_, _) => { });
        var story = new Story(7, Text, names, static _ => null);
        // The first three values are states in the middle of typing. Only bg_new is in the last
        // text, so only this name is added, at the end of the places and with itself as its story
        // name.
        foreach (var background in (string[])["b", "bg", "bg no", "bg_new"])
        {
            Line(story, 1).background = background;
            story.Write(out _);
        }
        Assert.Equal(Names.Replace("院子 bg_yard\n", "院子 bg_yard\nbg_new bg_new\n"), names.AddTo(Names));
    }

    /// <summary>
    /// HasBackground denies that the picture exists, so the names file stays as it is. The text
    /// still carries bg_yrd, and reading it reports one fault.
    /// </summary>
    [Fact]
    public void MistypedBackgroundIsKeptInTheDraftOnly()
    {
        var names = new Names(Names, static (_, _) => { }) { HasBackground = static _ => false };
        var story = new Story(7, Text, names, static _ => null);
        Line(story, 4).background = "bg_yrd";
        var newText = story.Write(out var order);
        Assert.Null(story.FindLost(newText, order));
        Assert.Equal(Names, names.AddTo(Names));
        Assert.Equal("bg_yrd", Line(Read(newText, Names), 4).background);
        Assert.Single(Read(newText, Names).Faults);
    }

    /// <summary>
    /// A space, （ and ： separate the parts of a row, so a name that contains them could not be read
    /// back. In the first case the background is to blame, in the others the speaker.
    /// </summary>
    [Theory]
    [InlineData("no place", "乙")]
    [InlineData("bg_yard", "乙（影子")]
    [InlineData("bg_yard", "乙：影子")]
    public void NameThatAFileCannotContainIsReported(string background, string speakerName)
    {
        var story = Read(Text, Names);
        var node = Line(story, 0);
        node.background = background;
        story.Rewrite(node.pharagraphsID, story.Find(node.pharagraphsID)! with { Name = speakerName });
        var newText = story.Write(out var order);
        Assert.NotNull(story.FindLost(newText, order));
        Assert.Equal(speakerName == "乙" ? background : speakerName, story.FindUnwritableName(node));
    }

    /// <summary>
    /// A line without a background of its own takes the one before it when the text is read, so a
    /// selection in the first line reaches all five.
    /// </summary>
    [Fact]
    public void LinesWithoutABackgroundTakeTheFirstOneThatIsSelectedLater()
    {
        var story = Read(Text.Replace("@景 院子 ", ""), Names);
        story = Read(story.Write(out _), Names);
        Line(story, 0).background = "bg_yard";
        Assert.All(Read(story.Write(out _), Names).Plot.Menu.plotParagraphs, static line => Assert.Equal("bg_yard", line.background));
    }

    /// <summary>
    /// The picture yi_snow_full still belongs to yi, so the speaker remains 乙.
    /// </summary>
    [Fact]
    public void SpeakerInAnotherOutfitHasHerUsualNamePlate()
    {
        var story = Read(Text, Names);
        Line(story, 4).C_CG = "yi_snow_full";
        Assert.Equal("乙", story.FindSpeaker(Line(story, 4)));
        Assert.Null(story.FindLost(story.Write(out var order), order));
    }

    /// <summary>
    /// The number is the first word of the text, 7 for "7 題". Splitting at \n too allows a first
    /// row without a title.
    /// </summary>
    static Story Read(string text, string names)
        => new(int.Parse(text.Split(' ', '\n')[0]), text, new Names(names, static (_, _) => { }), static _ => null);

    static Pharagraphs Line(Story story, int index) => story.Plot.Menu.plotParagraphs[index];

    /// <summary>
    /// The text is found by the ID of the paragraph, which must therefore have one. The name of the
    /// speaker is kept.
    /// </summary>
    static void SetText(Story story, int line, string text)
        => story.Rewrite(Line(story, line).pharagraphsID, story.Find(Line(story, line).pharagraphsID)! with { Text = text });
}
