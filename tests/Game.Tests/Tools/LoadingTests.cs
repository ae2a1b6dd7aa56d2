/*
 * Checks how long loaded assets stay alive, how a client notices replaced content and how the
 * object pool recycles its objects. The constructor puts one prefab into a content folder and
 * opens that folder, so most tests load it by name without a server; only the version test starts
 * one. Each test runs its body through the shared world, and Dispose ends the world before it
 * removes the content.
 */
using Server;

namespace Kelto.Tests;

public sealed class LoadingTests : IDisposable
{
    readonly World world = new();
    readonly ContentFolder content = new();

    public LoadingTests()
    {
        content.Add("template", "UI_Slot.prefab", "<Object/>"u8.ToArray());
        Content.Open(content.Path);
    }

    public void Dispose()
    {
        world.Dispose();
        content.Dispose();
    }

    [Fact]
    public void AssetStaysUntilAllReleaseModesHaveReleasedIt() => world.Run(async () =>
    {
        // Both loads start before either is awaited. The slash and the underscore spelling must
        // lead to the same object.
        var first = AddressableTools.LoadAssetAsync<SceneObject>("UI/Slot.prefab");
        var second = AddressableTools.LoadAssetAsync<SceneObject>("UI_Slot.prefab");
        var slot = await first;
        Assert.True(slot.Exists() && slot == await second);
        Assert.Same(slot, await AddressableTools.LoadAssetAsync<SceneObject>("UI_Slot.prefab", ReleaseMode.TalkPlot));

        // The two default loads are released here, but the load for TalkPlot still holds the slot.
        // It is destroyed only when that last hold is gone, and a later load must then create a
        // living object again.
        AddressableTools.ReleaseScene();
        Assert.True(slot.Exists());
        AddressableTools.ReleaseTalkPlotDict();
        Assert.True(!slot.Exists());
        Assert.True((await AddressableTools.LoadAssetAsync<SceneObject>("UI_Slot.prefab")).Exists());
    });

    [Fact]
    public void SecondCallerOfReleasedLoadGetsNull() => world.Run(async () =>
    {
        var first = AddressableTools.LoadAssetAsync<SceneObject>("UI_Slot.prefab");
        var secondLoad = AddressableTools.LoadAssetAsync<SceneObject>("UI_Slot.prefab");
        // The release comes before either load is awaited. The first caller still receives the
        // object and can release it again, while the second gets null.
        AddressableTools.ReleaseScene();
        var slot = await first;
        Assert.True(slot.Exists() && await secondLoad is null);
        AddressableTools.ReleaseScene();
        Assert.True(!slot.Exists());
    });

    /// <summary>The content on the server is replaced while the game is running.</summary>
    [Fact]
    public void ReplacedContentIsDownloadedInNewVersion() => world.Run(async () =>
    {
        using var oldContent = new ContentFolder();
        using var newContent = new ContentFolder();
        oldContent.Add("text", "song", "la"u8.ToArray(), "Songs");
        newContent.Add("text", "song", "la la"u8.ToArray(), "Songs");
        var folder = Directory.CreateTempSubdirectory("renewed").FullName;
        // The server gets a link instead of the real folder, so the test can exchange all content
        // by pointing the link elsewhere while the server keeps running.
        var servedFolder = Directory.CreateSymbolicLink(folder + "/served", oldContent.Path);
        // The pause is static and outlives this test, so the finally block sets it back to one
        // second even if an assertion fails.
        ContentCache.Pause = TimeSpan.FromMilliseconds(1);
        try
        {
            await using var server = await GameServer.Start(Operations.All, folder, servedFolder.FullName);
            Content.Connect(server.ContentAddress, folder + "/cache");
            // The catalog is read while "song" is still "la". The download below therefore starts
            // from outdated knowledge and must end with "la la".
            await AddressableTools.UpdateAddressableCatalog();
            servedFolder.Delete();
            Directory.CreateSymbolicLink(servedFolder.FullName, newContent.Path);

            await AddressableTools.DownloadLabelsAsync("Songs", AddressableTools.LoadUIType.Null);
            Assert.Equal("la la", await Assets.Load<string>("song"));
        }
        finally
        {
            ContentCache.Pause = TimeSpan.FromSeconds(1);
            Directory.Delete(folder, recursive: true);
        }
    });

    [Fact]
    public void PoolReusesUnusedObjects() => world.Run(async () =>
    {
        // Registrations of the same prefab don't add up: 1 and 2 result in two pooled objects, not
        // three. The third Take below has to create one.
        await Task.WhenAll(ObjectPooling.RegisterObject("UI_Slot.prefab", 1), ObjectPooling.RegisterObject("UI_Slot.prefab", 2));
        Assert.Equal(2, ObjectPooling.GetPoolParent().Children.Count);
        var (first, second, third) = (Take(), Take(), Take());
        Assert.Equal(3, new[] { first, second, third }.Distinct().Count());

        // An inactive object counts as unused, even under a foreign parent. Take must pass over
        // the destroyed object, ignore the active third one and bring the first back to the pool.
        second.DestroyNow();
        first.Transform.SetParent(new SceneObject("Whom it followed").Transform, keepWorld: true);
        first.ActiveSelf = false;
        Assert.Same(first, Take());
        Assert.Equal(2, ObjectPooling.GetPoolParent().Children.Count);
        ObjectPooling.Release();
        Assert.Null(ObjectPooling.GetObject("UI_Slot.prefab"));
        // Objects are destroyed at the end of a frame, and this code may run between two frames.
        await MainThread.NextFrame();
        await MainThread.NextFrame();
        Assert.True(!first.Exists());

        static SceneObject Take() => ObjectPooling.GetObject("UI_Slot.prefab")!;
    });
}
