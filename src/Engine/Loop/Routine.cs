using System.Collections;

namespace Engine;

/// <summary>
/// A method that runs over several frames, written as an iterator. It can yield null to wait for the next frame, a <see cref="Wait"/>, another routine, or an
/// iterator that runs in its place.
/// Its <c>finally</c> blocks run however it ends.
/// </summary>
public sealed class Routine
{
    readonly Stack<IEnumerator> steps = new();
    readonly List<Routine> waiters = [];
    object? waitingFor;
    bool isStepping;

    internal Routine(IEnumerator steps, Component? owner, string? tag)
    {
        this.steps.Push(steps);
        Owner = owner;
        Tag = tag;
    }

    public bool IsRunning { get; private set; } = true;

    internal Component? Owner { get; }

    internal string? Tag { get; }

    /// <summary>Stops the routine immediately, and all routines that wait for its end.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        if (!isStepping) RunFinallyBlocks();
        foreach (var waiter in waiters) waiter.Stop();
    }

    /// <summary>Stops the routine without running its <c>finally</c> blocks, because the objects they use no longer exist.</summary>
    internal void Abandon() => IsRunning = false;

    internal void Step()
    {
        isStepping = true;
        try
        {
            while (IsRunning && !MustWait())
            {
                if (steps.Peek().MoveNext()) WaitFor(steps.Peek().Current);
                else if (steps.Count > 1) steps.Pop();
                else Finish();
            }
        }
        catch (Exception exception)
        {
            Log.Error(exception);
            Stop();
        }
        isStepping = false;
        if (!IsRunning) RunFinallyBlocks();
    }

    /// <summary>Runs the <c>finally</c> blocks, the innermost iterator first. A routine that stops itself must first return from its current step.</summary>
    void RunFinallyBlocks()
    {
        while (steps.TryPop(out var iterator))
        {
            try
            {
                (iterator as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                Log.Error(exception);
            }
        }
    }

    void WaitFor(object? yielded)
    {
        switch (yielded)
        {
            case IEnumerator inner:
                steps.Push(inner);
                break;
            case Routine { IsRunning: false }:
                break;
            case Routine other:
                other.waiters.Add(this);
                waitingFor = other;
                break;
            default:
                waitingFor = yielded ?? Wait.Frame;
                break;
        }
    }

    bool MustWait()
    {
        if (waitingFor is Wait wait && !wait.IsOver() || waitingFor is Routine { IsRunning: true }) return true;
        waitingFor = null;
        return false;
    }

    void Finish()
    {
        IsRunning = false;
        foreach (var waiter in waiters) waiter.Step();
    }
}
