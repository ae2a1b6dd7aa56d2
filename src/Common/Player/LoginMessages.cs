namespace Kelto.Networking;

public class CheckVersionResponseMessage
{
    public string server_version = "";

    /// <summary>True if the client is too old to log in.</summary>
    public bool needUpdateByStore;

    /// <summary>True if the client is newer than this server supports. The client then uses another server, on which app stores review new versions.</summary>
    public bool needToPrepareServer;
}

public class LoginMessage
{
    /// <summary>0 if the device has no account yet. The server then creates one.</summary>
    public int AccountID;

    /// <summary>How the player logs in: "Default" with the password on this device, "Google" or "Facebook" with a social network.</summary>
    public string Operation = "Default";
    public string? Password, TransferCode;
    public string Country = "Taiwan";
    public string? Device, IdToken;

    /// <summary>1 for iOS, 2 for Android, 3 for all others.</summary>
    public int Platform;
    public string ClientVersion = "", DeviceID = "";
}

/// <summary>Response to a login. It contains everything that the player owns.</summary>
public class LoginResponseMessage : ICheckedReply
{
    public Account Account = new();
    public Player Player = new();
    public List<Subscription> SubscriptionList = [];
    public Sabrel[] SabrelList = [];
    public Accessory[] AccessoryList = [];
    public Item[] ItemList = [];
    public DormRelatedData DormRelatedData = new();
    public Team[] TeamList = [];
    public Stage[] StageList = [];
    public StageTeamLog[]? StageTeamLogList;
    public Illustration Illustration = new();
    public List<Plot> PlotList = [];
    public List<Quest> QuestList = [];
    public List<TradeRecord> TradeRecordList = [];
    public List<FurnitureTradeRecord> FurnitureTradeRecordList = [];
    public DateTime ServerDataTime;
    public List<SpaRoom>? SpaRoomList;
    public Pass? Pass;
    public List<PurchaseReward> PurchaseRewardList = [];
    public List<PurchaseRewardStepRecord> PurchaseRewardStepRecordList = [];

    /// <summary>News on the main screen; null if they have not changed since the last response.</summary>
    public List<Announcement>? AnnouncementList;
    public List<Banner>? BannerList;
    public string ZaboGameUserRegUrl = "";

    public bool IsWhole() => Account.IsWhole() && Player.ID != 0 && ServerDataTime != default;
}
