namespace Server;

// Monthly cards, which give the player a gift each day, and the pass of the season, whose levels give rewards.
public sealed partial class Account
{
    internal bool IsSubscriber => Subscriptions.Values.Any(card => card.ExpireTime > Now);

    /// <summary>The current season; null if there is none. At the exact time of a change, neither season is open, so this looks one tick ahead.</summary>
    PassTypePreset? Season => Array.Find(Tables.All<PassTypePreset>(), row => TimeWindow.IsOpen(row.startDate, row.endDate, Now.AddTicks(1)));

    static DateTime StartOf(PassTypePreset season) => season.startDate == "" ? default : TimeWindow.Parse(season.startDate).Date;

    /// <summary>Adds the days of a monthly card. If the player has no valid card of this kind, the first daily gift is sent immediately.</summary>
    internal void Subscribe(int id)
    {
        if (!Subscriptions.ContainsKey(id))
            Subscriptions[id] = new Subscription { ID = NewID(), PlayerID = Player.ID, SubscriptionID = id, PresetID = id };
        if (!MonthlyCards.TryGetValue(id, out var card)) MonthlyCards[id] = card = new MonthlyCard();
        card.PaidDays += Row<SubscriptionPreset>(id).days;
        // If the clock was wrong at some time, the account may already contain records of days after today. Each record has its own number of paid days, so add
        // the purchase to these records, too.
        var today = Current(PeriodType.Day)!.Start;
        foreach (var day in Periods.Values.Where(period => period.Type == PeriodType.Day && period.Start > today))
        {
            var used = day.Counts.GetValueOrDefault(UsedDaysOf(id));
            if (used >= day.Counts.GetValueOrDefault(PaidDaysOf(id))) used = Math.Min(card.PaidDays, card.UsedDays + (day.Start - today).Days);
            (day.Counts[PaidDaysOf(id)], day.Counts[UsedDaysOf(id)]) = (card.PaidDays, used);
        }
        UpdateCard(id);
    }

    /// <summary>
    /// Calculates how many paid days of each monthly card are over when a new day begins. All days since the last known day count, but not more than the player
    /// had paid for on that day.
    /// </summary>
    void UseCards(Period? last, Period next)
    {
        foreach (var (id, card) in MonthlyCards)
        {
            var (paid, used) = last is null || last.IsCurrent
                ? (card.PaidDays, card.UsedDays)
                : (last.Counts.GetValueOrDefault(PaidDaysOf(id)), last.Counts.GetValueOrDefault(UsedDaysOf(id)));
            next.Counts[UsedDaysOf(id)] = last is null ? used : Math.Min(paid, used + (next.Start - last.Start).Days);
        }
    }

    static string PaidDaysOf(int card) => $"card {card} paid";

    static string UsedDaysOf(int card) => $"card {card} used";

    /// <summary>Sends one gift for each day that has begun, also for those on which the player was away.</summary>
    void UpdateCard(int id)
    {
        var card = MonthlyCards[id];
        var end = GameDay.StartOf(Day).AddDays(card.DaysLeft);
        if (card.DaysLeft > 0 || Subscriptions[id].ExpireTime > end) Subscriptions[id].ExpireTime = end;

        var begun = Math.Min(card.PaidDays, card.UsedDays + 1);
        // If the clock was ahead, take back the gifts of days that have not begun.
        for (var day = card.MailIDs.Count - 1; day >= 0 && card.MailIDs.Count > begun; day--)
            if (RevokeMail(card.MailIDs[day])) card.MailIDs.RemoveAt(day);
        // Send no gifts for a card that is no longer in the tables. An error here would keep the player from logging in.
        while (card.MailIDs.Count < begun && Tables.Find<SubscriptionPreset>(id) is { } row) card.MailIDs.Add(SendDailyGift(row));
    }

    long SendDailyGift(SubscriptionPreset row) => Send(SystemMail.MonthlyCard,
    [
        new Spoil(SpoilType.Currency, (int)Currency.Crystal, row.dailyCristalNumber),
        new Spoil(SpoilType.Item, row.dailyItemID, row.dailyItemNumber),
    ]);

    /// <summary>Returns the unclaimed rewards up to the current level of the pass, and marks them as claimed.</summary>
    internal List<Spoil> TakePassRewards()
    {
        var rewards = UnclaimedPassRewards();
        if (Pass is null) return rewards;
        Pass.NormalReceivedLevel = Pass.Level;
        if (Pass.UnlockExtra) Pass.ExtraReceivedLevel = Pass.Level;
        return rewards;
    }

    List<Spoil> UnclaimedPassRewards()
    {
        if (Pass is null) return [];
        var levels = Tables.All<PassPreset>().Where(row => row.passId == Pass.PassID && row.level <= Pass.Level).ToList();
        var rewards = levels.Where(row => row.level > Pass.NormalReceivedLevel)
            .Select(row => new Spoil(row.bonusType, row.contentID, row.quantity));
        var extra = levels.Where(row => Pass.UnlockExtra && row.level > Pass.ExtraReceivedLevel)
            .SelectMany(row => row.extraBonusType.Zip(row.extraContentID, row.extraQuantity)).Where(extra => extra.Second != 0)
            .Select(extra => new Spoil(extra.First, extra.Second, extra.Third));
        return [.. rewards, .. extra];
    }

    /// <summary>
    /// Runs when the season changes. If the player has not made use of the payment for the current pass, it becomes available for the pass of another season.
    /// </summary>
    /// <param name="isForward">False if the clock goes back to an earlier season.</param>
    void ReleasePayment(bool isForward)
    {
        // The payment for this pass becomes available again if the player has claimed no paid reward, and one of these is true: a wrong clock is corrected, the
        // payment belongs to a later season, or the player has made no progress in the pass.
        if (Pass is { UnlockExtra: true, ExtraReceivedLevel: 0 } && (!isForward || IsPaymentLent || IsUnused(Pass)))
        {
            Pass.UnlockExtra = false;
            PassesAhead++;
        }
        IsPaymentLent = false;
    }

    void ExchangePass(Period last, Period next, bool isForward)
    {
        (last.Pass, Pass, next.Pass) = (Pass, next.Pass, null);
        if (PassesAhead == 0 || Pass is not { UnlockExtra: false }) return;
        OpenPaidPass();
        // If the clock goes back, it was wrong before, and the player has made this payment in a later season. Remember this, so that the payment returns to
        // that season when it begins.
        IsPaymentLent = !isForward;
    }

    static bool IsUnused(Pass pass) => pass is { Level: 1, Exp: 0 };

    /// <summary>Unlocks the paid rewards of the current season. If they are already unlocked, the payment counts for the next season.</summary>
    internal void OpenPass()
    {
        PassesAhead++;
        if (Pass is { UnlockExtra: false }) OpenPaidPass();
    }

    void OpenPaidPass()
    {
        PassesAhead--;
        Pass!.UnlockExtra = true;
    }
}
