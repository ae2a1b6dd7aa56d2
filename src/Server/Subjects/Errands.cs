/*
 * Sends teams on timed errands and pays out when they return. Start stores an Errand under a new
 * ID and writes the ID of its preset into the team's InErrand. Cancel and Complete both go through
 * End, which removes the errand and finds the team by that preset ID. This works because Start
 * refuses a second errand with the same preset. The remaining time is not kept up to date in
 * between, so WithRemainingTime refreshes it before an errand is returned.
 */
namespace Server;

/// <summary>Answers requests about errands, which occupy a team for some time and give rewards.</summary>
static class Errands
{
    public static void Register(Operations all) => all
        .Add("errand/geterranddata", account => account.Errands.Values.Select(errand => WithRemainingTime(account, errand)).ToArray())
        .Add<ErrandExecuteRequest>("errand/starterrand", Start)
        .Add<long>("errand/errandcancel", Cancel)
        .Add<long>("errand/errandcomplete", Complete)
        .Add<long>("errand/errandcompleteforce", Complete);

    static ErrandDataMessage Start(Account account, ErrandExecuteRequest request)
    {
        var row = account.Row<ErrandPreset>(request.presetID, Errand_NoExist);
        var team = account.Team(request.teamIndex);
        var members = account.Members(team.GetMembers()).ToList();
        if (account.Errands.Values.Any(errand => errand.ErrandID == row.ID)) throw new Rejection(Errand_Exist);
        // Requirement 0 means that nothing has to be cleared first. Each level limit needs just
        // one member who reaches its last value, so a single unit of level 30 meets limits of 10
        // and 30 together.
        if (account.Errands.Count >= account.Player.ErrandSlotNumber || team.InErrand != 0 || members.Count == 0
            || row.Requirement != 0 && !account.IsCleared(row.Requirement)
            || !row.ErrandLimit.All(limit => members.Exists(unit => unit.Level >= limit[^1])))
            throw new Rejection(Errand_Cannot_Start);
        // Compares units rather than teams, which stops a unit that is already away with another
        // team.
        if (members.Exists(unit => account.Errands.Values.Any(errand => errand.SBIDs.Contains(unit.ID))))
            throw new Rejection(Character_In_Errand_Cannot_Be_Edit);

        // The members' IDs are recorded at the start, and Complete rewards these units, whoever is
        // in the team by then.
        var errand = new Errand
        {
            ID = account.NewID(), ErrandID = row.ID, GenerateTime = account.Now, EndTime = account.Now.AddSeconds(row.NeedTime),
            TimeSecound = row.NeedTime,
            IsStartErrand = true, SBIDs = members.ConvertAll(unit => unit.ID),
        };
        account.Errands.Add(errand.ID, errand);
        // Holds the preset's ID, not errand.ID, because End searches the teams for the preset.
        team.InErrand = row.ID;
        return new ErrandDataMessage { Errand = WithRemainingTime(account, errand), Team = team };
    }

    /// <summary>
    /// Ends the errand without rewards, experience or fatigue, however much time has passed.
    /// </summary>
    static object Cancel(Account account, long id)
    {
        var (errand, team) = End(account, id);
        return new ResponseWithoutChanges(new ErrandDataMessage { Errand = errand, Team = team });
    }

    /// <summary>Finishes an errand and gives its rewards. Requests to finish an errand early are rejected, because no item is sold for that.</summary>
    static ErrandFinishResponse Complete(Account account, long id)
    {
        var (errand, team) = End(account, id);
        if (errand.TimeSpan > TimeSpan.Zero) throw new Rejection(Errand_NotComplete);
        var row = account.Row<ErrandPreset>(errand.ErrandID);
        // Units that the player no longer has are skipped. ToList runs the fatigue updates now and
        // only once, so the count of rested units below uses current values.
        var members = errand.SBIDs.Where(account.Units.ContainsKey).Select(unit => account.UpdateFatigue(account.Units[unit])).ToList();

        // Each rested unit raises the probability of a great success.
        var mostRested = account.Tables.All<FatiguePreset>().First(range => range.paraName == "RangeFull").paraValue[1];
        var rested = members.Count(unit => unit.Fatigue <= mostRested);
        // The larger value counts, not the sum: with a base of 10, three rested units give 60, and
        // with no rested unit the base of 10 remains.
        var isGreat = Dice.Roll(Math.Max(GetParameter(account, "CriticalBaseProb"), 20 * rested));
        // A great success draws twice from the drop list. The experience stays the same.
        var drops = Enumerable.Range(0, isGreat ? 2 : 1).SelectMany(_ => account.DrawItems(row.DropList)).ToList();
        account.Give(drops);
        foreach (var unit in members)
        {
            account.GiveExp(unit, row.Exp);
            // Added after the roll, so the strain of this errand does not lower its own chance.
            // Multiplying first keeps part hours: 10 per hour for 5400 seconds gives 54000 / 3600
            // = 15.
            account.AddFatigue(unit, GetParameter(account, "FatiguePerHour") * row.NeedTime / 3600);
        }
        account.Count(QuestCompleteType.Errand_Count);
        if (isGreat) account.Count(QuestCompleteType.Errand_CriticalCount);
        return new ErrandFinishResponse
        {
            Errand = errand, Team = team, critical = isGreat, Exp = (uint)row.Exp,
            nowLevel = [.. ForEachSlot(team, unit => unit.Level)], nowExpRatio = [.. ForEachSlot(team, unit => account.ExpRatio(unit))],
            dropsPresetID = drops.ConvertAll(drop => drop.spoilID), quantity = drops.ConvertAll(drop => drop.quantity),
        };

        // Keeps one entry per team slot, with 0 where no unit is found, so that the positions in
        // the reply match the team's slots.
        IEnumerable<T> ForEachSlot<T>(Team sourceTeam, Func<Sabrel, T> value) where T : struct
            => sourceTeam.GetMembers().Select(unit => account.Units.TryGetValue(unit, out var found) ? value(found) : default);
    }

    static (Errand Errand, Team Team) End(Account account, long id)
    {
        if (!account.Errands.Remove(id, out var errand)) throw new Rejection(Errand_NoExist);
        var team = account.Teams.Find(team => team.InErrand == errand.ErrandID) ?? throw new Rejection(Errand_NoExist);
        team.InErrand = 0;
        return (WithRemainingTime(account, errand), team);
    }

    /// <summary>
    /// Writes into the stored errand and returns the same object. With an end at 12:00, the result
    /// is 15 minutes at 11:45 and zero from 12:00 on.
    /// </summary>
    static Errand WithRemainingTime(Account account, Errand errand)
    {
        errand.TimeSpan = errand.EndTime > account.Now ? errand.EndTime - account.Now : TimeSpan.Zero;
        return errand;
    }

    static int GetParameter(Account account, string name) => account.Tables.All<ErrandParaPreset>().First(row => row.paraName == name).paraValue[0];
}
