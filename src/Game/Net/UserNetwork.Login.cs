namespace Kelto;

public sealed partial class UserNetwork
{
    const string NotStored = "登入資料無法寫入這台裝置，旅途還不能開始。\n請先清出磁碟空間，或確認資料夾權限。";
    const string LoginRenewed = "帳號還在，只是登入資料對不上。\n登入資料已經更新了，\n請按「重試」，再登入一次。";

    /// <summary>
    /// Asks the server whether this version of the client can be used. Returns false if it cannot, or if the request fails. The player can then only try again
    /// or quit.
    /// </summary>
    public Task<bool> CheckVersion(Action? action = null) => BaseNetwork.StartOperation(async () =>
    {
        if (await AccountNetwork.Request<CheckVersionResponseMessage>("account/checkversion", ClientVersion, handleError: HandleVersionError) is not { } reply)
            return false;
        if (reply.needUpdateByStore)
        {
            OfferRetry("應用程式更新", "偵測到新版本\n請在遊戲關閉後，前往應用程式商店進行更新", "確定");
            return false;
        }
        if (reply.needToPrepareServer) NetworkConfig.ChangeServer(ServerType.Review);
        action?.Invoke();
        return true;
    });

    /// <summary>
    /// Logs in with the account that is stored on this device. If there is none, the server creates a new account. Returns false after a failure.
    /// </summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<bool> Login(Action? onSuccess = null, Func<SBErrorCode, bool>? handleError = null)
    {
        var account = AccountNetwork.ReadAccountConfig();
        if (!AccountNetwork.IsReadable()) return Task.FromResult(false);
        return DoLogin(new LoginMessage { AccountID = account.accountID, Password = account.password, TransferCode = account.transferCode }, onSuccess, handleError);
    }

    /// <summary>Logs in and replaces all data in the client with the player's data from the server.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<bool> DoLogin(LoginMessage loginMessage, Action? onSuccess = null, Func<SBErrorCode, bool>? handleError = null) => BaseNetwork.StartOperation(async () =>
    {
        if (OperatingSystem.IsWindows()) loginMessage.Device = "Windows";
        loginMessage.Platform = 3;
        loginMessage.ClientVersion = ClientVersion;
        loginMessage.DeviceID = NetworkManager.DeviceID;
        var reply = await AccountNetwork.Request<LoginResponseMessage>("account/login", loginMessage,
            handleError: error => handleError?.Invoke(error) == true || HandleLoginError(error));
        if (reply is null) return false;
        // Play begins only when the password is on the disk. Without it, the player could not log in again after the program has ended.
        await SystemUI.RunWithRetry(() => Task.FromResult(AccountNetwork.SetAccount(reply.Account, reply.Player.PlayerCode)), NotStored);
        ReplaceData(reply);
        onSuccess?.Invoke();
        IllustrationNetwork.CheckUnlockPlot(handleError: static _ => true).Forget();
        return true;
    });

    /// <summary>Logs in with the player's Facebook account. Returns false after a failure.</summary>
    public Task<bool> FacebookAccountBinding(Action? onSuccess = null) => BaseNetwork.StartOperation(async () =>
    {
        var answer = await Outside.Facebook.SignIn();
        if (answer.Result == SignInResult.Failed) Log.Error(answer.Text);
        return answer.Result == SignInResult.Done && await DoLogin(new LoginMessage { Operation = "Facebook", IdToken = answer.Text }, onSuccess);
    });

    static bool HandleVersionError(SBErrorCode error)
    {
        if (error == SBErrorCode.NotConnected) return false;
        OfferRetry("錯誤", $"伺服器目前無法讓遊戲開始，可能正在維護中。\n請稍後再試一次。（{(int)error}）", "重試");
        return true;
    }

    static void OfferRetry(string title, string text, string retry) => SystemUI.GetInstance()?.OpenDialog2Button(title, text,
        PublicButton.Next(retry, static () => Relogin()), PublicButton.Other("離開遊戲", UnsavedChanges.Quit));

    bool HandleLoginError(SBErrorCode error)
    {
        var reason = ((int)error).GetDescription();
        if (error == SBErrorCode.Parameter_Error && NetworkConfig.IsBuiltIn)
        {
            // The login data and the account can be from different computers if the player's folder was copied over an older one.
            AccountNetwork.ReadAccountConfig(renewsLogin: true);
            if (!AccountNetwork.IsReadable()) return true;
            reason = LoginRenewed;
        }
        else if (error is SBErrorCode.Parameter_Error or SBErrorCode.Parameter_Null or SBErrorCode.Account_Block)
            reason = $"Server: {reason}\n伺服器沒有接受這台裝置上的帳號。";
        else if (error != SBErrorCode.Storage_Damaged) return false;
        AccountNetwork.OfferNewAccount(reason);
        return true;
    }

    void ReplaceData(LoginResponseMessage reply)
    {
        Player = reply.Player;
        SubscriptionNetwork.RecvSubscriptionInfo(reply.SubscriptionList);
        PassNetwork.RecvPassInfo(reply.Pass);
        PurchaseRewardNetwork.RecvPurchaseRewardList(reply.PurchaseRewardList);
        PurchaseRewardNetwork.RecvPurchaseRewardStepRecordList(reply.PurchaseRewardStepRecordList);
        SabrelNetwork.RecvSabrelList(reply.SabrelList);
        AccessoryNetwork.RecvAccessoryList(reply.AccessoryList);
        ItemNetwork.RecvItemList(reply.ItemList);
        TeamNetwork.RecvTeamList(reply.TeamList);
        DormNetwork.RecvServerData(reply.DormRelatedData);
        DormNetwork.RecvTradeRecordList(reply.FurnitureTradeRecordList);
        StageNetwork.RecvStageList(reply.StageList);
        StageNetwork.RecvStageTeamLogList(reply.StageTeamLogList);
        IllustrationNetwork.Illustration = reply.Illustration;
        IllustrationNetwork.UpdatePlotDict(reply.PlotList);
        QuestNetwork.RecvQuestList(reply.QuestList);
        ShopNetwork.RecvTradeRecordList(reply.TradeRecordList);
        SpaNetwork.RecivSpaRoomList(reply.SpaRoomList);
        AnnouncementNetwork.GetAnnouncement(reply.AnnouncementList);
        AnnouncementNetwork.GetBanner(reply.BannerList);
        AnnouncementNetwork.ZaboGameUserRegUrl = reply.ZaboGameUserRegUrl;
        GameTimeController.GetInstance()?.StartGameTimer(reply.ServerDataTime);
    }
}
