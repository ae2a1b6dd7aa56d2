/*
 * Steps a world in quarters of a second and compares tweened values with those a linear tween must
 * have at that moment. MoveX drives x, and completion actions write to log. xUnit creates a new
 * instance for each test, so x starts at 0 and log empty.
 */
namespace Engine.Tests;

public class TweenTests
{
    float x;
    readonly List<string> log = [];

    Tween MoveX(float end, float seconds) => Tweens.Drive(this, "x", () => x, v => x = v, end, seconds).With(Ease.Linear);

    [Fact]
    public void TweenFollowsGameTimeAndEnds()
    {
        using var world = new World();
        var tween = MoveX(10, 1).After(0.25f).Then(() => log.Add("done"));
        Clock.Scale = 0.5f;
        world.Step(3, 0.25f);
        // Three steps at half speed are 0.375 seconds of game time. The delay takes 0.25 of them,
        // and the other 0.125 cover an eighth of the way to 10.
        Assert.Equal(1.25f, x);
        Clock.Scale = 1;
        tween.Pause();
        world.Step(3, 0.25f);
        Assert.Equal(1.25f, x);
        tween.Play();
        world.Step(4, 0.25f);
        Assert.Equal(10, x);
        Assert.Equal(["done"], log);
    }

    [Fact]
    public void StopSkipsCompletionActionAndCompleteRunsIt()
    {
        using var world = new World();
        MoveX(10, 1).Then(() => log.Add("stopped"));
        world.Step(1, 0.25f);
        Tweens.Stop(this);
        world.Step(4, 0.25f);
        Assert.Equal(2.5f, x);
        MoveX(20, 1).Then(() => log.Add("completed"));
        Tweens.Complete(this);
        Assert.Equal(20, x);
        MoveX(30, 0).Then(() => log.Add("at once"));
        // Completing the tweens of this target must not run the action of a tween that is part of
        // a sequence.
        new Sequence().Pause(1).Append(MoveX(40, 1).Then(() => log.Add("part")));
        Tweens.Complete(this);
        Assert.Equal(["completed", "at once"], log);
    }

    [Fact]
    public void NewerTweenOverridesOlderOneWhichStillCompletes()
    {
        using var world = new World();
        MoveX(10, 1).Then(() => log.Add("old"));
        world.Step(2, 0.25f);
        MoveX(0, 1);
        world.Step(2, 0.25f);
        // The older tween still moves x to 7.5 in the third step, and the newer one starts from
        // there. After its two steps it is half way to 0, at 3.75.
        Assert.Equal(3.75f, x);
        Assert.Equal(["old"], log);
    }

    [Fact]
    public void SequenceCanRepeatAndRestart()
    {
        using var world = new World();
        var sequence = new Sequence().Append(MoveX(10, 1)).Call(() => log.Add("top")).Pause(1).Append(MoveX(0, 1));
        sequence.Repeat(2).Then(() => log.Add("end"));
        world.Step(2, 0.25f);
        // One pass lasts 3 seconds, or 12 steps. Steps 2, 6, 10 and 14 fall into the rise, the
        // pause, the fall and the second rise.
        Assert.Equal(5, x);
        world.Step(4, 0.25f);
        Assert.Equal(10, x);
        world.Step(4, 0.25f);
        Assert.Equal(5, x);
        world.Step(4, 0.25f);
        Assert.Equal(5, x);
        world.Step(10, 0.25f);
        Assert.Equal(["top", "top", "end"], log);
        Assert.Equal(0, x);

        sequence.Restart();
        world.Step(1, 0.25f);
        sequence.Stop();
        sequence.Restart();
        world.Step(2, 0.25f);
        // The tween starts from 0 again and not from the 2.5 where it was stopped, or x would be
        // 6.25.
        Assert.Equal(5, x);
    }

    [Fact]
    public void EndlessTweenEndsWhenItsTargetIsDestroyed()
    {
        using var world = new World();
        var t = new SceneObject("a").Transform;
        t.MoveTo(Vector3.UnitX, 1).With(Ease.Linear).Repeat(backAndForth: true).Then(() => log.Add("never"));
        world.Step(6, 0.25f);
        // After 1.5 seconds the object is half way back, and after 2.5 it is half way forward
        // again.
        Assert.Equal(0.5f, t.LocalPosition.X);
        world.Step(4, 0.25f);
        Assert.Equal(0.5f, t.LocalPosition.X);
        t.Object.DestroyNow();
        world.Step();
        Assert.False(Tweens.IsPlaying(t));
        Assert.Empty(log);
    }
}
