using Kelto.AssetMenu;

namespace Referee;

/// <summary>Plays a stage several times with the same team and collects the results.</summary>
sealed class StageSimulation(StagePreset stage, Sabrel[] team, Action<Fight> choose)
{
    const int MaxTurns = 1000;

    int ownActions;

    /// <summary>Errors and endless battles, each with the first random seed that causes it.</summary>
    public Dictionary<string, int> Errors { get; } = [];

    public static void Wait(Task task)
    {
        while (!task.IsCompleted) Loop.Step(1 / 30f);
        task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Plays the stage several times. Returns the victories in percent, the average number of player actions per battle, and the average health that remains
    /// after a victory, in percent.
    /// </summary>
    public (int Won, int Actions, int HealthLeft) Run(int times)
    {
        var (won, actions, health) = (0, 0, 0f);
        for (var seed = 0; seed < times; seed++)
        {
            var fight = new Fight(seed);
            ownActions = 0;
            Log.Written += AddError;
            try
            {
                Wait(Play(fight));
                if (!fight.IsGameOver) throw new TimeoutException($"The battle did not end after {MaxTurns} turns.");
            }
            catch (Exception exception)
            {
                var line = exception.StackTrace?.Split('\n').FirstOrDefault(static line => line.Contains(nameof(Kelto)))?.Trim();
                Errors.TryAdd($"{exception.Message} {line}", seed);
                continue;
            }
            finally
            {
                Log.Written -= AddError;
            }
            actions += ownActions;
            if (!fight.IsVictory) continue;
            won++;
            health += fight.Characters.SabrelBattleList.Average(static unit => unit.HpProportion);

            // The battle only logs an error in a passive skill and continues. So collect the errors from the log.
            void AddError(LogLevel level, string text)
            {
                if (level == LogLevel.Error) Errors.TryAdd(text.Split('\n')[0], seed);
            }
        }
        return (100 * won / times, actions / times, (int)MathF.Round(100 * health / Math.Max(1, won)));
    }

    async Task Play(Fight fight)
    {
        foreach (var (wave, id) in stage.BattlefieldID.Index())
        {
            var row = BattlefieldPreset.Instance.DictID[id];
            var arena = (await AddressableTools.LoadAssetAsync<CompletedBSAssetMenu>(row.prefabPath + ".asset"))!;
            using var terrain = new Obstacles(fight, arena);
            fight.Radius = arena.baseAssetMenu.battleFieldRadius;
            if (wave == 0) await fight.Characters.CreateAllSabrels(team, [], arena.Sabrels, findAccessories: unit => UserNetwork.GetInstance()?.AccessoryNetwork.FindEquipped(unit) ?? []);
            else fight.Characters.ReleaseEnemies();
            await fight.Characters.CreateAllEnemy(row, arena.Enemys);
            if (wave > 0) fight.PrepareNextWave(arena.Sabrels);
            fight.Open();
            await fight.Play(Choose, MaxTurns);
            if (!fight.IsVictory) return;
        }
    }

    void Choose(Fight fight)
    {
        if (fight.nowActionCharacter!.Faction == Faction.Sabrel) ownActions++;
        choose(fight);
    }

    /// <summary>The obstacles of an arena, on which units can stand. The visible scenery is left out, because it does not affect the battle.</summary>
    sealed class Obstacles : IDisposable
    {
        readonly Fight fight;
        readonly List<SceneObject> obstacles = [];

        public Obstacles(Fight fight, CompletedBSAssetMenu arena)
        {
            this.fight = fight;
            foreach (var entry in arena.HDObjects)
            {
                var obstacle = entry.hdoAssetMenu.CreateGOInstance();
                entry.Place(obstacle);
                fight.Terrain.AddBattleCollider(obstacle.Get<BattleCollider>()!);
                obstacles.Add(obstacle);
            }
        }

        public void Dispose()
        {
            fight.Terrain.Release();
            obstacles.ForEach(static obstacle => obstacle.DestroyNow());
        }
    }
}
