using Kelto.MainScene;

namespace Kelto.Tests;

public class LoginBonusTests
{
    /// <summary>Whoever closes the calendar before the cat has signed still sees what she was given, and after that the news.</summary>
    [Fact]
    public void AHastyPlayerSeesHerGiftsBeforeTheNews() => GameClient.Play(async game =>
    {
        await game.Start();
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Tap("LoginBonus/Box/Close");
        await game.Until(() => game.Text("RewardWall(Clone)") is not null);
        Assert.Null(Scenes.FindObject("Announcements"));
        var menus = MainManager.GetInstance()!.topMainUIControl;
        Assert.Equal("總登入天數：1日", menus.loginBonusUI.m_totalDayCount.Value);
        while (Scenes.FindObject("Announcements") is null) await MainScreen.TapBeside(game, frames: 5);
    });
}
