namespace Kelto;

/// <summary>Special properties of an enemy. An enemy can have several: each value is the position of a bit.</summary>
public enum EnemyTag
{
    Null, BigBlood, NoBlood, FixedFace, HighWarfare, LowWarfare,
}
