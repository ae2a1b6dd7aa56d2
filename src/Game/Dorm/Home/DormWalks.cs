/*
 * Scripted walks that bring a visitor into the dormitory, by name. Most go through Enter, which
 * opens the dormitory, waits for its manager, furnishes the room from the inn table and sets day
 * or night. Hold builds on Enter and then moves one held piece to a given cell.
 */
using Engine;
using Kelto;
using Kelto.DormScene;
using Kelto.DormScene.Items.Placement;
using Kelto.Networking;

namespace Launcher;

sealed class DormWalks : RoomWalks
{
    /// <summary>
    /// The first four are grid numbers for the inn table; Bath and RoundWindow are furniture IDs
    /// passed to Hold.
    /// </summary>
    const int Floor = 1, Carpets = 2, Wall = 3, LeftWall = 4, Bath = 39, RoundWindow = 38;

    /// <summary>The inn as it is lived in.</summary>
    static readonly (int Kind, int Grid, Cell Cell, ItemFace Face)[] inn =
    [
        (21, Floor, new(11, 7), ItemFace.back), (26, Floor, new(5, 9), ItemFace.back), (30, Floor, new(1, 7), ItemFace.back), (24, Carpets, new(5, 2), ItemFace.back),
        (22, Floor, new(7, 3), ItemFace.back), (23, Floor, new(6, 5), ItemFace.back), (23, Floor, new(10, 2), ItemFace.Right), (25, Floor, new(15, 5), ItemFace.back),
        (27, Wall, new(8, 2), ItemFace.back), (27, Wall, new(12, 2), ItemFace.back), (29, Wall, new(1, 3), ItemFace.back),
        (28, LeftWall, new(2, 0), ItemFace.Left),
    ];

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["dorm-first"] = static visitor => InGame(visitor, "Buttons/Dormitory"),
        ["dorm"] = visitor => Enter(visitor, isNight: false),
        ["dorm-night"] = visitor => Enter(visitor, isNight: true),
        ["dorm-place"] = visitor => Hold(visitor, Bath, new Cell(11, 4)),
        ["dorm-place-no"] = visitor => Hold(visitor, Bath, new Cell(6, 3)),
        ["dorm-place-wall"] = visitor => Hold(visitor, RoundWindow, new Cell(5, 2)),
    };

    /// <summary>Into a room that is furnished.</summary>
    internal static async Task Enter(Visitor visitor, bool isNight)
    {
        await InGame(visitor, "Buttons/Dormitory");
        // A null manager counts as not ready, so the null-forgiving call to FurnishLike below
        // relies on this wait.
        await MainThread.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        // One update per kind, with its number of pieces in the table: kind 23 is listed twice, so
        // its Quantity is 2.
        foreach (var kind in inn.CountBy(static piece => piece.Kind)) UserNetwork.GetInstance()!.DormNetwork.UpdateFurniture(new Furniture { FurnitureID = kind.Key, Quantity = kind.Value });
        await DormManager.GetInstance()!.FurnishLike(new DormData
        {
            itemList = [.. inn.Select(static piece => new FurnitureData { FurnitureID = piece.Kind, grid = piece.Grid, sGridPosition = piece.Cell, sFace = piece.Face })],
        });
        await CompanionWalks.MoveIn();
        // Replaces the choice that DormRenderSetting makes from the local hour when it starts, so
        // the walk looks the same at any time.
        DormRenderSetting.GetInstance()!.ChangeTime(isNight);
        await visitor.Settle();
    }

    /// <summary>With a piece in hand.</summary>
    static async Task Hold(Visitor visitor, int kind, Cell cell)
    {
        await Enter(visitor, isNight: false);
        var placement = Kelto.Core.GetSystem<PlacementSystem>()!;
        placement.ChangeMode(PlacementMode.View);
        await placement.ChangePrefab(kind);
        // The grid follows the preset's property: wall objects go to GridWallM, everything else to
        // GridFloor.
        var grid = Scenes.FindObject(FurniturePreset.Instance.Find(kind)!.property == (int)FurnitureProperty.WallObject ? "GridWallM" : "GridFloor")!.Get<PlacementGrid>()!;
        placement.MoveTo(grid, grid.GridToWorld(cell, placement.HeldItem!.dimensions));
        await visitor.Settle();
    }
}
