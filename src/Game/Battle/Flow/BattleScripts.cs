using System.Numerics;
using Kelto;
using Kelto.BattleScene;

namespace Launcher;

sealed class BattleScripts : UiScripts
{
    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new()
    {
        ["battle"] = visitor => ToBattle<TalkState>(visitor),
        ["battle-target"] = visitor => ToBattle<ClickEnemyBattleState>(visitor),
        ["battle-landing"] = visitor => SelectLanding(visitor, static (_, _) => { }),
        ["battle-joining"] = visitor => SelectLanding(visitor, static (enemy, allies) =>
        {
            foreach (var (unit, offset) in allies.Zip<Character, Vector3>([new(-1.8f, 0, -1.4f), new(0, 0, 2.6f)])) unit.Position = enemy.Position + offset;
        }),
        ["battle-victory"] = async visitor =>
        {
            await ToBattle<ClickEnemyBattleState>(visitor);
            BattleManager.GetInstance()!.ToggleAutoBattle();
            await MainThread.Until(static () => Scenes.FindObject("EndUI/Victory") is not null);
            await MainThread.Delay(1);
        },
        ["battle-end"] = visitor => ToEnd(visitor),
        ["battle-end-alone"] = visitor => ToEnd(visitor, 1),
        ["battle-end-pair"] = visitor => ToEnd(visitor, 1, 4),
        ["battle-data"] = async visitor =>
        {
            await ToEnd(visitor);
            await visitor.Tap("Tabs/Data");
        },
        ["battle-lost"] = async visitor =>
        {
            await ToBattle<ClickEnemyBattleState>(visitor);
            BattleManager.GetInstance()!.GiveUp();
            await MainThread.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
            await visitor.WaitUntilLoaded();
        },
    };

    /// <summary>Presses on an enemy to select it as the target, and drags the pointer to a landing position beside it, like a player.</summary>
    /// <param name="prepare">Called before the drag, with the enemy and the allies of the current unit. It can move them.</param>
    static async Task SelectLanding(Visitor visitor, Action<Character, IEnumerable<Character>> prepare)
    {
        await ToBattle<ClickEnemyBattleState>(visitor);
        var (view, fight) = (Kelto.Core.GetSystem<BattleCameraSystem>()!.MainCamera, BattleManager.GetInstance()!.Fight);
        var enemy = fight.Characters.EnemyAliveList[0];
        prepare(enemy, fight.Characters.SabrelAliveList.Where(unit => unit != fight.nowActionCharacter));
        Press(enemy.Position + enemy.ColliderCenter);
        await MainThread.Delay(0.2);
        Press(enemy.Position + new Vector3(1.2f, 0, -1.4f));
        await MainThread.Delay(0.5);

        void Press(Vector3 position)
        {
            var pixel = view.WorldToScreen(position);
            InputFeed.MovePointer(new Vector2(pixel.X, pixel.Y));
            InputFeed.Set(Key.MouseLeft, isDown: true);
        }
    }

    /// <summary>Fights a battle automatically until the result page is complete.</summary>
    /// <param name="team">The player's units, by their IDs in the table of companions; empty for the current team.</param>
    static async Task ToEnd(Visitor visitor, params int[] team)
    {
        await ToBattle<ClickEnemyBattleState>(visitor, team);
        BattleManager.GetInstance()!.ToggleAutoBattle();
        await MainThread.Until(static () => Scenes.FindObject("EndUI/Leave") is not null);
        await visitor.WaitUntilLoaded();
        await MainThread.Until(static () => Scenes.FindObject("EndUI/Hint") is not null);
    }

    /// <summary>Starts the battle of a stage and waits until it has reached the state <typeparamref name="T"/>.</summary>
    /// <param name="team">The player's units, by their IDs in the table of companions; empty for the current team.</param>
    static async Task ToBattle<T>(Visitor visitor, params int[] team) where T : IBattleState
    {
        const int stage = 102;
        await InGame(visitor);
        var game = GameManager.GetInstance()!;
        var teams = User.TeamNetwork;
        for (var slot = 0; slot < Team.MAX_MEMBER_COUNT && team.Length > 0; slot++)
            teams.CurrentTeam[slot] = User.SabrelNetwork.SabrelDict.Values.FirstOrDefault(unit => unit.PresetID == team.ElementAtOrDefault(slot))?.ID ?? 0;
        teams.AddModifiedTeam(teams.CurrentTeamIndex);
        await teams.SendModifyTeam();
        await User.IllustrationNetwork.SendPlayTalkDone(101, 101);
        await User.StageNetwork.StageBattleStart(stage, teams.CurrentTeamIndex);
        game.battleData.Seed = 7;
        game.battleData.Begin(StagePreset.Instance.DictID[stage]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        await MainThread.Until(static () => BattleManager.GetInstance()?.currentState is T);
        await MainThread.Delay(1);
    }
}
