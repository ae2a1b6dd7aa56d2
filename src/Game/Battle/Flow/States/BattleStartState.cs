using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The player's units come, and the first effects act.</summary>
public sealed class BattleStartState() : OpeningState("戰鬥開始(含開場演出)")
{
    const float DawnSeconds = 0.5f, LeapSeconds = 0.45f;

    protected override IEnumerator Play()
    {
        Lessons?.OnBattleStart_InitTutorial();
        Core.GetUI<StartUI>()!.FadeIn(BattleManager.DuskBefore, 0, DawnSeconds, null);
        Lessons?.OnBattleStart();
        Core.GetSystem<BattleCameraSystem>()!.BattleStartMovement(60);
        var team = Fight.Characters.SabrelAliveList;
        var entrances = team.ConvertAll(static unit => Battle.StartRoutine(unit.Appearance.Appear()));
        yield return Watch(LeapSeconds);
        if (team is [var first, ..]) Core.GetSystem<BattleTalkSystem>()?.PlayVoice(first.PresetID, TalkLineState.BattleStart, false);
        yield return OpenWave();
        // Nobody fights before she stands.
        yield return Wait.Until(() => !entrances.Exists(static entrance => entrance.IsRunning));
    }
}
