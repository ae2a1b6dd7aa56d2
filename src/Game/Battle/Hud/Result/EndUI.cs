using System.Collections;
using Kelto.MainScene;

namespace Kelto.BattleScene;

/// <summary>Shows the result of the battle: victory or defeat, the best unit, and the growth of each unit. From here, the player leaves the battle.</summary>
public sealed class EndUI : BattlePanel
{
    const float CountSeconds = 3, DelayPerUnit = 0.12f, VeilSeconds = 0.4f, FatigueSeconds = 0.3f, DefeatTitleSeconds = 0.6f;

    /// <summary>
    /// The list of the player's units has one column for each unit. The whole list is <c>MinWidth</c> to <c>MaxWidth</c> wide. A column is at most
    /// <c>MaxColumnWidth</c> wide, or <c>SingleColumnWidth</c> if there is only one. All widths are in canvas units.
    /// </summary>
    const float MaxWidth = 1200, MinWidth = 720, MaxColumnWidth = 360, SingleColumnWidth = 480;

    /// <summary>
    /// Time between the player's tap and the end of the result page, in seconds. Only used if the player has received no items. Otherwise, a dialog shows the
    /// items.
    /// </summary>
    const float LeaveDelay = 2;

    /// <summary>
    /// The player's units, with the changes of their level, experience and affection in this battle. The value is null for a unit that belongs to another
    /// player.
    /// </summary>
    Dictionary<Character, UnitGrowth?> before = [];
    Routine? resultRoutine;
    Action? leave;

    /// <summary>Task that loads the portrait of the unit that has done the most damage. It starts while the winners celebrate. Null after a defeat.</summary>
    Task? portrait;

    /// <summary>The unit with the highest total damage; null if there are no units.</summary>
    Character? BestUnit => before.Keys.MaxBy(static unit => unit.Attr.TotalDamage);

    VictorySign VictoryTitle => Find("Victory").Get<VictorySign>()!;

    StageGoals Goals => Find("Result/Goals").Get<StageGoals>()!;

    ResultExpRow[] Rows => [.. rootUI!.GetAllBelow<ResultExpRow>(true)];

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        before = BattleManager.GetInstance()!.Fight.Characters.SabrelBattleList.ToDictionary(static unit => unit, static unit => UnitGrowth.Create(unit.SBID));
        Find("Leave").Get<Button>()!.Clicked = () => Leave(leave);
        ObjectPooling.RegisterParticle(ConfigTools.GameConfig!.UIConfig.CharacterLevelUpEffect, 0);
        Hide(false);
    }

    /// <summary>Shows the victory title while the winners celebrate. The player can only leave after <see cref="ShowVictory"/>.</summary>
    public void AnnounceVictory()
    {
        Find("Veil").ActiveSelf = false;
        Show(false);
        VictoryTitle.Land();
        portrait = LoadPortrait(BestUnit, "joy");
    }

    /// <summary>Shows the result of a victory.</summary>
    /// <param name="i_dropList">Items that the player has received. A dialog shows them when the player leaves the page. Empty for none.</param>
    /// <param name="i_battleFatigue">Fatigue that the battle has caused, as a sum for the whole team.</param>
    /// <param name="i_onComplete">Called when the player leaves the page; null to leave the battle then.</param>
    public void ShowVictory(List<Spoil> i_dropList, int i_battleFatigue, Action? i_onComplete)
    {
        var exit = GetExitAction(true, i_onComplete);
        var stage = GameManager.GetInstance()!.battleData.Stage;
        Goals.Object.ActiveSelf = stage is not null;
        // Show at least the fatigue that the stage normally causes, even if the units were less tired by this battle.
        var fatigue = Math.Max(i_battleFatigue, stage?.BaseFatigue ?? 0);
        var (team, best) = (before.Keys.ToList(), BestUnit);
        FillRows(team, best, i_battleFatigue);
        OpenResultPage(best, TalkLineState.MVP, "joy");
        SpoilUI.PreLoad(i_dropList).Forget();
        resultRoutine = Start(Tell());

        IEnumerator Tell()
        {
            yield return Wait.Seconds(VictoryTitle.MoveUp());
            Find("Result").ActiveSelf = true;
            Find("Honour/Name").Get<Text>()!.Value = $"首功　{best?.Name}";
            Find("Honour").ActiveSelf = best is not null;
            leave = () =>
            {
                Finish();
                if (i_dropList.Count == 0) Start(LeaveAfterDelay(exit));
                else Dialogs.OpenSpoilUI(i_dropList, Dialogs.ShowBlackBackground + exit, SpoilUI.SpoilGetType.Drop);
            };
            Find("Leave").ActiveSelf = true;
            if (stage is not null) yield return Goals.Reveal(stage);
            var total = Find("Result/Fatigue/Value").Get<Text>()!;
            UITools.CreateTextTween(total, fatigue, FatigueSeconds).Play();
            yield return Wait.Seconds(FatigueSeconds);
            foreach (var (i, row) in Rows.Index()) row.Grow(CountSeconds, i * DelayPerUnit);
            yield return Wait.Seconds(CountSeconds + (team.Count - 1) * DelayPerUnit);
            Find("Hint").ActiveSelf = true;
        }

        // Ends all animations and shows the final values, because the player has tapped.
        void Finish()
        {
            resultRoutine!.Stop();
            if (stage is not null) Goals.Show(stage);
            Tweens.Complete(Find("Result/Fatigue/Value").Get<Text>()!);
            Find("Result/Fatigue/Value").Get<Text>()!.Value = $"+{fatigue}";
            foreach (var row in Rows) row.Finish();
            Find("Result").GetOrAdd<Group>().Interactable = false;
        }
    }

    /// <summary>Shows the result of a defeat.</summary>
    /// <param name="i_onComplete">Called when the player leaves the page; null to leave the battle then.</param>
    public void ShowFail(Action? i_onComplete)
    {
        OpenResultPage(before.Keys.FirstOrDefault(), TalkLineState.Lose, "worry");
        Find("Evening").ActiveSelf = true;
        resultRoutine = Start(Tell());

        IEnumerator Tell()
        {
            Find("Defeat").ActiveSelf = true;
            yield return Wait.Seconds(DefeatTitleSeconds);
            leave = GetExitAction(false, i_onComplete);
            Find("Leave").ActiveSelf = Find("Hint").ActiveSelf = true;
            // These buttons open the screens for the team and for equipment. Hide them in the first battles of the tutorial, because these screens are still
            // locked.
            Find("Defeat/Ways").ActiveSelf = i_onComplete is null && TutorialControlManager.Instance?.AccessControl.HasAccess(TutorialAccessType.Team) != false;
            Lead("Team", static () => ButtonFunctionTools.OpenTeamUI());
            Lead("Growth", ButtonFunctionTools.OpenArmoryUI);
        }

        void Lead(string button, Action exit) => Find($"Defeat/Ways/{button}").Get<Button>()!.Clicked = () => Leave(exit);
    }

    /// <summary>Shows the growth of each unit on the first page, and its damage on the second page.</summary>
    void FillRows(List<Character> team, Character? best, int fatigue)
    {
        var positions = team.Concat(Enumerable.Repeat<Character?>(null, Team.MAX_MEMBER_COUNT)).ToList();
        var models = Find("Result/Panel/ExpUI/Winners").Get<ResultStage>()!;
        var shared = fatigue / Math.Max(1, before.Values.Count(static growth => growth is not null));
        var hasLevelSoundStarted = false;
        foreach (var (i, (row, unit)) in Rows.Zip(positions).Index())
            row.Show(unit, unit is null ? null : before[unit], shared, unit == best, () => ShowLevelUp(i));
        var scale = ResultDataRow.GetScale(team);
        foreach (var (row, unit) in rootUI!.GetAllBelow<ResultDataRow>(true).Zip(positions)) row.Show(unit, scale, unit == best);
        models.Show(team, SetColumnWidth(team.Count)).Forget();

        void ShowLevelUp(int position)
        {
            models.PlayLevelUp(position);
            // All units reach their new levels within half a second, so play only one sound.
            if (!hasLevelSoundStarted) AudioController.Instance?.PlaySE("level_up").Forget();
            hasLevelSoundStarted = true;
        }
    }

    /// <summary>Sets the width of the columns, one for each unit. With few units, the columns are wider, but the whole list is narrower.</summary>
    /// <returns>Width of one column, in canvas units.</returns>
    float SetColumnWidth(int count)
    {
        var board = Find("Result/Panel/ExpUI").Rect;
        var column = Math.Min(MaxWidth / Math.Max(1, count), count == 1 ? SingleColumnWidth : MaxColumnWidth);
        foreach (var row in Rows) row.Object.Rect.Width = column;
        board.Width -= MaxWidth - Math.Max(MinWidth, column * count);
        return column;
    }

    static Action GetExitAction(bool isVictory, Action? instead) => instead ?? (() => GameManager.GetInstance()!.ExitBattleScene!(isVictory));

    static IEnumerator LeaveAfterDelay(Action exit)
    {
        yield return Wait.Seconds(LeaveDelay);
        exit();
    }

    SceneObject Find(string path) => rootUI!.Child(path)!;

    /// <summary>Leaves the result page. Further calls have no effect, so that a second tap does not leave it twice.</summary>
    void Leave(Action? exit)
    {
        if (leave is null) return;
        leave = null;
        Find("Hint").ActiveSelf = false;
        exit?.Invoke();
    }

    /// <summary>Darkens the battlefield, starts the music of the result page, and lets one unit speak.</summary>
    /// <param name="speaker">The unit that speaks; null if nobody speaks.</param>
    /// <param name="line">Selects what the unit says, such as words for a victory.</param>
    /// <param name="mood">Name of the speaker's facial expression.</param>
    void OpenResultPage(Character? speaker, TalkLineState line, string mood)
    {
        var sounds = BattleManager.GetInstance()!.battleAudioConfig;
        AudioController.Instance?.PlayBGM(line == TalkLineState.MVP ? sounds.VictoryBGM : sounds.FailBGM);
        var veil = Find("Veil").Get<Image>()!;
        var darkness = veil.Alpha;
        veil.Object.ActiveSelf = true;
        veil.Alpha = 0;
        veil.FadeTo(darkness, VeilSeconds);
        if (speaker is not null) Core.GetSystem<BattleTalkSystem>()?.PlayVoice(speaker, line, false);
        ShowPortrait(portrait ?? LoadPortrait(speaker, mood)).Forget();
    }

    async Task ShowPortrait(Task loading)
    {
        await loading;
        if (rootUI.Exists()) Find("Best").ActiveSelf = true;
    }

    async Task LoadPortrait(Character? unit, string mood)
    {
        if (SabrelPreset.Instance.Find(unit?.PresetID ?? 0) is not { } row) return;
        var picture = Find("Best").Get<FullBodyPicture>()!;
        picture.GetLayout = static record => (record.battleEndUIOffset, record.battleEndUIScale);
        await picture.Show(row.cg);
        if (picture.Exists()) picture.Face?.SetMood(mood, toRight: true, isImmediate: true);
    }
}
