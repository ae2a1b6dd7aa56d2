using System.Numerics;
using Kelto;
using Kelto.MainScene;

namespace Launcher;

/// <summary>
/// The screens of a room by name, each with the way there that a player takes. Every room has its own, beside what it shows:
/// the launcher finds them in the files "…Walks.cs" of the game.
/// </summary>
abstract class RoomWalks
{
    protected abstract Dictionary<string, Func<Visitor, Task>> Ways { get; }

    /// <summary>Those of all rooms.</summary>
    public static SortedDictionary<string, Func<Visitor, Task>> ReadAll() => new(typeof(RoomWalks).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(RoomWalks)))
        .SelectMany(static type => ((RoomWalks)Activator.CreateInstance(type)!).Ways)
        .ToDictionary(), StringComparer.Ordinal);

    protected static async Task InScene(Visitor visitor, string scene, params string[] tapped)
    {
        await visitor.Open(scene);
        await visitor.Tap(tapped);
    }

    /// <summary>As somebody without an account.</summary>
    protected static async Task OnTitle(Visitor visitor, params string[] tapped)
    {
        await visitor.Open("LoginScene");
        await MainThread.Until(static () => GameManager.GetInstance()?.m_hasInit == true);
        SafeFile.Delete(User.AccountNetwork.AccountConfigPath);
        await visitor.Settle();
        await visitor.Tap(tapped);
    }

    /// <summary>Waits until a film has played for some time: on a busy machine it takes a while to begin.</summary>
    protected static async Task UntilFilm(double seconds)
    {
        await MainThread.Until(static () => Scenes.Find<MoviePlayer>() is { HasPicture: true });
        await MainThread.Delay(seconds);
    }

    /// <summary>Taps through what is revealed, or beside a window.</summary>
    protected static async Task TapAway(Visitor visitor)
    {
        do await visitor.Tap(Vector2.One);
        while (Dialogs.spoilUIControl.spoilUIView.activeInHierarchy);
    }

    /// <summary>As a new player on the main screen.</summary>
    protected static async Task InGame(Visitor visitor, params string[] tapped)
    {
        await OnTitle(visitor, "m_loginButton", "m_userTermUIEnterBtn");
        await MainThread.Until(static () => MainManager.GetInstance()?.IsInitDone == true);
        TutorialTools.GrantAllAccess();
        await visitor.Settle();
        // The gifts of the day, news and banners await a new player; a tap beside them leads on.
        while (MainManager.GetInstance()!.topMainUIControl.IsWindowOpen) await TapAway(visitor);
        await visitor.Tap(tapped);
    }

    /// <summary>Opens a battle, wave after wave, of which the server hears nothing. Its dice fall the same way every time.</summary>
    public static async Task InBattle(Visitor visitor, int[] battlefields, int level, params int[] team)
    {
        await InGame(visitor);
        OpenBattle(battlefields, level, team);
    }

    protected static void OpenBattle(int[] battlefields, int level, params int[] team)
    {
        var game = GameManager.GetInstance()!;
        (game.EnterMode, game.OffLineSBPresetIDs, game.OffLineSBLevel) = (BattleEnterMode.OffLine, team, level);
        game.battleData.Seed = 7;
        game.battleData.SetBattleWaves(battlefields);
        game.battleData.currentBattleWave = game.battleData.GetFirstUnfinishedBattleWave();
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
    }
}
