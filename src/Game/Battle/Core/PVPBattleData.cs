namespace Kelto;

/// <summary>A match against another player: the arena, both teams, and the random results that the server has sent.</summary>
public class PVPBattleData
{
    public PVPTeamIndex myTeamIndex;
    public int[]? enemyCheerUpSkillIDs;

    /// <summary>Accessories of the other player's units: one list for each unit.</summary>
    public List<Accessory>[] enemySBsAccessories = [];

    /// <summary>Random results that the server has sent and the battle has not used yet, in order.</summary>
    public Queue<PVPRandomInfo> randomQueue = [];

    /// <summary>Knockbacks that the server has sent and the battle has not used yet, in order.</summary>
    public Queue<PVPMoveBack> moveBackQueue = [];

    /// <summary>Name of the arena; null before the first match.</summary>
    public string? BattleMapName { get; set; }

    public Team BattleTeamFriend { get; private set; } = new();

    public List<Sabrel> enemySabrelList { get; private set; } = [];

    public void ClearData()
    {
        (BattleMapName, myTeamIndex, enemyCheerUpSkillIDs) = ("", PVPTeamIndex.Null, null);
        (BattleTeamFriend, enemySabrelList) = (new Team(), []);
    }

    public void SetPVPTeamData(PVPTeamIndex side, long[] allies, int[] friendCheers, Sabrel[] enemies, int[] enemyCheers, List<Accessory>[] enemyAccessories)
    {
        myTeamIndex = side;
        BattleTeamFriend = new Team { CheerUpSkill1 = friendCheers[0], CheerUpSkill2 = friendCheers[1] };
        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++) BattleTeamFriend[slot] = allies[slot];
        (enemySabrelList, enemyCheerUpSkillIDs, enemySBsAccessories) = ([.. enemies], enemyCheers, enemyAccessories);
    }
}
