namespace Kelto.MainScene;

/// <summary>A map in the list, together with its hard version if there is one.</summary>
public sealed class StageDataClass(int mapID)
{
    /// <summary>True while the map is expanded and shows its stages.</summary>
    public bool stageIsOpen;

    /// <summary>True if the stages of the hard version are shown.</summary>
    public bool IsHardMode;

    public int MapID => mapID;

    public MapPreset Map => MapPreset.Instance.Find(mapID)!;

    public MapPreset? HardMap => MapPreset.Instance.GetPoolConditionMapId(mapID);

    public MapPreset ShownMap => IsHardMode && HardMap is { } hard ? hard : Map;

    public bool isShowHardButton
        => HardMap is { } hard && StagePreset.Instance.GetMapPool(hard.ID)?.Exists(static row => StageRules.CheckStageState(row) != StageState.Unopened_Locked) == true;

    public bool isShowTips => StageRules.CheckisShowTips(mapID, countsExtra: true);

    public bool isShowHardTips => HardMap is { } hard && StageRules.CheckisShowTips(hard.ID, countsExtra: false);

    /// <summary>The visible stages with their states.</summary>
    public List<(StagePreset Row, StageState State)> Stages
        => [.. (StagePreset.Instance.GetMapPool(ShownMap.ID) ?? []).Select(static row => (row, StageRules.CheckStageState(row)))
            .Where(static stage => stage.Item2 is StageState.Opened or StageState.Unopened_PassTime)];

    /// <summary>Stages that the player has not unlocked yet.</summary>
    public List<StagePreset> LockedStages
        => StagePreset.Instance.GetMapPool(ShownMap.ID)?.FindAll(static row => StageRules.CheckStageState(row) == StageState.Unopened_Locked) ?? [];
}
