using Kelto.DormScene.Items;
using Kelto.DormScene.Items.Placement;

namespace Kelto.DormScene;

// What a finger does to those who live here: a tap is for a word with her, a longer press lifts her up.
public sealed partial class InteractSystem : IUpdatable
{
    /// <summary>In seconds. Whoever is pressed longer is lifted.</summary>
    const float pressTimeMax = 0.2f;

    static readonly int holds = Layers.GetMask("PromptObject"), seats = Layers.GetMask("MovableObject2");

    readonly DormOutline dormOutline = Scenes.Find<DormOutline>()!;
    readonly PlacementGrid floorGrid = Scenes.FindObject("FurnitureSystem/GridFloor")!.Get<PlacementGrid>()!;
    readonly Collider floorCollider = Scenes.FindObject("FloorCollider")!.Get<Collider>()!;

    DormCharacter? onClickedCharacter;
    float curPressTime;

    /// <summary>Whether a long press lifts somebody, and a tap turns to her.</summary>
    public bool EnableCharacterGrabbing { get; set; } = true;
    public bool EnableCharacterInteract { get; set; } = true;

    /// <summary>Who is carried by the player.</summary>
    public DormCharacter? BeGrabbingCharacter { get; private set; }

    public bool IsGrabbingCharacter => BeGrabbingCharacter != null;

    /// <summary>While the room is only looked at, a tap brings the ways on back, and no more.</summary>
    public void Update()
    {
        if (Rooms.nowShowUI == Rooms.baseUI && Rooms.baseUI.baseUIView.IsVisible()) GrabDormCharacter();
        else if (onClickedCharacter is not null) Release(tappedAt: null);
    }

    /// <summary>Where a ray ends that is not stopped by a seat: on the floor, however far beside the room it points.</summary>
    public Vector3 FindFloor(Ray ray)
    {
        var room = floorCollider.Bounds;
        // On it, and not at the edge that one sees.
        if (Physics.Cast(ray, layers: seats) is { } seat) return RelocatePosition(seat.Point + ray.Direction * 0.15f, 0);
        var toWall = (room.Max.Z - ray.Origin.Z) / ray.Direction.Z;
        return RelocatePosition(ray.At(ray.Direction.Y < 0 ? MathF.Min(toWall, -ray.Origin.Y / ray.Direction.Y) : toWall), 0);
    }

    /// <summary>Moves a place on the floor into the room.</summary>
    /// <param name="margin">So far from its edges.</param>
    public Vector3 RelocatePosition(Vector3 pos, float margin)
    {
        var (least, most) = (floorCollider.Bounds.Min, floorCollider.Bounds.Max);
        return new Vector3(Math.Clamp(pos.X, least.X + margin, most.X - margin), 0, Math.Clamp(pos.Z, least.Z + margin, most.Z - margin));
    }

    /// <summary>The middle of the cell below.</summary>
    public Vector3 GetGridCenterWithWorldPos(Vector3 pos) => floorGrid.GridToWorld(GetGridPosition(pos), new Cell(1, 1));

    /// <summary>What can be used on the cell below.</summary>
    public InteractableFurniture? GetSelectedFurniture(Vector3 pos) => floorGrid.GetObjOnGrid(GetGridPosition(pos))?.Get<InteractableFurniture>();

    /// <summary>Marks the cell on which somebody would be put down, and the seat, if she would get one.</summary>
    public void ShowGroundGrid(Vector3 pos, InteractableFurniture? seat, bool fits)
    {
        floorGrid.DeployPreview(GetGridPosition(pos), new Cell(1, 1), fits ? FitStatus.Fits : FitStatus.Overlaps, SBDragMode: true);
        (dormOutline.targetObj, dormOutline.Fits) = (seat.OrNull()?.Object, true);
    }

    public void CloseAllGroundGrid()
    {
        floorGrid.ShowGrid(false);
        dormOutline.targetObj = null;
    }

    /// <summary>A touch that begins on a button is none here, and one that has slid off her in time lifts nobody.</summary>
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

    /// <param name="tappedAt">Null where this cannot be a tap.</param>
    void Release(Vector2? tappedAt)
    {
        var (pressed, carried) = (onClickedCharacter, BeGrabbingCharacter);
        (onClickedCharacter, BeGrabbingCharacter) = (null, null);
        if (carried != null) carried.OnLongPressRelease();
        else if (pressed != null && EnableCharacterInteract && tappedAt is { } pixel && GetPressedCharacter(pixel) == pressed) pressed.OnClick();
    }

    Cell GetGridPosition(Vector3 pos) => floorGrid.WorldToGrid(pos, new Cell(1, 1));

    static DormCharacter? GetPressedCharacter(Vector2 pixel)
        => Physics.Cast(Camera.Main!.ScreenToRay(pixel), layers: holds)?.Object.GetAbove<DormCharacter>();
}
