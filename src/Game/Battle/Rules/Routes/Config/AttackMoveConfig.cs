namespace Kelto;

/// <summary>How far the blow of a heavy weapon carries its bearer, and for how long at most.</summary>
public sealed class AttackMoveConfig
{
    public Vector3 attackMoveDown = -Vector3.UnitY;
    public float attackMoveDownTime = 1;
    public float generalAttackMoveForward = 1, generalAttackMoveTime = 1;
    public float pedalWallAttackMoveFoward = 1, pedalWallAttackMoveTime = 1;
    public float closeRangeAttackMoveForward = 1, closeRangeAttackMoveTime = 1;
}
