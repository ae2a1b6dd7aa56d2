/*
 * Sells furniture and saves how it is placed in rooms. Goods lists what is on offer now, BuyOne
 * and BuyMany select rows from it, and Buy checks the limit, takes payment and records the trade.
 * Place applies deletions, changes and additions in that order, then checks the room's basic
 * furniture and lets CountUsed compare everything placed with what the player owns. Placed items
 * are in account.Pieces by piece ID, while account.Furniture holds the owned quantities.
 */
using Kelto.DormScene;

namespace Server;

/// <summary>Answers requests about furniture: buying it and placing it in rooms.</summary>
static class Furnishing
{
    /// <summary>
    /// Goods lists rows of other forms too, but both purchase methods accept only this one.
    /// </summary>
    const int OnePiece = 1;

    /// <summary>Numbers of the first and the last grid in a room. The grids are the floor, the carpets and three walls.</summary>
    const int FirstGrid = 1, LastGrid = 5;

    /// <summary>
    /// Place compares this order with the basic furniture of a room. The elements are nullable
    /// because FurniturePreset.Part is null for furniture that is not part of the room itself.
    /// </summary>
    static readonly RoomPart?[] parts = [.. Enum.GetValues<RoomPart>()];

    public static void Register(Operations all) => all
        .Add("dorm/getshoppresetdata", account => new FurnitureShopPresetData { list = [.. Goods(account)] })
        .Add<BuyFurnitureReq>("dorm/buyfurniture", BuyOne)
        .Add<BuyFurnituresReq>("dorm/buyfurnitures", BuyMany)
        .Add<SaveDormPlacementReq>("dorm/savedormplacement", Place);

    /// <summary>
    /// An item is on sale from its sale date on and no longer at the moment of its discontinued
    /// date.
    /// </summary>
    static IEnumerable<FurnitureShopPreset> Goods(Account account)
        => account.Tables.All<FurnitureShopPreset>()
            .Where(row => row.available == 1 && row.GetForSaleDate <= account.Now && account.Now < row.GetDiscontinuedDate);

    static BuyFurnitureRes BuyOne(Account account, BuyFurnitureReq request)
    {
        // Despite its name, FurnitureShopID is compared with the furniture's contentID. BuyMany,
        // in contrast, looks up rows by their own ID.
        var row = Goods(account).FirstOrDefault(row => row.form == OnePiece && row.contentID == request.FurnitureShopID)
            ?? throw new Rejection(Buy_Item_Not_Found);
        return new BuyFurnitureRes { Furniture = Buy(account, row, request.Quantity) };
    }

    /// <summary>
    /// Buys several items of furniture at once, which must be all missing items of their themes. Items on sale then have their reduced price.
    /// </summary>
    static BuyFurnituresRes BuyMany(Account account, BuyFurnituresReq request)
    {
        if (request.BuyDict.Count == 0) throw new Rejection(Number_Wrong);
        var rows = Goods(account).Where(row => row.form == OnePiece && request.BuyDict.ContainsKey(row.ID)).ToList();
        // Fewer rows than requested IDs means that at least one ID is not on offer, so nothing is
        // bought.
        if (rows.Count < request.BuyDict.Count) throw new Rejection(Buy_Item_Not_Found);
        var themes = rows.Select(ThemeOf).ToHashSet();
        var others = Goods(account).Where(row => row.form == OnePiece && !request.BuyDict.ContainsKey(row.ID));
        // Rejects the order if a theme in it has another item that could still be bought. If a
        // theme has rows 11, 12 and 13, and 13 is at its limit, ordering 11 and 12 passes, but 11
        // alone does not.
        if (others.Any(row => themes.Contains(ThemeOf(row)) && MaxQuantityOf(account, row) > 0)) throw new Rejection(Number_Wrong);
        return new BuyFurnituresRes { FurnitureList = rows.ConvertAll(row => Buy(account, row, request.BuyDict[row.ID], row.tab == ShopTabType.Sale)) };

        int ThemeOf(FurnitureShopPreset row) => account.Row<FurniturePreset>(row.contentID).theme;
    }

    /// <summary>
    /// The limit takes earlier purchases into account; without a trade record, that number is 0.
    /// </summary>
    static int MaxQuantityOf(Account account, FurnitureShopPreset row) => row.GetMost(account.FurnitureTrades.GetValueOrDefault(row.ID)?.Count ?? 0);

    static Furniture Buy(Account account, FurnitureShopPreset row, int quantity, bool isOnSale = false)
    {
        if (quantity < 1) throw new Rejection(Number_Wrong);
        if (quantity > MaxQuantityOf(account, row)) throw new Rejection(Maximum_Reached);
        if (!account.FurnitureTrades.TryGetValue(row.ID, out var trade))
            account.FurnitureTrades[row.ID] = trade = new FurnitureTradeRecord
            {
                ID = account.NewID(), PlayerID = account.Player.ID, PresetID = row.ID, CreateTime = account.Now,
            };
        // Both currencies are charged for the same purchase. The cast to long comes before the
        // multiplication, since 1,500,000 * 2,000 would overflow an int.
        account.Pay(Currency.FurCoinStandard, (long)(isOnSale ? row.DiscountStandard : row.FurCoinStandard) * quantity);
        account.Pay(Currency.FurCoinPremium, (long)(isOnSale ? row.DiscountPremium : row.FurCoinPremium) * quantity);
        (trade.Count, trade.ModifyTime) = (trade.Count + quantity, account.Now);
        return account.GiveFurniture(row.contentID, quantity);
    }

    /// <summary>
    /// Saves the furniture of a room. The client repeats the request if it has not received the response, so changes that are already done are accepted.
    /// </summary>
    static SaveDormPlacementRes Place(Account account, SaveDormPlacementReq request)
    {
        var room = account.Room(request.DormID);
        // The filter runs as the loop advances, so an ID that is already gone, or is listed twice,
        // is skipped instead of rejected.
        foreach (var id in request.DeleteList.Where(account.Pieces.ContainsKey))
        {
            // Called only for its check, which rejects a piece that stands in another room.
            Piece(id);
            account.Pieces.Remove(id);
        }
        foreach (var moved in request.ChangeList)
        {
            // A change may move a piece but not turn it into different furniture.
            if (Piece(moved.ID).FurnitureID != moved.FurnitureID) throw new Rejection(Furniture_Not_In_Dorm);
            account.Pieces[moved.ID] = moved;
        }
        // Taken after deletions and changes, so that additions are compared with the room as it
        // now stands. If piece 40 already has exactly the placement of an added piece, the added
        // one takes ID 40 and replaces it, so a repeated request creates no second copy.
        var previousPieces = account.Pieces.Values.ToLookup(PlacementOf);
        foreach (var added in request.NewList)
        {
            // Must be set before PlacementOf is called, because the room is part of the key.
            added.DormID = room.DormID;
            if (!account.Furniture.ContainsKey(added.FurnitureID)) throw new Rejection(Furniture_Not_In_Bag);
            account.Pieces[added.ID = previousPieces[PlacementOf(added)].FirstOrDefault()?.ID ?? (int)account.NewID()] = added;
        }
        foreach (var piece in request.ChangeList.Concat(request.NewList))
        {
            piece.DormID = room.DormID;
            // Furniture with a Part, such as a floor or wall covering, belongs in the room's own
            // fields below and cannot be placed as a piece.
            if (piece.Grid is < FirstGrid or > LastGrid || account.Row<FurniturePreset>(piece.FurnitureID).Part is not null)
                throw new Rejection(Parameter_Error);
        }
        (room.MatFloor, room.MatWall, room.MatBkG, room.Corridor) = (request.MatFloor, request.MatWall, request.MatBkG, request.Corridor);
        // Each field must hold furniture made for its part: a wall covering in the floor field
        // breaks the sequence. The check reads the room, so it follows the assignment.
        if (!Account.BasicFurniture(room).Select(id => account.Row<FurniturePreset>(id).Part).SequenceEqual(parts)) throw new Rejection(Parameter_Error);
        CountUsed(account);
        room.Gorgeous = account.Beauty(room);
        return new SaveDormPlacementRes { Gorgeous = room.Gorgeous, NewList = request.NewList };

        // Finds a piece by ID and accepts it only if it stands in the requested room.
        FurnitureSetting Piece(int id)
            => account.Pieces.GetValueOrDefault(id) is { } piece && piece.DormID == room.DormID
                ? piece
                : throw new Rejection(Furniture_Not_In_Dorm);
    }

    /// <summary>
    /// Two pieces share a placement only if all seven values are equal, so a different stack layer
    /// or facing makes them distinct.
    /// </summary>
    static (int, int, int, int, int, int, int) PlacementOf(FurnitureSetting piece)
        => (piece.DormID, piece.FurnitureID, piece.Grid, piece.PosX, piece.PosY, piece.Face, piece.StackLayer);

    /// <summary>Updates how many of each furniture are placed. Rejects the request if the player has fewer.</summary>
    static void CountUsed(Account account)
    {
        // Counts over all rooms, because they share one stock. With 3 chairs owned, 2 in one room
        // and 1 in another are accepted, and a fourth is rejected.
        var used = account.Pieces.Values.Select(piece => piece.FurnitureID).Concat(account.Rooms.Values.SelectMany(Account.BasicFurniture)).CountBy(id => id)
            .ToDictionary();
        // The loop below visits only furniture that the player owns, so placed furniture without a
        // stock entry has to be caught here.
        if (used.Keys.Any(id => !account.Furniture.ContainsKey(id))) throw new Rejection(Furniture_Not_In_Bag);
        foreach (var stock in account.Furniture.Values)
        {
            // Furniture that is no longer placed has no entry in the counts and falls back to 0.
            stock.Used = used.GetValueOrDefault(stock.FurnitureID);
            if (stock.Used > stock.Quantity) throw new Rejection(Furniture_Not_Enough);
        }
    }
}
