using System.Diagnostics;

namespace Engine;

/// <summary>
/// Lets every await on the main thread resume there, between frames.
/// Its waits follow the clock of the frames, so that in tests time moves only when the test says so.
/// </summary>
public sealed class MainThread : SynchronizationContext
{
    static MainThread current = new();

    // What has run may call for more at once. Whoever never stops doing so gets no more of a frame than this.
    const int MostRounds = 100;

    readonly object gate = new();
    readonly List<Waiter> waits = [];
    readonly Queue<Action> spare = [];
    List<(SendOrPostCallback Call, object? State)> queued = [];
    List<(SendOrPostCallback Call, object? State)> running = [];
    int threadId = Environment.CurrentManagedThreadId;

    MainThread() { }

    public static bool IsCurrent => Environment.CurrentManagedThreadId == current.threadId;

    /// <summary>Runs an action at the next frame, from whatever thread.</summary>
    public static void Post(Action action) => current.Post(static state => ((Action)state!)(), action);

    /// <summary>
    /// Does a small piece of work when there is time between two frames, from whatever thread. On a busy machine that may be late,
    /// so whoever needs it first does it himself.
    /// </summary>
    public static void WhenIdle(Action work)
    {
        var main = current;
        lock (main.gate)
        {
            main.spare.Enqueue(work);
            Monitor.Pulse(main.gate);
        }
    }

    /// <summary>Does a piece of work at the next frame, from whatever thread.</summary>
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

    public static Task NextFrame() => Until(static () => true, atOnce: false);

    /// <summary>Waits by the wall clock, whatever the speed of the game.</summary>
    public static Task Delay(double seconds)
    {
        var end = Clock.RealTime + seconds;
        return Until(() => Clock.RealTime >= end);
    }

    /// <summary>Tests a condition at once and then every frame. Past the time-out the task fails.</summary>
    public static Task Until(Func<bool> condition, double timeout = double.PositiveInfinity) => Until(condition, true, timeout);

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

    /// <summary>Passes the time until the next frame with what comes in, so that what loads step by step does not wait for frames.</summary>
    public static void Rest(TimeSpan time)
    {
        var rested = Stopwatch.StartNew();
        // Behind a curtain somebody waits for what loads, and for nothing else.
        var hasTimeToSpare = !Curtain.IsAnyClosed;
        do
        {
            if (current.HasCalls) current.RunCalls();
            else if (current.WaitForSpare(time - rested.Elapsed, hasTimeToSpare) is { } work) Guard(static work => ((Action)work!)(), work);
        }
        while (rested.Elapsed < time);
    }

    internal static void Run() => current.RunQueued();

    internal static void Reset()
    {
        current = new MainThread();
        SetSynchronizationContext(current);
    }

    static Task Until(Func<bool> condition, bool atOnce, double timeout = double.PositiveInfinity)
    {
        if (atOnce && condition()) return Task.CompletedTask;
        var waiter = new Waiter(condition, Clock.RealTime + timeout, new TaskCompletionSource());
        current.waits.Add(waiter);
        return waiter.Done.Task;
    }

    void RunQueued()
    {
        // What starts to wait during this turn is looked at in the next one.
        var count = waits.Count;
        for (var i = 0; i < MostRounds && HasCalls; i++) RunCalls();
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

    /// <summary>Null when the time is over, when there are calls, and where no spare work is taken.</summary>
    Action? WaitForSpare(TimeSpan time, bool isTaken)
    {
        lock (gate)
        {
            if (queued.Count == 0 && !(isTaken && spare.Count > 0) && time > TimeSpan.Zero) Monitor.Wait(gate, time);
            return isTaken && queued.Count == 0 && spare.TryDequeue(out var work) ? work : null;
        }
    }

    void RunCalls()
    {
        lock (gate) (queued, running) = (running, queued);
        foreach (var (call, state) in running) Guard(call, state);
        running.Clear();
    }

    static void Guard(SendOrPostCallback call, object? state)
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

    sealed record Waiter(Func<bool> Condition, double End, TaskCompletionSource Done)
    {
        public bool IsOver()
        {
            try
            {
                if (Condition()) Done.SetResult();
                else if (Clock.RealTime >= End) Done.SetException(new TimeoutException());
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
