/*
 * Checks when the engine calls the event methods of components, and what happens if objects are
 * disabled, destroyed, copied or kept meanwhile. The recorders write each call with the name of
 * their object into one static list, and Expect compares the list and empties it for the next
 * part. The tests can share the list because the constructor clears it before each of them and
 * xUnit runs the tests of a class one after another.
 */
namespace Engine.Tests;

public class LifecycleTests
{
    static readonly List<string> calls = [];

    class Recorder : Component
    {
        [Authored] public Recorder? Friend;
        [Authored] public List<SceneObject> Others = [];

        /// <summary>
        /// These actions run after the call is recorded, so a test can interfere from within an
        /// event method.
        /// </summary>
        public Action? WhenCreated;
        public Action? WhenStarted;

        protected override void OnCreated()
        {
            calls.Add($"{Name} created");
            WhenCreated?.Invoke();
        }

        protected override void OnEnabled() => calls.Add($"{Name} enabled");

        protected override void OnStarted()
        {
            calls.Add($"{Name} started");
            WhenStarted?.Invoke();
        }

        protected override void OnUpdate() => calls.Add($"{Name} update");
        protected override void OnLateUpdate() => calls.Add($"{Name} late");
        protected override void OnDisabled() => calls.Add($"{Name} disabled");
        protected override void OnDestroyed() => calls.Add($"{Name} destroyed");
    }

    public LifecycleTests() => calls.Clear();

    static void Expect(params string[] expected)
    {
        Assert.Equal(expected, calls);
        calls.Clear();
    }

    [Fact]
    public void EventMethodsRunInOrder()
    {
        using var world = new World();
        var parent = SceneObject.Unplaced("a");
        parent.Add<Recorder>();
        var child = new SceneObject("b", parent);
        child.Add<Recorder>();
        var off = new SceneObject("c", parent) { ActiveSelf = false };
        off.Add<Recorder>();
        // The objects belong to no scene yet, so a step calls nothing.
        world.Step();
        Expect();

        Scenes.Active.Add(parent);
        // The whole tree is created, parents first, before anything is enabled. The inactive c is
        // left out.
        Expect("a created", "b created", "a enabled", "b enabled");

        world.Step();
        Expect("a started", "b started", "a update", "b update", "a late", "b late");

        parent.ActiveSelf = false;
        // c stays inactive because of its parent. It is created only when the parent is active
        // again.
        off.ActiveSelf = true;
        Expect("a disabled", "b disabled");
        parent.ActiveSelf = true;
        Expect("c created", "a enabled", "b enabled", "c enabled");

        parent.Destroy();
        // Destroy takes effect in the next step, not at once.
        Assert.True(parent.Exists());
        calls.Clear();
        world.Step();
        // Destruction runs backwards, children before parents and the last child first. The step
        // may call other event methods before, so only the last six calls count.
        Assert.Equal(["c disabled", "c destroyed", "b disabled", "b destroyed", "a disabled", "a destroyed"], calls.TakeLast(6));
        Assert.True(!parent.Exists() && !child.Exists() && !child!.Get<Recorder>().Exists());
    }

    [Fact]
    public void DisabledComponentStartsWhenEnabled()
    {
        using var world = new World();
        var recorder = SceneObject.Unplaced("a").Add<Recorder>();
        recorder.Enabled = false;
        Scenes.Active.Add(recorder.Object);
        world.Step();
        // Disabling a component holds back its start but not its creation.
        Expect("a created");
        recorder.Enabled = true;
        world.Step();
        Expect("a enabled", "a started", "a update", "a late");

        var late = new SceneObject("b") { ActiveSelf = false };
        late.Add<Recorder>();
        recorder.Enabled = false;
        calls.Clear();
        // The tween has no duration and activates b in the middle of the step, after the update
        // methods and before the late ones. So b gets no update in this frame, but it is started
        // before its late update.
        Tweens.Value(0, 1, 0, _ => late.ActiveSelf = true);
        world.Step();
        Expect("b created", "b enabled", "b started", "b late");
    }

    [Fact]
    public void EventMethodCanDestroyItsObjectDuringCreation()
    {
        using var world = new World();
        var root = SceneObject.Unplaced("a");
        var first = root.Add<Recorder>();
        var second = new SceneObject("b", root).Add<Recorder>();
        first.WhenCreated = () => second.Object.DestroyNow();
        Scenes.Active.Add(root);
        // b is destroyed before its own creation, so none of its event methods may run, not even
        // the one for destruction.
        Expect("a created", "a enabled");

        var third = new SceneObject("c").Add<Recorder>();
        third.WhenCreated = null;
        third.Object.DestroyNow();
        third.Object.DestroyNow();
        third.Object.Destroy();
        world.Step();
        Assert.Single(calls, "c destroyed");
    }

    class Leaver : Component
    {
        protected override void OnCreated() => DestroyNow();
    }

    [Fact]
    public void EachComponentStartsOnceBeforeItsFirstFrame()
    {
        using var world = new World();
        var root = SceneObject.Unplaced("a");
        // This component removes itself while the others are being created. The recorder behind it
        // must not be skipped.
        root.Add<Leaver>();
        var a = root.Add<Recorder>();
        Scenes.Active.Add(root);
        var b = new SceneObject("b").Add<Recorder>();
        a.WhenStarted = () =>
        {
            // b is disabled and enabled again before it has started, and still starts only once. c
            // and d come into being during the starts and join the same frame.
            b.Object.ActiveSelf = false;
            b.Object.ActiveSelf = true;
            new SceneObject("c").Add<Recorder>().WhenStarted = () => new SceneObject("d").Add<Recorder>();
        };
        world.Step(1, 0.01f);
        Assert.Equal(["a started", "b started", "c started", "d started", "a update", "b update", "c update", "d update"],
            calls.Where(call => call.EndsWith("started") || call.EndsWith("update")));
    }

    [Fact]
    public void ExceptionInEventMethodDoesNotStopOtherComponents()
    {
        using var world = new World();
        var root = SceneObject.Unplaced("a");
        // The exception must be reported once, without cutting off the creation of b or the step.
        root.Add<Recorder>().WhenCreated = () => throw new InvalidOperationException("broken");
        new SceneObject("b", root).Add<Recorder>();
        Scenes.Active.Add(root);
        world.Step();
        Assert.Contains("b update", calls);
        Assert.Contains("broken", Assert.Single(world.TakeErrors()));
    }

    [Fact]
    public void ReferencesWithinCopyPointToCopy()
    {
        using var world = new World();
        var outside = new SceneObject("outside");
        var template = SceneObject.Unplaced("slot");
        var inner = new SceneObject("inner", template) { ActiveSelf = false };
        var recorder = template.Add<Recorder>();
        recorder.Friend = inner.Add<Recorder>();
        recorder.Others = [inner, outside];

        var copy = template.Copy();
        var copiedRecorder = copy.Get<Recorder>()!;
        Assert.Equal("slot(Clone)", copy.Name);
        // The friend lies inside the template, so the copy refers to its own inner object. The
        // outside object is not copied, so both lists contain the same one.
        Assert.Same(copy.Child("inner")!.Get<Recorder>(), copiedRecorder.Friend);
        Assert.Equal([copy.Child("inner")!, outside], copiedRecorder.Others);
        // The copy needs a list of its own, or replacing its references would change the template.
        Assert.Equal([inner, outside], recorder.Others);
        Expect("slot(Clone) created", "slot(Clone) enabled");
    }

    [Fact]
    public void PersistentObjectStaysWhenSceneIsReplaced()
    {
        using var world = new World();
        var scene = new Scene("first");
        var kept = SceneObject.Unplaced("kept");
        var left = SceneObject.Unplaced("left");
        Scenes.Add(scene, [kept, left]);
        kept.KeepAcrossScenes();
        left.Transform.LocalPosition = Vector3.UnitY;
        var child = new SceneObject("child", left);
        Assert.Equal(Vector3.UnitY, child.Transform.Position);
        child.KeepAcrossScenes();
        Scenes.UnloadAll();
        Assert.True(!left.Exists() && kept.Exists());
        Assert.Same(kept, Scenes.FindObject("kept"));
        // To survive, the child must have left its parent. It keeps its world position, so its
        // local position changes from zero to that value.
        Assert.Equal((Vector3.UnitY, Vector3.UnitY), (child.Transform.Position, child.Transform.LocalPosition));
    }

    /// <summary>Long lists activate and deactivate their rows while the player scrolls.</summary>
    [Fact]
    public void ActivatingObjectsAllocatesNoMemory()
    {
        using var world = new World();
        var canvas = SceneObject.Unplaced("canvas", isRect: true);
        canvas.Add<Canvas>();
        Scenes.Active.Add(canvas);
        var card = new SceneObject("card", canvas);
        card.Add<Button>();
        new SceneObject("picture", card).Add<Image>();
        // The first round may allocate, for example for lists that grow. Only the second one is
        // measured.
        Switch();
        var before = GC.GetAllocatedBytesForCurrentThread();
        Switch();
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());

        void Switch()
        {
            card.ActiveSelf = false;
            card.ActiveSelf = true;
        }
    }
}
