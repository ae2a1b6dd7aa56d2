using Kelto.BattleScene;

namespace Kelto.Networking;

public sealed partial class StageNetwork
{
    const string ReportFault = "這場戰鬥的結果還沒有送到。\n請確認網路和磁碟空間，再送一次。\n現在離開遊戲，這場戰鬥可能就不算數了。";
    const string AlreadyReported = "剛才的結果其實已經送到了。\n重新進入遊戲，就能看到這場戰鬥的收穫。";

    /// <summary>Reports the result of a battle to the server. If the report fails, the player can send it again.</summary>
    /// <param name="action">
    /// Called with the response, and with the part of the tutorial that must run after the player has seen the result; null if there is none.
    /// </param>
    /// <returns>The response; null if the server has rejected the report.</returns>
    public async Task<BattleFinishedRes?> BattleFinished(bool victory, int[] i_hpArray, byte[] i_unyounArray, byte[] deadStates,
        Action<BattleFinishedRes, Action?>? action = null)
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
        var level = userNetwork.Player.Level;
        BattleFinishedRes? result = null;
        var (isLost, isForgotten, isRepeated) = (false, false, false);
        await SystemUI.RunWithRetry(async () =>
        {
            await Send(canLogInAgain: true);
            // The server no longer knows this login, for example after a restart. Log in again and repeat the report.
            if (isForgotten && await userNetwork.Login(handleError: IsLost)) await Send(canLogInAgain: false);
            return !isLost;
        }, ReportFault);
        return result;

        async Task Send(bool canLogInAgain)
        {
            (isLost, isForgotten) = (false, false);
            result = await Request<BattleFinishedRes>("stage/battlefinished", report, TakeOver, error =>
            {
                isForgotten = canLogInAgain && error == SBErrorCode.Unauthorized;
                return isForgotten || IsLost(error) || isRepeated && error == SBErrorCode.Stage_No_Data && ShowAlreadyReported();
            });
            isRepeated = true;
        }

        bool IsLost(SBErrorCode error) => isLost = error is SBErrorCode.NotConnected or SBErrorCode.Storage_Full or SBErrorCode.Storage_Closed;

        void TakeOver(BattleFinishedRes reply)
        {
            if (reply.Victory) Win(reply, level);
            else (userNetwork.Player.ExploreUnyongs, userNetwork.Player.IsStageCheerUpSkillUsed, userNetwork.Player.NowStageID) = (null, null, 0);
            UpdateStageDict(reply.StageList);
            userNetwork.IllustrationNetwork.CheckUnlockPlot(handleError: static _ => true);
            action?.Invoke(reply, GetTutorialStep(reply.Victory));
        }
    }

    /// <summary>
    /// Tells the player that the server had already received the report, although its response was lost. The player must log in again to load the rewards.
    /// </summary>
    /// <returns>Always true, which means that the error is handled.</returns>
    static bool ShowAlreadyReported()
    {
        SystemUI.GetInstance()?.OpenDialog1Button("提醒", AlreadyReported, static () => UserNetwork.Relogin());
        return true;
    }

    /// <summary>Returns the part of the tutorial that runs after the player has seen the result; null if there is none.</summary>
    static Action? GetTutorialStep(bool victory)
    {
        if (TutorialControlManager.Instance?.ActionControl is not { m_onBattleFinish: { } goOn } lessons) return null;
        return () =>
        {
            // Leave this battle first, because the tutorial may start the next battle at once.
            lessons.RemoveBattleCallbacks();
            goOn(victory);
        };
    }
}
