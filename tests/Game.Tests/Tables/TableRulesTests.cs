/*
 * Checks how preset tables are loaded, indexed and queried, along with helpers for dates, time
 * windows and names. Most tests write JSON rows under a table name with files.Write, hand the
 * preset's InitializeAsync to files.Load and then query the preset's Instance. The instances are
 * static and keep their rows after a load, so a test that depends on certain rows has to write and
 * load them itself.
 */
using Kelto.Networking;

namespace Kelto.Tests;

/// <summary>Rules and indexes of single tables.</summary>
public sealed class TableRulesTests : IDisposable
{
    readonly TableFiles files = new();

    public void Dispose() => files.Dispose();

    [Fact]
    public void InvalidExperienceCurveKeepsItsPreviousLevels()
    {
        var curves = ExpTypePreset.Instance;
        // Types 1 and 3 share the curve Slow, so GetNeedExp(3, 2) finds its 200 there.
        files.Write("ExpType", """[{"ID": 1, "ExpType": "Slow"}, {"ID": 2, "ExpType": "Fast"}, {"ID": 3, "ExpType": "Slow"}]""")
            .Write("Slow", """[{"ID": 1, "NeedExp": 90}, {"ID": 2, "NeedExp": 200, "TotalExp": 90}]""")
            .Write("Fast", """[{"ID": 1, "NeedExp": 9}]""")
            .Load(curves.InitializeAsync);
        Assert.Equal((200u, 90u, 9u), (curves.GetNeedExp(3, 2), curves.GetTotalExp(1, 2), curves.GetNeedExp(2, 1)));
        // Lookups outside the tables don't throw: a level past the end needs 1 and totals 0, and
        // an unknown type totals 0.
        Assert.Equal((1u, 0u, 0u), (curves.GetNeedExp(1, 3), curves.GetTotalExp(1, 3), curves.GetTotalExp(9, 1)));

        // Slow is now broken JSON, so the load throws and Slow keeps its 200. Fast still changes
        // from 9 to 8: a failed load isn't undone as a whole.
        files.Write("Fast", """[{"ID": 1, "NeedExp": 8}]""").Write("Slow", "[{");
        Assert.Contains("Slow", Assert.Throws<TableException>(() => files.Load(curves.InitializeAsync)).Message);
        Assert.Equal((200u, 8u), (curves.GetNeedExp(1, 2), curves.GetNeedExp(2, 1)));
    }

    /// <summary>
    /// The cap is a share of the growth between the two atk values. Growth of 1000 gives 90 at
    /// level 30, 180 at 31, 270 at 90 and 300 at 91. At level 91, growth of 15 gives 4.5 and growth
    /// of 135 gives 40.5; the expected 5 and 41 show that halves aren't rounded to even.
    /// </summary>
    [Theory]
    [InlineData(1100, 30, 90)]
    [InlineData(1100, 31, 180)]
    [InlineData(1100, 90, 270)]
    [InlineData(1100, 91, 300)]
    [InlineData(115, 91, 5)]
    [InlineData(235, 91, 41)]
    public void StrengtheningIsLimitedByLevel(int atLevel100, int level, int cap)
        => Assert.Equal(cap, new SabrelPreset { atk = [100, atLevel100] }.AtkStrengthenMaxValue(level));

    [Fact]
    public void FatigueBelongsToFirstMatchingRange()
    {
        var fatigue = FatiguePreset.Instance;
        files.Write("Fatigue", """
            [
              {"ID": 1, "paraName": "RangeFull", "paraValue": [0, 20]}, {"ID": 2, "paraName": "RangeGood", "paraValue": [20, 50]},
              {"ID": 3, "paraName": "RangeFatigue", "paraValue": [60, 80]}, {"ID": 4, "paraName": "RangeOverwork", "paraValue": [81, 99]},
              {"ID": 5, "paraName": "RangeDying", "paraValue": [100, 100]}
            ]
            """).Load(fatigue.InitializeAsync);

        // 20 is in both of the first two ranges and goes to the first. 55 lies in the gap after 50
        // and falls back to RangeFull, while 500 counts as RangeDying though that range ends at
        // 100.
        Assert.Equal(["RangeFull", "RangeFull", "RangeGood", "RangeFull", "RangeFatigue", "RangeDying"],
            new[] { -5, 20, 21, 55, 60, 500 }.Select(fatigue.GetFatigureType));
        Assert.Equal((15, 30), (fatigue.GetSpaRestoreSpeed(), fatigue.GetDormRestoreSpeed()));
    }

    [Fact]
    public void BonusesDependOnRangeOfValue()
    {
        var rules = StrengthenParaPreset.Instance;
        files.Write("StrengthenPara", """
            [
              {"ID": 1, "paraName": "successRange", "paraValue": [0, 50]}, {"ID": 2, "paraName": "successRate", "paraValue": [100, 0]},
              {"ID": 3, "paraName": "successBonusRange", "paraValue": [0, 10]}, {"ID": 4, "paraName": "successBonusValue", "paraValue": [1, 3]},
              {"ID": 5, "paraName": "extraBonusRangeValue", "paraValue": [10]}, {"ID": 6, "paraName": "extraBonusAddValue", "paraValue": [2]}
            ]
            """).Load(rules.InitializeAsync);

        Assert.Equal((false, false, true), (rules.IsGreatSuccess(-1), rules.IsGreatSuccess(49), rules.IsGreatSuccess(50)));
        // A limit belongs to the range it opens, so 10 gets the second bonus. Values below the
        // first limit get the first bonus.
        Assert.Equal([1, 1, 3, 3], new[] { -4, 9, 10, 1000 }.Select(rules.GetSuccessBonusValue));
        // Each full 10 points add 2, so 29 gives 4 and 30 gives 6. -15 gives -2 because the
        // division truncates towards zero; rounding down would give -4.
        var extra = rules.GetExtraBonusValue(new StrengthenAttribute { atk = 29, def = 30, agi = -15 });
        Assert.Equal((4, 6, -2, 0), (extra.atk, extra.def, extra.agi, extra.dex));
    }

    [Fact]
    public void SkillLevelsFormChainAndShowNextValues()
    {
        var skills = PassiveSkillPreset.Instance;
        files.Write("PassiveSkill", """
            [
              {"ID": 101, "levelUp": 102, "tip": "攻擊提升 {0}，持續 {1} 回合", "tipArgs": ["5%", "1"]},
              {"ID": 102, "levelUp": 103, "tip": "攻擊提升 {0}，持續 {1} 回合", "tipArgs": ["8%", "2"]},
              {"ID": 103, "tip": "攻擊提升 {0}", "tipArgs": ["9%"]}, {"ID": 200, "tip": "留一個 { 不管"}
            ]
            """).Load(skills.InitializeAsync);

        Assert.Equal([3, 3, 3, 1], skills.Datas.Select(row => row.MaxLevel));
        // The second number counts levels from 1 along the chain. A level past its end or an
        // unknown ID gives null, shown here as 0.
        Assert.Equal([101, 103, 0, 0], new[] { (101, 1), (101, 3), (101, 4), (0, 1) }.Select(of => skills.GetLevelUpPreset(of.Item1, of.Item2)?.ID ?? 0));
        Assert.Equal("攻擊提升 5%，持續 1 回合", skills.Find(101)!.TipAfterArgumentsReplaced());
        Assert.Equal("攻擊提升 <color=#FFEEC0>5%</color>→<color=red>8%</color>，持續 <color=#FFEEC0>1</color>→<color=red>2</color> 回合",
            skills.Find(101)!.TipAfterArgumentsReplaced("red"));
        // Row 103 has no next level, so the colour has no effect. The lone brace in row 200 must
        // not be treated as a broken placeholder.
        Assert.Equal(("攻擊提升 9%", "留一個 { 不管"), (skills.Find(103)!.TipAfterArgumentsReplaced("red"), skills.Find(200)!.TipAfterArgumentsReplaced()));

        // A levelUp that leads to a missing row, to its own row or round a loop must stop the
        // load, since such a chain has no last level.
        foreach (var rows in new[] { """[{"ID": 1, "levelUp": 2}]""", """[{"ID": 1, "levelUp": 1}]""", """[{"ID": 1, "levelUp": 2}, {"ID": 2, "levelUp": 1}]""" })
        {
            files.Write("PassiveSkill", rows);
            Assert.Contains("row 1, column levelUp", Assert.Throws<TableException>(() => files.Load(skills.InitializeAsync)).Message);
        }
    }

    [Fact]
    public void StagesAreFoundByMapAndStory()
    {
        var stages = StagePreset.Instance;
        files.Write("Stage", """
            [
              {"ID": 1, "mapID": 3}, {"ID": 2, "mapID": 3, "type": "General", "plotBranchID": [8]}, {"ID": 3, "mapID": 3, "type": "Story", "plotMainID": 8},
              {"ID": 4, "mapID": 4}
            ]
            """).Load(stages.InitializeAsync);

        Assert.Equal([1, 2, 3], stages.GetMapPool(3)!.Select(row => row.ID));
        // Map 4 has a single stage, and a lone stage makes no pool.
        Assert.Null(stages.GetMapPool(4));
        // Stage 2 names story 8 in plotBranchID and wins over stage 3, which names it in
        // plotMainID. Story 0 matches nothing, even though some rows leave the plot columns out.
        Assert.Equal((2, null), (stages.GetPlotStage(8)!.ID, stages.GetPlotStage(0)));
    }

    [Fact]
    public void EnemiesWithoutLevelHaveLevelOne()
    {
        files.Write("Enemy", """[{"ID": 7, "name": "猴"}, {"ID": 8, "name": "龜"}]""").Load(EnemyPreset.Instance.InitializeAsync);
        files.Write("Battlefield", """[{"ID": 1, "enemyPresetID": [7, 0, 8], "enemyLevel": [10], "enemyAiStrategy": ["LowestHp"]}]""").Load(BattlefieldPreset.Instance.InitializeAsync);

        // ID 0 is an empty place and is skipped, but levels and strategies still go by place: 龜
        // stands third, past the end of both lists, and gets the defaults.
        Assert.Equal([("猴", 10, AiStrategy.LowestHp), ("龜", 1, AiStrategy.FiveElementCounter)],
            MainScene.EnemyInfoData.GetAll(new StagePreset { BattlefieldID = [1] }).Select(foe => (foe.Row.name, foe.Level, foe.Strategy)));
    }

    [Fact]
    public void StoriesAreGroupedByChapterAndShareNoPart()
    {
        var plots = PlotPreset.Instance;
        files.Write("Plot", """
            [{"ID": 1, "chapter": "3-2", "plotChild": [11], "plotSB": [5]}, {"ID": 2, "chapter": "3", "plotSB": [5]}, {"ID": 3}, {"ID": 4, "chapter": "A-1"}]
            """).Load(plots.InitializeAsync);

        var chapters = plots.GetChapterDictionary(PlotType.Main)!;
        Assert.Equal([1, 2], chapters[3].Select(row => row.ID));
        // A missing chapter goes under -1 and one without a leading number under 0, while "3-2"
        // counts as chapter 3.
        Assert.Equal((3, 4), (chapters[-1].Single().ID, chapters[0].Single().ID));
        Assert.Equal((1, 2), (plots.GetTalkRelationPlotPreset(11)!.ID, plots.GetSBRelationPlotPresetList(5)!.Count));

        files.Write("Plot", """[{"ID": 1, "plotChild": [11]}, {"ID": 2, "plotChild": [11]}]""");
        Assert.Contains("11", Assert.Throws<TableException>(() => files.Load(plots.InitializeAsync)).Message);
    }

    [Fact]
    public void ErrandsUnlockWithClearedStages()
    {
        var errands = ErrandPreset.Instance;
        files.Write("Errand", """[{"ID": 1, "Requirement": 20}, {"ID": 2}, {"ID": 3, "Requirement": 21}]""").Load(errands.InitializeAsync);

        Stage[] stages = [new() { PresetID = 20, State = true }, new() { PresetID = 21 }];
        // Errand 2 requires no stage and comes first. Stage 21 is present but not cleared, so
        // errand 3 stays locked.
        Assert.Equal([2, 1], errands.GetErrandByStageState(stages).Select(row => row.ID));
        Assert.Equal([2], errands.GetErrandByStageState([]).Select(row => row.ID));
    }

    /// <summary>
    /// One empty end removes the whole window: with a start in March and no end, a time in January
    /// is still open. With both ends set, the exact start and end are closed.
    /// </summary>
    [Theory]
    [InlineData("", "2021:03:20.12:00", "2021-01-01 00:00:00", true)]
    [InlineData("2021:03:15.12:00", "", "2021-01-01 00:00:00", true)]
    [InlineData("2021:03:15.12:00", "2021:03:20.12:00", "2021-03-15 12:00:00", false)]
    [InlineData("2021:03:15.12:00", "2021:03:20.12:00", "2021-03-15 12:00:01", true)]
    [InlineData("2021:03:15.12:00", "2021:03:20.12:00", "2021-03-20 11:59:59", true)]
    [InlineData("2021:03:15.12:00", "2021:03:20.12:00", "2021-03-20 12:00:00", false)]
    public void TimeWindowExcludesItsEnds(string start, string end, string now, bool isOpen)
        => Assert.Equal(isOpen, TimeWindow.IsOpen(start, end, DateTime.Parse(now)));

    /// <summary>
    /// From 29 February, +7d reaches 7 March and -1M reaches January of the same year. Text next to
    /// a marker stays, and so does an @ without a parenthesis.
    /// </summary>
    [Fact]
    public void RelativeDatesAreReplaced()
        => Assert.Equal(""""{"tip": "{0}@", "end": "2024:03:07.04:00", "month": "02", "year": "2024", "from": "2024:02:01"}"""",
            RelativeDates.Fill(""""{"tip": "{0}@", "end": "@(yyyy:MM:dd +7d).04:00", "month": "@(MM)", "year": "@(yyyy -1M)", "from": "@(yyyy:MM):01"}"""", new DateTime(2024, 2, 29)));

    [Fact]
    public void RewardsHaveNamesAndOwnedQuantities()
    {
        files.Write("Items", """[{"ID": 42, "name": "竹葉茶", "rarity": 2, "tip": "回甘。"}, {"ID": 50, "correspondingID": 9}, {"ID": 1502, "name": "飾品匣擴充"}]""")
            .Write("Sabrel", """[{"ID": 1, "name": "無傳", "rarity": 5}]""")
            .Write("IllustrationSabrel", "[]")
            .Write("GiftPackage", """[{"ID": 1, "packageID": 9, "itemType": "Item", "correspondingID": 42, "quantity": 3}]""")
            .Load(IllustrationSabrelPreset.Instance.InitializeAsync, ItemsPreset.Instance.InitializeAsync, SabrelPreset.Instance.InitializeAsync, GiftPackagePreset.Instance.InitializeAsync);
        // Content 50 is an item whose correspondingID leads to package 9, so this shop row yields
        // 3 of item 42. It has three prices but two spoilIDs, and the price without an ID is
        // dropped.
        ShopPreset.InitializeFromServer([new ShopPreset { ID = 5, contentID = 50, spoilType = [SpoilType.Currency, SpoilType.Item, SpoilType.Currency], spoilID = [20, 42], price = [10, 2, 1] }]);

        List<IconInfo> info = [];
        List<IconInfoEntry> rewards = [new(SpoilType.Item, 42), new(SpoilType.Sabrel, 1), new(SpoilType.System, 2), new()];
        files.Load(async () => info = await PresetTools.GetCollectedInfoList(rewards));
        // The Sabrel shows its name but rarity 0 instead of the 5 in its row, and System 2 takes
        // its name from item row 1502. An empty entry still gives a result, so the list stays in
        // step with the rewards.
        Assert.Equal([("竹葉茶", 2, "回甘。"), ("無傳", 0, ""), ("飾品匣擴充", 0, ""), ("", 0, "")], info.Select(icon => (icon.name, icon.rarity, icon.tip)));
        Assert.Equal([(42, 3)], PresetTools.ConvertShopPresetToSpoilList(5).Select(spoil => (spoil.spoilID, spoil.quantity)));
        Assert.Empty(PresetTools.ConvertShopPresetToSpoilList(6));
        Assert.Equal([(SpoilType.Currency, 20, 10), (SpoilType.Item, 42, 2)],
            ShopPreset.Instance.Find(5)!.PriceDataList.Select(price => (price.spoilType, price.contentId, price.price)));

        UserNetwork.SetMonoInstance(new UserNetwork { ItemNetwork = { ItemDict = { [1] = new() { PresetID = 42, Quantity = 5 }, [2] = new() { PresetID = 42, Quantity = 7 } } } });
        // Item 42 is held in two stacks, 5 + 7. The same ID asked for as a Skin isn't looked up
        // among the items.
        Assert.Equal((12, 0), (PresetTools.GetOwnedQuantity(SpoilType.Material, 42), PresetTools.GetOwnedQuantity(SpoilType.Skin, 42)));
    }

    /// <summary>
    /// A digit or # alone is no emoji but becomes one with U+20E3. Two regional indicators must
    /// form a known flag, so the pair for TW matches while AA or a single one doesn't. Both checks
    /// are independent: # with a keycap sets both results, and a full-width exclamation mark sets
    /// neither.
    /// </summary>
    [Theory]
    [InlineData("路過的旅人 ！", false, false)]
    [InlineData("#1*", false, true)]
    [InlineData("1\u20E3", true, false)]
    [InlineData("#\uFE0F\u20E3", true, true)]
    [InlineData("©", true, false)]
    [InlineData("霧途\U0001F3EE", true, false)]
    [InlineData("\U0001F1F9", false, false)]
    [InlineData("\U0001F1F9\U0001F1FC", true, false)]
    [InlineData("\U0001F1E6\U0001F1E6", false, false)]
    [InlineData("\U0001FAE0", false, false)]
    [InlineData("a_b", false, true)]
    [InlineData("", false, false)]
    public void EmojiAndPunctuationAreFoundInNames(string name, bool hasEmoji, bool hasPunctuation)
    {
        var words = BannedWordsPreset.Instance;
        Assert.Equal((hasEmoji, hasPunctuation), (words.StringContainsEmoji(name), words.StringContainIrregularChar(name)));
    }

    [Fact]
    public void BannedWordsAreCaseSensitive()
    {
        var words = BannedWordsPreset.Instance;
        // Rows with empty or missing text must not take part, because an empty string is contained
        // in any name and would ban them all.
        files.Write("BannedWords", """[{"ID": 1, "Text": ""}, {"ID": 2}, {"ID": 3, "Text": "ab"}]""").Load(words.InitializeAsync);

        Assert.Equal((true, false, false), (words.StringContainsBannedWords("xab"), words.StringContainsBannedWords("xAB"), words.StringContainsBannedWords("")));
    }
}
