namespace Server;

/// <summary>Who plays: new accounts, logins, and accounts that go on on another device.</summary>
static class Logins
{
    const int CodeLength = 10;

    /// <summary>For whoever looks for the player of another network: six first logins at once are still those of one player.</summary>
    static readonly Lock social = new();

    public static void Register(Operations all) => all
        .Open<string>("account/checkversion", (_, version) => Records.Write(new CheckVersionResponseMessage { server_version = version }))
        .Open<LoginMessage>("account/login", Login)
        .Open<ContinueAccountRequest>("account/continueaccount", Continue)
        .Add("account/getservertime", own => new GetServerTimeMessage { ServerTime = own.Now })
        .Add("account/generatecontinuationcode", MakeCode)
        .Open<AddGoogleOAuthRequest>("account/addgoogleoauth", BindGoogle)
        .Add<AddGoogleRemoveOAuthRequest>("account/removegoogleoauth", UnbindGoogle)
        .Open("account/deleteaccount", Delete);

    static string Login(Visitor visitor, LoginMessage request)
    {
        if (request.Operation == "Default") return Login(visitor, request, isSocial: false);
        NameOf(request.Operation, request.IdToken);
        lock (social) return Login(visitor, request, isSocial: true);
    }

    static string Login(Visitor visitor, LoginMessage request, bool isSocial)
    {
        var player = isSocial
            ? visitor.Accounts.Find(own => Secret.Matches(request.IdToken, own.SocialKey))
            : visitor.Accounts.Find(request.AccountID);

        if (player is null)
        {
            // Who has had an account is told that it is gone, and decides for herself what to do.
            if (!isSocial && request.AccountID != 0) throw new Refusal(Parameter_Error);
            return Begin(visitor, isSocial ? request.IdToken : null);
        }

        var reply = visitor.Change(player, own =>
        {
            if (!isSocial) UseKey(own, request.Password + request.TransferCode);
            var keys = isSocial ? Renew(own) : (request.Password ?? "", request.TransferCode ?? "");
            return Everything(own, keys);
        });
        visitor.Enter(player);
        return reply;
    }

    static string Begin(Visitor visitor, string? socialToken)
    {
        var (id, player) = visitor.Accounts.Create();
        var reply = visitor.Change(player, own =>
        {
            own.Begin(id, visitor.Accounts.Teaches);
            if (socialToken is not null) own.SocialKey = Secret.Hash(socialToken);
            return Everything(own, Renew(own));
        });
        visitor.Enter(player);
        return reply;
    }

    /// <summary>From the first use of new keys on, those of the device before no longer fit, nor does the code.</summary>
    static void UseKey(Account own, string key)
    {
        if (Secret.Matches(key, own.Key)) return;
        if (!Secret.Matches(key, own.NextKey)) throw new Refusal(Parameter_Error);
        (own.Key, own.NextKey, own.ContinuationKey) = (own.NextKey, "", "");
    }

    /// <summary>Gives out new keys. Those of other devices no longer fit.</summary>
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
        // A new player's first stages and quests belong to it, too.
        own.Leave();
        (own.Player.LastLoginTime, own.LoginTime) = (own.LoginTime, own.Now);
        return new LoginResponseMessage
        {
            Account = Describe(own, keys),
            Player = own.Player,
            SubscriptionList = [.. own.Subscriptions.Values],
            SabrelList = [.. own.Units.Values.Select(own.Rested)],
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

    static string Continue(Visitor visitor, ContinueAccountRequest request)
    {
        var player = request.platform switch
        {
            "Google" => FindByGoogle(visitor, request.IdToken),
            "ContinuationCode" => visitor.Accounts.Find(Parser.ToInt(request.PlayerCode)),
            _ => throw new Refusal(Platform_Not_Support),
        };
        if (player is null) throw new Refusal(Continue_Account_Not_Found);
        return visitor.Change(player, own =>
        {
            if (request.platform == "ContinuationCode" && !Secret.Matches(request.IdToken, own.ContinuationKey))
                throw new Refusal(ContinuationCode_Error);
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

    static string BindGoogle(Visitor visitor, AddGoogleOAuthRequest request)
    {
        lock (social)
        {
            if (FindByGoogle(visitor, request.IdToken) is not null) throw new Refusal(Id_Token_Already_Be_Used);
            return visitor.Change(own =>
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
        if (!Secret.Matches(request.IdToken, own.GoogleKey)) throw new Refusal(Id_Token_Verify_Error);
        own.GoogleUser = own.GoogleEmail = own.GoogleKey = "";
        return new RemoveGoogleOAuthResponse();
    }

    static AccountFile? FindByGoogle(Visitor visitor, string token)
    {
        NameOf("Google", token);
        return visitor.Accounts.Find(own => Secret.Matches(token, own.GoogleKey));
    }

    /// <summary>
    /// Returns the user name in a token of the form "google:NAME:SECRET". The local sign-ins create such tokens. Only the secret, which the server
    /// stores as a hash, proves who the user is.
    /// </summary>
    static string NameOf(string network, string? token)
        => token?.Split(':') is [var name, { Length: > 0 } user, { Length: > 0 }] && name.Equals(network, StringComparison.OrdinalIgnoreCase)
            ? user
            : throw new Refusal(Id_Token_Verify_Error);

    static string Delete(Visitor visitor)
    {
        visitor.Leave();
        return Records.Write(new SnapshotMessage());
    }
}
