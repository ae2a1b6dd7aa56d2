using Kelto.Editors.Plots;

namespace Kelto.Editors;

public sealed partial class TalkEditor
{
    const string MessageTitle = "系統訊息";

    /// <summary>Files of the open story by path, as they were when it was opened. Saving compares them to detect changes by other authors.</summary>
    readonly Dictionary<string, SourceText> files = [];

    [Authored] public SceneObject list = null!;
    [Authored] public InputField search = null!;
    [Authored] public Toggle row = null!;
    [Authored] public Button rename = null!;
    [Authored] public Button saveAs = null!;
    [Authored] public Button create = null!;
    [Authored] public Button read = null!;
    [Authored] public SceneObject canvas = null!;

    readonly List<SceneObject> buttons = [];

    /// <summary>Number for a new story: one higher than all existing ones.</summary>
    static int NextNumber => StoryFiles.All.LastOrDefault() + 1;

    void InitFiles()
    {
        home.Clicked = () => ShowList(!list.ActiveSelf || Menu is null);
        create.Clicked = () => WriteNew().Forget();
        read.Clicked = () => Read().Forget();
        saveAs.Clicked = () => SaveAs().Forget();
        rename.Clicked = () => Rename().Forget();
        search.Changed = _ => FillList();
    }

    /// <summary>Shows or hides the list of stories. It covers the graph, which does not react to the mouse during this time.</summary>
    void ShowList(bool isShown)
    {
        ClosePanel();
        mouse.LetGo();
        if (isShown) FillList();
        list.ActiveSelf = isShown;
    }

    void FillList()
    {
        foreach (var button in buttons) button.OrNull()?.DestroyNow();
        buttons.Clear();
        foreach (var number in StoryFiles.All)
        {
            var draft = SourceText.Open(StoryFiles.DraftOf(number));
            var heading = (draft ?? SourceText.Open(StoryFiles.PathOf(number)))!.Text.Split('\n')[0].Trim();
            if (!heading.Contains(search.Value)) continue;
            var button = row.Object.Copy(row.Object.Parent);
            button.ActiveSelf = true;
            button.Child("Text")!.Get<Text>()!.Value = TalkEditorTools.PlotLabel + number;
            button.Child("Note")!.Get<Text>()!.Value = (draft is null ? "" : "草稿 ") + heading[Math.Min(heading.Length, $"{number}".Length)..].Trim();
            var toggle = button.Get<Toggle>()!;
            toggle.SetQuietly(number == Menu?.plotNumber);
            toggle.Changed = _ => OpenOther(number).Forget();
            buttons.Add(button);
        }
    }

    async Task OpenOther(int number)
    {
        if (number == Menu?.plotNumber) Renew();
        else if (await MayLeave()) Open(number);
        ShowList(Menu is null);
    }

    void Open(int number)
    {
        files.Clear();
        var told = Keep(StoryFiles.PathOf(number));
        if ((Keep(StoryFiles.DraftOf(number)) ?? told) is not { } file) return;
        Begin(MakeStory(number, file.Text));

        SourceText? Keep(string path) => SourceText.Open(path) is { } found ? files[path] = found : null;
    }

    /// <summary>Shows a story that the author has opened or created.</summary>
    void Begin(Story opened)
    {
        ForgetSteps();
        saved = opened.Text;
        Show(opened);
    }

    protected override void OnContentRenewed()
    {
        TalkContentPreset.Instance.InitializeAsync().Forget();
        if (list.ActiveSelf) FillList();
        Renew();
    }

    /// <summary>Reloads the open story if its file was changed elsewhere, unless the author has unsaved changes. An open panel shows the same line again.</summary>
    void Renew()
    {
        if (Menu is not { } menu || HasChanges || saved is not { } text) return;
        if ((SourceText.Open(StoryFiles.DraftOf(menu.plotNumber)) ?? SourceText.Open(StoryFiles.PathOf(menu.plotNumber)))?.Text is not { } now || now == text) return;
        var edited = TalkEditorTools.isEditorBlock ? menu.plotParagraphs[TalkEditorTools.GetRightBtnGameObjectIndex()].pharagraphsID : 0;
        Open(menu.plotNumber);
        if (edited == 0 || Menu!.plotParagraphs.FindIndex(node => node.pharagraphsID == edited) is not (>= 0 and var index)) return;
        TalkEditorTools.nowRightBtnSelectGameObject = TalkEditorTools.blockList[index];
        OpenPanel();
    }

    Story MakeStory(int number, string? text)
    {
        names = new Names(SourceText.Open(StoryFiles.Names)?.Text ?? "", static (_, _) => { })
        {
            HasBackground = static key => Assets.Has<Sprite>(key) || Assets.Has<SceneObject>(key + ".prefab"),
        };
        return new Story(number, text, names, FindElsewhere);
    }

    /// <summary>Returns a text from the game's text table; null if the number is not used.</summary>
    static Words? FindElsewhere(int number)
        => TalkContentPreset.Instance.Find(number) is { } row ? Words.OfTable(row.writtenActorName, row.writtenContent) : null;

    /// <summary>Shows a story as a graph: a block for each line of the story, and links between the blocks.</summary>
    void Show(Story opened)
    {
        Clear();
        (story, form.story, form.plotAssetMenu) = (opened, opened, opened.Plot.Menu);
        list.ActiveSelf = false;

        if (Menu!.plotParagraphs is [{ background: not ("" or TalkEditorTools.NoBackground) and var place }, ..])
            TalkEditorTools.ShowPicture(canvas, "Ground", TalkEditorTools.FindBackgroundPicture(place));
        (plot.Transform.LocalPosition, plot.Transform.LocalScale) = views.GetValueOrDefault(Menu.plotNumber, (start, Vector3.One));
        var nodes = Menu.plotParagraphs;
        foreach (var node in nodes)
        {
            if (TalkEditorTools.MakeBlock(plot) is not { } block) return;
            block.Transform.LocalPosition = new Vector3(node.TreePosition, 0);
            TalkEditorTools.SetLabel(block, node.pharagraphsID);
        }
        foreach (var (i, node) in nodes.Index())
            foreach (var (k, child) in node.childNodeIndex.Index())
            {
                if (TalkEditorTools.MakeLine(plot, k) is not { } line) return;
                TalkEditorTools.Connect(TalkEditorTools.blockList[i], TalkEditorTools.blockList[child], line);
                if (k == 0 && (node.childNodeIndex.Count > 1 || node.optionAID != 0)) TalkEditorTools.ShowOption(line, 0);
            }
        ShowContent();
    }

    /// <summary>After the open story was deleted, shows its last complete version. If there is none, no story is open.</summary>
    void OnDeleted(int number)
    {
        if (number == Menu?.plotNumber)
        {
            if (SourceText.Open(StoryFiles.PathOf(number)) is null) Close();
            else Open(number);
        }
        ShowList(true);
    }

    void Close()
    {
        Clear();
        files.Clear();
        (story, form.story, saved) = (null, null, null);
        canvas.Child("Ground")!.Get<Image>()!.Sprite = null;
    }

    /// <summary>Removes the graph of the open story.</summary>
    void Clear()
    {
        ClosePanel();
        mouse.LetGo();
        KeepView();
        foreach (var child in plot.Transform.Children.ToArray()) child.Object.DestroyNow();
        TalkEditorTools.Clear();
    }

    void KeepView()
    {
        if (Menu is not null) views[Menu.plotNumber] = (plot.Transform.LocalPosition, plot.Transform.LocalScale);
    }

    async Task WriteNew()
    {
        if (!await MayLeave() || await AskName("新劇情", NextNumber, "") is not { } name) return;
        var made = MakeStory(name.Number, null);
        made.Plot.Menu.plotTitleID = made.Plot.Say(new Words("", name.Title));
        Begin(made);
    }

    async Task Rename()
    {
        if (Menu is { } menu && await AskName("標題", menu.plotNumber, story!.Find(menu.plotTitleID)?.Text ?? "", keepsNumber: true) is { } name)
            menu.plotTitleID = story.Rewrite(menu.plotTitleID, new Words("", name.Title));
    }

    async Task SaveAs()
    {
        if (Menu is not { } menu || await AskName("另存", NextNumber, story!.Find(menu.plotTitleID)?.Text ?? "") is not { } name) return;
        var (number, title) = (menu.plotNumber, menu.plotTitleID);
        (menu.plotNumber, menu.plotTitleID) = (name.Number, story.Rewrite(0, new Words("", name.Title)));
        // The texts for undo contain the old story number, so undo is no longer possible.
        if (await Save()) ForgetSteps();
        else (menu.plotNumber, menu.plotTitleID) = (number, title);
    }

    /// <summary>
    /// Saves the open story. If it has errors, it becomes a draft, which the game ignores. The author can change nothing until the story is saved.
    /// </summary>
    public override async Task<bool> Save()
    {
        // Save even while a dialog asks the author about the changes, because the operating system can end the game during this time.
        if (story is null || IsBusy) return false;
        InputField.Focused.OrNull()?.Leave();
        return await Cover(() => Store(story));
    }

    async Task<bool> Store(Story story)
    {
        var (number, text) = (story.Plot.Menu.plotNumber, story.Write(out var order));
        var faults = new Story(number, text, names, FindElsewhere).Faults;
        if (story.FindLost(text, order) is { } lost)
        {
            // A forbidden character in one line can make other lines unreadable, too. Show the message at the line that contains the character.
            var nodes = story.Plot.Menu.plotParagraphs;
            var node = nodes.Find(node => FindReason(node) is not null) ?? nodes[lost];
            await Questions.Tell("沒有儲存", $"對話編號 {node.pharagraphsID}「{story.Find(node.pharagraphsID)?.Text}」沒辦法寫進檔案。\n{FindReason(node) ?? faults.Select(static fault => fault.Fault).FirstOrDefault()}");
            return false;
        }
        var (path, draft) = (StoryFiles.PathOf(number), StoryFiles.DraftOf(number));
        List<(SourceText, string?)> changes = [(OpenAs(faults.Count > 0 ? draft : path), text)];
        if (faults.Count == 0 && SourceText.Open(draft) is { } old) changes.Add((files.GetValueOrDefault(draft, old), null));
        if (SourceText.Open(StoryFiles.Names) is { } words && names.AddTo(words.Text) is var known && known != words.Text)
            changes.Add((words, known));
        if (!await SourceText.StoreAll([.. changes])) return false;
        if (!IsRunning) return true;
        // Saving can change the order of the lines and the numbers of the texts, so show the story again as it was saved.
        saved = text;
        ShowAgain(MakeStory(number, text), order);
        foot.Say(faults.Count > 0 ? "存成草稿，遊戲先講上一版" : "已儲存");
        return true;

        string? FindReason(Pharagraphs node) => story.FindUnwritableName(node) is { } name ? $"名稱「{name}」裡不能有空白或 @ ： ／ （ ）。請改掉。"
            : story.FindUnwritableOption(node) is { } option ? $"選項「{option}」裡不能有 @情。好感度請填在選項右邊的格子。" : null;
    }

    SourceText OpenAs(string path) => files.TryGetValue(path, out var known) ? known : files[path] = SourceText.New(path);

    /// <summary>Saves the story and plays it as the game does.</summary>
    async Task Read()
    {
        if (story is null || HasChanges && !await Save()) return;
        if (story.Faults.Count > 0)
        {
            await Questions.Tell(MessageTitle, "這個劇情還有要改的地方，遊戲講不了。");
            return;
        }
        await Task.WhenAll(TalkContentPreset.Instance.InitializeAsync(), SabrelPreset.Instance.InitializeAsync());
        canvas.ActiveSelf = false;
        await TalkSingletonManager.Instance!.PlayPlot(Menu!.plotNumber, () => canvas.ActiveSelf = true, bPlayOriBGM: false);
    }

    /// <summary>Shows another version of the open story. The panel stays open if <paramref name="order"/> contains its line.</summary>
    /// <param name="order">For each line of the new version, its index in the previous version.</param>
    void ShowAgain(Story again, List<int> order)
    {
        var chosen = order.IndexOf(TalkEditorTools.GetRightBtnGameObjectIndex());
        var isOpen = TalkEditorTools.isEditorBlock;
        Show(again);
        if (!isOpen || chosen < 0) return;
        TalkEditorTools.nowRightBtnSelectGameObject = TalkEditorTools.blockList[chosen];
        OpenPanel();
    }

    /// <summary>Asks for the number and title of a story. Returns null if the author cancels.</summary>
    static Task<StoryName?> AskName(string heading, int number, string title, bool keepsNumber = false)
        => Questions.Once<StoryNaming, StoryName>(heading, "StoryNaming.prefab", panel => panel.Ask(heading, new StoryName(number, title), keepsNumber));
}
