using Kelto.Networking;

namespace Kelto;

/// <summary>Table of errands. A team on an errand is away for a set time and returns with rewards.</summary>
public class ErrandPreset : Preset<ErrandPreset>
{
    static readonly Dictionary<int, List<ErrandPreset>> errandPool = [];

    public string Name = "";
    public int Type, NeedTime, Exp;
    public int[][] ErrandLimit = [];

    /// <summary><c>Requirement</c> is the ID of the stage that the player must have cleared; 0 for none.</summary>
    public int DropList, RegionID, Requirement;

    /// <summary>Returns the errands that are open to a player with this progress in the stages.</summary>
    public ErrandPreset[] GetErrandByStageState(IEnumerable<Stage> stages)
        => stages.Where(stage => stage.State).Select(stage => stage.PresetID).Prepend(0)
            .SelectMany(cleared => errandPool.GetValueOrDefault(cleared) ?? []).ToArray();

    public Dictionary<int, ErrandPreset> GetErrandDicByStageState(IEnumerable<Stage> stages)
        => GetErrandByStageState(stages).ToDictionary(row => row.ID);

    protected override void BuildPool() => errandPool.Group(DictID.Values, row => row.Requirement);
}
