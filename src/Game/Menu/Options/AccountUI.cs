namespace Kelto.MainScene;

/// <summary>Options page for the account: bound accounts of other services, the continuation code for another device, and the logout.</summary>
public sealed class AccountUI : OptionPage
{
    [Authored] public AccountInfo facebookInfo = null!, googleInfo = null!;
    [Authored] public Button ContinuationCodeButton = null!, ReturnLoginButton = null!;

    static AccountNetwork Network => User.AccountNetwork;

    static bool HasGoogle => Network.Account is { GoogleUserID: not (null or "") };

    public override void Initialize(SceneObject? setRootUI, OptionUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        ContinuationCodeButton.Clicked = uiControl.OpenContinuationCodeBox;
        ReturnLoginButton.Clicked = ButtonFunctionTools.ConfirmRelogin;
    }

    /// <summary>Asks whether to bind a Google account, and binds it.</summary>
    /// <param name="bound">Runs after the account was bound; null for no action.</param>
    public static void AskToBindGoogle(Action? bound) => SystemUI.GetInstance()?.OpenDialog2Button("確認", "是否進行Google帳號綁定?",
        () => Network.AddGoogleSignInOauth(() =>
        {
            SystemUI.GetInstance()?.OpenDialogMini("綁定帳號成功!");
            bound?.Invoke();
        }).Forget());

    protected override void Refresh()
    {
        facebookInfo.SetData("尚未綁定Facebook帳號", false, ButtonFunctionTools.ShowNotOpenYet);
        googleInfo.SetData(HasGoogle ? "已綁定Google帳號" : "尚未綁定Google帳號", HasGoogle, GoogleBindingAction);
    }

    void GoogleBindingAction()
    {
        if (HasGoogle) SystemUI.GetInstance()?.OpenDialogMini("已綁定Google帳號");
        else AskToBindGoogle(() =>
        {
            Outside.Analytics.Send(Settings.GetText("GoogleBoundEvent", "gbound"), $"{Network.GetAccountID()}");
            if (!IsDestroyed) Refresh();
        });
    }
}
