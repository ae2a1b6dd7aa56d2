/*
 * Drives the story editor in a running world and compares its blocks, links, panel and messages
 * with the story data. The constructor opens the editor and creates an empty story, and xUnit
 * makes a new instance for each test, so no test sees the blocks of another. The helpers
 * AddBlocks, Link and Open work through the static fields of TalkEditorTools, where a block has
 * the same index in blockList as its paragraph in Nodes. A refused action opens a sheet, which
 * AssertError checks and closes before the test goes on.
 */
using Kelto.Editors;
using static Kelto.Editors.TalkEditorTools;

namespace Kelto.Tests;

/// <summary>The story editor with a new story and the real content. These tests save nothing.</summary>
public sealed class TalkEditorTests : IDisposable
{
    readonly World world = new();

    public TalkEditorTests()
    {
        // The editor creates a story only if there are source files, so the taps below need
        // hasSources.
        world.Open("TalkEditor", hasSources: true);
        world.Run(async () =>
        {
            await MainThread.Until(static () => Scenes.FindObject("PlotList/List/Viewport/Content/PlotButton(Clone)") is not null);
            await InputFeed.Tap("Buttons/New");
            await InputFeed.Tap("Sheet/Yes");
            await MainThread.NextFrame();
        });
    }

    /// <summary>
    /// These properties search again at each use, so they do not hold on to an object or a story
    /// that has been replaced.
    /// </summary>
    static SceneObject Plot => Scenes.FindObject("TalkEditorCanvas/Plot")!;

    static SceneObject ToolsMenu => Scenes.FindObject("TalkEditorCanvas")!.Child("TalkEditorUI/ToolsMenu")!;

    static SceneObject Panel => Scenes.Find<TalkEditor>()!.panel.Object;

    static PlotAssetMenu Menu => Scenes.Find<TalkEditor>()!.Menu!;

    static List<Pharagraphs> Nodes => Menu.plotParagraphs;

    public void Dispose() => world.Dispose();

    /// <summary>The blocks, their connecting lines and the story data must stay consistent when the author adds and deletes links.</summary>
    [Fact]
    public void LinksDefineOrderOfChoices()
    {
        AddBlocks(5);
        // With these IDs a choice that leads to block n must have the jump 10 + n, so the links 0
        // to 1, 2 and 3 give 11, 12 and 13.
        for (var i = 0; i < 5; i++) Nodes[i].pharagraphsID = 10 + i;
        // Linking passes the background on to a line that has none, such as block 1. Block 2 has
        // the value None, which counts as a selection and must stay.
        Nodes[0].background = "bg_yard_day";
        Nodes[2].background = "None";
        Link(0, 1);
        // A single link is no choice, so its mark stays hidden. The second link makes the marks
        // appear on both lines.
        Assert.False(lineList[0].Child("Option")!.ActiveSelf);
        Link(0, 2);
        Link(0, 3);
        Assert.Equal(["Aicon", "Bicon", "Cicon"], lineList.Select(static line => line.Child("Option")!.Get<Image>()!.Sprite!.Name));
        Assert.True(lineList.TrueForAll(static line => line.Child("Option")!.ActiveSelf));
        Assert.Equal((11, 12, 13, "bg_yard_day", "None"), (Nodes[0].optionAJump, Nodes[0].optionBJump, Nodes[0].optionCJump, Nodes[1].background, Nodes[2].background));

        // The fourth link is refused as soon as it is started, before a target is selected, so the
        // link mode must not begin at all.
        nowRightBtnSelectGameObject = blockList[0];
        AddNewTransition(Plot, Menu);
        AssertError("選項上限為3");
        Assert.False(isMakeTransitioning);
        // The three refused links are the reverse of an existing link, a link from a block to
        // itself, and a second link between the same blocks. None of them may leave a trace in the
        // lists.
        Link(1, 0);
        AssertError("對話流程線不可雙向");
        Link(4, 4);
        AssertError("相同節點不可連線");
        Link(2, 3);
        Link(2, 3);
        AssertError("兩個對話節點已連線");
        AssertLinks((0, 1), (0, 2), (0, 3), (2, 3));

        // Deleting one link deletes all links of the block, because the order of the links defines the choices.
        Nodes[0].optionBID = 7;
        // Block 2 is the second choice of block 0, so block 0 loses all three links, its choice
        // text 7 and its jumps. The link from 2 to 3 goes with the block. The former block 3 moves
        // up to index 2 and keeps its ID 13.
        nowRightBtnSelectGameObject = blockList[2];
        DeleteNode(Menu);
        AssertLinks();
        Assert.Equal((4, 0, 0, 13), (Nodes.Count, Nodes[0].optionBID, Nodes[0].optionAJump, Nodes[2].pharagraphsID));
        Link(0, 2);
        Link(0, 1);
        Link(2, 3);
        // The line with index 1 is the link from 0 to 1, which was made second. The link from 0 to
        // 2 is deleted with it, and only the link of the other block remains.
        nowRightBtnSelectGameObject = lineList[1];
        DeleteTransition(Menu);
        AssertLinks((2, 3));
    }

    /// <summary>A connecting line ends at the nearest side of the block. Its length must be correct at every zoom.</summary>
    [Theory]
    [InlineData(300, 0, "Left")]
    [InlineData(300, -300, "Top")]
    [InlineData(0, -300, "Top")]
    [InlineData(-300, 10, "Right")]
    [InlineData(10, 300, "Bottom")]
    [InlineData(301, 300, "Left")]
    public void ConnectingLineEndsAtNearestSide(float x, float y, string side)
    {
        // Y points up, so a target at -300 lies below and is reached at its top. If both distances
        // are equal, as with 300 and -300, the line ends at the top or bottom. With 301 and 300
        // the horizontal distance is greater, so it ends at the left.
        AddBlocks(2);
        Plot.Transform.LocalScale = new Vector3(2, 2, 1);
        blockList[1].Transform.LocalPosition = blockList[0].Transform.LocalPosition + new Vector3(x, y, 0);
        Link(0, 1);
        var (from, to) = (blockList[0].Transform.Position, blockList[1].Child("TargetPoint/" + side)!.Transform.Position);
        // The positions are measured in the world, but the width belongs to the scaled plot, so
        // the distance is divided by the scale. The line must also lie halfway between both ends.
        Assert.Equal(Vector3.Distance(from, to) / Plot.Transform.WorldScale.X, lineList[0].Rect.Width, 1f);
        Assert.True(Vector3.Distance((from + to) / 2, lineList[0].Transform.Position) < 1);
    }

    [Fact]
    public void ErrorsAreCountedAndMarked()
    {
        AddBlocks(4);
        var node = Nodes[0];
        // A new block already has one fault, because it has no text.
        Assert.Equal(1, ParagraphFaults.Count(node));
        Link(0, 1);
        Link(0, 2);
        Link(0, 3);
        node.gentleID = 5;
        foreach (var place in Places)
        {
            // The fields are found by name, place A giving A_Effect and A_CG_Act, so renaming one
            // of them breaks this loop and not the build.
            node.GetType().GetField(place + "_Effect")!.SetValue(node, "Rain");
            node.GetType().GetField(place + "_CG_Act")!.SetValue(node, Pharagraphs.CG_act.Shake);
        }
        node.talkEvent = Pharagraphs.TalkEvent.EnterBattle;
        Open(0);
        Assert.Equal((13, "numberN"), (ParagraphFaults.Count(node), blockList[0].Child("illegalAmount/Image")!.Get<Image>()!.Sprite!.Name));
        Assert.Equal("對話編號: P", blockList[0].Child("BlockNumber")!.Get<Text>()!.Value);
        string[] marked = ["PharagraphsID/Energy", "PharagraphsID/Arrogant", "Actor_E/Effect", "SelectC", "Actor_C", "Event"];
        Assert.All(marked, static part => Assert.True(Panel.Child(part + "/Error")!.ActiveSelf, part));
        // Gentle has the ID 5 and is not marked, unlike Energy and Arrogant, which are still
        // empty.
        Assert.False(Panel.Child("PharagraphsID/Gentle/Error")!.ActiveSelf);
    }

    /// <summary>Each case contains the values that are entered in the panel one after another, the expected data, and the expected error message.</summary>
    [Theory]
    [InlineData("PharagraphsID/Gentle/InputField=7", "gentleID=7 pharagraphsID=0")]
    [InlineData("PharagraphsID/Gentle/InputField=7 PharagraphsID/General/InputField=12", "gentleID=0 pharagraphsID=12")]
    [InlineData("PharagraphsID/General/InputField=12 PharagraphsID/General/InputField=12a", "pharagraphsID=0", "對話編號必須為數字")]
    [InlineData("Event/ID/InputField=12 Event/ID/InputField=", "eventID=12")]
    [InlineData("SelectB/Jump/InputField=5", "optionBJump=0", "此對話並無連接兩個下一段對話，無法設定轉跳編號")]
    [InlineData("SelectA/Favorability/InputField=- SelectA/Favorability/InputField=-2", "favorabilityA=-2")]
    [InlineData("isLeader/B/BisLeader=on", "BisLeader=True")]
    [InlineData("Background/BBackground/ShowBackground=off", "background=None")]
    [InlineData("Background/BBackground/ShowBackground=off Background/BBackground/ShowBackground=on", "background=")]
    [InlineData("Actor_A/Act/Dropdown=3", "A_CG_Act=Null", "沒有立繪或是為隊長，則無法設定立繪演出")]
    [InlineData("Actor_D/Light=on", "actor=", "無立繪沒辦法成為發話者")]
    [InlineData("Actor_C/InputField=luo-hanting_full Actor_A/InputField=ye-su_full_smile Actor_C/Light=on Actor_A/Light=on", "actor=AC A_CG=ye-su_full_smile")]
    [InlineData("Actor_B/InputField=luo-hanting_full Actor_B/Act/Dropdown=1 Actor_B/ActTime/InputField=1.5 Actor_B/Light=on Actor_B/TeamMateTalk=1",
        "B_CG= B_CG_Act=Null B_Act_Time=0 actor= BteamMateTalk=Leader")]
    [InlineData("Actor_B/InputField=luo-hanting_full Actor_B/Act/Dropdown=5 Actor_B/ActTime/InputField=1.5x", "B_Act_Time=0", "演出時間必須為數字")]
    [InlineData("Actor_A/ActTime/InputField=2", "A_Act_Time=0", "沒有立繪演出，無法設定演出時間")]
    [InlineData("Actor_A/Effect/EffectPos=1", "AEffectPosition=NoEffect", "無特效不可選擇特效位置")]
    [InlineData("Actor_A/Effect/InputField=Rain Actor_A/Effect/EffectPos=1 Actor_A/Effect/InputField=", "A_Effect= AEffectPosition=NoEffect")]
    [InlineData("Actor_B/TeamMateTalk=1 PharagraphsID/General/Words=走吧。", "BteamMateTalk=Leader")]
    [InlineData("Actor_A/TeamMateTalk=1 Actor_D/TeamMateTalk=2 PharagraphsID/General/InputField=3", "AteamMateTalk=NoTeamMate DteamMateTalk=Member1")]
    public void PanelAcceptsValidValuesAndExplainsErrors(string settings, string outcome, string? expectedError = null)
    {
        // The settings are entered in the order in which they are written, because later ones can
        // undo earlier ones: a general ID of 12 sets the gentle ID 7 back to 0. A space separates
        // the settings, so a value cannot contain one. A value may be empty, but there must be
        // exactly one = in each setting.
        AddBlocks(1);
        Open(0);
        foreach (var setting in settings.Split(' '))
        {
            var (path, value) = setting.Split('=') is [var first, var second] ? (first, second) : throw new ArgumentException(setting);
            var control = Panel.Child(path)!;
            if (control.Get<Toggle>() is { } toggle) toggle.IsOn = value == "on";
            else if (control.Get<Dropdown>() is { } choice) choice.Value = int.Parse(value);
            else control.Get<InputField>()!.Value = value;
        }
        // The expected message must be closed first. After that no question may be open, so a case
        // without an expected error also fails if a message appears.
        if (expectedError is not null) AssertError(expectedError);
        Assert.False(Questions.AreOpen);
        // The field is read by its name and written as text, so an enum appears with its name, and
        // null looks the same as an empty string.
        foreach (var expectedValue in outcome.Split(' '))
            Assert.Equal(expectedValue, $"{expectedValue.Split('=')[0]}={typeof(Pharagraphs).GetField(expectedValue.Split('=')[0])!.GetValue(Nodes[0])}");
    }

    [Fact]
    public void HalfTypedFileNamesAreNotSaved()
    {
        AddBlocks(1);
        Open(0);
        Set("Actor_A/InputField", "luo-hanting_full");
        // While the field has the focus, its text may be incomplete, so it is checked only when
        // the field is left. The old picture then returns to both the data and the field.
        TypeAndLeave("Actor_A/InputField", "luo-han");
        AssertError("沒有立繪「luo-han」，維持原來的。");
        Assert.Equal(("luo-hanting_full", "luo-hanting_full"), (Nodes[0].A_CG, Panel.Child("Actor_A/InputField")!.Get<InputField>()!.Value));
        // There was no effect before, so the unknown one leaves the value empty.
        TypeAndLeave("Actor_A/Effect/InputField", "AirMi");
        AssertError("沒有特效「AirMi」。");
        Assert.Equal("", Nodes[0].A_Effect);

        static void TypeAndLeave(string path, string text)
        {
            var field = Panel.Child(path)!.Get<InputField>()!;
            field.Focus();
            field.Value = text;
            field.Leave();
        }
    }

    /// <summary>A change of a text ID must also appear in the choices that lead to the line, and the other way round.</summary>
    [Fact]
    public void TextIdsOfLinesAndChoicesStayEqual()
    {
        // Block 2 is choice A of block 0 and choice B of block 1, because block 1 was linked to 3
        // first. A new ID must reach both choices.
        AddBlocks(4);
        Link(0, 2);
        Link(1, 3);
        Link(1, 2);
        Open(2);
        Set("PharagraphsID/General/InputField", "7");
        Assert.Equal((7, 7), (Nodes[0].optionAJump, Nodes[1].optionBJump));
        Open(0);
        // This goes the other way: the jump of one choice changes the ID of block 2, and from
        // there the choice of block 1.
        Set("SelectA/Jump/InputField", "9");
        Assert.Equal((9, 9, "對話編號: 9"), (Nodes[2].pharagraphsID, Nodes[1].optionBJump, blockList[2].Child("BlockNumber")!.Get<Text>()!.Value));

        // A new text gets an ID automatically, and the name of the speaker.
        Set("PharagraphsID/General/Words", "走吧。");
        Set("Actor_B/InputField", "luo-hanting_full");
        Panel.Child("Actor_B/Light")!.Get<Toggle>()!.IsOn = true;
        // The name of the speaker appears in the panel only after a frame.
        world.Step();
        Assert.Equal(("走吧。", "洛寒汀"), (Panel.Child("PharagraphsID/General/Words")!.Get<InputField>()!.Value, Panel.Child("PharagraphsID/General/Name")!.Get<InputField>()!.Value));
        Assert.True(Nodes[0].pharagraphsID > 0);
    }

    /// <summary>
    /// The first case relies on the real content, where battle 1161 uses the story with this
    /// number. The result is null if nothing uses it.
    /// </summary>
    [Theory]
    [InlineData("1161", "戰鬥 1161")]
    [InlineData("999999", null)]
    public void StoryOfABattleIsNotDeletedWithoutAWarning(string number, string? use) => Assert.Equal(use, StoryFiles.FindUse(number));

    [Fact]
    public void DeletedBlockComesBackWithItsLinks()
    {
        AddBlocks(3);
        Link(0, 1);
        Link(1, 2);
        world.Step();
        // Deleting the middle block removes both links, so undoing it must restore the block, its
        // index and the links on both sides.
        nowRightBtnSelectGameObject = blockList[1];
        DeleteNode(Menu);
        world.Step();
        PressShortcut();
        AssertLinks((0, 1), (1, 2));
        // Shift stays pressed during the next shortcut, which therefore repeats the deletion
        // instead of undoing another step.
        InputFeed.Set(Key.LeftShift, isDown: true);
        PressShortcut();
        Assert.Equal((2, 0), (Nodes.Count, lineList.Count));

        void PressShortcut()
        {
            // The first pass presses both keys and the second releases them. The frames between
            // let the editor see the keys pressed and then released.
            foreach (var isDown in (bool[])[true, false])
            {
                InputFeed.Set(Key.LeftControl, isDown);
                InputFeed.Set(Key.Z, isDown);
                world.Step(2);
            }
        }
    }

    [Fact]
    public void MouseMovesBlocksZoomsAndOpensMenu()
    {
        AddBlocks(2);
        // AddBlocks puts the blocks at x 200 and 600, so this place is free.
        var free = new Vector2(1600, 300);
        InputFeed.MovePointer(free);
        // Twelve steps go further than the zoom allows, so the scale must stop at 0.4.
        for (var i = 0; i < 12; i++)
        {
            InputFeed.Scroll(new Vector2(0, -1));
            world.Step();
        }
        Assert.Equal(0.4f, Plot.Transform.LocalScale.X, 0.01f);

        var place = blockList[1].Transform.Position;
        // At this zoom the block must still follow the pointer by the same distance, and its new
        // place must be stored in the story.
        Drag(Key.MouseLeft, new Vector2(place.X, place.Y), new Vector2(80, -40));
        Assert.True(Vector3.Distance(place + new Vector3(80, -40, 0), blockList[1].Transform.Position) < 1);
        Assert.Equal(PlaceOf(blockList[1]), Nodes[1].TreePosition);

        Click(Key.MouseRight, new Vector2(blockList[1].Transform.Position.X, blockList[1].Transform.Position.Y));
        var menu = ToolsMenu;
        Assert.Equal((true, new Vector2(400, 260)), (menu.ActiveSelf, menu.Rect.Size));
        world.Run(static () => InputFeed.Tap("ToolsMenu/AddTransition"));
        Assert.True(isMakeTransitioning);
        Assert.False(menu.ActiveSelf);
        // A right click on a free place ends the link mode without making a line, and clears the
        // selection.
        Click(Key.MouseRight, free);
        Assert.Equal((false, 0, null), (isMakeTransitioning, lineList.Count, nowRightBtnSelectGameObject));
        Assert.False(menu.ActiveSelf);
    }

    [Fact]
    public void OpeningTheListCancelsNewLink()
    {
        AddBlocks(2);
        // The link is started but gets no target, so the list is opened in the middle of it.
        nowRightBtnSelectGameObject = blockList[0];
        AddNewTransition(Plot, Menu);
        world.Run(static () => InputFeed.Tap("Title/Home"));
        var story = Scenes.FindObject("PlotList/List/Viewport/Content/PlotButton(Clone)")!.Rect.GetScreenCenter();
        Click(Key.MouseRight, story);
        world.Run(static () => InputFeed.Tap("Title/Home"));
        // Only the two blocks may remain in the plot. A third child would be the unfinished line.
        Assert.Equal((false, 2), (isMakeTransitioning, Plot.Transform.Children.Count));
        Assert.False(Scenes.Find<TalkEditor>()!.ui.Child("DeletePlot")!.ActiveSelf);
    }

    void Click(Key key, Vector2 place) => Drag(key, place, Vector2.Zero);

    /// <summary>
    /// Frames run after each change of the pointer or the key, because a press and a release within
    /// the same frame could be missed.
    /// </summary>
    void Drag(Key key, Vector2 place, Vector2 movement)
    {
        InputFeed.MovePointer(place);
        world.Step();
        InputFeed.Set(key, isDown: true);
        world.Step(2);
        InputFeed.MovePointer(place + movement);
        world.Step(2);
        InputFeed.Set(key, isDown: false);
        world.Step(2);
    }

    /// <summary>
    /// Must be called with an empty plot, because the new blocks are found by counting from 0. They
    /// stand 400 apart, at x 200, 600, 1000 and so on, so that they can be clicked separately.
    /// </summary>
    void AddBlocks(int blocks)
    {
        for (var i = 0; i < blocks; i++)
        {
            CreateNewNode(Plot, Menu);
            blockList[i].Transform.Position = new Vector3(200 + 400 * i, 500, 0);
        }
        Assert.Equal(Enumerable.Range(0, blocks), Nodes.Select(static node => node.pharagraphsIndex));
    }

    /// <summary>
    /// The frame after the left selection completes or refuses the link. The mode must end in both
    /// cases, so this also serves for links that are refused, and the caller then checks the
    /// message.
    /// </summary>
    void Link(int from, int to)
    {
        nowRightBtnSelectGameObject = blockList[from];
        AddNewTransition(Plot, Menu);
        nowLeftBtnSelectGameObject = blockList[to];
        world.Step();
        Assert.False(isMakeTransitioning);
    }

    void Open(int block)
    {
        nowRightBtnSelectGameObject = blockList[block];
        ToolsMenu.Child("EditorBlock")!.Get<Button>()!.Click();
        world.Step();
    }

    /// <summary>
    /// The field does not have the focus here, so the value is taken at once, as a finished entry.
    /// </summary>
    void Set(string path, string text) => Panel.Child(path)!.Get<InputField>()!.Value = text;

    /// <summary>
    /// Waits until the sheet has gone, or the next check could read the old message again.
    /// </summary>
    void AssertError(string expectedError) => world.Run(async () =>
    {
        await MainThread.Until(static () => Scenes.FindObject("Sheet/Yes") is not null);
        Assert.Equal(expectedError, Scenes.FindObject("Sheet/Text")!.Get<Text>()!.Value);
        await InputFeed.Tap("Sheet/Yes");
        await MainThread.Until(static () => !Questions.AreOpen);
    });

    /// <summary>Checks the links in the story data and in the connecting lines.</summary>
    static void AssertLinks(params (int From, int To)[] links)
    {
        // The links must be passed in the order of their blocks and, within a block, of its
        // choices, because this comparison does not sort them.
        Assert.Equal(links, Nodes.SelectMany(static (node, i) => node.childNodeIndex.Select(child => (i, child))));
        // The same links are seen from their targets: with (0, 3) and (2, 3), block 3 must have
        // the parents 0 and 2.
        Assert.Equal(links.OrderBy(static link => link.To), Nodes.SelectMany(static (node, i) => node.parentNodeIndex.Order().Select(parent => (parent, i))).OrderBy(static link => link.i));
        // The lines on the screen may be in any order, so both sides are sorted. The first block
        // of a pair is where the link starts.
        Assert.Equal(links.Order(), lineConnectBlock.Select(static ends => (blockList.IndexOf(ends[0]), blockList.IndexOf(ends[1]))).Order());
        Assert.Equal((links.Length, Nodes.Count), (lineList.Count, blockList.Count));
    }
}
