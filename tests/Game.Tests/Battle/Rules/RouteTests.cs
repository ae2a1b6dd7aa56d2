/*
 * Tests the paths on which units reach their targets and return, and the places where knockback
 * ends. The routing tests put units and rocks on a flat field, begin the turn, click targets and
 * mostly set a landing position, then read the route of the acting unit. This order matters,
 * because the forward path depends on the clicked targets and the backward path on the landing
 * position as well. Forward points are grouped by target, then by line. Rocks are boxes registered
 * with the terrain of the fight, so the height rules apply to them too.
 */
using Kelto.BattleScene;

namespace Kelto.Tests;

public sealed class RouteTests : IDisposable
{
    readonly World world = new();
    readonly SmallFight battle = new();

    public RouteTests() => GameLayers.Define();

    public void Dispose() => world.Dispose();

    /// <summary>Checks that a path has no gaps, does not lead through rocks, and reaches the target and the landing position.</summary>
    [Theory]
    [InlineData("Short", 1.9, "", 0, "RouteDetect_ForwardHit")]
    [InlineData("Short", 5, "", 0, "RouteDetect_ForwardJump")]
    [InlineData("Short", 5, "2.5 1", 0, "RouteDetect_ForwardJump")]
    [InlineData("Short", 7, "2 2, 4.5 1", 0, "RouteDetect_ForwardJump")]
    [InlineData("Short", 1.6, "1.8 1", 1, "RouteDetect_ForwardPedalWall")]
    [InlineData("Short", 1.6, "1.8 2", 2, "RouteDetect_ForwardPedalWall")]
    [InlineData("Heavy", 5, "2.5 2", 0, "RouteDetect_ForwardJump")]
    [InlineData("Small", 5, "2.5 1", 0, "RouteDetect_ForwardJump")]
    [InlineData("Pole", 5, "2.5 1", 0, "RouteDetect_ForwardJump")]
    [InlineData("Pole", 1.6, "1.8 2", 2, "RouteDetect_ForwardPedalWall")]
    [InlineData("Throw", 5, "2.5 2", 0, "None")]
    public void PathsLeadOverRocksWithoutGaps(string weapon, float distance, string rocks, float height, string state)
    {
        // Removing empty entries lets an empty string mean a field without rocks.
        foreach (var rock in rocks.Split(", ", StringSplitOptions.RemoveEmptyEntries)) AddRock(rock);
        var actor = battle.AddCompanion(0, row => row.weaponType = weapon);
        var target = battle.AddEnemy(distance);
        // The height is set by hand to match the rock below. For example, "1.8 2" covers X from
        // 0.8 to 2.8, so a target at 1.6 stands on it at height 2.
        target.Position = target.Position with { Y = height };
        battle.BeginTurn(actor);
        battle.Fight.AddToClickTargets(target);
        var route = actor.characterRoute!;
        // The state is compared by its name, because the test data holds strings.
        Assert.Equal(state, $"{route.ForwardState}");
        if (weapon is "Short" or "Heavy" or "Small")
        {
            // The path ends in front of the target, at the same height.
            var strikePosition = route.GetForwardLastPoint();
            Assert.InRange(Tools.GetDistanceHorizon(strikePosition, target.Position), 0.99f, 2.3f);
            Assert.Equal(height, strikePosition.Y, 0.01f);
        }

        // The first landing position is near the start, the second is 2 beyond the target, so the
        // way back is tested in both directions. The landing position can be changed without
        // clicking the target again.
        foreach (var position in (Vector3[])[new(0, 0, 1.5f), new(distance + 2, 0, 1)])
        {
            battle.Fight.SetLandingPosition(position);
            // Joins everything into one list of points. The actor's position comes first, so a gap
            // between the unit and the start of its path is found too.
            Vector3[] path = [actor.Position, .. route.forwardRealPoint_Enemies.Concat(route.backwardRealPoint_Enemies).SelectMany(static lines => lines).SelectMany(static line => line)];
            Assert.Equal(position, path[^1]);
            Assert.All(path.Zip(path.Skip(1)), static pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, 0.4f));
            Assert.All(path, point => Assert.False(IsInRock(point), $"{point}"));
            // A thrower attacks from a distance, so its path does not have to come near the
            // target.
            if (weapon != "Throw") Assert.InRange(path.Min(point => Vector3.Distance(point, target.Position)), 0, 2.3f);
        }
    }

    /// <summary>The attacker runs if no rock is in the way. Interceptions are still calculated along the path of a jump.</summary>
    [Theory]
    [InlineData("", 9, true)]
    [InlineData("", 0.2f, true)]
    [InlineData("2.5 1", 9, false)]
    public void UnitJumpsOverRocksAndRunsAroundOthers(string rock, float aside, bool runs)
    {
        if (rock != "") AddRock(rock);
        var (actor, target, other) = (battle.AddCompanion(0, static row => row.weaponType = "Short"), battle.AddEnemy(5), battle.AddEnemy(2.5f));
        // The other unit is halfway to the target. At 0.2 aside it blocks the straight line and
        // the attacker must run around it; at 9 it is out of the way.
        other.Position += Vector3.UnitZ * aside;
        battle.BeginTurn(actor);
        battle.Fight.AddToClickTargets(target);
        battle.Fight.SetLandingPosition(Vector3.Zero);
        var route = (MeleeWeaponRT)actor.characterRoute!;
        Assert.Equal((runs, runs), (route.IsOnFoot, route.RetreatsOnFoot));
        // Even when the unit runs, the stored points describe a jump. Only the displayed line lies
        // on the ground, so the two must not be mixed up.
        Assert.Contains(route.forwardRealPoint_Enemies[0][0], static point => point.Y > 0.5f);
        // Only the forward lines are converted. The first backward line is used as it is stored.
        Vector3[] seen = [.. route.forwardRealPoint_Enemies[0].SelectMany(route.ToDisplayedLine), .. route.backwardRealPoint_Enemies[0][0]];
        Assert.Equal(runs, Array.TrueForAll(seen, static point => point.Y == 0));
        // The attacker may come slightly closer than the sum of both radii, but not by more than a
        // tenth.
        Assert.All(seen, point => Assert.True(Vector3.Distance(point, other.Position) > 0.9f * (actor.ColliderRadius + other.ColliderRadius), $"{point}"));
        // The path has no sudden movement to the side.
        Assert.All(seen.Zip(seen.Skip(1)), pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, runs ? 0.012f : 0.4f));
    }

    [Fact]
    public void StepBackFollowsOnlyAStraightRun()
    {
        var (actor, target) = (battle.AddCompanion(0, static row => row.weaponType = "Short"), battle.AddEnemy(1.9f));
        battle.BeginTurn(actor);
        battle.Fight.AddToClickTargets(target);
        // The landing position alone decides between these three results, as the forward path
        // stays the same: 0.5 allows a step back, while 0.3 and the place behind the target at 3
        // need a jump.
        Assert.Equal(RouteState_Backward.RouteDetect_BackwardHit, Land(new Vector3(0.5f, 0, 0)));
        Assert.Equal(RouteState_Backward.RouteDetect_BackwardJump, Land(new Vector3(0.3f, 0, 0)));
        Assert.Equal(RouteState_Backward.RouteDetect_BackwardJump, Land(new Vector3(3, 0, 0)));

        // If another unit is in the way, the attacker jumps.
        battle.AddEnemy(1);
        // Clicking the target again calculates the forward path with the new unit at 1, which
        // stands between the attacker at 0 and the target at 1.9. The landing at 0.5 that allowed
        // a step back before now needs a jump.
        battle.Fight.AddToClickTargets(target);
        Assert.Equal(RouteState_Forward.RouteDetect_ForwardJump, actor.characterRoute!.ForwardState);
        Assert.Equal(RouteState_Backward.RouteDetect_BackwardJump, Land(new Vector3(0.5f, 0, 0)));

        RouteState_Backward Land(Vector3 position)
        {
            battle.Fight.SetLandingPosition(position);
            return actor.characterRoute!.BackwardState;
        }
    }

    [Fact]
    public void SpearFighterDoesNotJumpSidewaysInACrowd()
    {
        var (actor, target) = (battle.AddCompanion(0, static row => row.weaponType = "Pole"), battle.AddEnemy());
        (actor.Position, target.Position) = (new Vector3(-2.51f, 0, -0.14f), new Vector3(3.59f, 0, -1.10f));
        // Each enemy is created at the default place and then moved, before the turn begins.
        foreach (var position in (Vector3[])[new(2.43f, 0, -2.94f), new(1.72f, 0, -0.87f), new(-1.52f, 0, -0.91f), new(3.41f, 0, 0.81f)]) battle.AddEnemy().Position = position;
        battle.BeginTurn(actor);
        battle.Fight.AddToClickTargets(target);
        battle.Fight.SetLandingPosition(new Vector3(5.77f, 0, -1.44f));
        var route = (MeleeWeaponRT)actor.characterRoute!;
        // The first backward line is converted for display like the forward lines, while the
        // second is used as stored. Joined together they also reveal a jump between two lines.
        Vector3[] seen = [.. route.forwardRealPoint_Enemies[0].SelectMany(route.ToDisplayedLine), .. route.ToDisplayedLine(route.backwardRealPoint_Enemies[0][0]),
            .. route.backwardRealPoint_Enemies[0][1]];
        // The limit is 0.1, stricter than the 0.4 allowed for jumps elsewhere, so that a sudden
        // movement to the side is noticed.
        Assert.All(seen.Zip(seen.Skip(1)), static pair => Assert.InRange(Vector3.Distance(pair.First, pair.Second), 0, 0.1f));
    }

    [Fact]
    public void SmallArmsGoFromTargetToTarget()
    {
        var actor = battle.AddCompanion(0, static row => row.weaponType = "Small");
        Character[] targets = [battle.AddEnemy(4), battle.AddEnemy(8), battle.AddEnemy(12)];
        battle.BeginTurn(actor);
        // The order of the clicks is the order of the visits.
        foreach (var target in targets) battle.Fight.AddToClickTargets(target);
        battle.Fight.SetLandingPosition(Vector3.Zero);

        var paths = actor.characterRoute!.forwardRealPoint_Enemies;
        Assert.Equal(3, paths.Count);
        // Each path must start exactly where the previous one ended, and the way back must start
        // at the end of the third. Otherwise the unit would visibly skip between targets.
        Assert.Equal(paths[0][^1][^1], paths[1][0][0]);
        Assert.Equal(paths[1][^1][^1], paths[2][0][0]);
        Assert.Equal(paths[2][^1][^1], actor.characterRoute.backwardRealPoint_Enemies[0][0][0]);
    }

    /// <summary>The path is calculated before the player sees the defeat, so the defeated unit still counts as an obstacle.</summary>
    [Fact]
    public void DefeatedUnitIsStillAnObstacleInThisTurn()
    {
        // The neighbour has 1 hit point, so one attack defeats it. At 2.6 it stands between the
        // attacker at 0 and the target at 5.
        var (actor, target, neighbour) = (battle.AddCompanion(0, static row => row.weaponType = "Heavy"), battle.AddEnemy(5), battle.AddEnemy(2.6f, static row => row.hp = [1]));
        battle.Attack(actor, neighbour);
        Assert.True(neighbour.IsDead);
        // The attack landed at the attacker's own position, so the search starts from there again.
        // A result closer to the neighbour than both radii would mean that the defeated unit was
        // ignored.
        var strikePosition = ((MeleeWeaponRT)actor.characterRoute!).FindStrikePosition(actor.Position, target);
        Assert.InRange(Tools.GetDistanceHorizon(strikePosition, neighbour.Position), actor.ColliderRadius + neighbour.ColliderRadius, 5);
    }

    [Theory]
    [InlineData(0, 0)]
    [InlineData(-0.99f, 0)] // the target is at the edge from which the attacker comes
    [InlineData(-0.99f, -0.99f)]
    public void AttackerFindsPositionOnNarrowRock(float x, float z)
    {
        // The rock covers -1 to 1 on both axes, so a target at -0.99 is only 0.01 from the edge.
        // There is no ground at height 2 on the near side, and the attacker must find a place
        // elsewhere on the top.
        AddRock("0 2");
        var (actor, target) = (battle.AddCompanion(-4, static row => row.weaponType = "Short"), battle.AddEnemy());
        (actor.Position, target.Position) = (new Vector3(-4, 0, 4 * z), new Vector3(x, 2, z));
        battle.BeginTurn(actor);
        battle.Fight.AddToClickTargets(target);
        var strikePosition = actor.characterRoute!.GetForwardLastPoint();
        Assert.InRange(Tools.GetDistanceHorizon(strikePosition, target.Position), 0.7f, 2);
        Assert.Equal(2, strikePosition.Y);
    }

    [Theory]
    [InlineData(3, "", "none", 5)]
    [InlineData(40, "", "none", 13.8f)] // the target stops at the edge of the arena
    [InlineData(5, "5 1", "hitBattleCollider", 3.5)]
    [InlineData(5, "5 2", "hitBattleCollider", 3.5)]
    [InlineData(3, "2 1", "none", 5)] // the target falls from a rock
    [InlineData(3, "2 2, enemy", "none", 4)] // the target flies over the unit below and does not land on it
    [InlineData(5, "enemy", "hitSameFaction", 4)]
    [InlineData(5, "companion", "hitNotSameFaction", 4)]
    public void KnockbackEndsAtObstacles(float distance, string obstacle, string met, float position)
    {
        // Without an obstacle, the target starts at 2 and a distance of 3 takes it to 5. A rock at
        // 5 begins at 4, and the target stops at 3.5; a unit at 5 stops it at 4.
        var (attacker, target) = (battle.AddCompanion(0, static row => row.weaponType = "Heavy"), battle.AddEnemy(2));
        foreach (var thing in obstacle.Split(", ", StringSplitOptions.RemoveEmptyEntries))
        {
            if (thing == "enemy") battle.AddEnemy(5);
            else if (thing == "companion") battle.AddCompanion(5);
            else AddRock(thing);
        }
        (attacker.KnockUpToRepel.repelMinMagnificate, attacker.KnockUpToRepel.repelMaxMagnificate, attacker.KnockUpToRepel.repelFixedDistance) = (0, 0, distance);
        // Puts the target on top of a rock if there is one below it. This must come after the
        // rocks are added, or the height would be 0.
        target.Position = target.Position with { Y = battle.Fight.Terrain.GetHeight(target.Position) };

        var knockback = new MoveBackAction();
        KnockBack.PreviewMoveBack(attacker, target, knockback);
        Assert.Equal(met, $"{knockback.moveBackHitType}");
        // The expected height is 0 even if the target starts on a rock, because it has to fall to
        // the ground.
        Assert.Equal((position, 0f), (knockback.undererPos.X, knockback.undererPos.Y), new Near());
    }

    [Fact]
    public void KnockbackByEffectStopsBeforeAnotherUnit()
    {
        var (attacker, target) = (battle.AddCompanion(0), battle.AddEnemy(2));
        battle.AddEnemy(5);
        // The full distance would end at 5, where the other unit stands. Unlike the preview above,
        // this call changes the position of the target itself.
        KnockBack.MoveBack(attacker, target, 3);
        Assert.InRange(target.Position.X, 3.9f, 4.01f);
    }

    /// <param name="words">Position on the X axis and height of the rock, separated by a space.</param>
    void AddRock(string words)
    {
        var (x, height) = (Parser.ToFloats(words, ' ')[0], Parser.ToFloats(words, ' ')[1]);
        // The layer name is built from the height, so only heights with a matching layer can be
        // used, such as 1 or 2.
        var rock = new SceneObject("rock") { Layer = Layers.GetIndex($"MovableObject{height}") };
        rock.Transform.Position = new Vector3(x, 0, 0);
        // The centre is at half the height, so the rock stands on the ground. With a width of 2, a
        // rock at 2.5 reaches from 1.5 to 3.5.
        var box = rock.Add<BoxHDO>();
        (box.center, box.size) = (new Vector3(0, height / 2, 0), new Vector3(2, height, 2));
        battle.Fight.Terrain.AddBattleCollider(box);
    }

    /// <summary>Returns whether a point is inside a rock. Points at the surface do not count.</summary>
    bool IsInRock(Vector3 point) => battle.Fight.Terrain.AllBattleHDO.OfType<BoxHDO>().Any(rock
        => point.Y < rock.GetHeight() - 0.05f && MathF.Abs(point.X - rock.Transform.Position.X) < 0.95f && MathF.Abs(point.Z) < 0.95f);

    sealed class Near : IEqualityComparer<(float, float)>
    {
        /// <summary>
        /// The X coordinate may differ by less than 0.03, but the height must match exactly.
        /// </summary>
        public bool Equals((float, float) a, (float, float) b) => MathF.Abs(a.Item1 - b.Item1) < 0.03f && a.Item2 == b.Item2;

        /// <summary>
        /// Pairs that count as equal can have different numbers, so a hash of the numbers could
        /// separate them. A constant keeps equal pairs together.
        /// </summary>
        public int GetHashCode((float, float) pair) => 0;
    }
}
