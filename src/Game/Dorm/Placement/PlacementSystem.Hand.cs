using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

// The piece in hand: it is the piece itself, with all that stands on it, and floats over the cells that it would take.
public sealed partial class PlacementSystem
{
    /// <summary>How far it floats above them.</summary>
    const float Lift = 0.34f;

    const float Pace = 90, FallSeconds = 0.1f;

    /// <summary>How much a piece gives where it lands, and how long.</summary>
    const float LandedHeight = 0.96f, GiveSeconds = 0.12f;

    const string Dust = "LandDust.prefab";

    static readonly int pieces = Layers.Mask("MovableObject1", "MovableObject2");

    readonly DormOutline outline = Scenes.Find<DormOutline>()!;

    /// <summary>The new piece, or the part of the room, that is on its way.</summary>
    readonly Latest wanted = new();

    /// <summary>What stands on the piece in hand, the lowest first.</summary>
    List<Item> carried = [];

    /// <summary>Where it stood before; null for one that comes from the storage.</summary>
    (PlacementGrid Grid, Cell Cell, ItemFace Face)? home;

    PlacementGrid grid;
    Cell cell;

    /// <summary>Where its middle is wanted on the grid, whether there is a cell or not.</summary>
    Vector3 aim;

    /// <summary>Its place, and how far it has been turned.</summary>
    Glide floating;
    float angle;

    public PlacementSystem() => grid = grids[0];

    public Item? HeldItem { get; private set; }

    /// <summary>Whether the piece in hand can stand where it is.</summary>
    public FitStatus CurrentFitStatus { get; private set; }

    /// <summary>Whether the piece in hand comes from the room, and not from the storage.</summary>
    public bool IsItemNeedsBackup => home is not null;

    /// <summary>Whether the piece in hand can be turned; what hangs on a wall cannot.</summary>
    public bool IsCurrentItemGrounded => HeldItem is not null && !grid.IsWall;

    /// <summary>Takes a new piece in hand, in the middle of where its like belongs. False where there is no such piece.</summary>
    public async Task<bool> ChangePrefab(int modelID)
    {
        if (FurniturePreset.Instance.Find(modelID) is not { Part: null } row) return false;
        var isTaken = false;
        await wanted.Take(LoadFurniture(row.prefab), template =>
        {
            if (template is null) return;
            if (HeldItem is not null) ModifyCancel();
            var place = grids.Find(grid => (int)grid.property == row.property)!;
            TakeInHand(Create(row, template), place, place.CenterWPos());
            isTaken = true;
        });
        return isTaken;
    }

    /// <summary>The same under the finger, which moves it from then on.</summary>
    public async Task DragPrefab(int modelID)
    {
        if (!await ChangePrefab(modelID)) return;
        held = HeldItem!.Transform.ToWorld(HeldItem.Get<BoxCollider>()!.Center) - HeldItem.Transform.Position;
        Follow(Camera.Main!.ScreenToRay(Input.Pointer));
    }

    /// <summary>Takes a piece in hand that stands in the room, with all that stands on it.</summary>
    public void PickUp(Item item)
    {
        var place = item.GridBelongTo!;
        home = (place, item.gridPosition, item.itemFace);
        carried = place.FindAbove(item);
        foreach (var above in carried)
        {
            Tweens.Complete(above.Transform);
            place.Clear(above);
            above.Transform.SetParent(item.Transform);
        }
        Tweens.Complete(item.Transform);
        place.Clear(item);
        itemList.Remove(item);
        TakeInHand(item, place, place.GridToWorld(item.gridPosition, item.dimensions));
        AudioController.Instance?.PlaySE("pick_up").Forget();
    }

    /// <summary>Moves the piece in hand over a point of a grid.</summary>
    public void MoveTo(PlacementGrid place, Vector3 point)
    {
        if (place != grid) grid.ShowGrid(false);
        (grid, aim) = (place, point);
        if (grid.IsWall && HeldItem!.itemFace != grid.face)
        {
            angle += Angles.Wrap(((int)grid.face - (int)HeldItem.itemFace) * 90);
            HeldItem.itemFace = grid.face;
        }
        FindCell();
    }

    /// <summary>Puts the piece down where it is. False where it does not fit.</summary>
    public bool ModifyComfirm()
    {
        if (HeldItem is not { } item || CurrentFitStatus != FitStatus.Fits) return false;
        PutDown(item, grid, cell);
        return true;
    }

    /// <summary>Puts the piece back where it was before, or into storage if it came from there.</summary>
    public void ModifyCancel()
    {
        if (home is not var (place, first, _))
        {
            ModifyRemove();
            return;
        }
        TurnHome();
        PutDown(HeldItem!, place, first);
    }

    /// <summary>Puts the piece into storage. What stood on it stays where it was, on whatever is below.</summary>
    public void ModifyRemove()
    {
        var item = HeldItem!;
        if (home is var (place, first, _))
        {
            TurnHome();
            (item.Transform.Position, item.Transform.WorldAngles) = (place.GridToWorld(first, item.dimensions), AnglesOf(item));
            LetGo(place);
        }
        else LetGo(grid);
        item.Object.DestroyNow();
        Changed.Notify().Forget();
    }

    /// <summary>Turns the piece a quarter to the right, with all that stands on it.</summary>
    public void ModifyRotate()
    {
        if (!IsCurrentItemGrounded) return;
        Turn();
        FindCell();
        AudioController.Instance?.PlaySE("cloth").Forget();
    }

    /// <summary>Where the piece would stand, or the lower edge of where it would hang, for what is shown below it.</summary>
    public Vector3 ModifyUIPosition() => grid.GridToWorld(cell, grid.IsWall ? HeldItem!.dimensions with { Y = 0 } : HeldItem!.dimensions);

    static Vector3 AnglesOf(Item item) => new(0, (int)item.itemFace * 90, 0);

    void TakeInHand(Item item, PlacementGrid place, Vector3 point)
    {
        (HeldItem, F_mode, held, pressed) = (item, PlacementMode.Modify, null, null);
        angle = (int)item.itemFace * 90;
        floating = new Glide { Value = new Vector4(point, angle) };
        ShowSteps(!place.IsWall);
        SetHole(false);
        MoveTo(place, point);
        Carry();
        Changed.Notify().Forget();
    }

    /// <summary>The hand is empty again, and what stood on the piece stands on whatever is below it now.</summary>
    void LetGo(PlacementGrid place)
    {
        foreach (var above in carried)
        {
            var first = place.WorldToGrid(above.Transform.Position, above.dimensions);
            above.Transform.SetParent(furnitures.Transform);
            above.StandOn(place, first);
        }
        ShowSteps(false);
        SetHole(true);
        grid.ShowGrid(false);
        outline.targetObj = null;
        (HeldItem, carried, home, held, F_mode) = (null, [], null, null, PlacementMode.View);
    }

    void PutDown(Item item, PlacementGrid place, Cell first)
    {
        List<Item> all = [item, .. carried];
        item.StandOn(place, first);
        itemList.Add(item);
        LetGo(place);
        if (place.property == FurnitureProperty.GroundObject) RaiseDust(item.Transform.Position);
        foreach (var landed in all) Drop(landed.Transform, place.Transform.Up * Lift);
        AudioController.Instance?.PlaySE(item.PutDownSound).Forget();
        Changed.Notify().Forget();
    }

    static void Drop(Transform piece, Vector3 from)
    {
        var place = piece.LocalPosition;
        piece.LocalPosition += from;
        piece.MoveTo(place, FallSeconds).With(Ease.InQuad).Then(() =>
        {
            piece.LocalScale = new Vector3(1, LandedHeight, 1);
            piece.ScaleTo(1, GiveSeconds);
        });
    }

    static void RaiseDust(Vector3 place)
    {
        if (ObjectPooling.CreateParticle(Dust) is not { } dust) return;
        dust.Transform.Position = place;
        // Else it would glow at night.
        dust.GetBelow<ParticleSystem>()!.StartColor = Light.Ambient;
        Tools.SetParticleLiftTime(dust, FallSeconds);
    }

    void Turn()
    {
        angle += 90;
        foreach (var item in carried.Prepend(HeldItem!)) item.Turn();
    }

    void TurnHome()
    {
        if (home!.Value.Grid.IsWall) HeldItem!.itemFace = home.Value.Face;
        while (HeldItem!.itemFace != home.Value.Face) Turn();
    }

    /// <summary>Shows from where people step up to what stands on the floor.</summary>
    void ShowSteps(bool areShown)
    {
        foreach (var item in itemList.Append(HeldItem!))
            foreach (var step in item.triggerPoints) step.Get<MeshRenderer>()!.Enabled = areShown && item.stackLayer == 0;
    }

    /// <summary>A window or a door cuts the wall only where it hangs.</summary>
    void SetHole(bool isCut) => HeldItem!.GetBelow<BooleanSubstractor>(withInactive: true)?.Object.ActiveSelf = isCut;

    void FindCell()
    {
        var size = HeldItem!.dimensions;
        cell = grid.InsideGrid(grid.WorldToGrid(aim, size), size);
        if (HeldItem.preset.typeSub == (int)FurnitureTypeSub.Door) cell = cell with { Y = 0 };
        CurrentFitStatus = grid.Fits(cell, HeldItem);
        if (CurrentFitStatus == FitStatus.Fits && Touches()) CurrentFitStatus = FitStatus.Overlaps;
        (outline.targetObj, outline.Fits) = (HeldItem.Object, CurrentFitStatus == FitStatus.Fits);
    }

    /// <summary>Whether it, or something on it, would reach into a piece of another grid. Carpets reach nobody.</summary>
    bool Touches()
    {
        if (grid.property == FurnitureProperty.Carpet) return false;
        var own = HeldItem!.Transform;
        var (place, turn) = (grid.GridToWorld(cell, HeldItem.dimensions, grid.HeightAt(cell)), Angles.ToRotation(AnglesOf(HeldItem)));
        return carried.Prepend(HeldItem).Any(item =>
        {
            var (box, isOwn) = (item.Get<BoxCollider>()!, item == HeldItem);
            var (at, angles) = isOwn ? (Vector3.Zero, Quaternion.Identity) : (item.Transform.LocalPosition, item.Transform.LocalRotation);
            return Physics.InBox(place + Vector3.Transform(at + Vector3.Transform(box.Center, angles), turn), box.Size, turn * angles, pieces)
                .Exists(other => !other.Transform.IsBelow(own) && other.Get<Item>()?.GridBelongTo is { property: not FurnitureProperty.Carpet } theirs && theirs != grid);
        });
    }

    /// <summary>Each frame: the piece follows the finger, and its cells say at once whether it fits.</summary>
    void Carry()
    {
        Drag();
        var size = HeldItem!.dimensions;
        grid.DeployPreview(cell, size, CurrentFitStatus, false);
        var goal = grid.GridToWorld(cell, size, grid.HeightUnder(cell, size)) + grid.Transform.Up * Lift;
        floating.Step(new Vector4(goal, angle), Pace, Clock.Delta);
        var now = floating.Value;
        (HeldItem.Transform.Position, HeldItem.Transform.WorldAngles) = (new Vector3(now.X, now.Y, now.Z), new Vector3(0, now.W, 0));
    }
}
