namespace Server;

/// <summary>Answers requests about logins, new accounts, and accounts that move to another device.</summary>
static class Logins
{
    const int CodeLength = 10;

    /// <summary>
    /// Locked during the search for the account of a social network user. Several first logins at the same time then create only one account.
    /// </summary>
    static readonly Lock social = new();

    public static void Register(Operations all) => all
        .AddWithoutLogin<string>("account/checkversion", (_, version) => Records.Write(new CheckVersionResponseMessage { server_version = version }))
        .AddWithoutLogin<LoginMessage>("account/login", Login)
        .AddWithoutLogin<ContinueAccountRequest>("account/continueaccount", Continue)
        .Add("account/getservertime", own => new GetServerTimeMessage { ServerTime = own.Now })
        .Add("account/generatecontinuationcode", MakeCode)
        .AddWithoutLogin<AddGoogleOAuthRequest>("account/addgoogleoauth", BindGoogle)
        .Add<AddGoogleRemoveOAuthRequest>("account/removegoogleoauth", UnbindGoogle)
        .AddWithoutLogin("account/deleteaccount", Delete);

    static string Login(RequestContext caller, LoginMessage request)
    {
        if (request.Operation == "Default") return Login(caller, request, isSocial: false);
        NameOf(request.Operation, request.IdToken);
        lock (social) return Login(caller, request, isSocial: true);
    }

    static string Login(RequestContext caller, LoginMessage request, bool isSocial)
    {
        var player = isSocial
            ? caller.Accounts.Find(own => Secret.Matches(request.IdToken, own.SocialKey))
            : caller.Accounts.Find(request.AccountID);

        if (player is null)
        {
            // The account does not exist any more. The client asks the player whether to begin again.
            if (!isSocial && request.AccountID != 0) throw new Rejection(Parameter_Error);
            return Begin(caller, isSocial ? request.IdToken : null);
        }

        var reply = caller.Change(player, own =>
        {
            if (!isSocial) UseKey(own, request.Password + request.TransferCode);
            var keys = isSocial ? Renew(own) : (request.Password ?? "", request.TransferCode ?? "");
            return Everything(own, keys);
        });
        caller.LogIn(player);
        return reply;
    }

    static string Begin(RequestContext caller, string? socialToken)
    {
        var (id, player) = caller.Accounts.Create();
        var reply = caller.Change(player, own =>
        {
            own.Begin(id, caller.Accounts.HasTutorial);
            if (socialToken is not null) own.SocialKey = Secret.Hash(socialToken);
            return Everything(own, Renew(own));
        });
        caller.LogIn(player);
        return reply;
    }

    /// <summary>Checks the password. The first use of a new password makes the old one and the continuation code invalid.</summary>
    static void UseKey(Account own, string key)
    {
        if (Secret.Matches(key, own.Key)) return;
        if (!Secret.Matches(key, own.NextKey)) throw new Rejection(Parameter_Error);
        (own.Key, own.NextKey, own.ContinuationKey) = (own.NextKey, "", "");
    }

    /// <summary>Creates a new password. Other devices can no longer log in with theirs.</summary>
    static (string Password, string TransferCode) Renew(Account own)
    {
        var (keys, hash) = NewKeys();
        own.Key = hash;
        return keys;
    }

    static ((string Password, string TransferCode) Keys, string Hash) NewKeys()
    {
        var keys = (Password: Secret.New(), TransferCode: Secret.New());
        return (keys, Secret.Hash(keys.Password + keys.TransferCode));
    }

    static Kelto.Networking.Account Describe(Account own, (string Password, string TransferCode) keys) => new()
    {
        ID = own.Player.AccountID, Operation = "Default", Password = keys.Password, TransferCode = keys.TransferCode,
        GoogleUserID = own.GoogleKey == "" ? "" : own.GoogleUser, GoogleEmailAddress = own.GoogleEmail, PlayerID = own.Player.PlayerCode, Country = "Taiwan",
    };

    static LoginResponseMessage Everything(Account own, (string, string) keys)
    {
        // Update the account first: the response also contains the first stages and quests of a new player.
        own.EndRequest();
        // Keep the latest time: if the clock is behind now, the client can ask the player about the date.
        if (own.LoginTime > own.Player.LastLoginTime) own.Player.LastLoginTime = own.LoginTime;
        own.LoginTime = own.Now;
        return new LoginResponseMessage
        {
            Account = Describe(own, keys),
            Player = own.Player,
            SubscriptionList = [.. own.Subscriptions.Values],
            SabrelList = [.. own.Units.Values.Select(own.UpdateFatigue)],
            AccessoryList = [.. own.Accessories.Values],
            ItemList = [.. own.Items.Values],
            DormRelatedData = Dormitory.Describe(own),
            TeamList = [.. own.Teams],
            StageList = [.. own.Stages.Values],
            StageTeamLogList = [.. own.TeamLogs.Values],
            Illustration = own.Collection,
            PlotList = [.. own.Plots.Values],
            QuestList = [.. own.Quests.Values],
            TradeRecordList = [.. own.Trades.Values],
            FurnitureTradeRecordList = [.. own.FurnitureTrades.Values],
            ServerDataTime = own.Now,
            SpaRoomList = [.. own.Spa.Values],
            Pass = own.Pass,
            PurchaseRewardList = [.. own.PurchaseRewards.Values],
            PurchaseRewardStepRecordList = own.PurchaseRewardSteps.ConvertAll(step => new PurchaseRewardStepRecord { PurchaseRewardStepID = step }),
            AnnouncementList = [.. own.Tables.All<Announcement>()],
            BannerList = [.. own.Tables.All<Banner>()],
        };
    }

    static string Continue(RequestContext caller, ContinueAccountRequest request)
    {
        var player = request.platform switch
        {
            "Google" => FindByGoogle(caller, request.IdToken),
            "ContinuationCode" => caller.Accounts.Find(Parser.ToInt(request.PlayerCode)),
            _ => throw new Rejection(Platform_Not_Support),
        };
        if (player is null) throw new Rejection(Continue_Account_Not_Found);
        return caller.Change(player, own =>
        {
            if (request.platform == "ContinuationCode" && !Secret.Matches(request.IdToken, own.ContinuationKey))
                throw new Rejection(ContinuationCode_Error);
            (var keys, own.NextKey) = NewKeys();
            return new ContinueAccountResponse { Account = Describe(own, keys), PlayerCode = own.Player.PlayerCode };
        });
    }

    static GenerateContinuationCodeResponse MakeCode(Account own)
    {
        var code = Secret.New(CodeLength);
        own.ContinuationKey = Secret.Hash(code);
        return new GenerateContinuationCodeResponse { ContinuationCode = code };
    }

    static string BindGoogle(RequestContext caller, AddGoogleOAuthRequest request)
    {
        lock (social)
        {
            if (FindByGoogle(caller, request.IdToken) is not null) throw new Rejection(Id_Token_Already_Be_Used);
            return caller.Change(own =>
            {
                own.GoogleUser = NameOf("Google", request.IdToken);
                (own.GoogleEmail, own.GoogleKey) = ($"{own.GoogleUser}@localhost", Secret.Hash(request.IdToken));
                own.Count(QuestCompleteType.Account_Bind);
                return new AddGoogleOAuthResponse { googleUserId = own.GoogleUser, googleEmail = own.GoogleEmail };
            });
        }
    }

    static RemoveGoogleOAuthResponse UnbindGoogle(Account own, AddGoogleRemoveOAuthRequest request)
    {
        if (!Secret.Matches(request.IdToken, own.GoogleKey)) throw new Rejection(Id_Token_Verify_Error);
        own.GoogleUser = own.GoogleEmail = own.GoogleKey = "";
        return new RemoveGoogleOAuthResponse();
    }

    static AccountFile? FindByGoogle(RequestContext caller, string token)
    {
        NameOf("Google", token);
        return caller.Accounts.Find(own => Secret.Matches(token, own.GoogleKey));
    }

    /// <summary>
    /// Returns the user name in a token of the form "google:NAME:SECRET". The local sign-ins create such tokens. Only the secret, which the server
    /// stores as a hash, proves who the user is.
    /// </summary>
    static string NameOf(string network, string? token)
        => token?.Split(':') is [var name, { Length: > 0 } user, { Length: > 0 }] && name.Equals(network, StringComparison.OrdinalIgnoreCase)
            ? user
            : throw new Rejection(Id_Token_Verify_Error);

    static string Delete(RequestContext caller)
    {
        caller.DeleteAccount();
        return Records.Write(new SnapshotMessage());
    }
}
