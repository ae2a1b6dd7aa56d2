namespace Kelto.MainScene;

/// <summary>Shows how to unlock a story: as a text for a companion's own story, and as a list of companions for a shared story.</summary>
public sealed class IllustrationLockedInfoUI : Component
{
    [Authored] public Button m_closeButton = null!;
    [Authored] public SceneObject plotGO = null!, plotMutiGO = null!;
    [Authored] public Text conditionText = null!;

    /// <summary>Template for the companions who share the story.</summary>
    [Authored] public IllustrationInfoPlotLockedUI infoLocked = null!;

    Rows<IllustrationInfoPlotLockedUI>? entries;

    /// <summary>Shows the conditions of a story. Does nothing for main, side and event stories, because the player unlocks them on the map.</summary>
    public void ShowUI(PlotPreset preset)
    {
        if (preset.plotType is not (PlotType.Own or PlotType.Shared)) return;
        plotGO.ActiveSelf = preset.plotType == PlotType.Own;
        plotMutiGO.ActiveSelf = preset.plotType == PlotType.Shared;
        if (preset.plotType == PlotType.Own)
            conditionText.Value = string.Join('\n', StoryCondition.GetAll(preset, 0).Reverse().Select(static condition => condition.Text));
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
