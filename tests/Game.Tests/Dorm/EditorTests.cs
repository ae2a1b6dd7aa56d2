/*
 * Checks the furniture editor and the shop preview of the dorm, mostly by tapping the real
 * buttons. Enter opens the editor from the main screen. The tests then compare two states: the
 * live layout that the placement system holds, and the saved one in Rooms.CurrentDorm, which
 * changes only when a layout or purchase is saved. Leaving the editor with a difference between
 * them leads to a dialog, whose buttons decide whether the live layout is saved, dropped or edited
 * further.
 */
using Kelto.DormScene;
using Kelto.MainScene;
using Kelto.Networking;

namespace Kelto.Tests;

public class EditorTests
{
    /// <summary>
    /// IDs as they appear in an item's modelID and in a shop article's contentID. A bought wall or
    /// view is stored in the dorm's matWall or matBkG.
    /// </summary>
    const int Table = 22, Bath = 39, BambooWall = 7, CreekView = 8;
    /// <summary>
    /// The names fit the question about unsaved changes. Other dialogs share the same buttons, so
    /// SaveButton also confirms loading or deleting a layout and closes an error message.
    /// </summary>
    const string Dialog = "dialogUI/Box/Buttons", SaveButton = $"{Dialog}/button1", DiscardButton = $"{Dialog}/button2", StayButton = $"{Dialog}/button3";

    /// <summary>
    /// Looked up at each use, because one test leaves the dorm and enters it again.
    /// </summary>
    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    /// <summary>
    /// The client's own record of the player's furniture. Changing it here does not tell the
    /// server.
    /// </summary>
    static DormNetwork ServerData => User.DormNetwork;

    [Fact]
    public void FurnitureIsDraggedFromListIntoRoomAndSaved() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap("Pieces/Clear");
        Assert.Empty(Placement.itemList);
        // Counted after the room is cleared, so that the table dragged in below is the only
        // difference.
        var storedCount = Placement.GetUnDeployed()[Table];

        // Drag a furniture item out of the list: it must follow the pointer.
        var start = Scenes.FindObject("八仙桌")!.Rect.GetScreenCenter();
        var end = new Vector2(start.X + 200, Screen.Size.Y / 2);
        InputFeed.MovePointer(start);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(2);
        // A first small movement starts the drag. The item appears some time later, so the test
        // waits for it before it moves the pointer to the target.
        InputFeed.MovePointer(start + new Vector2(0, 20));
        await game.Until(static () => Placement.MovingItem is not null);
        InputFeed.MovePointer(end);
        await game.Frames(20);
        var pixel = Camera.Main!.WorldToScreen(Placement.MovingItem!.Transform.Position);
        Assert.InRange(Vector2.Distance(end, new Vector2(pixel.X, pixel.Y)), 0, 100);
        // Releasing the button does not place the item. It stays the moving item until it is
        // confirmed, which is why it can still be rotated.
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Tap("Modify/Bar/Rotate");
        await game.Tap("Modify/Bar/Confirm");
        Assert.Equal((Table, storedCount - 1), (Assert.Single(Placement.itemList).modelID, Placement.GetUnDeployed()[Table]));

        await game.Tap("Pieces/Save");
        await game.Until(static () => Rooms.nowShowUI == Rooms.baseUI);
        Assert.True(Placement.IsSameAs(Rooms.CurrentDorm));
        Assert.Equal(PlacementMode.None, Placement.F_mode);
    });

    [Fact]
    public void TappedFurnitureCanBeMovedToStorage() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (furniture, count) = (Placement.itemList.Find(static item => item.modelID == Table)!, Placement.itemList.Count);
        // Aims at the center of the collider, since the tap has to hit the collider and the item's
        // own position may lie at its border.
        var pixel = Camera.Main!.WorldToScreen(furniture.Transform.ToWorld(furniture.Get<BoxCollider>()!.Center));
        InputFeed.MovePointer(new Vector2(pixel.X, pixel.Y));
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Until(static () => Placement.MovingItem is not null);
        await game.Tap("Modify/Bar/Remove");
        await game.Frames(5);
        Assert.Equal((null, count - 1), (Placement.MovingItem, Placement.itemList.Count));
    });

    [Fact]
    public void LeavingWithUnsavedLayoutAsksPlayer() => GameClient.Play(async game =>
    {
        await Enter(game);
        await game.Tap("Pieces/Clear");
        await game.Tap("SetFurnitureUI/View/Back");
        await game.Tap(StayButton);
        Assert.Empty(Placement.itemList);

        // The server rejects furniture that it does not know. The editor stays open, and the player can remove the item and try again.
        ServerData.UpdateFurniture(new Furniture { FurnitureID = Bath, Quantity = 1 });
        // The client now believes that it owns one bath, so placing it succeeds here and only the
        // server can object.
        Assert.True(await Placement.ChangePrefab(Bath));
        ButtonFunctionTools.OpenShopUI();
        await game.Tap(SaveButton);
        // The dialog first shows the question about the unsaved layout. Any other text means that
        // the server's answer has arrived.
        await game.Until(() => game.Text("dialogUI/Box/contentText") is not null and not "剛剛的擺設還沒存，要怎麼辦？");
        await game.Tap(SaveButton);
        Assert.Equal((Rooms.setFurnitureUI, Bath), (Rooms.nowShowUI, Assert.Single(Placement.itemList).modelID));
        // The empty room contains nothing that the server could reject, so this time the save
        // succeeds and the game goes on to the shop, which unloads the dorm.
        Placement.ClearRoom();
        ButtonFunctionTools.OpenShopUI();
        await game.Tap(SaveButton);
        await game.Until(static () => Rooms is null);

        // The back button opens the furniture editor again.
        await game.Until(static () => !LoadUI.IsNeeded);
        GameManager.GetInstance()!.LoadPrevScene();
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true } rooms && rooms.nowShowUI == rooms.setFurnitureUI);
        Assert.Empty(Placement.itemList);

        // Furniture that the player is moving counts as an unsaved change.
        Assert.True(await Placement.ChangePrefab(Table));
        // The table is placed and picked up again, so at the moment of leaving it is the moving
        // item.
        Assert.True(Placement.ModifyComfirm());
        Placement.PickUp(Placement.itemList[0]);
        await game.Tap("SetFurnitureUI/View/Back");
        await game.Tap(DiscardButton);
        await game.Until(static () => Rooms.nowShowUI == Rooms.baseUI);
        Assert.Empty(Placement.itemList);
    });

    [Fact]
    public void UnsavedLayoutIsNotOfferedToTheNextAccount() => GameClient.Play(async game =>
    {
        await Enter(game);
        Placement.ClearRoom();
        // Makes sure that there is an unsaved layout to offer. Otherwise the final check would
        // pass without testing anything.
        Assert.NotNull(DormManager.LoadMySet(Rooms.UnsavedLayout));
        var (account, title) = (User.AccountNetwork, GameManager.GetInstance());
        Assert.True(await account.DeleteAccountApi(account.DeleteAccountDataByPlayer));
        // Deleting the account restarts the game. The old manager may still be there for a while,
        // so the test waits for a different one that is initialized.
        await game.Until(() => GameManager.GetInstance() is { m_hasInit: true } next && next != title);
        await Enter(game);
        // Gives a dialog time to appear before its absence is checked.
        await game.Frames(5);
        Assert.Null(game.Text("dialogUI"));
    });

    [Fact]
    public void LayoutsAreSavedLoadedAndDeleted() => GameClient.Play(async game =>
    {
        await Enter(game);
        var oldCount = Placement.itemList.Count;
        // A slot that cannot be read must not hide the others.
        Directory.CreateDirectory(Path.Combine(DataFolder.Path, "DormData1.json"));
        // The folder has the name of the file for slot 1, so reading that slot fails. Slot 2 must
        // still be usable.
        await game.Tap("Kinds/MySet");
        await game.Tap("Layouts/Keep");
        await game.Tap("Layout2/Tap");
        // No name is entered, so the slot must show the default one.
        await game.Tap("m_okButton");
        Assert.Equal("未命名記錄", game.Text("Layout2/Tap/Kept/Name"));
        // With the room empty, only loading the slot can bring back the old count.
        Placement.ClearRoom();
        // The same tap that stored the layout before now loads it, so the storing mode must have
        // ended after one use.
        await game.Tap("Layout2/Tap");
        await game.Tap(SaveButton);
        await game.Until(() => Placement.itemList.Count == oldCount);
        await game.Tap("Layouts/Remove");
        await game.Tap("Layout2/Tap");
        await game.Tap(SaveButton);
        Assert.Null(DormManager.LoadMySet(2));
    });

    [Fact]
    public void PreviewedFurnitureStaysOnlyAfterPurchase() => GameClient.Play(async game =>
    {
        await Enter(game);
        // FindAll returns a new list, which is needed because ModifyRemove takes items out of
        // itemList during the loop. Wall items stay, as the preview of the view needs them later.
        foreach (var furniture in Placement.itemList.FindAll(static item => !item.GridBelongTo!.IsWall))
        {
            Placement.PickUp(furniture);
            Placement.ModifyRemove();
        }
        var oldLayout = new DormData();
        Placement.SaveItemPlacement(oldLayout);

        await game.Tap("Pieces/Shop");
        await OpenPreview(game, BambooWall);
        // A preview changes the live layout itself, so going back must undo it completely.
        Assert.False(Placement.IsSameAs(oldLayout));
        await game.Tap("PlacementPreviewUI/View/Back");
        await game.Until(static () => Rooms.nowShowUI == Rooms.shopUI);
        Assert.True(Placement.IsSameAs(oldLayout));

        // Opened from the furniture editor: the purchase is saved later, with the rest of the layout.
        await OpenPreview(game, Bath);
        await game.Tap("PlacementPreviewUI/View/Modify/Bar/Confirm");
        await game.Tap("BuyFurnitureUI/View/Box/Answers/Yes");
        await game.Until(static () => Rooms.nowShowUI == Rooms.shopUI);
        Assert.Equal((0, Bath), (Placement.GetUnDeployed()[Bath], Placement.itemList[^1].modelID));
        Rooms.ReturnToPrevUI();
        // The change flag marks the bought bath as not yet saved, which is why the next tap on the
        // back button leads to the dialog.
        Assert.Equal((Rooms.setFurnitureUI, true), (Rooms.nowShowUI, Rooms.setFurnitureUI.ChangeFlag));
        await game.Tap("SetFurnitureUI/View/Back");
        await game.Tap(DiscardButton);
        await game.Until(static () => Rooms.nowShowUI == Rooms.baseUI);

        // Opened from the room: the purchase is saved at once.
        await game.Tap("BaseUI/View/Shop");
        await OpenPreview(game, BambooWall);
        await game.Tap("PlacementPreviewUI/View/Item/Confirm");
        await game.Tap("BuyFurnitureUI/View/Box/Answers/Yes");
        await game.Until(static () => Rooms.nowShowUI == Rooms.shopUI);
        Assert.Equal((BambooWall, false), (Rooms.CurrentDorm.matWall, Rooms.setFurnitureUI.ChangeFlag));

        // A view is previewed without the windows, which are visible again afterwards.
        await OpenPreview(game, CreekView);
        var onWalls = Placement.itemList.FindAll(static item => item.GridBelongTo!.IsWall);
        // The check that follows would also pass for an empty list.
        Assert.NotEmpty(onWalls);
        Assert.DoesNotContain(onWalls, static item => item.Object.ActiveSelf);
        await game.Tap("PlacementPreviewUI/View/Item/Confirm");
        await game.Tap("BuyFurnitureUI/View/Box/Answers/Yes");
        await game.Until(static () => Rooms.nowShowUI == Rooms.shopUI);
        Assert.Equal(CreekView, Rooms.CurrentDorm.matBkG);
        Assert.All(onWalls, static item => Assert.True(item.Object.ActiveSelf));
    });

    static async Task OpenPreview(GameClient game, int furnitureID)
    {
        await game.Until(static () => !LoadUI.IsNeeded);
        // Opens the article directly instead of scrolling to it in the shop. First throws if no
        // article has this ID. The waits on both sides keep taps from landing on the loading
        // screen.
        Rooms.shopUI.OpenPreview(FurnitureShopPreset.Instance.Datas.First(article => article.contentID == furnitureID));
        await game.Until(static () => !LoadUI.IsNeeded);
    }

    /// <summary>
    /// Unlike a direct call, the taps also test the way through the menus. It ends with the editor
    /// open, not just the room.
    /// </summary>
    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Dormitory");
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await game.Tap("BaseUI/View/SetFurniture");
        await game.Until(static () => Rooms.nowShowUI == Rooms.setFurnitureUI);
    }
}
