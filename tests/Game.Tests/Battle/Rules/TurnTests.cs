/*
 * Checks who acts next in a battle, and that the order survives ultimates, lost morale, summons
 * and a new wave. Tests set the waiting time of the units directly, where a smaller weight acts
 * earlier, then start and end turns and read the ordering list. Asynchronous work, such as adding
 * summons, is run to its end by the shared world before the test goes on. The last test plays
 * whole battles with the computer player and checks general rules in each turn.
 */
using Kelto.BattleScene;

namespace Kelto.Tests;

public sealed class TurnTests : IDisposable
{
    readonly World world = new();
    readonly SmallFight battle = new();

    /// <summary>
    /// xUnit disposes the instance after each test case, so the world does not outlive the test
    /// that used it.
    /// </summary>
    public void Dispose() => world.Dispose();

    /// <summary>
    /// At 30 the companion and the enemy are tied, and the companion goes first. A unit with a
    /// reserved ultimate goes before all others, whatever its weight.
    /// </summary>
    [Fact]
    public void TurnOrderIsUltimatesThenWaitingTimeThenSide()
    {
        var (a, b) = (battle.AddCompanion(), battle.AddCompanion());
        var (enemy, slow) = (battle.AddEnemy(), battle.AddEnemy());
        (a.Attr.CurrentWeight, b.Attr.CurrentWeight, enemy.Attr.CurrentWeight, slow.Attr.CurrentWeight) = (30, 20, 30, 90);
        var order = battle.Fight.Characters;
        order.SortOrderingList();
        Assert.Equal([b, a, enemy, slow], order.OrderingList);
        // A delay of 15 would bring b from 20 to 35, behind the two units at 30, so its index
        // would be 2. The reserved ultimate below shifts this to 3.
        Assert.Equal(2, order.GetPredictedOrder(b, 15));

        slow.ReserveUltimateSkill();
        order.AddToUltList(slow);
        order.SortOrderingList();
        Assert.Equal([slow, b, a, enemy], order.OrderingList);
        Assert.Equal(3, order.GetPredictedOrder(b, 15));
        battle.Fight.StartTurn();
        // The ultimate is used up with this turn, so the slow unit falls back to the place that
        // its weight of 90 gives it.
        battle.Fight.EndTurn();
        Assert.Equal([b, a, enemy, slow], order.OrderingList);
    }

    [Fact]
    public void UnitWithoutMoraleActsLast()
    {
        var (unit, enemy, other) = (battle.AddCompanion(), battle.AddEnemy(), battle.AddEnemy());
        (unit.Attr.CurrentWeight, enemy.Attr.CurrentWeight, other.Attr.CurrentWeight) = (30, 10, 20);
        // Losing all morale raises the weight, which is 70 instead of 10 after these two calls.
        // The second call takes morale from a unit that has none left.
        enemy.SetUnyoungValue(0, battle.Rules.OnUnyoungSet);
        enemy.AddUnyoungValue(-5, battle.Rules.OnUnyoungSet);
        Assert.Equal(70, enemy.Attr.CurrentWeight);

        // Each pass gives the two units a little morale and takes it away again, so they lose
        // heart 50 times over. However often that happens, they must not end up before the unit
        // that still has morale.
        for (var times = 0; times < 50; times++)
            foreach (var disheartened in (Character[])[other, enemy])
            {
                disheartened.InitUnyoungValue(5);
                disheartened.AddUnyoungValue(-5, battle.Rules.OnUnyoungSet);
            }
        battle.Fight.Characters.SortOrderingList();
        Assert.Equal(unit, battle.Fight.Characters.OrderingList[0]);
    }

    [Fact]
    public void EarlyUltimateKeepsOrderOfOtherUnits()
    {
        var (unit, ultimateUnit, enemy, last) = (battle.AddCompanion(), battle.AddCompanion(), battle.AddEnemy(), battle.AddEnemy());
        ultimateUnit.UltimateSkill = SmallFight.Skill(ultimateUnit);
        battle.BeginTurn(unit);
        (ultimateUnit.Attr.CurrentWeight, enemy.Attr.CurrentWeight, last.Attr.CurrentWeight) = (80, 10, 20);
        ultimateUnit.InitUnyoungValue(100);
        // With `isActing` set, the ultimate does not interrupt the current unit. It waits until
        // that turn has ended and then goes first.
        battle.Fight.MoveToFrontForUltimate(ultimateUnit, isActing: true);
        battle.Fight.EndTurn();
        battle.Fight.StartTurn();
        Assert.Equal(ultimateUnit, battle.Fight.nowActionCharacter);

        // These changes happen during the ultimate. The order afterwards has to include them, so
        // the enemy with the shortest waiting time drops to the end instead of returning to its
        // old place.
        SmallFight.AddEffect(last, SmallFight.CreateStatusEffect(UtilityCommand.WEIGHT, 2, "5"));
        enemy.SetUnyoungValue(0, battle.Rules.OnUnyoungSet);
        battle.Fight.EndTurn();
        Assert.Equal([last, unit, ultimateUnit, enemy], battle.Fight.Characters.OrderingList);
    }

    [Fact]
    public void NextWaveStartsWithShortestWaitingTime()
    {
        var (slow, quick, enemy) = (battle.AddCompanion(), battle.AddCompanion(change: static row => row.weight = 50), battle.AddEnemy(change: static row => row.hp = [10]));
        var poison = SmallFight.CreateStatusEffect(UtilityCommand.POISONING, 9, "10");
        poison.activeTiming = "UnitTurnStart";
        SmallFight.AddEffect(enemy, poison);
        // The poison defeats the only enemy as the turn starts. The fight is won before the unit
        // can act, so the turn does not begin.
        Assert.False(battle.BeginTurn(slow));
        Assert.True(battle.Fight.IsVictory);

        // This summon is left over from the old wave. If preparing the next wave did not drop it,
        // AddSummons would run it and the exception would fail the test.
        battle.Fight.PendingSummons.Enqueue(static () => throw new InvalidOperationException("She belongs to the last wave."));
        battle.Fight.Characters.ReleaseEnemies();
        battle.AddEnemy();
        battle.Fight.PrepareNextWave([new(), new()]);
        world.Run(battle.Fight.AddSummons);
        battle.Fight.Open();
        battle.Fight.StartTurn();
        // The new wave is ordered afresh by weight: the companion with 50 comes first, although it
        // was the other one's turn when the last wave ended.
        Assert.Equal(quick, battle.Fight.nowActionCharacter);
    }

    [Fact]
    public void UltimateReplacesCurrentUnitWhichActsNext()
    {
        var (a, b, enemy) = (battle.AddCompanion(), battle.AddCompanion(), battle.AddEnemy());
        b.UltimateSkill = SmallFight.Skill(b, row => row.damagePower = 300);
        battle.BeginTurn(a);
        a.UltimateSkill = b.UltimateSkill;
        a.InitUnyoungValue(100);
        // The current unit cannot move before itself, even with full morale. The next call fails
        // for another reason: b does not have enough morale yet.
        Assert.False(battle.Fight.MoveToFrontForUltimate(a, isActing: true));
        Assert.False(battle.Fight.MoveToFrontForUltimate(b, isActing: false));
        b.InitUnyoungValue(100);
        // Without `isActing`, b takes over at once. Its ultimate costs 50 of its 100 morale.
        Assert.True(battle.Fight.MoveToFrontForUltimate(b, isActing: false));
        Assert.Equal((b, 50), (battle.Fight.nowActionCharacter, b.GetUnyoungValue()));
        battle.Fight.AddToClickTargets(enemy);
        battle.Fight.Attack();
        // The power of 300 triples the usual 150, and 1000 - 450 leaves 550.
        Assert.Equal(550, enemy.GetHp());
        battle.Fight.EndTurn();
        // The interrupted unit gets its turn back and comes first again.
        Assert.Equal([a, b, enemy], battle.Fight.Characters.OrderingList);
        Assert.False(b.IsUseUlt);
    }

    [Fact]
    public void SummonedEnemyFindsFreePositionAndJoinsTurnOrder()
    {
        using var tables = new TableFiles();
        tables.Write("Enemy", """[{ "ID": 7, "hp": [10], "weight": 50 }]""").Load(EnemyPreset.Instance.InitializeAsync);
        var (ally, enemy) = (battle.AddCompanion(), battle.AddEnemy());
        battle.BeginTurn(enemy);
        // Only ID 7 exists in the table. The three arguments together yield two units, one of
        // level 3 and one of level 1, which take the BattleIDs after the 5 of the summoner.
        SmallFight.AddEffect(enemy, new UtilityPreset { utilityCommand = "SUMMON_ENEMY", arg_1 = "7,3,1", arg_2 = "0,5", arg_3 = "7" });
        world.Run(battle.Fight.AddSummons);
        battle.Fight.EndTurn();

        // The first entry is the summoner itself, so it is skipped.
        var called = battle.Fight.Characters.EnemyAliveList[1..];
        Assert.Equal([(6, 3), (7, 1)], called.Select(unit => (unit.BattleID, unit.Attr.Level)));
        Assert.All(called, unit => Assert.Contains(unit, battle.Fight.Characters.OrderingList));
        Assert.All(called, unit => Assert.True(Vector3.Distance(unit.Position, enemy.Position) >= 1 && Vector3.Distance(unit.Position, ally.Position) >= 1));
    }

    [Fact]
    public void SummonsAreAddedAfterLanding()
    {
        var (attacker, target) = (battle.AddCompanion(0, static row => row.weaponType = "Heavy"), battle.AddEnemy(2));
        battle.BeginTurn(attacker);
        battle.Fight.AddToClickTargets(target);
        battle.Fight.SetLandingPosition(new Vector3(0, 0, 3));
        battle.Fight.Attack();
        // The checks inside this summon run only when the queue is worked off. By then the
        // attacker must have landed and the target must have been knocked back, or a summoned unit
        // could be placed where one of them is about to stand.
        battle.Fight.PendingSummons.Enqueue(() =>
        {
            Assert.Equal(new Vector3(0, 0, 3), attacker.Position);
            Assert.NotEqual(new Vector3(2, 0, 0), target.Position);
            // The target is raised by 1. The assertion after the end of the turn shows both that
            // the summon has run and that the turn does not put the target back to its old height.
            target.MoveWithTerrain(Vector3.UnitY, 0);
            return Task.CompletedTask;
        });
        world.Run(battle.Fight.AddSummons);
        battle.Fight.EndTurn();
        Assert.Equal((1f, 1f), (target.Position.Y, target.FallPosition.Y));
    }

    /// <summary>Plays 300 battles between enemies from the real tables, and checks the state of all units in each turn.</summary>
    [Fact]
    public void RandomBattlesEndAndKeepValidState()
    {
        GameContent.Open();
        world.Run(() => Task.WhenAll(EnemyPreset.Instance.InitializeAsync(), UtilityPreset.Instance.InitializeAsync(), ConditionPreset.Instance.InitializeAsync(),
            ActiveSkillPreset.Instance.InitializeAsync(), PassiveSkillPreset.Instance.InitializeAsync(), ConfigTools.LoadGameConfig(), ConfigTools.LoadBattleRouteConfig()));
        var computer = new AISystem();
        for (var seed = 0; seed < 300; seed++)
        {
            // The seed picks the units and their level from 1 to 60 and is passed to the fight, so
            // a failing battle can be repeated from the seed in the message.
            var fight = new Fight(seed);
            var rows = EnemyPreset.Instance.Datas;
            for (var i = 0; i < 10; i++)
                fight.Characters.Add(new Character(fight, rows[(seed * 7 + i * i) % rows.Length], i, 1 + seed % 60) { Faction = i < 5 ? Faction.Sabrel : Faction.Monster })
                    .Enter(new() { position = new Vector3(i < 5 ? -3 : 3, 0, i % 5 * 1.5f - 3) });
            fight.Open();
            world.Run(() => fight.Play(acting =>
            {
                Assert.False(acting.nowActionCharacter!.IsDead);
                Assert.All(acting.Characters.SabrelBattleList.Concat(acting.Characters.EnemyDictionary.Values), unit =>
                {
                    // A living unit has at least 1 health and at most its maximum; a defeated one
                    // has exactly 0.
                    Assert.InRange(unit.GetHp(), unit.IsDead ? 0 : 1, unit.IsDead ? 0 : unit.GetMaxHp());
                    Assert.Equal(!unit.IsDead, acting.Characters.OrderingList.Contains(unit));
                    Assert.True(!unit.IsDead || unit.buffList.Count == 0);
                    // Living units may touch but not overlap. The 0.05 leaves room for rounding in
                    // the positions.
                    Assert.All(acting.Characters.AliveList, other
                        => Assert.True(unit.IsDead || other == unit || Tools.GetDistanceHorizon(unit.Position, other.Position) > unit.ColliderRadius + other.ColliderRadius - 0.05f));
                });
                computer.SelectAction(acting);
            }));
            Assert.True(fight.IsGameOver, $"Seed {seed} has not ended after {fight.Round} turns.");
        }
    }
}
