using System.Text.RegularExpressions;
using Kelto.Editors.Plots;

namespace Kelto.Editors;

/// <summary>
/// The story editor. It opens and saves stories, and updates the graph, the mouse control and the panel in each frame.
/// A story with errors is saved as a draft.
/// </summary>
public sealed partial class TalkEditor : Tool
{
    const float BarHeight = 48, FootHeight = 30;

    /// <summary>Position of the first line when a story is opened for the first time, in drawing units from the centre of the screen.</summary>
    static readonly Vector3 start = new(-740, 400, 0);

    /// <summary>Last position and zoom of the graph, by story number.</summary>
    readonly Dictionary<int, (Vector3 Position, Vector3 Scale)> views = [];

    readonly MouseController mouse = new();
    readonly InfoMenuFunction form = new();
    Vector3 panelShift;
    Names names = null!;
    Story? story;

    /// <summary>Text of the story's file when it was opened or saved; null for a new story.</summary>
    string? saved;

    /// <summary>Text of the story's file with all changes. <see cref="HasChanges"/> updates it in each frame.</summary>
    string? written;

    [Authored] public SceneObject plot = null!;
    [Authored] public SceneObject ui = null!;
    [Authored] public PlotPanel panel = null!;
    [Authored] public Button home = null!;
    [Authored] public Text key = null!;
    [Authored] public Text title = null!;
    [Authored] public Text zoom = null!;

    public PlotAssetMenu? Menu => story?.Plot.Menu;

    public override bool HasChanges
    {
        get
        {
            written = story?.Write(out _);
            return IsChanged;
        }
    }

    /// <summary>Result of the last call of <see cref="HasChanges"/>, which is too slow to be calculated twice in each frame.</summary>
    bool IsChanged => Menu is { } menu && (menu.plotParagraphs.Count > 0 || saved is not null) && written != saved;

    bool IsAsked => IsBusy || Questions.AreOpen || TalkSingletonManager.Instance is { IsTalking: true };

    protected override void OnStarted() => Prepare().Forget();

    protected override void OnUpdate()
    {
        ShowState();
        if (IsAsked) return;
        base.OnUpdate();
        // Without an open story, there is nothing to save, even if the author is typing in the search field.
        save!.Interactable &= Menu is not null;
        if (list.ActiveSelf)
        {
            mouse.DeletePlotMenu();
            mouse.CancelDelete();
        }
        else if (Menu is { } menu)
        {
            var (before, scale) = (plot.Transform.ToLocal(new Vector3(Input.Pointer, 0)), plot.Transform.LocalScale);
            mouse.MouseControl(menu, ClosePanel);
            // Zooming does not move the point below the pointer.
            if (plot.Transform.LocalScale != scale) plot.Transform.Position += new Vector3(Input.Pointer, 0) - plot.Transform.ToWorld(before);
            if (Input.WasPressed(Key.F) && !TalkEditorTools.isEditorBlock) ShowFirstLine(menu);
            TalkEditorTools.Update(plot, panel.Object, menu);
            if (TalkEditorTools.isEditorBlock) ShowPanel(menu);
            else ShowContent();
            FollowSteps();
        }
    }

    /// <summary>Moves the graph back after the author has moved it out of view.</summary>
    void ShowFirstLine(PlotAssetMenu menu)
    {
        var first = menu.plotParagraphs is [var line, ..] ? line.TreePosition : Vector2.Zero;
        (plot.Transform.LocalPosition, plot.Transform.LocalScale) = (start - new Vector3(first, 0), Vector3.One);
    }

    async Task Prepare()
    {
        mouse.Init(plot, ui);
        await Task.WhenAll(TalkContentPreset.Instance.InitializeAsync(), TalkEditorTools.LoadStock());
        InitFiles();
        InitMenus();
        FillList();
    }

    void InitMenus()
    {
        OnEntry("ToolsMenu/AddNode", () => TalkEditorTools.CreateNewNode(plot, Menu!));
        OnEntry("ToolsMenu/EditorBlock", OpenPanel);
        OnEntry("ToolsMenu/DeleteNode", () => TalkEditorTools.DeleteNode(Menu!));
        OnEntry("ToolsMenu/AddTransition", () => TalkEditorTools.AddNewTransition(plot, Menu!));
        OnEntry("ToolsMenu/DeleteTransition", () => TalkEditorTools.DeleteTransition(Menu!));
        OnEntry("DeletePlot/Delete", () => TalkEditorTools.DeletePlot(ui.Child("DeletePlot")!, OnDeleted));

        void OnEntry(string path, Action act)
        {
            var entry = ui.Child(path)!;
            entry.Get<Button>()!.Clicked = () =>
            {
                entry.Parent!.ActiveSelf = false;
                act();
            };
        }
    }

    void OpenPanel()
    {
        if (!form.isInit) form.Init(panel.Object, Menu!);
        TalkEditorTools.EditorBlock(plot, panel.Object, Menu!);
        panel.Open(Menu!.plotParagraphs[TalkEditorTools.GetRightBtnGameObjectIndex()]);
        KeepPanelOnScreen();
    }

    /// <summary>Moves the graph until the panel is completely visible. <see cref="ClosePanel"/> moves it back.</summary>
    void KeepPanelOnScreen()
    {
        var unit = ui.Transform.WorldScale.X;
        var shift = MouseController.FindWayOntoScreen(panel.Object.Rect, BarHeight * unit, FootHeight * unit);
        panelShift += shift;
        plot.Transform.Position += shift;
    }

    void ClosePanel()
    {
        TalkEditorTools.isEditorBlock = panel.Object.ActiveSelf = false;
        plot.Transform.Position -= panelShift;
        panelShift = Vector3.Zero;
        if (Menu is not null) ShowContent();
    }

    void ShowPanel(PlotAssetMenu menu)
    {
        if (TalkEditorTools.GetRightBtnGameObjectIndex() is not (>= 0 and var index)) return;
        form.ShowWords();
        panel.Show(menu.plotParagraphs[index]);
        ShowBlock(index);
    }

    void ShowContent()
    {
        for (var i = 0; i < TalkEditorTools.blockList.Count; i++) ShowBlock(i);
    }

    void ShowBlock(int index)
    {
        var (node, block) = (Menu!.plotParagraphs[index], TalkEditorTools.blockList[index]);
        var number = node.pharagraphsID != 0 ? node.pharagraphsID : TalkEditorTools.Personalities.Select(one => node.Get<int>(one.Field)).FirstOrDefault(static id => id != 0);
        var isChosen = block == TalkEditorTools.nowRightBtnSelectGameObject;
        block.Get<PlotBlock>()!.Show(Tag().Replace(story!.Find(number)?.Text ?? "", ""), story.FindDrawing(node), node.background is TalkEditorTools.NoBackground ? "" : TalkEditorTools.FindBackgroundSprite(node.background), isChosen);
    }

    void ShowState()
    {
        key.Value = Menu is null ? "" : $"劇情編號: {Menu.plotNumber}";
        title.Value = Menu is null ? "選一個劇情，或寫新的" : story!.Find(Menu.plotTitleID)?.Text ?? "";
        var help = list.ActiveSelf ? "左鍵 開啟　右鍵 刪除" : Menu is { plotParagraphs.Count: 0 } ? "右鍵 新增第一段對話" : TalkEditorTools.isMakeTransitioning
            ? "左鍵 選下一段　右鍵 取消" : TalkEditorTools.isEditorBlock ? "中鍵拖 平移　點空白處 關閉面板"
            : "左鍵拖 移動　右鍵 選單　中鍵拖 平移　滾輪 遠近　F 回到開頭　Ctrl + S 儲存　Ctrl + Z 復原";
        if (foot.Usual != help) foot.Usual = help;
        rename.Interactable = saveAs.Interactable = Menu is not null;
        read.Interactable = Menu is { plotParagraphs.Count: > 0 };
        // The errors in a draft were found when it was saved. Do not show them after a change, because the author may already have corrected them.
        var fault = !IsChanged && story?.FirstFault is { } first ? $"草稿，還有 {story.Faults.Count} 處要改。對話 {first.Line.pharagraphsID}：{first.Fault}　　" : "";
        zoom.Value = Menu is null ? "" : $"{fault}{plot.Transform.LocalScale.X * 100:0} %";
    }

    /// <summary>Finds formatting tags. A block shows its text without them.</summary>
    [GeneratedRegex("<.*?>")]
    private static partial Regex Tag();
}
