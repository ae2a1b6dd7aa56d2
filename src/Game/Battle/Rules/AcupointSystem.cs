using Kelto.BattleScene;

namespace Kelto;

/// <summary>
/// Rules of the acupoint game. Once per turn, the player may tap weak points (acupoints) on an enemy without morale. Each acupoint that the player hits
/// increases the damage of the attack.
/// </summary>
public sealed class AcupointSystem(Fight fight) : IGameSystem
{
    bool isAcupointLaunched;

    /// <summary>True if attacks can start the acupoint game. False by default.</summary>
    public bool IsAvailable { get; set; }

    /// <summary>Time in which the player can tap the acupoints, in seconds.</summary>
    public float duration { get; private set; } = ConstData.ACUPOINT_DURATION;

    /// <summary>Number of acupoints that status effects remove from the game, in addition to those that are removed at random.</summary>
    public int addClickCount { get; private set; }

    /// <summary>
    /// Added to <see cref="ConstData.ACUPOINT_DAMAGE_POWER"/>. The damage is multiplied by the sum once for each acupoint that the player hits.
    /// </summary>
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
    /// Multiplies the damage of the calculated hits on the target, once for each acupoint that the player has hit. If these are more than half of the
    /// acupoints, the target cannot use its skills. If they are all, the target cannot act.
    /// </summary>
    /// <param name="clickedCount">Number of acupoints that the player has hit.</param>
    /// <param name="totalCount">Number of acupoints that were displayed.</param>
    public void CalculateAcupoint(Character underer, List<DamageAction> hits, int clickedCount, int totalCount)
    {
        isAcupointLaunched = true;
        AddStatusEffect(underer, ConstData.UTILITY_ID_SEALACUPOINT, UtilityCommand.SEALACUPOINT, "封穴");
        var power = MathF.Pow(ConstData.ACUPOINT_DAMAGE_POWER + addDamagePower, clickedCount);
        foreach (var hit in hits)
            if (hit.underer == underer) hit.damage = (int)MathF.Round(power * hit.damage);
        if (clickedCount >= totalCount) AddStatusEffect(underer, ConstData.UTILITY_ID_IMMOBILIZATION, UtilityCommand.IMMOBILIZATION, "定身");
        else if (clickedCount * 2 > totalCount) AddStatusEffect(underer, ConstData.UTILITY_ID_SEALSKILL, UtilityCommand.SEALSKILL, "封技");
    }

    static void AddStatusEffect(Character unit, int id, UtilityCommand command, string name) => unit.AddBuff(new Utility(new UtilityPreset
    {
        ID = id, name = name, note = "點穴系統", utilityCommand = $"{command}", duration = 1, updateTiming = nameof(BuffUpdateTiming.RoundTurn),
    }, 0));
}
