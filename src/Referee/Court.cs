/*
 * Simulates battles of one stage under computer control and prints the win rate, actions,
 * remaining health and time per turn. Judge plays one battle per seed, counting up from 0, and
 * Wait drives each asynchronous battle to its end. Play takes the same team through the waves of
 * the stage and hands Choose to the fight, which counts the team's actions before the AI acts. A
 * battle that throws or does not end is recorded as a fault with its seed, and the remaining seeds
 * still run.
 */
using System.Diagnostics;
using Kelto.AssetMenu;

namespace Referee;

/// <summary>Plays one stage again and again with the first team that a player has, as strong as the stage expects her to be.</summary>
sealed class Court(StagePreset stage, int[] members)
{
    const int MostTurns = 1000;

    readonly AISystem computer = new();
    readonly Stopwatch watch = new();
    int ownActions;
    readonly Sabrel[] team = MakeTeam(stage.DipPower, members);

    public static void Wait(Task task)
    {
        while (!task.IsCompleted) Loop.Step(1 / 30f);
        // Rethrows the task's own exception, not wrapped in an AggregateException, so that Judge
        // can report its message and stack trace.
        task.GetAwaiter().GetResult();
    }

    /// <summary>Prints how it went. False where a battle broke or did not end.</summary>
    public bool Judge(int times)
    {
        var (won, turns, actions, health, faults) = (0, 0, 0, 0f, new Dictionary<string, int>());
        for (var seed = 0; seed < times; seed++)
        {
            var fight = new Fight(seed);
            ownActions = 0;
            try
            {
                Wait(Play(fight));
                // The catch below takes this exception too, so a battle cut off at MostTurns is
                // listed as a fault and adds nothing to the totals.
                if (!fight.IsGameOver) throw new TimeoutException("never ends");
            }
            catch (Exception fault)
            {
                var place = fault.StackTrace?.Split('\n').FirstOrDefault(static line => line.Contains(nameof(Kelto)))?.Trim();
                // Equal faults share one entry, which keeps the first seed that caused them.
                faults.TryAdd($"{fault.Message} {place}", seed);
                continue;
            }
            turns += fight.Round;
            actions += ownActions;
            if (!fight.IsVictory) continue;
            won++;
            health += fight.Characters.SabrelBattleList.Average(static unit => unit.HpProportion);
        }
        // These are integer divisions by the number of all battles, faulty ones included: 2 wins
        // in 3 battles print as 66 %. So times must be at least 1.
        Console.Write($"{stage.name,-16} level {team[0].Level,3}  won {100 * won / times,3} %  actions {actions / times,3}  ");
        Console.WriteLine($"HP left {100 * health / Math.Max(1, won),3:0} %  {watch.Elapsed.TotalMilliseconds / Math.Max(1, turns),5:0.00} ms a turn");
        foreach (var (fault, seed) in faults) Console.WriteLine($"    seed {seed}: {fault}");
        return faults.Count == 0;
    }

    async Task Play(Fight fight)
    {
        foreach (var (wave, id) in stage.BattlefieldID.Index())
        {
            var row = BattlefieldPreset.Instance.DictID[id];
            var arena = (await AddressableTools.LoadAssetAsync<CompletedBSAssetMenu>(row.prefabPath + ".asset", ReleaseMode.Default))!;
            using var terrain = new Terrain(fight, arena);
            fight.Radius = arena.baseAssetMenu.battleFieldRadius;
            // The first wave creates the team. Later waves keep its units, replace the enemies,
            // and regroup once the new enemies exist.
            if (wave == 0) await fight.Characters.CreateAllSabrels(team, [], arena.Sabrels);
            else fight.Characters.ReleaseEnemies();
            await fight.Characters.CreateAllEnemy(row, arena.Enemys);
            if (wave > 0) fight.Regroup(arena.Sabrels);
            // The watch runs only during the battle itself, so loading the arena and creating
            // units do not count as time per turn.
            watch.Start();
            fight.Open();
            await fight.Play(Choose, MostTurns);
            watch.Stop();
            if (!fight.IsVictory) return;
        }
    }

    void Choose(Fight fight)
    {
        if (fight.nowActionCharacter!.Faction == Faction.Sabrel) ownActions++;
        computer.Choose(fight);
    }

    /// <summary>So many companions as the stage counts on, who join her one after the other, and then as strong as it wants them.</summary>
    static Sabrel[] MakeTeam(int power, int[] members)
    {
        int[] joining = [1, 4, 2, 3, 5];
        // Companions join at level 1 until their summed combat value reaches power. The level
        // rises only if all five together are still too weak, because Power reads the current
        // count and level at each check.
        var (count, level) = (1, 1);
        while (count < joining.Length && Power() < power) count++;
        while (level < 100 && Power() < power) level++;
        // Given members replace the joining ones, but play at the level that was computed for
        // those.
        return Make(members.Length > 0 ? members : joining[..count], level);

        int Power() => Make(joining[..count], level).Sum(Tools.GetCombatValue);
    }

    static Sabrel[] Make(int[] members, int level) =>
        [.. members.Select(id => new Sabrel { PresetID = id, Level = level, Hp = 100, WeaponSkillLevel = 1, PassiveSkillLevel = 1, UltimateSkillLevel = 1 })];

    /// <summary>What one can climb in an arena, without what is seen of the rest.</summary>
    sealed class Terrain : IDisposable
    {
        readonly Fight fight;
        readonly List<SceneObject> pieces = [];

        public Terrain(Fight fight, CompletedBSAssetMenu arena)
        {
            this.fight = fight;
            foreach (var entry in arena.HDObjects)
            {
                var piece = entry.hdoAssetMenu.CreateGOInstance();
                entry.Place(piece);
                fight.Terrain.AddBattleCollider(piece.Get<BattleCollider>()!);
                pieces.Add(piece);
            }
        }

        public void Dispose()
        {
            fight.Terrain.Release();
            pieces.ForEach(static piece => piece.DestroyNow());
        }
    }
}
