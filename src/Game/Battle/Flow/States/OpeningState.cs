using System.Collections;

namespace Kelto.BattleScene;

/// <summary>A wave opens: all of it at once rather than one thing after the other. Who has seen enough taps, and chooses at once.</summary>
public abstract class OpeningState(string tip) : IBattleState(tip)
{
    bool isHurried;

    public override void OnUpdate() => isHurried |= Input.WasPressed(Key.MouseLeft);

    /// <summary>Waits, unless the player does not want to.</summary>
    protected IEnumerator Watch(float seconds)
    {
        for (var end = Clock.Time + seconds; Clock.Time < end && !isHurried;) yield return null;
    }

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
        Battle.RunUtilityActing(happened.roundStartUtilitys.FindAll(static acting => acting.utility is not { IsHerNature: true }));
        Battle.RunDeadActing(happened.roundStartDeadCharacters);
        Battle.UpdateAllCharacterStatesEffect();
    }
}
