/*
 * Plays through the accessory list of the armory: locking, dismantling, filtering, details and the
 * pair badge. The tests tap scene objects by path, then compare what the cards and dialogs show
 * with the player's data in User.AccessoryNetwork. Enter starts the game and opens the list, and
 * Open does only the second step, for a test that must change data before the cards are built.
 * Tapping a card goes through Tap, which first gives it a name of its own. Answers and dialogs
 * arrive some frames later, so most steps wait with Until.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public class AccessoryListTests
{
    static MainManager Menus => MainManager.GetInstance()!;

    /// <summary>
    /// Keyed by accessory ID and read from the open list at each use, so call Enter or Open first.
    /// Cards that a filter hides stay in it, and only ActiveSelf tells them apart.
    /// </summary>
    static Dictionary<long, AccessorySlot> Cards => Menus.accessoryListUIControl!.accessoryListView.slotDict;

    [Fact]
    public void OnlyConfirmedAccessoriesAreDismantled() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The player starts with three accessories, so these are all the cards. The counts further
        // down depend on it: 2 after dismantling, 3 after the new one.
        var (worn, locked, plain) = (Cards.Values.First(), Cards.Values.ElementAt(1), Cards.Values.ElementAt(2));
        var unit = User.SabrelNetwork.SabrelDict.Keys.First();
        Assert.True(await User.AccessoryNetwork.AccessoryEquip(unit, worn.ID, 0));
        await game.Tap("Tools/Lock");
        await Tap(game, locked);
        await game.Tap("Tools/Dismantle");
        // Going from lock mode straight to dismantle mode must carry the new lock over. The mask
        // is awaited because the tap on this card below expects the message for a locked
        // accessory.
        await game.Until(() => locked.unselectableMask.ActiveSelf);
        await Tap(game, worn);
        Assert.Equal("裝備中的飾品不能拆解。", game.Text("dialogUI_mini/Box/contentText"));
        await game.Tap("dialogUI_mini/Box/button");
        await Tap(game, locked);
        Assert.Equal("已鎖定", game.Text("dialogUI_mini/Box/contentText"));
        await game.Tap("dialogUI_mini/Box/button");
        // Neither refused tap may have selected its card, so the selection is still empty and the
        // button only shows a message.
        await game.Tap("Melting/Dismantle");
        Assert.Equal("還沒選擇要拆解的飾品。", game.Text("dialogUI_mini/Box/contentText"));
        await game.Tap("dialogUI_mini/Box/button");

        await Tap(game, plain);
        // In dismantle mode the counter shows the selection, here 1 of 20, and the first chosen
        // card has index 1, not 0. Outside this mode the same label shows the owned accessories,
        // such as 2/150.
        Assert.Equal(("1/20", 1), (game.Text("Count/Numbers"), plain.SelectedIndex));
        await game.Tap("Melting/Dismantle");
        // Tap has renamed all three cards of the list, so the default clone name finds the slot
        // inside the check dialog. Tapping it there must also deselect the card in the list.
        await game.Tap("Accessories/AccessorySlot(Clone)/Face");
        await game.Until(() => !plain.IsSelected);
        await game.Tap("Several/Box/Close");
        await game.Until(() => Scenes.FindObject("dismantlingCheckUI") is null);

        // The selection was emptied in the dialog, so the card has to be chosen again.
        await Tap(game, plain);
        await game.Tap("Melting/Dismantle");
        // Both values are taken before confirming, since the card leaves the list and the coins
        // rise with the answer.
        var (coins, id) = (User.Player.Coin, plain.ID);
        await game.Tap("Several/Box/Confirm");
        await game.Until(() => !Cards.ContainsKey(id));
        Assert.Equal((2, false), (User.AccessoryNetwork.AccessoryDict.Count, User.AccessoryNetwork.AccessoryDict.ContainsKey(id)));
        Assert.True(User.Player.Coin > coins);
        await game.Until(() => game.Text("Count/Numbers") == "2/150");

        // The list adds an accessory that the player receives while the list is open, for example by mail.
        await User.WorkshopNetwork.NewSeiko(1, (int)ForgingUIControl.eClickGachaType.eFree);
        await game.Until(() => Cards.Count == 3 && game.Text("Count/Numbers") == "3/150");
    });

    [Fact]
    public void FailedDismantlingKeepsUpgradedAccessory() => GameClient.Play(async game =>
    {
        await Enter(game);
        var card = Cards.Values.First();
        // The level changes only in the client's data. It brings up a further dialog that names
        // the accessory, which the unchanged one in the test above did not need.
        User.AccessoryNetwork.AccessoryDict[card.ID].Level = 4;
        await game.Tap("Tools/Dismantle");
        await Tap(game, card);
        await game.Tap("Melting/Dismantle");
        await game.Tap("Several/Box/Confirm");
        await game.Until(() => game.Text("dialogUI/Box/contentText")?.Contains(card.preset!.name) == true);
        // The server stops only now, so that everything up to the last confirmation works and just
        // the dismantling request fails.
        await game.StopServer();
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Until(() => game.TakeErrors().Count > 0 || Scenes.FindObject("dialogUI") is not null);
        // After the failure the accessory must remain in the data and stay selected, so the player
        // can try again without choosing it anew.
        Assert.True(User.AccessoryNetwork.AccessoryDict.ContainsKey(card.ID) && card.IsSelected);
    });

    [Fact]
    public void AccessoryDetailsOfferLockAndDismantling() => GameClient.Play(async game =>
    {
        await Enter(game);
        var (kept, other) = (Cards.Values.First(), Cards.Values.ElementAt(1));
        await Tap(game, kept);
        Assert.Equal(kept.preset!.name, game.Text("accessoryInfoBoxUI/Box/Details/Name"));
        Assert.NotNull(Scenes.FindObject("accessoryInfoBoxUI/Box/Uses/Dismantle"));
        await game.Tap("accessoryInfoBoxUI/Box/Lock");
        // Locking inside the details must reach the card and take away the button for dismantling.
        await game.Until(() => kept.IsLock && Scenes.FindObject("accessoryInfoBoxUI/Box/Uses/Dismantle") is null);
        await game.Tap("accessoryInfoBoxUI/Box/Close");
        await game.Until(() => Scenes.FindObject("accessoryInfoBoxUI") is null);
        // Opening the details a second time shows that the button is missing because of the stored
        // lock, not just because the open box was changed.
        await Tap(game, kept);
        Assert.Null(Scenes.FindObject("accessoryInfoBoxUI/Box/Uses/Dismantle"));

        // Taps on the help do not close the info box behind it. The next tap beside the box closes it.
        await game.Tap("accessoryInfoBoxUI/Box/Help");
        await game.Tap("HelpFrame(Clone)/BG");
        await game.Tap("HelpFrame(Clone)/BG/Close");
        Assert.True(Dialogs.accessoryInfoBoxUI.IsBlocksRaycasts());
        await game.Tap("Tabs/Accessories");
        await game.Until(static () => Scenes.FindObject("accessoryInfoBoxUI") is null);

        await Tap(game, other);
        var id = other.ID;
        await game.Tap("accessoryInfoBoxUI/Box/Uses/Dismantle");
        // Dismantling from the details confirms through the Single box, whereas a selection from
        // the list uses Several.
        await game.Tap("Single/Box/Confirm");
        await game.Until(() => !Cards.ContainsKey(id));
        Assert.True(Cards.ContainsKey(kept.ID));
    });

    [Fact]
    public void FilterWithoutMatchesCanBeReset() => GameClient.Play(async game =>
    {
        await Enter(game);
        // The first filter choice matches none of the player's accessories, so no card may be
        // visible.
        await Filter("Groups/Group(Clone)/Choices/Choice(Clone)");
        Assert.DoesNotContain(Cards.Values, static card => card.Object.ActiveSelf);
        await Filter("Filtering/Box/Buttons/Default");
        Assert.Contains(Cards.Values, static card => card.Object.ActiveSelf);

        // Default is passed like any other choice, because it too takes effect only through the
        // Check button.
        async Task Filter(string choice)
        {
            await game.Tap("Tools/Filter");
            await game.Tap(choice);
            await game.Tap("Filtering/Box/Buttons/Check");
        }
    });

    /// <summary>Without its lock, the accessory could be consumed in the workshop.</summary>
    [Fact]
    public void LockIsSavedWhenPlayerLeavesForAnotherPlace() => GameClient.Play(async game =>
    {
        await Enter(game);
        var card = Cards.Values.First();
        var id = card.ID;
        await game.Tap("Tools/Lock");
        await Tap(game, card);
        // Lock mode is still on and Tools/Lock is not tapped again, so only leaving the list can
        // trigger the saving.
        ButtonFunctionTools.OpenWorkshopUI();
        await game.Until(() => User.AccessoryNetwork.AccessoryDict[id].Lock);
    });

    /// <summary>Simulates that another device has dismantled the accessories.</summary>
    [Fact]
    public void AccessoryDeletedElsewhereLeavesListWhenUsed() => GameClient.Play(async game =>
    {
        await Enter(game);
        // Copied to a list because the cards disappear one by one while the test goes on.
        var cards = Cards.Values.Take(3).ToList();
        var ids = cards.ConvertAll(static card => card.ID);
        await Tap(game, cards[0]);
        // Removed only after the details are open, so the box still offers an accessory that the
        // data no longer has.
        User.AccessoryNetwork.AccessoryDict.Remove(ids[0]);
        await game.Tap("accessoryInfoBoxUI/Box/Uses/Dismantle");
        await game.Until(() => !Cards.ContainsKey(ids[0]) && Scenes.FindObject("accessoryInfoBoxUI") is null);

        await game.Tap("Tools/Lock");
        await Tap(game, cards[1]);
        User.AccessoryNetwork.AccessoryDict.Remove(ids[1]);
        // The second tap ends lock mode and saves the locks. The card whose accessory is gone must
        // then leave the list.
        await game.Tap("Tools/Lock");
        await game.Until(() => !Cards.ContainsKey(ids[1]));

        await game.Tap("Tools/Dismantle");
        await Tap(game, cards[2]);
        // The only selected accessory vanishes, so the button must act as if nothing had been
        // chosen.
        User.AccessoryNetwork.AccessoryDict.Remove(ids[2]);
        await game.Tap("Melting/Dismantle");
        Assert.Equal("還沒選擇要拆解的飾品。", game.Text("dialogUI_mini/Box/contentText"));
    });

    /// <summary>Looking at an accessory for a matching unit does not show the badge in the general list.</summary>
    [Fact]
    public void PairBadgeRequiresMatchingUnit() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var unit = User.SabrelNetwork.SabrelDict.Values.First();
        // The data has to be prepared before Open, so that the cards are built from it. Both
        // accessories get a preset that pairs with the unit, but only the first is worn by it.
        var (worn, seen) = (User.AccessoryNetwork.AccessoryDict.Values.First(), User.AccessoryNetwork.AccessoryDict.Values.ElementAt(1));
        worn.PresetID = seen.PresetID = AccessoryPreset.Instance.Datas.First(row => row.pairCharacterID == unit.PresetID).ID;
        worn.SabrelID = unit.ID;
        seen.SetAttribute(unit.PresetID);
        await Open(game);
        Assert.Equal((true, false), (Cards[worn.ID].AccessoryPairSkillIcon.ActiveSelf, Cards[seen.ID].AccessoryPairSkillIcon.ActiveSelf));

        // In the list for the matching unit, both accessories have the badge, even after the player has opened their details.
        Menus.accessoryListUIControl!.ShowUI(new AccessoryListUIEventArgs(AccessoryListUI.Mode.Equip) { SelectAction = static (_, _) => { }, EquippingPresetID = unit.PresetID });
        // The worn accessory is tapped second, so the details of the other one have been opened
        // and replaced before its badge is checked.
        await Tap(game, Cards[seen.ID]);
        await Tap(game, Cards[worn.ID]);
        Assert.True(Cards[seen.ID].AccessoryPairSkillIcon.ActiveSelf);
    });

    static async Task Enter(GameClient game)
    {
        await MainScreen.Enter(game);
        await Open(game);
    }

    static async Task Open(GameClient game)
    {
        await game.Tap("Buttons/Armory");
        await game.Tap("Tabs/Accessories");
        await game.Until(() => Scenes.FindObject("Accessories/GridManager") is not null);
    }

    static Task Tap(GameClient game, AccessorySlot card)
    {
        // Clones share one name, so a path could hit the wrong card. The ID makes it unique, as in
        // "card 12/Face" for ID 12.
        card.Object.Name = $"card {card.ID}";
        return game.Tap($"{card.Object.Name}/Face");
    }
}
