/*
 * Scripts that bring the game to a known place, lay a test panel over it and operate the panel by
 * taps and typed text. Most first enter the game, a battle or the dorm, then add the panel's scene
 * with Put; the last two open a scene directly. Where a server must answer, Read holds the script
 * until the expected words are on the screen, so the next tap does not come too early.
 */
using Kelto;
using Kelto.BattleScene;

namespace Launcher;

sealed class TrialScripts : UiScripts
{
    const int Battlefield = 1331;

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["tool-tests"] = async visitor =>
        {
            await OverBattle(visitor, "TestPanel");
            await visitor.Tap("GMShowMenuButton", "GroupButton/戰鬥測試", "Content/設定敵方血量");
            // Taps one key for each character, in order: 1, 2, 0, 0.
            foreach (var key in "1200") await visitor.Tap($"NumberGroup/Viewport/Content/{key}");
        },
        ["tool-tests-hidden"] = visitor => OverBattle(visitor, "TestPanel"),
        ["tool-tests-home"] = async visitor =>
        {
            await InGame(visitor);
            await Put("TestPanel");
            await visitor.Tap("GMShowMenuButton", "GroupButton/其他測試");
        },
        ["trial-chat"] = async visitor =>
        {
            await InGame(visitor);
            await Put("ChatTest");
            await visitor.Tap("Buttons/Connect");
            // Joining has to wait for this greeting, which shows that the connection is made.
            await Read("Welcome");
            await visitor.Tap("Buttons/Join");
            await Say("ChatBoxExample/Input", "霧好大", "ChatBoxExample/Say");
            await Read("霧好大");
        },
        ["trial-pvp"] = async visitor =>
        {
            await InGame(visitor);
            await Put("PvpTest");
            await visitor.Tap("PvpTest/Connect");
            await Read("Online");
            await Say("PvpTest/Input", "我準備好了", "PvpTest/Say");
            await Say("PvpTest/ChatInput", "有人在嗎？", "PvpTest/ChatSay");
            // The leading line break matches the words only at the start of a later line in a
            // longer text, so the line typed into the input does not count by itself.
            await Read("\n有人在嗎？");
        },
        ["trial-guild"] = async visitor =>
        {
            await InGame(visitor);
            await Put("GuildTest");
            await visitor.Tap("Buttons/Connect");
            await Read("已連上");
            await visitor.Tap("Buttons/Open");
        },
        ["trial-bones"] = async visitor =>
        {
            await OverBattle(visitor, "BoneTest");
            for (var i = 0; i < 5; i++) await visitor.Tap("BoneTest/Add");
        },
        ["trial-home"] = async visitor =>
        {
            await DormScripts.Enter(visitor, isNight: false);
            await Put("HomeTest");
        },
        ["trial-bars"] = visitor => visitor.Open("BarColors"),
        ["trial-files"] = visitor => visitor.Open("EditorFacade"),
    };

    /// <summary>
    /// Writes the value straight into the field instead of typing it, then taps the button. The
    /// field must already exist in an open scene.
    /// </summary>
    static Task Say(string field, string line, string button)
    {
        Scenes.FindObject(field)!.Get<InputField>()!.Value = line;
        return InputFeed.Tap(button);
    }

    /// <summary>Waits until a text on the screen contains <paramref name="words"/>, for example a message from the server.</summary>
    static Task Read(string words) => MainThread.Until(() => Scenes.FindAll<Text>().Any(text => text.Value.Contains(words)));

    /// <summary>Opens a test panel in front of the running game.</summary>
    static async Task Put(string scene)
    {
        // The scene is added, not exchanged, so the game underneath keeps running; the short delay
        // gives the panel time to start before the first tap.
        await Scenes.Open(scene, SceneMode.Add);
        await MainThread.Delay(0.5);
    }

    static async Task OverBattle(Visitor visitor, string panel)
    {
        await InBattle(visitor, [Battlefield], 30, 1, 4, 7, 12, 2);
        // The panel may only come once the battle exists, has reached this state and it is not the
        // computer's turn; before that the instance can be missing, which the pattern treats as
        // not ready.
        await MainThread.Until(static () => BattleManager.GetInstance() is { currentState: ClickEnemyBattleState, IsComputerTurn: false });
        await Put(panel);
        await visitor.WaitUntilLoaded();
    }
}
