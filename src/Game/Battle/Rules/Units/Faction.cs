namespace Kelto;

/// <summary>On whose side somebody fights.</summary>
public enum Faction
{
    Sabrel, Monster, Neutral,
}
