/*
 * Stores the exploration points and files them by stage when the table is built. Lookups by stage
 * read that static index, so they find nothing until BuildPool has run.
 */
namespace Kelto;

/// <summary>Table of exploration points.</summary>
public class ExplorePreset : Preset<ExplorePreset>
{
    static readonly Dictionary<int, List<ExplorePreset>> explorePool = [];

    public int stageID;
    public int[] battlefield = [];
    public int probabilityTreasure, probabilityBattle;
    public int[] postfixExID = [];
    public int dropsID, exID, difficulty;
    public int[] postfixExID2 = [];
    public int eventChangeRoute, eventStop1, eventWarpStage;
    public int[] conditionSBType = [], conditionSBPID = [], conditionSBFE = [];
    public int conditionSBLv;
    public int[] entryConditionSBType = [], entryConditionSBPID = [], entryConditionSBFE = [];
    public int entryConditionSBLv;
    public byte plotMainBeforeExplore, plotMainAfterExplore;
    public byte[] plotBranchBeforeExplore = [], plotBranchAfterExplore = [], plotCharacterBeforeExplore = [], plotCharacterAfterExplore = [];
    public byte[] plotCooperationBeforeExplore = [], plotCooperationAfterExplore = [];
    public int[] battlefieldProb = [];

    /// <summary>
    /// Returns the indexed list itself, not a copy: a caller that changes it changes the result of
    /// later lookups.
    /// </summary>
    public List<ExplorePreset>? GetPool(int stageID) => explorePool.GetValueOrDefault(stageID);

    /// <summary>Returns the IDs of all battle waves that can appear in a stage, without duplicates. Null if the stage has no exploration points.</summary>
    public List<int>? GetBattlefieldPool(int stageID) => GetPool(stageID)?.SelectMany(row => row.battlefield).Distinct().ToList();

    protected override void BuildPool()
    {
        foreach (var row in Datas)
        {
            // An empty column becomes a single 0, so after this step both arrays have a first
            // element. Code that reads them must expect 0 as an entry.
            if (row.postfixExID.Length == 0) row.postfixExID = [0];
            if (row.postfixExID2.Length == 0) row.postfixExID2 = [0];
        }
        explorePool.Group(Datas, row => row.stageID);
    }
}
