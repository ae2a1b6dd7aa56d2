/*
 * Plays a new account from the title screen to the end of the tutorial and into the next day. The
 * tests tap through GameClient, wait with Until for the game to catch up, and then read the state
 * of the battle or the tutorial directly. The long test leaves the playing to TutorialPlayer and
 * restarts the game in between, while the shorter ones check the first battle, a failed request
 * and the place of a rock.
 */
using System.Diagnostics;
using Kelto.BattleScene;
using Kelto.MainScene;

namespace Kelto.Tests;

/// <summary>The first hour of a new player, played by taps.</summary>
public class FirstStepsTests
{
    /// <summary>
    /// Read anew at each use, so it follows the current manager after a restart.
    /// </summary>
    static TutorialProgress Step => TutorialControlManager.Instance!.JustStartedControl.m_Progress;

    [Fact]
    public void NewPlayerReachesFirstBattleAfterFewTaps() => GameClient.Play(async game =>
    {
        await game.Start();
        // The previous player of this device used triple speed.
        GameManager.GetInstance()!.UserConfig!.battleSpeed = 3;
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Tap("m_inputField");
        await game.Type("阿遙");
        await game.Tap("m_okButton");
        await game.Tap("TitleCard/Ground");
        await game.Tap("ToolsRight/Skip");
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true });
        await game.Tap("Slides/Window/Pages/ButtonGoRight");
        await game.Tap("Slides/Window/Close");
        await game.Until(() => game.Text("Tip/Banner/Text") is { Length: > 0 });

        Assert.Equal(1, BattleField.Manager.Fight.Characters.SabrelAliveList[0].HpProportion);
        Assert.Null(Scenes.FindObject("BottomButtonGroup/StandBy"));
        // The stored speed of 3 must not reach this battle: both the clock and the label of the
        // button have to show 1.
        Assert.Equal((1, "x1"), (Clock.Scale, game.Text("TopLeftButtonGroup/Speed/Text")));
        // The victory screen needs these backgrounds of items before the main screen has ever been open.
        Assert.NotNull(GameManager.GetInstance()!.UISystem.GetItemSlotRarityBGSprite(1));
        Assert.Contains("\n", TermPreset.Instance.Explain("護盾"));

        // The first attack takes half of the enemy's health, and completes this step of the tutorial.
        BattleField.Tap(BattleField.Manager.Fight.Characters.EnemyAliveList[0]);
        await game.Until(static () => BattleField.CanSelectLanding);
        // Remembered before the landing tap, because the last assertion is about the enemy that
        // was attacked, whatever the click target is by then.
        var enemy = BattleField.Manager.Fight.LastClickTarget!;
        BattleField.TapLandingPosition();
        await game.Until(static () => Step == TutorialProgress.Stage1_1_Round2);
        // Full health is 1, so a value of 0.5 or less means that at least half is gone. A defeated
        // enemy at 0 passes too.
        Assert.InRange(enemy.HpProportion, 0, 0.5f);
    }, hasTutorial: true);

    [Fact]
    public void FailedNameRequestShowsErrorMessage() => GameClient.Play(async game =>
    {
        await game.Start();
        await game.Tap("m_loginButton");
        await game.Tap("m_userTermUIEnterBtn");
        await game.Tap("m_inputField");
        // Stopped only once the name field is open, so the steps before it still reach the server
        // and the failure falls on the name request.
        await game.StopServer();
        await game.Type("阿遙");
        await game.Tap("m_okButton");
        await game.Until(() => game.Text("dialogUI/Box/contentText") == "無法連線");
        // Gives a loading screen a few frames to show up again behind the dialog before checking
        // that none is needed.
        await game.Frames(5);
        Assert.False(LoadUI.IsNeeded);

        // With the server back, the login must lead to the name field again, this time without the
        // terms of use.
        await game.StartServer();
        await game.Tap("dialogUI/Box/Buttons/button1");
        await game.Tap("m_loginButton");
        await game.Until(() => Scenes.FindObject("m_inputField") is not null);
    }, hasTutorial: true);

    [Fact]
    public void RockIsInReachWhereTutorialExplainsRocks() => GameClient.Play(async game =>
    {
        await BattleField.StartTestBattle(game, [1042], 1, 1);
        var fight = BattleField.Manager.Fight;
        var (unit, enemy) = (fight.Characters.SabrelAliveList[0], fight.Characters.EnemyAliveList[0]);
        fight.clickTargets.Add(enemy);
        // One such rock is enough: the assertion passes at the first object whose position the
        // fall area of the unit accepts for this enemy.
        Assert.Contains(fight.Terrain.PredictivePathBattleHDO, rock => unit.FallArea!.CheckPoint(unit, enemy, rock.Transform.Position));
    });

    /// <summary>Restarts the game once in every step of the tutorial. The player must always be able to continue.</summary>
    [Fact]
    public void TutorialContinuesAfterRestartInAnyStep()
    {
        // The test holds the server's clock itself, because it later moves it one day ahead.
        var clock = new ServerClock(new DateTime(2030, 5, 12, 12, 0, 0));
        GameClient.Play(async game =>
        {
            await game.Start();
            var player = new TutorialPlayer(game);
            // Holds the steps in which the game has already been restarted, not those still to
            // come.
            var remainingSteps = new HashSet<TutorialProgress>();
            var stopwatch = Stopwatch.StartNew();
            while (!TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa))
            {
                await player.Continue();
                Assert.True(stopwatch.Elapsed.TotalSeconds < 90, $"The player is stuck in step {Step}. Scene: {GameManager.GetInstance()?.m_nowScene}, "
                    + $"state of the battle: {BattleManager.GetInstance()?.currentState?.Tip}, object in the middle of the screen: {Hits.First(new Vector2(960, 540))?.Name}.");
                // Add returns false for a known step, so each step is interrupted once. When
                // Stage1_1_Round2 first appears the game restarts; when it comes up again, play
                // goes on. Without this the loop would restart forever in the same step.
                if (User.Player.ID != 0 && remainingSteps.Add(Step))
                {
                    // The limit of 90 seconds counts from the last new step, not from the start of
                    // the tutorial.
                    stopwatch.Restart();
                    await player.RestartGame();
                }
            }
            // Some steps end too quickly to be interrupted, so their number varies.
            Assert.InRange(remainingSteps.Count, 15, 25);
            await game.Until(static () => TutorialTools.GetSb(6) is not null);
            Assert.Equal(0, TutorialTools.GetSb(1)!.Fatigue);

            // The last tip disappears when the player follows it.
            await player.ContinueUntil(() => game.Text("Tip/Banner/Text")?.Contains("「隊伍」") == true && Scenes.FindObject("Tip/Frame") is not null);
            await game.Tap("FunctionButtons/Buttons/Teams");
            await game.Until(static () => Scenes.FindObject("Tip") is null);

            // The player continues without a new login until the next day begins.
            ButtonFunctionTools.BackToMain();
            clock.Now = clock.Now.AddDays(1);
            // Moving the server's clock is not enough: the running client has to ask for the time
            // to notice the new day.
            GameTimeController.GetInstance()!.RefreshServerTime();
            await game.Until(static () => Scenes.FindObject("LoginBonus") is not null);

            // A returning player gets from the login straight to the main screen, and the features
            // opened before are still open.
            await player.RestartGame();
            await game.Tap("m_loginButton");
            await game.Until(static () => MainManager.GetInstance() is { IsInitDone: true });
            Assert.True(TutorialControlManager.Instance!.AccessControl.HasAccess(TutorialAccessType.Team));
        }, hasTutorial: true, clock: clock);
    }
}
