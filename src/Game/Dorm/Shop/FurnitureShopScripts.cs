/*
 * Maps script names to tap sequences that bring a visitor to a certain state of the furniture
 * shop. Each script goes through Enter, which opens the dormitory and then the shop before it taps
 * the given buttons; OpenWithBathtub first puts the taps that select the bathtub in front.
 * "furniture-buy", for example, taps the sort, the bathtub and the purchase button, in that order.
 */
using Engine;
using Kelto;
using Kelto.DormScene;

namespace Launcher;

sealed class FurnitureShopScripts : UiScripts
{
    const string ConfirmButton = "BuyFurnitureUI/View/Box/Answers/Yes", PurchaseButton = "Info/Piece/Purchase";

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["furniture-shop"] = visitor => OpenWithBathtub(visitor),
        ["furniture-filter"] = visitor => OpenWithBathtub(visitor, "Goods/Order"),
        ["furniture-buy"] = visitor => OpenWithBathtub(visitor, PurchaseButton),
        ["furniture-bought"] = visitor => OpenWithBathtub(visitor, PurchaseButton, ConfirmButton),
        ["furniture-themes"] = visitor => Enter(visitor, "Pages/Theme", "青禾小院/Tap", "花架床/Tap"),
        ["furniture-theme-buy"] = visitor => Enter(visitor, "Pages/Theme", "Offer/Purchase"),
    };

    /// <summary>Opens the shop and selects a bathtub, which has a purchase limit.</summary>
    /// <param name="tapped">Names of further buttons to tap.</param>
    static Task OpenWithBathtub(Visitor visitor, params string[] tapped) => Enter(visitor, ["Sorts/LargeObject", "木桶浴/Tap", .. tapped]);

    static async Task Enter(Visitor visitor, params string[] tapped)
    {
        await InGame(visitor, "Buttons/Dormitory");
        // The pattern also fails while there is no manager yet, so this waits for both its
        // creation and the end of its initialization.
        await MainThread.Until(static () => DormManager.GetInstance() is { IsInitDone: true });
        await visitor.Tap("BaseUI/View/Shop");
        await visitor.Tap(tapped);
    }
}
