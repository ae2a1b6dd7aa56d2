using Kelto.Networking;

namespace Kelto;

/// <summary>Table of regions for errands. <c>requirement</c> is the ID of the stage that the player must have cleared; 0 for none.</summary>
public class ErrandRegionPreset : Preset<ErrandRegionPreset>
{
    public string name = "";
    public int requirement;

    public Dictionary<int, ErrandRegionPreset> GetErrandRegionDictByState(IEnumerable<Stage> stages)
    {
        var cleared = stages.Where(stage => stage.State).Select(stage => stage.PresetID).Append(0).ToHashSet();
        return Datas.Where(row => cleared.Contains(row.requirement)).ToDictionary(row => row.ID);
    }
}
