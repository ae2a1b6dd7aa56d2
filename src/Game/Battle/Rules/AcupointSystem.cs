using Kelto.BattleScene;

namespace Kelto;

/// <summary>
/// Rules of the acupoint game: once per turn, the player may strike the acupoints of an enemy without morale. Each acupoint that is hit increases the damage.
/// </summary>
public sealed class AcupointSystem(Fight fight) : IGameSystem
{
    bool isAcupointLaunched;

    /// <summary>True if there is a player who can strike the acupoints.</summary>
    public bool IsAvailable { get; set; }

    /// <summary>Time in which the player can strike acupoints, in seconds.</summary>
    public float duration { get; private set; } = ConstData.ACUPOINT_DURATION;

    /// <summary>Number of additional acupoints that the player may strike.</summary>
    public int addClickCount { get; private set; }

    /// <summary>Added to <see cref="ConstData.ACUPOINT_DAMAGE_POWER"/>, the factor by which each struck acupoint multiplies the damage.</summary>
    public float addDamagePower { get; private set; }

    public void ResetRecordedResult() => (duration, addClickCount, addDamagePower, isAcupointLaunched) = (ConstData.ACUPOINT_DURATION, 0, 0, false);

    public void AddDuration(float seconds) => duration += seconds;

    public void AddClickCount(int count) => addClickCount += count;

    public void AddDamagePwoer(float power) => addDamagePower += power;

    /// <summary>
    /// Returns whether an attack waits until the player has struck the acupoints. In a match between players it never does, because the other player's client
    /// would not know the result.
    /// </summary>
    public bool CheckAcupoint(Character attacker, Character underer)
        => IsAvailable && !fight.IsPVP && !isAcupointLaunched && attacker.Faction != Faction.Monster && underer.UnyongState == UnyongState.Frustration
            && !fight.Rules.HasSealAcupoint(attacker, underer);

    /// <summary>
    /// Increases the damage of the calculated hits by the number of struck acupoints. More than half of the acupoints block the target's skills; all of them
    /// immobilize it.
    /// </summary>
    public void CalculateAcupoint(Character underer, List<DamageAction> hits, int clickedCount, int totalCount)
    {
        isAcupointLaunched = true;
        Give(underer, ConstData.UTILITY_ID_SEALACUPOINT, UtilityCommand.SEALACUPOINT, "封穴");
        var power = MathF.Pow(ConstData.ACUPOINT_DAMAGE_POWER + addDamagePower, clickedCount);
        foreach (var hit in hits)
            if (hit.underer == underer) hit.damage = (int)MathF.Round(power * hit.damage);
        if (clickedCount >= totalCount) Give(underer, ConstData.UTILITY_ID_IMMOBILIZATION, UtilityCommand.IMMOBILIZATION, "定身");
        else if (clickedCount * 2 > totalCount) Give(underer, ConstData.UTILITY_ID_SEALSKILL, UtilityCommand.SEALSKILL, "封技");
    }

    static void Give(Character unit, int id, UtilityCommand command, string name) => unit.AddBuff(new Utility(new UtilityPreset
    {
        ID = id, name = name, note = "點穴系統", utilityCommand = $"{command}", duration = 1, updateTiming = nameof(BuffUpdateTiming.RoundTurn),
    }, 0));
}
