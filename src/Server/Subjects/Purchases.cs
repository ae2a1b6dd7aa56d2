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
        .Add<PurchaseAndroidReq>("shop/purchaseandroid", (account, request)
            => Buy(account, StoreReceipt.Read(request.json, request.signature), request.productName))
        .Add<PurchaseIOSReq>("shop/purchaseios", (account, request) => Buy(account, null, request.productName))
        .Add<MyCardGetAuthCodeReq>("shop/mycardgetauthcode", Authorise)
        .Add<MyCardPurchaseReq>("shop/purchasemycard", BuyByCard)
        .Add<PurchaseConfirmMsg>("shop/purchaseconfirm", (account, request)
            => new PurchaseConfirmResponse { isConfirmCheckOk = account.Receipts.ContainsValue(request.purchaseID) })
        .Add<PurchaseRewardMessage>("shop/getpurchasereward", TakeReward)
        .Add<PassMessage>("pass/getpassreward", TakePassRewards);

    /// <summary>Rejects the request if the player cannot buy the item. The client sends this request before the player pays.</summary>
    static object? Check(Account account, CheckPurchaseReq request)
    {
        var row = ShopItemOf(account, request.productName) ?? throw new Rejection(Buy_Item_Not_Found);
        if (!Shop.IsOnSale(account, row)) throw new Rejection(Buy_Item_Out_Of_Date);
        Shop.Check(account, row, 1);
        // The player has confirmed the date, so the client need not ask again. If the disk is full, storing this time fails, and the player does not pay.
        account.Player.LastLoginTime = account.Now;
        return null;
    }

    /// <summary>
    /// Gives the purchased item. A receipt counts once, and only for the player who has paid. If the client sends it again, it receives the same result.
    /// </summary>
    static PurchaseResMsg Buy(Account account, StoreReceipt? receipt, string product)
    {
        if (receipt is null || (receipt.ProductID, receipt.Buyer) != (product, account.Player.ID))
            return new PurchaseResMsg { errorCode = IAP_Verify_Error };
        if (account.Receipts.TryGetValue(receipt.TransactionID, out var purchaseID))
            return new PurchaseResMsg { isPurchasingSucceed = true, purchaseID = purchaseID };
        var row = ShopItemOf(account, product);
        if (row is null) return new PurchaseResMsg { errorCode = Item_Error };

        var purchase = account.Receipts[receipt.TransactionID] = account.NewID();
        var crystals = Shop.GivePurchase(account, row, 1).DropsList
            .Where(spoil => (spoil.spoilType, spoil.spoilID) == (SpoilType.Currency, (int)Currency.Crystal_Paid)).Sum(spoil => spoil.quantity);
        foreach (var campaign in account.Tables.All<PurchaseRewardTypePreset>())
        {
            if (!TimeWindow.IsOpen(campaign.startDate, campaign.endDate, account.Now)) continue;
            if (!account.PurchaseRewards.TryGetValue(campaign.ID, out var reward))
                account.PurchaseRewards[campaign.ID] = reward = new PurchaseReward { PurchaseRewardID = campaign.ID };
            reward.Value += crystals;
        }
        return new PurchaseResMsg { isPurchasingSucceed = true, purchaseID = purchase };
    }

    static ShopPreset? ShopItemOf(Account account, string product)
        => Array.Find(account.Tables.All<IAPProductPreset>(), row => row.productName == product) is { } sold
            ? account.Tables.Find<ShopPreset>(sold.shopPresetID)
            : null;

    static MyCardGetAuthCodeRes Authorise(Account account, MyCardGetAuthCodeReq request)
    {
        if (ShopItemOf(account, request.productName) is null) throw new Rejection(Item_Error);
        if (account.CardCodes.Count == MaxCardCodes) account.CardCodes.RemoveAt(0);
        account.CardCodes.Add($"{Secret.New()}/{request.productName}");
        return new MyCardGetAuthCodeRes { AuthCode = account.CardCodes[^1] };
    }

    static PurchaseResMsg BuyByCard(Account account, MyCardPurchaseReq request)
        => account.CardCodes.Contains(request.AuthCode) && request.AuthCode.Split('/', 2) is [var transaction, var product]
            ? Buy(account, new StoreReceipt(transaction, product, account.Player.ID), product)
            : new PurchaseResMsg { errorCode = Trade_Not_Exist };

    static PurchaseRewardResponse TakeReward(Account account, PurchaseRewardMessage request)
    {
        var step = account.Row<PurchaseRewardStepPreset>(request.purchaseRewardStepID);
        if (account.PurchaseRewardSteps.Contains(step.ID)) throw new Rejection(PurchaseReward_Received);
        if (!account.HasReached(step)) throw new Rejection(Trade_Not_Exist);

        account.MarkClaimed(step);
        var rewards = account.RewardsOf(step).ToList();
        account.Give(rewards);
        return new PurchaseRewardResponse { Spoils = rewards };
    }

    static PassResponse TakePassRewards(Account account, PassMessage request)
    {
        if (account.Pass?.PassID != request.PassID) throw new Rejection(Parameter_Error);
        var rewards = account.TakePassRewards();
        account.Give(rewards);
        return new PassResponse { DropsList = rewards };
    }
}
