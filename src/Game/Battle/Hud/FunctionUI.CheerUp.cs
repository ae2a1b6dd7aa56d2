namespace Kelto.BattleScene;

public sealed partial class FunctionUI
{
    CheerUpButtons cheers = null!;

    /// <summary>
    /// Shows the buttons for cheers, with which the team can support a unit. Battles do not call this method, because the effect of a cheer is not defined yet.
    /// </summary>
    public void InitCheerUpSkill()
    {
        var (game, user) = (GameManager.GetInstance()!, UserNetwork.GetInstance()!);
        var used = game.EnterMode == BattleEnterMode.Online ? user.Player.IsStageCheerUpSkillUsed : null;
        cheers.InitCheerUpSkill(game.EnterMode switch
        {
            BattleEnterMode.OffLine => [1, 1],
            BattleEnterMode.PVP => game.pvpBattleData.BattleTeamFriend.CheerUpSkillIDs,
            _ => user.TeamNetwork.CurrentTeam.CheerUpSkillIDs,
        }, used ?? [false, false]);
    }

    /// <inheritdoc cref="CheerUpButtons.SetCheerUpBtn"/>
    public void SetCheerUpBtn(int cheerUpBtnIndex, CheerUpBtnState changeState) => cheers.SetCheerUpBtn(cheerUpBtnIndex, changeState);
}
