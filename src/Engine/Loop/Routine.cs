using System.Collections;

namespace Engine;

/// <summary>
/// A flow in steps, one a frame, written as an iterator. It yields null for a frame, a <see cref="Wait"/>,
/// another routine, or an iterator that is run in its place. However it ends, its "finally" blocks run.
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

    /// <summary>Ends it where it stands, and with it every routine that waits for its end.</summary>
    public void Stop()
    {
        if (!IsRunning) return;
        IsRunning = false;
        if (!isStepping) Leave();
        foreach (var waiter in waiters) waiter.Stop();
    }

    /// <summary>Its world is gone, and with it what it could clean up.</summary>
    internal void Abandon() => IsRunning = false;

    internal void Step()
    {
        isStepping = true;
        try
        {
            while (IsRunning && !MustWait())
            {
                if (steps.Peek().MoveNext()) TakeUp(steps.Peek().Current);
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
        if (!IsRunning) Leave();
    }

    /// <summary>Lets the iterators clean up, the innermost first. One that stopped itself must have come to a halt before.</summary>
    void Leave()
    {
        while (steps.TryPop(out var left))
        {
            try
            {
                (left as IDisposable)?.Dispose();
            }
            catch (Exception exception)
            {
                Log.Error(exception);
            }
        }
    }

    void TakeUp(object? yielded)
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
