namespace Server;

/// <summary>
/// One kind of draw in the workshop. A draw gives the player a random unit or accessory. A price of 0 means that this payment is not offered.
/// </summary>
sealed class DrawType
{
    const int CheapDrawsPerDay = 1;

    public required eGachaType Family;
    public required int ID;

    /// <summary>
    /// Start and end of the time in which the draw is offered, and end of the time in which the player can exchange its points. ExchangeEnd is empty if the
    /// points cannot be exchanged.
    /// </summary>
    public required string Start, End, ExchangeEnd;

    /// <summary>Points that each draw gives, and the shop items for which the player exchanges them.</summary>
    public required int Points;
    public required ShopPreset[] Goods;

    /// <summary>ID of the item that pays for one draw, and number of free draws per day.</summary>
    public required int Ticket, FreeTimes;

    /// <summary>
    /// Prices in crystals: of 1 and 10 draws, of 1 and 10 draws with paid crystals only, and of the one cheap draw per day with paid crystals.
    /// </summary>
    public int SinglePrice, MultiPrice, PaidSinglePrice, PaidMultiPrice, DailyPrice;

    /// <summary>IDs of the featured units.</summary>
    public int[] Highlight = [];

    /// <summary>Returns all kinds of draws, in the order in which the workshop shows them.</summary>
    public static IEnumerable<DrawType> All(Tables tables)
    {
        foreach (var row in tables.All<ForgingTypePreset>().OrderBy(row => row.order))
        {
            var type = Create(eGachaType.eForging, row);
            (type.PaidSinglePrice, type.PaidMultiPrice, type.Highlight) = (row.singlePaidPrice, row.multiPaidPrice, row.highlight);
            yield return type;
        }
        foreach (var row in tables.All<SeikoTypePreset>()) yield return Create(eGachaType.eSeiko, row);
    }

    public bool IsOpen(DateTime now) => TimeWindow.IsOpen(Start, End, now);

    public void SpendPoints(Account account, long points)
    {
        var draws = GetDraws(account);
        if (draws.Points < points) throw new Rejection(Currency_Not_Enough);
        draws.Points -= (int)points;
    }

    public bool IsExchangeOpen(DateTime now) => ExchangeEnd != "" && now < TimeWindow.Parse(ExchangeEnd);

    public Draws GetDraws(Account account)
    {
        var all = Family == eGachaType.eForging ? account.ForgingDraws : account.SeikoDraws;
        if (!all.TryGetValue(ID, out var draws)) all[ID] = draws = new Draws();
        return draws;
    }

    public int RemainingFreeDraws(Account account) => Math.Max(0, FreeTimes - GetDraws(account).Free);

    public int RemainingCheapDraws(Account account) => DailyPrice == 0 ? 0 : Math.Max(0, CheapDrawsPerDay - GetDraws(account).Paid);

    static DrawType Create<T>(eGachaType family, DrawPreset<T> row) where T : DrawPreset<T>, new() => new()
    {
        Family = family, ID = row.ID, Start = row.startDate, End = row.endDate, ExchangeEnd = row.exchangeEndDate,
        Points = row.gachaPoint, Goods = row.gachaexchanges, Ticket = row.ticketID, FreeTimes = row.dailyFreeCount,
        SinglePrice = row.singlePrice, MultiPrice = row.multiPrice, DailyPrice = row.dailyPaidPrice,
    };
}
