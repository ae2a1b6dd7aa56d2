namespace Kelto;

/// <summary>How great a foe is.</summary>
public enum EnemyLevelType
{
    Null, Mob, Elite, Boss,
}
