namespace Kelto;

public static class PlotTools
{
    /// <summary>Loads one part of a story. The result is null if it does not exist.</summary>
    public static Task<PlotAssetMenu?> GetPlotAssetMenu(int plotNumber)
        => AddressableTools.LoadAssetAsync<PlotAssetMenu>($"TalkPlot_{plotNumber}.asset", ReleaseMode.TalkPlot);

    public static string GetCgName(Pharagraphs node, int index) => index switch
    {
        0 => node.A_CG, 1 => node.B_CG, 2 => node.C_CG, 3 => node.D_CG, 4 => node.E_CG, _ => "",
    };

    /// <summary>Returns the picture names of all characters in the order of their appearance, each name once.</summary>
    public static List<string> GetCgNames(PlotAssetMenu plot)
        => [.. plot.plotParagraphs.SelectMany(static node => Enumerable.Range(0, 5).Select(index => GetCgName(node, index))).Where(static name => name != "").Distinct()];

    /// <summary>
    /// Returns the names under which the assets of the story are downloaded. The list can also contain names without a download, which are ignored.
    /// </summary>
    public static List<string> GetAddressableGroupNames(PlotAssetMenu plot)
    {
        var names = GetCgNames(plot);
        List<string> labels = [.. names.Select(AddressableTools.LabelOf), .. names];
        foreach (var node in plot.plotParagraphs.Where(node => node.background != "" && !labels.Contains(node.background)))
        {
            labels.Add(node.background);
            if (node.voice != "" && !labels.Contains(node.voice)) labels.Add(node.voice);
        }
        return labels;
    }
}
