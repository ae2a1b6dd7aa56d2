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

    static StageBattleStartRes Start(Account own, StageBattleStartReq request)
    {
        own.OpenStage(request.StageID);
        ReadyTeam(own, request.TeamID);
        (own.BattleStage, own.BattleTeam) = (request.StageID, own.Team(request.TeamID).GetMembers());
        own.Player.NowStageID = request.StageID;
        return new StageBattleStartRes();
    }

    static BattleFinishedRes Finish(Account own, BattleFinishedReq request)
    {
        if (own.BattleStage == 0) return own.TakeLostResponse<BattleFinishedRes>() ?? throw new Rejection(Stage_No_Data);
        var (stage, row) = (own.Stages[own.BattleStage], own.Row<StagePreset>(own.BattleStage));
        var team = own.Members(own.BattleTeam).ToList();
        if (Array.Exists(request.DeadStates, state => !Enum.IsDefined((DeadState)state))) throw new Rejection(Parameter_Error);
        foreach (var (id, state) in own.BattleTeam.Zip(request.DeadStates))
            if (own.HasFinishedSpaTutorial && own.Units.TryGetValue(id, out var unit)) own.SetInjury(unit, (DeadState)state);
        own.BattleStage = 0;
        own.CollectEnemies(row);

        var reply = request.Victory ? Win(own, request, stage, row, team) : Lose(own);
        reply.DeadStates = request.DeadStates;
        reply.StageList = [stage];
        // The victory may have unlocked a cheer skill, which the response must contain.
        own.OpenStages();
        reply.CheerUpSkillList = own.Player.CheerUpSkillList;
        reply.NowStageID = own.Player.NowStageID;
        (reply.PlayerLevel, reply.PlayerExp) = (own.Player.Level, own.Player.Exp);
        reply.PlayerErrandSlotNumber = own.Player.ErrandSlotNumber;
        return reply;
    }

    static BattleFinishedRes Win(Account own, BattleFinishedReq request, Stage stage, StagePreset row, List<Sabrel> team)
    {
        // The player may have dismantled all units of the team during the battle.
        if (team.Count == 0) throw new Rejection(Empty_Team_To_Explore);
        // The fatigue of a stage is divided among the team.
        var fatigue = 2 * row.BaseFatigue / team.Count;
        UpdateAchievements(own, request, stage, row, team);
        // Calculate the combat power before the units level up. A sweep, which repeats a stage without a battle, requires the power with which the stage was
        // cleared.
        var power = own.CombatValue(team);
        var drops = own.GiveVictoryRewards(stage, row, team, fatigue);
        if (team.Find(unit => unit.ID == request.MVPID) is { } best)
        {
            var favorability = own.Row<FavorabilityPreset>(1);
            own.AddAffection(best, favorability.battleWinMVPValue - favorability.battleWinValue);
        }
        Log(own, row, team, power, fatigue * team.Count);
        own.Count(QuestCompleteType.Battle_Formation3Count, LimitFormations(request.FormationCount3));
        own.Count(QuestCompleteType.Battle_Formation4Count, LimitFormations(request.FormationCount4));
        own.Count(QuestCompleteType.Battle_Formation5Count, LimitFormations(request.FormationCount5));
        return new BattleFinishedRes
        {
            Victory = true, DropsList = drops, BattleFatigue = fatigue * team.Count, IsStageCheerUpSkillUsed = [false, false],
        };
    }

    static BattleFinishedRes Lose(Account own)
    {
        own.Player.NowStageID = 0;
        own.Count(QuestCompleteType.Battle_LoseCount);
        return new BattleFinishedRes();
    }

    /// <summary>Limits the number of formations that the client reports for one battle, because more than 20 are not plausible.</summary>
    static int LimitFormations(int formations) => Math.Clamp(formations, 0, 20);

    /// <summary>Updates the achievements of a stage. An achievement that the player has reached once stays reached.</summary>
    static void UpdateAchievements(Account own, BattleFinishedReq request, Stage stage, StagePreset row, List<Sabrel> team)
    {
        var fallen = own.BattleTeam.Zip(request.Hps).Count(slot => slot.First != 0 && slot.Second <= 0);
        var foes = own.Enemies(row).ToList();
        var units = team.ConvertAll(unit => own.Row<SabrelPreset>(unit.PresetID));
        foreach (var (place, id) in row.achievements.Index())
        {
            var goal = own.Row<StageAchievementPreset>(id);
            stage.Achievements[place] |= goal.achievementType switch
            {
                StageAchievementType.Deaths => fallen <= goal.deaths,
                StageAchievementType.BossKills => foes.Count(foe => foe.Rank == EnemyLevelType.Boss) >= goal.bossKills,
                StageAchievementType.EnemyKills => foes.Count >= goal.enemyKills,
                StageAchievementType.EnemyPresetID => goal.enemyPresetIDs.All(wanted => foes.Exists(foe => foe.ID == wanted)),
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
    static void Log(Account own, StagePreset row, List<Sabrel> team, long power, int fatigue)
    {
        if (!own.TeamLogs.TryGetValue(row.ID, out var log))
            own.TeamLogs[row.ID] = log = new StageTeamLog
            {
                ID = own.NewID(), PlayerID = own.Player.ID, StageID = row.ID, BestPower = long.MaxValue,
            };
        var ids = team.Select(unit => unit.PresetID).Concat(new int[ConstData.SLOT_AMOUNT]).ToArray();
        (log.LastID1, log.LastID2, log.LastID3, log.LastID4, log.LastID5) = (ids[0], ids[1], ids[2], ids[3], ids[4]);
        (log.LastPower, log.LastFatigue, log.state) = (power, fatigue, false);
        if (power > log.BestPower) return;
        (log.BestID1, log.BestID2, log.BestID3, log.BestID4, log.BestID5) = (ids[0], ids[1], ids[2], ids[3], ids[4]);
        (log.BestPower, log.BestFatigue) = (power, fatigue);
    }

    static QuickBattleStartRes Sweep(Account own, QuickBattleStartReq request)
    {
        if (request.QuickCount < 1) throw new Rejection(Stage_Error_Param);
        var (stage, row) = own.OpenStage(request.StageID, request.QuickCount);
        var log = own.TeamLogs.GetValueOrDefault(request.StageID) ?? throw new Rejection(Stage_Quick_No_TeamLog);
        var team = ReadyTeam(own, request.TeamIdx);
        if (own.CombatValue(team) < log.BestPower) throw new Rejection(Stage_Error_Param);
        own.PayItem(ConstData.SWEEP_TICKET_ITEM_ID, request.QuickCount);

        var fatigue = log.BestFatigue / team.Count;
        var drops = new List<Spoil>();
        for (var run = 0; run < request.QuickCount; run++)
        {
            if (team.Exists(static unit => unit.IsExhausted)) throw new Rejection(Stage_Fatigue_Not_Enough);
            drops.AddRange(own.GiveVictoryRewards(stage, row, team, fatigue));
        }
        own.Count(QuestCompleteType.Wipe_Complete, request.QuickCount);
        own.Player.NowStageID = request.StageID;
        return new QuickBattleStartRes { DropsList = drops, PlayerLevel = own.Player.Level, PlayerExp = own.Player.Exp };
    }

    static List<Sabrel> ReadyTeam(Account own, int index)
    {
        var team = own.Team(index);
        if (team.InErrand != 0) throw new Rejection(Team_Is_Lock);
        var members = own.Members(team.GetMembers()).Select(own.UpdateFatigue).ToList();
        if (members.Count == 0) throw new Rejection(Empty_Team_To_Explore);
        if (members.TrueForAll(unit => unit.DeadState == DeadState.Dying)) throw new Rejection(Has_Dead_Sabrel);
        return members.Exists(static unit => unit.IsExhausted) ? throw new Rejection(Stage_Fatigue_Not_Enough) : members;
    }

    static StageTeamLogReadRes ReadLog(Account own, StageTeamLogReadReq request)
    {
        var log = own.TeamLogs.GetValueOrDefault(request.StageID) ?? throw new Rejection(Stage_No_Data);
        log.state = true;
        return new StageTeamLogReadRes();
    }
}
