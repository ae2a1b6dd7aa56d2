using Newtonsoft.Json;
using static Kelto.SBErrorCode;

namespace Kelto;

/// <summary>The account of this device: its stored login data, and the requests that move an account between devices.</summary>
public sealed class AccountNetwork : BaseNetwork
{
    const double SignOutSeconds = 3;

    public AccountConfig accountConfig;

    /// <summary>Message for the player if the account file cannot be read, or its login data cannot be renewed; otherwise null.</summary>
    string? readError;

    public AccountNetwork(UserNetwork hub) : base(hub) => accountConfig = ReadAccountConfig();

    /// <summary>The account on the server; null before the login.</summary>
    public Account? Account { get; private set; }

    public string AccountConfigPath => Path.Combine(DataFolder.Path, "AccountConfig", "AccountConfig" + userNetwork.NetworkConfig.AccountName);

    /// <summary>Whether the device has an account, even if its file cannot be read.</summary>
    public bool HasAccount => readError is not null || accountConfig.accountID != 0;

    public int GetAccountID() => accountConfig.accountID;

    public string GetPlayerCode() => accountConfig.PlayerCode;

    /// <summary>
    /// Reads the account file. If there is none, an empty one is written. A file that cannot be read stays unchanged until the player decides what to do.
    /// </summary>
    /// <param name="renewsLogin">Whether to replace the login data, because the built-in server has rejected it.</param>
    public AccountConfig ReadAccountConfig(bool renewsLogin = false)
    {
        var (isPlain, isLost) = (false, false);
        AccountConfig? savedAccount;
        readError = null;
        try
        {
            savedAccount = SafeFile.Read(AccountConfigPath, text =>
            {
                var config = JsonConvert.DeserializeObject<AccountConfig>(text) ?? throw new JsonException("The file is empty.");
                config.password = Reveal(config.password);
                config.transferCode = Reveal(config.transferCode);
                return config;
            });
            if (savedAccount is not null && (isLost || renewsLogin)) RenewLogin(savedAccount);
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Warning($"The account cannot be used: {exception.Message}");
            readError = exception is InvalidDataException
                ? "這台裝置上的帳號資料損壞或不完整。\n換了電腦的話，請關掉遊戲，\n先把這裡的資料夾 MistyRoad 改名，\n再從舊電腦複製整個資料夾。\n有引繼碼或綁定過 Google，\n就能從標題的選單接續旅程。"
                : "這台裝置上的帳號現在無法讀取或更新。\n請解鎖系統的金鑰圈，\n或確認磁碟空間和檔案權限，再試一次。";
            return accountConfig = new AccountConfig();
        }
        accountConfig = savedAccount is { accountID: not 0 } ? savedAccount : new AccountConfig();
        if (isPlain || accountConfig != savedAccount) WriteAccountConfig();
        return accountConfig;

        string Reveal(string secret)
        {
            isPlain |= secret != "" && !Secrets.IsProtected(secret);
            var revealed = Secrets.Reveal(secret);
            isLost |= revealed is null;
            return revealed ?? "";
        }
    }

    /// <summary>Writes the account file. Returns false if that fails.</summary>
    public bool WriteAccountConfig()
    {
        try
        {
            var folder = Path.GetDirectoryName(AccountConfigPath);
            if (File.Exists(folder)) File.Delete(folder);
            if (readError is not null) SafeFile.SetAside(AccountConfigPath);
            readError = null;
            SafeFile.Write(AccountConfigPath, JsonConvert.SerializeObject(new AccountConfig
            {
                accountID = accountConfig.accountID,
                PlayerCode = accountConfig.PlayerCode,
                password = Secrets.Protect(accountConfig.password),
                transferCode = Secrets.Protect(accountConfig.transferCode),
            }));
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The account cannot be kept: {exception.Message}");
            return false;
        }
    }

    /// <summary>Returns whether the account file could be read and, if necessary, its login data renewed. If not, asks the player what to do.</summary>
    public bool IsReadable()
    {
        if (readError is not null) OfferNewAccount(readError);
        return readError is null;
    }

    /// <summary>Asks a player whose account cannot log in whether to try again or to begin with a new account. The old file is kept in any case.</summary>
    public void OfferNewAccount(string reason)
        => SystemUI.GetInstance()?.OpenDialog2Button(Tools.GetSystemText(SystemText.ErrorMessage), reason,
            PublicButton.Next("重試", static () => UserNetwork.Relogin()), PublicButton.Other("重新開始", () => ConfirmNewAccount(reason)));

    /// <summary>
    /// Stores the account with which this device logs in. If the device had another account, its file is copied first. Returns false if writing fails; the device
    /// then keeps the old account.
    /// </summary>
    public bool SetAccount(Account account, string playerCode)
    {
        var old = ReadAccountConfig();
        if ((old.accountID, old.PlayerCode, old.password, old.transferCode) != (account.ID, playerCode, account.Password, account.TransferCode))
        {
            if (old.accountID != 0 && old.accountID != account.ID && !TryBackUp()) return false;
            accountConfig = new AccountConfig { accountID = account.ID, PlayerCode = playerCode, password = account.Password, transferCode = account.TransferCode };
            if (!WriteAccountConfig())
            {
                accountConfig = old;
                return false;
            }
        }
        Account = account;
        return true;
    }

    public Task<bool> ContinueAccount_Google(Action? completion = null)
        => SignInWithGoogle(token => ContinueAccount(new ContinueAccountRequest { platform = "Google", IdToken = token }, completion));

    /// <summary>Continues an account from another device with the continuation code that was created there. Returns false after a failure.</summary>
    public Task<bool> ContinueAccount_ContinuationCode(string id, string code, Action? completion = null)
        => ContinueAccount(new ContinueAccountRequest { platform = "ContinuationCode", PlayerCode = id, IdToken = code }, completion);

    public Task<bool> AddGoogleSignInOauth(Action? completion = null) => SignInWithGoogle(async token =>
    {
        var request = new AddGoogleOAuthRequest { AccountID = Account!.ID, IdToken = token };
        var reply = await Request<AddGoogleOAuthResponse>("account/addgoogleoauth", request, reply =>
        {
            SetGoogle(reply.googleUserId, reply.googleEmail);
            completion?.Invoke();
        }, HandleTokenError);
        return reply is not null;
    });

    public Task<bool> RemoveGoogleSignInOauth(Action? completion = null) => SignInWithGoogle(async token =>
    {
        var request = new AddGoogleRemoveOAuthRequest { IdToken = token };
        var reply = await Request<RemoveGoogleOAuthResponse>("account/removegoogleoauth", request, reply =>
        {
            SetGoogle(reply.googleUserId, reply.googleEmail);
            completion?.Invoke();
        }, HandleTokenError);
        return reply is not null;
    });

    public Task<GenerateContinuationCodeResponse?> GenerateContinuationCode(Action? completion = null)
        => Request<GenerateContinuationCodeResponse>("account/generatecontinuationcode", null, reply =>
        {
            Account!.ContinuationCode = reply.ContinuationCode;
            completion?.Invoke();
        });

    /// <summary>Deletes the account on the server. The data on this device stays. Returns false after a failure.</summary>
    public Task<bool> DeleteAccountApi(Action? completion = null)
        => TryRequest<SnapshotMessage>("account/deleteaccount", null, completion, appliesChanges: false);

    public Task<GetServerTimeMessage?> GetServerTime(Action<DateTime>? completion = null, Func<SBErrorCode, bool>? handleError = null)
        => Request<GetServerTimeMessage>("account/getservertime", null, reply => completion?.Invoke(reply.ServerTime), handleError);

    /// <summary>Deletes the account and the settings of this device, and returns to the title.</summary>
    public void DeleteAccountDataByPlayer()
    {
        ForgetAccount();
        Settings.DeleteAllBut(NetworkConfig.SettingNames);
        UserNetwork.Relogin();
    }

    /// <summary>
    /// Asks a developer whether to remove the account and the settings from this device. The account file is then renamed, not deleted, so that it can be
    /// restored.
    /// </summary>
    public void ClearAccountData()
    {
        var canvas = SystemUI.GetInstance();
        var title = Tools.GetSystemText(SystemText.Message);
        if (!SafeFile.Exists(AccountConfigPath))
        {
            canvas?.OpenDialog1Button(title, Tools.GetSystemText(SystemText.AccountFileDosentExist));
            return;
        }
        canvas?.OpenDialog2Button(title, Tools.GetSystemText(SystemText.DeleteAccountConfirm), () =>
        {
            SafeFile.SetAside(AccountConfigPath);
            ForgetAccount();
            Settings.DeleteAllBut(NetworkConfig.SettingNames);
            canvas.OpenDialog1Button(title, Tools.GetSystemText(SystemText.AccountHasBeenDeleted), static () => UserNetwork.Relogin());
        });
    }

    /// <summary>Shows the account to a developer. Passwords are hidden.</summary>
    public void ShowAccountDetail()
    {
        var (title, id, password, transferCode) = Account is { } account
            ? (SystemText.AccountDetail, account.ID, account.Password, account.TransferCode)
            : (SystemText.PreviousAccountData, accountConfig.accountID, accountConfig.password, accountConfig.transferCode);
        if (id == 0) ShowError(Tools.GetSystemText(SystemText.PreviousAccountNotFound));
        else SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(title), $"Account ID: {id}\nPassword: {Hide(password)}\nTransfer Code: {Hide(transferCode)}\n");

        static string Hide(string secret) => secret == "" ? "" : "********";
    }

    /// <summary>
    /// Replaces login data that cannot be decrypted or does not match the account, for example because the player's folder was copied to another computer. The
    /// built-in server can do that, because the account itself is in the same folder.
    /// </summary>
    void RenewLogin(AccountConfig config)
    {
        var account = userNetwork.NetworkConfig.RenewLogin(config.accountID)
            ?? throw new InvalidDataException($"The login data cannot be renewed, because the built-in server does not have the account {config.accountID}.");
        (config.password, config.transferCode) = (account.Password, account.TransferCode);
        accountConfig = config;
        // Do not log in with login data that was not written: the next attempt to read the file would create other login data, which replaces it.
        if (!WriteAccountConfig()) throw new IOException("The new login data cannot be written.");
    }

    bool TryBackUp()
    {
        try
        {
            SafeFile.CopyAside(AccountConfigPath);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The account file cannot be copied: {exception.Message}");
            return false;
        }
    }

    void ConfirmNewAccount(string reason) => SystemUI.GetInstance()?.OpenDialog2Button(Tools.GetSystemText(SystemText.Confirm),
        "要以新的帳號重新開始嗎？\n原本的帳號將不再使用，但檔案會留在這台裝置上。", () =>
        {
            SafeFile.SetAside(AccountConfigPath);
            UserNetwork.Relogin();
        }, () => OfferNewAccount(reason));

    async Task<bool> ContinueAccount(ContinueAccountRequest request, Action? completion)
    {
        var isSet = false;
        await Request<ContinueAccountResponse>("account/continueaccount", request, reply =>
        {
            isSet = SetAccount(reply.Account, reply.PlayerCode);
            if (isSet) completion?.Invoke();
            else ShowError("接續的帳號無法寫入這台裝置，所以沒有換帳號。\n請先清出磁碟空間，或確認資料夾權限，再試一次。");
        }, HandleContinuationError);
        return isSet;
    }

    static bool HandleContinuationError(SBErrorCode error) => error switch
    {
        Id_Token_Verify_Error => Fail(SystemText.IdTokenVerifyError),
        Continue_Account_Not_Found => Fail(SystemText.ContinueAccountNotFound),
        Platform_Not_Support => Fail(SystemText.PlatformNotSupport),
        ContinuationCode_Exist => Fail(SystemText.ContinuationCodeExist),
        ContinuationCode_Error => Fail(SystemText.ContinuationCodeError),
        _ => false,
    };

    static bool HandleTokenError(SBErrorCode error) => error switch
    {
        Id_Token_Verify_Error => ShowMessage(SystemText.IdTokenVerifyError),
        Id_Token_Already_Be_Used => ShowMessage(SystemText.IdTokenAlreadyBeUsed),
        _ => false,
    };

    static bool Fail(SystemText text)
    {
        SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.Failed), Tools.GetSystemText(text));
        return true;
    }

    /// <summary>Lets the player sign in with Google, then calls <paramref name="continuation"/> with the token that proves the Google account.</summary>
    static Task<bool> SignInWithGoogle(Func<string, Task<bool>> continuation) => StartOperation(() => LoadUI.Cover(async () =>
    {
        Outside.Google.SignOut();
        await MainThread.Delay(SignOutSeconds);
        var (result, text) = await Outside.Google.SignIn();
        if (result == SignInResult.Done) return await continuation(text);
        if (result == SignInResult.Cancelled)
            SystemUI.GetInstance()?.OpenDialog1Button(Tools.GetSystemText(SystemText.NO), Tools.GetSystemText(SystemText.CancelOAuthAction));
        else
        {
            Log.Warning($"The Google sign-in has failed: {text}");
            ShowError("Google 登入沒有成功，請稍後再試一次。");
        }
        return false;
    }));

    void ForgetAccount()
    {
        UnsavedChanges.Clear();
        Account = null;
        userNetwork.SetPlayer(null);
        SafeFile.Delete(AccountConfigPath);
        ReadAccountConfig();
        userNetwork.StageNetwork.StageDict.Clear();
        userNetwork.SabrelNetwork.SabrelDict.Clear();
        userNetwork.IllustrationNetwork.PlotDict.Clear();
        userNetwork.TeamNetwork.RecvTeamList([]);
    }

    void SetGoogle(string userID, string email) => (Account!.GoogleUserID, Account.GoogleEmailAddress) = (userID, email);
}
