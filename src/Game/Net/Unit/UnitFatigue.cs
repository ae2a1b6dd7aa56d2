namespace Kelto;

/// <summary>
/// Calculates the fatigue of units. Units recover with time, and faster in the spa. The server only sends the fatigue at the last change and its time.
/// </summary>
public static class UnitFatigue
{
    extension(Tools)
    {
        /// <summary>Updates the fatigue of all units.</summary>
        public static void UpdateFatigue() => UpdateFatigue((List<long>?)null);

        /// <summary>Updates the fatigue of the units in the list, or of all units if the list is null or empty.</summary>
        public static void UpdateFatigue(List<long>? idList)
        {
            var owned = UserNetwork.GetInstance()?.SabrelNetwork.SabrelDict ?? [];
            UpdateFatigue([.. owned.Where(unit => idList is not { Count: > 0 } || idList.Contains(unit.Key)).Select(unit => unit.Value)]);
        }

        /// <summary>Returns how many fatigue points a unit can still recover in the spa.</summary>
        public static int GetSpaPoints(Sabrel sabrel) => Math.Max(0, sabrel.Fatigue - FatiguePreset.Instance.GetSpaRestoreLimit());

        /// <summary>Returns how long a unit still needs to recover as far as the spa allows. The time is shorter while the unit is in the spa.</summary>
        public static TimeSpan GetSpaRest(Sabrel sabrel)
        {
            if (GetSpaPoints(sabrel) == 0) return TimeSpan.Zero;
            var startTime = sabrel.IsGmControlFatigue ? GameTimeController.Now : sabrel.FatigueChangeTime;
            var remaining = startTime.AddSeconds((double)GetSpaPoints(sabrel) * GetRestoreSpeed(sabrel)) - GameTimeController.Now;
            return remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
        }

        /// <summary>Returns how long a unit needs to recover one fatigue point, in seconds.</summary>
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
