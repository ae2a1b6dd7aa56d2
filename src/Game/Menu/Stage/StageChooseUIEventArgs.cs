namespace Kelto.MainScene;

/// <summary>Selects the map with which the list of stages opens.</summary>
public sealed class StageChooseUIEventArgs(int mapID, string mapType) : EventArgs
{
    public readonly int MapID = mapID;
    public readonly string MapType = mapType;
}
