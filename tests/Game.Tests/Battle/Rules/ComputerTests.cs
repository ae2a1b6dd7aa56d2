using Kelto.BattleScene;

namespace Kelto.Tests;

public class ComputerTests
{
    readonly SmallFight battle = new();
    readonly AISystem computer = new();

    [Theory]
    [InlineData(AiStrategy.FiveElementCounter, "weakened")]
    [InlineData(AiStrategy.ClosestInDistance, "near")]
    [InlineData(AiStrategy.LowestHp, "hurt")]
    [InlineData(AiStrategy.HighestCombatValue, "strong")]
    public void EachGoesForWhomSheIsToldTo(AiStrategy strategy, string wanted)
    {
        var foe = battle.Foe(change: static row => (row.fiveElements, row.fallAreaType, row.fallAreaAngle, row.fallAreaExtraRadius) = ("Water", "Circle", [360], [3]));
        var friends = new Dictionary<string, Character>
        {
            ["weakened"] = battle.Friend(-6, static row => row.fiveElements = "Fire"),
            ["near"] = battle.Friend(-1),
            ["hurt"] = battle.Friend(-5, static row => row.fiveElements = "Earth"),
            ["strong"] = battle.Friend(-7, static row => row.atk = [900]),
        };
        friends["hurt"].InitHp(10);
        foe.AiStrategy = strategy;
        Assert.Equal([friends[wanted]], Choose(foe));
        Assert.InRange(Tools.GetDistanceHorizon(foe.FallPosition, friends[wanted].Position), 1, 5);
    }

    [Fact]
    public void AngerOvercomesWhatHidesSomebodyAndFearDoesNot()
    {
        var (foe, hidden) = (Lander(), battle.Friend());
        SmallFight.Give(hidden, SmallFight.Lasting(UtilityCommand.HIDDEN, 9));
        Assert.Empty(Choose(foe));
        SmallFight.Give(foe, SmallFight.Lasting(UtilityCommand.ANGER, 9), hidden);
        Assert.Equal([hidden], Choose(foe));
    }

    [Fact]
    public void AnUltimateIsPaidForOnlyWhereSomebodyCanBeReached()
    {
        var (friend, foe) = (battle.Friend(), Lander());
        friend.FallArea = foe.FallArea;
        foe.UltimateSkill = SmallFight.Skill(foe);
        var cloak = SmallFight.Give(friend, SmallFight.Lasting(UtilityCommand.HIDDEN, 9));
        foe.InitUnyoungValue(100);
        Assert.Empty(Choose(foe));
        Assert.Equal((false, 100), (foe.IsUseUlt, foe.GetUnyoungValue()));

        friend.RemoveBuff(cloak);
        Assert.Equal([friend], Choose(foe));
        Assert.Equal((true, 50), (foe.IsUseUlt, foe.GetUnyoungValue()));

        computer.SetAutoUlt(false);
        friend.UltimateSkill = SmallFight.Skill(friend);
        friend.InitUnyoungValue(100);
        Choose(friend);
        Assert.False(friend.IsUseUlt);
    }

    [Fact]
    public void SheStandsByWhereNoPlaceIsFree()
    {
        var (foe, _) = (Lander(), battle.Friend());
        battle.Fight.Radius = 0.1f;
        Assert.Empty(Choose(foe));
    }

    [Theory]
    [InlineData(UtilityState.Positive, 45, 60)]
    [InlineData(UtilityState.Negative, 0, 15)]
    public void SheLandsWhereTheTerrainHelpsAndSeldomWhereItHarms(UtilityState state, int least, int most)
    {
        var (foe, friend) = (Lander(), battle.Friend());
        var half = new SceneObject("half") { Transform = { Position = friend.Position + new Vector3(0, 0, 5) } };
        half.Add<BattleEvent>().utility = new Utility(new UtilityPreset { state = $"{state}" }, -1);
        half.Add<BoxHDO>().size = new Vector3(20, 0.2f, 10);
        battle.Fight.Terrain.AddBattleCollider(half.Get<BoxHDO>()!);
        var inside = Enumerable.Range(0, 60).Count(_ => Choose(foe).Count > 0 && foe.FallPosition.Z > friend.Position.Z);
        Assert.InRange(inside, least, most);
    }

    /// <summary>
    /// The landing area is a sector of 90 degrees around the target, which opens along the X axis, away from the attacker. Its radius is 2, plus the radius of
    /// the target.
    /// </summary>
    [Theory]
    [InlineData("SectorForward", 2, 0, true, false, 0, 0)]
    [InlineData("SectorForward", -2, 0, false, false, 0, 0)]
    [InlineData("SectorForward", 3, 0, false, true, 2.5f, 0)]
    [InlineData("SectorForward", 1, 1.5f, false, true, 1.25f, 1.25f)]
    [InlineData("SectorForward", -0.5f, 0, false, true, 0, 0)]
    [InlineData("SectorBackward", -2, 0, true, false, 0, 0)]
    [InlineData("Circle", 0, 3, false, true, 0, 2.5f)]
    public void APointerJustOutsideIsDrawnToTheEdge(string type, float x, float z, bool isInside, bool isNear, float edgeX, float edgeZ)
    {
        var attacker = battle.Friend(-4, row => (row.fallAreaType, row.fallAreaAngle, row.fallAreaExtraRadius) = (type, [90], [2]));
        var target = battle.Foe(0);
        battle.Begin(attacker);
        battle.Fight.AddToClickTargets(target);
        var (area, point) = (attacker.FallArea!, new Vector3(x, 0, z));
        Assert.Equal(isInside, area.CheckPoint(attacker, target, point));
        if (isInside) return;
        Assert.Equal(isNear, area.CheckTransitionPoint(attacker, target, point));
        if (isNear) Assert.True(Vector3.Distance(new Vector3(edgeX, 0, edgeZ), area.GetFallAreaPositionHorizon(attacker, target, point)) < 0.001f);
    }

    /// <summary>The target is at the edge of the arena, so there is no landing position behind it.</summary>
    [Fact]
    public void WhoeverLandsBehindHerTargetLandsBeforeOneAtTheEdge()
    {
        var attacker = battle.Friend(8, static row => (row.fallAreaType, row.fallAreaAngle, row.fallAreaExtraRadius) = ("SectorForward", [90], [2]));
        var target = battle.Foe(battle.Fight.Radius - 0.3f);
        battle.Begin(attacker);
        battle.Fight.AddToClickTargets(target);
        Assert.True(new AISystem().GetFallPosition(attacker, out var place));
        Assert.True(place.X < target.Position.X);
        Assert.True(attacker.FallArea!.CheckPoint(attacker, target, target.Position - Vector3.UnitX * 1.5f));
    }

    Character Lander() => battle.Foe(change: static row => (row.fallAreaType, row.fallAreaAngle, row.fallAreaExtraRadius) = ("Circle", [360], [3]));

    List<Character> Choose(Character actor)
    {
        battle.Begin(actor);
        computer.SelectAction(battle.Fight);
        return battle.Fight.clickTargets;
    }
}
