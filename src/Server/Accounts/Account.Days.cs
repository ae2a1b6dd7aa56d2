namespace Server;

// What begins anew with the day, the week and the month.
public sealed partial class Account
{
    const int FirstHour = 4;

    internal DateTime Today => DayOf(Now);

    /// <summary>The game's days begin at four in the morning.</summary>
    internal static DateTime DayOf(DateTime time) => time.AddHours(-FirstHour).Date;

    static DateTime StartOf(DateTime day) => day.AddHours(FirstHour);

    void BeginDay()
    {
        if (Today <= Day) return;
        var isNewWeek = Monday(Today) != Monday(Day);
        var isNewMonth = (Today.Year, Today.Month) != (Day.Year, Day.Month);

        ResetQuests(isNewWeek);
        foreach (var stage in Stages.Values)
            if (isNewWeek || Tables.Find<StagePreset>(stage.PresetID)?.passTimeRefreshType is RefreshType.Daily) stage.PassTimes = 0;
        foreach (var draws in ForgingDraws.Values.Concat(SeikoDraws.Values)) draws.BeginDay();
        foreach (var trade in Trades.Values)
            if (IsOver(Tables.Find<ShopPreset>(trade.PresetID)?.sellPeriodType)) trade.Count = 0;
        foreach (var card in Subscriptions.Values) SendDailyGifts(card);
        if (isNewMonth) ResetPurchaseRewards();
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

    /// <summary>Their campaigns last a month each.</summary>
    void ResetPurchaseRewards()
    {
        foreach (var reward in PurchaseRewards.Values) reward.Value = 0;
        PurchaseRewardSteps.Clear();
    }

    static DateTime Monday(DateTime day) => day.AddDays(-(((int)day.DayOfWeek + 6) % 7));
}
