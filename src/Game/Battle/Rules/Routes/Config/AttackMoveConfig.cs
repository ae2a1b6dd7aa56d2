namespace Kelto;

/// <summary>
/// Distance that a unit with a heavy weapon moves forward during its strike, in world units, and the maximum duration of this movement, in seconds.
/// </summary>
public sealed class AttackMoveConfig
{
    /// <summary>
    /// Offset by which the unit moves down during its strike. Only used by match servers: in the client, the unit is already on the ground when it strikes.
    /// </summary>
    public Vector3 attackMoveDown = -Vector3.UnitY;

    /// <summary>Duration of the movement down, in seconds. Only used by match servers.</summary>
    public float attackMoveDownTime = 1;

    public float generalAttackMoveForward = 1, generalAttackMoveTime = 1;
    public float pedalWallAttackMoveFoward = 1, pedalWallAttackMoveTime = 1;
    public float closeRangeAttackMoveForward = 1, closeRangeAttackMoveTime = 1;
}
