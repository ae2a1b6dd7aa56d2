namespace Server;

/// <summary>Answers requests about errands, which occupy a team for some time and give rewards.</summary>
static class Errands
{
    public static void Register(Operations all) => all
        .Add("errand/geterranddata", own => own.Errands.Values.Select(errand => WithRemainingTime(own, errand)).ToArray())
        .Add<ErrandExecuteRequest>("errand/starterrand", Start)
        .Add<long>("errand/errandcancel", Cancel)
        .Add<long>("errand/errandcomplete", Complete)
        .Add<long>("errand/errandcompleteforce", Complete);

    static ErrandDataMessage Start(Account own, ErrandExecuteRequest request)
    {
        var row = own.Row<ErrandPreset>(request.presetID, Errand_NoExist);
        var team = own.Team(request.teamIndex);
        var members = own.Members(team.GetMembers()).ToList();
        if (own.Errands.Values.Any(errand => errand.ErrandID == row.ID)) throw new Rejection(Errand_Exist);
        if (own.Errands.Count >= own.Player.ErrandSlotNumber || team.InErrand != 0 || members.Count == 0
            || row.Requirement != 0 && !own.IsCleared(row.Requirement)
            || !row.ErrandLimit.All(limit => members.Exists(unit => unit.Level >= limit[^1])))
            throw new Rejection(Errand_Cannot_Start);
        if (members.Exists(unit => own.Errands.Values.Any(errand => errand.SBIDs.Contains(unit.ID))))
            throw new Rejection(Character_In_Errand_Cannot_Be_Edit);

        var errand = new Errand
        {
            ID = own.NewID(), ErrandID = row.ID, GenerateTime = own.Now, EndTime = own.Now.AddSeconds(row.NeedTime),
            TimeSecound = row.NeedTime,
            IsStartErrand = true, SBIDs = members.ConvertAll(unit => unit.ID),
        };
        own.Errands.Add(errand.ID, errand);
        team.InErrand = row.ID;
        return new ErrandDataMessage { Errand = WithRemainingTime(own, errand), Team = team };
    }

    static object Cancel(Account own, long id)
    {
        var (errand, team) = End(own, id);
        return new ResponseWithoutChanges(new ErrandDataMessage { Errand = errand, Team = team });
    }

    /// <summary>Finishes an errand and gives its rewards. Requests to finish an errand early are rejected, because no item is sold for that.</summary>
    static ErrandFinishResponse Complete(Account own, long id)
    {
        var (errand, team) = End(own, id);
        if (errand.TimeSpan > TimeSpan.Zero) throw new Rejection(Errand_NotComplete);
        var row = own.Row<ErrandPreset>(errand.ErrandID);
        var members = errand.SBIDs.Where(own.Units.ContainsKey).Select(unit => own.UpdateFatigue(own.Units[unit])).ToList();

        // Each rested unit raises the probability of a great success.
        var mostRested = own.Tables.All<FatiguePreset>().First(range => range.paraName == "RangeFull").paraValue[1];
        var rested = members.Count(unit => unit.Fatigue <= mostRested);
        var isGreat = Dice.Roll(Math.Max(Rule(own, "CriticalBaseProb"), 20 * rested));
        var drops = Enumerable.Range(0, isGreat ? 2 : 1).SelectMany(_ => own.DrawItems(row.DropList)).ToList();
        own.Give(drops);
        foreach (var unit in members)
        {
            own.GiveExp(unit, row.Exp);
            own.AddFatigue(unit, Rule(own, "FatiguePerHour") * row.NeedTime / 3600);
        }
        own.Count(QuestCompleteType.Errand_Count);
        if (isGreat) own.Count(QuestCompleteType.Errand_CriticalCount);
        return new ErrandFinishResponse
        {
            Errand = errand, Team = team, critical = isGreat, Exp = (uint)row.Exp,
            nowLevel = [.. Places(team, unit => unit.Level)], nowExpRatio = [.. Places(team, unit => own.ExpRatio(unit))],
            dropsPresetID = drops.ConvertAll(drop => drop.spoilID), quantity = drops.ConvertAll(drop => drop.quantity),
        };

        IEnumerable<T> Places<T>(Team of, Func<Sabrel, T> value) where T : struct
            => of.GetMembers().Select(unit => own.Units.TryGetValue(unit, out var found) ? value(found) : default);
    }

    static (Errand Errand, Team Team) End(Account own, long id)
    {
        if (!own.Errands.Remove(id, out var errand)) throw new Rejection(Errand_NoExist);
        var team = own.Teams.Find(team => team.InErrand == errand.ErrandID) ?? throw new Rejection(Errand_NoExist);
        team.InErrand = 0;
        return (WithRemainingTime(own, errand), team);
    }

    static Errand WithRemainingTime(Account own, Errand errand)
    {
        errand.TimeSpan = errand.EndTime > own.Now ? errand.EndTime - own.Now : TimeSpan.Zero;
        return errand;
    }

    static int Rule(Account own, string name) => own.Tables.All<ErrandParaPreset>().First(row => row.paraName == name).paraValue[0];
}
