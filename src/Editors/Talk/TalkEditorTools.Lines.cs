using RTE;

namespace Kelto.Editors;

// The drawn lines that connect the blocks of the graph, and the links between the paragraphs of the story.
public static partial class TalkEditorTools
{
    static readonly string[] optionIcons = ["RTE/TalkEditor/UI/Aicon.png", "RTE/TalkEditor/UI/Bicon.png", "RTE/TalkEditor/UI/Cicon.png"];

    static readonly Color[] optionColors = [Color.Parse("#5fbfa4"), Color.Parse("#7ba5f0"), Color.Parse("#cf86c6")];

    public static void AddNewTransition(SceneObject plot, PlotAssetMenu plotAssetMenu)
    {
        var index = GetRightBtnGameObjectIndex();
        if (index < 0 || !CheckLineAmount(plotAssetMenu)) return;
        if (MakeLine(plot, plotAssetMenu.plotParagraphs[index].childNodeIndex.Count) is not { } line) return;
        newLine = line;
        TransitionLineAdjust(new Vector3(Input.Pointer, 0), nowRightBtnSelectGameObject!, line);
        isMakeTransitioning = true;
    }

    /// <summary>Creates the drawn line for a new link of a block.</summary>
    /// <param name="number">Number of links that the block already has, 0 to 2.</param>
    public static SceneObject? MakeLine(SceneObject plot, int number)
    {
        if (Stock<SceneObject>(LINE_PATH) is not { } template) return null;
        var line = template.Copy(plot);
        // The first child is rendered first, so the lines are behind the blocks.
        line.Transform.MoveToFirst();
        if (number is 1 or 2) ShowOption(line, number);
        return line;
    }

    /// <summary>Shows the icon and colour of an option on its line.</summary>
    /// <param name="number">Index of the option, 0 to 2.</param>
    public static void ShowOption(SceneObject line, int number)
    {
        var option = line.Child("Option")!;
        option.Get<Image>()!.Sprite = Stock<Sprite>(optionIcons[number]);
        option.ActiveSelf = true;
        line.Child("Color")!.Get<Image>()!.Color = optionColors[number];
    }

    public static bool CheckLineAmount(PlotAssetMenu plotAssetMenu)
    {
        if (plotAssetMenu.plotParagraphs[GetRightBtnGameObjectIndex()].childNodeIndex.Count < MostLinks) return true;
        SystemMessage(Title, "選項上限為3", 1);
        return false;
    }

    public static void SetTransitionToBlock(PlotAssetMenu plotAssetMenu)
    {
        var (from, to) = (nowRightBtnSelectGameObject!, nowLeftBtnSelectGameObject!);
        var (s, t) = (blockList.IndexOf(from), blockList.IndexOf(to));
        var (source, target) = (plotAssetMenu.plotParagraphs[s], plotAssetMenu.plotParagraphs[t]);
        var refusal = s == t ? "相同節點不可連線" : source.parentNodeIndex.Contains(t) ? "對話流程線不可雙向" : source.childNodeIndex.Contains(t) ? "兩個對話節點已連線" : null;
        if (refusal is not null)
        {
            CancelTransition();
            SystemMessage(Title, refusal, 1);
            return;
        }
        if (target.background == "") target.background = source.background;
        if (source.childNodeIndex.Count == 1)
            for (var k = 0; k < lineList.Count; k++)
                if (lineConnectBlock[k][0] == from) ShowOption(lineList[k], 0);

        source.childNodeIndex.Add(t);
        target.parentNodeIndex.Add(s);
        SetJump(source, source.childNodeIndex.Count - 1, target.pharagraphsID);
        Connect(from, to, newLine!);
        (nowLeftBtnSelectGameObject, nowRightBtnSelectGameObject, newLine) = (null, null, null);
    }

    /// <summary>Connects two blocks with a line.</summary>
    public static void Connect(SceneObject from, SceneObject to, SceneObject line)
    {
        ReLineToBlock(from, to, line);
        lineList.Add(line);
        lineConnectBlock.Add([from, to]);
    }

    /// <summary>Removes the link that the author is drawing from a block.</summary>
    public static void CancelTransition()
    {
        newLine.OrNull()?.DestroyNow();
        (newLine, nowLeftBtnSelectGameObject, nowRightBtnSelectGameObject) = (null, null, null);
    }

    public static void SetJump(Pharagraphs paragraph, int option, int number)
    {
        switch (option)
        {
            case 0: paragraph.optionAJump = number; break;
            case 1: paragraph.optionBJump = number; break;
            case 2: paragraph.optionCJump = number; break;
        }
    }

    /// <summary>Places the drawn line of a link between a block and a point in world coordinates.</summary>
    public static void TransitionLineAdjust(Vector3 target, SceneObject parent, SceneObject line)
    {
        // The graph can be hidden while a save ends, so do not search for it.
        var zoom = parent.Parent!.Transform.WorldScale.X;
        var from = parent.Transform.Position;
        var way = target - from;
        line.Rect.Width = way.Length() / zoom;
        line.Transform.Position = from + way / 2;
        var angle = MathF.Atan2(way.Y, way.X) * 180 / MathF.PI;
        line.Transform.LocalAngles = new Vector3(0, 0, angle);
        foreach (var sign in (string[])["Option", "Port"]) line.Child(sign)!.Transform.LocalAngles = new Vector3(0, 0, -angle);
    }

    public static void DragBlockAndReLine(SceneObject block, PlotAssetMenu plotAssetMenu)
    {
        var node = plotAssetMenu.plotParagraphs[blockList.IndexOf(block)];
        foreach (var parent in node.parentNodeIndex) Lay(blockList[parent], block);
        foreach (var child in node.childNodeIndex) Lay(block, blockList[child]);

        void Lay(SceneObject from, SceneObject to)
        {
            var k = lineConnectBlock.FindLastIndex(ends => ends[0] == from && ends[1] == to);
            if (k >= 0) ReLineToBlock(from, to, lineList[k]);
        }
    }

    public static void DeleteTransition(PlotAssetMenu plotAssetMenu)
    {
        var k = nowRightBtnSelectGameObject.OrNull() is { } line ? lineList.IndexOf(line) : -1;
        if (k < 0) return;
        ClearLinks(plotAssetMenu.plotParagraphs, blockList.IndexOf(lineConnectBlock[k][0]));
        nowRightBtnSelectGameObject = null;
    }

    /// <summary>Places the drawn line of a link between two blocks. It ends at the side of the target block that faces the other block.</summary>
    public static void ReLineToBlock(SceneObject from, SceneObject to, SceneObject line)
    {
        var way = to.Transform.Position - from.Transform.Position;
        // Angle from the first block to the second, in degrees clockwise from the right.
        var angle = (360 - MathF.Atan2(way.Y, way.X) * 180 / MathF.PI) % 360;
        var side = angle is >= 315 or < 45 ? "Left" : angle < 135 ? "Top" : angle < 225 ? "Right" : "Bottom";
        TransitionLineAdjust(to.Child($"TargetPoint/{side}")!.Transform.Position, from, line);
    }

    /// <summary>Removes all links that lead from one line of the story to others, with their options and with the lines that are drawn in the graph.</summary>
    static void ClearLinks(List<Pharagraphs> nodes, int parent)
    {
        var node = nodes[parent];
        (node.optionAID, node.optionBID, node.optionCID) = (0, 0, 0);
        (node.optionAJump, node.optionBJump, node.optionCJump) = (0, 0, 0);
        foreach (var child in node.childNodeIndex) nodes[child].parentNodeIndex.RemoveAll(one => one == parent);
        node.childNodeIndex = [];
        RemoveLines(ends => ends[0] == blockList[parent]);
    }

    static void RemoveLines(Predicate<SceneObject[]> isMeant)
    {
        for (var k = lineList.Count - 1; k >= 0; k--)
        {
            if (!isMeant(lineConnectBlock[k])) continue;
            lineList[k].DestroyNow();
            lineList.RemoveAt(k);
            lineConnectBlock.RemoveAt(k);
        }
    }
}
