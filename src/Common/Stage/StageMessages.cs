namespace Kelto.Networking;

public class StageBattleStartReq
{
    public int StageID, TeamID;
}

public class StageBattleStartRes : SnapshotMessage;

/// <summary>Passes a cleared stage several times without a battle.</summary>
public class QuickBattleStartReq
{
    public int StageID, TeamIdx, QuickCount;
}

public class DropsMessage : SnapshotMessage
{
    public List<Spoil> DropsList = [];
}

public class QuickBattleStartRes : DropsMessage
{
    public byte PlayerLevel;
    public uint PlayerExp;
}

public class StageTeamLogReadReq
{
    public int StageID;
}

public class StageTeamLogReadRes : SnapshotMessage;

public class ExploreMessage
{
    public int ExploringPoint;
}

public class ExploreResponseMessage : DropsMessage
{
    public ExploreEvent ExploreEvent;
    public int ExploringPoint;
    public byte ExploreTeamIndex;
    public List<Stage> StageList = [];

    /// <summary>IDs of the cheer skills that the player has unlocked; null if they have not changed.</summary>
    public List<short>? CheerUpSkillList;
    public int NowStageID;
    public byte PlayerLevel;
    public uint PlayerExp;
    public int PlayerErrandSlotNumber;
}

/// <summary>Result of a battle. Lists contain one value for each position of the team.</summary>
public class BattleFinishedReq : ExploreMessage
{
    public bool Victory;
    public byte[] Unyongs = new byte[Team.MAX_MEMBER_COUNT];

    /// <summary>Remaining health points of each unit.</summary>
    public int[] Hps = new int[Team.MAX_MEMBER_COUNT];

    /// <summary>ID of the unit that has dealt the most damage.</summary>
    public long MVPID;

    /// <summary>Injury of each unit, as a value of <see cref="DeadState"/>.</summary>
    public byte[] DeadStates = new byte[Team.MAX_MEMBER_COUNT];
    public bool[] IsStageCheerUpSkillUsed = new bool[Team.MAX_CHEERUPSKILL_COUNT];
    public int TeamPower;
    public int FormationCount3, FormationCount4, FormationCount5, AcupointCount;

    /// <summary>How often each cheer skill was used, by its ID.</summary>
    public Dictionary<int, int> CheerUpSkillDict = [];
}

public class BattleFinishedRes : ExploreResponseMessage
{
    public bool Victory;

    /// <summary>Morale with which the team continues the stage. Empty if the stage has only one battle.</summary>
    public List<byte> Unyongs = [];

    public byte[] DeadStates = [];
    public List<bool> IsStageCheerUpSkillUsed = [];

    /// <summary>Fatigue that the battle has added to the whole team.</summary>
    public int BattleFatigue;
}

public class StagePassTimeMessage : SnapshotMessage
{
    public List<Stage> StageInfos = [];
    public DateTime StageLastUpdateTime;
}

/// <summary>Arena of a match between two players.</summary>
public class PVPBattleMapReq
{
    public PVPBattleMapData pvpBattleMapData = new();
}

public class PVPBattleMapData
{
    public float radius;

    /// <summary>Start positions: five of the player, then five of the opponent; null for an empty position.</summary>
    public List<PVPCharacterPosition?> characterPosList = [];
    public List<PVPMovableObjectPosition> movableObjectPosList = [];
}

public class PVPCharacterReq
{
    public PVPCharacterPosition pvpCharacter = new();
}
