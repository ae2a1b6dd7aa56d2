namespace Kelto.BattleScene;

/// <summary>The kind of landing position that a computer-controlled unit prefers.</summary>
public enum AIMoveRule
{
    None = 1, NotMove, HighPlace, LowPlace, Central, Edge, Away, Close, GoToMovable, AvoidMovable,
}
