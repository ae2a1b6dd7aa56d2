namespace Kelto.Networking;

/// <summary>The player's six teams. Screens change them directly, and <see cref="SendModifyTeam"/> sends the changes to the server.</summary>
public sealed class TeamNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    const string CurrentTeamKey = "CurrentTeamIndex";
    const int CriticalPercentEach = 20;

    /// <summary>Units and AI strategies of the teams as the server knows them. They are compared with the current teams to find changes.</summary>
    Team[] originalTeamList = [];
    Task sending = Task.CompletedTask;

    public Team[] teamList { get; private set; } = [];

    /// <summary>Teams with changes that were not sent to the server yet.</summary>
    public List<Team> ModifiedTeamList { get; private set; } = [];

    /// <summary>Whether a team has changed since the server last confirmed it.</summary>
    public bool HasChanges
    {
        get
        {
            AddModifiedTeams();
            return ModifiedTeamList.Count > 0;
        }
    }

    public int CurrentTeamIndex
    {
        get => Math.Clamp(Settings.GetInt(CurrentTeamKey), 0, Math.Max(teamList.Length - 1, 0));
        set
        {
            Settings.Set(CurrentTeamKey, value);
            Settings.Flush();
        }
    }

    public Team CurrentTeam => teamList[CurrentTeamIndex];

    public void RecvTeamList(Team[] list)
    {
        teamList = list;
        originalTeamList = Array.ConvertAll(list, Copy);
    }

    /// <summary>Adds all changed teams to <see cref="ModifiedTeamList"/>. A unit that has moved to another slot of its team keeps its AI strategy.</summary>
    public void AddModifiedTeams()
    {
        for (var index = 0; index < teamList.Length; index++)
        {
            var (team, original) = (teamList[index], originalTeamList[index]);
            var oldMembers = original.GetMembers();
            for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++)
            {
                if (team[slot] == oldMembers[slot]) continue;
                team.SetAiStrategy(slot, Math.Max(original.GetAiStrategies(Array.IndexOf(oldMembers, team[slot])), 0));
                AddModifiedTeam(index);
            }
        }
    }

    public void AddModifiedTeam(int index)
    {
        if (!ModifiedTeamList.Contains(teamList[index])) ModifiedTeamList.Add(teamList[index]);
    }

    public void ClearModifyTeam() => ModifiedTeamList.Clear();

    /// <summary>Sends the changed teams to the server. If there are none, no request is sent. After a failure, the next call sends them again.</summary>
    /// <param name="handleError">Error handler. Returns true if it has handled the error. Otherwise, the player sees an error message.</param>
    public Task<bool> SendModifyTeam(Action? action = null, Func<SBErrorCode, bool>? handleError = null) => StartAfterPrevious(ref sending, async () =>
    {
        // The server has sent new teams since these changes were made. Changes to the old teams are lost.
        ModifiedTeamList.RemoveAll(team => !teamList.Contains(team));
        if (ModifiedTeamList.Count == 0)
        {
            action?.Invoke();
            return true;
        }
        // Copy the teams as they are sent. If the player changes them during the request, the next request sends these changes.
        var sentTeams = ModifiedTeamList.ConvertAll(team => (Index: Array.IndexOf(teamList, team), Team: team, Copy: Copy(team)));
        ModifiedTeamList = [];
        var reply = await Request<TeamResponseMessage>("team/modify", new TeamMessage { TeamList = sentTeams.ConvertAll(entry => entry.Team) }, reply =>
        {
            userNetwork.Player.TeamUsedSBs = reply.TeamUsedSBs;
            userNetwork.Player.TeamAiStrategies = reply.TeamAiStrategies;
            foreach (var entry in sentTeams) originalTeamList[entry.Index] = entry.Copy;
            action?.Invoke();
        }, handleError);
        if (reply is null) ModifiedTeamList = [.. sentTeams.Select(entry => entry.Team).Union(ModifiedTeamList)];
        return reply is not null;
    });

    /// <summary>Returns the IDs of the units in all other teams, with 0 for each empty slot.</summary>
    public List<long> GetAllSBIDWithoutSpecificTeam(byte index)
        => [.. teamList.Where((_, other) => other != index).SelectMany(team => team.GetMembers())];

    public List<long> GetAllSBIDWithinAnyTeam() => [.. teamList.SelectMany(team => team.GetMembers())];

    public bool IsElseTeamUsedSB(long sbID, byte index) => GetAllSBIDWithoutSpecificTeam(index).Contains(sbID);

    /// <summary>Returns the exploration value of a team: the sum of its members' exploration values.</summary>
    public int GetTempExploreValue(int index) => teamList[index].GetMembers().Sum(userNetwork.SabrelNetwork.CalculateExploreValue);

    /// <summary>Returns the probability of a great success on an errand, in percent. Each rested unit adds <see cref="CriticalPercentEach"/>.</summary>
    public int GetTempErrandCriticalProbability(int index)
    {
        var units = userNetwork.SabrelNetwork.SabrelDict;
        var maxRestedFatigue = FatiguePreset.Instance.GetPool("RangeFull")?.paraValue[1];
        return CriticalPercentEach * teamList[index].GetMembers().Count(id => units.TryGetValue(id, out var unit) && unit.Fatigue <= maxRestedFatigue);
    }

    /// <summary>Returns the index of the team that is on this errand; -1 if there is none.</summary>
    public int GetErrandTeamIndex(int errandIndex) => Array.FindIndex(teamList, team => team.InErrand == errandIndex);

    static Team Copy(Team team)
    {
        var copy = new Team();
        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++)
        {
            copy[slot] = team[slot];
            copy.SetAiStrategy(slot, team.GetAiStrategies(slot));
        }
        return copy;
    }
}
