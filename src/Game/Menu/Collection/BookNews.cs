using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>New entries of the collection: what the player has received or met since the last visit. Before the first visit, nothing counts as new.</summary>
public static class BookNews
{
    static IllustrationNetwork Network => User.IllustrationNetwork;

    public static bool IsThereAny() => Enum.GetValues<IllustrationMode>().Any(static page => Find(page).Count > 0);

    /// <summary>Returns the IDs of the new entries on a page.</summary>
    public static HashSet<int> Find(IllustrationMode page)
    {
        if (page == IllustrationMode.Plot) return [.. PlotPreset.Instance.Datas.Where(IsNew).Select(static plot => plot.ID)];
        var met = MetOn(page).ToList();
        if (!Settings.Has(KeyOf(page))) Settings.Set(KeyOf(page), string.Join(',', met));
        return [.. met.Except(Parser.ToInts(Settings.GetText(KeyOf(page)), ','))];
    }

    public static void See(IllustrationMode page, IEnumerable<int> ids)
        => Settings.Set(KeyOf(page), string.Join(',', MetOn(page).Except(Find(page).Except(ids))));

    /// <summary>
    /// Returns true for a side story or event story that the player can play but has not finished.
    /// Other stories never count as new: main stories appear on the map, and companions' stories in the details of the companion.
    /// </summary>
    public static bool IsNew(PlotPreset plot)
        => plot.plotType is PlotType.Sub or PlotType.Event && IllustrationCharInfoPlotUI.StateOf(plot) == PlotState.Open;

    static IEnumerable<int> MetOn(IllustrationMode page) => page switch
    {
        IllustrationMode.Sabrel => Network.Illustration.SabrelGetList,
        IllustrationMode.Enemy => Network.Illustration.EnemyMet.Where(static id => EnemyPreset.Instance.Find(id) is { Kind: >= CharacterType.Creature }),
        _ => Network.Illustration.FurnitureGetList,
    };

    static string KeyOf(IllustrationMode page) => $"{User.AccountNetwork.GetAccountID()}_Seen{page}";
}
