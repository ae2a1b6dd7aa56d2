namespace Kelto;

public enum BattleEventType { NULL, Terrain }

/// <summary>When the terrain acts on somebody: on coming, on going, on all who stand there after any action, or on who has just acted there.</summary>
public enum BattleEventTiming { Enter, Leave, UnitTurn, RoundTurn }

/// <summary>What a height object does to those who stand on it.</summary>
public sealed class BattleEvent : Component
{
    [Authored] public BattleEventType type;
    [Authored] public BattleEventTiming timing;
    [Authored] public int utilityID;
}
