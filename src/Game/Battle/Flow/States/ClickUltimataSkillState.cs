using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// The player presses on the target of an ultimate and sees which units it will hit. The release continues to the confirmation. A second finger or the right
/// mouse button cancels the selection.
/// </summary>
public sealed class ClickUltimataSkillState() : IBattleState("確認是否施放必殺技")
{
    protected override IEnumerator Play()
    {
        Battle.PreviewHits(Fight.Rules.FindUltimateTargets());
        while (Input.IsDown(Key.MouseLeft) && !IsCancelled) yield return null;
        if (IsCancelled) Fight.clickTargets.Clear();
    }

    public override void ExitState()
    {
        base.ExitState();
        Battle.PreviewHits([]);
    }
}
