/*
 * Checks how furniture is placed, moved, stacked and saved in a dormitory room, by driving a
 * running game client. Tests that start from an empty room call Enter, then AddFurniture, which
 * takes a piece in hand, turns it, moves it to a cell and confirms it. Describe turns the placed
 * pieces into sorted tuples, so two layouts compare equal regardless of the order of their items.
 * Press and DragTo replace the direct calls where the mouse path itself is tested. The grid test
 * needs no client: it builds a grid and its pieces in a bare World.
 */
using Kelto.DormScene;
using Kelto.DormScene.Items.Placement;
using Kelto.MainScene;
using Kelto.Networking;
using Item = Kelto.DormScene.Items.Item;

namespace Kelto.Tests;

public class FurnishingTests
{
    /// <summary>
    /// IDs that go into ChangePrefab and come back as modelID on placed items and as FurnitureID in
    /// saved data.
    /// </summary>
    const int Bed = 21, Table = 22, Bench = 23, Carpet = 24, Lamp = 25, Window = 27;

    /// <summary>
    /// Looked up on each access, so a test that leaves and reopens the dormitory does not hold on
    /// to an earlier instance.
    /// </summary>
    static PlacementSystem Placement => Core.GetSystem<PlacementSystem>()!;

    /// <summary>
    /// Takes one layout through a first save, a save of changes, a device slot, a reset to the
    /// current room and a new login. The same sorted tuples must come back from the slot and after
    /// the login.
    /// </summary>
    [Fact]
    public void SavedLayoutIsRestoredExactly() => GameClient.Play(async game =>
    {
        await Enter(game);
        await AddFurniture(Table, "GridFloor", new Cell(7, 3));
        // The table starts at cell (7, 3) and also covers (8, 3), so the lamp lands on top of it.
        // That is why layer 6 is expected for the lamp below, while the bench on the floor has
        // layer 0.
        await AddFurniture(Lamp, "GridFloor", new Cell(8, 3));
        await AddFurniture(Bench, "GridFloor", new Cell(10, 2), turns: 1);
        await AddFurniture(Carpet, "GridCarpet", new Cell(5, 2));
        await AddFurniture(Window, "GridWallM", new Cell(8, 2));
        await AddFurniture(Window, "GridWallR", new Cell(3, 2));
        Assert.True(await Rooms.SaveDormPlacement());

        // The second save sends only the changes: a moved bench and a removed window.
        Placement.PickUp(Find(Bench));
        Move("GridFloor", new Cell(1, 1));
        Assert.True(Placement.ModifyComfirm());
        // Both windows share one ID, so the ID alone is ambiguous. Last takes the one that comes
        // later in itemList.
        Placement.PickUp(Placement.itemList.Last(static item => item.modelID == Window));
        Placement.ModifyRemove();
        // Read before the save, so the value stored in the room is compared with one computed
        // independently of it.
        var beauty = Placement.GetGorgeous();
        Assert.True(await Rooms.SaveDormPlacement());
        Assert.Equal(beauty, Rooms.CurrentDorm.gorgeous);
        var oldLayout = Describe();
        // Six pieces were placed and one window was removed, which leaves five.
        Assert.Equal(5, oldLayout.Count);
        Assert.Contains((Lamp, new Cell(8, 3), ItemFace.back, 6, 1), oldLayout);
        Assert.Contains((Bench, new Cell(1, 1), ItemFace.Right, 0, 1), oldLayout);

        // A layout saved on the device can be loaded again. A corrupted file counts as an empty slot.
        Rooms.SaveMySet(3, "冬天");
        // Emptying the room first means that the matching layout below can only come from the
        // loaded slot. The IsSameAs check proves that the room really differs at this point.
        Placement.ClearRoom();
        Assert.False(Placement.IsSameAs(Rooms.CurrentDorm));
        var savedLayout = DormManager.LoadMySet(3)!;
        await Rooms.ApplyLayout(savedLayout);
        Assert.Equal("冬天", savedLayout.mySetName);
        Assert.Equal(oldLayout, Describe());
        // The pattern also matches files whose names continue after "json", so no second copy of
        // the slot can supply a valid layout. The text is well-formed JSON, but its list holds a
        // null instead of a piece.
        foreach (var file in Directory.GetFiles(DataFolder.Path, "DormData3.json*")) File.WriteAllText(file, """{"itemList":[null]}""");
        Assert.Null(DormManager.LoadMySet(3));
        // Selecting room 0 again rebuilds the placement from the room data, so the two must agree
        // afterwards.
        await Rooms.SetCurrentDorm(0);
        Assert.True(Placement.IsSameAs(Rooms.CurrentDorm));

        await game.Tap("BaseUI/View/Back");
        await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true });
        // A new login comes before the room is reopened, so the last comparison rests on what the
        // server has stored.
        Assert.True(await User.Login());
        await OpenRoom(game);
        Assert.Equal(oldLayout, Describe());
        // Describe leaves inRoomID out of its tuples, so it needs a check of its own.
        Assert.All(Placement.itemList, static item => Assert.NotEqual(0, item.ToSavedData(1).inRoomID));
    });

    /// <summary>
    /// Uses OpenRoom rather than Enter, because here the Clear button has to empty the room, not a
    /// direct call to ClearRoom.
    /// </summary>
    [Fact]
    public void EmptyRoomIsFurnishedWithMouse() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await OpenRoom(game);
        await game.Tap("BaseUI/View/SetFurniture");
        await game.Tap("Pieces/Clear");
        await game.Frames(60);
        await game.Tap("Kinds/All");
        await game.Tap("List/View/Content/驛站的床");
        await DragTo(game, "GridFloor", new Cell(5, 8));
        await game.Tap("Modify/Bar/Confirm");

        // A window does not fit behind the bed. The window size changes while the player is dragging.
        await game.Frames(60);
        await game.Tap("Kinds/Wall");
        await game.Tap("Sorts/Window");
        await game.Tap("List/View/Content/木格窗");
        // Column 5 of the wall is where the bed was just placed, at floor cell (5, 8), so the fit
        // must fail. The window stays in hand and the next drag continues with it.
        await DragTo(game, "GridWallM", new Cell(5, 0));
        Assert.Equal(FitStatus.Overlaps, Placement.CurrentFitStatus);
        // DragTo computes its pixels from the camera at the time of the call, so the second drag
        // works with the new size without any change to the test.
        Screen.Resize(1440, 1080);
        await DragTo(game, "GridWallM", new Cell(9, 3));
        await game.Tap("Modify/Bar/Confirm");
        await game.Tap("Pieces/Save");
        // The save runs over several frames. The return to baseUI shows that it has ended and that
        // CurrentDorm can be read.
        await game.Until(static () => Rooms.nowShowUI == Rooms.baseUI);
        Assert.Equal([(Bed, new Cell(5, 8)), (Window, new Cell(9, 3))], Rooms.CurrentDorm.itemList.Select(static furniture => (furniture.FurnitureID, furniture.sGridPosition)));
    });

    /// <summary>The request reaches the server, but its response is lost. The server then has the table, and the client does not know that.</summary>
    [Fact]
    public void LayoutCanBeSavedAfterLostResponse() => GameClient.Play(async game =>
    {
        await Enter(game);
        await AddFurniture(Table, "GridFloor", new Cell(7, 3));
        await SaveWithLostResponse(game);

        // The server has the table at (7, 3), but the client got no confirmation. If the next save
        // simply added the moved table, the server would hold two, which Assert.Single below rules
        // out.
        Placement.PickUp(Find(Table));
        Move("GridFloor", new Cell(1, 1));
        Assert.True(Placement.ModifyComfirm());
        Assert.True(await Rooms.SaveDormPlacement());
        Assert.True(await User.Login());
        Assert.Equal(new Cell(1, 1), Assert.Single(User.DormNetwork.GetDormDataCollection().DormList[0].itemList).sGridPosition);
    });

    /// <summary>The request reaches the server, but its response is lost. On the server, the table is then removed and a lamp is added.</summary>
    [Fact]
    public void DiscardedLayoutIsRevertedOnServerAfterLostResponse() => GameClient.Play(async game =>
    {
        await Enter(game);
        await AddFurniture(Table, "GridFloor", new Cell(7, 3));
        Assert.True(await Rooms.SaveDormPlacement());
        Placement.PickUp(Find(Table));
        Placement.ModifyRemove();
        await AddFurniture(Lamp, "GridFloor", new Cell(2, 2));
        await SaveWithLostResponse(game);

        // Selecting the room again drops the unconfirmed edits, so the client is back at the saved
        // table. The server still holds the lamp at (2, 2) and must be brought back to the table
        // at (7, 3) by the time the player has left.
        await Rooms.SetCurrentDorm(0);
        await game.Tap("BaseUI/View/Back");
        await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true });
        Assert.True(await User.Login());
        var furniture = Assert.Single(User.DormNetwork.GetDormDataCollection().DormList[0].itemList);
        Assert.Equal((Table, new Cell(7, 3)), (furniture.FurnitureID, furniture.sGridPosition));
    });

    /// <summary>
    /// Moves, rotates, cancels and removes a table while a lamp stands on it, then restores a
    /// layout that asks for one table too many.
    /// </summary>
    [Fact]
    public void ItemsOnFurnitureMoveWithItAndAreNeverLost() => GameClient.Play(async game =>
    {
        await Enter(game);
        await AddFurniture(Table, "GridFloor", new Cell(7, 3));
        await AddFurniture(Lamp, "GridFloor", new Cell(8, 3));
        var oldLayout = Describe();

        // With the mouse: a tap picks the table up, and dragging moves it.
        var table = Find(Table);
        await Press(game, table, new Vector2(0, 0));
        Assert.Equal(table, Placement.MovingItem);
        // A drag of 300 pixels does not end at a cell known in advance, so the test checks just
        // that the table moved to a lower column than 7.
        await Press(game, table, new Vector2(-300, 0));
        Placement.ModifyRotate();
        Assert.True(Placement.ModifyComfirm());
        Assert.True(table.gridPosition.X < 7, $"The table is at {table.gridPosition}.");
        // The lamp began one column beyond the table's own cell (8 - 7 = 1). After the quarter
        // turn it stands on that cell itself, still at layer 6.
        Assert.Equal((6, new Cell(table.gridPosition.X, table.gridPosition.Y)), (Find(Lamp).stackLayer, Find(Lamp).gridPosition));

        Placement.PickUp(table);
        Placement.ModifyRotate();
        Move("GridFloor", new Cell(12, 6));
        // Read while the table is held over (12, 6). The check after ModifyCancel works because
        // gridPosition keeps the last confirmed cell until the move is confirmed.
        var oldCell = table.gridPosition;
        Placement.ModifyCancel();
        // ItemFace.Right is the result of the first, confirmed turn. The second turn has to be
        // undone together with the move.
        Assert.Equal((oldCell, ItemFace.Right, 6), (table.gridPosition, table.itemFace, Find(Lamp).stackLayer));

        Placement.PickUp(table);
        Placement.ModifyRemove();
        // With the table gone, the lamp drops from layer 6 to 0 but keeps its cell, which equals
        // oldCell since the first turn.
        Assert.Equal((0, oldCell), (Assert.Single(Placement.itemList).stackLayer, Find(Lamp).gridPosition));
        Assert.Equal((1, 1), (Placement.GetUnDeployed()[Table], Placement.GetUnDeployed()[Lamp]));

        // Furniture that the player does not own, or that has nothing to stand on, stays in storage.
        Assert.Equal([Table], await Placement.SetUpItemPlacement(new DormData
        {
            itemList = [.. oldLayout.Append(oldLayout[0] with { Cell = new Cell(0, 0) }).Select(static furniture => new FurnitureData
            {
                FurnitureID = furniture.Kind, sGridPosition = furniture.Cell, sFace = furniture.Face, sStackLayer = furniture.Layer, grid = furniture.Grid,
            })],
        }));
        Assert.Equal(oldLayout, Describe());
    });

    /// <summary>The floor behind the table is at the same pixel.</summary>
    [Fact]
    public void FurnitureDraggedOntoTableStandsOnIt() => GameClient.Play(async game =>
    {
        await Enter(game);
        await AddFurniture(Table, "GridFloor", new Cell(7, 3));
        // The new lamp is parked at (2, 2), away from the table, so that the mouse drag has to
        // carry it there.
        Assert.True(await Placement.ChangePrefab(Lamp));
        Move("GridFloor", new Cell(2, 2));
        await game.Frames(30);
        var (lamp, floor, goal) = (Placement.MovingItem!, Scenes.FindObject("GridFloor")!.Get<PlacementGrid>()!, new Cell(8, 3));
        // The offset is the pixel distance from the lamp to the goal cell at height 6, the level
        // of the table top. Cell (8, 3) belongs to the table that starts at (7, 3).
        await Press(game, lamp, ToScreen(floor.GridToWorld(goal, lamp.dimensions, height: 6)) - ToScreen(lamp.Transform.Position));
        Assert.True(Placement.ModifyComfirm());
        Assert.Equal((goal, 6), (lamp.gridPosition, lamp.stackLayer));
    });

    [Fact]
    public void GridChecksWhetherFurnitureCanBeStacked()
    {
        using var world = new World();
        // Four columns by three rows, so valid cells run from (0, 0) to (3, 2).
        var grid = Create<PlacementGrid>(static grid => (grid.dimensions, grid.property) = (new Cell(4, 3), FurnitureProperty.GroundObject));
        Item Piece(int columns, int rows, int layer, params bool[] stackPoints) => Create<Item>(item =>
            (item.dimensions, item.gridHeight, item.stackPoints, item.preset) = (new Cell(columns, rows), 6, stackPoints,
                new FurniturePreset { property = FurnitureProperty.GroundObject, properLayer = layer }));

        // Two cells wide, and another piece may stand on the first of them but not on the second.
        var table = Piece(2, 1, 2, true, false);
        Assert.Equal(FitStatus.Fits, grid.Fits(new Cell(2, 2), table));
        // At (3, 0) the table would need column 4, which does not exist. At (0, -1) the row lies
        // below the range.
        Assert.Equal([FitStatus.OutOfBounds, FitStatus.OutOfBounds], [grid.Fits(new Cell(3, 0), table), grid.Fits(new Cell(0, -1), table)]);
        table.PlaceOn(grid, new Cell(1, 1));
        // The table now covers (1, 1) and (2, 1) at height 6. A wide piece at (0, 1) rests half on
        // the floor, and so does one at (2, 1), so height is reported before the missing stack
        // point. A single cell at (1, 1) meets the stack point and fits, while (2, 1) has none and
        // overlaps.
        Assert.Equal([FitStatus.NotEqualHeight, FitStatus.Fits, FitStatus.Overlaps, FitStatus.NotEqualHeight],
            [grid.Fits(new Cell(0, 1), Piece(2, 1, 3, false, false)), grid.Fits(new Cell(1, 1), Piece(1, 1, 3, false)), grid.Fits(new Cell(2, 1), Piece(1, 1, 3, false)),
                grid.Fits(new Cell(2, 1), Piece(2, 1, 3, false, false))]);
        // The stacked piece needs a higher properLayer than the table's 2. The same spot accepted
        // a piece with layer 3 above.
        Assert.Equal(FitStatus.NotProperLayer, grid.Fits(new Cell(1, 1), Piece(1, 1, 2, false)));
        // This piece is also 6 high and has a stack point, so height and stack points no longer
        // prevent a wide piece across both. What remains is that its two cells rest on different
        // objects.
        Piece(1, 1, 2, true).PlaceOn(grid, new Cell(0, 1));
        Assert.Equal(FitStatus.NotSameBaseObj, grid.Fits(new Cell(0, 1), Piece(2, 1, 3, false, false)));

        // The quarter turn swaps 2 by 1 into 1 by 2, and the stack points must turn along with the
        // cells: the free one moves from first to second place.
        table.Rotate();
        Assert.Equal((new Cell(1, 2), ItemFace.Right), (table.dimensions, table.itemFace));
        Assert.Equal([false, true], table.stackPoints);
    }

    /// <summary>
    /// The object stays inactive while the component is added and filled in, so the component
    /// becomes active with its fields already set.
    /// </summary>
    static T Create<T>(Action<T> initialize) where T : Component, new()
    {
        var component = new SceneObject(typeof(T).Name) { ActiveSelf = false }.Add<T>();
        initialize(component);
        component.Object.ActiveSelf = true;
        return component;
    }

    /// <summary>
    /// Returns the first match and throws if no such piece is placed, which fails the test at once.
    /// </summary>
    static Item Find(int furnitureID) => Placement.itemList.First(item => item.modelID == furnitureID);

    /// <summary>
    /// Writes into a temporary DormData, so the room's own data stays untouched and the comparison
    /// covers the form that would be saved.
    /// </summary>
    static List<(int Kind, Cell Cell, ItemFace Face, int Layer, int Grid)> Describe()
    {
        var room = new DormData();
        Placement.SaveItemPlacement(room);
        return [.. room.itemList.Select(static furniture => (furniture.FurnitureID, furniture.sGridPosition, furniture.sFace, furniture.sStackLayer, furniture.grid)).Order()];
    }

    static async Task AddFurniture(int furnitureID, string grid, Cell cell, int turns = 0)
    {
        Assert.True(await Placement.ChangePrefab(furnitureID));
        // Turning has to come before Move, because a turn swaps the dimensions from which Move
        // calculates the target position.
        for (var turn = 0; turn < turns; turn++) Placement.ModifyRotate();
        Move(grid, cell);
        Assert.True(Placement.ModifyComfirm(), $"{furnitureID}: {Placement.CurrentFitStatus}");
    }

    /// <summary>
    /// Needs a piece in hand. Its dimensions go into GridToWorld, since the position for a cell
    /// depends on how many cells the piece covers.
    /// </summary>
    static void Move(string name, Cell cell)
    {
        var grid = Scenes.FindObject(name)!.Get<PlacementGrid>()!;
        Placement.MoveTo(grid, grid.GridToWorld(cell, Placement.MovingItem!.dimensions));
    }

    /// <summary>Presses on a furniture item after it has stopped moving, drags it by this many pixels and releases it.</summary>
    static async Task Press(GameClient game, Item item, Vector2 offset)
    {
        await game.Frames(20);
        var pixel = Camera.Main!.WorldToScreen(item.Transform.Position + new Vector3(0, 0.5f, 0));
        var start = new Vector2(pixel.X, pixel.Y);
        InputFeed.MovePointer(start);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        // These frames let the press register at the start point. Without them, the pointer would
        // already be elsewhere when the button is seen as down.
        await game.Frames(2);
        // A zero offset leaves the pointer still, which makes the gesture a tap instead of a drag.
        if (offset != Vector2.Zero) InputFeed.MovePointer(start + offset);
        await game.Frames(2);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(3);
    }

    /// <summary>Drags the furniture by its center until it is above a cell.</summary>
    static async Task DragTo(GameClient game, string name, Cell cell)
    {
        await game.Frames(30);
        var (grid, item) = (Scenes.FindObject(name)!.Get<PlacementGrid>()!, Placement.MovingItem!);
        var pointer = ToScreen(item.Transform.ToWorld(item.Get<BoxCollider>()!.Center));
        InputFeed.MovePointer(pointer);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        await game.Frames(2);
        // Corrects the pointer by 70 percent of the remaining pixel gap, then waits for the piece
        // to follow. If it follows fully, a gap of 100 pixels shrinks to 30, 9 and 2.7. Measuring
        // the gap anew in each step avoids having to know how pointer movement maps to the grid.
        for (var steps = 0; steps < 14; steps++)
        {
            // It floats 0.34 world units above the cells.
            pointer += (ToScreen(grid.GridToWorld(cell, item.dimensions)) - ToScreen(item.Transform.Position - grid.Transform.Up * 0.34f)) * 0.7f;
            InputFeed.MovePointer(pointer);
            await game.Frames(8);
        }
        // Releasing does not place the piece. It stays in hand until the caller confirms it or
        // drags it again.
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await game.Frames(2);
    }

    static Vector2 ToScreen(Vector3 position)
    {
        var pixel = Camera.Main!.WorldToScreen(position);
        return new Vector2(pixel.X, pixel.Y);
    }

    /// <summary>Saves the layout. The server receives the request, but the connection breaks before the response.</summary>
    static async Task SaveWithLostResponse(GameClient game)
    {
        // Both addresses are kept, because Connect replaces them together and the real server has
        // to be restored afterwards.
        var (server, content) = (new Uri(User.NetworkConfig.ServerURL), new Uri(NetworkConfig.Develop_CDN_Url));
        using (var line = TestServer.Forward(server, static (_, _) => Task.FromResult(new TestServer.Answer("", ClosesConnection: true))))
        {
            NetworkConfig.Connect(line.Address, content);
            Assert.False(await Rooms.SaveDormPlacement());
            // The client is reconnected before the forwarding line is disposed, so no later
            // request goes to a closed address.
            NetworkConfig.Connect(server, content);
        }
        // The failed save opens a dialog, which has to be answered before the test can go on.
        await game.Tap("dialogUI/Box/Buttons/button1");
    }

    /// <summary>Opens the dormitory and removes the initial furniture.</summary>
    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await OpenRoom(game);
        // Makes sure that the room came with furniture, so that ClearRoom has something to remove.
        Assert.NotEmpty(Placement.itemList);
        Placement.ClearRoom();
        Placement.ChangeMode(PlacementMode.View);
    }

    static async Task OpenRoom(GameClient game)
    {
        await game.Tap("Buttons/Dormitory");
        await game.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        // IsInitDone alone is not enough: the loading screen and the FullScreen object must also
        // be gone before the UI is used.
        await game.Until(static () => !LoadUI.IsNeeded && Scenes.FindObject("FullScreen") is null);
    }
}
