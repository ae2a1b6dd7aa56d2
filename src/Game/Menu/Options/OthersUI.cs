/*
 * Connects each button of the page with its action in Initialize; only the button for the terms of
 * use gets its action from outside, through SetUserTermButton. A tap leads to an input box or a
 * dialog, whose callback then starts a call in User. The page keeps no state of its own: HasGoogle
 * reads the account again at each use, so Refresh must run after the binding has changed, which
 * RefreshLater does.
 */
namespace Kelto.MainScene;

/// <summary>Options page for everything that has no page of its own, such as serial numbers, the terms of use and the deletion of the account.</summary>
public sealed partial class OthersUI : OptionPage
{
    const int MaxConfirmationLength = 16, MaxSerialNumberLength = 32;
    /// <summary>
    /// Delete compares the typed text with this phrase, so it must stay equal to the coloured
    /// phrase that ends DeleteExplanation. It must also fit into MaxConfirmationLength: it has 4
    /// characters, and 16 are allowed.
    /// </summary>
    const string DeleteConfirmation = "同意刪除";
    const string DeleteExplanation = "當您刪除帳號後\n您無法再從任何裝置登入遊戲。\n並且所有遊戲資料、帳號引繼也將全部失效。\n\n若您仍想刪除帳號，請輸入以下的字詞。\n<color=#E21B14>同意刪除</color>";

    [Authored] public Button serialNumberBtn = null!, legalNoticesBtn = null!, bindGoogleAccountBtn = null!, continuationCodeBtn = null!, bindPelwinAccountBtn = null!, AccountDeleteBtn = null!;
    [Authored] public Text googleNote = null!;

    /// <summary>
    /// The pattern is false if there is no account, and also if the account has a null or empty
    /// Google ID.
    /// </summary>
    static bool HasGoogle => User.AccountNetwork.Account is { GoogleUserID: not (null or "") };

    public override void Initialize(SceneObject? setRootUI, OptionUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        serialNumberBtn.Clicked = AskForSerialNumber;
        bindGoogleAccountBtn.Clicked = BindGoogleAccountBtnAction;
        continuationCodeBtn.Clicked = uiControl.OpenContinuationCodeBox;
        // The address is read at the tap, not here, so one that arrives after Initialize is still
        // used.
        bindPelwinAccountBtn.Clicked = static () => Dialogs.OpenWebPage(User.AnnouncementNetwork.ZaboGameUserRegUrl);
        AccountDeleteBtn.Clicked = DeleteAccountBtnAction;
    }

    public void SetUserTermButton(Action i_act) => legalNoticesBtn.Clicked = i_act;

    /// <summary>Updates the texts about the Google account. If the server has sent no address for the registration page, its button is hidden.</summary>
    protected override void Refresh()
    {
        (bindGoogleAccountBtn.GetBelow<Text>()!.Value, googleNote.Value) = HasGoogle
            ? ("解除Google綁定", "解除之後，就不能再用它接續旅程。") : ("綁定Google帳號", "之後在標題選「接續旅程」，就進得來。");
        bindPelwinAccountBtn.Object.ActiveSelf = User.AnnouncementNetwork.ZaboGameUserRegUrl is not (null or "");
    }

    static void AskForSerialNumber()
        => SystemUI.GetInstance()?.OpenInputFieldUI(new InputRequest("兌換序號", MaxSerialNumberLength, Redeem) { Tip = "輸入活動或禮物卡上的序號，獎勵會寄到信箱。", IsPublic = false });

    static void Redeem(string number) => LoadUI.Cover(() => User.MiscNetwork.SerialNumber(number,
        static _ => SystemUI.GetInstance()?.OpenDialogMini(Tools.GetSystemText(SystemText.Misc_Received_Success)))).Forget();

    void BindGoogleAccountBtnAction()
    {
        if (!HasGoogle) AccountUI.AskToBindGoogle(RefreshLater);
        else SystemUI.GetInstance()?.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), "已綁定Google帳號,確定要解除綁定？",
            () => User.AccountNetwork.RemoveGoogleSignInOauth(() =>
            {
                SystemUI.GetInstance()?.OpenDialogMini("解綁成功!");
                RefreshLater();
            }).Forget());
    }

    void RefreshLater()
    {
        // The callbacks run after a dialog or a server reply, when the page may already be
        // destroyed.
        if (!IsDestroyed) Refresh();
    }

    static void DeleteAccountBtnAction()
        => SystemUI.GetInstance()?.OpenInputFieldUI(new InputRequest("刪除帳號", MaxConfirmationLength, Delete) { Tip = DeleteExplanation, Ok = "確定", Cancel = "取消", CanBeEmpty = true, IsPublic = false });

    static void Delete(string typed)
    {
        // The comparison is exact: an empty text, or the phrase with an additional space, leads to
        // the error message and sends nothing.
        if (typed == DeleteConfirmation) LoadUI.Cover(() => User.AccountNetwork.DeleteAccountApi(User.AccountNetwork.DeleteAccountDataByPlayer)).Forget();
        else SystemUI.GetInstance()?.OpenDialogMini("輸入文字錯誤");
    }
}
