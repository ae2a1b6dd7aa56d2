/*
 * Checks through the battle menu that changes to the computer's strategy and to the controls reach
 * the running battle as well as the stored settings.
 */
using Kelto.BattleScene;

namespace Kelto.Tests;

public sealed class BattleMenuTests
{
    [Fact]
    public void MenuSettingsApplyNowAndInLaterBattles() => GameClient.Play(async game =>
    {
        await BattleField.Enter(game);
        await game.Until(static () => BattleField.Manager.currentState is ClickEnemyBattleState);
        await game.Tap("TopLeftButtonGroup/Option");
        await game.Tap("Frame/AiStrategy");
        await game.Tap("Section(Clone)/ButtonGroup/4");
        await game.Tap("AutoUlt/Off");
        var unit = BattleField.Manager.Fight.Characters.SabrelBattleList[0];
        // One tap on each option must reach three places: the unit, the running AI system and the
        // setting that AiStrategyUI keeps.
        Assert.Equal((AiStrategy.HighestCombatValue, false, false), (unit.AiStrategy, Core.GetSystem<AISystem>()!.m_autoUltimateSkill, AiStrategyUI.UsesUltimates));
        Assert.NotEmpty(User.TeamNetwork.ModifiedTeamList);
        await game.Tap("AiStrategyUI/Bg/Close");
        Assert.True(await BattleField.IsQuestCompleted(QuestCompleteType.Battle_SetAI));

        await game.Tap("Frame/Setting");
        await game.Tap("BattleControl/ClickToggle");
        Assert.False(GameManager.GetInstance()!.UserConfig!.isDragControl);
        await game.Tap("SettingUI/Background/Close");
        // Opening the settings again fills in the toggles, which must not change the stored value.
        // Only the tap on DragToggle may do so.
        await game.Tap("Frame/Setting");
        Assert.False(GameManager.GetInstance()!.UserConfig!.isDragControl);
        await game.Tap("BattleControl/DragToggle");
        Assert.True(GameManager.GetInstance()!.UserConfig!.isDragControl);
        await game.Tap("Frame/ContinueBattle");
        Assert.False(Core.GetUI<OptionUI>()!.IsVisible);
    });
}
