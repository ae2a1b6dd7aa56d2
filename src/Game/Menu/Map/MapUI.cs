namespace Kelto.MainScene;

/// <summary>World map with a button for each map. Nothing in the game uses it.</summary>
public sealed class MapUI : UIView<MapUIControl>
{
    [Authored] public List<MapInfo> curMapInfoList = [];

    public override void Initialize(SceneObject? setRootUI, MapUIControl? setUIControl)
    {
        base.Initialize(setRootUI, setUIControl);
        uiControl.ShowUIObserver.Register(() => Show(false));
        uiControl.HideUIObserver.Register(() => Hide(false));
        User.UserNetworkEvent.ReadyExplore.Register(ShowExploingIcon);
        Hide(false);
    }

    public void UpdateMapInfoListUI() => curMapInfoList.ForEach(ComputeMapState);

    public void ComputeMapState(MapInfo mapInfo)
    {
        var percent = User.StageNetwork.ComputeMapPercent(mapInfo.MapID);
        mapInfo.SetMapState(percent == 100 ? MapState.Clear : MapState.PassThrough);
        if (percent != 100) mapInfo.SetCompleteText(percent);
    }

    /// <summary>Shows on the world map that the player is exploring this stage: marks the map to which the stage belongs.</summary>
    public void ShowExploingIcon(int stageID)
        => curMapInfoList.Find(map => map.MapID == StagePreset.Instance.Find(stageID)?.mapID)?.SetExploring(true);
}
