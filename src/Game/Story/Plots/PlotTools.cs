namespace Kelto;

public static class PlotTools
{
    /// <summary>Null where there is no such plot.</summary>
    public static Task<PlotAssetMenu?> GetPlotAssetMenu(int plotNumber)
        => AddressableTools.LoadAssetAsync<PlotAssetMenu>($"TalkPlot_{plotNumber}.asset", ReleaseMode.TalkPlot);

    public static string GetCgName(Pharagraphs node, int index) => index switch
    {
        0 => node.A_CG, 1 => node.B_CG, 2 => node.C_CG, 3 => node.D_CG, 4 => node.E_CG, _ => "",
    };

    /// <summary>Everyone who is seen, in the order of appearance.</summary>
    public static List<string> GetCgNames(PlotAssetMenu plot)
        => [.. plot.plotParagraphs.SelectMany(static node => Enumerable.Range(0, 5).Select(index => GetCgName(node, index))).Where(static name => name != "").Distinct()];

    /// <summary>The labels under which all that the plot shows can be downloaded. What is no label adds nothing to the download.</summary>
    public static List<string> GetAddressableGroupNames(PlotAssetMenu plot)
    {
        var people = GetCgNames(plot);
        List<string> labels = [.. people.Select(AddressableTools.LabelOf), .. people];
        foreach (var node in plot.plotParagraphs.Where(node => node.background != "" && !labels.Contains(node.background)))
        {
            labels.Add(node.background);
            if (node.voice != "" && !labels.Contains(node.voice)) labels.Add(node.voice);
        }
        return labels;
    }
}
