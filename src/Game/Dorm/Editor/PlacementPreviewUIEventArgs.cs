namespace Kelto.DormScene;

/// <summary>Shop item for the purchase preview.</summary>
public sealed class PlacementPreviewUIEventArgs(int shopPresetID) : EventArgs
{
    public readonly int shopPresetID = shopPresetID;
}
