namespace Server;

/// <summary>Login bonus: one reward per day, by the number of login days in the month.</summary>
static class LoginBonus
{
    public static void Register(Operations all) => all
        .Add("account/checkloginbonus", Check)
        .Add<LoginBonusPurchaseRequest>("account/resignLoginBonus", MakeUp);

    static object Check(Account own)
    {
        var today = own.Today;
        if (own.BonusDays.Contains(today)) return own.TakeLostResponse<LoginBonusResponseMsg>() ?? (object)new ResponseWithoutChanges(Describe(own, new LoginBonusResponseMsg()));

        var tickets = own.FatigueRule("DailySpaTickets");
        var bonus = Give(own, today);
        own.Give(new Spoil(SpoilType.Item, ConstData.RECOVER_FATIGUE_ITEM_ID, tickets));
        own.Count(QuestCompleteType.Login_day);
        own.Count(QuestCompleteType.Player_LoginDay);
        return Describe(own, new LoginBonusResponseMsg
        {
            // New players receive their first tickets in the tutorial of the spa.
            newBonus = true, bonusID = bonus.ID, IsResetSpaTicket = own.HasFinishedSpaTutorial, SpaTicketQuantity = (byte)tickets,
        });
    }

    static LoginBonusResponseMsg Describe(Account own, LoginBonusResponseMsg reply)
    {
        own.Player.LoginDaysCount_Month = CountOfMonth(own);
        (reply.year, reply.month) = (own.Today.Year, own.Today.Month);
        (reply.daysCount, reply.totalCount) = (own.Player.LoginDaysCount_Month, own.Player.LoginDaysCount_Total);
        return reply;
    }

    /// <summary>Gives the login bonus for missed days of this month. The player pays for each day with an item or with crystals.</summary>
    static LoginBonusPurchaseResponse MakeUp(Account own, LoginBonusPurchaseRequest request)
    {
        if (request.ResignItemTimes < 0 || request.ResignCrystalTimes < 0) throw new Rejection(Resign_Para_Error);
        var times = (long)request.ResignItemTimes + request.ResignCrystalTimes;
        if (times == 0 || !own.BonusDays.Contains(own.Today) || CountOfMonth(own) + times > own.Today.Day)
            throw new Rejection(ResignTimes_Error);

        own.PayItem(ConstData.SIGN_IN_CARD_ITEM_ID, request.ResignItemTimes, Resign_Para_Error);
        foreach (var price in own.Row<ShopPreset>(ConstData.SIGN_IN_ARTICLE_ID).PriceDataList)
            own.Pay(price.spoilType, price.contentId, (long)price.price * request.ResignCrystalTimes, Resign_Crystals_Not_Enough);
        for (var day = own.Today; times > 0; day = day.AddDays(-1))
        {
            if (own.BonusDays.Contains(day)) continue;
            Give(own, day);
            times--;
        }
        return new LoginBonusPurchaseResponse
        {
            year = own.Today.Year, month = own.Today.Month, daysCount = own.Player.LoginDaysCount_Month,
            totalCount = own.Player.LoginDaysCount_Total,
        };
    }

    static int CountOfMonth(Account own) => own.BonusDays.Count(day => (day.Year, day.Month) == (own.Today.Year, own.Today.Month));

    /// <summary>Adds a login day and gives its reward. With a monthly card, some rewards are doubled.</summary>
    static LoginBonusPreset Give(Account own, DateTime day)
    {
        own.BonusDays.Add(day);
        own.Player.LoginDaysCount_Total++;
        own.Player.LoginDaysCount_Month = CountOfMonth(own);
        var wanted = (own.Today.Year, own.Today.Month, own.Player.LoginDaysCount_Month);
        var bonus = Array.Find(own.Tables.All<LoginBonusPreset>(), row => (row.year, row.month, row.loginDaysCount) == wanted)
            ?? throw new Rejection(LoginBonusPreset_Error);
        var factor = bonus.subscriptionExtra == 1 && own.IsSubscriber ? 2 : 1;
        own.Give(new Spoil(bonus.bonusType, bonus.contentID, bonus.quantity * factor));
        return bonus;
    }
}
