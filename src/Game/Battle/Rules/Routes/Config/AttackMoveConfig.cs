namespace Kelto;

/// <summary>How far the blow of a heavy weapon carries its bearer, and for how long at most.</summary>
public sealed class AttackMoveConfig
{
    /// <summary>For servers of duels alone: here she has come down when the blow falls.</summary>
    public Vector3 attackMoveDown = -Vector3.UnitY;

    /// <inheritdoc cref="attackMoveDown"/>
    public float attackMoveDownTime = 1;

    public float generalAttackMoveForward = 1, generalAttackMoveTime = 1;
    public float pedalWallAttackMoveFoward = 1, pedalWallAttackMoveTime = 1;
    public float closeRangeAttackMoveForward = 1, closeRangeAttackMoveTime = 1;
}
