using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

// Picks up furniture, moves it and puts it down.
public sealed partial class PlacementSystem
{
    const float FallDuration = 0.1f;

    /// <summary>Vertical scale of the furniture at the moment when it lands.</summary>
    const float LandingScale = 0.96f;

    /// <summary>Time until the furniture has its full height again after landing, in seconds.</summary>
    const float LandingDuration = 0.12f;

    const string Dust = "LandDust.prefab";

    readonly DormOutline outline = Scenes.Find<DormOutline>()!;

    /// <summary>Furniture or part of the room that is still loading. A newer request replaces it.</summary>
    readonly LatestLoad latestRequest = new();

    MovingFurniture? moving;

    public Item? MovingItem => moving?.Item;

    /// <summary>Result of the check whether the furniture being moved fits at its current position.</summary>
    public FitStatus CurrentFitStatus => moving?.Status ?? default;

    /// <summary>True if the furniture being moved was in the room before, and not in storage.</summary>
    public bool IsItemNeedsBackup => moving is { OriginalPosition: not null };

    /// <summary>True if the furniture being moved can be rotated. Furniture on walls cannot.</summary>
    public bool IsCurrentItemGrounded => moving is { Grid.IsWall: false };

    /// <summary>
    /// Adds a furniture item to the room, where the player can move it. It begins at the center of its grid. Returns false if there is no such furniture.
    /// </summary>
    public async Task<bool> ChangePrefab(int modelID)
    {
        if (FurniturePreset.Instance.Find(modelID) is not { Part: null } row) return false;
        var isTaken = false;
        await latestRequest.Run(LoadFurniture(row.prefab), template =>
        {
            if (template is null) return;
            if (moving is not null) ModifyCancel();
            var grid = grids.Find(grid => grid.property == row.property)!;
            StartMoving(new MovingFurniture(Create(row, template), grid, grid.CenterWPos(), carried: [], home: null));
            isTaken = true;
        });
        return isTaken;
    }

    /// <summary>Adds a furniture item at the pointer, and lets the player drag it.</summary>
    public async Task DragPrefab(int modelID)
    {
        if (!await ChangePrefab(modelID)) return;
        moving!.GrabCenter();
        moving.FollowPointer(Camera.Main!.ScreenToRay(Input.Pointer), grids);
    }

    /// <summary>Lets the player move furniture that is already in the room, with everything on it.</summary>
    public void PickUp(Item item)
    {
        var grid = item.GridBelongTo!;
        var carried = grid.FindItemsOnTop(item);
        foreach (var carriedItem in carried)
        {
            Tweens.Complete(carriedItem.Transform);
            grid.Clear(carriedItem);
            carriedItem.Transform.SetParent(item.Transform);
        }
        Tweens.Complete(item.Transform);
        grid.Clear(item);
        itemList.Remove(item);
        StartMoving(new MovingFurniture(item, grid, grid.GridToWorld(item.gridPosition, item.dimensions), carried, home: (grid, item.gridPosition, item.itemFace)));
        AudioController.Instance?.PlaySE("pick_up").Forget();
    }

    /// <summary>Moves the furniture to a point on a grid.</summary>
    public void MoveTo(PlacementGrid grid, Vector3 point) => moving!.MoveTo(grid, point);

    /// <summary>Puts the furniture down at its current position. Returns false if it does not fit there.</summary>
    public bool ModifyComfirm()
    {
        if (moving is not { Status: FitStatus.Fits } furniture) return false;
        PutDown(furniture, furniture.Grid, furniture.Cell);
        return true;
    }

    /// <summary>Puts the furniture back to its original position, or into storage if it was not in the room before.</summary>
    public void ModifyCancel()
    {
        if (moving is not { OriginalPosition: var (grid, first, _) } furniture)
        {
            ModifyRemove();
            return;
        }
        furniture.RotateBack();
        PutDown(furniture, grid, first);
    }

    /// <summary>Moves the furniture to storage. Everything that was on it stays in the room and drops onto whatever is below.</summary>
    public void ModifyRemove()
    {
        var (furniture, item) = (moving!, moving!.Item);
        if (furniture.OriginalPosition is var (grid, first, _))
        {
            furniture.RotateBack();
            (item.Transform.Position, item.Transform.WorldAngles) = (grid.GridToWorld(first, item.dimensions), furniture.FinalRotation);
            StopMoving(furniture, grid);
        }
        else StopMoving(furniture, furniture.Grid);
        item.Object.DestroyNow();
        Changed.Notify().Forget();
    }

    /// <summary>Rotates the furniture, with everything on it, by 90 degrees to the right.</summary>
    public void ModifyRotate()
    {
        if (!IsCurrentItemGrounded) return;
        moving!.Rotate();
        AudioController.Instance?.PlaySE("cloth").Forget();
    }

    /// <summary>Returns the point at which the buttons for the furniture are displayed: its center on the floor, or its lower edge on a wall.</summary>
    public Vector3 ModifyUIPosition()
    {
        var (grid, size) = (moving!.Grid, moving.Item.dimensions);
        return grid.GridToWorld(moving.Cell, grid.IsWall ? size with { Y = 0 } : size);
    }

    void StartMoving(MovingFurniture furniture)
    {
        (moving, F_mode, pressedItem) = (furniture, PlacementMode.Modify, null);
        ShowFootprints(furniture.Item, !furniture.Grid.IsWall);
        CutHole(furniture.Item, false);
        UpdateMoving(furniture);
        Changed.Notify().Forget();
    }

    void UpdateMoving(MovingFurniture furniture)
    {
        HandleDrag(furniture);
        furniture.UpdatePosition();
        (outline.targetObj, outline.Fits) = (furniture.Item.Object, furniture.Status == FitStatus.Fits);
    }

    /// <summary>Ends the movement of a furniture item. Everything that was on it now stands on whatever is below.</summary>
    void StopMoving(MovingFurniture furniture, PlacementGrid grid)
    {
        foreach (var carriedItem in furniture.ItemsOnTop)
        {
            var first = grid.WorldToGrid(carriedItem.Transform.Position, carriedItem.dimensions);
            carriedItem.Transform.SetParent(furnitures.Transform);
            carriedItem.PlaceOn(grid, first);
        }
        ShowFootprints(furniture.Item, false);
        CutHole(furniture.Item, true);
        furniture.Grid.ShowGrid(false);
        outline.targetObj = null;
        (moving, F_mode) = (null, PlacementMode.View);
    }

    void PutDown(MovingFurniture furniture, PlacementGrid grid, Cell first)
    {
        var item = furniture.Item;
        item.PlaceOn(grid, first);
        itemList.Add(item);
        StopMoving(furniture, grid);
        if (grid.property == FurnitureProperty.GroundObject) RaiseDust(item.Transform.Position);
        foreach (var landed in furniture.ItemsOnTop.Prepend(item)) Drop(landed.Transform, grid.Transform.Up * MovingFurniture.FloatHeight);
        AudioController.Instance?.PlaySE(item.PutDownSound).Forget();
        Changed.Notify().Forget();
    }

    static void Drop(Transform furniture, Vector3 start)
    {
        var position = furniture.LocalPosition;
        furniture.LocalPosition += start;
        furniture.MoveTo(position, FallDuration).With(Ease.InQuad).Then(() =>
        {
            furniture.LocalScale = new Vector3(1, LandingScale, 1);
            furniture.ScaleTo(1, LandingDuration);
        });
    }

    static void RaiseDust(Vector3 position)
    {
        if (ObjectPooling.CreateParticle(Dust) is not { } dust) return;
        dust.Transform.Position = position;
        // Give the dust the color of the light in the room. With its default color, it would seem to glow at night.
        dust.GetBelow<ParticleSystem>()!.StartColor = Light.Ambient;
        Tools.SetParticleLiftTime(dust, FallDuration);
    }

    /// <summary>Shows or hides the footprints next to furniture on the floor. They mark where characters step to use it.</summary>
    void ShowFootprints(Item movingItem, bool areShown)
    {
        foreach (var item in itemList.Append(movingItem))
            foreach (var step in item.triggerPoints) step.Get<MeshRenderer>()!.Enabled = areShown && item.stackLayer == 0;
    }

    /// <summary>
    /// Cuts the hole for a window or a door into the wall, or closes the hole when the item leaves the wall. Does nothing for other furniture.
    /// </summary>
    static void CutHole(Item item, bool isCut) => item.GetBelow<BooleanSubstractor>(withInactive: true)?.Object.ActiveSelf = isCut;
}
