using Kelto.DormScene.Items.Placement;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.DormScene;

// How a piece is taken in hand and put down.
public sealed partial class PlacementSystem
{
    const float FallSeconds = 0.1f;

    /// <summary>How much a piece gives where it lands, and how long.</summary>
    const float LandedHeight = 0.96f, GiveSeconds = 0.12f;

    const string Dust = "LandDust.prefab";

    readonly DormOutline outline = Scenes.Find<DormOutline>()!;

    /// <summary>The new piece, or the part of the room, that is on its way.</summary>
    readonly Latest wanted = new();

    HeldPiece? hand;

    public Item? HeldItem => hand?.Item;

    /// <summary>Whether the piece in hand can stand where it is.</summary>
    public FitStatus CurrentFitStatus => hand?.Status ?? default;

    /// <summary>Whether the piece in hand comes from the room, and not from the storage.</summary>
    public bool IsItemNeedsBackup => hand is { Home: not null };

    /// <summary>Whether the piece in hand can be turned; what hangs on a wall cannot.</summary>
    public bool IsCurrentItemGrounded => hand is { Grid.IsWall: false };

    /// <summary>Takes a new piece in hand, in the middle of where its like belongs. False where there is no such piece.</summary>
    public async Task<bool> ChangePrefab(int modelID)
    {
        if (FurniturePreset.Instance.Find(modelID) is not { Part: null } row) return false;
        var isTaken = false;
        await wanted.Take(LoadFurniture(row.prefab), template =>
        {
            if (template is null) return;
            if (hand is not null) ModifyCancel();
            var place = grids.Find(grid => grid.property == row.property)!;
            TakeInHand(new HeldPiece(Create(row, template), place, place.CenterWPos(), carried: [], home: null));
            isTaken = true;
        });
        return isTaken;
    }

    /// <summary>The same under the finger, which moves it from then on.</summary>
    public async Task DragPrefab(int modelID)
    {
        if (!await ChangePrefab(modelID)) return;
        hand!.HoldMiddle();
        hand.Follow(Camera.Main!.ScreenToRay(Input.Pointer), grids);
    }

    /// <summary>Takes a piece in hand that stands in the room, with all that stands on it.</summary>
    public void PickUp(Item item)
    {
        var place = item.GridBelongTo!;
        var carried = place.FindAbove(item);
        foreach (var above in carried)
        {
            Tweens.Complete(above.Transform);
            place.Clear(above);
            above.Transform.SetParent(item.Transform);
        }
        Tweens.Complete(item.Transform);
        place.Clear(item);
        itemList.Remove(item);
        TakeInHand(new HeldPiece(item, place, place.GridToWorld(item.gridPosition, item.dimensions), carried, home: (place, item.gridPosition, item.itemFace)));
        AudioController.Instance?.PlaySE("pick_up").Forget();
    }

    /// <summary>Moves the piece in hand over a point of a grid.</summary>
    public void MoveTo(PlacementGrid place, Vector3 point) => hand!.MoveTo(place, point);

    /// <summary>Puts the piece down where it is. False where it does not fit.</summary>
    public bool ModifyComfirm()
    {
        if (hand is not { Status: FitStatus.Fits } piece) return false;
        PutDown(piece, piece.Grid, piece.Cell);
        return true;
    }

    /// <summary>Puts the piece back where it was before, or into storage if it came from there.</summary>
    public void ModifyCancel()
    {
        if (hand is not { Home: var (place, first, _) } piece)
        {
            ModifyRemove();
            return;
        }
        piece.TurnHome();
        PutDown(piece, place, first);
    }

    /// <summary>Puts the piece into storage. What stood on it stays where it was, on whatever is below.</summary>
    public void ModifyRemove()
    {
        var (piece, item) = (hand!, hand!.Item);
        if (piece.Home is var (place, first, _))
        {
            piece.TurnHome();
            (item.Transform.Position, item.Transform.WorldAngles) = (place.GridToWorld(first, item.dimensions), piece.Stance);
            LetGo(piece, place);
        }
        else LetGo(piece, piece.Grid);
        item.Object.DestroyNow();
        Changed.Notify().Forget();
    }

    /// <summary>Turns the piece a quarter to the right, with all that stands on it.</summary>
    public void ModifyRotate()
    {
        if (!IsCurrentItemGrounded) return;
        hand!.Turn();
        AudioController.Instance?.PlaySE("cloth").Forget();
    }

    /// <summary>Where the piece would stand, or the lower edge of where it would hang, for what is shown below it.</summary>
    public Vector3 ModifyUIPosition()
    {
        var (grid, size) = (hand!.Grid, hand.Item.dimensions);
        return grid.GridToWorld(hand.Cell, grid.IsWall ? size with { Y = 0 } : size);
    }

    void TakeInHand(HeldPiece piece)
    {
        (hand, F_mode, pressed) = (piece, PlacementMode.Modify, null);
        ShowSteps(piece.Item, !piece.Grid.IsWall);
        SetHole(piece.Item, false);
        Carry(piece);
        Changed.Notify().Forget();
    }

    void Carry(HeldPiece piece)
    {
        Drag(piece);
        piece.Float();
        (outline.targetObj, outline.Fits) = (piece.Item.Object, piece.Status == FitStatus.Fits);
    }

    /// <summary>The hand is empty again, and what stood on the piece stands on whatever is below it now.</summary>
    void LetGo(HeldPiece piece, PlacementGrid place)
    {
        foreach (var above in piece.Carried)
        {
            var first = place.WorldToGrid(above.Transform.Position, above.dimensions);
            above.Transform.SetParent(furnitures.Transform);
            above.StandOn(place, first);
        }
        ShowSteps(piece.Item, false);
        SetHole(piece.Item, true);
        piece.Grid.ShowGrid(false);
        outline.targetObj = null;
        (hand, F_mode) = (null, PlacementMode.View);
    }

    void PutDown(HeldPiece piece, PlacementGrid place, Cell first)
    {
        var item = piece.Item;
        item.StandOn(place, first);
        itemList.Add(item);
        LetGo(piece, place);
        if (place.property == FurnitureProperty.GroundObject) RaiseDust(item.Transform.Position);
        foreach (var landed in piece.Carried.Prepend(item)) Drop(landed.Transform, place.Transform.Up * HeldPiece.Lift);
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

    /// <summary>Shows from where people step up to what stands on the floor.</summary>
    void ShowSteps(Item inHand, bool areShown)
    {
        foreach (var item in itemList.Append(inHand))
            foreach (var step in item.triggerPoints) step.Get<MeshRenderer>()!.Enabled = areShown && item.stackLayer == 0;
    }

    /// <summary>A window or a door cuts the wall only where it hangs.</summary>
    static void SetHole(Item item, bool isCut) => item.GetBelow<BooleanSubstractor>(withInactive: true)?.Object.ActiveSelf = isCut;
}
