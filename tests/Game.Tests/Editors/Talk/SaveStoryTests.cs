/*
 * Plays an author's whole session with the story tool, and then checks that the shipped tools
 * refuse to change anything. The long test uses one world and one bench. Each step starts from the
 * files, blocks and open story that the step before left, so the order is fixed. It leads from a
 * draft to a complete story, then through typing after a shortcut, a deleted draft, changes made
 * in the file, and a deleted story. Input goes partly through taps and keys, and partly through
 * the selection fields of TalkEditorTools, which take effect with the next click or frame.
 */
using Kelto.Editors;

namespace Kelto.Tests;

public class SaveStoryTests
{
    /// <summary>Writes a story with the tool. It must be saved as a text file, and the running game must be able to play it.</summary>
    [Fact]
    public void NewStoryIsSavedAndPlayable()
    {
        // The bench is declared later, so it is disposed first, while the world still exists.
        using var world = new World();
        var content = Path.GetFullPath(Path.Combine(Content.FindShippedFolder(), "../../content"));
        using var bench = new Workbench([.. Workbench.FindTemplates("talk")]);
        // The real names would need all pictures and sounds.
        bench.Write("story/names.txt", "[places]\n無 None\n");
        // Story 101 gives the list an entry, which the wait for PlotButton(Clone) below needs. Its
        // place 無 must be defined in names.txt.
        bench.Write("story/101.txt", "101 霧\n\n@景 無\n：霧裡有人。\n");
        // Rows are dropped whole, so each reference must stand on a row of its own in the scene
        // file, or the rest would no longer be valid XML.
        var scene = File.ReadAllLines(Path.Combine(content, "scenes/TalkEditor.xml")).Where(static row => !row.Contains("GameAssetReference"));
        bench.Write("scenes/TalkEditor.xml", string.Join('\n', scene));
        world.Run(async () =>
        {
            Assert.Empty(await ContentSources.TakeUp());
            await Scenes.Open("TalkEditor");
            await MainThread.Until(static () => Scenes.FindObject("PlotList/List/Viewport/Content/PlotButton(Clone)") is not null);
            await InputFeed.Tap("Buttons/New");
            await MainThread.Until(static () => Scenes.Find<StoryNaming>() is not null);
            // The number becomes part of the names 200.draft, 200.txt and TalkPlot_200.asset that
            // are checked below.
            Field("Sheet/Number").Value = "200";
            Field("Sheet/Name").Value = "桌子";
            await InputFeed.Tap("Sheet/Yes");
            await MainThread.NextFrame();

            var editor = Scenes.Find<TalkEditor>()!;
            var (plot, panel) = (Scenes.FindObject("TalkEditorCanvas/Plot")!, editor.panel.Object);
            for (var i = 0; i < 5; i++) TalkEditorTools.CreateNewNode(plot, editor.Menu!);
            foreach (var (from, to) in new[] { (0, 1), (0, 2), (1, 3), (2, 4), (3, 4) })
            {
                // AddNewTransition starts at the right-clicked block, and the frame after the left
                // selection completes the link. Without that frame the next pass would begin while
                // this link is still open.
                TalkEditorTools.nowRightBtnSelectGameObject = TalkEditorTools.blockList[from];
                TalkEditorTools.AddNewTransition(plot, editor.Menu!);
                TalkEditorTools.nowLeftBtnSelectGameObject = TalkEditorTools.blockList[to];
                await MainThread.NextFrame();
            }
            foreach (var (i, text) in new[] { "霧裡有一張桌子。", "坐嗎？", "站著也行。", "椅子嘆了一口氣。", "走吧。" }.Index())
            {
                // The click on EditorBlock makes the panel show the selected block, so text i
                // lands in block i.
                TalkEditorTools.nowRightBtnSelectGameObject = TalkEditorTools.blockList[i];
                Scenes.FindObject("TalkEditorCanvas")!.Child("TalkEditorUI/ToolsMenu/EditorBlock")!.Get<Button>()!.Click();
                panel.Child("PharagraphsID/General/Words")!.Get<InputField>()!.Value = text;
            }
            // The choices have no texts yet, so the story is saved as a draft.
            var leaving = editor.MayLeave();
            Assert.True(await editor.Save());
            // MayLeave was started without awaiting it, because it finishes only when this tap
            // answers its question. After No it returns false, although the draft is already
            // saved.
            await InputFeed.Tap("Sheet/No");
            Assert.False(await leaving);
            Assert.Contains("200.draft", bench.Files);
            Assert.DoesNotContain("200.txt", bench.Files);

            TalkEditorTools.nowRightBtnSelectGameObject = TalkEditorTools.blockList[0];
            Scenes.FindObject("TalkEditorCanvas")!.Child("TalkEditorUI/ToolsMenu/EditorBlock")!.Get<Button>()!.Click();
            panel.Child("SelectA/Words")!.Get<InputField>()!.Value = "坐";
            panel.Child("SelectB/Words")!.Get<InputField>()!.Value = "不坐";
            panel.Child("Background/BBackground/ShowBackground")!.Get<Toggle>()!.IsOn = false;
            Assert.True(editor.HasChanges);
            Assert.True(await editor.Save());
            Assert.False(editor.HasChanges);
            Assert.DoesNotContain("200.draft", bench.Files);

            var savedStory = (await Assets.Load<PlotAssetMenu>("TalkPlot_200.asset"))!;
            // Saving numbers the lines in the order of the text. Block 3 follows the first choice
            // and is written before block 2, so the blocks 0, 1, 3, 2, 4 become 0 to 4, and the
            // choices of block 0 are read back as [1, 3].
            Assert.Equal([[1, 3], [2], [4], [4], []], savedStory.plotParagraphs.Select(static node => node.childNodeIndex.ToArray()));
            Assert.True(savedStory.plotParagraphs[0].optionBID > 0);
            // Rows with @ commands are left out, so that only the words and the indentation of the
            // choices are compared. The last empty entry comes from the newline at the end.
            var rows = bench.Read("story/200.txt").Split('\n').Where(static row => !row.TrimStart().StartsWith('@'));
            Assert.Equal(["200 桌子", "", "：霧裡有一張桌子。", "- 坐", "  ：坐嗎？", "  ：椅子嘆了一口氣。", "- 不坐", "  ：站著也行。", "：走吧。", ""], rows);

            // After Ctrl + S, the author continues to type in the same field.
            var words = panel.Child("SelectB/Words")!.Get<InputField>()!;
            // The first typed character replaces 不坐, and the second must be appended to give 走開.
            // That fails if saving takes the focus away or selects the text again.
            words.Focus();
            InputFeed.Type("走");
            InputFeed.Set(Key.LeftControl, isDown: true);
            InputFeed.Set(Key.S, isDown: true);
            InputFeed.Set(Key.S, isDown: false);
            InputFeed.Set(Key.LeftControl, isDown: false);
            await MainThread.Until(() => bench.Read("story/200.txt").Contains("- 走") && words.IsFocused);
            InputFeed.Type("開");
            await MainThread.Until(() => words.Value == "走開");

            // An error makes the story a draft again. After the draft was deleted, the complete version is open.
            words.Value = "";
            Assert.True(await editor.Save());
            Assert.Contains("200.draft", bench.Files);
            await InputFeed.Tap("Title/Home");
            await Delete();
            // The ID is above 0 again only when 200.txt, which still has the choice 走, is open
            // instead of the draft with the empty choice.
            await MainThread.Until(() => editor.Menu!.plotParagraphs[0].optionBID > 0);
            Assert.DoesNotContain("200.draft", bench.Files);
            await InputFeed.Tap("Title/Home");

            // The editor shows a change that was made in the file, but never replaces the author's unsaved changes with it.
            bench.Write("story/200.txt", bench.Read("story/200.txt").Replace("坐嗎？", "站嗎？"));
            await InputFeed.Tap("Title/Home");
            editor.TakeUpContent();
            await MainThread.Until(static () => TalkEditorTools.blockList[1].Get<PlotBlock>()!.words.Value == "站嗎？");
            TalkEditorTools.nowRightBtnSelectGameObject = TalkEditorTools.blockList[1];
            Scenes.FindObject("TalkEditorCanvas")!.Child("TalkEditorUI/ToolsMenu/EditorBlock")!.Get<Button>()!.Click();
            bench.Write("story/200.txt", bench.Read("story/200.txt").Replace("站嗎？", "跳嗎？"));
            editor.TakeUpContent();
            var edited = panel.Child("PharagraphsID/General/Words")!.Get<InputField>()!;
            await MainThread.Until(() => edited.Value == "跳嗎？");
            edited.Value = "站嗎？";
            Assert.True(await editor.Save());
            // This change exists only in memory, so taking up the file now would lose it.
            editor.Menu!.plotParagraphs[0].screenShake = true;
            bench.Write("story/200.txt", bench.Read("story/200.txt").Replace("站嗎？", "躺嗎？"));
            editor.TakeUpContent();
            // Nothing should change here, so there is no state to wait for. Two frames give a
            // wrong replacement the time to appear.
            await MainThread.NextFrame();
            await MainThread.NextFrame();
            Assert.Equal("站嗎？", TalkEditorTools.blockList[1].Get<PlotBlock>()!.words.Value);
            var saveTask = editor.Save();
            // Save waits for an answer, because the file has changed in the meantime. No keeps the
            // text of the file, and Save returns false.
            await InputFeed.Tap("Sheet/No");
            Assert.False(await saveTask);
            Assert.Contains("躺嗎？", bench.Read("story/200.txt"));

            // A story that was deleted in the list is also removed from the game.
            await InputFeed.Tap("Title/Home");
            await Delete();
            await MainThread.Until(() => editor.Menu is null);
            Assert.False(Assets.Has<PlotAssetMenu>("TalkPlot_200.asset"));
            Assert.DoesNotContain("200.txt", bench.Files);
        });

        static async Task Delete()
        {
            // The last entry of the list is story 200, which stands after 101. The click only
            // opens a question, and Yes deletes the story.
            TalkEditorTools.nowRightBtnSelectGameObject = Scenes.FindObject("PlotList/List/Viewport/Content")!.Transform.Children[^1].Object;
            Scenes.FindObject("TalkEditorCanvas")!.Child("TalkEditorUI/DeletePlot/Delete")!.Get<Button>()!.Click();
            await InputFeed.Tap("Sheet/Yes");
        }

        static InputField Field(string path) => Scenes.FindObject(path)!.Get<InputField>()!;
    }

    /// <summary>The released game contains no source files. The tools open, but no button changes anything.</summary>
    [Theory]
    [InlineData("TalkEditor", "Buttons/New", "Sheet/Yes", "Buttons/Save")]
    [InlineData("TalkPicture", "ChangePosition/APos", "ToolsList/Open", "ToolsList/SaveButton")]
    [InlineData("ArenaEditor", "Things/Add", "Battle/Camera", "View/Solids")]
    [InlineData("WeaponEditor", "View/Turns", "View/TurnsLeft")]
    public void ToolsChangeNothingInReleasedGame(string scene, params string[] taps)
    {
        using var world = new World();
        world.Open(scene);
        world.Run(async () =>
        {
            // The scene attaches its handlers some time after it opens. A tap before that would do
            // nothing, and the test would prove nothing.
            await MainThread.Until(() => Scenes.FindObject(taps[0]) is { } first && (first.Get<Button>()?.Clicked is not null || first.Get<Toggle>()?.Changed is not null));
            foreach (var tap in taps) await InputFeed.Tap(tap);
            Assert.False(await Scenes.Find<Tool>()!.Save());
        });
        Assert.All(world.TakeErrors(), static error => Assert.StartsWith("請在", error));
    }
}
