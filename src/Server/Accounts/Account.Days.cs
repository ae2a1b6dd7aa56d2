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
        if (next.MailID != 0 && !RevokeMail(next.MailID)) MarkClaimed(next);
        Exchange(last, next);
        (last.IsCurrent, next.IsCurrent, next.MailID) = (false, true, 0);
        // If the clock goes back, the period is not over, and the player can still claim its rewards.
        if (next.Start > last.Start) last.MailID = SendUnclaimed(UnclaimedRewards(last));
    }

    void Exchange(Period last, Period next)
    {
        last.Counts = [];
        foreach (var row in Tables.All<QuestPreset>().Where(row => TypeOf(row.questType) == next.Type))
        {
            var quest = Quest(row);
            quest.CompleteCount = Replace($"quest {row.ID} count", quest.CompleteCount);
            (quest.State, quest.UpdateTime) = ((QuestState)Replace($"quest {row.ID} state", (int)quest.State), Now);
        }
        foreach (var stage in Stages.Values.Where(stage => TypeOf(Tables.Find<StagePreset>(stage.PresetID)?.passTimeRefreshType ?? RefreshType.Weekly) == next.Type))
            stage.PassTimes = (byte)Replace($"stage {stage.PresetID}", stage.PassTimes);
        foreach (var trade in Trades.Values.Where(trade => TypeOf(Shop.Find(Tables, trade.PresetID)?.sellPeriodType) == next.Type))
            trade.Count = Replace($"article {trade.PresetID}", trade.Count);

        if (next.Type == PeriodType.Day)
        {
            foreach (var (name, draws) in AllDraws) (draws.Free, draws.Paid) = (Replace($"{name} free", draws.Free), Replace($"{name} paid", draws.Paid));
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
            foreach (var (id, reward) in PurchaseRewards) reward.Value = ReplacePaid(PurchasesOf(id), reward.Value);
            foreach (var (name, draws) in AllDraws) draws.Points = ReplacePaid($"{name} points", draws.Points);
            ExchangeClaimedSteps(last, next);
        }
        if (next.Type == PeriodType.Season) ExchangePass(last, next);

        // What the player paid for while a wrong clock showed a later month counts now. What is left of it counts in the later month again.
        int ReplacePaid(string name, int value)
        {
            foreach (var later in PeriodsAfter(last).Where(later => later.Counts.ContainsKey(name)))
            {
                later.Counts[name] = Math.Min(later.Counts[name], value);
                value -= later.Counts[name];
            }
            return Replace(name, value) + PeriodsAfter(next).Sum(later => later.Counts.GetValueOrDefault(name));
        }

        int Replace(string name, int value)
        {
            if (value != 0) last.Counts[name] = value;
            return next.Counts.GetValueOrDefault(name);
        }
    }

    /// <summary>All draws of the workshop, with the first part of the names of their counters.</summary>
    IEnumerable<(string Name, Draws Draws)> AllDraws
        => [.. ForgingDraws.Select(static entry => ($"forging {entry.Key}", entry.Value)), .. SeikoDraws.Select(static entry => ($"seiko {entry.Key}", entry.Value))];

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

    /// <summary>Returns the later periods of the same type that a wrong clock has shown, without those whose rewards were already sent.</summary>
    IEnumerable<Period> PeriodsAfter(Period period)
        => Periods.Values.Where(later => later.Type == period.Type && later.Start > period.Start && later.MailID == 0);

    List<Spoil> UnclaimedRewards(Period period) => period.Type switch
    {
        // An unused season has no rewards: the clock may have shown it by mistake.
        PeriodType.Season when !IsUnused(period.Pass) => UnclaimedPassRewards(period.Pass!),
        PeriodType.Month => [.. UnclaimedSteps(period).SelectMany(RewardsOf)],
        _ => [],
    };

    void MarkClaimed(Period period)
    {
        if (period.Pass is not null) TakePassRewards(period.Pass);
        else period.Claimed.AddRange(UnclaimedSteps(period).Select(static step => step.ID));
    }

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
