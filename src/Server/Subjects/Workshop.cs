/*
 * Lists the open draws and carries them out. Forge and Craft differ only in what they hand out:
 * both call Draw, which finds the draw type, checks its period, lets Pay take the price and then
 * picks random rows. They check the storage for these rows before they give anything to the
 * account. The error codes are written for units, and the local function Reject translates them
 * for accessories, which is why Pay receives it as a parameter.
 */
namespace Server;

/// <summary>Answers requests about the workshop, where the player draws random units and accessories.</summary>
static class Workshop
{
    const int MultiDrawCount = 10;

    /// <summary>Payment for a draw. The values are those of the client's buttons.</summary>
    enum Payment
    {
        /// <summary>
        /// The members count up from 1, so Daily is 5 and FreeSingle 6, and PaidMulti is 10. The
        /// numbers 7 and 8 have no member and end in the default case of Pay.
        /// </summary>
        CrystalSingle = 1, CrystalMulti, TicketSingle, TicketMulti, Daily, FreeSingle, PaidSingle = 9, PaidMulti,
    }

    // Every draw is finished at once. Requests to speed up or collect an unfinished draw therefore find none.
    public static void Register(Operations all) => all
        .Add("workshop/getworkshopdata", account => new ResponseWithoutChanges(GetOffers(account)))
        .Add<ForgingType>("workshop/newforging", Forge)
        .Add<SeikoReq>("workshop/newseiko", Craft)
        .Add<ForgingID>("workshop/forgingdone", (_, _) => throw new Rejection(Forging_Not_Found))
        .Add<ForgingID>("workshop/singlequickforging", (_, _) => throw new Rejection(Forging_Not_Found))
        .Add("workshop/quickforging", account => new QuickForgingMsg { QuickForgingTool = account.CountOf(ConstData.QUICKFORGING_TOOL_ITEM_ID) })
        .Add("workshop/harvestdoneforging", _ => new HarvestDoneForgingMsg());

    static WorkshopData GetOffers(Account account)
    {
        // A draw whose exchange period is still running stays in the list, although Draw refuses
        // it once IsOpen is false.
        var open = DrawType.All(account.Tables).Where(type => type.IsOpen(account.Now) || type.IsExchangeOpen(account.Now));
        var all = open.ToLookup(type => type.Family, type => new GachaList
        {
            eType = type.Family, ID = type.ID, startDate = Time(type.Start), endDate = Time(type.End), exchangeEndDate = Time(type.ExchangeEnd),
            paidCount = type.RemainingCheapDraws(account), freeCount = type.RemainingFreeDraws(account), gachaPoint = type.GetDraws(account).Points, gachaexchanges = [.. type.Goods],
        });
        // A lookup returns an empty sequence for a family without open draws, so the lists are
        // empty then, not null.
        return new WorkshopData { ForgingList = [.. all[eGachaType.eForging]], SeikoList = [.. all[eGachaType.eSeiko]] };

        // A draw without a date has an empty text, which becomes the default DateTime instead of
        // going to the parser.
        static DateTime Time(string text) => text == "" ? default : TimeWindow.Parse(text);
    }

    static NewForgingMsg Forge(Account account, ForgingType request)
    {
        var rows = Draw(account, eGachaType.eForging, request.typeID, request.gachaType, account.Tables.All<SabrelPreset>(), row => row.rarity);
        // The pattern matches any code other than Success and binds it to error. The rows are
        // checked together, so a multi draw is given completely or not at all.
        if (account.CheckStorage(rows.Select(row => new Spoil(SpoilType.Sabrel, row.ID, 1))) is not Success and var error)
            throw new Rejection(error);
        account.Count(QuestCompleteType.Forging_Count, rows.Count);
        // GiveUnit runs once per row, so a preset that was drawn twice gives two units.
        return new NewForgingMsg { ForgingResult = [.. rows.Select(row => account.GiveUnit(row.ID))] };
    }

    static SeikoRes Craft(Account account, SeikoReq request)
    {
        var rows = Draw(account, eGachaType.eSeiko, request.typeID, request.gachaType, account.Tables.All<AccessoryPreset>(), row => row.rarity);
        if (account.CheckStorage(rows.Select(row => new Spoil(SpoilType.Accessory, row.ID, 1))) is not Success and var error)
            throw new Rejection(error);
        account.Count(QuestCompleteType.Seiko_Count, rows.Count);
        return new SeikoRes { newAccessory = [.. rows.Select(row => account.GiveAccessory(row.ID))] };
    }

    /// <summary>
    /// The payment comes as a plain number from the request. The cast to Payment accepts any value,
    /// and Pay rejects the unknown ones.
    /// </summary>
    static List<T> Draw<T>(Account account, eGachaType family, int id, int payment, T[] rows, Func<T, int> rarity) where T : Preset<T>, new()
    {
        var type = DrawType.All(account.Tables).FirstOrDefault(type => type.Family == family && type.ID == id) ?? throw Reject(Forging_Not_Found);
        if (!type.IsOpen(account.Now)) throw Reject(Forging_Not_InPeriod);
        // Comes after the checks of type and period, so that nothing is paid for a draw that can't
        // take place.
        var count = Pay(account, type, (Payment)payment, Reject);
        // The points are earned per draw: if type.Points is 2, a multi draw adds 20.
        type.GetDraws(account).Points += type.Points * count;

        // Needs a row of rates with the same family and ID, as First throws without one. The last
        // argument tells which rows the draw highlights.
        return account.Tables.All<DrawRates>().First(row => row.Family == family && row.DrawID == id).Draw(count, rows, rarity, row => type.Highlight.Contains(row.ID));

        // The error codes for accessories are 500 higher than those for units.
        Rejection Reject(SBErrorCode error) => new(family == eGachaType.eForging ? error
            : error == Forging_Not_Found ? Seiko_Not_Found
            : error + (Seiko_Not_InPeriod - Forging_Not_InPeriod));
    }

    /// <summary>Takes the payment from the player. Returns the number of draws that it pays for.</summary>
    static int Pay(Account account, DrawType type, Payment payment, Func<SBErrorCode, Rejection> reject)
    {
        var draws = type.GetDraws(account);
        switch (payment)
        {
            case Payment.CrystalSingle: return PayCrystals(Currency.Crystal, type.SinglePrice, 1);
            case Payment.CrystalMulti: return PayCrystals(Currency.Crystal, type.MultiPrice, MultiDrawCount);
            case Payment.PaidSingle: return PayCrystals(Currency.Crystal_Paid, type.PaidSinglePrice, 1);
            case Payment.PaidMulti: return PayCrystals(Currency.Crystal_Paid, type.PaidMultiPrice, MultiDrawCount);
            case Payment.TicketSingle: return PayTickets(1);
            case Payment.TicketMulti: return PayTickets(MultiDrawCount);
            case Payment.Daily:
                // This draw costs DailyPrice in paid crystals, and its limit is counted separately
                // from that of the free draws.
                if (type.RemainingCheapDraws(account) == 0) throw reject(Forging_DailyPaid_Over_Limit);
                draws.Paid++;
                return PayCrystals(Currency.Crystal_Paid, type.DailyPrice, 1);
            case Payment.FreeSingle:
                if (type.RemainingFreeDraws(account) == 0) throw reject(Forging_DailyFree_Over_Limit);
                draws.Free++;
                return 1;
            default: throw reject(Forging_InValid);
        }

        int PayCrystals(Currency currency, int price, int count)
        {
            // A price of 0 means that the draw doesn't offer this payment, not that it is free.
            // Free draws have their own case.
            if (price == 0) throw reject(Forging_InValid);
            var error = currency == Currency.Crystal ? Forging_Crystals_Not_Enough : Forging_PaidCrystals_Not_Enough;
            // The Rejection isn't thrown here. It is created only to get the error code that suits
            // the family, which account.Pay takes.
            account.Pay(currency, price, reject(error).Error);
            return count;
        }

        int PayTickets(int count)
        {
            // Ticket is the ID of the item to pay with, one per draw, and 0 means that the draw
            // takes no tickets.
            if (type.Ticket == 0) throw reject(Forging_InValid);
            account.PayItem(type.Ticket, count, reject(Forging_Tickets_Not_Enough).Error);
            return count;
        }
    }
}
