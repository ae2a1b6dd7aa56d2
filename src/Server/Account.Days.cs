namespace Server;

// What begins anew with the day, the week and the month.
public sealed partial class Account
{
    /// <summary>The game's days begin at four in the morning.</summary>
    internal static DateTime DayOf(DateTime time) => time.AddHours(-4).Date;

    internal DateTime Today => DayOf(Now);

    void BeginDay()
    {
        if (Today <= Day) return;
        var isNewWeek = Monday(Today) != Monday(Day);
        var isNewMonth = (Today.Year, Today.Month) != (Day.Year, Day.Month);

        ResetQuests(isNewWeek);
        foreach (var stage in Stages.Values)
            if (Tables.Find<StagePreset>(stage.PresetID)?.passTimeRefreshType is RefreshType.Daily || isNewWeek) stage.PassTimes = 0;
        foreach (var draws in ForgingDraws.Values.Concat(SeikoDraws.Values)) draws.BeginDay();
        foreach (var trade in Trades.Values)
            if (IsOver(Tables.Find<ShopPreset>(trade.PresetID)?.sellPeriodType)) trade.Count = 0;
        foreach (var card in Subscriptions.Values) SendDailyGifts(card);
        BeginSeason();
        Day = Today;

        bool IsOver(SellPeriodType? period) => period switch
        {
            SellPeriodType.Daily => true,
            SellPeriodType.Weekly => isNewWeek,
            SellPeriodType.Monthly => isNewMonth,
            _ => false,
        };
    }

    /// <summary>One letter for each day of a monthly card, also for those on which the player stayed away.</summary>
    void SendDailyGifts(Subscription card)
    {
        var row = Row<SubscriptionPreset>(card.SubscriptionID);
        for (var day = Day.AddDays(1); day <= Today && day < card.ExpireTime; day = day.AddDays(1))
            Send(Letter.MonthlyCard,
            [
                new Spoil { spoilType = SpoilType.Currency, spoilID = (int)Currency.Crystal, quantity = row.dailyCristalNumber },
                new Spoil { spoilType = SpoilType.Item, spoilID = row.dailyItemID, quantity = row.dailyItemNumber },
            ]);
    }

    /// <summary>A new season brings a new pass.</summary>
    void BeginSeason()
    {
        var season = Array.Find(Tables.All<PassTypePreset>(), row => TimeWindow.IsOpen(row.startDate, row.endDate, Now));
        if (season is null || season.ID == Pass?.PassID && Pass.ID == SeasonNumber(season)) return;
        Pass = new Pass { ID = SeasonNumber(season), PassID = season.ID, Level = 1 };
    }

    /// <summary>Tells the season apart from the same one a month ago.</summary>
    static long SeasonNumber(PassTypePreset season) => season.startDate == "" ? 0 : TimeWindow.Parse(season.startDate).Ticks / TimeSpan.TicksPerDay;

    static DateTime Monday(DateTime day) => day.AddDays(-(((int)day.DayOfWeek + 6) % 7));
}
