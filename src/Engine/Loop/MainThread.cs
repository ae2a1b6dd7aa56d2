using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Lets code after an <c>await</c> on the main thread continue there, between two frames. Delays are measured by <see cref="Clock"/> instead of the system
/// time, so that tests can control them.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    static MainThread current = new();

    // Maximum number of times that waiting continuations are run in one frame. A continuation may start others, and an endless chain would block the frame.
    const int MaxRounds = 100;

    readonly object gate = new();
    readonly List<Waiter> waits = [];
    readonly Queue<Action> idleWork = [];
    List<(SendOrPostCallback Call, object? State)> queued = [];
    List<(SendOrPostCallback Call, object? State)> running = [];
    int threadId = Environment.CurrentManagedThreadId;

    /// <summary>Number of tasks that <see cref="InBackground"/> is running.</summary>
    int backgroundWork;

    /// <summary>Time at which the last of these tasks started, in ticks of <see cref="Stopwatch"/>.</summary>
    long lastStart;

    MainThread() { }

    public static bool IsCurrent => Environment.CurrentManagedThreadId == current.threadId;

    /// <summary>Runs an action at the start of the next frame. Can be called from any thread.</summary>
    public static void Post(Action action) => current.Post(static state => ((Action)state!)(), action);

    /// <summary>
    /// Runs a short action when there is time between two frames. Can be called from any thread.
    /// On a busy computer this may take long. Code that needs the result earlier must do the work itself.
    /// </summary>
    public static void WhenIdle(Action work)
    {
        var main = current;
        lock (main.gate)
        {
            main.idleWork.Enqueue(work);
            Monitor.Pulse(main.gate);
        }
    }

    /// <summary>Runs a function at the start of the next frame and returns its result. Can be called from any thread.</summary>
    public static Task<T> Run<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>();
        Post(() =>
        {
            try
            {
                done.SetResult(work());
            }
            catch (Exception exception)
            {
                done.SetException(exception);
            }
        });
        return done.Task;
    }

    /// <summary>Source texts of the conditions that code is waiting for. They tell a failed test what did not happen.</summary>
    internal static IEnumerable<string> PendingConditions => current.waits.Select(static waiter => waiter.Text).Where(static text => text != "").Distinct();

    public static Task NextFrame() => Until(static () => true, atOnce: false, double.PositiveInfinity, "");

    /// <summary>Waits in real time, independent of the speed of the game.</summary>
    /// <param name="seconds">Duration in seconds.</param>
    public static Task Delay(double seconds)
    {
        var end = Clock.RealTime + seconds;
        return Until(() => Clock.RealTime >= end);
    }

    /// <summary>Waits until a condition is true. It is checked immediately and then once per frame.</summary>
    /// <param name="timeout">Time in seconds after which the task fails with a <see cref="TimeoutException"/>.</param>
    /// <param name="text">Source text of the condition, for error messages.</param>
    public static Task Until(Func<bool> condition, double timeout = double.PositiveInfinity, [CallerArgumentExpression(nameof(condition))] string text = "")
        => Until(condition, atOnce: true, timeout, text);

    public override void Post(SendOrPostCallback call, object? state)
    {
        lock (gate)
        {
            queued.Add((call, state));
            Monitor.Pulse(gate);
        }
    }

    public override void Send(SendOrPostCallback call, object? state)
    {
        if (IsCurrent) call(state);
        else base.Send(call, state);
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>
    /// Waits for the next frame, and runs continuations and idle work until then. So a load that consists of many steps does not need a frame for each.
    /// </summary>
    public static void WaitForFrame(TimeSpan time)
    {
        var stopwatch = Stopwatch.StartNew();
        // While a closed curtain covers the screen, the player is waiting for a load. Idle work would delay this load.
        var hasTimeToSpare = !Curtain.IsAnyClosed;
        do
        {
            if (current.HasCalls) current.RunCalls();
            else if (current.WaitForWork(time - stopwatch.Elapsed, hasTimeToSpare) is { } work) InvokeSafely(static work => ((Action)work!)(), work);
        }
        while (stopwatch.Elapsed < time);
    }

    /// <summary>
    /// Runs work on another thread, such as a request to a server. In tests, the next frame begins after the work has ended, so that their results do not depend
    /// on the speed of the machine.
    /// </summary>
    public static Task<T> InBackground<T>(Func<Task<T>> work)
    {
        var (main, result) = (current, new TaskCompletionSource<T>());
        lock (main.gate) (main.backgroundWork, main.lastStart) = (main.backgroundWork + 1, Stopwatch.GetTimestamp());
        Task.Run(work).ContinueWith(task =>
        {
            // Queue the continuations on the main thread first. Otherwise, a test could begin the next frame without them.
            result.SetFromTask(task);
            lock (main.gate)
            {
                main.backgroundWork--;
                Monitor.Pulse(main.gate);
            }
        }, TaskContinuationOptions.ExecuteSynchronously);
        return result.Task;
    }

    /// <summary>Waits until all work in the background has ended, and runs its continuations between two frames.</summary>
    /// <param name="patience">
    /// If no work has started for this time, something is waiting on purpose, such as a server that does not answer. Then wait only as long as a real frame takes.
    /// </param>
    internal static void FinishBackgroundWork(TimeSpan patience)
    {
        var frameEnd = Stopwatch.GetTimestamp() + Stopwatch.Frequency / Loop.TargetFrameRate;
        // Opening a scene can take thousands of steps.
        for (var i = 0; i < 100 * MaxRounds && (current.HasCalls || current.WaitForBackgroundWork(patience, frameEnd)); i++) current.RunCalls();
    }

    internal static void Run() => current.RunQueued();

    internal static void Reset()
    {
        current = new MainThread();
        SetSynchronizationContext(current);
    }

    /// <summary>Waits for the next continuation while work is running in the background. Returns false if there is none.</summary>
    bool WaitForBackgroundWork(TimeSpan patience, long frameEnd)
    {
        lock (gate)
        {
            while (queued.Count == 0 && backgroundWork > 0)
            {
                var end = Math.Max(frameEnd, lastStart + (long)(patience.TotalSeconds * Stopwatch.Frequency));
                var rest = Stopwatch.GetElapsedTime(Stopwatch.GetTimestamp(), end);
                if (rest <= TimeSpan.Zero) break;
                Monitor.Wait(gate, rest);
            }
            return queued.Count > 0;
        }
    }

    static Task Until(Func<bool> condition, bool atOnce, double timeout, string text)
    {
        if (atOnce && condition()) return Task.CompletedTask;
        var waiter = new Waiter(condition, text, Clock.RealTime + timeout, new TaskCompletionSource());
        current.waits.Add(waiter);
        return waiter.Done.Task;
    }

    void RunQueued()
    {
        // Check only the conditions that exist now. Those that the continuations add are checked in the next frame.
        var count = waits.Count;
        for (var i = 0; i < MaxRounds && HasCalls; i++) RunCalls();
        for (var i = 0; i < count; i++)
            if (waits[i].IsOver()) waits[i] = null!;
        waits.RemoveAll(static waiter => waiter is null);
    }

    bool HasCalls
    {
        get
        {
            lock (gate) return queued.Count > 0;
        }
    }

    /// <summary>Waits for work. Returns null if the time is over, if there are continuations, or if idle work is not allowed.</summary>
    Action? WaitForWork(TimeSpan time, bool allowsIdleWork)
    {
        lock (gate)
        {
            if (queued.Count == 0 && !(allowsIdleWork && idleWork.Count > 0) && time > TimeSpan.Zero) Monitor.Wait(gate, time);
            return allowsIdleWork && queued.Count == 0 && idleWork.TryDequeue(out var work) ? work : null;
        }
    }

    void RunCalls()
    {
        lock (gate) (queued, running) = (running, queued);
        foreach (var (call, state) in running) InvokeSafely(call, state);
        running.Clear();
    }

    static void InvokeSafely(SendOrPostCallback call, object? state)
    {
        try
        {
            call(state);
        }
        catch (Exception exception)
        {
            Log.Error(exception);
        }
    }

    sealed record Waiter(Func<bool> Condition, string Text, double End, TaskCompletionSource Done)
    {
        public bool IsOver()
        {
            try
            {
                if (Condition()) Done.SetResult();
                else if (Clock.RealTime >= End) Done.SetException(new TimeoutException($"This did not happen in time: {Text}"));
                else return false;
            }
            catch (Exception exception)
            {
                Done.TrySetException(exception);
            }
            return true;
        }
    }
}
