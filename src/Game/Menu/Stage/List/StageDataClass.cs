namespace Kelto.MainScene;

/// <summary>A map in the list, with its road by day and, where there is one, by night.</summary>
public sealed class StageDataClass(int mapID)
{
    /// <summary>The road is seen.</summary>
    public bool stageIsOpen;

    /// <summary>The stages of the hard map take the place of the others.</summary>
    public bool IsHardMode;

    public int MapID => mapID;

    public MapPreset Map => MapPreset.Instance.Find(mapID)!;

    public MapPreset? HardMap => MapPreset.Instance.GetPoolConditionMapId(mapID);

    public MapPreset ShownMap => IsHardMode && HardMap is { } hard ? hard : Map;

    public bool isShowHardButton
        => HardMap is { } hard && StagePreset.Instance.GetMapPool(hard.ID)?.Exists(static row => StageRules.CheckStageState(row) != StageState.Unopened_Locked) == true;

    public bool isShowTips => StageRules.CheckisShowTips(mapID, countsExtra: true);

    public bool isShowHardTips => HardMap is { } hard && StageRules.CheckisShowTips(hard.ID, countsExtra: false);

    /// <summary>The stages that are shown, each with its state.</summary>
    public List<(StagePreset Row, StageState State)> Stages
        => [.. (StagePreset.Instance.GetMapPool(ShownMap.ID) ?? []).Select(static row => (row, StageRules.CheckStageState(row)))
            .Where(static stage => stage.Item2 is StageState.Opened or StageState.Unopened_PassTime)];

    /// <summary>The stages that the player has not reached yet.</summary>
    public List<StagePreset> StagesAhead
        => StagePreset.Instance.GetMapPool(ShownMap.ID)?.FindAll(static row => StageRules.CheckStageState(row) == StageState.Unopened_Locked) ?? [];
}
