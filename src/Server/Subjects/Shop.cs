/*
 * Sells shop rows and workshop goods, and opens gift packages. Buy finds the row, checks the sale
 * period and the player's limits, takes each price and then calls GivePurchase. Check and
 * GivePurchase are separate so that a purchase with real money can be checked before the payment
 * and delivered after it. Packages are rolled row by row through Contents, and Combine merges the
 * result before the account receives it.
 */
namespace Server;

/// <summary>Answers requests about the shop, gift packages, and the items that players buy with points from the workshop.</summary>
static class Shop
{
    public static void Register(Operations all) => all
        .Add("shop/getshoppresetdata", ListItems)
        .Add<BuyItemMsg>("shop/buyitem", Buy)
        .Add<OpenGiftPackageMessage>("item/opengiftpackage", Open);

    static ShopPresetData ListItems(Account account) => new() { list = [.. account.Tables.All<ShopPreset>().Where(row => IsOnSale(account, row))] };

    static ShopRes Buy(Account account, BuyItemMsg request)
    {
        // Goods of the draws are searched before the shop table. The draw that is found also
        // decides the sale period and whose points are spent.
        var draw = DrawType.All(account.Tables).FirstOrDefault(type => Array.Exists(type.Goods, row => row.ID == request.itemID));
        var row = draw?.Goods.First(row => row.ID == request.itemID) ?? account.Row<ShopPreset>(request.itemID, Buy_Item_Not_Found);
        // Goods of a draw follow the periods of that draw, either the draw itself or its exchange,
        // and not the sale dates in their own row.
        var isOnSale = draw is null ? IsOnSale(account, row) : draw.IsOpen(account.Now) || draw.IsExchangeOpen(account.Now);
        if (!isOnSale) throw new Rejection(Buy_Item_Out_Of_Date);
        Check(account, row, request.number);

        foreach (var price in row.PriceDataList)
        {
            // The cast comes before the multiplication, because a total such as 3,000,000,000 does
            // not fit in an int.
            var amount = (long)price.price * request.number;
            // Points belong to one draw, so a price in GachaPoint relies on the row having been
            // found among the goods of a draw. For ordinary shop rows, draw is null.
            if (price.spoilType == SpoilType.GachaPoint) draw!.SpendPoints(account, amount);
            else account.Pay(price.spoilType, price.contentId, amount);
        }
        return GivePurchase(account, row, request.number);
    }

    /// <summary>Returns an item that the shop sells for a currency, or the workshop for points; null if there is none.</summary>
    public static ShopPreset? Find(Tables tables, int id)
        => tables.Find<ShopPreset>(id) ?? DrawType.All(tables).SelectMany(type => type.Goods).FirstOrDefault(row => row.ID == id);

    /// <summary>
    /// The start is inclusive and the end exclusive, so an item is no longer on sale at the exact
    /// moment of GetDiscontinuedDate.
    /// </summary>
    public static bool IsOnSale(Account account, ShopPreset row) => row.GetForSaleDate <= account.Now && account.Now < row.GetDiscontinuedDate;

    /// <summary>Rejects an item that the player cannot have, before the payment.</summary>
    public static void Check(Account account, ShopPreset row, int number)
    {
        if (FindObstacle(account, row, number) is not Success and var error) throw new Rejection(error);
    }

    /// <summary>
    /// Returns the first rule that the purchase breaks, or the result of the storage check. The
    /// range of number is tested first because the later sums and products use it.
    /// </summary>
    static SBErrorCode FindObstacle(Account account, ShopPreset row, int number)
    {
        if (number is < 1 or > ShopPreset.MostAtOnce) return Number_Wrong;
        if (row.shopType == ShopPreset.Packages && !account.IsSubscriber) return No_Subscription;
        if (row.needCharacterID != 0 && account.UnitOf(row.needCharacterID) is null) return No_Character;
        // A trade record exists once an item has been given, so its presence shows that the
        // required earlier item was bought.
        if (row.preGoodsID != 0 && !account.Trades.ContainsKey(row.preGoodsID)) return Item_Error;
        // A maximum of 0 means no limit. With a maximum of 5 and 3 already bought, 2 more are
        // accepted and 3 more are rejected.
        if (row.maximum > 0 && (account.Trades.GetValueOrDefault(row.ID)?.Count ?? 0) + number > row.maximum) return Maximum_Reached;
        // Passes only when the player has a pass whose extra rewards are still locked. A missing
        // pass is rejected as well.
        if (row.form == SpoilType.Pass && account.Pass is not { UnlockExtra: false }) return Maximum_Reached;
        if (row.form is SpoilType.Item or SpoilType.GiftPackage
            && account.CountOf(row.contentID) + number > account.Row<ItemsPreset>(row.contentID).max)
            return Maximum_Reached;
        // A package without a choice is opened on purchase, so its contents need the space. The
        // check counts each row as if it dropped, whatever its probability, because the dice are
        // rolled only after the payment.
        return account.CheckStorage(row.form == SpoilType.GiftPackage && account.Row<ItemsPreset>(row.contentID) is { IsChoice: false } package
            ? Rows(account, package.correspondingID).Select(content => new Spoil(content.itemType, content.correspondingID, content.quantity * number))
            : [new Spoil(row.form, row.contentID, number)]);
    }

    /// <summary>Gives an item that is already paid, even if it is no longer on sale, and counts the purchase.</summary>
    public static ShopRes GivePurchase(Account account, ShopPreset row, int number)
    {
        if (!account.Trades.TryGetValue(row.ID, out var trade))
            account.Trades[row.ID] = trade = new TradeRecord
            {
                ID = account.NewID(), PlayerID = account.Player.ID, PresetID = row.ID, CreateTime = account.Now,
            };
        // This count feeds the check against the maximum in later purchases.
        trade.Count += number;
        trade.ModifyTime = account.Now;
        account.Count(QuestCompleteType.Buy_Item, number);

        switch (row.form)
        {
            // Here contentID is itself the package number for Contents, while a gift package
            // reaches its contents through correspondingID.
            case SpoilType.Subscription:
                account.Subscribe(row.contentID);
                return Give(Contents(account, row.contentID));
            case SpoilType.Pass:
                account.OpenPass();
                return new ShopRes();
            // The units come from GiveUnit, called once per piece. DropsList only reports the
            // purchase and does not go through Give.
            case SpoilType.Sabrel:
                return new ShopRes
                {
                    DropsList = [Bought()], SbResult = [.. Enumerable.Range(0, number).Select(_ => account.GiveUnit(row.contentID))],
                };
            // Each package is rolled separately. A package with a choice goes to the default case
            // and is handed over unopened, because the player picks its content in Open.
            case SpoilType.GiftPackage when account.Row<ItemsPreset>(row.contentID) is { IsChoice: false } package:
                return Give(Enumerable.Range(0, number).SelectMany(_ => Contents(account, package.correspondingID)));
            default:
                return Give([Bought()]);
        }

        Spoil Bought() => new(row.form, row.contentID, number);

        ShopRes Give(IEnumerable<Spoil> goods)
        {
            // Contents rolls dice while it is enumerated. Making the list once ensures that the
            // player receives exactly what the response shows.
            var all = Combine(goods);
            account.Give(all);
            return new ShopRes { DropsList = all };
        }
    }

    static OpenGiftPackageResponseMessage Open(Account account, OpenGiftPackageMessage request)
    {
        if (account.CountOf(request.presetID) == 0) throw new Rejection(Item_Not_Found);
        var package = account.Row<ItemsPreset>(request.presetID);
        if (package.type != SpoilType.GiftPackage || request.quantity < 1) throw new Rejection(Item_Preset_Error);
        account.PayItem(package.ID, request.quantity);

        // A choice applies to the whole request: 3 packages with a chosen row of 10 pieces give
        // one entry of 30. Other packages are rolled anew each time.
        var gifts = Combine(Enumerable.Range(0, request.quantity)
            .SelectMany(_ => package.IsChoice
                ? [Chosen(account, package, request.order)]
                : Contents(account, package.correspondingID)));
        account.Give(gifts);
        return new OpenGiftPackageResponseMessage { receivedGifts = gifts };
    }

    /// <summary>
    /// The client sends the ID of a content row. The row must belong to the opened package,
    /// otherwise a player could pick the content of a different one.
    /// </summary>
    static Spoil Chosen(Account account, ItemsPreset package, int order)
        => account.Tables.Find<GiftPackagePreset>(order) is { } row && row.packageID == package.correspondingID
            ? Content(row)
            : throw new Rejection(Item_Preset_Error);

    /// <summary>
    /// Each row has its own roll, so one package can yield several rows or none. The sequence is
    /// lazy, and enumerating it twice would roll twice.
    /// </summary>
    static IEnumerable<Spoil> Contents(Account account, int package)
        => Rows(account, package).Where(row => Dice.Roll(row.probability)).Select(Content);

    static IEnumerable<GiftPackagePreset> Rows(Account account, int package)
        => account.Tables.All<GiftPackagePreset>().Where(row => row.packageID == package);

    static Spoil Content(GiftPackagePreset row) => new(row.itemType, row.correspondingID, row.quantity);

    /// <summary>
    /// Adds up entries of the same type and ID: quantities 2 and 3 of one item become a single
    /// entry of 5.
    /// </summary>
    internal static List<Spoil> Combine(IEnumerable<Spoil> goods) => [.. goods.GroupBy(spoil => (spoil.spoilType, spoil.spoilID))
        .Select(kind => new Spoil(kind.Key.spoilType, kind.Key.spoilID, kind.Sum(spoil => spoil.quantity)))];
}
