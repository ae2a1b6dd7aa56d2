/*
 * Maps script names to steps that bring the game into a certain dormitory screen by changing its
 * data and tapping its buttons. The scripts build on each other: Enter opens the room, ShowRooms
 * calls Enter and adds rooms, and AskForRoom calls ShowRooms and then opens the purchase dialog.
 * PickUpFurniture starts from Enter too, but goes on to the furniture editor. Data is changed
 * before the tap that opens the screen showing it, because the screens read it when they open or
 * refresh.
 */
using Engine;
using Kelto;
using Kelto.DormScene;
using Kelto.DormScene.Items.Placement;
using Kelto.Networking;

namespace Launcher;

sealed class DormScripts : UiScripts
{
    /// <summary>
    /// Floor and Wall are grid numbers for the pieces below; Bath and RoundWindow are preset IDs of
    /// furniture for PickUpFurniture.
    /// </summary>
    const int Floor = 1, Wall = 3, Bath = 39, RoundWindow = 38;

    /// <summary>
    /// Rooms that <see cref="ShowRooms"/> adds: their names, the preset IDs of their floors, walls and other parts, and their furniture with preset ID, grid
    /// number and cell.
    /// </summary>
    static readonly (string Name, int[] Shell, (int Kind, int Grid, Cell Cell)[] Pieces)[] others =
    [
        ("水聲齋", [6, 7, 8, 5], [(31, Floor, new(11, 7)), (34, Floor, new(2, 8)), (32, Floor, new(6, 4)),
            (37, Floor, new(0, 4)), (37, Floor, new(14, 3)), (39, Floor, new(11, 2)), (38, Wall, new(7, 2))]),
        ("貓先住", [2, 3, 4, 5], [(40, Floor, new(7, 4))]),
        ("聽琴", [9, 10, 11, 5], [(52, Floor, new(6, 5))]),
    ];

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["dorm-first"] = static visitor => InGame(visitor, "Buttons/Dormitory"),
        ["dorm"] = visitor => Enter(visitor, isNight: false),
        ["dorm-night"] = visitor => Enter(visitor, isNight: true),
        ["rooms"] = ShowRooms,
        ["rooms-buy"] = static visitor => AskForRoom(visitor, crystals: 1280),
        ["rooms-buy-short"] = static visitor => AskForRoom(visitor, crystals: 80),
        ["beauty"] = static async visitor =>
        {
            await ShowRooms(visitor);
            // Leaves the list without its back button, which would enter ReturnRoom again. This
            // way the second room stays the current one.
            Rooms.ReturnToBaseUI();
            await visitor.Tap("BaseUI/View/Sign/Beauty");
            // The beauty screen has rows only for themes in its statistics of the room, so theme 2
            // must be among them; otherwise Find returns null and the script fails here.
            await visitor.Tap(Scenes.FindAll<ThemeInfoUI>().Find(static theme => theme.ThemeID == 2)!.themeButton.Object.Rect.GetScreenCenter());
        },
        ["dorm-place"] = visitor => PickUpFurniture(visitor, Bath, new Cell(11, 4)),
        ["dorm-place-no"] = visitor => PickUpFurniture(visitor, Bath, new Cell(6, 3)),
        ["dorm-place-wall"] = visitor => PickUpFurniture(visitor, RoundWindow, new Cell(5, 2)),
    };

    /// <summary>Opens the dormitory with furniture and residents.</summary>
    internal static async Task Enter(Visitor visitor, bool isNight)
    {
        await InGame(visitor, "Buttons/Dormitory");
        // The steps below use the manager and the screens of the dormitory, so wait until its
        // initialization is done.
        await MainThread.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await CompanionScripts.MoveIn();
        // SwitchNightEffect toggles the light and cannot set it, so call it only if the current
        // state differs from the wanted one.
        if (DormRenderSetting.GetInstance()!.nightSwitch != isNight) Rooms.baseUI.SwitchNightEffect();
        Rooms.ReturnToBaseUI();
        await visitor.WaitUntilLoaded();
    }

    /// <summary>Opens the list of rooms. The player owns four rooms, and the second one is selected.</summary>
    static async Task ShowRooms(Visitor visitor)
    {
        await Enter(visitor, isNight: false);
        var rooms = DormManager.GetInstance()!;
        foreach (var (name, shell, items) in others)
        {
            // Registers each kind once per room, although a room can hold several of it: the first
            // room has 4 shell parts and 7 pieces, but 10 distinct IDs, because 37 occurs twice.
            foreach (var id in shell.Concat(items.Select(static item => item.Kind)).Distinct())
                User.DormNetwork.UpdateFurniture(new Furniture { FurnitureID = id, Quantity = 9 });
            // The ID is the count before the addition, so it equals the index in the list, which
            // DormUI relies on when it compares the two. Beauty gets the IDs without Distinct, so
            // a piece that is placed twice is passed twice.
            rooms.DormCollection.DormList.Add(new DormData
            {
                dormID = rooms.DormCollection.DormList.Count, dormName = name, Shell = shell,
                gorgeous = Beauty.Of([.. shell.Concat(items.Select(static item => item.Kind)).Select(static id => FurniturePreset.Instance.Find(id)!)], FurnitureThemePreset.Instance.Find),
                itemList = [.. items.Select(static item => new FurnitureData { FurnitureID = item.Kind, grid = item.Grid, sGridPosition = item.Cell, sFace = ItemFace.back })],
            });
        }
        (rooms.DormCollection.DormList[1].characterList, rooms.CurrentDorm.characterList) = (rooms.CurrentDorm.characterList[..4], []);
        // Gives the four residents the fatigue 120, 370, 620 and 870, so that their cards differ.
        foreach (var (index, id) in rooms.DormCollection.DormList[1].characterList.Index())
        {
            var tired = User.SabrelNetwork.SabrelDict[id];
            (tired.Fatigue, tired.FatigueChangeTime) = (120 + index * 250, GameTimeController.Now);
        }
        await visitor.Tap("BaseUI/View/Dorm");
        // Button 1 belongs to the second room. The tap runs SelectRoom(1), which makes it the
        // current room and loads its residents.
        await visitor.Tap(Scenes.FindAll<DormButtonUI>()[1].button.Object.Rect.GetScreenCenter());
        await visitor.WaitUntilLoaded();
    }

    static async Task AskForRoom(Visitor visitor, int crystals)
    {
        // ShowRooms leaves four owned rooms, with the indexes 0 to 3.
        await ShowRooms(visitor);
        var player = User.Player;
        (player.Crystal, player.Crystal_Paid) = (crystals, 0);
        // The currency bar is already open at this point, so it has to be refreshed to show the
        // new amount.
        Dialogs.m_resourcesUIControl.RefreshInfo();
        // Index 4 is the first button without a room, so SelectRoom opens the purchase dialog. The
        // dialog compares crystals and price when it appears, so the amount must be set before
        // this tap.
        await visitor.Tap(Scenes.FindAll<DormButtonUI>()[4].button.Object.Rect.GetScreenCenter());
    }

    /// <summary>Opens the room while the player is moving a furniture item.</summary>
    /// <param name="id">Preset ID of the furniture.</param>
    static async Task PickUpFurniture(Visitor visitor, int id, Cell cell)
    {
        await Enter(visitor, isNight: false);
        var placement = Kelto.Core.GetSystem<PlacementSystem>()!;
        placement.ChangeMode(PlacementMode.View);
        DormManager.SwitchEditorView(true);
        // Wait for the item to load, because MoveTo below needs the dimensions of MovingItem.
        await placement.ChangePrefab(id);
        // Wall objects go on the grid of one wall, all other furniture on the floor; the cell
        // counts within that grid.
        var grid = Scenes.FindObject(FurniturePreset.Instance.Find(id)!.property == FurnitureProperty.WallObject ? "GridWallM" : "GridFloor")!.Get<PlacementGrid>()!;
        placement.MoveTo(grid, grid.GridToWorld(cell, placement.MovingItem!.dimensions));
        await visitor.WaitUntilLoaded();
    }
}
