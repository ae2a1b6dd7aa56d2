namespace Kelto.BattleScene;

/// <summary>
/// The effects that one status effect casts on further units, in groups. Each group has its own targets and is cast at its own moment, for example after a hit.
/// </summary>
public sealed record UtilityTransferTimingEvents(UtilityTransferGroup[] utilityTransferGroups)
{
    public bool IsEmpty => utilityTransferGroups.Length == 0;

    /// <summary>
    /// Casts the groups of effects that belong to these moments. Returns true only if all groups were cast and every effect has reached all its targets.
    /// </summary>
    public bool CheckTransfer(Character holder, bool isCounterAttack, ReadOnlySpan<UtilityActiveTiming> timings)
    {
        var arrived = 0;
        foreach (var group in utilityTransferGroups)
            if (timings.Contains(group.transferTiming) && group.Active(holder, isCounterAttack)) arrived++;
        return !IsEmpty && arrived == utilityTransferGroups.Length;
    }
}
