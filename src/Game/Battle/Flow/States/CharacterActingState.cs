/*
 * Plays the current unit's ultimate or normal movement and passes OnDamaged along as the callback
 * that forwards hits to the rules, the health bars and the action line.
 */
using System.Collections;

namespace Kelto.BattleScene;

/// <summary>Shows the attack that <see cref="CharacterComputeState"/> has calculated.</summary>
public sealed class CharacterActingState() : IBattleState("角色行動中")
{
    protected override IEnumerator Play()
    {
        var actor = Fight.nowActionCharacter!;
        actor.Appearance.IsActing = true;
        Tutorial?.OnCharacterActing();
        Core.GetSystem<ActionLineSystem>()!.CharacterActingEvent();
        Core.GetUI<ManualControlUI>()!.EnableCameraControlBtn(false);
        yield return Wait.Until(static () => !Core.GetUI<ActionLineUI>()!.m_isOpeningUlt);
        // Without an ultimate in use or a Movement, nothing is played and OnDamaged gets no hits.
        if (actor.IsUseUlt)
        {
            Core.GetSystem<BattleTalkSystem>()?.PlayVoice(actor, TalkLineState.UltimateSkill, false);
            yield return Core.GetSystem<UltimateSkillCutInSystem>()!._StartAction(actor, OnDamaged, actor.Appearance.UltimateSkillCut?.Name ?? "");
        }
        else if (actor.Appearance.Movement is { } movement) yield return movement._Process(OnDamaged);
        yield return Battle.ShowSummons();
        // With a tutorial, the state lasts until OnCharacterFall calls back.
        yield return WaitForCallback(Tutorial is { } lessons ? lessons.OnCharacterFall : null);
        Battle.UpdateAllCharacterStatesEffect();
    }

    public override void ExitState()
    {
        base.ExitState();
        // Clearing the flag here instead of in Play also covers leaving the state early.
        Fight.nowActionCharacter?.Appearance.IsActing = false;
    }

    static void OnDamaged(ProcessedData hit)
    {
        // The rules take the hit first, so that the bars below show the health after it.
        Fight.Rules.OnDamaged(hit);
        // Update the health bar of the target separately. If the target is defeated, <c>Battle</c> no longer updates its bar.
        hit.underer.Appearance.ExecuteHpFillAmountUpdate();
        Battle.ExecuteHpFillAmountUpdate();
        Core.GetSystem<ActionLineSystem>()!.OnDamaged(hit.underer);
    }
}
