namespace Kelto.MainScene;

/// <summary>A condition that a companion must meet to unlock a story.</summary>
public sealed record StoryCondition(string Text, bool IsMet)
{
    const int ConditionText = 13201;

    /// <summary>
    /// Returns the conditions for one companion of a story: first the level, then the affection for the player.
    /// If the player owns this companion several times, one of these units is enough to meet a condition.
    /// </summary>
    /// <param name="index">Index of the companion among those who take part in the story.</param>
    public static IEnumerable<StoryCondition> GetAll(PlotPreset plot, int index)
    {
        var unit = SabrelPreset.Instance.DictID[plot.plotSB[index]];
        var ownedUnits = User.SabrelNetwork.SabrelDict.Values.Where(owned => owned.PresetID == unit.ID).ToList();
        if (index < plot.sbLevel.Length) yield return Make(SystemText.Level, plot.sbLevel[index], static owned => owned.Level);
        if (index < plot.sbFavLevel.Length)
            yield return Make(SystemText.Favorability, plot.sbFavLevel[index], static owned => owned.FavorabilityLevel);

        StoryCondition Make(SystemText measure, int needed, Func<Sabrel, int> read)
            => new(string.Format(SystemTextPreset.Instance.DictID[ConditionText].text, unit.name, Tools.GetSystemText(measure), needed), ownedUnits.Exists(owned => read(owned) >= needed));
    }
}
