namespace Kelto;

/// <summary>Units tire, and recover by themselves, sooner in the spa. The server only says when that began.</summary>
public static partial class Tools
{
    /// <summary>Brings the fatigue of some units up to date; without any, that of all.</summary>
    public static void UpdateFatigue(List<long>? idList)
    {
        var owned = UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict ?? [];
        UpdateFatigue([.. owned.Where(unit => idList is not { Count: > 0 } || idList.Contains(unit.Key)).Select(unit => unit.Value)]);
    }

    public static void UpdateFatigue(List<Sabrel> sabrelList)
    {
        var table = FatiguePreset.Instance;
        var inSpa = UserNetwork.GetInstance()?.SpaNetwork.GetSpaSBIDList() ?? [];
        foreach (var sabrel in sabrelList)
            if (inSpa.Contains(sabrel.ID)) sabrel.Recover(GameTimeController.Now, table.GetSpaRestoreSpeed(), table.GetSpaRestoreLimit());
            else sabrel.Recover(GameTimeController.Now, table.GetGeneralRestoreSpeed(), table.GetGeneralRestoreLimit());
    }

    /// <summary>By how much fatigue changes what a unit can do in a battle.</summary>
    public static float GetFatigueAddition(int fatigue)
    {
        var table = FatiguePreset.Instance;
        if (table.CheckFatigureRange(fatigue, "RangeFull")) return 1 + Share("FullStateValue");
        if (table.CheckFatigureRange(fatigue, "RangeGood")) return 1 + Share("GoodStateValue");
        if (table.CheckFatigureRange(fatigue, "RangeFatigue")) return 1 - Share("FatigueStateValue");
        if (table.CheckFatigureRange(fatigue, "RangeOverwork")) return 1 - Share("OverworkStateValue");
        return 1;

        float Share(string paraName) => table.GetPool(paraName)!.paraValue[0] / 100f;
    }
}
