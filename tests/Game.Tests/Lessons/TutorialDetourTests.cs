/*
 * Leads new players off the expected path and checks that the tutorial finds its way back. In most
 * tests a TutorialPlayer taps until a certain step is reached, then the test interferes directly,
 * for example by giving up a battle or changing the team, and lets the player go on. Step is the
 * common checkpoint. ContinueUntil returns at once when its condition already holds, so the order
 * of the awaited steps matters.
 */
using Kelto.BattleScene;
using Kelto.MainScene;

namespace Kelto.Tests;

/// <summary>New players who leave the expected order of the tutorial.</summary>
public class TutorialDetourTests
{
    static TutorialControlManager Lessons => TutorialControlManager.Instance!;

    static TutorialProgress Step => Lessons.JustStartedControl.m_Progress;

    [Fact]
    public void InterruptedTutorialStepDoesNotContinueInNextBattle() => GameClient.Play(async game =>
    {
        await game.Start();
        var player = new TutorialPlayer(game);
        await player.ContinueUntil(static () => Step == TutorialProgress.Stage1_1_Round2);
        BattleField.Manager.GiveUp();
        // Waits for the step to fall back first. Step may still be Stage1_1_Round2 right after
        // giving up, and the next wait would then end before the battle was played again.
        await player.ContinueUntil(static () => Step == TutorialProgress.Stage1_1);
        await player.ContinueUntil(static () => Step == TutorialProgress.Stage1_1_Round2);
        // Defeat the enemies before the player needs the ultimate that the tutorial would explain next.
        var fight = BattleField.Manager.Fight;
        // Loops over a copy, since a defeated enemy may leave the list of the living during the
        // loop. The callback lets the rules of the battle react to the lost health.
        foreach (var enemy in fight.Characters.EnemyAliveList.ToList()) enemy.SetHp(0, fight.Rules.OnAnyCharacterHpChanged);
        await player.ContinueUntil(static () => Step == TutorialProgress.Plot2);
        // A callback left over from the interrupted step would run in the next battle.
        Assert.Equal((null, null), (Lessons.ActionControl.m_onRoundStart, Lessons.ActionControl.m_onSabrelActing));
    }, hasTutorial: true);

    [Fact]
    public void TipReturnsAfterBattleInAnotherStage() => GameClient.Play(async game =>
    {
        await game.Start();
        var player = new TutorialPlayer(game);
        // The step alone is not enough: the callback for the start of a battle must also be in
        // place, so that entering another stage can disturb it.
        await player.ContinueUntil(static () => Step == TutorialProgress.MainScene && Lessons.ActionControl.m_onBattleStart_InitTutorial is not null);
        StageTools.EnterBattle(102, AddressableTools.LoadUIType.Full);
        // The tip belongs to the main screen and must be gone during the battle.
        await game.Until(static () => BattleManager.GetInstance() is { IsInitDone: true } && !Lessons.ShowManager.IsTipShowUIOn);
        BattleField.Manager.GiveUp();
        await game.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        await MainScreen.Leave(game, "EndUI/Leave");
        await game.Until(static () => Lessons.ShowManager.IsTipShowUIOn && GameManager.GetInstance()!.m_nowScene == "MainScene");
        await player.ContinueUntil(static () => Step == TutorialProgress.Stage1_2);
    }, hasTutorial: true);

    [Fact]
    public void BattleWaitsForFormationTutorial() => GameClient.Play(async game =>
    {
        await BattleField.StartTestBattle(game, stage: 106, level: 1, 1, 2, 3);
        // Clears this one flag, so the formation counts as not yet explained although the battle
        // runs without the full tutorial.
        User.Player.TutorialStatus &= ~(int)TutorialFlag.Formation;
        for (var page = 1; page <= 2; page++)
        {
            await game.Until(() => game.Text("Talk/Box/Text") is { Length: > 0 });
            // A battle that did not wait for the page would have moved on within these frames, and
            // the two assertions would notice.
            await game.Frames(60);
            Assert.Equal(Faction.Sabrel, BattleField.Manager.Fight.nowActionCharacter!.Faction);
            Assert.IsType<RoundStartComputeOverState>(BattleField.Manager.currentState);
            await game.Tap("Talk");
        }
        await game.Until(static () => BattleField.Manager.currentState is ClickEnemyBattleState);
        Assert.False(Lessons.ShowManager.m_isOn);
    });

    /// <summary>
    /// The player has already cleared the first stages on another device, has another companion in the team, and heals others than those the tutorial proposes.
    /// </summary>
    [Fact]
    public void TutorialCanBeFinishedWithExtraCompanions() => GameClient.Play(async game =>
    {
        await game.Start();
        Lessons.Init();
        await PresetBatches.LoadAtLogin();
        await User.Login();
        var (teams, first) = (User.TeamNetwork, TutorialTools.GetSb(1)!);
        await TutorialTools.TrySetSabrelInFirstTeam(first.ID, 0);
        await Clear(story: 101, battle: 102);
        await Clear(story: 103, battle: 104);
        await Clear(story: 105, battle: 106);
        var second = TutorialTools.GetSb(4)!;
        // The companion goes to index 3, away from the first one at index 0. After the restart the
        // team must read first, second, 0, 0, 0, so the second has moved up to index 1.
        teams.CurrentTeam[3] = second.ID;
        teams.AddModifiedTeam(0);
        Assert.True(await teams.SendModifyTeam());

        // Saved before the restart, so that the new session continues from this step.
        TutorialTools.SaveTutorialProgress(TutorialProgress.MainScene);
        var player = new TutorialPlayer(game);
        await player.RestartGame();
        await player.ContinueUntil(static () => Step == TutorialProgress.Talk7_SelectSb);
        Assert.Equal([first.ID, second.ID, 0, 0, 0], User.TeamNetwork.teamList[0].GetMembers());

        // The server records the spa lesson as finished, then the flag is removed locally. The
        // client thus still has to play a lesson that the server already counts as done.
        await User.TutorialNetwork.SaveTutorial((int)TutorialFlag.Spa);
        User.Player.TutorialStatus &= ~(int)TutorialFlag.Spa;
        await game.Until(static () => TutorialTools.GetSb(6) is { Lock: true });
        await player.ContinueUntil(static () => Step == TutorialProgress.Talk8_UseItem);
        // Reports the item as used on companion 2 directly, without the screen.
        Lessons.ActionControl.OnSpaUseItemUIDone(TutorialTools.GetSb(2)!.ID, 5);
        await player.ContinueUntil(static () => TutorialTools.HasFinishedFirstTime(TutorialFlag.Spa));
    }, hasTutorial: true);

    /// <summary>
    /// Clears a stage through the server in the order of real play: the story first, then the start
    /// and the end of its battle. A missing result fails here and not in a later step.
    /// </summary>
    static async Task Clear(int story, int battle)
    {
        await User.IllustrationNetwork.SendPlayTalkDone(story, story);
        await User.StageNetwork.StageBattleStart(battle, 0);
        Assert.NotNull(await User.StageNetwork.BattleFinished(true, [1, 1, 1, 1, 1], new byte[5], new byte[5]));
    }
}
