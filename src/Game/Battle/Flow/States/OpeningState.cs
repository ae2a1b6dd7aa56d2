using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Base class of the states that begin a wave.</summary>
public abstract class OpeningState(string tip) : IBattleState(tip)
{
    /// <summary>
    /// Announces the wave and shows the status effects that act at its start. Permanent effects are not shown, because almost every unit has one.
    /// </summary>
    protected IEnumerator OpenWave()
    {
        Fight.Open();
        Core.GetSystem<ActionLineSystem>()!.ResetNowCharacter();
        Battle.AnnounceWave();
        var sign = Core.GetUI<StartUI>()!;
        yield return WaitUnlessTapped(sign.GetStartSpineTime());
        sign.Leave();
        var roundAction = Fight.Rules.roundAction;
        Battle.RunUtilityActing(roundAction.roundStartUtilitys.FindAll(static acting => acting.utility is not { IsPermanent: true }));
        Battle.RunDeadActing(roundAction.roundStartDeadCharacters);
        Battle.UpdateAllCharacterStatesEffect();
    }
}
