namespace Kelto.MainScene;

/// <summary>One who is part of a shared story, and what it asks of her.</summary>
public sealed class IllustrationInfoPlotLockedUI : Component
{
    [Authored] public Image iconImage = null!;

    /// <summary>A tick and a text for each wish.</summary>
    [Authored] public Toggle[] conditionUIs = [];

    readonly Latest face = new();

    /// <param name="index">Which of those who share it.</param>
    public void SetupUI(PlotPreset plot, int index)
    {
        face.Take(SabrelPreset.Instance.GetBattleSImageSprite(plot.plotSB[index]), sprite => iconImage.Sprite = sprite).Forget();
        var wishes = PlotWish.Of(plot, index).ToList();
        foreach (var (place, condition) in conditionUIs.Index())
        {
            condition.Object.ActiveSelf = place < wishes.Count;
            if (place >= wishes.Count) continue;
            condition.SetQuietly(wishes[place].IsMet);
            condition.GetBelow<Text>()!.Value = wishes[place].Text;
        }
    }
}
