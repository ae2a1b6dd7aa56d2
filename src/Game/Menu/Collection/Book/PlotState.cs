namespace Kelto.MainScene;

/// <summary>What a player can do with a story.</summary>
public enum PlotState
{
    Locked, WaitsForStage, Open, Finished,
}
