namespace Kelto.BattleScene;

/// <summary>
/// The kind of landing position that a computer-controlled unit prefers. With <c>None</c>, it takes a random position. <c>GoToMovable</c> and
/// <c>AvoidMovable</c> are not supported: the unit then finds no position.
/// </summary>
public enum AIMoveRule
{
    None = 1, NotMove, HighPlace, LowPlace, Central, Edge, Away, Close, GoToMovable, AvoidMovable,
}
