namespace Kelto.DormScene;

// The windows in which furniture is sorted and bought.
public sealed partial class DormManager
{
    [Authored] public SortUIControl sortUI = null!;
    [Authored] public BuyFurnitureUIControl buyFurnitureUI = null!;
    [Authored] public ReceiveCommodityUIControl receiveCommodityUI = null!;
}
