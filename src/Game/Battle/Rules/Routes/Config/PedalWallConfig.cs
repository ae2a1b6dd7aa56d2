namespace Kelto;

/// <summary>How a unit runs up a wall and leaps off it at its target. Heights are those of the arcs.</summary>
public sealed class PedalWallConfig
{
    public float pedalWallFirstHeight, pedalWallSecondHeight = 2, pedalWallThirdHeight;

    /// <summary>In degrees; 90 is straight up.</summary>
    public int pedalWallSecondSlope = 90;

    /// <summary>Where the foot meets a high wall and a low one, and how far it climbs them.</summary>
    public float pedalWallTwoStageInitHeight = 0.5f, pedalWallTwoStageLiftUp = 2.5f;
    public float pedalWallOneStageInitHeight = 0.1f, pedalWallOneStageLiftUp = 1;

    /// <summary>How far from the wall the target may stand.</summary>
    public float pedalWallEnemyDisToBoundary = 1;
}
