using System.Runtime.CompilerServices;
using Kelto.MainScene;

namespace Kelto.Tests;

/// <summary>Helper methods that lead a test to the main screen and back to it.</summary>
static class MainScreen
{
    static bool IsMainScreenOpen
        => GameManager.GetInstance()!.m_nowScene == "MainScene" && MainManager.GetInstance() is { IsInitDone: true } menus && menus.IsNowShowUI(menus.mainUIControl);

    static bool HasBackButton => Scenes.FindObject("Top/Back") is not null;

    /// <summary>Starts the game with a new player and waits for the main screen. Everything is unlocked, the reward of the day is claimed and the news are closed.</summary>
    public static async Task Enter(GameClient game)
    {
        await game.Start();
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Until(static () => User.Player.ID != 0);
        // Claim the reward before the main screen shows it. Its animation would take a quarter of the time of this method.
        await User.LoginBonusNetwork.CheckLoginBonus();
        await game.Until(static () => MainManager.GetInstance()?.IsInitDone == true);
        TutorialTools.GrantAllAccess();
        await game.Until(static () => Scenes.FindObject("Announcements") is not null);
        await LeaveNews(game);
    }

    /// <summary>Taps through the daily reward until the next screen is open.</summary>
    /// <param name="next">Whether the next screen is open.</param>
    public static async Task SkipLoginBonus(GameClient game, Func<bool> next, [CallerArgumentExpression(nameof(next))] string wanted = "")
    {
        await game.Until(static () => Scenes.FindObject("LoginBonus") is not null);
        await game.Until(next, wanted, meanwhile: () => TapBeside(game, frames: 5));
    }

    public static Task LeaveNews(GameClient game) => Leave(game, "Announcements");

    /// <summary>Taps beside a window until it is closed. Also leaves screens that continue after any tap.</summary>
    public static Task Leave(GameClient game, string screen)
        => game.Until(() => Scenes.FindObject(screen) is null, $"{screen} is closed", meanwhile: () => TapBeside(game, frames: 5));

    public static Task TapBeside(GameClient game, int frames)
    {
        InputFeed.MovePointer(Vector2.One);
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        return game.Frames(frames);
    }

    /// <summary>
    /// Taps a button that opens another screen, and returns to the main screen. The screen may also open over the main screen, or a message may say why it is
    /// closed.
    /// </summary>
    public static async Task GoAndReturn(GameClient game, string button)
    {
        await game.Tap(button);
        await game.Until(() => !IsMainScreenOpen || game.Text("systemRemindUI") is not null || HasBackButton, $"{button} opens a screen with a TopBar, or shows a message");
        Scenes.FindObject("systemRemindUI")?.ActiveSelf = false;
        if (IsMainScreenOpen)
        {
            if (HasBackButton) await game.Tap("Top/Back");
            return;
        }
        await game.Until(static () => Scenes.FindObject("FullScreen") is null);
        ButtonFunctionTools.BackToMain();
        await game.Until(static () => IsMainScreenOpen);
    }
}
