using System.Diagnostics;
using Kelto;
using Kelto.MainScene;

namespace Launcher;

/// <summary>Opens the main screen automatically, without any pause, and prints how long that takes.</summary>
static class Entrance
{
    static DateTime startTime = Process.GetCurrentProcess().StartTime;
    static TimeSpan workedBefore;

    // Screens that <see cref="Tour"/> opens after the main screen. There are two battles, because the first one takes longer to load.
    static readonly (string Name, string Scene, Action Open)[] destinations =
    [
        ("battle", "BattleScene", OpenBattle),
        ("main screen again", "MainScene", static () => ButtonFunctionTools.BackToMain()),
        ("next battle", "BattleScene", OpenBattle),
        ("spa", "SpaScene", static () => ButtonFunctionTools.OpenSpaScene()),
        ("dormitory", "DormScene", static () => ButtonFunctionTools.OpenDormScene()),
    ];

    /// <summary>Opens the main screen and then other places of the game. Prints the time for each of them.</summary>
    public static async Task Tour()
    {
        await OpenMainScreen();
        TutorialTools.GrantAllAccess();
        foreach (var (name, scene, open) in destinations.Where(static screen => Scenes.Exists(screen.Scene)))
        {
            // Wait until the previous screen has finished its work in the background. Its processor time would otherwise be counted for the next screen.
            await MainThread.Delay(3);
            StartTimer();
            open();
            await ReportArrival(name, () => GameManager.GetInstance()!.m_nowScene == scene && !LoadUI.IsNeeded && !LoadUI.HidesScreen);
        }
    }

    public static async Task OpenMainScreen()
    {
        await ReportArrival("title", static () => Scenes.FindObject("m_loginButton") is not null);
        await InputFeed.Tap("m_loginButton");
        if (User.AccountNetwork.GetAccountID() == 0) await InputFeed.Tap("m_userTermUIEnterBtn");
        StartTimer();
        await ReportArrival("main screen", static () => MainManager.GetInstance()?.IsInitDone == true);
    }

    static void OpenBattle()
    {
        var game = GameManager.GetInstance()!;
        (game.EnterMode, game.OffLineSBPresetIDs, game.OffLineSBLevel) = (BattleEnterMode.OffLine, [1, 2, 3, 4, 5], 5);
        game.battleData.Begin(StagePreset.Instance.DictID[102]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
    }

    static void StartTimer() => (startTime, workedBefore) = (DateTime.Now, Process.GetCurrentProcess().TotalProcessorTime);

    /// <summary>
    /// Waits until a screen is open. Then prints the elapsed time and the processor time. The processor time is more reliable if other programs use the
    /// computer, too.
    /// </summary>
    static async Task ReportArrival(string screen, Func<bool> isThere)
    {
        await MainThread.Until(isThere);
        // The time includes the rendering of the first frame.
        await MainThread.NextFrame();
        var worked = Process.GetCurrentProcess().TotalProcessorTime - workedBefore;
        Console.WriteLine($"The {screen} is there after {(DateTime.Now - startTime).TotalSeconds:0.0} s and {worked.TotalSeconds:0.0} s of work.");
    }
}
