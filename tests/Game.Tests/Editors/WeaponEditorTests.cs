/*
 * Opens the weapon editor scene over the shipped game content. xUnit creates a new instance for
 * each test, so the constructor prepares world and content before it, and Dispose runs after it.
 */
using Kelto.Editors;
using RTE;

namespace Kelto.Tests;

/// <summary>The weapon editor over the content of the game, in which nothing is stored here.</summary>
public sealed class WeaponEditorTests : IDisposable
{
    readonly World world = new();

    public WeaponEditorTests()
    {
        GameLayers.Define();
        ContentSources.Find(Content.FindShippedFolder());
        Content.Open(Content.FindShippedFolder());
    }

    public void Dispose()
    {
        ContentSources.Find("");
        world.Dispose();
    }

    [Fact]
    public void Opens() => world.Run(async () =>
    {
        var load = Scenes.Load("WeaponEditor");
        await load.Done;
        // The scene is loaded first and activated separately, and the editor is looked up only
        // after a delay.
        load.Activate();
        await MainThread.Delay(3);
        await Scenes.Find<WeaponEditor>()!.Open("sword");
        Assert.Fail(Scenes.Find<WeaponEditor>()!.key.Value + Scenes.Find<WeaponEditor>()!.IsRunning + string.Join("|", world.TakeErrors()));
        Assert.NotEqual("", Scenes.Find<WeaponEditor>()!.key.Value);
    });
}
