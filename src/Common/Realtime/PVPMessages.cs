using Kelto.BattleScene;

namespace Kelto.Networking;

public enum PVPTeamIndex
{
    Null, Team1, Team2,
}

public enum PVPGMCommand
{
    SetUnyong,
}

/// <summary>The decision for which a random number is used.</summary>
public enum RandomCalculation
{
    WeaponSkill, UtilityContent_BuffRemove, UtilityGroup, UtilityTransfer, UtilityContent_Paralysis, GetBuff_Resistance,
}

/// <summary>The phase of a turn during which damage is applied.</summary>
public enum PVPDamageTempActiveState
{
    Null, BattleStartState, RoundStartComputeState, RoundStartComputeOverState, CharacterActingState, FormationBattleState, RoundOverState,
}

/// <summary>Error text for a player.</summary>
public struct ErrorMessage
{
    public string? text;
    public PVPTeamIndex team;
}

/// <summary>A random number that the server sends to both players.</summary>
public record PVPRandomInfo(float Random, RandomCalculation Type);

public class PVPBattleStartMessage
{
    public string battleMapName = "";
    public PVPTeamIndex teamIndex;
    public Sabrel[] enemySabrelList = [];
    public int[] enemyCheerUpSkillIDs = [];

    /// <summary>Accessories of each enemy unit.</summary>
    public List<Accessory>[] enemySBsAccessories = [];
    public PVPRandomInfo[] randomInfoArray = [];
}

/// <summary>Target and landing position of an attack that a player has chosen.</summary>
public class PVPClickFallMessage
{
    public int nowCharacterBattleID;
    public int[] clickEnemyBattleID = [];
    public Vector3 fallPosition;
    public PVPTeamIndex team;
}

/// <summary>Results of an attack. Fields that are null have not changed.</summary>
public class PVPAttackFallDataMessage
{
    public bool canFall;
    public int nowBattleID;
    public int[] clickTargetBattleIDs = [];
    public Vector3 fallPosition;
    public float fallDegreeY;

    /// <summary>Values that decide when each unit has its turn.</summary>
    public int[] currentWeight = [];
    public PVPCounterAttackInfoMessage? counterAttackInfoMessage;
    public PVPDamageTemp[]? damageTemps;
    public PVPRandomInfo[]? randomInfoArray;
    public PVPMoveBack[]? moveBackArray;
    public PVPGameOverMessage? gameOverMessage;
    public ErrorMessage errorMsg;
}

public class PVPCounterAttackInfoMessage
{
    public int characterBattleID, enemyBattleID;
    public bool isTrigger;
    public PVPDamageTemp? damageTemp;
    public CounterAttackType counterAttackType;
    public CounterAttackRouteType routeType;
    public int routeKey, routeValue;
    public CounterAttackAliveInfo enemyAliveInfo, characterAliveInfo;
    public CounterAttackHitFirst attackInfo;
    public Vector3 endFall;
}

public class PVPDamageTemp
{
    public PVPDamageTempActiveState activeState;
    public int undererBattleID;
    public float damage;
    public int unyong;
    public bool isMiss, isCri;
    public FiveElementConflict conflict;
}

/// <summary>The position to which a unit is knocked back, and the unit that it hits there.</summary>
public class PVPMoveBack
{
    public int battleID;
    public Vector3 moveBackForward, moveBackPosition;
    public bool isHitBattleCollider;
    public int hitbattleID;
    public bool isHitSameFaction, needCorrect;
    public Vector3 correctPosition;
}

public class PVPGameOverMessage
{
    /// <summary>The team that has won, as a value of <see cref="PVPTeamIndex"/>.</summary>
    public int winner;
}

public class PVPUltimateSkillRequest
{
    public int battleID;
    public PVPTeamIndex team;
}

public class PVPUltimateSkillResponse
{
    public int battleID;
    public bool isUseUlt;
    public ErrorMessage errorMsg;
}

public class PVPPassStandbyRequest
{
    public int battleID;
    public PVPTeamIndex team;
    public ErrorMessage errorMsg;
}

public class PVPPassStandbyResponse
{
    public int battleID;
    public PVPTeamIndex team;
    public int[] currentWeight = [];
    public PVPRandomInfo[]? randomInfoArray;
    public ErrorMessage errorMsg;
}

public class PVPPlayerIsReady
{
    public PVPTeamIndex team;
    public bool isReady;
}

public class PVPEveryoneIsReady
{
    public bool isReady;
}

public class PVPCheerUpSkillMessage
{
    public int battleID, cheerUpSkillID;

    /// <summary>0 or 1, for the two cheer skills of the team.</summary>
    public int cheerUpSkillIndex;
    public PVPTeamIndex team;
    public bool isExcuted;
}

public class PVPGMCommandMessage
{
    /// <summary>The test command, as a value of <see cref="PVPGMCommand"/>.</summary>
    public int command;
    public object[]? args;

    /// <summary>The team, as a value of <see cref="PVPTeamIndex"/>.</summary>
    public int team;
    public string? message;
}

public class LoadingProgress
{
    public float progress;
    public PVPTeamIndex team;
}

public class PvpConnectionData
{
    public string pvpURL = "", token = "";
}
