namespace Kelto.BattleScene;

// Selects the instruction that the player sees in each state of the battle.
public sealed partial class FunctionUI
{
    partial void ShowTip()
    {
        var battle = BattleManager.GetInstance();
        var state = battle is { IsComputerTurn: false } ? battle.currentState : null;
        var tip = Core.GetUI<ActionLineUI>() is { IsDragging: true } ? "Pull" : state switch
        {
            // Show no instruction while the information panel is open, because the panel would cover a part of it.
            _ when Core.GetUI<BattleInfoUI>() is { IsVisible: true } => "",
            // Show no instruction while the tutorial's text is visible, because this text would cover most of it.
            _ when TutorialControlManager.Instance is { ShowManager.m_isOn: true } => "",
            ClickEnemyBattleState when !battle!.HasValidTarget => "Nobody",
            ClickEnemyBattleState => battle.TargetSide is FactionLimitation.Friend or FactionLimitation.Self ? "Friend" : "Target",
            ClickFallAreaBattleState { HasFreePosition: false } => "NoRoom",
            ClickFallAreaBattleState { IsOutside: true } => "Outside",
            ClickFallAreaBattleState { IsBlocked: true } => "Taken",
            ClickFallAreaBattleState { CanAttackFurther: true } => "Further",
            ClickFallAreaBattleState => "Landing",
            ClickUltimataSkillState or UltimateSkillCheckState => "Ultimate",
            _ => "",
        };
        // Show no instruction if the tutorial banner already says the same.
        if (TutorialBanner is not null && tip is "Target" or "Friend" or "Landing" or "Further") tip = "";
        if (tip == "Ultimate") ultimateTip.Value = DescribeUltimate(battle!);
        foreach (var text in tips.Children) text.Object.ActiveSelf = text.Object.Name == tip;
        SetActiveUltimateCancelText(state is ClickUltimataSkillState);
        // Show the instruction lower on the screen if the tutorial banner or a boss's health bar is at the upper edge.
        tips.AnchoredPosition = new Vector2(0, TutorialBanner is not null || Core.GetUI<BossUI>() is { IsVisible: true } ? LowerTipPosition : UpperTipPosition);
    }
}
