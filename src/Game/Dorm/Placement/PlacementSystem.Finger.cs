using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

// Handles touches in the room: a tap picks up furniture, and dragging moves it.
public sealed partial class PlacementSystem
{
    /// <summary>Maximum movement of a tap, in pixels. A longer movement does not pick up the furniture.</summary>
    const float MaxTapDistance = 40;

    /// <summary>Layers of all furniture, for ray casts and collision checks.</summary>
    internal static readonly int FurnitureLayers = Layers.GetMask("MovableObject1", "MovableObject2");

    Item? pressedItem;
    Vector2 pressedAt;

    /// <summary>True while the player drags the furniture. The camera does not move then.</summary>
    public bool bModifyGhosthit => moving is { IsDragged: true };

    /// <summary>Picks up tapped furniture. Runs while the player is not moving any.</summary>
    void HandleTaps()
    {
        if (Input.Touches is not [var touch]) pressedItem = null;
        else if (touch.Phase == TouchPhase.Began) (pressedItem, pressedAt) = (CatchItem(touch.Position), touch.Position);
        else if (touch.Phase == TouchPhase.Ended && pressedItem is { } item && Vector2.Distance(pressedAt, touch.Position) <= MaxTapDistance && CatchItem(touch.Position) == item)
            PickUp(item);
    }

    /// <summary>Returns the furniture at a pixel; null if there is none or if the UI covers it.</summary>
    static Item? CatchItem(Vector2 pixel)
        => Hits.First(pixel) is null ? Physics.Cast(Camera.Main!.ScreenToRay(pixel), layers: FurnitureLayers)?.Object.Get<Item>() : null;

    /// <summary>Lets the player drag the furniture being moved.</summary>
    void HandleDrag(MovingFurniture furniture)
    {
        if (Input.Touches is not [var touch])
        {
            furniture.Release();
            return;
        }
        var ray = Camera.Main!.ScreenToRay(touch.Position);
        if (touch.Phase == TouchPhase.Began)
        {
            pressedAt = touch.Position;
            if (Hits.First(touch.Position) is null) furniture.TryGrab(ray);
            else furniture.Release();
        }
        // Also move the furniture if the touch ends in this frame, because a quick touch can move and end in the same frame.
        if (furniture.IsDragged && touch.Position != pressedAt) furniture.FollowPointer(ray, grids);
    }
}
