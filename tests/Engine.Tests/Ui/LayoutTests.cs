/*
 * Checks where column, row and grid layouts put their children, and when they do it again. Layout
 * creates the layout under test on its own canvas, and GetBox measures a child from its parent's
 * top left corner, so expected numbers do not depend on pivots or anchors. Placement is brought up
 * to date by world.Step or by calling Layouts.Update directly, so the tests make one of these
 * calls between a change and the boxes they read.
 */
namespace Engine.Tests;

public class LayoutTests
{
    static T Layout<T>(float width, float height) where T : Component, new()
    {
        var layout = Screens.Canvas().AddChild<T>("layout", 0, 0, width, height);
        // With the pivot at the top left, a layout that a SizeFitter resizes keeps its top edge in
        // place.
        layout.Object.Rect.Pivot = new Vector2(0, 1);
        return layout;
    }

    /// <summary>Returns the distance from the left and from the top edge of the parent, the width and the height.</summary>
    static (float, float, float, float) GetBox(Component child)
    {
        var (rect, parent) = (child.Object.Rect, child.Object.Parent!.Rect);
        // Adding the rectangle's own left and top edge to the position cancels the effect of the
        // child's pivot.
        var corner = rect.LocalPosition + new Vector3(rect.Rect.Min.X, rect.Rect.Max.Y, 0);
        return (corner.X - parent.Rect.Min.X, parent.Rect.Max.Y - corner.Y, rect.Width, rect.Height);
    }

    [Fact]
    public void ColumnIsUpdatedWhenChildChangesItsSize()
    {
        using var world = new World();
        var column = Layout<ColumnLayout>(300, 0);
        column.Add<SizeFitter>().FitsHeight = true;
        (column.Spacing, column.Padding, column.Align) = (20, new Vector4(10, 5, 30, 15), Alignment.TopRight);
        var first = column.AddChild<Image>("first", 0, 0, 100, 50);
        var second = column.AddChild<Image>("second", 0, 0, 200, 30);
        second.Rect.Pivot = Vector2.One;
        var third = column.AddChild<Image>("third", 0, 0, 100, 10);
        world.Step();
        Assert.Equal((170, 15, 100, 50), GetBox(first));
        Assert.Equal((70, 85, 200, 30), GetBox(second));
        Assert.Equal(150, column.Rect.Height);

        // A negative height is counted as it is: 85 - 20 + 20 of spacing puts the third child at
        // 85, so an element that shrinks this far also closes its own gap.
        second.Rect.ResizeTo(new Vector2(200, -20), 0.1f);
        world.Step(5);
        Assert.Equal((170, 85, 100, 10), GetBox(third));
        second.Object.ActiveSelf = false;
        first.Transform.MoveToLast();
        world.Step();
        // An inactive child takes neither height nor spacing, and sibling order decides the rest:
        // 15 + 10 + 20 = 45 for the moved one.
        Assert.Equal((170, 15, 100, 10), GetBox(third));
        Assert.Equal((170, 45, 100, 50), GetBox(first));
        third.Object.DestroyNow();
        first.Add<LayoutSize>().IsIgnored = true;
        Layouts.Update();
        // With no child left that counts, only the padding of 15 + 5 remains.
        Assert.Equal(20, column.Rect.Height);
    }

    [Fact]
    public void RowDistributesItsSpaceAmongChildren()
    {
        using var world = new World();
        var row = Layout<RowLayout>(500, 100);
        (row.SetsWidths, row.SetsHeights, row.Align) = (true, true, Alignment.Center);
        var icon = row.AddChild<Image>("icon", 0, 0, 1, 1);
        icon.Sprite = Screens.Sprite(80, 80);
        var (left, right) = (row.AddChild<LayoutSize>("left", 0, 0, 1, 1), row.AddChild<LayoutSize>("right", 0, 0, 1, 1));
        (left.PreferredWidth, right.PreferredWidth, right.PreferredHeight) = (100, 200, 40);
        world.Step();
        // Preferred widths add up to 380, so centring leaves 120 / 2 = 60 in front. The icon takes
        // the row's full height, while an explicit PreferredHeight of 40 is kept and centred at
        // 30.
        Assert.Equal((60, 0, 80, 100), GetBox(icon));
        Assert.Equal((240, 30, 200, 40), GetBox(right));
        (left.Stretch, right.Stretch) = (1, 3);
        world.Step();
        Assert.Equal([(0, 0, 80, 100), (80, 0, 130, 100), (210, 30, 290, 40)], [GetBox(icon), GetBox(left), GetBox(right)]);
        (row.Rect.Width, right.MinLength) = (240, 180);
        world.Step();
        Assert.Equal((54, 30, 186, 40), GetBox(right));
    }

    [Fact]
    public void GridStartsNewRowWhenCellsNoLongerFit()
    {
        using var world = new World();
        // Three cells and two gaps need exactly 3 * 100 + 2 * 20 = 340, so a width of 339 must
        // fall back to two columns. The inactive cell takes no place, which leaves four to
        // arrange.
        var grid = Layout<GridLayout>(340, 10);
        grid.Add<SizeFitter>().FitsHeight = true;
        (grid.CellSize, grid.Spacing, grid.Align) = (new Vector2(100, 50), new Vector2(20, 10), Alignment.TopLeft);
        var cells = Enumerable.Range(0, 5).Select(i => grid.AddChild<Image>($"{i}", 0, 0, 1, 1)).ToList();
        cells[0].Object.ActiveSelf = false;
        world.Step();
        Assert.Equal([(0, 0, 100, 50), (120, 0, 100, 50), (240, 0, 100, 50), (0, 60, 100, 50)], cells.Skip(1).Select(GetBox));
        Assert.Equal(110, grid.Rect.Height);
        grid.Rect.Width = 339;
        world.Step();
        Assert.Equal((0, 60, 100, 50), GetBox(cells[3]));
        grid.Columns = 1;
        world.Step();
        // A set column count overrides the fitting one: four rows of 50 and three gaps of 10 make
        // 230.
        Assert.Equal(230, grid.Rect.Height);
    }

    [Fact]
    public void ChangeUpdatesOnlyDependentLayouts()
    {
        using var world = new World();
        var list = Layout<ColumnLayout>(400, 600);
        (list.SetsWidths, list.SetsHeights, list.Align) = (true, true, Alignment.TopLeft);
        var card = list.AddChild<ColumnLayout>("card", 0, 0, 1, 1);
        (card.SetsWidths, card.SetsHeights) = (true, true);
        var text = card.AddChild<Text>("text", 0, 0, 1, 1);
        text.Value = "一";
        var last = list.AddChild<Image>("last", 0, 0, 1, 1);
        last.Sprite = Screens.Sprite(10, 10);
        var other = list.Object.Parent!.Get<Canvas>()!.AddChild<RowLayout>("other", 0, 0, 400, 100).AddChild<Image>("placed", 0, 0, 10, 10);
        world.Step();
        var line = text.Rect.Height;
        Assert.Equal((0, line, 400, 10), GetBox(last));

        // Marks the row's child by hand. If the text change below made this unrelated row run
        // again, the child would lose this position.
        other.Rect.AnchoredPosition = new Vector2(77, 0);
        text.Value = string.Concat(Enumerable.Repeat("長", 40));
        // The taller text has to reach the card first and then the list, so that last moves down
        // within a single step.
        world.Step();
        Assert.True(text.Rect.Height > 2 * line);
        Assert.Equal((0, text.Rect.Height, 400, 10), GetBox(last));
        Assert.Equal(new Vector2(77, 0), other.Rect.AnchoredPosition);

        // Lets the work caused by the change finish, so that the measured steps are idle ones,
        // which must not allocate on this thread.
        world.Step(3);
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        world.Step(20);
        Assert.Equal(allocated, GC.GetAllocatedBytesForCurrentThread());
    }
}
