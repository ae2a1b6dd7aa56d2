namespace Kelto.Editors;

/// <summary>Mouse control for the graph of a story: moving, zooming, linking, and the context menus.</summary>
public sealed class MouseController
{
    const float ZoomStep = 0.1f, EntryHeight = 70, MenuMargin = 50, MenuWidth = 400;

    static readonly string[] entries = ["AddNode", "EditorBlock", "DeleteNode", "AddTransition", "DeleteTransition"];

    /// <summary>
    /// A right click that cancels a new link between two blocks must not open a menu. This value is false from the cancellation until the button is released.
    /// </summary>
    bool opensMenu;

    public Vector2 maxScaleXY = new(2), minScaleXY = new(0.4f);
    public SceneObject? shiftGameObject;
    public Vector3 mouseLastPosition;
    public SceneObject plot = null!, talkEditorUI = null!, toolsMenu = null!, deleteMenu = null!;

    static Vector3 Pointer => new(Input.Pointer, 0);

    public void Init(SceneObject plotContainer, SceneObject editorUI)
    {
        (plot, talkEditorUI) = (plotContainer, editorUI);
        (toolsMenu, deleteMenu) = (editorUI.Child("ToolsMenu")!, editorUI.Child("DeletePlot")!);
    }

    public void MouseControl(PlotAssetMenu plotAssetMenu, Action updateShowContent)
    {
        if (TalkEditorTools.isMakeTransitioning) SelectBlock();
        else if (TalkEditorTools.isEditorBlock)
        {
            CancelEditorBlock(updateShowContent);
            MiddleDrag();
        }
        else
        {
            MouseWheel();
            MouseDrag(plotAssetMenu);
            ToolsMenu();
        }
    }

    public void MouseWheel()
    {
        var (scale, wheel) = (plot.Transform.LocalScale, Input.Wheel.Y);
        if (wheel < 0 && scale.X > minScaleXY.X && scale.Y > minScaleXY.Y) plot.Transform.LocalScale -= new Vector3(ZoomStep, ZoomStep, 0);
        if (wheel > 0 && scale.X < maxScaleXY.X && scale.Y < maxScaleXY.Y) plot.Transform.LocalScale += new Vector3(ZoomStep, ZoomStep, 0);
    }

    public void MouseDrag(PlotAssetMenu plotAssetMenu)
    {
        if (Input.WasPressed(Key.MouseLeft)) Hold(FindHit(TalkEditorTools.blockList));
        else if (Input.WasReleased(Key.MouseLeft))
        {
            if (shiftGameObject.OrNull() is { } block && TalkEditorTools.blockList.IndexOf(block) is >= 0 and var index)
                plotAssetMenu.plotParagraphs[index].TreePosition = TalkEditorTools.PlaceOf(block);
            EndDrag();
        }
        else if (Input.IsDown(Key.MouseLeft))
        {
            if (Shift() && shiftGameObject != plot) TalkEditorTools.DragBlockAndReLine(shiftGameObject!, plotAssetMenu);
        }
        else MiddleDrag();
    }

    public void MiddleDrag()
    {
        if (Input.WasPressed(Key.MouseMiddle)) Hold(plot);
        else if (Input.WasReleased(Key.MouseMiddle)) EndDrag();
        else if (Input.IsDown(Key.MouseMiddle)) Shift();
    }

    /// <summary>Opens the context menu for the object below the pointer when the right mouse button is released.</summary>
    public void ToolsMenu()
    {
        if (Input.WasPressed(Key.MouseRight)) opensMenu = true;
        if (!Input.WasReleased(Key.MouseRight) || !opensMenu) return;
        if (Hits.First(Input.Pointer) is null)
        {
            TalkEditorTools.nowRightBtnSelectGameObject = null;
            Show(50, "AddNode");
        }
        else if (FindHit(TalkEditorTools.blockList) is { } block)
        {
            TalkEditorTools.nowRightBtnSelectGameObject = block;
            Show(null, "EditorBlock", "DeleteNode", "AddTransition");
        }
        else if (FindHit(TalkEditorTools.lineList) is { } line)
        {
            TalkEditorTools.nowRightBtnSelectGameObject = line;
            Show(null, "DeleteTransition");
        }

        void Show(float? half, params string[] shown)
        {
            foreach (var entry in entries) toolsMenu.Child(entry)!.ActiveSelf = shown.Contains(entry);
            var height = EntryHeight * GetChildActive() + MenuMargin;
            toolsMenu.Rect.Size = new Vector2(MenuWidth, height);
            toolsMenu.ActiveSelf = true;
            PlaceMenu(toolsMenu, half ?? MathF.Floor(height / 2));
        }
    }

    /// <summary>Returns the number of visible menu entries.</summary>
    public int GetChildActive() => entries.Count(entry => toolsMenu.Child(entry)!.ActiveSelf);

    /// <summary>
    /// While the author draws a link from one block to another, the left mouse button selects the target block and the right one cancels the link.
    /// </summary>
    public void SelectBlock()
    {
        if (Input.WasPressed(Key.MouseLeft) && FindHit(TalkEditorTools.blockList) is { } block) TalkEditorTools.nowLeftBtnSelectGameObject = block;
        if (!Input.WasPressed(Key.MouseRight)) return;
        LetGo();
        opensMenu = false;
    }

    /// <summary>Cancels the link that the author is drawing between two blocks, ends the drag and closes the menus.</summary>
    public void LetGo()
    {
        TalkEditorTools.isMakeTransitioning = deleteMenu.ActiveSelf = false;
        TalkEditorTools.CancelTransition();
        EndDrag();
    }

    public void CancelEditorBlock(Action updateShowContent)
    {
        if (!Input.WasPressed(Key.MouseLeft) || Hits.First(Input.Pointer) is not null) return;
        TalkEditorTools.isEditorBlock = false;
        TalkEditorTools.infoMenu!.ActiveSelf = false;
        updateShowContent();
    }

    public void DeletePlotMenu()
    {
        if (!Input.WasReleased(Key.MouseRight) || FindPlotButton() is not { } button) return;
        TalkEditorTools.nowRightBtnSelectGameObject = button;
        deleteMenu.ActiveSelf = true;
        PlaceMenu(deleteMenu, 40);
    }

    public void CancelDelete()
    {
        if (Input.WasReleased(Key.MouseLeft) && FindPlotButton() is null) deleteMenu.ActiveSelf = false;
    }

    /// <summary>
    /// Moves the dragged object as far as the pointer has moved since the last frame. Returns false if nothing moves, as in the first frame of a drag.
    /// </summary>
    bool Shift()
    {
        var isMoving = mouseLastPosition != Vector3.Zero && shiftGameObject.OrNull() is not null;
        if (isMoving) shiftGameObject!.Transform.LocalPosition += (Pointer - mouseLastPosition) / plot.Transform.WorldScale.X;
        mouseLastPosition = Pointer;
        return isMoving;
    }

    /// <summary>Starts a drag; null ends it. Resets the pointer position, because a dialog can have hidden the end of the last drag.</summary>
    void Hold(SceneObject? held) => (shiftGameObject, mouseLastPosition) = (held, Vector3.Zero);

    void EndDrag()
    {
        Hold(null);
        toolsMenu.ActiveSelf = false;
    }

    /// <summary>Places a menu below the pointer and to its right, but completely on the screen.</summary>
    void PlaceMenu(SceneObject menu, float half)
    {
        menu.Transform.Position = Pointer + new Vector3(180, -half - 5, 0) * talkEditorUI.Transform.WorldScale.X;
        menu.Transform.Position += FindWayOntoScreen(menu.Rect);
    }

    /// <summary>
    /// Returns the movement that brings a rectangle completely onto the screen, in pixels. If it is too large, its upper left corner is visible.
    /// </summary>
    /// <param name="above">Height that stays free at the upper edge of the screen, in pixels.</param>
    /// <param name="below">Height that stays free at the lower edge of the screen, in pixels.</param>
    public static Vector3 FindWayOntoScreen(RectTransform rect, float above = 0, float below = 0)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        rect.GetWorldCorners(corners);
        var (low, high) = (corners[0], corners[2]);
        var x = MathF.Max(MathF.Min(0, Screen.Size.X - high.X), -low.X);
        return new Vector3(x, MathF.Min(MathF.Max(0, below - low.Y), Screen.Size.Y - above - high.Y), 0);
    }

    /// <summary>Returns the object of the list that is below the pointer, or whose child is; null if there is none.</summary>
    static SceneObject? FindHit(List<SceneObject> among)
        => Hits.First(Input.Pointer) is { } hit ? among.Find(one => hit.Transform.IsBelow(one.Transform)) : null;

    static SceneObject? FindPlotButton()
    {
        for (var at = Hits.First(Input.Pointer)?.Transform; at is not null; at = at.Parent)
            if (at.Name.Contains("PlotButton")) return at.Object;
        return null;
    }
}
