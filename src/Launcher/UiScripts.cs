using System.Numerics;
using Kelto;
using Kelto.MainScene;

namespace Launcher;

/// <summary>
/// The UI scripts of a feature, by name. Each script opens a screen by the same taps that a player would use.
/// The scripts of each feature are in its own folder, in a file such as <c>MailScripts.cs</c>.
/// </summary>
abstract class UiScripts
{
    protected abstract Dictionary<string, Func<Visitor, Task>> Scripts { get; }

    /// <summary>Returns the UI scripts of all features.</summary>
    public static SortedDictionary<string, Func<Visitor, Task>> ReadAll() => new(typeof(UiScripts).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(UiScripts)))
        .SelectMany(static type => ((UiScripts)Activator.CreateInstance(type)!).Scripts)
        .ToDictionary(), StringComparer.Ordinal);

    /// <summary>Stops a UI script whose name contains an unknown word, with an exception that lists all known ones.</summary>
    public static void CheckName(string name, IEnumerable<string> known)
    {
        var names = known.Distinct().ToList();
        if (!names.Contains(name)) throw new InvalidOperationException($"There is no \"{name}\"{Spelling.Hint(name, names)}. Use one of these: {string.Join(", ", names)}.");
    }

    /// <summary>Stops a UI script whose name contains the ID of a missing row.</summary>
    public static void CheckRow<T>(Preset<T> table, int id) where T : Preset<T>, new()
    {
        if (table.Find(id) is null) throw new InvalidOperationException($"The table {typeof(T).Name[..^"Preset".Length]} has no row with the ID {id}.");
    }

    protected static async Task InScene(Visitor visitor, string scene, params string[] tapped)
    {
        await visitor.Open(scene);
        await visitor.Tap(tapped);
    }

    /// <summary>Opens the title screen without an account, then taps the given objects.</summary>
    protected static async Task OnTitle(Visitor visitor, params string[] tapped)
    {
        await visitor.Open("LoginScene");
        await MainThread.Until(static () => GameManager.GetInstance()?.m_hasInit == true);
        SafeFile.Delete(User.AccountNetwork.AccountConfigPath);
        await visitor.WaitUntilLoaded();
        await visitor.Tap(tapped);
    }

    /// <summary>
    /// Waits until a movie has played for this time. The time starts with the first visible frame, because a movie may start late on a busy computer.
    /// </summary>
    protected static async Task UntilFilm(double seconds)
    {
        await MainThread.Until(static () => Scenes.Find<MoviePlayer>() is { HasPicture: true });
        var end = Clock.RealTime + seconds;
        while (Clock.RealTime < end)
        {
            // Scripts run faster than real time. Without this pause, the picture would be seconds behind.
            if (Scenes.Find<MoviePlayer>()?.Rendering is { } rendering) Task.WaitAny(rendering);
            await MainThread.NextFrame();
        }
    }

    /// <summary>Taps the corner of the screen, until all windows with new rewards are closed.</summary>
    protected static async Task CloseRewards(Visitor visitor)
    {
        do await visitor.Tap(Vector2.One);
        while (Dialogs.spoilUIControl.spoilUIView.activeInHierarchy);
    }

    /// <summary>Opens the main screen with a new account, then taps the given objects.</summary>
    protected static async Task InGame(Visitor visitor, params string[] tapped)
    {
        await OnTitle(visitor, "m_loginButton", "m_userTermUIEnterBtn");
        await MainThread.Until(static () => MainManager.GetInstance()?.IsInitDone == true);
        TutorialTools.GrantAllAccess();
        await visitor.WaitUntilLoaded();
        // Close the login bonus, the news and the banners, which a new player sees first.
        while (MainManager.GetInstance()!.topMainUIControl.IsWindowOpen) await CloseRewards(visitor);
        await visitor.Tap(tapped);
    }

    /// <summary>Opens a battle that is not reported to the server. Its random numbers are the same every time.</summary>
    /// <param name="battlefields">IDs of the battlefields, one for each wave.</param>
    /// <param name="level">Level of the player's units.</param>
    /// <param name="team">Preset IDs of the player's units.</param>
    public static async Task InBattle(Visitor visitor, int[] battlefields, int level, params int[] team)
    {
        await InGame(visitor);
        OpenBattle(battlefields, level, team);
    }

    protected static void OpenBattle(int[] battlefields, int level, params int[] team)
    {
        foreach (var battlefield in battlefields) CheckRow(BattlefieldPreset.Instance, battlefield);
        foreach (var unit in team) CheckRow(SabrelPreset.Instance, unit);
        var game = GameManager.GetInstance()!;
        (game.EnterMode, game.OffLineSBPresetIDs, game.OffLineSBLevel) = (BattleEnterMode.OffLine, team, level);
        game.battleData.Seed = 7;
        game.battleData.SetBattleWaves(battlefields);
        game.battleData.currentBattleWave = game.battleData.GetFirstUnfinishedBattleWave();
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
    }
}
