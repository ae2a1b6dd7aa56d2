namespace Kelto.Tests;

public sealed class InstanceTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void LastCreatedInstanceIsReturnedUntilDestroyed()
    {
        Assert.False(Lamp.isValid());
        new SceneObject("First").Add<Lamp>();
        var second = new SceneObject("Second").Add<Lamp>();
        Assert.Equal(second, Lamp.GetInstance());

        second.Object.DestroyNow();
        Assert.True(Lamp.GetInstance() is null && Lamp.isValid());
        Loop.Reset();
        Assert.False(Lamp.isValid());
    }

    [Fact]
    public void SingletonSurvivesSceneChangeAndIsNotRecreated()
    {
        var bell = Bell.Instance!;
        Assert.Equal("[Singleton]Kelto.Tests.InstanceTests+Bell", bell.Name);
        Scenes.UnloadAll();
        Assert.Same(bell, Bell.Instance);

        bell.Object.DestroyNow();
        Assert.Null(Bell.Instance);
        Loop.Reset();
        Assert.NotNull(Bell.Instance);
    }

    [Fact]
    public void ListenersOfDestroyedComponentsAreNotCalled()
    {
        var (observer, heard, fails) = (new ActionObserver<int>(), new List<int>(), true);
        var lamp = new SceneObject("Lamp").Add<Lamp>();
        observer.Register(lamp.Shine);
        lamp.ShineTwice(observer);
        observer.Register(heard.Add);
        observer.Register(_ => fails ? Task.FromException(new IOException("lost")) : Task.CompletedTask);
        observer.Register(_ => Task.CompletedTask);

        Assert.True(observer.Notify(3).IsCompletedSuccessfully);
        Assert.Contains("lost", Assert.Single(world.TakeErrors()));
        fails = false;
        lamp.Object.DestroyNow();
        observer.Notify(4);
        Assert.Equal((6, 2), (lamp.Brightness, heard.Count));

        observer.Remove(heard.Add);
        observer.Register((Action<int>)(_ => throw new IOException("broken")));
        observer.Register(heard.Add);
        Assert.True(observer.Notify(5).IsFaulted);
        Assert.Equal((2, 1), (heard.Count, world.TakeErrors().Count));
    }

    sealed class Lamp : MonoInstance<Lamp>
    {
        public int Brightness { get; private set; }

        public void Shine(int brightness) => Brightness = brightness;

        public void ShineTwice(ActionObserver<int> observer)
        {
            var times = 2;
            observer.Register(brightness => Shine(brightness * times), this);
        }
    }

    sealed class Bell : Singleton<Bell>;
}
