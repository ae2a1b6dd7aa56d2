/*
 * Checks the formulas for attributes, combat value, fatigue, random variance and prices against
 * small tables written for this purpose. The constructor registers a user with a single unit, then
 * loads the tables into the shared presets; the static methods in Tools find both there, so this
 * has to happen before any calculation. The tests change the unit, its accessories or the player
 * directly and compare the result with numbers that follow from the tables.
 */
using Kelto.Networking;

namespace Kelto.Tests;

/// <summary>Calculations with the attributes and the fatigue of units and with the player's currencies.</summary>
public sealed class UnitToolsTests : IDisposable
{
    readonly TableFiles files = new();
    readonly UserNetwork user = new();
    readonly Sabrel unit = new() { ID = 7, PresetID = 1, Level = 50, StrengthenATKValue = 5 };

    public UnitToolsTests()
    {
        // The calculations take no user as a parameter, so the instance must be registered first.
        // Key 7 equals the unit's ID, by which teams and spa rooms refer to it.
        UserNetwork.SetMonoInstance(user);
        user.SabrelNetwork.SabrelDict[7] = unit;
        // The ranges of the first unit span 99 level steps, which gives round numbers: hp grows by
        // 10 and atk by 1 per level. At level 50, this makes 100 + 49 * 10 = 590 hp and 10 + 49 =
        // 59 atk.
        files.Write("Sabrel", """
            [{"ID": 1, "hp": [100, 1090], "atk": [10, 109], "def": [10, 10], "agi": [1, 1], "dex": [1, 1], "cri": [1, 1], "blc": [50, 50],
              "weight": 3, "rng": 2, "fiveElements": "Fire", "weaponType": "Heavy"},
             {"ID": 2, "hp": [100, 185], "atk": [10, 61], "def": [10, 33], "cri": [51, 90], "weight": 3, "rng": 3.6}]
            """)
            .Write("Accessory", """
                [{"ID": 20, "fiveElements": 5, "hp": 10, "maxHp": 100, "weight": -9, "maxWeight": -9}, {"ID": 21, "fiveElements": 1, "hp": 10, "maxHp": 100}]
                """)
            .Write("ReformContents", """[{"ID": 30, "hp": 1000}, {"ID": 31, "hp": 7, "weapontypeArray": ["Heavy"]}, {"ID": 32, "hp": 9, "fiveElementArray": ["Wood"]}]""")
            .Write("SoulStone", """[{"ID": 40, "skillId": 32, "gSkillId": 31}]""")
            .Write("Fatigue", """
                [{"ID": 1, "paraName": "GeneralBottomLine", "paraValue": [8]}, {"ID": 2, "paraName": "RangeFull", "paraValue": [0, 20]},
                 {"ID": 3, "paraName": "RangeGood", "paraValue": [20, 50]}, {"ID": 4, "paraName": "RangeOverwork", "paraValue": [51, 99]},
                 {"ID": 5, "paraName": "FullStateValue", "paraValue": [5]}, {"ID": 6, "paraName": "OverworkStateValue", "paraValue": [30]}]
                """)
            .Load(SabrelPreset.Instance.InitializeAsync, AccessoryPreset.Instance.InitializeAsync, ReformContentsPreset.Instance.InitializeAsync,
                SoulStonePreset.Instance.InitializeAsync, FatiguePreset.Instance.InitializeAsync);
    }

    public void Dispose()
    {
        files.Dispose();
    }

    /// <summary>
    /// Level 0 continues the line downwards to 90, whereas levels above 100 stay at the maximum.
    /// </summary>
    [Theory]
    [InlineData(0, 90)]
    [InlineData(1, 100)]
    [InlineData(50, 590)]
    [InlineData(100, 1090)]
    [InlineData(120, 1090)]
    public void AttributesGrowUpToLevel100(int level, float hp) => Assert.Equal(hp, Tools.GetLevelAttribute_MaxHp(1, level));

    [Fact]
    public void BaseAttributesAreNotShownAsBonus()
    {
        // The ranges of this unit don't divide evenly by 99 steps, for example 85 hp. Every level
        // is tried because a rounding difference between base and total would appear as a bonus in
        // parentheses.
        unit.PresetID = 2;
        for (unit.Level = 1; unit.Level <= 100; unit.Level++)
            Assert.DoesNotContain('(', string.Concat(new Kelto.MainScene.CharacterToolUISabrelInfo(SabrelPreset.Instance.DictID[2], unit).SixAttributes));
    }

    [Fact]
    public void AccessoriesAndReformsAddToAttributes()
    {
        var accessories = user.AccessoryNetwork.AccessoryDict;
        (accessories[1], accessories[2]) = (new Accessory { PresetID = 20, Level = 9 }, new Accessory { PresetID = 21 });
        // ID 99 belongs to no accessory and adds nothing.
        unit.AccessoryArray = [1, 2, 99];
        // The 5 extra points of attack are the unit's StrengthenATKValue; the accessories
        // contribute only the 150 hp.
        Assert.Equal((590f + 150, 59f + 5), (Tools.GetTotal_MaxHp(unit), Tools.GetTotal_Atk(unit)));
        // The total isn't cut off at zero: 3 - 9 stays -6.
        Assert.Equal(3f - 9, Tools.GetTotal_Weight(unit));

        (unit.ReformState, unit.ReformContentArray) = (6, [30, 0, 77]);
        (unit.SoulFusionArray, unit.SoulFusionStatusArray) = ([40, 40, 0], [1, 0, 1]);
        // Content 30 adds 1000, while the entries 0 and 77 have no row and are skipped. The 7
        // comes from content 31, which requires the unit's weapon type. Content 32 requires Wood,
        // so its 9 is missing from the sum for this Fire unit.
        Assert.Equal(1590 + 150 + 10 + 7, Tools.GetTotal_MaxHp(unit));
    }

    /// <summary>
    /// The name of the weapon type is case-sensitive, so "heavy" doesn't get the value of "Heavy".
    /// </summary>
    [Theory]
    [InlineData("Heavy", 678)]
    [InlineData("heavy", 616)]
    public void CombatValueDependsOnWeaponType(string weapon, int expected) => Assert.Equal(expected, Tools.GetCombatValue(100, 10, 50, 100, 1000, 50, weapon));

    [Fact]
    public void TeamCombatValueCountsOnlyUnitsThatCanFight()
    {
        // No unit has ID 8, so the fourth place adds nothing.
        var team = new Team { Member1 = 7, Member4 = 8 };
        Assert.Equal(Tools.GetCombatValue(unit), Tools.GetTeamCombatValue(team));
        unit.DeadState = DeadState.Dying;
        Assert.Equal(0, Tools.GetTeamCombatValue(team));
    }

    /// <summary>
    /// The relation has a direction: swapping attacker and defender turns Counter into IsCountered.
    /// Unrelated elements and Null give None.
    /// </summary>
    [Theory]
    [InlineData(FiveElements.Fire, FiveElements.Metal, FiveElementConflict.Counter)]
    [InlineData(FiveElements.Metal, FiveElements.Fire, FiveElementConflict.IsCountered)]
    [InlineData(FiveElements.Wood, FiveElements.Earth, FiveElementConflict.Counter)]
    [InlineData(FiveElements.Metal, FiveElements.Earth, FiveElementConflict.None)]
    [InlineData(FiveElements.Null, FiveElements.Metal, FiveElementConflict.None)]
    public void ElementsCounterEachOther(FiveElements attack, FiveElements defender, FiveElementConflict expected)
        => Assert.Equal(expected, Tools.IsFiveElementCounter(attack, defender));

    /// <summary>A unit recovers one point of fatigue in 30 seconds, or in 15 seconds in the spa. The remaining time counts for the next point.</summary>
    [Theory]
    [InlineData(50, 95, false, 47, 5)]
    [InlineData(50, 95, true, 44, 5)]
    [InlineData(10, 300, false, 8, 240)]
    [InlineData(8, 300, false, 8, 300)]
    [InlineData(50, -500, false, 50, -500)]
    public void FatigueDecreasesOverTime(int fatigue, int secondsAgo, bool isInSpa, int expected, int expectedSeconds)
    {
        if (isInSpa) user.SpaNetwork.SpaRoomList[1] = 7;
        (unit.Fatigue, unit.FatigueChangeTime) = (fatigue, DateTime.Now.AddSeconds(-secondsAgo));
        // 95 seconds are three steps of 30 or six of 15, with 5 seconds left over. Recovery stops
        // at 8, the GeneralBottomLine: from 10, only two steps are used, so 300 - 60 = 240 seconds
        // remain. A change time in the future alters nothing.
        Tools.UpdateFatigue(new List<long>());
        Assert.Equal(expected, unit.Fatigue);
        Assert.Equal(expectedSeconds, (DateTime.Now - unit.FatigueChangeTime).TotalSeconds, 1f);
    }

    /// <summary>
    /// 20 lies in both RangeFull and RangeGood, and the full state wins with a bonus of 5 percent.
    /// 51 is overwork and costs 30 percent. 500 is in no range and leaves the factor at 1.
    /// </summary>
    [Theory]
    [InlineData(20, 1.05f)]
    [InlineData(51, 0.7f)]
    [InlineData(500, 1)]
    public void FatigueChangesPerformance(int fatigue, float factor) => Assert.Equal(factor, Tools.GetFatigueAddition(fatigue));

    [Fact]
    public void BalanceDefinesVarianceOfValue()
    {
        // A balance of 1 removes the variance, and 0.5 gives a standard deviation of 10. With 4000
        // samples, the mean typically strays by only 10 / √4000 ≈ 0.16, so the tolerance of 1
        // makes chance failures very unlikely.
        Assert.Equal(100, Tools.GetBalance(100, 1));
        var values = Enumerable.Range(0, 4000).Select(_ => Tools.GetBalance(100, 0.5f)).ToList();
        Assert.Equal(100, values.Average(), 1f);
        Assert.Equal(10, Math.Sqrt(values.Average(value => (value - 100) * (value - 100))), 1f);
    }

    [Theory]
    [InlineData(300, 6, 3, true)]
    [InlineData(299, 6, 3, false)]
    [InlineData(300, 5, 3, false)]
    [InlineData(0, 0, 0, true)]
    [InlineData(int.MaxValue, int.MaxValue, int.MaxValue, false)]
    public void PriceRequiresEnoughOfEveryCurrency(int coins, int items, int times, bool expected)
    {
        // Three purchases cost 300 coins and 6 items. The price in units doesn't prevent the
        // purchase, although the player has just one. In the last row, the product exceeds an int:
        // 100 * int.MaxValue would wrap to -100 and look affordable.
        ShopPreset.InitializeFromServer([new ShopPreset { ID = 1, spoilType = [SpoilType.Currency, SpoilType.Item, SpoilType.Sabrel], spoilID = [20, 5001, 3], price = [100, 2, 9] }]);
        user.Player.Coin = coins;
        user.ItemNetwork.ItemDict[1] = new Item { PresetID = 5001, Quantity = items };
        Assert.Equal(expected, Tools.HasEnough(1, times));
    }
}
