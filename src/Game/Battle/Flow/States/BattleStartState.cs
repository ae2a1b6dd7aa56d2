using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The player's units come, and the first effects act.</summary>
public sealed class BattleStartState() : IBattleState("戰鬥開始(含開場演出)")
{
    protected override IEnumerator Play()
    {
        Lessons?.OnBattleStart_InitTutorial();
        Core.GetUI<StartUI>()!.FadeIn(BattleManager.DuskBefore, 0, 1, null);
        Lessons?.OnBattleStart();
        Core.GetSystem<BattleCameraSystem>()!.BattleStartMovement(60);
        yield return Wait.Seconds(0.7f);
        var team = Fight.Characters.SabrelAliveList;
        foreach (var unit in team) Battle.StartRoutine(unit.Appearance.Appear());
        yield return Wait.Seconds(1.5f);
        if (team is [var first, ..]) Core.GetSystem<BattleTalkSystem>()?.PlayVoice(first.PresetID, TalkLineState.BattleStart, false);
        yield return Battle.OpenWave();
    }
}
