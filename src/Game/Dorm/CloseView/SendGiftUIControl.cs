/*
 * Sets the gift's texts and quantity limit before the dialog is shown; the icon can appear later,
 * because nothing waits for it.
 */
namespace Kelto.DormScene;

/// <summary>Dialog for the quantity of a gift.</summary>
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
