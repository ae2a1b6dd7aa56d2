namespace Kelto.Networking;

/// <summary>Data of the player: name, currencies and progress.</summary>
public class Player
{
    /// <summary>Maximum lengths of the player's name and introduction, in characters. A Chinese character counts as 2.</summary>
    public const int LongestName = 20, LongestIntroduction = 200;

    public long ID;

    /// <summary>ID that other players see.</summary>
    public string PlayerCode = "";
    public int AccountID;
    public string Name = "";
    public byte Level;
    public uint Exp;

    /// <summary>Crystals that were earned, and crystals that were paid for.</summary>
    public int Crystal, Crystal_Paid;
    public int Coin, Ore, HonorPoint, GuildPoint, FriendPoint, EventPoint;
    public int QuickForgingTool, QuickRepairingTool;
    public int FurCoinStandard, FurCoinPremium;

    /// <summary>ID of the unit on the main screen; 0 for none.</summary>
    public long SecretaryID;

    /// <summary>IDs of the units that are in teams.</summary>
    public List<long> TeamUsedSBs = [];
    public List<int> TeamAiStrategies = [];
    public DateTime ModifyTime, CreateTime;

    /// <summary>Finished parts of the tutorial, as bits of <see cref="TutorialFlag"/>.</summary>
    public int TutorialStatus;

    /// <summary>IDs of the units that live in dormitory rooms.</summary>
    public List<long> DormUsedSBs = [];

    /// <summary>Morale of each unit in the current stage.</summary>
    public List<byte>? ExploreUnyongs = [];
    public List<short>? CheerUpSkillList;

    /// <summary>For both cheer skills of the team, whether they were used in the current stage.</summary>
    public List<bool>? IsStageCheerUpSkillUsed;

    /// <summary>ID of the current stage; 0 for none.</summary>
    public int NowStageID;
    public int ErrandSlotNumber, NowPlotID;
    public DateTime Birthday, MaterialUpdateTime;
    public string SelfIntroduction = "";

    /// <summary>Activity points of today, and the IDs of their rewards that the player has claimed.</summary>
    public int QuestActivity;
    public List<int> QuestActivityReceiveList = [];
    public DateTime QuestActivityUpdateTime;

    /// <summary>Storage space that the player has bought for units and accessories.</summary>
    public short ExtraArmorySlots, ExtraAccessorySlots;
    public DateTime LastLoginTime;
    public int LoginDaysCount_Month, LoginDaysCount_Total;
    public DateTime StageLastUpdateTime;

    public int Crystal_Total => Crystal + Crystal_Paid;

    public short TotalArmorySlotsAmount => (short)(ExtraArmorySlots + ConstData.ARMORY_SLOTS_BASE_AMOUNT);

    public short TotalAccessorySlotsAmount => (short)(ExtraAccessorySlots + ConstData.ACCESSORY_SLOTS_BASE_AMOUNT);
}
