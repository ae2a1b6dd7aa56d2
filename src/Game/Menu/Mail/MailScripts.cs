/*
 * Maps names to scripts that operate the mail screen through a visitor. Each one uses Enter to get
 * into the game, submit two serial numbers and open the mails, and differs in what it taps next.
 */
using Kelto;

namespace Launcher;

sealed class MailScripts : UiScripts
{
    const string First = "Content/MailRow(Clone)/Letter";

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["mail"] = visitor => Enter(visitor, First),
        ["mail-closed"] = visitor => Enter(visitor),
        ["mail-read"] = async visitor =>
        {
            await Enter(visitor, "Rack/ReceiveAll");
            // Without this wait, the loop below could end before SpoilUI exists, and the tabs
            // would be tapped too early.
            await MainThread.Until(static () => Scenes.Find<SpoilUI>() is not null);
            while (Scenes.Find<SpoilUI>() is { activeInHierarchy: true }) await visitor.Tap(System.Numerics.Vector2.One);
            await visitor.Tap("Tabs/Read");
            await visitor.Tap(First);
        },
    };

    static async Task Enter(Visitor visitor, params string[] tapped)
    {
        await InGame(visitor);
        foreach (var number in (string[])["MISTYROAD", "WANGDENG"]) await User.MiscNetwork.SerialNumber(number);
        await visitor.Tap(["Buttons/Mail", .. tapped]);
    }
}
