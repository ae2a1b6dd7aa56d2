namespace Kelto;

/// <summary>One part of a battle, with foes and perhaps an arena of its own.</summary>
/// <param name="battleId">Its row among the battlefields; 0 is an empty place.</param>
public sealed class BattleWave(int battleId)
{
    bool _isFinished;

    public int BattleID { get; } = battleId;

    public bool isFinished
    {
        get => BattleID == 0 || _isFinished;
        set => _isFinished = value;
    }
}
