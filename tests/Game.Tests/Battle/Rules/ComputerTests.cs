/*
 * Checks how the computer chooses a target, a landing position and the ultimate skill, and how
 * landing areas judge a point. Most tests build a small fight, start a turn for one unit and let
 * the AI system act for it. The choice is then read from the click targets of the fight, where an
 * empty list means that the unit does not attack. The tests of landing areas set the target
 * themselves and ask the area directly.
 */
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
    public void ComputerSelectsTargetByStrategy(AiStrategy strategy, string wanted)
    {
        // Each ally is the best choice for just one strategy, so a mixed-up strategy selects a
        // wrong name. Water counters Fire, and the Earth ally with little health must not win by
        // element.
        var enemy = battle.AddEnemy(change: static row => (row.fiveElements, row.fallAreaType, row.fallAreaAngle, row.fallAreaExtraRadius) = ("Water", "Circle", [360], [3]));
        var allies = new Dictionary<string, Character>
        {
            ["weakened"] = battle.AddCompanion(-6, static row => row.fiveElements = "Fire"),
            ["near"] = battle.AddCompanion(-1),
            ["hurt"] = battle.AddCompanion(-5, static row => row.fiveElements = "Earth"),
            ["strong"] = battle.AddCompanion(-7, static row => row.atk = [900]),
        };
        allies["hurt"].InitHp(10);
        enemy.AiStrategy = strategy;
        Assert.Equal([allies[wanted]], Choose(enemy));
        // The unit lands beside its target, not on it, and within reach of its landing area.
        Assert.InRange(Tools.GetDistanceHorizon(enemy.FallPosition, allies[wanted].Position), 1, 5);
    }

    [Fact]
    public void AngryUnitAttacksHiddenEnemy()
    {
        var (enemy, hidden) = (Lander(), battle.AddCompanion());
        SmallFight.AddEffect(hidden, SmallFight.CreateStatusEffect(UtilityCommand.HIDDEN, 9));
        Assert.Empty(Choose(enemy));
        // The last argument ties the anger to the hidden unit. That makes it a target although it
        // is still hidden.
        SmallFight.AddEffect(enemy, SmallFight.CreateStatusEffect(UtilityCommand.ANGER, 9), hidden);
        Assert.Equal([hidden], Choose(enemy));
    }

    [Fact]
    public void UltimateCostsMoraleOnlyIfThereIsATarget()
    {
        var (ally, enemy) = (battle.AddCompanion(), Lander());
        // The ally takes its own turn at the end of the test and needs a landing area for it.
        ally.FallArea = enemy.FallArea;
        enemy.UltimateSkill = SmallFight.Skill(enemy);
        var cloak = SmallFight.AddEffect(ally, SmallFight.CreateStatusEffect(UtilityCommand.HIDDEN, 9));
        enemy.InitUnyoungValue(100);
        Assert.Empty(Choose(enemy));
        // Without a target, the ultimate skill is neither selected nor paid for. With a target, it
        // costs 50 of the 100 morale.
        Assert.Equal((false, 100), (enemy.IsUseUlt, enemy.GetUnyoungValue()));

        ally.RemoveBuff(cloak);
        Assert.Equal([ally], Choose(enemy));
        Assert.Equal((true, 50), (enemy.IsUseUlt, enemy.GetUnyoungValue()));

        // With the automatic ultimate switched off, even a companion with full morale keeps to the
        // normal attack.
        computer.SetAutoUlt(false);
        ally.UltimateSkill = SmallFight.Skill(ally);
        ally.InitUnyoungValue(100);
        Choose(ally);
        Assert.False(ally.IsUseUlt);
    }

    [Fact]
    public void UnitSkipsAttackWithoutFreeLandingPosition()
    {
        var (enemy, _) = (Lander(), battle.AddCompanion());
        // An arena this small has no room to land around the target, so the unit gives up the
        // attack.
        battle.Fight.Radius = 0.1f;
        Assert.Empty(Choose(enemy));
    }

    [Theory]
    [InlineData(UtilityState.Positive, 45, 60)]
    [InlineData(UtilityState.Negative, 0, 15)]
    public void ComputerPrefersHelpfulTerrain(UtilityState state, int min, int max)
    {
        var (enemy, ally) = (Lander(), battle.AddCompanion());
        // The terrain is 10 deep and its centre is 5 away from the ally, so it starts at the ally
        // and covers half of the landing circle.
        var half = new SceneObject("half") { Transform = { Position = ally.Position + new Vector3(0, 0, 5) } };
        half.Add<BattleEvent>().utility = new Utility(new UtilityPreset { state = $"{state}" }, -1);
        half.Add<BoxHDO>().size = new Vector3(20, 0.2f, 10);
        // The terrain only takes part in the fight once its collider is registered here.
        battle.Fight.Terrain.AddBattleCollider(half.Get<BoxHDO>()!);
        // The landing position varies, so the test counts 60 choices. Without a preference, about
        // 30 would be on the terrain. Helpful terrain must get at least 45 and harmful terrain at
        // most 15.
        var inside = Enumerable.Range(0, 60).Count(_ => Choose(enemy).Count > 0 && enemy.FallPosition.Z > ally.Position.Z);
        Assert.InRange(inside, min, max);
    }

    /// <summary>
    /// The landing area is a sector of 90 degrees around the target. It opens along the X axis, away from the attacker. Its radius is 2 world units, plus the
    /// radius of the target.
    /// </summary>
    [Theory]
    [InlineData("SectorForward", 2, 0, true, false, 0, 0)]
    [InlineData("SectorForward", -2, 0, false, false, 0, 0)]
    [InlineData("SectorForward", 3, 0, false, true, 2.5f, 0)]
    [InlineData("SectorForward", 1, 1.5f, false, true, 1.25f, 1.25f)]
    [InlineData("SectorForward", -0.5f, 0, false, true, 0, 0)]
    [InlineData("SectorBackward", -2, 0, true, false, 0, 0)]
    [InlineData("Circle", 0, 3, false, true, 0, 2.5f)]
    public void PointerNearLandingAreaSnapsToItsEdge(string type, float x, float z, bool isInside, bool isNear, float edgeX, float edgeZ)
    {
        // The edge is at 2 + 0.5 = 2.5, so (3, 0) snaps to (2.5, 0). The point (1, 1.5) is outside
        // the angle and snaps to the nearest point of the 45 degree side, (1.25, 1.25). A point
        // just behind the target snaps to the tip of the sector, but one 2 behind it is too far
        // away. A circle ignores the angle.
        var attacker = battle.AddCompanion(-4, row => (row.fallAreaType, row.fallAreaAngle, row.fallAreaExtraRadius) = (type, [90], [2]));
        var target = battle.AddEnemy(0);
        battle.BeginTurn(attacker);
        battle.Fight.AddToClickTargets(target);
        var (area, point) = (attacker.FallArea!, new Vector3(x, 0, z));
        Assert.Equal(isInside, area.CheckPoint(attacker, target, point));
        // The snapping is only defined for points outside the area.
        if (isInside) return;
        Assert.Equal(isNear, area.CheckTransitionPoint(attacker, target, point));
        if (isNear) Assert.True(Vector3.Distance(new Vector3(edgeX, 0, edgeZ), area.GetFallAreaPositionHorizon(attacker, target, point)) < 0.001f);
    }

    /// <summary>The target is at the edge of the arena, so there is no landing position behind it.</summary>
    [Fact]
    public void UnitLandsInFrontOfTargetAtArenaEdge()
    {
        // The forward sector lies beyond the target as seen from the attacker, which is outside
        // the arena here.
        var attacker = battle.AddCompanion(8, static row => (row.fallAreaType, row.fallAreaAngle, row.fallAreaExtraRadius) = ("SectorForward", [90], [2]));
        var target = battle.AddEnemy(battle.Fight.Radius - 0.3f);
        battle.BeginTurn(attacker);
        battle.Fight.AddToClickTargets(target);
        Assert.True(new AISystem().GetFallPosition(attacker, out var position));
        Assert.True(position.X < target.Position.X);
        // After the search, the area accepts points on the attacker's side, which a forward sector
        // normally rejects. The player's touch and the computer's choice so follow the same area.
        Assert.True(attacker.FallArea!.CheckPoint(attacker, target, target.Position - Vector3.UnitX * 1.5f));
    }

    /// <summary>
    /// The full circle allows a landing on all sides, so only the rule under test can prevent an
    /// attack.
    /// </summary>
    Character Lander() => battle.AddEnemy(change: static row => (row.fallAreaType, row.fallAreaAngle, row.fallAreaExtraRadius) = ("Circle", [360], [3]));

    /// <summary>
    /// Starts a new turn for the unit before the AI system acts, so the method can be called
    /// repeatedly in one test.
    /// </summary>
    List<Character> Choose(Character actor)
    {
        battle.BeginTurn(actor);
        computer.SelectAction(battle.Fight);
        return battle.Fight.clickTargets;
    }
}
