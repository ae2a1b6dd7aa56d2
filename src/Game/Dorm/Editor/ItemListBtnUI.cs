namespace Kelto.DormScene;

/// <summary>
/// A kind of furniture on the shelf, and how many are left of it. Tapped, it comes into the middle of the room; drawn upward, it comes along with
/// the finger. Drawn sideways, the shelf moves.
/// </summary>
public sealed class ItemListBtnUI : Component, IDragBegin, IDrag, IDragEnd
{
    [Authored] public Button button = null!;
    [Authored] public FurniturePlate plate = null!;
    [Authored] public Text nameText = null!, quantityText = null!;

    Action drag = static () => { };

    bool isDrawn;

    ScrollView Shelf => GetAbove<ScrollView>()!;

    public void OnDragBegin(PointerEvent pointer)
    {
        isDrawn = false;
        Shelf.OnDragBegin(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (isDrawn) return;
        var way = pointer.Position - pointer.PressPosition;
        isDrawn = way.Y > MathF.Abs(way.X) || pointer.Position.Y > Object.Rect.GetScreenArea().Max.Y;
        if (!isDrawn)
        {
            Shelf.OnDrag(pointer);
            return;
        }
        Shelf.OnDragEnd(pointer);
        drag();
    }

    public void OnDragEnd(PointerEvent pointer) => Shelf.OnDragEnd(pointer);

    public void SetupUI(FurniturePreset row, int quantity, Action take, Action draw)
    {
        drag = draw;
        Object.Name = row.name;
        (nameText.Value, quantityText.Value, button.Clicked) = (row.name, $"x{quantity}", take);
        plate.Show(row);
    }
}
