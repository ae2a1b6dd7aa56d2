namespace Kelto;

/// <summary>One wave of a battle, with its own enemies and possibly its own arena.</summary>
/// <param name="battleId">ID of the wave in the table <c>Battlefield</c>. An ID of 0 marks an unused slot, which counts as finished.</param>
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
