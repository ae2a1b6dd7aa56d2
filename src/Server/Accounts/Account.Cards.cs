namespace Server;

// Monthly cards and the pass of the season.
public sealed partial class Account
{
    internal bool IsSubscriber => Subscriptions.Values.Any(card => card.ExpireTime > Now);

    /// <summary>The first gift comes at once. Another card of the same kind adds its days.</summary>
    internal void Subscribe(int id)
    {
        var row = Row<SubscriptionPreset>(id);
        if (!Subscriptions.TryGetValue(id, out var card) || card.ExpireTime <= Now)
        {
            Subscriptions[id] = card = new Subscription
            {
                ID = NewID(), PlayerID = Player.ID, SubscriptionID = id, PresetID = id, ExpireTime = GameDay.StartOf(Today),
            };
            SendDailyGift(row);
        }
        card.ExpireTime = card.ExpireTime.AddDays(row.days);
    }

    /// <summary>One letter for each day, also for those on which the player stayed away.</summary>
    void SendDailyGifts(Subscription card)
    {
        for (var day = Day.AddDays(1); day <= Today && GameDay.StartOf(day) < card.ExpireTime; day = day.AddDays(1))
            SendDailyGift(Row<SubscriptionPreset>(card.SubscriptionID));
    }

    void SendDailyGift(SubscriptionPreset row) => Send(Letter.MonthlyCard,
    [
        new Spoil(SpoilType.Currency, (int)Currency.Crystal, row.dailyCristalNumber),
        new Spoil(SpoilType.Item, row.dailyItemID, row.dailyItemNumber),
    ]);

    /// <summary>All rewards up to the level of the pass that were not taken yet.</summary>
    internal List<Spoil> TakePassRewards()
    {
        if (Pass is null) return [];
        var levels = Tables.All<PassPreset>().Where(row => row.passId == Pass.PassID && row.level <= Pass.Level).ToList();
        var rewards = levels.Where(row => row.level > Pass.NormalReceivedLevel)
            .Select(row => new Spoil(row.bonusType, row.contentID, row.quantity)).ToList();
        Pass.NormalReceivedLevel = Pass.Level;
        if (!Pass.UnlockExtra) return rewards;
        rewards.AddRange(levels.Where(row => row.level > Pass.ExtraReceivedLevel)
            .SelectMany(row => row.extraBonusType.Zip(row.extraContentID, row.extraQuantity)).Where(extra => extra.Second != 0)
            .Select(extra => new Spoil(extra.First, extra.Second, extra.Third)));
        Pass.ExtraReceivedLevel = Pass.Level;
        return rewards;
    }

    /// <summary>A new season brings a new pass. What still waited on the old one comes by mail.</summary>
    void BeginSeason()
    {
        var season = Array.Find(Tables.All<PassTypePreset>(), row => TimeWindow.IsOpen(row.startDate, row.endDate, Now));
        if (season is null || season.ID == Pass?.PassID && Pass.ID == SeasonNumber(season)) return;
        SendLeft(TakePassRewards());
        Pass = new Pass { ID = SeasonNumber(season), PassID = season.ID, Level = 1 };
        if (PassesAhead == 0) return;
        PassesAhead--;
        Pass.UnlockExtra = true;
    }

    /// <summary>Opens the better rewards of this season or, where they are open already, of the next.</summary>
    internal void OpenPass()
    {
        if (Pass is { UnlockExtra: false }) Pass.UnlockExtra = true;
        else PassesAhead++;
    }

    /// <summary>Tells the season apart from the same one a month ago.</summary>
    static long SeasonNumber(PassTypePreset season)
        => season.startDate == "" ? 0 : TimeWindow.Parse(season.startDate).Ticks / TimeSpan.TicksPerDay;
}
