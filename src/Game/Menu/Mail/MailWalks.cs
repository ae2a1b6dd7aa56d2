/*
 * Maps a name to a walk from the game to an open mail.
 */
namespace Launcher;

sealed class MailWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["mail"] = visitor => InGame(visitor, "Buttons/Mail", "Content/MailRow(Clone)/Letter"),
    };
}
