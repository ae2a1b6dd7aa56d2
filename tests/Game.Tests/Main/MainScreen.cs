using Kelto.MainScene;

namespace Kelto.Tests;

/// <summary>The way of a new player to the main screen.</summary>
static class MainScreen
{
    static bool IsThere
        => GameManager.GetInstance()!.m_nowScene == "MainScene" && MainManager.GetInstance() is { IsInitDone: true } menus && menus.IsNowShowUI(menus.mainUIControl);

    public static async Task Enter(GameClient game)
    {
        await game.Start();
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Until(() => MainManager.GetInstance()?.IsInitDone == true);
        TutorialTools.GrantAllAccess();
        await TakeGifts(game, static () => Scenes.FindObject("Announcements") is not null);
        await LeaveNews(game);
    }

    /// <summary>Taps through what the day has brought, until the next thing comes.</summary>
    public static async Task TakeGifts(GameClient game, Func<bool> next)
    {
        await game.Until(static () => Scenes.FindObject("LoginBonus") is not null);
        await game.Until(next, meanwhile: () => TapBeside(game, frames: 5));
    }

    public static Task LeaveNews(GameClient game) => Leave(game, "Announcements");

    /// <summary>Taps beside a window, or on a screen that any tap leads on, until it has gone.</summary>
    public static Task Leave(GameClient game, string screen)
        => game.Until(() => Scenes.FindObject(screen) is null, screen, meanwhile: () => TapBeside(game, frames: 5));

    public static Task TapBeside(GameClient game, int frames)
    {
        InputFeed.MovePointer(Vector2.One);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        return game.Frames(frames);
    }

    /// <summary>Taps a way to another place, which leads there or says why not, and comes back.</summary>
    public static async Task GoAndReturn(GameClient game, string way)
    {
        await game.Tap(way);
        await game.Until(() => !IsThere || game.Text("systemRemindUI") is not null, way);
        Scenes.FindObject("systemRemindUI")?.ActiveSelf = false;
        if (IsThere) return;
        await game.Until(static () => Scenes.FindObject("FullScreen") is null);
        ButtonFunctionTools.BackToMain();
        await game.Until(static () => IsThere);
    }
}
