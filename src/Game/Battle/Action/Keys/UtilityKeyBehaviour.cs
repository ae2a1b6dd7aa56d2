/*
 * Gives animation keys an action that casts the key's utility on the current selection.
 */
namespace Kelto.BattleScene;

public sealed class UtilityKeyBehaviour : UltraStateMachineBehaviour<UtilityKey>
{
    public void InitKeyActions(Character source) => InitKeyActions(key =>
    {
        // Without a clicked target, the miss check is skipped.
        if (source.Fight.LastClickTarget is { } target && Tools.DamageIsMiss(target)) return;
        if (source.Fight.Rules.currentUtilitySelected is { } selected)
            UtilityFactory.CreateUtility(key.utilityID, source.BattleID)?.Cast(selected, false);
    });
}
