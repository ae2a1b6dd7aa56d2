using Kelto.BattleScene;

namespace Kelto;

/// <summary>Lets the player strike the acupoints of a foe who has lost heart, once a turn. How many she hits decides how hard the attack is.</summary>
public sealed class AcupointSystem(Fight fight) : IGameSystem
{
    bool isAcupointLaunched;

    /// <summary>The player is there to play.</summary>
    public bool IsAvailable { get; set; }

    /// <summary>The seconds that she has.</summary>
    public float duration { get; private set; } = ConstData.ACUPOINT_DURATION;

    /// <summary>How many points more she may strike.</summary>
    public int addClickCount { get; private set; }

    /// <summary>How much more each of them counts.</summary>
    public float addDamagePower { get; private set; }

    public void ResetRecordedResult() => (duration, addClickCount, addDamagePower, isAcupointLaunched) = (ConstData.ACUPOINT_DURATION, 0, 0, false);

    public void AddDuration(float seconds) => duration += seconds;

    public void AddClickCount(int count) => addClickCount += count;

    public void AddDamagePwoer(float power) => addDamagePower += power;

    /// <summary>Returns whether an attack waits for the player to strike acupoints. In a match it never does, because the other player's client would not know the result.</summary>
    public bool CheckAcupoint(Character attacker, Character underer)
        => IsAvailable && !fight.IsPVP && !isAcupointLaunched && attacker.Faction != Faction.Monster && underer.UnyongState == UnyongState.Frustration
            && !fight.Rules.HasSealAcupoint(attacker, underer);

    /// <summary>Lets the points that were struck count for hits that have yet to fall. Many of them seal the target's skills, all of them hold her fast.</summary>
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
