namespace Kelto.BattleScene;

public sealed partial class FunctionUI
{
    CheerUpButtons cheers = null!;

    /// <summary>
    /// Shows the buttons for cheers, with which the team can support a unit. Battles do not call this method yet, because it is not defined what a cheer does.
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

    /// <summary>Changes the state of one button for a cheer. Does nothing if there is no button with this index.</summary>
    public void SetCheerUpBtn(int cheerUpBtnIndex, CheerUpBtnState changeState) => cheers.SetCheerUpBtn(cheerUpBtnIndex, changeState);
}
