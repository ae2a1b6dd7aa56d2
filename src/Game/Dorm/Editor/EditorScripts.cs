/*
 * Sets up named situations in the furniture editor and the purchase preview for a Visitor. The
 * layout entries build on OpenEditor, which enters the dorm, sets the owned quantities and taps
 * into the editor; AddBathtub and ShowLayouts continue from there. The furniture-try entries go
 * through OpenPreview instead, which fetches the shop data and opens placementPreviewUI. Move
 * serves both paths and needs an item that is already being moved.
 */
using Engine;
using Kelto;
using Kelto.DormScene;
using Kelto.DormScene.Items.Placement;
using Kelto.Networking;

namespace Launcher;

sealed class EditorScripts : UiScripts
{
    /// <summary>
    /// Furniture IDs, which are passed to ChangePrefab or matched against the contentID of shop
    /// items.
    /// </summary>
    const int Bath = 39, BambooWall = 7, CreekView = 8;

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["layout"] = visitor => OpenEditor(visitor),
        ["layout-place"] = async visitor =>
        {
            await AddBathtub(visitor);
            // Relies on the bathtub that AddBathtub has just confirmed being the last entry of
            // itemList.
            Placement.PickUp(Placement.itemList[^1]);
            await visitor.WaitUntilLoaded();
        },
        ["layout-no"] = async visitor =>
        {
            await OpenEditor(visitor);
            await PickUpBathtub(visitor, new Cell(6, 3));
        },
        ["layouts"] = visitor => ShowLayouts(visitor),
        ["layouts-save"] = async visitor =>
        {
            await ShowLayouts(visitor);
            // ShowLayouts has saved under 1 to 3, so Layout4 is the next slot.
            await visitor.Tap("Layouts/Keep", "Layout4/Tap");
        },
        ["layout-leave"] = async visitor =>
        {
            await AddBathtub(visitor);
            await visitor.Tap("SetFurnitureUI/View/Back");
        },
        ["furniture-try"] = async visitor =>
        {
            await OpenPreview(visitor, Bath);
            await Move(visitor, new Cell(11, 3));
        },
        ["furniture-try-wall"] = visitor => OpenPreview(visitor, BambooWall),
        ["furniture-try-view"] = visitor => OpenPreview(visitor, CreekView),
    };

    static PlacementSystem Placement => Kelto.Core.GetSystem<PlacementSystem>()!;

    /// <summary>Opens the furniture editor. The player owns three of every furniture item.</summary>
    static async Task OpenEditor(Visitor visitor)
    {
        await DormScripts.Enter(visitor, isNight: false);
        foreach (var row in FurniturePreset.Instance.Datas)
            User.DormNetwork.UpdateFurniture(new Furniture { FurnitureID = row.ID, Quantity = 3 });
        // The previous picture may have left an unsaved layout. The game would offer it.
        DormManager.DeleteMySet(Rooms.UnsavedLayout);
        await visitor.Tap("SetFurniture", "Sorts/LargeObject");
    }

    /// <summary>Adds a bathtub to the room without saving the layout.</summary>
    static async Task AddBathtub(Visitor visitor)
    {
        await OpenEditor(visitor);
        await PickUpBathtub(visitor, new Cell(11, 3));
        Placement.ModifyComfirm();
    }

    static async Task PickUpBathtub(Visitor visitor, Cell cell)
    {
        await Placement.ChangePrefab(Bath);
        await Move(visitor, cell);
    }

    static async Task Move(Visitor visitor, Cell cell)
    {
        var floor = Scenes.FindObject("GridFloor")!.Get<PlacementGrid>()!;
        // MovingItem must be set by now, so ChangePrefab has to finish first; the item's
        // dimensions are needed to turn the cell into a world position.
        Placement.MoveTo(floor, floor.GridToWorld(cell, Placement.MovingItem!.dimensions));
        await visitor.WaitUntilLoaded();
    }

    static async Task ShowLayouts(Visitor visitor)
    {
        await OpenEditor(visitor);
        // Index counts from 0, so the three names are saved under 1, 2 and 3.
        foreach (var (index, name) in new[] { "冬天的樣子", "大家都在", "曬棉被日" }.Index()) Rooms.SaveMySet(index + 1, name);
        await visitor.Tap("Kinds/MySet");
    }

    static async Task OpenPreview(Visitor visitor, int furnitureID)
    {
        await DormScripts.Enter(visitor, isNight: false);
        await User.DormNetwork.GetShopPresetFromServer();
        // The event takes the shop item's own ID, not the furniture ID. First throws if no shop
        // item has this contentID.
        Rooms.OpenUI(Rooms.placementPreviewUI, new PlacementPreviewUIEventArgs(FurnitureShopPreset.Instance.Datas.First(shopItem => shopItem.contentID == furnitureID).ID));
        await visitor.WaitUntilLoaded();
    }
}
