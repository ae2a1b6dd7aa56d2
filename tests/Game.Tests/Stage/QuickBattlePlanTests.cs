using Kelto.MainScene;

namespace Kelto.Tests;

public sealed class QuickBattlePlanTests
{
    /// <summary>A member may be exhausted after a run, but not before it.</summary>
    [Fact]
    public void TicketsPassesAndFatigueLimitTheRuns()
    {
        var plan = new QuickBattlePlan(tickets: 20, passes: int.MaxValue, teamFatigue: 1000, [400, 0, 0, 0, 0]);
        plan.SetMax();
        Assert.Equal((4, 4000, 16), (plan.Count, plan.TeamFatigue, plan.TicketsLeft));
        Assert.Equal(QuickBattleLimit.Fatigue, plan.Add());
        Assert.Equal((true, false), (plan.IsTooTired(0), plan.IsTooTired(1)));

        Assert.Equal(QuickBattleLimit.Passes, new QuickBattlePlan(1, 1, 1000, [0]).Add());
        Assert.Equal(QuickBattleLimit.Tickets, new QuickBattlePlan(1, 2, 1000, [0]).Add());
        var none = new QuickBattlePlan(0, 5, 3, [1200, 1200, 1200, 1200]);
        none.SetMax();
        none.Remove();
        Assert.Equal((1, false), (none.Count, none.HasTickets));

        // If a run causes no fatigue, only the number of tickets limits the runs.
        var easy = new QuickBattlePlan(30, int.MaxValue, 3, [999, 999, 999, 999]);
        easy.SetMax();
        Assert.Equal(30, easy.Count);
    }
}
