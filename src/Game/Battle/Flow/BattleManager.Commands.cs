using Kelto.BattleScene;
using static Kelto.BattleScene.BattleInfoUI;

namespace Kelto;

// What the player's buttons do.
public sealed partial class BattleManager
{
    /// <summary>Opens the question anew whether the player wants to leave; by this one knows whether it is still open.</summary>
    Action? question;

    bool IsChoosing => currentState is ClickEnemyBattleState && !IsLedByComputer;

    /// <summary>Lets the player's units fight by themselves, or no longer. It holds from the next moment at which somebody chooses.</summary>
    public void ToggleAutoBattle()
    {
        GameManager.GetInstance()!.AutoBattle = SBAI = !SBAI;
        Core.GetUI<FunctionUI>()!.SetAutoButtonSprite(SBAI);
        Core.GetSystem<ActionLineSystem>()!.OnToggleSbAi();
    }

    /// <summary>Lets the turn pass. Whoever does that takes heart.</summary>
    public void OnClickStandBy()
    {
        if (currentState is not (ClickEnemyBattleState or ClickFallAreaBattleState) || IsLedByComputer) return;
        if (Core.GetSystem<PVPSystem>() is { } match)
        {
            if (match.isReady) match.CheckPassStandby(Actor!.BattleID);
            return;
        }
        Fight.Standby();
        RoundOver();
    }

    /// <summary>Changes whom a unit goes for by herself, in this battle and from now on.</summary>
    public void ChangeAiStrategy(Character unit, AiStrategy strategy)
    {
        unit.AiStrategy = strategy;
        var teams = User.TeamNetwork;
        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT; slot++)
            if (unit.SBID != 0 && teams.CurrentTeam[slot] == unit.SBID) teams.CurrentTeam.SetAiStrategy(slot, (int)strategy);
        teams.AddModifiedTeam(teams.CurrentTeamIndex);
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
            if (IsChoosing) camera.StartClickEnemyStateInitMovement();
        };

        // While the player is choosing, she also sees of whom she reads, beside the panel.
        void Tell(Character? unit, BattleInfoUIPlacement placement, BattleInfoPageMode mode)
        {
            info.OpenBattleInfoUI(unit, placement, mode);
            if (IsChoosing && unit is not null) camera.SetFollowedCharacter(unit, placement == BattleInfoUIPlacement.NowCharacter ? -1 : 1);
        }
    }

    /// <summary>Asks whether the player wants to leave. That counts as a defeat.</summary>
    public void AskToGiveUp()
    {
        Dialogs.OpenDialog2Button(Tools.GetSystemText(SystemText.ExitBattle), Tools.GetSystemText(SystemText.ExitBattleDescription), GiveUp);
        question = Dialogs.dialogUI.Reopen;
    }

    /// <summary>The battle has ended before the player has answered.</summary>
    public void DropQuestion()
    {
        if (question is not null && SystemUI.GetInstance()?.dialogUI is { } dialog && dialog.Reopen == question) dialog.Close();
    }

    public void GiveUp() => End(new GameOverBattleState(isGivenUp: true), isVictory: false);

    /// <summary>Ends the battle, wherever it stands. It cannot have two ends.</summary>
    public void End(GameOverBattleState end, bool isVictory)
    {
        if (currentState is GameOverBattleState) return;
        IsVictory = isVictory;
        ChangeState(end);
    }

    /// <summary>All is chosen.</summary>
    public void ConfirmAttack() => ChangeState(Confirm());
}
