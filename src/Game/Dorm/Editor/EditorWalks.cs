/*
 * Provides named walks that lead a Visitor to a certain state of the furniture editor or the
 * purchase preview. Furnish is the base of the layout walks, and PutBath and Keep extend it with a
 * confirmed bathtub or three saved layouts. Try opens the preview without the editor. Hold and
 * Move place the item in hand on a cell of GridFloor, and Move ends by awaiting Settle.
 */
using Engine;
using Kelto;
using Kelto.DormScene;
using Kelto.DormScene.Items.Placement;
using Kelto.Networking;

namespace Launcher;

sealed class EditorWalks : RoomWalks
{
    const int Bath = 39, BambooWall = 7, CreekView = 8;

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["layout"] = visitor => Furnish(visitor),
        ["layout-place"] = async visitor =>
        {
            await PutBath(visitor);
            Placement.PickUp(Placement.itemList[^1]);
            await visitor.Settle();
        },
        ["layout-no"] = async visitor =>
        {
            await Furnish(visitor);
            // No ModifyComfirm follows, so the bathtub is still in hand at cell (6, 3).
            await Hold(visitor, new Cell(6, 3));
        },
        ["layouts"] = visitor => Keep(visitor),
        ["layouts-save"] = async visitor =>
        {
            await Keep(visitor);
            await visitor.Tap("Layouts/Keep", "Layout4/Tap");
        },
        ["layout-leave"] = async visitor =>
        {
            await PutBath(visitor);
            await visitor.Tap("SetFurnitureUI/View/Back");
        },
        ["furniture-try"] = async visitor =>
        {
            await Try(visitor, Bath);
            // Works because the preview loads furniture without a Part through ChangePrefab; for a
            // part of the room it calls ChangeBG instead, which is why the wall and view walks
            // stop after Try.
            await Move(visitor, new Cell(11, 3));
        },
        ["furniture-try-wall"] = visitor => Try(visitor, BambooWall),
        ["furniture-try-view"] = visitor => Try(visitor, CreekView),
    };

    static PlacementSystem Placement => Kelto.Core.GetSystem<PlacementSystem>()!;

    /// <summary>With a full shelf.</summary>
    static async Task Furnish(Visitor visitor)
    {
        await DormWalks.Enter(visitor, isNight: false);
        // Sets the quantities before the tap below opens the editor.
        foreach (var row in FurniturePreset.Instance.Datas)
            User.DormNetwork.UpdateFurniture(new Furniture { FurnitureID = row.ID, Quantity = 3 });
        await visitor.Tap("SetFurniture", "Sorts/LargeObject");
    }

    /// <summary>With something new that is not saved yet.</summary>
    static async Task PutBath(Visitor visitor)
    {
        await Furnish(visitor);
        await Hold(visitor, new Cell(11, 3));
        Placement.ModifyComfirm();
    }

    static async Task Hold(Visitor visitor, Cell cell)
    {
        // Awaited so that HeldItem is available when Move reads its dimensions.
        await Placement.ChangePrefab(Bath);
        await Move(visitor, cell);
    }

    static async Task Move(Visitor visitor, Cell cell)
    {
        var floor = Scenes.FindObject("GridFloor")!.Get<PlacementGrid>()!;
        Placement.MoveTo(floor, floor.GridToWorld(cell, Placement.HeldItem!.dimensions));
        await visitor.Settle();
    }

    static async Task Keep(Visitor visitor)
    {
        await Furnish(visitor);
        foreach (var (index, name) in new[] { "冬天的樣子", "大家都在", "曬棉被日" }.Index()) Rooms.SaveMySet(index + 1, name);
        await visitor.Tap("Kinds/MySet");
    }

    static async Task Try(Visitor visitor, int kind)
    {
        await DormWalks.Enter(visitor, isNight: false);
        // The shop data is requested before FurnitureShopPreset is searched below, where First
        // throws if nothing matches kind.
        await User.DormNetwork.GetShopPresetFromServer();
        Rooms.OpenUI(Rooms.placementPreviewUI, new PlacementPreviewUIEventArgs(FurnitureShopPreset.Instance.Datas.First(article => article.contentID == kind).ID));
        await visitor.Settle();
    }
}
