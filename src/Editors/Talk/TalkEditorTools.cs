using RTE;

namespace Kelto.Editors;

/// <summary>
/// The graph of the open story: a block for each paragraph, and lines between them. All changes of the graph are made here,
/// so that blocks, lines and paragraphs always have matching indices.
/// </summary>
public static partial class TalkEditorTools
{
    const int MostLinks = 3;
    const string Title = "系統訊息", Label = "對話編號: ";

    public static readonly string BG_PAHT = "aa/UI/0006/", CG_PATH = "aa/UI/0051/";
    public static readonly string BLOCK_PATH = "RTE/TalkEditor/Prefab/Block.prefab", LINE_PATH = "RTE/TalkEditor/Prefab/Line.prefab";

    /// <summary>Text before the story number on the buttons of the story list.</summary>
    public const string PlotLabel = "劇情編號: ";

    /// <summary>Object of the last right click: a block, a line or a button of the story list; null if there is none.</summary>
    public static SceneObject? nowRightBtnSelectGameObject;

    /// <summary>Target block of the link that the author is drawing; null until it is selected.</summary>
    public static SceneObject? nowLeftBtnSelectGameObject;

    public static bool isMakeTransitioning, isEditorBlock;
    public static SceneObject? newLine, infoMenu;

    /// <summary>Blocks of the graph. Each shows one line of the story, and they have the same order as the lines.</summary>
    public static List<SceneObject> blockList = [];

    public static List<SceneObject> lineList = [];

    /// <summary>The two blocks that each drawn line connects, start first, in the order of <see cref="lineList"/>.</summary>
    public static List<SceneObject[]> lineConnectBlock = [];

    /// <summary>
    /// Preloaded templates and sprites of the graph, by path. It stays empty in a released game, which does not contain the editors' source files.
    /// </summary>
    static readonly Dictionary<string, object> stock = [];

    static TalkEditorTools() => Loop.Restarted += static () =>
    {
        Clear();
        stock.Clear();
    };

    /// <summary>Loads the templates and sprites of blocks and lines. Blocks and lines cannot be created before.</summary>
    public static async Task LoadStock()
    {
        string[] badges = [.. Enumerable.Range(1, 10).Select(BadgeOf)];
        await Task.WhenAll([Load<SceneObject>(BLOCK_PATH), Load<SceneObject>(LINE_PATH), .. optionIcons.Concat(badges).Append(NoCGPicture).Append(NoBackgroundPicture).Select(Load<Sprite>)]);

        static async Task Load<T>(string path) where T : class
        {
            if (await RunTimeEditor.LoadAsset<T>(path) is { } found) stock[path] = found;
        }
    }

    /// <summary>Clears the lists of the graph. The caller destroys the objects.</summary>
    public static void Clear()
    {
        (nowRightBtnSelectGameObject, nowLeftBtnSelectGameObject, newLine, isMakeTransitioning, isEditorBlock) = (null, null, null, false, false);
        blockList.Clear();
        lineList.Clear();
        lineConnectBlock.Clear();
    }

    public static void CreateNewNode(SceneObject plot, PlotAssetMenu plotAssetMenu)
    {
        if (MakeBlock(plot) is not { } block) return;
        block.Transform.Position = new Vector3(Input.Pointer, 0);
        plotAssetMenu.plotParagraphs.Add(new Pharagraphs { TreePosition = PlaceOf(block), pharagraphsIndex = blockList.Count - 1 });
    }

    /// <summary>Creates a block and adds it to the list; returns null if the template is not loaded.</summary>
    public static SceneObject? MakeBlock(SceneObject plot)
    {
        if (Stock<SceneObject>(BLOCK_PATH) is not { } template) return null;
        var block = template.Copy(plot);
        blockList.Add(block);
        return block;
    }

    /// <summary>Returns the position of a block in the graph, which does not depend on scrolling and zoom.</summary>
    public static Vector2 PlaceOf(SceneObject block) => new(block.Transform.LocalPosition.X, block.Transform.LocalPosition.Y);

    /// <summary>Returns the index of the selected block; -1 if no block is selected.</summary>
    public static int GetRightBtnGameObjectIndex() => nowRightBtnSelectGameObject.OrNull() is { } chosen ? blockList.IndexOf(chosen) : -1;

    public static void DeleteNode(PlotAssetMenu plotAssetMenu)
    {
        var i = GetRightBtnGameObjectIndex();
        if (i < 0) return;
        var (nodes, block) = (plotAssetMenu.plotParagraphs, blockList[i]);
        foreach (var child in nodes[i].childNodeIndex) nodes[child].parentNodeIndex.Remove(i);
        RemoveLines(ends => ends[0] == block);
        // The first link of a paragraph belongs to option A, the second to option B, and so on. If one link is removed, the others would belong to wrong
        // options, so all of them are removed.
        foreach (var parent in nodes[i].parentNodeIndex.ToArray()) ClearLinks(nodes, parent);

        nodes.RemoveAt(i);
        blockList.RemoveAt(i);
        block.DestroyNow();
        nowRightBtnSelectGameObject = null;
        foreach (var (index, node) in nodes.Index())
        {
            node.pharagraphsIndex = index;
            CloseGap(node.parentNodeIndex, i);
            CloseGap(node.childNodeIndex, i);
        }
    }

    /// <summary>Deletes the selected story after a question. If the story has a draft and a complete version, only the draft is deleted.</summary>
    /// <param name="deleted">Called with the number of the story after the file was deleted.</param>
    public static void DeletePlot(SceneObject deleteMenu, Action<int>? deleted = null)
    {
        if (nowRightBtnSelectGameObject.OrNull() is not { } button) return;
        var name = button.Child("Text")!.Get<Text>()!.Value.Replace(PlotLabel, "");
        var (story, draft) = (SourceText.Open(StoryFiles.PathOf(name)), SourceText.Open(StoryFiles.DraftOf(name)));
        if ((draft ?? story) is not { } file) return;
        var use = file == story && StoryFiles.FindUse(name) is { } title ? $"\n遊戲裡的「{title}」還在用它，刪掉之後玩家就看不到了。" : "";
        SystemMessage(Title, $"確定要刪除{(draft is null || story is null ? "劇情" : "草稿")}: {name}?{use}", 2, () => Delete().Forget(), Leave);

        async Task Delete()
        {
            Leave();
            if (!await file.Delete()) return;
            button.OrNull()?.DestroyNow();
            deleted?.Invoke(int.Parse(name));
        }

        void Leave()
        {
            nowRightBtnSelectGameObject = null;
            deleteMenu.ActiveSelf = false;
        }
    }

    /// <summary>Shows a message with one or two buttons. Enter does not confirm a message with two buttons, because it can lose work. Another number shows nothing.</summary>
    public static void SystemMessage(string title, string content, int buttonAmount, Action? Comfirm = null, Action? Cancel = null)
    {
        if (buttonAmount is 1 or 2) Show().Forget();

        async Task Show()
        {
            var isMeant = true;
            if (buttonAmount == 2) isMeant = await Questions.Ask(title, content, losesWork: true);
            else await Questions.Tell(title, content);
            (isMeant ? Comfirm : Cancel)?.Invoke();
        }
    }

    public static void Update(SceneObject plot, SceneObject infoMenu, PlotAssetMenu plotAssetMenu)
    {
        if (isMakeTransitioning)
        {
            if (nowLeftBtnSelectGameObject.OrNull() is not null)
            {
                SetTransitionToBlock(plotAssetMenu);
                isMakeTransitioning = false;
            }
            else TransitionLineAdjust(new Vector3(Input.Pointer, 0), nowRightBtnSelectGameObject!, newLine!);
        }
        if (isEditorBlock) PlacePanel(plot, infoMenu);
        CheckIllegalAmount(plotAssetMenu);
        CheckIDType(plotAssetMenu);
        if (infoMenu.ActiveSelf && GetRightBtnGameObjectIndex() is >= 0 and var chosen) CheckError(infoMenu, plotAssetMenu.plotParagraphs[chosen]);
    }

    /// <summary>Lets the author select a full-body picture, because stories show no others. Returns its path; null if the author cancels.</summary>
    public static async Task<string?> ChooseCG()
        => RunTimeEditor.GetFilePaths(CG_PATH, "*_full.png", SearchScope.Recursive, withExtension: true) is { } pictures
            ? await Questions.Choose("選擇角色立繪檔案", pictures, AssetFolders.FromRoot(CG_PATH)) : null;

    static T? Stock<T>(string path) where T : class => stock.GetValueOrDefault(path) as T;

    static void CloseGap(List<int> links, int gone)
    {
        for (var k = 0; k < links.Count; k++)
            if (links[k] >= gone) links[k]--;
    }
}
