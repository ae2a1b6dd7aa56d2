namespace Kelto.MainScene;

/// <summary>What a story asks of somebody who is part of it.</summary>
public sealed record PlotWish(string Text, bool IsMet)
{
    const int Sentence = 13201;

    /// <summary>Her level first, then how fond she has to be of the player. Any unit of her kind may answer it.</summary>
    /// <param name="index">Which of those who are part of it.</param>
    public static IEnumerable<PlotWish> Of(PlotPreset plot, int index)
    {
        var unit = SabrelPreset.Instance.DictID[plot.plotSB[index]];
        var own = User.SabrelNetwork.SabrelDict.Values.Where(owned => owned.PresetID == unit.ID).ToList();
        if (index < plot.sbLevel.Length) yield return Make(SystemText.Level, plot.sbLevel[index], static owned => owned.Level);
        if (index < plot.sbFavLevel.Length)
            yield return Make(SystemText.Favorability, plot.sbFavLevel[index], static owned => owned.FavorabilityLevel);

        PlotWish Make(SystemText measure, int needed, Func<Sabrel, int> read)
            => new(string.Format(SystemTextPreset.Instance.DictID[Sentence].text, unit.name, Tools.GetSystemText(measure), needed), own.Exists(owned => read(owned) >= needed));
    }
}
