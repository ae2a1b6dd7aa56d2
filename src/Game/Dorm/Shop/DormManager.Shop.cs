/*
 * Holds the shop's dialogs; ShopUIControl passes the purchase and receipt ones to
 * Rooms.OpenPopOutUI.
 */
namespace Kelto.DormScene;

// Dialogs of the furniture shop.
public sealed partial class DormManager
{
    [Authored] public SortUIControl sortUI = null!;
    [Authored] public BuyFurnitureUIControl buyFurnitureUI = null!;
    [Authored] public ReceiveCommodityUIControl receiveCommodityUI = null!;
}
