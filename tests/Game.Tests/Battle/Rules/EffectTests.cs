/*
 * Checks the life of status effects: how they are added, stacked, triggered, counted down and
 * removed, and what they do to attributes, health and turns. Most tests describe an effect as a
 * table row, add it to a unit of a small fight, play turns or attacks and compare the attributes.
 * A standard unit has 1000 health, 200 attack, 50 defence, 100 weight and 50 morale, which
 * explains most expected numbers. Some tests load tables first, because passive skills look up
 * their effects there.
 */
using Kelto.BattleScene;

namespace Kelto.Tests;

public class EffectTests
{
    readonly SmallFight battle = new();

    [Fact]
    public void RepeatedEffectIsRefreshedStackedOrRejected()
    {
        var unit = battle.AddCompanion();
        // The first argument is a percentage and the second a fixed amount, so each copy adds 10
        // to the attack of 200.
        var row = SmallFight.CreateStatusEffect(UtilityCommand.ATK, 2, "0", "10");
        (row.limitation, row.stackMax) = ("Stackable", 2);
        // The third copy exceeds the stack limit of 2 and is rejected: 200 + 2 * 10 = 220.
        for (var i = 0; i < 3; i++) SmallFight.AddEffect(unit, row);
        Assert.Equal((2, 220), (unit.buffList.Count, unit.Attr.Atk));

        row.limitation = "Unique";
        unit.RemoveAllBuffs();
        SmallFight.AddEffect(unit, row);
        // A unique effect rejects the second copy and keeps the first, so the attack is 210.
        SmallFight.AddEffect(unit, row);
        Assert.Equal((1, 210), (unit.buffList.Count, unit.Attr.Atk));

        (row.limitation, row.duration) = ("Refreshable", 7);
        unit.RemoveAllBuffs();
        SmallFight.AddEffect(unit, row);
        // A refresh takes the duration of the new copy, even if it is shorter than the one still
        // running.
        row.duration = 5;
        Assert.Equal(5, SmallFight.AddEffect(unit, row).Duration);

        var otherEffect = SmallFight.CreateStatusEffect(UtilityCommand.DEF, 2, "0", "10");
        (otherEffect.group, row.group) = (3, 3);
        unit.RemoveAllBuffs();
        SmallFight.AddEffect(unit, row);
        // Effects of the same group replace each other, even if they have different commands. The
        // attack therefore falls back to 200.
        SmallFight.AddEffect(unit, otherEffect);
        Assert.Equal((UtilityCommand.DEF, 200f), (Assert.Single(unit.buffList).Command, unit.Attr.Atk));
    }

    /// <summary>Uses the real tables, because the description of this companion's passive skill promises the shields.</summary>
    [Fact]
    public void CompanionGivesNewShieldAfterEachOfHerActions()
    {
        const int companionWithShields = 5;
        using var world = new World();
        GameContent.Open();
        world.Run(() => Task.WhenAll(SabrelPreset.Instance.InitializeAsync(), PassiveSkillPreset.Instance.InitializeAsync(), UtilityPreset.Instance.InitializeAsync(),
            ConditionPreset.Instance.InitializeAsync()));
        var ally = battle.AddCompanion();
        // This unit is built by hand, because it needs the preset from the real tables instead of
        // a test row.
        var unit = battle.Fight.Characters.Add(new Character(battle.Fight, new Sabrel { PresetID = companionWithShields, PassiveSkillLevel = 1 }, 1));
        // The fight is never opened in this test, so the passive skill has to be started here.
        unit.PassiveSkill!.RunUtility();
        battle.PassTurn(unit);
        var shield = ally.Attr.NowHpSheild;
        battle.PassTurn(unit);
        // The second shield is added to what is left of the first: 25 + 25 = 50.
        Assert.Equal((25, 50), (shield, ally.Attr.NowHpSheild));
    }

    [Fact]
    public void EffectsEndByTurnsOrHitsButNotInTheirFirstTurn()
    {
        var (unit, enemy) = (battle.AddCompanion(), battle.AddEnemy());
        battle.BeginTurn(unit);
        // The effect lasts one turn but starts during the unit's own turn, which does not count.
        // The enemy's turn does not count either, so the effect ends with the unit's next turn:
        // 200, then 300, then 200 again.
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.ATK, 1, "50"));
        battle.Fight.EndTurn();
        Assert.Equal(300, unit.Attr.Atk);
        battle.PassTurn(enemy);
        Assert.Equal(300, unit.Attr.Atk);
        battle.PassTurn(unit);
        Assert.Equal((200f, 0), (unit.Attr.Atk, unit.buffList.Count));

        var brittle = SmallFight.CreateStatusEffect(UtilityCommand.DEF, 9, "100");
        brittle.flag = "RemoveIfUnderAttackHit";
        var permanentEffect = SmallFight.CreateStatusEffect(UtilityCommand.AGI, 9, "0", "5");
        // The second flag is stronger than the first: a hit removes the brittle effect, but this
        // one stays. Defence returns to 50 and agility keeps its 5 extra points.
        permanentEffect.flag = "RemoveIfUnderAttackHit;CannotRemove";
        SmallFight.AddEffect(unit, brittle);
        SmallFight.AddEffect(unit, permanentEffect);
        battle.Attack(enemy, unit);
        Assert.Equal((50f, 1005), (unit.Attr.Def, unit.Attr.Agi));
    }

    [Fact]
    public void ResistanceAndInvincibilityRejectEffects()
    {
        var unit = battle.AddCompanion();
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.BURNING_R, 9, "100"));
        // Full resistance rejects the burning effect, so only the resistance itself is in the
        // list.
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.BURNING, 9, "10"));
        Assert.Single(unit.buffList);
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.INVINCIBLE, 9));
        var debuff = SmallFight.CreateStatusEffect(UtilityCommand.DEF, 9, "-10");
        debuff.state = "Negative";
        // Invincibility rejects negative effects, so the count stays at 2. It also reduces the
        // damage of a hit to 0.
        SmallFight.AddEffect(unit, debuff);
        Assert.Equal(2, unit.buffList.Count);
        Assert.Equal((0, 1000), (battle.Attack(battle.AddEnemy(), unit).damageActions[0].damage, unit.GetHp()));
    }

    /// <param name="before">Health that the unit loses in two turns.</param>
    /// <param name="after">Health that the unit loses in two turns after a hit by an attacker with the given element.</param>
    [Theory]
    [InlineData(UtilityCommand.BLEEDING, "Water", "3", "", 60, 60)]
    [InlineData(UtilityCommand.POISONING, "Water", "30.6", "10", 62, 82)]
    [InlineData(UtilityCommand.BURNING, "Wood", "25", "4", 50, 50)]
    public void DamageOverTimeGrowsAfterMatchingElement(UtilityCommand command, string element, string first, string second, int before, int after)
    {
        var (unit, other) = (battle.AddCompanion(), battle.AddCompanion());
        var enemy = battle.AddEnemy(change: row => row.fiveElements = element);
        // Bleeding takes 3 percent of 1000 per turn, which is 30. Poison takes 30.6, rounded to
        // 31, and 40.6, rounded to 41, after a hit by Water. Burning keeps its 25 per turn, but a
        // hit by Wood makes it 4 turns longer.
        var row = SmallFight.CreateStatusEffect(command, 3, first, second);
        // Both units share one effect object. The last check proves that the hit on one unit does
        // not change the effect on the other.
        var effect = UtilityFactory.CreateUtility(row, 5);
        effect.Cast(unit, false);
        effect.Cast(other, false);
        Assert.Equal(before, Lose(unit, 2));
        battle.Attack(enemy, unit);
        // Two of the three turns are over, so 1 is left. Burning gets 4 more.
        Assert.Equal(command == UtilityCommand.BURNING ? 5 : 1, unit.buffList[0].Duration);
        // Gives all commands the same two remaining turns, so that the losses can be compared and
        // the effect ends afterwards.
        unit.buffList[0].Duration = 2;
        Assert.Equal(after, Lose(unit, 2));
        Assert.Empty(unit.buffList);
        Assert.Equal(before, Lose(other, 2));

        // Health is read anew at each call, so the damage of the attack in between is not counted.
        int Lose(Character hurt, int turns)
        {
            var hp = hurt.GetHp();
            for (var i = 0; i < turns; i++) battle.PassTurn(hurt);
            return hp - hurt.GetHp();
        }
    }

    [Fact]
    public void PetrifiedUnitSkipsTurnsUntilFireHit()
    {
        var unit = battle.AddCompanion();
        var enemy = battle.AddEnemy(change: row => row.fiveElements = "Fire");
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.PETRIFIED, 9));
        // False means that the unit cannot act. The turn has been started all the same and must be
        // ended.
        Assert.False(battle.BeginTurn(unit));
        battle.Fight.EndTurn();
        // The hit by Fire is critical and also ends the petrification. The unit can act again, and
        // the next hit is a normal one.
        Assert.True(battle.Attack(enemy, unit).damageActions[0].isCri);
        Assert.True(battle.BeginTurn(unit));
        battle.Fight.EndTurn();
        Assert.False(battle.Attack(enemy, unit).damageActions[0].isCri);
    }

    [Fact]
    public void EffectIsTransferredToNearAllies()
    {
        var (unit, near, far) = (battle.AddCompanion(0), battle.AddCompanion(2), battle.AddCompanion(9));
        var passed = new Utility(SmallFight.CreateStatusEffect(UtilityCommand.DEF, 2, "0", "5"), 0);
        // The last value of the range is the radius. The ally at 2 is inside it and the ally at 9
        // is not. The unit passes the effect on without getting it itself.
        var group = new UtilityTransferGroup(UtilityActiveTiming.UnderAttackHit, UtilityRange.Circle, [0, 0, 3], TargetType.AllFriend, 100, [passed]);
        Assert.True(group.Active(unit, isCounterAttack: false));
        Assert.Equal((50f, 55f, 50f), (unit.Attr.Def, near.Attr.Def, far.Attr.Def));
        // The group does not react to hits of a counterattack.
        Assert.False(group.Active(unit, isCounterAttack: true));
    }

    /// <summary>
    /// In a match, the unit is an enemy on the other player's client. Both clients must calculate the same result, so its own effects don't react to its death.
    /// </summary>
    [Theory]
    [InlineData(BattleEnterMode.Online, 60)]
    [InlineData(BattleEnterMode.PVP, 50)]
    public void CompanionEffectsReactToOwnDeathExceptInMatches(BattleEnterMode mode, int morale)
    {
        var match = new SmallFight(new Fight(seed: 7) { EnterMode = mode, MovementConfig = new AllWeaponConfig() });
        var unit = match.AddCompanion();
        // The effect adds 10 morale when any unit leaves the fight. Morale of 60 therefore proves
        // that it reacted to the death of its own unit, and 50 that it did not.
        var row = SmallFight.CreateStatusEffect(UtilityCommand.UNYONG, 9, "0", "10");
        row.activeTiming = "AnyoneRetreat";
        SmallFight.AddEffect(unit, row);
        // The callback lets the rules handle the death. Without it, the health would change but
        // nothing would remove the unit from the fight.
        unit.AddHp(-1000, match.Rules.OnAnyCharacterHpChanged);
        Assert.Equal(morale, unit.GetUnyoungValue());
        Assert.Empty(match.Fight.Characters.GetAllCharacter());
    }

    [Fact]
    public void DamageIsReflectedAndHitsRaiseCriticalDamage()
    {
        var (unit, enemy) = (battle.AddCompanion(), battle.AddEnemy());
        SmallFight.AddEffect(enemy, SmallFight.CreateStatusEffect(UtilityCommand.DAMAGE_REFLECT, 9, "30"));
        var counting = (Utility_HitNumberConvert)SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.HITNUMBER_CONVERT, 9, "CRIDAMAGE_ATTACKER", "50"));
        battle.Attack(unit, enemy);
        // The hit does 150 damage, and 30 percent of it, 45, comes back to the attacker.
        Assert.Equal((955, 1), (unit.GetHp(), counting.HitNumber));
        battle.Fight.Overrides.GMCritical(true, false);
        // The forced critical hit does twice the 150 of the first attack, helped by the hits
        // counted so far.
        Assert.Equal(300, battle.Attack(unit, enemy).damageActions[0].damage);
    }

    [Fact]
    public void PercentagesAreExact()
    {
        var (unit, enemy) = (battle.AddCompanion(), battle.AddEnemy());
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.WEIGHT, 9, "-20"));
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.LIFE_SHEILD, 9, "10"));
        Assert.Equal((80, 100), (unit.Attr.Weight, unit.Attr.NowHpSheild));
        ((Utility_DamageReflect)SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.DAMAGE_REFLECT, 9, "30"))).DamageReflect(unit, enemy, 5);
        // 30 percent of 5 is 1.5, which rounds to 2. An inexact product slightly below 1.5 would
        // round to 1 and leave 999.
        Assert.Equal(998, enemy.GetHp());
    }

    [Fact]
    public void WaitingTimeCannotBeConverted()
    {
        var unit = battle.AddCompanion();
        // Weight is the waiting time. It can be neither the source nor the result of a conversion,
        // so both attributes keep their values.
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.STATUS_CONVERT, 9, "WEIGHT", "DEF", "10"));
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.STATUS_CONVERT, 9, "ATK", "WEIGHT", "10"));
        Assert.Equal((100, 200f), (unit.Attr.Weight, unit.Attr.Atk));
    }

    [Fact]
    public void FailedPassiveSkillDoesNotStopOthers()
    {
        using var tables = new TableFiles();
        // The effect adds 10 percent of maximum health when the round starts, which raises the
        // event that the test uses to cause an error.
        tables.Write("Utility", """[{ "ID": 1, "utilityCommand": "MAXHP", "arg_1": "10", "activeTiming": "RoundTurnStart" }]""").Load(UtilityPreset.Instance.InitializeAsync);
        var (first, second) = (battle.AddCompanion(), battle.AddCompanion());
        foreach (var unit in (Character[])[first, second]) unit.PassiveSkill = new PassiveSkill(new PassiveSkillPreset { utilityIDs = [1] }, unit);
        // The failed assertion is intended: it throws while the passive skill of the first unit is
        // running.
        battle.Rules.HpChanged += unit => Assert.NotSame(first, unit);
        battle.Fight.Open();
        // The world must have collected exactly this one error, and the second unit must still get
        // its bonus: 1000 + 100.
        Assert.Single(tables.World.TakeErrors());
        Assert.Equal(1100, second.GetMaxHp());
    }

    [Fact]
    public void EndOfEffectRevertsOnlyItsOwnChanges()
    {
        var (unit, other) = (battle.AddCompanion(), battle.AddCompanion(change: row => row.hp = [2000]));
        // One effect object is cast on two units with different health. It has to remember its
        // amount for each unit: 150 for one and 300 for the other.
        var stronger = UtilityFactory.CreateUtility(SmallFight.CreateStatusEffect(UtilityCommand.MAXHP, 2, "15"), 0);
        stronger.Cast(unit, false);
        stronger.Cast(other, false);
        Assert.Equal((1150, 1150, 2300), (unit.GetHp(), unit.GetMaxHp(), other.GetMaxHp()));
        unit.AddHp(-1000);
        unit.RemoveAllBuffs();
        // Only the maximum drops by 150. Current health is already below the new maximum, so it is
        // not reduced again.
        Assert.Equal((150, 1000), (unit.GetHp(), unit.GetMaxHp()));

        unit.Attr.CurrentWeight = 30;
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.WEIGHT, 2, "-50"));
        // The effect takes 50 from the weight, but the current weight has only 30 to lose and
        // stops at 0.
        Assert.Equal((0, 50), (unit.Attr.CurrentWeight, unit.Attr.Weight));
        unit.RemoveAllBuffs();
        // The end of the effect gives back the 30 that were really taken, not 50.
        Assert.Equal((30, 100), (unit.Attr.CurrentWeight, unit.Attr.Weight));
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.WEIGHT, 2, "-50"));
        // The turn sets the current weight to the reduced 50. The end of the effect must now give
        // back the full 50.
        battle.PassTurn(unit);
        Assert.Equal(50, unit.Attr.CurrentWeight);
        unit.RemoveAllBuffs();
        Assert.Equal(100, unit.Attr.CurrentWeight);

        // A hit reduces the duration of all status effects that have acted in this turn. Check that this also works if one was removed before the hit.
        var brief = SmallFight.CreateStatusEffect(UtilityCommand.ATK, 2, "50");
        (brief.activeTiming, brief.updateTiming) = ("UnitTurnStart", "Active");
        SmallFight.AddEffect(unit, brief);
        battle.BeginTurn(unit);
        unit.RemoveAllBuffs();
        battle.Fight.AddToClickTargets(battle.AddEnemy());
        battle.Fight.Attack();
        Assert.Equal(200, unit.Attr.Atk);

        unit.AddHp(850);
        SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.LOSTHP_CONVERT, 2, "10", "ATK", "5"));
        // The bonus depends on lost health, so it changes while the effect is active. Its end must
        // revert the present bonus, not the one at the start.
        unit.AddHp(-350);
        unit.RemoveAllBuffs();
        Assert.Equal(200, unit.Attr.Atk);
    }

    [Fact]
    public void EffectsExtendRemoveAndDetonateOthers()
    {
        var unit = battle.AddCompanion();
        var charge = SmallFight.CreateStatusEffect(UtilityCommand.ATK, 5, "-10");
        (charge.limitation, charge.state) = ("Stackable", "Negative");
        // Four charges take 20 each from the attack: 200 - 80 = 120.
        for (var i = 0; i < 4; i++) SmallFight.AddEffect(unit, charge);
        var kept = SmallFight.AddEffect(unit, SmallFight.CreateStatusEffect(UtilityCommand.DEF, 5, "10"));

        Use(UtilityCommand.ALLBUFF_EXTEND, "Negative", "-2");
        // Only negative effects get shorter, from 5 to 3. The instant effects themselves do not
        // stay in the list.
        Assert.Equal([3, 3, 3, 3, 5], unit.buffList.Select(buff => buff.Duration));
        Use(UtilityCommand.BUFFREMOVE, "Negative", "1");
        // One charge is gone: 200 - 3 * 20 = 140.
        Assert.Equal((4, 140f), (unit.buffList.Count, unit.Attr.Atk));
        Use(UtilityCommand.DETONATE, $"{charge.ID}", "0.5", "100");
        // The detonation uses up all three remaining charges. It costs 250 health, and the attack
        // returns to 200.
        Assert.Equal((750, 200f), (unit.GetHp(), unit.Attr.Atk));
        Assert.Equal([kept], unit.buffList);
        // This takes more than the remaining duration, so the effect is gone after the next turn,
        // although that is an enemy's turn.
        Use(UtilityCommand.BUFF_EXTEND, $"{kept.ID}", "-9");
        battle.PassTurn(battle.AddEnemy());
        Assert.Empty(unit.buffList);

        void Use(UtilityCommand command, params string[] args) => SmallFight.AddEffect(unit, SmallFight.CreateInstantEffect(command, args));
    }

    [Fact]
    public void RemovingOneEffectNeverRemovesTheOldest()
    {
        var unit = battle.AddCompanion();
        var removal = SmallFight.CreateInstantEffect(UtilityCommand.BUFFREMOVE, "Positive", "1");
        // If any of the three effects could be removed at random, a single run would often miss
        // it. In 20 runs, the chance to spare the oldest each time is only about 0.03 percent.
        for (var times = 0; times < 20; times++)
        {
            unit.RemoveAllBuffs();
            var effects = Array.ConvertAll((UtilityCommand[])[UtilityCommand.ATK, UtilityCommand.DEF, UtilityCommand.AGI], command =>
            {
                var row = SmallFight.CreateStatusEffect(command, 5, "10");
                row.state = "Positive";
                return SmallFight.AddEffect(unit, row);
            });
            SmallFight.AddEffect(unit, removal);
            // The list is in the order of adding, so the oldest effect must still be at the front.
            Assert.Equal((2, effects[0]), (unit.buffList.Count, unit.buffList[0]));
        }
    }

    /// <summary>Checks conditions for a unit with a sword, half of its health, and a height of 1.6. It has two allies, one at a distance of 3.</summary>
    [Theory]
    [InlineData("Attribute_MaxHP", "<=", "50", true)]
    [InlineData("Attribute_MaxHP", "<", "50", false)]
    [InlineData("Attribute_ATK", ">=", "200", true)]
    [InlineData("Attribute_ATK", "", "200", false)]
    [InlineData("Height", "=", "2", true)]
    [InlineData("WeaponType", "Heavy", "Short", true)]
    [InlineData("FriendSurranding_AnySabrel", "2.9", "", false)]
    [InlineData("FriendSurranding_AnySabrel", "3", "", true)]
    [InlineData("FriendSurranding_WeaponType", "3", "Short", false)]
    [InlineData("FriendSurranding_WeaponType", "0", "Throw", true)]
    public void ConditionChecksUnitAndItsAllies(string command, string first, string second, bool holds)
    {
        // The allies have a different weapon, so the search for a sword nearby fails. The unit
        // itself does not count.
        var unit = battle.AddCompanion(0, row => row.weaponType = "Short");
        (unit.Position, _, _) = (new Vector3(0, 1.6f, 0), battle.AddCompanion(3), battle.AddCompanion(9));
        // Health is now at exactly 50 percent, which separates "<=" from "<". Distances include
        // their limit too: 3 finds the nearer ally and 2.9 does not. A distance of 0 means no
        // limit.
        unit.AddHp(-500);
        // The height of 1.6 is compared as the whole number 2. Arguments of "-" count as not
        // given.
        Assert.Equal(holds, new BattleScene.Condition(new ConditionPreset { command = command, arg_1 = first, arg_2 = second, arg_3 = "-", arg_4 = "-" }).Check(unit));
        // No attacker is passed to the check, so a condition about the attacker never holds,
        // whatever its command is.
        Assert.False(new BattleScene.Condition(new ConditionPreset { command = command, target = "Attacker", arg_1 = first, arg_2 = second }).Check(unit));
    }
}
