using System.Globalization;
using System.Numerics;
using Kelto;
using Kelto.BattleScene;

namespace Launcher;

sealed class UltimateScripts : UiScripts
{
    const int Columns = 4, Creek = 1021;

    protected override Dictionary<string, Func<Visitor, Task>> Scripts => new() { ["ultimate"] = Film("luo-hanting") };

    /// <summary>Saves one image with several moments of an ultimate side by side.</summary>
    /// <param name="who">Name of the unit in its sprite files, such as "luo-hanting".</param>
    /// <param name="isFilmed">True to save every third frame as a separate screenshot instead, until the unit is back at its position.</param>
    /// <param name="field">ID of the battlefield.</param>
    public static Func<Visitor, Task> Film(string who, bool isFilmed = false, int field = Creek) => async visitor =>
    {
        await InGame(visitor);
        CheckName(who, SabrelPreset.Instance.Datas.Select(static row => row.smallIcon).Concat(EnemyPreset.Instance.Datas.Select(static row => row.battle_SImage))
            .Select(static icon => icon.Replace("_icon", "")));
        var companion = SabrelPreset.Instance.DictID.Values.FirstOrDefault(row => row.smallIcon == $"{who}_icon");
        OpenBattle([field], 20, companion?.ID ?? 1, 3, 4);
        await MainThread.Until(static () => BattleManager.GetInstance()?.currentState is ClickEnemyBattleState);
        var battle = BattleManager.GetInstance()!;
        var fight = battle.Fight;
        var enemy = EnemyPreset.Instance.DictID.Values.FirstOrDefault(row => row.battle_SImage == $"{who}_icon");
        if (enemy is not null)
        {
            fight.PendingSummons.Enqueue(() => fight.Characters.Summon(enemy.ID, 20, 1));
            var routine = battle.StartRoutine(battle.ShowSummons());
            await MainThread.Until(() => !routine.IsRunning);
        }
        var (allies, enemies) = (fight.Characters.SabrelAliveList, fight.Characters.EnemyAliveList);
        var actor = enemy is null ? allies[0] : enemies.Find(unit => unit.PresetID == enemy.ID)!;
        // Give the enemies so much health that they survive. After a victory, the unit would not return to its position.
        if (isFilmed) enemies.ForEach(static unit => unit.SetMaxHp(9999));
        fight.nowActionCharacter = actor;
        actor.InitUnyoungValue(100);
        fight.UseUltimate();
        fight.AddToClickTargets(actor.Faction == Faction.Sabrel ? enemies[0] : allies[0]);
        battle.ChangeState(new CharacterComputeState());
        if (isFilmed)
        {
            await AttackScripts.Record(visitor, $"ultimate-{who}", 3);
            return;
        }
        await MainThread.Until(static () => BattleManager.GetInstance()!.currentState is CharacterActingState);

        var cut = battle.Object.Child("SkillCutCamera")!;
        await MainThread.Until(() => cut.ActiveSelf || actor.Appearance.UltimateSkillCut is null);
        var (moments, size, start) = (new List<RenderTexture>(), Screen.Size / Columns, Clock.Time);
        foreach (var time in FindMoments(companion is null ? "foe" : "heroine"))
        {
            await MainThread.Until(() => Clock.Time >= start + time);
            moments.Add(new RenderTexture("Moment", (int)size.X, (int)size.Y));
            RenderPipeline.Capture(new Rect(Vector2.Zero, Screen.Size), moments[^1]);
        }
        var canvas = Dialogs.m_canvas;
        foreach (var (i, moment) in moments.Index())
        {
            var picture = new SceneObject("Moment", canvas.Object).Add<RawImage>();
            (picture.Picture, picture.Rect.Size) = (moment, canvas.Rect.Size / Columns);
            picture.Rect.AnchoredPosition = (new Vector2(i % Columns, Columns - 1 - i / Columns) + new Vector2(0.5f - Columns / 2f)) * picture.Rect.Size;
        }
    };

    /// <summary>
    /// Returns the moments of the ultimate that the image shows, in seconds from the start of its full-screen picture (cut-in). The content file of the cut-in
    /// lists some of them. Eight more follow after the cut-in.
    /// </summary>
    static IEnumerable<float> FindMoments(string table)
    {
        var lines = File.ReadAllLines($"content/ultimates/{table}.cut");
        var end = Read("length")[0];
        return [.. Read("moments"), .. new[] { 0.04f, 0.14f, 0.28f, 0.42f, 0.6f, 0.75f, 1, 1.4f }.Select(later => end + later)];

        float[] Read(string name)
            => Array.ConvertAll(lines.First(line => line.StartsWith(name)).Split(' ')[1..], static number => float.Parse(number, CultureInfo.InvariantCulture));
    }
}
