/*
 * Checks how asset bundles are downloaded, cached, loaded and unloaded, and how an asset path maps
 * to a bundle name. The long test runs against a real GameServer that serves serverContent, stops
 * it, and connects to a second one with the same cache folder. Its steps depend on their order,
 * because each one relies on what the earlier ones left in the cache or in memory.
 */
using Kelto.AssetBundles;
using Server;

namespace Kelto.Tests;

public sealed class AssetBundleTests : IDisposable
{
    readonly World world = new();
    readonly ContentFolder installed = new();
    readonly ContentFolder serverContent = new();
    readonly string folder = Directory.CreateTempSubdirectory("bundles").FullName;

    public void Dispose()
    {
        // Pause is static, so a shortened value would carry over to other tests.
        ContentCache.Pause = TimeSpan.FromSeconds(1);
        world.Dispose();
        installed.Dispose();
        serverContent.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The connection to the server is lost while a bundle is loading. Later, only its missing files are downloaded.</summary>
    [Fact]
    public void BundleDownloadContinuesAfterConnectionLoss()
    {
        ContentCache.Pause = TimeSpan.FromMilliseconds(1);
        installed.Add("text", "title", "title"u8.ToArray());
        // drum has two labels and ends up in audio/shared.mist, on which audio/battle.mist then
        // depends.
        serverContent.Add("text", "drum", "bom"u8.ToArray(), "Audio/Battle,Audio/Shared");
        var song = serverContent.Add("text", "song", "la la"u8.ToArray(), "Audio/Battle");
        Content.Open(installed.Path);
        world.Run(async () =>
        {
            var failed = new List<string>();
            AssetBundleManager.OnDownloadError += failed.Add;
            await using (var server = await GameServer.Start(Operations.All, folder, serverContent.Path))
            {
                Content.Connect(server.ContentAddress, folder + "/cache");
                Assert.True(await Content.FindUpdate());
                await Content.Update();
                Assert.Equal(["audio/shared.mist"], AssetBundleManager.Manifest.GetAllDependencies("audio/battle.mist"));
                // 3 bytes of drum and 5 of song: drum counts once in spite of its two labels.
                Assert.Equal(8, AssetBundleManager.CheckAllDownloadSize());
                Assert.NotNull(await AssetBundleManager.LoadAssetBundleAsync("audio/shared.mist"));
            }

            // The server stopped at the end of the block above and song isn't cached yet. The load
            // returns null, and the failure appears in the log, in the event and in the error
            // text.
            Assert.Null(await Resources.Load<string>("Audio/Battle/song.txt"));
            Assert.Contains("audio/battle.mist", Assert.Single(world.TakeErrors()));
            Assert.Equal(["audio/battle.mist"], failed);
            Assert.Null(AssetBundleManager.GetLoadedAssetBundle("audio/battle.mist", out var error));
            Assert.StartsWith("Fail downloading audio/battle.mist", error);

            await using var newServer = await GameServer.Start(Operations.All, folder, serverContent.Path);
            Content.Connect(newServer.ContentAddress, folder + "/cache");
            // drum was cached when audio/shared.mist was loaded, so just the 5 bytes of song are
            // missing.
            Assert.Equal(song.Size, AssetBundleManager.CheckAllDownloadSize());
            var progress = AssetBundleManager.DownloadAllAssetBundles(["audio/battle.mist", "audio/nothing.mist"]);
            Assert.Equal("下載總數 0/2(0%)", $"{progress}");
            await MainThread.Until(() => progress.IsFinish);
            // IsFinish means that no bundle is still pending, not that all succeeded: the unknown
            // one stays in the total but isn't counted as done.
            Assert.Equal("下載總數 1/2(50%)", $"{progress}");
            Assert.Null(AssetBundleManager.GetLoadedAssetBundle("audio/battle.mist", out _));

            // After two loads, the bundle stays until the second unload.
            var battle = (await AssetBundleManager.LoadAssetBundleAsync("audio/battle.mist"))!;
            // drum lies in audio/shared.mist and is reached through battle by way of the
            // dependency.
            Assert.Equal(("la la", "bom"), (await Resources.Load<string>("Audio/Battle/song.txt"), await battle.LoadAsset<string>("drum")));
            Assert.Same(battle, AssetBundleManager.GetLoadedAssetBundle("audio/battle.mist", out _));
            AssetBundleManager.UnLoadAssetBundle("audio/battle.mist");
            // The empty error tells an unloaded bundle from one whose download failed.
            // audio/shared.mist was also loaded by itself earlier and remains.
            Assert.Null(AssetBundleManager.GetLoadedAssetBundle("audio/battle.mist", out error));
            Assert.Equal("", error);
            Assert.NotNull(AssetBundleManager.GetLoadedAssetBundle("audio/shared.mist", out _));
        });
    }

    /// <summary>
    /// The name is in lower case and drops a leading aa/. 04000 has one bundle for the whole folder
    /// while 04001 has one for its subfolder, and the Effect path has no bundle.
    /// </summary>
    [Theory]
    [InlineData("aa/Character/01/04000/01/body.prefab", "character/01/04000.mist")]
    [InlineData("aa/Character/01/04001/01/body.prefab", "character/01/04001/01.mist")]
    [InlineData("BackGround/01/00002/03/sky.png", "background/01/00002/03.mist")]
    [InlineData("Effect/hit.prefab", null)]
    public void BundleIsFoundByAssetPath(string path, string? bundle) => Assert.Equal(bundle, AssetBundlePath.GetAssetBundleNameFromAssetName(path));
}
