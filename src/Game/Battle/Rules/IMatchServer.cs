namespace Kelto.BattleScene;

/// <summary>
/// The server's part in a match between players. It decides random results, so that both players see the same battle. If it has not decided a result, the client does.
/// </summary>
public interface IMatchServer
{
    /// <summary>Returns the server's decision whether the target counter-attacks in this turn; null if the server has not decided.</summary>
    PVPCounterAttackInfoMessage? TakeCounterAttack();

    /// <summary>Returns the next hit on a unit; null if the server has not decided.</summary>
    DamageTemp? TakeDamage(Character underer);

    /// <summary>Returns the next random number, in percent. If the server has sent none, the result is 100 for both players.</summary>
    float TakeRandom(RandomCalculation type);

    /// <summary>Returns where the next knockback by a skill's effect moves a unit; null if the server has not decided.</summary>
    PVPMoveBack? TakeMoveBack(int battleID);

    /// <summary>Asks the server whether the current unit may use its ultimate. The battle continues when the response arrives.</summary>
    void CheckUseUltimateSkill(int battleID);

    /// <summary>Asks the server whether a unit may take the turn to use its ultimate. The battle continues when the response arrives.</summary>
    void CheckReserveUltimateSkill(int battleID);
}
