using System.Numerics;
using Kelto;
using Kelto.BattleScene;

namespace Launcher;

/// <summary>
/// Scripts that test the battle camera by simulated taps. <c>battle-pad</c> turns the camera with the control stick. <c>battle-film</c> saves screenshots of a
/// whole battle.
/// </summary>
sealed class CameraScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["battle-pad"] = async visitor =>
        {
            await ReadAll()["battle-target"](visitor);
            var tab = Scenes.FindObject("ManualControlUI/Group/CameraBtn")!.Rect.GetScreenCenter();
            for (var step = 0; step < 8; step++)
            {
                InputFeed.MovePointer(tab + new Vector2(40 * step, 0));
                InputFeed.Set(Key.MouseLeft, isDown: true);
                await MainThread.NextFrame();
            }
            InputFeed.Set(Key.MouseLeft, isDown: false);
            await MainThread.Delay(1);
            InputFeed.MovePointer(Scenes.FindObject("ManualControlUI/Group/ControlArea")!.Rect.GetScreenCenter() + new Vector2(35, 20));
            InputFeed.Set(Key.MouseLeft, isDown: true);
            await MainThread.Delay(1);
        },
        ["battle-film"] = async visitor =>
        {
            await Begin(visitor, 1331);
            var course = Play();
            Directory.CreateDirectory("artifacts/screens/battle-film");
            for (var frame = 0; !course.IsCompleted; frame++)
            {
                if (frame % 8 == 0) visitor.SavePicture($"artifacts/screens/battle-film/{frame:0000}.png");
                await MainThread.NextFrame();
            }
            await course;
        },
    };

    /// <summary>Saves screenshots of a battle with several waves: the start, the first attacks, the arrival of each wave and the end.</summary>
    /// <param name="battlefields">ID of each wave in the table <c>Battlefield</c>.</param>
    public static Func<Visitor, Task> Film(int[] battlefields) => async visitor =>
    {
        const int actsFilmed = 3;
        await Begin(visitor, battlefields);
        var (folder, acts, before) = ($"artifacts/screens/battle-{string.Join('-', battlefields)}", 0, (IBattleState?)null);
        Directory.CreateDirectory(folder);
        for (var frame = 0; Scenes.FindObject("EndUI/Leave") is null; frame++)
        {
            var battle = BattleManager.GetInstance()!;
            if (battle.currentState != before && battle.currentState is CharacterActingState) acts++;
            if (battle.currentState != before && battle.currentState is ClickEnemyBattleState && !battle.SBAI) battle.ToggleAutoBattle();
            before = battle.currentState;
            if (frame % 6 == 0 && (acts <= actsFilmed || before is BattleStartWaveState or GameOverBattleState)) visitor.SavePicture($"{folder}/{frame:0000}.png");
            await MainThread.NextFrame();
        }
    };

    /// <summary>Saves screenshots of the start of a battle, the selection of a target and of a landing position, and an enemy's turn.</summary>
    public static Func<Visitor, Task> Plan(int battlefield) => async visitor =>
    {
        await Begin(visitor, battlefield);
        Directory.CreateDirectory("artifacts/screens/plans");
        await MainThread.Delay(1);
        Save("opening");
        await MainThread.Until(static () => BattleManager.GetInstance() is { currentState: ClickEnemyBattleState, IsComputerTurn: false });
        await MainThread.Delay(1);
        Save("choice");
        var battle = BattleManager.GetInstance()!;
        var other = battle.Fight.Characters.EnemyAliveList[0];
        Press(other.Position + other.ColliderCenter);
        await MainThread.Delay(1);
        Press(other.Position + new Vector3(1.2f, 0, -1.4f));
        await MainThread.Delay(0.5);
        Save("landing");
        while (battle.currentState is not AIState)
        {
            battle.OnClickStandBy();
            await MainThread.NextFrame();
        }
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await MainThread.Delay(0.25);

        void Save(string moment) => visitor.SavePicture($"artifacts/screens/plans/{battlefield}-{moment}.png");
    };

    /// <summary>Saves screenshots of the attack that defeats the last enemy, and of the victory.</summary>
    /// <param name="weapon">Weapon type of the attacker.</param>
    /// <param name="isUltimate">True if the attacker uses its ultimate.</param>
    public static Func<Visitor, Task> FilmEnd(int battlefield, string weapon, bool isUltimate) => async visitor =>
    {
        await Begin(visitor, battlefield);
        await MainThread.Until(static () => BattleManager.GetInstance()!.currentState is ClickEnemyBattleState or AIState);
        var battle = BattleManager.GetInstance()!;
        var (fight, last) = (battle.Fight, battle.Fight.Characters.EnemyAliveList[0]);
        CheckName(weapon, fight.Characters.SabrelAliveList.Select(static unit => $"{unit.WeaponType}"));
        Remove(fight.Characters.EnemyAliveList.Where(other => other != last));
        last.InitHp(1);
        fight.Overrides.EnableAlwaysApply(true);
        fight.Overrides.GMCounter(false, -1, false);
        fight.Overrides.GMMiss(false, false);
        var actor = fight.Characters.SabrelAliveList.Find(unit => $"{unit.WeaponType}" == weapon)!;
        fight.nowActionCharacter = actor;
        fight.clickTargets.Clear();
        if (isUltimate)
        {
            actor.InitUnyoungValue(100);
            fight.UseUltimate();
        }
        Kelto.Core.GetSystem<AISystem>()!.SelectTargetAndLanding(actor, last);
        battle.ChangeState(new CharacterComputeState());
        await AttackScripts.Record(visitor, $"end-{battlefield}-{weapon}{(isUltimate ? "-ultimate" : "")}", 3, 20, static () => Scenes.FindObject("EndUI/Leave") is null);
    };

    /// <summary>Defeats all enemies of a battle at once, to show how this team celebrates its victory.</summary>
    /// <param name="team">Preset IDs of the companions.</param>
    public static Func<Visitor, Task> Win(int battlefield, int[] team) => async visitor =>
    {
        await Begin(visitor, [battlefield], team);
        await MainThread.Until(static () => BattleManager.GetInstance()!.currentState is ClickEnemyBattleState or AIState);
        var battle = BattleManager.GetInstance()!;
        Remove(battle.Fight.Characters.EnemyAliveList);
        battle.End(new GameOverBattleState(), isVictory: true);
        await MainThread.Until(static () => Scenes.FindObject("EndUI/Victory") is not null);
        await MainThread.Delay(1.2);
    };

    static void Remove(IEnumerable<Character> enemies)
    {
        foreach (var other in enemies.ToArray())
        {
            other.Died();
            other.Appearance.ReleaseModel();
        }
    }

    static Task Begin(Visitor visitor, params int[] battlefields) => Begin(visitor, battlefields, [1, 3, 5, 6, 4]);

    /// <summary>Starts a battle and waits until the loading screen has disappeared.</summary>
    static async Task Begin(Visitor visitor, int[] battlefields, int[] team)
    {
        await InBattle(visitor, battlefields, 60, team);
        await MainThread.Until(static () => BattleManager.GetInstance() is { IsInitDone: true } && !LoadUI.HidesScreen);
    }

    /// <summary>Plays the first turn by simulated taps, and then switches on automatic fighting until the battle is over.</summary>
    static async Task Play()
    {
        await MainThread.Until(static () => BattleManager.GetInstance() is { currentState: ClickEnemyBattleState, IsComputerTurn: false });
        await MainThread.Delay(1);
        var battle = BattleManager.GetInstance()!;
        var other = battle.Fight.Characters.EnemyAliveList[0];
        Press(other.Position + other.ColliderCenter);
        await MainThread.Delay(1);
        Press(other.Position + new Vector3(-1.2f, 0, -1.4f));
        await MainThread.Delay(0.5);
        InputFeed.Set(Key.MouseLeft, isDown: false);
        await MainThread.Until(static () => BattleManager.GetInstance()!.currentState is CharacterActingState);
        battle.ToggleAutoBattle();
        await MainThread.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
    }

    static void Press(Vector3 position)
    {
        var pixel = Camera.Main!.WorldToScreen(position);
        InputFeed.MovePointer(new Vector2(pixel.X, pixel.Y));
        InputFeed.Set(Key.MouseLeft, isDown: true);
    }
}
