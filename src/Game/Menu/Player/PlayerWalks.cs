/*
 * Offers "player-info" to RoomWalks, through InGame with the card's path.
 */
namespace Launcher;

sealed class PlayerWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["player-info"] = visitor => InGame(visitor, "PlayerInfo/Card"),
    };
}
