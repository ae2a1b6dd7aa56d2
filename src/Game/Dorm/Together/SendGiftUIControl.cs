namespace Kelto.DormScene;

/// <summary>Asks how many of a present the player wants to give.</summary>
public sealed class SendGiftUIControl : UIControl<SendGiftUI>
{
    [Authored] public SendGiftUI sendGiftUIView = null!;

    protected override SendGiftUI View => sendGiftUIView;

    public override void ShowUI(EventArgs? e)
    {
        sendGiftUIView.SetupCurrentGiftInfo(((SendGiftUIEventArgs)e!).GiftID).Forget();
        base.ShowUI(e);
    }
}
