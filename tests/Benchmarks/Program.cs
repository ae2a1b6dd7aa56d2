using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Running;

// All of them, or those that the arguments choose: --filter *Menu*
var config = DefaultConfig.Instance.WithArtifactsPath("artifacts/benchmarks");
BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args.Length > 0 ? args : ["--filter", "*"], config);
