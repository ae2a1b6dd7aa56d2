namespace Kelto;

/// <summary>
/// Contains the player's data from the server, and the requests for each subject. It is created again whenever the game returns to the title.
/// </summary>
public sealed partial class UserNetwork : MonoInstance<UserNetwork>
{
    public NetworkConfig NetworkConfig => field ??= Get<NetworkConfig>()!;

    /// <summary>Version number of this client.</summary>
    public static string ClientVersion => typeof(UserNetwork).Assembly.GetName().Version!.ToString(3);

    public NetworkManager NetworkManager { get; } = new();

    public UserNetworkEvent UserNetworkEvent { get; } = new();

    /// <summary>The logged-in player. Before the login, this is an empty player.</summary>
    public Player Player { get; private set; } = new();

    public AccountNetwork AccountNetwork => field ??= new(this);
    public PlayerNetwork PlayerNetwork => field ??= new(this);
    public SubscriptionNetwork SubscriptionNetwork => field ??= new(this);
    public PassNetwork PassNetwork => field ??= new(this);
    public LoginBonusNetwork LoginBonusNetwork => field ??= new(this);
    public PurchaseRewardNetwork PurchaseRewardNetwork => field ??= new(this);
    public WorkshopNetwork WorkshopNetwork => field ??= new(this);
    public SabrelNetwork SabrelNetwork => field ??= new(this);
    public AccessoryNetwork AccessoryNetwork => field ??= new(this);
    public ItemNetwork ItemNetwork => field ??= new(this);
    public TeamNetwork TeamNetwork => field ??= new(this);
    public DormNetwork DormNetwork => field ??= new(this);
    public SpaNetwork SpaNetwork => field ??= new(this);
    public StageNetwork StageNetwork => field ??= new(this);
    public ErrandNetwork ErrandNetwork => field ??= new(this);
    public TutorialNetwork TutorialNetwork => field ??= new(this);
    public PvpNetwork PvpNetwork => field ??= new(this);
    public IllustrationNetwork IllustrationNetwork => field ??= new(this);
    public QuestNetwork QuestNetwork => field ??= new(this);
    public ShopNetwork ShopNetwork => field ??= new(this);
    public MailBoxNetwork MailBoxNetwork => field ??= new(this);
    public GuildNetwork GuildNetwork => field ??= new(this);
    public MiscNetwork MiscNetwork => field ??= new(this);
    public AnnouncementNetwork AnnouncementNetwork => field ??= new(this);

    public WebSocketManager WebSocketManager { get; } = new();
    public WebSocketManager GlobalChatSocketManager { get; } = new();
    public WebSocketManager GuildSocketManager { get; } = new();

    public void Initialize()
    {
        SetMonoInstance(this);
        WebSocketManager.Registry(new HomeExecutor(this));
        WebSocketManager.Registry(new RoomExecutor(this));
        GlobalChatSocketManager.Registry(new GlobalChatExecutor(this));
        UnsavedChanges.Register(this, () => TeamNetwork.HasChanges, () => TeamNetwork.SendModifyTeam());
    }

    /// <summary>Ends the session and returns to the title.</summary>
    public static void Relogin(Action? i_done = null) => ButtonFunctionTools.OpenLoginScene(i_done);

    /// <summary>Processes the messages from the realtime connections. Called once per frame.</summary>
    public void NetworkUpdate()
    {
        WebSocketManager.DispatchCommand();
        GlobalChatSocketManager.DispatchCommand();
    }

    /// <summary>Waits for the last request, because the game may quit directly after sending it.</summary>
    protected override void OnQuitting() => NetworkManager.Finish();

    public void SetPlayer(Player? player) => Player = player ?? new();

    /// <summary>Applies state changes in their order. Listeners for crystals, the collection and offers are notified only once, at the end.</summary>
    public void SnapshotCatcher(List<Snapshot> list)
    {
        foreach (var snapshot in list) SnapshotReader.Read(snapshot)(this);
        if (list.Exists(snapshot => snapshot.SnapshotType is SnapshotType.Crystal or SnapshotType.Crystal_Paid))
            UserNetworkEvent.UpdateTopMainUIPlayerCrystal.Notify();
        if (list.Exists(snapshot => IsOfCollection(snapshot.SnapshotType)))
            UserNetworkEvent.UpdateIllustration.Notify();
        if (list.Exists(snapshot => IsOfOffers(snapshot.SnapshotType)))
            UserNetworkEvent.OffersUpdate.Notify();
    }

    protected override void OnDestroyed()
    {
        WebSocketManager.Close();
        GlobalChatSocketManager.Close();
        GuildSocketManager.Close();
        base.OnDestroyed();
    }

    static bool IsOfOffers(SnapshotType type) => type
        is SnapshotType.ModifyTradeRecord or SnapshotType.Subscription or SnapshotType.Pass or SnapshotType.PurchaseReward or SnapshotType.PurchaseRewardStepRecord;

    static bool IsOfCollection(SnapshotType type) => type
        is >= SnapshotType.UpdatePlot and <= SnapshotType.UpdateIllustrationEnemys
        or >= SnapshotType.UpdateIllustrationAccessory and <= SnapshotType.UpdateIllustrationTalkLines;
}
