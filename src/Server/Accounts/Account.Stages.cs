namespace Server;

// Decides which stages the player can enter, and gives the rewards of a victory.
public sealed partial class Account
{
    const int AchievementsPerStage = 3;

    /// <summary>ID of the last stage of the tutorial's first chapter.</summary>
    const int TutorialStage = 104;

    internal bool IsCleared(int stage) => Stages.GetValueOrDefault(stage)?.State == true;

    /// <summary>Adds the stages whose previous stages are cleared. The client shows only these.</summary>
    internal void OpenStages()
    {
        foreach (var row in Tables.All<StagePreset>())
            if (row.type != StageType.Unopened && !Stages.ContainsKey(row.ID) && row.conditionID.All(id => id == 0 || IsCleared(id)))
                Stages[row.ID] = new Stage { PresetID = row.ID, Achievements = new bool[AchievementsPerStage] };
        if (IsCleared(TutorialStage)) FinishTutorial(TutorialFlag.Stage104);

        var cleared = Stages.Values.Count(stage => stage.State);
        Player.CheerUpSkillList = [.. Tables.All<CheerUpSkillPreset>()
            .Where(row => row.unLockLevel <= Player.Level && row.unLockStage <= cleared).Select(row => (short)row.ID)];
    }

    /// <summary>Returns a stage and its row. Rejects the request if the player cannot fight there now.</summary>
    internal (Stage Stage, StagePreset Row) OpenStage(int id, int passes = 1)
    {
        var row = Row<StagePreset>(id, Stage_Error_Param);
        if (row.type == StageType.Story) throw new Rejection(Stage_Error_Param);
        if (!Stages.TryGetValue(id, out var stage) || !IsInTime(row) || PassesLeft(row) < passes) throw new Rejection(Stage_Not_Open);
        return (stage, row);
    }

    bool IsInTime(StagePreset row) => row.type switch
    {
        StageType.Daily => row.dayOfWeek.Contains((int)Today.DayOfWeek),
        StageType.LimitedTime => TimeWindow.IsOpen(row.openTime, row.closeTime, Now),
        _ => true,
    };

    /// <summary>Returns how often the player can still clear a stage until its limit is reset. Monthly cards raise the limit of some stages.</summary>
    int PassesLeft(StagePreset row)
    {
        var extra = Subscriptions.Values.Where(card => card.ExpireTime > Now)
            .Count(card => Row<SubscriptionPreset>(card.SubscriptionID).GetExtraPass().Contains($"{row.ID}"));
        var ofMap = Tables.All<StagePreset>().Where(other => other.mapID == row.mapID)
            .Sum(other => Stages.GetValueOrDefault(other.ID)?.PassTimes ?? 0);
        var mapLimit = Tables.Find<MapPreset>(row.mapID)?.passTimeLimited ?? 0;
        return Math.Min(Left(row.passTimeLimited, Stages[row.ID].PassTimes), Left(mapLimit, ofMap));

        int Left(int limit, int passed) => limit < 1 ? int.MaxValue : limit + extra - passed;
    }

    /// <summary>Gives all rewards of one victory, and returns the dropped items.</summary>
    internal List<Spoil> GiveVictoryRewards(Stage stage, StagePreset row, List<Sabrel> team, int fatigue)
    {
        stage.State = true;
        if (stage.PassTimes < byte.MaxValue) stage.PassTimes++;
        foreach (var unit in team)
        {
            AddFatigue(unit, fatigue);
            GiveExp(unit, row.SBExp);
            AddAffection(unit, Row<FavorabilityPreset>(1).battleWinValue);
        }
        GivePlayerExp(row.exp);
        var drops = DrawItems(row, team);
        Give(drops);
        UpdateSharedStories(team);

        var enemies = Enemies(row).ToList();
        Count(QuestCompleteType.Stage_Count);
        Count(QuestCompleteType.Battle_VictoryCount);
        Count(QuestCompleteType.Battle_EnemyKillCount, enemies.Count);
        foreach (var level in enemies.GroupBy(enemy => Parser.ToEnum(enemy.enemyLevel, EnemyLevelType.Mob)))
            Count(QuestCompleteType.Battle_EnemyLevelKillCount, level.Count(), (int)level.Key);
        return drops;
    }

    internal IEnumerable<EnemyPreset> Enemies(StagePreset row)
        => row.BattlefieldID.SelectMany(id => Row<BattlefieldPreset>(id).enemyPresetID).Where(id => id != 0)
            .Select(id => Row<EnemyPreset>(id));

    internal void CollectEnemies(StagePreset row)
    {
        foreach (var enemy in Enemies(row)) AddToCollection(Collection.EnemyMet, enemy.ID);
    }

    /// <summary>Returns the dropped items of a stage. Some units in the team increase their quantity.</summary>
    List<Spoil> DrawItems(StagePreset row, List<Sabrel> team)
    {
        var bonus = row.DropsBonusID.Split(',', StringSplitOptions.RemoveEmptyEntries).Select(id => Row<DropsBonusPreset>(Parser.ToInt(id)))
            .Where(bonusRow => team.Exists(unit => unit.PresetID == bonusRow.BonusCharacterID)).Sum(bonusRow => bonusRow.BonusRate);
        return DrawItems(row.DropsID, 1 + bonus / 100);
    }

    /// <summary>Returns the random items of a drop table: at most one for each field, which is a group of rows.</summary>
    internal List<Spoil> DrawItems(int table, float factor = 1)
    {
        var drops = new List<Spoil>();
        foreach (var field in Tables.All<DropsPreset>().Where(row => row.dropsTableID == table).GroupBy(row => row.dropsFieldID))
        {
            if (Dice.Pick(field, row => row.probability) is not { } found) continue;
            var quantity = found.quantity[0] + (int)Dice.Below(found.quantity[^1] + 1 - found.quantity[0]);
            drops.Add(new Spoil(found.dropsType, found.itemID, (int)MathF.Round(quantity * factor)));
        }
        return drops;
    }
}
