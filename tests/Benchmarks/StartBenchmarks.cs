using System.Diagnostics;
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>From the start of the process to the first frame of the first scene, window and all.</summary>
public class StartBenchmarks
{
    [Benchmark]
    public void FirstFrame()
    {
        using var game = Process.Start("dotnet", [Path.Combine(AppContext.BaseDirectory, "MistyRoad.dll"), "--frames", "1"]);
        game.WaitForExit();
        if (game.ExitCode != 0) throw new InvalidOperationException("The game does not start.");
    }
}
