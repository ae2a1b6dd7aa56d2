namespace Kelto.Tests;

public class LifetimeTests
{
    const int Rounds = 10;

    [Fact]
    public void ScenesLeaveNothingInMemoryAfterTwentyChanges() => GameClient.Play(async game =>
    {
        // One component that is still referenced keeps its whole scene in memory. The size of the heap would tell less: every thread keeps its own buffers.
        var parts = new List<WeakReference>();
        await MainScreen.Enter(game);
        await Travel(2);
        var before = await Measure();
        Assert.DoesNotContain("Sprite title_cliff", Engine.Assets.Held);
        await Travel(Rounds);
        var after = await Measure();
        // The loading screen shows other pictures each time.
        Assert.InRange(after.Assets - before.Assets, -Rounds, Rounds - 1);
        Assert.Equal(before.LastingObjects, after.LastingObjects);
        Assert.Empty(parts.Select(static part => part.Target?.GetType()).OfType<Type>().Distinct());

        async Task Travel(int rounds)
        {
            for (var i = 0; i < rounds; i++)
            {
                await Go(new Place("Arena").Open);
                await Go(static done => ButtonFunctionTools.BackToMain(done));
            }
        }

        async Task Go(Action<Action> go)
        {
            parts.AddRange(Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllBelow<Component>(withInactive: true))
                .Select(static part => new WeakReference(part)));
            var isThere = false;
            go(() => isThere = true);
            await game.Until(() => isThere);
        }

        async Task<(int Assets, int LastingObjects)> Measure()
        {
            await game.Until(() => !Engine.Assets.IsLoading);
            await game.Frames(30);
            Tools.Collect();
            return (Engine.Assets.Held.Length, Count(Scenes.Persistent.Roots));
        }
    }, freesMemory: true);

    static int Count(IEnumerable<SceneObject> objects)
        => objects.Sum(static made => 1 + Count(made.Transform.Children.Select(static child => child.Object)));
}
