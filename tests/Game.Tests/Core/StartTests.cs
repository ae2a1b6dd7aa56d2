/*
 * Waits for the manager's initialization, then checks the user configuration and taps the title's
 * start button.
 */
namespace Kelto.Tests;

public class StartTests
{
    [Fact]
    public void TheGameStartsUpToTheTitle() => GameClient.Play(async game =>
    {
        await game.Until(() => GameManager.GetInstance()!.m_hasInit);
        Assert.NotNull(ConfigTools.UserConfig);
        await game.Tap("StartButton");
    });
}
