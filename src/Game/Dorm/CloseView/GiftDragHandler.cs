/*
 * Turns one gift entry into something the player can tap or carry to the character. SetupUI must
 * run first, because it supplies the PresentGroup whose list, drag image and drop area the drag
 * methods use. A drag starts as scrolling of the list; OnDrag may turn it into carrying, and
 * isDragged records which of the two is active. A tap and a drop on the present area both end in
 * OpenQuantityDialog.
 */
namespace Kelto.DormScene;

/// <summary>A gift in the list. The player taps it or drags it upward to the character. Dragging sideways scrolls the list.</summary>
public sealed class GiftDragHandler : Component, IPointerClick, IDragBegin, IDrag, IDragEnd
{
    const float DraggedScale = 1.15f, LiftSeconds = 0.1f, BackSeconds = 0.2f, DraggedAlpha = 0.4f;

    [Authored] public Image rarityBGImage = null!, mainIcon = null!;
    [Authored] public Text amountText = null!, nameText = null!;
    [Authored] public SceneObject loveImage = null!, unlikeImage = null!;

    readonly LatestLoad picture = new();
    PresentGroup group = null!;
    bool isDragged;

    /// <summary>
    /// Stays -1 until SetupUI assigns the preset ID.
    /// </summary>
    public int giftID { get; private set; } = -1;

    Group Group => field ??= Object.GetOrAdd<Group>();

    public void SetupUI(PresentGroup presents, ItemsPreset row, int amount, Taste taste)
    {
        (group, giftID, Object.Name, Group.Alpha) = (presents, row.ID, row.name, 1);
        (amountText.Value, nameText.Value) = ($"{amount}", row.name);
        (loveImage.ActiveSelf, unlikeImage.ActiveSelf) = (taste == Taste.Liked, taste == Taste.Disliked);
        rarityBGImage.Sprite = GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(row.rarity);
        picture.Run(ItemsPreset.Instance.GetIconSprite(row.ID), sprite => mainIcon.Sprite = sprite).Forget();
    }

    public void OnPointerClick(PointerEvent pointer) => OpenQuantityDialog();

    public void OnDragBegin(PointerEvent pointer)
    {
        isDragged = false;
        group.itemList.OnDragBegin(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        var movement = pointer.Position - pointer.PressPosition;
        // Y grows upward: a movement of (30, 40) lifts the gift, while (40, 30) scrolls until the
        // pointer passes the top edge of this entry. Once lifted, the gift stays lifted until the
        // drag ends.
        if (!isDragged && (movement.Y > MathF.Abs(movement.X) || pointer.Position.Y > Object.Rect.GetScreenArea().Max.Y)) StartDragging(pointer);
        if (!isDragged) group.itemList.OnDrag(pointer);
        else if (group.Object.Rect.ScreenToLocal(pointer.Position, Canvas.Above(Transform)!.ViewCamera) is { } point)
            group.dragImage.Transform.LocalPosition = new Vector3(point, 0);
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        group.itemList.OnDragEnd(pointer);
        if (!isDragged) return;
        // Cleared before the dialog opens, so that OnDisabled does not stop the same drag again if
        // the list gets hidden.
        isDragged = false;
        var isGiven = Rooms.IsTouchOnUI(group.presentArea.Rect, pointer.Position);
        StopDragging();
        if (isGiven) OpenQuantityDialog();
        else AudioController.Instance?.PlaySE("put_down").Forget();
    }

    /// <summary>Ends the dragging, because the list can be hidden while the player drags a gift.</summary>
    protected override void OnDisabled()
    {
        if (isDragged) StopDragging();
        isDragged = false;
    }

    /// <summary>Opens the dialog in which the player selects the quantity of this gift. If the gift is not useful, tells the player why.</summary>
    void OpenQuantityDialog()
    {
        // Needs a current character in the close view, because GetUsefulGifts reads that
        // character's affection and taste.
        if (InteractSystem.GetUsefulGifts(giftID) > 0) Rooms.OpenPopOutUI(Rooms.sendGiftUI, new SendGiftUIEventArgs(giftID));
        else Dialogs.OpenDialogMini("她的好感度已經滿了。\n送她喜歡的禮物，還是會有回禮。");
    }

    void StartDragging(PointerEvent pointer)
    {
        isDragged = true;
        // Ends the list's own drag, since OnDrag stops forwarding movement to it from here on.
        group.itemList.OnDragEnd(pointer);
        var carried = group.dragImage;
        // The group's entries share this image, so a tween left from an earlier drag could disturb
        // the new scale.
        Tweens.Stop(carried.Transform);
        (carried.Sprite, carried.Object.ActiveSelf, carried.Transform.LocalScale) = (mainIcon.Sprite, true, Vector3.One);
        carried.Transform.ScaleTo(DraggedScale, LiftSeconds);
        group.ShowPresentArea(true);
        Group.Alpha = DraggedAlpha;
        AudioController.Instance?.PlaySE("pick_up").Forget();
    }

    void StopDragging()
    {
        group.ShowPresentArea(false);
        group.dragImage.Object.ActiveSelf = false;
        Group.FadeTo(1, BackSeconds);
    }
}
