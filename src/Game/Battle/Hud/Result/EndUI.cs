using System.Collections;
using Kelto.MainScene;

namespace Kelto.BattleScene;

/// <summary>How the battle went, who has done most for it, what it has made of everybody, and the way on.</summary>
public sealed class EndUI : BattlePanel
{
    const float CountSeconds = 3, SecondsApart = 0.12f, VeilSeconds = 0.4f, Breath = 0.3f, SecondsOfDefeat = 0.6f;

    /// <summary>How wide all columns of the panel are together, and how wide one may be.</summary>
    const float MostColumns = 1200, LeastColumns = 720, WidestColumn = 360, LonelyColumn = 480;

    /// <summary>Who wins nothing still wants to see what she has achieved.</summary>
    const float SecondsWithoutDrops = 2;

    /// <summary>How everybody was when the battle began.</summary>
    Dictionary<Character, UnitGrowth?> before = [];
    Routine? telling;
    Action? leave;

    /// <summary>Whoever speaks at the end is on her way.</summary>
    Task? portrait;

    /// <summary>Of two who have done the same the first counts.</summary>
    Character? Best => before.Keys.MaxBy(static unit => unit.Attr.TotalDamage);

    VictorySign Sign => Find("Victory").Get<VictorySign>()!;

    StageGoals Goals => Find("Result/Goals").Get<StageGoals>()!;

    ResultExpRow[] Rows => [.. rootUI!.GetAllBelow<ResultExpRow>(true)];

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        before = BattleManager.GetInstance()!.Fight.Characters.SabrelBattleList.ToDictionary(static unit => unit, static unit => UnitGrowth.Create(unit.SBID));
        Find("Leave").Get<Button>()!.Clicked = () => GoOn(leave);
        ObjectPooling.RegisterParticle(ConfigTools.GameConfig!.UIConfig.CharacterLevelUpEffect, 0);
        Hide(false);
    }

    /// <summary>Tells of a victory while the winners rejoice. Taps count once that is over.</summary>
    public void Announce()
    {
        Find("Veil").ActiveSelf = false;
        Show(false);
        Sign.Land();
        portrait = Portray(Best, "joy");
    }

    /// <param name="i_dropList">What the player sees before she goes.</param>
    /// <param name="i_onComplete">What goes on instead of leaving the battle, if anything.</param>
    public void ShowVictory(List<Spoil> i_dropList, int i_battleFatigue, Action? i_onComplete)
    {
        var way = FindWayOn(true, i_onComplete);
        var stage = GameManager.GetInstance()!.battleData.Stage;
        Goals.Object.ActiveSelf = stage is not null;
        // The stage's own, unless the battle has cost more.
        var fatigue = Math.Max(i_battleFatigue, stage?.BaseFatigue ?? 0);
        var (team, best) = (before.Keys.ToList(), Best);
        Fill(team, best, i_battleFatigue);
        Begin(best, TalkLineState.MVP, "joy");
        SpoilUI.PreLoad(i_dropList).Forget();
        telling = Start(Tell());

        IEnumerator Tell()
        {
            yield return Wait.Seconds(Sign.MakeRoom());
            Find("Result").ActiveSelf = true;
            Find("Honour/Name").Get<Text>()!.Value = $"首功　{best?.Name}";
            Find("Honour").ActiveSelf = best is not null;
            leave = () =>
            {
                Finish();
                if (i_dropList.Count == 0) Start(GoAfterwards(way));
                else Dialogs.OpenSpoilUI(i_dropList, Dialogs.ShowBlackBackground + way, SpoilUI.SpoilGetType.Drop);
            };
            Find("Leave").ActiveSelf = true;
            if (stage is not null) yield return Goals.Reveal(stage);
            var total = Find("Result/Fatigue/Value").Get<Text>()!;
            UITools.CreateTextTween(total, fatigue, Breath).Play();
            yield return Wait.Seconds(Breath);
            foreach (var (i, row) in Rows.Index()) row.Grow(CountSeconds, i * SecondsApart);
            yield return Wait.Seconds(CountSeconds + (team.Count - 1) * SecondsApart);
            Find("Hint").ActiveSelf = true;
        }

        // Whoever is in a hurry still sees how it ends.
        void Finish()
        {
            telling!.Stop();
            if (stage is not null) Goals.Show(stage);
            Tweens.Complete(Find("Result/Fatigue/Value").Get<Text>()!);
            Find("Result/Fatigue/Value").Get<Text>()!.Value = $"+{fatigue}";
            foreach (var row in Rows) row.Finish();
            Find("Result").GetOrAdd<Group>().Interactable = false;
        }
    }

    /// <inheritdoc cref="ShowVictory"/>
    public void ShowFail(Action? i_onComplete)
    {
        Begin(before.Keys.FirstOrDefault(), TalkLineState.Lose, "worry");
        Find("Evening").ActiveSelf = true;
        telling = Start(Tell());

        IEnumerator Tell()
        {
            Find("Defeat").ActiveSelf = true;
            yield return Wait.Seconds(SecondsOfDefeat);
            leave = FindWayOn(false, i_onComplete);
            Find("Leave").ActiveSelf = Find("Hint").ActiveSelf = true;
            // Who is led through her first battles has nowhere else to go yet.
            Find("Defeat/Ways").ActiveSelf = i_onComplete is null && TutorialControlManager.Instance?.AccessControl.HasAccess(TutorialAccessType.Team) != false;
            Lead("Team", static () => ButtonFunctionTools.OpenTeamUI());
            Lead("Growth", ButtonFunctionTools.OpenArmoryUI);
        }

        void Lead(string button, Action way) => Find($"Defeat/Ways/{button}").Get<Button>()!.Clicked = () => GoOn(way);
    }

    /// <summary>Gives everybody a place on both boards: what the battle has made of her, and what she has done there.</summary>
    void Fill(List<Character> team, Character? best, int fatigue)
    {
        var places = team.Concat(Enumerable.Repeat<Character?>(null, Team.MAX_MEMBER_COUNT)).ToList();
        var models = Find("Result/Panel/ExpUI/Winners").Get<ResultStage>()!;
        var shared = fatigue / Math.Max(1, before.Values.Count(static growth => growth is not null));
        foreach (var (i, (row, unit)) in Rows.Zip(places).Index())
            row.Show(unit, unit is null ? null : before[unit], shared, unit == best, () => models.Celebrate(i));
        var scale = ResultDataRow.ScaleOf(team);
        foreach (var (row, unit) in rootUI!.GetAllBelow<ResultDataRow>(true).Zip(places)) row.Show(unit, scale, unit == best);
        models.Show(team, MakeColumns(team.Count)).Forget();
    }

    /// <summary>A small team gets wider columns on a smaller board.</summary>
    /// <returns>How wide each of them is.</returns>
    float MakeColumns(int count)
    {
        var board = Find("Result/Panel/ExpUI").Rect;
        var column = Math.Min(MostColumns / Math.Max(1, count), count == 1 ? LonelyColumn : WidestColumn);
        foreach (var row in Rows) row.Object.Rect.Width = column;
        board.Width -= MostColumns - Math.Max(LeastColumns, column * count);
        return column;
    }

    static Action FindWayOn(bool isVictory, Action? instead) => instead ?? (() => GameManager.GetInstance()!.ExitBattleScene!(isVictory));

    static IEnumerator GoAfterwards(Action way)
    {
        yield return Wait.Seconds(SecondsWithoutDrops);
        way();
    }

    SceneObject Find(string path) => rootUI!.Child(path)!;

    /// <summary>Two quick taps leave once.</summary>
    void GoOn(Action? way)
    {
        if (leave is null) return;
        leave = null;
        Find("Hint").ActiveSelf = false;
        way?.Invoke();
    }

    /// <summary>Night falls on the field, and somebody speaks for all.</summary>
    void Begin(Character? speaker, TalkLineState line, string mood)
    {
        var sounds = BattleManager.GetInstance()!.battleAudioConfig;
        AudioController.Instance?.PlayBGM(line == TalkLineState.MVP ? sounds.VictoryBGM : sounds.FailBGM);
        var veil = Find("Veil").Get<Image>()!;
        var darkness = veil.Alpha;
        veil.Object.ActiveSelf = true;
        veil.Alpha = 0;
        veil.FadeTo(darkness, VeilSeconds);
        if (speaker is not null) Core.GetSystem<BattleTalkSystem>()?.PlayVoice(speaker, line, false);
        ShowPortrait(portrait ?? Portray(speaker, mood)).Forget();
    }

    async Task ShowPortrait(Task coming)
    {
        await coming;
        if (rootUI != null) Find("Best").ActiveSelf = true;
    }

    async Task Portray(Character? unit, string mood)
    {
        if (SabrelPreset.Instance.Find(unit?.PresetID ?? 0) is not { } row) return;
        var picture = Find("Best").Get<FullBodyPicture>()!;
        picture.Place = static record => (record.battleEndUIOffset, record.battleEndUIScale);
        await picture.Show(row.cg);
        if (picture != null) picture.Face?.SetMood(mood, toRight: true, atOnce: true);
    }
}
