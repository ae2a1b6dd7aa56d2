using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>
/// Finds entries of the collection that the player has not looked at yet, for example a new companion. At the first visit, all existing entries count as seen.
/// </summary>
public static class NewCollectionEntries
{
    static IllustrationNetwork Network => User.IllustrationNetwork;

    public static bool HasAny() => Enum.GetValues<IllustrationMode>().Any(static page => Find(page).Count > 0);

    /// <summary>Returns the IDs of the new entries on a page.</summary>
    public static HashSet<int> Find(IllustrationMode page)
    {
        if (page == IllustrationMode.Plot) return [.. PlotPreset.Instance.Datas.Where(IsNew).Select(static plot => plot.ID)];
        var collected = GetCollected(page).ToList();
        if (!Settings.Has(GetSettingsKey(page))) Settings.Set(GetSettingsKey(page), string.Join(',', collected));
        return [.. collected.Except(Parser.ToInts(Settings.GetText(GetSettingsKey(page)), ','))];
    }

    public static void MarkAsSeen(IllustrationMode page, IEnumerable<int> ids)
        => Settings.Set(GetSettingsKey(page), string.Join(',', GetCollected(page).Except(Find(page).Except(ids))));

    /// <summary>
    /// Returns true for a side story or event story that the player can play but has not finished.
    /// Other stories never count as new: main stories appear on the map, and companions' stories in the details of the companion.
    /// </summary>
    public static bool IsNew(PlotPreset plot)
        => plot.plotType is PlotType.Sub or PlotType.Event && IllustrationCharInfoPlotUI.GetState(plot) == PlotState.Open;

    static IEnumerable<int> GetCollected(IllustrationMode page) => page switch
    {
        IllustrationMode.Sabrel => Network.Illustration.SabrelGetList,
        IllustrationMode.Enemy => Network.Illustration.EnemyMet.Where(static id => EnemyPreset.Instance.Find(id) is { Kind: >= CharacterType.Creature }),
        _ => Network.Illustration.FurnitureGetList,
    };

    static string GetSettingsKey(IllustrationMode page) => $"{User.AccountNetwork.GetAccountID()}_Seen{page}";
}
