/*
 * Fills the purchase view before the base class shows it; ShowUI casts its argument, so it must be
 * a BuyFurnitureUIEventArgs.
 */
namespace Kelto.DormScene;

/// <summary>Dialog to buy furniture. Example: <c>Rooms.OpenPopOutUI(Rooms.buyFurnitureUI, new BuyFurnitureUIEventArgs(…));</c></summary>
public sealed class BuyFurnitureUIControl : UIControl<BuyFurnitureUI>
{
    [Authored] public BuyFurnitureUI buyFurnitureUIView = null!;

    protected override BuyFurnitureUI View => buyFurnitureUIView;

    public override void ShowUI(EventArgs? e)
    {
        buyFurnitureUIView.SetupUI((BuyFurnitureUIEventArgs)e!);
        base.ShowUI(e);
    }
}
