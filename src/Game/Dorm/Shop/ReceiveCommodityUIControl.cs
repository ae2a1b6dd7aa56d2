/*
 * Hands the purchase result to the view before the base class shows it; ShowUI casts its argument,
 * so it must be a ReceiveCommodityUIEventArgs.
 */
namespace Kelto.DormScene;

/// <summary>Dialog after a furniture purchase.</summary>
public sealed class ReceiveCommodityUIControl : UIControl<ReceiveCommodityUI>
{
    [Authored] public ReceiveCommodityUI receiveCommodityUIView = null!;

    protected override ReceiveCommodityUI View => receiveCommodityUIView;

    public override void ShowUI(EventArgs? e)
    {
        receiveCommodityUIView.SetupUI((ReceiveCommodityUIEventArgs)e!);
        base.ShowUI(e);
    }
}
