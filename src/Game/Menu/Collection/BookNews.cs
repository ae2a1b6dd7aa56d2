using Kelto.Networking;

namespace Kelto.MainScene;

/// <summary>What the player has met since she last looked for it in the book. What she knew before she ever did is not new.</summary>
public static class BookNews
{
    static IllustrationNetwork Network => User.IllustrationNetwork;

    public static bool IsThereAny() => Enum.GetValues<IllustrationMode>().Any(static page => Find(page).Count > 0);

    /// <summary>The keys of what is new on a page.</summary>
    public static HashSet<int> Find(IllustrationMode page)
    {
        if (page == IllustrationMode.Plot) return [.. PlotPreset.Instance.Datas.Where(IsNew).Select(static plot => plot.ID)];
        var met = MetOn(page).ToList();
        if (!Settings.Has(KeyOf(page))) Settings.Set(KeyOf(page), string.Join(',', met));
        return [.. met.Except(Parser.ToInts(Settings.GetText(KeyOf(page)), ','))];
    }

    public static void See(IllustrationMode page, IEnumerable<int> ids)
        => Settings.Set(KeyOf(page), string.Join(',', MetOn(page).Except(Find(page).Except(ids))));

    /// <summary>A side story is new until it was heard. The main one awaits her on the road, and those of companions in their own books.</summary>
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
