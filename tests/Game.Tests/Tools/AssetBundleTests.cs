using Kelto.AssetBundles;

namespace Kelto.Tests;

public class AssetBundleTests
{
    const string Music = "audio/music.road", Effects = "audio/effects.road";

    [Fact]
    public void ABundleComesWithWhatItNeedsAndGoesOnAfterALostConnection() => GameClient.Play(async game =>
    {
        // One file of each is only on the server, which is gone.
        game.Lose("spa");
        game.Lose("wind_bell");
        game.Find("spa");
        game.Find("wind_bell");
        await game.StopServer();
        Assert.Null(await AssetBundleManager.LoadAssetBundle(Music));
        Assert.Null(AssetBundleManager.GetLoadedAssetBundle(Effects, out var error));
        Assert.StartsWith("Fail downloading audio/effects.road. Error : ", error);

        await game.StartServer();
        var progress = AssetBundleManager.DownloadAllAssetBundles([Music, "audio/none.road"]);
        Assert.Equal("下載總數 0/2(0%)", $"{progress}");
        await game.Until(() => progress.IsFinish);
        Assert.Equal(("下載總數 1/2(50%)", 0), ($"{progress}", AssetBundleManager.CheckAllDownloadSize()));

        // What two have asked for stays until both have given it back, and what it needs with it.
        await AssetBundleManager.LoadAssetBundle(Music);
        Assert.NotNull(await (await AssetBundleManager.LoadAssetBundle(Music))!.LoadAsset<AudioClip>("spa"));
        AssetBundleManager.UnLoadAssetBundle(Music);
        Assert.NotNull(AssetBundleManager.GetLoadedAssetBundle(Effects, out _));
        AssetBundleManager.UnLoadAssetBundle(Music);
        Assert.Null(AssetBundleManager.GetLoadedAssetBundle(Effects, out _));

        Assert.NotNull(await Resources.Load<AudioClip>("Audio/effects/wind_bell.ogg"));
        Assert.Equal("character/01/01000.road", AssetBundlePath.GetAssetBundleNameFromAssetName("Character/01/01000/02/body"));
        Assert.Equal("character/01/01001/02.road", AssetBundlePath.GetAssetBundleNameFromAssetName("Character/01/01001/02/body"));
    });
}
