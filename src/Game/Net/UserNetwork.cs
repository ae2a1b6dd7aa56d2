namespace Kelto;

/// <summary>
/// The hub of all that the client knows from the server: the player and, part by part, what she has and can do.
/// It lives from one title screen to the next.
/// </summary>
public sealed partial class UserNetwork : MonoInstance<UserNetwork>
{
    public NetworkConfig NetworkConfig => field ??= Get<NetworkConfig>()!;

    /// <summary>What this client is called by.</summary>
    public static string ClientVersion => typeof(UserNetwork).Assembly.GetName().Version!.ToString(3);

    public NetworkManager NetworkManager { get; } = new();

    public UserNetworkEvent UserNetworkEvent { get; } = new();

    /// <summary>The player who has logged in; somebody who has nothing while nobody has.</summary>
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

    /// <summary>Ends the session and goes back to the title.</summary>
    public static void Relogin(Action? i_done = null) => ButtonFunctionTools.OpenLoginScene(i_done);

    /// <summary>Lets the game hear once a frame what has come in over the sockets.</summary>
    public void NetworkUpdate()
    {
        WebSocketManager.DispatchCommand();
        GlobalChatSocketManager.DispatchCommand();
    }

    /// <summary>The game may close directly after a request was sent.</summary>
    protected override void OnQuitting() => NetworkManager.Finish();

    public void SetPlayer(Player? player) => Player = player ?? new();

    /// <summary>Makes changes in their order. The crystals, the collection and the offers are told of once, at the end.</summary>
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

    static bool IsOfOffers(SnapshotType kind) => kind
        is SnapshotType.ModifyTradeRecord or SnapshotType.Subscription or SnapshotType.Pass or SnapshotType.PurchaseReward or SnapshotType.PurchaseRewardStepRecord;

    static bool IsOfCollection(SnapshotType kind) => kind
        is >= SnapshotType.UpdatePlot and <= SnapshotType.UpdateIllustrationEnemys
        or >= SnapshotType.UpdateIllustrationAccessory and <= SnapshotType.UpdateIllustrationTalkLines;
}
