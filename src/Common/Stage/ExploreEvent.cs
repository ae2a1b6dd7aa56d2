namespace Kelto.Networking;

/// <summary>Events at an exploration point. One point can have several.</summary>
[Flags]
public enum ExploreEvent
{
    Nothing = 0, Battle = 1, Treasure = 2, Stop = 4, ChangeRoute = 8, WarpStage = 16,
}
