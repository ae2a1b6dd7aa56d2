/*
 * Maps script names to the taps that lead to an options page. Each entry adds its own steps to the
 * shared path that Open builds.
 */
namespace Launcher;

sealed class OptionScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["options"] = visitor => Open(visitor),
        ["options-sound"] = visitor => Open(visitor, "Voice/Button"),
        ["options-quality"] = visitor => Open(visitor, "Boards/QualityBtn", "QualityLevel/自訂"),
        ["options-game"] = visitor => Open(visitor, "Boards/GameBtn"),
        ["options-notice"] = visitor => Open(visitor, "Boards/NoticeBtn"),
        ["options-account"] = visitor => Open(visitor, "Boards/AccountBtn"),
        ["options-others"] = visitor => Open(visitor, "Boards/OthersBtn"),
        ["options-code"] = visitor => Open(visitor, "Boards/AccountBtn", "ContinuationCodeButton", "BG/Generate"),
    };

    /// <summary>
    /// "options-game" becomes SystemMenu, Row/Settings, Boards/GameBtn. "options-sound" needs no
    /// tab step, because OptionUIControl opens the sound page first.
    /// </summary>
    static Task Open(Visitor visitor, params string[] tapped) => InGame(visitor, ["SystemMenu", "Row/Settings", .. tapped]);
}
