namespace Server;

/// <summary>Everything that the server stores about one player. All public fields are stored in the account file under their names.</summary>
public sealed partial class Account
{
    /// <summary>Hashes of the password of the device, of the token of a social network, and of the continuation code for another device.</summary>
    public string Key = "", SocialKey = "", ContinuationKey = "";

    /// <summary>
    /// Hash of the password that was sent to another device. The old password stays valid until the new one is used, because the response may have been lost.
    /// </summary>
    public string NextKey = "";

    /// <summary>Name and address of the Google account that is bound to this account.</summary>
    public string GoogleUser = "", GoogleEmail = "";

    /// <summary>Hash of the token that proves the Google account; empty if none is bound.</summary>
    public string GoogleKey = "";

    public Player Player = new();
    public Dictionary<long, Sabrel> Units = [];
    public Dictionary<long, Accessory> Accessories = [];

    /// <summary>Items, by their preset ID.</summary>
    public Dictionary<int, Item> Items = [];
    public List<Team> Teams = [];
    public Dictionary<int, Stage> Stages = [];
    public Dictionary<int, StageTeamLog> TeamLogs = [];

    /// <summary>ID of the stage in which the player fights; 0 if there is no battle.</summary>
    public int BattleStage;

    /// <summary>ID of the unit that fights in each slot of the team; 0 for an empty slot, or if the unit is badly wounded and stays at home.</summary>
    public long[] BattleTeam = [];
    public Illustration Collection = new();
    public Dictionary<int, Plot> Plots = [];
    public Dictionary<int, Quest> Quests = [];
    public Dictionary<long, Mail> Mails = [];
    public Dictionary<long, Errand> Errands = [];

    /// <summary>Unlocked slots of the spa, by the number of the slot.</summary>
    public Dictionary<int, SpaRoom> Spa = [];
    public Dictionary<int, Draws> ForgingDraws = [], SeikoDraws = [];
    public Dictionary<int, TradeRecord> Trades = [];
    public Dictionary<int, FurnitureTradeRecord> FurnitureTrades = [];
    public Dictionary<int, Subscription> Subscriptions = [];
    public Pass? Pass;

    /// <summary>Number of passes that the player has paid for, but that no season has used yet.</summary>
    public int PassesAhead;

    /// <summary>True if the paid rewards of the current season are unlocked, but the season has not used a payment yet.</summary>
    public bool IsPassBorrowed;

    /// <summary>Paid and used days of the monthly cards, by the ID of the card.</summary>
    public Dictionary<int, MonthlyCard> MonthlyCards = [];

    /// <summary>Records of the current day, week, month and season, and of earlier ones. Records that were created later have higher keys.</summary>
    public Dictionary<long, Period> Periods = [];
    public Dictionary<int, PurchaseReward> PurchaseRewards = [];
    public List<int> PurchaseRewardSteps = [];

    /// <summary>IDs of purchases with real money, by the transaction ID of their receipt.</summary>
    public Dictionary<string, long> Receipts = [];

    /// <summary>Codes for payments by card that the player has started.</summary>
    public List<string> CardCodes = [];
    public Dictionary<int, CustomDorm> Rooms = [];
    public int DefaultRoom;
    public Dictionary<int, Furniture> Furniture = [];
    public Dictionary<int, FurnitureSetting> Pieces = [];

    /// <summary>Time of the last conversation with each unit in the dormitory.</summary>
    public Dictionary<long, DateTime> Talks = [];
    public List<string> SerialNumbers = [];

    /// <summary>Time of the last login, and the day of the last request.</summary>
    public DateTime LoginTime, Day;

    /// <summary>The days whose login bonus the player has received. Each day gives it once, however the clock is set.</summary>
    public List<DateTime> BonusDays = [];
    public long LastID;

    /// <summary>For each type of response: the last response that the client has not received.</summary>
    internal Dictionary<Type, SnapshotMessage> LostResponses { get; } = [];

    internal DateTime Now { get; private set; }

    internal Tables Tables { get; private set; } = null!;

    /// <summary>Sets the time and tables of a request. Runs before every request.</summary>
    internal void BeginRequest(DateTime now, Tables tables)
    {
        (Now, Tables) = (now, tables);
        if (Player.ID != 0) UpdatePeriods();
    }

    /// <summary>Updates everything that depends on other parts of the account. Runs after every request.</summary>
    internal void EndRequest()
    {
        OpenStages();
        UnlockLines();
        UpdateSharedStories();
        ReviewQuests();
    }

    /// <summary>
    /// Returns the stored response if the client repeats a request because it has not received the response; null for a new request. Actions that are possible
    /// only once use this instead of rejecting the repeated request.
    /// </summary>
    internal T? TakeLostResponse<T>() where T : SnapshotMessage
    {
        if (!LostResponses.Remove(typeof(T), out var reply)) return null;
        reply.SnapshotList = [];
        return (T)reply;
    }

    internal long NewID() => ++LastID;

    internal T Row<T>(int id, SBErrorCode error = Parameter_Error) where T : Preset<T>, new()
        => Tables.Find<T>(id) ?? throw new Rejection(error);

    internal Sabrel Unit(long id, SBErrorCode error = Player_DoesNotHaveThisSabrel)
        => Units.GetValueOrDefault(id) ?? throw new Rejection(error);

    internal Accessory Accessory(long id) => Accessories.GetValueOrDefault(id) ?? throw new Rejection(Accessory_Not_Own);

    internal Team Team(int index) => Teams.ElementAtOrDefault(index) ?? throw new Rejection(Parameter_Error);

    /// <summary>Returns the units in the slots of a team, without empty slots.</summary>
    internal IEnumerable<Sabrel> Members(long[] unitIDs) => unitIDs.Where(Units.ContainsKey).Select(id => Units[id]);
}
