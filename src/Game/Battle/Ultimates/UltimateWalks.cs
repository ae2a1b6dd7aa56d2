/*
 * Stages one ultimate in an offline battle and lays screenshots of it over the screen as a grid.
 * The delegate from Film starts the battle, waits until a target can be clicked, and then sets the
 * actor, ultimate and target itself instead of waiting for input. It captures for as long as the
 * acting state lasts, and adds the pictures to the canvas only afterwards, so that they don't
 * appear in later captures.
 */
using System.Numerics;
using Kelto;
using Kelto.BattleScene;

namespace Launcher;

sealed class UltimateWalks : RoomWalks
{
    /// <summary>
    /// Columns divides both width and height, so each picture keeps the screen's shape. Five rows
    /// of six therefore leave one sixth of the height free.
    /// </summary>
    const int Columns = 6, Rows = 5;
    const float Pause = 0.16f;

    protected override Dictionary<string, Func<Visitor, Task>> Ways => new() { ["ultimate"] = Film("luo-hanting") };

    /// <summary>Shows the whole ultimate of a heroine or a foe, a moment beside the other.</summary>
    /// <param name="who">By the name of her drawings.</param>
    public static Func<Visitor, Task> Film(string who) => async visitor =>
    {
        await InGame(visitor);
        // Null means that the name belongs to an enemy; the team then starts with unit 1 instead.
        var heroine = SabrelPreset.Instance.DictID.Values.FirstOrDefault(row => row.smallIcon == $"{who}_icon");
        var game = GameManager.GetInstance()!;
        (game.EnterMode, game.OffLineSBPresetIDs, game.OffLineSBLevel) = (BattleEnterMode.OffLine, [heroine?.ID ?? 1, 3, 4], 20);
        game.battleData.Seed = 7;
        game.battleData.Begin(StagePreset.Instance.DictID[102]);
        ButtonFunctionTools.OpenBattleScene(AddressableTools.LoadUIType.Full);
        await MainThread.Until(static () => BattleManager.GetInstance()?.currentState is ClickEnemyBattleState);
        var battle = BattleManager.GetInstance()!;
        var (fight, friends, foes) = (battle.Fight, battle.Fight.Characters.SabrelAliveList, battle.Fight.Characters.EnemyAliveList);
        if (heroine is null)
        {
            // Only queued here; the routine below carries it out. First throws if no enemy has
            // this icon either.
            fight.Arrivals.Enqueue(() => fight.Characters.Summon(EnemyPreset.Instance.DictID.Values.First(row => row.battle_SImage == $"{who}_icon").ID, 20, 1));
            var coming = battle.StartRoutine(battle.Arrive());
            await MainThread.Until(() => !coming.IsRunning);
        }
        var actor = heroine is null ? foes[^1] : friends[0];
        fight.nowActionCharacter = actor;
        actor.InitUnyoungValue(100);
        fight.UseUltimate();
        fight.AddToClickTargets(actor.Faction == Faction.Sabrel ? foes[0] : friends[0]);
        battle.ChangeState(new CharacterComputeState());
        // Without this wait, the loop below could end before its first capture.
        await MainThread.Until(static () => BattleManager.GetInstance()!.currentState is CharacterActingState);

        var (moments, size) = (new List<RenderTexture>(), Screen.Size / Columns);
        for (; moments.Count < Columns * Rows && battle.currentState is CharacterActingState; await MainThread.Delay(Pause))
        {
            moments.Add(new RenderTexture("Moment", (int)size.X, (int)size.Y));
            Painter.Capture(new Rect(Vector2.Zero, Screen.Size), moments[^1]);
        }
        var canvas = SystemUI.GetInstance()!.m_canvas;
        foreach (var (i, moment) in moments.Index())
        {
            var picture = new SceneObject("Moment", canvas.Object).Add<RawImage>();
            (picture.Picture, picture.Rect.Size) = (moment, canvas.Rect.Size / Columns);
            // Offsets count from the centre: picture 0 is at (-2.5, 2.5) picture sizes, picture 29
            // at (2.5, -1.5).
            picture.Rect.AnchoredPosition = (new Vector2(i % Columns, Columns - 1 - i / Columns) + new Vector2(0.5f - Columns / 2f)) * picture.Rect.Size;
        }
    };
}
