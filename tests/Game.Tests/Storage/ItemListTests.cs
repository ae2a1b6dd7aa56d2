/*
 * Checks the item list of the armory and the dialog that asks how many packages to open. The first
 * test goes through the real screens: it opens an item's details, chooses one content of a
 * package, uses it and compares the player's quantities. The second calls the quantity dialog
 * directly, with its own owned number and limit, and collects the confirmed quantities in a list.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public class ItemListTests
{
    const int Package = 9008, SoulSplitter = 1009;

    static Dictionary<long, ItemSlot> Cards => MainManager.GetInstance()!.itemListUIControl!.ItemListView.slotDict;

    [Fact]
    public void ItemDetailsShowSourcesAndPackageGrantsSelection() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await game.Tap("Buttons/Armory");
        await game.Tap("Tabs/Items");
        await Tap(game, SoulSplitter);
        Assert.Equal(("離魂石", "關卡", "夜 1-4 空戲臺"), (game.Text("ItemInfoBox/Box/Name"), game.Text("Source(Clone)/Head/Title"), game.Text("Source(Clone)/Stages/Stage(Clone)")));
        Assert.Null(Scenes.FindObject("Uses/Use"));

        await Tap(game, Package);
        Assert.Equal("魂石自選", game.Text("ItemInfoBox/Box/Name"));
        await game.Frames(30);
        Assert.NotNull(Scenes.FindObject("Uses/Use"));

        var items = User.ItemNetwork;
        // The package's correspondingID leads to its pool, and index 1 is the second content.
        // Taking this one shows that the player's choice counts, not merely the first entry.
        var second = GiftPackagePreset.Instance.GetPool(ItemsPreset.Instance.Find(Package)!.correspondingID)![1].correspondingID;
        Assert.Equal(0, items.GetItemQuantity(second));
        // The children are one ahead of the pool: pool index 1 is child 2. The quantity check
        // below fails if another entry is tapped.
        Scenes.FindObject("Things")!.Transform.Children[2].Object.Name = "second";
        await game.Tap("second/Face");
        await game.Tap("Uses/Use");
        await game.Until(() => items.GetItemQuantity(Package) == 0);
        await game.Until(() => !Cards.Values.Any(card => card.preset!.ID == Package) && Scenes.FindObject("ItemInfoBox") is null);
        Assert.Equal(1, items.GetItemQuantity(second));
        await game.Until(() => Scenes.FindObject("Rewards") is not null);
        await MainScreen.Leave(game, "Rewards");

        await game.Tap("Pages/禮物");
        // Cards on other pages stay in the dictionary but are inactive, so they are left out
        // first.
        var shown = Cards.Values.Where(card => card.Object.ActiveSelf).ToList();
        Assert.True(shown.Count > 0 && shown.TrueForAll(card => card.preset!.type == SpoilType.Present));
    });

    /// <summary>The player has ten packages, but free slots for the content of only four.</summary>
    [Fact]
    public void PackageQuantityIsLimitedByFreeSlots() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var opened = new List<int>();
        await Ask(most: 4);
        await game.Tap("HowMany/Box/Count/Number");
        await game.Type("3");
        await game.Press(Key.Enter);
        Assert.Null(game.Text("HowMany/Box/Remark"));
        await game.Tap("HowMany/Box/Count/Number");
        // With ten owned and a limit of four, 3 is accepted without a remark, while 99 is lowered
        // to 4 and explained.
        await game.Type("99");
        await game.Press(Key.Enter);
        Assert.Equal(("4", "獎勵超過了持有上限，放不下。"), (game.Text("HowMany/Box/Count/Number/Area/Label"), game.Text("HowMany/Box/Remark")));
        await game.Tap("HowMany/Box/Answers/Yes");
        await game.Until(() => Scenes.FindObject("HowMany") is null);
        Assert.Equal([4], opened);

        // If not even one package fits, the dialog still opens, but Yes is disabled and only a tap
        // beside it closes it.
        await Ask(most: 0, owned: 1);
        Assert.NotNull(game.Text("HowMany/Box/Remark"));
        Assert.False(Scenes.FindObject("HowMany/Box/Answers/Yes")!.Get<Button>()!.Interactable);
        await MainScreen.TapBeside(game, frames: 5);
        await game.Until(() => Scenes.FindObject("HowMany") is null);

        Task Ask(int most, int owned = 10)
        {
            // The last argument replaces the check for free slots: the dialog asks it whether a
            // quantity fits.
            Dialogs.itemInfoBoxUIControl.ShowSetQuantityUI(Package, owned, opened.Add, quantity => quantity <= most);
            return game.Until(() => Dialogs.itemInfoBoxUIControl.setQuantityUI.IsBlocksRaycasts());
        }
    });

    static Task Tap(GameClient game, int item)
    {
        var card = Cards.Values.First(card => card.preset!.ID == item);
        card.Object.Name = $"item {item}";
        return game.Tap($"{card.Object.Name}/Face");
    }
}
