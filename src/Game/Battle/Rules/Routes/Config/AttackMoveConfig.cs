namespace Kelto;

/// <summary>Distance that a unit with a heavy weapon moves forward during its strike, and the maximum duration of this movement.</summary>
public sealed class AttackMoveConfig
{
    /// <summary>Only used by match servers. In the client, the unit is already on the ground when it strikes.</summary>
    public Vector3 attackMoveDown = -Vector3.UnitY;

    /// <inheritdoc cref="attackMoveDown"/>
    public float attackMoveDownTime = 1;

    public float generalAttackMoveForward = 1, generalAttackMoveTime = 1;
    public float pedalWallAttackMoveFoward = 1, pedalWallAttackMoveTime = 1;
    public float closeRangeAttackMoveForward = 1, closeRangeAttackMoveTime = 1;
}
