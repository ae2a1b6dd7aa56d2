/*
 * Turns pointer events on one row of the present list into either scrolling or carrying. A drag
 * begins as a scroll of the shared list and can become a carry once, after which the shelf's
 * single drag image follows the finger. Releasing over the present area, or a plain tap, opens the
 * gift dialog for the row's item; nothing is sent from here. SetupUI must run first, since the
 * drag handlers use the shelf that it stores.
 */
namespace Kelto.DormScene;

/// <summary>A present that the player can carry to somebody, or tap. Drawn upward it comes along with the finger, drawn sideways the list moves.</summary>
public sealed class GiftDragHandler : Component, IPointerClick, IDragBegin, IDrag, IDragEnd
{
    const float Lifted = 1.15f, LiftSeconds = 0.1f, BackSeconds = 0.2f, Faint = 0.4f;

    [Authored] public Image rarityBGImage = null!, mainIcon = null!;
    [Authored] public Text amountText = null!, nameText = null!;
    [Authored] public SceneObject loveImage = null!, unlikeImage = null!;

    readonly Latest picture = new();
    PresentGroup shelf = null!;
    bool isCarried;

    public int giftID { get; private set; } = -1;

    Group Group => field ??= Object.GetOrAdd<Group>();

    public void SetupUI(PresentGroup presents, ItemsPreset row, int amount, Taste taste)
    {
        (shelf, giftID, Object.Name, Group.Alpha) = (presents, row.ID, row.name, 1);
        (amountText.Value, nameText.Value) = ($"{amount}", row.name);
        (loveImage.ActiveSelf, unlikeImage.ActiveSelf) = (taste == Taste.Liked, taste == Taste.Disliked);
        rarityBGImage.Sprite = GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(row.rarity);
        picture.Take(ItemsPreset.Instance.GetIconSprite(row.ID), sprite => mainIcon.Sprite = sprite).Forget();
    }

    public void OnPointerClick(PointerEvent pointer) => Offer();

    public void OnDragBegin(PointerEvent pointer)
    {
        isCarried = false;
        shelf.itemList.OnDragBegin(pointer);
    }

    public void OnDrag(PointerEvent pointer)
    {
        var way = pointer.Position - pointer.PressPosition;
        // A carry starts when the way from the press point is more upward than sideways, or the
        // finger is above the row's top edge. A way of (10, 30) lifts the present, while (30, 10)
        // scrolls unless that edge is passed.
        if (!isCarried && (way.Y > MathF.Abs(way.X) || pointer.Position.Y > Object.Rect.GetScreenArea().Max.Y)) Take(pointer);
        if (!isCarried) shelf.itemList.OnDrag(pointer);
        else if (shelf.Object.Rect.ScreenToLocal(pointer.Position, Canvas.Above(Transform)!.ViewCamera) is { } point)
            shelf.dragImage.Transform.LocalPosition = new Vector3(point, 0);
    }

    public void OnDragEnd(PointerEvent pointer)
    {
        shelf.itemList.OnDragEnd(pointer);
        if (!isCarried) return;
        isCarried = false;
        // Tested before PutDown, which hides the present area.
        var isGiven = Rooms.IsTouchOnUI(shelf.presentArea.Rect, pointer.Position);
        PutDown();
        if (isGiven) Offer();
        else AudioController.Instance?.PlaySE("put_down").Forget();
    }

    /// <summary>Whoever hides the list takes it out of the player's hand.</summary>
    protected override void OnDisabled()
    {
        // With the flag cleared, a drag end that still arrives stops after the list's own handling
        // and offers nothing.
        if (isCarried) PutDown();
        isCarried = false;
    }

    /// <summary>Asks how many of them she is to get.</summary>
    void Offer() => Rooms.OpenPopOutUI(Rooms.sendGiftUI, new SendGiftUIEventArgs(giftID));

    void Take(PointerEvent pointer)
    {
        isCarried = true;
        // Ends the list's drag, as OnDrag stops passing movement to it from now on.
        shelf.itemList.OnDragEnd(pointer);
        var carried = shelf.dragImage;
        Tweens.Stop(carried.Transform);
        (carried.Sprite, carried.Object.ActiveSelf, carried.Transform.LocalScale) = (mainIcon.Sprite, true, Vector3.One);
        carried.Transform.ScaleTo(Lifted, LiftSeconds);
        shelf.ShowPresentArea(true);
        // The row stays in the list, faded, until PutDown restores it.
        Group.Alpha = Faint;
        AudioController.Instance?.PlaySE("pick_up").Forget();
    }

    void PutDown()
    {
        shelf.ShowPresentArea(false);
        shelf.dragImage.Object.ActiveSelf = false;
        Group.FadeTo(1, BackSeconds);
    }
}
