using Kelto.MainScene;

namespace Kelto.BattleScene;

/// <summary>How the battle went, who has done most for it, what it has made of everybody, and the way on.</summary>
public sealed class EndUI : BattlePanel
{
    const float CountSeconds = 3, StampSeconds = 0.25f, StampSize = 1.6f;

    /// <summary>How everybody was when the battle began.</summary>
    Dictionary<Character, UnitGrowth?> before = [];
    Action? leave;

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        before = BattleManager.GetInstance()!.Fight.Characters.SabrelBattleList.ToDictionary(static unit => unit, static unit => UnitGrowth.Of(unit.SBID));
        // Two quick taps leave once.
        Find("Leave").Get<Button>()!.Clicked = () =>
        {
            var way = leave;
            leave = null;
            way?.Invoke();
        };
        Hide(false);
    }

    /// <param name="i_dropList">What the player sees before she goes.</param>
    /// <param name="i_onComplete">What goes on instead of leaving the battle, if anything.</param>
    public void ShowVictory(List<Spoil> i_dropList, int i_battleFatigue, Action? i_onComplete)
    {
        var way = FindWayOn(true, i_onComplete);
        var team = before.Keys.ToList();
        // Of two who have done the same the first counts.
        var best = team.MaxBy(static unit => unit.Attr.TotalDamage);
        Find("Result").ActiveSelf = true;
        Find("Result/Fatigue/Value").Get<Text>()!.Value = $"+{i_battleFatigue}";
        var goals = Find("Result/Goals").Get<StageGoals>()!;
        var stage = GameManager.GetInstance()!.battleData.Stage;
        goals.Object.ActiveSelf = stage is not null;
        if (stage is not null) goals.Show(stage);
        foreach (var (row, unit) in rootUI!.GetAllBelow<ResultExpRow>(true).Zip(Padded(team))) row.Show(unit, unit is null ? null : before[unit], unit == best, CountSeconds);
        var scale = ResultDataRow.ScaleOf(team);
        foreach (var (row, unit) in rootUI.GetAllBelow<ResultDataRow>(true).Zip(Padded(team))) row.Show(unit, scale, unit == best);
        rootUI.GetAllBelow<ResultStage>(true).First().Show(team).Forget();
        Tell("勝利", "", best, TalkLineState.MVP, i_dropList.Count == 0 ? way : () => SystemUI.GetInstance()!.OpenSpoilUI(i_dropList, way, SpoilUI.SpoilGetType.Drop));

        static IEnumerable<Character?> Padded(List<Character> units) => units.Concat(Enumerable.Repeat<Character?>(null, Team.MAX_MEMBER_COUNT));
    }

    /// <inheritdoc cref="ShowVictory"/>
    public void ShowFail(Action? i_onComplete)
        => Tell("敗北", "換個落點、換個順序，或是先讓旅伴變強，再來一次。", before.Keys.FirstOrDefault(), TalkLineState.Lose, FindWayOn(false, i_onComplete));

    static Action FindWayOn(bool isVictory, Action? instead) => instead ?? (() => GameManager.GetInstance()!.ExitBattleScene!(isVictory));

    SceneObject Find(string path) => rootUI!.Child(path)!;

    void Tell(string outcome, string note, Character? speaker, TalkLineState line, Action way)
    {
        var battle = BattleManager.GetInstance()!;
        foreach (var panel in (IUserInterface?[])[Core.GetUI<HpUI>(), Core.GetUI<ActionLineUI>(), Core.GetUI<FunctionUI>(), Core.GetUI<ElementsUI>(), Core.GetUI<BossUI>(), Core.GetUI<FormationUI>(), Core.GetUI<OptionUI>(), Core.GetUI<BattleInfoUI>()])
            panel?.Hide(false);
        AudioController.Instance?.PlayBGM(line == TalkLineState.MVP ? battle.battleAudioConfig.VictoryBGM : battle.battleAudioConfig.FailBGM);
        if (speaker is not null)
        {
            Core.GetSystem<BattleTalkSystem>()?.PlayVoice(speaker.PresetID, line, false);
            var picture = Find("Best").Get<FullBodyPicture>()!;
            picture.Place = static record => (record.battleEndUIOffset, record.battleEndUIScale);
            picture.Object.ActiveSelf = true;
            picture.Mood = line == TalkLineState.MVP ? "joy" : "worry";
            if (SabrelPreset.Instance.Find(speaker.PresetID) is { } row) picture.Show(row.cg).Forget();
        }
        (Find("Title").Get<Text>()!.Value, Find("Note/Text").Get<Text>()!.Value) = (outcome, note);
        Find("Note").ActiveSelf = note != "";
        Find("Title").Transform.LocalScale = new Vector3(StampSize);
        Find("Title").Transform.ScaleTo(1, StampSeconds).With(Ease.InCubic);
        leave = way;
        Find("Leave").ActiveSelf = Find("Hint").ActiveSelf = true;
    }
}
