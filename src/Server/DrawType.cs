namespace Server;

/// <summary>A draw, whichever table it comes from. A price of 0 means that it cannot be paid that way.</summary>
sealed record DrawType(eGachaType Family, int ID, string Start, string End, string ExchangeEnd, int Points, int Ticket, int FreeTimes, int[] Highlight, ShopPreset[] Goods)
{
    const int PaidTimes = 1;

    public int One { get; init; }

    public int Ten { get; init; }

    /// <summary>The prices in crystals that were paid for.</summary>
    public int PaidOne { get; init; }

    public int PaidTen { get; init; }

    public int Daily { get; init; }

    public static IEnumerable<DrawType> All(Tables tables)
        => tables.All<ForgingTypePreset>().Select(row => new DrawType(eGachaType.eForging, row.ID, row.startDate, row.endDate, row.exchangeEndDate, row.gachaPoint, row.ticketID, row.dailyFreeCount, row.highlight, row.gachaexchanges)
            {
                One = row.singlePrice, Ten = row.multiPrice, PaidOne = row.singlePaidPrice, PaidTen = row.multiPaidPrice, Daily = row.dailyPaidPrice,
            })
            .Concat(tables.All<SeikoTypePreset>().Select(row => new DrawType(eGachaType.eSeiko, row.ID, row.startDate, row.endDate, row.exchangeEndDate, row.gachaPoint, row.ticketID, row.dailyFreeCount, [], row.gachaexchanges)
            {
                One = row.singlePrice, Ten = row.multiPrice, Daily = row.dailyPaidPrice,
            }));

    public bool IsOpen(DateTime now) => TimeWindow.IsOpen(Start, End, now);

    public void Spend(Account own, long points)
    {
        var draws = Of(own);
        if (draws.Points < points) throw new Refusal(Currency_Not_Enough);
        draws.Points -= (int)points;
    }

    public bool IsExchangeOpen(DateTime now) => ExchangeEnd != "" && now < TimeWindow.Parse(ExchangeEnd);

    public Draws Of(Account own)
    {
        var all = Family == eGachaType.eForging ? own.ForgingDraws : own.SeikoDraws;
        if (!all.TryGetValue(ID, out var draws)) all[ID] = draws = new Draws();
        return draws;
    }

    public int FreeLeft(Account own) => Math.Max(0, FreeTimes - Of(own).Free);

    public int PaidLeft(Account own) => Daily == 0 ? 0 : Math.Max(0, PaidTimes - Of(own).Paid);
}
