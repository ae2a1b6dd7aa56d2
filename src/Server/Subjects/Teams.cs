/*
 * Overwrites the teams named in a request and answers with the player's team data. The outer
 * method notes the members of the account's teams, and its overload checks and fills one team per
 * entry. Only then is the result judged as a whole, so a unit can move between two teams in one
 * request.
 */
namespace Server;

/// <summary>Answers requests about teams.</summary>
static class Teams
{
    public static void Register(Operations all) => all.Add<TeamMessage>("team/modify", ChangeTeams);

    static TeamResponseMessage ChangeTeams(Account account, TeamMessage request)
    {
        var previousMembers = account.Teams.ConvertAll(static team => team.GetMembers());
        foreach (var wanted in request.TeamList) ChangeTeams(account, account.Team(wanted.TeamIndex), wanted);
        // Keeps only newly added units; 0 is an empty slot. If teams [1, 2] and [3, 0] become [1,
        // 2] and [3, 1], unit 1 is new in the second team, counts twice and is rejected.
        var added = account.Teams.Zip(previousMembers).SelectMany(static team => team.First.GetMembers().Except(team.Second)).Where(static id => id != 0);
        if (added.Any(id => account.Teams.Count(team => team.GetMembers().Contains(id)) > 1)) throw new Rejection(Sabrel_In_MutiTeam);
        account.UpdateTeamLists();
        return new TeamResponseMessage { TeamUsedSBs = account.Player.TeamUsedSBs, TeamAiStrategies = account.Player.TeamAiStrategies };
    }

    static void ChangeTeams(Account account, Team team, Team wanted)
    {
        var members = wanted.GetMembers();
        // SequenceEqual compares the order too, so a team on an errand can't even swap slots, but
        // its strategies and skills can still change.
        if (team.InErrand != 0 && !members.SequenceEqual(team.GetMembers())) throw new Rejection(Team_Is_Lock);
        var kinds = members.Where(id => id != 0).Select(id => account.Unit(id).PresetID).ToList();
        if (kinds.Distinct().Count() < kinds.Count) throw new Rejection(Has_Same_Type_Sabrel);
        if (wanted.GetAiStrategies().Any(strategy => !Enum.IsDefined((AiStrategy)strategy))) throw new Rejection(Parameter_Error);
        if (wanted.CheerUpSkillIDs.Any(skill => skill != 0 && account.Player.CheerUpSkillList?.Contains((short)skill) != true))
            throw new Rejection(Parameter_Error);

        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++)
        {
            team[slot] = members[slot];
            team.SetAiStrategy(slot, wanted.GetAiStrategies(slot));
        }
        (team.CheerUpSkill1, team.CheerUpSkill2) = (wanted.CheerUpSkill1, wanted.CheerUpSkill2);
    }
}
