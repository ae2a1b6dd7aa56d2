/*
 * Fills in the result of a battle. ShowVictory and ShowFail choose the texts, the talk line and
 * the action of the Leave button, and pass them to Tell, which hides the other battle panels,
 * changes the music and writes everything in. The picture of the best unit follows once it has
 * loaded. Initialize must finish first, because Tell looks up its objects under rootUI.
 */
namespace Kelto.BattleScene;

/// <summary>How the battle went, who has done most for it, and the way on.</summary>
[Unbuilt]
public sealed class EndUI : BattlePanel
{
    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        Hide(false);
    }

    /// <param name="i_onComplete">What goes on instead of leaving the battle, if anything.</param>
    public void ShowVictory(List<Spoil> i_dropList, int i_battleFatigue, Action? i_onComplete)
    {
        var leave = FindWayOn(true, i_onComplete);
        var hasDrops = i_dropList.Count > 0;
        // With drops, the button opens the spoil window and hands it the way on. With an empty
        // list, it leaves directly.
        Tell("勝利", i_battleFatigue > 0 ? $"大家累了一點：疲勞 +{i_battleFatigue}" : "", hasDrops ? "收下戰利品" : "離開", TalkLineState.MVP,
            hasDrops ? () => SystemUI.GetInstance()!.OpenSpoilUI(i_dropList, leave, SpoilUI.SpoilGetType.Drop) : leave);
    }

    /// <inheritdoc cref="ShowVictory"/>
    public void ShowFail(Action? i_onComplete)
        => Tell("敗北", "換個落點、換個順序，或是先讓旅伴變強，再來一次。", "離開", TalkLineState.Lose, FindWayOn(false, i_onComplete));

    /// <summary>
    /// A given action replaces the exit completely. Otherwise, the exit is looked up only when the
    /// action runs.
    /// </summary>
    static Action FindWayOn(bool isVictory, Action? instead) => instead ?? (() => GameManager.GetInstance()!.ExitBattleScene!(isVictory));

    void Tell(string outcome, string note, string way, TalkLineState line, Action leave)
    {
        var battle = BattleManager.GetInstance()!;
        foreach (var panel in (IUserInterface?[])[Core.GetUI<HpUI>(), Core.GetUI<ActionLineUI>(), Core.GetUI<FunctionUI>(), Core.GetUI<ElementsUI>(), Core.GetUI<BossUI>(), Core.GetUI<OptionUI>(), Core.GetUI<BattleInfoUI>()])
            panel?.Hide(false);
        AudioController.Instance?.PlayBGM(line == TalkLineState.MVP ? battle.battleAudioConfig.VictoryBGM : battle.battleAudioConfig.FailBGM);
        // MaxBy returns null for an empty list, so then there is neither a voice nor a picture.
        if (battle.Fight.Characters.SabrelBattleList.MaxBy(static unit => unit.Attr.TotalDamage) is { } best)
        {
            Core.GetSystem<BattleTalkSystem>()?.PlayVoice(best.PresetID, line, false);
            ShowBest(best).Forget();
        }

        (Find("Title").Value, Find("Note").Value) = (outcome, note);
        var button = rootUI!.Child("Leave")!;
        button.GetBelow<Text>()!.Value = way;
        button.Get<Button>()!.Clicked = leave;
        button.ActiveSelf = true;

        Text Find(string name) => rootUI!.Child(name)!.Get<Text>()!;
    }

    async Task ShowBest(Character best)
    {
        // Without a preset row or a loaded sprite, the Best object stays as it is.
        if (SabrelPreset.Instance.Find(best.PresetID) is not { } row || await AddressableTools.LoadAssetSpriteAsync(row.cg, ReleaseMode.Default) is not { } picture) return;
        var image = rootUI!.Child("Best")!;
        image.Get<Image>()!.Sprite = picture;
        image.ActiveSelf = true;
    }
}
