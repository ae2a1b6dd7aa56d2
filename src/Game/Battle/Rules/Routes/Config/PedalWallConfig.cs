namespace Kelto;

/// <summary>
/// Settings for an attack in which the unit runs up a wall and jumps from there to its target. The unit moves in three arcs: to the wall, up the wall, and to
/// the target. The first three values are the heights of these arcs, in world units.
/// </summary>
public sealed class PedalWallConfig
{
    public float pedalWallFirstHeight, pedalWallSecondHeight = 2, pedalWallThirdHeight;

    /// <summary>Slope of the climb, in degrees. 90 is vertical.</summary>
    public int pedalWallSecondSlope = 90;

    /// <summary>
    /// Height at which the unit's foot touches the wall, and height of the climb, in world units. <c>TwoStage</c> applies to high walls, <c>OneStage</c> to low
    /// ones.
    /// </summary>
    public float pedalWallTwoStageInitHeight = 0.5f, pedalWallTwoStageLiftUp = 2.5f;
    public float pedalWallOneStageInitHeight = 0.1f, pedalWallOneStageLiftUp = 1;

    /// <summary>Maximum distance between the target and the wall, in world units.</summary>
    public float pedalWallEnemyDisToBoundary = 1;
}
