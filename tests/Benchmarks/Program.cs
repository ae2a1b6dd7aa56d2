using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Diagnosers;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;

// Measures the named benchmarks: dotnet run -c Release --project tests/Benchmarks -- --filter "*Ray*"
// With the argument "once", runs each benchmark one time without measuring, to check that it still works.
if (args is ["once"]) return Benchmarks.SingleRun.RunAll();
if (args is ["once", var name])
{
    Benchmarks.SingleRun.Run(name);
    return 0;
}

// Each benchmark runs in its own process, because a process can open only one window.
var config = DefaultConfig.Instance
    .AddJob(Job.ShortRun)
    .AddDiagnoser(MemoryDiagnoser.Default)
    .WithArtifactsPath(Path.Combine(Path.GetTempPath(), "benchmarks"));
BenchmarkSwitcher.FromAssembly(typeof(Benchmarks.StartBenchmarks).Assembly).Run(args, config);
return 0;
