using Kelto.DormScene.Items;
using Kelto.DormScene.Items.Placement;

namespace Kelto.DormScene;

// Handles touches on the characters: a tap opens the close view, a long press picks the character up.
public sealed partial class InteractSystem : IUpdatable
{
    /// <summary>Minimum duration of a long press, in seconds.</summary>
    const float pressTimeMax = 0.2f;

    static readonly int characterLayer = Layers.GetMask("PromptObject"), seatLayer = Layers.GetMask("MovableObject2");

    readonly DormOutline dormOutline = Scenes.Find<DormOutline>()!;
    readonly PlacementGrid floorGrid = Scenes.FindObject("FurnitureSystem/GridFloor")!.Get<PlacementGrid>()!;
    readonly Collider floorCollider = Scenes.FindObject("FloorCollider")!.Get<Collider>()!;

    DormCharacter? onClickedCharacter;
    float curPressTime;

    /// <summary>False to ignore long presses on characters. <see cref="EnableCharacterInteract"/> does the same for taps.</summary>
    public bool EnableCharacterGrabbing { get; set; } = true;
    public bool EnableCharacterInteract { get; set; } = true;

    /// <summary>Character that the player is holding; null if there is none.</summary>
    public DormCharacter? BeGrabbingCharacter { get; private set; }

    public bool IsGrabbingCharacter => BeGrabbingCharacter.Exists();

    /// <summary>Handles touches on the characters, except while a screen is open or the player has hidden the buttons.</summary>
    public void Update()
    {
        if (Rooms.nowShowUI == Rooms.baseUI && Rooms.baseUI.baseUIView.IsVisible()) GrabDormCharacter();
        else if (onClickedCharacter is not null) Release(tappedAt: null);
    }

    /// <summary>Returns the point on the floor below the pointer, or below the seat that the ray hits. A point outside the room is moved inside.</summary>
    public Vector3 FindFloorPoint(Ray ray)
    {
        var room = floorCollider.Bounds;
        // The ray can hit the front edge of the seat. Use a point slightly farther back, which is on the seat.
        if (Physics.Cast(ray, layers: seatLayer) is { } seat) return RelocatePosition(seat.Point + ray.Direction * 0.15f, 0);
        var toWall = (room.Max.Z - ray.Origin.Z) / ray.Direction.Z;
        return RelocatePosition(ray.At(ray.Direction.Y < 0 ? MathF.Min(toWall, -ray.Origin.Y / ray.Direction.Y) : toWall), 0);
    }

    /// <summary>Moves a point on the floor into the room.</summary>
    /// <param name="margin">Minimum distance from the edges of the room, in world units.</param>
    public Vector3 RelocatePosition(Vector3 pos, float margin)
    {
        var (min, max) = (floorCollider.Bounds.Min, floorCollider.Bounds.Max);
        return new Vector3(Math.Clamp(pos.X, min.X + margin, max.X - margin), 0, Math.Clamp(pos.Z, min.Z + margin, max.Z - margin));
    }

    /// <summary>Returns the center of the grid cell at a position.</summary>
    public Vector3 GetGridCenterWithWorldPos(Vector3 pos) => floorGrid.GridToWorld(GetGridPosition(pos), new Cell(1, 1));

    /// <summary>Returns the furniture at a position that characters can use; null if there is none.</summary>
    public InteractableFurniture? GetSelectedFurniture(Vector3 pos) => floorGrid.GetObjOnGrid(GetGridPosition(pos))?.Get<InteractableFurniture>();

    /// <summary>Highlights the cell and the seat on which the character would be dropped.</summary>
    public void ShowGroundGrid(Vector3 pos, InteractableFurniture? seat, bool canDrop)
    {
        floorGrid.DeployPreview(GetGridPosition(pos), new Cell(1, 1), canDrop ? FitStatus.Fits : FitStatus.Overlaps, SBDragMode: true);
        (dormOutline.targetObj, dormOutline.Fits) = (seat.OrNull()?.Object, true);
    }

    public void CloseAllGroundGrid()
    {
        floorGrid.ShowGrid(false);
        dormOutline.targetObj = null;
    }

    /// <summary>
    /// Handles the player's touch on a character. It ignores a touch that begins on a UI element, and a long press whose pointer leaves the character.
    /// </summary>
    void GrabDormCharacter()
    {
        if (Input.Touches.Count == 0)
        {
            Release(tappedAt: null);
            return;
        }
        var touch = Input.Touches[0];
        if (touch.Phase == TouchPhase.Ended) Release(touch.Position);
        else if (touch.Phase == TouchPhase.Began)
            (onClickedCharacter, curPressTime) = (Hits.First(touch.Position) is null ? GetPressedCharacter(touch.Position) : null, 0);
        else if (onClickedCharacter is not null && !IsGrabbingCharacter)
        {
            curPressTime += Clock.Delta;
            if (Input.Touches.Count > 1 || curPressTime > pressTimeMax && GetPressedCharacter(touch.Position) != onClickedCharacter)
                onClickedCharacter = null;
            else if (curPressTime > pressTimeMax && EnableCharacterGrabbing && onClickedCharacter.OnLongPress())
                BeGrabbingCharacter = onClickedCharacter;
        }
    }

    /// <summary>Ends a touch.</summary>
    /// <param name="tappedAt">Position of a tap, in pixels; null if the touch was not a tap.</param>
    void Release(Vector2? tappedAt)
    {
        var (tapped, carried) = (onClickedCharacter, BeGrabbingCharacter);
        (onClickedCharacter, BeGrabbingCharacter) = (null, null);
        if (carried.Exists()) carried.OnLongPressRelease();
        else if (tapped.Exists() && EnableCharacterInteract && tappedAt is { } pixel && GetPressedCharacter(pixel) == tapped) tapped.OnClick();
    }

    Cell GetGridPosition(Vector3 pos) => floorGrid.WorldToGrid(pos, new Cell(1, 1));

    static DormCharacter? GetPressedCharacter(Vector2 pixel)
        => Physics.Cast(Camera.Main!.ScreenToRay(pixel), layers: characterLayer)?.Object.GetAbove<DormCharacter>();
}
