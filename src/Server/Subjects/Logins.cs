/*
 * Logs players in, creates accounts and moves accounts to other devices. Password and social
 * logins meet in the Login overload with isSocial, which finds the account or lets Begin create
 * one, and both ways end in CreateLoginResponse. The account stores hashes of its secrets: Key for
 * the current password, NextKey for one that Continue has handed out, and ContinuationKey for a
 * code from MakeCode. A move therefore needs MakeCode or BindGoogle first, then Continue, and then
 * a password login, in which UseKey turns NextKey into Key. Searches by social token that may lead
 * to a new account or a new binding hold the lock named social.
 */
namespace Server;

/// <summary>Answers requests about logins, new accounts, and accounts that move to another device.</summary>
static class Logins
{
    /// <summary>
    /// Length of the continuation code. Passwords and transfer codes use the default length of
    /// Secret.New instead.
    /// </summary>
    const int CodeLength = 10;

    /// <summary>
    /// Locked during the search for the account of a social network user. Several first logins at the same time then create only one account.
    /// </summary>
    static readonly Lock social = new();

    /// <summary>
    /// Handlers added without login receive the RequestContext, through which they can search the
    /// accounts, and the others receive the account itself. The version check sends the client's
    /// own version back, so it accepts every version.
    /// </summary>
    public static void Register(Operations all) => all
        .AddWithoutLogin<string>("account/checkversion", (_, version) => Records.Write(new CheckVersionResponseMessage { server_version = version }))
        .AddWithoutLogin<LoginMessage>("account/login", Login)
        .AddWithoutLogin<ContinueAccountRequest>("account/continueaccount", Continue)
        .Add("account/getservertime", account => new GetServerTimeMessage { ServerTime = account.Now })
        .Add("account/generatecontinuationcode", MakeCode)
        .AddWithoutLogin<AddGoogleOAuthRequest>("account/addgoogleoauth", BindGoogle)
        .Add<AddGoogleRemoveOAuthRequest>("account/removegoogleoauth", UnbindGoogle)
        .AddWithoutLogin("account/deleteaccount", Delete);

    /// <summary>Returns the account with new login data. The old login data becomes invalid.</summary>
    public static Kelto.Networking.Account RenewLogin(Account account) => Describe(account, Renew(account));

    /// <summary>
    /// Chooses the kind of login. An Operation other than "Default" is taken as the name of the
    /// social network.
    /// </summary>
    static string Login(RequestContext caller, LoginMessage request)
    {
        if (request.Operation == "Default") return Login(caller, request, isSocial: false);
        // Called only for its check: a token of the wrong form or of another network is rejected
        // before the search.
        NameOf(request.Operation, request.IdToken);
        // The lock covers both the search and the creation. If it covered only the search, two
        // first logins with one token could both find nothing and create two accounts.
        lock (social) return Login(caller, request, isSocial: true);
    }

    static string Login(RequestContext caller, LoginMessage request, bool isSocial)
    {
        // A social token is compared with the stored hash of each account, so a match already
        // proves who the user is. An AccountID proves nothing, so that way still needs UseKey
        // below.
        var player = isSocial
            ? caller.Accounts.Find(account => Secret.Matches(request.IdToken, account.SocialKey))
            : caller.Accounts.Find(request.AccountID);

        if (player is null)
        {
            // The account does not exist any more. The client asks the player whether to begin again.
            if (!isSocial && request.AccountID != 0) throw new Rejection(Parameter_Error);
            // Reached by a social token without an account, or by a password login with AccountID
            // 0, which asks for a new account.
            return Begin(caller, isSocial ? request.IdToken : null);
        }

        var reply = caller.Change(player, account =>
        {
            // Password and transfer code together form one key, joined in the same order as in
            // NewKeys. In another order the hash would not match.
            if (!isSocial) UseKey(account, request.Password + request.TransferCode);
            // A password login gets its own keys back. A social login did not send any, and the
            // server has only their hash, so it needs new ones.
            var keys = isSocial ? Renew(account) : (request.Password ?? "", request.TransferCode ?? "");
            return CreateLoginResponse(account, keys);
        });
        // The key is checked inside Change, so this call must stay after it.
        caller.LogIn(player);
        return reply;
    }

    /// <summary>
    /// Creates an account and logs the caller in. A social login calls this while it holds the
    /// lock, and its token is stored as a hash so that the next login finds the account.
    /// </summary>
    static string Begin(RequestContext caller, string? socialToken)
    {
        var (id, player) = caller.Accounts.Create();
        var reply = caller.Change(player, account =>
        {
            account.Begin(id, caller.Accounts.HasTutorial);
            if (socialToken is not null) account.SocialKey = Secret.Hash(socialToken);
            return CreateLoginResponse(account, Renew(account));
        });
        caller.LogIn(player);
        return reply;
    }

    /// <summary>Checks the password. The first use of a new password makes the old one and the continuation code invalid.</summary>
    static void UseKey(Account account, string key)
    {
        // The current password changes nothing, so the old device can go on until the new one logs
        // in with NextKey. From then on, only the new key matches.
        if (Secret.Matches(key, account.Key)) return;
        if (!Secret.Matches(key, account.NextKey)) throw new Rejection(Parameter_Error);
        (account.Key, account.NextKey, account.ContinuationKey) = (account.NextKey, "", "");
    }

    /// <summary>Creates a new password. Other devices can no longer log in with theirs.</summary>
    static (string Password, string TransferCode) Renew(Account account)
    {
        var (keys, hash) = NewKeys();
        account.Key = hash;
        return keys;
    }

    /// <summary>
    /// Returns the plain keys for the client and one hash of both for the account. The plain keys
    /// are not stored, so the caller must put them into its response.
    /// </summary>
    static ((string Password, string TransferCode) Keys, string Hash) NewKeys()
    {
        var keys = (Password: Secret.New(), TransferCode: Secret.New());
        return (keys, Secret.Hash(keys.Password + keys.TransferCode));
    }

    /// <summary>
    /// Describes the account for the client. Operation is the value that Login expects for a
    /// password login, so the keys can be used with it as they are. The Google user appears only
    /// while a GoogleKey is set.
    /// </summary>
    static Kelto.Networking.Account Describe(Account account, (string Password, string TransferCode) keys) => new()
    {
        ID = account.Player.AccountID, Operation = "Default", Password = keys.Password, TransferCode = keys.TransferCode,
        GoogleUserID = account.GoogleKey == "" ? "" : account.GoogleUser, GoogleEmailAddress = account.GoogleEmail, PlayerID = account.Player.PlayerCode, Country = "Taiwan",
    };

    static LoginResponseMessage CreateLoginResponse(Account account, (string, string) keys)
    {
        // Update the account first: the response also contains the first stages and quests of a new player.
        account.EndRequest();
        // Keep the latest time: if the clock is behind now, the client can ask the player about the date.
        if (account.LoginTime > account.Player.LastLoginTime) account.Player.LastLoginTime = account.LoginTime;
        // Set only after the previous value has gone into LastLoginTime, which thus shows the
        // login before this one. After logins at 10:00 and 12:00, LastLoginTime is 10:00 and
        // LoginTime is 12:00.
        account.LoginTime = account.Now;
        return new LoginResponseMessage
        {
            Account = Describe(account, keys),
            Player = account.Player,
            SubscriptionList = [.. account.Subscriptions.Values],
            SabrelList = [.. account.Units.Values.Select(account.UpdateFatigue)],
            AccessoryList = [.. account.Accessories.Values],
            ItemList = [.. account.Items.Values],
            DormRelatedData = Dormitory.Describe(account),
            TeamList = [.. account.Teams],
            StageList = [.. account.Stages.Values],
            StageTeamLogList = [.. account.TeamLogs.Values],
            Illustration = account.Collection,
            PlotList = [.. account.Plots.Values],
            QuestList = [.. account.Quests.Values],
            TradeRecordList = [.. account.Trades.Values],
            FurnitureTradeRecordList = [.. account.FurnitureTrades.Values],
            ServerDataTime = account.Now,
            SpaRoomList = [.. account.Spa.Values],
            Pass = account.Pass,
            PurchaseRewardList = [.. account.PurchaseRewards.Values],
            PurchaseRewardStepRecordList = account.PurchaseRewardSteps.ConvertAll(step => new PurchaseRewardStepRecord { PurchaseRewardStepID = step }),
            AnnouncementList = [.. account.Tables.All<Announcement>()],
            BannerList = [.. account.Tables.All<Banner>()],
        };
    }

    /// <summary>
    /// Gives a new device its keys but does not log it in: the device must then send them in a
    /// password login.
    /// </summary>
    static string Continue(RequestContext caller, ContinueAccountRequest request)
    {
        // If damaged files exist, the Google account may be in one of them, so the error says so
        // instead of claiming that there is no account. A continuation code cannot identify an
        // account alone, so the player code does that.
        var player = request.platform switch
        {
            "Google" => FindByGoogle(caller, request.IdToken) ?? throw new Rejection(caller.Accounts.HasDamagedFiles ? Storage_Damaged : Continue_Account_Not_Found),
            "ContinuationCode" => caller.Accounts.Find(Parser.ToInt(request.PlayerCode)),
            _ => throw new Rejection(Platform_Not_Support),
        };
        if (player is null) throw new Rejection(Continue_Account_Not_Found);
        return caller.Change(player, account =>
        {
            // A Google token has already been matched by the search. The continuation code can be
            // checked only here, where the account is known.
            if (request.platform == "ContinuationCode" && !Secret.Matches(request.IdToken, account.ContinuationKey))
                throw new Rejection(ContinuationCode_Error);
            (var keys, account.NextKey) = NewKeys();
            // The hash went into NextKey and not into Key, so the old password still works if this
            // response never arrives. The continuation code also stays valid until UseKey clears
            // it, and a repeated request replaces NextKey.
            return new ContinueAccountResponse { Account = Describe(account, keys), PlayerCode = account.Player.PlayerCode };
        });
    }

    static GenerateContinuationCodeResponse MakeCode(Account account)
    {
        var code = Secret.New(CodeLength);
        // Only the hash is stored, so the code can be shown just this once. A new code replaces
        // the one before.
        account.ContinuationKey = Secret.Hash(code);
        return new GenerateContinuationCodeResponse { ContinuationCode = code };
    }

    /// <summary>
    /// Binds a Google token to the caller's account. Search and change share one lock, so two
    /// requests at once cannot bind the same token to two accounts.
    /// </summary>
    static string BindGoogle(RequestContext caller, AddGoogleOAuthRequest request)
    {
        lock (social)
        {
            // This also rejects a token that is already bound to the caller's own account.
            if (FindByGoogle(caller, request.IdToken) is not null) throw new Rejection(Id_Token_Already_Be_Used);
            return caller.Change(account =>
            {
                // For the token "google:player1:abc" the user is "player1".
                account.GoogleUser = NameOf("Google", request.IdToken);
                (account.GoogleEmail, account.GoogleKey) = ($"{account.GoogleUser}@localhost", Secret.Hash(request.IdToken));
                account.Count(QuestCompleteType.Account_Bind);
                return new AddGoogleOAuthResponse { googleUserId = account.GoogleUser, googleEmail = account.GoogleEmail };
            });
        }
    }

    /// <summary>
    /// Removes the Google binding. The request must contain the bound token, and without GoogleKey
    /// the account can no longer be found by it.
    /// </summary>
    static RemoveGoogleOAuthResponse UnbindGoogle(Account account, AddGoogleRemoveOAuthRequest request)
    {
        if (!Secret.Matches(request.IdToken, account.GoogleKey)) throw new Rejection(Id_Token_Verify_Error);
        account.GoogleUser = account.GoogleEmail = account.GoogleKey = "";
        return new RemoveGoogleOAuthResponse();
    }

    /// <summary>
    /// Returns null if no account has this token. A token of the wrong form is rejected instead, so
    /// callers need to handle only the missing account.
    /// </summary>
    static AccountFile? FindByGoogle(RequestContext caller, string token)
    {
        NameOf("Google", token);
        return caller.Accounts.Find(account => Secret.Matches(token, account.GoogleKey));
    }

    /// <summary>
    /// Returns the user name in a token of the form "google:NAME:SECRET". The local sign-ins create such tokens. Only the secret, which the server
    /// stores as a hash, proves who the user is.
    /// </summary>
    static string NameOf(string network, string? token)
        => token?.Split(':') is [var name, { Length: > 0 } user, { Length: > 0 }] && name.Equals(network, StringComparison.OrdinalIgnoreCase)
            ? user
            : throw new Rejection(Id_Token_Verify_Error);

    /// <summary>
    /// Deletes the caller's account and answers with a snapshot message to which nothing is added.
    /// </summary>
    static string Delete(RequestContext caller)
    {
        caller.DeleteAccount();
        return Records.Write(new SnapshotMessage());
    }
}
