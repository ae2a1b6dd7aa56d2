namespace Server;

/// <summary>Answers requests about the shop, the exchange of draw points, and gift packages.</summary>
static class Shop
{
    public static void Register(Operations all) => all
        .Add("shop/getshoppresetdata", Offer)
        .Add<BuyItemMsg>("shop/buyitem", Buy)
        .Add<OpenGiftPackageMessage>("item/opengiftpackage", Open);

    static ShopPresetData Offer(Account own) => new() { list = [.. own.Tables.All<ShopPreset>().Where(row => IsOnSale(own, row))] };

    static ShopRes Buy(Account own, BuyItemMsg request)
    {
        var draw = DrawType.All(own.Tables).FirstOrDefault(type => Array.Exists(type.Goods, row => row.ID == request.itemID));
        var row = draw?.Goods.First(row => row.ID == request.itemID) ?? own.Row<ShopPreset>(request.itemID, Buy_Item_Not_Found);
        var isOnSale = draw is null ? IsOnSale(own, row) : draw.IsOpen(own.Now) || draw.IsExchangeOpen(own.Now);
        if (!isOnSale) throw new Rejection(Buy_Item_Out_Of_Date);
        Check(own, row, request.number);

        foreach (var price in row.PriceDataList)
        {
            var amount = (long)price.price * request.number;
            if (price.spoilType == SpoilType.GachaPoint) draw!.Spend(own, amount);
            else own.Pay(price.spoilType, price.contentId, amount);
        }
        return GivePurchase(own, row, request.number);
    }

    /// <summary>Returns an item of the shop or of an exchange for draw points; null if there is none.</summary>
    public static ShopPreset? Find(Tables tables, int id)
        => tables.Find<ShopPreset>(id) ?? DrawType.All(tables).SelectMany(type => type.Goods).FirstOrDefault(row => row.ID == id);

    public static bool IsOnSale(Account own, ShopPreset row) => row.GetForSaleDate <= own.Now && own.Now < row.GetDiscontinuedDate;

    /// <summary>Rejects an item that the player cannot have, before the payment.</summary>
    public static void Check(Account own, ShopPreset row, int number)
    {
        if (FindObstacle(own, row, number) is not Success and var error) throw new Rejection(error);
    }

    static SBErrorCode FindObstacle(Account own, ShopPreset row, int number)
    {
        if (number is < 1 or > ShopPreset.MostAtOnce) return Number_Wrong;
        if (row.shopType == ShopPreset.Packages && !own.IsSubscriber) return No_Subscription;
        if (row.needCharacterID != 0 && own.UnitOf(row.needCharacterID) is null) return No_Character;
        if (row.preGoodsID != 0 && !own.Trades.ContainsKey(row.preGoodsID)) return Item_Error;
        if (row.maximum > 0 && (own.Trades.GetValueOrDefault(row.ID)?.Count ?? 0) + number > row.maximum) return Maximum_Reached;
        if (row.form == SpoilType.Pass && own.Pass is not { UnlockExtra: false }) return Maximum_Reached;
        if (row.form is SpoilType.Item or SpoilType.GiftPackage
            && own.CountOf(row.contentID) + number > own.Row<ItemsPreset>(row.contentID).max)
            return Maximum_Reached;
        return own.CheckStorage(row.form == SpoilType.GiftPackage && own.Row<ItemsPreset>(row.contentID) is { IsChoice: false } package
            ? Rows(own, package.correspondingID).Select(content => new Spoil(content.itemType, content.correspondingID, content.quantity * number))
            : [new Spoil(row.form, row.contentID, number)]);
    }

    /// <summary>Gives an item that is already paid, even if it is no longer on sale, and counts the purchase.</summary>
    public static ShopRes GivePurchase(Account own, ShopPreset row, int number)
    {
        if (!own.Trades.TryGetValue(row.ID, out var trade))
            own.Trades[row.ID] = trade = new TradeRecord
            {
                ID = own.NewID(), PlayerID = own.Player.ID, PresetID = row.ID, CreateTime = own.Now,
            };
        trade.Count += number;
        trade.ModifyTime = own.Now;
        own.Count(QuestCompleteType.Buy_Item, number);

        switch (row.form)
        {
            case SpoilType.Subscription:
                own.Subscribe(row.contentID);
                return Give(Contents(own, row.contentID));
            case SpoilType.Pass:
                own.OpenPass();
                return new ShopRes();
            case SpoilType.Sabrel:
                return new ShopRes
                {
                    DropsList = [Bought()], SbResult = [.. Enumerable.Range(0, number).Select(_ => own.GiveUnit(row.contentID))],
                };
            case SpoilType.GiftPackage when own.Row<ItemsPreset>(row.contentID) is { IsChoice: false } package:
                return Give(Enumerable.Range(0, number).SelectMany(_ => Contents(own, package.correspondingID)));
            default:
                return Give([Bought()]);
        }

        Spoil Bought() => new(row.form, row.contentID, number);

        ShopRes Give(IEnumerable<Spoil> goods)
        {
            var all = Combine(goods);
            own.Give(all);
            return new ShopRes { DropsList = all };
        }
    }

    static OpenGiftPackageResponseMessage Open(Account own, OpenGiftPackageMessage request)
    {
        if (own.CountOf(request.presetID) == 0) throw new Rejection(Item_Not_Found);
        var package = own.Row<ItemsPreset>(request.presetID);
        if (package.type != SpoilType.GiftPackage || request.quantity < 1) throw new Rejection(Item_Preset_Error);
        own.PayItem(package.ID, request.quantity);

        var gifts = Combine(Enumerable.Range(0, request.quantity)
            .SelectMany(_ => package.IsChoice
                ? [Chosen(own, package, request.order)]
                : Contents(own, package.correspondingID)));
        own.Give(gifts);
        return new OpenGiftPackageResponseMessage { receivedGifts = gifts };
    }

    static Spoil Chosen(Account own, ItemsPreset package, int order)
        => own.Tables.Find<GiftPackagePreset>(order) is { } row && row.packageID == package.correspondingID
            ? Content(row)
            : throw new Rejection(Item_Preset_Error);

    static IEnumerable<Spoil> Contents(Account own, int package)
        => Rows(own, package).Where(row => Dice.Roll(row.probability)).Select(Content);

    static IEnumerable<GiftPackagePreset> Rows(Account own, int package)
        => own.Tables.All<GiftPackagePreset>().Where(row => row.packageID == package);

    static Spoil Content(GiftPackagePreset row) => new(row.itemType, row.correspondingID, row.quantity);

    internal static List<Spoil> Combine(IEnumerable<Spoil> goods) => [.. goods.GroupBy(spoil => (spoil.spoilType, spoil.spoilID))
        .Select(kind => new Spoil(kind.Key.spoilType, kind.Key.spoilID, kind.Sum(spoil => spoil.quantity)))];
}
