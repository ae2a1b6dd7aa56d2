/*
 * Checks that reloading the content builds a new MainManager while the names of the current and
 * the previous scene stay as they were.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public class ChangedContentTests
{
    [Fact]
    public void CurrentPlaceReopensAfterContentUpdate() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        var (root, before, cameFrom) = (GameManager.GetInstance()!, MainManager.GetInstance(), GameManager.GetInstance()!.m_prevScene);
        Assert.True(await root.ReloadContent());
        // The old manager is initialised too, so the comparison with it is what proves the reload.
        await game.Until(() => MainManager.GetInstance() is { IsInitDone: true } now && now != before);
        Assert.Equal(("MainScene", cameFrom), (root.m_nowScene, root.m_prevScene));
    });
}
