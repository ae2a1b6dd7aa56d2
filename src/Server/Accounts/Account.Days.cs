namespace Server;

// Values that begin again with each day, week, month or season.
//
// The clock of the machine can be wrong for a while, and the server cannot know when. So the date only selects which periods are current, and each period keeps
// its own values. After a wrong clock is corrected, the values are the same as before, and no day gives its gifts twice.
public sealed partial class Account
{
    /// <summary>Maximum number of stored periods of each type. Older ones would matter only if the clock were set back that far.</summary>
    const int MaxPeriods = 60;

    /// <summary>A clock without power shows 1970 or the year in which the machine was built. The game did not exist then, so the last known day continues.</summary>
    static readonly DateTime firstPossibleDay = new(2026, 1, 1);

    internal DateTime Today => GameDay.Of(Now);

    Period? Current(PeriodType type) => Periods.Values.FirstOrDefault(period => period.Type == type && period.IsCurrent);

    /// <summary>Selects the periods that belong to the current date of the clock.</summary>
    void UpdatePeriods()
    {
        if (Periods.Count == 0) AddFirstPeriods();
        CorrectFutureStarts();
        if (Today < firstPossibleDay && Day >= firstPossibleDay) return;
        if (Season is { } season) MakeCurrent(PeriodType.Season, StartOf(season));
        if (Today == Day) return;
        MakeCurrent(PeriodType.Day, Today);
        MakeCurrent(PeriodType.Week, GameDay.WeekOf(Now));
        MakeCurrent(PeriodType.Month, MonthOf(Today));
        Player.LoginDaysCount_Month = BonusDays.Count(day => MonthOf(day) == MonthOf(Today));
        Day = Today;
        foreach (var id in MonthlyCards.Keys) UpdateCard(id);
        RemoveExpiredMails();
    }

    static DateTime MonthOf(DateTime day) => new(day.Year, day.Month, 1);

    /// <summary>
    /// Creates the first periods of an account: the day of its last request, and the week, month and season of that day. Needed for new accounts, and for
    /// accounts from an older version of the game.
    /// </summary>
    void AddFirstPeriods()
    {
        Add(PeriodType.Day, Day);
        Add(PeriodType.Week, GameDay.WeekOf(GameDay.StartOf(Day)));
        Add(PeriodType.Month, MonthOf(Day));
        if (Pass is not null) Add(PeriodType.Season, new DateTime(Pass.ID * TimeSpan.TicksPerDay));
        foreach (var card in Subscriptions.Values.Where(card => card.ExpireTime > GameDay.StartOf(Day)))
            MonthlyCards[card.SubscriptionID] = new MonthlyCard { PaidDays = (card.ExpireTime - GameDay.StartOf(Day)).Days, MailIDs = [0] };

        void Add(PeriodType type, DateTime start) => AddPeriod(type, start).IsCurrent = true;
    }

    Period AddPeriod(PeriodType type, DateTime start)
    {
        var stored = Periods.Where(entry => entry.Value.Type == type && !entry.Value.IsCurrent).Select(entry => entry.Key).Order().ToList();
        if (stored.Count >= MaxPeriods) Periods.Remove(stored[0]);
        return Periods[NewID()] = new Period { Type = type, Start = start };
    }

    /// <summary>Selects the period that begins on a date, and creates it if necessary.</summary>
    void MakeCurrent(PeriodType type, DateTime start)
    {
        var all = Periods.Values.Where(period => period.Type == type).ToList();
        var next = all.Find(period => period.Start == start);
        if (next is null)
        {
            next = AddPeriod(type, start);
            if (type == PeriodType.Season) next.Pass = new Pass { ID = start.Ticks / TimeSpan.TicksPerDay, PassID = Season!.ID, Level = 1 };
            if (type == PeriodType.Day) UseCards(all.Where(period => period.Start < start).MaxBy(static period => period.Start), next);
        }
        // If the clock was behind, some months or seasons may have ended in the meantime. Switch to each of them in turn, so that the player receives their
        // unclaimed rewards.
        if (type is PeriodType.Month or PeriodType.Season && Current(type) is { } current)
            foreach (var ended in all.Where(period => period.Start > current.Start && period.Start < start && period.MailID == 0).OrderBy(static period => period.Start))
                SwitchTo(ended);
        SwitchTo(next);
    }

    /// <summary>Stores the values of the current period, and loads those of another one.</summary>
    void SwitchTo(Period next)
    {
        var last = Current(next.Type) ?? new Period { Type = next.Type };
        if (last == next) return;
        var isForward = next.Start > last.Start;
        if (next.Type == PeriodType.Season) ReleasePayment(isForward);
        // If the clock goes back, the period is not over, and the player can still claim its rewards.
        if (isForward) last.MailID = SendUnclaimed(UnclaimedRewards(next.Type));
        Exchange(last, next);
        if (next.Type == PeriodType.Season) ExchangePass(last, next, isForward);
        (last.IsCurrent, next.IsCurrent) = (false, true);
        if (next.MailID != 0 && !RevokeMail(next.MailID)) MarkClaimed(next.Type);
        next.MailID = 0;
    }

    void Exchange(Period last, Period next)
    {
        last.Counts = [];
        foreach (var row in Tables.All<QuestPreset>().Where(row => TypeOf(row.questType) == next.Type))
        {
            var quest = Quest(row);
            Quests[row.ID] = new Quest
            {
                PresetID = row.ID, UpdateTime = Now, CompleteCount = Replace($"quest {row.ID} count", quest.CompleteCount),
                State = (QuestState)Replace($"quest {row.ID} state", (int)quest.State),
            };
        }
        foreach (var stage in Stages.Values.Where(stage => TypeOf(Tables.Find<StagePreset>(stage.PresetID)?.passTimeRefreshType ?? RefreshType.Weekly) == next.Type))
            stage.PassTimes = (byte)Replace($"stage {stage.PresetID}", stage.PassTimes);
        foreach (var trade in Trades.Values.Where(trade => TypeOf(Shop.Find(Tables, trade.PresetID)?.sellPeriodType) == next.Type))
            trade.Count = Replace($"article {trade.PresetID}", trade.Count);

        if (next.Type == PeriodType.Day)
        {
            foreach (var (id, draws) in ForgingDraws) ReplaceDraws($"forging {id}", draws);
            foreach (var (id, draws) in SeikoDraws) ReplaceDraws($"seiko {id}", draws);
            foreach (var (id, card) in MonthlyCards)
            {
                Replace(PaidDaysOf(id), card.PaidDays);
                card.UsedDays = Replace(UsedDaysOf(id), card.UsedDays);
            }
            Player.QuestActivity = Replace("activity", Player.QuestActivity);
            (last.Claimed, Player.QuestActivityReceiveList) = (Player.QuestActivityReceiveList, [.. next.Claimed]);
            Player.QuestActivityUpdateTime = Now;
        }
        if (next.Type == PeriodType.Month)
        {
            foreach (var (id, reward) in PurchaseRewards) reward.Value = Replace(PurchasesOf(id), PurchasesOfMonth(last, id));
            (last.Claimed, PurchaseRewardSteps) = (PurchaseRewardSteps, [.. next.Claimed]);
            foreach (var (id, reward) in PurchaseRewards) reward.Value += LaterPurchases(next, id);
            foreach (var (id, draws) in ForgingDraws) draws.Points = Replace($"forging {id} points", draws.Points);
            foreach (var (id, draws) in SeikoDraws) draws.Points = Replace($"seiko {id} points", draws.Points);
        }

        void ReplaceDraws(string name, Draws draws) => (draws.Free, draws.Paid) = (Replace($"{name} free", draws.Free), Replace($"{name} paid", draws.Paid));

        int Replace(string name, int value)
        {
            if (value != 0) last.Counts[name] = value;
            return next.Counts.GetValueOrDefault(name);
        }
    }

    /// <summary>Returns the period after which a quest or a limit begins again; null if it never does.</summary>
    static PeriodType? TypeOf(RefreshType type) => type switch
    {
        RefreshType.Daily => PeriodType.Day,
        RefreshType.Weekly => PeriodType.Week,
        _ => null,
    };

    static PeriodType? TypeOf(SellPeriodType? type) => type switch
    {
        SellPeriodType.Daily => PeriodType.Day,
        SellPeriodType.Weekly => PeriodType.Week,
        SellPeriodType.Monthly => PeriodType.Month,
        _ => null,
    };

    List<Spoil> UnclaimedRewards(PeriodType type) => type switch
    {
        // An unused season has no rewards: the clock may have shown it by mistake.
        PeriodType.Season when Pass is not null && !IsUnused(Pass) => UnclaimedPassRewards(),
        PeriodType.Month => [.. UnclaimedPurchaseRewards().SelectMany(RewardsOf)],
        _ => [],
    };

    void MarkClaimed(PeriodType type)
    {
        if (type == PeriodType.Season) TakePassRewards();
        else PurchaseRewardSteps.AddRange(UnclaimedPurchaseRewards().Select(step => step.ID));
    }

    List<PurchaseRewardStepPreset> UnclaimedPurchaseRewards() => [.. Tables.All<PurchaseRewardStepPreset>().Where(step
        => !PurchaseRewardSteps.Contains(step.ID) && PurchasesOfMonth(Current(PeriodType.Month)!, step.purchaseRewardTypeID) >= step.value)];

    static string PurchasesOf(int campaign) => $"purchases {campaign}";

    /// <summary>
    /// Returns the number of crystals that the player bought while a wrong clock showed a later month. These purchases also count in the current month, until
    /// that later month begins. Months for which rewards were already claimed or sent are left out.
    /// </summary>
    int LaterPurchases(Period month, int campaign) => LaterMonths(month).Sum(later => later.Counts.GetValueOrDefault(PurchasesOf(campaign)));

    IEnumerable<Period> LaterMonths(Period month)
        => Periods.Values.Where(later => later.Type == PeriodType.Month && later.Start > month.Start && later is { MailID: 0, Claimed.Count: 0 });

    /// <summary>Returns the amount of purchases in the current month, without those of later months.</summary>
    int PurchasesOfMonth(Period month, int campaign)
        => Math.Max((PurchaseRewards.GetValueOrDefault(campaign)?.Value ?? 0) - LaterPurchases(month, campaign), 0);

    /// <summary>
    /// Marks a reward for purchases as claimed. If the player has reached it only with purchases that belong to a later month because of a wrong clock, these
    /// purchases no longer count in the later month.
    /// </summary>
    internal void MarkClaimed(PurchaseRewardStepPreset step)
    {
        var month = Current(PeriodType.Month)!;
        if (PurchasesOfMonth(month, step.purchaseRewardTypeID) < step.value)
            foreach (var later in LaterMonths(month)) later.Counts.Remove(PurchasesOf(step.purchaseRewardTypeID));
        PurchaseRewardSteps.Add(step.ID);
    }

    internal bool HasReached(PurchaseRewardStepPreset step)
        => (PurchaseRewards.GetValueOrDefault(step.purchaseRewardTypeID)?.Value ?? 0) >= step.value;

    internal IEnumerable<Spoil> RewardsOf(PurchaseRewardStepPreset step) => Tables.All<PurchaseRewardPreset>()
        .Where(row => row.purchaseRewardStepID == step.ID)
        .Select(row => new Spoil(Parser.ToEnum(row.itemType, SpoilType.Item), row.correspondingID, row.quantity));

    /// <summary>
    /// Moves starts that are in the future to the current time. After a wrong clock was corrected, the recovery of a unit or an errand may have such a start,
    /// and would end much too late.
    /// </summary>
    void CorrectFutureStarts()
    {
        // The start of a unit's recovery is often a few seconds in the future, because only whole points are counted. Do not correct such a small difference.
        var latestRest = Now.AddMinutes(1);
        foreach (var unit in Units.Values.Where(unit => unit.FatigueChangeTime > latestRest)) unit.FatigueChangeTime = Now;
        foreach (var errand in Errands.Values.Where(errand => errand.GenerateTime > Now))
            (errand.GenerateTime, errand.EndTime) = (Now, Now.AddSeconds(errand.TimeSecound));
        foreach (var (unit, _) in Talks.Where(talk => talk.Value > Now).ToList()) Talks[unit] = Now;
    }
}
