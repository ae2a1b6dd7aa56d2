using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Diagnosers;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Running;

// dotnet run -c Release --project tests/Benchmarks -- --filter "*Ray*"
// Each runs in a process of its own, as a window can only be opened once.
var config = DefaultConfig.Instance
    .AddJob(Job.ShortRun)
    .AddDiagnoser(MemoryDiagnoser.Default)
    .WithArtifactsPath(Path.Combine(Path.GetTempPath(), "benchmarks"));
BenchmarkSwitcher.FromAssembly(typeof(Benchmarks.StartBenchmarks).Assembly).Run(args, config);
