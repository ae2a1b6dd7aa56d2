using Kelto.MainScene;

namespace Kelto.Tests;

public sealed class LevelPlanTests
{
    // Each level requires 100 experience, and 5 is the maximum level. Small items give 30 experience for 1 coin, large items 250 for 10 coins.
    static LevelPlan Plan(int level = 1, uint exp = 0, int coins = 100)
        => new(level, 5, exp, static reached => (uint)(reached - 1) * 100, [(30, 1), (250, 10)], [20, 9], coins);

    [Theory]
    [InlineData(0, 0, 1, 0u)]
    [InlineData(3, 0, 1, 90u)]
    [InlineData(4, 0, 2, 20u)]
    [InlineData(0, 1, 3, 50u)]
    [InlineData(0, 2, 5, 100u)]
    public void SelectedItemsDetermineLevelAndRemainingExp(int small, int large, int level, uint remainingExp)
    {
        var plan = Plan();
        plan.Use(0, small);
        plan.Use(1, large);
        Assert.Equal((level, remainingExp), (plan.Level, plan.ExpInLevel));
    }

    [Fact]
    public void QuantityIsLimitedByMaxLevelAndOwnedItems()
    {
        var plan = Plan();
        Assert.Equal((14, 2), (plan.GetMaxCount(0), plan.GetMaxCount(1)));
        plan.Use(1, 99);
        Assert.Equal((2, 0), (plan.Used[1], plan.GetMaxCount(0)));
        Assert.Equal(0, Plan(level: 5).GetMaxCount(0));

        // A large item can make small ones unnecessary. They stay selected until the player removes them.
        var mixed = Plan();
        mixed.Use(0, 6);
        mixed.Use(1, 1);
        Assert.Equal(6, mixed.GetMaxCount(0));
        mixed.Use(0, 5);
        Assert.Equal(5, mixed.Used[0]);
        Assert.Equal(20, new LevelPlan(1, 99, 0, static reached => (uint)reached * 1000, [(30, 1)], [20], 0).GetMaxCount(0));
    }

    [Fact]
    public void PlanWithoutEnoughCoinsCannotBeSent()
    {
        var plan = Plan(coins: 9);
        Assert.False(plan.CanSend);
        plan.Use(0, 9);
        Assert.True(plan.CanSend);
        plan.Use(0, 10);
        Assert.False(plan.CanSend);
    }
}
