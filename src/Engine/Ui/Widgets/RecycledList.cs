namespace Engine;

/// <summary>
/// Shows a long list in the <see cref="ScrollView"/> on the same object. Only items near the visible area have a cell, the object that shows an item. Cells
/// that leave this area are reused for other items. Cells may change their size; the list remembers it for each item.
/// </summary>
public sealed class RecycledList : Component
{
    readonly SortedList<int, SceneObject> cellsByIndex = [];
    readonly Stack<SceneObject> unused = new();
    float[] lengths = [];
    Vector4? padding;

    [Authored] public SceneObject Cell { get; set; } = null!;

    /// <summary>Provides the items of the list. A new source takes effect with the next call of <see cref="Reload"/>.</summary>
    public IListSource? Source { get; set; }

    /// <summary>The current cells, by the index of their items.</summary>
    public IReadOnlyDictionary<int, SceneObject> Cells => cellsByIndex;

    /// <summary>Destroys all cells and creates new ones.</summary>
    public void Reload()
    {
        foreach (var cell in cellsByIndex.Values.Concat(unused)) cell.DestroyNow();
        cellsByIndex.Clear();
        unused.Clear();
        lengths = new float[Source?.GetItemCount() ?? 0];
        if (Find() is not var (view, line)) return;
        Array.Fill(lengths, Cell.Rect.Size[line.Axis]);
        Fill(view, line);
    }

    protected override void OnLateUpdate()
    {
        if (lengths.Length > 0 && Find() is var (view, line)) Fill(view, line);
    }

    (ScrollView View, LineLayout Line)? Find()
        => Get<ScrollView>() is { } view && view.Content.Object.Get<LineLayout>() is { } line ? (view, line) : null;

    void Fill(ScrollView view, LineLayout line)
    {
        for (var i = 0; i < cellsByIndex.Count; i++) lengths[cellsByIndex.Keys[i]] = cellsByIndex.Values[i].Rect.Size[line.Axis];
        var (first, end) = FindVisible(view, line);
        if (cellsByIndex.Count == end - first && cellsByIndex.ContainsKey(first)) return;

        for (var i = cellsByIndex.Count - 1; i >= 0; i--)
        {
            if (cellsByIndex.Keys[i] >= first && cellsByIndex.Keys[i] < end) continue;
            unused.Push(cellsByIndex.Values[i]);
            cellsByIndex.RemoveAt(i);
        }
        var newIndices = Enumerable.Range(first, end - first).Where(index => !cellsByIndex.ContainsKey(index)).ToList();
        foreach (var index in newIndices) cellsByIndex.Add(index, unused.Count > 0 ? unused.Pop() : Cell.Copy(line.Object));

        for (var i = 0; i < cellsByIndex.Count; i++) cellsByIndex.Values[i].Transform.SiblingIndex = i;
        foreach (var cell in unused) cell.ActiveSelf = false;
        SetPadding(line, first, end);
        foreach (var index in newIndices)
        {
            var size = cellsByIndex[index].Rect.Size;
            size[line.Axis] = lengths[index];
            cellsByIndex[index].Rect.Size = size;
            cellsByIndex[index].ActiveSelf = true;
            Source!.SetCell(cellsByIndex[index], index);
        }
    }

    /// <summary>Returns the range of items in the visible area and half its length before and after it.</summary>
    (int First, int End) FindVisible(ScrollView view, LineLayout line)
    {
        var length = view.View.Size[line.Axis];
        var hiddenLength = Math.Max(lengths.Sum() + line.Spacing * (lengths.Length - 1) - length, 0);
        var start = hiddenLength * (line.Axis == 0 ? view.Position.X : 1 - view.Position.Y) - length / 2;

        var (first, position) = (0, 0f);
        while (first < lengths.Length - 1 && position + lengths[first] < start) position += lengths[first++] + line.Spacing;
        var end = first;
        while (end < lengths.Length && position < start + 2 * length) position += lengths[end++] + line.Spacing;
        return (first, end);
    }

    /// <summary>Reserves the space of all items that have no cell.</summary>
    void SetPadding(LineLayout line, int first, int end)
    {
        var authoredPadding = padding ??= line.Padding;
        var before = lengths.Take(first).Sum() + line.Spacing * first;
        var after = lengths.Skip(end).Sum() + line.Spacing * (lengths.Length - end);
        line.Padding = authoredPadding + (line.Axis == 0 ? new Vector4(before, 0, after, 0) : new Vector4(0, after, 0, before));
    }
}
