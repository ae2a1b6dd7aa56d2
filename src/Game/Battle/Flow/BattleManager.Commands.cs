using Kelto.BattleScene;

namespace Kelto;

// What the player's buttons do.
public sealed partial class BattleManager
{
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
        if (currentState is not ClickEnemyBattleState || IsLedByComputer) return;
        Fight.Standby();
        RoundOver();
    }

    void BindButtons()
    {
        var (commands, line) = (Core.GetUI<FunctionUI>()!, Core.GetSystem<ActionLineSystem>()!);
        commands.SetAutoButton(ToggleAutoBattle);
        commands.SetOptionButtonListener(AskToGiveUp);
        commands.SetUltSkillButtonListener(line.OnActivatingUltimateSKill);
        commands.SetStandByButtionListioner(OnClickStandBy);
    }

    /// <summary>Asks whether the player wants to leave. That counts as a defeat.</summary>
    public void AskToGiveUp()
        => SystemUI.GetInstance()!.OpenDialog2Button(Tools.GetSystemText(SystemText.ExitBattle), Tools.GetSystemText(SystemText.ExitBattleDescription),
            new PublicButton.ButtonEntry { buttonState = PublicButton.ButtonState.Highlight, onClick = GiveUp }, new PublicButton.ButtonEntry());

    /// <summary>Ends the battle, wherever it stands. It cannot have two ends.</summary>
    public void GiveUp()
    {
        if (currentState is GameOverBattleState) return;
        IsVictory = false;
        ChangeState(new GameOverBattleState(isGivenUp: true));
    }
}
