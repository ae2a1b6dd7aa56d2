/*
 * Follows game systems from being added to Core, through their updates, to their release when the
 * scene is unloaded. The nested systems report to a shared log, and the test compares its lines
 * and their order after waiting for frames. It also covers systems that throw and systems whose
 * scene disappears while they initialize.
 */
namespace Kelto.Tests;

public sealed class GameSystemTests : IDisposable
{
    /// <summary>
    /// Static, so that the nested systems can write to it without a reference to the test. The
    /// constructor therefore clears it.
    /// </summary>
    static readonly List<string> log = [];

    readonly World world = new();

    public GameSystemTests() => log.Clear();

    public void Dispose() => world.Dispose();

    [Fact]
    public void SystemsRunFromInitializationToEndOfScene() => world.Run(async () =>
    {
        // There is no Core in any scene yet, so adding a system yields null.
        Assert.Null(await Core.AddSystem<TestSystem>());
        var scene = new Scene("Battle");
        Scenes.Add(scene, []);
        new SceneObject("Core").Add<Core>();

        // Not awaited, so that its initialization overlaps with what follows: until it ends,
        // GetSystem returns null for it, but TestSystem is already updated.
        var slow = Core.AddSystem<SlowSystem>();
        var system = await Core.AddSystem<TestSystem>();
        // A second system of the same type is refused with null, and the first stays registered.
        Assert.Null(await Core.AddSystem<TestSystem>());
        Assert.True(system is not null && Core.GetSystem<TestSystem>() == system && Core.GetSystem<SlowSystem>() is null);
        await WaitForFrame();
        Assert.Equal(["TestSystem updated"], log.Distinct());
        await slow;
        log.Clear();
        await WaitForFrame();
        Assert.Equal(["TestSystem updated", "SlowSystem updated"], log.Distinct());

        log.Clear();
        await Core.AddSystem<FailingSystem>();
        Core.RemoveSystem<TestSystem>();
        // Added again, TestSystem now comes after FailingSystem. That its update is the last log
        // line shows that an exception does not stop the systems behind it.
        await Core.AddSystem<TestSystem>();
        await WaitForFrame();
        Assert.Equal("TestSystem updated", log[^1]);
        // Taking the update errors here leaves the one from Release for Assert.Single below.
        Assert.NotEmpty(world.TakeErrors());
        var lateSystem = Core.AddSystem<LateSystem>();
        Scenes.Unload(scene);
        // The first line stems from RemoveSystem. The others follow the order of adding, and the
        // exception in FailingSystem does not keep TestSystem from being released.
        Assert.Equal(["TestSystem released", "SlowSystem released", "FailingSystem released", "TestSystem released"], log.Where(static line => line.EndsWith("released")));
        Assert.Contains("failed", Assert.Single(world.TakeErrors()));
        Assert.Null(Core.GetSystem<TestSystem>());
        // The scene went away during the initialization, so the caller gets null, yet the system
        // is still released afterwards.
        Assert.Null(await lateSystem);
        Assert.Equal("LateSystem released", log[^1]);
    });

    // Awaiting code continues at the start of a frame, before the systems are updated. So the second frame includes a complete update.
    static async Task WaitForFrame()
    {
        await MainThread.NextFrame();
        await MainThread.NextFrame();
    }

    class TestSystem : IGameSystem, IUpdatable
    {
        public virtual Task Initialize() => Task.CompletedTask;

        public virtual void Update() => log.Add($"{GetType().Name} updated");

        public virtual void Release() => log.Add($"{GetType().Name} released");
    }

    sealed class FailingSystem : TestSystem
    {
        public override void Update() => throw new InvalidOperationException("failed");

        public override void Release()
        {
            // Logs first, so that the release is visible in spite of the exception.
            base.Release();
            throw new InvalidOperationException("failed");
        }
    }

    class SlowSystem : TestSystem
    {
        public override Task Initialize() => MainThread.Delay(1);
    }

    sealed class LateSystem : SlowSystem;
}
