namespace Server;

/// <summary>
/// All that the server remembers of one player. Whatever is public here is kept; the rules that change it lie in the files beside.
/// </summary>
public sealed partial class Account
{
    /// <summary>Hashes of what lets a device play as her: its own keys, the one of a social network, the code for another device.</summary>
    public string Key = "", SocialKey = "", ContinuationKey = "";

    /// <summary>Hash of the keys that were sent to another device. Until it has used them, nobody knows whether they have arrived.</summary>
    public string NextKey = "";

    /// <summary>Name and address of the Google account that is bound to this account.</summary>
    public string GoogleUser = "", GoogleEmail = "";

    /// <summary>Hash of the token that proves the Google account; empty if none is bound.</summary>
    public string GoogleKey = "";

    public Player Player = new();
    public Dictionary<long, Sabrel> Units = [];
    public Dictionary<long, Accessory> Accessories = [];

    /// <summary>One stack for each kind.</summary>
    public Dictionary<int, Item> Items = [];
    public List<Team> Teams = [];
    public Dictionary<int, Stage> Stages = [];
    public Dictionary<int, StageTeamLog> TeamLogs = [];

    /// <summary>The battle that she is in: its stage, 0 for none, and who stands in which place.</summary>
    public int BattleStage;
    public long[] BattleTeam = [];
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

    /// <summary>Number of later seasons whose extra rewards were paid for.</summary>
    public int PassesAhead;

    /// <summary>Whether the current pass is unlocked by a payment that the player has made at a later date of a wrong clock.</summary>
    public bool IsPaymentLent;

    /// <summary>The days that were paid for, by the ID of the card.</summary>
    public Dictionary<int, MonthlyCard> MonthlyCards = [];

    /// <summary>The current periods and earlier ones. Later periods have higher keys.</summary>
    public Dictionary<long, Period> Periods = [];
    public Dictionary<int, PurchaseReward> PurchaseRewards = [];
    public List<int> PurchaseRewardSteps = [];

    /// <summary>The articles that were paid for with money, by the number of their receipt.</summary>
    public Dictionary<string, long> Receipts = [];

    /// <summary>The codes that she was given to pay by card.</summary>
    public List<string> CardCodes = [];
    public Dictionary<int, CustomDorm> Rooms = [];
    public int DefaultRoom;
    public Dictionary<int, Furniture> Furniture = [];
    public Dictionary<int, FurnitureSetting> Pieces = [];

    /// <summary>When the player has last listened to a unit in the dormitory.</summary>
    public Dictionary<long, DateTime> Talks = [];
    public List<string> SerialNumbers = [];

    /// <summary>Time of the last login, and the day of the last request.</summary>
    public DateTime LoginTime, Day;

    /// <summary>The days whose login bonus the player has received. Each day gives it once, however the clock is set.</summary>
    public List<DateTime> BonusDays = [];
    public long LastID;

    /// <summary>The last reply of each kind, where the client has not got it.</summary>
    internal Dictionary<Type, SnapshotMessage> Lost { get; } = [];

    internal DateTime Now { get; private set; }

    internal Tables Tables { get; private set; } = null!;

    /// <summary>Every request sees the account at its own moment.</summary>
    internal void Enter(DateTime now, Tables tables)
    {
        (Now, Tables) = (now, tables);
        if (Player.ID != 0) FollowClock();
    }

    /// <summary>What follows from whatever was done.</summary>
    internal void Leave()
    {
        OpenStages();
        HearLines();
        FollowSharedStories();
        ReviewQuests();
    }

    /// <summary>For what can be done only once: whoever asks for it again may not have heard how it went. Null where she has.</summary>
    internal T? Repeat<T>() where T : SnapshotMessage
    {
        if (!Lost.Remove(typeof(T), out var reply)) return null;
        reply.SnapshotList = [];
        return (T)reply;
    }

    internal long NewID() => ++LastID;

    internal T Row<T>(int id, SBErrorCode error = Parameter_Error) where T : Preset<T>, new()
        => Tables.Find<T>(id) ?? throw new Refusal(error);

    internal Sabrel Unit(long id, SBErrorCode error = Player_DoesNotHaveThisSabrel)
        => Units.GetValueOrDefault(id) ?? throw new Refusal(error);

    internal Accessory Accessory(long id) => Accessories.GetValueOrDefault(id) ?? throw new Refusal(Accessory_Not_Own);

    internal Team Team(int index) => Teams.ElementAtOrDefault(index) ?? throw new Refusal(Parameter_Error);

    /// <summary>The units that stand in a team, in the order of their places.</summary>
    internal IEnumerable<Sabrel> Members(long[] places) => places.Where(Units.ContainsKey).Select(id => Units[id]);
}
