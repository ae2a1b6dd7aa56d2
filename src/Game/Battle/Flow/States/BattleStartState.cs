using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows how the player's units appear, and announces the first wave.</summary>
public sealed class BattleStartState() : OpeningState("戰鬥開始(含開場演出)")
{
    const float DawnSeconds = 0.5f, LeapSeconds = 0.7f;

    /// <summary>Units that appear while the player watches. In a match, these are the units of both players.</summary>
    public static List<Character> Entrants => Fight.IsPVP ? Fight.Characters.GetAllCharacter() : Fight.Characters.SabrelAliveList;

    protected override IEnumerator Play()
    {
        Lessons?.OnBattleStart_InitTutorial();
        Core.GetUI<StartUI>()!.FadeIn(BattleManager.DuskBefore, 0, DawnSeconds, null);
        Lessons?.OnBattleStart();
        Core.GetSystem<BattleCameraSystem>()!.BattleStartMovement(60);
        var entrances = Entrants.ConvertAll(static unit => Battle.StartRoutine(unit.Appearance.Appear()));
        yield return Watch(LeapSeconds);
        if (Fight.Characters.SabrelAliveList is [var first, ..])
            Core.GetSystem<BattleTalkSystem>()?.PlayVoice(first, TalkLineState.BattleStart, false);
        yield return OpenWave();
        // Wait until all units have landed. Then the first turn begins.
        yield return Wait.Until(() => !entrances.Exists(static entrance => entrance.IsRunning));
    }
}
