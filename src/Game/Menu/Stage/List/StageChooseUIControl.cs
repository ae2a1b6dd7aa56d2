namespace Kelto.MainScene;

/// <summary>Lets the player choose a region, a map and a stage.</summary>
public sealed class StageChooseUIControl : UIControl<StageChooseUI>
{
    [Authored] public StageChooseUI stageChooseUI = null!;

    /// <summary>Called with the map ID and the stage when the player selects a battle.</summary>
    public Action<int, StagePreset>? BattleSelected { get; set; }

    protected override StageChooseUI View => stageChooseUI;

    public bool IsClickStage() => stageChooseUI.IsClickStage;

    public void DobackAction() => stageChooseUI.DoBackAction();

    public override void ShowUI(EventArgs? e)
    {
        base.ShowUI(e);
        if (e is StageChooseUIEventArgs args)
            stageChooseUI.SwitchStageChooseRegion(args.MapType, StagePreset.Instance.GetMapPool(args.MapID)?[0].ID ?? 0);
    }

    /// <summary>Selects a stage in the open region, as if the player had tapped it.</summary>
    public void SelectStage(StagePreset row)
    {
        if (stageChooseUI.ExpandMap(row) is { } map) OpenStage(map, row);
    }

    /// <summary>Plays the story of a stage, or opens the detail page of a battle.</summary>
    public void OpenStage(StageDataClass map, StagePreset row)
    {
        if (row.type == StageType.Story) StageTools.PlayStoryPlot(row.plotMainID, row.ID, () => stageChooseUI.Show(false)).Forget();
        else BattleSelected?.Invoke(map.MapID, row);
    }
}
