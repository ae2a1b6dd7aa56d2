namespace Kelto.ShopScene;

/// <summary>Arranges the shop items in a grid with as many columns as fit. A cat sits in the first empty cell.</summary>
public sealed class Shelves : Component
{
    /// <summary>Minimum width of a column, in UI units.</summary>
    [Authored] public float MinColumnWidth = 252;

    [Authored] public GridLayout goods = null!;
    [Authored] public Image shelf = null!;
    [Authored] public RectTransform cat = null!;

    Rows<Image>? shelves;
    (float Width, float Height, int Goods) lastLayout;

    protected override void OnLateUpdate()
    {
        var (space, count) = (((RectTransform)Transform.Parent!).Size, goods.Transform.Children.Count(static child => child.Object.ActiveSelf));
        if (lastLayout == (space.X, space.Y, count)) return;
        lastLayout = (space.X, space.Y, count);

        var columns = (int)(space.X / MinColumnWidth);
        var height = goods.CellSize.Y;
        goods.CellSize = new Vector2(space.X / columns, height);
        var rows = Math.Max((count + columns - 1) / columns, (int)(space.Y / height));
        Object.Rect.Size = Object.Rect.Size with { Y = rows * height };
        (shelves ??= new Rows<Image>(shelf)).Clear();
        for (var row = 0; row < rows; row++) shelves.Add().Rect.AnchoredPosition = shelf.Rect.AnchoredPosition - new Vector2(0, row * height);

        cat.Object.ActiveSelf = count < rows * columns;
        cat.AnchoredPosition = new Vector2((count % columns + 0.5f) * goods.CellSize.X, -count / columns * height);
    }
}
