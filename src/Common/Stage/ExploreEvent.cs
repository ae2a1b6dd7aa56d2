namespace Kelto.Networking;

/// <summary>What awaits the player at a point of a stage; several at once are possible.</summary>
[Flags]
public enum ExploreEvent
{
    Nothing = 0, Battle = 1, Treasure = 2, Stop = 4, ChangeRoute = 8, WarpStage = 16,
}
