/*
 * Defines scripts that open the news, switch to its events, or close the sheet to reach the
 * banners.
 */
namespace Launcher;

sealed class NewsScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["news"] = visitor => InGame(visitor, "Season/News"),
        ["news-events"] = visitor => InGame(visitor, "Season/News", "Tabs/EventTab"),
        ["news-banner"] = visitor => InGame(visitor, "Season/News", "Sheet/Close"),
    };
}
