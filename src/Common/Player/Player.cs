namespace Kelto.Networking;

/// <summary>The player herself: her name, her money and how far she is.</summary>
public class Player
{
    /// <summary>In the measure of the client's fields: an ideograph counts twice.</summary>
    public const int LongestName = 20, LongestIntroduction = 200;

    public long ID;

    /// <summary>What others know her by.</summary>
    public string PlayerCode = "";
    public int AccountID;
    public string Name = "";
    public byte Level;
    public uint Exp;

    /// <summary>Crystals that were given and ones that were paid for.</summary>
    public int Crystal, Crystal_Paid;
    public int Coin, Ore, HonorPoint, GuildPoint, FriendPoint, EventPoint;
    public int QuickForgingTool, QuickRepairingTool;
    public int FurCoinStandard, FurCoinPremium;

    /// <summary>The unit on the main screen; 0 for none.</summary>
    public long SecretaryID;

    /// <summary>The units that stand in teams.</summary>
    public List<long> TeamUsedSBs = [];
    public List<int> TeamAiStrategies = [];
    public DateTime ModifyTime, CreateTime;

    /// <summary>A bit for each part of the tutorial that is done.</summary>
    public int TutorialStatus;

    /// <summary>The units that live in a room.</summary>
    public List<long> DormUsedSBs = [];

    /// <summary>The morale of each unit in the stage that is being played.</summary>
    public List<byte>? ExploreUnyongs = [];
    public List<short>? CheerUpSkillList;

    /// <summary>For both cheers of the team, whether they were used in the stage that is being played.</summary>
    public List<bool>? IsStageCheerUpSkillUsed;

    /// <summary>The stage that is being played; 0 for none.</summary>
    public int NowStageID;
    public int ErrandSlotNumber, NowPlotID;
    public DateTime Birthday, MaterialUpdateTime;
    public string SelfIntroduction = "";

    /// <summary>The points that today's quests gave, and the rewards for them that were taken.</summary>
    public int QuestActivity;
    public List<int> QuestActivityReceiveList = [];
    public DateTime QuestActivityUpdateTime;

    /// <summary>Room that was bought for units and for accessories.</summary>
    public short ExtraArmorySlots, ExtraAccessorySlots;
    public DateTime LastLoginTime;
    public int LoginDaysCount_Month, LoginDaysCount_Total;
    public DateTime StageLastUpdateTime;

    public int Crystal_Total => Crystal + Crystal_Paid;

    public short TotalArmorySlotsAmount => (short)(ExtraArmorySlots + ConstData.ARMORY_SLOTS_BASE_AMOUNT);

    public short TotalAccessorySlotsAmount => (short)(ExtraAccessorySlots + ConstData.ACCESSORY_SLOTS_BASE_AMOUNT);
}
