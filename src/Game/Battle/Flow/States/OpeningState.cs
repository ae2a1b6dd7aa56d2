using System.Collections;

namespace Kelto.BattleScene;

/// <summary>A wave opens: all of it at once rather than one thing after the other.</summary>
public abstract class OpeningState(string tip) : IBattleState(tip)
{
    /// <summary>Announces the wave. What each of them always has is not told: nine of them would say it at once.</summary>
    protected IEnumerator OpenWave()
    {
        Fight.Open();
        Core.GetSystem<ActionLineSystem>()!.ResetNowCharacter();
        Battle.AnnounceWave();
        var sign = Core.GetUI<StartUI>()!;
        yield return Watch(sign.GetStartSpineTime());
        sign.Leave();
        var happened = Fight.Rules.roundAction;
        Battle.RunUtilityActing(happened.roundStartUtilitys.FindAll(static acting => acting.utility is not { IsInnate: true }));
        Battle.RunDeadActing(happened.roundStartDeadCharacters);
        Battle.UpdateAllCharacterStatesEffect();
    }
}
