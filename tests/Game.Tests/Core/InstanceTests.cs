/*
 * Checks how long shared instances and registered listeners stay usable. The first two tests
 * create, destroy and look up instances, with Loop.Reset as the point where the memory of a
 * destroyed one is dropped. The third registers listeners with an ActionObserver and compares what
 * they received and which errors were reported after each Notify.
 */
namespace Kelto.Tests;

public sealed class InstanceTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void LastCreatedInstanceIsReturnedUntilDestroyed()
    {
        Assert.False(TestInstance.isValid());
        new SceneObject("First").Add<TestInstance>();
        var second = new SceneObject("Second").Add<TestInstance>();
        Assert.Equal(second, TestInstance.GetInstance());

        second.Object.DestroyNow();
        // The lookup does not fall back to the first instance, which still exists. isValid stays
        // true after the destruction, so it does not promise that GetInstance returns something.
        Assert.True(TestInstance.GetInstance() is null && TestInstance.isValid());
        Loop.Reset();
        Assert.False(TestInstance.isValid());
    }

    [Fact]
    public void SingletonSurvivesSceneChangeAndIsNotRecreated()
    {
        var singleton = TestSingleton.Instance!;
        // The name contains the full type name, where "+" joins a nested type to its outer one.
        Assert.Equal("[Singleton]Kelto.Tests.InstanceTests+TestSingleton", singleton.Name);
        Scenes.UnloadAll();
        Assert.Same(singleton, TestSingleton.Instance);

        singleton.Object.DestroyNow();
        // A destroyed singleton is not created anew on access. That takes a Loop.Reset.
        Assert.Null(TestSingleton.Instance);
        Loop.Reset();
        Assert.NotNull(TestSingleton.Instance);
    }

    [Fact]
    public void ListenersOfDestroyedComponentsAreNotCalled()
    {
        var (observer, received, fails) = (new ActionObserver<int>(), new List<int>(), true);
        var listener = new SceneObject("Listener").Add<TestInstance>();
        observer.Register(listener.Shine);
        listener.ShineTwice(observer);
        observer.Register(received.Add);
        observer.Register(_ => fails ? Task.FromException(new IOException("lost")) : Task.CompletedTask);
        observer.Register(_ => Task.CompletedTask);

        // The failed task of one listener is reported as an error but does not fail the
        // notification.
        Assert.True(observer.Notify(3).IsCompletedSuccessfully);
        Assert.Contains("lost", Assert.Single(world.TakeErrors()));
        fails = false;
        listener.Object.DestroyNow();
        observer.Notify(4);
        // Notify(3) set the brightness to 3 and then, through ShineTwice, to 6. Notify(4) reached
        // neither listener of the destroyed component, but did reach the list.
        Assert.Equal((6, 2), (listener.Brightness, received.Count));

        // This is a new delegate, but it equals the registered one because target and method are
        // the same.
        observer.Remove(received.Add);
        observer.Register((Action<int>)(_ => throw new IOException("broken")));
        observer.Register(received.Add);
        // A listener that throws directly does fail the notification, and the listeners behind it
        // are not called: the list still has two entries.
        Assert.True(observer.Notify(5).IsFaulted);
        Assert.Equal((2, 1), (received.Count, world.TakeErrors().Count));
    }

    sealed class TestInstance : MonoInstance<TestInstance>
    {
        public int Brightness { get; private set; }

        public void Shine(int brightness) => Brightness = brightness;

        public void ShineTwice(ActionObserver<int> observer)
        {
            var times = 2;
            // The lambda captures a local variable, so its delegate's target is a closure and not
            // the component. Passing the owner lets the observer see when the component is
            // destroyed.
            observer.Register(brightness => Shine(brightness * times), this);
        }
    }

    sealed class TestSingleton : Singleton<TestSingleton>;
}
