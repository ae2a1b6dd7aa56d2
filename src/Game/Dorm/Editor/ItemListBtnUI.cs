namespace Kelto.DormScene;

/// <summary>
/// A kind of furniture on the shelf, and how many are left of it. Tapped, it comes into the middle of the room; drawn upward, it comes along with
/// the finger. Drawn sideways, the shelf does.
/// </summary>
public sealed class ItemListBtnUI : Component, IDragBegin, IDrag, IDragEnd
{
    [Authored] public Button button = null!;
    [Authored] public Image bg = null!, icon = null!;
    [Authored] public Text nameText = null!, quantityText = null!;

    /// <summary>The sole says that companions can use it.</summary>
    [Authored] public SceneObject footGO = null!;

    readonly Latest picture = new();
    Action drag = static () => { };

    /// <summary>Null while the piece is drawn out of the shelf.</summary>
    ScrollView? shelf;

    public void OnDragBegin(PointerEvent pointer)
    {
        var way = pointer.Position - pointer.PressPosition;
        shelf = way.Y > MathF.Abs(way.X) ? null : GetAbove<ScrollView>();
        if (shelf is null) drag();
        else shelf.OnDragBegin(pointer);
    }

    public void OnDrag(PointerEvent pointer) => shelf?.OnDrag(pointer);

    public void OnDragEnd(PointerEvent pointer) => shelf?.OnDragEnd(pointer);

    public void SetupUI(FurniturePreset row, int quantity, Action take, Action draw)
    {
        drag = draw;
        Object.Name = row.name;
        (nameText.Value, quantityText.Value, button.Clicked) = (row.name, $"x{quantity}", take);
        (bg.Sprite, footGO.ActiveSelf) = (GameManager.GetInstance()!.UISystem.GetFurnitureBGSprite(row.interactable), row.interactable);
        picture.Take(row.LoadFurnitureIcon(), sprite => icon.Sprite = sprite).Forget();
    }
}
