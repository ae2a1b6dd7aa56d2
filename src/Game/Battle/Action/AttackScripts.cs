using System.Numerics;
using Kelto;
using Kelto.BattleScene;

namespace Launcher;

/// <summary>Scripts that start an attack in a test battle and save every second frame as a picture.</summary>
static class AttackScripts
{
    const float MaxAttackSeconds = 8;

    const int BattlefieldWithWater = 1071;

    static readonly string[] situations =
    [
        "far", "near", "stone", "wall", "beyond", "fatal", "critical", "missed", "answered", "stopped", "formation", "skill", "ultimate", "water", "aimed",
    ];

    /// <summary>Plays one attack in a test battle and saves pictures of it.</summary>
    /// <param name="weapon">The attacker: "Short", "Heavy", "Pole", "Small", "Throw", or the ID of an enemy.</param>
    /// <param name="situation">
    /// Distance of the target: "far" or "near". Position of the target: "stone" (on a rock) or "wall" (on top of a wall). "beyond": the attacker lands behind
    /// the target. Result: "fatal", "critical", "missed", "answered" (the target counter-attacks), "stopped" (another unit intercepts the attacker) or
    /// "formation". "skill" or "ultimate": the attacker uses its weapon skill or its ultimate. "water": the attacker knocks its target off a jetty. "aimed":
    /// shows only the predicted paths.
    /// </param>
    /// <param name="targetName">The target, described like the attacker. Empty for the first unit of the other side.</param>
    public static Func<Visitor, Task> Film(string weapon, string situation, string targetName = "") => async visitor =>
    {
        UiScripts.CheckName(situation, situations);
        if (situation == "water") await UiScripts.InBattle(visitor, [BattlefieldWithWater], 20, 1, 3, 5, 6, 4);
        else await UiScripts.ReadAll()["battle-target"](visitor);
        await MainThread.Until(static () => BattleManager.GetInstance()?.currentState is ClickEnemyBattleState);
        var battle = BattleManager.GetInstance()!;
        var fight = battle.Fight;
        var actor = await Find(fight, weapon);
        var (target, other) = actor.Faction == Faction.Sabrel ? (fight.Characters.EnemyAliveList[0], fight.Characters.EnemyAliveList[^1])
            : (fight.Characters.SabrelAliveList[0], fight.Characters.SabrelAliveList[^1]);
        if (targetName != "") target = await Find(fight, targetName);
        (fight.nowActionCharacter, actor.Position, target.Position) = (actor, new Vector3(-3, 0, 0), new Vector3(1.5f, 0, 0));
        foreach (var (i, aside) in fight.Characters.SabrelAliveList.FindAll(unit => unit != actor && unit != target).Index())
            aside.Position = new Vector3(-4.6f - i % 2 * 1.4f, 0, i * 1.8f - 3);
        if (actor.Faction == Faction.Monster)
            foreach (var (i, aside) in fight.Characters.EnemyAliveList.FindAll(unit => unit != actor).Index())
                aside.Position = new Vector3(4 + i, 0, 3);
        var landing = new Vector3(-0.8f, 0, -1.2f);
        fight.Overrides.EnableAlwaysApply(true);
        fight.Overrides.GMCounter(situation == "answered", -1, false);
        fight.Overrides.GMIntercept(situation == "stopped", -1, false);
        fight.Overrides.GMMiss(situation == "missed", false);
        fight.Overrides.GMCritical(situation == "critical", false);
        if (situation == "near") target.Position = new Vector3(-1.2f, 0, 0);
        else if (situation == "stone") target.Position = new Vector3(0.3f, 1, -3.5f);
        else if (situation == "wall") (actor.Position, target.Position) = (new Vector3(-1.5f, 0, 3.7f), new Vector3(0, 2, 3.7f));
        else if (situation == "fatal") target.InitHp(1);
        else if (situation == "beyond") landing = new Vector3(4, 0, 0);
        else if (situation == "stopped") (target.Position, other.Position) = (new Vector3(4, 0, 0), new Vector3(0.5f, 0, 0));
        else if (situation == "water")
            (actor.Position, target.Position, landing) = (new Vector3(-2.5f, 0, 4.5f), new Vector3(0.2f, 2, 3.8f), new Vector3(0.4f, 0, 6));
        else if (situation == "formation")
            foreach (var (ally, position) in fight.Characters.SabrelAliveList.FindAll(unit => unit != actor).Zip<Character, Vector3>([new(1.2f, 0, 3), new(4, 0, -1)]))
                ally.Position = position;
        actor.Face(target);
        target.Face(actor);
        if (situation == "skill")
        {
            var always = new UtilityPreset { utilityCommand = nameof(UtilityCommand.WEAPONSKILLCHANCE), arg_2 = "100", activeTiming = nameof(UtilityActiveTiming.AnyAttackBefore) };
            UtilityFactory.CreateUtility(always, 0).Cast(actor, false);
        }
        if (situation == "ultimate")
        {
            actor.InitUnyoungValue(100);
            fight.UseUltimate();
        }

        fight.AddToClickTargets(target);
        if (weapon == "Small" && situation == "far") fight.AddToClickTargets(other);
        fight.SetLandingPosition(landing);
        if (situation == "aimed") return;
        battle.ChangeState(new CharacterComputeState());
        await Record(visitor, $"attack-{weapon}-{situation}{targetName}", 2);
    };

    /// <summary>Saves pictures until the current action is over.</summary>
    /// <param name="name">Name of the folder in <c>artifacts/screens</c>.</param>
    /// <param name="step">Distance between two saved frames: 2 saves every second frame.</param>
    public static Task Record(Visitor visitor, string name, int step) => Record(visitor, name, step, MaxAttackSeconds, static ()
        => BattleManager.GetInstance()!.currentState is CharacterComputeState or CharacterActingState or FormationBattleState or RoundOverState or RoundStartComputeState);

    /// <summary>Saves pictures of the screen.</summary>
    /// <param name="name">Name of the folder in <c>artifacts/screens</c>.</param>
    /// <param name="step">Distance between two saved frames: 2 saves every second frame.</param>
    /// <param name="seconds">Maximum duration of the recording, in seconds.</param>
    /// <param name="isGoingOn">Returns false when the recording should end.</param>
    public static async Task Record(Visitor visitor, string name, int step, float seconds, Func<bool> isGoingOn)
    {
        var (folder, end) = ($"artifacts/screens/{name}", Clock.Time + seconds);
        Directory.CreateDirectory(folder);
        for (var frame = 0; isGoingOn() && Clock.Time < end; frame++)
        {
            if (frame % step == 0) visitor.SavePicture($"{folder}/{frame:000}.png");
            await MainThread.NextFrame();
        }
    }

    static async Task<Character> Find(Fight fight, string weapon)
    {
        if (!int.TryParse(weapon, out var enemy))
            return fight.Characters.SabrelAliveList.Find(unit => $"{unit.WeaponType}" == weapon)
                ?? throw new InvalidOperationException($"No companion in this battle has the weapon \"{weapon}\". Use Short, Heavy, Pole, Small, Throw or the ID of an enemy.");
        UiScripts.CheckRow(EnemyPreset.Instance, enemy);
        await fight.Characters.Summon(enemy, 1, 1);
        var actor = fight.Characters.EnemyAliveList[^1];
        await new CharacterFactory().CreateModel(actor);
        return actor;
    }
}
