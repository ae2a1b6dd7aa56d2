namespace Kelto.BattleScene;

/// <summary>Panel with information about a unit, beside its portrait.</summary>
public sealed class BattleInfoUI : BattlePanel
{
    BattleInfoBox box = null!;

    /// <summary>Selects whether the panel opens beside the portrait of the current unit or of its target.</summary>
    public enum BattleInfoUIPlacement
    {
        Null, NowCharacter, TargetCharacter,
    }

    public BattleInfoUIPlacement Placement { get; private set; }

    /// <summary>Called when the panel closes.</summary>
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
        // Open the panel beside the portrait, on the side toward the middle of the screen.
        var side = placement == BattleInfoUIPlacement.NowCharacter ? 1 : 0;
        var rect = box.Object.Rect;
        var aside = new Vector2(MathF.Abs(rect.AnchoredPosition.X) * (side == 1 ? -1 : 1), rect.AnchoredPosition.Y);
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new Vector2(side, 0), new Vector2(side, 0), new Vector2(side, 0));
        rect.AnchoredPosition = aside;
        Show(false);
        box.Show(character, mode);
        TutorialControlManager.Instance?.ActionControl.OnBattleInfoOpen();
    }

    /// <summary>Called when the next turn begins. If the panel shows the current unit, it changes to the next one. If it shows a target, it closes.</summary>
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
