namespace Referee;

/// <summary>Prints the results for one stage.</summary>
/// <param name="members">IDs of the companions in the team. If the list is empty, the team has the companions that a player usually owns at this stage.</param>
sealed class StageReport(StagePreset stage, int[] members, int times)
{
    readonly AISystem ai = new();
    readonly int level = TeamBuilder.GetLevel(stage);
    readonly int[] team = members.Length > 0 ? members : TeamBuilder.GetMembers(stage);
    readonly Dictionary<string, int> errors = [];

    /// <summary>Plays the battles. Returns false if one of them failed or did not end.</summary>
    /// <param name="isComparing">
    /// True to compare companions with each other; false to compare the automatic battle mode with a simulated attentive player.
    /// </param>
    public bool Report(bool isComparing)
    {
        Console.WriteLine($"{stage.name,-14} level {level,3}  {(isComparing ? CompareCompanions() : CompareLeaders())}");
        foreach (var (message, seed) in errors) Console.WriteLine($"    seed {seed}: {message}");
        return errors.Count == 0;
    }

    string CompareLeaders()
    {
        return $"computer {Format(Play(TeamBuilder.CreateBasic(team, level), ai.SelectAction))}   person {Format(Play(TeamBuilder.CreateEquipped(team, level, stage), new AttentivePlayer(ai).Choose))}";

        static string Format((int Won, int Actions, int HealthLeft) result)
            => $"won {result.Won,3} %  actions {result.Actions,3}  HP left {result.HealthLeft,3} %";
    }

    /// <summary>Compares the other companions. Each of them in turn joins the team, or replaces its last member if the team is full.</summary>
    string CompareCompanions()
    {
        var otherMembers = team.Length < Team.MAX_MEMBER_COUNT ? team : team[..^1];
        var rates = SabrelPreset.Instance.Datas.Select(static row => row.ID).Except(otherMembers)
            .Select(id => (ID: id, Play(TeamBuilder.CreateBasic([.. otherMembers, id], level), ai.SelectAction).Won)).OrderBy(static rate => rate.Won).ToList();
        // Statistical error: with a probability of 95 %, the true rate is within this distance.
        var error = rates.Max(rate => Math.Ceiling(2 * Math.Sqrt(rate.Won * (100 - rate.Won) / (double)times)));
        return $"from {rates[0].Won} to {rates[^1].Won} %, each ± {error}: {string.Join("  ", rates.Select(static rate => $"{SabrelPreset.Instance.DictID[rate.ID].name} {rate.Won}"))}";
    }

    (int Won, int Actions, int HealthLeft) Play(Sabrel[] units, Action<Fight> choose)
    {
        var simulation = new StageSimulation(stage, units, choose);
        var result = simulation.Run(times);
        foreach (var (message, seed) in simulation.Errors) errors.TryAdd(message, seed);
        return result;
    }
}
