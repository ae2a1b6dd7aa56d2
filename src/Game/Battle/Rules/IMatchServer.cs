namespace Kelto.BattleScene;

/// <summary>Decides in a match between players what the dice would decide otherwise, so that both see the same. What it leaves open falls to the dice.</summary>
public interface IMatchServer
{
    /// <summary>Whether the attack of this turn is answered.</summary>
    PVPCounterAttackInfoMessage? TakeAnswer();

    /// <summary>The next hit on somebody.</summary>
    DamageTemp? TakeDamage(Character underer);

    /// <summary>In percent; 100 where the server has said nothing, as both players have to see the same.</summary>
    float TakeRandom(RandomCalculation type);

    /// <summary>Where an effect throws somebody.</summary>
    PVPMoveBack? TakeMoveBack(int battleID);
}
