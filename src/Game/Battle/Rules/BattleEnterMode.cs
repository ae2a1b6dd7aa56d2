namespace Kelto;

/// <summary>Kind of battle: a stage, a test battle in the editors, or a match between players.</summary>
public enum BattleEnterMode
{
    Online, OffLine, PVP,
}
