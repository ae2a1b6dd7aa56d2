namespace Kelto.Networking;

public class StageBattleStartReq
{
    public int StageID, TeamID;
}

public class StageBattleStartRes : SnapshotMessage;

/// <summary>Passes a cleared stage so many times without playing it.</summary>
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

    /// <summary>Null for the same as before.</summary>
    public List<short>? CheerUpSkillList;
    public int NowStageID;
    public byte PlayerLevel;
    public uint PlayerExp;
    public int PlayerErrandSlotNumber;
}

/// <summary>How a battle went. What is counted by units follows the places of the team.</summary>
public class BattleFinishedReq : ExploreMessage
{
    public bool Victory;
    public byte[] Unyongs = new byte[Team.MAX_MEMBER_COUNT];

    /// <summary>In points.</summary>
    public int[] Hps = new int[Team.MAX_MEMBER_COUNT];

    /// <summary>The unit that has done the most damage.</summary>
    public long MVPID;

    /// <summary>Of <see cref="DeadState"/>.</summary>
    public byte[] DeadStates = new byte[Team.MAX_MEMBER_COUNT];
    public bool[] IsStageCheerUpSkillUsed = new bool[Team.MAX_CHEERUPSKILL_COUNT];
    public int TeamPower;
    public int FormationCount3, FormationCount4, FormationCount5, AcupointCount;

    /// <summary>How often each cheer was used.</summary>
    public Dictionary<int, int> CheerUpSkillDict = [];
}

public class BattleFinishedRes : ExploreResponseMessage
{
    public bool Victory;

    /// <summary>The hearts with which the team goes on in this stage; none where that was its only battle.</summary>
    public List<byte> Unyongs = [];

    public byte[] DeadStates = [];
    public List<bool> IsStageCheerUpSkillUsed = [];

    /// <summary>How much more tired the team is.</summary>
    public int BattleFatigue;
}

public class StagePassTimeMessage : SnapshotMessage
{
    public List<Stage> StageInfos = [];
    public DateTime StageLastUpdateTime;
}

/// <summary>Where things stand in a battle against another player.</summary>
public class PVPBattleMapReq
{
    public PVPBattleMapData pvpBattleMapData = new();
}

public class PVPBattleMapData
{
    public float radius;

    /// <summary>The five places of the player, then those of the other one; null for an empty one.</summary>
    public List<PVPCharacterPosition?> characterPosList = [];
    public List<PVPMovableObjectPosition> movableObjectPosList = [];
}

public class PVPCharacterReq
{
    public PVPCharacterPosition pvpCharacter = new();
}
