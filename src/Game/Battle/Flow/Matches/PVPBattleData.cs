namespace Kelto;

/// <summary>A match against another player: the place, both teams, and what the server has already decided.</summary>
public class PVPBattleData
{
    public PVPTeamIndex myTeamIndex;
    public int[]? enemyCheerUpSkillIDs;

    /// <summary>What each of the other one's units wears.</summary>
    public List<Accessory>[] enemySBsAccessories = [];

    /// <summary>Still to be used, in their order.</summary>
    public Queue<PVPRandomInfo> randomQueue = [];

    /// <inheritdoc cref="randomQueue"/>
    public Queue<PVPMoveBack> moveBackQueue = [];

    /// <summary>The arena; null before the first match.</summary>
    public string? BattleMapName { get; set; }

    public Team BattleTeamFriend { get; private set; } = new();

    public List<Sabrel> enemySabrelList { get; private set; } = [];

    public void ClearData()
    {
        (BattleMapName, myTeamIndex, enemyCheerUpSkillIDs) = ("", PVPTeamIndex.Null, null);
        (BattleTeamFriend, enemySabrelList) = (new Team(), []);
    }

    public void SetPVPTeamData(PVPTeamIndex side, long[] friends, int[] friendCheers, Sabrel[] enemies, int[] enemyCheers, List<Accessory>[] enemyAccessories)
    {
        myTeamIndex = side;
        BattleTeamFriend = new Team { CheerUpSkill1 = friendCheers[0], CheerUpSkill2 = friendCheers[1] };
        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++) BattleTeamFriend[slot] = friends[slot];
        (enemySabrelList, enemyCheerUpSkillIDs, enemySBsAccessories) = ([.. enemies], enemyCheers, enemyAccessories);
    }
}
