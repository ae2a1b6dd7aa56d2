namespace Kelto.MainScene;

/// <summary>Lets the player choose a region, a map and a stage.</summary>
public sealed class StageChooseUIControl : UIControl<StageChooseUI>
{
    [Authored] public StageChooseUI stageChooseUI = null!;

    /// <summary>Called when the player chooses a battle, with the ID of the map and the stage.</summary>
    public Action<int, StagePreset>? Chosen { get; set; }

    protected override StageChooseUI View => stageChooseUI;

    public bool IsClickStage() => stageChooseUI.IsClickStage;

    public void DobackAction() => stageChooseUI.DoBackAction();

    public override void ShowUI(EventArgs? e)
    {
        base.ShowUI(e);
        if (e is StageChooseUIEventArgs args)
            stageChooseUI.SwitchStageChooseRegion(args.MapType, StagePreset.Instance.GetMapPool(args.MapID)?[0].ID ?? 0);
    }

    /// <summary>Chooses a stage of the region that is open.</summary>
    public void Enter(StagePreset row)
    {
        if (stageChooseUI.Unroll(row) is { } map) Choose(map, row);
    }

    /// <summary>Tells the story of a stage, or opens the page of a battle.</summary>
    public void Choose(StageDataClass map, StagePreset row)
    {
        if (row.type == StageType.Story) StageTools.PlayStoryPlot(row.plotMainID, row.ID, () => stageChooseUI.Show(false)).Forget();
        else Chosen?.Invoke(map.MapID, row);
    }
}
