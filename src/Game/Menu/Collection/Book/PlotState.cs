namespace Kelto.MainScene;

/// <summary>Whether the player can play a story. With <c>WaitsForStage</c>, the story is unlocked, but the player must still clear a stage.</summary>
public enum PlotState
{
    Locked, WaitsForStage, Open, Finished,
}
