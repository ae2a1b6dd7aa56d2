namespace Kelto.Networking;

/// <summary>One of the battles at a point of a stage.</summary>
public class Battle(int BattleID)
{
    public int BattleID = BattleID;
    public bool isFinished;
}
