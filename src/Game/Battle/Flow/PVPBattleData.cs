/*
 * Holds the player's side, the arena name and the queued random values of a match; setting the
 * teams stores just the side.
 */
namespace Kelto;

/// <summary>A match against another player.</summary>
[Unbuilt]
public class PVPBattleData
{
    public PVPTeamIndex myTeamIndex;
    public Queue<PVPRandomInfo> randomQueue = [];

    public string? BattleMapName { get; set; }

    public void SetPVPTeamData(PVPTeamIndex side, long[] friends, int[] friendCheers, Sabrel[] enemies, int[] enemyCheers, List<Accessory>[] enemyAccessories) => myTeamIndex = side;
}
