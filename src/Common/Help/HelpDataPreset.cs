using Newtonsoft.Json;

namespace Kelto;

/// <summary>Table of help topics. Loading it also loads the pages.</summary>
[LoadedAt(LoadTime.MainScene)]
public class HelpDataPreset : Preset<HelpDataPreset>
{
    static readonly Dictionary<int, List<HelpDataGroupPreset>> pages = [];

    public string name = "";
    public int groupid;
    public string icon = "";

    /// <summary>The help pages of each topic, by the ID of the topic.</summary>
    [JsonIgnore]
    public Dictionary<int, List<HelpDataGroupPreset>> groupDict => pages;

    public override async Task InitializeAsync()
    {
        await HelpDataGroupPreset.Instance.InitializeAsync();
        await base.InitializeAsync();
    }

    protected override void BuildPool()
    {
        pages.Clear();
        foreach (var topic in Datas) pages.TryAdd(topic.groupid, []);
        foreach (var page in HelpDataGroupPreset.Instance.Datas) pages.GetValueOrDefault(page.groupid)?.Add(page);
    }
}
