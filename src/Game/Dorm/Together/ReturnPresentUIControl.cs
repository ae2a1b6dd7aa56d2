/*
 * Shows the view through the base class first, then fills it from the event arguments without
 * waiting for the filling to finish.
 */
namespace Kelto.DormScene;

/// <summary>Opens what somebody has given to the player.</summary>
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
