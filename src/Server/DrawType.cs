namespace Server;

/// <summary>A draw, whichever table it comes from. A price of 0 means that it cannot be paid that way.</summary>
sealed class DrawType
{
    const int PaidTimes = 1;

    public required eGachaType Family;
    public required int ID;

    /// <summary>When it can be drawn from, and until when its points are worth something.</summary>
    public required string Start, End, ExchangeEnd;

    /// <summary>The points for each draw, and what they can be given for.</summary>
    public required int Points;
    public required ShopPreset[] Goods;

    /// <summary>The item that pays for a draw, and how many are free each day.</summary>
    public required int Ticket, FreeTimes;

    /// <summary>The prices in crystals; those in crystals that were paid for; that of the one draw for these each day.</summary>
    public int One, Ten, PaidOne, PaidTen, Daily;

    /// <summary>The units that it is about.</summary>
    public int[] Highlight = [];

    /// <summary>In the order in which they are offered.</summary>
    public static IEnumerable<DrawType> All(Tables tables)
    {
        foreach (var row in tables.All<ForgingTypePreset>().OrderBy(row => row.order))
        {
            var type = Of(eGachaType.eForging, row);
            (type.PaidOne, type.PaidTen, type.Highlight) = (row.singlePaidPrice, row.multiPaidPrice, row.highlight);
            yield return type;
        }
        foreach (var row in tables.All<SeikoTypePreset>()) yield return Of(eGachaType.eSeiko, row);
    }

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

    static DrawType Of<T>(eGachaType family, DrawPreset<T> row) where T : DrawPreset<T>, new() => new()
    {
        Family = family, ID = row.ID, Start = row.startDate, End = row.endDate, ExchangeEnd = row.exchangeEndDate,
        Points = row.gachaPoint, Goods = row.gachaexchanges, Ticket = row.ticketID, FreeTimes = row.dailyFreeCount,
        One = row.singlePrice, Ten = row.multiPrice, Daily = row.dailyPaidPrice,
    };
}
