/*
 * Maps script names to tours of the shop that a Visitor performs by tapping. Shop is the shared
 * path: it enters through the store button, picks a tab by shop ID and taps items by index;
 * entries then add their own steps.
 */
using System.Numerics;
using Engine;
using Kelto;
using Kelto.ShopScene;

namespace Launcher;

sealed class ShopScripts : UiScripts
{
    /// <summary>
    /// Compared with ShopTabUI.inputID, so each value must match the ID of an existing tab.
    /// </summary>
    const int Crystals = 1, Sundries = 3, Fair = 6, Dresses = 11;

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["shop"] = visitor => Shop(visitor, Sundries),
        ["shop-dresses"] = visitor => Shop(visitor, Dresses),
        ["shop-sold-out"] = async visitor =>
        {
            await Shop(visitor, Sundries);
            // Written before the Fair tab is tapped, so the records already exist when that shop
            // opens.
            foreach (var itemID in (int[])[601, 603])
                User.ShopNetwork.TradeRecordDict[itemID] = new() { PresetID = itemID, Count = 99 };
            await visitor.Tap(Tab(Fair));
        },
        ["buy"] = visitor => Shop(visitor, Sundries, 0),
        ["buy-money"] = visitor => Shop(visitor, Crystals, 2),
        ["bought"] = async visitor =>
        {
            await Shop(visitor, Sundries, 0);
            await visitor.Tap("BuyConfirm/Box/Answers/Yes");
        },
        ["crystals"] = async visitor =>
        {
            await InGame(visitor);
            await visitor.Tap(Scenes.FindAll<ResourcesUI_Obj>()[^1].m_text.Rect.GetScreenCenter());
        },
    };

    static async Task Shop(Visitor visitor, int shop, params int[] items)
    {
        await InGame(visitor, "Buttons/Store");
        await visitor.Tap(Tab(shop));
        // The buttons are searched again for each tap, and indexes start at 0: "buy-money" passes
        // 2 and taps the third button found. Too few buttons make ElementAt throw.
        foreach (var index in items) await visitor.Tap(Scenes.FindAll<ItemBtnUIShop>().ElementAt(index).Object.Rect.GetScreenCenter());
    }

    static Vector2 Tab(int shop) => Scenes.FindAll<ShopTabUI>().First(tab => tab.inputID == shop).Object.Rect.GetScreenCenter();
}
