using Kelto;
using Kelto.MainScene;

namespace Launcher;

sealed class LoginBonusScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["login-bonus"] = visitor => OpenCalendar(visitor, day: 9),
    };

    /// <summary>Opens the login calendar for a screenshot. The test player has logged in on every day of this month.</summary>
    static async Task OpenCalendar(Visitor visitor, int day)
    {
        await InGame(visitor);
        var (today, calendar) = (GameDay.Of(GameTimeController.Now), MainManager.GetInstance()!.topMainUIControl.loginBonusUI);
        await calendar.SetInfo(LoginBonusPreset.Instance.GetMonthLoginBonusPreset(today.Year, today.Month), "總登入天數：47日", day, false, 0);
        calendar.Show(false);
        await visitor.WaitUntilLoaded();
        await CloseRewards(visitor);
    }
}
