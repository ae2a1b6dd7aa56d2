using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Diagnosers;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;

// Measures: dotnet run -c Release --project tests/Benchmarks -- --filter "*Ray*". With "once" instead, all of them only show that they still run.
if (args is ["once"]) return Benchmarks.Rehearsal.RunAll();
if (args is ["once", var name])
{
    Benchmarks.Rehearsal.Run(name);
    return 0;
}

// Each runs in a process of its own, as a window can only be opened once.
var config = DefaultConfig.Instance
    .AddJob(Job.ShortRun)
    .AddDiagnoser(MemoryDiagnoser.Default)
    .WithArtifactsPath(Path.Combine(Path.GetTempPath(), "benchmarks"));
BenchmarkSwitcher.FromAssembly(typeof(Benchmarks.StartBenchmarks).Assembly).Run(args, config);
return 0;
