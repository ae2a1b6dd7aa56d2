using System.Diagnostics;

[assembly: Xunit.v3.Parallelization(Mode = Xunit.Sdk.ParallelMode.None)]

namespace Engine.Tests;

/// <summary>
/// A new engine for one test. Time advances only when the test calls <see cref="Step"/>, random numbers are the same in every run, and a logged error makes the
/// test fail.
/// </summary>
public sealed class World : IDisposable
{
    readonly string folder = Path.Combine(Path.GetTempPath(), $"engine-test-{Guid.NewGuid():N}");
    readonly List<string> errors = [];
    readonly SynchronizationContext? previousContext = SynchronizationContext.Current;

    public World()
    {
        Loop.Reset();
        Chance.Seed(1);
        DataFolder.Path = folder;
        Log.ToConsole = false;
        Log.Written += AddError;
    }

    /// <summary>
    /// Maximum time that the game stands still after the start of a request or load. If this is zero, the game continues after the time of a real frame, so that a
    /// test can tap during a load.
    /// </summary>
    public TimeSpan Patience { get; set; } = TimeSpan.FromSeconds(2);

    /// <summary>Returns the errors so far. They no longer make the test fail.</summary>
    public List<string> TakeErrors()
    {
        lock (errors)
        {
            var result = errors.ToList();
            errors.Clear();
            return result;
        }
    }

    /// <summary>Ignores later errors. Call this method when the game has ended: scenes that were still loading may fail then.</summary>
    public void IgnoreErrors() => Log.Written -= AddError;

    public void Step(int frames = 1, float seconds = 1 / 30f)
    {
        for (var i = 0; i < frames; i++) Loop.Step(seconds);
    }

    /// <summary>Steps until an asynchronous method has ended. Fails if the method fails.</summary>
    /// <param name="timeout">
    /// Seconds until the test fails. A test that waits forever would block all others. On a busy machine, a test that bakes content can need two minutes.
    /// </param>
    public void Run(Func<Task> flow, double timeout = 600)
    {
        var stopwatch = Stopwatch.StartNew();
        var task = flow();
        for (var i = 0; !task.IsCompleted; i++)
        {
            Assert.True(stopwatch.Elapsed.TotalSeconds < timeout, $"Still waiting after {timeout} seconds for:\n{string.Join('\n', MainThread.PendingConditions)}");
            MainThread.FinishBackgroundWork(Patience);
            Loop.Step(1 / 30f);
            if (i > 100) Thread.Sleep(1);
        }
        task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Loop.Reset();
        Log.Written -= AddError;
        SynchronizationContext.SetSynchronizationContext(previousContext);
        if (Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        foreach (var file in Directory.GetFiles(Path.GetTempPath(), $"{Path.GetFileName(folder)}.*")) File.Delete(file);
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }

    void AddError(LogLevel level, string text)
    {
        if (level != LogLevel.Error) return;
        lock (errors) errors.Add(text);
    }
}
