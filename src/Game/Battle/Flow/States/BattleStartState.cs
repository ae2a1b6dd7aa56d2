using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows how the player's units appear, and announces the first wave.</summary>
public sealed class BattleStartState() : OpeningState("戰鬥開始(含開場演出)")
{
    const float FadeTime = 0.5f, JumpTime = 0.7f;

    /// <summary>Units that appear while the player watches: the player's units, or the units of both players in a match.</summary>
    public static List<Character> AppearingUnits => Fight.IsPVP ? Fight.Characters.GetAllCharacter() : Fight.Characters.SabrelAliveList;

    protected override IEnumerator Play()
    {
        Tutorial?.OnBattleStart_InitTutorial();
        Core.GetUI<StartUI>()!.FadeIn(BattleManager.OpeningDarkness, 0, FadeTime, null);
        Tutorial?.OnBattleStart();
        Core.GetSystem<BattleCameraSystem>()!.BattleStartMovement(60);
        var entrances = AppearingUnits.ConvertAll(static unit => Battle.StartRoutine(unit.Appearance.Appear()));
        yield return WaitUnlessTapped(JumpTime);
        if (Fight.Characters.SabrelAliveList is [var first, ..])
            Core.GetSystem<BattleTalkSystem>()?.PlayVoice(first, TalkLineState.BattleStart, false);
        yield return OpenWave();
        // Wait until all units have landed. Then the first turn begins.
        yield return Wait.Until(() => !entrances.Exists(static routine => routine.IsRunning));
    }
}
