namespace Kelto;

/// <summary>Peculiarities of a unit; each is a bit in a set.</summary>
public enum EnemyTag
{
    Null, BigBlood, NoBlood, FixedFace, HighWarfare, LowWarfare,
}
