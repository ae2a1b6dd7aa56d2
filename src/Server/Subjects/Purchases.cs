namespace Server;

/// <summary>Answers requests about purchases with real money, and the rewards for them.</summary>
static class Purchases
{
    /// <summary>
    /// Maximum number of stored codes for payments by card. Without a limit, a player who starts payments without finishing them would fill the account file.
    /// </summary>
    const int MaxCardCodes = 100;

    public static void Register(Operations all) => all
        .Add<CheckPurchaseReq>("shop/checkpurchase", Check)
        .Add<PurchaseAndroidReq>("shop/purchaseandroid", (own, request)
            => Buy(own, StoreReceipt.Read(request.json, request.signature), request.productName))
        .Add<PurchaseIOSReq>("shop/purchaseios", (own, request) => Buy(own, null, request.productName))
        .Add<MyCardGetAuthCodeReq>("shop/mycardgetauthcode", Authorise)
        .Add<MyCardPurchaseReq>("shop/purchasemycard", BuyByCard)
        .Add<PurchaseConfirmMsg>("shop/purchaseconfirm", (own, request)
            => new PurchaseConfirmResponse { isConfirmCheckOk = own.Receipts.ContainsValue(request.purchaseID) })
        .Add<PurchaseRewardMessage>("shop/getpurchasereward", TakeReward)
        .Add<PassMessage>("pass/getpassreward", TakePassRewards);

    /// <summary>Rejects the request if the player cannot buy the item. The client sends this request before the player pays.</summary>
    static object? Check(Account own, CheckPurchaseReq request)
    {
        var row = ShopItemOf(own, request.productName) ?? throw new Rejection(Buy_Item_Not_Found);
        if (!Shop.IsOnSale(own, row)) throw new Rejection(Buy_Item_Out_Of_Date);
        Shop.Check(own, row, 1);
        return null;
    }

    /// <summary>
    /// Gives the purchased item. A receipt counts once, and only for the player who has paid. If the client sends it again, it receives the same result.
    /// </summary>
    static PurchaseResMsg Buy(Account own, StoreReceipt? receipt, string product)
    {
        if (receipt is null || (receipt.ProductID, receipt.Buyer) != (product, own.Player.ID))
            return new PurchaseResMsg { errorCode = IAP_Verify_Error };
        if (own.Receipts.TryGetValue(receipt.TransactionID, out var known))
            return new PurchaseResMsg { isPurchasingSucceed = true, purchaseID = known };
        var row = ShopItemOf(own, product);
        if (row is null) return new PurchaseResMsg { errorCode = Item_Error };

        var purchase = own.Receipts[receipt.TransactionID] = own.NewID();
        var crystals = Shop.GivePurchase(own, row, 1).DropsList
            .Where(spoil => (spoil.spoilType, spoil.spoilID) == (SpoilType.Currency, (int)Currency.Crystal_Paid)).Sum(spoil => spoil.quantity);
        foreach (var campaign in own.Tables.All<PurchaseRewardTypePreset>())
        {
            if (!TimeWindow.IsOpen(campaign.startDate, campaign.endDate, own.Now)) continue;
            if (!own.PurchaseRewards.TryGetValue(campaign.ID, out var reward))
                own.PurchaseRewards[campaign.ID] = reward = new PurchaseReward { PurchaseRewardID = campaign.ID };
            reward.Value += crystals;
        }
        return new PurchaseResMsg { isPurchasingSucceed = true, purchaseID = purchase };
    }

    static ShopPreset? ShopItemOf(Account own, string product)
        => Array.Find(own.Tables.All<IAPProductPreset>(), row => row.productName == product) is { } sold
            ? own.Tables.Find<ShopPreset>(sold.shopPresetID)
            : null;

    static MyCardGetAuthCodeRes Authorise(Account own, MyCardGetAuthCodeReq request)
    {
        if (ShopItemOf(own, request.productName) is null) throw new Rejection(Item_Error);
        if (own.CardCodes.Count == MaxCardCodes) own.CardCodes.RemoveAt(0);
        own.CardCodes.Add($"{Secret.New()}/{request.productName}");
        return new MyCardGetAuthCodeRes { AuthCode = own.CardCodes[^1] };
    }

    static PurchaseResMsg BuyByCard(Account own, MyCardPurchaseReq request)
        => own.CardCodes.Contains(request.AuthCode) && request.AuthCode.Split('/', 2) is [var transaction, var product]
            ? Buy(own, new StoreReceipt(transaction, product, own.Player.ID), product)
            : new PurchaseResMsg { errorCode = Trade_Not_Exist };

    static PurchaseRewardResponse TakeReward(Account own, PurchaseRewardMessage request)
    {
        var step = own.Row<PurchaseRewardStepPreset>(request.purchaseRewardStepID);
        if (own.PurchaseRewardSteps.Contains(step.ID)) throw new Rejection(PurchaseReward_Received);
        if (!own.HasReached(step)) throw new Rejection(Trade_Not_Exist);

        own.MarkClaimed(step);
        var rewards = own.RewardsOf(step).ToList();
        own.Give(rewards);
        return new PurchaseRewardResponse { Spoils = rewards };
    }

    static PassResponse TakePassRewards(Account own, PassMessage request)
    {
        if (own.Pass?.PassID != request.PassID) throw new Rejection(Parameter_Error);
        var rewards = own.TakePassRewards();
        own.Give(rewards);
        return new PassResponse { DropsList = rewards };
    }
}
