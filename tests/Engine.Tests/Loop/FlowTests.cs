/*
 * Runs the two kinds of code that last over several frames, async methods on the main thread and
 * routines written as iterators, and checks when they go on, stop, fail and clean up. A test
 * starts the work, steps its world, which resumes what is due, and then compares a log or a state.
 * Starting a routine already runs it up to its first halt, so log entries can appear before any
 * step.
 */
using System.Collections;

namespace Engine.Tests;

public class FlowTests
{
    class Holder : Component;

    [Fact]
    public void AwaitResumesOnMainThread()
    {
        using var world = new World();
        var thread = Environment.CurrentManagedThreadId;
        world.Run(async () =>
        {
            await Task.Run(() => Thread.Sleep(5));
            // Task.Run ends on a pool thread, so the await has to bring the method back.
            Assert.Equal(thread, Environment.CurrentManagedThreadId);
            var frame = Clock.Frame;
            await MainThread.NextFrame();
            Assert.Equal(frame + 1, Clock.Frame);
            var time = Clock.RealTime;
            // Game time stands still from here on. The delay and the timeout below must still end,
            // so both have to count real time.
            Clock.Scale = 0;
            await MainThread.Delay(0.1);
            Assert.InRange(Clock.RealTime - time, 0.1, 0.15);
            // The condition can never hold, and the message must quote its source text.
            Assert.Contains("frame < 0", (await Assert.ThrowsAsync<TimeoutException>(() => MainThread.Until(() => frame < 0, timeout: 1))).Message);
        });
    }

    [Fact]
    public void ChainOfAwaitsRunsInOneFrame()
    {
        using var world = new World();
        var done = TakeSteps(20);
        // This chain practically never ends. A step must finish the 20 awaits above and still
        // return, so it can't simply run until nothing is left to do.
        TakeSteps(int.MaxValue).Forget();
        world.Step();
        Assert.True(done.IsCompletedSuccessfully);

        static async Task TakeSteps(int count)
        {
            for (var i = 0; i < count; i++) await Task.Yield();
        }
    }

    [Fact]
    public void SlowBackgroundWorkTakesNoGameTime()
    {
        using var world = new World();
        world.Run(async () =>
        {
            await MainThread.NextFrame();
            var frame = Clock.Frame;
            // The three jobs take about 150 ms of real time, in which the frame number must stand
            // still.
            for (var i = 0; i < 3; i++) await MainThread.InBackground(static () => Task.Delay(50).ContinueWith(static _ => 0));
            Assert.Equal(frame, Clock.Frame);
        });
    }

    [Fact]
    public void ResultOfOlderLoadIsIgnored()
    {
        using var world = new World();
        var (portrait, shown) = (new LatestLoad(), new List<string>());
        var (slow, quick) = (new TaskCompletionSource<string>(), new TaskCompletionSource<string>());
        portrait.Run(slow.Task, shown.Add).Forget();
        portrait.Run(quick.Task, shown.Add).Forget();
        // The younger load finishes first. When the older one finishes after it, its result must
        // not replace what is shown.
        quick.SetResult("younger");
        slow.SetResult("older");
        world.Step();
        Assert.Equal(["younger"], shown);

        portrait.Run(MainThread.Run(() => "late"), shown.Add).Forget();
        // Cancel comes before the step that could deliver the result, so only one result is ever
        // shown.
        portrait.Cancel();
        world.Step(2);
        Assert.Single(shown);
    }

    [Fact]
    public void FailedRoutineDoesNotStopOthers()
    {
        using var world = new World();
        Fail().Forget();
        Routines.Start(FailLater());
        world.Step(3);
        Assert.All(world.TakeErrors(), error => Assert.Contains("oh", error));

        static async Task Fail()
        {
            await MainThread.NextFrame();
            throw new InvalidOperationException("oh");
        }

        static IEnumerator FailLater()
        {
            yield return null;
            // This exception comes out of the condition of the wait, not out of the body of the
            // routine.
            yield return Wait.Until(() => throw new InvalidOperationException("oh"));
        }
    }

    [Fact]
    public void RoutineWaitsForTimeFramesAndOtherRoutines()
    {
        using var world = new World();
        var log = new List<string>();
        Routines.Start(Outer());
        Assert.Equal(["outer", "inner"], log);
        // Three steps make 0.75 seconds, too little for the wait of one second. The fourth reaches
        // it, and the same step also starts the second inner routine.
        world.Step(3, 0.25f);
        Assert.Equal(2, log.Count);
        world.Step(1, 0.25f);
        Assert.Equal(["inner ended", "inner"], log[2..]);
        world.Step(4, 0.25f);
        Assert.Equal(["inner ended", "outer ended"], log[4..]);

        IEnumerator Outer()
        {
            log.Add("outer");
            // A routine can wait for a plain iterator or, as in the next line, for a routine that
            // was started on its own. Both hold it up until they end.
            yield return Inner();
            yield return Routines.Start(Inner());
            log.Add("outer ended");
        }

        IEnumerator Inner()
        {
            log.Add("inner");
            yield return Wait.Seconds(1);
            log.Add("inner ended");
        }
    }

    [Fact]
    public void StoppingRoutineStopsThoseThatWaitForIt()
    {
        using var world = new World();
        var log = new List<string>();
        var owner = new SceneObject("owner").Add<Holder>();
        var waiter = Routines.Start(Waits(Routines.Start(Forever(), "walk")));
        var owned = owner.StartRoutine(Forever());
        world.Step(2);
        Assert.True(waiter.IsRunning && owned.IsRunning);

        // Only the walking routine has this tag. The one waiting for it must end as well, without
        // going on to its log entry.
        Routines.StopAll("walk");
        owner.Object.ActiveSelf = false;
        world.Step(2);
        // With an inactive owner, the start returns a routine that is not running.
        Assert.False(waiter.IsRunning || owned.IsRunning || owner.StartRoutine(Forever()).IsRunning);
        owner.Object.ActiveSelf = true;
        // This routine deactivates its owner before its first halt, hence before StartRoutine
        // returns.
        Assert.False(owner.StartRoutine(Leaves()).IsRunning);
        Assert.Empty(log);

        IEnumerator Waits(Routine other)
        {
            yield return other;
            log.Add("went on");
        }

        static IEnumerator Forever()
        {
            while (true) yield return null;
        }

        IEnumerator Leaves()
        {
            owner.Object.ActiveSelf = false;
            yield return null;
        }
    }

    [Fact]
    public void RoutineRunsFinallyBlockHoweverItEnds()
    {
        using var world = new World();
        var log = new List<string>();
        Routine? self = null;
        var owner = new SceneObject("owner").Add<Holder>();

        Routines.Start(Outer("stopped", Forever()), "tag");
        Routines.StopAll("tag");
        // The finally blocks run during the stop, without a step, from the innermost outwards.
        Assert.Equal(["stopped inner", "stopped"], TakeLog());

        Routines.Start(Waits(owner.StartRoutine(Outer("left", Forever()))));
        owner.Object.DestroyNow();
        Assert.Equal(["left inner", "left", "waiter"], TakeLog());

        Routines.Start(Outer("failed", Fails()));
        world.Step();
        Assert.Equal(["failed inner", "failed"], TakeLog());
        Assert.Single(world.TakeErrors());

        self = Routines.Start(Outer("by itself", StopsItself()));
        world.Step();
        // Stop doesn't cut off the code that calls it. The routine runs on to its next yield, and
        // only then do the finally blocks follow.
        Assert.Equal(["went on to its next halt", "by itself inner", "by itself"], TakeLog());

        List<string> TakeLog()
        {
            var taken = log.ToList();
            log.Clear();
            return taken;
        }

        IEnumerator Outer(string name, IEnumerator inner)
        {
            try
            {
                yield return Inner(name, inner);
            }
            finally
            {
                log.Add(name);
                // Starting a routine during the cleanup of another must work too.
                Routines.Start(Forever());
            }
        }

        IEnumerator Inner(string name, IEnumerator steps)
        {
            try
            {
                while (steps.MoveNext()) yield return null;
            }
            finally
            {
                log.Add(name + " inner");
            }
        }

        IEnumerator Waits(Routine other)
        {
            try
            {
                yield return other;
            }
            finally
            {
                log.Add("waiter");
            }
        }

        IEnumerator StopsItself()
        {
            yield return null;
            // The first yield let Start return, so self is set by now.
            self!.Stop();
            log.Add("went on to its next halt");
            yield return null;
        }

        static IEnumerator Fails()
        {
            yield return null;
            throw new InvalidOperationException("oh");
        }

        static IEnumerator Forever()
        {
            while (true) yield return null;
        }
    }
}
