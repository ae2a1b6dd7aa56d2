namespace Kelto;

/// <summary>The formations and how they look.</summary>
[LoadedAt(LoadTime.Login)]
public class FormationPreset : Preset<FormationPreset>
{
    public FormationType type;
    public string name = "", icon = "", cutIn = "", prediction = "", friendEffect = "", enemyEffect = "";

    /// <summary>The morale that the members gain, then what the enemies inside lose, below 0.</summary>
    public int[] formationUnyong = [];

    public FormationPreset? Find(FormationType formationType) => Array.Find(Datas, row => row.type == formationType);
}
