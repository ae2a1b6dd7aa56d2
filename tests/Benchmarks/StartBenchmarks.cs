using System.Diagnostics;
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>Time from the start of the process until the main screen is visible.</summary>
public class StartBenchmarks
{
    [Benchmark]
    public void MainScreen()
    {
        using var game = Process.Start("dotnet", [Path.Combine(AppContext.BaseDirectory, "MistyRoad.dll"), "--player", Directory.CreateTempSubdirectory().FullName, "--enter"]);
        game.WaitForExit();
        if (game.ExitCode != 0) throw new InvalidOperationException("The game does not start.");
    }
}
