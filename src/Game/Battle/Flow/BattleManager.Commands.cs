using Kelto.BattleScene;
using static Kelto.BattleScene.BattleInfoUI;

namespace Kelto;

// Actions of the player's buttons.
public sealed partial class BattleManager
{
    /// <summary>
    /// Function that opens the dialog "leave the battle?" again; null before the player has opened the dialog. <see cref="CloseGiveUpDialog"/> compares it with
    /// that of the visible dialog, so that it closes no other dialog.
    /// </summary>
    Action? giveUpDialog;

    /// <summary>Turns automatic fighting on or off for the player's units. The change takes effect when the next target is selected.</summary>
    public void ToggleAutoBattle()
    {
        GameManager.GetInstance()!.AutoBattle = SBAI = !SBAI;
        Core.GetUI<FunctionUI>()!.SetAutoButtonSprite(SBAI);
        Core.GetSystem<ActionLineSystem>()!.OnToggleSbAi();
    }

    /// <summary>Skips the turn of the current unit, which raises its morale.</summary>
    public void OnClickStandBy()
    {
        if (currentState is not (ClickEnemyBattleState or ClickFallAreaBattleState) || IsComputerTurn) return;
        if (Core.GetSystem<PVPSystem>() is { } match)
        {
            if (!match.isReady) return;
            Fight.clickTargets.Clear();
            ChangeState(Confirm());
            return;
        }
        Fight.Standby();
        RoundOver();
    }

    void BindButtons()
    {
        var (commands, line) = (Core.GetUI<FunctionUI>()!, Core.GetSystem<ActionLineSystem>()!);
        commands.SetAutoButton(ToggleAutoBattle);
        commands.SetOptionButtonListener(Core.GetUI<OptionUI>()!.Open);
        commands.SetUltSkillButtonListener(() => line.OnActivatingUltimateSKill());
        commands.SetStandByButtionListioner(OnClickStandBy);
        Core.GetSystem<AISystem>()!.SetAutoUlt(AiStrategyUI.UsesUltimates);

        var (portraits, info, camera) = (Core.GetUI<ActionLineUI>()!, Core.GetUI<BattleInfoUI>()!, Core.GetSystem<BattleCameraSystem>()!);
        portraits.SetNowActionUiInfoButton(() => Tell(Actor, BattleInfoUIPlacement.NowCharacter, BattleInfoPageMode.Information));
        portraits.SetNowActionUiBuffButton(() => Tell(Actor, BattleInfoUIPlacement.NowCharacter, BattleInfoPageMode.Buff));
        portraits.SetTargetActionUiInfoButton(() => Tell(portraits.TargetActionUI.NowCharacter, BattleInfoUIPlacement.TargetCharacter, BattleInfoPageMode.Information));
        portraits.SetTargetActionUiBuffButton(() => Tell(portraits.TargetActionUI.NowCharacter, BattleInfoUIPlacement.TargetCharacter, BattleInfoPageMode.Buff));
        info.OnClose = () =>
        {
            if (IsChoosing && !IsComputerTurn) camera.StartClickEnemyStateInitMovement();
        };

        // Opens the information panel about a unit. While the player selects a target, the camera shows this unit beside the panel.
        void Tell(Character? unit, BattleInfoUIPlacement placement, BattleInfoPageMode mode)
        {
            info.OpenBattleInfoUI(unit, placement, mode);
            if (IsChoosing && !IsComputerTurn && unit is not null) camera.SetFollowedCharacter(unit, placement == BattleInfoUIPlacement.NowCharacter ? -1 : 1);
        }
    }

    public partial void AskToGiveUp()
    {
        Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.ExitBattle), Tools.GetSystemText(SystemText.ExitBattleDescription), GiveUp);
        giveUpDialog = Dialogs.dialogUI.Reopen;
    }

    /// <summary>Closes the dialog "leave the battle?", because the battle has ended before the player answered.</summary>
    public void CloseGiveUpDialog()
    {
        if (giveUpDialog is not null && SystemUI.GetInstance()?.dialogUI is { } dialog && dialog.Reopen == giveUpDialog) dialog.Close();
    }

    public void GiveUp() => End(new GameOverBattleState(isGivenUp: true), isVictory: false);

    /// <summary>Ends the battle, whatever happens in it at the moment. Does nothing if the battle has already ended.</summary>
    /// <param name="end">The state that shows the end.</param>
    public void End(GameOverBattleState end, bool isVictory)
    {
        if (currentState is GameOverBattleState) return;
        IsVictory = isVictory;
        ChangeState(end);
    }

    public partial void ConfirmAttack() => ChangeState(Confirm());
}
