namespace Kelto.LoginScene;

/// <summary>
/// Logs the player in from the title screen: with the account of this device, with one from another device, or with a new one.
/// The title screen stays open until the next scene is loaded, so that the player can try again after any error.
/// </summary>
public sealed class LoginUIControl : UIControl<LoginUI>
{
    const string AcceptedTerms = "terms_accepted";
    const string LoginErrorText = "旅途資料沒有載入完成，請確認網路連線後再試一次。";

    [Authored] public LoginUI m_loginUIView = null!;
    [Authored] public MovieUIControl m_movieUIControl = null!;

    bool m_hasInitOnLogin;

    protected override LoginUI View => m_loginUIView;

    public override void Initialize(SceneObject? rootUIObject, SceneObject? rootUITopObject)
    {
        base.Initialize(rootUIObject, rootUITopObject);
        m_loginUIView.m_loginButton.Clicked = OnLoginButtonClick;
        m_loginUIView.m_accountButton.Clicked = ContinueAccount;
        m_loginUIView.m_clearDataButton.Clicked = CacheClear;
        m_loginUIView.m_movieButton.Clicked = () => m_movieUIControl.ShowUI(null);
        m_loginUIView.m_versionText.Value = $"Version: {UserNetwork.ClientVersion}";
        ShowId();
    }

    /// <summary>Logs in. If the device has no account yet, the player must first accept the terms of use.</summary>
    public void StartLogin()
    {
        AudioController.Instance?.PlayButtonConfirmClickSE();
        RunLoginStep(async () =>
        {
            if (!await User.CheckVersion()) return;
            User.AccountNetwork.ReadAccountConfig();
            // Stop if the account cannot be read. The login would read it again, and a locked password store would ask for its password a second time.
            if (!User.AccountNetwork.IsReadable()) return;
            if (User.AccountNetwork.HasAccount) await Login(() => User.Login());
            else await CheckUserTerm();
        });
    }

    public void ContinueAccount()
        => m_loginUIView.m_continueAccountUI.Open(ContinueWithGoogle, () => m_loginUIView.m_continuationCodeInputBox.Open(ContinueWithCode));

    /// <summary>Logs in with Facebook. No button leads here yet.</summary>
    public void LoginWithFacebook() => RunLoginStep(() => Login(() => User.FacebookAccountBinding()));

    /// <summary>Deletes all downloaded content.</summary>
    public void CacheClear() => RunLoginStep(async () =>
    {
        await AddressableTools.ClearCache();
        Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.ClearSucceed));
    });

    /// <summary>Asks the player before it opens a web page in the browser.</summary>
    public void CheckOpenWeb(string url) => Dialogs.OpenDialog2Button("提醒", "即將前往網站，您確定嗎？", () => Dialogs.OpenWebPage(url));

    /// <summary>Continues with the tutorial, which opens the main screen if the player has finished it.</summary>
    public void OnLoginSuccess()
    {
        if (User.Player.SecretaryID == 0 && User.SabrelNetwork.SabrelDict.Values.FirstOrDefault(static unit => unit.PresetID == 1) is { } first)
            User.PlayerNetwork.ChangeSecretary(first.ID);
        TutorialControlManager.Instance!.JustStartedControl.StartTutorial();
    }

    // If the analytics service still needs the player's permission, that question comes first.
    void OnLoginButtonClick()
    {
        if (!Outside.Analytics.AsksForPermission) StartLogin();
    }

    async Task CheckUserTerm()
    {
        var text = await AddressableTools.LoadAssetAsync<string>("UserTerm") ?? throw new ContentException("There are no terms of use.");
        var panel = m_loginUIView.m_userTermUI;
        panel.SetUserTermText(text);
        panel.SetUserTermCancelButton(Tools.GetSystemText(SystemText.NO), panel.Close);
        panel.SetUserTermEnterButton(() =>
        {
            Outside.Analytics.Send(AcceptedTerms, $"{User.AccountNetwork.GetAccountID()}");
            panel.Close();
            RunLoginStep(() => Login(() => User.Login()));
        });
        panel.Open();
    }

    async Task Login(Func<Task<bool>> login)
    {
        await TryInitOnLogin();
        TutorialControlManager.Instance!.Init();
        if (await login()) OnLoginSuccess();
    }

    async Task TryInitOnLogin()
    {
        await Task.WhenAll(m_hasInitOnLogin ? Task.CompletedTask : PresetBatches.LoadAtLogin(), GameManager.GetInstance()!.UISystem.InitSprite_Login());
        m_hasInitOnLogin = true;
    }

    void ContinueWithGoogle()
        => Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), $"{Tools.GetSystemText(SystemText.ContinueAccountMsg_Google)}\n{ExplainReplacement()}", () => RunLoginStep(async () =>
        {
            if (await User.AccountNetwork.ContinueAccount_Google()) Dialogs.OpenDialogMini(GetWelcomeText(), ShowId);
        }));

    void ContinueWithCode(ContinuationCodeInfo info)
    {
        if (!info.valid) Dialogs.OpenDialogMini(Tools.GetSystemText(SystemText.ContinueAccountMsg));
        else if (info.id != User.AccountNetwork.GetPlayerCode() && ExplainReplacement() is { Length: > 0 } explanation)
            Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm), explanation, () => RunLoginStep(Continue));
        else RunLoginStep(Continue);

        async Task Continue()
        {
            if (!await User.AccountNetwork.ContinueAccount_ContinuationCode(info.id, info.code)) return;
            m_loginUIView.m_continuationCodeInputBox.SetActive(false);
            Dialogs.OpenDialog1Button(Tools.GetSystemText(SystemText.Succeed), GetWelcomeText(), ShowId);
        }
    }

    /// <summary>
    /// Returns a warning that another account will replace the account of this device, and how the player can return to it. Empty if the device has no account.
    /// </summary>
    static string ExplainReplacement()
    {
        var account = User.AccountNetwork;
        account.ReadAccountConfig();
        return !account.HasAccount ? "" : $"""
            這台裝置會改用你要接續的那個帳號。
            原本的帳號 {account.GetPlayerCode()} 不會刪除，
            但要有它的引繼碼才能回來。
            還沒有的話，請先取消，登入後到「設定」產生。
            """;
    }

    static string GetWelcomeText() => Tools.GetSystemText(SystemText.ContinueAccountSucceedMsg) + User.AccountNetwork.GetPlayerCode();

    void ShowId() => m_loginUIView.m_idText.Value = User.AccountNetwork.GetPlayerCode() is { Length: > 0 } code ? $"ID: {code}" : "";

    /// <summary>Runs a step of the login. The screen is covered until it ends.</summary>
    static void RunLoginStep(Func<Task> step) => SystemUI.RunWithRetry(() => LoadUI.Cover(step), LoginErrorText).Forget();
}
