namespace Kelto.MainScene;

/// <summary>Which map the list of stages is to open with.</summary>
public sealed class StageChooseUIEventArgs(int mapID, string mapType) : EventArgs
{
    public readonly int MapID = mapID;
    public readonly string MapType = mapType;
}
