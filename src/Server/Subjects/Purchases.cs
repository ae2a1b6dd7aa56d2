namespace Server;

/// <summary>What is bought for money, and what the game gives to those who do.</summary>
static class Purchases
{
    /// <summary>A player who starts payments by card without finishing them must not fill the account file.</summary>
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

    /// <summary>Everything that speaks against a purchase has to be said before the player pays.</summary>
    static object? Check(Account own, CheckPurchaseReq request)
    {
        var row = Article(own, request.productName) ?? throw new Refusal(Buy_Item_Not_Found);
        if (!Shop.IsOnSale(own, row)) throw new Refusal(Buy_Item_Out_Of_Date);
        Shop.Check(own, row, 1);
        return null;
    }

    /// <summary>A receipt counts once, for who has paid. Asked again, the server says how that purchase has gone.</summary>
    static PurchaseResMsg Buy(Account own, StoreReceipt? receipt, string product)
    {
        if (receipt is null || (receipt.ProductID, receipt.Buyer) != (product, own.Player.ID))
            return new PurchaseResMsg { errorCode = IAP_Verify_Error };
        if (own.Receipts.TryGetValue(receipt.TransactionID, out var known))
            return new PurchaseResMsg { isPurchasingSucceed = true, purchaseID = known };
        var row = Article(own, product);
        if (row is null) return new PurchaseResMsg { errorCode = Item_Error };

        var purchase = own.Receipts[receipt.TransactionID] = own.NewID();
        var crystals = Shop.HandOver(own, row, 1).DropsList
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

    static ShopPreset? Article(Account own, string product)
        => Array.Find(own.Tables.All<IAPProductPreset>(), row => row.productName == product) is { } sold
            ? own.Tables.Find<ShopPreset>(sold.shopPresetID)
            : null;

    static MyCardGetAuthCodeRes Authorise(Account own, MyCardGetAuthCodeReq request)
    {
        if (Article(own, request.productName) is null) throw new Refusal(Item_Error);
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
        if (own.PurchaseRewardSteps.Contains(step.ID)) throw new Refusal(PurchaseReward_Received);
        if (!own.HasReached(step)) throw new Refusal(Trade_Not_Exist);

        own.PurchaseRewardSteps.Add(step.ID);
        var rewards = own.RewardsOf(step).ToList();
        own.Give(rewards);
        return new PurchaseRewardResponse { Spoils = rewards };
    }

    static PassResponse TakePassRewards(Account own, PassMessage request)
    {
        if (own.Pass?.PassID != request.PassID) throw new Refusal(Parameter_Error);
        var rewards = own.TakePassRewards();
        own.Give(rewards);
        return new PassResponse { DropsList = rewards };
    }
}
