namespace Kelto.BattleScene;

/// <summary>All groups of effects that one status effect passes on.</summary>
public sealed record UtilityTransferTimingEvents(UtilityTransferGroup[] utilityTransferGroups)
{
    public bool IsEmpty => utilityTransferGroups.Length == 0;

    /// <summary>Passes on the groups that belong to these moments. Returns true only if these were all groups and every effect worked.</summary>
    public bool CheckTransfer(Character holder, bool isCounterAttack, ReadOnlySpan<UtilityActiveTiming> timings)
    {
        var arrived = 0;
        foreach (var group in utilityTransferGroups)
            if (timings.Contains(group.transferTiming) && group.Active(holder, isCounterAttack)) arrived++;
        return !IsEmpty && arrived == utilityTransferGroups.Length;
    }
}
