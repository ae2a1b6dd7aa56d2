namespace Kelto;

/// <summary>Special properties of an enemy. Each value is the number of a bit.</summary>
public enum EnemyTag
{
    Null, BigBlood, NoBlood, FixedFace, HighWarfare, LowWarfare,
}
