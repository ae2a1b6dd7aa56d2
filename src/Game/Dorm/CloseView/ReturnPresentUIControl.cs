/*
 * Shows the dialog, then starts to fill it from the event arguments, which must be a
 * ReturnPresentUIEventArgs, without waiting for the load.
 */
namespace Kelto.DormScene;

/// <summary>Dialog with the return gift of a character.</summary>
public sealed class ReturnPresentUIControl : UIControl<ReturnPresentUI>
{
    [Authored] public ReturnPresentUI returnPresentUIView = null!;

    protected override ReturnPresentUI View => returnPresentUIView;

    public override void ShowUI(EventArgs? e)
    {
        base.ShowUI(e);
        returnPresentUIView.SetupUI((ReturnPresentUIEventArgs)e!).Forget();
    }
}
