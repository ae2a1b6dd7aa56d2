/*
 * Finds its way through the tutorial by looking at the screen, without a fixed script. Continue
 * acts on the first thing it recognizes and then lets five frames pass; ContinueUntil repeats this
 * until a condition holds or 90 seconds are over. Battles, the spa and the main menus have their
 * own methods. Taps sent by Touch are not checked for an effect: if nothing changed, the next
 * round sees the same screen and tries again.
 */
using System.Diagnostics;
using System.Runtime.CompilerServices;
using Kelto.BattleScene;
using Kelto.MainScene;
using Kelto.SpaScene;

namespace Kelto.Tests;

/// <summary>Plays like a new player: always taps what leads to the next step of the tutorial. A tap that comes too early is repeated.</summary>
sealed class TutorialPlayer(GameClient game)
{
    /// <summary>
    /// Screens that go on after a tap beside their content, so no button has to be hit.
    /// </summary>
    static readonly string[] continueButtons = ["EndUI/Leave", "Talk/Next", "Rewards/Screen", "Announcements"];

    /// <summary>
    /// Both survive from one call of Fight to the next. The first picks the enemy and also varies
    /// the search for a landing position: 0, 5, 10 up to 35, then 0 again. The second counts
    /// targets given up in this turn.
    /// </summary>
    int attempt, targetsWithoutLanding;

    /// <summary>Resets the game as if the program had been restarted.</summary>
    public async Task RestartGame()
    {
        // The old manager may still be there, fully initialized, right after the new login.
        // Without the comparison the wait could end before the restart.
        var oldManager = GameManager.GetInstance();
        UserNetwork.Relogin();
        await game.Until(() => GameManager.GetInstance() is { m_hasInit: true } next && next != oldManager);
    }

    /// <summary>
    /// The compiler fills in the source text of the condition, so a timeout names what was awaited.
    /// The condition is checked before the first move.
    /// </summary>
    public async Task ContinueUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string wanted = "")
    {
        var stopwatch = Stopwatch.StartNew();
        while (!condition())
        {
            Assert.True(stopwatch.Elapsed.TotalSeconds < 90, $"Played the tutorial for 90 seconds, but still waiting for: {wanted}. Step and scene: {TutorialControlManager.Instance?.JustStartedControl.m_Progress}, {GameManager.GetInstance()?.m_nowScene}.");
            await Continue();
        }
    }

    /// <summary>
    /// The order of the branches matters: what lies on top comes first. A dialog during a battle is
    /// answered before Fight gets a turn, although the battle is ready as well. When nothing
    /// matches, only the frames pass.
    /// </summary>
    public async Task Continue()
    {
        if (LoadUI.HidesScreen) await MainScreen.TapBeside(game, 1);
        else if (Scenes.FindObject("inputFieldUI") is not null) await EnterName();
        else if (TalkSingletonManager.Instance!.IsTalking) TalkSingletonManager.Instance.StopPlot();
        else if (Scenes.FindObject("dialogUI/Box/Buttons/button1") is { } answer) Touch(answer);
        else if ((Scenes.FindObject("LoginBonus/Box/Close") ?? Scenes.FindObject("Slides/Window/Close") ?? Scenes.FindObject("Slides/Window/Pages/ButtonGoRight")) is { } page)
            Touch(page);
        else if (Array.Exists(continueButtons, static screen => Scenes.FindObject(screen) is not null)) await MainScreen.TapBeside(game, 1);
        else if (Scenes.FindObject("m_userTermUIEnterBtn") is { } termsButton) Touch(termsButton);
        else if (Scenes.FindObject("m_loginButton") is { } title) Touch(title);
        else if (BattleManager.GetInstance() is { IsInitDone: true } battle) await Fight(battle);
        else if (SpaManager.GetInstance() is { IsInitDone: true } spa) await UseSpa(spa);
        else if (MainManager.GetInstance() is { IsInitDone: true } menus) OpenNextStage(menus);
        await game.Frames(5);
    }

    async Task EnterName()
    {
        await game.Tap("m_inputField");
        await game.Type("阿遙");
        await game.Tap("m_okButton");
    }

    /// <summary>Attacks one enemy after another until there is a landing position. If there is none at all, the unit stands by.</summary>
    async Task Fight(BattleManager battle)
    {
        GameTime.SetTimeScale(3);
        var enemies = battle.Fight.Characters.EnemyAliveList;
        // Positions on the screen shift while the camera moves, so the tap waits for a later
        // round.
        if (Core.GetSystem<BattleCameraSystem>()!.IsCameraMoving) return;
        if (battle is { currentState: ClickEnemyBattleState, IsComputerTurn: false })
        {
            // With two enemies, the unit stands by after the third target without a landing
            // position, when each of them has been tried at least once.
            if (targetsWithoutLanding > enemies.Count) Touch("BottomButtonGroup/StandBy");
            else BattleField.Tap(enemies[attempt++ % enemies.Count]);
        }
        else if (battle.currentState is not ClickFallAreaBattleState) targetsWithoutLanding = 0;
        else if ((BattleField.TryFindLandingPixel(attempt * 5 % 40) ?? BattleField.TryFindLandingPixel()) is { } landing) BattleField.Tap(landing);
        else
        {
            // Neither search found a position. The right click drops this target, so that the next
            // round can choose another enemy.
            targetsWithoutLanding++;
            await game.Press(Key.MouseRight);
        }
    }

    static void OpenNextStage(MainManager menus)
    {
        if (menus.IsNowShowUI(menus.mainUIControl)) Touch("FunctionButtons/Buttons/Map");
        else if (Scenes.FindObject("Page/Team/Sortie") is { } startButton) Touch(startButton);
        else
        {
            var stages = User.StageNetwork;
            // Stage 104 is opened until it is cleared, then the story of 105 is played, and after
            // that it is always 106.
            if (!stages.GetStageClear(104)) Open(104);
            else if (!stages.GetStageClear(105)) StageTools.PlayStoryPlot(105, 105, null).Forget();
            else Open(106);
        }

        // Does nothing while the map is not open. The call is not awaited; the next round sees its
        // result.
        static void Open(int stage) => MapUIControl.GetInstance()?.OnMapButtonClick(1, StagePreset.Instance.DictID[stage]).Forget();
    }

    async Task UseSpa(SpaManager spa)
    {
        if (spa.nowShowUI == spa.characterListUIControl)
        {
            foreach (var card in spa.characterListUIControl!.characterListView.slotDict.Values.Where(static card => !card.IsSelected))
            {
                // The frames after each tap let the game handle it before the next one moves the
                // pointer.
                Touch(card.face);
                await game.Frames(2);
            }
            Touch("Lists/Bar/OK");
        }
        else if (Scenes.FindObject("useItemSpaUI/Box/Count/Most") is { } maxButton)
        {
            Touch(maxButton);
            await game.Frames(2);
            Touch(Dialogs.useItemSpaUI.useItemBtn.Object);
        }
        else
        {
            // Without a tired unit the search uses ID 0, and any index below 1 becomes 1, so the
            // first row is tapped.
            var tired = User.SabrelNetwork.SabrelDict.Values.FirstOrDefault(static unit => unit.Fatigue > 0);
            Touch($"FirstPage/Row/{Math.Max(1, User.SpaNetwork.GetSpaSBIDIndex(tired?.ID ?? 0))}/Card/Face");
        }
    }

    /// <summary>
    /// A missing object is skipped silently, as the next round looks again.
    /// </summary>
    static void Touch(string path)
    {
        if (Scenes.FindObject(path) is { } target) Touch(target);
    }

    /// <summary>
    /// Moves the pointer first, so that the press lands on the target. Press and release follow
    /// without a frame in between.
    /// </summary>
    static void Touch(SceneObject target)
    {
        InputFeed.MovePointer(target.Rect.GetScreenCenter());
        InputFeed.Set(Key.MouseLeft, isDown: true);
        InputFeed.Set(Key.MouseLeft, isDown: false);
    }
}
