using Kelto.BattleScene;

namespace Kelto.Networking;

public sealed partial class StageNetwork
{
    /// <summary>Reports how a battle went. What the action gets beside the reply is to run when the player has seen it.</summary>
    public Task<BattleFinishedRes?> BattleFinished(bool victory, int[] i_hpArray, byte[] i_unyounArray, byte[] deadStates, Action<BattleFinishedRes, Action?>? action = null)
    {
        var statistics = Core.GetSystem<BattleStatisticsSystem>();
        var report = new BattleFinishedReq
        {
            Victory = victory,
            Hps = i_hpArray,
            Unyongs = i_unyounArray,
            DeadStates = deadStates,
            MVPID = Core.GetSystem<CharacterSystem>()?.SabrelDictionary.Values.MaxBy(unit => unit.Attr.TotalDamage)?.SBID ?? 0,
            TeamPower = Tools.GetTeamCombatValue(userNetwork.TeamNetwork.CurrentTeam),
            FormationCount3 = statistics?.FormationCount3 ?? 0,
            FormationCount4 = statistics?.FormationCount4 ?? 0,
            FormationCount5 = statistics?.FormationCount5 ?? 0,
            AcupointCount = statistics?.AcupointCount ?? 0,
            CheerUpSkillDict = statistics?.CheerUpSkillDict ?? [],
        };
        return Ask<BattleFinishedRes>("stage/battlefinished", report, reply =>
        {
            if (reply.Victory) Win(reply);
            else (userNetwork.Player.ExploreUnyongs, userNetwork.Player.IsStageCheerUpSkillUsed, userNetwork.Player.NowStageID) = (null, null, 0);
            UpdateStageDict(reply.StageList);
            userNetwork.IllustrationNetwork.CheckUnlockPlot();
            action?.Invoke(reply, Lesson(reply.Victory));
        });
    }

    /// <summary>What goes on in the tutorial once the player has seen how the battle went.</summary>
    static Action? Lesson(bool victory)
    {
        if (TutorialControlManager.Instance?.ActionControl is not { m_onBattleFinish: { } goOn } lessons) return null;
        return () =>
        {
            goOn(victory);
            lessons.m_onBattleFinish = null;
        };
    }
}
