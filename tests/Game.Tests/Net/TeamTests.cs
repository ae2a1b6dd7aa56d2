/*
 * Checks that team changes survive a refused request and a slow one. The reply function records
 * each received team list as text and holds back its second reply until the test has changed a
 * team again. The recorded texts are compared at the end.
 */
using Newtonsoft.Json;

namespace Kelto.Tests;

public class TeamTests
{
    /// <summary>
    /// The server rejects the first request and is slow with the second one, during which the team changes again. It must receive every change.
    /// </summary>
    [Fact]
    public void EveryTeamChangeReachesServer()
    {
        List<string> received = [];
        using var changed = new ManualResetEventSlim();
        using var session = new Session((_, body) =>
        {
            received.Add(string.Join(' ', JsonConvert.DeserializeObject<TeamMessage>(body)!.TeamList
                .Select(team => $"{team.TeamIndex}:{string.Join(',', team.GetMembers())}/{string.Join(',', team.GetAiStrategies())}")));
            // Blocks the server's side, not the test, which goes on and releases it with
            // changed.Set.
            if (received.Count == 2) changed.Wait();
            return received.Count == 1 ? "out of order" : """{"error": 0, "data": {"TeamUsedSBs": [1]}}""";
        });
        var teams = session.User.TeamNetwork;
        teams.RecvTeamList([new Team { Member0 = 1, Member1 = 2, Ai0 = 5, Ai1 = 6 }, new Team { TeamIndex = 1, Member0 = 3, Ai0 = 7 }]);

        // Swap two units, and move one from the other team.
        (teams.teamList[0].Member0, teams.teamList[0].Member1, teams.teamList[0].Member2, teams.teamList[1].Member0) = (2, 1, 3, 0);
        // Units 1 and 2 began with strategies 5 and 6, so after the swap 2,1 must arrive with 6,5.
        // Unit 3 comes from the other team and arrives with 0 instead of its former 7.
        teams.AddModifiedTeams();
        Assert.False(session.Run(() => teams.SendModifyTeam()));
        var sending = teams.SendModifyTeam();
        // Must wait for the request in progress. The removal of Member0 below happens meanwhile
        // and has to appear in the third request.
        var next = teams.SendModifyTeam();
        Assert.False(next.IsCompleted);
        teams.teamList[0].Member0 = 0;
        teams.AddModifiedTeams();
        changed.Set();
        session.Run(() => sending);
        Assert.True(session.Run(() => next));
        teams.AddModifiedTeam(1);
        // The server already knows team 1 as empty, so this call succeeds without a fourth
        // request.
        teams.teamList[1] = new Team { TeamIndex = 1 };
        Assert.True(session.Run(() => teams.SendModifyTeam()));
        Assert.Equal(["0:2,1,3,0,0/6,5,0,0,0 1:0,0,0,0,0/0,0,0,0,0", "0:2,1,3,0,0/6,5,0,0,0 1:0,0,0,0,0/0,0,0,0,0", "0:0,1,3,0,0/0,5,0,0,0 1:0,0,0,0,0/0,0,0,0,0"], received);
    }
}
