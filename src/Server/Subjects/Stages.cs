/*
 * Starts battles, settles the results that the client reports, and repeats won stages without a
 * battle. Start stores the stage and the team in BattleStage and BattleTeam. Finish reads both,
 * clears BattleStage and continues with FinishWonBattle or FinishLostBattle. A victory updates the
 * achievements, gives the rewards and writes the team log. Sweep depends on that log: its lowest
 * winning power is the requirement, and its fatigue is the cost of each run.
 */
namespace Server;

/// <summary>Answers requests about stages. The client runs the battles and reports their results.</summary>
static class Stages
{
    public static void Register(Operations all) => all
        .Add<StageBattleStartReq>("Stage/BattleStart", Start)
        .Add<BattleFinishedReq>("stage/battlefinished", Finish)
        .Add<QuickBattleStartReq>("stage/QuickBattle", Sweep)
        .Add<StageTeamLogReadReq>("Stage/StageTeamLogRead", ReadLog)
        .Add<PVPBattleMapReq>("stage/pvpmapdata", (_, _) => null)
        .Add<PVPCharacterReq>("stage/pvpcharacter", (_, _) => null);

    static StageBattleStartRes Start(Account account, StageBattleStartReq request)
    {
        account.OpenStage(request.StageID);
        var fighters = GetReadyTeam(account, request.TeamID).ConvertAll(static unit => unit.ID);
        // Keeps the position of each fighter and puts 0 where a member stays behind. For members
        // 11, 12 and 13 with 12 badly wounded, the result is 11, 0, 13. Finish matches the
        // client's lists to these positions.
        account.BattleTeam = Array.ConvertAll(account.Team(request.TeamID).GetMembers(), id => fighters.Contains(id) ? id : 0);
        account.BattleStage = request.StageID;
        account.Player.NowStageID = request.StageID;
        return new StageBattleStartRes();
    }

    static BattleFinishedRes Finish(Account account, BattleFinishedReq request)
    {
        // BattleStage is 0 when no battle is running, for example when the client reports the same
        // battle again. The reply can then only come from TakeLostResponse.
        if (account.BattleStage == 0) return account.TakeLostResponse<BattleFinishedRes>() ?? throw new Rejection(Stage_No_Data);
        var (stage, row) = (account.Stages[account.BattleStage], account.Row<StagePreset>(account.BattleStage));
        var team = account.Members(account.BattleTeam).ToList();
        // All states are checked before the first one is applied, because the cast below accepts
        // undefined numbers too.
        if (Array.Exists(request.DeadStates, state => !Enum.IsDefined((DeadState)state))) throw new Rejection(Parameter_Error);
        // Pairs places with states by position. Empty places and units that no longer exist are
        // not found in Units and are skipped. Injuries are recorded only after the spa tutorial.
        foreach (var (id, state) in account.BattleTeam.Zip(request.DeadStates))
            if (account.HasFinishedSpaTutorial && account.Units.TryGetValue(id, out var unit)) account.SetInjury(unit, (DeadState)state);
        // Ends the battle, so a second report takes the branch at the top and earns no second
        // reward.
        account.BattleStage = 0;
        account.CollectEnemies(row);

        var reply = request.Victory ? FinishWonBattle(account, request, stage, row, team) : FinishLostBattle(account);
        reply.DeadStates = request.DeadStates;
        reply.StageList = [stage];
        // The victory may have unlocked a cheer skill, which the response must contain.
        account.OpenStages();
        reply.CheerUpSkillList = account.Player.CheerUpSkillList;
        reply.NowStageID = account.Player.NowStageID;
        (reply.PlayerLevel, reply.PlayerExp) = (account.Player.Level, account.Player.Exp);
        reply.PlayerErrandSlotNumber = account.Player.ErrandSlotNumber;
        return reply;
    }

    static BattleFinishedRes FinishWonBattle(Account account, BattleFinishedReq request, Stage stage, StagePreset row, List<Sabrel> team)
    {
        // The player may have dismantled all units of the team during the battle.
        if (team.Count == 0) throw new Rejection(Empty_Team_To_Explore);
        // The fatigue of a stage is divided among the team.
        var fatigue = 2 * row.BaseFatigue / team.Count;
        // The division above rounds down. A BaseFatigue of 10 and 3 units give 20 / 3 = 6 for each
        // unit.
        UpdateAchievements(account, request, stage, row, team);
        // Calculate the combat power before the units level up. A sweep, which repeats a stage without a battle, requires the power with which the stage was
        // cleared.
        var power = account.CombatValue(team);
        var drops = account.GiveVictoryRewards(stage, row, team, fatigue);
        // The best unit gets only the difference between the two values: with 8 for the MVP and 5
        // for a win, 3 are added. An MVPID outside the team has no effect.
        if (team.Find(unit => unit.ID == request.MVPID) is { } mvp)
        {
            var favorability = account.Row<FavorabilityPreset>(1);
            account.AddAffection(mvp, favorability.battleWinMVPValue - favorability.battleWinValue);
        }
        // Logs the fatigue that the team really took, after rounding: 6 for each of 3 units is 18,
        // not 20.
        Log(account, row, team, power, fatigue * team.Count);
        account.Count(QuestCompleteType.Battle_Formation3Count, LimitFormations(request.FormationCount3));
        account.Count(QuestCompleteType.Battle_Formation4Count, LimitFormations(request.FormationCount4));
        account.Count(QuestCompleteType.Battle_Formation5Count, LimitFormations(request.FormationCount5));
        return new BattleFinishedRes
        {
            Victory = true, DropsList = drops, BattleFatigue = fatigue * team.Count, IsStageCheerUpSkillUsed = [false, false],
        };
    }

    static BattleFinishedRes FinishLostBattle(Account account)
    {
        account.Player.NowStageID = 0;
        account.Count(QuestCompleteType.Battle_LoseCount);
        return new BattleFinishedRes();
    }

    /// <summary>Limits the number of formations that the client reports for one battle, because more than 20 are not plausible.</summary>
    static int LimitFormations(int formations) => Math.Clamp(formations, 0, 20);

    /// <summary>Updates the achievements of a stage. An achievement that the player has reached once stays reached.</summary>
    static void UpdateAchievements(Account account, BattleFinishedReq request, Stage stage, StagePreset row, List<Sabrel> team)
    {
        // Counts occupied places without health left. For the team 11, 0, 13 with health 50, 0, 0
        // the result is 1, because the empty place does not count.
        var defeated = account.BattleTeam.Zip(request.Hps).Count(slot => slot.First != 0 && slot.Second <= 0);
        var enemies = account.Enemies(row).ToList();
        // Goals name presets, weapon types and character types, which are in the preset row and
        // not in the player's unit.
        var units = team.ConvertAll(unit => account.Row<SabrelPreset>(unit.PresetID));
        foreach (var (index, id) in row.achievements.Index())
        {
            var goal = account.Row<StageAchievementPreset>(id);
            // Position in row.achievements and in stage.Achievements must match. In the goals with
            // lists, one unit or enemy is enough for each wanted entry, even if the list repeats
            // it, and an empty list is met. Types without a case count as reached.
            stage.Achievements[index] |= goal.achievementType switch
            {
                StageAchievementType.Deaths => defeated <= goal.deaths,
                StageAchievementType.BossKills => enemies.Count(enemy => enemy.Rank == EnemyLevelType.Boss) >= goal.bossKills,
                StageAchievementType.EnemyKills => enemies.Count >= goal.enemyKills,
                StageAchievementType.EnemyPresetID => goal.enemyPresetIDs.All(wanted => enemies.Exists(enemy => enemy.ID == wanted)),
                StageAchievementType.SBPresetID => goal.sbPresetIDs.All(wanted => units.Exists(unit => unit.ID == wanted)),
                StageAchievementType.WeaponType => goal.weaponTypes.All(wanted => units.Exists(unit => unit.weaponType == wanted)),
                StageAchievementType.CharacterType => goal.characterTypes.All(wanted => units.Exists(unit => unit.characterType == wanted)),
                _ => true,
            };
        }
    }

    /// <summary>
    /// Stores the team that has won. The best team of a stage is the one with the lowest combat power. A sweep, which repeats the stage without a battle,
    /// requires at least this power.
    /// </summary>
    static void Log(Account account, StagePreset row, List<Sabrel> team, long power, int fatigue)
    {
        // A new log starts with the highest possible power, so the first victory becomes the best
        // one.
        if (!account.TeamLogs.TryGetValue(row.ID, out var log))
            account.TeamLogs[row.ID] = log = new StageTeamLog
            {
                ID = account.NewID(), PlayerID = account.Player.ID, StageID = row.ID, BestPower = long.MaxValue,
            };
        // Zeros fill the places after the team, so a team of two gives two preset IDs followed by
        // zeros. This lets the next lines read five entries for a smaller team.
        var ids = team.Select(unit => unit.PresetID).Concat(new int[ConstData.SLOT_AMOUNT]).ToArray();
        (log.LastID1, log.LastID2, log.LastID3, log.LastID4, log.LastID5) = (ids[0], ids[1], ids[2], ids[3], ids[4]);
        (log.LastPower, log.LastFatigue, log.state) = (power, fatigue, false);
        // The last team is already stored at this point. A team with equal power replaces the best
        // one, so its fatigue applies to later sweeps.
        if (power > log.BestPower) return;
        (log.BestID1, log.BestID2, log.BestID3, log.BestID4, log.BestID5) = (ids[0], ids[1], ids[2], ids[3], ids[4]);
        (log.BestPower, log.BestFatigue) = (power, fatigue);
    }

    static QuickBattleStartRes Sweep(Account account, QuickBattleStartReq request)
    {
        if (request.QuickCount < 1) throw new Rejection(Stage_Error_Param);
        var (stage, row) = account.OpenStage(request.StageID, request.QuickCount);
        // Only a won battle writes a log, so a stage without one cannot be swept.
        var log = account.TeamLogs.GetValueOrDefault(request.StageID) ?? throw new Rejection(Stage_Quick_No_TeamLog);
        var team = GetReadyTeam(account, request.TeamIdx);
        if (account.CombatValue(team) < log.BestPower) throw new Rejection(Stage_Error_Param);
        account.PayItem(ConstData.SWEEP_TICKET_ITEM_ID, request.QuickCount);

        // Divides the logged total among the current team, which may differ in size from the
        // logged one: 18 is 6 each for three units and 9 each for two.
        var fatigue = log.BestFatigue / team.Count;
        var drops = new List<Spoil>();
        for (var run = 0; run < request.QuickCount; run++)
        {
            // GetReadyTeam has checked this for the first run only. Each run passes fatigue on, so
            // a unit can be exhausted before the next. The whole request is then rejected.
            if (team.Exists(static unit => unit.IsExhausted)) throw new Rejection(Stage_Fatigue_Not_Enough);
            drops.AddRange(account.GiveVictoryRewards(stage, row, team, fatigue));
        }
        account.Count(QuestCompleteType.Wipe_Complete, request.QuickCount);
        account.Player.NowStageID = request.StageID;
        return new QuickBattleStartRes { DropsList = drops, PlayerLevel = account.Player.Level, PlayerExp = account.Player.Exp };
    }

    /// <summary>Returns the members of a team who can fight. Badly wounded members stay at home, and the battle does not change them.</summary>
    static List<Sabrel> GetReadyTeam(Account account, int index)
    {
        var team = account.Team(index);
        if (team.InErrand != 0) throw new Rejection(Team_Is_Lock);
        // Fatigue changes with time, so it is updated before the checks for exhaustion below.
        var members = account.Members(team.GetMembers()).Select(account.UpdateFatigue).ToList();
        if (members.Count == 0) throw new Rejection(Empty_Team_To_Explore);
        // This looks at all members, so an exhausted unit blocks the team even if it is too
        // wounded to fight.
        if (members.Exists(static unit => unit.IsExhausted)) throw new Rejection(Stage_Fatigue_Not_Enough);
        var fighters = members.FindAll(static unit => !unit.IsTooWounded);
        return fighters.Count > 0 ? fighters : throw new Rejection(Has_Dead_Sabrel);
    }

    static StageTeamLogReadRes ReadLog(Account account, StageTeamLogReadReq request)
    {
        var log = account.TeamLogs.GetValueOrDefault(request.StageID) ?? throw new Rejection(Stage_No_Data);
        // Marks the log as read. The next victory on the stage sets it back to false.
        log.state = true;
        return new StageTeamLogReadRes();
    }
}
