/*
 * Tests how tables are read from JSON, indexed and replaced, using small texts instead of shipped
 * content. Write stores a text, and Load publishes the stored texts and runs the table's
 * InitializeAsync. The tables are shared instances, so each test first loads the rows it expects.
 */
namespace Kelto.Tests;

public sealed class PresetTests : IDisposable
{
    readonly TableFiles files = new();

    static StagePreset Stages => StagePreset.Instance;

    public void Dispose() => files.Dispose();

    [Fact]
    public void MissingColumnsKeepTheirDefaultValues()
    {
        files.Write("Stage", """
            [
              {"ID": 3, "NAME": "竹橋", "mapID": "11", "type": "story", "passTimeRefreshType": 1, "DipPower": null, "weather": {"rain": true}, "BattlefieldID": [5, 6]},
              {"ID": 3, "name": 42, "mapID": 11}
            ]
            """).Load(Stages.InitializeAsync);

        // Both rows have ID 3. Datas and the map pool keep both, while Find returns the later one,
        // whose name 42 was read as "42". The first row shows that column names ignore case, "11"
        // becomes a number, null becomes 0 and the unknown column is skipped.
        var first = Stages.Datas[0];
        Assert.Equal(("竹橋", 11, StageType.Story, RefreshType.Weekly, 0), (first.name, first.mapID, first.type, first.passTimeRefreshType, first.DipPower));
        Assert.Equal([5, 6], first.BattlefieldID);
        Assert.Equal(("42", null, ""), (Stages.Find(3)!.name, Stages.Find(3)!.passTimeRefreshType, Stages.Find(3)!.openTime));
        Assert.Equal(2, Stages.GetMapPool(11)!.Count);
        Assert.Null(Stages.Find(4));

        // A successful load replaces the rows and both lookups; nothing of ID 3 or map 11 may
        // remain.
        files.Write("Stage", """[{"ID": 4, "mapID": 12}]""").Load(Stages.InitializeAsync);
        Assert.Null(Stages.Find(3));
        Assert.Null(Stages.GetMapPool(11));
        Assert.Equal(1, Stages.Length);
    }

    /// <summary>
    /// Each case gives a broken text, with null for a missing table, and the parts that the error
    /// must name. Rows are counted from 1.
    /// </summary>
    [Theory]
    [InlineData(null, "Stage", "missing")]
    [InlineData("", "Stage", "empty")]
    [InlineData("{}", "Stage")]
    [InlineData("""[{"ID": 1}, null]""", "Stage", "row 2")]
    [InlineData("""[{"ID": 1}, {"ID": 2, "BattlefieldID": [1, "two"]}]""", "Stage", "row 2", "column BattlefieldID")]
    [InlineData("""[{"ID": 1}, {"ID": 2, "type": "Sometimes"}]""", "Stage", "row 2", "column type")]
    [InlineData("""[{"ID": 1}, {"ID": 2, "na""", "Stage", "row 2")]
    public void InvalidTableKeepsPreviousRows(string? text, params string[] named)
    {
        files.Write("Stage", """[{"ID": 7, "mapID": 1, "type": "General"}]""").Load(Stages.InitializeAsync);

        files.Write("Stage", text);
        var fault = Assert.Throws<TableException>(() => files.Load(Stages.InitializeAsync));

        Assert.All(named, part => Assert.Contains(part, fault.Message));
        Assert.Equal(7, Stages.GetMapPool(1)!.Single().ID);
        Assert.NotNull(Stages.Find(7));
    }

    [Fact]
    public void FailedIndexKeepsPreviousRows()
    {
        var fatigue = FatiguePreset.Instance;
        files.Write("Fatigue", """[{"ID": 1, "paraName": "SpaDecreaseTime", "paraValue": [20]}]""").Load(fatigue.InitializeAsync);
        // These rows can be read, but their equal names make building the index fail, which
        // happens after reading.
        files.Write("Fatigue", """[{"ID": 1, "paraName": "Twice"}, {"ID": 2, "paraName": "Twice"}]""");

        var fault = Assert.Throws<TableException>(() => files.Load(fatigue.InitializeAsync));

        Assert.Contains("Twice", fault.Message);
        Assert.Equal((1, 20), (fatigue.Length, fatigue.GetSpaRestoreSpeed()));
    }

    [Fact]
    public void FindByIdAllocatesNoMemory()
    {
        files.Write("Stage", """[{"ID": 1}]""").Load(Stages.InitializeAsync);
        // The first call runs before measuring, so that one-time allocations are not counted.
        Stages.Find(1);

        var before = GC.GetAllocatedBytesForCurrentThread();
        // Covers one ID that exists and 99 that do not, so a failed search must not allocate
        // either.
        for (var i = 0; i < 100; i++) Stages.Find(i);

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }
}
