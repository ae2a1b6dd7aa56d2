namespace Kelto;

/// <summary>Kind of battle: a stage (<c>Online</c>), a test battle in the editors (<c>OffLine</c>), or a match between players (<c>PVP</c>).</summary>
public enum BattleEnterMode
{
    Online, OffLine, PVP,
}
