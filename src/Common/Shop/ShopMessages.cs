namespace Kelto.Networking;

/// <summary>The shop items that are on sale now. If the period of a purchase limit is over, the response also contains its reset.</summary>
public class ShopPresetData : SnapshotMessage
{
    public List<ShopPreset> list = [];
}

public class BuyItemMsg
{
    public int itemID, number;
}

public class ShopRes : SnapshotMessage
{
    public List<Spoil> DropsList = [];

    /// <summary>One entry for each unit that was bought.</summary>
    public ForgingResult[] SbResult = [];
}

public class CheckPurchaseReq
{
    public string productName = "";
}

public class PurchaseAndroidReq
{
    public string json = "", signature = "", productName = "";
}

public class PurchaseIOSReq
{
    public string payload = "", productName = "";
}

public class PurchaseResMsg : SnapshotMessage
{
    public bool isPurchasingSucceed;
    public long purchaseID;
    public SBErrorCode errorCode;
}

public class PurchaseConfirmMsg
{
    public long purchaseID;
}

public class PurchaseConfirmResponse
{
    public bool isConfirmCheckOk;
}

public class MyCardGetAuthCodeReq
{
    public bool isSandBoxMode;
    public string productName = "";
}

public class MyCardGetAuthCodeRes
{
    public string AuthCode = "";
}

public class MyCardPurchaseReq
{
    public bool isSandBoxMode;
    public string AuthCode = "";
}

public class PurchaseRewardMessage
{
    public int purchaseRewardStepID;
}

public class PurchaseRewardResponse : SnapshotMessage
{
    public List<Spoil> Spoils = [];
}

public class PassMessage
{
    public int PassID;
}

public class PassResponse : SnapshotMessage
{
    public List<Spoil> DropsList = [];
}
