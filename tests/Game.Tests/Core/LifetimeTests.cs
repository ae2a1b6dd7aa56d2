namespace Kelto.Tests;

public class LifetimeTests
{
    const int Rounds = 10;
    const double MostMegabytes = 4;

    [Fact]
    public void TwentyPlacesLaterNothingIsLeftOfThem() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await Travel(2);
        var before = await Measure();
        Assert.DoesNotContain("Sprite title_cliff", Engine.Assets.Held);
        await Travel(Rounds);
        var after = await Measure();
        // The loading page shows others each time.
        Assert.InRange(after.Assets - before.Assets, -Rounds, Rounds - 1);
        Assert.Equal(before.LastingObjects, after.LastingObjects);
        Assert.InRange(after.Megabytes - before.Megabytes, -100, MostMegabytes);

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
            var isThere = false;
            go(() => isThere = true);
            await game.Until(() => isThere);
        }

        async Task<(int Assets, int LastingObjects, double Megabytes)> Measure()
        {
            await game.Until(() => !Engine.Assets.IsLoading);
            await game.Frames(30);
            Tools.Collect();
            return (Engine.Assets.Held.Length, Count(Scenes.Persistent.Roots), GC.GetTotalMemory(true) / 1e6);
        }
    });

    static int Count(IEnumerable<SceneObject> objects)
        => objects.Sum(static made => 1 + Count(made.Transform.Children.Select(static child => child.Object)));
}
