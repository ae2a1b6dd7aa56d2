namespace Kelto;

/// <summary>The place where a unit speaks.</summary>
public enum TalkLineScene
{
    Null, Main, Dorm, Get, Battle, Stage, Workshop, Spa, Team, Armory, SBStrengthen,
}
