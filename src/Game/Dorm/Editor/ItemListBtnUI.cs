namespace Kelto.DormScene;

/// <summary>
/// A furniture item in the editor's list, with the quantity in storage. A tap puts it into the middle of the room. Dragging upward moves it into the room under
/// the finger. Dragging sideways scrolls the list.
/// </summary>
public sealed class ItemListBtnUI : Component, IDragBegin, IDrag, IDragEnd
{
    [Authored] public Button button = null!;
    [Authored] public FurnitureIcon furnitureIcon = null!;
    [Authored] public Text nameText = null!, quantityText = null!;

    Action dragOut = static () => { };

    bool isDraggedOut;

    ScrollView List => GetAbove<ScrollView>()!;

    public void OnDragBegin(PointerEvent pointer)
    {
        isDraggedOut = false;
        List.OnDragBegin(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (isDraggedOut) return;
        var movement = pointer.Position - pointer.PressPosition;
        isDraggedOut = movement.Y > MathF.Abs(movement.X) || pointer.Position.Y > Object.Rect.GetScreenArea().Max.Y;
        if (!isDraggedOut)
        {
            List.OnDrag(pointer);
            return;
        }
        List.OnDragEnd(pointer);
        dragOut();
    }

    public void OnDragEnd(PointerEvent pointer) => List.OnDragEnd(pointer);

    public void SetupUI(FurniturePreset row, int quantity, Action tapped, Action dragged)
    {
        dragOut = dragged;
        Object.Name = row.name;
        (nameText.Value, quantityText.Value, button.Clicked) = (row.name, $"x{quantity}", tapped);
        furnitureIcon.Show(row);
    }
}
