using Kelto.MainScene;

namespace Kelto.Tests;

public sealed class QuickBattlePlanTests
{
    /// <summary>Nobody may be worn out before a run; she may be afterwards.</summary>
    [Fact]
    public void TicketsPassesAndFatigueLimitTheRuns()
    {
        var plan = new QuickBattlePlan(tickets: 20, passes: int.MaxValue, teamFatigue: 1000, [400, 0, 0, 0, 0]);
        plan.SetMost();
        Assert.Equal((4, 4000, 16), (plan.Count, plan.TeamFatigue, plan.TicketsLeft));
        Assert.Equal(QuickBattleLimit.Fatigue, plan.Add());
        Assert.Equal((true, false), (plan.IsTooTired(0), plan.IsTooTired(1)));

        Assert.Equal(QuickBattleLimit.Passes, new QuickBattlePlan(1, 1, 1000, [0]).Add());
        Assert.Equal(QuickBattleLimit.Tickets, new QuickBattlePlan(1, 2, 1000, [0]).Add());
        var none = new QuickBattlePlan(0, 5, 3, [1200, 1200, 1200, 1200]);
        none.SetMost();
        none.Remove();
        Assert.Equal((1, false), (none.Count, none.HasTickets));

        // What tires nobody is limited by tickets alone.
        var easy = new QuickBattlePlan(30, int.MaxValue, 3, [999, 999, 999, 999]);
        easy.SetMost();
        Assert.Equal(30, easy.Count);
    }
}
