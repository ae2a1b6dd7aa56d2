namespace Kelto;

/// <summary>The pages of the help, which screens open by name.</summary>
public class HelpDataGroupPreset : Preset<HelpDataGroupPreset>
{
    public string name = "";
    public int groupid, groupcontentid;
    public string helpstring = "";

    /// <summary>The template that shows what the text speaks of; empty for none.</summary>
    public string picture = "";

    protected override string? FileName => "HelpGroupData";

    public HelpDataGroupPreset? GetHelpDataWithName(string i_name) => Array.FindLast(Datas, row => row.name == i_name);
}
