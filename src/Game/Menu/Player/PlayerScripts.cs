/*
 * Maps the script name "player-info" to InGame with the card's path.
 */
namespace Launcher;

sealed class PlayerScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["player-info"] = visitor => InGame(visitor, "PlayerInfo/Card"),
    };
}
