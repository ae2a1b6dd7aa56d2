/*
 * Maps walk names to routes through the furniture shop. Shop enters the dormitory, waits until its
 * manager is initialized, opens the shop and taps the given paths; no item is tapped, so purchases
 * use the one selected by default.
 */
using Engine;
using Kelto;
using Kelto.DormScene;

namespace Launcher;

sealed class FurnitureShopWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["furniture-shop"] = visitor => Shop(visitor),
        ["furniture-themes"] = visitor => Shop(visitor, "Pages/Theme"),
        ["furniture-filter"] = visitor => Shop(visitor, "Goods/Order"),
        ["furniture-buy"] = visitor => Shop(visitor, "Info/Piece/Purchase"),
        ["furniture-bought"] = visitor => Shop(visitor, "Info/Piece/Purchase", "BuyFurnitureUI/View/Box/Answers/Yes"),
    };

    static async Task Shop(Visitor visitor, params string[] tapped)
    {
        await InGame(visitor, "Buttons/Dormitory");
        await MainThread.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await visitor.Tap("BaseUI/View/Shop");
        // Taps in order, since the confirm button belongs to the dialog that the purchase button
        // opens.
        foreach (var path in tapped) await visitor.Tap(path);
    }
}
