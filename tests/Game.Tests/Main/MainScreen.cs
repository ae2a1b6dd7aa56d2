using Kelto.MainScene;

namespace Kelto.Tests;

/// <summary>The way of a new player to the main screen.</summary>
static class MainScreen
{
    public static async Task Enter(GameClient game, bool leavesNews = true)
    {
        await game.Start();
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Until(() => MainManager.GetInstance()?.IsInitDone == true);
        await game.Until(() => Scenes.FindObject("Announcements") is not null);
        if (leavesNews) await LeaveNews(game);
    }

    public static async Task LeaveNews(GameClient game)
    {
        while (Scenes.FindObject("Announcements") is not null)
        {
            InputFeed.MovePointer(Vector2.One);
            InputFeed.Set(Key.MouseLeft, isDown: true);
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await game.Frames(5);
        }
    }
}
