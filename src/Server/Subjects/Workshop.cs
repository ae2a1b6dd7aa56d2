namespace Server;

/// <summary>Answers requests about the workshop, where the player draws random units and accessories.</summary>
static class Workshop
{
    const int Ten = 10;

    /// <summary>Payment for a draw. The values are those of the client's buttons.</summary>
    enum Payment
    {
        CrystalOne = 1, CrystalTen, TicketOne, TicketTen, Daily, FreeOne, PaidOne = 9, PaidTen,
    }

    // Every draw is finished at once. Requests to speed up or collect an unfinished draw therefore never find one.
    public static void Register(Operations all) => all
        .Add("workshop/getworkshopdata", own => new ResponseWithoutChanges(Offer(own)))
        .Add<ForgingType>("workshop/newforging", Forge)
        .Add<SeikoReq>("workshop/newseiko", Craft)
        .Add<ForgingID>("workshop/forgingdone", (_, _) => throw new Rejection(Forging_Not_Found))
        .Add<ForgingID>("workshop/singlequickforging", (_, _) => throw new Rejection(Forging_Not_Found))
        .Add("workshop/quickforging", own => new QuickForgingMsg { QuickForgingTool = own.CountOf(ConstData.QUICKFORGING_TOOL_ITEM_ID) })
        .Add("workshop/harvestdoneforging", _ => new HarvestDoneForgingMsg());

    static WorkshopData Offer(Account own)
    {
        var open = DrawType.All(own.Tables).Where(type => type.IsOpen(own.Now) || type.IsExchangeOpen(own.Now));
        var all = open.ToLookup(type => type.Family, type => new GachaList
        {
            eType = type.Family, ID = type.ID, startDate = Time(type.Start), endDate = Time(type.End), exchangeEndDate = Time(type.ExchangeEnd),
            paidCount = type.PaidLeft(own), freeCount = type.FreeLeft(own), gachaPoint = type.Of(own).Points, gachaexchanges = [.. type.Goods],
        });
        return new WorkshopData { ForgingList = [.. all[eGachaType.eForging]], SeikoList = [.. all[eGachaType.eSeiko]] };

        static DateTime Time(string text) => text == "" ? default : TimeWindow.Parse(text);
    }

    static NewForgingMsg Forge(Account own, ForgingType request)
    {
        var rows = Draw(own, eGachaType.eForging, request.typeID, request.gachaType, own.Tables.All<SabrelPreset>(), row => row.rarity);
        if (own.CheckStorage(rows.Select(row => new Spoil(SpoilType.Sabrel, row.ID, 1))) is not Success and var error)
            throw new Rejection(error);
        own.Count(QuestCompleteType.Forging_Count, rows.Count);
        return new NewForgingMsg { ForgingResult = [.. rows.Select(row => own.GiveUnit(row.ID))] };
    }

    static SeikoRes Craft(Account own, SeikoReq request)
    {
        var rows = Draw(own, eGachaType.eSeiko, request.typeID, request.gachaType, own.Tables.All<AccessoryPreset>(), row => row.rarity);
        if (own.CheckStorage(rows.Select(row => new Spoil(SpoilType.Accessory, row.ID, 1))) is not Success and var error)
            throw new Rejection(error);
        own.Count(QuestCompleteType.Seiko_Count, rows.Count);
        return new SeikoRes { newAccessory = [.. rows.Select(row => own.GiveAccessory(row.ID))] };
    }

    static List<T> Draw<T>(Account own, eGachaType family, int id, int payment, T[] rows, Func<T, int> rarity) where T : Preset<T>, new()
    {
        var type = DrawType.All(own.Tables).FirstOrDefault(type => type.Family == family && type.ID == id) ?? throw No(Forging_Not_Found);
        if (!type.IsOpen(own.Now)) throw No(Forging_Not_InPeriod);
        var count = Pay(own, type, (Payment)payment, No);
        type.Of(own).Points += type.Points * count;

        return own.Tables.All<DrawRates>().First(row => row.Family == family && row.DrawID == id).Draw(count, rows, rarity, row => type.Highlight.Contains(row.ID));

        // The error codes for accessories are 500 higher than those for units.
        Rejection No(SBErrorCode error) => new(family == eGachaType.eForging ? error
            : error == Forging_Not_Found ? Seiko_Not_Found
            : error + (Seiko_Not_InPeriod - Forging_Not_InPeriod));
    }

    /// <summary>Takes the payment from the player. Returns the number of draws that it pays for.</summary>
    static int Pay(Account own, DrawType type, Payment payment, Func<SBErrorCode, Rejection> no)
    {
        var draws = type.Of(own);
        switch (payment)
        {
            case Payment.CrystalOne: return Crystals(Currency.Crystal, type.One, 1);
            case Payment.CrystalTen: return Crystals(Currency.Crystal, type.Ten, Ten);
            case Payment.PaidOne: return Crystals(Currency.Crystal_Paid, type.PaidOne, 1);
            case Payment.PaidTen: return Crystals(Currency.Crystal_Paid, type.PaidTen, Ten);
            case Payment.TicketOne: return Tickets(1);
            case Payment.TicketTen: return Tickets(Ten);
            case Payment.Daily:
                if (type.PaidLeft(own) == 0) throw no(Forging_DailyPaid_Over_Limit);
                draws.Paid++;
                return Crystals(Currency.Crystal_Paid, type.Daily, 1);
            case Payment.FreeOne:
                if (type.FreeLeft(own) == 0) throw no(Forging_DailyFree_Over_Limit);
                draws.Free++;
                return 1;
            default: throw no(Forging_InValid);
        }

        int Crystals(Currency currency, int price, int count)
        {
            if (price == 0) throw no(Forging_InValid);
            var lack = currency == Currency.Crystal ? Forging_Crystals_Not_Enough : Forging_PaidCrystals_Not_Enough;
            own.Pay(currency, price, no(lack).Error);
            return count;
        }

        int Tickets(int count)
        {
            if (type.Ticket == 0) throw no(Forging_InValid);
            own.PayItem(type.Ticket, count, no(Forging_Tickets_Not_Enough).Error);
            return count;
        }
    }
}
