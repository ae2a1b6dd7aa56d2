/*
 * Checks that scenes, and the session after logging out, can be collected once the player has left
 * them. Before each change, AddReferences stores weak references to the components of the loaded
 * scenes, because they can no longer be found through Scenes.Loaded afterwards. The tests then
 * travel, let the game settle, run the garbage collector and look for targets that are still
 * alive. The first test also compares the numbers of loaded assets and lasting objects.
 */
namespace Kelto.Tests;

public class LifetimeTests
{
    /// <summary>
    /// Each round changes the scene twice, which makes the twenty changes. One asset left behind
    /// per round would add ten, one more than the allowed Rounds - 1.
    /// </summary>
    const int Rounds = 10;

    static readonly (string Scene, Action Open)[] destinations =
    [
        ("BattleScene", static () => ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full)),
        ("DormScene", static () => ButtonFunctionTools.OpenDormScene()),
        ("SpaScene", static () => ButtonFunctionTools.OpenSpaScene()),
        ("MainScene", static () => ButtonFunctionTools.BackToMain()),
    ];

    [Fact]
    public void ScenesLeaveNothingInMemoryAfterTwentyChanges() => GameClient.Play(async game =>
    {
        // One component that is still referenced keeps its whole scene in memory. The size of the heap would tell less: every thread keeps its own buffers.
        var parts = new List<WeakReference>();
        await MainScreen.Enter(game);
        // The first rounds load what is kept for good, so that it counts in both measurements and
        // does not look like growth.
        await Travel(2);
        var before = await Measure();
        Assert.DoesNotContain("Sprite title_cliff", Engine.Assets.LoadedAssets);
        await Travel(Rounds);
        var after = await Measure();
        // The loading screen shows other pictures each time.
        Assert.InRange(after.Assets - before.Assets, -Rounds, Rounds - 1);
        Assert.Equal(before.LastingObjects, after.LastingObjects);
        // Collected targets are null and drop out at OfType. What remains names the component
        // types that are still held.
        Assert.Empty(parts.Select(static part => part.Target?.GetType()).OfType<Type>().Distinct());

        async Task Travel(int rounds)
        {
            for (var i = 0; i < rounds; i++)
            {
                await ChangeScene(new Destination("Arena").Open);
                await ChangeScene(static done => ButtonFunctionTools.BackToMain(done));
            }
        }

        async Task ChangeScene(Action<Action> go)
        {
            // Has to happen before leaving, while the scene is still loaded.
            AddReferences(parts, Scenes.Loaded);
            var isThere = false;
            go(() => isThere = true);
            await game.Until(() => isThere);
        }

        async Task<(int Assets, int LastingObjects)> Measure()
        {
            // Assets still being loaded would make the count depend on timing.
            await game.Until(() => !Engine.Assets.IsLoading);
            await game.Frames(90);
            Tools.Collect();
            return (Engine.Assets.LoadedAssets.Length, Count(Scenes.Persistent.Roots));
        }
    }, freesMemory: true);

    [Fact]
    public void PlacesAndSessionsAreReleasedWhenThePlayerLeaves() => GameClient.Play(async game =>
    {
        var parts = new List<WeakReference>();
        await MainScreen.Enter(game);
        var root = GameManager.GetInstance()!;
        (root.EnterMode, root.OffLineSBPresetIDs, root.OffLineSBLevel) = (BattleEnterMode.OffLine, [1, 2], 5);
        // Opening the battle takes no stage as an argument, so mode, teams, level and stage are
        // set on the game manager beforehand.
        root.battleData.Begin(StagePreset.Instance.DictID[102]);
        foreach (var (scene, open) in destinations)
        {
            // The list grows over the whole journey, so the check at its end covers each place
            // that was left.
            AddReferences(parts, Scenes.Loaded);
            open();
            await game.Until(() => GameManager.GetInstance()!.m_nowScene == scene && !LoadUI.IsNeeded && !LoadUI.HidesScreen);
        }
        await AssertReleased();

        // Logging out also ends the session, so the components that outlive scene changes are
        // included here.
        AddReferences(parts, [.. Scenes.Loaded, Scenes.Persistent]);
        ButtonFunctionTools.OpenLoginScene();
        await game.Tap("m_loginButton");
        await game.Until(static () => MainScene.MainManager.GetInstance()?.IsInitDone == true);
        await game.Until(static () => Scenes.FindObject("Announcements") is not null);
        await MainScreen.LeaveNews(game);
        await AssertReleased();

        async Task AssertReleased()
        {
            // Parts of earlier scenes are still referenced during the next few frames.
            await game.Frames(10);
            // The idle time between frames runs queued work, which refers to its place.
            MainThread.WaitForFrame(TimeSpan.FromSeconds(0.5));
            Tools.Collect();
            // Components that are still in use may live on. Just those that are destroyed but
            // still referenced count as leaks, and their type names appear in the failure.
            Assert.Empty(parts.Select(static part => part.Target).OfType<Component>().Where(static part => part.IsDestroyed).Select(static part => part.GetType().Name).Distinct());
        }
    }, freesMemory: true);

    /// <summary>
    /// Weak references are essential, since ordinary ones would keep the components alive
    /// themselves. Inactive objects are included because they can be held in memory as well.
    /// </summary>
    static void AddReferences(List<WeakReference> parts, IEnumerable<Scene> scenes)
        => parts.AddRange(scenes.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAllBelow<Component>(withInactive: true)).Select(static part => new WeakReference(part)));

    /// <summary>
    /// Counts each object and everything below it: a root with two childless children gives 3.
    /// </summary>
    static int Count(IEnumerable<SceneObject> objects)
        => objects.Sum(static sceneObject => 1 + Count(sceneObject.Transform.Children.Select(static child => child.Object)));
}
