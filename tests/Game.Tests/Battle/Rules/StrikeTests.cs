/*
 * Checks what one attack does in a battle: its damage, the units it reaches, counter-attacks and
 * interceptions, shields, deaths, knockback and acupoints. Each test adds units to a small fight,
 * adjusts their rows, skills or status effects, attacks, and compares the recorded action with the
 * state of the units. Simple cases use the single call that returns the action. Cases with a
 * landing position, a prepared route or acupoints begin the turn, fill the click targets and call
 * the fight's own attack, in that order. Forced outcomes are set before the attack that they apply
 * to.
 */
using Kelto.BattleScene;

namespace Kelto.Tests;

public class StrikeTests
{
    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so units, effects and
    /// overrides do not carry over from one data row to the next. The expected numbers rest on the
    /// default units: 200 attack, 50 defence and 1000 health, which gives 200 - 50 = 150 damage.
    /// </summary>
    readonly SmallFight battle = new();

    /// <summary>
    /// The text of a row is also its setup, see the body. Percentages apply to different values:
    /// "ATK 50" gives 200 * 1.5 - 50 = 250, while "SKILL_DAMAGE 50 20" gives 150 * 1.5 + 20 = 245.
    /// "target DEF 0 -20" lowers the defence to 30, so 170 gets through. Rows that stay at 150
    /// check that a bonus for another kind of attack or target is not applied.
    /// </summary>
    [Theory]
    [InlineData(150, "")]
    [InlineData(225, "Water against Fire")]
    [InlineData(75, "Fire against Water")]
    [InlineData(165, "from above")]
    [InlineData(225, "critical")]
    [InlineData(1, "hopeless")]
    [InlineData(250, "ATK 50")]
    [InlineData(245, "SKILL_DAMAGE 50 20")]
    [InlineData(150, "ULT_DAMAGE 50")]
    [InlineData(195, "BOSS_D 130")]
    [InlineData(150, "MOD_D 130")]
    [InlineData(175, "BACKATK 50")]
    [InlineData(150, "FRONTATK 50")]
    [InlineData(75, "target DAMAGE_AMOUNT 50")]
    [InlineData(170, "target DEF 0 -20")]
    public void DamageDependsOnAttackerAndTarget(int damage, string how)
    {
        // The first word becomes the element of the attacker and the last one that of the target.
        // An empty text still splits into one empty word, so both indexes are valid.
        var words = how.Split(' ');
        var attacker = battle.AddCompanion(change: row => row.fiveElements = words[0]);
        var target = battle.AddEnemy(change: row =>
        {
            (row.fiveElements, row.enemyLevel) = (words[^1], "Boss");
            // A defence far above the attack must not lead to zero or negative damage: the lowest
            // hit is 1.
            if (how == "hopeless") row.def = [5000];
        });
        (attacker.Forward, target.Forward) = (Vector3.UnitX, -Vector3.UnitX);
        // One unit of height is enough for the bonus of a tenth: 150 * 1.1 = 165.
        if (how == "from above") attacker.Position += Vector3.UnitY;
        if (how == "critical") battle.Fight.Overrides.GMCritical(true, false);
        var holder = words[0] == "target" ? target : attacker;
        // The word "target" moves the command and its arguments one place to the right and gives
        // the effect to the target. If the word is not the name of a command, as with "critical",
        // no effect is added.
        if (Enum.TryParse<UtilityCommand>(words[0] == "target" ? words[1] : words[0], out var command))
        {
            var row = SmallFight.CreateStatusEffect(command, 3, words[(words[0] == "target" ? 2 : 1)..]);
            // The effect acts when the turn starts, which is before the damage is computed, so it
            // already counts for this attack.
            row.activeTiming = "UnitTurnStart";
            SmallFight.AddEffect(holder, row);
        }

        var hit = Assert.Single(battle.Attack(attacker, target).damageActions);
        Assert.Equal((damage, 1000 - damage), (hit.damage, hit.hp_Remaining));
        // The totals of both units must agree with the single hit, so damage is neither lost nor
        // counted twice in the statistics.
        Assert.Equal((damage, damage), (attacker.Attr.TotalDamage, target.Attr.TotalHurt));
    }

    /// <summary>
    /// The second enemy stands at x = 3.5. A landing position at 5 lies beyond it, so the attack
    /// passes through both enemies; one at 1 stops short of it and leaves only one hit.
    /// </summary>
    [Theory]
    [InlineData(5, 2)]
    [InlineData(1, 1)]
    public void PenetratingAttackHitsAllUnitsUpToLandingPosition(float landing, int hitCount)
    {
        var (attacker, target) = (battle.AddCompanion(), battle.AddEnemy());
        battle.AddEnemy(x: 3.5f);
        attacker.NormalAttack = SmallFight.Skill(attacker, static row => (row.range, row.rangeArgs, row.attackTarget) = ("Penetrate", "1", "AllEnemy"));
        battle.BeginTurn(attacker);
        battle.Fight.AddToClickTargets(target);
        // The landing position has to be set before the attack, because it decides how far the
        // penetrating attack reaches.
        battle.Fight.SetLandingPosition(new Vector3(landing, 0, 0));
        battle.Fight.Attack();
        Assert.Equal(hitCount, battle.Rules.roundAction.attackActions[0].damageActions.Count);
    }

    /// <summary>
    /// A bonus of 100 percent doubles 150 to 300. The second attack repeats the check because the
    /// effect acts again before it: the result must stay at 300 and not grow with each acting.
    /// </summary>
    [Fact]
    public void EffectBeforeAttackCountsForThatAttack()
    {
        var (attacker, target) = (battle.AddCompanion(), battle.AddEnemy());
        var row = SmallFight.CreateStatusEffect(UtilityCommand.SKILL_DAMAGE, 3, "100");
        row.activeTiming = "AnyAttackBefore";
        SmallFight.AddEffect(attacker, row);
        Assert.Equal(300, battle.Attack(attacker, target).damageActions[0].damage);
        Assert.Equal(300, battle.Attack(attacker, target).damageActions[0].damage);
    }

    /// <summary>
    /// The armour adds 50 to a defence of 50, so the first hit deals 200 - 100 = 100. That hit uses
    /// up the second of its two actings, but the armour must still count for it. The next attack
    /// finds no armour and deals 150 again.
    /// </summary>
    [Fact]
    public void EffectThatEndsWithHitStillCountsForIt()
    {
        var (attacker, target) = (battle.AddCompanion(), battle.AddEnemy());
        var armour = SmallFight.CreateStatusEffect(UtilityCommand.DEF, 2, "0", "50");
        // This status effect can act twice: once at the start of the turn, and once when the unit is hit.
        (armour.activeTiming, armour.updateTiming) = ("UnitTurnStart", "Active");
        SmallFight.AddEffect(target, armour);
        Assert.Equal(100, battle.Attack(attacker, target).damageActions[0].damage);
        Assert.Equal(150, battle.Attack(attacker, target).damageActions[0].damage);
    }

    /// <summary>
    /// `range` is the weapon length of the target and `hp` the health of the attacker. With 3 the
    /// target strikes first, with 2 both strike together, and with 1 its counter-attack comes after
    /// the hit.
    /// </summary>
    [Theory]
    [InlineData(3, 1000, "enemy companion")] // the target has the longer weapon and strikes first
    [InlineData(3, 100, "companion")] // the target strikes first and defeats the attacker
    [InlineData(2, 100, "companion enemy")] // both strike at once, so the attack still hits
    [InlineData(1, 1000, "enemy companion late")]
    public void LongerWeaponStrikesFirstInCounterAttack(float range, int hp, string order)
    {
        var attacker = battle.AddCompanion(change: row => (row.weaponType, row.hp) = ("Short", [hp]));
        var target = battle.AddEnemy(change: row => (row.weaponType, row.rng) = ("Short", range));
        battle.Fight.Overrides.GMCounter(true, -1, false);

        var action = battle.Attack(attacker, target);
        // This lists who was hit, in the order of the hits, and not who struck.
        var hits = string.Join(' ', action.damageActions.Select(hit => hit.underer == attacker ? "companion" : "enemy"));
        // Two rows are worded by striker, so they are turned round here: if the enemy strikes
        // first, the companion is the first to be hit. In the last row the enemy is hit first. The
        // other two rows already name the units that are hit.
        Assert.Equal(order switch { "enemy companion" => "companion enemy", "enemy companion late" => "enemy companion", _ => order }, hits);
        // The counter-attack deals 150, so an attacker with 100 health dies and one with 1000
        // survives.
        Assert.Equal(hp <= 150, attacker.IsDead);
        Assert.Single(action.FindCounterAtkDamageAction());
    }

    /// <summary>
    /// The target would strike first, but a status effect defeats the target or cancels the counter-attack. In the last case, the status effect acts too late.
    /// </summary>
    [Theory]
    [InlineData("DEAD", "Selected", "", false)]
    [InlineData("COUNTERINVALID", "Self", "", false)]
    [InlineData("COUNTERINVALID", "Selected", "AnyAttackBefore", true)]
    public void EffectCanCancelCounterAttack(string command, string target, string timing, bool hasCounterAttack)
    {
        using var tables = new TableFiles();
        // The table holds a single status effect with ID 1, which the skill below refers to by
        // that ID. It is loaded before the attack looks it up.
        tables.Write("Utility", $$"""[{ "ID": 1, "utilityCommand": "{{command}}", "activeTiming": "{{timing}}" }]""").Load(UtilityPreset.Instance.InitializeAsync);
        var attacker = battle.AddCompanion(change: static row => row.weaponType = "Short");
        // The longer weapon makes the counter-attack come before the hit. An effect therefore has
        // to act early to prevent it.
        var other = battle.AddEnemy(change: static row => (row.weaponType, row.rng) = ("Short", 3));
        attacker.NormalAttack = SmallFight.Skill(attacker, row => (row.utilityTarget_1_1, row.utilityIDs_1_1) = (target, [1]));
        battle.Fight.Overrides.GMCounter(true, -1, false);

        var action = battle.Attack(attacker, other);
        // A counter-attack that takes place costs the attacker 150 of its 1000 health. If it is
        // cancelled, the type goes back to NotSet and the health is untouched.
        Assert.Equal(hasCounterAttack ? (CounterAttackType.CounterAttack, 850) : (CounterAttackType.NotSet, 1000), (action.counterAttackType, attacker.GetHp()));
        // The information about the counter-attack exists even if it was cancelled; only its
        // trigger flag tells whether it took place.
        Assert.Equal(hasCounterAttack, battle.Fight.CounterAttacks.counterAttackInfo!.isTrigger);
    }

    /// <summary>
    /// The counter-attack puts the attacker among the units that are hit in this action. An effect
    /// for "Underers" must still go only to the target of the skill. The health of 850 proves that
    /// the attacker was hit, its defence of 50 that it did not get the effect, and the 45 of the
    /// target that the effect did act.
    /// </summary>
    [Fact]
    public void SkillEffectDoesNotReachAttackerHitByCounterAttack()
    {
        using var tables = new TableFiles();
        tables.Write("Utility", """[{ "ID": 1, "utilityCommand": "DEF", "arg_2": "-5", "activeTiming": "UnitTurnStart" }]""").Load(UtilityPreset.Instance.InitializeAsync);
        var (attacker, target) = (battle.AddCompanion(change: static row => row.weaponType = "Short"), battle.AddEnemy(change: static row => row.weaponType = "Short"));
        attacker.NormalAttack = SmallFight.Skill(attacker, static row => (row.utilityTarget_2_1, row.utilityIDs_2_1) = ("Underers", [1]));
        battle.Fight.Overrides.GMCounter(true, -1, false);
        battle.Attack(attacker, target);
        Assert.Equal((850, 50f, 45f), (attacker.GetHp(), attacker.Attr.Def, target.Attr.Def));
    }

    /// <summary>
    /// The interceptor stands at the origin, halfway between the attacker at -4 and the target at
    /// 4. It strikes the attacker on the way, and the attack ends there: the only hit of the action
    /// is the one on the attacker.
    /// </summary>
    [Fact]
    public void UnitOnPathInterceptsAttacker()
    {
        var attacker = battle.AddCompanion(-4, row => row.weaponType = "Short");
        var (target, interceptor) = (battle.AddEnemy(4, row => row.weaponType = "Short"), battle.AddEnemy(0, row => row.weaponType = "Short"));
        battle.Fight.Overrides.GMIntercept(true, -1, false);
        attacker.characterRoute!.ForwardState = RouteState_Forward.RouteDetect_ForwardJump;
        // The route is given by hand: one path for one target, with the interceptor standing on
        // its middle point. The expected route key 0 and value 1 at the end of the test match this
        // path and this point.
        attacker.characterRoute.forwardRealPoint_Enemies.Add([[attacker.Position, Vector3.Zero, target.Position]]);
        battle.BeginTurn(attacker);
        battle.Fight.clickTargets.Add(target);
        battle.Fight.Attack();

        var action = Assert.Single(battle.Rules.roundAction.attackActions);
        Assert.Equal((interceptor, CounterAttackType.Intercept), (action.Intercepter, action.counterAttackType));
        Assert.Equal((attacker, 150), (Assert.Single(action.damageActions).underer, 1000 - attacker.GetHp()));
        Assert.Equal((0, 1), (battle.Fight.CounterAttacks.counterAttackInfo!.routeKey, battle.Fight.CounterAttacks.counterAttackInfo.routeValue));
    }

    /// <summary>
    /// The target has 100 health and takes 150, so it dies in this attack. Its own death effect
    /// must act before its status effects are removed, and the death must be reported once only.
    /// </summary>
    [Fact]
    public void UnitDiesOnceAndItsDeathEffectsAct()
    {
        var (attacker, target, ally) = (battle.AddCompanion(), battle.AddEnemy(change: row => row.hp = [100]), battle.AddEnemy(3));
        var deathEffect = SmallFight.CreateStatusEffect(UtilityCommand.ATK, 9, "0", "7");
        deathEffect.activeTiming = "BeKilled";
        SmallFight.AddEffect(target, deathEffect);
        var fear = SmallFight.CreateStatusEffect(UtilityCommand.FEAR, 9);
        // The last argument is the unit that causes the fear. The fear of the attacker comes from
        // the target and ends with the target's death, while that of the ally comes from the
        // living attacker and stays.
        SmallFight.AddEffect(attacker, fear, target);
        SmallFight.AddEffect(ally, fear, attacker);
        var defeated = new List<Character>();
        battle.Rules.UnitDied += defeated.Add;

        var action = battle.Attack(attacker, target);
        // Further loss of health on a defeated unit must neither raise the event again nor push
        // the health below zero.
        target.AddHp(-5, battle.Rules.OnAnyCharacterHpChanged);
        Assert.Equal([target], defeated);
        Assert.Equal([target], action.deadCharacters);
        Assert.Contains(action.damageActions[0].demageUtilities, acted => acted is { type: UtilityActing.UtilityActingType.acting } && acted.character == target);
        Assert.Equal((0, DeadState.Dying, 0), (target.GetHp(), target.DeadState, target.buffList.Count));
        Assert.Empty(attacker.buffList);
        Assert.Single(ally.buffList);
        Assert.DoesNotContain(target, battle.Fight.Characters.OrderingList);
    }

    [Fact]
    public void ShieldTakesDamageFirstAndMissCausesNone()
    {
        var (attacker, target) = (battle.AddCompanion(), battle.AddEnemy());
        // The shield is worth 5 percent of 1000 health plus 50, so 100 in all.
        var shield = SmallFight.AddEffect(target, SmallFight.CreateStatusEffect(UtilityCommand.LIFE_SHEILD, 9, "5", "50"));
        // The forced miss is used up by the first attack; the second one hits without any further
        // call.
        battle.Fight.Overrides.GMMiss(true, false);
        Assert.True(battle.Attack(attacker, target).damageActions[0].isMiss);
        Assert.Equal((1000, 100, 60), (target.GetHp(), target.Attr.NowHpSheild, target.GetUnyoungValue()));
        Assert.Contains(shield, target.buffList);

        battle.Attack(attacker, target);
        // Of the 150 damage, the shield takes 100 and the health the other 50. The empty shield is
        // then removed from the list of effects.
        Assert.Equal((950, 0), (target.GetHp(), target.Attr.NowHpSheild));
        Assert.Empty(target.buffList);
        // The target goes from 60 after the miss to 50 after the hit, although most of that damage
        // went into its shield.
        Assert.Equal((50, 60), (target.GetUnyoungValue(), attacker.GetUnyoungValue()));
    }

    /// <summary>
    /// The heavy weapon pushes the target from 2 into the ally at 5.1. The collision deals 75 to
    /// the ally, half of the hit: its shield takes 25 and its health 50. The target loses only the
    /// 150 of the hit itself.
    /// </summary>
    [Fact]
    public void KnockbackCollisionIsRecordedForDisplay()
    {
        var (attacker, target, ally) = (battle.AddCompanion(0, static row => row.weaponType = "Heavy"), battle.AddEnemy(2), battle.AddEnemy(5.1f));
        var shield = SmallFight.AddEffect(ally, SmallFight.CreateStatusEffect(UtilityCommand.LIFE_SHEILD, 9, "0", "25"));
        var action = battle.Attack(attacker, target);
        Assert.Equal((850, 950), (target.GetHp(), ally.GetHp()));
        // The used-up shield has to appear in the action as a removed effect, since the display
        // works from this record. The entry is found by comparing values, not by reference.
        Assert.Contains(new UtilityActing(UtilityActing.UtilityActingType.buffRemove, ally, shield), action.attackAfterUtilities);
    }

    /// <summary>
    /// Units are written by their BattleID. Enemies count from 5 in the order in which they are
    /// added, so "56" stands for the first two enemies.
    /// </summary>
    [Theory]
    [InlineData("Circle", "0;0;3", "AllEnemy", "56")]
    [InlineData("Rectangle", "180;2;9", "AllEnemy", "57")] // the rectangle leads away from the attacker
    [InlineData("Sector", "0;90;3", "All", "5")]
    [InlineData("All", "", "AllFriend", "1")]
    public void SkillHitsUnitsInItsShape(string range, string data, string target, string reached)
    {
        var (attacker, _) = (battle.AddCompanion(-4), battle.AddCompanion(-20));
        var (first, _, _) = (battle.AddEnemy(0), battle.AddEnemy(1), battle.AddEnemy(7));
        // Unit 6 moves 2.5 to the side. It is about 2.7 away from the first enemy, so the circle
        // of 3 still reaches it, but the rectangle and the sector do not.
        battle.Fight.Characters.GetCharacterWithBattleID(6)!.Position = new Vector3(1, 0, 2.5f);
        attacker.NormalAttack = SmallFight.Skill(attacker, row => (row.range, row.rangeArgs, row.attackTarget) = (range, data, target));
        battle.BeginTurn(attacker);
        battle.Fight.clickTargets.Add(first);
        battle.Fight.Attack();
        Assert.Equal(reached, string.Concat(battle.Rules.AttackUnderers.Select(unit => unit.BattleID)));
    }

    /// <param name="hitCount">Number of acupoints that the player hits, out of three.</param>
    [Theory]
    [InlineData(3, 259, "SEALACUPOINT IMMOBILIZATION")]
    [InlineData(2, 216, "SEALACUPOINT SEALSKILL")]
    [InlineData(0, 150, "SEALACUPOINT")]
    public void AttackOnEnemyWithoutMoraleWaitsForAcupoints(int hitCount, int damage, string states)
    {
        // Each acupoint that is hit multiplies the damage by 1.2: two give 150 * 1.44 = 216, three
        // give 150 * 1.728 = 259 after rounding down. The other enemy has no morale either, but it
        // takes the plain 150, because the acupoints belong to the first target.
        var (attacker, target, other) = (battle.AddCompanion(), battle.AddEnemy(), battle.AddEnemy());
        battle.Fight.Acupoints.IsAvailable = true;
        target.InitUnyoungValue(0);
        other.InitUnyoungValue(0);
        battle.BeginTurn(attacker);
        battle.Fight.AddToClickTargets(target);
        battle.Fight.AddToClickTargets(other);
        battle.Fight.Attack();
        // The attack stops here without any damage until the result of the acupoints is reported.
        Assert.Equal((true, 1000), (battle.Rules.IsWaitingForAcupoints, target.GetHp()));

        battle.Fight.Acupoint(hitCount, 3);
        Assert.Equal((1000 - damage, 850), (target.GetHp(), other.GetHp()));
        Assert.Equal(states, string.Join(' ', target.buffList.Select(buff => buff.Command)));
        battle.Fight.EndTurn();
        // The states last through the target's own next turn. After it they are gone and its
        // morale is back at 50.
        battle.PassTurn(target);
        Assert.Empty(target.buffList);
        Assert.Equal(50, target.GetUnyoungValue());
    }

    /// <summary>
    /// A counter-attack knocks the attacker away from its landing position. A target that is defeated by the acupoints does not counter-attack.
    /// </summary>
    [Theory]
    [InlineData(200, false)]
    [InlineData(1000, true)]
    public void CounterAttackFollowsAfterAcupointsUnlessTargetDies(int hp, bool hasCounterAttack)
    {
        // The longer weapon of the attacker makes its hit come first, so the counter-attack
        // depends on whether the target survives. Three acupoints deal 259, which defeats a target
        // with 200 health but not one with 1000.
        var attacker = battle.AddCompanion(change: static row => (row.weaponType, row.rng) = ("Short", 3));
        var target = battle.AddEnemy(change: row => (row.weaponType, row.hp) = ("Short", [hp]));
        battle.Fight.Acupoints.IsAvailable = true;
        battle.Fight.Overrides.GMCounter(true, -1, false);
        target.InitUnyoungValue(0);
        battle.BeginTurn(attacker);
        battle.Fight.AddToClickTargets(target);
        var landing = new Vector3(2, 0, 3);
        battle.Fight.SetLandingPosition(landing);
        battle.Fight.Attack();
        battle.Fight.Acupoint(3, 3);
        Assert.Equal((hasCounterAttack, !hasCounterAttack), (attacker.GetHp() < 1000, attacker.FallPosition == landing));
    }

    [Fact]
    public void EffectsAfterAttackActOnSelectedTarget()
    {
        using var tables = new TableFiles();
        tables.Write("Utility", """
            [{ "ID": 1, "utilityCommand": "ATK", "arg_2": "-5", "activeTiming": "UnitTurnStart" },
             { "ID": 2, "utilityCommand": "DEF", "arg_2": "-5", "activeTiming": "UnitTurnStart" }]
            """).Load(UtilityPreset.Instance.InitializeAsync);
        // The selected enemy is the middle one of three. An effect that went to the first or last
        // unit hit, instead of the selected one, would show up below.
        var (attacker, near, target, far) = (battle.AddCompanion(), battle.AddEnemy(1), battle.AddEnemy(2), battle.AddEnemy(3));
        attacker.NormalAttack = SmallFight.Skill(attacker, row =>
        {
            (row.range, row.attackTarget) = ("All", "AllEnemy");
            (row.utilityTarget_2_1, row.utilityIDs_2_1, row.utilityTarget_2_2, row.utilityIDs_2_2) = ("Selected", [1], "Underers", [2]);
        });

        Assert.Equal([near, target, far], battle.Attack(attacker, target).damageActions.Select(hit => hit.underer));
        // Only the selected enemy loses attack, but all three that were hit lose defence.
        Assert.Equal([200f, 195, 200], new[] { near, target, far }.Select(unit => unit.Attr.Atk));
        Assert.Equal([45f, 45, 45], new[] { near, target, far }.Select(unit => unit.Attr.Def));
    }
}
