namespace Kelto;

/// <summary>Table of formations: their effects and how they look. Three to five units make a formation if their positions are the corners of an area.</summary>
[LoadedAt(LoadTime.Login)]
public class FormationPreset : Preset<FormationPreset>
{
    public FormationType type;
    public string name = "", icon = "", cutIn = "", prediction = "", friendEffect = "", enemyEffect = "";

    /// <summary>Two values: the morale that the members of the formation gain, and the morale that enemies inside it lose (a negative number).</summary>
    public int[] formationUnyong = [];

    public FormationPreset? Find(FormationType formationType) => Array.Find(Datas, row => row.type == formationType);
}
