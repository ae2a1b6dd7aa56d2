/*
 * Drives the tester command panel in a running game client and checks what each line answers and
 * changes. The tests that play the game first bring it to the state they need, then call Open to
 * add the panel scene, then send lines through Check. Check finds the panel in the loaded scenes,
 * so Open has to come first. The lines within a test build on each other, because battle, sound,
 * speed and scene state carry over from one command to the next.
 */
using Kelto.BattleScene;
using Kelto.DormScene;
using Kelto.Editors;
using Kelto.MainScene;

namespace Kelto.Tests;

public class TesterPanelTests
{
    /// <summary>
    /// Expected both for lines the panel cannot read and for known commands at the wrong moment,
    /// such as "SetEnemyHp@1" after the battle has been left.
    /// </summary>
    const string InvalidCommand = "命令不正確";

    /// <summary>
    /// Looked up again on each use, so no test holds a panel across a scene change.
    /// </summary>
    static GMTools Panel => Scenes.Find<GMTools>()!;

    [Fact]
    public void CommandsChangeAndEndABattle() => GameClient.Play(async game =>
    {
        await BattleField.Enter(game);
        await Open(game);
        var fight = BattleField.Manager.Fight;
        var (enemies, friends) = (fight.Characters.EnemyAliveList, fight.Characters.SabrelAliveList);
        // The commands below reach a battle that is at rest and waits for a target. The last part
        // of the test depends on this state too.
        await game.Until(static () => BattleField.Manager.currentState is ClickEnemyBattleState);

        await game.Tap("GMShowMenuButton");
        await game.Tap("GroupButton/戰鬥測試");
        await game.Tap("Content/設定敵方血量");
        Assert.Equal(("SetEnemyHp@", "【格式】SetEnemyHp@血量"), (Panel.inputText.Value, Panel.logText.Value));
        // The string is walked character by character, so this taps 5 and then 0, and the prepared
        // "SetEnemyHp@" becomes "SetEnemyHp@50".
        foreach (var key in "50") await game.Tap($"NumberGroup/Viewport/Content/{key}");
        await game.Tap("EnterBtn");
        Assert.Equal("設定所有敵方角色血量為 50", game.Text("systemRemindUI"));
        Assert.All(enemies, static enemy => Assert.Equal(50, enemy.GetHp()));

        await Check(game, "SetSBHp@", "設定所有我方角色血量為 1", () => friends.Count(static unit => unit.GetHp() == 1) == 4); // One unit is not affected, because it has a shield.
        await Check(game, "SetSBUnyong@30", "設定所有我方角色昂揚值為 30", () => friends.TrueForAll(static unit => unit.GetUnyoungValue() == 30));
        await Check(game, "SetSBUnyongFull", "設定所有我方角色昂揚值為 100", () => friends.TrueForAll(static unit => unit.GetUnyoungValue() == 100));
        await Check(game, "SetEnemyUnyoung@40", "設定所有敵方角色昂揚值為 40", () => enemies.TrueForAll(static unit => unit.GetUnyoungValue() == 40));
        await Check(game, "SetAttackDamage@7", "所有攻擊傷害固定為 7", () => fight.Overrides.PreparedDamage == 7);
        // The command is a switch: the same line sent twice turns the forced counterattack on and
        // then off again, whatever damage it carries.
        await Check(game, "SetCounterAtk100@50", "開起必定反擊，傷害設為 50", () => fight.Overrides.CheckGMCounter(out var isForced) && isForced);
        await Check(game, "SetCounterAtk100@50", "關閉必定反擊", () => !fight.Overrides.CheckGMCounter(out _));
        await Check(game, "SetIntercept100", "開起必定攔截", () => fight.Overrides.CheckGMIntercept(out var isForced) && isForced);
        // A negative number brings back the normal damage. The check also expects the forced
        // interception of the line before to be gone, so the next line can turn it on anew.
        await Check(game, "SetAttackDamage@-5", "回復為原本攻擊傷害", () => fight.Overrides.PreparedDamage is null && !fight.Overrides.CheckGMIntercept(out _));
        await Check(game, "SetIntercept100", "開起必定攔截");
        await Check(game, "Tutorial Counter Attack", "打開新手教學反擊", () => fight.m_tutorialCounterAttack);
        await Check(game, "BattleUI on/off", "BattleUI OFF", static () => BattleField.Manager.uiCanvasControl!.Get<Group>()!.Alpha == 0);
        await Check(game, "BattleUI on/off", "BattleUI ON", static () => BattleField.Manager.uiCanvasControl!.Get<Group>()!.Alpha == 1);
        await Check(game, "Enemy Display on/off", "Enemy Display OFF", () => enemies.TrueForAll(static enemy => !enemy.model!.BodyTransform!.Object.ActiveSelf));
        await Check(game, "Prediction on/off", "Prediction OFF", static () => !Core.GetSystem<PredictivePathRenderSystem>()!.IsShown);
        await Check(game, "GameSpeed@0.5", "調整速度為:0.5", static () => Clock.Scale == 0.5f);
        // A missing number, a negative number, a name in lower case and the mere beginning of a
        // known name are refused, and the speed of 0.5 set just before has to stay.
        foreach (var invalidCommand in (string[])["GameSpeed@", "GameSpeed@-1", "gamespeed@2", "Prediction"])
            await Check(game, invalidCommand, InvalidCommand, static () => Clock.Scale == 0.5f);
        await Check(game, "GameSpeed@3", "調整速度為:3");

        // The battle waits for the player to select a target, but no enemy is left. It must continue to its end and show the hidden UI again.
        await Check(game, "BattleUI on/off", "BattleUI OFF");
        // Unlike GameSpeed, this command takes text that is not a number. It repeats "abc" in its
        // answer, and the battle is then won, as with "SetEnemyHp@0" in the next test.
        await Check(game, "SetEnemyHp@abc", "設定所有敵方角色血量為 abc");
        await game.Until(static () => BattleField.HasWon);
        Assert.Equal(1, BattleField.Manager.uiCanvasControl!.Get<Group>()!.Alpha);
        // Once the battle is won it can no longer be lost by command, and after leaving it the
        // battle commands are refused altogether.
        await Check(game, "BattleFail", InvalidCommand);
        await BattleField.Leave(game);
        await Check(game, "SetEnemyHp@1", InvalidCommand);
    });

    /// <summary>Ends the battle in the middle of an attack.</summary>
    [Theory]
    [InlineData("BattleVictory", "戰鬥勝利", true)]
    [InlineData("BattleFail", "戰鬥失敗", false)]
    [InlineData("SetEnemyHp@0", "設定所有敵方角色血量為 0", true)]
    [InlineData("SetSBHp@-5", "設定所有我方角色血量為 -5", false)]
    public void CommandEndsBattleDuringAnAttack(string line, string answer, bool isWon) => GameClient.Play(async game =>
    {
        await BattleField.StartTestBattle(game, stage: 102, level: 5, team: 1);
        await Open(game);
        await game.Until(static () => BattleField.Manager.currentState is ClickEnemyBattleState);
        // Auto battle takes over the choice of a target, so the battle goes on to an attack
        // without a tap and the command arrives while a character is acting.
        BattleField.Manager.ToggleAutoBattle();
        await game.Until(static () => BattleField.Manager.currentState is CharacterActingState);
        await Check(game, line, answer);
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        Assert.Equal(isWon, BattleField.HasWon);
        // The end cuts off a running attack, so what was still in progress must not report errors
        // afterwards.
        Assert.Empty(game.TakeErrors());
    });

    /// <summary>
    /// Follows one account file through login, clearing, restoring and replacement by another
    /// account. Each step needs the files that the previous one left.
    /// </summary>
    [Fact]
    public void CommandsKeepAccountFiles() => GameClient.Play(async game =>
    {
        await game.Start();
        await Open(game);
        // Both commands are refused before login, but accepted in the test of the other scenes,
        // where the player is already in the game.
        await Check(game, "Enter Dorm", InvalidCommand);
        await Check(game, "Skip Tutorial", InvalidCommand);
        await Check(game, "Login", "登入");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Until(static () => MainManager.GetInstance()?.IsInitDone == true);
        // Remembered now, because clearing the account sets the ID to 0 and the later checks still
        // need the first player.
        var (path, player) = (User.AccountNetwork.AccountConfigPath, User.AccountNetwork.GetAccountID());

        // "No" keeps the account. "Yes" renames its file, so that the tester can restore it.
        Settings.Set("kept", 1);
        await Check(game, "Clear Account Data", "刪除帳號資料");
        // In this dialog button2 is "No" and button1 is "Yes".
        await game.Tap("Buttons/button2");
        Assert.Equal((true, 1), (SafeFile.Exists(path), Settings.GetInt("kept")));
        await Check(game, "Clear Account Data", "刪除帳號資料");
        await game.Tap("Buttons/button1");
        await game.Until(() => SafeFile.Exists(path + ".aside"));
        // Clearing covers the settings as well: "kept" was 1 and now reads 0.
        Assert.Equal((0, 0), (User.AccountNetwork.GetAccountID(), Settings.GetInt("kept")));
        await Check(game, "Relogin", "重登");
        await game.Until(static () => LoginScene.LoginManager.GetInstance() is not null && GameManager.GetInstance()?.m_hasInit == true);

        // The Facebook account belongs to another player. The previous account file must be kept.
        SafeFile.Delete(path);
        // File.Move throws if the target exists, hence the deletion before it. The first player's
        // file is then back in its place for the sign-in.
        File.Move(path + ".aside", path);
        // The log shows the refusal although the sign-in goes ahead, so the result is judged by
        // the account ID and the files below.
        await Check(game, "FBSignIn", InvalidCommand);
        await game.Until(static () => MainManager.GetInstance()?.IsInitDone == true);
        Assert.NotEqual(player, User.AccountNetwork.GetAccountID());
        Assert.Contains($"{player}", File.ReadAllText(path + ".aside2"));
    });

    /// <summary>
    /// Moves through the scenes in turn, because the same line can depend on where it is sent: "Set
    /// Battle Pass ID@1" is refused on the main screen and accepted in the special offer scene.
    /// </summary>
    [Fact]
    public void CommandsOpenAndChangeOtherScenes() => GameClient.Play(async game =>
    {
        await MainScreen.Enter(game);
        await Open(game);
        await Check(game, "Account Detail", "帳號詳細資料", static () => Dialogs.dialogUI.contentText.Value.Contains("Password: ********"));
        await game.Tap("Buttons/button1");
        await Check(game, $"Set MainScene CharacterCG@{User.SabrelNetwork.SabrelDict.Keys.Last()}", InvalidCommand);
        await Check(game, "Set Battle Pass ID@1", InvalidCommand);
        await Check(game, "Add Time Login Bonus Purchase@12345", "[加上時間] 格式錯誤");
        await Check(game, "DormNightEffect", "當前不在宿舍場景");
        await Check(game, "Play First Times", "第一次進入介面");
        await Check(game, "Enemy Hp 1", "1-2、1-3敵人HP直落1", static () => TutorialControlManager.Instance!.JustStartedControl.GmSetHp is not null);
        await Check(game, "Enemy Hp Normal", "敵人HP正常", static () => TutorialControlManager.Instance!.JustStartedControl.GmSetHp is null);
        await Check(game, "Grant All Access", "已解鎖所有功能");
        // Switched off first, so that the check can only pass if the command switches it on.
        AudioController.m_allowVoice = false;
        await Check(game, "Unmute Voice", "開啟語音", static () => AudioController.m_allowVoice);
        await Check(game, "Show Addressable Log", "啟用AddressableLog", static () => AddressableTools.m_showLog);

        await Check(game, "Enter Dorm", "進入宿舍");
        await game.Until(static () => DormManager.GetInstance() is not null && !LoadUI.HidesScreen);
        // The command flips the current state, so the check compares with the value before it
        // instead of a fixed one.
        var isNight = DormRenderSetting.GetInstance()!.nightSwitch;
        await Check(game, "DormNightEffect", "已切換宿舍日夜效果", () => DormRenderSetting.GetInstance()!.nightSwitch != isNight);
        await Check(game, "Enter Illustration", "進入圖鑑");
        await Arrive("IllustrationUIScene");
        await Check(game, "Open Test Shop", "開啟測試商店");
        await Arrive("ShopScene");
        ButtonFunctionTools.OpenSpecialOfferUI();
        await Arrive("SpecialOfferUIScene");
        await Check(game, "Set Battle Pass ID@x", InvalidCommand);
        await Check(game, "Set Battle Pass ID@1", "通行證檔期變更為 1");
        // The digits are read in pairs: 01 is one day, 02 two hours, 03 three minutes. The five
        // digits of "12345" above do not fit this pattern.
        await Check(game, "Add Time Login Bonus Purchase@010203", "補簽加時間1天2時3分");
        ButtonFunctionTools.OpenWorkshopUI();
        await Arrive("WorkshopUIScene_V2");
        await Check(game, "Skip Workshop Animation", "跳過工坊動畫", static () => WorkshopUIControl.GetInstance()!.m_skipAnimation);
        await Check(game, "Skip Tutorial", "已跳過新手教學");
        await Arrive("MainScene");
        await Check(game, "Unauthorized Error On", "開始假裝認證過期");
        await Check(game, "Clear PlayerPrefs Data", InvalidCommand);

        // The scene name alone is not enough. The loading screen must neither cover the scene nor
        // still be needed before the next command is sent.
        Task Arrive(string scene)
            => game.Until(() => GameManager.GetInstance()!.m_nowScene == scene && !LoadUI.HidesScreen && !LoadUI.IsNeeded, scene);
    });

    /// <summary>
    /// Works on the bare prefab without a game client. One frame after the copy is made, its menu
    /// button must not be found.
    /// </summary>
    [Fact]
    public void PanelIsMissingInReleasedGame()
    {
        using var world = new World();
        GameContent.Open();
        world.Run(async () =>
        {
            (await Engine.Assets.Load<SceneObject>("GMTools.prefab"))!.Copy();
            await MainThread.NextFrame();
            Assert.Null(Scenes.FindObject("GMShowMenuButton"));
        });
    }

    /// <summary>
    /// Adds the panel on top of the running scene instead of replacing it, and lets three frames
    /// pass so that it can start before a test uses it.
    /// </summary>
    internal static async Task Open(GameClient game)
    {
        ContentSources.Find(Content.FindShippedFolder());
        await Scenes.Open("TestPanel", SceneMode.Add);
        await game.Frames(3);
    }

    /// <summary>Enters a command and checks the answer of the panel.</summary>
    internal static async Task Check(GameClient game, string line, string answer, Func<bool>? effect = null)
    {
        // The panel can still be open from the previous command, so the button is tapped only when
        // the group is hidden.
        if (!Panel.gmGroup.Object.ActiveSelf) await game.Tap("GMShowMenuButton");
        Panel.inputText.Value = line;
        await game.Tap("EnterBtn");
        // The line stands on both sides only so that a failure names the command.
        Assert.Equal((line, answer), (line, Panel.logText.Value));
        // Without an effect the expression is null, which differs from false and passes. Only an
        // effect that returns false fails.
        Assert.True(effect?.Invoke() != false, line);
    }
}
