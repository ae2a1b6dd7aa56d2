using System.Collections;

namespace Kelto.BattleScene;

/// <summary>The player chooses whom to attack.</summary>
public sealed class ClickEnemyBattleState() : IBattleState("選擇攻擊目標")
{
    protected override IEnumerator Play()
    {
        Fight.clickTargets.Clear();
        Core.GetSystem<ActionLineSystem>()!.RoundStartOverEvent();
        if (Battle.IsLedByComputer) yield break;
        Eyes.AllowManualCameraControl = true;
        Eyes.StartClickEnemyStateInitMovement();
        Core.GetUI<ManualControlUI>()!.Show(false);
        ShowReachable(true);
        while (!Battle.IsLedByComputer && !TryChoose()) yield return null;
    }

    public override void ExitState()
    {
        base.ExitState();
        Eyes.AllowManualCameraControl = false;
        ShowReachable(false);
    }

    static BattleCameraSystem Eyes => Core.GetSystem<BattleCameraSystem>()!;

    static bool TryChoose()
    {
        if (!Input.WasPressed(Key.MouseLeft) || TutorialControlManager.Instance is { ShowManager.m_isOn: true } || Battle.FindTapped(Battle.Aim) is not { } target) return false;
        Battle.AddToClickTargets(target);
        Eyes.StartClickOnEnemyMovement();
        // Her finger goes on over the field.
        if (GameManager.GetInstance()!.UserConfig!.isDragControl) Core.GetUI<ManualControlUI>()!.Hide(false);
        return true;
    }

    static void ShowReachable(bool isShown)
    {
        var outline = Battle.battleOutline;
        outline.RemoveTargetByType(BattleOutLineType.ClickTarget);
        outline.ChangeColorByFaction(Battle.Aim);
        foreach (var unit in Fight.Characters.GetAllCharacter())
        {
            var isReachable = isShown && Battle.CanAimAt(unit, Battle.Aim);
            unit.SetCharacterRangeVisible(isReachable);
            if (isReachable) outline.AddTarget(unit.SceneObject, BattleOutLineType.ClickTarget);
        }
    }
}
