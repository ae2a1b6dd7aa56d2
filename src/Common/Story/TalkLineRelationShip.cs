namespace Kelto;

/// <summary>How close the unit and the player are.</summary>
public enum TalkLineRelationShip
{
    General, Strange, Normal, Good, Marry,
}
