using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kelto;

/// <summary>
/// Loads the tables for the start, the login and the main screen. Each measurement uses a new process, because the first load is the one for which a player
/// waits.
/// </summary>
[SimpleJob(RunStrategy.ColdStart, launchCount: 10, warmupCount: 0, iterationCount: 1)]
public class TableBenchmarks
{
    [GlobalSetup]
    public void Open()
    {
        Loop.Reset();
        Content.Open(Content.FindShippedFolder());
    }

    [Benchmark]
    public void Load()
    {
        var load = LoadAll();
        while (!load.IsCompleted) Loop.Step(1 / 60f);
        load.GetAwaiter().GetResult();
    }

    static async Task LoadAll()
    {
        await PresetBatches.LoadAtStart();
        await PresetBatches.LoadAtLogin();
        await PresetBatches.LoadAtMainScene();
    }
}
