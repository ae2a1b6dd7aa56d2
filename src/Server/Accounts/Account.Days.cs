namespace Server;

// What begins anew with the day, the week and the month.
public sealed partial class Account
{
    internal DateTime Today => GameDay.Of(Now);

    void BeginDay()
    {
        BeginSeason();
        if (Today < Day) ComeBack();
        if (Today == Day) return;
        var isNewWeek = GameDay.WeekOf(Now) != GameDay.WeekOf(GameDay.StartOf(Day));
        var isNewMonth = (Today.Year, Today.Month) != (Day.Year, Day.Month);

        ResetQuests(isNewWeek);
        foreach (var stage in Stages.Values)
            if (isNewWeek || Tables.Find<StagePreset>(stage.PresetID)?.passTimeRefreshType is RefreshType.Daily) stage.PassTimes = 0;
        foreach (var draws in ForgingDraws.Values.Concat(SeikoDraws.Values)) draws.BeginDay();
        foreach (var trade in Trades.Values)
            if (IsOver(Shop.Find(Tables, trade.PresetID)?.sellPeriodType)) trade.Count = 0;
        foreach (var card in Subscriptions.Values) SendDailyGifts(card);
        if (isNewMonth)
        {
            ResetPurchaseRewards();
            Player.LoginDaysCount_Month = 0;
        }
        Day = Today;

        bool IsOver(SellPeriodType? period) => period switch
        {
            SellPeriodType.Daily => true,
            SellPeriodType.Weekly => isNewWeek,
            SellPeriodType.Monthly => isNewMonth,
            _ => false,
        };
    }

    /// <summary>Their campaigns last a month each. What was reached and not taken comes by mail.</summary>
    void ResetPurchaseRewards()
    {
        SendLeft(Tables.All<PurchaseRewardStepPreset>().Where(step => !PurchaseRewardSteps.Contains(step.ID) && HasReached(step)).SelectMany(RewardsOf));
        foreach (var reward in PurchaseRewards.Values) reward.Value = 0;
        PurchaseRewardSteps.Clear();
    }

    internal bool HasReached(PurchaseRewardStepPreset step)
        => (PurchaseRewards.GetValueOrDefault(step.purchaseRewardTypeID)?.Value ?? 0) >= step.value;

    internal IEnumerable<Spoil> RewardsOf(PurchaseRewardStepPreset step) => Tables.All<PurchaseRewardPreset>()
        .Where(row => row.purchaseRewardStepID == step.ID)
        .Select(row => new Spoil(Parser.ToEnum(row.itemType, SpoilType.Item), row.correspondingID, row.quantity));

    /// <summary>For a while the clock of the machine was ahead. What was noted then must not keep the player waiting until that time comes.</summary>
    void ComeBack()
    {
        Day = Today;
        foreach (var unit in Units.Values.Where(unit => unit.FatigueChangeTime > Now)) unit.FatigueChangeTime = Now;
        foreach (var errand in Errands.Values.Where(errand => errand.GenerateTime > Now))
            (errand.GenerateTime, errand.EndTime) = (Now, Now.AddSeconds(errand.TimeSecound));
        foreach (var (unit, _) in Talks.Where(talk => talk.Value > Now).ToList()) Talks[unit] = Now;
    }
}
