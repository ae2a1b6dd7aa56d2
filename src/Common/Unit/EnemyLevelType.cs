namespace Kelto;

/// <summary>Rank of an enemy.</summary>
public enum EnemyLevelType
{
    Null, Mob, Elite, Boss,
}
