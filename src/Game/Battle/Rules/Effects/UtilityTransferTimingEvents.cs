namespace Kelto.BattleScene;

/// <summary>All that one effect passes on.</summary>
public sealed record UtilityTransferTimingEvents(UtilityTransferGroup[] utilityTransferGroups)
{
    public bool IsEmpty => utilityTransferGroups.Length == 0;

    /// <summary>Passes on what these moments are for. True where that was everything and all of it arrived.</summary>
    public bool CheckTransfer(Character holder, bool isCounterAttack, ReadOnlySpan<UtilityActiveTiming> timings)
    {
        var arrived = 0;
        foreach (var group in utilityTransferGroups)
            if (timings.Contains(group.transferTiming) && group.Active(holder, isCounterAttack)) arrived++;
        return !IsEmpty && arrived == utilityTransferGroups.Length;
    }
}
