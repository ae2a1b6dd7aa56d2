using Kelto.MainScene;

namespace Kelto.Tests;

public sealed class LevelPlanTests
{
    // Each level takes 100, up to the fifth. Small items give 30 for a coin, large ones 250 for ten.
    static LevelPlan Plan(int level = 1, uint exp = 0, int coins = 100)
        => new(level, 5, exp, static reached => (uint)(reached - 1) * 100, [(30, 1), (250, 10)], [20, 9], coins);

    [Theory]
    [InlineData(0, 0, 1, 0u)]
    [InlineData(3, 0, 1, 90u)]
    [InlineData(4, 0, 2, 20u)]
    [InlineData(0, 1, 3, 50u)]
    [InlineData(0, 2, 5, 100u)]
    public void ItemsLeadToALevelAndARest(int small, int large, int level, uint rest)
    {
        var plan = Plan();
        plan.Use(0, small);
        plan.Use(1, large);
        Assert.Equal((level, rest), (plan.Level, plan.ExpWithin));
    }

    [Fact]
    public void NoMoreIsGivenThanSheCanTakeOrThePlayerHas()
    {
        var plan = Plan();
        Assert.Equal((14, 2), (plan.Most(0), plan.Most(1)));
        plan.Use(1, 99);
        Assert.Equal((2, 0), (plan.Used[1], plan.Most(0)));
        Assert.Equal(0, Plan(level: 5).Most(0));

        // What is more than enough by another kind stays until she takes it back, one by one.
        var mixed = Plan();
        mixed.Use(0, 6);
        mixed.Use(1, 1);
        Assert.Equal(6, mixed.Most(0));
        mixed.Use(0, 5);
        Assert.Equal(5, mixed.Used[0]);
        Assert.Equal(20, new LevelPlan(1, 99, 0, static reached => (uint)reached * 1000, [(30, 1)], [20], 0).Most(0));
    }

    [Fact]
    public void SheGetsNothingThatThePlayerCannotPay()
    {
        var plan = Plan(coins: 9);
        Assert.False(plan.CanSend);
        plan.Use(0, 9);
        Assert.True(plan.CanSend);
        plan.Use(0, 10);
        Assert.False(plan.CanSend);
    }
}
