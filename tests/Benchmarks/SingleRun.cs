/*
 * Checks the benchmarks without BenchmarkDotNet's runner. RunAll starts this assembly again for
 * each benchmark class with the arguments "once" and the class name, and Program passes that name
 * to Run in the new process. An exception in Run ends that process with a nonzero exit code, which
 * RunAll counts as a failure.
 */
using System.Diagnostics;
using System.Reflection;
using BenchmarkDotNet.Attributes;

namespace Benchmarks;

/// <summary>Runs each benchmark one time without measuring, to check that it still works.</summary>
static class SingleRun
{
    /// <summary>Runs each class in its own process, because a process can open only one window. Returns the number of failures.</summary>
    public static int RunAll()
    {
        var failures = 0;
        Parallel.ForEach(Classes, type =>
        {
            using var run = Process.Start(new ProcessStartInfo("dotnet", [typeof(SingleRun).Assembly.Location, "once", type.Name])
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            // Both streams must be drained at the same time. If errors were read only after the
            // output, a full error pipe would block the child and both processes would wait
            // forever.
            var errors = run.StandardError.ReadToEndAsync();
            var output = run.StandardOutput.ReadToEnd();
            run.WaitForExit();
            Console.WriteLine(run.ExitCode == 0 ? $"{type.Name}: passed" : $"{type.Name}: failed\n{output}{errors.Result}");
            // The loop body runs on several threads, so a plain increment could lose failures.
            if (run.ExitCode != 0) Interlocked.Increment(ref failures);
        });
        return failures;
    }

    public static void Run(string name)
    {
        var type = Classes.Single(type => type.Name == name);
        var benchmark = Activator.CreateInstance(type)!;
        // Takes the last choice of each parameter, for example 300 from Params(0, 300).
        foreach (var property in type.GetProperties())
            if (property.GetCustomAttribute<ParamsAttribute>() is { } choices) property.SetValue(benchmark, choices.Values[^1]);
        // The order of this array is the order of the phases: setup, benchmarks, cleanup.
        foreach (var kind in (Type[])[typeof(GlobalSetupAttribute), typeof(BenchmarkAttribute), typeof(GlobalCleanupAttribute)])
            foreach (var method in type.GetMethods().Where(method => method.IsDefined(kind)))
                method.Invoke(benchmark, BindingFlags.DoNotWrapExceptions, null, null, null);
    }

    static IEnumerable<Type> Classes
        => typeof(SingleRun).Assembly.GetTypes().Where(static type => !type.IsAbstract && type.GetMethods().Any(static method => method.IsDefined(typeof(BenchmarkAttribute))));
}
