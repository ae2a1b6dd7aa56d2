using System.Diagnostics;

[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Engine.Tests;

/// <summary>A fresh engine for one test. Time moves only when the test says so, chance falls the same way every time, and whatever is logged as an error fails the test.</summary>
public sealed class World : IDisposable
{
    readonly string folder = Path.Combine(Path.GetTempPath(), $"engine-test-{Guid.NewGuid():N}");
    readonly List<string> errors = [];
    readonly SynchronizationContext? before = SynchronizationContext.Current;

    public World()
    {
        Loop.Reset();
        Chance.Seed(1);
        DataFolder.Path = folder;
        Log.ToConsole = false;
        Log.Written += Listen;
    }

    /// <summary>The errors so far, taken as expected.</summary>
    public List<string> TakeErrors()
    {
        lock (errors)
        {
            var taken = errors.ToList();
            errors.Clear();
            return taken;
        }
    }

    public void Step(int frames = 1, float seconds = 1 / 30f)
    {
        for (var i = 0; i < frames; i++) Loop.Step(seconds);
    }

    /// <summary>Steps until a flow has ended, and fails with it.</summary>
    /// <param name="timeout">For how many seconds it is waited for. What it asks of other threads and of the disk takes no certain number of frames.</param>
    public void Run(Func<Task> flow, double timeout = 60)
    {
        var stopwatch = Stopwatch.StartNew();
        var task = flow();
        for (var i = 0; !task.IsCompleted; i++)
        {
            Assert.True(stopwatch.Elapsed.TotalSeconds < timeout, "The flow has not ended.");
            Loop.Step(1 / 30f);
            if (i > 100) Thread.Sleep(1);
        }
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Loop.Reset();
        Log.Written -= Listen;
        SynchronizationContext.SetSynchronizationContext(before);
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        foreach (var file in Directory.GetFiles(Path.GetTempPath(), $"{Path.GetFileName(folder)}.*")) File.Delete(file);
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }

    void Listen(LogLevel level, string text)
    {
        if (level != LogLevel.Error) return;
        lock (errors) errors.Add(text);
    }
}
