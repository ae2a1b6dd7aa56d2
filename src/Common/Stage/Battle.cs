namespace Kelto.Networking;

/// <summary>A battle at an exploration point.</summary>
public class Battle(int BattleID)
{
    public int BattleID = BattleID;
    public bool isFinished;
}
