/*
 * Defines the scripts that bring the game to a help page for a screenshot. Most names come from
 * the picture list and lead through Way to Open, while "help-begin" goes through the system menu
 * instead.
 */
using Kelto;
using Kelto.MainScene;

namespace Launcher;

sealed class HelpScripts : UiScripts
{
    /// <summary>The help pages that can be opened for a screenshot. Each is named after its picture, without the prefix "help_".</summary>
    static readonly string[] pictures =
    [
        "sortie", "team", "hard", "order", "blow", "answer", "ultimate", "formation", "auto", "unit", "growth", "accessories", "strengthen", "forge", "spa", "dorm", "market", "card", "quests",
    ];

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new(pictures.ToDictionary(name => $"help-{name}", Way))
    {
        ["help"] = Way("blow"),
        ["help-begin"] = visitor => InGame(visitor, "SystemMenu", "Row/Help"),
    };

    static Func<Visitor, Task> Way(string picture) => visitor => Open(visitor, picture);

    static async Task Open(Visitor visitor, string picture)
    {
        await InGame(visitor);
        // If no page has this picture, Find returns null and the start page opens. ShowHelp
        // returns before the panel has loaded, hence the wait below.
        OthersUI.ShowHelp(OptionUIControl.GetInstance()!.helpPlace, Array.Find(HelpDataGroupPreset.Instance.Datas, page => page.picture == $"help_{picture}"), null);
        await visitor.WaitUntilLoaded();
    }
}
