namespace Kelto;

/// <summary>What a battle is fought for: a stage, a try in the editors, or a match against another player.</summary>
public enum BattleEnterMode
{
    Online, OffLine, PVP,
}
