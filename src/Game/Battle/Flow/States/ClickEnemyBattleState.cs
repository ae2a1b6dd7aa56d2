using System.Collections;

namespace Kelto.BattleScene;

/// <summary>
/// The player selects a target. In drag control, a press selects it, and the same drag can go on to the landing position. In tap control, the release selects
/// it.
/// </summary>
public sealed class ClickEnemyBattleState() : IBattleState("選擇攻擊目標")
{
    /// <summary>Maximum movement of a touch that selects a target, in pixels. A touch that moves farther turns the camera instead.</summary>
    const float MostDrag = 24;

    Character? touched;
    Vector2 touchedAt;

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

    bool TryChoose()
    {
        var drags = GameManager.GetInstance()!.UserConfig!.isDragControl;
        if (Input.WasPressed(Key.MouseLeft))
        {
            Touch(TutorialControlManager.Instance is { ShowManager.m_isOn: true } ? null : Battle.FindTapped(Battle.Aim));
            // Close the information panel if the player taps beside it.
            if (touched is null && Hits.First(Input.Pointer) is null) Core.GetUI<BattleInfoUI>()!.HideCanvas();
        }
        else if (Vector2.Distance(Input.Pointer, touchedAt) > MostDrag) Touch(null);
        if (touched is not { } target || !drags && Fight.nowActionCharacter is { IsUseUlt: false } && Input.IsDown(Key.MouseLeft)) return false;
        Battle.AddToClickTargets(target);
        Eyes.StartClickOnEnemyMovement();
        if (drags) Core.GetUI<ManualControlUI>()!.Hide(false);
        return true;
    }

    /// <summary>Marks the touched unit at once, before it is selected.</summary>
    void Touch(Character? unit)
    {
        if (touched != unit) touched?.Appearance.SetCharacterRangeVisible(false);
        (touched, touchedAt) = (unit, Input.Pointer);
        touched?.Appearance.SetCharacterRangeVisible(true);
    }

    static void ShowReachable(bool isShown)
    {
        var outline = Battle.battleOutline;
        outline.RemoveTargetByType(BattleOutLineType.ClickTarget);
        outline.ChangeColorByFaction(Battle.Aim);
        foreach (var unit in Fight.Characters.GetAllCharacter())
            if (isShown && Battle.CanAimAt(unit, Battle.Aim)) outline.AddTarget(unit.Appearance.SceneObject, BattleOutLineType.ClickTarget);
    }
}
