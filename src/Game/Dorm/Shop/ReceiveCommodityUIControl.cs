namespace Kelto.DormScene;

/// <summary>Hands over what was bought, and asks where to go with it.</summary>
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
