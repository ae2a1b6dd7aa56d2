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
        UseBorrowedPass();
        return Pass is null ? [] : TakePassRewards(Pass);
    }

    List<Spoil> TakePassRewards(Pass pass)
    {
        var rewards = UnclaimedPassRewards(pass);
        pass.NormalReceivedLevel = pass.Level;
        if (pass.UnlockExtra) pass.ExtraReceivedLevel = Math.Max(pass.ExtraReceivedLevel, pass.Level);
        return rewards;
    }

    List<Spoil> UnclaimedPassRewards(Pass pass)
    {
        var levels = Tables.All<PassPreset>().Where(row => row.passId == pass.PassID && row.level <= pass.Level).ToList();
        var rewards = levels.Where(row => row.level > pass.NormalReceivedLevel)
            .Select(row => new Spoil(row.bonusType, row.contentID, row.quantity));
        var extra = levels.Where(row => pass.UnlockExtra && row.level > pass.ExtraReceivedLevel)
            .SelectMany(row => row.extraBonusType.Zip(row.extraContentID, row.extraQuantity)).Where(extra => extra.Second != 0)
            .Select(extra => new Spoil(extra.First, extra.Second, extra.Third));
        return [.. rewards, .. extra];
    }

    static bool IsUnused(Pass? pass) => pass is null or { Level: 1, Exp: 0 };

    /// <summary>Adds a payment for a pass. If the paid rewards of this season are already unlocked, it counts for the next season.</summary>
    internal void OpenPass()
    {
        PassesAhead++;
        BorrowPass();
    }

    /// <summary>
    /// Unlocks the paid rewards of this season if there is a payment for them: one that no season has used, or one that the player has used in a later season,
    /// because the clock was ahead. The season uses the payment only when the player claims rewards, or when the season ends.
    /// </summary>
    void BorrowPass()
    {
        var later = PassesAhead > 0 ? null : LaterPass;
        if (Pass is not { UnlockExtra: false } || PassesAhead == 0 && later is null) return;
        // The paid rewards that the player has claimed in the later season stay claimed.
        (Pass.UnlockExtra, Pass.ExtraReceivedLevel, IsPassBorrowed) = (true, later?.ExtraReceivedLevel ?? 0, true);
    }

    /// <summary>Uses the payment that has unlocked the paid rewards of this season. From now on, no other season can use it.</summary>
    void UseBorrowedPass()
    {
        if (!IsPassBorrowed) return;
        IsPassBorrowed = false;
        if (PassesAhead > 0) PassesAhead--;
        else if (LaterPass is { } later) (later.UnlockExtra, later.ExtraReceivedLevel) = (false, 0);
    }

    /// <summary>Stores the pass of a season, and loads that of another one.</summary>
    void ExchangePass(Period last, Period next)
    {
        // A season in which the player has gained something uses its payment when it ends. But if the player has already gained something in the next season, the
        // clock was behind for a while, and the payment is for the next season.
        if (next.Start > last.Start && !IsUnused(Pass) && IsUnused(next.Pass)) UseBorrowedPass();
        if (IsPassBorrowed) (Pass!.UnlockExtra, Pass.ExtraReceivedLevel, IsPassBorrowed) = (false, 0, false);
        (last.Pass, Pass, next.Pass) = (Pass, next.Pass, null);
        BorrowPass();
    }

    /// <summary>The pass of the next later season that has used a payment, because the clock was ahead; null if there is none.</summary>
    Pass? LaterPass => Periods.Values.Where(season => season is { MailID: 0, Pass.UnlockExtra: true } && season.Pass.ID > Pass!.ID).MinBy(static season => season.Start)?.Pass;
}
