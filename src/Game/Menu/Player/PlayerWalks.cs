namespace Launcher;

sealed class PlayerWalks : RoomWalks
{
    protected override Dictionary<string, Func<Visitor, Task>> Ways => new()
    {
        ["player-info"] = visitor => InGame(visitor, "PlayerInfo/Card"),
    };
}
