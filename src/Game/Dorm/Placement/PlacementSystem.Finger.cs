using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

// What a finger on the room means: a tap takes a piece in hand, and that follows the finger.
public sealed partial class PlacementSystem
{
    /// <summary>In pixels: whoever moves the finger farther does not mean the piece under it.</summary>
    const float LongestTap = 40;

    /// <summary>What a finger finds, and what pieces can touch.</summary>
    internal static readonly int Pieces = Layers.GetMask("MovableObject1", "MovableObject2");

    Item? pressed;
    Vector2 pressedAt;

    /// <summary>Whether the finger moves the piece, and not the view.</summary>
    public bool bModifyGhosthit => hand is { IsHeld: true };

    /// <summary>While the hand is empty.</summary>
    void WatchTaps()
    {
        if (Input.Touches is not [var touch]) pressed = null;
        else if (touch.Phase == TouchPhase.Began) (pressed, pressedAt) = (CatchItem(touch.Position), touch.Position);
        else if (touch.Phase == TouchPhase.Ended && pressed is { } item && Vector2.Distance(pressedAt, touch.Position) <= LongestTap && CatchItem(touch.Position) == item)
            PickUp(item);
    }

    /// <summary>The piece that is seen at a pixel.</summary>
    static Item? CatchItem(Vector2 pixel)
        => Hits.First(pixel) is null ? Physics.Cast(Camera.Main!.ScreenToRay(pixel), layers: Pieces)?.Object.Get<Item>() : null;

    /// <summary>While there is a piece in it.</summary>
    void Drag(HeldPiece piece)
    {
        if (Input.Touches is not [var touch])
        {
            piece.Release();
            return;
        }
        var ray = Camera.Main!.ScreenToRay(touch.Position);
        if (touch.Phase == TouchPhase.Began)
        {
            pressedAt = touch.Position;
            if (Hits.First(touch.Position) is null) piece.TakeHold(ray);
            else piece.Release();
        }
        // A quick finger may have moved on in the frame in which it lets go.
        if (piece.IsHeld && touch.Position != pressedAt) piece.Follow(ray, grids);
    }
}
