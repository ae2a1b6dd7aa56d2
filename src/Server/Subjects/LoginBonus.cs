namespace Server;

/// <summary>Login bonus: one reward per day, by the number of login days in the month.</summary>
static class LoginBonus
{
    public static void Register(Operations all) => all
        .Add("account/checkloginbonus", Check)
        .Add<LoginBonusPurchaseRequest>("account/resignLoginBonus", BuyMissedDays);

    static object Check(Account account)
    {
        var today = account.Today;
        if (account.BonusDays.Contains(today)) return account.TakeLostResponse<LoginBonusResponseMsg>() ?? (object)new ResponseWithoutChanges(Describe(account, new LoginBonusResponseMsg()));

        var tickets = account.FatigueRule("DailySpaTickets");
        account.Player.LoginDaysCount_Total++;
        var bonus = Give(account, today);
        account.Give(new Spoil(SpoilType.Item, ConstData.RECOVER_FATIGUE_ITEM_ID, tickets));
        account.Count(QuestCompleteType.Login_day);
        account.Count(QuestCompleteType.Player_LoginDay);
        return Describe(account, new LoginBonusResponseMsg
        {
            // The player receives daily spa tickets only after the tutorial of the spa, which gives the first ones.
            newBonus = true, bonusID = bonus.ID, IsResetSpaTicket = account.HasFinishedSpaTutorial, SpaTicketQuantity = (byte)tickets,
        });
    }

    static LoginBonusResponseMsg Describe(Account account, LoginBonusResponseMsg reply)
    {
        account.Player.LoginDaysCount_Month = CountOfMonth(account);
        (reply.year, reply.month) = (account.Today.Year, account.Today.Month);
        (reply.daysCount, reply.totalCount) = (account.Player.LoginDaysCount_Month, account.Player.LoginDaysCount_Total);
        return reply;
    }

    /// <summary>Gives the login bonus for missed days of this month. The player pays for each day with an item or with crystals.</summary>
    static LoginBonusPurchaseResponse BuyMissedDays(Account account, LoginBonusPurchaseRequest request)
    {
        if (request.ResignItemTimes < 0 || request.ResignCrystalTimes < 0) throw new Rejection(Resign_Para_Error);
        var times = (long)request.ResignItemTimes + request.ResignCrystalTimes;
        if (times == 0 || !account.BonusDays.Contains(account.Today) || CountOfMonth(account) + times > account.Today.Day)
            throw new Rejection(ResignTimes_Error);

        account.PayItem(ConstData.SIGN_IN_CARD_ITEM_ID, request.ResignItemTimes, Resign_Para_Error);
        foreach (var price in account.Row<ShopPreset>(ConstData.SIGN_IN_ARTICLE_ID).PriceDataList)
            account.Pay(price.spoilType, price.contentId, (long)price.price * request.ResignCrystalTimes, Resign_Crystals_Not_Enough);
        for (var day = account.Today; times > 0; day = day.AddDays(-1))
        {
            if (account.BonusDays.Contains(day)) continue;
            Give(account, day);
            times--;
        }
        return new LoginBonusPurchaseResponse
        {
            year = account.Today.Year, month = account.Today.Month, daysCount = account.Player.LoginDaysCount_Month,
            totalCount = account.Player.LoginDaysCount_Total,
        };
    }

    static int CountOfMonth(Account account) => account.BonusDays.Count(day => (day.Year, day.Month) == (account.Today.Year, account.Today.Month));

    /// <summary>Marks a day of the month as signed and gives its reward. With a monthly card, some rewards are doubled.</summary>
    static LoginBonusPreset Give(Account account, DateTime day)
    {
        account.BonusDays.Add(day);
        account.Player.LoginDaysCount_Month = CountOfMonth(account);
        var wanted = (account.Today.Year, account.Today.Month, account.Player.LoginDaysCount_Month);
        var bonus = Array.Find(account.Tables.All<LoginBonusPreset>(), row => (row.year, row.month, row.loginDaysCount) == wanted)
            ?? throw new Rejection(LoginBonusPreset_Error);
        var factor = bonus.subscriptionExtra == 1 && account.IsSubscriber ? 2 : 1;
        account.Give(new Spoil(bonus.bonusType, bonus.contentID, bonus.quantity * factor));
        return bonus;
    }
}
