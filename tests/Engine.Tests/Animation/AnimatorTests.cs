/*
 * Tests the Animator: its states, triggers, transitions, markers, blending and layers. Most tests
 * read the shared clips, build a body with CreateBody and move time on with World.Step or
 * Animator.Advance, then compare the bone's x position or the reported state. The steps are chosen
 * so that the expected numbers follow from the clip keys. CreateBody sets the fields body and
 * animator, so it must run before X or either field is used.
 */
namespace Engine.Tests;

public class AnimatorTests
{
    /// <summary>"idle" loops every second, and x goes from 0 to 1 and back. "hit" takes 0.5 seconds, and x reaches 2.</summary>
    const string Clips = """
        clip idle 1 loop
          0   bone move 0
          .5  bone move 1 linear
          1   bone move 0 linear
        clip hit .5
          0   bone move 0
          .5  bone move 2 linear
          .25 call Land left
          .25 mark land
        clip wave 1
          0   hand move 0 5
        """;

    SceneObject body = null!;
    Animator animator = null!;

    /// <summary>
    /// Logs "key" when a cycle reaches 0.2 seconds, and a line when its state is left.
    /// </summary>
    class Recorder : KeyedBehaviour
    {
        public readonly List<string> Log = [];

        /// <summary>
        /// PerformUntil can be called many times in a cycle, and this keeps it to one entry. Reset
        /// clears it for the next cycle.
        /// </summary>
        bool fired;

        protected override void PerformUntil(float time)
        {
            if (fired || time < 0.2f) return;
            fired = true;
            Log.Add("key");
        }

        protected override void Reset() => fired = false;

        protected internal override void OnExit(Animator animator, StateInfo state, int layer)
        {
            base.OnExit(animator, state, layer);
            Log.Add($"left {state.Name} at {state.NormalizedTime:0.0}");
        }
    }

    /// <summary>
    /// The clip "hit" calls Land by name with the argument "left".
    /// </summary>
    class Feet : Component
    {
        public string Landed = "";

        void Land(string foot) => Landed += foot;
    }

    float X => body.Child("root/bone")!.Transform.LocalPosition.X;

    static AnimationClip[] Read(string text)
    {
        var reader = new ClipReader();
        reader.Read(text, "test");
        return reader.Clips;
    }

    /// <summary>Creates an animated body. The authored x position of its bone is 10.</summary>
    void CreateBody(params AnimatorState[] states)
    {
        body = new SceneObject("body");
        var root = new SceneObject("root", body);
        // An authored position other than 0 shows whether a clip's value is added to it: a clip
        // value of 0.5 must give 10.5.
        new SceneObject("bone", root).Transform.LocalPosition = new Vector3(10, 0, 0);
        new SceneObject("hand", root);
        animator = body.Add<Animator>();
        // The first state is the one that plays at the start.
        animator.Controller = new AnimatorController("test", new AnimatorLayer("Base Layer", states));
    }

    [Fact]
    public void StateReportsItsProgressWhilePlaying()
    {
        using var world = new World();
        var clips = Read(Clips);
        CreateBody(new AnimatorState("Idle", clips[0]), new AnimatorState("Hit", clips[1]) { Speed = 0.5f });
        world.Step(1, 0.25f);
        Assert.Equal(10.5f, X, 0.001f);
        // Now 1.75 seconds have passed. NormalizedTime also counts the full cycles, so it is 1.75
        // and not 0.75.
        world.Step(6, 0.25f);
        var state = animator.State();
        Assert.True(state.IsNamed("Idle") && state.IsNamed("Base Layer.Idle") && !state.IsNamed("Layer.Idle") && state.Loops);
        Assert.Equal((1.75f, 1), (state.NormalizedTime, state.Length));

        // Starts in the middle of Hit, where the clip's x is 1. The unknown state is ignored, and
        // Advance(0) applies the pose without moving time on.
        animator.Play("Hit", 0.5f);
        animator.Play("Nowhere");
        animator.Advance(0);
        Assert.Equal(11, X, 0.001f);
        // At half speed Hit takes 1 second, so 1.5 seconds lead from 0.5 to 2. The clip does not
        // loop, and x stays at its last value of 2.
        world.Step(6, 0.25f);
        state = animator.State();
        Assert.Equal(("Hit", 2, 1, 0.5f), (state.Name, state.NormalizedTime, state.Length, state.Speed));
        Assert.Equal(12, X);

        animator.Speed = 0;
        animator.CrossFade("Idle", 1);
        animator.Speed = 1;
        // After half of the fade, Idle is at x = 11 and Hit still at 12, which mix to 11.5.
        // Setting the speed to 0 for a moment must not spoil the fade.
        world.Step(2, 0.25f);
        Assert.Equal(11.5f, X, 0.001f);
    }

    [Fact]
    public void TriggersStartTheirStatesInOrder()
    {
        using var world = new World();
        var clips = Read(Clips);
        CreateBody(new AnimatorState("Idle", clips[0]), new AnimatorState("Hit", clips[1]) { Next = "Idle" }, new AnimatorState("Wave", clips[2]));
        // The unknown trigger must not hold up the others, and the one for Idle is withdrawn. Each
        // step then starts one state, in the order of the calls.
        animator.SetTrigger("Unknown");
        animator.SetTrigger("Wave");
        animator.SetTrigger("Hit");
        animator.SetTrigger("Idle");
        animator.ResetTrigger("Idle");
        world.Step();
        Assert.Equal("Wave", animator.State().Name);
        world.Step();
        Assert.Equal("Hit", animator.State().Name);
        // Hit ends after its 0.5 seconds and Next leads to Idle.
        world.Step(2, 0.25f);
        Assert.Equal("Idle", animator.State().Name);
        world.Step(1, 0.25f);
        // Idle is already playing and loops, so its trigger does not restart it: the time goes on
        // from 0.25 to 0.5.
        animator.SetTrigger("Idle");
        world.Step(1, 0.25f);
        Assert.Equal(0.5f, animator.State().NormalizedTime);

        // A trigger that is set again before each step does not restart the state. The first step
        // starts Wave at 0, and the other three bring it to 0.3.
        for (var i = 0; i < 4; i++)
        {
            animator.SetTrigger("Wave");
            world.Step(1, 0.1f);
        }
        Assert.Equal(0.3f, animator.State().NormalizedTime, 0.001f);
        // After one step without the trigger, the next trigger does restart Wave.
        world.Step(1, 0.1f);
        animator.SetTrigger("Wave");
        world.Step(1, 0.1f);
        Assert.Equal(0, animator.State().NormalizedTime);

        body.ActiveSelf = false;
        // A trigger set on an inactive object is kept. Activation alone does not use it up, but
        // the next step does.
        animator.SetTrigger("Hit");
        body.ActiveSelf = true;
        Assert.Equal(0, animator.State().NormalizedTime);
        world.Step();
        Assert.Equal("Hit", animator.State().Name);
    }

    [Fact]
    public void RequestedDurationAppliesToOneStartOfState()
    {
        using var world = new World();
        var clips = Read(Clips);
        CreateBody(new AnimatorState("Idle", clips[0]), new AnimatorState("Hit", clips[1]) { Next = "Idle", Fade = 0 });
        var marks = "";
        animator.MarkerReached = mark => marks += mark;
        // Stretches Hit from 0.5 to 2 seconds, so the clip runs at a quarter of its speed.
        animator.SetTrigger("Hit", 2);
        world.Step();
        // After 0.75 of 2 seconds x is 0.75. The marker at 0.25 in the clip is due after 1 second,
        // which is one step later.
        world.Step(3, 0.25f);
        Assert.Equal((10.75f, ""), (X, marks));
        world.Step(1, 0.25f);
        Assert.Equal("land", marks);
        world.Step(4, 0.25f);
        Assert.Equal("Idle", animator.State().Name);

        // Withdrawing the trigger also discards its duration, so Play uses the clip's own 0.5
        // seconds.
        animator.SetTrigger("Hit", 2);
        animator.ResetTrigger("Hit");
        animator.Play("Hit");
        world.Step();
        Assert.Equal(0.5f, animator.State().Length);
    }

    [Fact]
    public void PlayDiscardsEarlierTriggers()
    {
        using var world = new World();
        var clips = Read(Clips);
        CreateBody(new AnimatorState("Idle", clips[0]), new AnimatorState("Hit", clips[1]), new AnimatorState("Wave", clips[2]));
        // Play drops the waiting trigger. Otherwise Wave would replace Hit in one of the three
        // steps.
        animator.SetTrigger("Wave");
        animator.Play("Hit");
        world.Step(3);
        Assert.Equal("Hit", animator.State().Name);
        animator.SetTrigger("Wave");
        world.Step();
        Assert.Equal("Wave", animator.State().Name);
    }

    [Fact]
    public void TransitionStartsWhenItsConditionsAreMet()
    {
        using var world = new World();
        var clips = Read(Clips);
        // Run needs a speed above 0.5 and armed equal to 0. Hit needs the trigger "go" and a state
        // that has played for 1, which is one pass of Idle.
        CreateBody(
            new AnimatorState("Idle", clips[0])
            {
                Transitions = [new("Run", [new("speed", Comparison.Above, 0.5f), new("armed", Comparison.Is, 0)]), new("Hit", [new("go")], After: 1)],
            },
            new AnimatorState("Run", clips[0]),
            new AnimatorState("Hit", clips[1]));
        animator.SetFloat("speed", 1);
        animator.SetInt("armed", 1);
        animator.SetTrigger("go");
        // At 0.75 both are still blocked, Run by armed and Hit by its time. The trigger has to
        // stay set until the next step reaches 1.
        world.Step(3, 0.25f);
        Assert.Equal("Idle", animator.State().Name);
        world.Step(1, 0.25f);
        Assert.Equal("Hit", animator.State().Name);
        animator.Play("Idle");
        animator.SetInt("armed", 0);
        world.Step();
        Assert.Equal("Run", animator.State().Name);
    }

    [Theory]
    [InlineData(0.03f)]
    [InlineData(0.7f)]
    [InlineData(2.5f)]
    public void MarkersAreReportedOncePerCycleAtAnyFrameRate(float frame)
    {
        using var world = new World();
        var clips = Read(Clips);
        CreateBody(new AnimatorState("Idle", clips[0]) { Behaviours = [new Recorder()] }, new AnimatorState("Hit", clips[1]));
        var log = Assert.Single(animator.GetBehaviours<Recorder>()).Log;
        // Subtracting half a frame keeps rounding errors from adding a step. Frames of 2.5 seconds
        // give two steps, which end at 5 and skip over whole cycles.
        for (var time = 0f; time < 5.3f - frame / 2; time += frame) animator.Advance(frame);
        // One entry for each full cycle, and one more if the current cycle has reached 0.2. Frames
        // of 0.7 end at 5.6 seconds, which gives 5 + 1.
        var passes = (int)animator.State().NormalizedTime + (animator.State().NormalizedTime % 1 >= 0.2f ? 1 : 0);
        Assert.Equal(passes, log.Count);
        // Play leaves the old state at once, without waiting for a step.
        animator.Play("Hit");
        Assert.StartsWith("left Idle at", log[^1]);
    }

    [Fact]
    public void CopiedAnimatorHasItsOwnBehaviours()
    {
        using var world = new World();
        var clips = Read(Clips);
        CreateBody(new AnimatorState("Idle", clips[0]) { Behaviours = [new Recorder()] });
        animator.Advance(0.5f);
        Assert.Equal(11, X);
        // The bone stands at the animated 11 when it is copied. The copy must still start from the
        // authored 10, or its own animation would lead to 12.
        var other = body.Copy().Get<Animator>()!;
        other.Advance(0.5f);
        Assert.Equal(11, other.Object.Child("root/bone")!.Transform.LocalPosition.X);
        Assert.NotSame(Assert.Single(animator.GetBehaviours<Recorder>()), Assert.Single(other.GetBehaviours<KeyedBehaviour>()));
    }

    [Fact]
    public void ClipCallsMethodsAndReportsMarkers()
    {
        using var world = new World();
        var clips = Read(Clips);
        CreateBody(new AnimatorState("Hit", clips[1]));
        var feet = body.Add<Feet>();
        animator.MarkerReached += mark => feet.Landed += $" {mark}";
        world.Step(10, 0.1f);
        // The call and the marker are both at 0.25, and the call comes first. Hit does not loop,
        // so neither is repeated in the full second.
        Assert.Equal("left land", feet.Landed);
        Assert.Equal(new ClipEvent(0.25f, "Land", "left"), Assert.Single(clips[1].Events));
    }

    [Fact]
    public void ParametersBlendClips()
    {
        using var world = new World();
        var poses = Read("clip a 1\n0 bone move 0\nclip b 3\n0 bone move 1\nclip c 1\n0 bone move 5");
        // The middle clip has no position of its own and acts as if it were at 0, between -1 and
        // 1.
        CreateBody(new AnimatorState("Mix", new(poses[0], new(-1, 0)), poses[1], new(poses[2], new(1, 0))) { BlendBy = ["speed"] });
        // A speed of -3 is limited to the outermost clip. At 0.25 the result is a quarter of the
        // way from 1 to 5, so x is 10 + 2.
        foreach (var (speed, x) in new[] { (-3, 10), (-0.5f, 10.5f), (0, 11), (0.25f, 12), (1, 15f) })
        {
            animator.SetFloat("speed", speed);
            animator.Advance(0);
            Assert.Equal(x, X, 0.001f);
        }
        animator.SetFloat("speed", -0.5f);
        animator.Advance(0);
        // The length is blended too: halfway between 1 and 3 seconds is 2.
        Assert.Equal(2, animator.State().Length, 0.001f);
    }

    [Fact]
    public void UpperLayerOverridesOnlyAnimatedObjects()
    {
        using var world = new World();
        var clips = Read(Clips);
        CreateBody(new AnimatorState("Idle", clips[0]));
        // Rest has no clip, so the upper layer starts without an effect on the body.
        animator.Controller = new AnimatorController("two",
            new AnimatorLayer("Base Layer", new AnimatorState("Idle", clips[0])),
            new AnimatorLayer("Arms", new AnimatorState("Rest"), new AnimatorState("Wave", clips[2]) { Fade = 0.5f }));
        animator.SetTrigger("Wave");
        // The first step starts Wave, and the second covers half of its fade, so the hand is at
        // half of 5. Wave has no key for the bone, which therefore follows Idle to 11.
        world.Step(2, 0.25f);
        Assert.Equal(11, X, 0.001f);
        Assert.Equal(2.5f, body.Child("root/hand")!.Transform.LocalPosition.Y, 0.001f);
        Assert.Equal("Wave", animator.State(1).Name);

        // Without a controller the authored positions return. Triggers then have no effect, and
        // the state has an empty name.
        animator.Controller = null;
        Assert.Equal(10, X);
        Assert.Equal(0, body.Child("root/hand")!.Transform.LocalPosition.Y);
        animator.SetTrigger("Wave");
        world.Step();
        Assert.Equal("", animator.State().Name);
    }
}
