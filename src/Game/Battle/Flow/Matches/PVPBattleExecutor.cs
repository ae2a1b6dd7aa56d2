using Kelto.BattleScene;

namespace Kelto.Networking;

/// <summary>Sends the player's actions in a match to the server, and receives the results of all actions.</summary>
public sealed class PVPBattleExecutor(UserNetwork hub) : BaseExecutor(hub)
{
    static PVPSystem? Match => Core.GetSystem<PVPSystem>();

    /// <summary>
    /// Results that the battle has not applied yet, in order. The other player may be faster, so they can arrive while an earlier action is still shown,
    /// or before the battle is loaded. <see cref="PVPSystem.Update"/> applies them.
    /// </summary>
    public Queue<Action<PVPSystem>> Results { get; } = [];

    public void CheckAttackFallData(int battleID, int[] targets, Vector3 fallPosition, PVPTeamIndex team)
        => webSocketManager.SendCommand(SBCommand.CheckAttackFallData,
            new PVPClickFallMessage { nowCharacterBattleID = battleID, clickEnemyBattleID = targets, fallPosition = fallPosition, team = team });

    public void CheckReserveUltimateSkill(int battleID, PVPTeamIndex team)
        => webSocketManager.SendCommand(SBCommand.CheckReserveUltimateSkill, new PVPUltimateSkillRequest { battleID = battleID, team = team });

    public void CheckUseUltimateSkill(int battleID, PVPTeamIndex team)
        => webSocketManager.SendCommand(SBCommand.CheckUseUltimateSkill, new PVPUltimateSkillRequest { battleID = battleID, team = team });

    public void CheckPassStandby(int battleID, PVPTeamIndex team)
        => webSocketManager.SendCommand(SBCommand.CheckPassStandby, new PVPPassStandbyRequest { battleID = battleID, team = team });

    /// <summary>Reports that this client has shown the previous action and is ready for the next one.</summary>
    public void CheckPlayerIsReady(PVPTeamIndex team)
        => webSocketManager.SendCommand(SBCommand.CheckPlayerIsReady, new PVPPlayerIsReady { team = team, isReady = true });

    public void CheckGMCommand(PVPGMCommand command, PVPTeamIndex team, params object[] args)
        => webSocketManager.SendCommand(SBCommand.GMCommandRequest, new PVPGMCommandMessage { command = (int)command, team = (int)team, args = args });

    public void CheckCheerUpSkill(int battleID, int cheerUpSkillID, int cheerUpSkillIndex, PVPTeamIndex team)
        => webSocketManager.SendCommand(SBCommand.CheckCheerUpSkill,
            new PVPCheerUpSkillMessage { battleID = battleID, cheerUpSkillID = cheerUpSkillID, cheerUpSkillIndex = cheerUpSkillIndex, team = team });

    public void SendLoadingProgress(float progress, PVPTeamIndex team)
        => webSocketManager.SendCommand(SBCommand.LoadingProgress, new LoadingProgress { progress = progress, team = team });

    /// <summary>Prepares a match with the data from the server. The player always fights with the first of the saved teams.</summary>
    [ExecuteCommand(SBCommand.BattleStart)]
    public void BattleStart(PVPBattleStartMessage message)
    {
        Results.Clear();
        var team = userNetwork.TeamNetwork.teamList[0];
        var match = GameManager.GetInstance()!.pvpBattleData;
        match.BattleMapName = message.battleMapName;
        match.randomQueue = new(message.randomInfoArray);
        match.SetPVPTeamData(message.teamIndex, team.GetMembers(), team.CheerUpSkillIDs, message.enemySabrelList, message.enemyCheerUpSkillIDs, message.enemySBsAccessories);
    }

    [ExecuteCommand(SBCommand.UpdateClickFallData)]
    public void UpdataClickFallData(PVPAttackFallDataMessage message) => Results.Enqueue(match => match.AttackFall(message));

    [ExecuteCommand(SBCommand.ReserveUltimateSkill)]
    public void ReserveUltimateSkillResponse(PVPUltimateSkillResponse message) => Results.Enqueue(match => match.ReserveUltimateSkill(message));

    [ExecuteCommand(SBCommand.PassStandby)]
    public void PassStandby(PVPPassStandbyResponse message) => Results.Enqueue(match => match.PassStandby(message));

    [ExecuteCommand(SBCommand.UseUltimateSkill)]
    public void UseUltimateSkillResponse(PVPUltimateSkillResponse message) => Results.Enqueue(match => match.UseUltimateSkill(message));

    [ExecuteCommand(SBCommand.EveryoneIsReady)]
    public void EverythingIsReady(PVPEveryoneIsReady message)
    {
        if (Match is { } match) match.isReady = message.isReady;
    }

    [ExecuteCommand(SBCommand.CheerUpSkillResponse)]
    public void CheerUpSkillResponse(PVPCheerUpSkillMessage message) => Results.Enqueue(match => match.ExecuteCheerUpSkill(message));

    [ExecuteCommand(SBCommand.GMCommandResponse)]
    public void GMCommandResponse(PVPGMCommandMessage message) => Match?.ExecuteGMCommand(message);
}
