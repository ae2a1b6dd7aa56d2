namespace Kelto;

/// <summary>Table of formations: their effects and how they look.</summary>
[LoadedAt(LoadTime.Login)]
public class FormationPreset : Preset<FormationPreset>
{
    public FormationType type;
    public string name = "", icon = "", cutIn = "", prediction = "", friendEffect = "", enemyEffect = "";

    /// <summary>Two values: the morale that the members gain, and the morale that enemies inside lose (a negative number).</summary>
    public int[] formationUnyong = [];

    public FormationPreset? Find(FormationType formationType) => Array.Find(Datas, row => row.type == formationType);
}
