using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// The player selects a target. With drag control, the target is selected when the player presses it, and the same drag can continue to the landing position.
/// With tap control, it is selected on release.
/// </summary>
public sealed class ClickEnemyBattleState() : IBattleState("選擇攻擊目標")
{
    /// <summary>Maximum movement of a touch that selects a target, in pixels. A touch that moves farther turns the camera instead.</summary>
    const float MaxTapMovement = 24;

    Character? touchedUnit;
    Vector2 touchPosition;

    protected override IEnumerator Play()
    {
        Fight.clickTargets.Clear();
        Core.GetSystem<ActionLineSystem>()!.RoundStartOverEvent();
        if (Battle.IsComputerTurn) yield break;
        CameraSystem.AllowManualCameraControl = true;
        CameraSystem.StartClickEnemyStateInitMovement();
        Core.GetUI<ManualControlUI>()!.Show(false);
        ShowReachable(true);
        while (!Battle.IsComputerTurn && !TrySelectTarget()) yield return null;
    }

    public override void ExitState()
    {
        base.ExitState();
        CameraSystem.AllowManualCameraControl = false;
        ShowReachable(false);
    }

    static BattleCameraSystem CameraSystem => Core.GetSystem<BattleCameraSystem>()!;

    bool TrySelectTarget()
    {
        var drags = GameManager.GetInstance()!.UserConfig!.isDragControl;
        if (Input.WasPressed(Key.MouseLeft))
        {
            Touch(TutorialControlManager.Instance is { ShowManager.m_isOn: true } ? null : Battle.FindTargetUnderPointer(Battle.TargetSide));
            // Close the information panel if the player taps beside it.
            if (touchedUnit is null && Hits.First(Input.Pointer) is null) Core.GetUI<BattleInfoUI>()!.HideCanvas();
        }
        else if (Vector2.Distance(Input.Pointer, touchPosition) > MaxTapMovement) Touch(null);
        if (touchedUnit is not { } target || !drags && Fight.nowActionCharacter is { IsUseUlt: false } && Input.IsDown(Key.MouseLeft)) return false;
        Battle.AddToClickTargets(target);
        CameraSystem.StartClickOnEnemyMovement();
        if (drags) Core.GetUI<ManualControlUI>()!.Hide(false);
        return true;
    }

    /// <summary>Marks the touched unit at once, before it is selected.</summary>
    void Touch(Character? unit)
    {
        if (touchedUnit != unit) touchedUnit?.Appearance.SetCharacterRangeVisible(false);
        (touchedUnit, touchPosition) = (unit, Input.Pointer);
        touchedUnit?.Appearance.SetCharacterRangeVisible(true);
    }

    static void ShowReachable(bool isShown)
    {
        var outline = Battle.battleOutline;
        outline.RemoveTargetByType(BattleOutLineType.ClickTarget);
        outline.ChangeColorByFaction(Battle.TargetSide);
        foreach (var unit in Fight.Characters.GetAllCharacter())
            if (isShown && Battle.CanTarget(unit, Battle.TargetSide)) outline.AddTarget(unit.Appearance.SceneObject, BattleOutLineType.ClickTarget);
    }
}
