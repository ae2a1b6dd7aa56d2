namespace Kelto.DormScene;

/// <summary>Which article of the furniture shop is tried.</summary>
public sealed class PlacementPreviewUIEventArgs(int shopPresetID) : EventArgs
{
    public readonly int shopPresetID = shopPresetID;
}
