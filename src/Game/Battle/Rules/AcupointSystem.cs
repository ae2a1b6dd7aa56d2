using Kelto.BattleScene;

namespace Kelto;

/// <summary>Lets the player strike the acupoints of a foe who has lost heart.</summary>
[Unbuilt]
public sealed class AcupointSystem(Fight fight) : IGameSystem
{
    /// <summary>The seconds that the player has.</summary>
    public float duration { get; private set; } = 5;

    public int addClickCount { get; private set; }

    public float addDamagePower { get; private set; }

    public void ResetRecordedResult() => (duration, addClickCount, addDamagePower) = (5, 0, 0);

    public void AddDuration(float seconds) => duration += seconds;

    public void AddClickCount(int count) => addClickCount += count;

    public void AddDamagePwoer(float power) => addDamagePower += power;

    public bool CheckAcupoint(Character attacker, Character underer)
        => attacker.Faction != Faction.Monster && underer.UnyongState == UnyongState.Frustration && !fight.Rules.HasSealAcupoint(attacker, underer);
}
