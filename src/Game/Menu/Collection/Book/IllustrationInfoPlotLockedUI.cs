namespace Kelto.MainScene;

/// <summary>Shows one companion of a locked shared story, and the conditions that this companion must meet.</summary>
public sealed class IllustrationInfoPlotLockedUI : Component
{
    [Authored] public Image iconImage = null!;

    /// <summary>Check mark and text for each condition.</summary>
    [Authored] public Toggle[] conditionUIs = [];

    readonly LatestLoad face = new();

    /// <param name="index">Index of the companion among those who take part in the story.</param>
    public void SetupUI(PlotPreset plot, int index)
    {
        face.Run(SabrelPreset.Instance.GetBattleSImageSprite(plot.plotSB[index]), sprite => iconImage.Sprite = sprite).Forget();
        var conditions = StoryCondition.GetAll(plot, index).ToList();
        foreach (var (row, condition) in conditionUIs.Index())
        {
            condition.Object.ActiveSelf = row < conditions.Count;
            if (row >= conditions.Count) continue;
            condition.SetQuietly(conditions[row].IsMet);
            condition.GetBelow<Text>()!.Value = conditions[row].Text;
        }
    }
}
