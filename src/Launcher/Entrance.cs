using System.Diagnostics;
using Kelto;
using Kelto.MainScene;

namespace Launcher;

/// <summary>Goes from the start to the main screen like a player who never hesitates, and says how long she would have waited.</summary>
static class Entrance
{
    static DateTime since = Process.GetCurrentProcess().StartTime;
    static TimeSpan workedBefore;

    // The first battle takes longer than those that follow.
    static readonly (string Name, string Scene, Action Open)[] places =
    [
        ("battle", "BattleScene", OpenBattle),
        ("main screen again", "MainScene", static () => ButtonFunctionTools.BackToMain()),
        ("next battle", "BattleScene", OpenBattle),
        ("spa", "SpaScene", static () => ButtonFunctionTools.OpenSpaScene()),
        ("dormitory", "DormScene", static () => ButtonFunctionTools.OpenDormScene()),
    ];

    /// <summary>Goes on through the places of the game.</summary>
    public static async Task Tour()
    {
        await Take();
        TutorialTools.GrantAllAccess();
        foreach (var (name, scene, open) in places.Where(static place => Scenes.Exists(place.Scene)))
        {
            // What the last place has begun is not to be counted here.
            await MainThread.Delay(3);
            SetOut();
            open();
            await Arrive(name, () => GameManager.GetInstance()!.m_nowScene == scene && !LoadUI.IsWanted && !LoadUI.HidesScreen);
        }
    }

    public static async Task Take()
    {
        await Arrive("title", static () => Scenes.FindObject("m_loginButton") is not null);
        await InputFeed.Tap("m_loginButton");
        if (User.AccountNetwork.GetAccountID() == 0) await InputFeed.Tap("m_userTermUIEnterBtn");
        SetOut();
        await Arrive("main screen", static () => MainManager.GetInstance()?.IsInitDone == true);
    }

    static void OpenBattle()
    {
        var game = GameManager.GetInstance()!;
        (game.EnterMode, game.OffLineSBPresetIDs, game.OffLineSBLevel) = (BattleEnterMode.OffLine, [1, 2, 3, 4, 5], 5);
        game.battleData.Begin(StagePreset.Instance.DictID[102]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
    }

    static void SetOut() => (since, workedBefore) = (DateTime.Now, Process.GetCurrentProcess().TotalProcessorTime);

    /// <summary>How long all processors together have worked tells more than the clock where others use the machine, too.</summary>
    static async Task Arrive(string place, Func<bool> isThere)
    {
        await MainThread.Until(isThere);
        // It has to be drawn, too.
        await MainThread.NextFrame();
        var worked = Process.GetCurrentProcess().TotalProcessorTime - workedBefore;
        Console.WriteLine($"The {place} is there after {(DateTime.Now - since).TotalSeconds:0.0} s and {worked.TotalSeconds:0.0} s of work.");
    }
}
