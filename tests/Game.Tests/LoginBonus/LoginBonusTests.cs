/*
 * Checks the daily login bonus from the calendar to the reward, once at the first login and once
 * when a new day begins during play. Both tests look for the windows by object name, in the order
 * in which the player meets them.
 */
using Kelto.MainScene;

namespace Kelto.Tests;

public class LoginBonusTests
{
    /// <summary>The player closes the calendar during its stamp animation. The reward must still appear, followed by the news.</summary>
    [Fact]
    public void RewardIsShownBeforeNewsIfCalendarIsClosedEarly() => GameClient.Play(async game =>
    {
        await game.Start();
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Tap("LoginBonus/Box/Close");
        await game.Until(() => game.Text("RewardWall(Clone)") is not null);
        Assert.Null(Scenes.FindObject("Announcements"));
        var menus = MainManager.GetInstance()!.topMainUIControl;
        Assert.Equal("總登入天數：1日", menus.loginBonusUI.m_totalDayCount.Value);
        await game.Until(static () => Scenes.FindObject("Announcements") is not null, meanwhile: () => MainScreen.TapBeside(game, frames: 5));
    });

    [Fact]
    public void NewDayGrantsLoginBonusOnMainScreen()
    {
        // The test keeps this clock, so it can move the server to another day while the game runs.
        var clock = new ServerClock(new DateTime(2030, 5, 31, 12, 0, 0));
        GameClient.Play(async game =>
        {
            await MainScreen.Enter(game);
            // The date moves from 31 May to 1 June. RefreshServerTime makes the client notice this
            // without a new login.
            clock.Now = new DateTime(2030, 6, 1, 4, 0, 0);
            GameTimeController.GetInstance()!.RefreshServerTime();
            await game.Until(static () => Scenes.FindObject("LoginBonus") is not null);
            // Enter already claimed day one, so the total is 2. The calendar has 30 items, as many
            // as June has days.
            Assert.Equal((30, "總登入天數：2日"), (Scenes.FindAll<LoginBonusItemUI>().Count, game.Text("LoginBonus/Box/Total")));
            await game.Tap("LoginBonus/Box/Close");
            await game.Until(() => game.Text("RewardWall(Clone)") is not null);
        }, clock: clock);
    }
}
