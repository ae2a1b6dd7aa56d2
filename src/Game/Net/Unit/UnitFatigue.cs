namespace Kelto;

/// <summary>Units tire, and recover by themselves, sooner in the spa. The server only says when that began.</summary>
public static class UnitFatigue
{
    extension(Tools)
    {
        /// <summary>Brings the fatigue of all units up to date.</summary>
        public static void UpdateFatigue() => UpdateFatigue((List<long>?)null);

        /// <summary>Brings the fatigue of some units up to date; without any, that of all.</summary>
        public static void UpdateFatigue(List<long>? idList)
        {
            var owned = UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict ?? [];
            UpdateFatigue([.. owned.Where(unit => idList is not { Count: > 0 } || idList.Contains(unit.Key)).Select(unit => unit.Value)]);
        }

        /// <summary>How many points a unit could still recover in the spa.</summary>
        public static int GetSpaPoints(Sabrel sabrel) => Math.Max(0, sabrel.Fatigue - FatiguePreset.Instance.GetSpaRestoreLimit());

        /// <summary>How long that takes her where she is now.</summary>
        public static TimeSpan GetSpaRest(Sabrel sabrel)
        {
            if (GetSpaPoints(sabrel) == 0) return TimeSpan.Zero;
            var since = sabrel.IsGmControlFatigue ? GameTimeController.Now : sabrel.FatigueChangeTime;
            var left = since.AddSeconds((double)GetSpaPoints(sabrel) * GetRestoreSpeed(sabrel)) - GameTimeController.Now;
            return left > TimeSpan.Zero ? left : TimeSpan.Zero;
        }

        /// <summary>The seconds in which a unit recovers from one point.</summary>
        public static int GetRestoreSpeed(Sabrel sabrel) => UserNetwork.GetInstance()?.SpaNetwork.IsSpaNow(sabrel.ID) == true
            ? FatiguePreset.Instance.GetSpaRestoreSpeed() : FatiguePreset.Instance.GetGeneralRestoreSpeed();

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
