namespace Kelto.Tests;

public sealed class GameSystemTests : IDisposable
{
    static readonly List<string> log = [];

    readonly World world = new();

    public GameSystemTests() => log.Clear();

    public void Dispose() => world.Dispose();

    [Fact]
    public void SystemsRunFromInitializationToEndOfScene() => world.Run(async () =>
    {
        Assert.Null(await Core.AddSystem<Clerk>());
        var scene = new Scene("Battle");
        Scenes.Add(scene, []);
        new SceneObject("Core").Add<Core>();

        var slow = Core.AddSystem<SlowClerk>();
        var clerk = await Core.AddSystem<Clerk>();
        Assert.Null(await Core.AddSystem<Clerk>());
        Assert.True(clerk is not null && Core.GetSystem<Clerk>() == clerk && Core.GetSystem<SlowClerk>() is null);
        await Frame();
        Assert.Equal(["Clerk works"], log.Distinct());
        await slow;
        log.Clear();
        await Frame();
        Assert.Equal(["Clerk works", "SlowClerk works"], log.Distinct());

        log.Clear();
        await Core.AddSystem<ClumsyClerk>();
        Core.RemoveSystem<Clerk>();
        await Core.AddSystem<Clerk>();
        var late = Core.AddSystem<LateClerk>();
        Scenes.Unload(scene);
        Assert.Equal(["Clerk leaves", "SlowClerk leaves", "ClumsyClerk leaves", "Clerk leaves"], log);
        Assert.Contains("stumbled", Assert.Single(world.TakeErrors()));
        Assert.Null(Core.GetSystem<Clerk>());
        Assert.Null(await late);
        Assert.Equal("LateClerk leaves", log[^1]);
    });

    // Awaiting code continues at the start of a frame, before the systems are updated. So the second frame includes a complete update.
    static async Task Frame()
    {
        await MainThread.NextFrame();
        await MainThread.NextFrame();
    }

    class Clerk : IGameSystem, IUpdatable
    {
        public virtual Task Initialize() => Task.CompletedTask;

        public void Update() => log.Add($"{GetType().Name} works");

        public virtual void Release() => log.Add($"{GetType().Name} leaves");
    }

    sealed class ClumsyClerk : Clerk
    {
        public override void Release()
        {
            base.Release();
            throw new InvalidOperationException("stumbled");
        }
    }

    class SlowClerk : Clerk
    {
        public override Task Initialize() => MainThread.Delay(1);
    }

    sealed class LateClerk : SlowClerk;
}
