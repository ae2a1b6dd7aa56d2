namespace Kelto.BattleScene;

/// <summary>Tells of somebody who fights, beside her portrait.</summary>
public sealed class BattleInfoUI : BattlePanel
{
    BattleInfoBox box = null!;

    /// <summary>From which portrait it was opened.</summary>
    public enum BattleInfoUIPlacement
    {
        Null, NowCharacter, TargetCharacter,
    }

    public BattleInfoUIPlacement Placement { get; private set; }

    /// <summary>The player has seen enough of her.</summary>
    public Action? OnClose { get; set; }

    public override async Task Initialize(SceneObject uiCanvas)
    {
        await base.Initialize(uiCanvas);
        box = rootUI!.Child("Info")!.Get<BattleInfoBox>()!;
        box.btnCloseInfo.Clicked = HideCanvas;
        Hide(false);
    }

    public void OpenBattleInfoUI(Character? character, BattleInfoUIPlacement placement, BattleInfoPageMode mode)
    {
        if (character is null) return;
        UserNetwork.GetInstance()?.TutorialNetwork.TutorialQuest(TutorialQuestEnum.OpenBattleInfo).Forget();
        Placement = placement;
        // It stands beside the portrait, towards the middle.
        var side = placement == BattleInfoUIPlacement.NowCharacter ? 1 : 0;
        var rect = box.Object.Rect;
        var aside = new Vector2(MathF.Abs(rect.AnchoredPosition.X) * (side == 1 ? -1 : 1), rect.AnchoredPosition.Y);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(side, 0), new Vector2(side, 0), new Vector2(side, 0));
        rect.AnchoredPosition = aside;
        Show(false);
        box.Show(character, mode);
        TutorialControlManager.Instance?.ActionControl.OnBattleInfoOpen();
    }

    /// <summary>Somebody else has the turn. What was told of the one before goes on with her, what was told of a target is over.</summary>
    public void UpdateCharacterDataOnRoundOver(Character? character)
    {
        if (Placement == BattleInfoUIPlacement.NowCharacter && character is not null) box.Show(character, box.Mode);
        else HideCanvas();
    }

    public void HideCanvas()
    {
        if (Placement != BattleInfoUIPlacement.Null) OnClose?.Invoke();
        Placement = BattleInfoUIPlacement.Null;
        Hide(false);
    }
}
