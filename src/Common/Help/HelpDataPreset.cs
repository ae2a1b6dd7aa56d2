using Newtonsoft.Json;

namespace Kelto;

/// <summary>The topics of the help. Loaded after the pages, which it sorts by topic.</summary>
public class HelpDataPreset : Preset<HelpDataPreset>
{
    static readonly Dictionary<int, List<HelpDataGroupPreset>> pages = [];

    public string name = "";
    public int groupid;
    public string icon = "";

    /// <summary>The pages of each topic.</summary>
    [JsonIgnore]
    public Dictionary<int, List<HelpDataGroupPreset>> groupDict => pages;

    protected override void BuildPool()
    {
        pages.Clear();
        foreach (var topic in Datas) pages.TryAdd(topic.groupid, []);
        foreach (var page in HelpDataGroupPreset.Instance.Datas) pages.GetValueOrDefault(page.groupid)?.Add(page);
    }
}
