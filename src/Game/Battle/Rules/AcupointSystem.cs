using Kelto.BattleScene;

namespace Kelto;

/// <summary>
/// Rules of the acupoint minigame. Once per turn, the player may tap weak points (acupoints) on an enemy that has no morale left. Each point that the player
/// taps increases the damage of the attack.
/// </summary>
public sealed class AcupointSystem(Fight fight) : IGameSystem
{
    bool isAcupointLaunched;

    /// <summary>True if the player may tap weak points (acupoints) of enemies before some attacks. False by default.</summary>
    public bool IsAvailable { get; set; }

    /// <summary>Time in which the player can tap the weak points (acupoints) of an enemy, in seconds.</summary>
    public float duration { get; private set; } = ConstData.ACUPOINT_DURATION;

    /// <summary>Number of weak points (acupoints) that status effects remove from the minigame, so that fewer are displayed.</summary>
    public int addClickCount { get; private set; }

    /// <summary>
    /// Increase of the damage by status effects. For each acupoint that the player taps, the damage is multiplied by
    /// <see cref="ConstData.ACUPOINT_DAMAGE_POWER"/> plus this number.
    /// </summary>
    public float addDamagePower { get; private set; }

    public void ResetRecordedResult() => (duration, addClickCount, addDamagePower, isAcupointLaunched) = (ConstData.ACUPOINT_DURATION, 0, 0, false);

    public void AddDuration(float seconds) => duration += seconds;

    public void AddClickCount(int count) => addClickCount += count;

    public void AddDamagePwoer(float power) => addDamagePower += power;

    /// <summary>
    /// Returns whether the player may tap weak points of the target before this attack. The result is always false in a match between players, because the
    /// other player's client would not know which points were tapped.
    /// </summary>
    public bool CheckAcupoint(Character attacker, Character underer)
        => IsAvailable && !fight.IsPVP && !isAcupointLaunched && attacker.Faction != Faction.Monster && underer.UnyongState == UnyongState.Frustration
            && !fight.Rules.HasSealAcupoint(attacker, underer);

    /// <summary>
    /// Applies the result of the acupoint minigame. The damage on the target is multiplied once for each point that the player has tapped. After more than half
    /// of the points, the target cannot use its skills. After all points, it cannot act.
    /// </summary>
    /// <param name="clickedCount">Number of points that the player has tapped.</param>
    /// <param name="totalCount">Number of points that the player had to tap.</param>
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
