namespace Kelto;

/// <summary>
/// Settings for the step forward that a unit with a heavy weapon makes during its strike: distance in world units (<c>…Forward</c>), and maximum duration in
/// seconds (<c>…Time</c>).
/// </summary>
public sealed class AttackMoveConfig
{
    /// <summary>
    /// Movement of the unit to the ground during its strike. Only the server of matches between players uses it: in the client, the unit is already on the
    /// ground when it strikes.
    /// </summary>
    public Vector3 attackMoveDown = -Vector3.UnitY;

    /// <summary>Duration of the unit's movement to the ground during its strike, in seconds. Only the server of matches between players uses it.</summary>
    public float attackMoveDownTime = 1;

    public float generalAttackMoveForward = 1, generalAttackMoveTime = 1;
    public float pedalWallAttackMoveFoward = 1, pedalWallAttackMoveTime = 1;
    public float closeRangeAttackMoveForward = 1, closeRangeAttackMoveTime = 1;
}
