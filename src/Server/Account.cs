namespace Server;

/// <summary>All that the server remembers of one player. Whatever is public here is kept; the rules that change it lie in the files beside.</summary>
public sealed partial class Account
{
    /// <summary>What the client is told of the login. The secrets in it stay empty here.</summary>
    public Kelto.Networking.Account Login = new();

    /// <summary>Hashes of what lets a device play as her: its own key, the one of a social network, the code for another device.</summary>
    public string Key = "", SocialKey = "", ContinuationKey = "";

    public Player Player = new();
    public Dictionary<long, Sabrel> Units = [];
    public Dictionary<long, Accessory> Accessories = [];

    /// <summary>One stack for each kind.</summary>
    public Dictionary<int, Item> Items = [];
    public List<Team> Teams = [];
    public Dictionary<int, Stage> Stages = [];
    public Dictionary<int, StageTeamLog> TeamLogs = [];

    /// <summary>The battle that she is in: its stage, 0 for none, and her team.</summary>
    public int BattleStage, BattleTeam;
    public Illustration Collection = new();
    public Dictionary<int, Plot> Plots = [];
    public Dictionary<int, Quest> Quests = [];
    public Dictionary<long, Mail> Mails = [];
    public Dictionary<long, Errand> Errands = [];

    /// <summary>The places of the spa that are open.</summary>
    public Dictionary<int, SpaRoom> Spa = [];
    public Dictionary<int, Draws> ForgingDraws = [], SeikoDraws = [];
    public Dictionary<int, TradeRecord> Trades = [];
    public Dictionary<int, FurnitureTradeRecord> FurnitureTrades = [];
    public Dictionary<int, Subscription> Subscriptions = [];
    public Pass? Pass;
    public Dictionary<int, PurchaseReward> PurchaseRewards = [];
    public List<int> PurchaseRewardSteps = [];

    /// <summary>The articles that were paid for with money, by the number of their receipt.</summary>
    public Dictionary<string, long> Receipts = [];
    public Dictionary<int, CustomDorm> Rooms = [];
    public int DefaultRoom;
    public Dictionary<int, Furniture> Furniture = [];
    public Dictionary<int, FurnitureSetting> Pieces = [];

    /// <summary>The units whose affection grew today by an event of theirs.</summary>
    public List<long> MetToday = [];
    public List<string> SerialNumbers = [];

    /// <summary>The last day that has begun for her, and the last on which she has logged in.</summary>
    public DateTime Day, LoginDay;
    public long LastID;

    internal DateTime Now { get; private set; }

    internal Tables Tables { get; private set; } = null!;

    /// <summary>Every request sees the account at its own moment.</summary>
    internal void Enter(DateTime now, Tables tables)
    {
        (Now, Tables) = (now, tables);
        if (Player.ID != 0) BeginDay();
    }

    internal long NewID() => ++LastID;

    internal T Row<T>(int id, SBErrorCode error = Parameter_Error) where T : Preset<T>, new() => Tables.Find<T>(id) ?? throw new Refusal(error);

    internal Sabrel Unit(long id, SBErrorCode error = Player_DoesNotHaveThisSabrel) => Units.GetValueOrDefault(id) ?? throw new Refusal(error);

    internal Accessory Accessory(long id) => Accessories.GetValueOrDefault(id) ?? throw new Refusal(Accessory_Not_Own);

    internal Team Team(int index) => Teams.ElementAtOrDefault(index) ?? throw new Refusal(Parameter_Error);

    /// <summary>The units that stand in a team, in the order of their places.</summary>
    internal IEnumerable<Sabrel> Members(Team team) => team.GetMembers().Where(Units.ContainsKey).Select(id => Units[id]);
}
