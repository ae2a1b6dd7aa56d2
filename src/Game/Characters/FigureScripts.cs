/*
 * Maps script names to actions that a visitor performs with "Figures": the plain "figure" only
 * opens it, while the others also pass the path of one tab.
 */
namespace Launcher;

sealed class FigureScripts : UiScripts
{
    /// <summary>
    /// Each read builds a new dictionary. A repeated key would replace the earlier entry without an
    /// error, so keep names unique.
    /// </summary>
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["figure"] = visitor => visitor.Open("Figures"),
        ["figure-victory"] = visitor => InScene(visitor, "Figures", "Tabs/勝利"),
        ["figure-home"] = visitor => InScene(visitor, "Figures", "Tabs/平日"),
        ["figure-outfits"] = visitor => InScene(visitor, "Figures", "Tabs/服裝"),
        ["figure-foes"] = visitor => InScene(visitor, "Figures", "Tabs/對手"),
        ["figure-phantoms"] = visitor => InScene(visitor, "Figures", "Tabs/虛影"),
        ["figure-faces"] = visitor => InScene(visitor, "Figures", "Tabs/表情"),
        ["figure-near"] = visitor => InScene(visitor, "Figures", "Tabs/近看"),
        ["figure-side"] = visitor => InScene(visitor, "Figures", "Tabs/側看"),
        ["figure-back"] = visitor => InScene(visitor, "Figures", "Tabs/背影"),
    };
}
