namespace Kelto.BattleScene;

/// <summary>What somebody who is led by the computer looks for when she lands.</summary>
public enum AIMoveRule
{
    None = 1, NotMove, HighPlace, LowPlace, Central, Edge, Away, Close, GoToMovable, AvoidMovable,
}
