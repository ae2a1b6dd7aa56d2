/*
 * Maps names to walks through the shop, where Shop enters by the store button, selects the tab
 * whose inputID matches and taps goods in the order given. The purchase walk then confirms in the
 * dialog.
 */
using Engine;
using Kelto;
using Kelto.ShopScene;

namespace Launcher;

sealed class ShopWalks : RoomWalks
{
    const int Crystals = 1, Sundries = 3;

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["shop"] = visitor => Shop(visitor, Sundries),
        ["buy"] = visitor => Shop(visitor, Sundries, 0),
        ["buy-money"] = visitor => Shop(visitor, Crystals, 2),
        ["bought"] = async visitor =>
        {
            await Shop(visitor, Sundries, 0);
            await visitor.Tap("BuyConfirm/Box/Answers/Yes");
        },
        ["crystals"] = visitor => InGame(visitor, "Purse/Counter(Clone)"),
    };

    static async Task Shop(Visitor visitor, int shop, params int[] goods)
    {
        await InGame(visitor, "Buttons/Store");
        // First throws if no tab has this ID, so a wrong constant stops the walk here.
        await visitor.Tap(Scenes.FindAll<ShopTabUI>().First(tab => tab.inputID == shop).Object.Rect.MiddleOnScreen());
        foreach (var place in goods) await visitor.Tap(Scenes.FindAll<ItemBtnUIShop>().ElementAt(place).Object.Rect.MiddleOnScreen());
    }
}
