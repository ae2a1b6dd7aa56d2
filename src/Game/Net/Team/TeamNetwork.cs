namespace Kelto.Networking;

/// <summary>The player's six teams. Screens change them as they are; the server hears of what has changed when it is told to.</summary>
public sealed class TeamNetwork(UserNetwork hub) : BaseNetwork(hub)
{
    const string CurrentTeamKey = "CurrentTeamIndex";
    const int CriticalPercentEach = 20;

    /// <summary>What the server knows, in so far as teams are compared: the units and how they behave.</summary>
    Team[] originalTeamList = [];
    Task sending = Task.CompletedTask;

    public Team[] teamList { get; private set; } = [];

    /// <summary>What the server is still to hear.</summary>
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

    /// <summary>Finds the teams that have changed. A unit that only moved within hers still behaves as she did there.</summary>
    public void AddModifiedTeams()
    {
        for (var index = 0; index < teamList.Length; index++)
        {
            var (team, original) = (teamList[index], originalTeamList[index]);
            var before = original.GetMembers();
            for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++)
            {
                if (team[slot] == before[slot]) continue;
                team.SetAiStrategy(slot, Math.Max(original.GetAiStrategies(Array.IndexOf(before, team[slot])), 0));
                AddModifiedTeam(index);
            }
        }
    }

    public void AddModifiedTeam(int index)
    {
        if (!ModifiedTeamList.Contains(teamList[index])) ModifiedTeamList.Add(teamList[index]);
    }

    public void ClearModifyTeam() => ModifiedTeamList.Clear();

    /// <summary>Tells the server of the teams that have changed. Without any it goes on at once. What has not come through is sent the next time.</summary>
    /// <param name="refused">Says whether it has dealt with a failure.</param>
    public Task<bool> SendModifyTeam(Action? action = null, Func<SBErrorCode, bool>? refused = null) => After(ref sending, async () =>
    {
        // What was changed in a team that the server has sent anew since then is gone.
        ModifiedTeamList.RemoveAll(team => !teamList.Contains(team));
        if (ModifiedTeamList.Count == 0)
        {
            action?.Invoke();
            return true;
        }
        // What changes from now on is for the next time.
        var sent = ModifiedTeamList.ConvertAll(team => (Index: Array.IndexOf(teamList, team), Team: team, Copy: Copy(team)));
        ModifiedTeamList = [];
        var reply = await Ask<TeamResponseMessage>("team/modify", new TeamMessage { TeamList = sent.ConvertAll(entry => entry.Team) }, reply =>
        {
            userNetwork.Player.TeamUsedSBs = reply.TeamUsedSBs;
            userNetwork.Player.TeamAiStrategies = reply.TeamAiStrategies;
            foreach (var entry in sent) originalTeamList[entry.Index] = entry.Copy;
            action?.Invoke();
        }, refused);
        if (reply is null) ModifiedTeamList = [.. sent.Select(entry => entry.Team).Union(ModifiedTeamList)];
        return reply is not null;
    });

    /// <summary>The units of all other teams, with 0 for each empty place.</summary>
    public List<long> GetAllSBIDWithoutSpecificTeam(byte index)
        => [.. teamList.Where((_, other) => other != index).SelectMany(team => team.GetMembers())];

    public List<long> GetAllSBIDWithinAnyTeam() => [.. teamList.SelectMany(team => team.GetMembers())];

    public bool IsElseTeamUsedSB(long sbID, byte index) => GetAllSBIDWithoutSpecificTeam(index).Contains(sbID);

    /// <summary>How good a team is at exploring.</summary>
    public int GetTempExploreValue(int index) => teamList[index].GetMembers().Sum(userNetwork.SabrelNetwork.CalculateExploreValue);

    /// <summary>The percentage with which an errand goes better than well: a share for each unit that is rested.</summary>
    public int GetTempErrandCriticalProbability(int index)
    {
        var units = userNetwork.SabrelNetwork.SabrelDict;
        var rested = FatiguePreset.Instance.GetPool("RangeFull")?.paraValue[1];
        return CriticalPercentEach * teamList[index].GetMembers().Count(id => units.TryGetValue(id, out var unit) && unit.Fatigue <= rested);
    }

    /// <summary>The team that is away on an errand; -1 for none.</summary>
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
