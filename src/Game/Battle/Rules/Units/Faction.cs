namespace Kelto;

/// <summary>The side on which a unit fights.</summary>
public enum Faction
{
    Sabrel, Monster, Neutral,
}
