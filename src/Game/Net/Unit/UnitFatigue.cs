namespace Kelto;

/// <summary>Units tire, and recover by themselves, sooner in the spa. The server only says when that began.</summary>
public static class UnitFatigue
{
    extension(Tools)
    {
        /// <summary>Brings the fatigue of some units up to date; without any, that of all.</summary>
        public static void UpdateFatigue(List<long>? idList)
        {
            var owned = UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict ?? [];
            UpdateFatigue([.. owned.Where(unit => idList is not { Count: > 0 } || idList.Contains(unit.Key)).Select(unit => unit.Value)]);
        }

        /// <summary>How long a unit still has to rest in the spa.</summary>
        public static TimeSpan GetSpaRest(Sabrel sabrel)
        {
            var table = FatiguePreset.Instance;
            var left = sabrel.FatigueChangeTime.AddSeconds((double)(sabrel.Fatigue - table.GetSpaRestoreLimit()) * table.GetSpaRestoreSpeed()) - GameTimeController.Now;
            return left > TimeSpan.Zero && sabrel.Fatigue > table.GetSpaRestoreLimit() ? left : TimeSpan.Zero;
        }

        public static void UpdateFatigue(List<Sabrel> sabrelList)
        {
            var table = FatiguePreset.Instance;
            var inSpa = UserNetwork.GetInstance()?.SpaNetwork.GetSpaSBIDList() ?? [];
            foreach (var sabrel in sabrelList)
                if (inSpa.Contains(sabrel.ID)) sabrel.Recover(GameTimeController.Now, table.GetSpaRestoreSpeed(), table.GetSpaRestoreLimit());
                else sabrel.Recover(GameTimeController.Now, table.GetGeneralRestoreSpeed(), table.GetGeneralRestoreLimit());
        }
    }
}
