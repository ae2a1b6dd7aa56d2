namespace Kelto;

/// <summary>Table of help pages. Screens open them by name.</summary>
public class HelpDataGroupPreset : Preset<HelpDataGroupPreset>
{
    public string name = "";
    public int groupid, groupcontentid;
    public string helpstring = "";

    /// <summary>Template with an illustration for the text; empty for none.</summary>
    public string picture = "";

    protected override string? FileName => "HelpGroupData";

    public HelpDataGroupPreset? GetHelpDataWithName(string i_name) => Array.FindLast(Datas, row => row.name == i_name);
}
