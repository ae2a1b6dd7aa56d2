namespace Referee;

/// <summary>Prints the results for one stage.</summary>
/// <param name="members">IDs of the companions; empty for those that the stage expects.</param>
sealed class Trial(StagePreset stage, int[] members, int times)
{
    readonly AISystem computer = new();
    readonly int level = Company.LevelFor(stage);
    readonly int[] team = members.Length > 0 ? members : Company.Of(stage);
    readonly Dictionary<string, int> faults = [];

    /// <summary>Plays the battles. Returns false if one of them failed or did not end.</summary>
    /// <param name="isComparing">True to compare companions with each other, false to compare the computer with an attentive player.</param>
    public bool Hold(bool isComparing)
    {
        Console.WriteLine($"{stage.name,-14} level {level,3}  {(isComparing ? CompareCompanions() : CompareLeaders())}");
        foreach (var (fault, seed) in faults) Console.WriteLine($"    seed {seed}: {fault}");
        return faults.Count == 0;
    }

    string CompareLeaders()
    {
        return $"computer {Tell(Judge(Company.Plain(team, level), computer.Choose))}   person {Tell(Judge(Company.Equipped(team, level, stage), new Attentive(computer).Choose))}";

        static string Tell((int Won, int Actions, int HealthLeft) verdict)
            => $"won {verdict.Won,3} %  actions {verdict.Actions,3}  HP left {verdict.HealthLeft,3} %";
    }

    /// <summary>Adds each of the other companions to the team, or replaces the last member of a full team.</summary>
    string CompareCompanions()
    {
        var others = team.Length < Team.MAX_MEMBER_COUNT ? team : team[..^1];
        var rates = SabrelPreset.Instance.Datas.Select(static row => row.ID).Except(others)
            .Select(id => (ID: id, Judge(Company.Plain([.. others, id], level), computer.Choose).Won)).OrderBy(static rate => rate.Won).ToList();
        // Statistical error: with a probability of 95 %, the true rate is within this distance.
        var doubt = rates.Max(rate => Math.Ceiling(2 * Math.Sqrt(rate.Won * (100 - rate.Won) / (double)times)));
        return $"from {rates[0].Won} to {rates[^1].Won} %, each ± {doubt}: {string.Join("  ", rates.Select(static rate => $"{SabrelPreset.Instance.DictID[rate.ID].name} {rate.Won}"))}";
    }

    (int Won, int Actions, int HealthLeft) Judge(Sabrel[] units, Action<Fight> choose)
    {
        var court = new Court(stage, units, choose);
        var verdict = court.Judge(times);
        foreach (var (fault, seed) in court.Faults) faults.TryAdd(fault, seed);
        return verdict;
    }
}
