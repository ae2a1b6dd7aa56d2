/*
 * Maps script names to routines that bring a visitor to one state of the storage screens. Most
 * entries only pass a chain of object paths to InGame, each path leading further into the screen.
 * Three entries go on from there by calling the game's own UI code, to reach a state that needs a
 * certain item, quantity or set of options.
 */
using Kelto;
using Kelto.MainScene;

namespace Launcher;

sealed class StorageScripts : UiScripts
{
    /// <summary>
    /// Shared by two scripts, so a change to this path moves both; "dismantle-check" appends one
    /// more step to it.
    /// </summary>
    static readonly string[] Dismantle = ["Armory", "Tabs/Accessories", "Tools/Dismantle", "Accessories/GridManager/Viewport/Content/AccessorySlot(Clone)"];

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["armory"] = visitor => InGame(visitor, "Armory"),
        ["armory-sort"] = visitor => InGame(visitor, "Armory", "Tools/Sort"),
        ["armory-filter"] = visitor => InGame(visitor, "Armory", "Tools/Filter"),
        ["armory-lock"] = visitor => InGame(visitor, "Armory", "Tools/Lock", "Units/GridManager/Viewport/Content/CharacterSlot(Clone)"),
        ["armory-info"] = visitor => InGame(visitor, "Armory", "Tools/Info"),
        ["armory-secretary"] = visitor => InGame(visitor, "PlayerInfo/Card", "Secretary/EditSecretary"),
        ["accessories"] = visitor => InGame(visitor, "Armory", "Tabs/Accessories", "Accessories/GridManager/Viewport/Content/AccessorySlot(Clone)"),
        ["dismantle"] = visitor => InGame(visitor, Dismantle),
        ["dismantle-check"] = visitor => InGame(visitor, [.. Dismantle, "Melting/Dismantle"]),
        ["items"] = visitor => InGame(visitor, "Armory", "Tabs/Items", "Items/GridManager/Viewport/Content/ItemSlot(Clone)"),
        ["item-sources"] = async visitor =>
        {
            await InGame(visitor, "Armory", "Tabs/Items");
            // The lookup is by preset ID, but the box takes the ID of the player's own record.
            // Without such an item the script fails here.
            Scenes.Find<ItemListUI>()!.OpenInfoBox(User.ItemNetwork.GetItemByPresetID(ConstData.SOULDEFUSION_STONE_ITEM_ID)!.ID);
            await visitor.WaitUntilLoaded();
        },
        ["quantity"] = async visitor =>
        {
            await InGame(visitor, "Armory", "Tabs/Items");
            const int package = 9001;
            // The last callback accepts 4 and rejects 5.
            Dialogs.itemInfoBoxUIControl.ShowSetQuantityUI(package, 6, static _ => { }, static quantity => quantity <= 4);
            for (var i = 0; i < 3; i++) await visitor.Tap("HowMany/Box/Count/Plus");
        },
        ["armory-choose"] = async visitor =>
        {
            await InGame(visitor);
            // Numbers the first three units 1 to 3, in dictionary order, to match the count of 3
            // out of 5.
            ButtonFunctionTools.OpenCharacterListUI(new CharacterListUIEventArgs(CallCharacterUI.Team)
            {
                isShowSelectedInfo = true, SelectedInfoTitle = "隊伍成員", curMemberCount = 3, maxMemberCount = 5,
                isShowSelectedSBIDsIndex = true, ShowSelectedSBIDs = [.. User.SabrelNetwork.SabrelDict.Keys.Take(3)], isCheckButtomActive = true,
            });
            await visitor.WaitUntilLoaded();
        },
    };
}
