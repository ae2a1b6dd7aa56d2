namespace Kelto.MainScene;

/// <summary>Tells what a story waits for: of a companion's own one in words, of a shared one for each who is part of it.</summary>
public sealed class IllustrationLockedInfoUI : Component
{
    [Authored] public Button m_closeButton = null!;
    [Authored] public SceneObject plotGO = null!, plotMutiGO = null!;
    [Authored] public Text conditionText = null!;

    /// <summary>Stands where those who share the story go.</summary>
    [Authored] public IllustrationInfoPlotLockedUI infoLocked = null!;

    Rows<IllustrationInfoPlotLockedUI>? entries;

    /// <summary>Other stories wait for the road alone, and that is told where it is walked.</summary>
    public void ShowUI(PlotPreset preset)
    {
        if (preset.plotType is not (PlotType.Own or PlotType.Shared)) return;
        plotGO.ActiveSelf = preset.plotType == PlotType.Own;
        plotMutiGO.ActiveSelf = preset.plotType == PlotType.Shared;
        if (preset.plotType == PlotType.Own)
            conditionText.Value = string.Join('\n', PlotWish.Of(preset, 0).Reverse().Select(static wish => wish.Text));
        else ReletedPlot(preset);
        m_closeButton.Clicked = HideUI;
        Object.ActiveSelf = true;
    }

    public void HideUI() => Object.ActiveSelf = false;

    void ReletedPlot(PlotPreset preset)
    {
        entries ??= new(infoLocked);
        entries.Clear();
        for (var i = 0; i < preset.plotSB.Length; i++) entries.Add().SetupUI(preset, i);
    }
}
